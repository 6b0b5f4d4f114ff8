/*
 * Draws the id on the first request and returns the same one from then on; hasId marks that, so a
 * drawn 0 counts too.
 */
#include "core/components/PersistentInstanceId.h"

#include <limits>
#include <utility>

#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"

namespace Plotwright {

ENGINE_FIELDS(PersistentInstanceId, hasId, m_id)

int PersistentInstanceId::GetId() {
    using Int = std::numeric_limits<int>;
    if (!std::exchange(hasId, true)) m_id = engine::Random::Range(Int::min(), Int::max());
    return m_id;
}

}  // namespace Plotwright
