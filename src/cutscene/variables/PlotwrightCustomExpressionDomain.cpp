/*
 * Computes the values that expressions can ask for: random numbers, names, yes-or-no facts and the
 * placement of objects. A subdomain gets an index into its own ExpressionType along with the
 * variable that holds the parameters, and a switch picks the value. Parameters names the fields
 * that belong to an index. An index without a case is reported and answered with a neutral value,
 * so evaluation goes on.
 */
#include "cutscene/variables/PlotwrightCustomExpressionDomain.h"

#include <algorithm>

#include "engine/data/Type.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Scene.h"
#include "engine/math/Truncate.h"

namespace Plotwright {
namespace {

// Both ends may come.
int RandomInt(float from, float to) {
    // The fractions are dropped before the draw, so 1.9 and 4.2 give a number from 1 to 4, fetched
    // as Range(1, 5) because the upper end has to be one past the last. Swapping lets the two ends
    // come in either order.
    int first = engine::Truncate(from), last = engine::Truncate(to);
    if (first > last) std::swap(first, last);
    // Without this, last + 1 would overflow. The price is that the greatest int is never drawn.
    if (last == std::numeric_limits<int>::max()) --last;
    return engine::Random::Range(first, last + 1);
}

std::string ActiveSceneName() {
    const engine::Scene* scene = engine::Scenes::Active();
    return scene ? scene->Name() : "";
}

const engine::SceneObject* TransformTarget(const CustomExpressionVariable& variable) {
    // The cast gives null for an empty reference and for an object of another kind alike, and
    // EvaluateVector then goes on with an empty placement.
    if (!variable.boolParameter1)
        return dynamic_cast<engine::SceneObject*>(variable.objectParameter1.Get());
    auto* component = dynamic_cast<engine::Component*>(variable.objectParameter2.Get());
    return component ? component->Owner() : nullptr;
}

}  // namespace

// The argument's value doesn't matter; its type picks the list. ExpressionType is a different enum
// in each subdomain, so the four bodies that look the same return different lists.
std::span<const engine::EnumValue> PlotwrightNumSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}
std::span<const engine::EnumValue> PlotwrightStringSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}
std::span<const engine::EnumValue> PlotwrightBoolSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}
std::span<const engine::EnumValue> PlotwrightVectorSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}

// The index is ignored because both kinds of number read the same two fields.
std::vector<std::string_view> PlotwrightNumSubdomain::Parameters(int) const {
    return {"numParameter1", "numParameter2"};
}
std::vector<std::string_view> PlotwrightStringSubdomain::Parameters(int enumTypeIndex) const {
    // The active scene is found without a parameter; the other two kinds start from an object.
    if (static_cast<ExpressionType>(enumTypeIndex) == ExpressionType::ActiveSceneName) return {};
    return {"objectParameter1"};
}
std::vector<std::string_view> PlotwrightBoolSubdomain::Parameters(int enumTypeIndex) const {
    switch (static_cast<ExpressionType>(enumTypeIndex)) {
        case ExpressionType::ActiveSceneIsName:
            return {"stringParameter1"};
        case ExpressionType::IsPlatform:
            return {"platformMatchInfo"};
        default:
            return {};
    }
}
std::vector<std::string_view> PlotwrightVectorSubdomain::Parameters(int) const {
    return {"objectParameter1"};
}

float PlotwrightNumSubdomain::EvaluateNum(int enumTypeIndex,
                                          const CustomExpressionVariable& variable) const {
    float from = variable.numParameter1, to = variable.numParameter2;
    switch (static_cast<ExpressionType>(enumTypeIndex)) {
        case ExpressionType::RandomIntRange:
            return static_cast<float>(RandomInt(from, to));
        case ExpressionType::RandomFloatRange:
            return engine::Random::Range(from, to);
    }
    // Every case above returns, so only an index that names no enumerator gets here. The second
    // argument tells the log which value stands in.
    ReportUnknownType(enumTypeIndex, "\"0\"");
    return 0;
}

std::string PlotwrightStringSubdomain::EvaluateString(
    int enumTypeIndex, const CustomExpressionVariable& variable) const {
    const engine::Object* target = variable.objectParameter1;
    // This is the answer for both object kinds when the reference is empty; boolParameter1 chooses
    // the visible word "null".
    std::string none = variable.boolParameter1 ? "null" : "";
    switch (static_cast<ExpressionType>(enumTypeIndex)) {
        case ExpressionType::StageObjectName:
            return target ? target->Name() : none;
        case ExpressionType::StageObjectTypeName:
            return target ? std::string(target->GetClass().name) : none;
        case ExpressionType::ActiveSceneName:
            return ActiveSceneName();
    }
    ReportUnknownType(enumTypeIndex, "empty string");
    return {};
}

bool PlotwrightBoolSubdomain::EvaluateBool(int enumTypeIndex,
                                           const CustomExpressionVariable& variable) const {
    switch (static_cast<ExpressionType>(enumTypeIndex)) {
        case ExpressionType::ApplicationIsEditor:
            // A constant: expressions that ask for the editor always take their other branch here.
            return false;
        case ExpressionType::ActiveSceneIsName:
            return ActiveSceneName() == variable.stringParameter1;
        case ExpressionType::IsPlatform:
            // The platform comes from the current game's options, and a variable without platform
            // entries gives false.
            return variable.platformMatchInfo.IsRuntimePlatformMatch();
    }
    ReportUnknownType(enumTypeIndex, "false");
    return false;
}

engine::Vector3 PlotwrightVectorSubdomain::EvaluateVector(
    int enumTypeIndex, const CustomExpressionVariable& variable) const {
    const engine::SceneObject* target = TransformTarget(variable);
    // Without a target this empty placement is what gets answered, so the scale is then the empty
    // vector and not one.
    engine::Placement place{{}, {}, {}};
    // boolParameter2 chooses the placement within the parent; otherwise the one in the world is
    // used. The choice is made once, before the switch, so it holds for position, rotation and
    // scale alike.
    if (target) place = variable.boolParameter2 ? target->local : target->WorldPlacement();
    switch (static_cast<ExpressionType>(enumTypeIndex)) {
        case ExpressionType::TransformPosition:
            return place.position;
        case ExpressionType::TransformRotation:
            return place.rotation.ToEuler();
        case ExpressionType::TransformScale:
            return place.scale;
    }
    ReportUnknownType(enumTypeIndex, "Vector3.zero.ToString()");
    return {};
}

}  // namespace Plotwright
