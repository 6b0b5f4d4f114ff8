#pragma once

#include <span>

#include "engine/text/Letter.h"

namespace engine {

// Marks the letters that may begin a line, as readers of their script expect it: Korean breaks
// between words, as Latin does; Chinese and Japanese between most characters, but never before a
// comma, a closing bracket or a small kana.
void FindLineBreaks(std::span<Letter> letters);

}  // namespace engine
