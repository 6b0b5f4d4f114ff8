/*
 * Runs the pause menu from the press of PAUSE to its closing. FrameStep asks CanShowPauseMenu and
 * hands over to the state controller; EnterState checks again, tells from the previous state where
 * the player comes from, and lets ShowPauseMenu pick the variant and the first selection. Going to
 * another screen keeps the menu visible and its pause source in place, while going back to
 * gameplay drops both. The held button, the last button and the last character are shared with the
 * choice of a character, and they decide where a return lands.
 */
#include "screens/pause/PauseMenuUIState.h"

#include <ranges>

#include "battlers/InBattle.h"
#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "screens/lists/CharacterStatusSlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/pause/EquipmentMenuUIState.h"
#include "screens/pause/ItemsMenuUIState.h"
#include "screens/pause/SkillsMenuUIState.h"
#include "screens/pause/StatusMenuUIState.h"
#include "services/feedback/AdaptiveTriggerClipManager.h"
#include "services/input/InputWrapper.h"
#include "ui/ScreenFade.h"
#include "ui/behaviours/SetTextFromGameVariable.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"

namespace Plotwright {

ENGINE_FIELDS(PauseMenuUIState, navigationHelper, characterStatusSlotsMenu,
              fullPauseMenuCanvasGroup, lightPauseMenuCanvasGroup, itemsButton, skillsButton,
              equipmentButton, statusButton, optionsButton, quitButton, optionsButton2, quitButton2,
              quitConfirmMenuFader, quitCancelButton, quitConfirmButton, difficultyContainer,
              difficultyModeText, difficultyModeIcon, magsText)

namespace {

// A reference without a variable counts as false. Callers for whom a missing one means something
// else test gameVariable() themselves.
bool Holds(const GameVariableReference& reference) {
    const GameVariable* variable = reference.gameVariable();
    return variable && variable->boolValue();
}

// The objects of a hidden variant stay active; just its alpha and its input are taken away. That
// is why ShowPauseMenu can't go by IsActive alone when it asks whether the last button belongs to
// the full menu.
void ShowVariant(engine::CanvasGroup& variant, bool isShown) {
    variant.alpha = isShown ? 1 : 0;
    variant.interactable = variant.blocksTouches = isShown;
}

}  // namespace

void PauseMenuUIState::OnAwake() {
    ListenToButtons();
    // Takes the full way of closing, so the menu starts invisible, with no held button and no
    // pause source of its own.
    HidePauseMenu(false);
}

void PauseMenuUIState::EnableStep() {
    auto& slots = *characterStatusSlotsMenu;
    slots.OnSelectAction.Subscribe(
        this, [this](int dataIndex, int) { UpdateLastChosenCharacter(dataIndex); });
    slots.OnSubmitAction.Subscribe(this, &PauseMenuUIState::OnClick_CharacterSlot);
    RPGGameManager::GameSessionChanged->Subscribe(this, &PauseMenuUIState::OnGameSessionChanged);
}

void PauseMenuUIState::DisableStep() {
    // An empty reference to the list is passed over, but the session event is let go in either
    // case, so that it can't call a disabled menu.
    if (characterStatusSlotsMenu) {
        characterStatusSlotsMenu->OnSelectAction.Unsubscribe(this);
        characterStatusSlotsMenu->OnSubmitAction.Unsubscribe(this);
    }
    RPGGameManager::GameSessionChanged->Unsubscribe(this);
}

void PauseMenuUIState::OnGameSessionChanged() {
    // What was remembered belongs to the former session. With -1 no place in the new party can
    // match, so the next focus doesn't restore the old display.
    lastChosenCharacterDataId = lastChosenCharacterEquippedFirstListIndex = -1;
    lastMenuButtonElement = nullptr;
    characterStatusSlotsMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
}

// --- Opening

void PauseMenuUIState::FrameStep() {
    const UIStateController& states = *UIStateController::Instance();
    if (m_pauseMenuActive || states.IsChangingState() || !states.CanUpdateActiveState()) return;
    // A pending request counts like a press, so the player needs to press just once while walking.
    if (pendingShowRequest || InputWrapper::IsActionPressed(InputWrapperAction::PAUSE, true))
        TryShowPauseMenuFromGameplay();
}

bool PauseMenuUIState::TryShowPauseMenuFromGameplay() {
    // While the player walks, the answer is WaitToShow: the request stays pending, nothing opens,
    // and FrameStep asks again in a later frame. CannotShow drops the request, so a press made at
    // a bad time doesn't open the menu later.
    const PauseMenuShowability showability = CanShowPauseMenu(true);
    // Also when it can show: until it is entered, the player would take another step.
    pendingShowRequest = showability != PauseMenuShowability::CannotShow;
    if (showability != PauseMenuShowability::CanShow) return false;
    UIStateController::Instance()->SetUIState(this, false, false);
    return true;
}

PauseMenuUIState::PauseMenuShowability PauseMenuUIState::CanShowPauseMenu(bool fromGameplay) const {
    using enum PauseMenuShowability;
    // These hold for a fresh opening alone. EnterState passes false, since on the way back from
    // another screen the game is still paused by this very menu, and IsPaused would refuse it.
    if (fromGameplay &&
        (UIStateController::Instance()->curUIStateBehaviour ||
         GameManager::Instance()->IsPaused() || RPGDialogueBoxManager::Instance()->showingAnyUI()))
        return CannotShow;
    // A cutscene blocks the menu unless it has asked for it through RequestShowFromCutscene.
    const bool isInCutscene =
        CutsceneParsingManager::Instance()->inCutscene() && !showingFromCutscene;
    // A running fade blocks too. Coming back from another screen isn't caught by this, as
    // HidePauseMenu(true) leaves the fader alone.
    if (BattleSystem::InBattle() || isInCutscene || canvasGroupFader->IsFading() ||
        ScreenFade::transitionActive() ||
        Holds(RURUrezaSaveHelper::Instance()->disablePauseMenuGVRef))
        return CannotShow;
    const PlayerController* player = PlayerController::Instance();
    // Refused rather than put off: a player on a move route isn't waited for.
    if (player && player->HasActiveMoveRouteController()) return CannotShow;
    // Without a player nobody has to come to a stop, so the menu can show at once.
    return !player || player->IsStandingStill() ? CanShow : WaitToShow;
}

bool PauseMenuUIState::CanShowFullPauseMenu() const {
    const GameVariableReference& access = RURUrezaSaveHelper::Instance()->menuAccessGVRef;
    // If the variable is missing, the error is logged and the full menu is granted, so the party's
    // screens stay within reach.
    if (access.gameVariable()) return Holds(access);
    engine::LogError(
        "PauseMenuUIState.CanShowPauseMenu: Unable to check menuAccessGV; GVRef GameVariable is "
        "null!",
        this);
    return true;
}

void PauseMenuUIState::EnterState(engine::Component* prevStateBehaviour) {
    // Things may have changed between the request and the entry. Leaving here comes before the
    // pause source is added, and the pending request stays set for FrameStep to decide on again.
    if (CanShowPauseMenu(false) != PauseMenuShowability::CanShow) {
        UIStateController::Instance()->SetUIState(nullptr, false, true);
        return;
    }
    pendingShowRequest = false;
    // The previous state tells how to resume: after items or options on the last button, after a
    // screen about a character among the characters. Whatever else comes before counts as an
    // opening from gameplay.
    const bool fromCommand = prevStateBehaviour == ItemsMenuUIState::Instance() ||
                             prevStateBehaviour == OptionsMenuUIState::Instance();
    const bool fromCharacter = prevStateBehaviour == SkillsMenuUIState::Instance() ||
                               prevStateBehaviour == EquipmentMenuUIState::Instance() ||
                               prevStateBehaviour == StatusMenuUIState::Instance();
    const bool isFull = CanShowFullPauseMenu();
    // Null leaves the choice to ShowPauseMenu. The small menu names its button here: options, or
    // quit where options is switched off.
    MenuButtonElement* first = isFull                                      ? nullptr
                               : optionsButton2->Owner()->IsActiveItself() ? optionsButton2.Get()
                                                                           : quitButton2.Get();
    ShowPauseMenu(!fromCommand && !fromCharacter, isFull, first, isFull && fromCharacter);
}

void PauseMenuUIState::ShowPauseMenu(bool fromGameplay, bool isFullPauseMenu,
                                     MenuButtonElement* selection, bool startInCharacterSlots) {
    m_pauseMenuActive = true;
    canvasGroupFader->SetIsVisible(true);
    ShowVariant(*fullPauseMenuCanvasGroup, isFullPauseMenu);
    ShowVariant(*lightPauseMenuCanvasGroup, !isFullPauseMenu);
    // Just for a fresh opening. After another screen the pause source is still there, and a second
    // opening sound would be out of place.
    if (fromGameplay) {
        GameManager::Instance()->AddPauseSource(this);
        // Swallows the sound of the selection made further down, so that it doesn't mix with the
        // opening sound.
        RPGAudioPool::Instance()->MuteNextSelectedSound();
        if (!showingFromCutscene) RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::OK);
    }
    if (magsText) magsText->RefreshText();
    RefreshDifficultyModeUI();
    // The button held before the other screen opened is still held, so a submitted slot leads to
    // the same kind of screen again.
    if (startInCharacterSlots) return FocusCharacterStatusSlotsMenu();

    characterStatusSlotsMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
    // The last one may be of the short menu, which is hidden now.
    if (!selection && lastMenuButtonElement && lastMenuButtonElement->Owner()->IsActive() &&
        lastMenuButtonElement->Owner()->IsInside(fullPauseMenuCanvasGroup->Owner()))
        selection = lastMenuButtonElement;
    if (selection)
        Select(selection, Mode::EndOfFrame);
    else
        navigationHelper->SetSelectedUIElementToFirst(Mode::EndOfFrame);
}

// The last mode that is on has the word. One that names no switch is always on.
void PauseMenuUIState::RefreshDifficultyModeUI() {
    // A missing variable is not off. So a mode without switches, put first, serves as the default:
    // the loop runs backwards and gets to it when all the later ones are off.
    auto isOff = [](const GameVariableReference& reference) {
        return reference.gameVariable() && !Holds(reference);
    };
    for (const auto& mode :
         SystemDatabase::Instance()->difficultyModeDisplayData | std::views::reverse) {
        if (isOff(mode.secondaryBoolGVRef) || isOff(mode.modeGVRef)) continue;
        difficultyContainer->SetActive(true);
        difficultyModeText->text = TermsDatabase::Instance()->GetString(mode.term);
        difficultyModeText->color = mode.displayColor;
        // A mode without an icon hides the image instead of showing an empty one.
        difficultyModeIcon->Owner()->SetActive(mode.modeIcon);
        difficultyModeIcon->sprite = mode.modeIcon;
        return;
    }
    // Reached when there are no modes, or each one has a switch that is off.
    difficultyContainer->SetActive(false);
}

