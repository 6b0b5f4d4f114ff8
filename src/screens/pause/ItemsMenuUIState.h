#pragma once

#include "engine/data/Enum.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class Label;
}

namespace Plotwright {

class CharacterStatusSlotsMenu;
class InventorySlotsMenu;
class ItemData;
class MenuButtonElement;

// The party's bag: four tabs, the list of each, and for what is meant for one of the party a list
// of them.
class ItemsMenuUIState : public MenuScreen<ItemsMenuUIState> {
    ENGINE_CLASS(ItemsMenuUIState, engine::Component)

public:
    enum class ItemMenuNavigationState { MenuTabs, SlotsMenuNavigation, ChooseActor };
    MEMBER_ENUM_NAMES(ItemMenuNavigationState, MenuTabs, SlotsMenuNavigation, ChooseActor)
    ItemMenuNavigationState itemMenuNavigationState{};
    bool itemMenuActive() const { return m_itemMenuActive; }

    engine::Ref<MenuButtonElement> itemsTabButton, weaponsTabButton, armoursTabButton,
        keyItemsTabButton;
    engine::Ref<InventorySlotsMenu> inventorySlotsMenu;
    engine::Ref<engine::Label> descriptionText;
    engine::Ref<CharacterStatusSlotsMenu> characterStatusSlotsMenu;
    float characterStatusSlotsMenuWidth = 180;  // how much of the list it leaves free

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetItemMenuActive(true); }
    void ExitState(engine::Component*) override { SetItemMenuActive(false); }
    void UpdateActiveState() override;

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void SetItemMenuActive(bool setActive);
    void CloseToGameplay();

    void ShowTab(MenuButtonElement* tab);
    void ClickTab();
    void LeaveList();
    void SelectTab();  // the one whose list is open

    void OnInventorySelect(int dataIndex, int elementIndex);
    void OnInventorySubmit(int dataIndex, int elementIndex);
    void OpenChooseActorMenu(int elementIndex);
    void FocusActors();
    void MarkChosenItem();
    void PlaceChooseActorMenu(bool atLeft);
    void LeaveActors(bool playSound);
    void OnCharacterSlotSubmit(int dataIndex, int elementIndex);
    int ChosenItemId() const;
    void TryUseItem(int actorId);  // the chosen one

    bool m_itemMenuActive = false;
    int m_chosenDataIndex = -1;  // of what is to be used, wherever the list is pushed
    engine::Ref<MenuButtonElement> curTabButton;
};

}  // namespace Plotwright
