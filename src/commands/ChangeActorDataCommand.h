#pragma once

#include <vector>

#include "battlers/ActorData.h"
#include "commands/ChangeDataCommand.h"
#include "database/records/RecordId.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// Changes one actor or the whole party, for good. Which of the fields count is up to the type: a
// level is set to the number, all else grows or shrinks by it.
// {"ChangeActorData": {"fixedActor": true, "changeCommandType": "RecoverAll"}} is a good night's
// rest.
class ChangeActorDataCommand : public ChangeDataCommand {
    ENGINE_CLASS(ChangeActorDataCommand, ChangeDataCommand)

public:
    enum class ChangeCommandType {
        ChangeHP,
        ChangeMP,
        ChangeState,
        RecoverAll,
        ChangeEXP,
        ChangeLevel,
        ChangeParameters,
        ChangeSkills,
        ChangeEquipment,
        ChangeName,
        ChangeClass,
        ChangeNickname
    };
    MEMBER_ENUM_NAMES(ChangeCommandType, ChangeHP, ChangeMP, ChangeState, RecoverAll, ChangeEXP,
                      ChangeLevel, ChangeParameters, ChangeSkills, ChangeEquipment, ChangeName,
                      ChangeClass, ChangeNickname)

    ChangeCommandType changeCommandType = ChangeCommandType::ChangeHP;
    bool fixedActor = false;                // otherwise the variable has the id
    RecordId<Table::Actors> setActorIndex;  // none: everybody in the party
    GameVariableReference actorVariableReference{{GameVariableType::Int}};
    RecordId<Table::States> setStateIndex;
    RecordId<Table::Skills> setSkillIndex;
    BattleParameter setParameter = BattleParameter::MHP;
    EquipType setEquipmentType = EquipType::None;
    RecordId<Table::Weapons> setWeaponIndex;  // neither this nor an armor: the slot gets empty
    RecordId<Table::Armors> setArmorIndex;
    LocalizedString setName;  // or a nickname
    RecordId<Table::Classes> setClassIndex;
    bool keepExp = false, keepSkills = false;  // with another class
    bool allowKnockout = false;                // otherwise 1 HP remains
    bool shouldDisplayMessage = false;         // about a state
    bool showLevelUpMessage = false;           // of ChangeLevel

    void PropertyDefinition(Properties& properties) const override;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
    void OnCommandStart(CutsceneContext& context) override;

private:
    std::vector<ActorData*> Targets(const CutsceneContext& context) const;
    void Update(ActorData& actor, const CutsceneContext& context) const;
    bool NeedsOperand() const override;
    bool LacksWhatItChanges() const;
    void ChangeEquipment(ActorData& actor) const;
    std::string VariableInfo() const;
};

}  // namespace Plotwright
