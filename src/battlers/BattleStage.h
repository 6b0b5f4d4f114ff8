#pragma once

#include <string>

#include "engine/data/Enum.h"

namespace Plotwright {
class StateData;
}

namespace BattleSystem {

using namespace Plotwright;

class Battler;
class Enemy;

enum class Gauge { HP, MP, TP };
ENUM_NAMES(Gauge, HP, MP, TP)

// Shows what happens to battlers. The rules only say it here; how it looks and sounds, and whether
// it shows at all, is up to the stage. Nothing that a stage does changes how a battle goes.
//
// Here everything is written into the log. A battle screen derives a stage of its own and enters it
// with SetCurrent.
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
    enum class Escape { Miss, Evasion, MagicEvasion };
    MEMBER_ENUM_NAMES(Escape, Miss, Evasion, MagicEvasion)
    virtual void ShowEscape(Battler& battler, Escape how);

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
};

}  // namespace BattleSystem
