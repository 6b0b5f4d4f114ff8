// How the player chooses what everybody does. BattleUIStateTargets.cpp goes on with whom it is for.

#include "battle/BattleController.h"
#include "battle/screen/BattleCommandsMenu.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "database/records/ItemData.h"
#include "database/records/SkillData.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/lists/RPGSlotUIElement.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/widgets/StatusConditionUI.h"
#include "services/input/InputWrapper.h"
#include "ui/navigation/OnSelectableSelectListener.h"

namespace BattleSystem {

using CommandType = BattleCommand::BattleCommandType;
using Category = InventorySlotsMenu::EquipCategory;
using SelectMode = UIStaticFunctions::SelectSelectableMode;

namespace {

// Three cases: the items command needs at least one item that can be used in battle, a plain skill
// must be usable by this member, and any other command passes. A skill type menu therefore opens
// without a look at what is in it.
bool IsPossible(const BattleCommand& command, const ActorData& actor) {
    if (command.battleCommandType == CommandType::ItemsMenu)
        return !InventoryManager::Instance()->availableItemsInBattleList().empty();
    return command.battleCommandType != CommandType::Skill || actor.Usable(command.skill());
}

}  // namespace

// Ties controls and controller events to this state's handlers. The handlers check the state
// themselves, so the subscriptions stay in place whichever panel is open.
void BattleUIState::SubscribeToPanels() {
    BattleController& battle = *BattleController::Instance();
    auto onSelect = [this](engine::Component* control, std::function<void()> handler) {
        engine::Need<OnSelectableSelectListener>(*control->Owner())
            .OnSelectAction.Subscribe(this, std::move(handler));
    };
    // A new turn opens the first panel only while no end phase is set. Once the battle is ending,
    // the event passes without effect.
    battle.PlayerTurnStart.Subscribe(this, [this, &battle] {
        if (battle.endPhase == BattleController::Phase::NoPhase)
            SetUIState(State::LeftOptionSelect, true);
    });
    battle.BattleCommandChosen.Subscribe(this, &BattleUIState::OnBattleCommandChosen);
    fightButton->onClick.Subscribe(this, &BattleUIState::OnClick_FightButton);
    escapeButton->onClick.Subscribe(this, &BattleUIState::OnClick_EscapeButton);
    executeButton->onClick.Subscribe(this, &BattleUIState::OnClick_ExecuteButton);
    groupTargetButton->onClick.Subscribe(this, &BattleUIState::OnClick_Group);
    onSelect(optionLeftButton, [this] { OnSelect_OptionsLeftRightButton(true); });
    onSelect(optionRightButton, [this] { OnSelect_OptionsLeftRightButton(false); });
    battleCommandsMenu->OnSubmitAction.Subscribe(this, &BattleUIState::OnClick_BattleOption);
    inventorySlotsMenu->OnSelectAction.Subscribe(
        this, [this](int dataIndex, int) { OnInventorySelect(dataIndex); });
    inventorySlotsMenu->OnSubmitAction.Subscribe(
        this, [this](int dataIndex, int) { OnInventorySubmit(dataIndex); });
    for (size_t i = 0; i < troopDisplayElements.size(); ++i) {
        // The lambda takes a copy of the index, since it runs long after the loop is over. Enemy 0
        // and party panel 0 both hand 0 to OnClick_Target, so the number alone does not say which
        // side was meant.
        const int index = static_cast<int>(i);
        troopDisplayElements[i]->button()->onClick.Subscribe(
            this, [this, index] { OnClick_Target(index); });
        onSelect(troopDisplayElements[i],
                 [this, index] { OnSelect_TroopBattleDisplayElement(index); });
    }
    for (size_t i = 0; i < characterStatusPanelElements.size(); ++i) {
        const int index = static_cast<int>(i);
        CharacterBattleStatusElement& panel = *characterStatusPanelElements[i];
        panel.button()->onClick.Subscribe(this, [this, index] { OnClick_Target(index); });
        panel.menuButtonElement->Selected.Subscribe(this, [this, index](MenuButtonElement*) {
            OnSelect_CharacterStatusPanelElement(index);
        });
    }
}

void BattleUIState::Select(engine::Selectable* control) {
    // The mute has to come before the selection, which takes effect at the end of the frame.
    // Otherwise a selection made by code would sound like a cursor move by the player.
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    UIStaticFunctions::SelectSelectable(this, control, SelectMode::EndOfFrame);
}

// What the player begins with in this state. `before` is the one that he comes from.
void BattleUIState::SelectFirst(State before) {
    // Every target on both sides is locked first, whatever the state. A state that lets the player
    // tap one must unlock it after this point.
    for (TroopBattleDisplayElement* element : troopDisplayElements)
        element->button()->SetInteractable(false);
    for (CharacterBattleStatusElement* element : characterStatusPanelElements)
        element->button()->SetInteractable(false);
    switch (m_state) {
        case State::LeftOptionSelect:
            // -1 is the place before the first member: nobody is choosing yet. The handlers below
            // read a negative slot from MoveToPrevEquippedCharacterChoice in the same sense and
            // return to this panel.
            BattleController::Instance()->curChoosingActorSlotIndex = -1;
            RefreshEquippedCharacterStatusPanels();
            // This changes how the text looks. The refusal itself, with its buzzer, is in
            // OnClick_EscapeButton.
            engine::Need<MenuButtonElement>(*escapeButton->Owner())
                .TrySetTextAsDisabled(!BattleController::Instance()->canEscape);
            return Select(fightButton);
        case State::RightOptionSelect:
            return RefreshCharacterBattleOptions(before);
        case State::SkillSelect:
        case State::ItemsSelect:
            return OpenBattleInventoryMenu();
        case State::ScopeSelect:
            return RefreshScopeSelection();
        case State::ExecuteConfirm:
            return Select(executeButton);
        // Inactive leaves the present selection alone, while the default case passes null to
        // Select.
        case State::Inactive:
            return;
        default:
            return Select(nullptr);
    }
}

// --- From one member to the next

// The press that has chosen must not act in the panel that opens.
void BattleUIState::OnBattleCommandChosen(int nextSlot) {
    // A slot at or past the limit means that nobody is left to choose. With a limit of 4, slot 3
    // still opens the command panel and slot 4 leads to the confirmation.
    const bool isForSomebody = nextSlot < Party::MaxBattleMembers;
    SetUIState(isForSomebody ? State::RightOptionSelect : State::ExecuteConfirm,
               m_state == State::LeftOptionSelect);
    // The lock lasts as long as one frame, enough for the same press to pass by.
    InputWrapper::Instance()->LockInput(InputWrapperAction::ACCEPT, engine::Time::Delta());
}

void BattleUIState::OnClick_FightButton() {
    // The state is checked as well as the input, because a click may come in when another panel is
    // already open.
    if (!TakesInput() || m_state != State::LeftOptionSelect) return;
    // No state is set here. OnBattleCommandChosen does that when the controller reports the next
    // slot.
    BattleController::Instance()->MoveToNextEquippedCharacterChoice(true);
    PlayMenuSound(SoundEffectKey::OK);
}

void BattleUIState::OnClick_EscapeButton() {
    if (!TakesInput() || m_state != State::LeftOptionSelect) return;
    if (!BattleController::Instance()->canEscape) return PlayMenuSound(SoundEffectKey::Buzzer);
    PlayMenuSound(SoundEffectKey::OK);
    StartRoutine(RunEscape());
}

// Whoever gets away sees no panel any more.
engine::Routine BattleUIState::RunEscape() {
    BattleController& battle = *BattleController::Instance();
    // The panels go before the attempt begins, and the routine then waits for its outcome. They
    // come back only if the battle is still on afterwards, which means that the attempt failed.
    SetHideState(HideState::ForceHidden, false);
    co_await battle.StartRoutine(battle.TryEscape());
    if (battle.battleState == BattleController::BattleState::InBattle)
        SetHideState(HideState::None, false);
}

void BattleUIState::OnClick_ExecuteButton() {
    if (!TakesInput() || m_state != State::ExecuteConfirm) return;
    PlayMenuSound(SoundEffectKey::OK);
    // The state changes before the turn starts. A second click then fails the check above and
    // cannot start the turn twice, and whatever StartTurn sets off already finds the new state.
    SetUIState(State::AttackAnimation, true);
    BattleController::Instance()->StartTurn();
}

// Beyond the panels' edges. Nobody leaves a list or the targets that way.
void BattleUIState::OnSelect_OptionsLeftRightButton(bool isLeft) {
    BattleController& battle = *BattleController::Instance();
    // The range relies on the order of the State values: SkillSelect, ItemsSelect and ScopeSelect
    // must stay between these two ends. The same test is used further down.
    const bool isBehind = m_state >= State::SkillSelect && m_state <= State::ScopeSelect;
    // The edge button has already taken the selection when this runs. Where no move is allowed,
    // SelectFirst gives it back to the panel, or the player would be left standing on an invisible
    // edge.
    if (!TakesInput() || isBehind || (isLeft && m_state == State::LeftOptionSelect))
        return SelectFirst(m_state);
    // Being selected is itself the order to move. To the right goes the next member; to the left
    // the one before, or the first panel when the result is negative.
    if (!isLeft)
        battle.MoveToNextEquippedCharacterChoice(true);
    else if (battle.MoveToPrevEquippedCharacterChoice(true) < 0)
        SetUIState(State::LeftOptionSelect, true);
    PlayMenuSound(SoundEffectKey::Cursor);
}

void BattleUIState::TrySetBackUIState() {
    using enum State;
    // One step back for each state. States without a way back return from the default case, so the
    // cancel sound is heard only when a step was made.
    switch (m_state) {
        case RightOptionSelect:
        case ExecuteConfirm:
            // From the confirmation this leads to the last member who chose, and from a member to
            // the one before. Only a negative slot needs a change of state here.
            if (BattleController::Instance()->MoveToPrevEquippedCharacterChoice(true) < 0)
                SetUIState(LeftOptionSelect, true);
            break;
        case SkillSelect:
        case ItemsSelect:
            SetUIState(RightOptionSelect);
            break;
        case ScopeSelect:
            // An attack picked straight from the commands goes back to them. For the rest, an item
            // in the command tells the item list from the skill list.
            SetUIState(!IsFromList()                     ? RightOptionSelect
                       : curCreatingBattleCommand.item() ? ItemsSelect
                                                         : SkillSelect);
            break;
        default:
            return;
    }
    PlayMenuSound(SoundEffectKey::Cancel);
}

// --- Commands

// Whoever comes back finds the command that he had chosen. The next member begins with the first
// one.
void BattleUIState::RefreshCharacterBattleOptions(State before) {
    BattleController& battle = *BattleController::Instance();
    // Read before the refresh, which can put another member in this place. The comparison below
    // needs the old one.
    const ActorData* last = battle.curChoosingActor;
    battle.RefreshCurActorAndBattleCommands();
    const ActorData* actor = battle.curChoosingActor;
    // Without a member there is nothing to list, so the player returns to the first panel.
    if (!actor) return SetUIState(State::LeftOptionSelect);
    if (battle.curCharacterBattleCommands.empty())
        return engine::LogError(
            "RefreshCharacterBattleOptions: No battle commands to display for actor: " +
                actor->characterName(),
            this);
    // The remembered slot fits only the same member's commands, and only on the way back from a
    // list or the targets. Coming from slot 2 of one member to the next, the focus goes to data
    // index 0 instead.
    if (actor == last && before >= State::SkillSelect && before <= State::ScopeSelect)
        battleCommandsMenu->FocusSlotElementIndex(prevSelectedBattleCommandElement, false, 0,
                                                  SelectMode::EndOfFrame);
    else
        battleCommandsMenu->FocusDataIndex(0, SelectMode::EndOfFrame);
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    // The state is already the new one here, so this takes the mark off the command that was held.
    RefreshBattleOptionsSelectedHolds();
    allyStatusConditionUI->RefreshStatusList(actor);
}

// What the player has come through stays marked: the command, and then the skill or item.
void BattleUIState::RefreshBattleOptionsSelectedHolds() {
    // Each slot is set to true or false, which also clears old marks. Rows are compared by data
    // index, because a scrolled list shows the same entry in another slot; unused slots are left
    // out.
    const auto hold = [](const auto& slots, bool isBehind, int dataIndex) {
        for (SlotUIElement* slot : slots)
            static_cast<RPGSlotUIElement*>(slot)->SetSelectedHold(
                isBehind && !slot->unused && slot->curValueIndex() == dataIndex);
    };
    hold(battleCommandsMenu->slotElements,
         m_state >= State::SkillSelect && m_state <= State::ScopeSelect, m_commandDataIndex);
    const bool isBehindList = m_state == State::ScopeSelect && IsFromList();
    // The place is looked up only behind a list. Elsewhere ListKey could meet no choosing member,
    // and the brackets would add an empty entry to the map. The 0 has no effect then, since
    // nothing is held.
    hold(inventorySlotsMenu->slotElements, isBehindList,
         isBehindList ? inventoryMenuLastSelections[ListKey()].first : 0);
}

// The common end of a member's choice when no target has to be picked. It plays the OK sound
// itself, so callers return at once and do not play it again.
void BattleUIState::Choose(const BattleCommand& command) {
    PlayMenuSound(SoundEffectKey::OK);
    BattleController::Instance()->ChooseBattleCommand(command);
}

// Behind a command, in its list or at its targets, the others can still be tapped.
void BattleUIState::OnClick_BattleOption(int dataIndex, int slotElementIndex) {
    const BattleController& battle = *BattleController::Instance();
    const bool areOffered = m_state >= State::RightOptionSelect && m_state <= State::ScopeSelect;
    if (!TakesInput() || !areOffered || !battle.curChoosingActor) return;
    // A copy, so the row stays valid even if the controller's list changes while the choice is
    // handed on.
    const BattleCommand row = battle.curCharacterBattleCommands.at(static_cast<size_t>(dataIndex));
    if (!IsPossible(row, *battle.curChoosingActor)) {
        // The tap has drawn the selection away from the targets, so it is put back. The command
        // being aimed is still untouched at this point.
        if (m_state == State::ScopeSelect) SelectFirst(m_state);  // he goes on aiming
        return PlayMenuSound(SoundEffectKey::Buzzer);
    }
    // The data index marks the row, the slot index brings the focus back to it, and the command is
    // what the later panels complete. All are written only after the row has passed IsPossible.
    m_commandDataIndex = dataIndex;
    prevSelectedBattleCommandElement = slotElementIndex;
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
            // Rows that get here must carry a skill or an item, since its scope decides: no scope
            // means done at once, anything else asks for a target.
            if (Chosen()->Scope() == UseScope::None) return Choose(row);
            SetUIState(State::ScopeSelect);
    }
    PlayMenuSound(SoundEffectKey::OK);
}

