/*
 * Fills a TermsDatabase from a scene written in the test and checks how terms are found by id and
 * how placeholders are filled, including terms that are missing.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "database/text/TermsDatabase.h"

using namespace Plotwright;

namespace {

struct TermsGame : TestGame {
    TermsGame() {
        Load("Terms", R"([{"GameManagementController": {}}, {"TermsDatabase": {
            "elements": {"Fire": {"id": 2, "text": ["Fire", "fire"]}},
            "basicTerms": {"MP": ["Wax", "mp"], "MP_Short": ["W", "mps"]},
            "messageTerms": {"UseItem": ["%1 uses %2!", "use"]},
            "customStrings": {"Warm": {"id": 9, "text": ["%1 is warm, %3%", "warm"]
    }
}
}
}])");
    }
    std::string Get(const TermReference& term, const TermReplacementParameters& with = {}) {
        return TermsDatabase::Instance()->GetString(term, with);
    }
    const int useItem = static_cast<int>(TermsDatabase::MessageTerm::UseItem);
};

}  // namespace

TEST(Terms, MessagesTakeNamesAndTermsInOnePass) {
    TermsGame game;
    TermReference uses(TermType::Message, game.useItem), fire(TermType::Element, 2);
    EXPECT_EQ(game.Get(uses, {TermReference("Ada"), TermReference("Potion")}), "Ada uses Potion!");
    // The name itself contains %2, and it stays as it is: inserted text isn't searched for
    // placeholders again.
    EXPECT_EQ(game.Get(uses, {TermReference("A%2a"), fire}), "A%2a uses Fire!");
    EXPECT_EQ(game.Get(uses), " uses !");
    // %3 has no parameter and becomes nothing, while the % behind it is plain text and stays.
    EXPECT_EQ(game.Get({TermType::Custom, 9}, {fire}), "Fire is warm, %");
    EXPECT_EQ(game.Get(TermReference("%1 wins"), {TermReference("Ada")}), "Ada wins");
    // Passing true asks for the short form, MP_Short.
    EXPECT_EQ(TermsDatabase::Instance()->GetBasicTermString(StatusParameter::MP, true), "W");
}

TEST(Terms, WhatIsMissingIsAnErrorOrUndefined) {
    TermsGame game;
    EXPECT_EQ(game.Get({TermType::Message, 51}), "(ERROR!)");
    // The one missing message must have logged exactly one error, not one for each step of the
    // lookup.
    EXPECT_EQ(game.log.Count(engine::LogLevel::Error, ""), 1);
    game.ExpectError("there is no term 51 in messageTerms");
    EXPECT_EQ(game.Get({TermType::Custom, 1}), "Undefined");
    EXPECT_EQ(game.Get(TermReference("")), "[NONE]");
}
