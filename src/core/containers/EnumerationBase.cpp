/*
 * Describes an enumeration value's fields, name before id as authored.
 */
#include "core/containers/EnumerationBase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(EnumerationBase, m_name, m_id)

}  // namespace Plotwright