// --- Closing

void PauseMenuUIState::ExitState(engine::Component* nextStateBehaviour) {
    // A scene load counts as leaving even if another state follows, so the pause source doesn't
    // outlive the scene.
    const bool isLeaving = GameManager::Instance()->inSceneLoadProcess() || !nextStateBehaviour;
    if (isLeaving) showingFromCutscene = false;
    HidePauseMenu(!isLeaving);
}

void PauseMenuUIState::HidePauseMenu(bool remainVisible) {
    m_pauseMenuActive = false;
    quitConfirmMenuFader->SetIsVisibleInstant(false);
    // What follows is for a real closing. A screen opened on top needs all of it kept: the fader
    // for the picture, the pause source for the halted game, the held button for the return to the
    // characters.
    if (remainVisible) return;
    showingFromCutscene = false;
    ReleaseChoosenButton();
    GameManager::Instance()->RemovePauseSource(this);
    canvasGroupFader->SetIsVisible(false);
}

void PauseMenuUIState::UpdateActiveState() {
    // Nobody can be chosen for nothing.
    engine::Need<engine::CanvasGroup>(*characterStatusSlotsMenu->Owner()).interactable =
        curChoosenButton;
    if (m_pauseMenuActive && (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true) ||
                              InputWrapper::IsActionPressed(InputWrapperAction::PAUSE, true)))
        OnBackButtonPressed();
}

