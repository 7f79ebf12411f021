/*
 * Plays a search from the rows that Story() lists. A press on a thing goes through Take(), which
 * either finds it or says what is missing; tools and things pressed away are deeds, which
 * SetDone() records once their show is over. Finds and deeds are kept outside the scene's objects,
 * so the first PreOpen() can bring a fresh picture up to date through Restore(). Whatever is shown
 * while the player goes on runs through See(), and PreClose() calls the ends that are still due. A
 * search with Item rows uses the item panel instead of the task panel.
 */
#include "game/levels/common/frames/search_scene.h"

#include <algorithm>
#include <utility>

#include "engine/bus.h"
#include "engine/engine.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_itempanel/int_itempanel.h"
#include "game/interface/int_popup/int_popup.h"
#include "game/interface/int_taskpanel/int_taskpanel.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

// ABOVE is the depth of a tool while it is dragged, BESIDE the seconds in which a find's shadow
// and sparkle fade.
constexpr const char *MUSIC = "aud_ho_mus", *TAKE = "aud_get";
constexpr double ABOVE = 20, BESIDE = 0.3;

// What goes with a thing.
Names Beside(const std::string& object) { return {object + "_shadow", "anm_" + GetObjectName(object)}; }

Action Heard(const std::string& sound, const Action& show) { return InTurn({Sound(sound), show}); }

}  // namespace

// The replay's short name keeps its "_scr", so its finds and events are counted apart from those
// of the story's search.
std::string SearchScene::ShortName() const { return GetObjectName(Name()); }
bool SearchScene::IsReplay() const { return Name().ends_with("_scr"); }
std::string SearchScene::Own(std::string_view name) const { return OwnName(name, Name()); }
// The deeds hang on the win event of this very search, so the replay has a list of its own.
OwnValues& SearchScene::Kept() const { return Event(Of("win_")).own; }

Names SearchScene::Resolve(Names names) const {
  for (std::string& name : names) name = Own(name);
  return names;
}

// "bbt_shiphos_use_wine" for "obj_*_use_wine", also in the replay.
std::string SearchScene::RemarkOn(const std::string& place) const {
  return OwnName("bbt_" + GetObjectName(place), WithoutReplay(Name()));
}

// ---- what is to be found

void SearchScene::Task(const TaskRow& row) {
  // Names are resolved here and need the scene's own name, which is why the rows are listed from
  // Init().
  Wanted wanted{.task = {.name = row.name}, .with = Resolve(row.with), .hint = row.hint};
  for (Names& chain : wanted.hint) chain = Resolve(chain);
  for (const std::string& name : row.objects.empty() ? Names{"spr_*_" + row.name} : row.objects) {
    const std::string object = Own(name);
    wanted.task.objects.push_back(object);
    // Without a hint of its own, a task gets one chain for each thing: objects a and b give {{a},
    // {b}}.
    if (row.hint.empty()) wanted.hint.push_back({object});
    Object(object).OnPress([=, this] { Take(object, row.name); });
  }
  wanted_.push_back(std::move(wanted));
}

// The pointer goes into wanted_, so it holds only until the next Task() adds a row.
const SearchScene::Wanted* SearchScene::Get(const std::string& task) const {
  const auto wanted = std::ranges::find(wanted_, task, [](const Wanted& one) { return one.task.name; });
  return wanted == wanted_.end() ? nullptr : &*wanted;
}

// The lines of the task panel. A hint shows what is to be done before it shows the thing.
std::vector<interface::PanelTask> SearchScene::Lines() const {
  std::vector<interface::PanelTask> lines;
  for (const Wanted& wanted : wanted_) {
    const std::string& task = wanted.task.name;
    interface::PanelTask line {
      .name = task, .count = static_cast<int>(wanted.task.objects.size()), .marked = IsMarked(task)
    };
    for (const DeedRow& deed : deeds_) {
      if (deed.task == task) line.hint.push_back(Resolve(deed.hint));
    }
    line.hint.insert(line.hint.end(), wanted.hint.begin(), wanted.hint.end());
    lines.push_back(std::move(line));
  }
  return lines;
}

