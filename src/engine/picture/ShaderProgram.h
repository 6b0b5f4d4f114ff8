#pragma once

#include <cstdint>
#include <string>

namespace engine {

// Pixel art keeps its pixels even at any size. Where each fills a whole number of the screen's,
// that needs no more than to read the nearest one.
enum class Reading { Whole, Even };  // the second does for both

// An OpenGL program that draws Painter's quads. `fragment` computes `result` from `at`, the place
// in the texture, `quad`, the place in the quad, and `tint`; _Read(at, _Part) gives the texture's
// colour, multiplied by its alpha. 0 when it is broken: `problem` says why.
uint32_t LinkProgram(const std::string& fragment, Reading reading, std::string& problem);

}  // namespace engine
