#pragma once

#include "engine/data/Enum.h"

namespace engine {

class Font;

// Justified lines fill the width, but for the last one of a paragraph; flush lines all do. Geometry
// centres what is seen of the letters, without the room around them.
enum class HorizontalAlignment {
    Left = 1,
    Center = 2,
    Right = 4,
    Justified = 8,
    Flush = 16,
    Geometry = 32
};
ENUM_NAMES(HorizontalAlignment, Left, Center, Right, Justified, Flush, Geometry)

// The last three bring to the middle of the room: what the first line stands on, what is seen of
// all letters, and the first line's capitals.
enum class VerticalAlignment {
    Top = 256,
    Middle = 512,
    Bottom = 1024,
    Baseline = 2048,
    Midline = 4096,
    Capline = 8192
};
ENUM_NAMES(VerticalAlignment, Top, Middle, Bottom, Baseline, Midline, Capline)

// How a text is laid out. Lengths are in the units of its room, usually pixels.
struct TextStyle {
    const Font* font = nullptr;  // null for Font::Default()
    float size = 16;
    float smallestSize = 0;  // down to this, the text shrinks until it fits; 0: it doesn't
    float lineSpacing = 0;   // between lines, in hundredths of the size
    HorizontalAlignment horizontal = HorizontalAlignment::Left;
    VerticalAlignment vertical = VerticalAlignment::Top;
    bool wraps = true;

    bool operator==(const TextStyle&) const = default;
};

}  // namespace engine
