#pragma once

#include <string>

#include "engine/data/Describe.h"

namespace Plotwright {

// A tint of the screen or of a picture: what is added to each colour, -1 to 1, and how grey
// everything gets, 0 to 1.
class TintInfo {
    ENGINE_RECORD(TintInfo)

    TintInfo() = default;
    TintInfo(float red, float green, float blue, float gray);  // each held within its range
    static const TintInfo zero;

    float red = 0, green = 0, blue = 0, gray = 0;

    static TintInfo Lerp(const TintInfo& a, const TintInfo& b, float time);  // time is 0 to 1
    bool operator==(const TintInfo& other) const;  // up to what rounding makes of it
    std::string ToString() const;
    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
