/*
 * Loads small scenes from JSON and checks what reaches a target object from its sources: an alpha
 * combined from a canvas group and a sprite renderer, a colour that may pass through modifiers,
 * and a sprite. The alpha and sprite tests change sources while the game runs, so they let a frame
 * pass before reading the target. The colour test reads its targets straight after loading.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/colour/CanvasGroupInheritor.h"
#include "core/colour/ColorInheritor.h"
#include "core/colour/SpriteInheritor.h"

using namespace engine;
using namespace Plotwright;

TEST(Inheritors, ACanvasGroupTakesTheAlphaOfItsSources) {
    TestGame game;
    Scene& scene = game.Load("Groups", R"([
        {"name": "Group", "CanvasGroup": {"alpha": 0.5}},
        {"name": "Sprite", "SpriteRenderer": {"color": {"a": 0.5}}},
        {"name": "Target", "CanvasGroup": {"alpha": 0.3}, "CanvasGroupInheritor": {}}])");
    SceneObject* group = scene.Find("Group");
    auto& target = *scene.Find("Target")->GetComponent<CanvasGroupInheritor>();
    // Runs a frame before reading, so a change made just before the call has reached the target's
    // canvas group.
    auto alpha = [&] {
        game.RunFrames(1);
        return target.targetCanvasGroup()->alpha;
    };
    // With no source set, the group keeps its own alpha.
    EXPECT_EQ(alpha(), 0.3f);
    target.sourceCanvasGroup = group->GetComponent<CanvasGroup>();
    EXPECT_EQ(alpha(), 0.5f);
    target.sourceSpriteRenderer = scene.Find("Sprite")->GetComponent<SpriteRenderer>();
    // The sources multiply: 0.5 * 0.5 = 0.25, and inverting that below gives 1 - 0.25 = 0.75.
    EXPECT_EQ(alpha(), 0.25f);
    target.invert = true;
    EXPECT_EQ(alpha(), 0.75f);
    group->SetActive(false);
    EXPECT_EQ(alpha(), 0.75f);
    target.setInvisibleIfSourceGameObjectInactive = true;
    // The zero for an inactive source is not inverted, or it would come out as 1 here.
    EXPECT_EQ(alpha(), 0);
}

TEST(Inheritors, AColourGoesThroughTheLayers) {
    TestGame game;
    Scene& scene = game.Load("Colours", R"([
        {"name": "Source", "SpriteRenderer": {"color": "#ff0000"}, "Image": {"color": "#00ff00"},
         "RendererColorSourceBehaviour": {}},
        {"name": "Plain", "SpriteRenderer": {}, "Image": {},
         "ColorInheritor": {"rendererColorSourceBehaviour": "Source"}},
        {"name": "Bluish", "Image": {}, "ColorInheritor": {
            "rendererColorSourceBehaviour": "Source",
            "colorModifiers": [{"colorSource": "Constant", "constantColor": "#0000ff",
                                "colorLerpCurve": 0.5}]}}])");
    // The source offers red on its renderer and green on its image; red arrives in both targets,
    // so the renderer goes first.
    EXPECT_EQ(scene.Find("Plain")->GetComponent<SpriteRenderer>()->color, (Color{1, 0, 0}));
    EXPECT_EQ(scene.Find("Plain")->GetComponent<Image>()->color, (Color{1, 0, 0}));
    // Halfway from red (1, 0, 0) to the constant blue (0, 0, 1) lies (0.5, 0, 0.5).
    EXPECT_EQ(scene.Find("Bluish")->GetComponent<Image>()->color, (Color{0.5f, 0, 0.5f}));
}

TEST(Inheritors, ASpriteComesFromTheImageFirst) {
    TestGame game;
    Scene& scene = game.Load("Sprites", R"([
        {"name": "Image", "Image": {}}, {"name": "Sprite", "SpriteRenderer": {}},
        {"name": "Target", "Image": {}, "SpriteRenderer": {}, "SpriteInheritor": {
            "sourceImage": "Image", "sourceSpriteRenderer": "Sprite"}}])");
    Ref<Sprite> first = new Sprite, second = new Sprite;
    SceneObject* target = scene.Find("Target");
    auto& inheritor = *target->GetComponent<SpriteInheritor>();
    scene.Find("Image")->GetComponent<Image>()->sprite = first;
    scene.Find("Sprite")->GetComponent<SpriteRenderer>()->sprite = second;
    game.RunFrames(1);
    EXPECT_EQ(target->GetComponent<Image>()->sprite, first);
    EXPECT_EQ(target->GetComponent<SpriteRenderer>()->sprite, first);

    // Without the refresh in each frame the target keeps the old sprite, although its source image
    // is gone. Enabling the component again refreshes it at once, with no frame between, and now
    // the sprite renderer's sprite is taken.
    inheritor.refreshOnUpdate = false;
    inheritor.sourceImage = nullptr;
    game.RunFrames(1);
    EXPECT_EQ(target->GetComponent<Image>()->sprite, first);
    inheritor.SetEnabled(false);
    inheritor.SetEnabled(true);
    EXPECT_EQ(target->GetComponent<Image>()->sprite, second);
}
