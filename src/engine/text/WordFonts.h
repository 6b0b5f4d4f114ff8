#pragma once

#include <span>

#include "engine/text/Letter.h"

namespace engine {

// Finds each letter's picture in the font or its fallbacks. No word mixes two looks: all its
// letters come from the first font that has them all.
void ChooseFonts(std::span<Letter> letters, const Font& font);

}  // namespace engine
