#pragma once

#include <string>
#include <vector>

namespace Plotwright {

// Computes a formula such as "2 * (3 + 0.5)", with the usual operators and functions; the decimal
// sign is a point in every language. One that can't be read gives not-a-number, and `error` says
// why.
double ComputeFormula(const std::string& formula, std::string& error);
// Its results while the variable in it is 0, 1, 2 and so on; none when there is an error.
std::vector<double> ComputeSeries(const std::string& formula, const std::string& variable,
                                  int count, std::string& error);

}  // namespace Plotwright
