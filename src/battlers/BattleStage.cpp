/*
 * Keeps track of the stage that shows the battle and supplies the plain one that is used when no
 * other is set. The plain stage turns each event into a line of the log. A few events do more:
 * recovery and misses make a sound outside of battles, and a message also goes to the dialogue
 * window by a routine of its own. ShowResults and Close hand control back to the BattleController.
 */
#include "battlers/BattleStage.h"

#include "battle/BattleController.h"
#include "battlers/Enemy.h"
#include "database/records/StateData.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace BattleSystem {
namespace {

// Not owned: whoever sets a stage has to replace it or set null before the stage is destroyed.
engine::PerGame<BattleStage*> current;

void Write(const Battler& battler, const std::string& what) {
    engine::Log("[battle] " + battler.DisplayName() + ": " + what);
}

// In a battle the screen has its own.
void PlayOutsideOfBattles(SoundEffectKey key) {
    if (!BattleController::Instance()->InBattleSequence())
        RPGAudioPool::Instance()->PlaySoundEffect(key, false);
}

// Once the window is free.
engine::Routine Say(std::string text) {
    // The text is taken by value because this routine can wait for many frames, when the caller's
    // string may be gone.
    RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
    while (window.showingAnyUI()) co_await engine::NextFrame();
    RPGDialogueData message;
    message.dialogueString = LocalizedString(std::move(text));
    message.dialogueString.p_lockRefresh = true;
    // Waiting here also keeps `message` alive until the typing is over.
    co_await window.TypeText(message, false, nullptr, false);
}

}  // namespace

BattleStage& BattleStage::Current() {
    // Made at the first call and shared from then on by all who find no stage set.
    static BattleStage log;
    return *current ? **current : log;
}

void BattleStage::SetCurrent(BattleStage* stage) { *current = stage; }

void BattleStage::ShowChange(Battler& battler, Gauge gauge, int change, Cause cause) {
    // Negative numbers bring their own sign, so only the others get a plus: -25 stays "-25", and a
    // hit that did nothing reads "+0".
    std::string text = (change < 0 ? "" : "+") + std::to_string(change) + " " +
                       engine::EnumName(gauge) + " (" + engine::EnumName(cause) + ")";
    Write(battler, battler.result.ShowAsCritical() ? text + ", critical" : text);
    // Only a gain from a hit is heard; damage, effects and the end of a turn are silent here.
    if (cause == Cause::Hit && change > 0) PlayOutsideOfBattles(SoundEffectKey::Recovery);
}

void BattleStage::ShowMiss(Battler& battler, MissType how) {
    Write(battler, engine::EnumName(how));
    PlayOutsideOfBattles(how == MissType::Miss      ? SoundEffectKey::Miss
                         : how == MissType::Evasion ? SoundEffectKey::Evasion
                                                    : SoundEffectKey::MagicEvasion);
}
void BattleStage::ShowState(Battler& battler, const StateData& state, bool isNew) {
    Write(battler, (isNew ? "+" : "-") + state.name);
}
void BattleStage::ShowDeath(Battler& battler) { Write(battler, "falls"); }
void BattleStage::ShowRevival(Battler& battler) { Write(battler, "gets up"); }
void BattleStage::ShowSecondWind(Battler& battler) { Write(battler, "second wind"); }
void BattleStage::ShowGuard(Battler& battler) { Write(battler, "guards"); }
void BattleStage::ShowMotion(Enemy& enemy, Motion motion, int motionId) {
    Write(enemy, engine::EnumName(motion) + " motion " + std::to_string(motionId));
}
void BattleStage::ShowCollapse(Enemy& enemy) {
    Write(enemy, "collapse " + std::to_string(enemy.CollapseType()));
}
void BattleStage::ShowWord(Battler& battler, const std::string& text) { Write(battler, text); }
void BattleStage::ShowRate(Battler& battler, const std::string& text) { Write(battler, text); }
// The log keeps every line, so it makes no difference whether a text is the main one.
void BattleStage::ShowInfo(const std::string& text, bool) { engine::Log("[battle] " + text); }
void BattleStage::ShowMessage(const std::string& text) {
    engine::Log("[message] " + text);
    // Returns at once; the routine does the waiting for the window.
    RPGDialogueBoxManager::Instance()->StartRoutine(Say(text));
}
void BattleStage::ShowGameOver() { engine::Log("Game over"); }

void BattleStage::ShowResults() {
    // The battle is set Inactive first, before Close has the controller release what it holds.
    // Close is virtual, so a derived stage that keeps this method still closes in its own way.
    BattleController::Instance()->battleState = BattleController::BattleState::Inactive;
    Close();
}
// Nothing is on screen here that would have to disappear first, so the release is immediate.
void BattleStage::Close() { BattleController::Instance()->ReleaseEverything(); }

}  // namespace BattleSystem
