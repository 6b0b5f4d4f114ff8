/*
 * Plays the shop menu through key presses, with a fixture that empties the bag and sets the gold
 * to 120 before a test begins. A test builds its goods, opens the shop with them, and then reads
 * the menu's state, the count to buy, the bag and the gold. The bag, the gold and the menu are
 * references to the running game's own objects, so what a test sets there is what the shop works
 * with.
 */
#include "screens/shop/ShopMenuUIState.h"

#include "Menus.h"
#include "battlers/InventoryManager.h"
#include "core/managers/GameManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"

using namespace Plotwright;

namespace {

struct Shop : Menus {
    using State = ShopMenuUIState::State;
    InventoryManager& bag = *InventoryManager::Instance();
    ShopMenuUIState& shop = *ShopMenuUIState::Instance();
    GameVariable& money = *Variable("Global.gold");
    const int bread = FindRecordId(Table::Items, "Tallow bread");

    Shop() {
        bag.ResetInventory();
        money.SetNumValue(120, false);
    }
    static GameVariable* Variable(const char* name) {
        std::string error;
        return GameVariableReference::FromName(name, error).gameVariable();
    }
    static ShopItemData Good(ShopItemData::ItemType type, int id, int price) {
        ShopItemData good;
        good.itemType = type;
        good.databaseIndex = id;
        good.standardPrice = false;
        good.specifiedPrice = price;
        return good;
    }
    // Takes the good by value, so the caller's stays unlimited. The named game variable holds the
    // stock, and buying counts it down.
    static ShopItemData Limited(ShopItemData good, const char* stock) {
        std::string error;
        good.useItemCount = true;
        good.itemCountGVRef = GameVariableReference::FromName(stock, error);
        return good;
    }
    void Open(std::vector<ShopItemData> goods, bool purchaseOnly = false) {
        shop.SetData(std::move(goods), purchaseOnly);
        UIStateController::Instance()->SetUIState(&shop, false, true);
        game.RunSeconds(0.5);
    }
    std::string Count() { return shop.buyConfirmCountText->text; }
};

constexpr auto Item = ShopItemData::ItemType::Item, Weapon = ShopItemData::ItemType::Weapon;

}  // namespace

TEST_F(Shop, SellsWhatThereIsMoneyFor) {
    Open({Good(Item, bread, 50)});
    EXPECT_TRUE(GameManager::Instance()->IsPaused());
    Press("Player/Accept");
    Press("Player/Accept");
    ASSERT_EQ(shop.shopMenuState, State::BuyConfirm);
    // 120 gold pays for two at 50 but not for three, so the count stops at 2 and 20 is left.
    Press("Player/Up");
    EXPECT_EQ(Count(), "2");
    Press("Player/Right");
    EXPECT_EQ(Count(), "2");
    Press("Player/Accept");
    EXPECT_EQ(bag.GetItemCountInInventory(bread), 2);
    EXPECT_EQ(money.numValue(), 20);
    Press("Player/Accept");
    EXPECT_EQ(shop.shopMenuState, State::BuyMenu) << "20 aren't enough for another one";
    for (int i = 0; i < 2; ++i) Press("Player/Back");
    EXPECT_TRUE(IsIn(nullptr));
    EXPECT_FALSE(GameManager::Instance()->IsPaused());
}

TEST_F(Shop, HasOnlySoManyAndTheBagHoldsOnlySoMany) {
    GameVariable& stock = *Variable("Global.stubsInDripping");
    stock.SetNumValue(3, false);
    // 97 in the bag leaves room for two more, up to 99, and the price of 0 keeps the gold from
    // being the limit.
    bag.TrySetItemCountInInventory(bread, 97);
    const int stub = FindRecordId(Table::Items, "Candle stub");
    Open({Limited(Good(Item, stub, 1), "Global.stubsInDripping"), Good(Item, bread, 0)});
    Press("Player/Accept");
    Press("Player/Accept");
    Press("Player/Up");
    EXPECT_EQ(Count(), "3");
    Press("Player/Accept");
    EXPECT_EQ(stock.numValue(), 0);
    Press("Player/Accept");
    EXPECT_EQ(shop.shopMenuState, State::BuyMenu) << "it is sold out";
    Press("Player/Down");
    Press("Player/Accept");
    Press("Player/Up");
    EXPECT_EQ(Count(), "2");
}

// A weapon and an item may have the same id.
TEST_F(Shop, TellsWhatAWeaponWouldChange) {
    Join({2});  // she can't hold a stick
    const int torch = FindRecordId(Table::Weapons, "Torch");
    // Both goods carry the torch's id, and the stock is tied to the item alone, so the stock text
    // has to go by the kind as well as the id.
    Open({Good(Weapon, torch, 10), Limited(Good(Item, torch, 10), "Global.stubsInDripping")});
    Press("Player/Accept");
    EXPECT_FALSE(shop.stockCountText->Owner()->IsActiveItself());
    // The torch raises the first member's attack. The second can't hold it, so that entry is
    // dimmed and its number keeps the normal colour. The third place has nobody in it and is
    // invisible.
    const auto& [ember, rush, third, fourth] = shop.buyEquipmentStatElements;
    const auto attack = static_cast<size_t>(BattleParameter::ATK);
    EXPECT_EQ(ember.statTexts[attack]->color, shop.statIncreaseColor);
    EXPECT_EQ(rush.statTexts[attack]->color, shop.statNormalColor);
    EXPECT_EQ(rush.canvasGroup->alpha, shop.invalidOptionAlpha);
    EXPECT_EQ(third.canvasGroup->alpha, 0);
    Press("Player/Down");
    EXPECT_TRUE(shop.stockCountText->Owner()->IsActiveItself());
}

TEST_F(Shop, BuysForHalfThePriceUnlessItOnlySells) {
    bag.TrySetItemCountInInventory(bread, 2);
    Open({Good(Item, bread, 50)});
    Press("Player/Right");
    for (int i = 0; i < 3; ++i) Press("Player/Accept");
    ASSERT_EQ(shop.shopMenuState, State::SellConfirm);
    Press("Player/Up");
    Press("Player/Accept");
    EXPECT_EQ(bag.GetItemCountInInventory(bread), 0);
    // Two sold bring 12, six each, so the 50 asked in this shop isn't what gets halved.
    EXPECT_EQ(money.numValue(), 132);
    EXPECT_EQ(Selected(), "Items") << "nothing is left in the list";

    for (int i = 0; i < 2; ++i) Press("Player/Back");
    Open({Good(Item, bread, 50)}, true);
    Press("Player/Right");
    Press("Player/Accept");
    // With purchaseOnly set, the way that led to selling before leaves the menu at its tabs.
    EXPECT_EQ(shop.shopMenuState, State::ChooseTab);
}
