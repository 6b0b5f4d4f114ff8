#pragma once

#include "core/scenes/IGamePauser.h"
#include "database/text/TermReference.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
}  // namespace engine

namespace Plotwright {

class SaveSlotsMenu;
class SaveSlotUIElement;

// All saved games. From the title one of them is loaded; everywhere else the game is saved. Both
// ways they can be copied and deleted.
class SaveMenuUIState : public MenuScreen<SaveMenuUIState>, public IGamePauser {
    ENGINE_CLASS(SaveMenuUIState, engine::Component)

public:
    enum class State { Hidden, LoadFile, SaveFile };
    enum class SelectionState { SaveLoadSelect, DeleteModal, CopySelect, OverwriteModal };
    State state{};
    SelectionState selectionState{};

    // --- Authored
    engine::Ref<SaveSlotsMenu> saveSlotsMenu;
    engine::Ref<engine::Label> saveLoadPromptText;
    engine::Ref<engine::Label> curSaveFileText;  // "7 / 20"; may be none
    engine::Ref<engine::CanvasGroup> topTextBarFrontGrayOutFade;
    TermReference savePromptTermReference, loadPromptTermReference, copyPromptTermReference;
    struct Modal {  // a question
        ENGINE_RECORD(Modal)
        engine::Ref<CanvasGroupFader> fader;
        engine::Ref<engine::Button> cancelButton, confirmButton;
    };
    Modal deleteModal, overwriteModal;
    engine::Ref<engine::Label> overwriteButtonText;
    TermReference saveButtonTermReference, copyButtonTermReference;  // what it says

    void OnAwake() override;
    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override;

    // --- What the slots ask for
    void LoadFromSaveSlot(int slotIndex);
    void SaveSelectionFileChosen(SaveSlotUIElement& element);
    void SaveToSaveSlot(int slotIndex);  // whatever is there
    void ShowDeleteModal(SaveSlotUIElement& element);
    void EnterCopySelection(const SaveSlotUIElement& element);
    void CopySelectionFileChosen(SaveSlotUIElement& element);
    int copySourceDataIndex = -1;  // -1: none is being copied

private:
    void SetSaveMenuState(State setState);
    void RefreshSaveLoadPromptText(bool isLoad);
    bool IsAsShown(int slotIndex);
    bool CanSaveTo(int slotIndex);

    void Ask(SelectionState question, const Modal& modal, SaveSlotUIElement& element);
    SaveSlotUIElement& CloseModal(const Modal& modal, SelectionState next);
    void CloseOverwriteModal();
    void GrayOutAllBut(const SaveSlotUIElement* element);  // none: nothing is grayed out
    void AskToOverwrite(SaveSlotUIElement& element, const TermReference& answer);
    void OnClick_DeleteConfirmButton();
    void OnClick_DeleteCancelButton();
    void OnClick_OverwriteConfirmButton();
    void OnClick_OverwriteCancelButton();
    void Copy(int destination, bool allowOverwrite);
    void ExitCopySelection();

    int startFocusSlotIndex = -1;                        // -1: the newest game's
    engine::Ref<SaveSlotUIElement> deleteOrCopyElement;  // where the question was asked
    int m_askedSlotIndex = -1;                           // what it is about, even if the list moves
};

}  // namespace Plotwright
