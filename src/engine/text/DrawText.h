#pragma once

#include "engine/math/Placement.h"
#include "engine/text/TextLayout.h"

namespace engine {

class Painter;

struct TextColors {
    Color text;                      // a colour tag stands in for it, but keeps its alpha
    Color face;                      // multiplies all of them
    Color outline = Color::Clear();  // one pixel of the font's design around each letter
};

// Draws a text. The lower left corner of its room is at `corner`, in the units of `place`.
void DrawText(Painter& painter, const TextLayout& layout, const Placement& place, Vector2 corner,
              const TextColors& colors);

}  // namespace engine
