#pragma once

#include "battlers/ActorManager.h"
#include "engine/kernel/SceneObject.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

// Screens about one of the party go on to another by the shoulder buttons. Says whether the player
// has asked for that in this frame. They come as the pause menu lists them; the previous one stands
// further down.
inline bool SwitchMember(int& partyMemberIndex) {
    const bool goesDown = InputWrapper::IsActionPressed(InputWrapperAction::PREVIOUS_MEMBER, true);
    if (!goesDown && !InputWrapper::IsActionPressed(InputWrapperAction::NEXT_MEMBER, true))
        return false;
    const ActorManager& actors = *ActorManager::Instance();
    const int count = static_cast<int>(actors.curPartyMembers().size());
    int place = 0;
    while (place < count &&
           actors.ConvertEquippedFirstIndexToCurPartyMemberIndex(place) != partyMemberIndex)
        ++place;
    place = (place + (goesDown ? 1 : count - 1)) % count;
    partyMemberIndex = actors.ConvertEquippedFirstIndexToCurPartyMemberIndex(place);
    return true;
}

// The hint on that shows only while it would do something.
inline void ShowHintOnOthers(engine::SceneObject& hint, bool canSwitch) {
    hint.SetActive(canSwitch && ActorManager::Instance()->curPartyMembers().size() > 1);
}

// Whoever a screen has shown last may have left the party meanwhile: then its first member.
inline int MemberToShow(int partyMemberIndex) {
    const auto count = std::ssize(ActorManager::Instance()->curPartyMembers());
    return partyMemberIndex < count ? partyMemberIndex : 0;
}

}  // namespace Plotwright
