#pragma once

#include "cutscene/parsing/CutsceneParser.h"
#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "database/events/MoveRoute.h"

namespace Plotwright {

// How a map event looks and moves while one of its pages is the active one.
class EventPageData {
    ENGINE_RECORD(EventPageData)

    CharacterGraphicSpriteInfo spriteInfo;
    int imageTileId = 0;
    DisplayPriority displayPriority = DisplayPriority::BelowCharacters;
    bool directionFix = false;   // faces the same way however it moves
    bool walkAnimation = false;  // while it moves
    bool stepAnimation = false;  // while it stands
    bool through = false;        // nothing is in its way, and it is in nobody's
    AutonomousMovementType moveType = AutonomousMovementType::Fixed;
    MoveSpeed moveSpeed = MoveSpeed::Undefined;
    MoveFrequency moveFrequency = MoveFrequency::Undefined;
};

// Somebody on the map, the player too, as the savegame remembers them.
class EventBehaviourStateData {
    ENGINE_RECORD(EventBehaviourStateData)

    engine::Vector2Int mapPosition;
    MoveRouteStateData moveRouteStateData;
    ParsingMode parsingMode = ParsingMode::Inactive;
    int parsingCommandIndex = 0;
    std::vector<int> parsingCommandIndexesInCalls;  // see CutsceneParams::explicitStartInCalls
    CharacterGraphicSpriteInfo spriteInfo;
    bool overridingCharacterGraphicSprite = false;  // a command changed the page's
    bool directionFix = false;
    MoveFrequency moveFrequency = MoveFrequency::Undefined;
    MoveSpeed moveSpeed = MoveSpeed::Undefined;
    bool stepAnimation = false, through = false, walkAnimation = false;
    bool transparent = false;  // not drawn
    float opacity = 0;
    BlendType blendType = BlendType::Normal;
    // It was saved with another look than its page gives it, or elsewhere than the map has it, and
    // stays so in later versions. Games of older versions don't tell.
    bool hasOwnLook = false, hasOwnPlace = false;

    void SetToDefaultSettings(bool isPlayer);
    // None: no page is active, and the event is neither seen nor in the way.
    void SetDataFromEventPageData(const EventPageData* page);
};

}  // namespace Plotwright
