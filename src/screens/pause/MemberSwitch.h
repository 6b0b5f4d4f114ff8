#pragma once

#include "battlers/ActorManager.h"
#include "overworld/input/InputWrapper.h"

namespace Plotwright {

// Screens about one of the party go on to another by the shoulder buttons. Says whether the player
// has asked for that in this frame; the previous one has the higher index.
inline bool SwitchMember(int& partyMemberIndex) {
    const int count = static_cast<int>(ActorManager::Instance()->curPartyMembers().size());
    if (InputWrapper::IsActionPressed(InputWrapperAction::PREVIOUS_MEMBER, true))
        partyMemberIndex = partyMemberIndex >= count - 1 ? 0 : partyMemberIndex + 1;
    else if (InputWrapper::IsActionPressed(InputWrapperAction::NEXT_MEMBER, true))
        partyMemberIndex = partyMemberIndex <= 0 ? count - 1 : partyMemberIndex - 1;
    else
        return false;
    return true;
}

}  // namespace Plotwright
