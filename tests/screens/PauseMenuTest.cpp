/*
 * Plays the menus through simulated presses and taps on a running game, then checks which screen
 * is open, what is selected and what has changed in the party, the bag or the settings. Nearly
 * every step acts on the selection that the one before it has left, so presses can't be reordered
 * or dropped alone. Frames or seconds are run between input and check, because screens open, fade
 * and save over time. Some tests walk in through the pause menu, while others set a screen
 * directly through UIStateController and wait half a second before they press or tap.
 */
#include <gtest/gtest.h>

#include "Menus.h"
#include "battlers/InventoryManager.h"
#include "core/managers/GameManager.h"
#include "core/saving/SavegameDataManager.h"
#include "database/records/ItemsDatabase.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "screens/formation/GangMenuUIState.h"
#include "screens/lists/CharacterStatusSlotsMenu.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/pause/EquipmentMenuUIState.h"
#include "screens/pause/ItemsMenuUIState.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/pause/SkillsMenuUIState.h"
#include "screens/pause/StatusMenuUIState.h"
#include "services/audio/AudioManager.h"
#include "ui/slots/SlotUIElement.h"

using namespace Plotwright;

// A pause asked for in mid-step is kept, not refused and not carried out at once: the menu is
// still shut right after the press and opens without a second press when the step is over.
TEST_F(Menus, OpenOnceAStepHasEnded) {
    engine::Input::Current().Press("Player/Right");
    game.RunFrames(5);
    // A value of 0 lets go of the direction, so the player finishes this one step and then stands.
    engine::Input::Current().Press("Player/Right", 0);
    ASSERT_TRUE(game.Player().IsWalking());
    Press("Player/Pause", 0);
    EXPECT_FALSE(PauseMenuUIState::Instance()->pauseMenuActive());
    while (!game.Player().IsStandingStill()) game.RunFrames(1);
    // The menu doesn't come up in the very frame in which the player stops, so it gets a few more.
    game.RunFrames(3);
    EXPECT_TRUE(PauseMenuUIState::Instance()->pauseMenuActive());

    // This is a copy, so the comparison after one second in the menu shows that play time stands
    // still there.
    const double played = SavegameDataManager::Instance()->curSavegameData().gameTimer;
    game.RunSeconds(1);
    EXPECT_EQ(SavegameDataManager::Instance()->curSavegameData().gameTimer, played);
    Press("Player/Back");
    EXPECT_TRUE(IsIn(nullptr));
    EXPECT_FALSE(GameManager::Instance()->IsPaused());
}

// Each level has to remember its own selection. Going in leads from Skills to the member 2 to the
// skills screen, and three times Back must pass the same points in reverse before the game goes
// on. Without Join there would be no second member for Down to reach.
TEST_F(Menus, LeadBackTheWayThatTheyCame) {
    Join({2});
    Press("Player/Pause");
    Press("Player/Down");
    EXPECT_EQ(Selected(), "Skills");
    Press("Player/Accept");
    Press("Player/Down");
    EXPECT_EQ(Selected(), "2");
    Press("Player/Accept");
    EXPECT_TRUE(IsIn(SkillsMenuUIState::Instance()));
    Press("Player/Back");
    EXPECT_EQ(Selected(), "2");
    Press("Player/Back");
    EXPECT_EQ(Selected(), "Skills");
    Press("Player/Back");
    EXPECT_TRUE(IsIn(nullptr));
}

// While the variable is false, the selection has to start on Options, since Items can't be used
// then. The short menu comes first, so that the second round also shows that Items gets the
// selection back.
TEST_F(Menus, CanBeUsedByKeysAfterTheShortOne) {
    GameVariable& access = *RURUrezaSaveHelper::Instance()->menuAccessGVRef.gameVariable();
    for (const auto& [isFull, selected] : {std::pair(false, "Options"), {true, "Items"}}) {
        access.SetBoolValue(isFull, true);
        Press("Player/Pause");
        EXPECT_EQ(Selected(), selected);
        Press("Player/Back");
    }
}

TEST_F(Menus, SpareTheMapBehindThemUntilTheyFade) {
    auto& camera = *engine::Scenes::FindComponent<engine::Camera>();
    int pictures = 0;
    camera.AfterDraw.Subscribe(&camera, [&] { ++pictures; });
    // The counter is read and set to zero in one go, so each question covers only the draws since
    // the last one. Reading the picture comes first, because the answer depends on the drawing
    // that this brings about.
    auto isMapDrawn = [&] {
        game.game.picture->Read();
        return std::exchange(pictures, 0) > 0;
    };
    // A wide, a tall and an odd-sized window are tried, since the map may only be left out where
    // the menu hides all of it.
    for (const engine::Vector2Int size :
         {engine::Vector2Int{1920, 1080}, {1080, 1920}, {801, 603}}) {
        game.game.window->Resize(size.x, size.y);
        game.RunFrames(2);
        EXPECT_TRUE(isMapDrawn());
        Press("Player/Pause");
        EXPECT_FALSE(isMapDrawn()) << size.x;
        // No time passes after this press, so the single frame that follows falls into the fade,
        // when the map must already be drawn again.
        Press("Player/Back", 0);
        game.RunFrames(1);
        EXPECT_TRUE(isMapDrawn());
        // Lets the fade end before the next size is tried.
        game.RunSeconds(1);
    }
}

