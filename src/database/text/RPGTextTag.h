#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"

namespace Plotwright {

// A code in a message: two backslashes and a sign, some with a number behind it. Most become text
// or a tag for the typer; the others are left to the message window.
//
//     \\V[5]  the integer variable 5        \\.  a quarter of a second's rest
//     \\N[1]  the name of actor 1           \\|  a second's
//     \\P[0]  who is in battle slot 0       \\!  waits for the player
//     \\G     the currency                  \\>  the rest at once, up to \\<
//     \\{ \\} larger and smaller letters    \\^  at the end: goes on without the player
//
// Write the letters as capitals: \n means a line break wherever texts are written.
struct RPGTextTag {
    enum class TagType {
        Variable,
        ActorName,
        PartyMemberName,
        Currency,
        TextColor,
        Icon,
        IncreaseTextSize,
        DecreaseTextSize,
        OpenGoldWindow,
        WaitQuarterSecond,
        WaitOneSecond,
        WaitForButtonInput,
        DisplayRemaining,
        CancelDisplayRemaining,
        NoInputWait
    };
    MEMBER_ENUM_NAMES(TagType, Variable, ActorName, PartyMemberName, Currency, TextColor, Icon,
                      IncreaseTextSize, DecreaseTextSize, OpenGoldWindow, WaitQuarterSecond,
                      WaitOneSecond, WaitForButtonInput, DisplayRemaining, CancelDisplayRemaining,
                      NoInputWait)
    TagType tagType;
    int parameter = 0;
    int charIndex = 0;  // the character of the final text that it stood before

    std::string ToString() const;
};

struct RPGTextTagParser {
    // The text without its codes, and those that aren't text. What a code brings in, such as a name
    // that the player made up, is never read for codes or tags itself.
    static std::string ParseRPGTextTags(std::string_view inputString,
                                        std::vector<RPGTextTag>& actionTags);
    static std::string GetTagInsertionString(RPGTextTag::TagType tagType, int tagParameter);
};

}  // namespace Plotwright
