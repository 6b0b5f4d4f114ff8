/*
 * Lays out short texts in a given room and compares the lines, positions, fonts, sizes and glyph
 * shapes with expected figures. The fixture keeps one game, one style and one layout: a test
 * changes the style, LayOut lays a text out anew, and Lines or the layout's own measures then tell
 * about that latest text. Spaces and newlines are letters too and stay at the end of their line.
 * The last test stands apart and holds the labels of a whole gallery scene against their
 * rectangles.
 */
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "Folders.h"
#include "TestGame.h"
#include "engine/data/Text.h"
#include "engine/ui/Label.h"

using namespace engine;

namespace {

// With the game's own fonts, whose letters are 8 pixels wide at size 16, and others twice that.
class TextLayoutTest : public testing::Test {
protected:
    // The members exist by the time this body runs, so the content folder is known. Without
    // options, copy takes the files directly in the folder and leaves out subfolders.
    TextLayoutTest() {
        std::filesystem::copy(tests::ContentFolder() / "fonts",
                              game.game.options.content + "/fonts");
    }
    // Returns the layout's own letters, so the next call changes what an earlier result refers to;
    // copy them to compare two layouts.
    const std::vector<Letter>& LayOut(std::string_view text, Vector2 room = {1000, 1000}) {
        layout.LayOut(text, style, room);
        return layout.Letters();
    }
    // The laid out letters, with a stroke between two lines.
    std::string Lines() const {
        std::string lines;
        for (const TextLine& line : layout.Lines()) {
            // Lines index one common list of letters, with end excluded. An empty line after a
            // newline shows as a bare stroke.
            if (line.begin > 0) lines += "|";
            for (size_t i = line.begin; i < line.end; ++i)
                AppendCharacter(lines, layout.Letters()[i].character);
        }
        return lines;
    }

    TestGame game;
    TextStyle style;
    TextLayout layout;
};

// Writes the character and what differs from the plain style: "!" for bold, the size without its
// fraction unless it is 16, and a colour as four hex digits. Adding 0.5 rounds to the nearest
// digit: 0x80 is 0.502, times 15 is 7.53, so '8'.
std::string Describe(const Letter& letter) {
    std::string text;
    AppendCharacter(text, letter.character);
    if (letter.isBold) text += "!";
    if (letter.size != 16) text += std::to_string(int(letter.size));
    if (letter.color) {
        auto hex = [](float part) { return "0123456789abcdef"[int(part * 15 + 0.5f)]; };
        const Color& color = *letter.color;
        text += {'#', hex(color.r), hex(color.g), hex(color.b), hex(color.a)};
    }
    return text;
}

}  // namespace

TEST_F(TextLayoutTest, ReadsTagsAndLeavesOtherTextAsWritten) {
    struct Case {
        const char *text, *letters;
    };
    // A closing tag returns to the value around it: after c, d is orange or of size 24 again.
    // Closing tags with nothing to close vanish, while malformed or unfinished tags stay as
    // letters.
    for (Case c : {
             Case{"a<color=#f80>b<color=#0000ff80>c</color>d</color>e", "ab#f80fc#00f8d#f80fe"},
             Case{"<color=#00ff00>ab", "a#0f0fb#0f0f"},
             Case{"a<size=24>b<size=8.5>c</size>d</size>e", "ab24c8d24e"},
             Case{"a<b>b<b>c</b>d</b>e</b>f", "ab!c!d!ef"},
             Case{"</color></size>a", "a"},
             Case{"<i><color=red><color=#12><color=#ggg><size=x><size=0><size=-1>",
                  "<i><color=red><color=#12><color=#ggg><size=x><size=0><size=-1>"},
             Case{"1 < 2 <<b>a</b> <b", "1 < 2 <a! <b"},
         }) {
        std::string letters;
        for (const Letter& letter : LayOut(c.text)) letters += Describe(letter);
        EXPECT_EQ(letters, c.letters) << c.text;
    }
}

TEST_F(TextLayoutTest, HidesWhatFollowsTheCutWithoutMovingIt) {
    const std::string text = "One <b>two</b> <color=#f00>three</color> 四つ five";
    // A copy, as the layouts below replace the letters.
    auto whole = LayOut(text, {70, 100});
    EXPECT_EQ(Lines(), "One two |three |四つ |five");
    // Wherever the cut may fall outside a tag.
    for (size_t byte : {0, 2, 4, 9, 15, 27, 29, 40, 41, 44, 47, 52}) {
        std::string cut = text;
        // Later tags must not bring letters back: with the cut at 0 the red tag still follows, and
        // at 29 the next </color> closes the inserted one.
        cut.insert(byte, "<color=#00000000>");
        auto& letters = LayOut(cut, {70, 100});
        ASSERT_EQ(letters.size(), whole.size());
        size_t shown = 0;
        for (size_t i = 0; i < whole.size(); ++i) {
            EXPECT_EQ(letters[i].position, whole[i].position) << cut;
            // Counted before the comparison, so the shown letters must be an unbroken start:
            // letter 3 passes with a count of 4, but fails if one before it was hidden.
            shown += !letters[i].isHidden;
            EXPECT_EQ(letters[i].isHidden, shown <= i) << cut;
        }
        // This reuses the layout, so letters must not be read as the cut text from here on.
        layout.LayOut(text.substr(0, byte), style, {1000, 1000});
        EXPECT_EQ(shown, layout.Letters().size()) << cut;
    }
}

