#pragma once

#include <string>
#include <string_view>

namespace engine {
class Json;
class Type;
}  // namespace engine

namespace Plotwright {

// What authored files name by the name under which it stands in game/database/.
enum class Table {
    Actors,
    Classes,
    Skills,
    Items,
    Weapons,
    Armors,
    States,
    Enemies,
    Troops,
    Animations,
    CommonEvents,
    // --- Within Terms.json
    Elements,
    SkillTypes,
    WeaponTypes,
    ArmorTypes,
    CustomStrings,
    MusicTracks,
};

// The id that a text names, or a number gives. 0, with an error in the file's place, when there is
// no such record.
int ReadRecordId(Table table, const engine::Json& from);
int FindRecordId(Table table, std::string_view name);  // 0: there is no such record
// The message for a name that no record has. It knows who meant another case.
std::string ThereIsNoRecord(Table table, std::string_view name);
const engine::Type& RecordIdType(Table table);

// The id of a record; 0 means none. Code takes it for an int. An authored file has the record's
// name there, and leaves "Index" or "Id" out of the field's: what the code knows as
//     RecordId<Table::States> stateIndex;
// is written "state": "Poisoned".
template <Table table>
struct RecordId {
    int value = 0;

    constexpr RecordId(int value = 0) : value(value) {}
    constexpr operator int() const { return value; }
    static const engine::Type& FieldType() { return RecordIdType(table); }
};

}  // namespace Plotwright
