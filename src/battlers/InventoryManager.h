#pragma once

#include <map>

#include "core/managers/GameManagementBehaviour.h"

namespace Plotwright {

// The party's bag.
class InventoryManager : public GameManagementBehaviour<InventoryManager> {
    ENGINE_CLASS(InventoryManager, engine::Component)

public:
    std::map<int, int> itemsAcquired;  // how many of each, by id
    // An id that no item can have is an error and gives 0.
    int GetItemCountInInventory(int itemId) const;
};

}  // namespace Plotwright