TEST_F(Menus, GoThroughThePartyAsItIsListed) {
    Join({3, 2});
    UIStateController::Instance()->SetUIState(StatusMenuUIState::Instance(), false, true);
    game.RunSeconds(0.5);
    // The indices are places in the party, not actor numbers. With three members, E leads from 0
    // round to 2, Page Down on to 1 and E to 0. Q and the left shoulder button go the other way,
    // to 1 and 2.
    for (const auto& [key, index] : {std::pair{"<Keyboard>/e", 2},
                                     {"<Keyboard>/pageDown", 1},
                                     {"<Keyboard>/e", 0},
                                     {"<Keyboard>/q", 1},
                                     {"<Gamepad>/leftShoulder", 2}}) {
        Press(key, 0.1);
        EXPECT_EQ(StatusMenuUIState::Instance()->curPartyMemberIndex, index) << key;
    }
    // Whoever a screen has shown last may have left meanwhile.
    auto show = [this](auto* screen) {
        // Three members have the places 0 to 2, so 3 stands for somebody who is gone. The screen
        // must fall back to the leader when it opens instead of reading past the end. The lambda
        // is generic because the three screens are different classes.
        screen->curPartyMemberIndex = 3;
        UIStateController::Instance()->SetUIState(screen, false, true);
        game.RunFrames(2);
        EXPECT_EQ(screen->curPartyMemberIndex, 0);
    };
    show(EquipmentMenuUIState::Instance());
    show(SkillsMenuUIState::Instance());
    show(StatusMenuUIState::Instance());
}

// A direction that is still held from walking must not move the selection in a menu that opens
// meanwhile. Only a fresh press does, and that one repeats.
TEST_F(Menus, GoOnWhileADirectionIsHeld) {
    engine::Input& input = engine::Input::Current();
    input.Press("Player/Down");
    game.RunFrames(5);
    while (!game.Player().IsStandingStill()) game.RunFrames(1);
    Press("Player/Pause", 1);
    EXPECT_EQ(Selected(), "Items") << "the player was only walking";
    // The two frames without the key make the next press a new one, which is what starts the
    // repeating.
    input.Press("Player/Down", 0);
    game.RunFrames(2);
    input.Press("Player/Down");
    // The moves come at 0, 0.5, 0.6 and 0.7 seconds and so on, so this span covers the first move,
    // the long wait and several short ones.
    game.RunSeconds(0.8);
    EXPECT_EQ(Selected(), "Options") << "moved at once, after 0.5 s and then every 0.1 s";
}

TEST_F(Menus, HealWithTheLastPotion) {
    InventoryManager& bag = *InventoryManager::Instance();
    ActorData& ember = *ActorManager::Instance()->partyLeader();
    const int bread = FindRecordId(Table::Items, "Tallow bread");
    bag.ResetInventory();
    // With exactly one piece, using it empties the list, which is the case that this test is
    // about.
    bag.TrySetItemCountInInventory(bread, 1);
    ember.SetHp(5, false);
    Press("Player/Pause");
    // The four presses go through the menu's entry, the category and the bread to the member who
    // eats it.
    Press("Player/Accept");
    Press("Player/Accept");
    Press("Player/Accept");
    Press("Player/Accept");
    EXPECT_GT(ember.hp, 5);
    EXPECT_EQ(bag.GetItemCountInInventory(bread), 0);
    // Items is the name of an entry in the pause menu and of a category on this screen, so the
    // screen has to be checked as well as the selection.
    EXPECT_TRUE(IsIn(ItemsMenuUIState::Instance()));
    EXPECT_EQ(Selected(), "Items") << "nothing is left in the list";
    Press("Player/Accept");
    Press("Player/Right");
    EXPECT_EQ(Selected(), "Weapons") << "an empty list doesn't take the selection";
}

