/*
 * Lays out the state of a menu in which four places of the party are changed, emptied or reverted.
 * Each place pairs a button with a status element and a text, and a separate list offers the
 * members who can be put there. selectionState holds the step the player is in, while two slot
 * numbers keep apart the place that is selected and the place that somebody is being chosen for.
 */
#pragma once

#include <array>

#include "battlers/ActorManager.h"
#include "core/scenes/IGamePauser.h"
#include "engine/math/Color.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
// Declarations are enough here, because the header names these types only inside Ref. Code that
// reaches into their members has to include the full headers.
class CanvasGroup;
class Label;
}  // namespace engine

namespace Plotwright {

class CharacterStatusElementCore;
class MenuButtonElement;
class PartyMemberListMenu;

// Who of the party fights, and in which order. The leader stays in front.
class GangMenuUIState : public MenuScreen<GangMenuUIState>, public IGamePauser {
    ENGINE_CLASS(GangMenuUIState, engine::Component)

public:
    struct CurPartyMemberElement {  // one of the four places
        ENGINE_RECORD(CurPartyMemberElement)
        engine::Ref<MenuButtonElement> buttonElement;
        engine::Ref<CharacterStatusElementCore> coreElement;
        engine::Ref<engine::Label> emptyText;
    };
    enum class SelectionState {
        TopLevelOptions,
        ChangePartyMember,
        RemovePartyMember,
        InChangeList
    };

    engine::Ref<MenuButtonElement> changeButton, removeButton, revertButton, finishButton;
    std::array<CurPartyMemberElement, 4> curPartyMemberElements;
    engine::Ref<PartyMemberListMenu> partyMemberListMenu;
    engine::Color normalNameColor, equippedNameColor;  // in that list

    // --- About whoever is selected
    engine::Ref<CharacterStatusElementCore> coreElement;
    engine::Ref<engine::Label> noDataText;
    engine::Ref<engine::CanvasGroup> statContentCanvasGroup;

    bool gangMenuActive() const { return m_gangMenuActive; }
    // Value-initialised, so it starts as TopLevelOptions, the first enumerator. Putting another
    // one in front would change the starting state.
    SelectionState selectionState{};

    void OnAwake() override;
    void EnterState(engine::Component*) override;
    void ExitState(engine::Component*) override;
    void UpdateActiveState() override;

private:
    void SetGangMenuActive(bool setActive);
    void RefreshCurPartyMemberElement(size_t slot);
    void RefreshCurPartyMemberElements();
    void RefreshStatPanel(const ActorData* actor);

    void Begin(SelectionState state);
    void Revert();
    void OnSelectPartyMemberElement(size_t slot);
    void OnClickPartyMemberElement(size_t slot);
    void OnPartyMemberSubmitted(ActorData* member);
    void Select(const MenuButtonElement& element);
    void HoldFrames();

    bool m_gangMenuActive = false;
    size_t curSelectedSlot = 0;
    // Like every slot number used with curPartyMemberElements, it has to stay within 0 to 3.
    size_t curChoosingPartyMemberEquipSlot = 0;  // that somebody is chosen for in the list
    ActorManager::Slots m_revertBackupData{};
};

}  // namespace Plotwright