const BaseItemSkillData* BattleUIState::Chosen() const {
    // The skill goes before the item; the result is null when the command has neither, as with a
    // menu row.
    if (const SkillData* skill = curCreatingBattleCommand.skill()) return skill;
    return curCreatingBattleCommand.item();
}

bool BattleUIState::IsFromList() const {
    return curCreatingBattleCommand.item() || !curCreatingBattleCommand.IsTopLevelBattleCommand();
}

// --- Skills and items

// Lists remember where the player was in them, as long as the battle goes on.
BattleUIState::Position BattleUIState::ListKey() const {
    // Items share one key, as the whole party uses one list. Skills have a key for each member and
    // type: actor 3 with type 2 gives {3, 2}. The answer follows equipCategory, so that must be
    // set first.
    if (inventorySlotsMenu->equipCategory == Category::AvailableItems_Battle) return {-1, -1};
    return {BattleController::Instance()->curChoosingActor->actorIndex,
            curCreatingBattleCommand.skillTypeIndex};
}

void BattleUIState::OpenBattleInventoryMenu() {
    // There must be a choosing member when this opens; ListKey relies on it too.
    const ActorData& actor = *BattleController::Instance()->curChoosingActor;
    const bool isItems = m_state == State::ItemsSelect;
    RefreshBattleOptionsSelectedHolds();
    rightCharacterStatusPanelElement->Refresh(&actor, false, nullptr);
    inventorySlotsMenu->equipCategory =
        isItems ? Category::AvailableItems_Battle : Category::SkillTypeBattleCommands;
    if (isItems) {
        const size_t count = InventoryManager::Instance()->availableItemsInBattleList().size();
        // The new count is stored and the old one compared. Going from 5 kinds to 4 forgets the
        // place, since rows have moved; 4 and 4 again keeps it.
        if (std::exchange(lastAvailableItemsInBattleCount, count) != count)
            inventoryMenuLastSelections.erase(ListKey());
    } else {
        inventorySlotsMenu->skillDataList =
            actor.GetAvailableSkillsOfSkillType(curCreatingBattleCommand.skillTypeIndex);
    }
    // The size depends on the number of values, so this comes after the category and the skills
    // are set, and before a row is focused.
    FitList();
    const auto last = inventoryMenuLastSelections.find(ListKey());
    const Position place = last == inventoryMenuLastSelections.end() ? Position() : last->second;
    // Row and scroll offset are restored together, so the list looks as it did when the player
    // left it.
    inventorySlotsMenu->FocusDataIndexWithFixedOffset(place.first, place.second,
                                                      SelectMode::EndOfFrame);
    RPGAudioPool::Instance()->MuteNextSelectedSound();
}