TEST_F(Menus, TellOfTheItemThatWasTappedLast) {
    InventoryManager& bag = *InventoryManager::Instance();
    const InventorySlotsMenu& list = *ItemsMenuUIState::Instance()->inventorySlotsMenu;
    // A reference, so that each check reads the text that the label has at that moment.
    const std::string& text = ItemsMenuUIState::Instance()->descriptionText->text;
    bag.ResetInventory();
    // One of each, so the item with the id n lies at index n - 1 until something is used up.
    for (int id = 1; id <= 6; ++id) bag.TrySetItemCountInInventory(id, 1);
    ItemsDatabase::Instance()->GetElement(5)->scope = UseScope::None;  // used at once
    Press("Player/Pause");
    Press("Player/Accept");
    Tap(*list.slotElements[0]);
    Tap(*list.slotElements[2]);
    EXPECT_EQ(text, list.GetDescriptionTextAtDataIndex(2));
    // Index 4 holds item 5, which needs no target and is gone after this tap. Item 6 moves up to
    // index 4, so the selection stays at the fifth place while the description has to change to
    // that of item 6.
    Tap(*list.slotElements[4]);
    EXPECT_EQ(bag.GetItemCountInInventory(5), 0);
    EXPECT_EQ(Selected(), "5") << "the next one has come up";
    EXPECT_EQ(text, list.GetDescriptionTextAtDataIndex(4));
}

// An event can't run while the game is paused, so using such an item must close the whole menu and
// not just go back one screen.
TEST_F(Menus, CloseForAnItemThatStartsAnEvent) {
    const int letter = FindRecordId(Table::Items, "Letter home");
    InventoryManager::Instance()->ResetInventory();
    InventoryManager::Instance()->TrySetItemCountInInventory(letter, 1);
    Press("Player/Pause");
    Press("Player/Accept");
    // The letter is listed in the fourth category, three steps from the first.
    for (int i = 0; i < 3; ++i) Press("Player/Right");
    Press("Player/Accept");
    Press("Player/Accept");
    EXPECT_TRUE(IsIn(nullptr));
    EXPECT_FALSE(GameManager::Instance()->IsPaused());
}

TEST_F(Menus, PutThePartyInOrder) {
    Join({2, 3, 4});
    // Gives the actors in the order of their places, with 0 for an empty place, so that gaps would
    // show up in the comparison.
    auto order = [] {
        std::vector<int> ids;
        for (const ActorData* actor : ActorManager::Instance()->equippedPartyMembers)
            ids.push_back(actor ? actor->actorIndex : 0);
        return ids;
    };
    auto* screen = GangMenuUIState::Instance();
    UIStateController::Instance()->SetUIState(screen, false, true);
    game.RunSeconds(0.5);
    EXPECT_TRUE(GameManager::Instance()->IsPaused());
    Press("Player/Accept");  // Change
    Press("Player/Accept");
    EXPECT_EQ(screen->selectionState, GangMenuUIState::SelectionState::ChangePartyMember)
        << "the leader stays";
    Press("Player/Down");
    Press("Player/Accept");
    for (int i = 0; i < 3; ++i) Press("Player/Down");
    Press("Player/Accept");
    // Choosing 3 for the second place exchanges the two: 2 moves to the third place, where 3 was,
    // instead of dropping out.
    EXPECT_EQ(order(), (std::vector{1, 3, 2, 4}));
    Press("Player/Up");
    Press("Player/Up");
    Press("Player/Accept");
    EXPECT_EQ(order(), (std::vector{1, 3, 2, 4})) << "nobody stands in two places";
    // List, places and buttons lie inside each other, so it takes two steps back to reach the
    // buttons again.
    Press("Player/Back");
    Press("Player/Back");
    Press("Player/Right");
    Press("Player/Right");
    Press("Player/Accept");  // As before
    EXPECT_EQ(order(), (std::vector{1, 2, 3, 4}));
    Press("Player/Back");
    EXPECT_TRUE(IsIn(nullptr));
}

// A mouse goes where keys don't lead.
TEST_F(Menus, FrameOnlyThePlaceThatSomebodyIsChosenFor) {
    Join({2, 3});
    auto* screen = GangMenuUIState::Instance();
    UIStateController::Instance()->SetUIState(screen, false, true);
    game.RunSeconds(0.5);
    // Draws the places as text, with # for a framed one. There are four characters even for three
    // members, since empty places count too.
    auto framed = [&] {
        std::string places;
        for (const auto& place : screen->curPartyMemberElements)
            places += place.buttonElement->inSelectedHold ? '#' : '.';
        return places;
    };
    const auto& places = screen->curPartyMemberElements;
    Tap(*screen->changeButton);
    Tap(*places[1].buttonElement);
    EXPECT_EQ(framed(), ".#..");
    Tap(*places[0].buttonElement);
    EXPECT_EQ(framed(), ".#..") << "the leader stays, and the list is still for the second place";
    Tap(*screen->removeButton);
    EXPECT_EQ(framed(), "....");
    Press("Player/Back");
    EXPECT_EQ(framed(), "#...");
}

