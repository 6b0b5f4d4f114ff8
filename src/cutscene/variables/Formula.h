#pragma once

#include <string>

namespace Plotwright {

// Computes a formula such as "2 * (3 + 0.5)", with the usual operators and functions; the decimal
// sign is a point in every language. One that can't be read gives not-a-number, and `error` says
// why.
double ComputeFormula(const std::string& formula, std::string& error);

}  // namespace Plotwright
