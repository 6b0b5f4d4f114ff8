/*
 * Checks small interface components by building a scene from JSON, letting game time pass and
 * reading the label, image or object they act on. The fixture holds one game, and its helper
 * places the wanted components under a canvas and hands back the label. The platform and touch
 * tests look at whether an object is active after loading, and the last test runs a colour routine
 * on an image made in code.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Handlers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/behaviours/ImageExtensions.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Behaviours : testing::Test {
    TestGame game;
    // The text is pasted into the JSON object of It, so it must be a list of members without outer
    // braces. It may bring children, in which case the label can sit on a child instead of on It.
    Label& LabelWith(const std::string& components) {
        game.Load("Scene", R"([{"Canvas": {}, "children": [{"name": "It", )" + components + "}]}]");
        game.RunFrames(1);
        return *Scenes::FindComponent<Label>();
    }
};

}  // namespace

TEST_F(Behaviours, TextsFollowEachOtherAndTheLastOneStays) {
    Label& label = LabelWith(
        R"("Label": {}, "SimpleTextAnimator": {"strings": ["a", "b", "c"], "loop": false})");
    std::string seen;
    // Reading comes before waiting, so the reads fall at 0, 0.12, 0.24, 0.36 and 0.48 seconds
    // after the first frame. Without looping the last text fills the remaining reads.
    for (int i = 0; i < 5; ++i) {
        seen += label.text;
        game.RunSeconds(0.12);
    }
    EXPECT_EQ(seen, "abccc");
    // Emptying the label first shows that enabling the object writes the last text again.
    // Otherwise the old c would pass unnoticed.
    label.text = "";
    label.Owner()->SetActive(false);
    label.Owner()->SetActive(true);
    game.RunFrames(2);
    EXPECT_EQ(label.text, "c");

    Label& looping = LabelWith(
        R"("Label": {}, "SimpleTextAnimator": {"strings": ["a", "b"], "useUnscaledTime": true})");
    // Game time stands still from here, so the texts can change only by unscaled time.
    Time::SetScale(0);
    seen.clear();
    for (int i = 0; i < 5; ++i) {
        seen += looping.text;
        game.RunSeconds(0.12);
    }
    EXPECT_EQ(seen, "ababa");
}

TEST_F(Behaviours, AWideTextIsSqueezed) {
    Label& label = LabelWith(R"("RectTransform": {"sizeDelta": [48, 16]},
        "Label": {"wraps": false, "text": "12345678"}, "XScaleFitter": {})");
    EXPECT_FLOAT_EQ(label.Owner()->local.scale.x, 48 / label.Layout().RenderedSize().x);
    // A text that fits goes back to scale 1 and is not stretched to fill the 48 units.
    label.text = "1";
    game.RunFrames(1);
    EXPECT_EQ(label.Owner()->local.scale, Vector3(1, 1, 1));
}

TEST_F(Behaviours, APressedButtonsTextMoves) {
    Label& label =
        LabelWith(R"("TranslateTextPressEffect": {"textRT": "./Text", "pressedPosOffset": [0, -2]},
            "children": [{"name": "Text", "RectTransform": {"anchoredPosition": [5, 5]}, "Label": {}}])");
    const Vector3 before = label.Owner()->local.position;
    PointerEvent event;
    // The component sits on the parent, It, while the label that moves is on the child Text, so
    // the event goes to the parent.
    Send(label.Owner()->Parent(), &PointerDownHandler::OnPointerDown, event);
    EXPECT_EQ(label.Owner()->local.position, before + Vector3(0, -2));
    Send(label.Owner()->Parent(), &PointerUpHandler::OnPointerUp, event);
    EXPECT_EQ(label.Owner()->local.position, before);
}

TEST_F(Behaviours, SomePlatformsDoWithoutAnObject) {  // the game runs on Android
    // An entry for the platform itself beats allPlatformsMode, which beats the mobile mode: Enable
    // for all platforms outweighs Disable for mobile in the fourth case, and the Android entry
    // outweighs Enable in the fifth.
    struct {
        const char* modes;
        bool isActive;
    } cases[]{{"{}", true},
              {R"({"mobilePlatformsMode": "Disable"})", false},
              {R"({"standalonePlatformsMode": "Disable"})", true},
              {R"({"allPlatformsMode": "Enable", "mobilePlatformsMode": "Disable"})", true},
              {R"({"allPlatformsMode": "Enable",
                   "explicitPlatformOverrides": {"Android": "Disable"}})",
               false},
              {R"({"allPlatformsMode": "Disable",
                   "showUnsupportedInDevelopmentBuild": true})",
               true}};
    for (const auto& each : cases) {
        game.Load("Scene", R"([{"name": "It", "PlatformDependentSetActive": )" +
                               std::string(each.modes) + "}]");
        // No frame has run since loading, so the component must have done its work by the time
        // Load returns.
        EXPECT_EQ(Scenes::FindObject("It")->IsActive(), each.isActive) << each.modes;
    }
}

TEST(TouchMode, DoesWithoutAnObject) {
    for (const auto platform : {RuntimePlatform::Android, RuntimePlatform::LinuxPlayer}) {
        // The platform is handed over when the game is built, so each platform needs a game of its
        // own.
        Options options;
        options.platform = platform;
        TestGame game(options);
        game.Load("Scene", R"([{"name": "It", "DisableInTouchMode": {}}])");
        EXPECT_EQ(Scenes::FindObject("It")->IsActive(), platform == RuntimePlatform::LinuxPlayer);
    }
}

TEST_F(Behaviours, AnImageFadesToAColour) {
    Image& image = game.Make<Image>();
    image.StartRoutine(ImageExtensions::LerpToColorRoutine(&image, Color::Black(), 0.5f,
                                                           ImageExtensions::EaseType::EaseInOut));
    // At 60 frames a second, 15 frames are 0.25 of the 0.5 seconds. Easing at both ends is even
    // about the middle, so red is at half there.
    game.RunFrames(15);
    EXPECT_NEAR(image.color.r, 0.5f, 0.01f);
    game.RunFrames(20);
    EXPECT_EQ(image.color, Color::Black());
}
