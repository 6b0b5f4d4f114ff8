/*
 * Declares the built-in expressions, split by the type of value they give: number, string, bool
 * and vector. The domain owns one subdomain for each and hands out pointers to them. A caller
 * picks the subdomain for the type it needs, takes an index from ExpressionTypes, learns from
 * Parameters which fields go with it, and passes that index with the variable to the matching
 * Evaluate method. The index is the enumerator's value, so it means something only within its own
 * subdomain.
 */
#pragma once

#include "cutscene/variables/CustomExpressionDomain.h"

namespace Plotwright {

class PlotwrightNumSubdomain : public CustomExpressionSubdomain {
public:
    // The position in this list is the index that the methods cast back, RandomIntRange being 0
    // and RandomFloatRange 1. An enumerator put in front or between shifts those after it, and an
    // index kept from before would then mean another expression.
    enum class ExpressionType {
        RandomIntRange,    // from numParameter1 to numParameter2, both may come
        RandomFloatRange,  // the same
    };
    // Repeats the enumerators by name, so a new one has to be added here too, besides its case in
    // the Evaluate method.
    MEMBER_ENUM_NAMES(ExpressionType, RandomIntRange, RandomFloatRange)

    std::span<const engine::EnumValue> ExpressionTypes() const override;
    std::vector<std::string_view> Parameters(int enumTypeIndex) const override;
    float EvaluateNum(int enumTypeIndex, const CustomExpressionVariable& variable) const override;
};

class PlotwrightStringSubdomain : public CustomExpressionSubdomain {
public:
    enum class ExpressionType {
        StageObjectName,      // of objectParameter1; without one "null" if boolParameter1 is set
        StageObjectTypeName,  // the same
        ActiveSceneName,
    };
    MEMBER_ENUM_NAMES(ExpressionType, StageObjectName, StageObjectTypeName, ActiveSceneName)

    std::span<const engine::EnumValue> ExpressionTypes() const override;
    std::vector<std::string_view> Parameters(int enumTypeIndex) const override;
    // Returns text by value, so the result doesn't depend on the object or scene whose name it was
    // taken from.
    std::string EvaluateString(int enumTypeIndex,
                               const CustomExpressionVariable& variable) const override;
};

class PlotwrightBoolSubdomain : public CustomExpressionSubdomain {
public:
    enum class ExpressionType {
        ApplicationIsEditor,
        // The whole name has to be equal, upper and lower case included.
        ActiveSceneIsName,  // stringParameter1
        IsPlatform,         // platformMatchInfo
    };
    MEMBER_ENUM_NAMES(ExpressionType, ApplicationIsEditor, ActiveSceneIsName, IsPlatform)

    std::span<const engine::EnumValue> ExpressionTypes() const override;
    std::vector<std::string_view> Parameters(int enumTypeIndex) const override;
    // A false can also come from an index that isn't known; only the log tells the two apart.
    bool EvaluateBool(int enumTypeIndex, const CustomExpressionVariable& variable) const override;
};

// Of the object in objectParameter1, or, if boolParameter1 is set, of the component in
// objectParameter2. boolParameter2 asks for the place within the parent.
class PlotwrightVectorSubdomain : public CustomExpressionSubdomain {
public:
    enum class ExpressionType {
        TransformPosition,
        TransformRotation,  // in degrees
        TransformScale,
    };
    MEMBER_ENUM_NAMES(ExpressionType, TransformPosition, TransformRotation, TransformScale)

    std::span<const engine::EnumValue> ExpressionTypes() const override;
    std::vector<std::string_view> Parameters(int enumTypeIndex) const override;
    engine::Vector3 EvaluateVector(int enumTypeIndex,
                                   const CustomExpressionVariable& variable) const override;
};

// What any game can ask for.
class PlotwrightCustomExpressionDomain : public CustomExpressionDomain {
public:
    static constexpr const char* DOMAIN_NAME = "Plotwright";

    std::string GetDomainName() const override { return DOMAIN_NAME; }
    // The four getters point at members, so the pointers hold only as long as this domain lives
    // and mustn't be deleted by the caller.
    const CustomExpressionSubdomain* GetNumSubdomain() const override { return &m_nums; }
    const CustomExpressionSubdomain* GetStringSubdomain() const override { return &m_strings; }
    const CustomExpressionSubdomain* GetBoolSubdomain() const override { return &m_bools; }
    const CustomExpressionSubdomain* GetVectorSubdomain() const override { return &m_vectors; }

private:
    // The subdomains add no fields of their own and their methods are const: what an expression
    // works on comes in with the variable, so one instance serves all expressions of its type.
    PlotwrightNumSubdomain m_nums;
    PlotwrightStringSubdomain m_strings;
    PlotwrightBoolSubdomain m_bools;
    PlotwrightVectorSubdomain m_vectors;
};

}  // namespace Plotwright
