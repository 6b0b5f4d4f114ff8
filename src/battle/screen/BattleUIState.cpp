/*
 * Runs the battle screen as a state machine. SetUIState carries out a change at once if both
 * option panels are still; otherwise it stores the request, and UpdateActiveState carries it out
 * in a later frame. A change arranges the panels first, then redraws party and troop, then selects
 * a control, since each step builds on the new state. What the player presses counts only while
 * nothing is hidden, pending or moving.
 */
#include "battle/screen/BattleUIState.h"

#include "battle/BattleController.h"
#include "battle/screen/BattleCommandsMenu.h"
#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/BattleResultsDisplay.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/ComboUI.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/PlayScript.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "overworld/animations/RPGAnimator.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/pictures/ScreenTintController.h"
#include "screens/widgets/StatusConditionUI.h"
#include "services/input/InputWrapper.h"
#include "ui/CanvasGroupFader.h"
#include "ui/UIStaticFunctions.h"
#include "ui/text/DialogueContainer.h"

namespace BattleSystem {
namespace {

// The lambda puts off looking for the instance: this constant is set up during static
// initialisation, when there need not be a screen yet.
const bool screenState = engine::PlayScript::AddState("battleScreen", [] {
    return std::string(engine::EnumName(BattleUIState::Instance()->state()));
});

}  // namespace

ENGINE_FIELDS(BattleUIState, canvasGroupFader_main, canvasGroupFader_LowerPanelGroup,
              battleBlackBackground, battleBackground, troopDisplayElements, troopDisplayUI,
              allCharactersPosition, battleAnimator, battlePopupHandler, comboUI,
              battleResultsDisplay, lowerPanelGroupTransform, lowerPanelGroupMoveSpeed,
              lowerPanelTransitionInLength, lowerPanelTransitionOutLength, charactersRectTransform,
              leftOptionsRectTransform, groupsToDisableInTransition, leftOptionsPanelContainer,
              rightOptionsPanelContainer, fightButton, escapeButton, executeButton,
              optionLeftButton, optionRightButton, battleCommandsMenu, characterStatusPanelElements,
              inventorySlotsMenu, rightCharacterStatusPanelElement, topTextBar, topText,
              backFromCommands, backFromTargets, allyStatusConditionUI, enemyStatusConditionUI,
              groupTargetButton, tapArea, allFoesTermReference, allAlliesTermReference,
              allDeadAlliesTermReference, oneRandomFoeTermReference, twoRandomFoesTermReference,
              threeRandomFoesTermReference, fourRandomFoesTermReference)

void BattleUIState::OnAwake() {
    BattleStage::SetCurrent(this);
    // Both sizes are read before a stretch routine can change them. The routines scale their
    // heights from these values, and StandPanelsUp restores them.
    m_partySize = charactersRectTransform->Size();
    m_leftOptionsSize = leftOptionsRectTransform->Size();
    SubscribeToPanels();
    // The state is Inactive already; the call is for its side effects, such as ArrangePanels
    // putting both option panels away without a transition.
    SetUIState(State::Inactive);
    canvasGroupFader_main->SetIsVisibleInstant(false);
    canvasGroupFader_main->alphaChangeCallback.Subscribe(
        this, [](float alpha) { ScreenTintController::Instance()->OnBattleUIFade(alpha); });
}

void BattleUIState::DestroyStep() {
    // Another screen may have become the stage since, and that one must stay registered.
    if (&BattleStage::Current() == this) BattleStage::SetCurrent(nullptr);
}

bool BattleUIState::IsInFront() const { return UIStateController::Instance()->IsState(this); }

void BattleUIState::UpdateActiveState() {
    const bool isSpeaking = RPGDialogueBoxManager::Instance()->showingAnyUI();
    // The exchange stores the new value and returns the old one, so the handler runs only in the
    // frame in which speech begins or ends.
    if (std::exchange(m_isBehindMessage, isSpeaking) != isSpeaking) OnShowBattleText(isSpeaking);
    // The first events are over, and none of them has spoken.
    if (m_hideState == HideState::Text && !isSpeaking &&
        BattleController::Instance()->phase == BattleController::Phase::Input)
        SetHideState(HideState::None, true);
    tapArea->SetActive(m_state == State::AttackAnimation);
    if (m_state == State::ScopeSelect) RefreshBattleOptionsSelectedHolds();  // lists may scroll
    MoveLowerPanelGroupTransform(true);
    if (m_nextState && !PanelsAreMoving()) {
        // Copied out, because SetUIState resets m_nextState before it has finished with the
        // values.
        const auto [next, useTransition] = *m_nextState;
        SetUIState(next, useTransition);
    }
    if (TakesInput() && InputWrapper::IsActionPressed(InputWrapperAction::BACK, true))
        TrySetBackUIState();
}

void BattleUIState::SetUIState(State newState, bool useTransition) {
    // The old state stays in force until the panels are still, so a caller can't count on state()
    // having changed on return.
    if (PanelsAreMoving()) {
        m_nextState = {newState, useTransition};
        return;
    }
    // A request still waiting is dropped, or it would replace this newer state in a later frame.
    m_nextState.reset();
    // The next member's commands open in the same rows, and a direction held on isn't for them.
    // Once the battle has faded, though, the player may be in a menu already.
    if (newState != State::Inactive)
        UIStaticFunctions::SelectSelectable(this, nullptr,
                                            UIStaticFunctions::SelectSelectableMode::Instant);
    // ArrangePanels and Refresh read m_state, so it has to change before them; the old state is
    // kept for SelectFirst.
    const State before = std::exchange(m_state, newState);
    ArrangePanels(useTransition);
    for (TroopBattleDisplayElement* element : troopDisplayElements) element->highlighted = false;
    Refresh();
    // While the panels are hidden nothing is selected here; RefreshHideState makes up for it when
    // they are shown again.
    if (m_hideState == HideState::None) SelectFirst(before);
    if (newState == State::BattleResults) battleResultsDisplay->ShowResults();
}

// A waiting change bars input just as a moving panel does, because the state on screen is about to
// go. The sliding of the lower group bars nothing here.
bool BattleUIState::TakesInput() const {
    return m_hideState == HideState::None && !m_nextState && !PanelsAreMoving() &&
           BattleController::Instance()->allowInput;
}

// --- Drawing

void BattleUIState::Refresh() {
    const BattleController& battle = *BattleController::Instance();
    // RefreshTroopsDisplay reads the troop's members through this pointer, so without a troop
    // nothing is drawn.
    if (m_state == State::Inactive || !battle.curTroopData) return;
    RefreshEquippedCharacterStatusPanels();
    RefreshTroopsDisplay();
}

// Only whoever has come, gone or become somebody else is drawn anew: events may have changed the
// others' pictures.
void BattleUIState::RefreshTroopsDisplay() {
    const BattleController& battle = *BattleController::Instance();
    // New entries are null, which means that nobody is seen there. That fits the start of a
    // battle, when ArrangePanels has cleared the list and hidden all elements.
    m_shownEnemies.resize(troopDisplayElements.size());
    for (size_t i = 0; i < troopDisplayElements.size(); ++i) {
        const int index = static_cast<int>(i);
        // Skipped before the entry in m_shownEnemies is touched, so the first refresh after the
        // animation still notices that the enemy has gone.
        if (battle.DeathAnimationIsRunningForBattler(index)) continue;
        const Enemy* enemy = battle.FindEnemyWithMemberIndex(index);
        const bool isSeen = enemy && !TroopBattleDisplayElement::ShouldHide(*enemy);
        const EnemyData* record = isSeen ? &enemy->GetEnemyData() : nullptr;
        // If an enemy disappears, its record is compared with null and the element is hidden once;
        // at the next refresh null meets null and nothing happens.
        if (std::exchange(m_shownEnemies[i], record) == record) continue;
        if (isSeen)
            troopDisplayElements[i]->RefreshData(*enemy, battle.curTroopData->members[i],
                                                 battle.SpiderSprite(index));
        else
            troopDisplayElements[i]->Hide();
    }
}

}  // namespace BattleSystem
