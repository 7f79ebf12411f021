/*
 * Builds a Pango layout from a text's state and uses it to measure the text, to draw it and to
 * find its caret. Each call makes its layouts anew through MakeLayout; only the font context is
 * shared. MeasureText decides where the lines lie about the origin, and RenderText moves its
 * drawing to that place.
 */
#include "engine/text.h"

#include <pango/pangocairo.h>

#include <memory>

#include "engine/strings.h"

namespace engine {
namespace {

constexpr const char* FONT = "Vollkorn,DejaVu Serif,serif";

struct Unref {
  void operator()(void* object) const { g_object_unref(object); }
};
using Layout = std::unique_ptr<PangoLayout, Unref>;

PangoContext* Context() {
  static PangoContext* context = [] {
    PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
    cairo_font_options_t* options = cairo_font_options_create();
    // Without this, letter widths would be rounded to whole pixels, and a text measured in units
    // wouldn't fit the same text drawn at another scale.
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    pango_cairo_context_set_font_options(made, options);
    cairo_font_options_destroy(options);
    return made;
  }();
  return context;
}

// The game's own colour marks in Pango's words; everything else in a text is only text.
std::string Markup(const TextState& state) {
  // Escaping comes first, so a stray < or & can't break the markup. The colour marks are escaped
  // with the rest, which is why the loop looks for &lt; and &gt;.
  char* escaped = g_markup_escape_text(Words(state).c_str(), -1);
  std::string text = escaped;
  g_free(escaped);
  if (state.typed) return text;
  for (size_t at = 0; (at = text.find("&lt;color=", at)) != std::string::npos;) {
    const size_t end = text.find("&gt;", at);
    // A mark that isn't closed ends the search, and it stays in the text as it was written.
    if (end == std::string::npos || text.find("&lt;/color&gt;", end) == std::string::npos) break;
    // "&lt;color=" has 10 characters and "&gt;" has 4, so the colour lies between at + 10 and end.
    text.replace(at, end + 4 - at, "<span foreground=\"" + text.substr(at + 10, end - at - 10) + "\">");
    text.replace(text.find("&lt;/color&gt;", at), 14, "</span>");
  }
  return text;
}

Layout MakeLayout(const TextState& state) {
  Layout layout(pango_layout_new(Context()));
  PangoFontDescription* font = pango_font_description_from_string(FONT);
  pango_font_description_set_absolute_size(font, state.size * PANGO_SCALE);
  if (state.bold) pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);
  pango_layout_set_font_description(layout.get(), font);
  pango_font_description_free(font);
  if (state.width > 0) pango_layout_set_width(layout.get(), static_cast<int>(state.width * PANGO_SCALE));
  pango_layout_set_alignment(layout.get(), state.align < 0   ? PANGO_ALIGN_LEFT
                                           : state.align > 0 ? PANGO_ALIGN_RIGHT
                                                             : PANGO_ALIGN_CENTER);
  // Figures as high as capitals: they are read at a glance.
  const std::string markup = "<span font_features=\"lnum\">" + Markup(state) + "</span>";
  // Tried out first, because Pango refuses the whole markup for one bad colour. The words are then
  // shown plain, with their marks.
  if (pango_parse_markup(markup.c_str(), -1, 0, nullptr, nullptr, nullptr, nullptr)) {
    pango_layout_set_markup(layout.get(), markup.c_str(), -1);
  } else {
    pango_layout_set_text(layout.get(), Words(state).c_str(), -1);
  }
  return layout;
}

// The layout's own rectangle, from its top left corner. Wrapped text has empty room beside its lines.
Rect Lines(PangoLayout* layout) {
  PangoRectangle logical;
  pango_layout_get_extents(layout, nullptr, &logical);
  const double unit = PANGO_SCALE;
  return {logical.x / unit, logical.y / unit, logical.width / unit, logical.height / unit};
}

}  // namespace

std::string Words(const TextState& text) { return text.typed ? text.id : String(text.id, text.params); }

Rect MeasureText(const TextState& text) {
  if (text.id.empty()) return {};
  const Rect lines = Lines(MakeLayout(text).get());
  const double left = text.align < 0 ? 0 : text.align > 0 ? -lines.w : -lines.w / 2;
  return {left, -lines.h / 2, lines.w, lines.h};
}

Surface RenderText(const TextState& text, const Matrix& shape, Vec& corner) {
  const Layout layout = MakeLayout(text);
  const Rect lines = Lines(layout.get()), area = MeasureText(text);
  // The outline's stroke lies half outside the letters, so its full width is more than enough.
  const double margin = 2 + text.outline;  // some letters reach beyond their lines
  const Box box = BoxOf({area.x - margin, area.y - margin, area.w + 2 * margin, area.h + 2 * margin}, shape);
  corner = box.from;
  Canvas canvas(box.from, box.to);
  canvas.SetShape(shape);
  cairo_t* cairo = canvas.Cairo();
  cairo_translate(cairo, area.x - lines.x, area.y - lines.y);
  // The outline goes first, so the letters painted over it hide its inner half and keep their
  // thickness.
  if (text.outline > 0) {
    pango_cairo_layout_path(cairo, layout.get());
    cairo_set_source_rgb(cairo, text.outlineColor.r, text.outlineColor.g, text.outlineColor.b);
    cairo_set_line_width(cairo, text.outline);
    cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(cairo);
    cairo_move_to(cairo, 0, 0);
  }
  cairo_set_source_rgb(cairo, text.color.r, text.color.g, text.color.b);
  pango_cairo_show_layout(cairo, layout.get());
  return canvas.Finish();
}

double CaretPlace(const TextState& text) {
  if (text.id.empty()) return 0;
  PangoRectangle caret;
  // Pango counts bytes, as the caret does, and a caret beyond the end is taken back to it. The
  // index fits only a typed text, whose id is what the layout shows.
  pango_layout_get_cursor_pos(MakeLayout(text).get(), static_cast<int>(std::min(text.caret, text.id.size())), &caret,
                              nullptr);
  return static_cast<double>(caret.x) / PANGO_SCALE - Lines(MakeLayout(text).get()).x;
}

}  // namespace engine
