/*
 * Answers a step on a cell with the sound, the vibration and the small animation that the system
 * database holds for the cell's region. The animations run on a pool of animators, which grows up
 * to maxFootstepEffects and is used again and again. All of them are stopped when a scene has
 * loaded.
 */
#include "overworld/effects/RPGEffectsManager.h"

#include <algorithm>
#include <cmath>

#include "core/managers/GameManager.h"
#include "core/utilities/ReportOnce.h"
#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Need.h"
#include "engine/picture/SpriteRenderer.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {

ENGINE_FIELDS(RPGEffectsManager, regionEffectSwitchGVRef, maxFootstepEffects)

void RPGEffectsManager::EnableStep() {
    GameManager::SceneLoaded->Subscribe(
        this, [this](const SceneTransitionParameters&) { ClearFootstepEffects(); });
}
void RPGEffectsManager::DisableStep() { GameManager::SceneLoaded->Unsubscribe(this); }

// The variable switches the effects off, so its value is turned round. If it can't be found, the
// effects stay on and the problem is reported.
bool RPGEffectsManager::regionEffectsEnabled() const {
    if (const GameVariable* isOff = regionEffectSwitchGVRef.gameVariable())
        return !isOff->boolValue();
    ReportOnce(
        "regionEffectsEnabled check error; regionEffectSwitchGVRef GameVariable is null and could "
        "not be checked. Returning true by default.");
    return true;
}

void RPGEffectsManager::PlayFootstepEffect(engine::Vector2Int cell) {
    if (!regionEffectsEnabled()) return;
    const MapHandler& map = *MapHandler::Instance();
    const int region = map.GetRegionInfo(cell);
    const RegionFootstepData* step =
        SystemDatabase::Instance()->regionFootstepsData.TryGetValue(region);
    // A region without an entry has no effects at all. With one, each effect below is decided by
    // itself.
    if (!step) return;
    RPGAudioPool::Instance()->Play(&step->footstepAudio, RPGSoundType::SE);
    // A map can silence the vibration of single regions while their sound and picture remain.
    if (step->hapticClip && std::ranges::count(map.ignoreRegionFootstepHaptics, region) == 0) {
        HapticClip::SharedModifiers modifiers;
        modifiers.intensity = step->hapticModifiers.intensity;
        modifiers.pitch = step->hapticModifiers.pitch;
        HapticsWrapper::Instance()->PlayHapticClip(step->hapticClip, false, modifiers);
    }
    if (step->effectGraphic.GetSprite(false)) PlayEffectAnimation(cell, step->effectGraphic);
    if (step->commonEventId != 0)
        engine::Log("TODO: footstep commonEvent not yet supported. commonEventId: " +
                    std::to_string(step->commonEventId));
}

void RPGEffectsManager::PlayEffectAnimation(engine::Vector2Int cell,
                                            const CharacterGraphicSpriteInfo& effectGraphic) {
    FootstepEffectAnimator* animator = GetNextFootstepEffectAnimator();
    // With the whole pool busy the picture is left out; the sound has already been started by
    // then.
    if (!animator) return;
    engine::Vector3 place(MapHandler::Instance()->TranslateRURUrezaToStagePosition(cell));
    // The depth comes from the manager, without its fraction, and not from the cell.
    place.z = std::trunc(Owner()->Position().z);
    animator->Owner()->SetPosition(place);
    // Before the feet of who stepped there, and behind whoever stands further down the map.
    engine::Need<engine::SpriteRenderer>(*animator->Owner()).sortingOrder =
        (cell.y + 1) * CharacterAnimator::ordersInRow;
    animator->PlayEffect(effectGraphic);
}

FootstepEffectAnimator* RPGEffectsManager::GetNextFootstepEffectAnimator() {
    // The first idle animator is taken, so a new one is made only when all the others are playing.
    // With a limit of 20, a twenty-first effect at the same time gets none.
    for (FootstepEffectAnimator* animator : footstepAnimators)
        if (!animator->isPlaying()) return animator;
    if (static_cast<int>(footstepAnimators.size()) >= maxFootstepEffects) {
        engine::Log("Could not get FootstepEffectAnimator. Exceeded maxFootstepEffects count of " +
                    std::to_string(maxFootstepEffects));
        return nullptr;
    }
    engine::SceneObject* object = engine::SceneObject::Create(
        "FootstepEffect" + std::to_string(footstepAnimators.size()), Owner());
    // The renderer has to be there before an effect plays, as the animator looks for it on its own
    // object.
    object->AddComponent<engine::SpriteRenderer>()->sortingLayer = engine::SortingLayer::Player;
    return footstepAnimators.emplace_back(object->AddComponent<FootstepEffectAnimator>());
}

void RPGEffectsManager::ClearFootstepEffects() {
    // Only stopped, not destroyed: they stay in the pool for later steps. Idle ones have nothing
    // to clear.
    for (FootstepEffectAnimator* animator : footstepAnimators)
        if (animator->isPlaying()) animator->ForceStop();
}

}  // namespace Plotwright
