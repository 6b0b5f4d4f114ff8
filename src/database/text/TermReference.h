#pragma once

#include <string>

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"

namespace Plotwright {

// The tables of TermsDatabase.
enum class TermType {
    None,
    Element,
    Weapon,
    Skill,
    Armor,
    Currency,
    BasicStatus,
    Parameter,
    EquipType,
    Command,
    Message,
    Custom,
    MusicTrack
};
ENUM_NAMES(TermType, None, Element, Weapon, Skill, Armor, Currency, BasicStatus, Parameter,
           EquipType, Command, Message, Custom, MusicTrack)

// A term, or a text that was made at run time in place of one. A file names the term:
//     ["Command", "Fight"], ["Element", "Fire"], "Currency"
class TermReference {
    ENGINE_RECORD(TermReference)

    TermReference() = default;
    TermReference(TermType termType, int index) : termType(termType), index(index) {}
    explicit TermReference(std::string stringLiteral)
        : index(-1), stringLiteral(std::move(stringLiteral)) {}

    TermType termType = TermType::None;
    int index = 0;
    std::string stringLiteral;  // neither authored nor saved

    std::string ToString() const;
    void ReadFrom(const engine::Json& from, engine::References& references);
};

// What takes the places of %1, %2 and %3 in a message.
struct TermReplacementParameters {
    ENGINE_RECORD(TermReplacementParameters)
    TermReference parameter1{}, parameter2{}, parameter3{};

    bool replaceParameter1() const { return parameter1.termType != TermType::None; }
    bool replaceParameter2() const { return parameter2.termType != TermType::None; }
    bool replaceParameter3() const { return parameter3.termType != TermType::None; }
    bool replaceAny() const {
        return replaceParameter1() || replaceParameter2() || replaceParameter3();
    }
};

}  // namespace Plotwright
