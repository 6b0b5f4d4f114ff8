// The part of the TileEventBehaviour that carries it into the savegame and back.

#include <algorithm>

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/kernel/Log.h"
#include "overworld/events/MapEventData.h"
#include "overworld/events/TileEventBehaviour.h"

namespace Plotwright {

// Saved in place of a command's place: whoever was erased stays so, and does nothing a second time.
// Where their commands go on stands behind it.
constexpr int erasedIndex = -2;

namespace {

// Where the run goes on in a loaded game: the command of the event's own page, that of the page it
// has called, and so on inwards. Empty when there is nothing left to do.
std::vector<Command*> CommandsToResumeAt(const CutsceneParser& parser) {
    if (!parser.curCutsceneContext) return {};
    std::vector<Command*> commands = parser.curCutsceneContext->callers;
    Command* next = parser.commandPointer;
    if (next && next->IsOverWhenLoaded()) next = next->nextCommand;
    for (; !next && !commands.empty(); commands.pop_back()) next = commands.back()->nextCommand;
    if (next) commands.push_back(next);
    return commands;
}

bool HasPictureOf(const EventPageData& page, const EventBehaviourStateData& state) {
    return state.spriteInfo.graphicIndexedStringKey() ==
               page.spriteInfo.graphicIndexedStringKey() &&
           state.spriteInfo.explicitTileId == page.spriteInfo.explicitTileId;
}

// Chests and lamps show by their direction how they are. Who can turn looks the same whichever way
// they face.
bool IsAsOn(const EventPageData& page, const EventBehaviourStateData& state) {
    return HasPictureOf(page, state) &&
           (!page.directionFix || state.spriteInfo.rpgDir4() == page.spriteInfo.rpgDir4()) &&
           state.stepAnimation == page.stepAnimation && state.through == page.through;
}

}  // namespace

void TileEventBehaviour::PrepareEventStateData() {
    EventBehaviour::PrepareEventStateData();
    EventBehaviourStateData state = eventStateData();
    std::vector<int> places;
    for (const Command* command : CommandsToResumeAt(*cutsceneParser))
        places.push_back(command->cutsceneScheme->IndexOf(command));
    if (places.empty()) state.parsingMode = ParsingMode::Inactive;
    if (!IsEnabled())
        places.insert(places.begin(), erasedIndex);
    else if (places.empty())
        places = {-1};
    state.parsingCommandIndex = places.front();
    state.parsingCommandIndexesInCalls.assign(places.begin() + 1, places.end());
    const EventPageData* page = curPageData();
    state.hasOwnLook = page ? !IsAsOn(*page, state) || state.directionFix != page->directionFix
                            : !state.spriteInfo.IsEmptySprite();
    state.hasOwnPlace = state.mapPosition != m_placeOnMap;
    SetEventStateData(state, {});
}

// An older version may have had another page for the same switches. What was saved then just as
// that page says is now as the active one says. Who has gone since may have turned before. And a
// thing, painted or not, stands where the map has it today.
void TileEventBehaviour::TakeSavedState(const EventBehaviourStateData& saved) {
    EventBehaviourStateData state = saved;
    const EventPageData* active = curPageData();
    const bool hasGone =
        !saved.spriteInfo.IsEmptySprite() && (!active || active->spriteInfo.IsEmptySprite());
    auto wasAsOn = [&](const EventPageData& page) {
        return hasGone ? HasPictureOf(page, saved) : IsAsOn(page, saved);
    };
    if (m_data && !saved.hasOwnLook) {
        if (active && IsAsOn(*active, saved))
            state.directionFix = active->directionFix;
        else if (std::ranges::any_of(m_data->pages, wasAsOn))
            state.SetDataFromEventPageData(active);
    }
    auto isThing = [](const EventPageData& page) {
        return page.spriteInfo.IsEmptySprite() || page.directionFix;
    };
    if (m_data && !saved.hasOwnPlace && std::ranges::all_of(m_data->pages, isThing))
        state.mapPosition = m_placeOnMap;
    SetEventStateData(state, RefreshStateCallbackOptions(true));
}

void TileEventBehaviour::RefreshParsingToEventStateData() {
    const EventBehaviourStateData& state = eventStateData();
    const bool isErased = state.parsingCommandIndex == erasedIndex;
    std::vector<int> places = state.parsingCommandIndexesInCalls;
    if (!isErased) places.insert(places.begin(), state.parsingCommandIndex);
    if (state.parsingMode != ParsingMode::Inactive && !places.empty()) ResumeCutsceneAt(places);
    if (isErased) EraseEvent();
}

void TileEventBehaviour::ResumeCutsceneAt(const std::vector<int>& places) {
    if (!cutsceneGraph) return;
    const std::vector<Command*>& commands = cutsceneGraph->cutsceneScheme->Commands();
    const int index = places.front();
    if (index < 0 || index >= static_cast<int>(commands.size()))
        return engine::LogError(
            "Set EventStateData for TileEvent; trying to resume parsing at parsingCommandIndex " +
                std::to_string(index) +
                "; index out of range. cutsceneGraph.cutsceneScheme.Commands.Count: " +
                std::to_string(commands.size()),
            this);
    CutsceneTrigger* trigger = singleCutsceneTrigger;
    if (triggerSwitcher) {
        triggerSwitcher->RefreshActiveTrigger(true);
        const auto page = static_cast<size_t>(commands[static_cast<size_t>(index)]->page);
        if (page < triggerSwitcher->conditions.size())
            trigger = triggerSwitcher->conditions[page].trigger;
    }
    if (trigger)
        trigger->TriggerCutsceneAtExplicitCommand(index, {places.begin() + 1, places.end()});
}

}  // namespace Plotwright