// A short list leaves the enemies their room. It stands on the screen's foot, as the panels do.
void BattleUIState::FitList() {
    const auto& slots = inventorySlotsMenu->slotElements;
    // No more rows count than there are slots; the rest is reached by scrolling. At least one slot
    // must exist, as its height is measured.
    const int rows = std::min(inventorySlotsMenu->GetValuesCount(), static_cast<int>(slots.size()));
    const float rowHeight = engine::RectTransform::Of(*slots.front()->Owner()).Size().y;
    constexpr float edges = 12;
    // With rows of 30 and a party area of 150, 3 rows need 102 and get 150. 8 rows need 252 and
    // start at 150 - 252 = -102, above the area's top. Either way the lower edge is at 150.
    const float height = std::max(edges + rowHeight * static_cast<float>(rows), m_partySize.y);
    engine::RectTransform::Of(*inventorySlotsMenu->Owner())
        .SetFromUpperLeft(engine::Axis::Vertical, m_partySize.y - height, height);
}

// A finger that only scrolls the list while a target is chosen leaves no row lit.
void BattleUIState::OnInventorySelect(int dataIndex) {
    // The selection goes back to the targets, and the description is left as it was.
    if (m_state == State::ScopeSelect) return SelectFirst(m_state);
    if (m_state == State::SkillSelect || m_state == State::ItemsSelect)
        ShowTop(inventorySlotsMenu->GetDescriptionTextAtDataIndex(dataIndex));
}

