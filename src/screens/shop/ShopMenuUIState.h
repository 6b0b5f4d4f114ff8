#pragma once

#include <array>
#include <optional>

#include "core/scenes/IGamePauser.h"
#include "database/records/ShopItemData.h"
#include "engine/math/Color.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

class ActorData;
class InventorySlotsMenu;
class MenuButtonElement;
class OnSelectableSelectListener;
class SetTextFromGameVariable;

// A shop. What it has is bought, after a look at what that would change for whoever fights, and
// what the party has is sold.
class ShopMenuUIState : public MenuScreen<ShopMenuUIState>, public IGamePauser {
    ENGINE_CLASS(ShopMenuUIState, engine::Component)

public:
    enum class State {
        Inactive,
        ChooseTab,
        BuyMenu,
        BuyConfirm,
        Sell_ChooseCategory,
        SellMenu,
        SellConfirm
    };
    MEMBER_ENUM_NAMES(State, Inactive, ChooseTab, BuyMenu, BuyConfirm, Sell_ChooseCategory,
                      SellMenu, SellConfirm)
    State shopMenuState = State::Inactive;

    // --- The goods. Whoever opens the shop sets them before; they stay until the next one does.
    void SetData(std::vector<ShopItemData> shopItemData, bool onlyForPurchase);
    const std::vector<ShopItemData>& shopItemData() const { return m_shopItemData; }
    static int GetItemCost(const AbstractItem& item, const ShopItemData& good);
    bool CanBuyItem(const AbstractItem& item, int shopItemIndex) const;

    // --- Authored
    engine::Ref<engine::Label> descriptionText;
    engine::Ref<MenuButtonElement> buyButtonElement, sellButtonElement, cancelButtonElement;
    std::array<engine::Ref<MenuButtonElement>, 4> categoryButtonElements;  // of what is sold
    engine::Ref<engine::SceneObject> buyInventoryPanelParent, sellParent;
    engine::Ref<InventorySlotsMenu> buyInventoryMenu, sellInventoryMenu;
    GameVariableReference moneyGameVarRef{{GameVariableType::Int}};
    engine::Ref<SetTextFromGameVariable> moneyTextSetter;

    // --- How many. Moving away from the confirm button changes the number.
    engine::Ref<engine::SceneObject> buyConfirmPanelParent;
    engine::Ref<MenuButtonElement> buyConfirmButtonElement;
    engine::Ref<OnSelectableSelectListener> mostButton, oneButton, moreButton, lessButton;
    engine::Ref<engine::Image> buyConfirmItemImage;
    engine::Ref<engine::Label> buyConfirmItemNameText, buyConfirmUnitPriceText, buyConfirmCountText,
        buyConfirmTotalPriceText;

    // --- What there is of it, and what it would change: ShopMenuComparison.cpp
    struct BuyEquipmentStatElement {  // for one of those who fight
        ENGINE_RECORD(BuyEquipmentStatElement)
        engine::Ref<engine::CanvasGroup> canvasGroup;
        engine::Ref<engine::Label> nameText;
        engine::Ref<engine::Image> itemImage;  // what they wear now
        engine::Ref<engine::Label> itemName;
        std::array<engine::Ref<engine::Label>, 8> statTexts;  // by BattleParameter
    };
    engine::Ref<engine::SceneObject> possessionPanelParent;
    engine::Ref<engine::Label> possessionCountText, stockLabelText, stockCountText;
    engine::Ref<engine::CanvasGroup> statsHeaderCanvasGroup;
    std::array<BuyEquipmentStatElement, 4> buyEquipmentStatElements;  // by battle slot
    engine::Color statNormalColor, statIncreaseColor, statDecreaseColor;
    float invalidOptionAlpha = 0.5f;  // for who can't wear it

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetShopMenuActive(true); }
    void ExitState(engine::Component*) override { SetShopMenuActive(false); }
    void UpdateActiveState() override;

private:
    void ListenToButtons();
    void SetShopMenuActive(bool active);
    void ShowState(State state);  // its panels, and where the player came from
    void GoBack();

    // --- Buying: ShopMenuBuying.cpp
    void OnClick_BuyButton();
    void OnBuyInventoryMenuSelect(int dataIndex, int);
    void OnBuyInventoryMenuSubmit(int dataIndex, int);
    int MostToBuy(const AbstractItem& item, const ShopItemData& good) const;
    bool Buy();

    // --- Selling: ShopMenuSelling.cpp
    void OnClick_SellButton();
    void OnSelect_SellCategoryButton(size_t category);
    void OnClick_SellCategoryButton();
    void OnSellInventoryMenuSelect(int dataIndex, int);
    void OnSellInventoryMenuSubmit(int dataIndex, int);
    void Sell();

    // --- How many
    void AskHowMany(State state, const AbstractItem& item, int price, int most);
    void SetQuantity(int count);
    void OnClick_ConfirmPurchase();

    void RefreshEquipStatsPanel(const AbstractItem& item);
    void RefreshBuyEquipmentStatElement(const BuyEquipmentStatElement& element,
                                        const ActorData* actor, const AbstractItem& item) const;

    std::vector<ShopItemData> m_shopItemData;
    bool purchaseOnly = false;
    size_t curSellCategory = 0;  // items, weapons, armor, key items

    // What is about to be bought or sold.
    const AbstractItem* itemToExchange = nullptr;
    size_t itemToBuyIndex = 0;  // among the goods
    int countToExchange = 1, maxCountCanExchange = 1, unitPrice = 0;
};

}  // namespace Plotwright
