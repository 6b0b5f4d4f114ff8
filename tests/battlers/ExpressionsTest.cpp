/*
 * Evaluates expression texts against a party of actors 2 and 1 and checks numbers, truth values
 * and the message for a misspelt name. Both lambdas parse, evaluate and require an empty error, so
 * a failed parse isn't mistaken for a result of 0 or false.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"
#include "cutscene/variables/ConditionalData.h"

using namespace tests;

TEST(PartyExpressions, NameWhatTheyAskFor) {
    Rulebook game;
    game.BeginWith({2, 1});
    game.Actor(1).AddState(2);
    InventoryManager::Instance()->TryAddOrSubtractItemCountInInventory(1, 7);
    auto number = [](const std::string& text) {
        std::string error;
        float value = ExpressionData::FromText(text, error).EvaluateNum({});
        EXPECT_EQ(error, "") << text;
        return value;
    };
    // Seven of item 1 were added above, so this is 7 * 2 = 14.
    EXPECT_EQ(number("[ItemQuantityInInventory(Tallow bread)] * 2"), 14);
    EXPECT_EQ(number("[ActorParameter(Ember, Status, HP)]"), 100);
    EXPECT_EQ(number("[ActorParameter(Ember, Battle, ATK)]"), 10);
    // Actor 2 leads a party of two, so the sum is 2 + 2 = 4.
    EXPECT_EQ(number("[EquippedPartyMemberActorId(0)] + [PartyMembersCount()]"), 4);

    auto truth = [](const std::string& text) {
        std::string error;
        bool value = ExpressionData::FromText(text, error).EvaluateBool({});
        EXPECT_EQ(error, "") << text;
        return value;
    };
    EXPECT_TRUE(truth("[ActorIsInParty(Ember)]"));
    EXPECT_FALSE(truth("[ActorIsInParty(Old Snuff)]"));
    EXPECT_TRUE(truth("[ActorHasState(Ember, Poisoned)]"));
    EXPECT_TRUE(truth("[ItemInInventory(Tallow bread)]"));

    std::string error;
    ExpressionData::FromText("[ActorIsInParty(Embre)]", error);
    EXPECT_NE(error.find("there is no actor \"Embre\""), error.npos) << error;
}
