/*
 * Each frame, shows the boss's hit points as a bar and a number while the player has it
 * highlighted in target selection, and moves the top text aside to make room.
 */
#include "battle/boss/DezurHPBar.h"

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "screens/widgets/GradientFillbar.h"

namespace Plotwright {

using BattleSystem::BattleUIState;

ENGINE_FIELDS(DezurHPBar, enemyHPBar, enemyHPText)

void DezurHPBar::FrameStep() {
    constexpr int most = 100000;
    auto& battle = *BattleSystem::BattleController::Instance();
    const BattleUIState& screen = *BattleUIState::Instance();
    // Outside the last phase or the battle sequence this is 0, which hides the bar and, being
    // tested first below, keeps the boss's index from being used.
    const int hp = battle.inDezurPhase3 && battle.InBattleSequence() ? battle.RefreshDezurHP() : 0;
    const auto boss = static_cast<size_t>(battle.dezurBossMemberID);
    const bool isAimedAt = hp > 0 && screen.state() == BattleUIState::State::ScopeSelect &&
                           screen.troopDisplayElements[boss]->highlighted;
    enemyHPBar->Owner()->SetActive(isAimedAt);
    screen.topText->horizontalAlignment =
        isAimedAt ? engine::HorizontalAlignment::Left : engine::HorizontalAlignment::Center;
    if (!isAimedAt) return;
    // For example, 25000 of 100000 fills a quarter.
    enemyHPBar->SetFillAmount(static_cast<float>(hp) / most);
    enemyHPText->text = std::to_string(hp) + " / " + std::to_string(most);
}

}  // namespace Plotwright
