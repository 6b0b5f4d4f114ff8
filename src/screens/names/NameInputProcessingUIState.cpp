/*
 * Runs the screen on which an actor's name is edited. SetNameInputProcessingMenuActive fills the
 * field from the actor, and UpdateActiveState then decides in each frame whether the keyboard
 * belongs to the field or to the selection. Letters from the board and erasing go through
 * OnLetterChosen, typed ones straight into the field, so the field holds the new name until
 * OnClick_ConfirmButton stores it in the actor. waitForFocus bridges the frames between asking for
 * the field and editing it; lastName stands in for an empty name.
 */
#include "screens/names/NameInputProcessingUIState.h"

#include <algorithm>

#include "battlers/ActorManager.h"
#include "core/ui_states/UIStateController.h"
#include "core/utilities/FromText.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/input/Input.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/names/LetterBoard.h"
#include "screens/widgets/CharacterStatusElementCore.h"
#include "services/input/InputSystemHelper.h"
#include "services/input/InputWrapper.h"
#include "ui/UIStaticFunctions.h"
#include "ui/touch/OnScreenButtonExtended.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;

ENGINE_FIELDS(NameInputProcessingUIState, focusInputFieldImmediately, nameButtonElement,
              confirmButtonElement, nameInputField, spacingText, letterLine, letterBoard,
              coreElement, hints, typingHints, eraseHint)

namespace {

bool IsKeyOf(InputWrapperAction action, const std::string& key) {
    const auto& bindings = InputWrapper::Instance()->actions[action]->Bindings();
    return std::ranges::any_of(bindings, [&](const engine::InputAction::Binding& each) {
        return each.path.kind == engine::DeviceKind::Keyboard && each.path.control == key;
    });
}

}  // namespace

void NameInputProcessingUIState::OnAwake() {
    canvasGroupFader->SetIsVisibleInstant(false);
    letterBoard->LetterChosen.Subscribe(this, &NameInputProcessingUIState::OnLetterChosen);
    eraseHint->pressAction.Subscribe(this, [this] { OnLetterChosen("\b"); });
    engine::Need<engine::Button>(*nameButtonElement->Owner())
        .onClick.Subscribe(this, &NameInputProcessingUIState::OnClick_NameInput);
    engine::Need<engine::Button>(*confirmButtonElement->Owner())
        .onClick.Subscribe(this, &NameInputProcessingUIState::OnClick_ConfirmButton);
}

// --- Opening and closing

void NameInputProcessingUIState::SetNameInputProcessingMenuActive(bool active) {
    nameInputMenuActive = active;
    canvasGroupFader->SetIsVisible(active);
    if (!active) return UIStaticFunctions::SelectSelectable(this, nullptr, Mode::Instant);

    // Emptied first, so that without a valid actor the element does not go on showing the one from
    // the last time.
    coreElement->RefreshDisplayAsEmpty();
    if (const ActorData* actor = Actor()) ShowActor(*actor);
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    const engine::InputDevice* device = InputSystemHelper::Instance()->lastDevice;
    const bool hasKeyboard = device && device->kind == engine::DeviceKind::Keyboard;
    if (focusInputFieldImmediately && hasKeyboard)
        OnClick_NameInput();
    else
        UIStaticFunctions::SelectSelectable(this, confirmButtonElement->button, Mode::EndOfFrame);
}

ActorData* NameInputProcessingUIState::Actor() const {
    const auto& actors = ActorManager::Instance()->actors;
    // Index 0 is refused as well: with 5 entries, 1 to 4 are valid.
    if (actorIndex <= 0 || actorIndex >= static_cast<int>(actors.size())) {
        engine::LogError("Name Input Processing: invalid actorIndex: " + std::to_string(actorIndex),
                         this);
        return nullptr;
    }
    ActorData* actor = ActorManager::Instance()->GetActor(actorIndex);
    if (!actor)
        engine::LogError(
            "Name Input Processing: null ActorData at actorIndex: " + std::to_string(actorIndex),
            this);
    return actor;
}

void NameInputProcessingUIState::ShowActor(const ActorData& actor) {
    coreElement->RefreshDisplay(&actor);
    nameInputField->characterLimit = maxCharacters;
    nameInputField->SetText(actor.characterName());
    nameInputField->SetCaretPosition(engine::CountUnits(nameInputField->Text()));
    // Read back from the field and not from the actor, so that lastName is the name as the field
    // holds it under its character limit.
    lastName = nameInputField->Text();
    PopulateSpacingText();
}

void NameInputProcessingUIState::PopulateSpacingText() {
    spacingText->text.clear();
    for (int i = 0; i < maxCharacters; ++i)
        spacingText->text += TermsDatabase::Instance()->GetString(letterLine);
}

