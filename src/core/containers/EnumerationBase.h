#pragma once

#include <functional>
#include <string>

#include "engine/data/Describe.h"

namespace Plotwright {

// An enumeration whose values are objects, so that a module further up can add values of its own. A
// value is its id alone; the name is there to be shown and authored: ["OnStart", 3].
//
//     class TriggerType : public EnumerationBase {            // TriggerType.h
//         ENGINE_RECORD(TriggerType, EnumerationBase)
//         using EnumerationBase::EnumerationBase;
//         static const TriggerType OnStart;
//     };
//     const TriggerType TriggerType::OnStart(3, "OnStart");   // TriggerType.cpp
class EnumerationBase {
    ENGINE_RECORD(EnumerationBase)

    int Id() const { return m_id; }
    const std::string& Name() const { return m_name; }
    const std::string& ToString() const { return m_name; }

    bool operator==(const EnumerationBase& other) const { return m_id == other.m_id; }
    auto operator<=>(const EnumerationBase& other) const { return m_id <=> other.m_id; }

protected:
    EnumerationBase() = default;
    EnumerationBase(int id, std::string name) : m_name(std::move(name)), m_id(id) {}

private:
    std::string m_name;
    int m_id = 0;
};

}  // namespace Plotwright

template <std::derived_from<Plotwright::EnumerationBase> T>
struct std::hash<T> {
    size_t operator()(const T& value) const { return std::hash<int>()(value.Id()); }
};
