/*
 * Compares the instance id on waking with the one in the object's data, and calls the callbacks if
 * the two point to a copy.
 */
#include "core/components/DuplicationDetector.h"

#include <utility>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(DuplicationDetector, backupInstanceId, includeChildren)

void DuplicationDetector::WakeStep() {
    const int id = InstanceId(), before = std::exchange(backupInstanceId, id);
    // 120 stored and -40 now is a copy; 0 stored is a first waking, and an unchanged id a repeated
    // one.
    const bool isCopy = before != 0 && before != id && id < 0;
    if (!isCopy) return;
    for (auto* callback : Owner()->GetComponentsInChildren<IDuplicateCallback>())
        if (includeChildren || dynamic_cast<engine::Component*>(callback)->Owner() == Owner())
            callback->OnDuplicate();
}

}  // namespace Plotwright
