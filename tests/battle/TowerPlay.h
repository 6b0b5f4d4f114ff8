#pragma once

#include <filesystem>
#include <fstream>
#include <map>
#include <stdexcept>

#include "Folders.h"
#include "battle/ManyFights.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/kernel/PlayScript.h"

namespace tests {

// The last fight needs the top of the tower around it, so a whole game plays it. How its forms went
// is counted here, by troop.
inline std::map<std::string, ManyFights> towerFights;

namespace tower {

using BattleSystem::BattleController;
using engine::PlayScript;
using Plotwright::ActorData, Plotwright::ActorManager;

inline void Count(bool isFighting) {
    static ManyFights* counted = nullptr;
    const BattleController& battle = *BattleController::Instance();
    if (isFighting && !counted) (counted = &towerFights[battle.curTroopData->troopName])->Begin();
    if (counted && battle.battleState == BattleController::BattleState::InBattle) {
        counted->Follow();
    } else if (counted) {
        counted->End();
        counted = nullptr;
    }
}

// play towards Switches.vyraIsFree, hurry towards ..., attack towards ...
// They read what is written, fight, and walk up in between. Who plays with care runs away when they
// are the last one; who attacks presses the one button.
inline PlayScript::Progress Play(const PlayScript::Line& line) {
    std::string error;
    const Plotwright::GameVariable* variable =
        Plotwright::GameVariableReference::FromName(line[2], error).gameVariable();
    if (!variable) throw std::runtime_error("there is no variable \"" + line[2] + "\"");

    BattleController& battle = *BattleController::Instance();
    const bool isOver = variable->boolValue(), isFighting = battle.InBattleSequence();
    Count(battle.battleState == BattleController::BattleState::InBattle);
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
        CarefulPlayer::Play(line[0] == "hurry");
    return PlayScript::Progress::Waits;
}

// equip
inline PlayScript::Progress Equip(const PlayScript::Line&) {
    for (ActorData* actor : ActorManager::Instance()->curPartyMembers())
        actor->OptimizeEquipmentFromAvailableEquipment();
    return PlayScript::Progress::Done;
}

[[maybe_unused]] inline const bool added =
    PlayScript::AddStatement("equip", Equip) && PlayScript::AddStatement("play", Play) &&
    PlayScript::AddStatement("hurry", Play) && PlayScript::AddStatement("attack", Play);

}  // namespace tower

// Four of them stand on the last stairs. Gives the game's exit code.
inline int PlayOnTheTower(const std::string& saves, const std::string& statements, int seed = 1) {
    std::filesystem::remove_all(saves);
    std::filesystem::create_directories(saves);
    std::ofstream(saves + "/Script.txt") << R"(
wait until ui is MainMenuUIState
enter Map039
wait 1 second
join Rush
join Bellows
join "Old Snuff"
)" << statements << "\nexpect no errors";
    engine::Options options;
    options.content = ContentFolder();
    options.saves = saves;
    options.script = saves + "/Script.txt";
    options.headless = true;
    options.frameTime = 0.25;
    options.seed = seed;
    return engine::Game(options).Run();
}

}  // namespace tests