TEST_F(TextLayoutTest, BreaksLinesWhereReadersExpectIt) {
    struct Case {
        float width;
        const char* lines;
    };
    // Widths are multiples of 8: 64 holds eight narrow letters or four wide ones. "Leave me " has
    // nine, but the space at the end of a line may stand over the edge.
    for (Case c : {
             Case{64, "Leave me |alone, |“Joe”! |Well-|known |3.5 kg"},
             Case{64, "a 500 % |b\n|\n|c"},
             Case{40, "Extra|ordin|ary |it is"},
             Case{72, "Иди, |путник! |Ну-ка."},
             Case{64, "Voici |« le |mot » |dit ?"},
             // Between phrases.
             Case{80, "森です。|「ちょっと|待って」|サーバー"},
             // Also where words are written in kana.
             Case{64, "歩くのは|だれだね"},
             Case{144, "ひとりでに|浮いてはくれんぞ"},
             Case{96, "「満室」と|書いて"},
             Case{112, "いつ、|来るの、と|聞かれた"},
             Case{80, "時には、|\uFFFCを押す"},
             Case{80, "強い|魔法防御"},
             // No line begins with a mark, or ends with an opening bracket.
             Case{64, "他说：|“你好”然|后走了。"},
             // Between words, unless one is longer than the line.
             Case{80, "안녕하세요 |세계(한국)|입니다. |여행자여러|분들"},
             // Sprites stay with their word.
             Case{88, "Up\uFFFC\uFFFC |Down\uFFFC\uFFFC"},
             Case{1000, "Done\n|"},
         }) {
        std::string text = c.lines;
        // The expected lines are also the source, without their strokes. Erasing a single byte is
        // harmless in UTF-8, where an ASCII byte is never part of a longer character.
        std::erase(text, '|');
        LayOut(text, {c.width, 1000});
        EXPECT_EQ(Lines(), c.lines);
    }
    // Now a newline alone ends a line, though 20 pixels hold just two letters.
    style.wraps = false;
    LayOut("One two\nthree four", {20, 1000});
    EXPECT_EQ(Lines(), "One two\n|three four");
}

TEST_F(TextLayoutTest, GivesZeroWidthSpaceNoWidthAndNoBreak) {
    LayOut("abc\u200Bdef gh\u200Bi", {56, 1000});
    EXPECT_EQ(Lines(), "abc\u200Bdef |gh\u200Bi");
    // Letter 3 is the zero width space and 4 the d after it.
    EXPECT_EQ(layout.Letters()[3].position, layout.Letters()[4].position);
}

TEST_F(TextLayoutTest, DrawsEachWordInOneFont) {
    const Font& font = Font::Default();
    // One character for each letter: 'd' for the default font, otherwise the first letter of the
    // fallback's name.
    auto fonts = [&](std::string_view text) {
        std::string names;
        for (const Letter& letter : LayOut(text))
            names += letter.font == &font ? 'd' : letter.font->name[0];
        return names;
    };
    // A word goes to the fallback as a whole, with its "!", while the space after it stays in the
    // default font.
    EXPECT_EQ(fonts("Go, Łódź! Да"), "ddddUUUUUdUU");
    EXPECT_EQ(fonts("森のДом하"), "ddUUUU");
    EXPECT_EQ(fonts("狼♥"), "dd");
    // A font's fallbacks may change places; what is laid out from then on follows.
    auto& fallbacks = const_cast<Font&>(font).fallbacks;
    // Renamed, the former first fallback would answer 'O', so "UU" shows that the letters now come
    // from another one.
    fallbacks[0]->name = "Other";
    std::swap(fallbacks[0], fallbacks[1]);
    EXPECT_EQ(fonts("Да"), "UU");
}

TEST_F(TextLayoutTest, DrawsPixelFontsInWholePixels) {
    auto picture = [&](std::string_view text) {
        const PixelShape& shape = LayOut(text)[0].glyph->shape;
        std::string rows;
        // Rows count from the bottom up, so the highest comes first to make the picture read from
        // top to bottom.
        for (int y = shape.height - 1; y >= 0; --y) {
            for (int x = 0; x < shape.width; ++x) rows += shape.Has(x, y) ? '#' : '.';
            rows += "\n";
        }
        return rows;
    };
    EXPECT_EQ(picture("U"),
              "#.....#\n#.....#\n#.....#\n#.....#\n#.....#\n#.....#\n#.....#\n"
              "#.....#\n#.....#\n#.....#\n#.....#\n.#...#.\n..###..\n");
    EXPECT_EQ(picture("И"),
              "#....#\n#...##\n#...##\n#..#.#\n#..#.#\n#.#..#\n#.#..#\n##...#\n##...#\n#....#\n");
}

