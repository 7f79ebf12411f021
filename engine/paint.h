// Paints frames into memory, for machines without a graphics card. SDL could do it too, but turned pictures get torn
// edges there, and all would be painted anew each time.
#pragma once

#include <vector>

#include "engine/crew.h"
#include "engine/pixels.h"
#include "engine/sheet.h"

namespace engine {

// For each frame add what is to be seen, from back to front, then call Finish. It paints only what differs from the
// frame before.
class Painter {
 public:
  // Nobody else paints there.
  explicit Painter(SDL_Surface& frame);
  ~Painter();
  // Not every window has pixels of the right form.
  static bool CanPaint(const SDL_Surface& surface);

  // `shape` leads from the picture's pixels to those of the frame, of which none outside `clip` is touched. The picture
  // must live until Finish.
  void Add(const Sheet& picture, const SDL_Rect& clip, const Matrix& shape, const Tint& tint = {});
  // One colour.
  void Fill(const SDL_Rect& area, const Tint& color);
  void Finish();

  // Where the frame has changed since this was last asked.
  std::vector<SDL_Rect> TakeChanges();

 private:
  struct Stroke;
  struct Tile;

  void BeginBlack();
  void Add(Stroke stroke);
  void Judge(Stroke& stroke);
  void PaintRow(int row);
  Tile& TileAt(int column, int row);
  SDL_Rect Area(int column, int row, int count = 1) const;

  SDL_Surface& frame_;
  int columns_, rows_;
  std::vector<Tile> tiles_;
  std::vector<Stroke> strokes_;
  std::vector<Cover> covers_;  // of the tiles of each stroke
  Crew crew_;
};

}  // namespace engine
