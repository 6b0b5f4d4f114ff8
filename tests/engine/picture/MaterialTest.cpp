/*
 * Checks what a material does to a picture by painting one quad and reading back a single pixel.
 * The tests write small GLSL sources into the game's content, load them as materials and hand them
 * to Paint(), which lays the picture over a known ground of half-bright red. That ground is what
 * makes blending and Behind() visible in the result. ExpectNear() then compares the colours part
 * by part.
 */
#include "engine/picture/Material.h"

#include <gtest/gtest.h>

#include "PictureFixture.h"
#include "engine/picture/Painter.h"
#include "engine/picture/RenderTexture.h"

using namespace engine;

namespace {

// The colour that a material gives to a spot of `picture`, on a ground of half-bright red.
Color Paint(PictureGame& game, const Material& material, const Texture& picture) {
    auto* target = new RenderTexture(2, 2);
    Painter& painter = *game.game.painter;
    // The view is one unit wide and the quad fills it, so the four pixels have their middles at
    // 0.25 and 0.75. The pixel read below is the one at (0.25, 0.25).
    painter.Begin(target, {0, 0, 2, 2}, {0, 0, 1, 1});
    painter.Clear({0.5f, 0, 0, 1});
    painter.Draw(picture, Quad({{{0, 0}, {1, 0}, {1, 1}, {0, 1}}}, {0, 0, 1, 1}, {}), &material);
    painter.End();
    return target->Read().ColorAt(0, 0);
}

// The tolerance of 0.01 is a little more than two steps of an 8-bit channel, which leaves room for
// rounding.
void ExpectNear(Color a, Color b) {
    for (auto part : {&Color::r, &Color::g, &Color::b, &Color::a})
        EXPECT_NEAR(a.*part, b.*part, 0.01f);
}

}  // namespace

TEST(Material, PropertiesHaveDefaultsAndCopiesChangeAlone) {
    PictureGame game;
    game.WriteContent("Add.glsl", R"(
        uniform vec4 _Add = vec4(0, 0.25, 0, 0);
        uniform vec4 _All = vec4(1.0);
        uniform float _Share = 1.0;
        vec4 Paint(vec4 color) { return (color + _Add * _Share) * _All; })");
    game.WriteContent("Add.json", R"({"shader": "Add.glsl", "_Add": [0, 0, 0.5, 0]})");
    auto* plain = Asset::Load<Material>("Add.glsl");
    auto* authored = Asset::Load<Material>("Add.json");
    const Texture& black = *new Texture(1, 1);
    const_cast<Texture&>(black).Write(0, 0, [] {
        Bitmap pixel(1, 1);
        pixel.SetColor(0, 0, Color::Black());
        return pixel;
    }());
    // On black the shader gives back _Add x _Share, so the default shows as 0.25 green. The JSON
    // file replaces _Add and leaves _Share at 1, which gives 0.5 blue.
    ExpectNear(Paint(game, *plain, black), {0, 0.25f, 0, 1});
    ExpectNear(Paint(game, *authored, black), {0, 0, 0.5f, 1});

    Material* copy = Copy(authored);
    copy->SetFloat("_Share", 0.5f);
    // The shader has no uniform _Other, so setting it must not create a property. The copy's own
    // _Share of 0.5 halves the blue to 0.25, while the original keeps its 1.
    copy->SetFloat("_Other", 1);
    EXPECT_TRUE(copy->Has("_Share"));
    EXPECT_FALSE(copy->Has("_Other"));
    EXPECT_EQ(authored->GetFloat("_Share"), 1);
    ExpectNear(Paint(game, *copy, black), {0, 0, 0.25f, 1});
}

TEST(Material, BlendsAsItsPropertySays) {
    PictureGame game;
    game.WriteContent("Blend.glsl", R"(
        #pragma blend _Blend
        uniform int _Blend = 0;
        vec4 Paint(vec4 color) { return vec4(0.25, 0.25, 0.25, 0.5); })");
    auto* material = Asset::Load<Material>("Blend.glsl");
    const Texture& white = game.game.painter->White();
    // The source is 0.25 grey with alpha 0.5, on red 0.5. Blend 0 mixes: 0.25 x 0.5 + 0.5 x 0.5 =
    // 0.375. Blend 1 adds: 0.5 + 0.125 = 0.625. Blend 2 darkens the red to 0.375 and leaves the
    // rest at 0. Blend 3 replaces the ground, its alpha included.
    const Color expected[] = {{0.375f, 0.125f, 0.125f, 1},
                              {0.625f, 0.125f, 0.125f, 1},
                              {0.375f, 0, 0, 1},
                              {0.25f, 0.25f, 0.25f, 0.5f}};
    for (int blend = 0; blend < 4; ++blend) {
        material->SetInt("_Blend", blend);
        ExpectNear(Paint(game, *material, white), expected[blend]);
    }
}

TEST(Material, SeesWhatWasDrawnSoFarAndTheWholePicture) {
    PictureGame game;
    game.WriteContent("Mix.glsl", R"(
        uniform sampler2D _Other;
        vec4 Paint(vec4 color) {
            return vec4(Behind().r, Picture(vec2(1.1, 0.9)).r, texture(_Other, at).b, 1);
        })");
    game.WriteFourColors("colors.png");
    game.WritePlain("blue.png", blue);
    auto* material = Asset::Load<Material>("Mix.glsl");
    material->SetTexture("_Other", Asset::Load<Texture>("blue.png"));
    // Red is the ground's 0.5. Green comes from the picture at 1.1, which wraps round to 0.1 and
    // meets the red tile at the upper left; held at the edge, it would meet the green tile and
    // give 0. Blue comes from the second texture.
    ExpectNear(Paint(game, *material, *Asset::Load<Texture>("colors.png")), {0.5f, 1, 1, 1});
}

TEST(Material, KnowsWhereInItsPictureASpotLies) {
    PictureGame game;
    game.WritePlain("blue.png", blue);
    game.WriteContent("Where.glsl", "vec4 Paint(vec4 color) { return vec4(at, 0, 1); }");
    // "at" runs from 0 to 1 over the picture itself, so the pixel's middle shows directly as red
    // and green.
    ExpectNear(Paint(game, *Asset::Load<Material>("Where.glsl"), *Asset::Load<Texture>("blue.png")),
               {0.25f, 0.25f, 0, 1});
}

TEST(Material, ABrokenShaderIsReportedOnceAndThePictureShown) {
    PictureGame game;
    game.WriteContent("Broken.glsl", "vec4 Paint(vec4 color) {\n    return colour;\n}");
    auto* material = Asset::Load<Material>("Broken.glsl");
    const Texture& white = game.game.painter->White();
    // The picture must cover the red ground unchanged, both when the shader first fails and when
    // it is used again. The "0:2" expected below ends in the line of the shader file that has the
    // mistake.
    for (int i = 0; i < 2; ++i) ExpectNear(Paint(game, *material, white), Color::White());
    game.ExpectError("Broken.glsl: 0:2");
}