TEST_F(TextLayoutTest, AlignsTheText) {
    using enum HorizontalAlignment;
    using enum VerticalAlignment;
    // "HH H" fills 32 x 16 at size 16, stands 2 above the text's lower edge and is 13 high.
    struct Case {
        HorizontalAlignment horizontal;
        VerticalAlignment vertical;
        Vector2 first;
        float lastX;
    };
    // Left over are 100 - 32 = 68 across and 50 - 16 = 34 upwards. Center starts at 34, Right at
    // 68; Top stands at 34 + 2 = 36, Middle at 17 + 2 = 19. Midline puts half the letters' height
    // below the middle: 25 - 6.5 = 18.5. Flush stretches even a last line, to 100 - 8 = 92, which
    // Justified leaves as it is.
    for (Case c :
         {Case{Left, Top, {0, 36}, 24}, Case{Center, Middle, {34, 19}, 58},
          Case{Right, Bottom, {68, 2}, 92}, Case{Justified, Baseline, {0, 25}, 24},
          Case{Flush, Midline, {0, 18.5}, 92}, Case{Geometry, Capline, {33.5, 18.5}, 57.5}}) {
        style.horizontal = c.horizontal;
        style.vertical = c.vertical;
        auto& letters = LayOut("HH H", {100, 50});
        EXPECT_EQ(letters[0].position, c.first) << EnumName(c.horizontal) << EnumName(c.vertical);
        EXPECT_EQ(letters[3].position, (Vector2{c.lastX, c.first.y})) << EnumName(c.horizontal);
    }
    // Justified lines share their missing width among the spaces, or among all letters.
    style.horizontal = Justified;
    // "a b c" takes 40 of 50, so both spaces grow by 5 and c moves from 32 to 42. Three wolves
    // take 48 of 54, so their two gaps get 3 each: 16 + 3 = 19.
    EXPECT_EQ(LayOut("a b c ddddd", {50, 50})[4].position.x, 42);
    EXPECT_EQ(LayOut("狼狼狼狼", {54, 50})[1].position.x, 19);
}

TEST_F(TextLayoutTest, MeasuresTheText) {
    style.lineSpacing = 50;
    LayOut("One two \nthree", {40, 100});
    EXPECT_EQ(Lines(), "One |two \n|three");
    // The preferred width is that of "One two" unwrapped, without its last space: 7 * 8 = 56. The
    // height counts the wrapped lines: 3 * 16, and twice 8 for a spacing of 50 hundredths of the
    // size.
    EXPECT_EQ(layout.PreferredWidth(), 56);
    EXPECT_EQ(layout.PreferredHeight(), 64);
    EXPECT_EQ(layout.RenderedSize(), (Vector2{40, 64}));
    LayOut("");
    EXPECT_EQ(layout.Lines().size(), 0);
    EXPECT_EQ(layout.RenderedSize(), Vector2());
}

TEST_F(TextLayoutTest, ShrinksUntilTheTextFits) {
    style.size = 24;
    style.smallestSize = 10;
    struct Case {
        Vector2 room;
        float size;
    };
    // At 24, "Hello" is 60 wide and the lines are 24 + 48 = 72 high, which just fits; at 23 they
    // are 69 high. In a width of 40 the size falls to 16 rather than breaking "Hello". The last
    // room is too small even for size 10, where shrinking ends.
    for (Case c :
         {Case{{60, 72}, 24}, Case{{60, 69}, 23}, Case{{40, 100}, 16}, Case{{20, 10}, 10}}) {
        auto& letters = LayOut("Hello <size=48>ab", c.room);
        EXPECT_EQ(layout.Size(), c.size);
        // A size tag keeps its proportion to the style's size: 48 to 24 stays twice as large.
        EXPECT_EQ(letters.back().size, c.size * 2);
    }
}

TEST(TextGallery, KeepsEachTextInItsRoom) {
    Options options;
    options.content = tests::DataFolder() / "gallery";
    options.scene = "Texts";
    TestGame game(options);
    game.RunFrames(2);
    auto labels = Scenes::FindComponents<Label>();
    // Without this, a scene that lost its labels would pass the loop unchecked.
    EXPECT_GT(labels.size(), 10);
    for (Label* label : labels) {
        Vector2 room = label->Rectangle().Size(), size = label->Layout().RenderedSize();
        EXPECT_LE(size.x, room.x + roomTolerance) << label->text;
        EXPECT_LE(size.y, room.y + roomTolerance) << label->text;
    }
}
