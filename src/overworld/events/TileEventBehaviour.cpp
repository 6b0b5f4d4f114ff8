#include "overworld/events/TileEventBehaviour.h"

#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/MapObject.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/MapEventData.h"

namespace Plotwright {

using RefreshOption = RefreshStateCallbackOptions::RefreshOption;

ENGINE_FIELDS(TileEventBehaviour, eventId, eventOrder, eventPageData, displayPriority,
              cullUpdatesByPlayerPos)

void TileEventBehaviour::SetUp(const engine::MapObject& place, const MapEventData& data) {
    eventId = eventOrder = place.number;
    eventPageData = data.pages;
    EventBehaviourStateData state;
    state.SetToDefaultSettings(false);
    state.mapPosition = place.cell;
    SetEventStateData(state, {});
}

int TileEventBehaviour::GetActivePage() const {
    return triggerSwitcher ? triggerSwitcher->activeTriggerIndex() : 0;
}

RPGCutsceneTrigger* TileEventBehaviour::GetCurrentCutsceneTrigger() const {
    if (!triggerSwitcher) return singleCutsceneTrigger;
    return dynamic_cast<RPGCutsceneTrigger*>(triggerSwitcher->GetActiveTrigger());
}

const EventPageData* TileEventBehaviour::curPageData() const {
    auto page = static_cast<size_t>(GetActivePage());
    return page < eventPageData.size() ? &eventPageData[page] : nullptr;
}

void TileEventBehaviour::RunStart() { ChangeActivePage(GetActivePage()); }

void TileEventBehaviour::ChangeActivePage(int) {
    const EventPageData* page = curPageData();
    EventBehaviourStateData state = eventStateData();
    state.SetDataFromEventPageData(page);
    SetEventStateData(state, {RefreshOption::CharacterGraphicSpriteInfo, RefreshOption::Other});
    if (!page) return;
    displayPriority = page->displayPriority;
    if (characterAnimator || !page->spriteInfo.IsEmptySprite()) EnsureCharacterAnimator();
}

void TileEventBehaviour::EnsureCharacterAnimator() {
    EventBehaviour::EnsureCharacterAnimator();
    engine::SpriteRenderer* renderer = characterAnimator->spriteRenderer();
    auto layer = engine::EnumFromName<engine::SortingLayer>(DisplayPriortiyExtensions::GetLayerName(
        displayPriority, eventStateData().spriteInfo.isExplicitTilesetGraphic()));
    if (renderer && layer) renderer->sortingLayer = *layer;
}

void TileEventBehaviour::OnStateDataRefreshed(const RefreshStateCallbackOptions& options) {
    if (options.refreshCharacterGraphicSpriteInfo && !characterAnimator &&
        eventStateData().spriteInfo.GetSprite(false))
        EnsureCharacterAnimator();
}

bool TileEventBehaviour::CanPassThroughEvent(bool isPlayerMovement) const {
    if (displayPriority != DisplayPriority::SameAsCharacters && isPlayerMovement) return true;
    return eventStateData().through;
}

void TileEventBehaviour::RunUpdate(RPGCutsceneTrigger::RPGTriggerCategory category) {
    if (triggerSwitcher) triggerSwitcher->RefreshActiveTrigger(true);
    RPGCutsceneTrigger* trigger = GetCurrentCutsceneTrigger();
    if (trigger && trigger->Owner()->IsActive()) trigger->RunUpdateByCategory(category);
}

bool TileEventBehaviour::CanRunUpdate() const {
    constexpr float PLAYER_CULL_DIST = 5;
    const PlayerController* player = PlayerController::Instance();
    if (!cullUpdatesByPlayerPos || !player) return true;
    engine::Vector3 way = Owner()->Position() - player->Owner()->Position();
    return std::abs(way.x) <= PLAYER_CULL_DIST && std::abs(way.y) <= PLAYER_CULL_DIST;
}

}  // namespace Plotwright
