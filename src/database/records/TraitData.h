#pragma once

#include <string>

#include "database/records/Parameters.h"
#include "engine/data/Describe.h"

namespace Plotwright {

class ArmorData;
class SkillData;
class StateData;
class WeaponData;

// What an actor, a class, an enemy, a piece of equipment or a state does to whoever has it. A file
// writes its type, what it is about and its value:
//     ["Parameter", "ATK", 1.2], ["StateResist", "Poisoned"]
// docs/database.md lists them all.
class TraitData {
    ENGINE_RECORD(TraitData)

    enum class TraitType {
        ElementRate = 11,
        DebuffRate,
        StateRate,
        StateResist,
        Parameter = 21,
        ExParameter,
        SpParameter,
        AtkElement = 31,
        AtkState,
        AtkSpeed,
        AtkTimesPlus,
        AddSkillType = 41,
        SealSkillType,
        AddSkill,
        SealSkill,
        EquipWeapon = 51,
        EquipArmor,
        FixEquip,
        SealEquip,
        SlotType,
        ActionTimesPlus = 61,
        SpecialFlag,
        CollapseEffect,
        PartyAbility,
        CallCommonEventOnDeath = 100,
        IronbodyDefense,
    };
    MEMBER_ENUM_NAMES(TraitType, ElementRate, DebuffRate, StateRate, StateResist, Parameter,
                      ExParameter, SpParameter, AtkElement, AtkState, AtkSpeed, AtkTimesPlus,
                      AddSkillType, SealSkillType, AddSkill, SealSkill, EquipWeapon, EquipArmor,
                      FixEquip, SealEquip, SlotType, ActionTimesPlus, SpecialFlag, CollapseEffect,
                      PartyAbility, CallCommonEventOnDeath, IronbodyDefense)

    // The values of dataIndex for some of the types.
    enum class EquipSlot { Weapon, Shield, Head, Body, Accessory };
    MEMBER_ENUM_NAMES(EquipSlot, Weapon, Shield, Head, Body, Accessory)
    enum class SlotType { DualWield = 1 };
    MEMBER_ENUM_NAMES(SlotType, DualWield)
    enum class SpecialFlag { AutoBattle, Guard, Substitue, PreserveTP };
    MEMBER_ENUM_NAMES(SpecialFlag, AutoBattle, Guard, Substitue, PreserveTP)
    enum class CollapseEffect { Boss = 1, Instant, NotDisappear };
    MEMBER_ENUM_NAMES(CollapseEffect, Boss, Instant, NotDisappear)
    enum class PartyAbility {
        EncounterHalf,
        EncounterNone,
        CancelSurprise,
        RaisePreemptive,
        GoldDouble,
        DropItemDouble
    };
    MEMBER_ENUM_NAMES(PartyAbility, EncounterHalf, EncounterNone, CancelSurprise, RaisePreemptive,
                      GoldDouble, DropItemDouble)

    TraitType traitType{};
    int dataIndex = 0;
    float value = 0;

    // --- dataIndex as what the type makes of it
    BattleParameter battleParameter() const { return static_cast<BattleParameter>(dataIndex); }
    ExParameter exParameter() const { return static_cast<Plotwright::ExParameter>(dataIndex); }
    SpParameter spParameter() const { return static_cast<Plotwright::SpParameter>(dataIndex); }
    EquipSlot equipType() const { return static_cast<EquipSlot>(dataIndex); }
    SlotType slotType() const { return static_cast<SlotType>(dataIndex); }
    SpecialFlag specialFlag() const { return static_cast<SpecialFlag>(dataIndex); }
    CollapseEffect collapseEffect() const { return static_cast<CollapseEffect>(dataIndex); }
    PartyAbility partyAbility() const { return static_cast<PartyAbility>(dataIndex); }
    int commonEventId() const { return dataIndex; }
    StateData* state() const;  // none, here and below, when there is no such record
    SkillData* skill() const;
    WeaponData* weaponData() const;
    ArmorData* armorData() const;

    std::string ToString() const;
    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
