/*
 * Checks two kinds of list: an inventory menu with an extra entry before its data, and a panel of
 * states and buffs. Both are built from JSON in a small scene, filled from the managers and read
 * back through labels found by path. The inventory is filled before its menu is loaded, and the
 * panel shows changes to an actor when it is refreshed.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "battlers/ActorManager.h"
#include "database/records/StatesDatabase.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "screens/lists/InventorySlotUIElement.h"
#include "screens/widgets/StatusConditionUI.h"

using namespace engine;
using namespace Plotwright;
using Category = InventorySlotsMenu::EquipCategory;

namespace {

struct Lists : testing::Test {
    GameWithManagers game;

    std::string TextOf(const char* path) {
        return Scenes::FindObject(path)->GetComponent<Label>()->text;
    }
};

}  // namespace

TEST_F(Lists, ShowAnEntryToTakeSomethingOffBeforeTheData) {
    InventoryManager::Instance()->TrySetItemCountInInventory(1, 3);
    game.Load("Bag", R"([{"name": "Bag", "InventorySlotsMenu": {"equipCategory": "Items",
        "disabledCategories": ["KeyItems"]}, "children": [
            {"name": "1", "template": "templates/menus/ItemRow.json"},
            {"name": "2", "template": "templates/menus/ItemRow.json"}]}])");
    auto* menu = Scenes::FindComponent<InventorySlotsMenu>();
    menu->listExtraValues = 1;
    // Each slot needs the same offset as the menu, or the rows would show other items than the
    // menu selects.
    for (SlotUIElement* slot : menu->slotElements)
        static_cast<InventorySlotUIElement*>(slot)->listExtraValues_beginningOffset = 1;
    // This index counts the extra entry, so 1 is the first item. In the data that item is 0, and
    // the extra entry is -1.
    EXPECT_TRUE(menu->FocusDataIndex(1, UIStaticFunctions::SelectSelectableMode::Instant));
    EXPECT_EQ(menu->GetDataIndexAtElementIndex(0), -1);
    EXPECT_EQ(menu->curSelectedDataIndex(), 0);
    EXPECT_EQ(TextOf("Bag/2/Text"), "Tallow bread");
    EXPECT_EQ(TextOf("Bag/2/Count"), "3");

    // Not -1, since that would be a choice of the extra entry.
    int chosen = -2;
    menu->OnSubmitAction.Subscribe(menu, [&](int dataIndex, int) { chosen = dataIndex; });
    menu->equipCategory = Category::KeyItems;
    // Setting the field alone isn't enough: whether a category is disabled is kept separately and
    // has to be worked out again.
    menu->RefreshCurEquipCategoryIsDisabled();
    EventSystem::Current()->Submit();
    EXPECT_EQ(chosen, -2) << "a disabled category refuses";
}

TEST_F(Lists, TellWhatStatesAndBuffsDo) {
    game.Load("Panel", R"([{"name": "Panel", "children": [
            {"name": "Row", "children": [{"name": "Icon", "Image": {}}, {"name": "Name", "Label": {}},
                {"name": "Info", "Label": {}}]},
            {"name": "None", "Label": {}}, {"name": "More"}, {"name": "Buffs", "Label": {}}],
        "StatusConditionUI": {"positiveEffectColor": "#00ff00", "negativeEffectColor": "#ff8000",
            "statusReference": ["Command", "Status"], "noneReference": ["Command", "Cancel"],
            "statusElements": [{"row": "./Row", "statusIconImage": "./Row/Icon",
                "statusNameText": "./Row/Name", "statusInfoText": "./Row/Info"}],
            "noneStatusElement": "./None", "noneText": "./None", "overflowText": "./More",
            "buffElement": "./Buffs", "buffText": "./Buffs"}}])");
    auto* panel = Scenes::FindComponent<StatusConditionUI>();
    // The party has to be filled before it can have a leader.
    ActorManager::Instance()->ResetPartyMembers();
    ActorData& ember = *ActorManager::Instance()->partyLeader();
    panel->RefreshStatusList(&ember);
    EXPECT_TRUE(Scenes::FindObject("Panel/None")->IsActive());

    const int poisoned = 2, undying = 10;
    // The false marks the effect as not positive, so the text gets the negative colour, written in
    // capitals.
    StatesDatabase::Instance()->GetElement(poisoned)->stateDisplayInfos = {
        {{TermReference("slower"), TermReference("weaker")}, false, nullptr}};
    // This state must neither take the only row nor make the overflow text appear, so that
    // Poisoned is seen although it was added later.
    ember.AddState(undying, false);
    ember.AddState(poisoned, false);
    // The third entry belongs to Attack, and below zero it is weakened.
    ember.buffs[2] = -2;
    panel->RefreshStatusList(&ember);
    EXPECT_FALSE(Scenes::FindObject("Panel/None")->IsActive());
    EXPECT_FALSE(Scenes::FindObject("Panel/More")->IsActive());
    EXPECT_EQ(TextOf("Panel/Row/Name"), "Poisoned");
    EXPECT_EQ(TextOf("Panel/Row/Info"), "<color=#FF8000>slower, weaker");
    EXPECT_TRUE(TextOf("Panel/Buffs").starts_with("Attack<sprite"));
}
