// The whole last fight, as a careful player plays it, and as one who only ever attacks.

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "battle/TowerPlay.h"
#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/BattleUIState.h"
#include "engine/ui/Label.h"

namespace {

using BattleSystem::BattleController;
using engine::PlayScript;

// lose
PlayScript::Progress Lose(const PlayScript::Line&) {
    for (BattleSystem::Battler* member : BattleController::Instance()->party.Members()) {
        member->HP(0);
        member->Refresh();
    }
    return PlayScript::Progress::Done;
}

// alone with Bellows: he keeps his place, behind an empty one
PlayScript::Progress Alone(const PlayScript::Line&) {
    auto& slots = Plotwright::ActorManager::Instance()->equippedPartyMembers;
    slots[1] = slots[3] = nullptr;
    return PlayScript::Progress::Done;
}

// feed: fights on until Dezur, who is hungry, has swallowed somebody. Nobody denies it.
PlayScript::Progress Feed(const PlayScript::Line& line) {
    BattleController& battle = *BattleController::Instance();
    if (line.secondsSoFar > 120) throw std::runtime_error("it has swallowed nobody");
    if (battle.killedByDezurBoss.empty()) {
        battle.troop.FindEnemy(battle.dezurBossMemberID)->TP(100);
        tests::CarefulPlayer::Play();
        return PlayScript::Progress::Waits;
    }
    for (const engine::Label* said :
         BattleSystem::BattleUIState::Instance()->battlePopupHandler->secondaryInfoPopupTexts)
        if (said->text.find("doesn't feel a thing") != std::string::npos)
            throw std::runtime_error(said->text);
    return PlayScript::Progress::Done;
}

[[maybe_unused]] const bool added = PlayScript::AddStatement("lose", Lose) &&
                                    PlayScript::AddStatement("alone", Alone) &&
                                    PlayScript::AddStatement("feed", Feed);

void PlayOnTheTower(const std::string& name, const std::string& statements) {
    const std::string party = "level 12\nget 8 \"Fair pie\"\nget 5 \"Candle stub\"\n";
    EXPECT_EQ(tests::PlayOnTheTower(testing::TempDir() + "/" + name, party + statements), 0);
}

class LastFight : public testing::TestWithParam<std::string> {};

}  // namespace

// Whoever goes on gets there, however hard it is.
TEST_P(LastFight, EndsInWhite) {
    PlayOnTheTower(GetParam(), "set " + GetParam() + R"( true
play towards Switches.vyraIsFree
wait 2 seconds
expect scene is Map039)");
}
// Without one of the first two it is the usual difficulty.
INSTANTIATE_TEST_SUITE_P(Difficulties, LastFight,
                         testing::Values("Switches.isPainless", "Switches.isPain",
                                         "Switches.dezurIsNew"));

// Each form tires of winning.
TEST(LastFightInAHurry, EndsInWhiteForWhoOnlyAttacks) {
    PlayOnTheTower("InAHurry", R"(set Switches.isPainless true
level 10
attack towards Switches.vyraIsFree)");
}

TEST(LastFightForms, SwallowWhoeverIsThereBesidesTheLeader) {
    PlayOnTheTower("Hungry", R"(set Switches.dezurIsNew false
set Numbers.dezurPhase 3
alone with Bellows
hold Up
press Accept until battle is Input
release Up
feed)");
}

// Where the next blows go is nobody's choice.
TEST(Shadows, LoseTheirMirrorWhenAnotherOneFalls) {
    using namespace tests;
    GameWithManagers game;
    Hands hands(0);
    const int mirrored = FindRecordId(Plotwright::Table::States, "Mirrored");
    BattleController& battle = *BattleController::Instance();
    ManyFights::Rest({"The shadows", {"Ember", "Rush", "Old Snuff", "Bellows"}, 12});
    battle.StartBattle(Plotwright::TroopsDatabase::Instance()->GetElement(
                           FindRecordId(Plotwright::Table::Troops, "The shadows")),
                       false, true);
    while (battle.phase != BattleController::Phase::Input) ManyFights::NextFrame();
    battle.troop.FindEnemy(2)->AddState(mirrored);
    battle.troop.FindEnemy(0)->HP(0);
    CarefulPlayer::Play();
    for (int frame = 0; frame < 60 && battle.m_turnCount == 0; ++frame) ManyFights::NextFrame();
    EXPECT_FALSE(battle.troop.FindEnemy(2)->HasState(mirrored));
}

// Whoever loses stands on the stairs, where one can rest and save.
TEST(LastFightForms, CanBeFoughtAgainWhenTheyWereLost) {
    struct Form {
        std::string state, begins, beginsAgain;
    };
    const std::string shadows = "throws your shadows", faces = "They were friendlier on the road",
                      asleep = "It is asleep", awake = "It is awake";
    const Form forms[] = {
        {"set Numbers.dezurPhase 1", shadows, shadows},
        {"set Numbers.dezurPhase 2", faces, faces},
        {"set Numbers.dezurPhase 3", asleep, asleep},
        {"set Numbers.dezurPhase 3\nset Numbers.dezurStamina 75", asleep, awake},
        // Somebody ran from the third one, which now sends the faces of those whom it has kept.
        {"set Numbers.dezurPhase 2\nset Switches.facesAreWorn true", "On every thread hangs a face",
         asleep},
    };
    const std::string fight = "hold Up\npress Accept until battle is Input\nrelease Up\n";
    for (const Form& form : forms) {
        SCOPED_TRACE(form.state);
        PlayOnTheTower("Form" + std::to_string(&form - forms),
                       "set Switches.dezurIsNew false\n" + form.state + "\n" + fight +
                           "expect log \"" + form.begins +
                           "\"\nlose\npress Accept until battle is none\nwait 1 second\n"
                           "press Accept until cutscene is false\nwait 1 second\n"
                           "expect battle is none\nexpect cell is 8,10\n" +
                           fight + "expect log \"" + form.beginsAgain + "\"");
    }
}
