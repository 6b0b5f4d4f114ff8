/*
 * Runs the screen on which files are saved, loaded, copied and deleted. The field state tells
 * loading from saving, while selectionState tells whether the list, the choice of a copy's
 * destination or a question is open, and the back button goes by it. Questions remember the slot
 * they are about until they are answered. Before a file is written or deleted, its slot is
 * compared with what the list shows, and a change from elsewhere stops the action.
 */
#include "screens/saves/SaveMenuUIState.h"

#include "core/ui_states/UIStateController.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/lists/SaveSlotsMenu.h"
#include "screens/menus/MenuSounds.h"
#include "screens/title/MainMenuUIState.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;
using RefreshMode = VerticalSlotsGenericMenu::RefreshSlotsMode;

ENGINE_FIELDS(SaveMenuUIState::Modal, fader, cancelButton, confirmButton)
ENGINE_FIELDS(SaveMenuUIState, saveSlotsMenu, saveLoadPromptText, curSaveFileText,
              topTextBarFrontGrayOutFade, savePromptTermReference, loadPromptTermReference,
              copyPromptTermReference, deleteModal, overwriteModal, overwriteButtonText,
              saveButtonTermReference, copyButtonTermReference)

namespace {

void Play(SoundEffectKey key) { RPGAudioPool::Instance()->PlaySoundEffect(key); }

// Where a game that has no file yet won't replace another one; -1: nowhere, or it has a file.
int EmptySlotForNewGame() {
    auto& games = *SavegameDataManager::Instance();
    // A game that has a file returns to that one and needs no empty slot.
    if (games.curFileIndex() != -1) return -1;
    for (int slot = 0; slot < games.GetFileSlotsCount(); ++slot)
        if (!games.FileExists(slot)) return slot;
    return -1;
}

// Above or below the place that it is about, which can be read meanwhile.
void PlaceBeside(const SaveSlotUIElement& place, engine::RectTransform& question) {
    constexpr float gap = 4;
    const auto& row = engine::RectTransform::Of(*place.Owner());
    const auto& screen = engine::RectTransform::Of(*question.Owner()->Parent());
    // The row and the question have different parents, so the row's centre goes by way of the
    // window into the coordinates of the question's parent.
    const float middle = screen.FromWindow(row.ToWindow(row.Area().Center())).y;
    // The distance between the two centres. A row 40 high and a question 60 high give 50 + 4 = 54,
    // which leaves 4 between their edges.
    const float way = (row.Size().y + question.Size().y) / 2 + gap;
    // The question goes to the side where 0 lies. With a distance of 54, a row at 100 has it at 46
    // and a row at -100 at -46.
    question.SetAnchoredPosition({0, middle > 0 ? middle - way : middle + way});
}

}  // namespace

void SaveMenuUIState::OnAwake() {
    auto listen = [this](engine::Button* button, void (SaveMenuUIState::*handler)()) {
        button->onClick.Subscribe(this, handler);
    };
    listen(deleteModal.confirmButton, &SaveMenuUIState::OnClick_DeleteConfirmButton);
    listen(deleteModal.cancelButton, &SaveMenuUIState::OnClick_DeleteCancelButton);
    listen(overwriteModal.confirmButton, &SaveMenuUIState::OnClick_OverwriteConfirmButton);
    listen(overwriteModal.cancelButton, &SaveMenuUIState::OnClick_OverwriteCancelButton);
    // Only now it is known which of the two it is. The saving icon tells a failure in words, too.
    SavegameDataManager::Instance()->DataSaved.Subscribe(this, [this](bool success, int) {
        // SaveToSaveSlot plays no sound and closes the screen without waiting for the outcome, so
        // it is first heard here.
        Play(success ? SoundEffectKey::Save : SoundEffectKey::Buzzer);
        if (!success && state != State::Hidden)  // it was opened again meanwhile
            saveSlotsMenu->RefreshSlotUIElements(RefreshMode::KeepScrollPos);
    });
}

// --- Opening and closing

void SaveMenuUIState::EnterState(engine::Component* prevStateBehaviour) {
    auto& games = *SavegameDataManager::Instance();
    // The files may have changed while the screen was closed, so every slot is checked before the
    // list is shown.
    for (int slot = 0; slot < games.GetFileSlotsCount(); ++slot) games.ReloadIfChanged(slot);
    // Coming from the title means loading, and there no pause is added. From anywhere else it
    // means saving.
    if (prevStateBehaviour == MainMenuUIState::Instance()) return SetSaveMenuState(State::LoadFile);
    GameManager::Instance()->AddPauseSource(this);
    // Has to come before SetSaveMenuState, which moves the focus to a slot without the player
    // having chosen it.
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    SetSaveMenuState(State::SaveFile);
}

