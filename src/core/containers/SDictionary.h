#pragma once

#include <algorithm>
#include <initializer_list>
#include <iterator>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "core/utilities/TextForm.h"
#include "engine/data/Enum.h"

namespace Plotwright {

// Whether authoring tools may give a key another name once its entry is there.
enum class InspectorKeyMode { Editable, ReadOnly };
ENUM_NAMES(InspectorKeyMode, Editable, ReadOnly)

// A small map that is authored and saved. Its entries keep the order in which they came; a key is
// found by looking through them from the front, so that of equal keys the first one counts.
// Sources that describe a field of this type include core/containers/SDictionaryType.h.
template <class Key, class Value>
class SDictionary {
public:
    explicit SDictionary(InspectorKeyMode keyMode = InspectorKeyMode::Editable)
        : inspectorKeyMode(keyMode) {}
    SDictionary(std::initializer_list<std::pair<Key, Value>> entries,
                InspectorKeyMode keyMode = InspectorKeyMode::Editable)
        : inspectorKeyMode(keyMode) {
        for (auto& [key, value] : entries) Add(key, value);
    }
    static SDictionary OfKeys(const std::vector<Key>& keys, const Value& defaultValue,
                              InspectorKeyMode keyMode = InspectorKeyMode::Editable) {
        SDictionary dictionary(keyMode);
        for (const Key& key : keys) dictionary.Add(key, defaultValue);
        return dictionary;
    }
    // An entry for each value of the enumeration, in ascending order. Its keys are the values,
    // their numbers or their names.
    template <engine::NamedEnum Enum = Key>
    static SDictionary OfEnum(const Value& defaultValue = {},
                              InspectorKeyMode keyMode = InspectorKeyMode::Editable);

    InspectorKeyMode inspectorKeyMode;

    int Count() const { return static_cast<int>(m_keys.size()); }
    const std::vector<Key>& Keys() const { return m_keys; }
    const std::vector<Value>& Values() const { return m_values; }

