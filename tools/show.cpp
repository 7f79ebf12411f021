// show ASSETS FOLDER... OUT.png [NAME...]: the picture of the scenes in these folders of the game, with the named
// objects in the middle of the field, or all roots when none is named.
#include <SDL_image.h>

#include <cstdio>
#include <cstring>

#include "engine/document.h"
#include "engine/engine.h"

int main(int argc, char** argv) {
  if (argc < 3) return std::fputs("show ASSETS FOLDER... OUT.png [NAME...]\n", stderr), 2;
  engine::Start({.assets = argv[1], .data = "/tmp/show-data", .window = false, .sound = false, .trace = true});
  std::vector<engine::Object> roots;
  int arg = 2;
  for (; arg < argc && !std::strstr(argv[arg], ".png"); ++arg) {
    for (const engine::Object& root : engine::LoadDocuments(argv[arg])) roots.push_back(root);
  }
  const char* out = argv[arg++];
  if (arg < argc) roots.clear();
  for (; arg < argc; ++arg) roots.emplace_back(argv[arg]);
  for (const engine::Object& root : roots) {
    if (!root.Name().starts_with("rm_") && !root.Name().starts_with("ho_") && !root.Name().starts_with("mg_")) {
      root.SetPosition(engine::FIELD.Centre());
    }
    root.Attach(engine::Stage());
  }
  for (int tick = 0; tick < 60; ++tick) engine::Tick(1. / 60);
  const auto picture = engine::Screenshot();
  const bool saved = picture && IMG_SavePNG(picture.get(), out) == 0;
  engine::Stop();
  return saved ? 0 : 1;
}
