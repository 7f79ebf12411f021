// Reads one SVG document: which of its elements are objects, how they start, and what is their picture.
#pragma once

#include <list>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "engine/document.h"
#include "tools/scenes/picture.h"

namespace scenes {

struct Problem {
  std::string file;
  int line;
  std::string object, text;
};

class Reader {
 public:
  // `folder` is the document's folder in the compiled game, "levels/menu/rm_menu".
  Reader(const std::string& file, std::string folder, Gallery& gallery);

  // Call it when the gallery has drawn the pictures, for only then their places are known.
  const engine::Document& Finish();
  const std::vector<Problem>& Problems() const { return problems_; }

  // The whole document as it stands at the start, as a picture in the shape of the field. `name` is its path.
  void AddView(const std::string& name, double scale);

 private:
  struct Context;

  void ReadChildren(pugi::xml_node element, const Context& context);
  void ReadObject(pugi::xml_node element, const Context& context);
  void ReadPicture(pugi::xml_node element, size_t index, const std::string& around, const Context& inner);
  void Unfold(pugi::xml_node element) const;
  void ReadAttributes(pugi::xml_node element, engine::ObjectDef& object);
  void ReadText(pugi::xml_node element, engine::ObjectDef& object, const Context& context);
  void ReadHitAreas(pugi::xml_node element, engine::ObjectDef& object);

  // What moves: animation.cpp.
  // A part of an animation is found by its place, for parts are added while others wait for their pictures.
  struct Place {
    size_t object;
    std::string sequence;
    int parent;  // the part that holds it, or -1
    double scale;
  };
  void ReadSequences(pugi::xml_node element, size_t object, const std::string& style, double scale);
  void ReadSubtitles(pugi::xml_node element, engine::Sequence& sequence);
  void ReadMoving(pugi::xml_node element, const Place& place, const std::string& style);
  void ReadParts(pugi::xml_node group, const Place& place, const std::string& style);
  void Bake(pugi::xml_node element, pugi::xml_node animation, const Place& place, const std::string& style);
  void AddPart(engine::Part part, const std::string& content, const Place& place);

  void ReadNamedPicture(pugi::xml_node element, const std::string& style);
  engine::Rect ClipArea(const std::string& reference) const;
  std::string Defs(const std::string& content) const;
  void AddPicture(const std::string& content, Gallery::Target target, const std::string& name = {}, double scale = 1,
                  bool room = false);
  void Fail(pugi::xml_node element, const std::string& text);

  std::string file_, folder_, source_;
  Gallery& gallery_;
  pugi::xml_document xml_;
  std::map<std::string, pugi::xml_node> definitions_;  // by id
  engine::Document document_;
  std::vector<Problem> problems_;
};

}  // namespace scenes
