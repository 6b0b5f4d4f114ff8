/*
 * Turns the names that authored files use for records into ids, and checks ids given as numbers.
 * IdsOf reads a table's names from its JSON file when they are first asked for and keeps them in
 * knownIds; lookups and error messages all go through it. IdType ties this to the reading of
 * fields, so that a RecordId is filled by ReadRecordId.
 */
#include "database/records/RecordId.h"

#include <algorithm>
#include <map>
#include <string>

#include "core/utilities/Text.h"
#include "engine/data/Enum.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {
namespace {

using engine::Json;

// Where a table's records stand, and what one of them is called in messages.
struct Place {
    const char *file, *section, *record;
};
// PlaceOf takes the enum's value as the index, so the rows must stand in the order of Table:
// Elements is 11 and gets {"Terms", "elements"}. An empty section means that the whole file is the
// table.
constexpr Place places[] = {
    {"Actors", "", "actor"},
    {"Classes", "", "class"},
    {"Skills", "", "skill"},
    {"Items", "", "item"},
    {"Weapons", "", "weapon"},
    {"Armors", "", "armor"},
    {"States", "", "state"},
    {"Enemies", "", "enemy"},
    {"Troops", "", "troop"},
    {"Animations", "", "animation"},
    {"CommonEvents", "", "common event"},
    {"Terms", "elements", "element"},
    {"Terms", "skillTypes", "skill type"},
    {"Terms", "weaponTypes", "weapon type"},
    {"Terms", "armorTypes", "armor type"},
    {"Terms", "customStrings", "custom string"},
    {"Terms", "musicTracks", "music track"},
};
const Place& PlaceOf(Table table) { return places[static_cast<size_t>(table)]; }

using Ids = std::map<std::string, int, std::less<>>;
engine::PerGame<std::map<Table, Ids>> knownIds;

// Records name each other in circles, so names and ids are read ahead of the records. What is wrong
// with them is reported by whoever reads the records themselves.
const Ids& IdsOf(Table table) {
    // The entry is made before the file is read, so a table that yields nothing stays known as an
    // empty one and isn't read again. References to it stay valid when other tables are added,
    // since a std::map doesn't move its elements.
    auto [known, isNew] = knownIds->try_emplace(table);
    Ids& ids = known->second;
    if (!isNew) return ids;
    if (table == Table::Elements) ids["OfUser"] = -1;  // those of the user's attacks
    std::string address = std::string("database/") + PlaceOf(table).file + ".json", text;
    engine::ReadFile(engine::Game::Current().options.content + "/" + address, text);
    engine::JsonDocument document(std::move(text), address);
    Json records = document.root();
    // The tables within Terms.json stand one level deeper, under "TermsDatabase".
    if (*PlaceOf(table).section) records = records["TermsDatabase"][PlaceOf(table).section];
    if (!records.IsObject()) return ids;
    for (Json record : records) {
        // An entry is either an object with an "id" or the bare number: {"Fire": {"id": 2}} and
        // {"Fire": 2} both give 2. One without a usable number stays at 0, which means none, and
        // is left out.
        int id = 0;
        (record.IsObject() ? record["id"] : record).ReadNumber(id);
        if (id) ids.try_emplace(std::string(record.key()), id);
    }
    return ids;
}

class IdType final : public engine::Type {
public:
    explicit IdType(Table table) : m_table(table) {}

private:
    // Written as a number, which ReadRecordId accepts as well as a name.
    void Write(engine::JsonWriter& out, const void* id) const override {
        out.Integer(*static_cast<const int*>(id));
    }
    void Read(const Json& from, void* id, engine::References&) const override {
        *static_cast<int*>(id) = ReadRecordId(m_table, from);
    }
    void Assign(void* to, const void* from) const override {
        *static_cast<int*>(to) = *static_cast<const int*>(from);
    }
    // "stateIndex" is looked for as "state", "requiredWeapon1Index" as "requiredWeapon1"; a field
    // with neither ending keeps its name.
    std::string_view NameInFiles(std::string_view field) const override {
        for (std::string_view ending : {"Index", "Id"})
            if (field.ends_with(ending)) return field.substr(0, field.size() - ending.size());
        return field;
    }

    Table m_table;
};

}  // namespace

int FindRecordId(Table table, std::string_view name) {
    const Ids& ids = IdsOf(table);
    auto found = ids.find(name);
    return found == ids.end() ? 0 : found->second;
}

std::string ThereIsNoRecord(Table table, std::string_view name) {
    const Place& place = PlaceOf(table);
    std::string hint;
    // The lookup itself heeds case, so "potion" fails where "Potion" exists; the message then ends
    // in: but "Potion".
    for (const auto& [known, id] : IdsOf(table))
        if (UtilityFunctions::ToLowerCase(known) ==
            UtilityFunctions::ToLowerCase(std::string(name)))
            hint = ", but \"" + known + "\"";
    return std::string("there is no ") + place.record + " \"" + std::string(name) +
           "\" in database/" + place.file + ".json" + hint;
}

int ReadRecordId(Table table, const Json& from) {
    const std::string record = PlaceOf(table).record;
    if (int id = 0; from.ReadNumber(id)) {
        const Ids& ids = IdsOf(table);  // empty where a test goes without the table
        // The map is sorted by name, so finding an id means going through its values.
        const bool isKnown =
            std::ranges::any_of(ids, [id](auto& known) { return known.second == id; });
        if (id && !ids.empty() && !isKnown)
            from.Report("there is no " + record + " " + std::to_string(id));
        return id;
    }
    if (!from.IsText()) {
        from.ReportExpected("the name of the " + record);
        return 0;
    }
    // Only 0 counts as not found; the -1 of "OfUser" passes as an id.
    if (int id = FindRecordId(table, from.Text())) return id;
    from.Report(ThereIsNoRecord(table, from.Text()));
    return 0;
}

const engine::Type& RecordIdType(Table table) {
    // Each table gets one IdType, made when first asked for. The returned reference lasts because
    // the map is static and doesn't move its elements.
    static std::map<Table, IdType> types;
    return types.try_emplace(table, table).first->second;
}

}  // namespace Plotwright
