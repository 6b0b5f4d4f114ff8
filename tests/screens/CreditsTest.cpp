/*
 * Runs the final credits from their start to their end, once undisturbed and once skipped. The
 * fixture starts them in its constructor, and the tests let seconds pass, press a key and then
 * read faders, scroll position, music and the finished flag.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/credits/FinalCreditsController.h"
#include "ui/ScreenFade.h"

using namespace Plotwright;

namespace {

struct CreditsGame : GameWithManagers {
    FinalCreditsController& credits = *FinalCreditsController::Instance();

    CreditsGame() { credits.StartFinalCredits(); }
    void Press() {
        engine::Input::Current().Press("<Keyboard>/enter");
        RunFrames(2);
        // Released again, so that the next call counts as a new press and not as the key being
        // held.
        engine::Input::Current().Press("<Keyboard>/enter", 0);
    }
    // What is heard, or nothing.
    std::string Music() {
        const auto playing =
            RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType::BGM);
        return playing.empty() ? "" : playing[0]->audioSource->Clip()->Name();
    }
    bool AsksWhetherToSkip() { return credits.skipPanelFader->canvasGroup()->alpha == 1; }
};

}  // namespace

TEST(Credits, PassByOnceTheNameWasSeen) {
    CreditsGame game;
    // The credits have started, but the scrolling hasn't, so the new duration still counts.
    game.credits.creditsScrollDuration = 20;
    game.RunSeconds(4);
    EXPECT_EQ(game.credits.logoCanvasGroupFader->canvasGroup()->alpha, 1);
    EXPECT_EQ(game.Music(), game.credits.creditsMusic->Name());
    game.RunSeconds(18);
    const float way = game.credits.scrollingCreditsRectTransform->AnchoredPosition().y;
    game.RunSeconds(1);
    const float text = game.credits.scrollingCreditsRectTransform->Size().y;
    // The text moves by its own height plus 416 in 20 seconds, so this is the way of one second.
    EXPECT_NEAR(game.credits.scrollingCreditsRectTransform->AnchoredPosition().y - way,
                (text + 416) / 20, 5);
    EXPECT_FALSE(game.credits.creditsFinished);
    game.RunSeconds(13);
    EXPECT_TRUE(game.credits.creditsFinished);
    EXPECT_EQ(game.Music(), "");
}

TEST(Credits, AreSkippedByTheSecondPress) {
    CreditsGame game;
    game.RunSeconds(16);
    game.Press();
    game.RunSeconds(1);
    EXPECT_TRUE(game.AsksWhetherToSkip());
    game.RunSeconds(3);
    EXPECT_FALSE(game.AsksWhetherToSkip()) << "it doesn't ask for long";
    // The question has gone away, so this press only asks again. The one after it is the answer.
    game.Press();
    game.RunSeconds(1);
    game.Press();
    game.RunSeconds(1.5);
    EXPECT_FALSE(game.credits.creditsFinished);
    game.RunSeconds(3);
    EXPECT_TRUE(game.credits.creditsFinished);
    EXPECT_EQ(ScreenFade::fadeAlpha(), 0);
    game.RunSeconds(3);
    EXPECT_EQ(game.Music(), "") << "the second piece doesn't begin";
}
