/*
 * Names the key's two fields and gives its text in lower case, which leaves the index out.
 */
#include "database/assets/IndexedStringKey.h"

#include "core/utilities/Text.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(IndexedStringKey, m_key, m_index)

const IndexedStringKey IndexedStringKey::Empty;

std::string IndexedStringKey::GetLowercaseKey() const {
    return UtilityFunctions::ToLowerCase(m_key);
}

}  // namespace Plotwright
