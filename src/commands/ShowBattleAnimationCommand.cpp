#include "battle/BattleController.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Plays an animation over an enemy.
class ShowBattleAnimationCommand : public Command {
    ENGINE_CLASS(ShowBattleAnimationCommand, Command)

public:
    int enemyIndex = 0;  // place in the troop, from 0; -1: over all of them
    RecordId<Table::Animations> animationIndex;
    engine::Ref<AnimationData> preloadedAnimationData;  // in place of that one
    bool waitForCompletion = false;
    float speedMultiplier = 1;
    bool forceShow = false;  // also for players who have turned animations off

    engine::Routine RunCommand(CutsceneContext&) override {
        auto& battle = *BattleSystem::BattleController::Instance();
        engine::Routine animation = battle.AnimateSkillRoutine(
            enemyIndex, animationIndex, preloadedAnimationData, speedMultiplier, forceShow);
        battle.StartRoutine(animation);
        if (waitForCompletion) co_await animation;
    }
};
COMMAND_FIELDS(ShowBattleAnimationCommand, dataColor, enemyIndex, animationIndex,
               preloadedAnimationData, waitForCompletion, speedMultiplier, forceShow)

}  // namespace Plotwright
