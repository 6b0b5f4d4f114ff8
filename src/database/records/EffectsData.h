#pragma once

#include "cutscene/variables/GameVariableReference.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"

namespace Plotwright {

class SkillData;
class StateData;

// What a skill or an item does to each target besides its damage. A file writes it as a list:
//     ["RecoverHP", 0.25], ["AddState", "Poisoned", 0.5],
//     ["SetBoolVariable", "Switches.fairBurns", true]
// docs/database.md lists them all.
class EffectsData {
    ENGINE_RECORD(EffectsData)

    enum class Type {
        RecoverHP = 11,
        RecoverMP,
        GainTP,
        AddState = 21,
        RemoveState,
        AddBuff = 31,
        AddDebuff,
        RemoveBuff,
        RemoveDebuff,
        SpecialEffect = 41,
        Grow,
        LearnSkill,
        CommonEvent,
        SetPreBattleMaxTP = 100,
        SetBoolVariable,
        SetNumVariable,
        NormalizeEXPToLeader = 110,
    };
    MEMBER_ENUM_NAMES(Type, RecoverHP, RecoverMP, GainTP, AddState, RemoveState, AddBuff, AddDebuff,
                      RemoveBuff, RemoveDebuff, SpecialEffect, Grow, LearnSkill, CommonEvent,
                      SetPreBattleMaxTP, SetBoolVariable, SetNumVariable, NormalizeEXPToLeader)

    Type type{};
    float value1 = 0, value2 = 0;
    int databaseIndex = 0;
    GameVariableReference gvRef{{GameVariableType::Int, GameVariableType::Bool}};

    // --- The fields as what the type makes of them
    float percentage() const { return value1; }
    int buffParameter() const { return databaseIndex; }
    StateData* state() const;  // none, here and below, when there is no such record
    SkillData* skill() const;
    int tpBoost() const { return static_cast<int>(value1); }
    void SetTpBoost(int tp) { value1 = static_cast<float>(tp); }
    float numValue() const { return value1; }
    void SetNumValue(float number) { value1 = number; }
    bool boolValue() const { return value1 != 0; }
    void SetBoolValue(bool truth) { value1 = truth ? 1 : 0; }

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void ReadVariable(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
