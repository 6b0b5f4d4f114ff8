#pragma once

#include "core/containers/SDictionary.h"
#include "engine/data/Fields.h"

// For sources that describe a field which is an SDictionary. An authored file writes it as a list
// of pairs, [[3, "Door"], [7, "Key"]], or, where texts can be keys, as an object, {"Door": 3,
// "Key": 7}. Save files hold an object of its lists:
// {"m_size": 2, "m_keys": [3, 7], "m_values": ["Door", "Key"], "inspectorKeyMode": 0}.

namespace Plotwright {

// A dictionary, whatever it holds.
class SDictionaryType : public engine::Type {
public:
    void Write(engine::JsonWriter& out, const void* dictionary) const override;
    void Read(const engine::Json& from, void* dictionary, engine::References&) const override;
    void Assign(void* to, const void* from) const override;
    void VisitReferences(void* dictionary, const ReferenceVisitor& visit) const override;

protected:
    struct Parts {
        void* keys;
        void* values;
        InspectorKeyMode& keyMode;
    };
    SDictionaryType(const engine::Type& keys, const engine::Type& values)
        : m_keys(static_cast<const engine::ListType&>(keys)),
          m_values(static_cast<const engine::ListType&>(values)) {}
    virtual Parts PartsOf(void* dictionary) const = 0;

private:
    const engine::ListType& m_keys;
    const engine::ListType& m_values;
};

template <class Key, class Value>
class SDictionaryTypeOf final : public SDictionaryType {
public:
    SDictionaryTypeOf()
        : SDictionaryType(engine::TypeOf<std::vector<Key>>(),
                          engine::TypeOf<std::vector<Value>>()) {}

private:
    using Dictionary = SDictionary<Key, Value>;
    Parts PartsOf(void* at) const override {
        auto& dictionary = *static_cast<Dictionary*>(at);
        return {&dictionary.m_keys, &dictionary.m_values, dictionary.inspectorKeyMode};
    }
};

}  // namespace Plotwright

template <class Key, class Value>
struct engine::TypeMaker<Plotwright::SDictionary<Key, Value>> {
    static const Type& Make() {
        static const Plotwright::SDictionaryTypeOf<Key, Value> type;
        return type;
    }
};
