/*
 * Fills the remembered state of somebody on the map, either with general defaults or from the
 * active event page. Both methods change just some of the fields and leave the rest as they were.
 */
#include "database/events/EventPageData.h"

#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(EventPageData, spriteInfo, imageTileId, displayPriority, directionFix, walkAnimation,
              stepAnimation, through, moveType, moveSpeed, moveFrequency)
ENGINE_FIELDS(EventBehaviourStateData, mapPosition, moveRouteStateData, parsingMode,
              parsingCommandIndex, parsingCommandIndexesInCalls, spriteInfo,
              overridingCharacterGraphicSprite, directionFix, moveFrequency, moveSpeed,
              stepAnimation, through, walkAnimation, transparent, opacity, blendType, hasOwnLook,
              hasOwnPlace)

void EventBehaviourStateData::SetToDefaultSettings(bool isPlayer) {
    // Without these, speed and frequency would stay Undefined and the opacity 0.
    walkAnimation = true;
    moveFrequency = MoveFrequency::Normal;
    moveSpeed = MoveSpeed::Normal;
    opacity = 1;
    spriteInfo.SetRPGDir4(RPGDir4::Down);
    if (isPlayer) transparent = SystemDatabase::Instance()->playerStartsTransparent;
}

void EventBehaviourStateData::SetDataFromEventPageData(const EventPageData* page) {
    if (!page) {
        // Replaces the whole sprite, so the frame is set after it. Speed, frequency and animation
        // flags keep their old values.
        spriteInfo = CharacterGraphicSpriteInfo::Empty();
        spriteInfo.SetFrame(0);
        through = true;
        return;
    }
    // Takes the page's direction and frame along, overwriting the direction that
    // SetToDefaultSettings gave.
    spriteInfo = page->spriteInfo;
    directionFix = page->directionFix;
    moveFrequency = page->moveFrequency;
    moveSpeed = page->moveSpeed;
    stepAnimation = page->stepAnimation;
    through = page->through;
    walkAnimation = page->walkAnimation;
}

}  // namespace Plotwright
