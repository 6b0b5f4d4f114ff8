// Fights on their screen, played by keys.

#include <gtest/gtest.h>

#include "SoundFileOf.h"
#include "battle/TimedHitsHandler.h"
#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/BattleResultsDisplay.h"
#include "battle/screen/BattleTextPopup.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/ComboUI.h"
#include "battle/screen/TroopBGMode.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/Rulebook.h"
#include "core/ui_states/UIStateController.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "ui/CanvasGroupFader.h"
#include "ui/slots/SlotUIElement.h"

using namespace tests;
using namespace BattleSystem;
using State = BattleUIState::State;

namespace {

// Sets up two enemies against the given party on the battle screen. The three references at the
// end are bound after Rulebook's constructor and before this one's body, so the instances have to
// exist by then. Start looks troop 1 up anew, which lets a test redefine the troop, its skills or
// its files between the constructor and Start.
struct ScreenFight : Rulebook {
    explicit ScreenFight(const std::vector<int>& party = {1, 2, 3, 4}) {
        Define<ItemsDatabase>(1, R"({"itemName": ["Stub"]})");
        // With 1000 MHP against skill 1, which deals 1 damage, both enemies stand for as long as a
        // test needs turns. Together they are worth 120 + 80 = 200 experience, 7 + 8 = 15 gold and
        // item 1 twice, on which the test of the results relies.
        Define<EnemiesDatabase>(1,
                                R"({"enemyName": ["Moth"], "battleStats": {"MHP": 1000, "AGI": 5},
            "expReward": 120, "goldReward": 7, "dropItems": [["Item", 1, 1]]})");
        Define<EnemiesDatabase>(2,
                                R"({"enemyName": ["Drip"], "battleStats": {"MHP": 1000, "AGI": 5},
            "expReward": 80, "goldReward": 8, "dropItems": [["Item", 1, 1]]})");
        Define<SkillsDatabase>(1, R"({"scope": "OneEnemy", "damageData":
            {"damageType": "HPDamage", "expression": "1"}})");
        WriteContent("battleEvents/Test.json", R"({"class": "CutsceneScheme", "Main": []})");
        Define<TroopsDatabase>(1,
                               R"({"troopName": "Test", "members": [[1, 100, 300], [2, 300, 300]],
            "battleEventAddress": "battleEvents/Test.json"})");
        BeginWith(party);
        BattleStage::SetCurrent(&screen);
    }

    void Start() { battle.StartBattle(TroopsDatabase::Instance()->GetElement(1), true, true); }
    // Goes on until it is so. False after twenty seconds.
    template <class Condition>
    bool RunUntil(const Condition& holds) {
        // 1200 frames at 60 a second are the twenty seconds. The condition is asked before each
        // frame and once more at the end, so one that holds already lets no frame pass, and one
        // that presses keys itself adds its own frames to the limit.
        for (int frame = 0; frame < 1200 && !holds(); ++frame) RunFrames(1);
        return holds();
    }
    // The state alone isn't enough: the screen can be in LeftOptionSelect while its panels are
    // still transparent and allowInput is false. Whoever wants to press keys next needs both.
    bool RunUntil(State state) {
        return RunUntil([&] { return screen.state() == state && battle.allowInput; });
    }
    // Holds the key for one frame, lets go and gives the screen time to react: 13 frames in all by
    // default, two with frames = 1.
    void Press(const char* action, int frames = 12) {
        engine::Input::Current().Press(action);
        RunFrames(1);
        engine::Input::Current().Release(action);
        RunFrames(frames);
    }

    BattleController& battle = *BattleController::Instance();
    BattleUIState& screen = *BattleUIState::Instance();
    BattleResultsDisplay& results = *BattleResultsDisplay::Instance();
};

}  // namespace

TEST(BattleScreen, TakesTenPressesForFourAttacks) {
    ScreenFight fight;
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    // One press for the left options and two for each of the four members, command and target,
    // make 9. The tenth confirms and starts the turn.
    for (int press = 0; press < 9; ++press) fight.Press("Accept");
    EXPECT_EQ(fight.screen.state(), State::ExecuteConfirm);
    fight.Press("Accept", 1);
    EXPECT_TRUE(fight.battle.InTurn());
}

