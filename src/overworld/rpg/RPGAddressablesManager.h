/*
 * Gives the shared AddressablesManager template the categories under which this game's assets are
 * loaded.
 */
#pragma once

#include "core/assets/AddressablesManager.h"
#include "engine/data/Enum.h"

namespace Plotwright {

// What assets are loaded for.
enum class RPGAddressableCategory {
    None,
    Map,
    BattleAssets,
    PartyMemberAssets,
    BattleEventCutsceneScheme,
    Audio,
    CharacterGraphicData,
};
// Repeats the enumerators by name, so a new category has to be added in both places.
ENUM_NAMES(RPGAddressableCategory, None, Map, BattleAssets, PartyMemberAssets,
           BattleEventCutsceneScheme, Audio, CharacterGraphicData)

class RPGAddressablesManager
    : public AddressablesManager<RPGAddressablesManager, RPGAddressableCategory> {
    ENGINE_CLASS(RPGAddressablesManager, engine::Component)
};

}  // namespace Plotwright
