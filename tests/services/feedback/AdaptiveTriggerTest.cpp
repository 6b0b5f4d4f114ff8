/*
 * Starts trigger clips through the manager, lets frames pass and reads the effect that arrives at
 * the gamepad. Clip choice and clip time are tested that way from end to end, while rounding and
 * the clock are tested directly on a value source and a ClipClock. The manager is a singleton, so
 * the game is built before it is asked for.
 */
#include <gtest/gtest.h>

#include "FeedbackGame.h"
#include "core/saving/UserSettingsDataManager.h"
#include "services/feedback/AdaptiveTriggerClipManager.h"

using namespace engine;
using namespace Plotwright;
using enum AdaptiveTriggerHandler::TriggerEffectTarget;
using Mode = AdaptiveTriggerClipManager::DuplicateClipMode;

namespace {

AdaptiveTriggerClip* Resistance(int strength, AdaptiveTriggerHandler::TriggerEffectTarget target,
                                int priority = 128) {
    auto* clip = new AdaptiveTriggerClip;
    clip->triggerEffectType = AdaptiveTriggerHandler::TriggerEffectType::FeedbackTrigger;
    clip->feedbackTriggerData.target = target;
    clip->feedbackTriggerData.strength.constantValue = strength;
    clip->priority = priority;
    return clip;
}

// Its strength; -1 when it was reset.
int Strength(const TriggerEffect& effect) {
    return effect.parameters.size() == 2 ? effect.parameters[1] : -1;
}

}  // namespace

TEST(AdaptiveTriggers, EachHasTheClipOfTheLowestPriority) {
    FeedbackGame game;
    auto& triggers = *AdaptiveTriggerClipManager::Instance();
    const Feedback& feedback = game.pad.feedback;
    // The lower number wins: the right trigger has 5 against -1 and takes the 7. The left one has
    // 5 against 5, and there the clip started first keeps it with its 3.
    AdaptiveTriggerClip* both = Resistance(3, Both, 5);
    AdaptiveTriggerClip* right = Resistance(7, Right, -1);
    triggers.StartClip(right, {});
    triggers.StartClip(both, {});
    triggers.StartClip(Resistance(1, Left, 5), {});
    game.RunFrames(3);
    EXPECT_EQ(Strength(feedback.leftTrigger), 3);
    EXPECT_EQ(Strength(feedback.rightTrigger), 7);
    triggers.StopClip(both);
    triggers.StopClip(right);
    game.RunFrames(3);
    EXPECT_EQ(Strength(feedback.leftTrigger), 1);
    EXPECT_EQ(Strength(feedback.rightTrigger), -1);  // whatever the left one does

    // The setting resets the trigger but doesn't stop the clip, which is back later without
    // another StartClip.
    UserSettingsDataManager::Instance()->userSettingsData().adaptiveTriggersEnabled = false;
    game.RunFrames(3);
    EXPECT_EQ(Strength(feedback.leftTrigger), -1);
    UserSettingsDataManager::Instance()->userSettingsData().adaptiveTriggersEnabled = true;
    game.RunFrames(3);
    EXPECT_EQ(Strength(feedback.leftTrigger), 1);
    triggers.StopAllClips();
    EXPECT_EQ(Strength(feedback.leftTrigger), -1);
}

TEST(AdaptiveTriggers, NumbersFollowTheClipsTime) {
    FeedbackGame game;
    game.WriteContent("Bow.json", R"({
        "triggerEffectType": "FeedbackTrigger", "loop": false, "lifetime": 1,
        "feedbackTriggerData": {"target": "Left", "position": 12, "strength": [[0, 0], [1, 8]]}})");
    auto* bow = Asset::Load<AdaptiveTriggerClip>("Bow.json");
    auto& triggers = *AdaptiveTriggerClipManager::Instance();
    const TriggerEffect& effect = game.pad.feedback.leftTrigger;
    triggers.StartClip(bow, {});
    game.RunSeconds(0.5);
    EXPECT_EQ(effect.parameters, (std::vector<uint8_t>{9, 4}));
    // The clip runs on untouched, so 0.75 seconds give 0.75 * 8 = 6; a restart would give 2.
    triggers.StartClip(bow, Mode::DontPlayIfAlreadyPlaying);
    game.RunSeconds(0.25);
    EXPECT_EQ(Strength(effect), 6);
    triggers.StartClip(bow, Mode::RestartIfAlreadyPlaying);
    game.RunFrames(2);
    EXPECT_EQ(Strength(effect), 0);
    game.RunSeconds(1);
    EXPECT_EQ(Strength(effect), -1);
    EXPECT_FALSE(triggers.ClipIsPlaying(bow));
}

// A half goes to the even neighbour: 2.5 to 2, 3.5 to 4. The multiplier acts before that, as 3 *
// 1.5 = 4.5 gives 4. 300 is cut to 255, the most a byte holds.
TEST(AdaptiveTriggers, ValuesAreRoundedToEven) {
    for (auto [value, multiplier, expected] :
         {std::tuple{2.5f, 1.0f, 2}, {3.5f, 1.0f, 4}, {3.0f, 1.5f, 4}, {300.0f, 1.0f, 255}}) {
        NumValueSource source;
        source.dataSource = NumValueSource::DataSource::Curve;
        source.curve = Curve::Flat(value);
        source.curveMultiplier = multiplier;
        EXPECT_EQ(source.Evaluate(0), expected);
    }
}

TEST(ClipClock, ComesToItsEnds) {
    TestGame game;
    struct Case {
        ClipTiming timing;
        int endCount;
        int steps;    // until it has finished, of 60
        float after;  // the time after three quarters of a second
    };
    // A step is 0.02 seconds, as 0.5 seconds take 25. With a loopTime of 0.25 the second end comes
    // at 0.75 seconds, about step 38; there and back takes 50 steps. With loop and a loopTime of
    // -1 the end count of 1 doesn't finish the clock.
    for (const Case& c :
         {Case{{.lifetime = 0.5f}, 1, 25, -1},
          Case{{.lifetime = 0.5f, .loopTime = 0.25f}, 2, 38, -1},
          Case{{.lifetime = 0.5f, .pingPong = true}, 2, 50, 0.25f}, Case{{.lifetime = 0}, 1, 1, -1},
          Case{{.lifetime = 0.5f, .loop = true, .loopTime = -1}, 1, 60, 0.25f},
          Case{{.lifetime = 0.5f, .speedMultiplier = 2}, 1, 13, -1}}) {
        ClipClock clock;
        // Counts the calls of Advance, including the one that returns true; the limit of 60 stops
        // a clock that loops on.
        int steps = 1;
        while (!clock.Advance(c.timing, c.endCount, false) && ++steps < 60)
            if (steps == 38 && c.after >= 0) {
                EXPECT_NEAR(clock.time, c.after, 0.03f);
            }
        EXPECT_NEAR(steps, c.steps, 1);
    }
}
