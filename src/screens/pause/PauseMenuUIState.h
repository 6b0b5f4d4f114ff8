#pragma once

#include "core/scenes/IGamePauser.h"
#include "engine/data/Enum.h"
#include "screens/menus/MenuScreen.h"
#include "ui/UIStaticFunctions.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

class CharacterStatusSlotsMenu;
class MenuButtonElement;
class SetTextFromGameVariable;
class VerticalLayoutGroupNavigationHelper;

// The menu that PAUSE opens on a map: the party, and the way to all screens about it. Where the
// story forbids these, it is a small one.
class PauseMenuUIState : public MenuScreen<PauseMenuUIState>, public IGamePauser {
    ENGINE_CLASS(PauseMenuUIState, engine::Component)

public:
    // --- Opening and closing: PauseMenuUIState.cpp
    enum class PauseMenuShowability { CanShow, CannotShow, WaitToShow };
    PauseMenuShowability CanShowPauseMenu(bool fromGameplay) const;
    bool CanShowFullPauseMenu() const;
    bool CanHidePauseMenu() const;
    bool TryShowPauseMenuFromGameplay();
    bool TryHidePauseMenu();
    void RequestShowFromCutscene() { showingFromCutscene = true; }  // right before it is entered
    // A screen that opens over it leaves it visible, and the game paused.
    void HidePauseMenu(bool remainVisible);
    void QuitToTitle();
    bool pauseMenuActive() const { return m_pauseMenuActive; }
    bool pendingShowRequest = false;  // PAUSE was pressed, and the player is to stand still

    void OnAwake() override;
    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override;

    // --- Authored
    engine::Ref<VerticalLayoutGroupNavigationHelper> navigationHelper;
    engine::Ref<CharacterStatusSlotsMenu> characterStatusSlotsMenu;
    engine::Ref<engine::CanvasGroup> fullPauseMenuCanvasGroup, lightPauseMenuCanvasGroup;
    engine::Ref<MenuButtonElement> itemsButton, skillsButton, equipmentButton, statusButton,
        optionsButton, quitButton;
    engine::Ref<MenuButtonElement> optionsButton2, quitButton2;  // of the small menu
    engine::Ref<CanvasGroupFader> quitConfirmMenuFader;
    engine::Ref<MenuButtonElement> quitCancelButton, quitConfirmButton;
    engine::Ref<engine::SceneObject> difficultyContainer;
    engine::Ref<engine::Label> difficultyModeText;
    engine::Ref<engine::Image> difficultyModeIcon;
    engine::Ref<SetTextFromGameVariable> magsText;  // the party's money

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;

private:
    void ShowPauseMenu(bool fromGameplay, bool isFullPauseMenu, MenuButtonElement* selection,
                       bool startInCharacterSlots);
    void OnBackButtonPressed();
    void OnGameSessionChanged();
    void RefreshDifficultyModeUI();

    // --- Buttons
    using Mode = UIStaticFunctions::SelectSelectableMode;
    void ListenToButtons();
    void Select(const MenuButtonElement* element, Mode mode);
    void SetQuitConfirmMenuVisible(bool setVisible);

    // --- Choosing whom a screen is about: PauseMenuCharacters.cpp
    void ChooseCharacterFor(MenuButtonElement* button);
    void LeaveCharacterSlots();
    void ReleaseChoosenButton();
    void FocusCharacterStatusSlotsMenu();
    void UpdateLastChosenCharacter(int dataIndex);
    void OnClick_CharacterSlot(int dataIndex, int elementIndex);

    bool m_pauseMenuActive = false;
    bool showingFromCutscene = false;
    engine::Ref<MenuButtonElement> curChoosenButton;  // whose character is being chosen
    engine::Ref<MenuButtonElement> lastMenuButtonElement;
    int lastChosenCharacterDataId = -1, lastChosenCharacterEquippedFirstListIndex = -1;
};

}  // namespace Plotwright
