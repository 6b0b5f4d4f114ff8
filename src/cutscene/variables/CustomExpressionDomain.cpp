/*
 * Keeps the list of domains and finds them by name. The list is filled on demand: AllDomains adds
 * the built-in domains, and GetDomain calls it before it searches. From a domain, GetSubdomain
 * leads to the part that computes one kind of value. The Evaluate functions here are the fallbacks
 * for kinds that a subdomain doesn't override.
 */
#include "cutscene/variables/CustomExpressionDomain.h"

#include <algorithm>
#include <cassert>

#include "cutscene/variables/PlotwrightCustomExpressionDomain.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"
#include "overworld/rpg/RPGCustomExpressionDomain.h"

namespace Plotwright {
namespace {

using Domains = CustomExpressionsDomainManager::Domains;

engine::PerGame<Domains> domains;

// The domain with that name, or null.
const CustomExpressionDomain* Find(const std::string& name) {
    auto found =
        std::ranges::find(*domains, name, [](auto& each) { return each->GetDomainName(); });
    // The pointer is to the domain itself and not to its place in the list, so it stays valid when
    // the list grows.
    return found == domains->end() ? nullptr : found->get();
}

}  // namespace

const Domains& CustomExpressionsDomainManager::AllDomains() {
    // This one domain stands for both: if it is there, the list has been filled.
    if (!Find(PlotwrightCustomExpressionDomain::DOMAIN_NAME)) {
        AddDomain(std::make_unique<PlotwrightCustomExpressionDomain>());
        AddDomain(std::make_unique<RPGCustomExpressionDomain>());
    }
    return *domains;
}

void CustomExpressionsDomainManager::AddDomain(std::unique_ptr<CustomExpressionDomain> domain) {
    // Names must be unique, as Find returns the first match. GetDomain can't be used for this
    // test: it calls AllDomains, which calls AddDomain.
    assert(!Find(domain->GetDomainName()));
    domains->push_back(std::move(domain));
}

const CustomExpressionDomain* CustomExpressionsDomainManager::GetDomain(
    const std::string& domainName) {
    if (domainName.empty()) return nullptr;
    AllDomains();
    const CustomExpressionDomain* domain = Find(domainName);
    if (!domain)
        engine::LogWarning("domainName key could not be found via Reflection: " + domainName);
    return domain;
}

const CustomExpressionSubdomain* CustomExpressionDomain::GetSubdomain(
    ComparisonType comparisonType) const {
    switch (comparisonType) {
        case ComparisonType::Number:
            return GetNumSubdomain();
        case ComparisonType::String:
            return GetStringSubdomain();
        case ComparisonType::Bool:
            return GetBoolSubdomain();
        case ComparisonType::Vector:
            return GetVectorSubdomain();
    }
    // Null also stands for a kind that the domain lacks, so callers have to test the result.
    return nullptr;
}

float CustomExpressionSubdomain::EvaluateNum(int, const CustomExpressionVariable&) const {
    return 0;
}
std::string CustomExpressionSubdomain::EvaluateString(int, const CustomExpressionVariable&) const {
    return {};
}
bool CustomExpressionSubdomain::EvaluateBool(int, const CustomExpressionVariable&) const {
    return false;
}
engine::Vector3 CustomExpressionSubdomain::EvaluateVector(int,
                                                          const CustomExpressionVariable&) const {
    return {};
}

// Only logs. The caller must itself return the value that it names in "returned".
void CustomExpressionSubdomain::ReportUnknownType(int enumTypeIndex,
                                                  const std::string& returned) const {
    engine::LogError("Evaluation for CustomExpressionVariable of type " +
                     engine::EnumName(ExpressionTypes(), enumTypeIndex) +
                     " has not yet been implemented. Returning " + returned + " by default.");
}

}  // namespace Plotwright