// Keys would never get away from somebody who isn't to be chosen.
TEST_F(Menus, CanBeUsedByKeysAfterATapOnSomebody) {
    Join({2});
    auto* skills = SkillsMenuUIState::Instance();
    UIStateController::Instance()->SetUIState(skills, false, true);
    game.RunSeconds(0.5);
    // The tap lands on a part of the screen that does nothing by itself, and Accept must still
    // lead into the list of skills.
    Tap(*skills->characterStatusUIElement);
    Press("Player/Accept");
    EXPECT_TRUE(skills->inSlotsMenuNavigation);

    auto* party = GangMenuUIState::Instance();
    UIStateController::Instance()->SetUIState(party, false, true);
    game.RunSeconds(0.5);
    // The tap comes before Change has been pressed, and its place must be remembered. If the
    // leader's place were still the current one, the second Accept would be refused and the state
    // would stay ChangePartyMember.
    Tap(*party->curPartyMemberElements[1].buttonElement);
    Press("Player/Accept");  // Change
    Press("Player/Accept");
    EXPECT_EQ(party->selectionState, GangMenuUIState::SelectionState::InChangeList)
        << "the tap has chosen a place";
}

TEST_F(Menus, TellOfTheOthersWhereThePlayerCanGoOnToThem) {
    auto* screen = EquipmentMenuUIState::Instance();
    // Being alone has to come first, because the member who joins for the second round stays.
    for (const bool isAlone : {true, false}) {
        if (!isAlone) Join({2});
        UIStateController::Instance()->SetUIState(screen, false, true);
        game.RunSeconds(0.5);
        EXPECT_EQ(screen->othersHint->IsActive(), !isAlone);
        Press("Player/Accept");
        EXPECT_FALSE(screen->othersHint->IsActive()) << "among the places for gear";
        // Closes the screen, so that the second round opens it anew with the larger party.
        UIStateController::Instance()->SetUIState(nullptr, false, true);
        game.RunSeconds(0.5);
    }
}

TEST_F(Menus, TakeAWeaponAndGiveItBack) {
    // A reference to the live actor, so every call below gives the weapon that is worn at that
    // moment.
    const ActorData& ember = *ActorManager::Instance()->partyLeader();
    const int weapon = ember.weaponIndex();
    ASSERT_GT(weapon, 0);
    Press("Player/Pause");
    Press("Player/Down");
    Press("Player/Down");
    EXPECT_EQ(Selected(), "Equipment");
    Press("Player/Accept");
    Press("Player/Accept");
    ASSERT_TRUE(IsIn(EquipmentMenuUIState::Instance()));
    Press("Player/Accept");
    EXPECT_EQ(Selected(), "Weapon");

    Press("Player/Accept");
    // The selection starts at the first entry, and going up from there leads round to the last.
    Press("Player/Up");  // the last entry takes it off
    Press("Player/Accept");
    EXPECT_LE(ember.weaponIndex(), 0);
    EXPECT_EQ(Selected(), "Weapon");
    // The weapon that was taken off is offered again as the first entry, so two presses put it
    // back on.
    Press("Player/Accept");
    Press("Player/Accept");
    EXPECT_EQ(ember.weaponIndex(), weapon);

    // The way back passes the button on the screen, then the member and then the entry of the
    // pause menu.
    for (const char* selected : {"Change", "1", "Equipment"}) {
        Press("Player/Back");
        EXPECT_EQ(Selected(), selected);
    }
}

TEST_F(Menus, KeepAChangedOption) {
    auto& manager = *RPGUserSettingsDataManager::Instance();
    Press("Player/Pause");
    // Going up from the first entry leads round to the end of the menu, where Options is the
    // second from the bottom.
    Press("Player/Up");
    Press("Player/Up");
    Press("Player/Accept");
    ASSERT_TRUE(IsIn(OptionsMenuUIState::Instance()));
    Press("Player/Down");
    ASSERT_EQ(Selected(), "Music");
    Press("Player/Left", 0);
    // Both the stored settings and the sound itself must follow at once, since no time passes
    // after the press.
    EXPECT_FLOAT_EQ(manager.rpgUserSettingsData().musicVolume, 0.9f);
    EXPECT_NEAR(AudioManager::Instance()->GetUserVolume_Music(), 0.9f, 0.001f);
    game.RunSeconds(0.35);
    Press("Player/Back");
    EXPECT_EQ(Selected(), "Options");
    EXPECT_TRUE(GameManager::Instance()->IsPaused());

    game.RunSeconds(2);
    // Spoils the value in memory, so that 0.9 can only come back from what was written during the
    // two seconds before.
    manager.rpgUserSettingsData().musicVolume = 0;
    EXPECT_TRUE(manager.LoadInData(0));
    EXPECT_FLOAT_EQ(manager.rpgUserSettingsData().musicVolume, 0.9f);
}
