#pragma once

#include <span>

#include "engine/text/Letter.h"

namespace engine {

// Marks the letters that may begin a line, as readers of their script expect it: Korean breaks
// between words, as Latin does; Japanese between phrases, so that no word is torn; Chinese between
// most characters, but never before a comma or a closing bracket.
void FindLineBreaks(std::span<Letter> letters);

}  // namespace engine