// Every press comes as early as it can.
TEST(BattleScreen, OpensItsPanelsAgainHoweverQuickThePlayerIs) {
    ScreenFight fight({1});
    fight.Define<StatesDatabase>(7, R"({"restriction": "CannotMove"})");
    fight.Actor(1).AddState(7);
    fight.Start();
    // Press takes two frames here instead of 13. The turn count is 0 at the first choice and has
    // to equal the loop's turn whenever the choice opens again, so a turn that is skipped or run
    // twice would show.
    for (int turn = 0; turn < 10; ++turn) {
        ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect)) << turn;
        EXPECT_EQ(fight.battle.m_turnCount, turn);
        while (!fight.battle.InTurn()) fight.Press("Accept", 1);
    }
}

TEST(BattleScreen, LeadsBackAndAside) {
    ScreenFight fight;
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    // A reference, so that slot follows the controller with each press. The first Right moves from
    // the left options to member 0, the next one on to member 1.
    const int& slot = fight.battle.curChoosingActorSlotIndex;
    fight.Press("Right");
    EXPECT_EQ(slot, 0);
    fight.Press("Right");
    EXPECT_EQ(slot, 1);
    fight.Press("Accept");
    EXPECT_EQ(fight.screen.state(), State::ScopeSelect);
    fight.Press("Back");
    EXPECT_EQ(fight.screen.state(), State::RightOptionSelect);
    fight.Press("Left");
    EXPECT_EQ(slot, 0);
    fight.Press("Back");
    EXPECT_EQ(fight.screen.state(), State::LeftOptionSelect);
    // Nothing lies before the left options, so a further Back stays there.
    fight.Press("Back");
    EXPECT_EQ(fight.screen.state(), State::LeftOptionSelect);
}

// Whoever points can change his mind while he aims.
TEST(BattleScreen, UsesTheSkillThatWasTappedLastIfItCanBePaid) {
    ScreenFight fight;
    ClassesDatabase::Instance()->GetElement(1)->traitData.push_back(
        {TraitData::TraitType::AddSkillType, 1});
    // Skill 7 costs 99 MP, more than the members can pay, and is there to be refused. Both members
    // need the skills unlocked, since each of them chooses once below.
    for (const auto& [id, cost] : {std::pair{5, "1"}, {6, "2"}, {7, "99"}}) {
        fight.Define<SkillsDatabase>(
            id, R"({"scope": "OneEnemy", "skillType": 1, "mpCost": )" + std::string(cost) + "}");
        for (int actor : {1, 2}) fight.Actor(actor).SetSkillUnlocked(id, true);
    }
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    fight.Press("Accept");
    const struct {
        size_t tapped;
        int used;
    } members[] = {{1, 6}, {2, 5}};
    // Down and the first Accept open the skill list, the second Accept takes skill 5 and asks for
    // a target. A tap on entry 1 then swaps it for skill 6, while a tap on entry 2, skill 7, can't
    // be paid and leaves skill 5. The last Accept confirms the target and leads on to the next
    // member.
    for (size_t slot = 0; slot < std::size(members); ++slot) {
        for (const char* press : {"Down", "Accept", "Accept"}) fight.Press(press);
        ASSERT_EQ(fight.screen.state(), State::ScopeSelect);
        fight.screen.inventorySlotsMenu->slotElements[members[slot].tapped]->OnSubmit();
        fight.RunFrames(12);
        fight.Press("Accept");
        EXPECT_EQ(fight.battle.chosenBattleCommands[slot].skillIndex, members[slot].used);
    }
}

TEST(BattleScreen, DrawsWhoStandsFartherDownInFront) {
    ScreenFight fight;
    // posY grows downwards, so 350 puts member 0 in front of member 1 at 300. A higher sibling
    // index is drawn later. If the order of the list were kept, member 0 would have the lower
    // index and the comparison would fail.
    TroopsDatabase::Instance()->GetElement(1)->members[0].posY = 350;
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    EXPECT_GT(fight.screen.troopDisplayElements[0]->Owner()->SiblingIndex(),
              fight.screen.troopDisplayElements[1]->Owner()->SiblingIndex());
}

