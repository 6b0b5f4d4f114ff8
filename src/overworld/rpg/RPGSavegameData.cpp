/*
 * Registers what a savegame stores, copies it, and gives a new one its starting values.
 */
#include "overworld/rpg/RPGSavegameData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGSavegameData, mapId, tileEventBehaviourStateData, playerEventBehaviourStateData,
              moveRouteStateData, hasOverrideParallaxData, overrideParallaxData, cameraSaveData,
              pictureUISaveData, screenTintInfo, m_actorStateData, m_equippedPartyMemberIndexes,
              inventory)
ENGINE_FIELDS(RPGSaveGameDataAsset, description, rpgData)

std::unique_ptr<SaveableDataBase> RPGSavegameData::Clone() const {
    return std::make_unique<RPGSavegameData>(*this);
}

std::vector<int>& RPGSavegameData::equippedPartyMemberIndexes() {
    // A list of the wrong length is replaced and not filled up: {2, 5} becomes {0, -1, -1, -1},
    // which is actor 0 alone in the first slot.
    if (m_equippedPartyMemberIndexes.size() != 4) m_equippedPartyMemberIndexes = {0, -1, -1, -1};
    return m_equippedPartyMemberIndexes;
}

void RPGSavegameData::OnDataInitialized() {
    playerEventBehaviourStateData.SetToDefaultSettings(true);
    // Set after the defaults, which could otherwise replace the sprite again.
    playerEventBehaviourStateData.spriteInfo = CharacterGraphicSpriteInfo::ActorDefault();
}

}  // namespace Plotwright
