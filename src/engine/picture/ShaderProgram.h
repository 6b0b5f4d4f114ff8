#pragma once

#include <cstdint>
#include <string>

namespace engine {

// An OpenGL program that draws Painter's quads. `fragment` computes `result` from `at`, the place
// in the texture, `quad`, the place in the quad, and `tint`. 0 when it is broken: `problem` says
// why.
uint32_t LinkProgram(const std::string& fragment, std::string& problem);

}  // namespace engine
