/*
 * Looks up the game's terms, fills in their places %1 to %3 and reads the tables from JSON.
 * GetString leads from a TermType to the getter of its table. Tables kept as vectors go through
 * TextAt, which throws for a missing term, while the two dictionaries give UNDEFINED. Only the
 * GetString for a TermReference catches that exception; whoever calls another getter has to be
 * ready for it. Reading puts each text at its id or at the value of its enumeration, the same
 * number that the lookups use.
 */
#include "database/text/TermsDatabase.h"

#include <array>
#include <functional>
#include <stdexcept>

#include "core/containers/SDictionaryType.h"
#include "core/utilities/Text.h"
#include "database/records/TraitData.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(TermsDatabase, elements, weaponTypes, skillTypes, armorTypes, currencyUnit,
              basicTerms, parameterTerms, equipTypeTerms, commandTerms, messageTerms, customStrings,
              musicTracks)

namespace {

using Parameters = TermReplacementParameters;
using Terms = std::vector<LocalizedString>;

std::string TextAt(const Terms& terms, const char* table, int index) {
    // A negative index turns into a huge place here, so the one comparison below refuses it too.
    auto place = static_cast<size_t>(index);
    // A row can exist without ever having been read, since reading a high id makes all the rows
    // before it. Such a row has neither id nor value and counts as missing.
    if (place >= terms.size() || (!terms[place].hasId() && !terms[place].hasValue()))
        throw std::out_of_range(std::string("there is no term ") + std::to_string(index) + " in " +
                                table);
    return terms[place];
}

// Puts in for %1, %2 and %3 what `textOf` gives, where it gives something. In a single pass, since
// a name may itself hold "%2".
std::string Fill(const std::string& text, const Parameters& parameters,
                 const std::function<std::optional<std::string>(const TermReference&)>& textOf) {
    std::string filled;
    size_t done = 0;
    // Stops at a '%' that ends the text, as no number can follow it; the last substr below brings
    // it along.
    for (size_t at; (at = text.find('%', done)) != text.npos && at + 1 < text.size();) {
        char number = text[at + 1];
        const TermReference* parameter = number == '1'   ? &parameters.parameter1
                                         : number == '2' ? &parameters.parameter2
                                         : number == '3' ? &parameters.parameter3
                                                         : nullptr;
        auto replacement = parameter ? textOf(*parameter) : std::nullopt;
        // With a replacement both characters are used up: "%1 hits" and "Rat" give "Rat", and "
        // hits" is added at the end. Without one only the '%' is copied and the search goes on
        // right behind it, so in "50%%1" the first '%' stays and the %1 is still found.
        size_t end = at + (replacement ? 2 : 1);
        filled += text.substr(done, replacement ? at - done : end - done);
        filled += replacement.value_or("");
        done = end;
    }
    return filled + text.substr(done);
}

}  // namespace

std::string TermsDatabase::GetString(const TermReference& term,
                                     const Parameters& parameters) const {
    // Gives a value even if the string is empty, so a place whose parameter has no literal
    // vanishes from the text instead of showing as %1.
    auto literal = [](const TermReference& parameter) -> std::optional<std::string> {
        return parameter.stringLiteral;
    };
    // A literal goes before termType and index, which aren't looked at then. Its parameters can
    // only be literals as well.
    if (!term.stringLiteral.empty()) return Fill(term.stringLiteral, parameters, literal);
    bool takesTerms = term.termType == TermType::Message || term.termType == TermType::Custom;
    try {
        // The inner call passes no parameters, so a message comes back with its places untouched
        // and they are filled just once, here.
        return Fill(GetString(term.termType, term.index), parameters,
                    [&](const TermReference& parameter) {
                        bool isTerm = takesTerms && parameter.termType != TermType::None;
                        // A term used as a parameter gets no parameters of its own, which ends the
                        // nesting after one level: places in its text become empty. If it is
                        // missing, that call logs it and returns ERROR, so only this place is
                        // spoiled and not the whole message.
                        return isTerm ? GetString(parameter) : literal(parameter);
                    });
    } catch (const std::out_of_range& failure) {
        engine::LogError(failure.what(), this);
        return ERROR;
    }
}

// Lets the exception of TextAt through. The parameters matter only for messages and custom
// strings; the other tables ignore them.
std::string TermsDatabase::GetString(TermType termType, int index,
                                     const Parameters& parameters) const {
    switch (termType) {
        case TermType::None:
            return "[NONE]";
        case TermType::Element:
            return GetElementString(index);
        case TermType::Weapon:
            return GetWeaponTypeString(index);
        case TermType::Skill:
            return GetSkillTypeString(index);
        case TermType::Armor:
            return GetArmorTypeString(index);
        case TermType::Currency:
            return GetCurrencyUnitString();
        case TermType::BasicStatus:
            return GetBasicTermString(static_cast<BasicTerm>(index));
        case TermType::Parameter:
            return GetParameterTermString(index);
        case TermType::EquipType:
            return GetEquipTypeString(index);
        case TermType::Command:
            return GetCommandTermString(static_cast<CommandTerm>(index));
        case TermType::Message:
            return GetMessageTermString(index, parameters);
        case TermType::Custom:
            return GetCustomTermString(index, parameters);
        case TermType::MusicTrack:
            return GetMusicTrackString(index);
    }
    // Each TermType has its case above, so only a number cast from outside the enumeration gets
    // here.
    return "";
}

