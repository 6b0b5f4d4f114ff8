#pragma once

#include <optional>
#include <vector>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/variables/GameVariableSet.h"
#include "database/events/RPGCutsceneTrigger.h"
#include "database/events/RPGCutsceneTriggerSwitcher.h"
#include "database/events/TransferPlayerData.h"
#include "overworld/events/EventBehaviour.h"

namespace engine {
class MapObject;
}

namespace Plotwright {

class MapEventData;

// An event of a map: a person, a door, a place where something happens. It has pages, of which one
// is active, and looks, moves and acts as that one says. The map makes it, starts it and gives it
// its turns.
class TileEventBehaviour : public EventBehaviour {
    ENGINE_CLASS(TileEventBehaviour, EventBehaviour)

public:
    // Makes its parts, before it comes alive: TileEventBehaviourSetUp.cpp
    void SetUp(const engine::MapObject& place, MapEventData& data, int mapId);

    int eventId = 0;     // its slot on the map: the number that the map editor gave it
    int eventOrder = 0;  // among those of one row, the higher one stands before the others

    // --- Pages
    DisplayPriority displayPriority = DisplayPriority::BelowCharacters;  // the page's
    int GetActivePage() const;                                           // -1: none
    const EventPageData* curPageData() const;  // none while no page is active
    void ChangeActivePage(int pageIndex);

    // --- Movement by itself, as the page says
    void OnAutonomousMovementStarted() { m_autoMoveKickedOff = true; }  // by a savegame

    // --- What happens
    engine::Ref<CutsceneGraph> cutsceneGraph;  // of all pages
    engine::Ref<CutsceneParser> cutsceneParser;
    // Starts the page that is active: the switcher's, or without one the only one.
    engine::Ref<RPGCutsceneTriggerSwitcher> triggerSwitcher;
    engine::Ref<RPGCutsceneTrigger> singleCutsceneTrigger;
    RPGCutsceneTrigger* GetCurrentCutsceneTrigger() const;

    // --- Turns
    void RunStart();       // takes on its page
    void StartCutscene();  // if the page begins with the map
    // It rests while the player is far away. It stops doing so once it has changed.
    bool cullUpdatesByPlayerPos = false;
    static bool IsNear(engine::Vector2 event, engine::Vector2 player);  // in the world
    bool CanRunUpdate() const;
    bool rests() const { return m_rests && cullUpdatesByPlayerPos; }
    bool TakesTurn();  // the same; begins to rest or to wake
    // Each frame once for each kind of trigger.
    void RunUpdate(RPGCutsceneTrigger::RPGTriggerCategory category, bool refreshesPage = true);

    // Whether who comes here may go on. The player walks over and under what isn't on their level.
    bool CanPassThroughEvent(bool isPlayerMovement) const;
    bool DebugImpassable() const;

    // --- Switches of its own, "self.A" to "self.D". They last as long as the savegame.
    engine::Ref<GameVariableSet> gameVariableSet;  // none when nothing names one
    static int GetGameVariableSetDiscreteId(int mapId, int eventId);
    GameVariable* GetSelfSwitchGameVariable(int selfSwitchIndex) const;  // 1 to 4
    bool SetSelfSwitchValue(EventVariableType selfSwitch, bool value) override;

    // --- As every event
    bool SetEventPropertyValue(EventVariableType type, const std::any& value,
                               bool runRefreshCallbacks) override;
    void EnsureCharacterAnimator() override;

    // --- With its cutscene: TileEventBehaviourCutscenes.cpp
    // Starts its page for the player beside it, and looks at them until that ends.
    void AnswerPlayer();
    // It is neither seen nor does anything until the map is entered anew, but still in the way.
    void EraseEvent();
    // The player leaves the map, and the event's cutscene goes on until it ends.
    void SetPersistentUntilParsingEnds(TransferPlayerData::FadeType fade);
    bool IsPersistentUntilParsingEnds() const { return m_persistentUntilParsingEnds; }
    std::vector<int> adjacentMapIds;  // are kept loaded meanwhile

    // --- Savegame: TileEventBehaviourSaving.cpp
    void PrepareEventStateData() override;
    void TakeSavedState(const EventBehaviourStateData& saved);  // once it has its page

protected:
    void EnableStep() override;
    void DisableStep() override;
    void OnStateDataRefreshed(const RefreshStateCallbackOptions& options) override;

private:
    void TryStartingAutoMoveRoute();

    // --- TileEventBehaviourCutscenes.cpp
    void TurnToPlayer();
    void TurnBackFromPlayer();
    void ListenToParser(bool listen);
    void OnParserReplaced(CutsceneParser* parser);
    void HandOverSelfSwitch(const GameVariable& selfSwitch);
    engine::Routine VanishOnceScreenIsDark(TransferPlayerData::FadeType fade);
    engine::Routine EndWithCutscene(int mapId);
    void EndDetached();

    // --- TileEventBehaviourSaving.cpp
    void RefreshParsingToEventStateData();
    // The place of a command, and behind it those in the pages that it has called.
    void ResumeCutsceneAt(const std::vector<int>& places);

    engine::Ref<MapEventData> m_data;
    engine::Vector2Int m_placeOnMap;
    bool m_rests = false;
    bool m_autoMoveKickedOff = false;  // for the current page
    std::optional<RPGDir4> m_facingBeforeAnswer;
    bool m_persistentUntilParsingEnds = false;
};

}  // namespace Plotwright
