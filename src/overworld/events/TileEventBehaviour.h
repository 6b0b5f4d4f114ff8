#pragma once

#include <vector>

#include "database/events/RPGCutsceneTrigger.h"
#include "database/events/RPGCutsceneTriggerSwitcher.h"
#include "overworld/events/EventBehaviour.h"

namespace engine {
class MapObject;
}

namespace Plotwright {

class MapEventData;

// An event of a map. The map makes it, starts it and gives it its turns.
class TileEventBehaviour : public EventBehaviour {
    ENGINE_CLASS(TileEventBehaviour, EventBehaviour)

public:
    // Before it comes alive.
    void SetUp(const engine::MapObject& place, const MapEventData& data);

    int eventId = 0;     // its slot on the map: the number that the map editor gave it
    int eventOrder = 0;  // among those of one row, the higher one stands before the others
    std::vector<EventPageData> eventPageData;
    DisplayPriority displayPriority = DisplayPriority::BelowCharacters;  // the page's
    // It rests while the player is far away. It stops doing so once it has changed.
    bool cullUpdatesByPlayerPos = false;

    // Starts the page that is active: the switcher's, or without one the only one.
    engine::Ref<RPGCutsceneTriggerSwitcher> triggerSwitcher;
    engine::Ref<RPGCutsceneTrigger> singleCutsceneTrigger;
    RPGCutsceneTrigger* GetCurrentCutsceneTrigger() const;

    int GetActivePage() const;                 // -1: none
    const EventPageData* curPageData() const;  // none while no page is active
    void ChangeActivePage(int pageIndex);

    // Whether who comes here may go on. The player walks over and under what isn't on their level.
    bool CanPassThroughEvent(bool isPlayerMovement) const;

    void RunStart();
    bool CanRunUpdate() const;
    // Each frame once for each kind of trigger.
    void RunUpdate(RPGCutsceneTrigger::RPGTriggerCategory category);

    void EnsureCharacterAnimator() override;

protected:
    void OnStateDataRefreshed(const RefreshStateCallbackOptions& options) override;
};

}  // namespace Plotwright
