/*
 * Moves one event of the map at once to another cell, then turns it if asked. OnCommandStart finds
 * the event with GetTargetEvent, lets Move work out the cell, and sets the direction last. The
 * cell comes from pos, from two game variables or from another event, which then gets the first
 * one's cell in return. The helpers report what is missing as runtime errors and return null, and
 * their callers test for that before they move anything.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Truncate.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/events/EventId.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

using engine::Vector2Int;

// Puts an event onto another cell, or lets two of them change places.
class SetEventLocationCommand : public Command {
    ENGINE_CLASS(SetEventLocationCommand, Command)

public:
    enum class LocationDesignation {
        DirectDesignation,
        DesignationWithVariable,
        ExchangeWithAnotherEvent
    };
    MEMBER_ENUM_NAMES(LocationDesignation, DirectDesignation, DesignationWithVariable,
                      ExchangeWithAnotherEvent)

    EventId eventId;
    LocationDesignation locationDesignation = LocationDesignation::DirectDesignation;
    // Used only with DirectDesignation; the other two ways ignore it.
    Vector2Int pos;
    GameVariableReference xPosGVRef, yPosGVRef;  // in place of pos
    EventId exchangeEventId;                     // whose place it takes
    // Wins over setDir: when true, the event keeps its direction even if setDir names one.
    bool retainDirection = false;
    RPGDir4 setDir = RPGDir4::Undefined;  // which it then faces; Undefined: as before

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = engine::EnumName(locationDesignation);
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        using enum LocationDesignation;
        if (eventId == EventId::player)
            AddEditorError("it moves events; TransferPlayer and SetMoveRoute move the player");
        // Only the fields that the chosen way uses are checked, so leftovers of another way do no
        // harm.
        if (locationDesignation == DesignationWithVariable &&
            (xPosGVRef.IsNone() || yPosGVRef.IsNone()))
            AddEditorError("DesignationWithVariable needs xPosGVRef and yPosGVRef");
        // Here 0 doesn't stand for the event itself, as it does in eventId, so another event has
        // to be named by a number from 1 up.
        if (locationDesignation == ExchangeWithAnotherEvent && exchangeEventId <= 0)
            AddEditorError("ExchangeWithAnotherEvent needs exchangeEventId, another event");
    }

    void OnCommandStart(CutsceneContext& context) override {
        const TileEventBehaviour* event = GetTargetEvent(context);
        // An event without a character controller can't be placed and counts as not found. If
        // GetTargetEvent failed, it has already said why, and the message below comes on top of
        // that.
        CharacterController* target = event ? event->characterController.Get() : nullptr;
        if (!target)
            return AddRuntimeError(
                context,
                "Unable to run SetEventLocation Command. Could not find "
                "TileEventBehaviour and/or CharacterController for target event");
        Move(*target, context);
        // Turning is separate from moving. Move returns no result, so this step doesn't depend on
        // whether a cell was found.
        if (!retainDirection && setDir != RPGDir4::Undefined)
            target->SetEventPropertyValue(EventVariableType::RPGDir4, setDir, true);
    }

private:
    TileEventBehaviour* GetTargetEvent(const CutsceneContext& context) const {
        // The id 0 means the event whose graph is running. It is found through the graph's owner,
        // so this case needs no MapHandler.
        if (eventId == 0) {
            if (context.cutsceneGraph())
                return context.cutsceneGraph()->Owner()->GetComponent<TileEventBehaviour>();
            AddRuntimeError(
                context,
                "Trying to get target event for \"this event\" from the CutsceneContext "
                "cutsceneGraph, but it's null");
            return nullptr;
        }
        const MapHandler* map = MapHandler::Instance();
        if (!map) {
            AddRuntimeError(context,
                            "Cannot GetTargetEvent; MapLoadingManager.activeMapSceneController is "
                            "null");
            return nullptr;
        }
        return EventOf(*map, eventId, "GetTargetEvent. eventId", context);
    }

    // Looks up an event by its id, which has to lie between 0 and one less than the number of tile
    // events. The last word of what becomes the label in the message: with "GetTargetEvent.
    // eventId", id 12 and 10 events, it ends in "eventId: 12; mapHandler.tileEvents.Length: 10".
    TileEventBehaviour* EventOf(const MapHandler& map, int id, const std::string& what,
                                const CutsceneContext& context) const {
        const int length = static_cast<int>(map.tileEvents().size());
        if (id < 0 || id >= length)
            AddRuntimeError(context,
                            "Cannot " + what +
                                " out of range for current mapHandler tileEvents array. " +
                                what.substr(what.rfind(' ') + 1) + ": " + std::to_string(id) +
                                "; mapHandler.tileEvents.Length: " + std::to_string(length));
        return map.GetTileEventById(id);
    }

    void Move(CharacterController& target, const CutsceneContext& context) const {
        // Every way of choosing a cell ends here, so all of them move with Instant, and both
        // events of an exchange are treated alike.
        auto place = [](CharacterController& character, Vector2Int cell) {
            character.SetMovement(cell, CharacterController::Instant);
        };
        switch (locationDesignation) {
            case LocationDesignation::DirectDesignation:
                return place(target, pos);
            case LocationDesignation::DesignationWithVariable: {
                // Both variables are fetched before either is tested, so if both are missing, each
                // gets its own message.
                const GameVariable* x = Variable(xPosGVRef, "xPosGVRef", context);
                const GameVariable* y = Variable(yPosGVRef, "yPosGVRef", context);
                // A cell needs whole numbers, so fractions are cut off: 3.9 and 5.2 give the cell
                // {3, 5}. If one variable is missing, the event stays where it is, rather than
                // moving along one axis only.
                if (x && y)
                    return place(
                        target, {engine::Truncate(x->numValue()), engine::Truncate(y->numValue())});
                return AddRuntimeError(context,
                                       "Unable to run SetEventLocation Command. Could not get "
                                       "target pos from GameVariable references");
            }
            case LocationDesignation::ExchangeWithAnotherEvent: {
                const MapHandler* map = MapHandler::Instance();
                const TileEventBehaviour* other =
                    map ? EventOf(*map, exchangeEventId, "GetExchangeEvent. exchangeEventId",
                                  context)
                        : nullptr;
                if (!other)
                    return AddRuntimeError(
                        context,
                        "Unable to run SetEventLocation Command. Could not find "
                        "TileEventBehaviour for exchangeEvent; exchangeEventId: " +
                            std::to_string(exchangeEventId));
                // Both cells are read before either event moves. With own {2, 3} and others {7,
                // 1}, the other event goes to {2, 3} and the target to {7, 1}. Were the other's
                // cell read after its move, it would be {2, 3} already, and both would end up
                // there.
                const Vector2Int own = target.eventBehaviour()->mapTransform->mapPosition();
                const Vector2Int others = other->mapTransform->mapPosition();
                place(*other->characterController, own);
                place(target, others);
            }
        }
    }

    // Resolves a reference within this context. The message gives the field's name and both ids,
    // so that the broken reference can be found in the graph.
    const GameVariable* Variable(const GameVariableReference& reference, const std::string& name,
                                 const CutsceneContext& context) const {
        const GameVariable* variable = reference.gameVariable(context);
        if (!variable)
            AddRuntimeError(context, name + ".gameVariable is null; " + name + ".dataId: " +
                                         std::to_string(reference.dataId) + "; " + name +
                                         ".variableId: " + std::to_string(reference.variableId));
        return variable;
    }
};
// Lists in a graph give their values in this order, not in the order of the declarations above, so
// moving a name changes what existing lists mean.
COMMAND_FIELDS(SetEventLocationCommand, moveColor, eventId, pos, setDir, locationDesignation,
               xPosGVRef, yPosGVRef, exchangeEventId, retainDirection)

}  // namespace Plotwright
