/*
 * Reads which term a record means, as a kind of term and an index within that kind. The kind has
 * to be known first, since it decides whether the second value names a record or a value of some
 * enumeration. Both come out as a plain number, the one by which TermsDatabase looks up its
 * tables.
 */
#include "database/text/TermReference.h"

#include "database/records/CodedEntry.h"
#include "database/records/RecordId.h"
#include "database/records/TraitData.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TermReference, termType, index)
ENGINE_FIELDS(TermReplacementParameters, parameter1, parameter2, parameter3)

namespace {

int ReadIndex(TermType type, const engine::Json& from) {
    switch (type) {
        case TermType::Element:
            return AboutRecord<Table::Elements>(from);
        case TermType::Weapon:
            return AboutRecord<Table::WeaponTypes>(from);
        case TermType::Skill:
            return AboutRecord<Table::SkillTypes>(from);
        case TermType::Armor:
            return AboutRecord<Table::ArmorTypes>(from);
        case TermType::BasicStatus:
            return AboutValue<TermsDatabase::BasicTerm>(from);
        case TermType::Parameter:
            return AboutValue<BattleParameter>(from);
        case TermType::EquipType:
            return AboutValue<TraitData::EquipSlot>(from);
        case TermType::Command:
            return AboutValue<TermsDatabase::CommandTerm>(from);
        case TermType::Message:
            return AboutValue<TermsDatabase::MessageTerm>(from);
        case TermType::Custom:
            return AboutRecord<Table::CustomStrings>(from);
        case TermType::MusicTrack:
            return AboutRecord<Table::MusicTracks>(from);
        // None has no entries and Currency is a single text, so there is nothing to choose and the
        // second value isn't looked at.
        default:
            return 0;
    }
}

}  // namespace

std::string TermReference::ToString() const {
    return "TermReference[termType==" + engine::EnumName(termType) +
           ",index==" + std::to_string(index) + "]";
}

void TermReference::ReadFrom(const engine::Json& from, engine::References& references) {
    // An object gives the fields under their own names and goes past ReadIndex.
    if (from.IsObject()) return ClassInfo().ReadFields(from, this, references);
    if (from.IsText()) {
        // Leaves the index as it was, 0 in a new reference. That is enough for "Currency", whose
        // lookup ignores the index.
        termType = static_cast<TermType>(AboutValue<TermType>(from));
    } else if (from.IsList() && from.Count() == 2) {
        termType = static_cast<TermType>(AboutValue<TermType>(*from.begin()));
        // Must follow the line above, since termType picks the reader: in ["Command", "Fight"] it
        // is Command, so "Fight" is sought among the values of CommandTerm.
        index = ReadIndex(termType, *++from.begin());
    } else {
        from.ReportExpected("a term, such as [\"Command\", \"Fight\"]");
    }
}

}  // namespace Plotwright
