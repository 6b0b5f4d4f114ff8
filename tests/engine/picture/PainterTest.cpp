/*
 * Draws quads into render textures and compares the pixels, and watches how pictures share texture
 * pages. Drawing goes from Begin() with a target, an area in pixels and a view, through Draw(), to
 * End(), and then the target is read. Sharing a page is what lets different pictures go out in one
 * draw call, so the last test looks after the pages' room.
 */
#include "engine/picture/Painter.h"

#include <gtest/gtest.h>

#include <set>

#include "PictureFixture.h"
#include "engine/picture/Material.h"
#include "engine/picture/RenderTexture.h"
#include "engine/picture/Sprite.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

// The corners go round from the lower left by way of the lower right, and the part of the picture
// is given in shares from 0 to 1, in the same order.
std::vector<Corner> Quad(Rect place, Color color = Color::White(), Rect part = {0, 0, 1, 1}) {
    return {{{place.x, place.y}, {part.x, part.y}, color},
            {{place.Right(), place.y}, {part.Right(), part.y}, color},
            {{place.Right(), place.Top()}, {part.Right(), part.Top()}, color},
            {{place.x, place.Top()}, {part.x, part.Top()}, color}};
}

// A picture of two pixels' height, the lower half in one colour and the upper in another.
Bitmap Halves(Color lower, Color upper) {
    Bitmap picture(4, 2);
    for (int x = 0; x < 4; ++x) {
        picture.SetColor(x, 0, lower);
        picture.SetColor(x, 1, upper);
    }
    return picture;
}

}  // namespace

TEST(Painter, DrawsQuadsIntoATexture) {
    PictureGame game;
    game.Write("a.png", Halves(red, green));
    game.Write("b.png", Halves(blue, {1, 1, 1, 0.5f}));
    Painter& painter = *game.game.painter;
    auto& target = *new RenderTexture(8, 8);
    // The counter goes on from whatever was drawn before, so the test compares the difference.
    int callsBefore = painter.DrawCalls();

    // The view is half as wide as the target has pixels.
    painter.Begin(&target, {0, 0, 8, 8}, {-2, -2, 4, 4});
    // The view starts at -2 and a unit is 2 pixels, so a place x lies at pixel (x + 2) x 2. The
    // picture b.png at (0, -2) covers the columns 4 to 7 and the rows 0 to 3, blue in the lower
    // two rows and half-clear white in the upper two.
    painter.Clear(Color::Black());
    painter.Draw(*Asset::Load<Texture>("a.png"), Quad({-2, -2, 2, 2}));
    painter.Draw(*Asset::Load<Texture>("b.png"), Quad({0, -2, 2, 2}));
    painter.Draw(painter.White(), Quad({-2, 0, 1, 1}, {1, 1, 0, 1}));
    painter.End();

    EXPECT_EQ(painter.DrawCalls() - callsBefore, 1) << "three pictures share a page";
    Bitmap drawn = target.Read();
    EXPECT_EQ(drawn.ColorAt(1, 1), red);
    EXPECT_EQ(drawn.ColorAt(1, 3), green);
    EXPECT_EQ(drawn.ColorAt(5, 1), blue);
    EXPECT_NEAR(drawn.ColorAt(5, 3).r, 0.5f, 0.01f);
    EXPECT_EQ(drawn.ColorAt(1, 5), (Color{1, 1, 0, 1}));
    EXPECT_EQ(drawn.ColorAt(3, 5), Color::Black());
}

TEST(Painter, KeepsPixelsEvenAtAnySizeAndShowsNoneOfTheirNeighbours) {
    PictureGame game;
    // Four parts of three pixels, each with a middle of its own, on a sheet whose parts touch.
    Bitmap sheet(12, 3);
    // The second part is black with a white column in its middle, and the others are red. A red
    // edge in the result would therefore come from a neighbour.
    for (int x = 0; x < 12; ++x)
        for (int y = 0; y < 3; ++y)
            sheet.SetColor(x, y, x / 3 != 1 ? red : x == 4 ? Color::White() : Color::Black());
    game.Write("sheet.png", sheet);
    game.WriteContent("Plain.glsl", "vec4 Paint(vec4 color) { return color; }");
    game.WriteContent("Reading.glsl", "vec4 Paint(vec4 color) { return Picture(at); }");
    Painter& painter = *game.game.painter;
    // The three ways must agree: no material, a shader that passes the given colour on, and one
    // that reads the picture itself.
    for (const char* shader : {"", "Plain.glsl", "Reading.glsl"}) {
        auto& target = *new RenderTexture(8, 8);
        painter.Begin(&target, {0, 0, 8, 8}, {0, 0, 8, 8});
        // Two and a half pixels of the screen for each of the picture.
        painter.Draw(*Asset::Load<Texture>("sheet.png"),
                     Quad({0, 0, 7.5f, 7.5f}, Color::White(), {0.25f, 0, 0.25f, 1}),
                     *shader ? Asset::Load<Material>(shader) : nullptr);
        painter.End();
        const Bitmap drawn = target.Read();
        // The picture's pixels meet at 2.5 and 5 on the screen. Pixel 2 is half black and half
        // white and gives 0.5, while 3 and 4 are wholly white. Pixel 7 is left out, since the quad
        // ends in its middle.
        const float expected[] = {0, 0, 0.5f, 1, 1, 0, 0};
        for (int x = 0; x < 7; ++x) {
            EXPECT_NEAR(drawn.ColorAt(x, 3).r, expected[x], 0.02f) << shader << " at " << x;
            EXPECT_NEAR(drawn.ColorAt(x, 3).g, expected[x], 0.02f) << shader << " at " << x;
        }
    }
}

TEST(TexturePages, HaveRoomAgainWherePicturesAreGone) {
    PictureGame game;
    game.Draw();
    // This picture stays through both rounds, so its page is in use even while the others are
    // gone.
    std::set<uint32_t> pages{(new Texture(1000, 20))->PlaceAmongOthers().texture};  // it stays
    for (int round = 0; round < 2; ++round) {
        std::vector<Texture*> pictures;
        for (int i = 0; i < 6; ++i) {
            pictures.push_back(new Texture(1000, 400));
            pages.insert(pictures.back()->PlaceAmongOthers().texture);
        }
        for (Texture* picture : pictures) Destroy(picture);
        // A frame runs between the destroying and the next round, so the old pictures are gone
        // before the new ones look for a place.
        game.RunFrames(1);
    }
    EXPECT_EQ(pages.size(), 1);

    // Its sides decide, not its area: 1500 x 10 is fewer pixels than the 1000 x 20 picture that
    // did get a place on the page.
    auto* large = new Texture(1500, 10);
    EXPECT_FALSE(pages.contains(large->PlaceAmongOthers().texture)) << "it would waste a page";
}