bool SearchScene::IsFound(const std::string& object) const {
  return std::ranges::count(HoFound(ShortName()), object, &HoFind::object) > 0;
}

int SearchScene::Left() const {
  size_t all = items_.size();
  for (const Wanted& wanted : wanted_) all += wanted.task.objects.size();
  // Three items of which two stand leave 1. This is right only if the kept finds are all named by
  // the rows; a find left over from elsewhere would make the number too small.
  return static_cast<int>(all - HoFound(ShortName()).size());
}

// ---- a find

void SearchScene::Take(const std::string& object, const std::string& task) {
  if (IsReady(task)) return Find(object, task);
  // Since IsReady() was false, there is a deed to be found here. The last name of its hint gives
  // the remark: for a tool that is the place where it is needed, for something to be pressed away
  // the thing itself.
  const auto missing =
      std::ranges::find_if(deeds_, [&](const DeedRow& deed) { return deed.task == task && !IsDone(deed.name); });
  Answer(RemarkOn(missing->hint.empty() ? "" : missing->hint.back()));
}

void SearchScene::Find(const std::string& object, const std::string& task) {
  if (IsFound(object)) return;
  // This must come before GoesWith(), which adds what goes with the last thing only if all things
  // of the task count as found, this one included.
  HoTaskFind(object, task);
  const Names with = GoesWith(object, task);
  for (const Object beside : with) {
    beside.AnimateTo(Prop::Alpha, 0, BESIDE);
  }
  // With reduced effects the fade may stand still, and would never end.
  engine::After(
      BESIDE, [with] { Delete(with); }, Root());

  const std::vector<StripTask> tasks = Pictured();
  const auto pictured = std::ranges::find(tasks, task, &StripTask::name);
  // A task without a picture has nothing to fly, so the scene is arranged at once. Otherwise that
  // waits for CloseUpStrip().
  if (pictured == tasks.end()) return Arrange();
  ++flying_;
  See(strip_->Find(object, *pictured, tasks), [=, this] {
    StopSpark(object);
    CloseUpStrip();
  });
}

// As soon as nothing flies there any more.
void SearchScene::CloseUpStrip() {
  // With two things in flight, the first to land brings the count to 1 and leaves the strip alone;
  // the second brings it to 0 and closes it up. Closing up earlier would shift the pictures while
  // something still flies to them.
  if (--flying_ > 0) return;
  strip_->CloseUp(Pictured())({});
  LetTake();
  Arrange();
}

// Answers for the moment of the call: the shadow and the sparkle belong to each thing, the task's
// extra names join them once its last thing is found. Find() fades these out, Restore() deletes
// them after a load.
Names SearchScene::GoesWith(const std::string& object, const std::string& task) const {
  Names with = Beside(object);
  const Wanted* wanted = Get(task);
  if (wanted && std::ranges::all_of(wanted->task.objects, [this](const std::string& one) { return IsFound(one); })) {
    with.insert(with.end(), wanted->with.begin(), wanted->with.end());
  }
  return with;
}

// Builds copies with the present mark and count, so a list taken earlier doesn't follow later
// finds. Without a strip it is empty, and callers that loop over it need no check of their own.
std::vector<StripTask> SearchScene::Pictured() const {
  std::vector<StripTask> tasks;
  if (!strip_) return tasks;
  for (const Wanted& wanted : wanted_) {
    if (!strip_->Has(wanted.task)) continue;
    tasks.push_back(wanted.task);
    tasks.back().marked = IsMarked(wanted.task.name);
    tasks.back().found = static_cast<int>(std::ranges::count(HoFound(ShortName()), wanted.task.name, &HoFind::task));
  }
  return tasks;
}

// Only what the strip shows can be taken, and only its tools can be used.
void SearchScene::LetTake() {
  const std::vector<StripTask> tasks = Pictured();
  for (const StripTask& task : tasks) {
    const bool inView = strip_->InView(task, tasks);
    interface::TaskListAsk(task.name, inView);
    for (const std::string& thing : task.objects) {
      // A thing that was found stays closed to presses even when its picture comes into view.
      Object(thing).SetInput(inView && !IsFound(thing));
      Object("anm_" + GetObjectName(thing)).SetVisible(inView);
    }
    // A task without tools gets an empty list here, which changes nothing.
    for (const std::string& tool : toolsOf_[task.name]) Object(tool).SetInput(inView);
  }
}