// Such as the fanfare of the last one, which would hold back the music.
TEST(BattleScreen, EndsTheJingleDuringWhichItOpens) {
    ScreenFight fight;
    // These are 44100 * 20 samples, twenty seconds at 44100 a second, so that the jingle doesn't
    // end by itself before the first choice opens.
    fight.WriteContent("Long.wav", SoundFileOf(44100 * 20, Constant(0.1f)));
    RPGAudioPool& pool = *RPGAudioPool::Instance();
    pool.Play(engine::Asset::Load<engine::SoundClip>("Long.wav"), RPGSoundType::ME);
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    EXPECT_FALSE(pool.playingME());
}

TEST(BattleScreen, ShowsWhatAMissedBlowDoesBeforeItsRingHasFaded) {
    ScreenFight fight({1});
    fight.Define<SkillsDatabase>(1, R"({"scope": "OneEnemy", "animation": "CountedCut",
        "usesTimedHits": true, "timedHitConfig": {"hitFrameTiming": 40},
        "damageData": {"damageType": "HPDamage", "expression": "1"}})");
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    while (!fight.battle.InTurn()) fight.Press("Accept");
    const TimedHitsHandler& hits = *TimedHitsHandler::Instance();
    // No key is pressed from here on, so the timed hit ends as a Miss. The handler has to be awake
    // before LastHitResult is read, as the value could otherwise stem from earlier.
    ASSERT_TRUE(fight.RunUntil([&] { return !hits.IsDormant(); }));
    ASSERT_TRUE(fight.RunUntil([&] { return hits.LastHitResult == HitResult::Miss; }));
    // The damage has to land within these 12 frames while the handler isn't resolved yet, so the
    // blow must not wait for the handler to finish.
    fight.RunFrames(12);
    EXPECT_LT(fight.battle.troop.FindEnemy(0)->hp, 1000);
    EXPECT_FALSE(hits.IsResolved());
}

// As when an event of the battle leads to the title.
TEST(BattleScreen, EndsTheBattleWhenItIsLeft) {
    ScreenFight fight;
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    // Takes the screen away with nothing to follow it (nullptr), first during the choice and later
    // in the results. Both times the battle has to wind itself up until CanStartBattle holds, or
    // else the next Start would be refused.
    UIStateController::Instance()->SetUIState(nullptr, false, true);
    ASSERT_TRUE(fight.RunUntil([&] { return fight.battle.CanStartBattle(); }));
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    fight.battle.KillAllEnemies();
    ASSERT_TRUE(fight.RunUntil(State::BattleResults));
    UIStateController::Instance()->SetUIState(nullptr, false, true);
    EXPECT_TRUE(fight.RunUntil([&] { return fight.battle.CanStartBattle(); }));
}

// As when a battle begins on the cell of a door.
TEST(BattleScreen, OpensNoFurtherOnceItIsLeft) {
    ScreenFight fight;
    // Leaves the battle 1, 14, 27 and so on frames after its start, so that the opening is
    // interrupted at ever later points. The loop ends with the first battle that allows input
    // before it is left, and that one has to open as usual.
    for (int frames = 1;; frames += 13) {
        fight.Start();
        fight.RunFrames(frames);
        if (fight.battle.allowInput) break;
        UIStateController::Instance()->SetUIState(nullptr, false, true);
        // Long enough for a leftover step of the opening to bring the panels back if it went on
        // after the battle was left.
        fight.RunSeconds(3);
        ASSERT_TRUE(fight.battle.CanStartBattle()) << frames;
        EXPECT_FALSE(fight.screen.canvasGroupFader_main->isVisible) << frames;
    }
    EXPECT_TRUE(fight.RunUntil(State::LeftOptionSelect));
}

// Whenever an event raises it: with its fall, while it crumbles, or when nothing is left of it.
TEST(BattleScreen, ShowsWhoWasRaisedAgain) {
    for (double seconds : {0.0, 0.3, 1.5, 4.0}) {
        ScreenFight fight;
        fight.Start();
        ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
        Enemy& moth = *fight.battle.FindEnemyWithMemberIndex(0);
        // The second enemy still stands, so the battle goes on while this one lies at 0 HP.
        moth.HP(0);
        fight.RunSeconds(seconds);
        moth.RecoverAll();
        // Lets the rest of the fall run out before the picture is checked. It must neither switch
        // the picture off nor leave its scale changed after the recovery.
        fight.RunSeconds(4);
        const engine::Image& picture = *fight.screen.troopDisplayElements[0]->battlerImage();
        EXPECT_TRUE(picture.IsEnabled()) << seconds;
        EXPECT_EQ(picture.Owner()->local.scale.x, 1) << seconds;
        while (!fight.battle.InTurn()) fight.Press("Accept");
        // A whole turn shows that the raised enemy can be hit again and not just seen: its HP has
        // to drop below the maximum that RecoverAll gave it.
        EXPECT_TRUE(fight.RunUntil(State::LeftOptionSelect)) << seconds;
        EXPECT_LT(moth.hp, moth.mhp()) << seconds;
    }
}

