/*
 * Sets up a small battle with known numbers and runs it without a screen. Fight defines its enemy,
 * skills and troop through Rulebook and is itself the stage that the battle reports to, noting
 * what happens in diary and isGameOver. Tests may redefine records after construction, then call
 * Start and one of the Run methods, which let CarefulPlayer choose the commands. RunGraph runs
 * single cutscene commands beside that, with or without a battle.
 */
#pragma once

#include "battle/CarefulPlayer.h"
#include "battlers/BattleStage.h"
#include "battlers/Rulebook.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParser.h"

namespace tests {

// Ember against a moth with 100 HP, with the pages of these battle events.
struct Fight : Rulebook, BattleSystem::BattleStage {
    using BattleController = BattleSystem::BattleController;

    explicit Fight(const std::string& pages = R"("Main": [])",
                   const std::string& conditions = "[]") {
        Define<EnemiesDatabase>(1, R"({"enemyName": ["Moth"], "battleStats": {
            "MHP": 100, "ATK": 10, "DEF": 10, "MAT": 10, "MDF": 10, "AGI": 5, "LUK": 10},
            "traitData": [["ExParameter", "HIT", 1]], "expReward": 20, "goldReward": 3})");
        // A plain 25 instead of a formula, so that tests can count: four blows for the moth's 100
        // HP.
        Define<SkillsDatabase>(1, R"({"scope": "OneEnemy", "damageData":
            {"damageType": "HPDamage", "expression": "25"}})");
        for (int id : {5, 6}) Define<SkillsDatabase>(id, R"({"scope": "TheUser"})");
        WriteContent("battleEvents/Test.json", R"({"class": "CutsceneScheme", )" + pages + "}");
        Define<TroopsDatabase>(1, R"({"troopName": "Test", "members": [[1, 100, 100]],
            "battleEventAddress": "battleEvents/Test.json", "battleEventPageData": )" +
                                      conditions + "}");
        BeginWith({1});
        ember = &Actor(1);
        SetCurrent(this);
        battle.PlayerTurnStart.Subscribe(&battle, [this] { diary += "panel "; });
        battle.TurnStart.Subscribe(&battle, [this](int) { diary += "turn "; });
    }
    // The stage must not go on pointing to an object that is gone.
    ~Fight() override { SetCurrent(nullptr); }

    void Start(bool mayLose = true) {
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(1), true, mayLose);
    }
    // Runs these commands as a cutscene of the map.
    CutsceneParser& RunGraph(const std::string& commands) {
        // Numbered, so that a later call doesn't overwrite the commands of an earlier one.
        const std::string address = "cutscenes/Test" + std::to_string(++m_graphCount) + ".json";
        WriteContent(address, R"({"class": "CutsceneScheme", "Main": [)" + commands + "]}");
        engine::SceneObject* object = engine::SceneObject::Create("Map event");
        auto* graph = object->AddComponent<CutsceneGraph>();
        auto* parser = object->AddComponent<CutsceneParser>();
        m_schemes.push_back(engine::Asset::Load<CutsceneScheme>(address));
        graph->cutsceneScheme = m_schemes.back();
        CutsceneParams params;
        params.cutsceneGraph = graph;
        EXPECT_TRUE(parser->BeginParsing(params, true));
        // The commands may still be running; whoever needs their end waits for isRunning() to
        // become false.
        return *parser;
    }
    // Goes on until it is so, while a careful player plays. False after three minutes.
    template <class Condition>
    bool RunUntil(const Condition& holds) {
        // 10,800 frames are three minutes at 60 a second. The condition is asked before each frame
        // and once more at the end, so what the last frame brings about still counts.
        for (int frame = 0; frame < 10'800 && !holds(); ++frame) {
            CarefulPlayer::Play();
            RunFrames(1);
        }
        return holds();
    }
    bool RunToEnd() {
        return RunUntil([this] { return !battle.InBattleSequence(); });
    }
    bool RunTurns(int count) {
        // Counts from the battle's start, not from this call: after RunTurns(1), RunTurns(3) plays
        // two more. A count already passed is never met.
        return RunUntil([&] { return battle.m_turnCount == count; });
    }

    BattleController& battle = *BattleController::Instance();
    ActorData* ember = nullptr;
    std::string diary;  // the turns and the panels, and which skills the enemy used
    bool isGameOver = false;

private:
    void ShowUsed(BattleSystem::Battler& user, const BaseItemSkillData& itemSkill) override {
        // The cast is to a reference and throws if an enemy uses anything but a skill.
        if (user.IsEnemy())
            diary += std::to_string(dynamic_cast<const SkillData&>(itemSkill).id) + " ";
    }
    void ShowGameOver() override { isGameOver = true; }

    int m_graphCount = 0;
    std::vector<engine::Ref<CutsceneScheme>> m_schemes;
};

}  // namespace tests
