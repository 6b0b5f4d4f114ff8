/*
 * Draws the party in its order and raises events for the member who is selected or submitted. Data
 * indexes run one ahead of party indexes, and GetPartyMemberDataFromDataIndex is the one place
 * that converts them. Slots and handlers both go through it and take its null for nobody.
 */
#include "screens/lists/PartyMemberListMenu.h"

#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/formation/GangMenuUIState.h"

namespace Plotwright {

ENGINE_FIELDS(PartyMemberListMenu)
ENGINE_FIELDS(PartyMemberListUIElement, nameText, characterImageLeft, characterImageRight, LText,
              removeTerm)

int PartyMemberListMenu::GetValuesCount() const {
    // A party of 4 makes 6 entries: 1 to 4 are the members, 0 and 5 are nobody.
    return static_cast<int>(ActorManager::Instance()->curPartyMembers().size()) + 2;
}

ActorData* PartyMemberListMenu::GetPartyMemberDataFromDataIndex(int dataIndex) const {
    const auto party = ActorManager::Instance()->curPartyMembers();
    // For entry 0 the -1 wraps to the largest size_t, so the single comparison below turns away
    // both ends.
    const auto index = static_cast<size_t>(dataIndex - 1);
    return index < party.size() ? party[index] : nullptr;
}

void PartyMemberListMenu::OnSlotElementSelected(int dataIndex, int elementIndex) {
    VerticalSlotsGenericMenu::OnSlotElementSelected(dataIndex, elementIndex);
    // Listeners must cope with null, which is raised for the entries of nobody.
    PartyMemberSelected.Raise(GetPartyMemberDataFromDataIndex(dataIndex));
}

// The leader stays where they are, or they would stand in two places.
void PartyMemberListMenu::OnSlotElementSubmitted(int dataIndex, int) {
    ActorData* member = GetPartyMemberDataFromDataIndex(dataIndex);
    const bool isLeader = member && member == ActorManager::Instance()->partyLeader();
    // Null passes this test, so submitting nobody is raised as well and gets the Equip sound.
    if (!isLeader) PartyMemberSubmitted.Raise(member);
    RPGAudioPool::Instance()->PlaySoundEffect(isLeader ? SoundEffectKey::Buzzer
                                                       : SoundEffectKey::Equip);
}

void PartyMemberListUIElement::OnAwake() {
    RPGSlotUIElement::OnAwake();
    // The slot must stand below its menu in the scene, as it asks the menu for its member.
    parentMenu = Owner()->GetComponentInParents<PartyMemberListMenu>();
}

// RefreshDisplay calls it for both sides, with null for the empty one, so that a reused slot loses
// its old face.
void PartyMemberListUIElement::ShowFace(engine::Image& image, engine::Sprite* face) const {
    image.SetEnabled(face);
    image.sprite = face;
    if (face) image.SetNativeSize();
}

void PartyMemberListUIElement::RefreshDisplay(int setValueIndex) {
    using enum engine::HorizontalAlignment;
    RPGSlotUIElement::RefreshDisplay(setValueIndex);
    SetDimmed(false, 1);
    const GangMenuUIState& screen = *GangMenuUIState::Instance();
    const ActorManager& actors = *ActorManager::Instance();
    const ActorData* member = parentMenu->GetPartyMemberDataFromDataIndex(setValueIndex);
    const bool isAtLeft = setValueIndex % 2 == 1;
    engine::Sprite* face = member ? member->faceGraphic() : nullptr;
    ShowFace(*characterImageLeft, isAtLeft ? face : nullptr);
    ShowFace(*characterImageRight, isAtLeft ? nullptr : face);
    LText->SetEnabled(member && member == actors.partyLeader());

    const bool isEquipped = member && actors.ActorIsEquipped(member->actorIndex);
    nameText->color = (isEquipped ? screen.equippedNameColor : screen.normalNameColor).WithAlpha(1);
    nameText->horizontalAlignment = !member ? Center : isAtLeft ? Left : Right;
    // The dash goes to the side of the face: "-Name" at the left, "Name-" at the right.
    if (!member)
        nameText->text = TermsDatabase::Instance()->GetString(removeTerm);
    else
        nameText->text = isAtLeft ? "-" + member->characterName() : member->characterName() + "-";
}

}  // namespace Plotwright
