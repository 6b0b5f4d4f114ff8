/*
 * Compares conversions between UTF-8 and UTF-16, and the classes found for single characters, with
 * results written out by hand.
 */
#include "engine/data/Text.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Text, IsCountedInSixteenBitUnits) {
    std::string_view text = "aé漢😀b";  // 1, 2, 3, 4 and 1 bytes; 1, 1, 1, 2 and 1 units
    EXPECT_EQ(CountUnits(text), 6);
    EXPECT_EQ(ToUnits(text), u"aé漢😀b");
    EXPECT_EQ(FromUnits(u"aé漢😀b"), text);
    // The emoji takes units 3 and 4, and both lead to its first byte, 6. Unit 6 is the end, and 7,
    // past it, gives the length 11 as well.
    const size_t bytes[] = {0, 1, 3, 6, 6, 10, 11, 11};
    for (int unit = 0; unit < 8; ++unit) EXPECT_EQ(ByteOfUnit(text, unit), bytes[unit]) << unit;
}

TEST(Text, ReadsWhatIsBrokenAsTheReplacementCharacter) {
    // Split, since a b right after \xFF would be read as one more digit of the escape. The two
    // bytes of the unfinished character give one replacement, not two.
    EXPECT_EQ(ToUnits("a\xFF"
                      "b\xE6\xBC"),
              u"a\uFFFDb\uFFFD");
    // Cutting off one unit leaves the second half of a surrogate pair without its first.
    EXPECT_EQ(FromUnits(std::u16string(u"😀b").substr(1)), "\uFFFDb");
}

TEST(Text, KnowsTheClassesOfUnicode) {
    struct Case {
        char32_t character;
        const char* classes;
    };
    for (Case c : {Case{U' ', "space separator"}, Case{U'\n', "space control"},
                   Case{0x3000, "space separator"}, Case{0x200B, ""}, Case{U'я', "letter"},
                   Case{U'漢', "letter"}, Case{U'٣', "digit"}, Case{U'。', "punctuation"},
                   Case{U'<', "symbol"}, Case{0xD83D, ""}}) {
        std::string classes;
        auto note = [&](bool is, const char* name) {
            if (is) classes += (classes.empty() ? "" : " ") + std::string(name);
        };
        note(IsWhiteSpace(c.character), "space");
        note(IsControl(c.character), "control");
        note(IsSeparator(c.character), "separator");
        note(IsLetter(c.character) && IsLetterOrDigit(c.character), "letter");
        note(IsDigit(c.character) && IsLetterOrDigit(c.character), "digit");
        note(IsPunctuation(c.character), "punctuation");
        note(IsSymbol(c.character), "symbol");
        EXPECT_EQ(classes, c.classes) << std::hex << static_cast<uint32_t>(c.character);
    }
}
