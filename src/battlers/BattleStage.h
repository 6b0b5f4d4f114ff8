#pragma once

#include <functional>
#include <string>
#include <vector>

#include "database/records/SkillComboDataCollection.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Routine.h"
#include "engine/math/Vector.h"

namespace Plotwright {
class AnimationData;
class BaseItemSkillData;
class SkillData;
class StateData;
}  // namespace Plotwright

namespace BattleSystem {

using namespace Plotwright;

class Battler;
class Enemy;

enum class Gauge { HP, MP, TP };
ENUM_NAMES(Gauge, HP, MP, TP)

// An animation that plays over battlers.
struct BattleAnimation {
    const AnimationData* data = nullptr;
    std::vector<Battler*> targets;  // enemies' pictures flash with it
    bool endsFlashes = false;       // together with itself, however long they would go on

    // Where it plays: where its record says, or over the first target or a whole side. One that
    // repeats another lands on each target.
    enum class Place { Own, Battler, Troop, Party };
    Place place = Place::Own;
    engine::Vector2 offset;

    Enemy* mover = nullptr;  // who moves with it, if anybody does, and how
    int motionAction = 0;
    float speedMultiplier = 1;
    std::function<void(engine::Vector3)> onStart;  // may be none; gets the place
};

// Shows what happens in a battle. The rules and the battle's course only say it here; how it looks
// and sounds, and whether it shows at all, is up to the stage. Nothing that a stage does changes
// how a battle goes.
//
// Here everything is written into the log and takes no time. A battle screen derives a stage of its
// own and enters it with SetCurrent.
class BattleStage {
public:
    static BattleStage& Current();
    // It is the current one until another one is, or none.
    static void SetCurrent(BattleStage* stage);
    virtual ~BattleStage() = default;

    // --- What a battler gains, or loses where the change is negative
    enum class Cause { Hit, Effect, TurnEnd };
    MEMBER_ENUM_NAMES(Cause, Hit, Effect, TurnEnd)
    // A hit that did nothing is a change of 0 HP.
    virtual void ShowChange(Battler& battler, Gauge gauge, int change, Cause cause);

    // --- Hits that come to nothing
    enum class MissType { Miss, Evasion, MagicEvasion };
    MEMBER_ENUM_NAMES(MissType, Miss, Evasion, MagicEvasion)
    virtual void ShowMiss(Battler& battler, MissType how);

    // --- Conditions
    virtual void ShowState(Battler& battler, const StateData& state, bool isNew);
    virtual void ShowDeath(Battler& battler);
    virtual void ShowRevival(Battler& battler);
    virtual void ShowSecondWind(Battler& battler);  // takes a while
    virtual void ShowGuard(Battler& battler);       // was chosen

    // --- Enemies' pictures
    enum class Motion { Appear, Standby, Collapse };
    MEMBER_ENUM_NAMES(Motion, Appear, Standby, Collapse)
    virtual void ShowMotion(Enemy& enemy, Motion motion, int motionId);
    virtual void ShowCollapse(Enemy& enemy);

    // --- Texts
    virtual void ShowWord(Battler& battler, const std::string& text);  // over their head
    virtual void ShowRate(Battler& battler, const std::string& text);  // of an element
    // For the whole battle: the main one replaces the one before it, others are added to it.
    virtual void ShowInfo(const std::string& text, bool isMain);
    virtual void ClearInfo() {}
    virtual void ShowMessage(const std::string& text);  // outside of battles; nobody waits for it

    // Panels, bars, icons and who is there, after any change.
    virtual void Refresh() {}
    virtual void ShowGameOver();

    // --- A battle's course. The battle waits for the routines.
    virtual bool IsClosed() const { return true; }   // nothing is left of the last battle
    virtual engine::Routine Open() { return {}; }    // over the map, until the first events
    virtual bool IsInFront() const { return true; }  // no other screen has taken its place
    virtual void OpenPanels() {}                     // the player chooses what to do
    virtual void ClosePanels() {}                    // others act
    // After a victory: whoever fought gets their experience and the party its money. At its end the
    // stage sets the battle Inactive and closes.
    virtual void ShowResults();
    // Back to the map, after an escape or a defeat. Once nothing is seen of the battle any more,
    // the stage has the controller release what it loaded.
    virtual void Close();

    // --- An action
    virtual void ShowActing(Battler&, bool /*isActing*/) {}
    virtual void ShowUsed(Battler&, const BaseItemSkillData&) {}  // beside who used it
    virtual engine::Routine PlayAnimation(BattleAnimation) { return {}; }
    virtual bool IsShowingInfo() const { return false; }  // of the texts that were added

    // --- What the player can add to a combo, and what they do
    virtual void OpenCombo(const SkillData& /*opener*/) {}
    virtual void ShowComboInput(SkillComboDataCollection::ButtonInput) {}
    virtual void ShowComboEnd(const SkillData&) {}  // the skill that a whole sequence gave
    virtual void CloseCombo() {}
};

}  // namespace BattleSystem
