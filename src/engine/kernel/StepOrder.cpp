/*
 * Keeps one table from class names to orders, which StepOrder objects fill as they are constructed
 * and Of searches from a class up through its bases.
 */
#include "engine/kernel/StepOrder.h"

#include <unordered_map>

#include "engine/data/Type.h"

namespace engine {
namespace {

auto& Listed() {
    // Made at the first call, so that StepOrder constants can fill it while statics are still
    // being initialized.
    static std::unordered_map<std::string_view, int> orders;
    return orders;
}

}  // namespace

StepOrder::StepOrder(std::initializer_list<std::pair<std::string_view, int>> orders) {
    // The keys are views, so the names must outlive the table, as literals do.
    Listed().insert(orders.begin(), orders.end());
}

int StepOrder::Of(const Class& componentClass) {
    for (const Class* each = &componentClass; each; each = each->base)
        if (auto found = Listed().find(each->ShortName()); found != Listed().end())
            return found->second;
    return 0;
}

}  // namespace engine