void SaveMenuUIState::ExitState(engine::Component*) {
    // Has to come before the state becomes Hidden, or the test would fail and the game would stay
    // paused.
    if (state == State::SaveFile) GameManager::Instance()->RemovePauseSource(this);
    SetSaveMenuState(State::Hidden);
}

void SaveMenuUIState::SetSaveMenuState(State setState) {
    state = setState;
    canvasGroupFader->SetIsVisible(setState != State::Hidden);
    // Closing only takes the focus away; the prompt and the starting slot are left as they are.
    if (setState == State::Hidden)
        return UIStaticFunctions::SelectSelectable(this, nullptr, Mode::Instant);
    selectionState = SelectionState::SaveLoadSelect;
    RefreshSaveLoadPromptText(setState == State::LoadFile);
    // Only for saving: when loading, an empty slot would be of no use.
    const int emptySlot = setState == State::SaveFile ? EmptySlotForNewGame() : -1;
    if (emptySlot != -1) {
        startFocusSlotIndex = -1;  // who doesn't save here finds the newest game the next time
        return void(saveSlotsMenu->FocusDataIndexWithFixedOffset(emptySlot, 0, Mode::EndOfFrame));
    }
    // Once a slot has been settled by an earlier opening, a save or a load, the list goes back to
    // where it was last.
    if (startFocusSlotIndex != -1)
        return void(saveSlotsMenu->FocusLastSessionDisplay(Mode::EndOfFrame));
    // Without a recent save the index may be negative; then the first slot is taken.
    startFocusSlotIndex =
        std::max(SavegameDataManager::Instance()->GetFileIndexOfMostRecentSave(), 0);
    saveSlotsMenu->FocusDataIndexWithFixedOffset(startFocusSlotIndex, 0, Mode::EndOfFrame);
}

void SaveMenuUIState::RefreshSaveLoadPromptText(bool isLoad) {
    saveLoadPromptText->text = TermsDatabase::Instance()->GetString(
        isLoad ? loadPromptTermReference : savePromptTermReference);
}

void SaveMenuUIState::UpdateActiveState() {
    // Back undoes one step at a time: a question leads to the list below it, copying to the normal
    // list, and only from there the screen closes.
    if (!InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) return;
    switch (selectionState) {
        case SelectionState::DeleteModal:
            return OnClick_DeleteCancelButton();
        case SelectionState::OverwriteModal:
            return OnClick_OverwriteCancelButton();
        case SelectionState::CopySelect:
            Play(SoundEffectKey::Cancel);
            return ExitCopySelection();
        case SelectionState::SaveLoadSelect:
            break;
    }
    // Loading was opened from the title and returns there; after saving no other screen follows.
    engine::Component* next = state == State::LoadFile ? MainMenuUIState::Instance() : nullptr;
    UIStateController::Instance()->SetUIState(next, false, false);
    PlayMenuSound(SoundEffectKey::Cancel);
}

// --- Loading and saving

void SaveMenuUIState::LoadFromSaveSlot(int slotIndex) {
    if (GameManager::Instance()->inSceneLoadProcess()) return;  // one is on its way already
    auto& games = *RPGSavegameDataManager::Instance();
    if (!games.FileExists(slotIndex)) return Play(SoundEffectKey::Buzzer);
    startFocusSlotIndex = slotIndex;
    games.PrepareLoadedGame(slotIndex);
    // The map is known only from the prepared data, so its check can't come earlier. An unknown
    // map ends the attempt before any scene is loaded.
    const int mapId = games.curRPGSavegameData().mapId;
    const bool mapExists = MapLoadingManager::MapExists(mapId);
    Play(mapExists ? SoundEffectKey::Load : SoundEffectKey::Buzzer);
    if (!mapExists)
        return engine::LogError(
            "Load Save Slot Error. The mapId to load is invalid (" + std::to_string(mapId) + ")",
            this);
    LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(true);
    GameManager::Instance()->LoadScene(RPGGameManager::GetLoadSavegameSceneTransitionParameters(
        RURUrezaUtils::GetFormattedSceneName(mapId)));
    MainMenuUIState& title = *MainMenuUIState::Instance();
    title.SetMainMenuState(false, title.newGameButton);
}

