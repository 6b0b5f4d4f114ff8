/*
 * Runs an enemy's collapse on the test game's clock and checks two separate moments: when the
 * callback lets the battle continue and when the picture is disabled. The fixture puts the
 * component on a picture with empty materials and records the callback in a flag, then the tests
 * step time past those moments.
 */
#include "battlers/EnemyCollapse.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/picture/Material.h"

using BattleSystem::EnemyCollapse;

namespace {

struct Falling : TestGame {
    Falling() {
        for (auto* material : {&collapse.HSVMaterial, &collapse.BossCollapseMaterial,
                               &collapse.EnemyCollapseMaterial})
            *material = new engine::Material;
    }
    engine::Image& picture = Make<engine::Image>("Rat");
    EnemyCollapse& collapse = *picture.Owner()->AddComponent<EnemyCollapse>();
    bool hasFaded = false;
    void Begin(EnemyCollapse::Kind kind) {
        collapse.Begin(kind, [this] { hasFaded = true; });
    }
};

}  // namespace

TEST(EnemyCollapse, LetsTheBattleGoOnBeforeThePictureIsGone) {
    // The callback is bracketed by 0.05 s on either side. For Normal it is due at about 0.708 s;
    // the picture is still enabled at 0.758 s and must be gone by 2.858 s.
    for (auto [kind, seconds] : {std::pair(EnemyCollapse::Kind::Normal, 17 / 24.0),
                                 std::pair(EnemyCollapse::Kind::Boss, 1.5)}) {
        Falling rat;
        rat.Begin(kind);
        rat.RunSeconds(seconds - 0.05);
        EXPECT_FALSE(rat.hasFaded);
        rat.RunSeconds(0.1);
        EXPECT_TRUE(rat.hasFaded);
        EXPECT_TRUE(rat.picture.IsEnabled());
        rat.RunSeconds(2.1);
        EXPECT_FALSE(rat.picture.IsEnabled());
    }
    Falling rat;
    rat.Begin(EnemyCollapse::Kind::Instant);
    EXPECT_TRUE(rat.hasFaded);
    EXPECT_FALSE(rat.picture.IsEnabled());
}

TEST(EnemyCollapse, DoesntHideWhoGotUpMeanwhile) {
    // 0.1 s lies before the callback and 1.5 s after it. In the early case Restore() has to make
    // the call itself, since the flag is checked before more time runs.
    for (double seconds : {0.1, 1.5}) {
        Falling rat;
        rat.Begin(EnemyCollapse::Kind::Normal);
        rat.RunSeconds(seconds);
        rat.collapse.Restore();
        EXPECT_TRUE(rat.hasFaded) << "the battle waits for it";
        rat.RunSeconds(3);
        EXPECT_TRUE(rat.picture.IsEnabled());
    }
}
