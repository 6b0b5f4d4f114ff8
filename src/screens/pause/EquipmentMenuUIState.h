#pragma once

#include <array>

#include "engine/math/Color.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class Label;
}

namespace Plotwright {

class CharacterStatusElementCore;
class MenuButtonElement;
class VerticalLayoutGroupNavigationHelper;

// What one of the party wears, and what else they could. It has three levels: the commands at the
// top, the five places for gear, and the list of what fits there.
class EquipmentMenuUIState : public MenuScreen<EquipmentMenuUIState> {
    ENGINE_CLASS(EquipmentMenuUIState, engine::Component)

public:
    using EquipCategory = InventorySlotsMenu::EquipCategory;
    using RefreshSlotsMode = VerticalSlotsGenericMenu::RefreshSlotsMode;

    // What a parameter would be with the gear that is selected. They stand in the order of the
    // parameters, whose names tell a reader of the file which is which.
    struct StatChangeElement {
        ENGINE_RECORD(StatChangeElement)
        BattleParameter battleParameter = BattleParameter::MHP;
        engine::Ref<engine::Label> newStatText;
    };

    std::vector<engine::Ref<MenuButtonElement>> tabButtons;  // change, optimize, clear
    engine::Ref<VerticalLayoutGroupNavigationHelper> curEquippedPanelNavHelper;
    std::vector<engine::Ref<MenuButtonElement>> equipCategoryButtons;  // by slot
    engine::Ref<InventorySlotsMenu> inventorySlotsMenu;
    engine::Ref<engine::Label> descriptionText;
    engine::Ref<engine::SceneObject> othersHint;
    engine::Ref<CharacterStatusElementCore> coreElement;
    std::vector<StatChangeElement> statChangeElements;
    engine::Color statDefaultColor, statIncreaseColor, statDecreaseColor;

    // The entry that takes something off.
    bool includeRemoveButtonAtBeginning = false, includeRemoveButtonAtEnd = false;
    bool disableRemoveButtonForEmptyEquips = true;

    int curPartyMemberIndex = 0;  // whoever opens the screen sets it
    bool equipmentMenuActive() const { return m_equipmentMenuActive; }
    bool inChangeOptionsNavigation = false;  // among the places
    bool inSlotsMenuNavigation = false;      // in the list

    // What they can wear there and nobody wears.
    const InventoryManager::List& AvailableEquips(EquipCategory category) const;

    void OnAwake() override;
    void EnterState(engine::Component*) override {
        SetPartyMemberIndex(curPartyMemberIndex);
        SetEquipmentMenuActive(true);
    }
    void ExitState(engine::Component*) override { SetEquipmentMenuActive(false); }
    void UpdateActiveState() override;

private:
    void ListenToButtons();
    void SetPartyMemberIndex(int index);
    void SetEquipmentMenuActive(bool setActive);
    void GoBack();
    void CloseCategories();

    void OnClick_ChangeButton();
    void OnClick_OptimizeButton();
    void OnClick_Clear();
    void OnSelect_EquipCategoryButton(size_t slot);
    void OnClick_EquipCategoryButton(size_t slot);
    void OnInventorySelect(int dataIndex, int);
    void OnInventorySubmit(int dataIndex, int);
    int ItemIdAt(int dataIndex) const;

    void EquipChangeRefreshDisplay();
    void RefreshMember();
    void RefreshCachedAvailEquips();
    void RefreshList(RefreshSlotsMode mode);
    void UpdateNewStats(const CharacterBattleStats& old, const CharacterBattleStats& changed);
    void HideAdditiveStats();

    bool m_equipmentMenuActive = false;
    ActorData* curActorData = nullptr;
    engine::Ref<MenuButtonElement> curEquipCategoryButton;  // whose list shows
    std::array<bool, 5> m_disabledCategories{};             // by slot
    std::array<InventoryManager::List, 5> cachedAvailEquips;
};

}  // namespace Plotwright