// Outside of it, a savegame may have somebody who lies there already.
TEST(BattleScreen, LetsOnlyThoseWhoFightFallWithASound) {
    ScreenFight fight({1, 2});
    auto sounds = [] {
        return RPGAudioPool::Instance()
            ->GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType::SE)
            .size();
    };
    // Before Start, a fall to 0 must make no sound. HP 50 gets the member up again, so that there
    // is a fall left to hear during the battle.
    fight.Actor(2).HP(0);
    EXPECT_EQ(sounds(), 0u);
    fight.Actor(2).HP(50);
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    // Waits until the sounds of the opening are over. The count has to be 0 here, or the 1 below
    // would prove nothing.
    fight.RunSeconds(3);
    ASSERT_EQ(sounds(), 0u);
    fight.Actor(2).HP(0);
    EXPECT_EQ(sounds(), 1u);
}

// However much else the end of a turn has told.
TEST(BattleScreen, LeavesTimeToReadWhatABattleEventSays) {
    ScreenFight fight;
    // State 7 lasts one turn and reports its removal at TurnEnd. Four enemies carry it, so four
    // such messages come up in the same phase in which the event adds state 8 with a message of
    // its own.
    fight.Define<StatesDatabase>(7, R"({"icon": "art/icons/states/Haste.png",
        "autoRemovalTiming": "TurnEnd", "minTurnDuration": 1, "maxTurnDuration": 1,
        "stateRemovedMessage": ["%1 has landed.", "state.lightFooted.removed"]})");
    fight.Define<StatesDatabase>(8, R"({"icon": "art/icons/states/Mirror.png",
        "enemyEnteredStateMessage":
            ["%1 shines like a mirror. Better hit somebody else.", "state.mirrored.enemy"]})");
    fight.WriteContent("battleEvents/Test.json", R"({"class": "CutsceneScheme", "Main": [
        {"ChangeEnemyState": {"enemyIndex": 0, "operationIsAdd": true, "state": 8}}]})");
    fight.Define<TroopsDatabase>(1, R"({"troopName": "Test",
        "members": [[1, 100, 300], [1, 200, 300], [2, 300, 300], [2, 400, 300]],
        "battleEventAddress": "battleEvents/Test.json",
        "battleEventPageData": [{"turns": [1, 0], "atEndOfTurn": true}]})");
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    for (Battler* foe : fight.battle.troop.Members()) foe->AddState(7);
    while (!fight.battle.InTurn()) fight.Press("Accept");
    // Searches for a part of the text, since a name takes the place of %1. Lines whose object is
    // inactive don't count, as a label that is switched off can still hold its text.
    auto canBeRead = [&](const std::string& words) {
        return std::ranges::any_of(fight.screen.battlePopupHandler->secondaryInfoPopupTexts,
                                   [&](const engine::Label* line) {
                                       return line->Owner()->IsActive() &&
                                              line->text.find(words) != std::string::npos;
                                   });
    };
    ASSERT_TRUE(fight.RunUntil([&] { return canBeRead("mirror"); }));
    EXPECT_TRUE(canBeRead("has landed"));
    // The event's message has to stay for 2.5 seconds more, and the battle has to remain in
    // TurnEnd for as long, so that the next choice doesn't cut the reading short.
    fight.RunSeconds(2.5);
    EXPECT_TRUE(canBeRead("mirror"));
    EXPECT_EQ(fight.battle.phase, BattleController::Phase::TurnEnd);
    EXPECT_TRUE(fight.RunUntil(State::LeftOptionSelect));
}

