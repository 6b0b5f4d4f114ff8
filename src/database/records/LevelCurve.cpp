/*
 * Turns a few points or a formula into one whole number per level. Both ways give exact values
 * first, which ReadFrom rounds together at the end, so the steps between points don't add up
 * rounding errors. When either fails, the curve keeps the values it had.
 */
#include "database/records/LevelCurve.h"

#include <cmath>

#include "core/utilities/FromText.h"
#include "cutscene/variables/Formula.h"
#include "engine/data/Fields.h"
#include "engine/math/Curve.h"

namespace Plotwright {

ENGINE_FIELDS(LevelCurve, values)

namespace {

// Through the points, which stand in the order of their levels; nothing, with an error, when one
// isn't right.
std::vector<double> ThroughPoints(const engine::Json& from) {
    std::vector<engine::Curve::Key> keys;
    for (engine::Json point : from) {
        auto level = IntFromText(point.key());
        int value = 0;
        // Levels must rise strictly, so a level given twice is refused too. It is false when the
        // key isn't a number, which keeps the next line from using an empty level.
        bool isBehind = level && (keys.empty() || float(*level) > keys.back().time);
        if (!isBehind || *level < 1 || *level >= LevelCurve::LEVELS || !point.ReadNumber(value)) {
            point.Report(
                "a point is a level from 1 to 99 and its whole number, {\"1\": 45, "
                "\"99\": 980}, the lowest first");
            return {};
        }
        keys.push_back({float(*level), float(value)});
    }
    std::vector<double> values(LevelCurve::LEVELS);
    // Never goes back, as both the levels and the points rise. It is the first point at or after
    // the level. ReadFrom makes sure that there is at least one point.
    size_t next = 0;
    for (int level = 0; level < LevelCurve::LEVELS; ++level) {
        while (next < keys.size() && keys[next].time < float(level)) ++next;
        // Before the first point and after the last, both ends are the same point, the length is 0
        // and the value stays flat.
        const auto& behind = keys[std::min(next, keys.size() - 1)];
        const auto& before = next == 0 ? behind : keys[next - 1];
        double length = behind.time - before.time;
        // With {"1": 45, "30": 320}, level 10 is 9/29 of the way: 45 + 275 * 9/29 is about 130.3,
        // later rounded to 130.
        double share = length > 0 ? (level - before.time) / length : 0;
        values[size_t(level)] = before.value + share * (behind.value - before.value);
    }
    return values;
}

}  // namespace

void LevelCurve::ReadFrom(const engine::Json& from, engine::References&) {
    std::vector<double> exact;
    if (from.IsText()) {
        std::string error;
        exact = ComputeSeries(std::string(from.Text()), "level", LEVELS, error);
        if (!error.empty()) return from.Report("the formula can't be computed: " + error);
    } else if (from.IsObject() && from.Count() > 0) {
        exact = ThroughPoints(from);
    } else {
        from.ReportExpected("points, {\"1\": 45, \"99\": 980}, or a formula, \"45 + 9 * level\"");
    }
    // Also reached after an error in the points or a wrong kind of value, both reported by then.
    if (exact.empty()) return;
    values.clear();
    for (double value : exact) values.push_back(int(std::lround(value)));
    // Matters for formulas; between points the curve is already flat up to the first, which is at
    // level 1 or later.
    values[0] = values[1];  // nobody is on level 0
}

}  // namespace Plotwright
