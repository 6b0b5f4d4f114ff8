/*
 * Computes values that no game variable stores by handing the work to a domain. An object keeps
 * domainName, comparisonType and enumTypeIndex plus a set of typed parameters; evaluation uses the
 * first two to look up a subdomain and passes it the third along with the object itself, so the
 * subdomain can read the parameters. Objects can be filled from JSON through ReadFrom or from a
 * call text through FromCall, and both use SetType to turn a type name into those three fields. No
 * result is kept here, so each evaluation asks the subdomain again.
 */
#include "cutscene/variables/CustomExpressionVariable.h"

#include <algorithm>

#include "core/utilities/FromText.h"
#include "cutscene/variables/CustomExpressionDomain.h"
#include "cutscene/variables/TextScan.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(CustomExpressionVariable, domainName, comparisonType, enumTypeIndex, varRefName,
              intParameter1, intParameter2, intParameter3, numParameter1, numParameter2,
              numParameter3, stringParameter1, stringParameter2, stringParameter3, boolParameter1,
              boolParameter2, boolParameter3, objectParameter1, objectParameter2, objectParameter3,
              platformMatchInfo, m_type)

std::string CustomExpressionVariable::GetValidatedName(const std::string& tryName) {
    // Adds the prefix only when it is absent, so repeated calls change nothing: "dice" becomes
    // "$dice", which stays "$dice". An empty name becomes "$".
    return tryName.starts_with('$') ? tryName : "$" + tryName;
}

bool CustomExpressionVariable::MatchesLookupInfo(const std::string& domain, ComparisonType kind,
                                                 int typeIndex) const {
    // A variable with no domain matches only an empty domain argument, and kind and typeIndex are
    // then ignored.
    if (domainName.empty()) return domain.empty();
    return domain == domainName && kind == comparisonType && typeIndex == enumTypeIndex;
}

const CustomExpressionSubdomain* CustomExpressionVariable::GetSubdomain() const {
    const CustomExpressionDomain* domain = CustomExpressionsDomainManager::GetDomain(domainName);
    return domain ? domain->GetSubdomain(comparisonType) : nullptr;
}

const CustomExpressionSubdomain* CustomExpressionVariable::SubdomainFor(
    const std::string& function) const {
    const CustomExpressionSubdomain* subdomain = GetSubdomain();
    if (!subdomain)
        engine::LogError("CustomExpressionVariable." + function +
                         ": Failed to GetSubdomain; domainName: " + domainName);
    return subdomain;
}

float CustomExpressionVariable::EvaluateNum() const {
    const CustomExpressionSubdomain* subdomain = SubdomainFor("EvaluateNum");
    return subdomain ? subdomain->EvaluateNum(enumTypeIndex, *this) : 0;
}

std::string CustomExpressionVariable::EvaluateString() const {
    const CustomExpressionSubdomain* subdomain = SubdomainFor("EvaluateString");
    return subdomain ? subdomain->EvaluateString(enumTypeIndex, *this) : "";
}

bool CustomExpressionVariable::EvaluateBool() const {
    const CustomExpressionSubdomain* subdomain = SubdomainFor("EvaluateBool");
    return subdomain && subdomain->EvaluateBool(enumTypeIndex, *this);
}

engine::Vector3 CustomExpressionVariable::EvaluateVector() const {
    const CustomExpressionSubdomain* subdomain = SubdomainFor("EvaluateVector");
    return subdomain ? subdomain->EvaluateVector(enumTypeIndex, *this) : engine::Vector3();
}

// Picks the subdomain's method by the variable's own kind, so the result holds a value of that
// kind. It calls GetSubdomain directly, so a missing subdomain gives a default Value with no log
// entry.
GameVariable::Value CustomExpressionVariable::EvaluateToObject() const {
    const CustomExpressionSubdomain* subdomain = GetSubdomain();
    if (!subdomain) return {};
    switch (comparisonType) {
        case ComparisonType::Number:
            return subdomain->EvaluateNum(enumTypeIndex, *this);
        case ComparisonType::String:
            return subdomain->EvaluateString(enumTypeIndex, *this);
        case ComparisonType::Bool:
            return subdomain->EvaluateBool(enumTypeIndex, *this);
        case ComparisonType::Vector:
            return subdomain->EvaluateVector(enumTypeIndex, *this);
    }
    return {};
}

std::string CustomExpressionVariable::EvaluateToString() const {
    return ValueText(EvaluateToObject());
}

void CustomExpressionVariable::ReadFrom(const engine::Json& from, engine::References& references) {
    // The fields come first because the next steps work on what they loaded. A name written
    // without "$" gets it here, so that lookups comparing varRefName exactly can find it.
    ClassInfo().ReadFields(from, this, references);
    SetVarRefName(varRefName);
    // A type name overrides domainName, comparisonType and enumTypeIndex; without one, the values
    // read from the fields stand.
    if (!m_type.empty() && !SetType(m_type))
        from["type"].Report("there is no custom variable of the type \"" + m_type + "\"");
}