std::string TermsDatabase::GetElementString(int index) const {
    return TextAt(elements, "elements", index);
}
std::string TermsDatabase::GetWeaponTypeString(int index) const {
    return TextAt(weaponTypes, "weaponTypes", index);
}
std::string TermsDatabase::GetSkillTypeString(int index) const {
    return TextAt(skillTypes, "skillTypes", index);
}
std::string TermsDatabase::GetArmorTypeString(int index) const {
    return TextAt(armorTypes, "armorTypes", index);
}
std::string TermsDatabase::GetBasicTermString(BasicTerm term) const {
    return TextAt(basicTerms, "basicTerms", static_cast<int>(term));
}
std::string TermsDatabase::GetParameterTermString(int index) const {
    return TextAt(parameterTerms, "parameterTerms", index);
}
std::string TermsDatabase::GetEquipTypeString(int index) const {
    return TextAt(equipTypeTerms, "equipTypeTerms", index);
}
std::string TermsDatabase::GetCommandTermString(CommandTerm term) const {
    return TextAt(commandTerms, "commandTerms", static_cast<int>(term));
}
std::string TermsDatabase::GetMessageTermString(int index, const Parameters& parameters) const {
    // The lookup comes first, so a missing message throws before a parameter is touched.
    return ReplaceMessageParameters(TextAt(messageTerms, "messageTerms", index), parameters);
}
std::string TermsDatabase::GetCustomTermString(int key, const Parameters& parameters) const {
    // A key that isn't there gives UNDEFINED, with no exception and no entry in the log, unlike an
    // index missing from a vector.
    const LocalizedString* text = customStrings.TryGetValue(key);
    return text ? ReplaceMessageParameters(*text, parameters) : UNDEFINED;
}
std::string TermsDatabase::GetMusicTrackString(int key) const {
    const LocalizedString* text = musicTracks.TryGetValue(key);
    return text ? text->value() : UNDEFINED;
}

std::string TermsDatabase::GetBasicTermString(StatusParameter parameter,
                                              bool useShortString) const {
    // The value of the StatusParameter is the place in this list, so the order must follow that
    // enumeration: 2 gives HP. The short form is reached by adding 1, so in BasicTerm it must come
    // directly after the long one.
    constexpr std::array terms = {BasicTerm::Level, BasicTerm::EXP, BasicTerm::HP, BasicTerm::MP,
                                  BasicTerm::TP};
    auto index = static_cast<size_t>(parameter);
    // A parameter that has no term here gives empty text, before terms[index] could read past the
    // end.
    if (index >= terms.size()) return "";
    int shortForm = useShortString ? 1 : 0;  // it stands behind the long one
    return GetBasicTermString(static_cast<BasicTerm>(static_cast<int>(terms[index]) + shortForm));
}

// Three kinds of command have a fixed term. For the others the text is empty, and the caller has
// to find a name elsewhere.
std::string TermsDatabase::GetCommandTermString(BattleCommand::BattleCommandType type) const {
    using Type = BattleCommand::BattleCommandType;
    if (type == Type::SkillTypeMenu) return GetCommandTermString(CommandTerm::Skill);
    if (type == Type::Defend) return GetCommandTermString(CommandTerm::Guard);
    if (type == Type::ItemsMenu) return GetCommandTermString(CommandTerm::Item);
    return "";
}

std::string TermsDatabase::ReplaceMessageParameters(const std::string& text,
                                                    const Parameters& parameters) const {
    return Fill(text, parameters, [this](const TermReference& parameter) {
        // A parameter without a term type leaves its %1 in the text, even if it carries a literal.
        // GetString for a TermReference relies on this, as it fills the places that are still
        // there afterwards.
        bool isTerm = parameter.termType != TermType::None;
        return isTerm ? std::optional(GetString(parameter)) : std::nullopt;
    });
}

int TermsDatabase::GetWordCount() const {
    // The currency is a single text and no table, so it makes a list of its own.
    std::vector<std::vector<std::string>> texts = {{currencyUnit.value()}};
    // A new table has to be added here too, or its words are missing from the count.
    for (const Terms* terms : {&elements, &weaponTypes, &skillTypes, &armorTypes, &basicTerms,
                               &parameterTerms, &equipTypeTerms, &commandTerms, &messageTerms,
                               &customStrings.Values(), &musicTracks.Values()})
        texts.push_back(ToStringArray(*terms));
    return UtilityFunctions::CountWords(texts);
}

// --- Reading

