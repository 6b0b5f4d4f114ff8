#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"
#include "overworld/rpg/RPGSavegameAssetCollection.h"

namespace engine {
class Label;
}

namespace Plotwright {

class CanvasGroupFader;

// For testers: prepared games in groups, to begin from any place of the story.
class DebugLoadMenuUIState : public GameManagementBehaviour<DebugLoadMenuUIState>,
                             public IUserInterfaceState {
    ENGINE_CLASS(DebugLoadMenuUIState, engine::Component)

public:
    engine::Ref<RPGSavegameAssetCollection> collection;
    engine::Ref<engine::Label> headerText, optionsTextContainer;
    int curGroupIndex = 0, curSaveIndex = 0;
    bool debugLoadMenuActive = false;

    void RefreshDisplay();

    void OnAwake() override;
    void EnterState(engine::Component*) override;
    void ExitState(engine::Component*) override;
    void UpdateActiveState() override;
    bool CanTransitionToState(engine::Component*) override { return true; }

private:
    using SaveGroup = RPGSavegameAssetCollection::SaveGroup;
    const SaveGroup* GetCurSaveGroup() const;  // none when there is none there
    void Load();

    engine::Ref<CanvasGroupFader> canvasGroupFader;
};

}  // namespace Plotwright
