#pragma once

#include <string>

#include "database/text/TermReference.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class Label;
class Selectable;
class TextField;
}  // namespace engine

namespace Plotwright {

class ActorData;
class CharacterStatusElementCore;
class LetterBoard;
class MenuButtonElement;
class OnScreenButtonExtended;

// Gives one of the actors another name: typed, or put together from the letters on the screen.
class NameInputProcessingUIState : public MenuScreen<NameInputProcessingUIState> {
    ENGINE_CLASS(NameInputProcessingUIState, engine::Component)

public:
    // --- Whoever opens it sets these before
    int actorIndex = 1;
    int maxCharacters = 6;

    // --- Authored
    bool focusInputFieldImmediately = true;  // for who has a keyboard
    engine::Ref<MenuButtonElement> nameButtonElement, confirmButtonElement;
    engine::Ref<engine::TextField> nameInputField;
    engine::Ref<engine::Label> spacingText;  // has a line for each letter that there is room for
    TermReference letterLine;
    engine::Ref<LetterBoard> letterBoard;
    engine::Ref<CharacterStatusElementCore> coreElement;
    engine::Ref<engine::SceneObject> hints, typingHints;  // the latter while a keyboard types
    engine::Ref<OnScreenButtonExtended> eraseHint;        // among those

    bool nameInputMenuActive = false;

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetNameInputProcessingMenuActive(true); }
    void ExitState(engine::Component*) override { SetNameInputProcessingMenuActive(false); }
    void UpdateActiveState() override;

private:
    void SetNameInputProcessingMenuActive(bool active);
    ActorData* Actor() const;  // none, with an error, when there is no such actor
    void ShowActor(const ActorData& actor);
    void PopulateSpacingText();
    void OnClick_NameInput();
    bool IsTypedOn() const;
    void TypeOn();
    void ShowHints();
    void OnLetterChosen(const std::string& letter);
    void OnClick_ConfirmButton();

    bool waitForFocus = false;  // the field is selected, and not edited yet
    std::string lastName;
};

}  // namespace Plotwright
