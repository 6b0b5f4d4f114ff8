/*
 * Swaps between two views by asking in each frame whether a cutscene runs: the window with its
 * buttons when none does, the touch button while one does. The buttons are wired up in the first
 * frame.
 */
#include "screens/title/RoadsideMenu.h"

#include "core/saving/SavegameDataManager.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "overworld/rpg/RPGGameManager.h"
#include "ui/UIStaticFunctions.h"

namespace Plotwright {

ENGINE_FIELDS(RoadsideMenu, window, touchButton, saveButton, titleButton)

void RoadsideMenu::FirstFrameStep() {
    saveButton->onClick.Subscribe(this, &RoadsideMenu::Save);
    titleButton->onClick.Subscribe(this, &RoadsideMenu::GoToTitle);
}

void RoadsideMenu::FrameStep() {
    const bool isOpen = !CutsceneParsingManager::Instance()->inCutscene();
    // The window's own flag serves as memory of the last state. Without this exit, saveButton
    // would be selected again in each frame and the player couldn't move to titleButton.
    if (window->IsActiveItself() == isOpen) return;
    window->SetActive(isOpen);
    touchButton->SetActive(!isOpen);
    if (isOpen)
        UIStaticFunctions::SelectSelectable(this, saveButton,
                                            UIStaticFunctions::SelectSelectableMode::Instant);
}

void RoadsideMenu::Save() { SavegameDataManager::Instance()->SaveData(0); }

void RoadsideMenu::GoToTitle() {
    GameManager::Instance()->LoadScene(RPGGameManager::GetQuitGameTransitionParams());
}

}  // namespace Plotwright