CustomExpressionVariable CustomExpressionVariable::FromCall(const std::string& call,
                                                            std::string& error) {
    CustomExpressionVariable variable;
    variable.varRefName = "$" + call;
    // With no parenthesis, find gives npos, which min clamps to the length: the whole call is then
    // the type and the list is empty. For "RandomIntRange(1, 6)" open is 14, the list is "(1, 6)"
    // and inside becomes "1, 6".
    const size_t open = std::min(call.find('('), call.size());
    const std::string type(Trim(call.substr(0, open)));
    if (!variable.SetType(type)) {
        error = "there is no value \"" + type + "\"; docs/authoring.md lists them";
        return variable;
    }
    std::vector<std::string_view> arguments;
    const std::string_view list = std::string_view(call).substr(open);  // with its parentheses
    const std::string_view inside = list.empty() ? list : Trim(list.substr(1, list.rfind(')') - 1));
    // An empty inside is not split, so "()" counts as no arguments, the same as no parentheses at
    // all.
    if (!inside.empty()) arguments = SplitOutside(inside, ",");
    // SetType has just found this subdomain, so the pointer isn't null here.
    const auto parameters = variable.GetSubdomain()->Parameters(variable.enumTypeIndex);
    if ((!list.empty() && !list.ends_with(')')) || arguments.size() != parameters.size())
        error = type + " takes " + std::to_string(parameters.size()) + " values in parentheses";
    // A wrong count has already set error, which keeps the loop from indexing past parameters. The
    // caller must therefore pass in an empty error, or no argument is stored. SetParameter may
    // leave a message of its own; the general one is used only when it didn't.
    for (size_t i = 0; i < arguments.size() && error.empty(); ++i)
        if (!variable.SetParameter(parameters[i], arguments[i], error) && error.empty())
            error = type + " can't take " + std::string(Trim(arguments[i]));
    return variable;
}

bool CustomExpressionVariable::SetParameter(std::string_view fieldName, std::string_view value,
                                            std::string& error) {
    // The name must be one of the fields listed in ENGINE_FIELDS, since the result is dereferenced
    // at once.
    const engine::Field& field = *ClassInfo().FindField(fieldName);
    // Writes through the field's address, so T must be the field's exact type; the type
    // comparisons below see to that. An empty optional leaves the field as it was and gives false.
    auto take = [&]<class T>(std::optional<T> read) {
        if (read) *static_cast<T*>(field.In(this)) = std::move(*read);
        return read.has_value();
    };
    value = Trim(value);
    // Quotes come off before the type is looked at, so '6' is as good as 6 for a number.
    if (value.starts_with('\'') && value.ends_with('\'')) value = Trim(value, "'");
    if (field.type == &engine::TypeOf<float>()) return take(FloatFromText(value));
    if (field.type == &engine::TypeOf<int>()) {
        // A text that isn't a number is offered to the subdomain as a name for one, with error at
        // hand to explain a failure.
        std::optional<int> number = IntFromText(value);
        return take(number ? number
                           : GetSubdomain()->NumberOf(enumTypeIndex, fieldName, value, error));
    }
    if (field.type == &engine::TypeOf<bool>()) return take(BoolFromText(value));
    if (field.type == &engine::TypeOf<std::string>())
        return take(std::optional<std::string>(value));
    if (field.type == &engine::TypeOf<PlatformMatchInfo>()) {
        // A list without entries counts as a failure, and the field keeps what it had.
        PlatformMatchInfo platforms(value, ',');
        return !platforms.entries.empty() && take(std::optional(platforms));
    }
    return false;  // a scene object can't be named in a text
}

// Takes over where that expression type is from. False when no domain has it.
bool CustomExpressionVariable::SetType(const std::string& expressionType) {
    // The first match wins, so a type name present in two domains belongs to the earlier one.
    // comparisonType serves as the working value of the search and already holds the right kind
    // when a match is found.
    for (auto& domain : CustomExpressionsDomainManager::AllDomains())
        for (const engine::EnumValue& kind : EnumValues(ComparisonType())) {
            comparisonType = static_cast<ComparisonType>(kind.value);
            const CustomExpressionSubdomain* subdomain = domain->GetSubdomain(comparisonType);
            if (!subdomain) continue;
            auto types = subdomain->ExpressionTypes();
            auto found = std::ranges::find(types, expressionType, &engine::EnumValue::name);
            if (found == types.end()) continue;
            domainName = domain->GetDomainName();
            enumTypeIndex = found->value;
            return true;
        }
    return false;
}

}  // namespace Plotwright
