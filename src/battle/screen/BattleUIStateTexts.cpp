// What is written on the battle screen, and the icons beside it.

#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/ComboUI.h"
#include "battlers/Battler.h"
#include "database/records/AbstractItem.h"
#include "database/records/SkillData.h"
#include "database/records/SkillsDatabase.h"

namespace BattleSystem {

// Like the two below, it hangs the popup at the place that HeadOf gives for the battler.
void BattleUIState::ShowState(Battler& battler, const StateData& state, bool isNew) {
    battlePopupHandler->SpawnStatePopup(HeadOf(battler), state.GetStateName(), state.icon, isNew);
}
void BattleUIState::ShowWord(Battler& battler, const std::string& text) {
    battlePopupHandler->SpawnPopup(HeadOf(battler), text);
}
void BattleUIState::ShowRate(Battler& battler, const std::string& text) {
    battlePopupHandler->SpawnRatePopup(HeadOf(battler), text);
}

// --- What somebody of the party uses

void BattleUIState::ShowUsed(Battler& user, const BaseItemSkillData& itemSkill) {
    // Only the party has panels. The index of an enemy counts members of the troop and would pick
    // a wrong panel, or none.
    if (!user.IsActor()) return;
    // The record has to be a skill or an item: if it isn't the first, the second is used without a
    // further check.
    const auto* skill = dynamic_cast<const SkillData*>(&itemSkill);
    const auto* item = dynamic_cast<const AbstractItem*>(&itemSkill);
    characterStatusPanelElements[static_cast<size_t>(user.index)]->SetSkillIcon(
        skill ? skill->GetIcon() : item->icon.Get());
}
// Guarding is a skill with an icon like others; for enemies ShowUsed does nothing.
void BattleUIState::ShowGuard(Battler& battler) {
    ShowUsed(battler, *SkillsDatabase::Instance()->GetElement(GuardSkillID));
}

// --- The box at the top

void BattleUIState::ShowInfo(const std::string& text, bool isMain) {
    // Where the further lines would be lies the box of the combo. Popups tell the same.
    if (isMain || !comboUI->IsShown()) battlePopupHandler->SpawnInfoPopup(text, isMain);
}
void BattleUIState::ClearInfo() { battlePopupHandler->ClearAllInfoPopups(); }
// Only the further lines count, not the main one.
bool BattleUIState::IsShowingInfo() const {
    return battlePopupHandler->secondaryInfoPopupState ==
           BattlePopupHandler::InfoPopupState::Showing;
}

// --- Combos

void BattleUIState::OpenCombo(const SkillData& opener) {
    // The further lines share their place with the combo, so they go before its box appears. From
    // InitializeDisplay on comboUI counts as shown, and ShowInfo lets only main lines through
    // until CloseCombo.
    battlePopupHandler->ClearAllInfoPopups();
    comboUI->InitializeDisplay(opener);
    battlePopupHandler->KeepClearOfCombo();
}
void BattleUIState::ShowComboInput(SkillComboDataCollection::ButtonInput input) {
    comboUI->AddInput(input);
}
// The box stays open with the result in it; only CloseCombo hides it.
void BattleUIState::ShowComboEnd(const SkillData& skill) { comboUI->SetFinalAttackText(skill); }
void BattleUIState::CloseCombo() { comboUI->Hide(); }

}  // namespace BattleSystem
