/*
 * Takes the actor who is being hit out of the party, plays a scene about it and revives a dead
 * enemy. Consumed finds the actor in the battle's state or logs why there is none; RunCommand then
 * goes through removal, scene, sky and fades in turn, and RaiseSac ends it. The routine waits
 * several times, so who was hit is read before the first wait, and the boss is looked up anew
 * after later ones.
 */
#include "battle/BattleController.h"
#include "battle/boss/DezurConsumeCutsceneUI.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battlers/ActorManager.h"
#include "commands/EncounterActions.h"
#include "commands/RPGCustomCommand.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Need.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

using BattleSystem::BattleController;
using BattleSystem::Battler;

// Lets Dezur swallow whoever its skill hits: they leave the party, and a sac gets up again in their
// place. It reads who is being hit, so it comes first in the skill's common event. On the leader
// the event ends here.
class ConsumeSkillCommand : public RPGCustomCommand {
    ENGINE_CLASS(ConsumeSkillCommand, RPGCustomCommand)

public:
    engine::Ref<engine::Template> dezurConsumeCutsceneUIPrefab;  // the scene

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Consume Skill Command";
        properties.blockOtherParsers = true;
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        ActorData* eaten = Consumed();
        if (!eaten) co_return;
        if (eaten == ActorManager::Instance()->partyLeader()) {
            // With no next command the event stops here; the leader stays in the party and none of
            // the steps below run.
            context.nextCommand = nullptr;
            co_return;
        }
        ActorManager::Instance()->SetActorIsInParty(eaten->actorIndex, false, false);
        ScreenFade::SetOverlayActive();
        if (dezurConsumeCutsceneUIPrefab) {
            engine::Ref<engine::SceneObject> scene = dezurConsumeCutsceneUIPrefab->Create();
            auto& cutscene = engine::Need<DezurConsumeCutsceneUI>(*scene);
            // The scene has to play out before it is destroyed, so its routine is awaited; the
            // object may be gone by then, hence the check below.
            co_await cutscene.StartRoutine(cutscene.RunCutscene(context, eaten->actorIndex));
            if (scene) engine::Destroy(scene);
        }
        if (ManifestationOfDezur* boss = ManifestationOfDezur::Instance()) {
            // Turning the sign reverses sky and fog at the same speed, so a second actor eaten
            // turns them back again.
            boss->skyBackgroundBaseScrollSpeed *= -1;
            if (boss->dezurBossFog) boss->dezurBossFog->globalSpeedMultiplier *= -1;
        }
        co_await ParserYieldWaitForSeconds(context, 3);
        ScreenFade::SetFadeIn();
        co_await ParserYieldWaitForSeconds(context, 1);
        // Looked up again, because the boss may have gone during the waits since the last look.
        if (ManifestationOfDezur* boss = ManifestationOfDezur::Instance())
            boss->TrySetVyraWarningDialogueToRun();
        co_await RaiseSac(context);
    }

private:
    static ActorData* Consumed() {
        const BattleController& battle = *BattleController::Instance();
        if (!battle.InBattleSequence()) {
            engine::LogError(
                "Trying to run the consume skill command outside of a battle. This is not allowed");
            return nullptr;
        }
        if (!battle.inDezurPhase3) {
            engine::LogError(
                "Not in Dezur Phase 3. The consume skill is not intended to be used outside of "
                "this battle. Returning");
            return nullptr;
        }
        if (!battle.subject || !battle.subject->CurrentAction()) {
            engine::LogError("ConsumeSkillCommand: Null subject or CurrentAction");
            return nullptr;
        }
        const Battler* hit = battle.curSkillEffectsBattler;
        // If nobody or an enemy is being hit, the slot becomes -1, and that number shows in the
        // log when no actor is found.
        const int slot = hit && hit->IsActor() ? hit->index : -1;
        ActorData* actor = BattleController::GetAllyByPartyIndex(slot);
        if (!actor)
            engine::LogError("ConsumeSkillCommand: Null ActorData consumed! actorSlotIndex: " +
                             std::to_string(slot));
        return actor;
    }

    // What was dead lives on what it has eaten. With enough others it turns to stone at first.
    static engine::Routine RaiseSac(CutsceneContext& context) {
        constexpr int sacId = 239, calcifiedId = 54, bursts = 116;
        const BattleSystem::Troop& troop = BattleController::Instance()->troop;
        const std::vector<Battler*> dead = troop.DeadMembers();
        // Without a dead enemy there is nobody to raise, and the command ends with the actor gone
        // all the same.
        if (dead.empty()) co_return;
        Battler& risen = *dead.front();
        PlayBattleAnimation(risen.index, bursts, true);
        co_await ParserYieldWaitForSeconds(context, 0.05f);
        risen.Revive();
        risen.ChangeHP(risen.mhp(), false);
        risen.Refresh();
        // Counted after Revive, so the risen enemy counts too if it is a sac: with two others
        // alive the count is 3 and it gets the state, with one other it is 2 and it doesn't.
        const auto sacs =
            std::ranges::count_if(troop.Enemies(), [](const BattleSystem::Enemy* enemy) {
                return enemy->Alive() && enemy->enemyID() == sacId;
            });
        if (sacs > 2) risen.AddState(calcifiedId);
        risen.Refresh();
    }
};
COMMAND_FIELDS(ConsumeSkillCommand, RURUrezaColor, dezurConsumeCutsceneUIPrefab)

}  // namespace Plotwright