TEST(BattleScreen, ShowsItsPanelsBehindTheFirstWords) {
    // However the battle before has ended.
    const std::pair<const char*, std::function<void(ScreenFight&)>> endings[] = {
        {"won", [](ScreenFight& fight) { fight.battle.KillAllEnemies(); }},
        {"left as its panels fold up",
         [](ScreenFight& fight) {
             fight.battle.KillAllEnemies();
             // ASSERT_TRUE returns from this lambda, not from the test. The state is compared by
             // hand because RunUntil(State) would also wait for allowInput, and here the battle is
             // to be left without that wait.
             ASSERT_TRUE(
                 fight.RunUntil([&] { return fight.screen.state() == State::BattleResults; }));
             UIStateController::Instance()->SetUIState(nullptr, false, true);
         }},
        {"left while somebody acts",
         [](ScreenFight& fight) {
             while (!fight.battle.InTurn()) fight.Press("Accept");
             UIStateController::Instance()->SetUIState(nullptr, false, true);
         }},
    };
    // Two events times three endings make six rounds, each on a ScreenFight of its own. The text
    // can be closed with a key, whereas Wait ends by itself.
    for (const char* event : {R"({"ShowText": ["Attack", "skill.attack"]})", R"({"Wait": 0.1})"})
        for (const auto& [ending, end] : endings) {
            SCOPED_TRACE(std::string(event) + ", " + ending);
            ScreenFight fight({1});
            fight.WriteContent(
                "battleEvents/Test.json",
                R"({"class": "CutsceneScheme", "Main": [)" + std::string(event) + "]}");
            fight.Define<TroopsDatabase>(1, R"({"troopName": "Test", "members": [[1, 100, 300]],
                "battleEventAddress": "battleEvents/Test.json",
                "battleEventPageData": [{"turns": [0, 0]}]})");
            auto opacity = [&] {
                return engine::CanvasGroup::At(*fight.screen.fightButton->Owner()).alpha;
            };
            // The first battle opens the panels of a new screen, the second one those that the
            // ending has left behind.
            for (bool isFirst : {true, false}) {
                fight.Start();
                ASSERT_TRUE(fight.RunUntil(
                    [&] { return fight.screen.state() == State::LeftOptionSelect; }));
                // LeftOptionSelect is reached while the event of turn 0 still runs, and until then
                // the buttons have to be fully transparent. The presses below close the text, and
                // 0.3 seconds after input is allowed the panels have to be fully opaque.
                EXPECT_EQ(opacity(), 0);
                while (!fight.battle.allowInput) fight.Press("Accept", 1);
                fight.RunSeconds(0.3);
                EXPECT_EQ(opacity(), 1);
                EXPECT_FALSE(fight.screen.characterStatusPanelElements.front()
                                 ->menuButtonElement->inActiveAnimationHold);
                // Brings the first battle to its end. The loop below then presses through whatever
                // is still open, such as the results, until the screen is closed and the second
                // Start can follow.
                if (isFirst) end(fight);
                while (isFirst && !fight.screen.IsClosed()) fight.Press("Accept");
            }
        }
}

// Of all troops: their feet stand above whatever is at the screen's foot.
TEST(BattleScreen, ShowsWholeWhomThePlayerAimsAt) {
    ScreenFight fight;
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    fight.Press("Accept");
    fight.Press("Accept");
    ASSERT_EQ(fight.screen.state(), State::ScopeSelect);
    const auto& view = engine::RectTransform::Of(*fight.screen.troopDisplayUI);
    const engine::SceneObject* panels = fight.screen.canvasGroupFader_LowerPanelGroup->Owner();
    // Starts at the bottom edge of the troop's view and is raised to the top of the highest
    // visible picture in the lower panels. Y grows upwards, so a top edge is y + height. ToWindow
    // and FromWindow carry it from the picture's own space into that of the view.
    float highest = view.Area().y;
    for (const engine::Image* part : engine::Scenes::FindComponents<engine::Image>()) {
        // Pictures that are off, lie outside the lower panels or have an opacity of 0 cover nobody
        // and would raise the edge for nothing.
        if (!part->IsActiveAndEnabled() || !part->Owner()->IsInside(panels) ||
            engine::CanvasGroup::At(*part->Owner()).alpha == 0)
            continue;
        const engine::Rect area = part->Rectangle().Area();
        const engine::Vector2 top = part->Rectangle().ToWindow({area.x, area.y + area.height});
        highest = std::max(highest, view.FromWindow(top).y);
    }
    // Guards the measurement: had no picture been found, highest would still be the bottom edge,
    // and the comparisons below would say nothing about the panels.
    EXPECT_GT(highest, view.Area().y + 100);
    const TroopsDatabase& troops = *TroopsDatabase::Instance();
    // IDs begin at 1, and an ID without a troop gives null.
    for (int id = 1; id < static_cast<int>(troops.list()->size()); ++id) {
        const TroopData* troop = troops.GetElement(id);
        if (!troop) continue;
        // posY counts from the top of the view and is scaled by 0.75: a member at 300 has its feet
        // 225 below the top edge.
        for (const TroopData::MemberData& member : troop->members)
            EXPECT_GE(view.Area().y + view.Area().height - member.posY * 0.75f, highest)
                << troop->troopName;
    }
}

