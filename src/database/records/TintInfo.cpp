/*
 * Keeps tints within their ranges while they are built, blended and read. Lerp returns its result
 * through the constructor that clamps, and ReadFrom compares what it read with a clamped copy,
 * using the tolerant equality to decide whether to report.
 */
#include "database/records/TintInfo.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TintInfo, red, green, blue, gray)

const TintInfo TintInfo::zero;

namespace {

bool IsNearly(float a, float b) {
    // The tolerance grows with the larger value and is about 0.000001 near 1. The tiny lower bound
    // is there for two zeros, which would otherwise fail as 0 < 0.
    float smallest = 8 * std::numeric_limits<float>::denorm_min();
    return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), smallest);
}

}  // namespace

TintInfo::TintInfo(float red, float green, float blue, float gray)
    : red(std::clamp(red, -1.0f, 1.0f)),
      green(std::clamp(green, -1.0f, 1.0f)),
      blue(std::clamp(blue, -1.0f, 1.0f)),
      gray(std::clamp(gray, 0.0f, 1.0f)) {}

TintInfo TintInfo::Lerp(const TintInfo& a, const TintInfo& b, float time) {
    // A time of 1.5 counts as 1, so the blend stops at b.
    float share = std::clamp(time, 0.0f, 1.0f);
    auto between = [share](float from, float to) { return from + (to - from) * share; };
    return {between(a.red, b.red), between(a.green, b.green), between(a.blue, b.blue),
            between(a.gray, b.gray)};
}

bool TintInfo::operator==(const TintInfo& other) const {
    return IsNearly(red, other.red) && IsNearly(green, other.green) && IsNearly(blue, other.blue) &&
           IsNearly(gray, other.gray);
}

std::string TintInfo::ToString() const {
    return "Tint Info {red=" + TextForm(red) + "; green=" + TextForm(green) +
           "; blue=" + TextForm(blue) + "; gray=" + TextForm(gray) + "}";
}

void TintInfo::ReadFrom(const engine::Json& from, engine::References& references) {
    ClassInfo().ReadFields(from, this, references);
    // Reading the fields goes past the constructor and its clamping, so it is made up for here: a
    // red of 1.5 is reported and becomes 1. An excess as small as rounding is clamped without a
    // report.
    const TintInfo held(red, green, blue, gray);
    if (!(held == *this))
        from.Report("red, green and blue of a tint go from -1 to 1, and gray from 0 to 1");
    *this = held;
}

}  // namespace Plotwright