namespace {

LocalizedString ReadText(const engine::Json& from) {
    LocalizedString text;
    engine::References none;
    engine::TypeOf<LocalizedString>().Read(from, &text, none);
    return text;
}

// {"Fire": {"id": 2, "text": ["Fire", "element.fire"]}}
void ReadNamed(const engine::Json& from, const std::function<bool(int id, LocalizedString)>& add) {
    for (engine::Json term : from) {
        int id = -1;
        // The limit of 9999 keeps a mistyped id from blowing up a vector, which grows to the
        // highest id. The count of 2 refuses anything beside the id and the text. A refused term
        // is reported and skipped, and the rest are still read.
        if (!term["id"].ReadNumber(id) || id < 0 || id > 9999 || term.Count() != 2)
            term.ReportExpected(
                "a term's id and text, {\"id\": 2, \"text\": [\"Fire\", \"fire\"]}");
        else if (!add(id, ReadText(term["text"])))
            term.Report("another term has the id " + std::to_string(id));
    }
}

void ReadNamed(const engine::Json& from, Terms& terms) {
    ReadNamed(from, [&](int id, LocalizedString text) {
        auto place = static_cast<size_t>(id);
        // The vector grows to hold the id: after ids 0 and 3 it has four rows, and 1 and 2 stay
        // empty, which TextAt treats as missing.
        if (terms.size() <= place) terms.resize(place + 1);
        // Has to be asked before the new text is moved in. When two terms share an id the second
        // is reported, yet it replaces the first.
        bool isFree = !terms[place].hasValue();
        terms[place] = std::move(text);
        return isFree;
    });
}

void ReadNamed(const engine::Json& from, SDictionary<int, LocalizedString>& terms) {
    ReadNamed(from, [&](int id, LocalizedString text) {
        // Here the first text with an id stays and the later one is dropped, the other way round
        // than in the vectors.
        if (terms.ContainsKey(id)) return false;
        terms.Add(id, std::move(text));
        return true;
    });
}

// {"Fight": ["Fight", "command.fight"]}, by the names of an enumeration
void ReadValues(const engine::Json& from, std::span<const engine::EnumValue> values, Terms& terms) {
    for (engine::Json text : from) {
        // The key in the file must be exactly the name of a value in the enumeration, in capitals
        // and small letters too.
        auto value = std::ranges::find(values, text.key(), &engine::EnumValue::name);
        if (value == values.end()) {
            text.Name().Report("there is no term \"" + std::string(text.key()) + "\" here");
            continue;
        }
        // The value of the enumeration is the row, so the getters find the text by casting the
        // same value to an index. Renumbering the enumeration is harmless to files, which hold
        // names.
        auto place = static_cast<size_t>(value->value);
        if (terms.size() <= place) terms.resize(place + 1);
        terms[place] = ReadText(text);
    }
}

}  // namespace

void TermsDatabase::ReadFrom(const engine::Json& from, engine::References&) {
    using Table = std::pair<std::string_view, std::function<void(const engine::Json&)>>;
    // Pairs each name in the file with the way to read it. Tables with ids of their own use
    // ReadNamed, where the type of the member picks the overload for a vector or for a dictionary;
    // tables that code asks for by enumeration use ReadValues. A table that the file leaves out
    // keeps what it held.
    const Table tables[] = {
        {"elements", [this](auto& table) { ReadNamed(table, elements); }},
        {"weaponTypes", [this](auto& table) { ReadNamed(table, weaponTypes); }},
        {"skillTypes", [this](auto& table) { ReadNamed(table, skillTypes); }},
        {"armorTypes", [this](auto& table) { ReadNamed(table, armorTypes); }},
        {"customStrings", [this](auto& table) { ReadNamed(table, customStrings); }},
        {"musicTracks", [this](auto& table) { ReadNamed(table, musicTracks); }},
        {"currencyUnit", [this](auto& text) { currencyUnit = ReadText(text); }},
        {"basicTerms",
         [this](auto& table) { ReadValues(table, EnumValues(BasicTerm()), basicTerms); }},
        {"parameterTerms",
         [this](auto& table) { ReadValues(table, EnumValues(BattleParameter()), parameterTerms); }},
        {"equipTypeTerms",
         [this](auto& table) {
             ReadValues(table, EnumValues(TraitData::EquipSlot()), equipTypeTerms);
         }},
        {"commandTerms",
         [this](auto& table) { ReadValues(table, EnumValues(CommandTerm()), commandTerms); }},
        {"messageTerms",
         [this](auto& table) { ReadValues(table, EnumValues(MessageTerm()), messageTerms); }},
    };
    for (engine::Json table : from) {
        // An unknown name is reported at the name itself, and the tables after it are still read.
        auto known = std::ranges::find(tables, table.key(), &Table::first);
        if (known != std::end(tables))
            known->second(table);
        else
            table.Name().Report("there is no table of terms \"" + std::string(table.key()) + "\"");
    }
}

}  // namespace Plotwright
