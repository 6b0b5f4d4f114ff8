#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/Describe.h"

namespace Plotwright {

// Whatever the database knows by an id.
class IRURUrezaDatabaseElement {
public:
    virtual ~IRURUrezaDatabaseElement() = default;
    virtual int GetWordCount() const = 0;  // of its texts, to plan their translation
};

// A record as it stands in a table: {"Poisoned": {"id": 2, ...}}. Savegames know it by its id,
// which therefore never changes; authored files and messages by its name.
class Record : public IRURUrezaDatabaseElement {
    ENGINE_RECORD(Record)

    int id = 0;
    std::string name;
};

// Reads a table's records. `make` gives the one of that id, of the class `type`, to be filled.
void ReadRecords(const engine::Json& table, const engine::Class& type,
                 const std::function<Record&(int id)>& make);

// A table's records by id. Ids begin at 1 and may have gaps; there, as at 0, stands none.
template <class T>
class Records {
public:
    int size() const { return static_cast<int>(m_records.size()); }
    T* operator[](int id) const { return m_records[static_cast<size_t>(id)].get(); }
    T* Find(int id) const {  // also for an id that can't be one
        auto place = static_cast<size_t>(id);
        return place < m_records.size() ? m_records[place].get() : nullptr;
    }
    auto begin() const { return m_records.begin(); }
    auto end() const { return m_records.end(); }

    // A new record with this id, in place of one that has it already.
    T& Make(int id) {
        auto place = static_cast<size_t>(id);
        if (m_records.size() <= place) m_records.resize(place + 1);
        m_records[place] = std::make_unique<T>();
        m_records[place]->id = id;
        return *m_records[place];
    }
    void Read(const engine::Json& table) {
        ReadRecords(table, T::ClassInfo(), [this](int id) -> Record& { return Make(id); });
    }

private:
    std::vector<std::unique_ptr<T>> m_records = std::vector<std::unique_ptr<T>>(1);
};

}  // namespace Plotwright
