#include "database/assets/IndexedStringKey.h"

#include <algorithm>
#include <cctype>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(IndexedStringKey, m_key, m_index)

const IndexedStringKey IndexedStringKey::Empty;

std::string IndexedStringKey::GetLowercaseKey() const {
    std::string key = m_key;
    std::ranges::transform(key, key.begin(),
                           [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return key;
}

}  // namespace Plotwright
