/*
 * Checks a reference that treats an Image and a SpriteRenderer alike. The image is preferred while
 * it exists, and the renderer takes over once it is destroyed. The tests also cover finding or
 * adding a suitable component and giving a renderer its own material.
 */
#include "core/components/SpriteImageReference.h"

#include <gtest/gtest.h>

#include "TestGame.h"

using namespace engine;
using namespace Plotwright;
using Type = SpriteImageReference::TargetObjectType;

TEST(SpriteImageReference, DrivesTheImageAndWithoutItTheSprite) {
    TestGame game;
    auto& image = game.Make<Image>();
    auto& renderer = game.Make<SpriteRenderer>();
    image.color = {1, 0.2f, 0.3f, 1};
    SpriteImageReference both(&image);
    both.spriteRenderer = &renderer;
    both.SetAlpha(0.5f);
    EXPECT_EQ(image.color, (Color{1, 0.2f, 0.3f, 0.5f}));
    // Only the preferred target is changed; the renderer keeps its colour although it is set as
    // well.
    EXPECT_EQ(renderer.color, Color::White());
    EXPECT_EQ(both.objectType(), Type::Image);

    DestroyAtOnce(&image);
    both.SetEnabled(false);
    EXPECT_FALSE(renderer.IsEnabled());
    EXPECT_EQ(both.targetObject(), &renderer);
    EXPECT_EQ(both.objectType(), Type::Sprite);
}

TEST(SpriteImageReference, MayAddThePictureThatSuitsTheObject) {
    TestGame game;
    SceneObject* plain = SceneObject::Create("Plain");
    SceneObject* onCanvas = game.Make<RectTransform>().Owner();
    // Without leave to add a component, an object with no picture gives a reference to nothing,
    // and reading enabled from it throws.
    SpriteImageReference none = SpriteImageReference::ConstructWithGetComponent(*plain);
    EXPECT_EQ(none.objectType(), Type::Null);
    EXPECT_THROW(none.enabled(), std::runtime_error);
    EXPECT_TRUE(plain->Components().empty());

    // The order matters: the first pass adds the components, and the second finds them without
    // being allowed to add any.
    for (bool mayAdd : {true, false}) {
        auto sprite = SpriteImageReference::ConstructWithGetComponent(*plain, mayAdd);
        auto image = SpriteImageReference::ConstructWithGetComponent(*onCanvas, mayAdd);
        EXPECT_EQ(sprite.objectType(), Type::Sprite);
        EXPECT_EQ(image.objectType(), Type::Image);
        EXPECT_EQ(image.transform(), onCanvas);
    }
}

TEST(SpriteImageReference, ASpritesMaterialIsItsOwn) {
    TestGame game;
    Ref<Material> shared = new Material;
    auto &first = game.Make<SpriteRenderer>(), &second = game.Make<SpriteRenderer>();
    first.material = second.material = shared;
    SpriteImageReference reference(&first);
    // The first call gives the renderer a material of its own and stores it there. Later calls
    // return that same one, and the other renderer keeps the shared material.
    Material* own = reference.material();
    EXPECT_NE(own, shared);
    EXPECT_EQ(reference.material(), own);
    EXPECT_EQ(first.material, own);
    EXPECT_EQ(second.material, shared);
}
