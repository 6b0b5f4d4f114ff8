// What a battle brings, and the way back to the map.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleWords.h"
#include "core/ui_states/UIStateController.h"
#include "database/records/SkillData.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/pictures/ScreenTintController.h"
#include "screens/title/GameOverUIState.h"
#include "ui/CanvasGroupFader.h"
#include "ui/ScreenFade.h"

namespace BattleSystem {

void BattleUIState::ShowResults() { StartRoutine(RunResults()); }

namespace {

std::string Numbered(const std::string& name, int count) {
    return count > 1 ? name + " × " + std::to_string(count) : name;
}

// Whoever fought gets their experience now.
std::vector<std::string> TellGains(const BattleController& battle) {
    using enum TermsDatabase::MessageTerm;
    const TermsDatabase& terms = *TermsDatabase::Instance();
    std::vector<std::string> lines{BattleMessage(Victory, battle.party.Name())};
    if (battle.expGain > 0)
        lines.push_back(BattleMessage(
            ObtainExp, std::to_string(battle.expGain),
            terms.GetString(TermType::BasicStatus, int(TermsDatabase::BasicTerm::EXP), {})));
    if (battle.goldGain > 0)
        lines.push_back(BattleMessage(ObtainGold, std::to_string(battle.goldGain)));
    std::vector<std::pair<std::string, int>> found;
    for (const EnemyData::DropItemData& drop : battle.droppedItems) {
        const std::string name = drop.GetAbstractItem()->GetItemName();
        const auto known = std::ranges::find(found, name, &std::pair<std::string, int>::first);
        if (known == found.end())
            found.emplace_back(name, 1);
        else
            ++known->second;
    }
    for (const auto& [name, count] : found)
        lines.push_back(BattleMessage(ObtainItem, Numbered(name, count)));
    for (ActorData* actor : ActorManager::Instance()->equippedPartyMembers) {
        if (!actor || actor->Dead()) continue;
        const int before = actor->level;
        if (actor->AddExp(battle.expGain) <= 0) continue;
        lines.push_back(BattleMessage(
            LevelUp, actor->DisplayName(),
            terms.GetString(TermType::BasicStatus, int(TermsDatabase::BasicTerm::Level), {}),
            std::to_string(actor->level)));
        for (const SkillData* skill : actor->GetSkillsUnlockedBetweenLevels(before, actor->level))
            lines.push_back(BattleMessage(ObtainSkill, skill->GetSkillName()));
    }
    return lines;
}

}  // namespace

engine::Routine BattleUIState::RunResults() {
    BattleController& battle = *BattleController::Instance();
    SetUIState(State::BattleResults);
    const std::vector<std::string> lines = TellGains(battle);
    if (GameVariable* gold = goldGVRef.gameVariable())
        gold->SetNumValue(gold->numValue() + static_cast<float>(battle.goldGain), true);
    RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
    constexpr size_t linesOfAWindow = 3;
    for (size_t i = 0; i < lines.size(); i += linesOfAWindow) {
        RPGDialogueData message;
        std::string text = lines[i];
        for (size_t next = i + 1; next < std::min(i + linesOfAWindow, lines.size()); ++next)
            text += "\n" + lines[next];
        message.dialogueString = LocalizedString(text);
        message.dialogueString.p_lockRefresh = true;
        co_await window.StartRoutine(window.TypeText(message, false, nullptr, false));
    }
    battle.battleState = BattleController::BattleState::Inactive;
    Close();
}

// Another screen may have taken its place before, as the title does after a defeat.
void BattleUIState::Close() {
    if (IsInFront())
        UIStateController::Instance()->SetUIState(nullptr, false, true);
    else
        ExitState(nullptr);
}

// After a defeat the curtain falls over the battle as it stands.
engine::Routine BattleUIState::RunClosing(bool isGameOver) {
    BattleController& battle = *BattleController::Instance();
    if (isGameOver) {
        battle.ClearMapResumeAudio();
        co_await engine::WaitUntil([] {
            return ScreenFade::screenFadeState() == ScreenFade::ScreenFadeState::OverlayActive;
        });
        canvasGroupFader_main->SetIsVisibleInstant(false);
    }
    battle.ReleaseMusic();
    ScreenTintController::ShowOverMap(true);
    canvasGroupFader_main->SetIsVisible(false);
    while (canvasGroupFader_main->IsFading()) co_await engine::NextFrame();
    battle.ReleaseEverything();
    SetUIState(State::Inactive);
}

void BattleUIState::ShowGameOver() { GameOverUIState::Instance()->ShowGameOver(); }

}  // namespace BattleSystem
