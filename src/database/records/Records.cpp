/*
 * Fills a table from JSON, entry by entry. One whose id is missing, out of range or taken is
 * reported and skipped, and the rest are still read.
 */
#include "database/records/Records.h"

#include <map>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(Record, id)

void ReadRecords(const engine::Json& table, const engine::Class& type,
                 const std::function<Record&(int id)>& make) {
    constexpr int highestId = 9999;  // the table has a place for each id up to the highest
    std::map<int, std::string_view> names;
    engine::References none;
    for (engine::Json from : table) {
        if (from.key() == "class") continue;  // the table's own
        int id = 0;
        if (!from["id"].ReadNumber(id) || id < 1 || id > highestId) {
            from.Report("\"" + std::string(from.key()) + "\" needs an id from 1 to " +
                        std::to_string(highestId));
            continue;
        }
        // The first record with an id keeps it. Calling `make` for a second would replace the
        // first.
        auto [other, isNew] = names.try_emplace(id, from.key());
        if (!isNew) {
            from.Report("\"" + std::string(from.key()) + "\" has the id of \"" +
                        std::string(other->second) + "\"");
            continue;
        }
        // Looking up the key gives one entry, so an entry that differs from it has a namesake. It
        // is still read, since its id is free.
        if (table[from.key()] != from)
            from.Report("there are two records \"" + std::string(from.key()) + "\"");
        Record& record = make(id);
        record.name = from.key();
        type.Read(from, &record, none);
    }
}

}  // namespace Plotwright
