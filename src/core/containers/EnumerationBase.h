#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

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
//     const TriggerType TriggerType::OnStart = Define<TriggerType>(3, "OnStart");  // .cpp
class EnumerationBase {
    ENGINE_RECORD(EnumerationBase)

    int Id() const { return m_id; }
    const std::string& Name() const { return m_name; }
    const std::string& ToString() const { return m_name; }

    bool operator==(const EnumerationBase& other) const { return m_id == other.m_id; }
    auto operator<=>(const EnumerationBase& other) const { return m_id <=> other.m_id; }
    int GetHashCode() const { return static_cast<int>(static_cast<unsigned>(m_id) + 2011776870u); }

    // The values that were defined as a T, in their order.
    template <class T>
    static const std::vector<T>& GetAll() {
        return Defined<T>();
    }
    // The same as pairs of an id and a name.
    template <class T>
    static std::vector<std::pair<int, std::string>> GetEnumValues() {
        std::vector<std::pair<int, std::string>> values;
        for (const T& value : Defined<T>()) values.emplace_back(value.Id(), value.Name());
        return values;
    }

protected:
    EnumerationBase() = default;
    EnumerationBase(int id, std::string name) : m_name(std::move(name)), m_id(id) {}
    template <class T>
    static T Define(int id, std::string name) {
        return Defined<T>().emplace_back(T(id, std::move(name)));
    }

private:
    template <class T>
    static std::vector<T>& Defined() {
        static std::vector<T> values;
        return values;
    }

    std::string m_name;
    int m_id = 0;
};

}  // namespace Plotwright

template <std::derived_from<Plotwright::EnumerationBase> T>
struct std::hash<T> {
    size_t operator()(const T& value) const { return std::hash<int>()(value.GetHashCode()); }
};
