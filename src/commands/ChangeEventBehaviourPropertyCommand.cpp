/*
 * Sets one property of an event or the player, chosen by eventVariableType. The value comes from
 * whichever parameter field suits that property; GetPropertyValueObject wraps it in a std::any,
 * and OnCommandStart hands it to the target. Validation catches a missing type, self switches and
 * some values that don't fit, while the run reports a missing target or a type that has no value
 * here.
 */
#include <algorithm>

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "overworld/events/EventId.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

// Changes how an event or the player looks or moves, until its page changes:
// {"ChangeEventBehaviourProperty": {"eventId": "Baker", "eventVariableType": "Through",
// "boolParam": true}}
class ChangeEventBehaviourPropertyCommand : public Command {
    ENGINE_CLASS(ChangeEventBehaviourPropertyCommand, Command)

public:
    EventId eventId;
    // Undefined until authored, which validation reports, so a forgotten type can't pass for a
    // real property.
    EventVariableType eventVariableType = EventVariableType::Undefined;
    // The value, by the property's kind.

    // WalkingAnimation, SteppingAnimation, DirectionFix, Through, Transparent
    bool boolParam = false;
    // Speed 1 to 6, 4 being Normal; Frequency 1 to 5, 3 being Normal; Blending 0 to 2; RPGDir4: 2
    // down, 4 left, 6 right, 8 up; CharacterGraphicFrame 0 to 3
    int intParam = 0;
    float floatParam = 0;  // Opacity, 0 to 1
    engine::Vector2Int vector2IntParam;                          // MapPosition
    IndexedStringKey indexedStringKeyParam;                      // CharacterGraphicIndexedStringKey
    CharacterGraphicSpriteInfo characterGraphicSpriteInfoParam;  // Graphic

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Change Actor Data";
        properties.infoString = engine::EnumName(eventVariableType);
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        using enum EventVariableType;
        if (eventVariableType == Undefined) AddEditorError("it lacks eventVariableType");
        if (EventBehaviour::EventVariableTypeIsSelfSwitch(eventVariableType))
            AddEditorError("an event's own switches are set by {\"Set\": [\"self.A\", true]}");
        // The enums are written with their namespace where needed, because "using enum" makes the
        // plain name RPGDir4 mean the enumerator. An intParam of 5 is no RPGDir4, for instance, as
        // the directions are 2, 4, 6 and 8.
        if ((eventVariableType == Speed && !IsOneOf<MoveSpeed>(intParam)) ||
            (eventVariableType == Frequency && !IsOneOf<MoveFrequency>(intParam)) ||
            (eventVariableType == EventVariableType::RPGDir4 &&
             !IsOneOf<Plotwright::RPGDir4>(intParam)))
            AddEditorError("intParam " + std::to_string(intParam) + " is no " +
                           engine::EnumName(eventVariableType));
        if (eventVariableType == CharacterGraphicIndexedStringKey)
            AddEditorError(GraphicsDatabase::ProblemOf(indexedStringKeyParam));
    }

    void OnCommandStart(CutsceneContext& context) override {
        EventBehaviour* target = RURUrezaUtils::GetEventBehaviourById(eventId, context);
        // Has to come before the value is made, as there is nobody to receive it; the error is
        // then the only result.
        if (!target) return AddRuntimeError(context, "No TileEventBehaviour to target");
        const std::any value = GetPropertyValueObject(context);
        // An empty value means that GetPropertyValueObject has already reported an error, so the
        // target keeps what it had.
        if (value.has_value()) target->SetEventPropertyValue(eventVariableType, value, true);
    }

private:
    template <class Enum>
    static bool IsOneOf(int value) {
        // 0 is refused even if the enum has a name for it. As intParam starts at 0, this also
        // catches an author who forgot to set it.
        return value != 0 &&
               std::ranges::count(EnumValues(Enum()), value, &engine::EnumValue::value);
    }

    // Chooses the field by the property's kind. std::any gives a value back only as the exact type
    // that was stored, so the type returned in each case is part of the agreement with
    // SetEventPropertyValue: moving a property to another group changes what the receiver has to
    // ask for.
    std::any GetPropertyValueObject(const CutsceneContext& context) const {
        switch (eventVariableType) {
            case EventVariableType::Speed:
            case EventVariableType::Frequency:
            case EventVariableType::Blending:
            case EventVariableType::RPGDir4:
            case EventVariableType::ParsingMode:
            case EventVariableType::ParsingCommandIndex:
            case EventVariableType::CharacterGraphicFrame:
                // Stored as a plain int, also for properties that have an enum of their own such
                // as RPGDir4.
                return intParam;
            case EventVariableType::Graphic:
                return characterGraphicSpriteInfoParam;
            case EventVariableType::Opacity:
                return floatParam;
            case EventVariableType::MapPosition:
                return vector2IntParam;
            case EventVariableType::CharacterGraphicIndexedStringKey:
                return indexedStringKeyParam;
            case EventVariableType::WalkingAnimation:
            case EventVariableType::SteppingAnimation:
            case EventVariableType::DirectionFix:
            case EventVariableType::Through:
            case EventVariableType::Transparent:
            case EventVariableType::IsOverridingCharacterGraphicSprite:
                return boolParam;
            // Self switches, Undefined and types without a case above end up here and get no
            // value.
            default:
                break;
        }
        // Self switches get a message of their own, since they are refused on purpose and set by
        // another command.
        const bool isSelfSwitch = EventBehaviour::EventVariableTypeIsSelfSwitch(eventVariableType);
        AddRuntimeError(context, (isSelfSwitch ? "GetPropertyValueObject; SelfSwitch type is not "
                                                 "supported. EventVariableType: "
                                               : "GetPropertyValueObject; EventVariableType not "
                                                 "currently supported: ") +
                                     engine::EnumName(eventVariableType));
        // An empty std::any, which the caller tells from a real value such as false or 0 by
        // has_value.
        return {};
    }
};
COMMAND_FIELDS(ChangeEventBehaviourPropertyCommand, dataColor, eventId, eventVariableType,
               boolParam, intParam, floatParam, vector2IntParam, indexedStringKeyParam,
               characterGraphicSpriteInfoParam)

}  // namespace Plotwright