// Another copy of the game may have saved there meanwhile. Then the list shows what is there now.
bool SaveMenuUIState::IsAsShown(int slotIndex) {
    // ReloadIfChanged is true when the file was different. The caller must then give up; as the
    // slot has been reloaded, a second try goes through unless the file changes once more.
    if (!SavegameDataManager::Instance()->ReloadIfChanged(slotIndex)) return true;
    saveSlotsMenu->RefreshSlotUIElements(RefreshMode::KeepScrollPos);
    saveSlotsMenu->RefreshCopyDeleteButtons();
    Play(SoundEffectKey::Buzzer);
    return false;
}

// Not before the screen can close again, or the player would save without knowing.
bool SaveMenuUIState::CanSaveTo(int slotIndex) {
    // IsAsShown stands last because it does more than ask: it can reload, refresh the list and
    // sound the buzzer. While the screen fades or the timer runs, none of that happens.
    return !canvasGroupFader->IsFading() && !UIStateController::Instance()->waitTimerRunning() &&
           IsAsShown(slotIndex);
}

void SaveMenuUIState::SaveSelectionFileChosen(SaveSlotUIElement& element) {
    auto& games = *SavegameDataManager::Instance();
    const int slotIndex = element.curValueIndex();
    // An empty slot and the game's own file need no question. For a game without a file the
    // current index is -1, so every existing file belongs to another game.
    const bool isAnotherGame = games.FileExists(slotIndex) && slotIndex != games.curFileIndex();
    if (!isAnotherGame) return SaveToSaveSlot(slotIndex);
    // Checked before the question and again in SaveToSaveSlot after the answer, since the file can
    // change while the question is open.
    if (CanSaveTo(slotIndex)) AskToOverwrite(element, saveButtonTermReference);
}

void SaveMenuUIState::SaveToSaveSlot(int slotIndex) {
    if (!CanSaveTo(slotIndex)) return;
    engine::Log("Save game data to save slot: " + std::to_string(slotIndex));
    // Any value but -1 makes the next opening return to the list's last focus.
    startFocusSlotIndex = slotIndex;
    RURUrezaSaveHelper::Instance()->AddToSaveCount();
    SavegameDataManager::Instance()->SaveData(slotIndex);
    UIStateController::Instance()->SetUIState(nullptr, false, false);
}

// --- Questions

void SaveMenuUIState::Ask(SelectionState question, const Modal& modal, SaveSlotUIElement& element) {
    selectionState = question;
    deleteOrCopyElement = &element;
    // Kept besides the element, because the confirm handlers act after CloseModal has let go of
    // it. They use this index and not what the element shows by then.
    m_askedSlotIndex = element.curValueIndex();
    GrayOutAllBut(&element);
    // The box to be placed is found as the parent of the cancel button, so the button has to stay
    // a direct child of it.
    PlaceBeside(element, engine::RectTransform::Of(*modal.cancelButton->Owner()->Parent()));
    modal.fader->SetIsVisibleInstant(true);
    // Cancel is selected first, so pressing confirm twice in haste changes no file.
    UIStaticFunctions::SelectAnswer(this, modal.cancelButton);
}

// Must only be called while a question is open: the element is null otherwise, and it is
// dereferenced here. It is cleared and handed back in one step, for the callers that return the
// focus to its row.
SaveSlotUIElement& SaveMenuUIState::CloseModal(const Modal& modal, SelectionState next) {
    selectionState = next;
    modal.fader->SetIsVisibleInstant(false);
    GrayOutAllBut(nullptr);
    return *std::exchange(deleteOrCopyElement, nullptr);
}

// With null, the gray is taken from the top bar and from all rows.
void SaveMenuUIState::GrayOutAllBut(const SaveSlotUIElement* element) {
    topTextBarFrontGrayOutFade->alpha = element ? 1 : 0;
    // The cast isn't checked, so the list may hold no other kind of element.
    for (SlotUIElement* slot : saveSlotsMenu->slotElements)
        static_cast<SaveSlotUIElement*>(slot)->frontGrayOutFade->alpha =
            element && slot != element ? 1 : 0;
}

// Saving and copying share this question and differ only in the word on its button.
void SaveMenuUIState::AskToOverwrite(SaveSlotUIElement& element, const TermReference& answer) {
    overwriteButtonText->text = TermsDatabase::Instance()->GetString(answer);
    Ask(SelectionState::OverwriteModal, overwriteModal, element);
}

