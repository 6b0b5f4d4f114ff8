/*
 * Lays out texts, draws them into render textures and compares the pixels. Draw() leads from the
 * text through TextLayout and DrawText() to a bitmap, using the style and colours that a test has
 * set in the fixture beforehand. Rows() turns the bitmap into lines of letters, so a whole picture
 * can stand in the test and a failure shows both pictures. Further tests look at sprites within a
 * text, draw calls and missing fonts.
 */
#include "engine/text/DrawText.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "Folders.h"
#include "TestGame.h"
#include "engine/picture/Painter.h"
#include "engine/picture/RenderTexture.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

// Draws texts on black and looks at the pixels.
class TextDrawingTest : public testing::Test {
protected:
    TextDrawingTest() {
        // The fonts must be in the content folder before a text asks for them. The copy creates
        // the folder and takes the files directly in it, not those in folders below.
        std::filesystem::copy(tests::ContentFolder() / "fonts",
                              game.game.options.content + "/fonts");
        // EXPECT and not ASSERT, because the latter returns from its function and can't be used in
        // a constructor.
        EXPECT_TRUE(game.game.window->Open());
    }
    Bitmap Draw(std::string_view text, Vector2 size, const Placement& place = {}) {
        TextLayout layout;
        // The size is in pixels of the target, while the layout works before scaling: a width of
        // 32 at a scale of 2 leaves 16 for the text, so its lines break as they do unscaled.
        layout.LayOut(text, style, size / place.scale.x);
        auto& target = *new RenderTexture(int(size.x), int(size.y));
        Rect area{0, 0, size.x, size.y};
        Painter& painter = *game.game.painter;
        // The area serves as both pixels and view, so one unit is one pixel.
        painter.Begin(&target, area, area);
        painter.Clear(Color::Black());
        DrawText(painter, layout, place, {0, 0}, colors);
        painter.End();
        return target.Read();
    }
    // The highest row first; a letter for each pixel's colour.
    static std::string Rows(const Bitmap& picture) {
        std::string rows;
        // Row 0 of a bitmap is the lowest, so the loop runs downwards to give text that reads the
        // right way up.
        for (int y = picture.height - 1; y >= 0; --y) {
            for (int x = 0; x < picture.width; ++x) rows += Name(picture.ColorAt(x, y));
            rows += "\n";
        }
        return rows;
    }
    static char Name(Color color) {
        // The comparisons are exact: a pixel that is even slightly blended becomes a question
        // mark, and a smoothed edge makes the comparison fail.
        if (color == Color::Black()) return '.';
        if (color == Color::White()) return '#';
        if (color == Color{1, 0, 0, 1}) return 'r';
        if (color == Color{0, 0, 1, 1}) return 'b';
        return '?';
    }

    // Declared before the style and the colours, so the game is made before them and outlives
    // them.
    TestGame game;
    TextStyle style;
    TextColors colors;
};

}  // namespace

TEST_F(TextDrawingTest, DrawsWholePixelsAtWholeMultiples) {
    std::string picture = Rows(Draw("<color=#f00>i</color>n", {16, 16}));
    EXPECT_EQ(picture,
              "................\n"
              "................\n"
              "....r...........\n"
              "....r...........\n"
              "................\n"
              "....r....#.###..\n"
              "....r....##...#.\n"
              "....r....#.....#\n"
              "....r....#.....#\n"
              "....r....#.....#\n"
              "....r....#.....#\n"
              "....r....#.....#\n"
              "....r....#.....#\n"
              "....r....#.....#\n"
              "................\n"
              "................\n");
    std::string doubled;
    // A row is 16 letters and a line break, hence the steps of 17. Each letter is written twice
    // and each row twice, which is the picture expected at double size.
    for (size_t row = 0; row < picture.size(); row += 17) {
        std::string wide;
        for (char pixel : picture.substr(row, 16)) wide += {pixel, pixel};
        doubled += wide + "\n" + wide + "\n";
    }
    style.size = 32;
    EXPECT_EQ(Rows(Draw("<color=#f00>i</color>n", {32, 32})), doubled);
    // The text's place needn't be whole: the canvas is scaled, and the text lies between pixels.
    style.size = 16;
    // The offsets of 0.3 and -0.4 are less than half a pixel. The result must equal the doubled
    // picture exactly, so the letters have to be moved to whole pixels and not blended across two.
    Placement place{{0.3f, -0.4f}, {}, {2, 2, 1}};
    EXPECT_EQ(Rows(Draw("<color=#f00>i</color>n", {32, 32}, place)), doubled);
}

TEST_F(TextDrawingTest, DrawsOutlinesAndBoldLetters) {
    colors.outline = {0, 0, 1, 1};
    // The tag is never closed, so the bold holds to the end of the text. The stems of the n are
    // two pixels wide where the i has one, and the outline adds a pixel on each side, the gap
    // below the dot included.
    EXPECT_EQ(Rows(Draw("i<b>n", {20, 16})),
              "....................\n"
              "...bbb..............\n"
              "...b#b..............\n"
              "...b#b..............\n"
              "...bbb..bbbbbbbb....\n"
              "...b#b..b#b####bb...\n"
              "...b#b..b###bb##bb..\n"
              "...b#b..b##bbbb##b..\n"
              "...b#b..b##b..b##b..\n"
              "...b#b..b##b..b##b..\n"
              "...b#b..b##b..b##b..\n"
              "...b#b..b##b..b##b..\n"
              "...b#b..b##b..b##b..\n"
              "...b#b..b##b..b##b..\n"
              "...bbb..bbbb..bbbb..\n"
              "....................\n");
}

