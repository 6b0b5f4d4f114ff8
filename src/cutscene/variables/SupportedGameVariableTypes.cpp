/*
 * Keeps one flag for each type of game variable, with the type's enum value as the index into the
 * array, and answers from those flags which types are allowed, singly, as a list or as a text.
 */
#include "cutscene/variables/SupportedGameVariableTypes.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SupportedGameVariableTypes, m_supportedTypes)

void SupportedGameVariableTypes::SetSupportedTypes(std::initializer_list<GameVariableType> types) {
    // Clearing first makes each call replace the earlier choice instead of adding to it.
    m_supportedTypes.fill(false);
    for (GameVariableType type : types) m_supportedTypes.at(static_cast<size_t>(type)) = true;
}

bool SupportedGameVariableTypes::TypeIsSupported(GameVariableType type) const {
    // A negative value becomes a huge index in this cast, so the single upper bound turns it down
    // as well.
    auto index = static_cast<size_t>(type);
    return index < m_supportedTypes.size() && m_supportedTypes[index];
}

std::vector<GameVariableType> SupportedGameVariableTypes::GetSupportedTypes() const {
    std::vector<GameVariableType> types;
    // The list follows the order of the enum, not the order in which the types were given.
    for (const engine::EnumValue& each : EnumValues(GameVariableType()))
        if (auto type = static_cast<GameVariableType>(each.value); TypeIsSupported(type))
            types.push_back(type);
    return types;
}

std::string SupportedGameVariableTypes::GetSupportedTypesSummaryString() const {
    std::vector<GameVariableType> types = GetSupportedTypes();
    std::string names;
    for (GameVariableType type : types)
        names += (names.empty() ? "" : ", ") + engine::EnumName(type);
    // The count is compared with the number of flags, so "All" relies on the array having exactly
    // one place for each named type.
    if (types.size() == m_supportedTypes.size()) names = "All";
    return "Supported Types: " + (names.empty() ? "None" : names);
}

}  // namespace Plotwright
