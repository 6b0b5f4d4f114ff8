/*
 * Turns the coded entries of a file into traits, and traits into text and records. The table of
 * forms tells ReadCodedEntry what may follow each type, and ReadFrom stores the outcome as a type,
 * an index and a value. What the index means depends on the type, so the lookups of records and
 * ToString interpret it only when they are called.
 */
#include "database/records/TraitData.h"

#include "core/utilities/TextForm.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/CodedEntry.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TraitData, traitType, dataIndex, value)

namespace {

using Type = TraitData::TraitType;
constexpr const char* rate = "what it is about, then a rate: 1 changes nothing";

using Form = CodedForm;
// Each row ties a type to a description of what follows it in an entry and to the function for
// what it is about. Types that are about nothing, such as AtkSpeed, have nullptr there. A new
// trait type needs a row here as well as its number and name in the enum.
constexpr Form forms[] = {
    Form(Type::ElementRate, rate, AboutRecord<Table::Elements>, 1, 1),
    Form(Type::DebuffRate, rate, AboutParameter, 1, 1),
    Form(Type::StateRate, rate, AboutRecord<Table::States>, 1, 1),
    Form(Type::StateResist, "the state", AboutRecord<Table::States>),
    Form(Type::Parameter, rate, AboutParameter, 1, 1),
    Form(Type::ExParameter, "the parameter, then what is added", AboutValue<ExParameter>, 1, 1),
    Form(Type::SpParameter, rate, AboutValue<SpParameter>, 1, 1),
    Form(Type::AtkElement, "the element", AboutRecord<Table::Elements>),
    Form(Type::AtkState, "the state, then the chance", AboutRecord<Table::States>, 0, 1, 1),
    Form(Type::AtkSpeed, "the speed that is added", nullptr, 1, 1),
    Form(Type::AtkTimesPlus, "how many blows are added", nullptr, 1, 1),
    Form(Type::AddSkillType, "the skill type", AboutRecord<Table::SkillTypes>),
    Form(Type::SealSkillType, "the skill type", AboutRecord<Table::SkillTypes>),
    Form(Type::AddSkill, "the skill", AboutRecord<Table::Skills>),
    Form(Type::SealSkill, "the skill", AboutRecord<Table::Skills>),
    Form(Type::EquipWeapon, "the weapon type", AboutRecord<Table::WeaponTypes>),
    Form(Type::EquipArmor, "the armor type", AboutRecord<Table::ArmorTypes>),
    Form(Type::FixEquip, "the slot", AboutValue<TraitData::EquipSlot>),
    Form(Type::SealEquip, "the slot", AboutValue<TraitData::EquipSlot>),
    Form(Type::SlotType, "\"DualWield\"", AboutValue<TraitData::SlotType>),
    Form(Type::ActionTimesPlus, "how many actions more, in whole numbers", nullptr, 1, 1),
    Form(Type::SpecialFlag, "the flag", AboutValue<TraitData::SpecialFlag>),
    Form(Type::CollapseEffect, "the effect", AboutValue<TraitData::CollapseEffect>),
    Form(Type::PartyAbility, "the ability", AboutValue<TraitData::PartyAbility>),
    Form(Type::CallCommonEventOnDeath, "the common event", AboutRecord<Table::CommonEvents>),
    Form(Type::IronbodyDefense, "nothing", nullptr),
};

}  // namespace

// None of these four lookups checks traitType. Call the one that fits the type, such as state()
// for StateRate or StateResist; for another type the same number would pick an unrelated record.
StateData* TraitData::state() const { return StatesDatabase::Instance()->GetElement(dataIndex); }
SkillData* TraitData::skill() const { return SkillsDatabase::Instance()->GetElement(dataIndex); }
WeaponData* TraitData::weaponData() const {
    return WeaponsDatabase::Instance()->GetElement(dataIndex);
}
ArmorData* TraitData::armorData() const {
    return ArmorsDatabase::Instance()->GetElement(dataIndex);
}

std::string TraitData::ToString() const {
    std::string about;
    // Only these three types show their index by name. The others show the bare number, and their
    // text begins with a semicolon, which tells the return below to leave out the colon: state 4
    // gives "StateResist; dataIndex: 4", while a parameter begins with "Parameter: ".
    if (traitType == Type::Parameter)
        about = engine::EnumName(battleParameter());
    else if (traitType == Type::ExParameter)
        about = engine::EnumName(exParameter());
    else if (traitType == Type::SpParameter)
        about = engine::EnumName(spParameter());
    else
        about = "; dataIndex: " + std::to_string(dataIndex);
    return engine::EnumName(traitType) + (about.starts_with(';') ? "" : ": ") + about +
           "; value: " + TextForm(value);
}

void TraitData::ReadFrom(const engine::Json& from, engine::References&) {
    auto entry = ReadCodedEntry(from, EnumValues(Type()), forms);
    // Without an entry the trait keeps what it held. For a new trait that is a type of 0, which
    // matches no TraitType, since those begin at 11.
    if (!entry) return;
    // From ["Parameter", "ATK", 1.2] come the type 21, the number of ATK in its enum as dataIndex,
    // and the value 1.2.
    traitType = static_cast<Type>(entry->code);
    dataIndex = entry->about;
    // The first number is taken whatever the form, even for types such as StateResist whose
    // entries name none.
    value = entry->numbers[0];
}

}  // namespace Plotwright
