// The interface as a whole: the nodes that hold its widgets, and switches for all of them at once. A level start calls
// Init before the level adds its widgets (widget.h).
#pragma once

#include "engine/object.h"

namespace interface {

inline constexpr const char* JORV_INTERFACE = "jorv_interface";
inline constexpr const char* originhub = "jorv_interface_internal";  // every widget hangs here
inline constexpr const char* InterfaceWidget_Top_Name = "int_top";   // flying copies and effects, above every widget

void Init();
void WidgetsSetVisible(bool visible);
// Without input only the pause overlay still answers.
void InterfaceSetInput(bool on);

}  // namespace interface