// While a target is chosen, the others in the list can still be tapped.
void BattleUIState::OnInventorySubmit(int dataIndex) {
    const BattleController& battle = *BattleController::Instance();
    if (!TakesInput() || m_state < State::SkillSelect || m_state > State::ScopeSelect) return;
    // The list's category is asked, not the state, because ScopeSelect may stand behind either
    // list.
    const bool isItems = inventorySlotsMenu->equipCategory == Category::AvailableItems_Battle;
    const auto index = static_cast<size_t>(dataIndex);
    // Work goes on in a copy. If the row turns out unusable, the command already being aimed stays
    // as it was. The copy also keeps the skill type, which ListKey and a reopened list need.
    BattleCommand command = curCreatingBattleCommand;
    if (isItems) {
        command.battleCommandType = CommandType::Item;
        command.itemIndex =
            InventoryManager::Instance()->availableItemsInBattleList().at(index).databaseIndex();
    } else {
        command.battleCommandType = CommandType::Skill;
        command.skillIndex = inventorySlotsMenu->skillDataList.at(index)->id;
    }
    // Items are checked against the party, which owns them, and skills against the member who
    // would use them.
    const bool isUsable = isItems ? battle.party.Usable(*command.item())
                                  : battle.curChoosingActor->Usable(command.skill());
    if (!isUsable) return PlayMenuSound(SoundEffectKey::Buzzer);
    curCreatingBattleCommand = command;
    // Stored before the state changes, because the mark on the chosen row is found through this
    // entry.
    inventoryMenuLastSelections[ListKey()] = {dataIndex, inventorySlotsMenu->m_slotValueOffsetY};
    if (Chosen()->Scope() == UseScope::None) return Choose(command);
    PlayMenuSound(SoundEffectKey::OK);
    SetUIState(State::ScopeSelect);
}

}  // namespace BattleSystem