void SearchScene::SetMarked(const std::string& name, bool marked) const {
  const Wanted* wanted = Get(name);
  if (!wanted) return;
  interface::TaskListMark(name, marked);
  // When the mark is taken off, things that were already found stay out of reach.
  for (const std::string& object : wanted->task.objects) Object(object).SetInput(!marked && !IsFound(object));
}

// ---- what must be done first

void SearchScene::Deed(const DeedRow& row) { deeds_.push_back(row); }

bool SearchScene::IsDone(const std::string& name) const {
  // Deeds are kept under the name in their row, with the `*` unresolved, so SetDone() and IsDone()
  // must be given that same spelling.
  return std::ranges::count(Kept().Get<Names>("deeds"), name) > 0;
}

bool SearchScene::IsReady(const std::string& task) const {
  // A task without deeds is ready from the start.
  return std::ranges::all_of(deeds_, [&](const DeedRow& deed) { return deed.task != task || IsDone(deed.name); });
}

bool SearchScene::IsMarked(const std::string& task) const {
  // A deed can hold a task back without marking its word: Press() sets marked to false, so what is
  // hidden isn't given away, while a tool's deed leaves it true.
  return std::ranges::any_of(
      deeds_, [&](const DeedRow& deed) { return deed.task == task && deed.marked && !IsDone(deed.name); });
}

void SearchScene::SetDone(const std::string& name) {
  const auto deed = std::ranges::find(deeds_, name, &DeedRow::name);
  // A name without a row, or a deed done before, changes nothing, so `end` and `then` can't follow
  // twice.
  if (deed == deeds_.end() || IsDone(name)) return;
  Names done = Kept().Get<Names>("deeds");
  done.push_back(name);
  // Kept before `end` runs, because a tool's `end` asks IsMissingAt(), and this deed must no
  // longer count as open there. Arrange() comes next, and `then` last, when the scene already
  // stands as it should.
  Kept().Set("deeds", done);
  deed->end();
  if (IsReady(deed->task)) interface::TaskListMark(deed->task, false);
  for (const StripTask& task : Pictured()) {
    if (task.name == deed->task) strip_->Mark(task);
  }
  Arrange();
  deed->then();
}

void SearchScene::Press(const PressRow& row) {
  const Object area(Own(row.on));
  // This also runs from Restore(), where the show hasn't been played, so it settles the show
  // itself. The row is captured as a copy and may be gone by then.
  const Code end = [=] {
    area.Delete();
    row.show.Settle();
    row.end();
  };
  Deed({.name = row.on, .task = row.task, .hint = {row.on}, .marked = false, .end = {.also = end}, .then = row.then});
  area.OnPress([=, this] {
    // Closed at once, as the area is deleted only when the show is over, and a second press would
    // start the show again.
    area.SetInput(false);
    See(Heard(row.sound, row.show), [=, this] { SetDone(row.on); });
  });
  HandCursor(area);
}

// Another tool is still wanted there.
bool SearchScene::IsMissingAt(const std::string& place) const {
  // Compares the place with the last name of each hint, which is where Tool() puts it. With two
  // tools for one place, the first leaves the place standing and the second lets it go.
  return std::ranges::any_of(deeds_, [&](const DeedRow& deed) {
    return !deed.hint.empty() && deed.hint.back() == place && !IsDone(deed.name);
  });
}

// Who still has a tool in hand, but presses a button, another tool or what is looked for, means that.
void SearchScene::PressNext(Object tool) const {
  tool.SetInput(false);  // it lies under the pointer
  // With the tool's input off, this is the object below it, not the tool itself.
  const Object thing = engine::ObjectAt(engine::Pointer());
  const auto isIt = [&](const std::string& name) { return name == thing.Name(); };
  const bool isMeant =
      interface::IsButton(thing) ||
      std::ranges::any_of(toolsOf_, [&](const auto& tools) { return std::ranges::any_of(tools.second, isIt); }) ||
      std::ranges::any_of(wanted_, [&](const Wanted& one) { return std::ranges::any_of(one.task.objects, isIt); });
  // Pressing a button with the corkscrew in hand presses the button; pressing bare background
  // counts as a wrong use.
  isMeant ? interface::PressAgain() : WrongApply();
  tool.SetInput(true);
}

