#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/data/Describe.h"
#include "engine/kernel/Date.h"

namespace Plotwright {

// What every stored record has. It is written and read by the fields of its GetClass().
class SaveableDataBase {
    ENGINE_RECORD(SaveableDataBase)

    virtual ~SaveableDataBase() = default;
    virtual const engine::Class& GetClass() const = 0;
    // An independent copy, of the same class.
    virtual std::unique_ptr<SaveableDataBase> Clone() const = 0;

    // None for a record that was never saved.
    std::optional<engine::Date> GetDateTime() const { return engine::Date::Parse(dateTime); }

    int saveVersionNumber = 1;  // of the record's layout; each save writes the current one
    std::string dateTime;       // the local time of the last save

protected:
    SaveableDataBase() = default;
    SaveableDataBase(const SaveableDataBase&) = default;
    SaveableDataBase& operator=(const SaveableDataBase&) = default;
};

}  // namespace Plotwright
