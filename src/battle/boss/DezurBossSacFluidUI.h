#pragma once

#include "core/managers/SceneSingleton.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/RecordId.h"
#include "engine/kernel/Template.h"
#include "engine/ui/Label.h"

namespace Plotwright {

// Shows on the battle screen how much of the light from Dezur's sacs the party has caught.
class DezurBossSacFluidUI : public SceneSingleton<DezurBossSacFluidUI> {
    ENGINE_CLASS(DezurBossSacFluidUI, engine::Component)

public:
    engine::Ref<engine::Template> uiPrefab;                         // has a label for the number
    GameVariableReference firstRunGVRef{{GameVariableType::Bool}};  // while it is true, none shows
    RecordId<Table::Items> targetItemId;

    void ShowUI();
    void HideUI();

protected:
    void FrameStep() override;
    void DestroyStep() override { HideUI(); }

private:
    void RefreshCountText();

    engine::Ref<engine::SceneObject> spawnedPrefab;
    engine::Ref<engine::Label> spawnedCountText;
};

}  // namespace Plotwright