void SearchScene::Tool(const ToolRow& row) {
  const Object tool(Own(row.tool)), place(Own(row.place)), shadow(Own(Or(row.shadow, row.tool + "_shadow")));
  const Code end = [=, this] {
    for (const Object& gone : {tool, shadow}) gone.Delete();
    if (!IsMissingAt(row.place)) place.Delete();
    row.show.Settle();
    row.end();
  };
  // The order matters: the hint shows the tool first and then the place, and both Take() and
  // IsMissingAt() read the place from the end.
  Deed({.name = row.tool, .task = row.task, .hint = {row.tool, row.place}, .end = {.also = end}, .then = row.then});
  toolsOf_[row.task].push_back(tool.Name());

  tool.OnPress([=, this] {  // as in the inventory: it hangs on the pointer until the next press
    hangs_ = true;
    tool.StartDrag();
  });
  tool.OnDragStart([=] {
    SetCursor(CURSOR_NULL);
    PlayAudio(sfx, TAKE);
    tool.SetZ(ABOVE);
    shadow.SetAlpha(0);
  });
  // The depth is read now, while the tool lies in the picture; at the drop it would be ABOVE.
  tool.OnDrop([=, this, z = tool.Z()] {
    // Cleared on every drop, so the next one isn't taken for a tool that hung on the pointer.
    const bool pressed = std::exchange(hangs_, false);
    SetCursor(CURSOR_DEFAULT);
    tool.SetZ(z);
    if (!ApplyObj(tool, place)) {
      shadow.SetAlpha(1);
      // Only a tool that hung there is dropped by a press that may have meant something else.
      // PressNext() is put off until this drop has been dealt with.
      return pressed ? engine::After(0, [=, this] { PressNext(tool); }) : WrongApply();
    }
    // The tool goes out of sight and out of use now, but is deleted only by `end`, after the show.
    tool.SetAlpha(0).SetActive(false);
    See(Heard(row.sound, row.show), [=, this] { SetDone(row.tool); });
  });
  HandCursor(tool, CURSOR_GET);
  // A place that has an answer already keeps it, be it from a Remark() row listed earlier or from
  // another tool for the same place.
  if (!place.GetHandlers().press) place.OnPress([text = RemarkOn(row.place)] { Answer(text); });
}

void SearchScene::Remark(std::string_view on, std::string_view text) {
  Object(Own(on)).OnPress([text = std::string(text)] { Answer(text); });
}

// ---- things that are put in their places

void SearchScene::Item(const ItemRow& row) {
  items_.push_back(row);
  // The popups are shared with the replay: "pop_shiphos_" begins the name in both.
  const std::string name = OwnName("*_", WithoutReplay(Name()));
  const Object item(Own("itm_*_" + row.name)), place(Own("obj_*_" + row.name + "_use"));
  item.OnEnter([=] { interface::PopupShow("pop_" + name + row.name); });
  item.OnLeave(interface::PopupHide);
  item.OnDragStart([] { PlayAudio(sfx, TAKE); });
  item.OnDrop([=, this] { Place(row); });
  place.OnPress([text = RemarkOn("obj_*_use_" + row.name)] { Answer(text); });
  HandCursor(place, CURSOR_USE);
}

// Where something else belongs, the place says what.
void SearchScene::AnswerPlace() const {
  const Object place = engine::ObjectAt(engine::Pointer());
  for (const ItemRow& row : items_) {
    if (place.Name() == Own("obj_*_" + row.name + "_use")) Say(RemarkOn("obj_*_use_" + row.name));
  }
}

