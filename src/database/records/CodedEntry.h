#pragma once

#include <optional>
#include <span>

#include "database/records/Parameters.h"
#include "database/records/RecordId.h"
#include "engine/data/Enum.h"
#include "engine/data/Json.h"

namespace Plotwright {

// Traits and effects are a code with what it is about and its numbers. Files write them as a list,
// ["AddState", "Poisoned", 0.5], in which each code says what may follow it.
struct CodedEntry {
    int code = 0;
    int about = 0;
    float numbers[2] = {};
};

struct CodedForm {
    template <engine::NamedEnum Code>
    constexpr CodedForm(Code code, const char* form, int (*readAbout)(const engine::Json&),
                        int needed = 0, int most = 0, float otherwise = 0)
        : code(static_cast<int>(code)),
          form(form),
          readAbout(readAbout),
          needed(needed),
          most(most),
          otherwise(otherwise) {}

    int code;
    const char* form;  // what follows the code, for people: "the state, then the chance"
    int (*readAbout)(const engine::Json&);  // reads what it is about; none if it is about nothing
    int needed, most;                       // numbers
    float otherwise;                        // the first number, where it may be left out
};

// None, with an error, when the list isn't right.
std::optional<CodedEntry> ReadCodedEntry(const engine::Json& from,
                                         std::span<const engine::EnumValue> codes,
                                         std::span<const CodedForm> forms);

// --- What a code can be about.
template <Table table>
int AboutRecord(const engine::Json& from) {
    return ReadRecordId(table, from);
}
int ReadNamedValue(const engine::Json& from, std::span<const engine::EnumValue> values);
template <engine::NamedEnum E>
int AboutValue(const engine::Json& from) {
    return ReadNamedValue(from, EnumValues(E()));
}
// One that can change: the most TP is the same for everybody.
inline int AboutParameter(const engine::Json& from) {
    return ReadNamedValue(from, EnumValues(BattleParameter()).first(8));
}

}  // namespace Plotwright
