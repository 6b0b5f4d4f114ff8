/*
 * Checks the art around the picture: which preset a map gets, how it fades with the screen, and
 * how one preset changes into the next. The art manager picks presets and passes them to the
 * frame, which shows a background and optional details. The tests raise map changes or load
 * presets of their own, run some time and read the images and the group's alpha.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/scaling/LetterboxFrame.h"
#include "ui/ScreenFade.h"

using namespace Plotwright;
using engine::Color;

namespace {

struct Letterbox : testing::Test {
    Letterbox() { game.RunFrames(2); }

    LetterboxArtPreset* Preset(const std::string& details, Color tint = Color::White()) {
        auto* preset = new LetterboxArtPreset;
        preset->letterboxBG = engine::Asset::Load<engine::Sprite>("art/ui/ArrowUp.png");
        // Without a name the preset has no details, which the frame has to fade out and not merely
        // swap.
        if (!details.empty())
            preset->letterboxDetails = engine::Asset::Load<engine::Sprite>("art/ui/" + details);
        preset->applyTintColors = true;
        preset->bgTintColor = tint;
        return preset;
    }
    float GroupAlpha() const {
        return frame.letterboxBGImage->Owner()->GetComponent<engine::CanvasGroup>()->alpha;
    }

    // Declared before the references below, since members are built in this order and the
    // instances come from the game.
    GameWithManagers game;
    LetterboxFrame& frame = *LetterboxFrame::Instance();
    LetterboxArtManager& art = *LetterboxArtManager::Instance();
    engine::Image& details = *frame.letterboxDetailsImage;
};

}  // namespace

TEST_F(Letterbox, FollowsTheMapUnlessItIsLocked) {
    // Raised by hand with the old and the new map id, so that no map has to be loaded.
    MapLoadingManager::MainMapChanged->Raise(0, 5, nullptr);
    EXPECT_EQ(frame.LoadedLetterboxArtPreset()->identifier, "Vaults");
    MapLoadingManager::MainMapChanged->Raise(5, 999, nullptr);
    EXPECT_EQ(frame.LoadedLetterboxArtPreset(), art.LetterboxArtForMap(999, true));
    art.LockInArt(true);
    // Without the lock, map 5 would bring Vaults again. Both this and the next call must leave
    // Road, while the game over art gets past the lock.
    MapLoadingManager::MainMapChanged->Raise(999, 5, nullptr);
    art.SwitchToNoLetterboxArt();
    EXPECT_EQ(frame.LoadedLetterboxArtPreset()->identifier, "Road");
    art.SwitchToGameOverLetterboxArt();
    EXPECT_EQ(frame.LoadedLetterboxArtPreset()->identifier, "Game over");
}

TEST_F(Letterbox, GoesAndComesWithOneScreenFade) {
    frame.LoadLetterboxArtPreset(Preset(""));
    art.SyncLetterboxFadeWithNextScreenFade(true);
    ScreenFade::SetFadeOut(1);
    game.RunSeconds(0.3);
    // After 0.3 of a fade of one second, 0.7 is left.
    EXPECT_NEAR(GroupAlpha(), 0.7f, 0.03f);
    game.RunSeconds(1);
    EXPECT_EQ(GroupAlpha(), 0);
    ScreenFade::SetFadeIn(0.5f);
    game.RunSeconds(0.6);
    EXPECT_EQ(GroupAlpha(), 1);
    // One request covers one fade out and the fade in after it. This further fade must leave the
    // letterbox alone.
    ScreenFade::SetFadeOut(0.2f);
    game.RunSeconds(0.3);
    EXPECT_EQ(GroupAlpha(), 1);
    // A curtain that doesn't fade takes it along, too.
    art.SyncLetterboxFadeWithNextScreenFade(true);
    game.RunFrames(1);
    EXPECT_EQ(GroupAlpha(), 0);
    ScreenFade::SetOverlayInactive();
    game.RunFrames(1);
    EXPECT_EQ(GroupAlpha(), 1);
}

TEST_F(Letterbox, ChangesSmoothly) {
    frame.LoadLetterboxArtPreset(Preset("ArrowLeft.png"));
    game.RunSeconds(0.2);
    EXPECT_EQ(details.tint.a, 1);
    frame.LoadLetterboxArtPreset(Preset("", Color::Black()));
    game.RunSeconds(0.06);
    // The details are half gone after 0.06 seconds, while the background has done only 0.06 / 2 =
    // 3 percent of its way from white to black.
    EXPECT_NEAR(details.tint.a, 0.5f, 0.1f);
    EXPECT_GT(frame.letterboxBGImage->color.r, 0.9f) << "the same picture takes two seconds";
    // The next details aren't taken for those that were on their way out.
    frame.LoadLetterboxArtPreset(Preset("ArrowRight.png"));
    game.RunSeconds(0.3);
    EXPECT_EQ(details.sprite->Name(), "ArrowRight");
    EXPECT_EQ(details.tint.a, 1);
    frame.LoadLetterboxArtPreset(Preset(""));
    game.RunSeconds(0.2);
    EXPECT_FALSE(details.IsEnabled());

    // A reference into the live settings. The frame has to notice the change by itself within two
    // frames, as nothing tells it.
    bool& isWanted =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().letterboxFrameArt;
    for (bool wanted : {false, true}) {
        isWanted = wanted;
        game.RunFrames(2);
        EXPECT_EQ(frame.letterboxBGImage->IsEnabled(), wanted);
    }
}

TEST_F(Letterbox, GoesOnWithoutACanvasGroup) {
    frame.detailsCanvasGroup = nullptr;  // as a damaged template leaves it, which is reported
    frame.LoadLetterboxArtPreset(Preset("ArrowDown.png"));
    // The missing group must not keep the others from getting their alpha.
    frame.SetAlphaForAllLayers(0.5f);
    EXPECT_EQ(GroupAlpha(), 0.5f);
}