// --- The name

void NameInputProcessingUIState::OnClick_NameInput() {
    if (nameInputField->IsEditing()) return;  // since the mouse button went down
    // The field is selected only at the end of the frame. Until then waitForFocus keeps
    // UpdateActiveState out of its last branch, which would release the button's hold again.
    waitForFocus = true;
    nameInputField->SetCaretPosition(engine::CountUnits(nameInputField->Text()));
    nameButtonElement->SetSelectedHold(true);
    UIStaticFunctions::SelectSelectable(this, nameInputField, Mode::EndOfFrame);
}

// After a click the branches take turns over the frames: once the field is selected, waitForFocus
// has it begin editing, and editing then clears waitForFocus. If the field is later selected but
// no longer edited, the cleared flag tells that the edit has ended and is not still to begin.
void NameInputProcessingUIState::UpdateActiveState() {
    ShowHints();
    if (nameInputField->IsEditing()) {
        waitForFocus = false;
    } else if (nameInputField->IsSelected()) {
        if (waitForFocus) return nameInputField->BeginEditing();
        nameButtonElement->SetSelectedHold(false);
        if (nameInputField->Text().empty()) nameInputField->SetText(lastName);
        // Whoever types a name and presses Enter twice is done.
        UIStaticFunctions::SelectSelectable(this, confirmButtonElement->button, Mode::EndOfFrame);
    } else if (!waitForFocus) {
        nameButtonElement->SetSelectedHold(false);  // a mouse went on to something else
        // Typing is asked about before BACK, so a key that does both counts as a letter.
        if (IsTypedOn())
            TypeOn();
        else if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true))
            OnLetterChosen("\b");
    }
}

// Some letters are also keys that move the selection, but a capital is always meant as a letter. So
// is what follows a letter that was clicked: few keyboards have an É for Édouard.
bool NameInputProcessingUIState::IsTypedOn() const {
    using enum InputWrapperAction;
    const engine::Input& input = engine::Input::Current();
    const std::string& typed = input.Typed();
    if (typed.empty() || typed == " ") return false;  // the space key presses what is selected
    const bool isOnBoard = letterBoard->IsSelected();
    if (isOnBoard && letterBoard->wasClicked()) return true;
    const std::string key = input.KeyThatTypes(typed);
    // If w is bound to UP, a typed w moves the selection and is no letter. Keys of LEFT and RIGHT
    // count as moves on the board only; while the confirm button is selected they type.
    const bool moves = IsKeyOf(UP, key) || IsKeyOf(DOWN, key) ||
                       (isOnBoard && (IsKeyOf(LEFT, key) || IsKeyOf(RIGHT, key)));
    return !moves;
}

void NameInputProcessingUIState::TypeOn() {
    nameButtonElement->SetSelectedHold(true);
    nameInputField->SetCaretPosition(engine::CountUnits(nameInputField->Text()));
    nameInputField->BeginEditing();
    // The letter of this frame was typed before the field was being edited, so the field is told
    // to take it now; otherwise the name would lack it.
    nameInputField->TakeInput();
}

void NameInputProcessingUIState::ShowHints() {
    const bool isTyping =
        nameInputField->IsEditing() &&
        InputSystemHelper::Instance()->inputType == InputSystemHelper::InputType::KeyboardAndMouse;
    hints->SetActive(!isTyping);
    typingHints->SetActive(isTyping);
}

void NameInputProcessingUIState::OnLetterChosen(const std::string& letter) {
    // A copy, since Type changes the text it is compared with. If the text is the same afterwards,
    // the letter had no effect, as when a backspace meets an empty name, and the buzzer sounds.
    const std::string before = nameInputField->Text();
    nameInputField->SetCaretPosition(engine::CountUnits(before));
    nameInputField->Type(letter);
    RPGAudioPool::Instance()->PlaySoundEffect(
        nameInputField->Text() == before ? SoundEffectKey::Buzzer : SoundEffectKey::Cursor);
}

void NameInputProcessingUIState::OnClick_ConfirmButton() {
    // Blanks alone are trimmed to nothing and count as no name, so lastName is stored instead.
    std::string name(Trim(nameInputField->Text()));
    if (name.empty()) name = lastName;
    if (ActorData* actor = Actor()) {
        actor->overrideCharacterName = LocalizedString(name);
        // Set after the assignment, which replaces the string object and could take the flag with
        // it.
        actor->overrideCharacterName.p_lockRefresh = true;
    }
    // The screen is left even when there is no actor to rename.
    UIStateController::Instance()->SetUIState(nullptr, false, true);
}

}  // namespace Plotwright
