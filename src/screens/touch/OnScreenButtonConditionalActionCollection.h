#pragma once

#include <vector>

#include "cutscene/variables/GameVariableReference.h"
#include "database/records/RecordId.h"
#include "engine/kernel/Asset.h"
#include "engine/picture/Sprite.h"
#include "services/input/InputWrapperAction.h"

namespace Plotwright {

// What a touch button can do, in their order: the first action that is possible now is the one that
// it shows and presses.
class OnScreenButtonConditionalActionCollection : public engine::Asset {
    ENGINE_CLASS(OnScreenButtonConditionalActionCollection, engine::Asset)

public:
    struct ConditionalAction {
        ENGINE_RECORD(ConditionalAction)
        InputWrapperAction inputWrapperAction{};
        engine::Ref<engine::Sprite> icon;
        bool isHoldButton = false;  // pressed as long as the finger rests on it, not for a frame

        // --- When it is possible. A variable that doesn't exist forbids nothing.
        std::vector<GameVariableReference> trueBoolConditions, falseBoolConditions;
        std::vector<RecordId<Table::Items>> requiredItems;  // the party has one of each
        std::vector<int> disallowedMapIds;
        bool restrictToMapScenes = false;
        bool allowDuringCutscenes = true;
        bool allowInUI = true;  // on screens that show the touch controls
        bool allowInBattles = true;
        bool restrictToMusicPlayer = false;
        enum class MusicPlayerLoopState { Looping, NotLooping, Either };
        MEMBER_ENUM_NAMES(MusicPlayerLoopState, Looping, NotLooping, Either)
        MusicPlayerLoopState musicPlayerLoopState = MusicPlayerLoopState::Either;

        bool IsPossible() const;

    private:
        bool SuitsMusicPlayer() const;
    };
    std::vector<ConditionalAction> conditionalActions;

    const ConditionalAction* GetCurAction() const;  // none: there is nothing to do
};

}  // namespace Plotwright
