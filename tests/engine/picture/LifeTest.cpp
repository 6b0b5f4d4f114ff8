// What moves and shines by itself: animators, particles and lights.

#include <gtest/gtest.h>

#include "Folders.h"
#include "PictureFixture.h"
#include "engine/picture/Animator.h"
#include "engine/picture/ParticleEmitter.h"
#include "engine/picture/SpriteRenderer.h"

using namespace engine;

// Appear runs for one second and leads to Hold by itself, while Hold loops until the trigger Leave
// sends it on to Gone. The keys of a curve are pairs of time and value.
TEST(Animator, PlaysItsStatesAndLeavesOnATrigger) {
    TestGame game;
    game.Load("Logo", R"([{"name": "Logo", "SpriteRenderer": {}, "children": [{"name": "Dot"}],
        "Animator": {"states": [
            {"name": "Appear", "next": "Hold", "curves": [
                {"field": "SpriteRenderer.color.a", "curve": [[0, 0], [1, 1]]},
                {"object": "./Dot", "field": "position.x", "curve": [[0, 2], [0.5, 4]]}]},
            {"name": "Hold", "trigger": "Leave", "next": "Gone", "loops": true, "curves": [
                {"field": "SpriteRenderer.color.a", "curve": [[0, 1], [1, 0.5]]}]},
            {"name": "Gone"}]}}])");
    auto* logo = Scenes::FindObject("Logo");
    auto* animator = logo->GetComponent<Animator>();
    // A reference, so the later checks read what the animator has written by then.
    float& alpha = logo->GetComponent<SpriteRenderer>()->color.a;
    // After 0.25 s the alpha is a quarter of the way from 0 to 1. The dot's curve takes half a
    // second from 2 to 4, so it is halfway, at 3.
    game.RunSeconds(0.25);
    EXPECT_NEAR(alpha, 0.25f, 0.03f);
    EXPECT_NEAR(logo->Find("Dot")->local.position.x, 3, 0.1f);
    game.RunSeconds(1);
    EXPECT_EQ(animator->CurrentState(), "Hold");
    // 2.5 s have passed, 1.5 of them in Hold. Halfway through its second round the curve from 1 to
    // 0.5 gives 0.75; without the loop it would have stayed at 0.5.
    game.RunSeconds(1.25);
    EXPECT_NEAR(alpha, 0.75f, 0.05f) << "the second round";
    animator->SetTrigger("Leave");
    game.RunFrames(1);
    EXPECT_EQ(animator->CurrentState(), "Gone");

    // Switching the object off and on starts again at the first state, and the curve's first value
    // is applied at once, before another frame runs.
    logo->SetActive(false);
    logo->SetActive(true);
    EXPECT_EQ(animator->CurrentState(), "Appear");
    EXPECT_EQ(alpha, 0);

    animator->SetTrigger("Leave");  // too early: it waits for the state that it leaves
    game.RunSeconds(0.5);
    EXPECT_EQ(animator->CurrentState(), "Appear");
    // At 1.1 s Appear is over. The trigger set earlier was kept, so Hold is left as soon as it is
    // reached; had it been lost, the state would be Hold here.
    game.RunSeconds(0.6);
    EXPECT_EQ(animator->CurrentState(), "Gone");
}

TEST(ParticleEmitter, KeepsItsRateAndStaysBehindInTheWorld) {
    PictureGame game;
    game.WritePlain("red.png", red);
    game.Load("Rain", R"([{"name": "Camera", "Camera": {}}, {"name": "Rain", "ParticleEmitter": {
        "sprite": "red.png", "rate": 30, "lifetime": 2}}])");
    auto* rain = Scenes::FindComponent<ParticleEmitter>();
    game.RunSeconds(1);
    // 30 a second for one second. Later the count settles at rate x lifetime, 30 x 2 = 60, because
    // as many die as are born.
    EXPECT_NEAR(rain->Count(), 30, 1);
    game.RunSeconds(3);
    EXPECT_NEAR(rain->Count(), 60, 2);

    // Stop() ends the births but leaves the living particles, which the next checks need. The
    // emitter moves 4 units, 16 pixels of this window, while its particles stay around the middle
    // at (34, 26).
    rain->Stop();
    rain->Owner()->SetPosition({4, 0});
    EXPECT_EQ(game.Draw().ColorAt(34, 26), red);
    // The same particles now count from their owner, so they appear 16 pixels further right
    // without being born again.
    rain->inLocalSpace = true;
    EXPECT_EQ(game.Draw().ColorAt(34 + 16, 26), red);
    // Longer than the lifetime of 2 s, so even the youngest particle is gone.
    game.RunSeconds(2.1);
    EXPECT_EQ(rain->Count(), 0);
}

TEST(ParticleEmitter, TwoOfThemDontLookAlike) {
    PictureGame game;
    game.WritePlain("red.png", red);
    constexpr auto sparks = R"("ParticleEmitter": {"sprite": "red.png", "area": [6, 10]}})";
    game.Load("Fires", std::string(R"([{"name": "Camera", "Camera": {}},
        {"name": "Left", "position": [-4, 0], )") +
                           sparks + R"(, {"name": "Right", "position": [4, 0], )" + sparks + "]");
    // The emitters stand 8 units apart, which is 32 pixels. Column x + 2 on the left therefore
    // matches column x + 34 on the right, and equal sparks would give no difference among the 32 x
    // 52 pairs.
    game.RunSeconds(0.9);
    Bitmap drawn = game.Draw();
    int different = 0;
    for (int x = 0; x < 32; ++x)
        for (int y = 0; y < 52; ++y)
            different += drawn.ColorAt(x + 2, y) != drawn.ColorAt(x + 34, y);
    EXPECT_GT(different, 50);
}

TEST(PointLight, LightsWhatLetsItselfBeLit) {
    PictureGame game;
    game.WritePlain("white.png", Color::White());
    std::filesystem::create_directory(game.game.options.content + "/shaders");
    // The folder must exist first, since copying a single file doesn't create it. The shader has
    // to be in place before the scene that names it is loaded.
    std::filesystem::copy(tests::ContentFolder() / "shaders/Lit.glsl",
                          game.game.options.content + "/shaders/Lit.glsl");
    game.Load("Night", R"([{"name": "Camera", "Camera": {}, "AmbientLight": {"color": "#333333"}},
        {"name": "Fire", "PointLight": {"color": "#ff0000", "intensity": 0.5, "range": 4}},
        {"name": "Near", "SpriteRenderer": {"sprite": "white.png", "material": "shaders/Lit.glsl"}},
        {"name": "Far", "position": [6, 0], "SpriteRenderer": {"sprite": "white.png",
                                                               "material": "shaders/Lit.glsl"}},
        {"name": "Plain", "position": [-6, 0], "SpriteRenderer": {"sprite": "white.png"}}])");
    Bitmap drawn = game.Draw();
    // The ambient #33 is 51 / 255 = 0.2. At the light's own place red gains 0.5 and reaches 0.7,
    // while green stays at 0.2 because the light has none. Far stands 6 units away, beyond the
    // range of 4, and gets the ambient light alone. Plain has no lit material and keeps its white.
    EXPECT_NEAR(drawn.ColorAt(34, 26).r, 0.7f, 0.02f);
    EXPECT_NEAR(drawn.ColorAt(34, 26).g, 0.2f, 0.01f);
    EXPECT_NEAR(drawn.ColorAt(34 + 24, 26).r, 0.2f, 0.01f);
    EXPECT_EQ(drawn.ColorAt(34 - 24, 26), Color::White());
}
