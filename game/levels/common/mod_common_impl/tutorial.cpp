/*
 * Decides which help page is shown, and when. TutorialShow filters each request by story, game
 * mode, what was shown before and what the player refused, then hands the page to the interface's
 * bubble. The bubble's answer comes back through Tutorial_Click, which records it, marks the page
 * as shown and lets ShowNext ask for the page that follows. What was shown or refused is kept in
 * the saved record, while the open page and the one postponed request are kept per level. Until
 * the first page, the offer, has been shown, other pages wait.
 */
#include "game/levels/common/mod_common_impl/tutorial.h"

#include <algorithm>

#include "engine/module.h"
#include "engine/object.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_tutorial/int_tutorial.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"

namespace common_impl {

using namespace common;

namespace {

// Keeps its name after the page was read, which is why IsTutorialOpen also asks whether it was
// shown.
engine::PerLevel<std::string> open;
// Holds a single name: a later request replaces an earlier one.
engine::PerLevel<std::string> early;  // asked for before the player could say whether he wants any

struct Page {
  std::string name;
  engine::Vec place = {};
  bool noskip = false;  // shown even to a player who has refused the tutorial
  std::vector<interface::TutorialArrow> arrows = {};
};
// TutorialShow looks names up here, and a name that isn't in the table opens nothing.
const Page PAGES[] = {
    {"tutorial_page_1", {512, 200}, true},
    {"tutorial_page_2", {512, 200}, false, {{{0, -70}, 3.14, "vid_square_elf"}}},
    {"tutorial_page_3", {512, 200}, false, {{{50, 0}, -4.78, "gzz_square_fountain"}}},
    {"tutorial_page_4",
     {512, 100},
     false,
     {{{100, 0}, -4.78, "spr_fountain_manbag"}, {{0, -50}, 3.14, "spr_fountain_pharmacyemblem_1"}}},
    {"tutorial_page_5", {512, 100}, false, {{{0, -100}, 3.14, "gho_square_storehos"}}},
    {"tutorial_page_6", {512, 200}},
    {"tutorial_page_7", {512, 300}, false, {{{0, -100}, 3.14, "spr_int_taskpanel"}}},
    {"tutorial_page_8", {512, 400}, false, {{{0, -90}, 3.14, "inv_manbag"}}},
    {"tutorial_page_9", {512, 400}},
    {"tutorial_page_10", {512, 400}, true, {{{0, 100}, 0, "obj_int_button_collectibles_button"}}},
    {"tutorial_page_11", {512, 400}, false, {{{100, 0}, 1.57, "obj_int_button_info_impl"}}},
    {"tutorial_page_12",
     {512, 400},
     false,
     {{{100, 0}, 1.57, "obj_int_button_reset_impl"}, {{-70, -70}, 4, "obj_int_button_skip_impl"}}},
    {"tutorial_page_13", {512, 400}, false, {{{0, 100}, 0, "obj_int_button_collectibles2_button"}}},
    {"tutorial_page_14", {512, 400}},
    {"tutorial_page_15", {512, 200}, false, {{{160, 0}, 1.57, "obj_int_thermometer"}}},
    {"tutorial_page_16", {512, 400}},
    {"tutorial_page_17", {512, 200}},
    {"tutorial_page_18", {512, 200}, false, {{{160, 0}, 1.57, "obj_int_thermometer"}}},
};

constexpr const char* OFFER = "tutorial_page_1";
// What the cold does is told to everybody, for it concerns everybody.
constexpr const char* OF_THE_COLD[] = {"tutorial_page_14", "tutorial_page_15", "tutorial_page_16", "tutorial_page_17",
                                       "tutorial_page_18"};

Tutorial& Record() { return Saved().Current().see_tutorial; }

bool IsOfTheCold(std::string_view page) {
  return std::find(std::begin(OF_THE_COLD), std::end(OF_THE_COLD), page) != std::end(OF_THE_COLD);
}

bool IsWanted(const Page& page) {
  if (IsOfTheCold(page.name)) return true;
  // It is 0 without a refusal, 1 after "no" and -1 after "skipall". After 1 a noskip page such as
  // tutorial_page_10 still comes; after -1 only the pages of the cold do.
  const int refused = Record().no;
  return refused == 0 || (refused == 1 && page.noskip);
}

// In the square the elf says it himself, and while he is locked up, the robin knows as much.
interface::Adviser WhoIsThere() {
  using interface::Adviser;
  if (engine::Object("vid_square_elf").InScene()) return Adviser::Nobody;
  const bool locked = game().level == "level3" && !interface::HasItem("inv_elf_3");
  return locked ? Adviser::Robin : Adviser::Elf;
}

void ShowNext(std::string_view page, bool byButton) {
  if (page == OFFER) {  // who wants help gets some at once, best of all with what he is doing
    // If tutorial_page_6 was postponed, page 2 is asked for first and page 6 then takes its place
    // as the current page. Page 2 isn't marked as shown by that, so it can be asked for again.
    TutorialShow(IsTutorialShown("tutorial_page_2") ? "tutorial_page_3" : "tutorial_page_2");
    TutorialShow(*early);
  }
  if (page == "tutorial_page_6") TutorialShow("tutorial_page_7");
  // Page 12 follows at once only if a button was pressed and an item is still open; otherwise
  // ManBagLock::Entered asks for it on a later visit.
  if (page == "tutorial_page_11" && byButton && !GetCurrentInv().empty()) TutorialShow("tutorial_page_12");
  if (page == "tutorial_page_14" && Saved().Current().mask.found.empty()) TutorialShow("tutorial_page_15");
}

}  // namespace

void TutorialShow(std::string_view name) {
  if (Saved().currentprogress != Story::Std) return;
  // Who plays without help now isn't overrun by it later.
  const bool on = GetGameMode() != GameMode::Advanced && HelpOn(&GamemodeCustom::tutorial);
  // Marking the page as shown, instead of just returning, is what keeps it away if help is
  // switched on later.
  if (!on) return TutorialSetShown(name);
  const auto* page = std::ranges::find(PAGES, name, &Page::name);
  if (page == std::end(PAGES) || IsTutorialShown(name) || !IsWanted(*page)) return;
  // The request is put aside until the offer is answered; ShowNext then asks for it again.
  if (name != OFFER && !IsTutorialShown(OFFER)) {
    *early = name;
    return;
  }
  // Both names are set together: open serves this level's questions, while currentpage tells
  // Tutorial_Click what was answered.
  Record().currentpage = *open = page->name;
  interface::TutorialShow({.text = "str_" + page->name,
                           .place = page->place,
                           .arrows = page->arrows,
                           .blocksInput = name == OFFER || IsOfTheCold(name),
                           .offer = name == OFFER,
                           .refused = Record().no != 0,
                           .adviser = WhoIsThere()});
}

void TutorialSetShown(std::string_view page) {
  Record().shown.emplace(page);
  // Marking some other page as shown must not close the bubble that the player is reading.
  if (page == Record().currentpage) interface::TutorialHide();
}
bool IsTutorialShown(std::string_view page) { return Record().shown.contains(std::string(page)); }
bool IsTutorialOpen(std::string_view page) { return *open == page && !IsTutorialShown(page); }

void TutorialPass() {
  // Unlike an answer in the bubble, this doesn't go through ShowNext, so no further page follows.
  if (!open->empty() && IsTutorialOpen(*open)) TutorialSetShown(*open);
}

void TutorialLeave() {
  // Nothing is marked as shown here, so a page left unread can be asked for again. The postponed
  // request is dropped too.
  open->clear();
  early->clear();
  interface::TutorialHide();
}

void Tutorial_Click(std::string_view button) {
  if (Saved().currentprogress != Story::Std) return;
  Tutorial& record = Record();
  const bool byButton = button != "empty";
  if (!byButton && !record.start) return;  // the first question wants an answer
  if (byButton) PlayAudio(sfx, "aud_click_menu");
  // The refusal must be stored before ShowNext runs, because the next page passes through
  // IsWanted: after "no" on the offer, page 2 is turned away.
  if (button == "no") record.no = 1;
  if (button == "skipall") record.no = -1;
  record.start = record.start || byButton;
  record.done = record.done || record.no != 0;
  // A copy is needed, since ShowNext can open another page and overwrite currentpage while it
  // still compares the old name.
  const std::string page = record.currentpage;
  // This comes before ShowNext: with the offer not yet marked, TutorialShow would only postpone
  // the next page.
  TutorialSetShown(page);
  ShowNext(page, byButton);
}

}  // namespace common_impl