TEST_F(TextDrawingTest, TagsReplaceTheTextsColorAndKeepItsAlpha) {
    // The second colour multiplies: blue at half alpha gives 0.5 blue on black, and the yellow of
    // the tag becomes (1, 0.5, 0) and then, at the text's alpha of 0.5, (0.5, 0.25, 0).
    colors = {{0, 0, 1, 0.5f}, {1, 0.5f, 1, 1}, Color::Clear()};
    Bitmap drawn = Draw("l<color=#ff0>l<color=#00000000>l<color=#f00>l", {32, 16});
    auto expect = [&](int x, Color color) {
        Color pixel = drawn.ColorAt(x, 8);
        EXPECT_NEAR(pixel.r, color.r, 0.01f) << x;
        EXPECT_NEAR(pixel.g, color.g, 0.01f) << x;
        EXPECT_NEAR(pixel.b, color.b, 0.01f) << x;
    };
    // The letters are 8 pixels wide with their stem in the fifth column, hence 4, 12, 20 and 28.
    expect(4, {0, 0, 0.5f, 1});
    expect(12, {0.5f, 0.25f, 0, 1});
    expect(20, Color::Black());
    // The tag #f00 names no alpha and takes over the 0 of the open tag before it, so the last
    // letter stays invisible although its colour is red.
    expect(28, Color::Black());
}

TEST_F(TextDrawingTest, DrawsSpritesBetweenLetters) {
    // Two columns make two sprites of 2 x 2 pixels, Icon_0 and Icon_1, both red below and white
    // above.
    Bitmap red(4, 2);
    for (int x = 0; x < 4; ++x)
        red.SetColor(x, 0, {1, 0, 0, 1}), red.SetColor(x, 1, Color::White());
    std::string problem;
    ASSERT_TRUE(WritePng(game.game.options.content + "/Icon.png", red, problem));
    game.WriteContent("Icon.png.json", R"({"columns": 2})");
    game.WriteContent("fonts/Sprites.json", R"({"sprites": ["Icon.png#0", "Icon.png#1"]})");
    colors.text = {0, 0, 1, 1};
    Bitmap drawn = Draw("l<sprite name=\"Icon_1\"><sprite name=\"Icon_0\" tint=1>l", {48, 16});
    std::string rows = Rows(drawn);
    // A row is 48 letters and a line break, so 49 x 5 starts the sixth row from the top, in the
    // white half of the sprites. Icon_1 keeps its white, while Icon_0 is tinted with the blue of
    // the text. In the lower half red times blue leaves black. The widths add up: 8 + 16 + 16 + 8
    // = 48.
    EXPECT_EQ(rows.substr(49 * 5, 48), "....b...################bbbbbbbbbbbbbbbb....b...");
    EXPECT_EQ(rows.substr(49 * 12, 48), "....b...rrrrrrrrrrrrrrrr....................b...");

    // The tag's own colour tints the sprite as well: white times green at a spot in its upper
    // half.
    EXPECT_EQ(Draw("<sprite name=\"Icon_0\" color=#00ff00>", {16, 16}).ColorAt(8, 12),
              (Color{0, 1, 0, 1}));

    Draw("<sprite name=\"Ikon\">", {16, 16});
    Draw("<sprite name=\"Ikon\">", {16, 16});
    game.ExpectError("there is no sprite \"Ikon\"");
}

TEST_F(TextDrawingTest, BoxesAndTextsShareADrawCall) {
    TextLayout layout;
    layout.LayOut("Candle", style, {60, 16});
    Painter& painter = *game.game.painter;
    auto& target = *new RenderTexture(64, 64);
    const int before = painter.DrawCalls();
    painter.Begin(&target, {0, 0, 64, 64}, {0, 0, 48, 48});
    // Boxes and texts take turns, so there are six drawings in one call. This holds as long as the
    // white picture and the letters can be drawn from the same page; a change of texture in
    // between would split the call.
    for (float y : {0, 16, 32}) {
        const std::array<Vector2, 4> places{{{0, y}, {48, y}, {48, y + 16}, {0, y + 16}}};
        painter.Draw(painter.White(), Quad(places, {0, 0, 1, 1}, {0, 0, 1, 1}));
        // One layout is drawn three times, moved by the last offset, without being laid out again.
        DrawText(painter, layout, {}, {0, y}, colors);
    }
    painter.End();
    EXPECT_EQ(painter.DrawCalls() - before, 1);
}

TEST_F(TextDrawingTest, DrawsWithAnotherFontWhereItsOwnIsMissing) {
    game.WriteContent("fonts/Lost.json", R"({"family": "Lost Font", "without": "[a"})");
    style.font = Asset::Load<Font>("fonts/Lost.json");
    // With another machine's fonts the shapes differ, so the test asks just for some fully white
    // pixel.
    EXPECT_NE(Rows(Draw("abc", {32, 16})).find('#'), std::string::npos);
    game.ExpectError("fonts/Lost.json: there is no font \"Lost Font\" on this machine");
    // The set lacks its closing bracket. This is reported in addition to the missing family, and
    // neither mistake keeps the text from being drawn.
    game.ExpectError("fonts/Lost.json: \"[a\" is no set of characters");
}
