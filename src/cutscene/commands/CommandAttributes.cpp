/*
 * Keeps a table from command classes to their menu entries, which the entries join as they are
 * constructed and which lookups search from a class up through its bases.
 */
#include "cutscene/commands/CommandAttributes.h"

#include <map>

#include "engine/data/Type.h"

namespace Plotwright {
namespace {

std::map<const engine::Class*, const AddCommandMenuAttribute*>& MenuAttributes() {
    static std::map<const engine::Class*, const AddCommandMenuAttribute*> attributes;
    return attributes;
}

}  // namespace

AddCommandMenuAttribute::AddCommandMenuAttribute(const engine::Class& commandType,
                                                 std::string menuPath, int priority)
    : createMenuPath(std::move(menuPath)), menuPriority(priority) {
    // The table holds the address alone, so the attribute must stay in place for as long as
    // lookups happen. A later one for the same class takes over.
    MenuAttributes()[&commandType] = this;
}

const AddCommandMenuAttribute* GetAddCommandMenuAttribute(const engine::Class& commandType) {
    for (const engine::Class* type = &commandType; type; type = type->base)
        if (auto found = MenuAttributes().find(type); found != MenuAttributes().end())
            return found->second;
    return nullptr;
}

}  // namespace Plotwright
