/*
 * These tests cover the pictures of characters, tiles and controls, and how looks and move routes
 * survive being saved. A look combines a sheet's key, a direction and a frame, and asks the
 * GraphicsDatabase for the sprite that belongs to them. Texts go the other way: a tag in them is
 * replaced by the name of an icon that fits the player's device. Tests that need the database
 * create GameWithManagers first, while those about saving use ReadBack.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/saving/UserSettingsDataManager.h"
#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "database/assets/GraphicsDatabase.h"
#include "database/events/MoveRoute.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/text/InlineSprites.h"
#include "overworld/rpg/RURUrezaUtils.h"

using namespace Plotwright;

namespace {

// Sends a record through the same text form as a save and reads it into a fresh one. Whatever is
// not written therefore comes back with its default and shows up as a difference.
template <class T>
T ReadBack(const T& record) {
    engine::JsonWriter out;
    engine::TypeOf<T>().Write(out, &record);
    engine::JsonDocument saved(out.TakeText(), "saved");
    T read;
    engine::References none;
    engine::TypeOf<T>().Read(saved.root(), &read, none);
    return read;
}

}  // namespace

TEST(Graphics, AWalkShowsTheSheetsColumnsInItsRow) {
    GameWithManagers game;
    CharacterGraphicSpriteInfo ember(false, {"Ember", 0}, 0, RPGDir4::Left, 1);
    std::string shown;
    // The row for Left begins at 3. The frames 0 to 3 show its middle, right, middle and left
    // column, which gives 4, 5, 4 and 3.
    for (int frame = 0; frame < 4; ++frame) {
        ember.SetFrame(frame);
        shown += ember.GetSprite(false)->Address() + " ";
    }
    EXPECT_EQ(shown,
              "art/people/Ember.png#4 art/people/Ember.png#5 art/people/Ember.png#4 "
              "art/people/Ember.png#3 ");
    // The loop has left the look at frame 3, hence column 3 here and in the checks below.
    EXPECT_EQ(ember.GetSprite(true)->Address(), "art/people/Ember[dsh].png#3");
    ember.SetGraphicIndexedStringKey({"Baker", 0});  // who has no sheet for running
    EXPECT_EQ(ember.GetSprite(true)->Address(), "art/people/Baker.png#3");
    ember.SetGraphicIndexedStringKey({"Nobody", 0});
    EXPECT_TRUE(ember.SpriteIsMissingError());
    EXPECT_FALSE(ember.GetSprite(false));
    // The name is matched without regard to case, and the number after the underscore picks the
    // sprite in the sheet.
    EXPECT_EQ(GraphicsDatabase::Instance()->GetFaceGraphic("eMBER_2")->Address(),
              "art/faces/Ember.png#2");
}

TEST(Graphics, ATileShowsItsPartOfTheSheet) {
    GameWithManagers game;
    CharacterGraphicSpriteInfo well(true, {"Village", 13}, 13, RPGDir4::Down, 1);
    // Tile 13 lies at x = 13 * 32 = 416 and y = 19 * 32 = 608, in a part of 32 by 32.
    EXPECT_EQ(well.GetSprite(false)->part, (engine::Rect{13 * 32, 19 * 32, 32, 32}));
    well.SetGraphicIndexedStringKey({"Village", 320});
    EXPECT_TRUE(well.SpriteIsMissingError());
}

TEST(Graphics, SheetsTellWhatTheirFramesShow) {
    GameWithManagers game;
    using enum CharacterGraphicSpriteInfo::FrameDescriptionMode;
    CharacterGraphicSpriteInfo look(false, {"Chest", 0}, 0, RPGDir4::Left, 2);
    EXPECT_EQ(look.FrameDescription(SetCharFormat), "Chest, 0, 4, 2");
    EXPECT_EQ(look.FrameDescription(SpriteDescription), "full");
    // This is the sheet's own data and not a copy, so the look shows the new description at once.
    CharacterGraphicData& chest = *look.characterGraphicData();
    chest.SetSpriteDescription(RPGDir4::Left, 2, "gleaming");
    EXPECT_EQ(look.FrameDescription(SpriteDescription), "gleaming");
    // The list runs through the directions in rows of three. Left begins at 3, so its frame index
    // 2 is entry 5, the same one that SetSpriteAtIndex names below.
    EXPECT_EQ(chest.AllSpriteDescriptions()[5], "gleaming");
    chest.SetSpriteAtIndex(5, nullptr);
    EXPECT_TRUE(game.log.Has("Chest: updated Sprite for direction Left with frame index 2"));
    EXPECT_THROW(chest.SpriteDescriptionsForDirection(RPGDir4::Undefined), std::out_of_range);
    look.SetGraphicIndexedStringKey({"Nobody", 0});
    EXPECT_EQ(look.FrameDescription(SpriteDescription), "[Undetermined]");
}

TEST(Graphics, ASavedLookComesBackWithAFrameThatThereIs) {
    CharacterGraphicSpriteInfo look(false, {"Ember", 0}, 0, RPGDir4::Right, 0);
    CharacterGraphicSpriteInfo read = ReadBack(look);
    // The look was built with the first column, 0, and it is frame 3 of the walk that shows this
    // column.
    EXPECT_EQ(read.frame(), 3);
    EXPECT_EQ(read.rpgDir4(), RPGDir4::Right);
    EXPECT_EQ(read.dashingGraphicIndexedStringKey().key(), "Ember[dsh]");
    // There is no frame 7, so reading falls back to 0. The record still held 3 from before, which
    // shows that the frame really was set anew.
    engine::JsonDocument damaged(
        R"({"m_graphicIndexedStringKey": {"m_key": "Ember", "m_index": 0}, "m_frame": 7})",
        "saved");
    engine::References none;
    read.ReadFrom(damaged.root(), none);
    EXPECT_EQ(read.frame(), 0);
}

TEST(Graphics, TextsShowTheIconOfTheDeviceForAControl) {
    GameWithManagers game;
    auto& graphics = *GraphicsDatabase::Instance();
    auto load = [](const char* address) { return engine::Asset::Load<engine::Sprite>(address); };
    // A tag whose icon is null stays in the text as it was written.
    graphics.stringTagsToControlIcons = {{"{ok}", load("art/icons/Candle.png")},
                                         {"{none}", nullptr}};
    EXPECT_EQ(RURUrezaUtils::ParseStringForControlIcons("Press {ok}, not {none}"),
              "Press <sprite name=\"Candle\" tint=1>, not {none}");
}

// Whatever the player holds, and also where letters lie elsewhere on the keyboard.
TEST(Graphics, TextsShowTheControlsThatThePlayerHolds) {
    GameWithManagers game;
    // A reference into the user settings, so assigning to it changes the device whose icons are
    // shown.
    int& chosen =
        UserSettingsDataManager::Instance()->userSettingsData().controlIconsOverrideTypeIndex;
    const char* const expected[] = {"KeyE", "KeyPageDown", "PadRB", "PadR1", "PadR", "ArrowRight"};
    // For each device the test checks the icon for R and then every known tag. An icon also has to
    // be registered among the inline sprites, because the text refers to it by name only.
    for (chosen = 0; chosen < std::ssize(expected); ++chosen) {
        EXPECT_EQ(RURUrezaUtils::ParseStringForControlIcons("<key=R>"),
                  std::string("<sprite name=\"") + expected[chosen] + "\" tint=1>");
        for (const auto& [tag, key] : GraphicsDatabase::Instance()->stringTagsToControlIcons) {
            const engine::Sprite* icon = GraphicsDatabase::Instance()->GetControlIcon(key.Get());
            ASSERT_TRUE(icon) << tag;
            EXPECT_TRUE(engine::InlineSprites::Find(icon->Name())) << icon->Name();
        }
    }
    // The loop has left the index at 6. With -1 no device is forced, so the icon follows the
    // keyboard and its layout.
    chosen = -1;
    engine::Input::Current().keyboardLayout["a"] = "q";
    EXPECT_EQ(GraphicsDatabase::Instance()->GetControlIcon("KeyQ")->Name(), "KeyPageUp");
}

TEST(Graphics, AMoveRouteIsWrittenAsAListOfMovesAndSurvivesASave) {
    // Each kind of move keeps its argument in a field of its own: Wait in a float, Jump in a
    // vector and ChangeSpeed in an enum value. All three have to come back from the save.
    engine::JsonDocument authored(R"({"targetEventType": "Player", "moveRouteData": [
        "MoveUp", ["Wait", 0.5], ["Jump", [0, -2]], ["ChangeSpeed", "x2Faster"]]})",
                                  "route");
    MoveRoute route;
    engine::References none;
    engine::TypeOf<MoveRoute>().Read(authored.root(), &route, none);
    MoveRoute saved = ReadBack(route);
    // The size is asserted first, since the checks below index up to 3.
    ASSERT_EQ(saved.moveRouteData.size(), 4u);
    EXPECT_EQ(saved.targetEventType, MoveRoute::TargetEventType::Player);
    EXPECT_EQ(saved.moveRouteData[1].floatValue, 0.5f);
    EXPECT_EQ(saved.moveRouteData[2].vector2IntValue, (engine::Vector2Int{0, -2}));
    EXPECT_EQ(saved.moveRouteData[3].speedValue, MoveSpeed::x2Faster);
}
