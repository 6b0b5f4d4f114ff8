#pragma once

#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "database/records/Records.h"

namespace Plotwright {

// Any part of the database.
class IRURUrezaDatabase {
public:
    virtual ~IRURUrezaDatabase() = default;
    virtual int GetWordCount() const = 0;  // of all its texts in the current language
};

// Stands above all of them.
class RURUrezaDatabaseHelper : public engine::Component {
    ENGINE_CLASS(RURUrezaDatabaseHelper, engine::Component)

public:
    int GetAllDatabasesWordCount() const;
};

// One that is a table of records by id.
class IRURUrezaSingularDatabase {
public:
    virtual ~IRURUrezaSingularDatabase() = default;
    virtual IRURUrezaDatabaseElement* GetElement(int id) const = 0;  // none for an invalid id
    virtual bool ValidId(int id) const = 0;                          // 0 < id < the table's length
    virtual std::vector<IRURUrezaDatabaseElement*> elementsArray() const = 0;
};

// What the tables' databases have in common. Each has a list() of its collection's records.
//
//     StateData* poison = StatesDatabase::Instance()->GetElement(id);
template <class Database, class T>
class RecordDatabase : public GameManagementBehaviour<Database>,
                       public IRURUrezaDatabase,
                       public IRURUrezaSingularDatabase {
public:
    T* GetElement(int id) const final {
        const Records<T>* records = List();
        return records ? records->Find(id) : nullptr;
    }
    bool ValidId(int id) const final { return id > 0 && List() && id < List()->size(); }
    std::vector<IRURUrezaDatabaseElement*> elementsArray() const final {
        std::vector<IRURUrezaDatabaseElement*> elements;
        if (List())
            for (const auto& record : *List()) elements.push_back(record.get());
        return elements;
    }
    int GetWordCount() const final {
        int words = 0;
        for (int id = 1; ValidId(id); ++id)
            if (T* record = GetElement(id)) words += record->GetWordCount();
        return words;
    }

private:
    const Records<T>* List() const { return static_cast<const Database*>(this)->list(); }
};

}  // namespace Plotwright
