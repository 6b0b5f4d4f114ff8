#pragma once

#include <array>
#include <initializer_list>
#include <string>
#include <vector>

#include "core/saving/GameVariable.h"

namespace Plotwright {

// The types of variable that a reference accepts: all of them, unless it says which.
class SupportedGameVariableTypes {
    ENGINE_RECORD(SupportedGameVariableTypes)

    SupportedGameVariableTypes() : SupportedGameVariableTypes(true) {}
    explicit SupportedGameVariableTypes(bool includeAll) { m_supportedTypes.fill(includeAll); }
    SupportedGameVariableTypes(std::initializer_list<GameVariableType> types) {
        SetSupportedTypes(types);
    }

    void SetSupportedTypes(std::initializer_list<GameVariableType> types);
    bool TypeIsSupported(GameVariableType type) const;
    std::vector<GameVariableType> GetSupportedTypes() const;
    std::string GetSupportedTypesSummaryString() const;  // "Supported Types: Int, Float"
    bool operator==(const SupportedGameVariableTypes&) const = default;

private:
    std::array<bool, 6> m_supportedTypes;  // by type
};

}  // namespace Plotwright
