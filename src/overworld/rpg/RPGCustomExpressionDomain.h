#pragma once

#include "cutscene/variables/CustomExpressionDomain.h"

namespace Plotwright {

// What expressions and conditions can ask of the role-playing game. Records stand there with their
// names: "[ItemQuantityInInventory(Tallow bread)]", "[ActorParameter(Ember, Battle, ATK)]".
class RPGNumSubdomain final : public CustomExpressionSubdomain {
public:
    enum class ExpressionType {
        ItemQuantityInInventory,
        WeaponQuantityInInventory,  // here and below, only what nobody wears
        ArmorQuantityInInventory,
        ActorParameter,      // the actor, then the family of parameters, then the parameter
        EnemyParameter,      // the same of the troop's member
        CharacterParameter,  // the event's number, or Player
        PartyMemberActorId,  // those who fight come first; 0 where there is nobody
        MapId,
        PartyMembersCount,
        PlayTime,
        Timer,
        BattleParameter,
        ExParameter,
        SpParameter,
        EquippedPartyMemberActorId,  // by battle slot
        EquippedPartyMemberHP        // the same: the share of their HP, in percent
    };
    MEMBER_ENUM_NAMES(ExpressionType, ItemQuantityInInventory, WeaponQuantityInInventory,
                      ArmorQuantityInInventory, ActorParameter, EnemyParameter, CharacterParameter,
                      PartyMemberActorId, MapId, PartyMembersCount, PlayTime, Timer,
                      BattleParameter, ExParameter, SpParameter, EquippedPartyMemberActorId,
                      EquippedPartyMemberHP)

    // What CharacterParameter gives: "[CharacterParameter(Player, MapX)]" is the player's column.
    enum class CharacterParameterType { MapX, MapY, Direction, ScreenX, ScreenY };
    MEMBER_ENUM_NAMES(CharacterParameterType, MapX, MapY, Direction, ScreenX, ScreenY)

    std::span<const engine::EnumValue> ExpressionTypes() const override;
    std::vector<std::string_view> Parameters(int enumTypeIndex) const override;
    std::optional<int> NumberOf(int enumTypeIndex, std::string_view parameter,
                                std::string_view name, std::string& error) const override;
    float EvaluateNum(int enumTypeIndex, const CustomExpressionVariable& variable) const override;
};

// "[ActorIsInParty(Ember)]", "[ActorHasState(Ember, Poisoned)]"
class RPGBoolSubdomain final : public CustomExpressionSubdomain {
public:
    enum class ExpressionType {
        ActorIsInParty,  // in battle: fights
        ActorIsName,     // the name of their record
        ActorIsClass,
        ActorHasSkill,
        ActorHasEquippedWeapon,
        ActorHasEquippedArmor,
        ActorHasState,
        EnemyAppeared,
        EnemyHasState,
        CharacterIsFacing,  // the event's number or Player, then Up, Down, Left or Right
        VehicleIsDriven,
        ItemInInventory,
        WeaponInInventory,
        ArmorInInventory,
        ButtonBeingPressed,  // "accept", "up", "a"; and true for the very frame of the press
        HasMenuAccess,
        DebugInvincibleOn
    };
    MEMBER_ENUM_NAMES(ExpressionType, ActorIsInParty, ActorIsName, ActorIsClass, ActorHasSkill,
                      ActorHasEquippedWeapon, ActorHasEquippedArmor, ActorHasState, EnemyAppeared,
                      EnemyHasState, CharacterIsFacing, VehicleIsDriven, ItemInInventory,
                      WeaponInInventory, ArmorInInventory, ButtonBeingPressed, HasMenuAccess,
                      DebugInvincibleOn)

    std::span<const engine::EnumValue> ExpressionTypes() const override;
    std::vector<std::string_view> Parameters(int enumTypeIndex) const override;
    std::optional<int> NumberOf(int enumTypeIndex, std::string_view parameter,
                                std::string_view name, std::string& error) const override;
    bool EvaluateBool(int enumTypeIndex, const CustomExpressionVariable& variable) const override;
};

class RPGCustomExpressionDomain final : public CustomExpressionDomain {
public:
    static constexpr const char* DOMAIN_NAME = "RUR Ureza";

    std::string GetDomainName() const override { return DOMAIN_NAME; }
    const CustomExpressionSubdomain* GetNumSubdomain() const override { return &m_numbers; }
    const CustomExpressionSubdomain* GetBoolSubdomain() const override { return &m_truths; }

private:
    RPGNumSubdomain m_numbers;
    RPGBoolSubdomain m_truths;
};

}  // namespace Plotwright
