#include "battle/screen/BattleUIState.h"

#include "battle/BattleController.h"
#include "battle/screen/BattleCommandsMenu.h"
#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/input/InputWrapper.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/pictures/ScreenTintController.h"
#include "screens/title/GameOverUIState.h"
#include "ui/CanvasGroupFader.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleUIState, canvasGroupFader_main, battleBackground, transitionImage,
              defaultBackground, troopDisplayElements, troopDisplayUI,
              allCharactersPosition, battleAnimator, battlePopupHandler, lowerPanelGroup,
              topTextBar, topText, leftOptionsPanel, executePanel, characterStatusPanel,
              fightButton, escapeButton, executeButton, groupTargetButton, battleCommandsMenu,
              inventorySlotsMenu, characterStatusPanelElements, allFoesTermReference,
              randomFoesTermReference, allAlliesTermReference, goldGVRef)

void BattleUIState::OnAwake() {
    BattleStage::SetCurrent(this);
    SubscribeToPanels();
    SetUIState(State::Inactive);
    canvasGroupFader_main->SetIsVisibleInstant(false);
    canvasGroupFader_main->alphaChangeCallback.Subscribe(
        this, [](float alpha) { ScreenTintController::Instance()->OnBattleUIFade(alpha); });
    transitionImage->SetEnabled(false);
}

void BattleUIState::DestroyStep() {
    if (&BattleStage::Current() == this) BattleStage::SetCurrent(nullptr);
}

void BattleUIState::ExitState(engine::Component* nextStateBehaviour) {
    if (m_state == State::Inactive || m_state == State::TransitionOutAnimation) return;
    const bool isGameOver = nextStateBehaviour && nextStateBehaviour == GameOverUIState::Instance();
    SetUIState(State::TransitionOutAnimation);
    StartRoutine(RunClosing(isGameOver));
}

bool BattleUIState::IsInFront() const { return UIStateController::Instance()->IsState(this); }

void BattleUIState::UpdateActiveState() {
    TurnToMessages();
    if (!m_isBehindMessage && InputWrapper::IsActionPressed(InputWrapperAction::BACK, true))
        TrySetBackUIState();
}

// While somebody speaks, the panels make room, and nothing in them can be pressed.
void BattleUIState::TurnToMessages() {
    const bool isSpeaking = RPGDialogueBoxManager::Instance()->showingAnyUI();
    if (std::exchange(m_isBehindMessage, isSpeaking) == isSpeaking) return;
    lowerPanelGroup->SetActive(!isSpeaking && m_state != State::BattleResults);
    engine::EventSystem& events = *engine::EventSystem::Current();
    if (isSpeaking && events.Selected() && events.Selected()->IsInside(Owner()))
        events.Select(nullptr);
    if (!isSpeaking && m_state < State::AttackAnimation) SetUIState(m_state);
}

void BattleUIState::SetUIState(State newState) {
    using enum State;
    m_state = newState;
    const bool isList = newState == SkillSelect || newState == ItemsSelect;
    const bool isCommand = newState == RightOptionSelect || isList || newState == ScopeSelect;
    leftOptionsPanel->SetActive(newState == LeftOptionSelect);
    battleCommandsMenu->Owner()->SetActive(isCommand);
    executePanel->SetActive(newState == ExecuteConfirm);
    inventorySlotsMenu->Owner()->SetActive(isList);
    characterStatusPanel->SetActive(!isList);
    if (newState == Inactive || newState == TransitionInAnimation || newState == BattleResults)
        lowerPanelGroup->SetActive(false);
    else
        lowerPanelGroup->SetActive(!m_isBehindMessage);
    topTextBar->SetActive(isList || newState == ScopeSelect);
    for (TroopBattleDisplayElement* element : troopDisplayElements) element->highlighted = false;
    Refresh();
    if (!m_isBehindMessage) SelectFirst();
}

// --- Drawing

void BattleUIState::Refresh() {
    const BattleController& battle = *BattleController::Instance();
    if (m_state == State::Inactive || !battle.curTroopData) return;
    const bool isChoosing = m_state >= State::RightOptionSelect && m_state <= State::ItemsSelect;
    for (size_t slot = 0; slot < characterStatusPanelElements.size(); ++slot) {
        const int index = static_cast<int>(slot);
        characterStatusPanelElements[slot]->Refresh(
            BattleController::GetAllyByPartyIndex(index),
            isChoosing && index == battle.curChoosingActorSlotIndex);
    }
    for (size_t i = 0; i < troopDisplayElements.size(); ++i) {
        const int index = static_cast<int>(i);
        const Enemy* enemy = battle.FindEnemyWithMemberIndex(index);
        if (battle.DeathAnimationIsRunningForBattler(index)) continue;
        if (enemy && i < battle.curTroopData->members.size())
            troopDisplayElements[i]->RefreshData(*enemy, battle.curTroopData->members[i]);
        else
            troopDisplayElements[i]->Hide();
    }
}

void BattleUIState::ShowTop(const std::string& text) {
    topTextBar->SetActive(!text.empty());
    const bool isLong = inventorySlotsMenu->Owner()->IsActiveItself() || text.find('\n') != text.npos;
    engine::RectTransform::Of(*topTextBar)
        .SetFromUpperLeft(engine::Axis::Vertical, 4, isLong ? 56 : 34);
    topText->text = text;
}

}  // namespace BattleSystem
