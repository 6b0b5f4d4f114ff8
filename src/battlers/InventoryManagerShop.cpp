// What shops do to the bag and to the party's money.

#include "battlers/InventoryManager.h"
#include "database/records/ArmorData.h"
#include "database/records/WeaponData.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

// Both trades call this before they look at the bag, so a missing variable stops them with nothing
// changed.
bool HasMoneyVariable(const GameVariable* moneyVariable) {
    if (!moneyVariable) engine::LogError("Money variable reference is null. Cannot buy/sell item");
    return moneyVariable;
}

std::string KindOf(const AbstractItem* item) {
    if (dynamic_cast<const WeaponData*>(item)) return "Weapon";
    return dynamic_cast<const ArmorData*>(item) ? "Armor" : "Item";
}

}  // namespace

// The checks come before the first change, so a refusal leaves both bag and money as they were. A
// count of 0 or less is turned away without an error.
bool InventoryManager::PurchaseItem(const AbstractItem* item, int addCount, int finalCost,
                                    GameVariable* moneyVariable) {
    if (addCount <= 0 || !HasMoneyVariable(moneyVariable)) return false;
    auto refuse = [](const std::string& reason) {
        engine::LogError("Can't purchase " + reason);
        return false;
    };
    const auto cost = static_cast<float>(finalCost);
    if (moneyVariable->numValue() < cost)
        return refuse(
            "Item. finalCost > availFunds. finalCost: " + std::to_string(finalCost) +
            "; availFunds: " + std::to_string(static_cast<int>(moneyVariable->numValue())));
    int* held = CountOf(item);
    if (!held) return refuse("Item. There is no such record");
    // Written as a subtraction because the sum of held and addCount could overflow. With a cap of
    // 99 and 95 held, 4 more pass and 5 are refused; weapons and armors meet the same cap here.
    if (enforceItemCap && addCount > maxItemCap - *held)
        return refuse(KindOf(item) + " because it would exceed the item cap. current count: " +
                      std::to_string(*held) + "; addCount: " + std::to_string(addCount) +
                      "; maxItemCap: " + std::to_string(maxItemCap));
    *held += addCount;
    moneyVariable->AddToNumValue(-cost, true);
    return true;
}

// finalCost is for the whole lot, so it is added once and not multiplied by sellCount.
void InventoryManager::SellItem(const AbstractItem* item, int sellCount, int finalCost,
                                GameVariable* moneyVariable) {
    if (sellCount <= 0 || !HasMoneyVariable(moneyVariable)) return;
    int* held = CountOf(item);
    if (!held) return engine::LogError("Can't sell Item. There is no such record");
    // Unlike ChangeEquipment, asking for more than there is takes nothing: selling 3 of 2 is an
    // error, not a sale of 2.
    if (sellCount > *held)
        return engine::LogError("Can't sell " + std::to_string(sellCount) + " of \"" + item->name +
                                "\"; there are " + std::to_string(*held));
    *held -= sellCount;
    moneyVariable->AddToNumValue(static_cast<float>(finalCost), true);
}

}  // namespace Plotwright
