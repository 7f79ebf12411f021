// What an element of a scene's document is, and its text with the look that it has from the groups around it.
#pragma once

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

#include "engine/object.h"

namespace scenes {

// "spr" of "spr_lamp": what comes before the first underline says what an object is.
std::string_view Prefix(std::string_view id);
// By such a prefix, or by a data-kind. Nothing when nobody knows it.
std::optional<engine::Kind> KindOf(std::string_view prefix);

bool IsObject(pugi::xml_node element);
bool IsText(pugi::xml_node element);
bool IsAnimation(pugi::xml_node element);
bool IsHitArea(pugi::xml_node element);
// It has an animation, or something in it has.
bool Moves(pugi::xml_node element);

// A value of `visibility` or `display`.
bool Shows(std::string_view value);

std::string ToText(pugi::xml_node element);
// What its content inherits, as an open group; "" when that is nothing.
std::string Style(pugi::xml_node element);
// The content in such groups, which end behind it.
std::string InStyle(const std::string& style, const std::string& content);

}  // namespace scenes
