/*
 * Shows a running item count on the battle screen. ShowUI spawns the prefab and finds its label,
 * FrameStep then refreshes the number each frame during the battle sequence, and HideUI removes it
 * all once the sequence is over or the component is destroyed.
 */
#include "battle/boss/DezurBossSacFluidUI.h"

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battlers/InventoryManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

ENGINE_FIELDS(DezurBossSacFluidUI, uiPrefab, firstRunGVRef, targetItemId)

void DezurBossSacFluidUI::ShowUI() {
    const GameVariable* isFirstRun = firstRunGVRef.gameVariable();
    if (isFirstRun && isFirstRun->boolValue()) return;
    // Clears an earlier copy first, since spawnedPrefab can track just one and a second call would
    // leave the old one on screen.
    HideUI();
    const auto& screen = *BattleSystem::BattleUIState::Instance();
    spawnedPrefab = uiPrefab->Create(screen.canvasGroupFader_main->Owner());
    spawnedCountText = spawnedPrefab->GetComponentInChildren<engine::Label>(true);
    RefreshCountText();
}

void DezurBossSacFluidUI::HideUI() {
    if (spawnedPrefab) engine::Destroy(spawnedPrefab);
    spawnedPrefab = nullptr;
    spawnedCountText = nullptr;
}

// Whoever has run away doesn't take it along into the next battle.
void DezurBossSacFluidUI::FrameStep() {
    BattleSystem::BattleController::Instance()->InBattleSequence() ? RefreshCountText() : HideUI();
}

void DezurBossSacFluidUI::RefreshCountText() {
    // Without a spawned label there is nothing to write.
    if (spawnedCountText)
        spawnedCountText->text =
            std::to_string(InventoryManager::Instance()->GetItemCountInInventory(targetItemId));
}

}  // namespace Plotwright
