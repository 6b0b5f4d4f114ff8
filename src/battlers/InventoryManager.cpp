#include "battlers/InventoryManager.h"

#include "database/records/ItemsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(InventoryManager)

int InventoryManager::GetItemCountInInventory(int itemId) const {
    if (!ItemsDatabase::Instance()->ValidId(itemId))
        engine::LogError("GetItemCountInInventory; invalid itemId: " + std::to_string(itemId),
                         this);
    auto held = itemsAcquired.find(itemId);
    return held == itemsAcquired.end() ? 0 : held->second;
}

}  // namespace Plotwright