    // --- By key. A key that has to be there and isn't throws; so does adding one that is.
    Value& operator[](const Key& key) { return m_values[Present(key)]; }
    const Value& operator[](const Key& key) const { return m_values[Present(key)]; }
    // Null when the key isn't there.
    Value* TryGetValue(const Key& key) {
        int index = IndexOf(key);
        return index < 0 ? nullptr : &GetValueAtIndex(index);
    }
    const Value* TryGetValue(const Key& key) const {
        return const_cast<SDictionary*>(this)->TryGetValue(key);
    }
    bool ContainsKey(const Key& key) const { return IndexOf(key) >= 0; }
    void Add(Key key, Value value) {
        CheckIsNew(key);
        Insert(Count(), std::move(key), std::move(value));
    }
    bool Remove(const Key& key) {
        int index = IndexOf(key);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    // Whether the key is there with this value. Remove takes it away only then.
    bool Contains(const Key& key, const Value& value) const {
        const Value* found = TryGetValue(key);
        return found && *found == value;
    }
    bool Remove(const Key& key, const Value& value) { return Contains(key, value) && Remove(key); }
    void Clear() {
        m_keys.clear();
        m_values.clear();
    }

    // --- By position. A position that isn't there throws.
    bool IndexIsValid(int index) const { return index >= 0 && index < Count(); }
    const Key& GetKeyAtIndex(int index) const { return m_keys[Valid(index)]; }
    Value& GetValueAtIndex(int index) { return m_values[Valid(index)]; }
    const Value& GetValueAtIndex(int index) const { return m_values[Valid(index)]; }
    void SetKeyAtIndex(int index, Key key) {
        size_t position = Valid(index);
        CheckIsNew(key, index);
        m_keys[position] = std::move(key);
    }
    // An index of Count() appends. Nobody asks whether the key is there already.
    void Insert(int index, Key key, Value value) {
        if (index != Count()) Valid(index);
        m_keys.insert(m_keys.begin() + index, std::move(key));
        m_values.insert(m_values.begin() + index, std::move(value));
    }
    void RemoveAt(int index) {
        Valid(index);
        m_keys.erase(m_keys.begin() + index);
        m_values.erase(m_values.begin() + index);
    }

    // --- The first position that matches, or -1.
    int IndexOf(const Key& key) const { return Find(m_keys, key); }
    int IndexOfValue(const Value& value) const { return Find(m_values, value); }
    int IndexOf(const Key& key, const Value& value) const;

    // --- Equal keys, which Insert and authored files can bring.
    bool HasDuplicateKeys() const { return !GetDuplicateKeyIndexes().empty(); }
    std::vector<Key> GetDuplicateKeys() const;  // each key once
    std::vector<int> GetDuplicateKeyIndexes() const;
    std::vector<bool> GetDuplicateKeyAssociativeArray() const;  // for each entry, if it is one

    // --- As text: see core/utilities/TextForm.h.
    std::vector<std::string> KeysToStringArray() const { return TextForms(m_keys); }
    std::vector<std::string> ValuesToStringArray() const { return TextForms(m_values); }
    std::string ToString() const;  // a line for each entry, such as {"Walk", 2}

    // Puts the entries into the array from this index on. One without room for them throws.
    void CopyTo(std::vector<std::pair<Key, Value>>& array, int arrayIndex) const;

    // --- for (auto [key, value] : dictionary). Each step looks at the dictionary as it then is:
    // what is added meanwhile is visited, and removing the current entry skips the next.
    template <class Dictionary>
    class Walk;
    Walk<SDictionary> begin() { return {*this}; }
    Walk<const SDictionary> begin() const { return {*this}; }
    std::default_sentinel_t end() const { return {}; }

private:
    template <class K, class V>
    friend class SDictionaryTypeOf;

    template <class T>
    static std::string Quoted(const T& value) {
        std::string quote = std::is_same_v<T, std::string> ? "\"" : "";
        return quote + TextForm(value) + quote;
    }
    template <class T>
    static int Find(const std::vector<T>& list, const T& wanted) {
        auto found = std::ranges::find(list, wanted);
        return found == list.end() ? -1 : static_cast<int>(found - list.begin());
    }
    size_t Present(const Key& key) const {
        int index = IndexOf(key);
        if (index < 0) throw std::out_of_range("Key not found in SDictionary: " + TextForm(key));
        return static_cast<size_t>(index);
    }
    size_t Valid(int index) const {
        if (!IndexIsValid(index))
            throw std::out_of_range("Index " + std::to_string(index) +
                                    " out of range for SDictionary of Count " +
                                    std::to_string(Count()));
        return static_cast<size_t>(index);
    }
    void CheckIsNew(const Key& key, int exceptAt = -1) const {
        for (int i = 0; i < Count(); ++i)
            if (i != exceptAt && m_keys[static_cast<size_t>(i)] == key)
                throw std::invalid_argument("SDictionary already contains key " + TextForm(key) +
                                            " at index " + std::to_string(i));
    }

    std::vector<Key> m_keys;
    std::vector<Value> m_values;  // of the key at the same position
};

template <class Key, class Value>
template <class Dictionary>
class SDictionary<Key, Value>::Walk {
public:
    Walk(Dictionary& dictionary) : m_dictionary(dictionary) {}
    auto operator*() const {
        using ValueHere = decltype(m_dictionary.GetValueAtIndex(0));
        return std::pair<const Key&, ValueHere>(m_dictionary.GetKeyAtIndex(m_position),
                                                m_dictionary.GetValueAtIndex(m_position));
    }
    Walk& operator++() {
        ++m_position;
        return *this;
    }
    bool operator==(std::default_sentinel_t) const { return m_position >= m_dictionary.Count(); }

private:
    Dictionary& m_dictionary;
    int m_position = 0;
};

template <class Key, class Value>
template <engine::NamedEnum Enum>
SDictionary<Key, Value> SDictionary<Key, Value>::OfEnum(const Value& defaultValue,
                                                        InspectorKeyMode keyMode) {
    static_assert(std::is_same_v<Key, Enum> || std::is_same_v<Key, int> ||
                  std::is_same_v<Key, std::string>);
    auto declared = EnumValues(Enum());
    std::vector<engine::EnumValue> values(declared.begin(), declared.end());
    std::ranges::stable_sort(values, {}, &engine::EnumValue::value);
    SDictionary dictionary(keyMode);
    for (const engine::EnumValue& each : values) {
        Key key;
        if constexpr (std::is_same_v<Key, std::string>)
            key = each.name;
        else
            key = static_cast<Key>(each.value);
        if (!dictionary.ContainsKey(key)) dictionary.Add(key, defaultValue);
    }
    return dictionary;
}

template <class Key, class Value>
int SDictionary<Key, Value>::IndexOf(const Key& key, const Value& value) const {
    for (int i = 0; i < Count(); ++i)
        if (GetKeyAtIndex(i) == key && GetValueAtIndex(i) == value) return i;
    return -1;
}

template <class Key, class Value>
std::vector<bool> SDictionary<Key, Value>::GetDuplicateKeyAssociativeArray() const {
    std::vector<bool> isDuplicate(m_keys.size());
    for (int index : GetDuplicateKeyIndexes()) isDuplicate[static_cast<size_t>(index)] = true;
    return isDuplicate;
}

template <class Key, class Value>
std::vector<int> SDictionary<Key, Value>::GetDuplicateKeyIndexes() const {
    std::vector<int> indexes;
    for (int i = 0; i < Count(); ++i)
        if (std::ranges::count(m_keys, GetKeyAtIndex(i)) > 1) indexes.push_back(i);
    return indexes;
}

template <class Key, class Value>
std::vector<Key> SDictionary<Key, Value>::GetDuplicateKeys() const {
    std::vector<Key> keys;
    for (int index : GetDuplicateKeyIndexes())
        if (const Key& key = GetKeyAtIndex(index); IndexOf(key) == index) keys.push_back(key);
    return keys;
}

template <class Key, class Value>
void SDictionary<Key, Value>::CopyTo(std::vector<std::pair<Key, Value>>& array,
                                     int arrayIndex) const {
    if (arrayIndex < 0)
        throw std::out_of_range("negative starting array index: " + std::to_string(arrayIndex));
    const int length = static_cast<int>(array.size());
    if (length - arrayIndex < Count())
        throw std::invalid_argument("destination array length (" + std::to_string(length) +
                                    ") is lower than than the collection's Count (" +
                                    std::to_string(Count()) + ")");
    for (auto [key, value] : *this) array[static_cast<size_t>(arrayIndex++)] = {key, value};
}

template <class Key, class Value>
std::string SDictionary<Key, Value>::ToString() const {
    std::string text;
    for (auto [key, value] : *this)
        text += (text.empty() ? "{" : "\n{") + Quoted(key) + ", " + Quoted(value) + "}";
    return text;
}

}  // namespace Plotwright
