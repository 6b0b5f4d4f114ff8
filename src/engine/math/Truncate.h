#pragma once

#include <limits>

namespace engine {

// The number without its fraction. What is too large for an int gives the nearest one; what isn't a
// number gives 0.
constexpr int Truncate(double number) {
    using Int = std::numeric_limits<int>;
    if (number != number) return 0;
    if (number >= Int::max()) return Int::max();
    if (number <= Int::min()) return Int::min();
    return static_cast<int>(number);
}

}  // namespace engine
