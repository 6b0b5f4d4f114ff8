/*
 * Checks colour flashes on an image or its material, and the glow of a selection frame. Flashes
 * are routines started on the component: their first part runs at once, and the rest goes on as
 * frames are run. The tests therefore look at the colour both right after the start and at chosen
 * frames.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "screens/flashes/SpriteImageFlash.h"
#include "screens/menus/SelectionFrameAnimator.h"

using namespace engine;
using namespace Plotwright;

namespace {

constexpr Color red{1, 0, 0, 1};

struct Flash : testing::Test {
    TestGame game;
    Image& image = game.Make<Image>();
    SpriteImageFlash& flash = *image.Owner()->AddComponent<SpriteImageFlash>();
    Flash() { game.RunFrames(1); }
    void Start(bool isInstant = false, bool comesBack = false) {
        flash.StartRoutine(flash.ColorFlashRoutine(0.4f, red, isInstant, false, comesBack));
    }
};

}  // namespace

TEST_F(Flash, GoesToTheColourAndOnToItsEnd) {
    Start();
    // The first flash is still running, so this one must be ignored: the image becomes red, not
    // black.
    flash.StartRoutine(flash.ColorFlashRoutine(0.1f, Color::Black(), false, false, false));
    // 0.4 seconds are 24 frames. Red is full near frame 12, half faded near 17 and gone by 27.
    game.RunFrames(11);
    EXPECT_EQ(image.color, red);
    game.RunFrames(6);
    EXPECT_NEAR(image.color.a, 0.5f, 0.1f);
    game.RunFrames(10);
    EXPECT_EQ(image.color, Color::Clear());
    EXPECT_FALSE(flash.inColorFlash());
    image.color = Color::White();
    // An instant flash stays red for its 24 frames, then gives back the white from before.
    Start(true, true);
    game.RunFrames(20);
    EXPECT_EQ(image.color, red);
    game.RunFrames(10);
    EXPECT_EQ(image.color, Color::White());
}

TEST_F(Flash, CanBeStoppedForAnotherOne) {
    flash.StartRoutine(flash.InstantColorFlashWithFadeoutRoutine(0.1f, 1, red, false));
    game.RunFrames(20);
    flash.StopColorFlash();
    EXPECT_EQ(image.color, Color::Clear());
    Start(true);
    game.RunFrames(10);
    EXPECT_EQ(image.color, red);
    flash.StartRoutine(flash.HideFlashRoutine(0.1f, true));
    // No frame has run yet, so hiding has to happen as the routine starts. It lasts 6 frames.
    EXPECT_FALSE(image.IsEnabled());
    game.RunFrames(10);
    EXPECT_TRUE(image.IsEnabled());
}

TEST_F(Flash, ColoursTheMaterialsFirstFittingProperty) {
    flash.setColorMode = SpriteImageFlash::SetColorMode::MaterialColorProperty;
    game.WriteContent("Plain.glsl", "vec4 Paint(vec4 color) { return color; }");
    game.WriteContent("Coloured.glsl",
                      "uniform vec4 _Color;\nvec4 Paint(vec4 color) { return _Color; }");
    image.material = Asset::Load<Material>("Coloured.glsl");
    Start(true);
    EXPECT_EQ(image.material->GetColor("_Color"), red);
    // In this mode the image's own colour must stay untouched.
    EXPECT_EQ(image.color, Color::White());
    flash.StopColorFlash();
    image.material = Asset::Load<Material>("Plain.glsl");
    flash.SetColor(red);
    game.ExpectError("Material does not have a color property named _Tint or _Color!");
}

TEST(SelectionFrame, GlowsUnlessItIsHeld) {
    TestGame game;
    CanvasGroup& group = game.Make<CanvasGroup>();
    group.Owner()->AddComponent<Image>();
    auto& frame = *group.Owner()->AddComponent<SelectionFrameAnimator>();
    game.RunSeconds(0.4);
    EXPECT_NEAR(group.alpha, 1, 0.03f);
    game.RunSeconds(0.4);
    EXPECT_NEAR(group.alpha, 0.5f, 0.03f);
    // The glow takes 0.8 seconds, so it is rising again here, and the 0.5 below can only come from
    // the hold.
    game.RunSeconds(0.2);
    frame.selectedHold = true;
    game.RunFrames(1);
    EXPECT_EQ(group.alpha, 0.5f);
}