void PauseMenuUIState::OnBackButtonPressed() {
    // One press undoes one level, the innermost first: the choice of a character, then the
    // question about quitting, then the menu itself.
    if (curChoosenButton)
        LeaveCharacterSlots();
    else if (quitConfirmMenuFader->isVisible)
        SetQuitConfirmMenuVisible(false);
    else if (TryHidePauseMenu())
        PlayMenuSound(SoundEffectKey::Cancel);
}

bool PauseMenuUIState::CanHidePauseMenu() const {
    const GameManager& game = *GameManager::Instance();
    // Closing has to wait until the menu is the current state, holds its pause source and has
    // finished fading in.
    return UIStateController::Instance()->IsState(this) && game.ContainsPauseSource(this) &&
           !game.inSceneLoadProcess() && !canvasGroupFader->IsFading();
}

bool PauseMenuUIState::TryHidePauseMenu() {
    if (!CanHidePauseMenu()) return false;
    bool success;
    // The controller may refuse, and success reports that. OnBackButtonPressed plays its sound
    // only for a closing that went through.
    UIStateController::Instance()->SetUIState(nullptr, success, false, false);
    return success;
}

// --- Buttons

void PauseMenuUIState::ListenToButtons() {
    auto listen = [this](MenuButtonElement* element, auto action) {
        element->Selected.Subscribe(
            this, [this](MenuButtonElement* selected) { lastMenuButtonElement = selected; });
        engine::Need<engine::Button>(*element->Owner()).onClick.Subscribe(this, [this, action] {
            ReleaseChoosenButton();  // a mouse reaches them while a character is being chosen
            action();
        });
    };
    listen(itemsButton, [] {
        UIStateController::Instance()->SetUIState(ItemsMenuUIState::Instance(), false, false);
    });
    // Each button is captured by value, since the click comes long after the loop has ended.
    for (MenuButtonElement* each : {skillsButton.Get(), equipmentButton.Get(), statusButton.Get()})
        listen(each, [this, each] { ChooseCharacterFor(each); });
    for (MenuButtonElement* each : {optionsButton.Get(), optionsButton2.Get()})
        listen(each, [] {
            UIStateController::Instance()->SetUIState(OptionsMenuUIState::Instance(), false, false);
        });
    for (MenuButtonElement* each : {quitButton.Get(), quitButton2.Get()})
        listen(each, [this] { SetQuitConfirmMenuVisible(true); });
    // The two answers don't go through listen, so neither becomes lastMenuButtonElement, and the
    // menu can't reopen on a button of a hidden question.
    engine::Need<engine::Button>(*quitCancelButton->Owner()).onClick.Subscribe(this, [this] {
        SetQuitConfirmMenuVisible(false);
    });
    engine::Need<engine::Button>(*quitConfirmButton->Owner())
        .onClick.Subscribe(this, &PauseMenuUIState::QuitToTitle);
}

void PauseMenuUIState::Select(const MenuButtonElement* element, Mode mode) {
    UIStaticFunctions::SelectSelectable(this, element->Owner()->GetComponent<engine::Button>(),
                                        mode);
}

void PauseMenuUIState::SetQuitConfirmMenuVisible(bool setVisible) {
    quitConfirmMenuFader->SetIsVisible(setVisible);
    if (setVisible)
        return UIStaticFunctions::SelectAnswer(
            this, quitCancelButton->Owner()->GetComponent<engine::Button>());
    PlayMenuSound(SoundEffectKey::Cancel);
    // The question is shared by both variants, so the focus goes back to the quit button of the
    // one in use.
    Select(CanShowFullPauseMenu() ? quitButton : quitButton2, Mode::NextFrame);
}

void PauseMenuUIState::QuitToTitle() {
    AdaptiveTriggerClipManager::Instance()->StopAllClips();
    LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(true);
    // While the load runs, CanHidePauseMenu refuses to close the menu, and ExitState treats the
    // exit as a real closing.
    GameManager::Instance()->LoadScene(RPGGameManager::GetQuitGameTransitionParams());
}

}  // namespace Plotwright
