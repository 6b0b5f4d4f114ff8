/*
 * Shows the file slots with number, playing time and party, and hands the player's choice on to
 * SaveMenuUIState. That screen's state is read at each submit and decides whether the slot is
 * copied to, loaded, saved or left alone. The copy and delete buttons depend on the selection, on
 * the selection state and on whether the file exists, so RefreshCopyDeleteButtons has to run again
 * when one of these changes.
 */
#include "screens/lists/SaveSlotsMenu.h"

#include "core/managers/GameManager.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/saves/SaveMenuUIState.h"
#include "screens/widgets/CharacterStatusElementCore.h"

namespace Plotwright {

using SelectionState = SaveMenuUIState::SelectionState;

ENGINE_FIELDS(SaveSlotsMenu)
ENGINE_FIELDS(SaveSlotUIElement, filePrefixTermReference, fileNumberText, playTimeText,
              partyMemberImages, copyButton, deleteButton, frontGrayOutFade, midGrayOutFade)

// --- The list

int SaveSlotsMenu::GetValuesCount() const {
    return SavegameDataManager::Instance()->GetFileSlotsCount();
}

void SaveSlotsMenu::RefreshCopyDeleteButtons() {
    // All slots are told, not just the selected one, so that the slot just left hides its buttons.
    // The cast is unchecked: this list may hold no other kind of slot.
    for (SlotUIElement* slot : slotElements)
        static_cast<SaveSlotUIElement*>(slot)->RefreshCopyDeleteButtons(m_curSelectedElement);
}

void SaveSlotsMenu::OnSlotElementSelected(int dataIndex, int elementIndex) {
    VerticalSlotsGenericMenu::OnSlotElementSelected(dataIndex, elementIndex);
    if (engine::Label* label = SaveMenuUIState::Instance()->curSaveFileText)
        label->text = std::to_string(dataIndex + 1) + " / " + std::to_string(GetValuesCount());
    RefreshCopyDeleteButtons();
}

void SaveSlotsMenu::OnSlotElementSubmitted(int dataIndex, int elementIndex) {
    SaveMenuUIState& screen = *SaveMenuUIState::Instance();
    // dataIndex is the save slot, elementIndex the element that draws it.
    auto& slot = static_cast<SaveSlotUIElement&>(*slotElements[static_cast<size_t>(elementIndex)]);
    // This comes first and returns, so that picking a slot for the copy can't load or save as
    // well.
    if (screen.selectionState == SelectionState::CopySelect)
        return screen.CopySelectionFileChosen(slot);
    if (screen.selectionState != SelectionState::SaveLoadSelect) return;
    if (screen.state == SaveMenuUIState::State::LoadFile) screen.LoadFromSaveSlot(dataIndex);
    if (screen.state == SaveMenuUIState::State::SaveFile) screen.SaveSelectionFileChosen(slot);
}

// --- A place

void SaveSlotUIElement::OnAwake() {
    RPGSlotUIElement::OnAwake();
    copyButton->onClick.Subscribe(
        this, [this] { SaveMenuUIState::Instance()->EnterCopySelection(*this); });
    deleteButton->onClick.Subscribe(
        this, [this] { SaveMenuUIState::Instance()->ShowDeleteModal(*this); });
    // No slot counts as selected with -1, so both buttons start hidden.
    RefreshCopyDeleteButtons(-1);
}

void SaveSlotUIElement::RefreshDisplay(int slotIndex) {
    RPGSlotUIElement::RefreshDisplay(slotIndex);
    SetDimmed(false, 1);
    auto& games = *RPGSavegameDataManager::Instance();
    auto* game = static_cast<RPGSavegameData*>(games.GetDataObject(slotIndex));
    if (!game)
        return engine::LogError(
            "CurData is null for save slot at index " + std::to_string(slotIndex), this);
    // A data object is expected for empty places too, so only the file tells whether there is a
    // game to show.
    const bool exists = games.FileExists(slotIndex);
    fileNumberText->text = TermsDatabase::Instance()->GetString(
        filePrefixTermReference, {TermReference(std::to_string(slotIndex + 1))});
    playTimeText->text = exists ? GameManager::Instance()->FormatGameTime(game->gameTimer) : "";

    // Without a file the party is empty, which switches off all the images below.
    const auto party = exists ? PartyOf(*game) : std::vector<engine::Sprite*>();
    for (size_t i = 0; i < partyMemberImages.size(); ++i) {
        engine::Image& image = *partyMemberImages[i];
        // With 3 figures and 4 images the last image goes off. Figures beyond the number of images
        // aren't shown.
        image.SetEnabled(i < party.size());
        if (i >= party.size()) continue;
        image.sprite = party[i];
        image.SetNativeSize();
    }
    const SaveMenuUIState& screen = *SaveMenuUIState::Instance();
    // The index alone isn't enough: the mark shows only while the copy selection is going on.
    const bool isSource = slotIndex == screen.copySourceDataIndex &&
                          screen.selectionState == SelectionState::CopySelect;
    midGrayOutFade->alpha = isSource ? 1 : 0;
}

// Gathers the figures without gaps. Negative ids are passed over in silence; an id without state
// data or without a figure is logged and left out. Ids 3, -1 and 5, with no state for 5, give one
// figure.
std::vector<engine::Sprite*> SaveSlotUIElement::PartyOf(RPGSavegameData& game) const {
    std::vector<engine::Sprite*> party;
    for (int id : game.equippedPartyMemberIndexes()) {
        if (id < 0) continue;
        const auto index = static_cast<size_t>(id);
        const bool isKnown = index < game.m_actorStateData.size() && game.m_actorStateData[index];
        engine::Sprite* figure = isKnown ? FigureOf(*game.m_actorStateData[index]) : nullptr;
        if (figure)
            party.push_back(figure);
        else
            engine::LogWarning("Down sprite is null or missing for a party member in save slot " +
                                   std::to_string(m_curValueIndex),
                               this);
    }
    return party;
}

void SaveSlotUIElement::RefreshCopyDeleteButtons(int selectedElement) {
    const bool isShown =
        selectedElement == slotElementIndex && selectedElement != -1 &&
        SaveMenuUIState::Instance()->selectionState == SelectionState::SaveLoadSelect &&
        SavegameDataManager::Instance()->FileExists(m_curValueIndex);
    for (engine::Button* button : {copyButton.Get(), deleteButton.Get()}) {
        button->Owner()->SetActive(isShown);
        // Up and down lead from the buttons to the same neighbours as from the slot, so the player
        // can go on through the list from there.
        button->navigation.up = selectable()->navigation.up;
        button->navigation.down = selectable()->navigation.down;
    }
}

}  // namespace Plotwright
