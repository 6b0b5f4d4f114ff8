#pragma once

#include "battlers/ActorManager.h"
#include "screens/lists/RPGSlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

// Everybody in the party, to put them in order. The first and the last entry stand for nobody.
class PartyMemberListMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(PartyMemberListMenu, VerticalSlotsGenericMenu)

public:
    engine::Event<ActorData*> PartyMemberSelected, PartyMemberSubmitted;  // none: nobody

    int GetValuesCount() const override;
    ActorData* GetPartyMemberDataFromDataIndex(int dataIndex) const;

protected:
    void OnSlotElementSelected(int dataIndex, int elementIndex) override;
    void OnSlotElementSubmitted(int dataIndex, int elementIndex) override;
};

// Faces look in from the left and from the right in turn.
class PartyMemberListUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(PartyMemberListUIElement, RPGSlotUIElement)

public:
    engine::Ref<engine::Label> nameText;
    engine::Ref<engine::Image> characterImageLeft, characterImageRight;
    engine::Ref<engine::Label> LText;  // marks the leader
    TermReference removeTerm;

    void OnAwake() override;
    void RefreshDisplay(int setValueIndex) override;

private:
    void ShowFace(engine::Image& image, engine::Sprite* face) const;

    engine::Ref<PartyMemberListMenu> parentMenu;
};

}  // namespace Plotwright
