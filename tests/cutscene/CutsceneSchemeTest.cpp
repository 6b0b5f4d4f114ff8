/*
 * Checks how a scheme picks an entry for a run, how it fills up its list of pages, and who owns
 * its commands. The entry test reads its scheme from JSON through a parser's object, because entry
 * values may contain variables that are computed at lookup. The other two build a scheme by hand
 * and look at it directly.
 */
#include "cutscene/commands/CutsceneScheme.h"

#include <gtest/gtest.h>

#include "CutsceneGame.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/commands/EntryCommand.h"
#include "engine/kernel/SceneObject.h"

using namespace Plotwright;

TEST(CutsceneScheme, ChoosesTheEntryThatTheRunAsksFor) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"({"Main": [
        {"EntryCommand": {"commandEnabled": false, "pageEntryParams": "Night"}},
        {"EntryCommand": {"pageEntryParams": "Night"}},
        {"EntryCommand": {"pageEntryParams": "[Global.gold] / 2"}},
        {"EntryCommand": {"pageEntryParams": {"pageEntryType": "Number", "numExpression": "[Global.gold] / 2"}}},
        "EntryCommand",
        {"EntryCommand": {"page": 0, "pageEntryParams": {"pageEntryType": "Default", "stringExpression": "second"}}}
    ], "Other": [{"EntryCommand": {"pageEntryParams": "Noon"}}]})");
    for (int i = 0; i < 4; ++i) game.ExpectError("has identical entry data");
    const CutsceneScheme& scheme = *parser.Owner()->GetComponent<CutsceneGraph>()->cutsceneScheme;
    // Puts the value into both the string and the number field, so that the type alone decides
    // which one is compared. Returns the entry's index, or -1 if no entry fits.
    auto entryFor = [&](PageEntryType type, ExpressionData value, bool disallowDefault = false) {
        CutsceneParams params = game.PageOf(parser);
        params.disallowDefaultEntry = disallowDefault;
        params.pageEntryParams = {type, value, value};
        return scheme.IndexOf(scheme.GetEntryCommand({&parser, params}));
    };
    auto text = ExpressionData::ConstantStringExpression;
    auto number = ExpressionData::ConstantNumExpression;
    // Index 0 has the same text but is disabled, so it is passed over.
    EXPECT_EQ(entryFor(PageEntryType::String, text("Night")), 1);
    // gold is 10, so "[Global.gold] / 2" gives 5. Index 2 holds the same formula as plain entry
    // text and doesn't match a number.
    EXPECT_EQ(entryFor(PageEntryType::Number, number(5)), 3);
    EXPECT_EQ(entryFor(PageEntryType::Default, text("")), 4);     // the first
    // "Noon" exists only on the other page, which isn't searched. The run falls back to a default
    // entry, here the last one, whereas asking for the default directly gives the first.
    EXPECT_EQ(entryFor(PageEntryType::String, text("Noon")), 5);  // the last
    EXPECT_EQ(entryFor(PageEntryType::String, text("Noon"), true), -1);
    // The formula is computed anew at each lookup: with gold at 8 the same entry now answers to 4.
    game["gold"].SetNumValue(8, true);
    EXPECT_EQ(entryFor(PageEntryType::Number, number(4)), 3);
}

TEST(CutsceneScheme, MakesThePagesThatAreMissingBefore) {
    TestGame game;
    auto* scheme = new CutsceneScheme;
    EXPECT_EQ(scheme->GetPageNames(), std::vector<std::string>{"Main"});
    scheme->SetPageInfo(3, {" ", 1, ""});
    // Pages 1 and 2 were made to fill the gap and show their index as their name. Page 3 has a
    // blank name, so it shows its index too, and its 1 becomes an indent of four spaces.
    EXPECT_EQ(scheme->GetPageNames(), (std::vector<std::string>{"Main", "1", "2", "    3"}));
    EXPECT_EQ(scheme->AddPageInfo({"Last", 0, ""}), 4);
}

TEST(CutsceneScheme, OwnsItsCommands) {
    TestGame game;
    auto* scheme = new CutsceneScheme;
    engine::Ref<Command> first = new EntryCommand, second = new EntryCommand,
                         outside = new EntryCommand;
    scheme->AddRange({first, second});
    first->nextCommand = second;
    second->nextCommand = outside;
    const auto& copies = scheme->Clone()->Commands();
    // Links between copied commands lead to the copies, while a link to a command outside the
    // scheme stays as it is.
    EXPECT_EQ(copies[0]->nextCommand, copies[1]);
    EXPECT_EQ(copies[1]->nextCommand, outside);

    // Index 1 is the last, so two commands from there reach past the end. The throw comes before
    // anything is removed, as the steps below still find both commands.
    EXPECT_THROW(scheme->RemoveRange(1, 2, true), std::out_of_range);
    // With false the command leaves the list but isn't destroyed. It survives the scheme and is
    // the caller's to destroy, while "second" goes down with its owner.
    scheme->RemoveAt(0, false);
    engine::DestroyAtOnce(scheme);
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);
    engine::DestroyAtOnce(first);
    engine::DestroyAtOnce(outside);
}
