#pragma once

#include <span>

#include "engine/text/Lines.h"
#include "engine/text/TextStyle.h"

namespace engine {

float HeightOf(std::span<const TextLine> lines, const TextStyle& style);

// Gives every letter its position in the room, as the style's alignment and line spacing say.
void PlaceLetters(std::span<Letter> letters, std::span<const TextLine> lines,
                  const TextStyle& style, Vector2 room);

}  // namespace engine
