/*
 * Holds the title screen's buttons, picture and optional light source as references, and declares
 * the hooks in which it acts on entering, leaving, enabling and the first frame. Both forms of
 * SetMainMenuState end in the one with two arguments, which gets newGameButton as the button to
 * select unless the caller names another.
 */
#pragma once

#include "screens/menus/MenuScreen.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Plotwright {

class LightbarSource;
class VerticalLayoutGroupNavigationHelper;
struct RPGSceneTransitionParameters;

// The title, where games begin.
class MainMenuUIState : public MenuScreen<MainMenuUIState> {
    ENGINE_CLASS(MainMenuUIState, engine::Component)

public:
    engine::Ref<CanvasGroupFader> buttonsCanvasGroupFader;
    engine::Ref<engine::Button> newGameButton, continueButton, optionsButton, musicPlayerButton,
        quitButton;
    engine::Ref<engine::Button> debugLoadButton;  // shows once the testing aids do
    engine::Ref<VerticalLayoutGroupNavigationHelper> verticalLayoutGroupNavigationHelper;
    engine::Ref<engine::Image> titleScreenGraphicImage;
    engine::Ref<LightbarSource> mainMainLightbarSource;  // may be none

    // Shows the title, or hides it, at once.
    void SetMainMenuState(bool setEnabled) { SetMainMenuState(setEnabled, newGameButton); }
    void SetMainMenuState(bool setEnabled, engine::Button* selectButton);

    void OnAwake() override;
    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    // Empty, so the title adds no work of its own in a frame while it is the active state.
    void UpdateActiveState() override {}

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override;

private:
    void RefreshNavigation();
    void OnClick_NewGameButton();
    void OnClick_QuitButton();
    // The shared pointer keeps the parameters alive for as long as somebody holds a copy.
    void BeginGame(std::shared_ptr<RPGSceneTransitionParameters> toMap);
};

}  // namespace Plotwright
