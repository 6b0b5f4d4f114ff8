#pragma once

#include "screens/lists/InventorySlotsMenu.h"
#include "screens/lists/RPGSlotUIElement.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

// A slot of an InventorySlotsMenu.
class InventorySlotUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(InventorySlotUIElement, RPGSlotUIElement)

public:
    engine::Ref<engine::Image> iconImage;
    engine::Ref<engine::Label> nameText;
    engine::Ref<engine::Label> outOfBoundsText;  // of an entry beside the data; may be none
    engine::Ref<engine::SceneObject> itemCountParent;
    engine::Ref<engine::Label> itemCountText, mpNumText, tpNumText;
    float disabledAlpha = 0.5f, enabledAlpha = 1;
    int listExtraValues_beginningOffset = 0;  // how many such entries stand before the data

    void SetParentMenu(InventorySlotsMenu* menu) { parentMenu = menu; }

    void OnAwake() override;
    void RefreshDisplay(int setValueIndex) override;
    void OnSubmit() override;

private:
    void DrawExtraEntry();
    void DrawItem(const InventoryManager::StoredItem& stored);
    void DrawGood(const AbstractItem* item);
    void DrawDrop(size_t index);
    void SetSkillText(const SkillData& skill);
    void Dim() { SetDimmed(true, disabledAlpha); }

    engine::Ref<InventorySlotsMenu> parentMenu;
};

}  // namespace Plotwright