TEST(BattleScreen, MakesRoomForEachSecondWind) {
    ScreenFight fight({1, 2});
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    // Both are asked for in the same frame. The waits add up, so the checks fall at 0.1 and 1.3
    // seconds, when the panels must still be hidden, and at 3.3 seconds, when both are over and
    // Accept has to work again.
    for (int actor : {1, 2}) fight.screen.ShowSecondWind(fight.Actor(actor));
    for (double seconds : {0.1, 1.2}) {
        fight.RunSeconds(seconds);
        EXPECT_EQ(fight.screen.hideState(), BattleUIState::HideState::ForceHidden) << seconds;
    }
    fight.RunSeconds(2);
    EXPECT_EQ(fight.screen.hideState(), BattleUIState::HideState::None);
    fight.Press("Accept");
    EXPECT_EQ(fight.screen.state(), State::RightOptionSelect);
}

TEST(BattleScreen, AsksWhoeverJoinsAndLetsThemAct) {
    ScreenFight fight({1});
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    while (!fight.battle.InTurn()) fight.Press("Accept");
    const engine::RectTransform& window = *fight.screen.charactersRectTransform;
    const float width = window.Size().x;
    // Joins in the middle of a turn. The window has to widen at once, with no frame in between.
    ActorManager::Instance()->SetActorIsInParty(2, true, true);
    EXPECT_GT(window.Size().x, width);
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    const Enemy& moth = *fight.battle.FindEnemyWithMemberIndex(0);
    const int before = moth.hp;
    while (!fight.battle.InTurn()) fight.Press("Accept");
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    // Skill 1 takes 1 HP for each member and both aim at the first enemy, so a loss of 2 shows
    // that the newcomer has acted too.
    EXPECT_EQ(moth.hp, before - 2);
}

TEST(BattleScreen, FoldsItsPlaceUpAgainWhereThePresetHasItSo) {
    ScreenFight fight;
    // Three rounds on the same fight: left without folding, left with folding and won with
    // folding. With runReverse the angle has to return to 0, without it the angle stays as it was
    // opened.
    for (const auto& [foldsUp, isWon] : {std::pair{false, false}, {true, false}, {true, true}}) {
        TroopBGMode::Instance()->troopRadialPresets.front().runReverse = foldsUp;
        fight.Start();
        ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
        // Keeps hold of the material itself, so that its angle can still be read once the screen
        // is closed.
        const engine::Ref<engine::Material> place = fight.screen.battleBackground->material;
        const float opened = place->GetFloat("_Angle");
        EXPECT_GT(opened, 0);
        if (isWon)
            fight.battle.KillAllEnemies();
        else
            UIStateController::Instance()->SetUIState(nullptr, false, true);
        ASSERT_TRUE(fight.RunUntil([&] {
            // A won battle needs Accept to get through its results. The press sits in the
            // condition because it has to be repeated until the screen is Inactive.
            if (isWon) fight.Press("Accept");
            return fight.screen.state() == State::Inactive;
        }));
        EXPECT_EQ(place->GetFloat("_Angle"), foldsUp ? 0 : opened);
    }
}

