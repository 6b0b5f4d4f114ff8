#pragma once

#include "overworld/rpg/RPGSavegameAssetCollection.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class Label;
}

namespace Plotwright {

// For testers: prepared games in groups, to begin from any place of the story.
class DebugLoadMenuUIState : public MenuScreen<DebugLoadMenuUIState> {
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

private:
    using SaveGroup = RPGSavegameAssetCollection::SaveGroup;
    const SaveGroup* GetCurSaveGroup() const;  // none when there is none there
    void Load();
};

}  // namespace Plotwright
