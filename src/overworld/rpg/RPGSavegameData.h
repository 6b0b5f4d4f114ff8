#pragma once

#include <optional>
#include <vector>

#include "battlers/ActorData.h"
#include "battlers/InventoryManager.h"
#include "core/saving/SaveGameDataAsset.h"
#include "database/events/EventPageData.h"
#include "database/events/ParallaxBackgroundData.h"
#include "database/records/PictureDisplayData.h"
#include "database/records/TintInfo.h"
#include "overworld/camera/CameraSaveData.h"

namespace Plotwright {

// The game's savegame record.
class RPGSavegameData : public SavegameData {
    ENGINE_CLASS(RPGSavegameData, SavegameData)

public:
    std::unique_ptr<SaveableDataBase> Clone() const override;
    void OnDataInitialized() override;  // a new game: the player as they begin

    // --- The map that the player is on, as it is there and then
    int mapId = 0;
    std::vector<EventBehaviourStateData> tileEventBehaviourStateData;  // by event id
    EventBehaviourStateData playerEventBehaviourStateData;
    MoveRouteStateData moveRouteStateData;
    bool hasOverrideParallaxData = false;
    ParallaxBackgroundData overrideParallaxData;
    CameraSaveData cameraSaveData;
    PictureUISaveData pictureUISaveData;
    TintInfo screenTintInfo;

    // --- The party. Its managers keep these in step with themselves.
    std::vector<std::optional<ActorData>> m_actorStateData;  // by id; none where there is no record
    // Ids by battle slot; -1: nobody. Another number than four of them counts as none.
    std::vector<int>& equippedPartyMemberIndexes();
    InventoryManager::SerializedInventoryState inventory;

private:
    std::vector<int> m_equippedPartyMemberIndexes;
};

// An authored game to start from.
class RPGSaveGameDataAsset : public SaveGameDataAsset {
    ENGINE_CLASS(RPGSaveGameDataAsset, SaveGameDataAsset)

public:
    const RPGSavegameData& data() const override { return rpgData; }
    void SetData(const SavegameData& data) override {
        rpgData = static_cast<const RPGSavegameData&>(data);
    }

    std::string description;
    RPGSavegameData rpgData;
};

}  // namespace Plotwright
