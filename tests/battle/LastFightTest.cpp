// The whole last fight, as a careful player plays it, and as one who only ever attacks.

#include <gtest/gtest.h>

#include <fstream>
#include <stdexcept>

#include "Folders.h"
#include "battle/CarefulPlayer.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Time.h"

namespace {

using BattleSystem::BattleController;
using engine::PlayScript;

// play towards Switches.vyraIsFree, attack towards Switches.vyraIsFree
// They read what is written, fight, and walk up in between. Who plays with care runs away when they
// are the last one; who attacks presses the one button.
PlayScript::Progress Play(const PlayScript::Line& line) {
    std::string error;
    const Plotwright::GameVariable* variable =
        Plotwright::GameVariableReference::FromName(line[2], error).gameVariable();
    if (!variable) throw std::runtime_error("there is no variable \"" + line[2] + "\"");

    BattleController& battle = *BattleController::Instance();
    const bool isOver = variable->boolValue(), isFighting = battle.InBattleSequence();
    const bool isFree =
        !isFighting && !Plotwright::CutsceneParsingManager::Instance()->inCutscene();
    const bool isChoosing =
        isFighting && battle.allowInput && battle.phase == BattleController::Phase::Input;
    const bool onlyAttacks = line[0] == "attack";
    const bool isReading =
        !isFree && (!isChoosing || onlyAttacks) && engine::Time::FrameCount() % 2 == 0;
    engine::Input::Current().Press("Up", !isOver && isFree ? 1 : 0);
    engine::Input::Current().Press("Accept", !isOver && isReading ? 1 : 0);
    if (isOver) return PlayScript::Progress::Done;
    if (onlyAttacks) return PlayScript::Progress::Waits;
    if (isChoosing && battle.canEscape && battle.party.Members().size() == 1)
        battle.StartRoutine(battle.TryEscape());
    else if (isFighting)
        tests::CarefulPlayer::Play();
    return PlayScript::Progress::Waits;
}

// lose
PlayScript::Progress Lose(const PlayScript::Line&) {
    for (BattleSystem::Battler* member : BattleController::Instance()->party.Members()) {
        member->HP(0);
        member->Refresh();
    }
    return PlayScript::Progress::Done;
}

[[maybe_unused]] const bool added = PlayScript::AddStatement("play", Play) &&
                                    PlayScript::AddStatement("attack", Play) &&
                                    PlayScript::AddStatement("lose", Lose);

// Four of them stand on the last stairs.
void PlayOnTheTower(const std::string& name, const std::string& statements) {
    const std::string folder = testing::TempDir() + "/" + name;
    std::filesystem::remove_all(folder);
    std::filesystem::create_directory(folder);
    std::ofstream(folder + "/Script.txt") << R"(
wait until ui is MainMenuUIState
enter Map039
wait 1 second
join Rush
join Bellows
join "Old Snuff"
level 12
get 8 "Fair pie"
get 5 "Candle stub"
)" << statements << "\nexpect no errors";
    engine::Options options;
    options.content = tests::ContentFolder();
    options.saves = folder;
    options.script = folder + "/Script.txt";
    options.headless = true;
    options.frameTime = 0.25;
    options.seed = 1;
    EXPECT_EQ(engine::Game(options).Run(), 0);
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

// Whoever loses stands on the stairs, where one can rest and save.
TEST(LastFightForms, CanBeFoughtAgainWhenTheyWereLost) {
    struct Form {
        std::string state, begins, beginsAgain;
    };
    const std::string shadows = "throws your shadows", faces = "The girl from the terrace",
                      dezur = "The roof is gone";
    const Form forms[] = {
        {"set Numbers.dezurPhase 1", shadows, shadows},
        {"set Numbers.dezurPhase 2", faces, faces},
        {"set Numbers.dezurPhase 3", dezur, dezur},
        // Somebody ran from the third one, which now sends the faces of those whom it has kept.
        {"set Numbers.dezurPhase 2\nset Switches.facesAreWorn true",
         "you know every one of these faces", dezur},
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
