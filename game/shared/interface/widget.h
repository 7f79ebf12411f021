// A widget of the interface is one class in one folder: game/interface/int_map holds its code, document, texts and
// sounds. Give the class its ID, write REGISTER_WIDGET(IntMap) in its .cpp, and levels that list it in widget.cpp show
// it. Others use the functions in its header, which reach it with Tell. What several widgets share lies in
// game/interface/common, and the few that the core itself needs beside this file.
#pragma once

#include <string>
#include <string_view>

#include "engine/module.h"
#include "engine/object.h"

namespace interface {

// The path of the widget's module. Its last part names the module and the root object of the widget's document.
struct WidgetId {
  std::string_view path;
  constexpr std::string_view Name() const { return path.substr(path.rfind('/') + 1); }
};

inline constexpr WidgetId InterfaceWidget_FrameSubroom{"assets/shared/interface/int_frame_subroom"};
inline constexpr WidgetId InterfaceWidget_Inventory{"assets/shared/interface/int_inventory"};
inline constexpr WidgetId InterfaceWidget_TaskPanel{"assets/shared/interface/int_taskpanel"};
inline constexpr WidgetId InterfaceWidget_ItemPanel{"assets/shared/interface/int_itempanel"};
inline constexpr WidgetId InterfaceWidget_BtnHint{"assets/shared/interface/int_button_hint"};
inline constexpr WidgetId InterfaceWidget_BtnSkip{"assets/shared/interface/int_button_skip"};
inline constexpr WidgetId InterfaceWidget_BtnInfo{"assets/shared/interface/int_button_info"};
inline constexpr WidgetId InterfaceWidget_BtnReset{"assets/shared/interface/int_button_reset"};
inline constexpr WidgetId InterfaceWidget_BtnGuide{"assets/shared/interface/int_button_guide"};
inline constexpr WidgetId InterfaceWidget_Map{"assets/shared/interface/int_map"};
inline constexpr WidgetId InterfaceWidget_BtnMap{"assets/shared/interface/int_button_map"};
inline constexpr WidgetId InterfaceWidget_BtnMenu{"assets/shared/interface/int_button_menu"};
inline constexpr WidgetId InterfaceWidget_BtnLock{"assets/shared/interface/int_button_lock"};
inline constexpr WidgetId InterfaceWidget_DialogHo{"assets/shared/interface/int_dialog_ho"};
inline constexpr WidgetId InterfaceWidget_Dialog{"assets/shared/interface/int_dialog"};
inline constexpr WidgetId InterfaceWidget_Tutorial{"assets/shared/interface/int_tutorial"};
inline constexpr WidgetId InterfaceWidget_BlackBarText{"assets/shared/interface/int_blackbartext"};
inline constexpr WidgetId InterfaceWidget_DialogVideo{"assets/shared/interface/int_dialog_video"};
inline constexpr WidgetId InterfaceWidget_DialogCharacter{"assets/shared/interface/int_dialog_character"};
inline constexpr WidgetId InterfaceWidget_Window{"assets/shared/interface/int_window"};
inline constexpr WidgetId InterfaceWidget_Popup{"assets/shared/interface/int_popup"};
inline constexpr WidgetId InterfaceWidget_Effects{"assets/shared/interface/int_effects"};
inline constexpr WidgetId InterfaceWidget_Pause{"assets/shared/interface/int_pause"};
inline constexpr WidgetId InterfaceWidget_StrategyGuide{"assets/shared/interface/int_strategy_guide"};
inline constexpr WidgetId InterfaceWidget_DialogStory{"assets/shared/interface/int_dialog_story"};
inline constexpr WidgetId InterfaceWidget_PanelNotification{"assets/shared/interface/int_panel_notification"};
inline constexpr WidgetId InterfaceWidget_TaskHeader{"assets/shared/interface/int_taskheader"};
inline constexpr WidgetId InterfaceWidget_Deploy_Inv{"assets/interface/int_deploy_inv"};
inline constexpr WidgetId InterfaceWidget_Dialog_Hint{"assets/interface/int_dialog_hint"};
inline constexpr WidgetId InterfaceWidget_Lock{"assets/interface/int_lock"};
inline constexpr WidgetId InterfaceWidget_Puzzle_Help{"assets/interface/int_puzzlehelp"};
inline constexpr WidgetId InterfaceWidget_Button_Task{"assets/interface/int_button_task"};
inline constexpr WidgetId InterfaceWidget_Dialog_Task{"assets/interface/int_dialog_task"};
inline constexpr WidgetId InterfaceWidget_achievements{"assets/interface/int_achievements"};
inline constexpr WidgetId InterfaceWidget_collectibles{"assets/interface/int_button_collectibles"};
inline constexpr WidgetId InterfaceWidget_collectibles2{"assets/interface/int_button_collectibles2"};
inline constexpr WidgetId InterfaceWidget_morph{"assets/interface/int_button_morph"};
inline constexpr WidgetId InterfaceWidget_Diary{"assets/interface/int_diary"};
inline constexpr WidgetId InterfaceWidget_MiniHO{"assets/interface/int_button_mini_ho"};
inline constexpr WidgetId InterfaceWidget_DeployMiniHO{"assets/interface/int_deploy_mini_ho"};
inline constexpr WidgetId InterfaceWidget_Phone{"assets/interface/int_button_phone"};
inline constexpr WidgetId InterfaceWidget_Visor{"assets/interface/int_button_visor"};
inline constexpr WidgetId InterfaceWidget_Button_Timer{"assets/interface/int_button_timer"};
inline constexpr WidgetId InterfaceWidget_Loupe{"assets/interface/int_loupe"};
inline constexpr WidgetId InterfaceWidget_Slider{"assets/interface/int_slider"};
inline constexpr WidgetId InterfaceWidget_Mask{"assets/interface/int_mask"};

// Documents show the wide field. Objects with data-side="left" or "right" keep their distance to that edge in a
// narrower one; data-narrow="x y scale" says another place and size there. Init, which every module has, binds
// handlers; the root then hangs in its place already.
class Widget : public engine::Module {
 public:
  // Layout of the widget's own, at the start and after the field has changed its width.
  virtual void WideScreenUpdate() {}
  // The widget's part of the save: taken up after a level has read its profile, written back when the player leaves it.
  virtual void Load() {}
  virtual void Save() {}
  // The back key: closes what is open and answers true, or answers false.
  virtual bool Back() { return false; }

