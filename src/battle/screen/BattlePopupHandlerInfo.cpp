// The box that tells what happens.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/BattleEventTrigger.h"
#include "battle/screen/BattlePopupHandler.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace BattleSystem {
namespace {

const RPGUserSettingsData& Settings() {
    return RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
}

// In bytes, as a letter of Japanese says as much as three of ours.
float SecondsToRead(const std::string& text) { return static_cast<float>(text.size()) / 20; }

}  // namespace

// Shows a line and restarts the wait after which it may go. Does nothing outside a running battle
// or with battle animations switched off.
void BattlePopupHandler::SpawnInfoPopup(const std::string& text, bool isMainPopup) {
    const BattleController& battle = *BattleController::Instance();
    if (!battle.InBattleSequence() || battle.endPhase != BattleController::Phase::NoPhase ||
        !Settings().showBattleAnimations)
        return;
    // Battle events warn: the party has to read it, and they wait for that.
    const bool isFromEvent = battle.battleEventTrigger->IsBusy();
    infoPopupGroup->Owner()->SetActive(true);
    engine::Label* line = mainInfoPopupText;
    // Makes room for the event's line, so that the limit below turns away only what others say.
    if (isFromEvent && secondaryInfoPopupCount == secondaryInfoPopupTexts.size()) DropOldestLine();
    if (isMainPopup) {
        // Stopped first, or it would later clear lines that came after. Being stopped, it can't
        // set its state back itself.
        secondaryInfoPopupRoutine.Stop();
        secondaryInfoPopupState = InfoPopupState::Hidden;
        ClearSecondaryInfoPopups();
    } else if (secondaryInfoPopupCount == secondaryInfoPopupTexts.size()) {
        return engine::LogWarning(
            "AddSecondaryInfoPopup (\"" + text + "\"): Reached info popup limit", this);
    } else {
        line = secondaryInfoPopupTexts[secondaryInfoPopupCount++];
    }
    line->Owner()->SetActive(true);
    line->text = text;
    SetInfoPopupSizing(*line);
    engine::Routine& routine = isMainPopup ? mainInfoPopupRoutine : secondaryInfoPopupRoutine;
    routine.Stop();
    // The secondary lines share one routine, so a new one makes those before it stay on too. An
    // event's line of 60 bytes gets 3 seconds; one of 8 would get 0.4, so the default minimum of
    // 0.5 holds.
    routine =
        RunInfoPopup(isMainPopup, isFromEvent ? std::max(minInfoPopupDuration, SecondsToRead(text))
                                              : minInfoPopupDuration);
    StartRoutine(routine);
}

void BattlePopupHandler::SetInfoPopupSizing(engine::Label& line) const {
    // A negative setting would become a huge index here, so the one check catches it as well. The
    // line then keeps the size it had.
    const auto index = static_cast<size_t>(Settings().dialogueTextSize);
    if (index >= infoPopupSizingSettings.size())
        return engine::LogError(
            "SetInfoPopupSizing: dialogueTextSize (" + std::to_string(index) + ") out of range",
            this);
    const InfoPopupSizingSettings& sizing = infoPopupSizingSettings[index];
    // Belongs to the whole box, so the line set last decides for all.
    infoPopupGroup->spacing = sizing.verticalLayoutGroupSpacing;
    line.size = sizing.maxAutoSize;
    line.smallestSize = sizing.minAutoSize;
    engine::Need<engine::LayoutElement>(*line.Owner()).minHeight = sizing.minHeight;
}

// Within a turn a line stays until another one takes its place.
engine::Routine BattlePopupHandler::RunInfoPopup(bool isMain, float seconds) {
    InfoPopupState& state = isMain ? mainInfoPopupState : secondaryInfoPopupState;
    const BattleController& battle = *BattleController::Instance();
    state = InfoPopupState::Showing;
    co_await engine::WaitSeconds(seconds);
    state = InfoPopupState::ShowingWaitForHide;
    // Once the turn or the battle is over, or a message wants the screen, the line goes at once.
    while (battle.InTurn() && battle.InBattleSequence() &&
           !RPGDialogueBoxManager::Instance()->showingAnyUI())
        co_await engine::NextFrame();
    state = InfoPopupState::Hidden;
    if (isMain)
        mainInfoPopupText->Owner()->SetActive(false);
    else
        ClearSecondaryInfoPopups();
    HideBoxIfEmpty();
}

void BattlePopupHandler::DropOldestLine() {
    // The texts move, not the labels: A, B, C become B, C, C with a count of 2, and a further line
    // then goes over the last C.
    for (size_t i = 1; i < secondaryInfoPopupCount; ++i)
        secondaryInfoPopupTexts[i - 1]->text = secondaryInfoPopupTexts[i]->text;
    --secondaryInfoPopupCount;
}

void BattlePopupHandler::ClearSecondaryInfoPopups() {
    for (engine::Label* line : secondaryInfoPopupTexts) line->Owner()->SetActive(false);
    secondaryInfoPopupCount = 0;
}

void BattlePopupHandler::HideBoxIfEmpty() {
    // The main line is judged by its state, the others by their count, so both must be up to date
    // before the call.
    if (mainInfoPopupState != InfoPopupState::Hidden || secondaryInfoPopupCount > 0) return;
    infoPopupGroup->Owner()->SetActive(false);
}

void BattlePopupHandler::ClearAllInfoPopups() {
    // The routines go first, so that none of them touches what is cleared here.
    mainInfoPopupRoutine.Stop();
    secondaryInfoPopupRoutine.Stop();
    mainInfoPopupState = secondaryInfoPopupState = InfoPopupState::Hidden;
    mainInfoPopupText->Owner()->SetActive(false);
    ClearSecondaryInfoPopups();
    HideBoxIfEmpty();
}

}  // namespace BattleSystem
