// What an event remembers for later games, and what it lets happen next.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/events/CategorizedCommonEventManager.h"
#include "engine/data/Fields.h"
#include "overworld/events/EventId.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

namespace Plotwright {

// Remembers a word for good, whatever becomes of this game: tracks of the music player wait for
// some.
class AddPersistentStringCommand : public Command {
    ENGINE_CLASS(AddPersistentStringCommand, Command)

public:
    std::string persistentString;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "AddPersistentString";
        properties.infoString = persistentString;
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (persistentString.empty()) AddEditorError("it lacks the word");
    }
    void OnCommandStart(CutsceneContext& context) override {
        if (persistentString.empty())
            return AddRuntimeError(context,
                                   "AddPersistentStringCommand: null or empty persistentString!");
        auto& settings = *RPGUserSettingsDataManager::Instance();
        auto& known = settings.rpgUserSettingsData().persistentStrings;
        if (std::ranges::count(known, persistentString) > 0) return;
        known.push_back(persistentString);
        settings.SaveData(0);
    }
};
COMMAND_FIELDS(AddPersistentStringCommand, dataColor, persistentString)

// Looks for a common event that may run now, such as a talk at the campfire, and puts its id into a
// number; -1 when there is none. CallCommonEvent can call it by that.
class DetermineCommonEventForCategoryCommand : public Command {
    ENGINE_CLASS(DetermineCommonEventForCategoryCommand, Command)

public:
    CategorizedCommonEvent::Category eventCategory{};
    int resultVariableIndex = 0;  // the number's place in variables/Numbers.json

    void OnValidateData(const CutsceneScheme&, int) override {
        AddEditorError(ProblemOfNumber(resultVariableIndex));
    }
    void OnCommandStart(CutsceneContext& context) override {
        const int id =
            CategorizedCommonEventManager::Instance()->NextExecutableCommonEventForCategory(
                eventCategory);
        if (GameVariable* result = FindNumber(resultVariableIndex))
            result->SetNumValue(static_cast<float>(id), true);
        else
            AddRuntimeError(context,
                            "DetermineCommonEventForCategoryCommand - Could not find int variables "
                            "set! There is no variable at " +
                                std::to_string(resultVariableIndex));
    }
};
COMMAND_FIELDS(DetermineCommonEventForCategoryCommand, flowLabelColor, eventCategory,
               resultVariableIndex)

// Has an event look at its pages at once. One that starts by itself may then begin in this frame.
class ForceRefreshTileEventCommand : public Command {
    ENGINE_CLASS(ForceRefreshTileEventCommand, Command)

public:
    EventId targetEventId;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "ForceRefreshTileEvent";
        properties.infoString = std::to_string(targetEventId);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (targetEventId <= 0) AddEditorError("it has to name an event of the map");
    }
    void OnCommandStart(CutsceneContext&) override {
        using enum RPGCutsceneTrigger::RPGTriggerCategory;
        const MapHandler* map = MapHandler::Instance();
        TileEventBehaviour* event = map ? map->GetTileEventById(targetEventId) : nullptr;
        if (!event) return;
        for (auto category : {ParallelProcess, Autorun, EventTouch, PlayerTouch, ActionButton})
            event->RunUpdate(category);
    }
};
COMMAND_FIELDS(ForceRefreshTileEventCommand, dialogueColor, targetEventId)

}  // namespace Plotwright
