/*
 * Lets a list of party members be shown and chosen from, with one extra button that stands for all
 * of them. The menu only counts the members; each element fetches the list again by its own
 * actorListType and draws the member at its index. Menu and element therefore need the same type,
 * or an index would mean somebody else in each.
 */
#include "screens/lists/CharacterStatusSlotsMenu.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/widgets/CharacterStatusElementCore.h"

namespace Plotwright {

ENGINE_FIELDS(CharacterStatusSlotsMenu, allSlotsButton, actorListType)
ENGINE_FIELDS(CharacterStatusUIElement, coreElement, selectorFrame, grayCharacterImageIfUnequipped,
              actorListType)

namespace {

std::vector<ActorData*> Members(ActorListType type) {
    const ActorManager& actors = *ActorManager::Instance();
    return type == ActorListType::CurPartyMembers ? actors.curPartyMembers()
                                                  : actors.curPartyMembersEquippedFirst();
}

}  // namespace

int CharacterStatusSlotsMenu::GetValuesCount() const {
    return static_cast<int>(Members(actorListType).size());
}

void CharacterStatusSlotsMenu::SelectAllSlotsButton() {
    if (!allSlotsButton)
        return engine::LogError(
            "CharacterStatusSlotsMenu: SelectAllSlotsButton: allSlotsButton "
            "is null or unassigned",
            this);
    // Switched on before it is selected, so that the selection goes to an active object.
    allSlotsButton->Owner()->SetActive(true);
    UIStaticFunctions::SelectSelectable(this, allSlotsButton, SelectSelectableMode::Instant);
}

// Works without the button too: the selection is still cleared if asked for, and only the hiding
// is left out.
void CharacterStatusSlotsMenu::UnselectAllSlotsButton(bool setSelectableNull) {
    if (setSelectableNull)
        UIStaticFunctions::SelectSelectable(this, nullptr, SelectSelectableMode::Instant);
    if (allSlotsButton) allSlotsButton->Owner()->SetActive(false);
}

void CharacterStatusUIElement::RefreshDisplay(int setValueIndex) {
    RPGSlotUIElement::RefreshDisplay(setValueIndex);
    // Takes back any dimming from an earlier refresh before the index is checked.
    SetDimmed(false, 1);
    const std::vector<ActorData*> members = Members(actorListType);
    // With four members 0 to 3 are valid. Anything else is logged, and coreElement keeps what it
    // showed before.
    if (setValueIndex < 0 || setValueIndex >= static_cast<int>(members.size()))
        return engine::LogError(
            "Cannot refresh character status element display. setValueIndex cannot be >= "
            "sourceActorDataList.Count; setValueIndex: " +
                std::to_string(setValueIndex) +
                "; sourceActorDataList.Count: " + std::to_string(members.size()) +
                "; actorListType: " + std::string(engine::EnumName(actorListType)),
            this);
    const ActorData& member = *members[static_cast<size_t>(setValueIndex)];
    coreElement->RefreshDisplay(&member);

    constexpr float GRAY_CHARACTER_IMAGE_ALPHA = 0.5f;
    const bool isGray = grayCharacterImageIfUnequipped &&
                        !ActorManager::Instance()->ActorIsEquipped(member.actorIndex);
    // Either image may be missing. The alpha is written in both cases, so that somebody who joins
    // the fighters returns from 0.5 to 1 at the next refresh.
    for (engine::Image* image : {coreElement->characterImage.Get(), coreElement->figureImage.Get()})
        if (image) image->color = {1, 1, 1, isGray ? GRAY_CHARACTER_IMAGE_ALPHA : 1};
}

void CharacterStatusUIElement::FrameStep() {
    // Follows the selection each frame, so no caller has to switch the frame on or off.
    if (selectorFrame) selectorFrame->SetEnabled(IsSelectedInEventSystem());
}

}  // namespace Plotwright
