#pragma once

#include "battlers/ActorManager.h"
#include "screens/lists/RPGSlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Plotwright {

class CharacterStatusElementCore;

enum class ActorListType { CurPartyMembers, CurPartyMembersEquippedFirst };
ENUM_NAMES(ActorListType, CurPartyMembers, CurPartyMembersEquippedFirst)

// The party, to choose somebody of it.
class CharacterStatusSlotsMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(CharacterStatusSlotsMenu, VerticalSlotsGenericMenu)

public:
    engine::Ref<engine::Button> allSlotsButton;  // stands for all of them at once
    ActorListType actorListType = ActorListType::CurPartyMembers;

    int GetValuesCount() const override;
    void SelectAllSlotsButton();
    void UnselectAllSlotsButton(bool setSelectableNull);
};

// One of the party. Also stands by itself, without a list.
class CharacterStatusUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(CharacterStatusUIElement, RPGSlotUIElement)

public:
    engine::Ref<CharacterStatusElementCore> coreElement;
    engine::Ref<engine::Image> selectorFrame;                      // may be none
    bool grayCharacterImageIfUnequipped = false;                   // who doesn't fight
    ActorListType actorListType = ActorListType::CurPartyMembers;  // the menu's

    void RefreshDisplay(int setValueIndex) override;

protected:
    void FrameStep() override;
};

}  // namespace Plotwright
