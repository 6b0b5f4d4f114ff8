#pragma once

#include <span>
#include <string>

#include "database/records/Parameters.h"
#include "engine/data/Describe.h"

namespace Plotwright {

// A number for each battle parameter: what an enemy has, what a sword adds. A file writes those
// that aren't 0: {"ATK": 12, "AGI": -2}.
class CharacterBattleStats {
    ENGINE_RECORD(CharacterBattleStats)

    static constexpr int STAT_COUNT = 8;
    static constexpr int MTP = 100;

    int atk = 0, def = 0, sAtk = 0, sDef = 0, agi = 0, luck = 0, mHp = 0, mMp = 0;
    int mTp() const { return MTP; }

    int GetStat(BattleParameter parameter) const;
    int GetStat(int parameter) const { return GetStat(static_cast<BattleParameter>(parameter)); }
    void SetStat(BattleParameter parameter, int value);
    void SetStat(int parameter, int value) {
        SetStat(static_cast<BattleParameter>(parameter), value);
    }

    void Negate();
    int GetSum() const;
    std::string GetDebugString(const std::string& header) const;  // a line for each

    // The new ones minus the old; either may be missing.
    static CharacterBattleStats CalculateStatsDifference(const CharacterBattleStats* oldStats,
                                                         const CharacterBattleStats* newStats);
    static CharacterBattleStats AddStats(const CharacterBattleStats& a,
                                         const CharacterBattleStats& b);
    static CharacterBattleStats SubtractStats(const CharacterBattleStats& a,
                                              const CharacterBattleStats& b);

    // The parameters of a family. Throws for one that there isn't.
    static std::span<const engine::EnumValue> GetRPGParameterType(RPGParameterType type);

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    const int* FieldOf(BattleParameter parameter) const;  // none for most TP
};

}  // namespace Plotwright
