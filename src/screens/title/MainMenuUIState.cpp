#include "screens/title/MainMenuUIState.h"

#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/saves/SaveMenuUIState.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/LightbarManager.h"
#include "services/feedback/LightbarSource.h"
#include "services/feedback/SpectrumHapticsController.h"
#include "ui/CanvasGroupFader.h"
#include "ui/ScreenFade.h"
#include "ui/UIStaticFunctions.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"

namespace Plotwright {

ENGINE_FIELDS(MainMenuUIState, buttonsCanvasGroupFader, newGameButton, continueButton,
              optionsButton, quitButton, verticalLayoutGroupNavigationHelper,
              titleScreenGraphicImage, mainMainLightbarSource)

void MainMenuUIState::OnAwake() {
    canvasGroupFader = Owner()->GetComponent<CanvasGroupFader>();
    newGameButton->onClick.Subscribe(this, &MainMenuUIState::OnClick_NewGameButton);
    continueButton->onClick.Subscribe(this, &MainMenuUIState::OnClick_ContinueButton);
    optionsButton->onClick.Subscribe(this, &MainMenuUIState::OnClick_OptionsButton);
    quitButton->onClick.Subscribe(this, &MainMenuUIState::OnClick_QuitButton);
    SetMainMenuState(false);
}

void MainMenuUIState::FirstFrameStep() {
    engine::Sprite* picture = SystemDatabase::Instance()->titleScreenGraphic;
    titleScreenGraphicImage->sprite = picture;
    titleScreenGraphicImage->color = picture ? engine::Color::White() : engine::Color::Black();
}

void MainMenuUIState::SetMainMenuState(bool setEnabled, engine::Button* selectButton) {
    canvasGroupFader->SetIsVisibleInstant(setEnabled);
    buttonsCanvasGroupFader->SetIsVisibleInstant(setEnabled);
    if (mainMainLightbarSource) mainMainLightbarSource->SetEnabled(setEnabled);
    if (!setEnabled) return;
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    UIStaticFunctions::SelectSelectable(this, selectButton,
                                        UIStaticFunctions::SelectSelectableMode::Instant);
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
    if (!prevStateBehaviour && !isCovered) ScreenFade::SetFadeIn();
    const bool hasSave = SavegameDataManager::Instance()->FileExists_Any();
    continueButton->Owner()->SetActive(hasSave);
    verticalLayoutGroupNavigationHelper->RefreshSelectablesFromChildren();
    verticalLayoutGroupNavigationHelper->RefreshSelectableNavigation();
    const bool fromOptions =
        prevStateBehaviour && prevStateBehaviour == OptionsMenuUIState::Instance();
    SetMainMenuState(true, fromOptions ? optionsButton : hasSave ? continueButton : newGameButton);
}

void MainMenuUIState::ExitState(engine::Component* nextStateBehaviour) {
    if (!nextStateBehaviour) SetMainMenuState(false);
}

void MainMenuUIState::OnClick_NewGameButton() {
    SavegameDataManager::Instance()->PrepareNewGame();
    BeginGame(RPGGameManager::GetNewGameTransitionParams());
}

void MainMenuUIState::OnClick_ContinueButton() {
    UIStateController::Instance()->SetUIState(SaveMenuUIState::Instance(), false, false);
}

void MainMenuUIState::OnClick_OptionsButton() {
    UIStateController::Instance()->SetUIState(OptionsMenuUIState::Instance(), false, false);
}

void MainMenuUIState::BeginGame(std::shared_ptr<RPGSceneTransitionParameters> toMap) {
    buttonsCanvasGroupFader->SetIsVisibleInstant(false);
    LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(true);
    GameManager::Instance()->LoadScene(toMap);
}

void MainMenuUIState::OnClick_QuitButton() { engine::Game::Current().Quit(); }

}  // namespace Plotwright
