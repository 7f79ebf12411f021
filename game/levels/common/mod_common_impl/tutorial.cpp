#include "game/levels/common/mod_common_impl/tutorial.h"

#include <algorithm>

#include "engine/module.h"
#include "game/interface/int_tutorial/int_tutorial.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/mode.h"

namespace common_impl {

using namespace common;

namespace {

engine::PerLevel<std::vector<TutorialPage>> pages;
engine::PerLevel<std::string> open;

constexpr const char* OFFER = "tutorial_page_1";
// What the cold does is told to everybody, for it concerns everybody.
constexpr const char* OF_THE_COLD[] = {"tutorial_page_14", "tutorial_page_15", "tutorial_page_16", "tutorial_page_17",
                                       "tutorial_page_18"};

Tutorial& Record() { return Saved().Current().see_tutorial; }

bool IsOfTheCold(std::string_view page) {
  return std::find(std::begin(OF_THE_COLD), std::end(OF_THE_COLD), page) != std::end(OF_THE_COLD);
}

bool IsWanted(const TutorialPage& page) {
  if (IsOfTheCold(page.name)) return true;
  const int refused = Record().no;
  return refused == 0 || (refused == 1 && page.noskip);
}

void ShowNext(std::string_view page, bool byButton) {
  if (page == "tutorial_page_6") TutorialShow("tutorial_page_7");
  if (page == "tutorial_page_11" && byButton && !GetCurrentInv().empty()) TutorialShow("tutorial_page_12");
  if (page == "tutorial_page_14" && Saved().Current().mask.found.empty()) TutorialShow("tutorial_page_15");
  if (page == "tutorial_page_15") TutorialShow("tutorial_page_16");
  if (page == "tutorial_page_17") TutorialShow("tutorial_page_18");
}

}  // namespace

void SetTutorialPages(std::vector<TutorialPage> chapter) { *pages = std::move(chapter); }

void TutorialShow(std::string_view name) {
  if (Saved().currentprogress != Story::Std) return;
  // Who plays without help now isn't overrun by it later.
  const bool on = GetGameMode() != GameMode::Advanced && HelpOn(&GamemodeCustom::tutorial);
  if (!on) return TutorialSetShown(name);
  const auto page =
      std::find_if(pages->begin(), pages->end(), [=](const TutorialPage& known) { return known.name == name; });
  if (page == pages->end() || IsTutorialShown(name) || !IsWanted(*page)) return;
  Record().currentpage = *open = page->name;
  interface::TutorialShow({.text = "str_" + page->name,
                           .place = page->place,
                           .arrows = page->arrows,
                           .blocksInput = name == OFFER || IsOfTheCold(name),
                           .offer = name == OFFER,
                           .refused = Record().no != 0});
}

void TutorialSetShown(std::string_view page) {
  Record().shown.emplace(page);
  if (page == Record().currentpage) interface::TutorialHide();
}
bool IsTutorialShown(std::string_view page) { return Record().shown.contains(std::string(page)); }
bool IsTutorialOpen(std::string_view page) { return *open == page && !IsTutorialShown(page); }

void TutorialPass() {
  if (IsTutorialOpen(*open)) TutorialSetShown(*open);
}

void Tutorial_Click(std::string_view button) {
  if (Saved().currentprogress != Story::Std) return;
  Tutorial& record = Record();
  const bool byButton = button != "empty";
  if (!byButton && !record.start) return;  // the first question wants an answer
  if (byButton) PlayAudio(sfx, "aud_click_menu");
  if (button == "no") record.no = 1;
  if (button == "skipall") record.no = -1;
  record.start = record.start || byButton;
  record.done = record.done || record.no != 0;
  const std::string page = record.currentpage;
  TutorialSetShown(page);
  ShowNext(page, byButton);
}

}  // namespace common_impl