  engine::Object Root() const { return Name(); }
};

// Adds one that the level doesn't show from its start.
void WidgetAdd(const WidgetId& id);

template <class W>
W* Loaded() {
  return engine::Loaded<W>(W::ID.Name());
}

// Tells the widget something, if the level has it: Tell(&IntMap::Show).
template <class W, class... Params>
void Tell(void (W::*what)(Params...), std::type_identity_t<Params>... args) {
  if (W* widget = Loaded<W>()) Call(widget, what, std::forward<Params>(args)...);
}

// The same for a widget that few places need: it comes with its first use.
template <class W, class... Params>
void Bring(void (W::*what)(Params...), std::type_identity_t<Params>... args) {
  if (!Loaded<W>()) WidgetAdd(W::ID);
  Tell(what, std::forward<Params>(args)...);
}

// What a level shows: the table in widget.cpp says which widgets, in drawing order.
enum class Hud { Chapter = 1, SecretLevel = 2, FrontEnd = 4 };
void WidgetsAdd(Hud hud);

// The game core calls these around a level: every widget's Load and Save.
void WidgetsLoad();
void WidgetsSave();

#define REGISTER_WIDGET(Class) REGISTER_MODULE(Class, std::string(Class::ID.path), std::string(Class::ID.Name()))

}  // namespace interface