void SearchScene::Place(const ItemRow& row) {
  if (!HoItemFind(Own("itm_*_" + row.name))) return engine::After(0, [this] { AnswerPlace(); });
  Object(Own("obj_*_" + row.name + "_use")).SetInput(false);
  // Left() counts finds, so it is asked only after HoItemFind(). With 0 left this was the last
  // item.
  const bool won = Left() == 0;
  OfferLast();
  const Action stands = FadeIn({Own("obj_*_" + row.name + "_used")});
  const Code end = [=, this] {
    Stand(row);
    Arrange();
    if (won) interface::ItemPanelTryToComplete();
  };
  const Action show = Heard(row.sound, InTurn({row.show, stands}));
  won ? Run(show, end) : See(show, end);  // who leaves now would miss the reward
}

// Puts the item into its final state without any movement. It runs after the show and also after a
// load, so both end in the same picture.
void SearchScene::Stand(const ItemRow& row) const {
  Object(Own("obj_*_" + row.name + "_use")).SetAlpha(0).SetInput(false);
  Show({Own("obj_*_" + row.name + "_used")});
  row.show.Settle();
  row.end();
}

void SearchScene::ShowItems() const {
  std::vector<interface::PanelItem> items;
  for (const ItemRow& row : items_) items.push_back({row.name, Own("obj_*_" + row.name + "_use")});
  interface::ItemPanelShow(items);
  // Comes after the panel is shown, as it switches objects of that panel on or off.
  OfferLast();
}

// The last one keeps its place in the panel, but isn't there yet.
void SearchScene::OfferLast() const {
  for (const ItemRow& row : items_) {
    if (!row.last) continue;
    // Of five items, the last is offered when four stand and Left() is 1.
    const bool offered = Left() <= 1;
    Object(Own("hub_int_itempanel_*_" + row.name)).SetOn(offered);
    Object(Own("obj_*_" + row.name + "_use")).SetInput(offered);
  }
}

// ---- what is seen

void SearchScene::See(const Action& show, const Code& end) {
  const int number = ++lastSeen_;
  // Stored before the show starts, so a show that is over at once still finds its end.
  seen_[number] = end;
  show([=, this] { EndSeen(number); });
}

void SearchScene::EndSeen(int number) {
  // The entry is taken out before its end runs. So an end that PreClose() has already called isn't
  // called again when the show finishes, and an end may start another See().
  if (const auto seen = seen_.extract(number)) seen.mapped()();
}

void SearchScene::ShowWords(bool on) const {
  if (!Object("obj_" + ShortName() + "_taskpanel")) return;
  on ? interface::ShowTextPanel(ShortName()) : interface::HideTextPanel(ShortName());
}

// ---- the visit

Names SearchScene::Ambience() const { return setting_.ambience.empty() ? Room::Ambience() : Names{setting_.ambience}; }

void SearchScene::Init() {
  exitroom = IsReplay() ? REPLAY_HUB : setting_.room;
  RestWhenReduced(Name(), Resolve(setting_.effects));
  // The rows must be there before the strip is decided on, for that looks through wanted_. One
  // task with a drawn picture is enough for a strip.
  Story();
  BindLooks(Root());
  const auto isDrawn = [this](const Wanted& one) { return !!Object(Own("obj_*_taskpanel_" + one.task.name)); };
  if (std::ranges::any_of(wanted_, isDrawn)) strip_.emplace(ShortName());
  // A replay stops here: it has no hint to its gate and gives no reward item.
  if (IsReplay()) return LeadWaysTo(REPLAY_HUB, Root());

  const std::string win = Of("win_"), gate = "gho_" + GetObjectName(setting_.room) + "_" + ShortName();
  AddHint(win, {.room = setting_.room, .zz = Name(), .zz_gate = gate});
  AddSubscriber(win, [=, this] {
    // Remembers that the win was handled, so that PreClose() doesn't call for it a second time.
    rewarded_ = IsEventDone(win);
    if (rewarded_ && !setting_.reward.empty()) interface::InventoryItemAdd(setting_.reward, Own("spr_*_win"));
  });
}

