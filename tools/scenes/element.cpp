/*
 * Tells what an SVG element is from its id, name and attributes, and gives its text back with the
 * look it inherits. Prefix and KindOf turn an id into a kind, and IsObject builds on both. Style
 * makes one opening tag for a group; such tags can be strung together, outermost first, for
 * InStyle to put before the content and close.
 */
#include "tools/scenes/element.h"

#include <map>
#include <set>
#include <sstream>

namespace scenes {

using engine::Kind;

namespace {

const std::map<std::string_view, Kind> KINDS{
    {"spr", Kind::Picture},        {"txt", Kind::Text},      {"ted", Kind::TextEntry},   {"anm", Kind::Animation},
    {"vid", Kind::Video},          {"pfx", Kind::Particles}, {"tmr", Kind::Timer},       {"grd", Kind::Grid},
    {"gfx", Kind::Picture},        {"obj", Kind::Group},     {"btn", Kind::Group},       {"pnt", Kind::Group},
    {"rm", Kind::Group},           {"ho", Kind::Group},      {"mg", Kind::Group},        {"zz", Kind::Group},
    {"grm", Kind::Group},          {"gzz", Kind::Group},     {"gho", Kind::Group},       {"gmg", Kind::Group},
    {"inv", Kind::Picture},        {"deploy", Kind::Group},  {"int", Kind::Group},       {"wnd", Kind::Group},
    {"itm", Kind::Group},          {"dlg", Kind::Group},     {"picture", Kind::Picture}, {"group", Kind::Group},
    {"animation", Kind::Animation}};

// Opacity and transform are absent, for SVG doesn't inherit them: they act on a group as a whole.
const std::set<std::string_view> INHERITED{"fill",           "stroke",          "stroke-width",
                                           "stroke-linecap", "stroke-linejoin", "fill-opacity",
                                           "font-family",    "font-size",       "font-weight"};

}  // namespace

// Without an underscore, find gives npos and the whole id comes back.
std::string_view Prefix(std::string_view id) { return id.substr(0, id.find('_')); }

std::optional<Kind> KindOf(std::string_view prefix) {
  const auto found = KINDS.find(prefix);
  return found == KINDS.end() ? std::nullopt : std::optional(found->second);
}

bool IsObject(pugi::xml_node element) {
  const std::string_view id = element.attribute("id").as_string();
  // Any data-kind is enough, even one that KindOf doesn't know.
  if (element.attribute("data-kind")) return true;
  // Prefix would let a bare "spr" through, so the underscore is checked too: "spr_lamp" is an
  // object, "spr" and "path_1" are not.
  return id.find('_') != std::string_view::npos && KindOf(Prefix(id));
}

bool IsText(pugi::xml_node element) { return std::string_view(element.name()) == "text"; }

bool IsAnimation(pugi::xml_node element) {
  const std::string_view name = element.name();
  return name == "animate" || name == "animateTransform" || name == "set";
}

bool IsHitArea(pugi::xml_node element) {
  return std::string_view(element.attribute("fill").as_string()) == "none" && !element.attribute("class") &&
         !element.attribute("stroke");
}

bool Moves(pugi::xml_node element) {
  // find_node searches below the element and leaves out the element itself.
  return element.find_node([](pugi::xml_node node) { return IsAnimation(node); });
}

// An empty value, as from a missing attribute, counts as shown.
bool Shows(std::string_view value) { return value != "hidden" && value != "none"; }

std::string ToText(pugi::xml_node element) {
  std::ostringstream text;
  element.print(text, "", pugi::format_raw | pugi::format_no_declaration);
  return text.str();
}

std::string Style(pugi::xml_node element) {
  std::string style;
  for (const pugi::xml_attribute attribute : element.attributes()) {
    if (INHERITED.contains(attribute.name()))
      style += std::string(" ") + attribute.name() + "=\"" + attribute.value() + '"';
  }
  return style.empty() ? "" : "<g" + style + ">";
}

std::string InStyle(const std::string& style, const std::string& content) {
  std::string closed = style + content;
  // Only the tags in `style` are counted, as the content closes its own: two "<g" there add two
  // "</g>", and an empty style adds none.
  for (size_t at = 0; (at = style.find("<g", at)) != std::string::npos; ++at) closed += "</g>";
  return closed;
}

}  // namespace scenes
