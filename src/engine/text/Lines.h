#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "engine/text/Letter.h"

namespace engine {

// A room made to measure may come out a little smaller by rounding.
constexpr float roomTolerance = 0.01f;

struct TextLine {
    size_t begin = 0, end = 0;      // its letters, with the line break
    size_t visibleEnd = 0;          // without the white space at its end
    float width = 0;                // up to there
    float ascent = 0, descent = 0;  // how far its letters may reach above and below their base
    float capitalHeight = 0;
    bool endsParagraph = false;
    bool cutsWord = false;  // the next line goes on with a word that is too long for one
};

// Puts as many letters into each line as there is room for.
void BreakIntoLines(std::span<const Letter> letters, float room, std::vector<TextLine>& lines);

}  // namespace engine