// After a load the picture is whole again. What was taken from it goes before the player sees it.
void SearchScene::Restore() {
  // Every pair of task and object that the rows can yield. An item's find carries the panel object
  // in place of a task.
  std::vector<HoFind> possible;
  for (const Wanted& wanted : wanted_) {
    for (const std::string& object : wanted.task.objects) possible.push_back({wanted.task.name, object});
  }
  for (const ItemRow& item : items_) possible.push_back({Own("itm_*_" + item.name), Own("obj_*_" + item.name)});
  ForgetOtherFinds(ShortName(), possible);
  for (const DeedRow& deed : deeds_) {
    // Only `end` is repeated; `then` belongs to the moment of the deed and doesn't come again.
    if (IsDone(deed.name)) deed.end();
  }
  for (const ItemRow& item : items_) {
    if (IsFound("obj_" + ShortName() + "_" + item.name)) Stand(item);
  }
  // In a search of items Stand() has done the work. The rest is for things taken out of the
  // picture.
  if (!items_.empty()) return;
  for (const HoFind& find : HoFound(ShortName())) {
    Delete({find.object});
    Delete(GoesWith(find.object, find.task));
  }
}

void SearchScene::PreOpen() {
  // Sets the search up on its first opening; the event keeps later visits from starting it over.
  if (!IsEventDone(Of("opn_"))) {
    InitHo(ShortName());
    SetEventDone(Of("opn_"));
  }
  // Once for this scene object: on a later visit the picture is still as the player left it.
  if (!std::exchange(restored_, true)) Restore();
  if (items_.empty()) {
    interface::TaskPanelShow(Lines());
    ShowWords(false);
  } else {
    ShowItems();
  }
  if (auto* hint = interface::Loaded<interface::IntButtonHint>(); hint && IsReplay()) hint->Show();
  if (strip_) {
    // Needs Restore() first, so that the counts and marks fit what the player has already done.
    strip_->Show(Pictured());
    LetTake();
  }
  PlayAudio(mus, MUSIC, true);
  Arrange();
}

void SearchScene::Open() {
  if (!IsReplay()) PassingHoStart();
  // Whoever left in the moment of the last one still gets the reward.
  if (!items_.empty()) interface::ItemPanelTryToComplete();
}

// The ends are called in the order in which their shows began, since the map is sorted by number.
// One is taken at a time until none is left, because an end may itself add another.
void SearchScene::PreClose() {
  while (!seen_.empty()) EndSeen(seen_.begin()->first);
  // The last thing may have been found just now, when nobody is here any more to take the reward.
  if (const std::string win = Of("win_"); !IsReplay() && IsEventDone(win) && !rewarded_) CallEventHandler(win, Name());
  items_.empty() ? interface::TaskPanelHide() : interface::ItemPanelHide();
}

void SearchScene::Close() {
  if (items_.empty()) ShowWords(true);
  StopAudio(MUSIC, .5);
  if (IsReplay()) return;
  PassingHoStop();
  if (setting_.cools && IsEventDone(Of("win_"))) MaskMinus(Of("win_"));
}

void SearchScene::HoComplete() { PlayAudio(sfx, "aud_ho_win"); }

bool SearchScene::HoCompleteFunction() {
  // The name sent is the full one of the replay, with its "_scr". A search of the story sends
  // nothing and answers false.
  if (IsReplay()) engine::Send(ReplayWon{Name()});
  return IsReplay();
}

void SearchScene::Reset(std::string_view /*event*/) { InitLevelModules(game().level, {Name()}); }

Names SearchScene::Faults() const {
  Names faults;
  const auto need = [&](const std::string& name) {
    if (!Object(name)) faults.push_back("no object " + name);
  };
  for (const Wanted& wanted : wanted_) std::ranges::for_each(wanted.task.objects, need);
  for (const ItemRow& item : items_) {
    need(Own("itm_*_" + item.name));
    need(Own("obj_*_" + item.name + "_use"));
  }
  for (const DeedRow& deed : deeds_) {
    if (!deed.task.empty() && !Get(deed.task)) faults.push_back("no task " + deed.task);
    // Tools, their places and areas to be pressed are covered by this too, since Tool() and
    // Press() put them into the hints of their deeds.
    std::ranges::for_each(Resolve(deed.hint), need);
  }
  return faults;
}

}  // namespace common_impl
