/*
 * Runs the title menu, whose buttons lead to other screens, begin a new game or quit. EnterState
 * readies the music, the fade and the buttons, then SetMainMenuState shows the menu with a fitting
 * button selected. Leaving for another screen keeps the menu visible behind it; ExitState hides it
 * just when no screen follows.
 */
#include "screens/title/MainMenuUIState.h"

#include "core/debug/DebugManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/music/MusicPlayerUIState.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/saves/SaveMenuUIState.h"
#include "screens/title/DebugLoadMenuUIState.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/LightbarManager.h"
#include "services/feedback/LightbarSource.h"
#include "services/feedback/SpectrumHapticsController.h"
#include "ui/ScreenFade.h"
#include "ui/UIStaticFunctions.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"

namespace Plotwright {

ENGINE_FIELDS(MainMenuUIState, buttonsCanvasGroupFader, newGameButton, continueButton,
              optionsButton, musicPlayerButton, debugLoadButton, quitButton,
              verticalLayoutGroupNavigationHelper, titleScreenGraphicImage, mainMainLightbarSource)

namespace {

template <class Screen>
void LeadTo(engine::Button& button) {
    // Screen::Instance() is looked up at the click, so the other screen need not exist yet when
    // OnAwake subscribes.
    button.onClick.Subscribe(&button, [] {
        UIStateController::Instance()->SetUIState(Screen::Instance(), false, false);
    });
}

}  // namespace

void MainMenuUIState::OnAwake() {
    newGameButton->onClick.Subscribe(this, &MainMenuUIState::OnClick_NewGameButton);
    LeadTo<SaveMenuUIState>(*continueButton);
    LeadTo<OptionsMenuUIState>(*optionsButton);
    LeadTo<MusicPlayerUIState>(*musicPlayerButton);
    LeadTo<DebugLoadMenuUIState>(*debugLoadButton);
    // Stays hidden until the debug controls are switched on; switching them off again doesn't hide
    // it.
    debugLoadButton->Owner()->SetActive(false);
    quitButton->onClick.Subscribe(this, &MainMenuUIState::OnClick_QuitButton);
    SetMainMenuState(false);
}

void MainMenuUIState::EnableStep() {
    DebugManager::Instance()->debugControlsActiveSet.Subscribe(this, [this](bool areActive) {
        if (!areActive) return;
        debugLoadButton->Owner()->SetActive(true);
        RefreshNavigation();
    });
}

void MainMenuUIState::DisableStep() {
    // The manager may be gone already when this is disabled, as at shutdown.
    if (DebugManager::HasInstance())
        DebugManager::Instance()->debugControlsActiveSet.Unsubscribe(this);
}

void MainMenuUIState::RefreshNavigation() {
    // First which buttons there are, then the links between them, so this has to be called after a
    // button is shown or hidden.
    verticalLayoutGroupNavigationHelper->RefreshSelectablesFromChildren();
    verticalLayoutGroupNavigationHelper->RefreshSelectableNavigation();
}

void MainMenuUIState::FirstFrameStep() {
    engine::Sprite* picture = SystemDatabase::Instance()->titleScreenGraphic;
    titleScreenGraphicImage->sprite = picture;
    titleScreenGraphicImage->color = picture ? engine::Color::White() : engine::Color::Black();
}

void MainMenuUIState::SetMainMenuState(bool setEnabled, engine::Button* selectButton) {
    canvasGroupFader->SetIsVisibleInstant(setEnabled);
    // Set apart from the whole, since BeginGame hides the buttons and leaves the rest of the title
    // in view.
    buttonsCanvasGroupFader->SetIsVisibleInstant(setEnabled);
    if (mainMainLightbarSource) mainMainLightbarSource->SetEnabled(setEnabled);
    if (!setEnabled) return;
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    UIStaticFunctions::SelectSelectable(this, selectButton,
                                        UIStaticFunctions::SelectSelectableMode::Instant);
    // A game left for the title may still have its light colour and vibration going.
    LightbarManager::Instance()->ResetBaseColor();
    HapticsWrapper::Instance()->StopAllHaptics();
    SpectrumHapticsController::Instance()->runSpectrumOutput = false;
    LetterboxArtManager::Instance()->SwitchToMainMenuLetterboxArt();
}

void MainMenuUIState::EnterState(engine::Component* prevStateBehaviour) {
    // It goes on if it plays already.
    RPGAudioPool::Instance()->Play(&SystemDatabase::Instance()->titleScreenMusic,
                                   RPGSoundType::BGM);
    const bool isCovered =
        ScreenFade::screenFadeState() != ScreenFade::ScreenFadeState::OverlayInactive;
    // Fades in just when no screen came before and no fade is in place: coming back from the
    // options needs none, and a fade already there is left alone.
    if (!prevStateBehaviour && !isCovered) ScreenFade::SetFadeIn();
    const bool hasSave = SavegameDataManager::Instance()->FileExists_Any();
    continueButton->Owner()->SetActive(hasSave);
    RefreshNavigation();
    auto isFrom = [&](engine::Component* screen) {
        // The first test matters: without it, no previous screen would equal an Instance() that is
        // null.
        return prevStateBehaviour && prevStateBehaviour == screen;
    };
    // Back from the options or the music player, the button that led there is selected again. From
    // the save menu, or with no screen before, it is Continue if there is a save and New Game if
    // not.
    SetMainMenuState(true, isFrom(OptionsMenuUIState::Instance())   ? optionsButton
                           : isFrom(MusicPlayerUIState::Instance()) ? musicPlayerButton
                           : hasSave                                ? continueButton
                                                                    : newGameButton);
}

void MainMenuUIState::ExitState(engine::Component* nextStateBehaviour) {
    if (!nextStateBehaviour) SetMainMenuState(false);
    // The menu stays up behind the music player, but its light gives way. EnterState turns it on
    // again through SetMainMenuState(true).
    if (mainMainLightbarSource && nextStateBehaviour == MusicPlayerUIState::Instance())
        mainMainLightbarSource->SetEnabled(false);
}

void MainMenuUIState::OnClick_NewGameButton() {
    // Comes first, so that the data of the new game is ready before the scene load starts.
    SavegameDataManager::Instance()->PrepareNewGame();
    BeginGame(RPGGameManager::GetNewGameTransitionParams());
}

void MainMenuUIState::BeginGame(std::shared_ptr<RPGSceneTransitionParameters> toMap) {
    buttonsCanvasGroupFader->SetIsVisibleInstant(false);
    LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(true);
    GameManager::Instance()->LoadScene(toMap);
}

void MainMenuUIState::OnClick_QuitButton() { engine::Game::Current().Quit(); }

}  // namespace Plotwright
