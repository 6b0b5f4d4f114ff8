/*
 * Pairs a name with a number, as one value that can be compared and written as text.
 */
#pragma once

#include <string>

#include "engine/data/Describe.h"

namespace Plotwright {

// A sheet's name and which of its parts: ["Townsfolk", 2].
class IndexedStringKey {
    ENGINE_RECORD(IndexedStringKey)

    IndexedStringKey() = default;
    IndexedStringKey(std::string key, int index) : m_key(std::move(key)), m_index(index) {}
    static const IndexedStringKey Empty;

    const std::string& key() const { return m_key; }
    int index() const { return m_index; }
    // The index doesn't count here: ["", 3] is empty too.
    bool KeyIsEmpty() const { return m_key.empty(); }
    std::string GetLowercaseKey() const;
    // The number is written even when it is 0: "Ember_0".
    std::string ToString() const { return m_key + "_" + std::to_string(m_index); }

    // Compares name and index, and letter case matters.
    bool operator==(const IndexedStringKey&) const = default;
    static bool EqualValues(const IndexedStringKey& a, const IndexedStringKey& b) { return a == b; }

private:
    std::string m_key;
    int m_index = 0;
};

}  // namespace Plotwright