void SaveMenuUIState::OnClick_OverwriteConfirmButton() {
    // Outside of copying the source is -1, which is how the shared question knows what was agreed
    // to.
    const bool isCopy = copySourceDataIndex != -1;
    CloseOverwriteModal();
    if (!isCopy) return SaveToSaveSlot(m_askedSlotIndex);
    // Has to come before ExitCopySelection, which resets the source index that Copy reads. The
    // player has just agreed, so overwriting is allowed.
    Copy(m_askedSlotIndex, true);
    ExitCopySelection();
}

void SaveMenuUIState::OnClick_OverwriteCancelButton() {
    CloseOverwriteModal();
    Play(SoundEffectKey::Cancel);
}

// It leads back to the list, from where the player wanted to save or to copy.
void SaveMenuUIState::CloseOverwriteModal() {
    const bool isCopy = copySourceDataIndex != -1;
    CloseModal(overwriteModal,
               isCopy ? SelectionState::CopySelect : SelectionState::SaveLoadSelect);
    // The focus returns by itself here, and its sound would mix with that of the answer.
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    saveSlotsMenu->FocusLastSessionDisplay(Mode::Instant);
}

void SaveMenuUIState::ShowDeleteModal(SaveSlotUIElement& element) {
    Ask(SelectionState::DeleteModal, deleteModal, element);
}

void SaveMenuUIState::OnClick_DeleteConfirmButton() {
    SaveSlotUIElement& element = CloseModal(deleteModal, SelectionState::SaveLoadSelect);
    auto& games = *SavegameDataManager::Instance();
    // If the file has changed since the question was asked, nothing is deleted: the player agreed
    // to lose another one.
    if (IsAsShown(m_askedSlotIndex)) {
        const bool isDeleted = games.DeleteData(m_askedSlotIndex);
        PlayMenuSound(isDeleted ? SoundEffectKey::Shop : SoundEffectKey::Buzzer);
    }
    saveSlotsMenu->RefreshSlotUIElements(RefreshMode::KeepScrollPos);
    // The row is selected and not its delete button, as there may be no file left to delete.
    UIStaticFunctions::SelectSelectable(this, element.selectable(), Mode::Instant);
}

void SaveMenuUIState::OnClick_DeleteCancelButton() {
    SaveSlotUIElement& element = CloseModal(deleteModal, SelectionState::SaveLoadSelect);
    PlayMenuSound(SoundEffectKey::Cancel);
    // Back to the button from which the question was opened, as the file is still there.
    UIStaticFunctions::SelectSelectable(this, element.deleteButton, Mode::Instant);
}

// --- Copying

void SaveMenuUIState::EnterCopySelection(const SaveSlotUIElement& element) {
    selectionState = SelectionState::CopySelect;
    // From here until ExitCopySelection this index marks the copying, also while the overwrite
    // question is open.
    copySourceDataIndex = element.curValueIndex();
    saveLoadPromptText->text = TermsDatabase::Instance()->GetString(copyPromptTermReference);
    saveSlotsMenu->FocusLastSessionDisplay(Mode::Instant);
}

void SaveMenuUIState::CopySelectionFileChosen(SaveSlotUIElement& element) {
    const int destination = element.curValueIndex();
    // A file can't be copied onto itself. The choice stays open, so another slot can be picked.
    if (destination == copySourceDataIndex) return Play(SoundEffectKey::Buzzer);
    if (SavegameDataManager::Instance()->FileExists(destination))
        return AskToOverwrite(element, copyButtonTermReference);
    // Nobody was asked, so overwriting isn't allowed, even if a file should appear there at the
    // last moment.
    Copy(destination, false);
    ExitCopySelection();
}

// Gives no result: a copy that is refused or fails is told by the buzzer, and both callers leave
// the copying either way.
void SaveMenuUIState::Copy(int destination, bool allowOverwrite) {
    if (!IsAsShown(destination)) return;
    const bool isCopied = SavegameDataManager::Instance()->Copy(copySourceDataIndex, destination,
                                                                allowOverwrite, false);
    Play(isCopied ? SoundEffectKey::Save : SoundEffectKey::Buzzer);
}

void SaveMenuUIState::ExitCopySelection() {
    selectionState = SelectionState::SaveLoadSelect;
    copySourceDataIndex = -1;
    // Copying leaves state alone, so it still tells which prompt was there before.
    RefreshSaveLoadPromptText(state == State::LoadFile);
    // Makes a new copy appear in its slot, and the buttons follow from what the slots now hold.
    saveSlotsMenu->RefreshSlotUIElements(RefreshMode::KeepScrollPos);
    saveSlotsMenu->RefreshCopyDeleteButtons();
}

}  // namespace Plotwright
