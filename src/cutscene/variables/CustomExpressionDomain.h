#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "cutscene/variables/CustomExpressionVariable.h"

namespace Plotwright {

// Computes a domain's custom variables of one kind. It overrides the function of that kind.
class CustomExpressionSubdomain {
public:
    virtual ~CustomExpressionSubdomain() = default;

    virtual std::span<const engine::EnumValue> ExpressionTypes() const = 0;
    // Which parameters of the variable "[RandomIntRange(1, 6)]" fills, in their order.
    virtual std::vector<std::string_view> Parameters(int enumTypeIndex) const = 0;
    // The number that a name stands for, where a parameter takes one: "[ActorIsInParty(Ember)]".
    // None for an unknown name, whose error says more where more is known.
    virtual std::optional<int> NumberOf(int /*enumTypeIndex*/, std::string_view /*parameter*/,
                                        std::string_view /*name*/, std::string& /*error*/) const {
        return {};
    }
    virtual float EvaluateNum(int enumTypeIndex, const CustomExpressionVariable& variable) const;
    virtual std::string EvaluateString(int enumTypeIndex,
                                       const CustomExpressionVariable& variable) const;
    virtual bool EvaluateBool(int enumTypeIndex, const CustomExpressionVariable& variable) const;
    virtual engine::Vector3 EvaluateVector(int enumTypeIndex,
                                           const CustomExpressionVariable& variable) const;

protected:
    // For an expression type that the subdomain doesn't know.
    void ReportUnknownType(int enumTypeIndex, const std::string& returned) const;
};

// A family of values for custom variables. A new one is added in CustomExpressionDomain.cpp.
class CustomExpressionDomain {
public:
    virtual ~CustomExpressionDomain() = default;

    virtual std::string GetDomainName() const = 0;
    // None where the domain has no values of that kind.
    virtual const CustomExpressionSubdomain* GetNumSubdomain() const { return nullptr; }
    virtual const CustomExpressionSubdomain* GetStringSubdomain() const { return nullptr; }
    virtual const CustomExpressionSubdomain* GetBoolSubdomain() const { return nullptr; }
    virtual const CustomExpressionSubdomain* GetVectorSubdomain() const { return nullptr; }
    const CustomExpressionSubdomain* GetSubdomain(ComparisonType comparisonType) const;
};

// Every domain there is.
struct CustomExpressionsDomainManager {
    using Domains = std::vector<std::unique_ptr<CustomExpressionDomain>>;

    static const Domains& AllDomains();
    // None, with a warning unless the name is empty, when there is no such domain.
    static const CustomExpressionDomain* GetDomain(const std::string& domainName);
    static void AddDomain(std::unique_ptr<CustomExpressionDomain> domain);
};

}  // namespace Plotwright
