#pragma once

#include "database/text/TermReference.h"
#include "screens/lists/RPGSlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace Plotwright {

class RPGSavegameData;

// The places for saved games. SaveMenuUIState decides what choosing one of them does.
class SaveSlotsMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(SaveSlotsMenu, VerticalSlotsGenericMenu)

public:
    int GetValuesCount() const override;
    void RefreshCopyDeleteButtons();

protected:
    void OnSlotElementSelected(int dataIndex, int elementIndex) override;
    void OnSlotElementSubmitted(int dataIndex, int elementIndex) override;
};

// A place with the game in it: how long it was played, and by whom. While it is selected, it offers
// to copy and to delete that game.
class SaveSlotUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(SaveSlotUIElement, RPGSlotUIElement)

public:
    TermReference filePrefixTermReference;  // with the place's number as %1
    engine::Ref<engine::Label> fileNumberText, playTimeText;
    std::vector<engine::Ref<engine::Image>> partyMemberImages;
    engine::Ref<engine::Button> copyButton, deleteButton;
    engine::Ref<engine::CanvasGroup> frontGrayOutFade;  // while a question is about another one
    engine::Ref<engine::CanvasGroup> midGrayOutFade;    // while it is being copied

    void OnAwake() override;
    void RefreshDisplay(int slotIndex) override;
    void RefreshCopyDeleteButtons(int selectedElement);

private:
    std::vector<engine::Sprite*> PartyOf(RPGSavegameData& game) const;
};

}  // namespace Plotwright
