// Where the panels are, and whether they are seen.

#include <algorithm>
#include <cmath>

#include "battle/BattleController.h"
#include "battle/screen/BattleCommandsMenu.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "database/records/ItemData.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/widgets/StatusConditionUI.h"
#include "ui/CanvasGroupFader.h"
#include "ui/text/DialogueContainer.h"

namespace BattleSystem {
namespace {

bool IsMoving(const DialogueContainer& panel) {
    return panel.state == DialogueContainer::State::Appearing ||
           panel.state == DialogueContainer::State::Disappearing;
}

// The routine runs on the panel and not on the screen, so that the next call can stop it there
// without ending the screen's own routines.
void Show(DialogueContainer& panel, bool isShown, bool useTransition) {
    panel.StopAllRoutines();  // one that was to hide it in this frame
    panel.StartRoutine(isShown ? panel.AppearIfHidden(useTransition, false)
                               : panel.DisappearIfVisible(useTransition, false));
}

// An item's own icon goes before the one of the command.
engine::Sprite* IconOf(const BattleCommand& command) {
    return command.item() ? command.item()->icon.Get() : command.GetIconSprite();
}

}  // namespace

// Changes of state wait for these two panels only. Neither the sliding of the group nor the
// stretch routines hold them up.
bool BattleUIState::PanelsAreMoving() const {
    return IsMoving(*leftOptionsPanelContainer) || IsMoving(*rightOptionsPanelContainer);
}

// What the state wants to be seen.
void BattleUIState::ArrangePanels(bool useTransition) {
    using enum State;
    // Relies on the order of the enum: a state added between these two would count as choosing as
    // well.
    const bool isChoosing = m_state >= RightOptionSelect && m_state <= ExecuteConfirm;
    const bool isForFriends =
        m_state == ScopeSelect && Chosen() && UseScopeExt::ForFriends(Chosen()->Scope());
    // A skill from the list leaves it open while foes are aimed at. If it is for friends, the list
    // closes, because the party's panels, which are off while a list is shown, are needed as
    // targets.
    const bool isList = m_state == SkillSelect || m_state == ItemsSelect ||
                        (m_state == ScopeSelect && IsFromList() && !isForFriends);
    Show(*leftOptionsPanelContainer, m_state == LeftOptionSelect, useTransition);
    Show(*rightOptionsPanelContainer, isChoosing, useTransition);
    battleCommandsMenu->SetMenuCommandsActive(m_state != ExecuteConfirm);
    executeButton->Owner()->SetActive(m_state == ExecuteConfirm);
    inventorySlotsMenu->Owner()->SetActive(isList);
    rightCharacterStatusPanelElement->Owner()->Parent()->SetActive(isList);
    // The enum's order matters here, too: Inactive and TransitionInAnimation come first, and in
    // both the party is off.
    charactersRectTransform->Owner()->SetActive(!isList && m_state > TransitionInAnimation);
    backFromCommands->SetActive(m_state != ScopeSelect);
    backFromTargets->SetActive(m_state == ScopeSelect);
    ShowTop("");
    allyStatusConditionUI->DisableStatusList();
    enemyStatusConditionUI->DisableStatusList();
    if (m_state == TransitionInAnimation) {
        // Forgetting the last battle's records forces every visible enemy to be drawn. Otherwise
        // one with the same record in the same place would count as unchanged and stay hidden.
        m_shownEnemies.clear();
        for (TroopBattleDisplayElement* element : troopDisplayElements) element->Hide();
        // StartHidden is used up here and becomes ForceHidden; whatever else the last battle left,
        // such as Text, is reset.
        m_hideState =
            m_hideState == HideState::StartHidden ? HideState::ForceHidden : HideState::None;
        RefreshHideState(false);
        StandPanelsUp();
        // Jumps, so that the group isn't seen sliding from where the last battle left it.
        MoveLowerPanelGroupTransform(false);
    }
    // The party was set active above for this state as well, so that it can be seen folding; the
    // routine switches it off at its end.
    if (m_state == BattleResults) StartRoutine(LowerPanelGroupStretchOutRoutine());
}

// Its window ends behind the last one who is there.
void BattleUIState::FitParty() {
    constexpr float edge = 2;
    // Each filled slot overwrites the width, so the last one decides. A panel at 120 that is 60
    // wide gives 120 + 60 + 2 = 182. With nobody there the old width stays.
    for (size_t slot = 0; slot < characterStatusPanelElements.size(); ++slot) {
        if (!BattleController::GetAllyByPartyIndex(static_cast<int>(slot))) continue;
        const auto& panel = engine::RectTransform::Of(*characterStatusPanelElements[slot]->Owner());
        m_partySize.x = panel.AnchoredPosition().x + panel.Size().x + edge;
    }
    // The height is kept as it is, because a stretch routine may be halfway through changing it.
    charactersRectTransform->SetSize({m_partySize.x, charactersRectTransform->Size().y});
}

// While others act, the party stands in the middle.
float BattleUIState::LowerPanelGroupPlace() const {
    using enum State;
    const float width = m_leftOptionsSize.x;
    const bool isChoosing = m_state >= RightOptionSelect && m_state <= ExecuteConfirm;
    const bool isWatching = m_state == AttackAnimation || m_state == BattleResults;
    const float room =
        engine::RectTransform::Of(*canvasGroupFader_LowerPanelGroup->Owner()).Size().x;
    // The party stands behind the left options within the group, so their width is taken off. With
    // room 320, party 181 and options 80 this is floor(69.5) - 80 = -11, and the party begins at
    // 69.
    const float middle = std::floor((room - m_partySize.x) / 2) - width;
    return isChoosing ? -width : isWatching ? middle : 0;
}

// A waiting change counts as well: the place is still reckoned from the old state and may be
// another one as soon as the change is made.
bool BattleUIState::PartyIsOnItsWay() const {
    return m_nextState || lowerPanelGroupTransform->AnchoredPosition().x != LowerPanelGroupPlace();
}

void BattleUIState::MoveLowerPanelGroupTransform(bool useTransition) {
    // Worked out anew at each call, so a change of state or party width redirects a slide that is
    // under way.
    const float target = LowerPanelGroupPlace();
    engine::Vector2 place = lowerPanelGroupTransform->AnchoredPosition();
    if (place.x == target) return;
    // At a speed of 1000 and 0.02 seconds a frame, a step is 20. A distance of 50 takes three
    // frames: 20, 20 and the remaining 10.
    const float step = lowerPanelGroupMoveSpeed * engine::Time::Delta();
    place.x = useTransition ? engine::MoveTowards(place.x, target, step) : target;
    lowerPanelGroupTransform->SetAnchoredPosition(place);
}

// --- Unfolding

// However the last battle has left them.
void BattleUIState::StandPanelsUp() {
    // LowerPanelGroupStretchOutRoutine ends with these groups at alpha 0, so they have to be
    // raised again for the next battle.
    for (engine::CanvasGroup* group : groupsToDisableInTransition) group->alpha = 1;
    charactersRectTransform->SetSize(m_partySize);
    leftOptionsRectTransform->SetSize(m_leftOptionsSize);
    for (CharacterBattleStatusElement* panel : characterStatusPanelElements)
        panel->menuButtonElement->SetActiveAnimationHold(false);
}

engine::Routine BattleUIState::LowerPanelGroupStretchInRoutine() {
    for (engine::CanvasGroup* group : groupsToDisableInTransition) group->alpha = 0;
    // The loop ends only after a pass in which the time has reached the length, so its last pass
    // sets the full height.
    for (float time = 0; time < lowerPanelTransitionInLength; co_await engine::NextFrame()) {
        time += engine::Time::Delta();
        // Of 0.2 seconds, 0.1 gives half the height. The limit keeps a long last frame from
        // stretching the panels beyond their full size.
        const float share = std::min(time / lowerPanelTransitionInLength, 1.0f);
        charactersRectTransform->SetSize({m_partySize.x, m_partySize.y * share});
        leftOptionsRectTransform->SetSize({m_leftOptionsSize.x, m_leftOptionsSize.y * share});
    }
    for (engine::CanvasGroup* group : groupsToDisableInTransition) group->alpha = 1;
}

engine::Routine BattleUIState::LowerPanelGroupStretchOutRoutine() {
    for (engine::CanvasGroup* group : groupsToDisableInTransition) group->alpha = 0;
    for (float time = 0; time < lowerPanelTransitionOutLength; co_await engine::NextFrame()) {
        time += engine::Time::Delta();
        const float share = 1 - std::min(time / lowerPanelTransitionOutLength, 1.0f);
        charactersRectTransform->SetSize({m_partySize.x, m_partySize.y * share});
    }
    // Off first, then back to full size: nobody sees it jump, and the next state to show the party
    // finds it unfolded.
    charactersRectTransform->Owner()->SetActive(false);
    charactersRectTransform->SetSize(m_partySize);
}

// --- Hiding

void BattleUIState::SetHideState(HideState setHideState, bool stretchIn) {
    // While StartHidden is set, the first call gets ForceHidden whatever it asks for; the next one
    // gets what it asks for.
    m_hideState = m_hideState == HideState::StartHidden ? HideState::ForceHidden : setHideState;
    RefreshHideState(stretchIn);
}

// While somebody speaks, the panels make room. Behind the last words of a battle they stay away.
void BattleUIState::OnShowBattleText(bool showingText) {
    // Speech neither lifts nor replaces forced hiding.
    if (m_hideState == HideState::ForceHidden) return;
    const BattleController& battle = *BattleController::Instance();
    if (!showingText && battle.troop.AllDead()) return;
    SetHideState(showingText ? HideState::Text : HideState::None, false);
}

void BattleUIState::RefreshHideState(bool stretchIn) {
    const bool isShown = m_hideState == HideState::None;
    canvasGroupFader_LowerPanelGroup->SetIsVisibleInstant(isShown);
    if (stretchIn) StartRoutine(LowerPanelGroupStretchInRoutine());
    // Hidden panels must not keep the selection, but one outside this screen, say in a message, is
    // left alone. Once they are shown, something has to be selected again, since SetUIState skips
    // that while they are hidden.
    engine::EventSystem& events = *engine::EventSystem::Current();
    if (isShown)
        SelectFirst(m_state);
    else if (events.Selected() && events.Selected()->IsInside(Owner()))
        events.Select(nullptr);
}

// --- Drawing

// Whoever gets a command is marked; while it is for a whole side of the party, they all are.
bool BattleUIState::IsMarked(int slot) const {
    const UseScope scope =
        m_state == State::ScopeSelect && Chosen() ? Chosen()->Scope() : UseScope::None;
    // With no scope, or one for foes, only the member whose command is being chosen is marked.
    if (!UseScopeExt::ForFriends(scope))
        return slot == BattleController::Instance()->curChoosingActorSlotIndex;
    const ActorData* actor = BattleController::GetAllyByPartyIndex(slot);
    // A scope for dead friends marks the dead, any other for all friends the living. Empty slots
    // stay unmarked, and for a single friend nobody is marked here.
    return UseScopeExt::ForAll(scope) && actor &&
           actor->Dead() == UseScopeExt::ForDeadFriends(scope);
}

void BattleUIState::RefreshEquippedCharacterStatusPanels() {
    // Fitted at each refresh, because the width depends on which slots are filled now.
    FitParty();
    const BattleController& battle = *BattleController::Instance();
    for (size_t slot = 0; slot < characterStatusPanelElements.size(); ++slot) {
        const int index = static_cast<int>(slot);
        // Commands and panels share the slot number, so there must be a command entry for each
        // panel, even where no member stands.
        characterStatusPanelElements[slot]->Refresh(BattleController::GetAllyByPartyIndex(index),
                                                    IsMarked(index),
                                                    IconOf(battle.chosenBattleCommands[slot]));
    }
}

// A name takes a line, a description up to two.
void BattleUIState::ShowTop(const std::string& text) {
    const bool isList = m_state == State::SkillSelect || m_state == State::ItemsSelect;
    // An empty text takes the bar away, which is how ArrangePanels clears it at each change of
    // state.
    topTextBar->SetActive(!text.empty());
    engine::RectTransform::Of(*topTextBar)
        .SetFromUpperLeft(engine::Axis::Vertical, 4, isList ? 56 : 34);
    topText->text = text;
}

}  // namespace BattleSystem
