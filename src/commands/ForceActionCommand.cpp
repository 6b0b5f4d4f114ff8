/*
 * Picks an enemy or an actor as the subject, gives it a skill with a target, and holds the event
 * until the battle has no forced action pending. The wait hangs on the battle's
 * forcedActionPending flag, not on the subject itself.
 */
#include "battle/BattleController.h"
#include "battlers/ActorData.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Lets somebody use a skill at once, out of turn, and waits until they have. Nothing happens while
// an enemy is down.
class ForceActionCommand : public Command {
    ENGINE_CLASS(ForceActionCommand, Command)

public:
    enum class ActionSubject { Enemy, Actor };
    MEMBER_ENUM_NAMES(ActionSubject, Enemy, Actor)
    enum class Target {
        // The numbers go to ForceAction as they are: LastTarget is -2, Random follows as -1, and
        // Index1 to Index8 are 0 to 7. So the order of the names must not change.
        LastTarget = -2,
        Random,
        Index1,
        Index2,
        Index3,
        Index4,
        Index5,
        Index6,
        Index7,
        Index8
    };
    MEMBER_ENUM_NAMES(Target, LastTarget, Random, Index1, Index2, Index3, Index4, Index5, Index6,
                      Index7, Index8)

    RecordId<Table::Skills> skillIndex;
    ActionSubject actionSubject = ActionSubject::Enemy;
    int enemyIndex = 0;  // place in the troop, from 0
    RecordId<Table::Actors> actorIndex;
    Target target = Target::Index1;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = engine::EnumName(actionSubject);
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (skillIndex == 0) AddEditorError("it has to name a skill");
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        auto& battle = *BattleSystem::BattleController::Instance();
        BattleSystem::Battler* subject = battle.FindEnemyWithMemberIndex(enemyIndex);
        if (actionSubject == ActionSubject::Actor) subject = battle.GetAllyByActorIndex(actorIndex);
        // Without a subject no action is forced, but the loop below still waits for one that is
        // already pending.
        if (subject) subject->ForceAction(skillIndex, static_cast<int>(target));
        while (battle.forcedActionPending) co_await ParserYieldNull(context);
    }
};
COMMAND_FIELDS(ForceActionCommand, dataColor, skillIndex, actionSubject, enemyIndex, actorIndex,
               target)

}  // namespace Plotwright