TEST(BattleScreen, LandsWhatReachesEverybodyOnWhoIsThere) {
    ScreenFight fight({1, 2, 3});
    fight.WriteContent("Claw.json", R"({"class": "AnimationData", "cells": "art/blows/Fire.png",
        "frames": [0], "lands": 0})");
    // Four places are given, but the targets below number one, two or three. The blows have to
    // fall on the middle of each target instead of on these places.
    fight.WriteContent("ClawEverywhere.json", R"({"class": "AnimationData", "repeats": "Claw.json",
        "places": [[-150, 0], [-50, 0], [50, 0], [150, 0]]})");
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    const engine::Ref<AnimationData> data =
        engine::Asset::Load<AnimationData>("ClawEverywhere.json");
    // The x of a centre in the window, cut to a whole number so that positions from different
    // parents can be compared.
    auto middle = [](const engine::RectTransform& of) {
        return static_cast<int>(of.ToWindow(of.Area().Center()).x);
    };
    const std::vector<Battler*> foes = fight.battle.troop.Members();
    for (const auto& targets : {std::vector{foes[1]}, foes, fight.battle.party.Members()}) {
        std::vector<int> expected, hit;
        for (const Battler* target : targets)
            expected.push_back(middle(engine::RectTransform::Of(
                target->IsEnemy()
                    ? *fight.screen.troopDisplayElements[size_t(target->index)]->Owner()
                    : *fight.screen.characterStatusPanelElements[size_t(target->index)]->Owner())));
        BattleAnimation claws;
        claws.data = data;
        claws.targets = targets;
        claws.place =
            targets[0]->IsEnemy() ? BattleAnimation::Place::Troop : BattleAnimation::Place::Party;
        fight.screen.StartRoutine(fight.screen.PlayAnimation(claws));
        // Notes over 30 frames where cells show up. One that stays for several frames is noted
        // once, because a position equal to the last is skipped. The list has to match the targets
        // in number and in order.
        for (int frame = 0; frame < 30; ++frame, fight.RunFrames(1))
            for (const auto* cell :
                 fight.screen.battleAnimator->Owner()->GetComponentsInChildren<engine::Image>())
                if (cell->IsEnabled() && (hit.empty() || hit.back() != middle(cell->Rectangle())))
                    hit.push_back(middle(cell->Rectangle()));
        EXPECT_EQ(hit, expected);
        // The blow that lands is the middle one by integer division: one target gives 0, two give
        // 1 and three give 1 as well.
        EXPECT_EQ(data->RepeatedAt(std::vector<engine::Vector2Int>(targets.size()))->lands,
                  targets.size() / 2);
    }
}

TEST(BattleScreen, KeepsWhatPopsUpBelowTheBoxOfACombo) {
    ScreenFight fight({1});
    TroopsDatabase::Instance()->GetElement(1)->members[0].posY = 100;  // right below the box
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    Enemy& moth = *fight.battle.FindEnemyWithMemberIndex(0);
    // This word appears before the box opens, the other two after it. All three have to be below
    // the box, so its opening has to take account of what is already there.
    fight.screen.ShowWord(moth, "Before");
    fight.screen.OpenCombo(*SkillsDatabase::Instance()->GetElement(1));
    fight.screen.ShowWord(moth, "Weak spot");
    fight.screen.ShowChange(moth, Gauge::HP, -29, BattleStage::Cause::Effect);
    fight.RunFrames(6);
    const auto& box = engine::RectTransform::Of(*fight.screen.comboUI->Owner());
    // The lower edge of the box in window space, where y grows upwards: whatever is below it has
    // the smaller y.
    const float edge = box.ToWindow({0, box.Area().y}).y;
    const auto popups =
        fight.screen.battlePopupHandler->Owner()->GetComponentsInChildren<BattleTextPopup>();
    // Makes sure that the loop below sees all three and doesn't pass for want of popups.
    EXPECT_EQ(popups.size(), 3u);
    for (const BattleTextPopup* popup : popups) {
        const auto& text = popup->textObject->Rectangle();
        EXPECT_LT(text.ToWindow(text.Area().Center()).y, edge) << popup->textObject->text;
    }
}

