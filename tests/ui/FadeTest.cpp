/*
 * Checks three kinds of fading: the curtain over the whole screen, the fader of a canvas group and
 * the ring shown while loading. The fixture loads a scene with a clear curtain and writes a word
 * into one string for each curtain event, so a test can compare both which events came and their
 * order. Fades are started by a call and then followed by running game time, partly with the time
 * scale at 0.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/managers/GameManager.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "ui/CanvasGroupFader.h"
#include "ui/RadialLoadingCircleAnimation.h"
#include "ui/ScreenFade.h"

using namespace engine;
using namespace Plotwright;
using FadeState = ScreenFade::ScreenFadeState;

namespace {

struct Fade : testing::Test {
    TestGame game;
    Scene& scene = game.Load("Boot", R"([{"GameManagementController": {},
        "RPGSavegameDataManager": {"enabled": false}, "GameManager": {"m_timeScaleMultiplier": 2}},
        {"name": "Curtain", "CanvasGroup": {"alpha": 0}, "Image": {}, "ScreenFade": {
            "canvasGroup": ".", "image": ".", "m_screenFadeState": "OverlayInactive"}}])");
    std::string raised;

    Fade() {
        // The scene starts up before the words are hooked on, so events raised during these two
        // frames do not show in the string.
        game.RunFrames(2);
        Note(ScreenFade::FadeInStarted, "in ");
        Note(ScreenFade::FadeInFinished, "clear ");
        Note(ScreenFade::FadeOutStarted, "out ");
        Note(ScreenFade::FadeOutFinished, "covered ");
    }
    void Note(PerGame<Event<>>& event, std::string word) {
        // The word is captured by value because the parameter is gone when the event is raised
        // later.
        event->Subscribe(ScreenFade::Instance(), [this, word] { raised += word; });
    }
};

}  // namespace

TEST_F(Fade, CoversTheScreenAndTurnsAroundWhereItIs) {
    ScreenFade::SetFadeOut(0.5f);
    game.RunSeconds(0.25);
    EXPECT_NEAR(ScreenFade::fadeAlpha(), 0.5f, 0.001f);
    // The fade turns at half opacity, so the way back takes half of 0.5 seconds, 0.25. It is still
    // going after 0.2 seconds and done after 0.3. The word covered is missing since the first fade
    // never reached its end.
    ScreenFade::SetFadeIn(0.5f);
    game.RunSeconds(0.2);
    EXPECT_TRUE(ScreenFade::transitionActive());
    game.RunSeconds(0.1);
    EXPECT_EQ(ScreenFade::screenFadeState(), FadeState::OverlayInactive);
    EXPECT_FALSE(ScreenFade::transitionActive());
    EXPECT_EQ(raised, "out in clear ");
    // A length of 0 covers the screen within the call and raises neither the start nor the end
    // event.
    ScreenFade::SetFadeOut(0);
    EXPECT_EQ(ScreenFade::fadeAlpha(), 1);
    EXPECT_EQ(raised, "out in clear ");
}

TEST_F(Fade, RunsOnAtTheGamesSpeedWhileItIsPaused) {
    Time::SetScale(0);
    ScreenFade::SetFadeOut();
    game.RunSeconds(0.25);
    EXPECT_NEAR(ScreenFade::fadeAlpha(), 0.5f, 0.001f);
    game.RunSeconds(0.3);
    EXPECT_EQ(raised, "out covered ");
}

TEST_F(Fade, NeedsACurtain) {
    // This scene has no curtain, so the static calls find no instance. Both the order to fade and
    // the later question report it, hence two expected errors.
    game.Load("Empty", "[]");
    ScreenFade::SetFadeOut(1);
    game.ExpectError("There is no ScreenFade instance!");
    EXPECT_FALSE(ScreenFade::transitionActive());
    game.ExpectError("There is no ScreenFade instance!");
}

TEST_F(Fade, OfACanvasGroupKeepsItsUseInStep) {
    CanvasGroup& group = game.Make<CanvasGroup>();
    auto& fader = *group.Owner()->AddComponent<CanvasGroupFader>();
    // Adding the fader makes the group transparent at once, before a frame has run.
    EXPECT_EQ(group.alpha, 0);
    fader.updateInteractable = fader.updateBlocksRaycast = true;
    fader.UpdateInteractionSettings();
    EXPECT_FALSE(group.interactable);
    int ends = 0;
    fader.OnFadeInComplete.Subscribe(&fader, [&] { ++ends; });
    Time::SetScale(0);
    fader.SetIsVisible(true);
    // The group becomes usable between 0.45 and 0.55 seconds, while the fade is still going on,
    // and not at its end.
    game.RunSeconds(0.45);
    EXPECT_FALSE(group.interactable);
    game.RunSeconds(0.1);
    EXPECT_TRUE(group.interactable && group.blocksTouches && fader.IsFading());
    game.RunSeconds(0.5);
    EXPECT_FALSE(fader.IsFading());
    // With fading switched off, hiding takes effect within a frame. It raises no further fade-in
    // event, so the count stays at 1.
    fader.fadingEnabled = false;
    fader.SetIsVisible(false);
    game.RunFrames(1);
    EXPECT_EQ(group.alpha, 0);
    EXPECT_FALSE(group.interactable);
    EXPECT_EQ(ends, 1);
}

TEST_F(Fade, OfTheLoadingRingGoesToAndFro) {
    // The sign of the speed must not alter the course: both rings start empty, are full after 1.1
    // seconds and half empty 0.6 seconds later.
    for (float speed : {1.0f, -1.0f}) {
        Image& image = game.Make<Image>();
        image.Owner()->AddComponent<RadialLoadingCircleAnimation>()->speed = speed;
        image.fillAmount = 0;
        image.fillsClockwise = speed < 0;
        game.RunSeconds(1.1);  // grown, and resting
        EXPECT_EQ(image.fillAmount, 1);
        game.RunSeconds(0.6);
        EXPECT_NEAR(image.fillAmount, 0.5f, 0.05f);
    }
}
