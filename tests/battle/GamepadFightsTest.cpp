// The real screens, with a gamepad in hand: every troop to a victory, an escape and a defeat.

#include <gtest/gtest.h>

#include "../overworld/MapGame.h"
#include "battle/BattleController.h"
#include "battle/ManyFights.h"
#include "battle/screen/BattleUIState.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"

using namespace BattleSystem;
using Result = BattleController::BattleResult;

namespace {

engine::Options Faster() {
    engine::Options options;
    options.frameTime = 0.1;
    return options;
}

struct GamepadFights : testing::TestWithParam<tests::Meeting> {
    // Declared before battle, since members are initialised in this order and the controller's
    // instance is asked for once the game exists.
    MapGame game{Faster()};
    BattleController& battle = *BattleController::Instance();

    void SetUp() override {
        game.Draw(101, {"@........."});
        Plotwright::SavegameDataManager::Instance()->PrepareNewGame();
        game.Enter(101);
        game.RunSeconds(1);
        Plotwright::RPGUserSettingsDataManager::Instance()
            ->rpgUserSettingsData()
            .showBattleAnimations = false;
    }

    // One frame held and one released, so that the next press counts as a new one.
    void Press(const char* control) {
        engine::Input::Current().Press(control);
        game.RunFrames(1);
        engine::Input::Current().Press(control, 0);
        game.RunFrames(1);
    }

    // Presses on until the battle is over and the map is back. One side can't stand a blow, the
    // other one can stand them all.
    Result Play(Result wanted) {
        Plotwright::ActorManager::Instance()->equippedPartyMembers[0]->SetLevel(
            wanted == Result::Lost ? 1 : 30, false, true);
        const int troop = FindRecordId(Plotwright::Table::Troops, GetParam().troop);
        battle.StartBattle(Plotwright::TroopsDatabase::Instance()->GetElement(troop), true, true);
        // Ends when another battle could start, which means that the last one is over altogether.
        // The limit keeps a stuck screen from running for ever.
        for (int press = 0; press < 1000 && !battle.CanStartBattle(); ++press) {
            // Done again before each press, as blows change the HP in between. For an escape
            // neither side is weak, so that nobody wins or loses first.
            Weaken(wanted == Result::Lost, battle.party.Members());
            Weaken(wanted == Result::Won, battle.troop.Members());
            // South confirms whatever is selected. To escape, the selection must first leave the
            // button for fighting.
            Press(wanted == Result::Escaped && IsOnFight() ? "<Gamepad>/dpad/down"
                                                           : "<Gamepad>/buttonSouth");
        }
        return battle.LastBattleResult();
    }
    static void Weaken(bool isWeak, const std::vector<Battler*>& side) {
        // The fallen are left alone, else nobody would ever be defeated.
        for (Battler* member : side)
            if (member->hp > 0) member->hp = isWeak ? 1 : 1'000'000;
    }
    static bool IsOnFight() {
        return engine::EventSystem::Current()->Selected() ==
               BattleUIState::Instance()->fightButton->Owner();
    }
};

std::string Name(const testing::TestParamInfo<tests::Meeting>& meeting) {
    std::string name = meeting.param.troop;
    // GoogleTest takes only letters, digits and underscores in these names, so spaces and
    // punctuation go.
    std::erase_if(name, [](char letter) { return !std::isalnum(letter); });
    return name;
}

}  // namespace

TEST_P(GamepadFights, EndAsThePlayerWantsThem) {
    EXPECT_EQ(Play(Result::Won), Result::Won);
    const Plotwright::TroopData& troop = *battle.curTroopData;
    // Fleeing is ruled out only where a troop has its own ratio and its maximum is 0; no escape is
    // tried there.
    const bool canBeLeft = !troop.overrideEscapeRatio || troop.escapeRatioOverrideMax > 0;
    EXPECT_TRUE(!canBeLeft || Play(Result::Escaped) == Result::Escaped);
    // All three battles run in the same game, one after the other, so each of them must also leave
    // the map ready for the next.
    EXPECT_EQ(Play(Result::Lost), Result::Lost);
}

INSTANTIATE_TEST_SUITE_P(Story, GamepadFights, testing::ValuesIn(tests::meetings), Name);