TEST(BattleScreen, TakesCombosFromWhoPoints) {
    ScreenFight fight({1});
    const std::string blow = R"("scope": "OneEnemy", "damageData": {"damageType": "HPDamage",
        "expression": )";
    // The first blow deals 1 and each follow-up on Left deals 10, so two of them lead to 1 + 2 *
    // 10 = 21. comboMax is 2, so the combo is over then and the battle gets back to the choice.
    fight.Define<SkillsDatabase>(1, "{" + blow + R"("1"}, "hasCombos": true, "comboMax": 2,
        "comboData": {"singleButtonSkills": {"Left": 6}}})");
    fight.Define<SkillsDatabase>(6, "{" + blow + R"("10"}})");
    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    while (!fight.battle.InTurn()) fight.Press("Accept");
    auto lost = [&] { return 1000 - fight.battle.FindEnemyWithMemberIndex(0)->hp; };
    ASSERT_TRUE(fight.RunUntil([&] { return lost() == 1; }));
    fight.RunSeconds(1);
    // Left is the one button with a skill behind it, so its icon alone may be shown.
    for (const ComboUI::AttackIconElement& element : fight.screen.comboUI->attackIconElements)
        EXPECT_EQ(element.elementParent->IsActive(),
                  element.buttonInput == ComboUI::ButtonInput::Left);
    const auto& left =
        engine::RectTransform::Of(*fight.screen.comboUI->attackIconElements[1].elementParent);
    for (int press = 0; press < 2; ++press) {
        // Touches the middle of the icon for two frames, then leaves two seconds for the blow, so
        // that the second touch finds the combo ready for it.
        engine::Input::Current().Touch(0, left.ToWindow(left.Area().Center()));
        fight.RunFrames(2);
        engine::Input::Current().Lift(0);
        fight.RunSeconds(2);
    }
    EXPECT_TRUE(fight.RunUntil([&] { return lost() == 21; }));
    EXPECT_TRUE(fight.RunUntil(State::LeftOptionSelect));
}

TEST(BattleResults, GiveWhatWasWon) {
    ScreenFight fight({1});
    auto& totals = ClassesDatabase::Instance()->GetElement(1)->expTotals.values;
    // The totals for levels 2, 3 and 4. Actor 1 goes from 90 to 90 + 200 = 290, which passes 100
    // and 250 but not 450, so two levels are gained at once.
    totals[2] = 100, totals[3] = 250, totals[4] = 450;
    // Actor 2 joins and then gives up slot 1, which leaves them in the party but out of the fight.
    // Such a member gets half the experience, 100 of 200.
    ActorManager::Instance()->SetActorIsInParty(2, true, true);
    ActorManager::Instance()->AssignEquippedPartyMember(1, -1);
    fight.Actor(1).SetExp(90);
    const int reserve = fight.Actor(2).curExp;
    InventoryManager& bag = *InventoryManager::Instance();
    // 98 and the two drops would make 100. The bag stops at 99, while the results still list both
    // pieces as one entry with a count of 2.
    bag.TryAddOrSubtractItemCountInInventory(1, 98);
    auto money = [&] { return fight.results.goldGVRef.gameVariable()->numValue(); };
    const float before = money();

    fight.Start();
    ASSERT_TRUE(fight.RunUntil(State::LeftOptionSelect));
    fight.battle.KillAllEnemies();
    ASSERT_TRUE(fight.RunUntil(State::BattleResults));
    // The reserve's experience and the items are booked by the time the results accept input,
    // before a page is turned.
    EXPECT_EQ(fight.Actor(2).curExp, reserve + 100);
    EXPECT_EQ(bag.GetItemCountInInventory(1), 99);
    // This press doesn't turn the page. The 240 frames, four seconds, let the experience reach its
    // final value.
    fight.Press("Accept", 240);  // too early
    EXPECT_EQ(fight.Actor(1).curExp, 290);
    EXPECT_EQ(fight.Actor(1).level, 3);

    fight.Press("Accept");
    EXPECT_EQ(fight.results.oldLevelUpStatTexts[0]->text, "1");
    EXPECT_EQ(fight.results.newLevelUpStatTexts[0]->text, "3");
    // The gold isn't paid until the page after the level-up, where 7 + 8 = 15 are added.
    EXPECT_EQ(money(), before);
    fight.Press("Accept");
    EXPECT_EQ(money(), before + 15);
    ASSERT_EQ(fight.results.finalDropItems().size(), 2u);
    EXPECT_EQ(fight.results.finalDropItems()[1].count, 2);
    fight.Press("Accept");
    EXPECT_TRUE(fight.RunUntil([&] { return fight.battle.CanStartBattle(); }));
}
