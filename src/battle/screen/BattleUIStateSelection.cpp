// How the player chooses what everybody does.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/screen/BattleCommandsMenu.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "database/records/ItemData.h"
#include "database/records/SkillData.h"
#include "database/text/TermsDatabase.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"

namespace BattleSystem {

using CommandType = BattleCommand::BattleCommandType;
using SelectMode = UIStaticFunctions::SelectSelectableMode;

void BattleUIState::SubscribeToPanels() {
    BattleController& battle = *BattleController::Instance();
    battle.PlayerTurnStart.Subscribe(this, [this] { SetUIState(State::LeftOptionSelect); });
    battle.BattleCommandChosen.Subscribe(this, &BattleUIState::OnBattleCommandChosen);
    fightButton->onClick.Subscribe(this, [] {
        if (BattleController::Instance()->allowInput)
            BattleController::Instance()->MoveToNextEquippedCharacterChoice(true);
    });
    escapeButton->onClick.Subscribe(this, &BattleUIState::OnClick_EscapeButton);
    executeButton->onClick.Subscribe(this, &BattleUIState::OnClick_ExecuteButton);
    groupTargetButton->onClick.Subscribe(this, [this] { OnClick_Target(0); });
    battleCommandsMenu->OnSubmitAction.Subscribe(
        this, [this](int dataIndex, int) { OnClick_BattleOption(dataIndex); });
    inventorySlotsMenu->OnSelectAction.Subscribe(
        this, [this](int dataIndex, int) { OnInventorySelect(dataIndex); });
    inventorySlotsMenu->OnSubmitAction.Subscribe(
        this, [this](int dataIndex, int) { OnInventorySubmit(dataIndex); });
    for (size_t i = 0; i < troopDisplayElements.size(); ++i)
        troopDisplayElements[i]->button()->onClick.Subscribe(
            this, [this, i] { OnClick_Target(static_cast<int>(i)); });
    for (size_t i = 0; i < characterStatusPanelElements.size(); ++i)
        characterStatusPanelElements[i]->button()->onClick.Subscribe(
            this, [this, i] { OnClick_Target(static_cast<int>(i)); });
}

void BattleUIState::Select(engine::Selectable* control) {
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    UIStaticFunctions::SelectSelectable(this, control, SelectMode::EndOfFrame);
}

void BattleUIState::SelectFirst() {
    const bool isTarget = m_state == State::ScopeSelect;
    for (TroopBattleDisplayElement* element : troopDisplayElements)
        element->button()->SetInteractable(isTarget);
    for (CharacterBattleStatusElement* element : characterStatusPanelElements)
        element->button()->SetInteractable(isTarget);
    switch (m_state) {
        case State::LeftOptionSelect:
            escapeButton->Owner()->GetComponent<MenuButtonElement>()->TrySetTextAsDisabled(
                !BattleController::Instance()->canEscape);
            return Select(fightButton);
        case State::RightOptionSelect:
            BattleController::Instance()->RefreshCurActorAndBattleCommands();
            if (!battleCommandsMenu->FocusLastSessionDisplay(SelectMode::EndOfFrame))
                battleCommandsMenu->FocusDataIndex(0, SelectMode::EndOfFrame);
            return;
        case State::SkillSelect:
        case State::ItemsSelect:
            return OpenList();
        case State::ScopeSelect:
            return RefreshScopeSelection();
        case State::ExecuteConfirm:
            return Select(executeButton);
        default:
            return Select(nullptr);
    }
}

// --- Panels

void BattleUIState::OnBattleCommandChosen(int nextSlot) {
    battleCommandsMenu->m_lastSessionSelectedElement = -1;
    SetUIState(nextSlot < 4 ? State::RightOptionSelect : State::ExecuteConfirm);
}

void BattleUIState::OnClick_EscapeButton() {
    BattleController& battle = *BattleController::Instance();
    if (!battle.canEscape || !battle.allowInput) return PlayMenuSound(SoundEffectKey::Buzzer);
    PlayMenuSound(SoundEffectKey::OK);
    battle.StartRoutine(battle.TryEscape());
}

void BattleUIState::OnClick_ExecuteButton() {
    if (m_state != State::ExecuteConfirm) return;
    SetUIState(State::AttackAnimation);
    BattleController::Instance()->StartTurn();
}

void BattleUIState::TrySetBackUIState() {
    BattleController& battle = *BattleController::Instance();
    const bool wasInList = curCreatingBattleCommand.skillTypeIndex != 0;
    switch (m_state) {
        case State::RightOptionSelect:
        case State::ExecuteConfirm:
            if (battle.MoveToPrevEquippedCharacterChoice(true) < 0)
                SetUIState(State::LeftOptionSelect);
            break;
        case State::SkillSelect:
        case State::ItemsSelect:
            SetUIState(State::RightOptionSelect);
            break;
        case State::ScopeSelect:
            SetUIState(curCreatingBattleCommand.battleCommandType == CommandType::Item
                           ? State::ItemsSelect
                       : wasInList ? State::SkillSelect
                                   : State::RightOptionSelect);
            break;
        default:
            return;
    }
    PlayMenuSound(SoundEffectKey::Cancel);
}

// --- Commands

void BattleUIState::Choose(const BattleCommand& command) {
    PlayMenuSound(SoundEffectKey::OK);
    BattleController::Instance()->ChooseBattleCommand(command);
}

void BattleUIState::OnClick_BattleOption(int dataIndex) {
    const BattleController& battle = *BattleController::Instance();
    if (m_state != State::RightOptionSelect || !battle.curChoosingActor) return;
    const BattleCommand row = battle.curCharacterBattleCommands[static_cast<size_t>(dataIndex)];
    const bool isUsable = row.battleCommandType == CommandType::Skill
                              ? battle.curChoosingActor->Usable(row.skill())
                          : row.battleCommandType == CommandType::ItemsMenu
                              ? !InventoryManager::Instance()->availableItemsInBattleList().empty()
                              : true;
    if (!isUsable) return PlayMenuSound(SoundEffectKey::Buzzer);
    curCreatingBattleCommand = row;
    switch (row.battleCommandType) {
        case CommandType::Defend:
        case CommandType::CannotMove:
            return Choose(row);
        case CommandType::SkillTypeMenu:
            SetUIState(State::SkillSelect);
            break;
        case CommandType::ItemsMenu:
            SetUIState(State::ItemsSelect);
            break;
        default:
            SetUIState(State::ScopeSelect);
    }
    PlayMenuSound(SoundEffectKey::OK);
}

void BattleUIState::OpenList() {
    const ActorData& actor = *BattleController::Instance()->curChoosingActor;
    using Category = InventorySlotsMenu::EquipCategory;
    const bool isItems = m_state == State::ItemsSelect;
    inventorySlotsMenu->equipCategory =
        isItems ? Category::AvailableItems_Battle : Category::Skills;
    if (!isItems)
        inventorySlotsMenu->skillDataList =
            actor.GetAvailableSkillsOfSkillType(curCreatingBattleCommand.skillTypeIndex);
    const Position key =
        isItems ? Position(-1, -1)
                : Position(actor.actorIndex, int(curCreatingBattleCommand.skillTypeIndex));
    const auto last = inventoryMenuLastSelections.find(key);
    const Position place = last == inventoryMenuLastSelections.end() ? Position() : last->second;
    inventorySlotsMenu->FocusDataIndexWithFixedOffset(place.first, place.second,
                                                      SelectMode::EndOfFrame);
}

void BattleUIState::OnInventorySelect(int dataIndex) {
    ShowTop(inventorySlotsMenu->GetDescriptionTextAtDataIndex(dataIndex));
}

void BattleUIState::OnInventorySubmit(int dataIndex) {
    BattleController& battle = *BattleController::Instance();
    const auto index = static_cast<size_t>(dataIndex);
    BattleCommand& command = curCreatingBattleCommand;
    Position key(-1, -1);
    if (m_state == State::ItemsSelect) {
        command.battleCommandType = CommandType::Item;
        command.itemIndex =
            InventoryManager::Instance()->availableItemsInBattleList().at(index).databaseIndex();
    } else {
        command.battleCommandType = CommandType::Skill;
        command.skillIndex = inventorySlotsMenu->skillDataList.at(index)->id;
        key = {battle.curChoosingActor->actorIndex, int(command.skillTypeIndex)};
    }
    inventoryMenuLastSelections[key] = {dataIndex, inventorySlotsMenu->m_slotValueOffsetY};
    if (!battle.curChoosingActor->Usable(Chosen())) return PlayMenuSound(SoundEffectKey::Buzzer);
    if (Chosen()->Scope() == UseScope::None) return Choose(command);
    PlayMenuSound(SoundEffectKey::OK);
    SetUIState(State::ScopeSelect);
}

const BaseItemSkillData* BattleUIState::Chosen() const {
    if (const SkillData* skill = curCreatingBattleCommand.skill()) return skill;
    return curCreatingBattleCommand.item();
}

// --- Targets

void BattleUIState::RefreshScopeSelection() {
    const BaseItemSkillData* chosen = Chosen();
    if (!chosen) return;
    const UseScope scope = chosen->Scope();
    if (scope == UseScope::OneEnemy)
        FocusTroopElementsSingle();
    else if (scope == UseScope::OneAlly || scope == UseScope::OneAlly_Dead ||
             scope == UseScope::TheUser)
        FocusParty(scope);
    else
        FocusGroup(scope);
}

// From left to right, and round again.
void BattleUIState::FocusTroopElementsSingle() {
    const BattleController& battle = *BattleController::Instance();
    std::vector<engine::Button*> targets;
    for (int member : battle.curTroopData->posXSortedMemberIndexes()) {
        const Enemy* enemy = battle.FindEnemyWithMemberIndex(member);
        if (enemy && !TroopBattleDisplayElement::ShouldHide(*enemy))
            targets.push_back(troopDisplayElements[static_cast<size_t>(member)]->button());
    }
    for (size_t i = 0; i < targets.size(); ++i) {
        const bool isAlone = targets.size() == 1;
        targets[i]->navigation.left =
            isAlone ? nullptr : targets[(i + targets.size() - 1) % targets.size()];
        targets[i]->navigation.right = isAlone ? nullptr : targets[(i + 1) % targets.size()];
    }
    ShowTop(curCreatingBattleCommand.GetDisplayString());
    if (!targets.empty()) Select(targets.front());
}

void BattleUIState::FocusParty(UseScope scope) {
    const BattleController& battle = *BattleController::Instance();
    CharacterBattleStatusElement* first = nullptr;
    for (size_t slot = 0; slot < characterStatusPanelElements.size(); ++slot) {
        CharacterBattleStatusElement* panel = characterStatusPanelElements[slot];
        const ActorData* actor = BattleController::GetAllyByPartyIndex(static_cast<int>(slot));
        const bool isOpen =
            actor && (scope != UseScope::TheUser || actor == battle.curChoosingActor);
        panel->button()->SetInteractable(isOpen);
        if (isOpen && !first) first = panel;
    }
    ShowTop(curCreatingBattleCommand.GetDisplayString());
    if (first) Select(first->button());
}

void BattleUIState::FocusGroup(UseScope scope) {
    const bool isForFriends = UseScopeExt::ForFriends(scope);
    if (!isForFriends)
        for (TroopBattleDisplayElement* element : troopDisplayElements) element->highlighted = true;
    ShowTop(TermsDatabase::Instance()->GetString(isForFriends ? allAlliesTermReference
                                                 : scope == UseScope::AllEnemies
                                                     ? allFoesTermReference
                                                     : randomFoesTermReference,
                                                 {}));
    Select(groupTargetButton);
}

void BattleUIState::OnClick_Target(int memberIndex) {
    if (m_state != State::ScopeSelect) return;
    const BattleController& battle = *BattleController::Instance();
    const BaseItemSkillData& chosen = *Chosen();
    const bool isForFriends = UseScopeExt::ForFriends(chosen.Scope());
    if (UseScopeExt::ForOneTarget(chosen.Scope()) &&
        !UseScopeExt::ForRandomTarget(chosen.Scope())) {
        const Battler* target =
            isForFriends ? static_cast<Battler*>(BattleController::GetAllyByPartyIndex(memberIndex))
                         : battle.FindEnemyWithMemberIndex(memberIndex);
        if (!target || !target->ItemSkillTest(chosen))
            return PlayMenuSound(SoundEffectKey::Buzzer);
    }
    curCreatingBattleCommand.targetMemberIndex = memberIndex;
    curCreatingBattleCommand.equipSlotCharacterIndex = isForFriends ? memberIndex : 0;
    Choose(curCreatingBattleCommand);
}

}  // namespace BattleSystem
