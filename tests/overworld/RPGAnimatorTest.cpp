/*
 * Tests the player of battle animations, which shows cells frame by frame and can flash, hide or
 * move those it is played upon. The fixture writes one animation of three frames to a file and
 * loads it, and both tests play it: one over a sprite in the world, the other over an image on a
 * canvas. They compare which pictures show after a given number of game frames, and then check
 * that whoever was changed is put back exactly as before.
 */
#include "overworld/animations/RPGAnimator.h"

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "engine/kernel/Time.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/SpriteImageFlash.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct RPGAnimatorTest : testing::Test {
    // The timings give each effect its own frame: a sound on the first, a red flash of the target
    // on the second, hiding the target on the third. A test can therefore tell by the target's
    // state how far the animation has come.
    RPGAnimatorTest() {
        // Two pictures, then one, then one more, of 4 frames of the game each.
        game.WriteContent("Slash.json", R"({
            "class": "AnimationData", "cells": "art/blows/Fire.png", "position": "Head",
            "frames": [[{"cell": 0, "x": 32}, {"cell": 1, "flipX": true}], 2, 3],
            "timings": [{"frame": 0, "se": {"audioClip": "sound/menu/Move.ogg"}},
                        {"frame": 1, "flashType": "Target", "flashColor": "#ff0000", "flashDuration": 15},
                        {"frame": 2, "flashType": "HideTarget", "flashDuration": 15}]})");
        slash = Asset::Load<AnimationData>("Slash.json");
        game.RunFrames(2);
    }
    // Which of the animator's pictures show.
    static std::string Shown(const RPGAnimator& animator) {
        // One character for each child, in order: '#' for one that shows and '.' for one that does
        // not. The length thus also tells how many pictures there are.
        std::string shown;
        for (SceneObject* child : animator.Owner()->Children())
            shown += child->GetComponent<Component>()->IsEnabled() ? '#' : '.';
        return shown;
    }

    // Declared before the animation, so the game exists first and outlives the reference to it.
    GameWithManagers game;
    Ref<AnimationData> slash;
};

}  // namespace

TEST_F(RPGAnimatorTest, PlaysFrameByFrameOverACharacter) {
    auto& hero = game.Make<SpriteRenderer>("Hero");
    hero.color = Color::White();
    auto* flash = hero.Owner()->AddComponent<SpriteImageFlash>();
    flash->endColor = Color::White();
    auto& animator = *SceneObject::Create("Animator", hero.Owner())->AddComponent<RPGAnimator>();
    // Only this first play has the hero as its target. The one queued behind it has none, so the
    // flash and the hiding checked below stem from the first.
    animator.PlayAnimation(slash, {}, {{flash}});
    animator.PlayAnimation(slash, {}, {});  // waits for its turn

    std::string shown;
    // Looks first and then runs four frames, the length of one animation frame. The fourth look
    // falls after 12 frames, when the first animation is over, and so shows the two pictures with
    // which the queued one begins.
    for (int i = 0; i < 4; ++i, game.RunFrames(4)) shown += Shown(animator) + " ";
    EXPECT_EQ(shown, "## #. #. ## ");
    // The position Head lifts the animator half a unit above the hero, its parent.
    EXPECT_EQ(animator.Owner()->local.position.y, 0.5f);
    EXPECT_FALSE(hero.IsEnabled());  // hidden by the last frame
    EXPECT_LT(hero.color.g, 1);

    // The hero must be visible and white again at once, without a frame in between.
    animator.StopAnimation();
    EXPECT_TRUE(hero.IsEnabled());
    EXPECT_EQ(hero.color, Color::White());
    game.RunFrames(60);
    // The queued play must have been stopped as well and must not come back later.
    EXPECT_FALSE(animator.isPlaying());
}

TEST_F(RPGAnimatorTest, MovesWhoeverActsAndPutsThemBack) {
    game.Load("Battle",
              R"([{"name": "Screen", "Canvas": {"referenceSize": [544, 416]}, "children": [
        {"name": "Foe", "RectTransform": {"sizeDelta": [100, 80], "anchoredPosition": [50, 0]}, "Image": {}},
        {"name": "Animator", "RectTransform": {}, "RPGAnimator": {}}]}])");
    auto* foe = Scenes::FindObject("Screen/Foe")->GetComponent<Image>();
    auto& animator = *Scenes::FindObject("Screen/Animator")->GetComponent<RPGAnimator>();
    // Kept for exact comparison. After each motion the foe has to return to these very values and
    // not merely close to them, or small differences would add up over the rounds.
    const Placement before = foe->Owner()->local;
    for (int motion : {1, 2, 3, 4, 5}) {
        AnimationSettings settings;
        settings.user = foe;
        settings.targetRect = &foe->Rectangle();
        settings.motionAction = motion;
        animator.StartRoutine(animator.PlayAnimationRoutine(slash, settings));
        // The foe is centred at (50, 0) and 80 high, so its head is at 0 + 80 / 2 = 40.
        EXPECT_EQ(animator.Owner()->local.position, (Vector3{50, 40, 0}));
        // A cell shows at the size at which it is drawn.
        auto* cell = animator.Owner()->Children()[0]->GetComponent<Image>();
        EXPECT_EQ(cell->Rectangle().Size() * cell->Owner()->local.scale.x, cell->sprite->Size());
        game.RunFrames(10);
        // Ten frames in, the foe is away from its place for each motion but the third, which
        // leaves the position alone.
        EXPECT_EQ(foe->Owner()->local.position == before.position, motion == 3);
        // Two frames in which no time passes must not upset a motion that is under way. The scale
        // has to return to 1 before the remaining frames, or the animation would not end.
        Time::SetScale(0);  // a moment that takes no time
        game.RunFrames(2);
        Time::SetScale(1);
        game.RunFrames(70);
        EXPECT_FALSE(animator.isPlaying()) << motion;
        EXPECT_EQ(foe->Owner()->local.position, before.position);
        EXPECT_EQ(foe->Owner()->local.scale, before.scale);
        // Two characters, even after the fifth round: the pictures are hidden and used again, not
        // added to.
        EXPECT_EQ(Shown(animator), "..");
    }
}
