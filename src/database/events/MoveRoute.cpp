#include "database/events/MoveRoute.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(MoveRouteData, commandType, vector2IntValue, floatValue, speedValue, frequencyValue,
              intValue, stringValue, parameters, intParameters, blendValue, cachedAsset,
              overrideHaptics, overrideHapticModifiers)
ENGINE_FIELDS(MoveRoute, moveRouteData, skipIfCannotMove, repeatAction, moveRouteType,
              targetEventType, targetEvent)
ENGINE_FIELDS(MoveRouteManagerStateData, moveRoute, moveRouteId, currentCommandIndex, activatedPage,
              startedEventId)
ENGINE_FIELDS(MoveRouteStateData, nextMoveRouteId, moveRouteControllerStateData)

void MoveRouteData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject()) return ClassInfo().ReadFields(from, this, references);
    if (!from.IsText() && (!from.IsList() || from.Count() == 0))
        return from.ReportExpected("a move, such as \"TurnLeft\" or [\"Wait\", 0.5]");
    engine::Json name = from.IsText() ? from : *from.begin();
    engine::TypeOf<MoveRouteCommandType>().Read(name, &commandType, references);
    if (from.IsList()) ReadArguments(from, references);
}

void MoveRouteData::ReadArguments(const engine::Json& from, engine::References& references) {
    auto argument = from.begin();
    auto read = [&](auto& value) {
        if (++argument == from.end())
            from.Report("\"" + engine::EnumName(commandType) + "\" needs more than that");
        else
            engine::TypeOf<std::remove_reference_t<decltype(value)>>().Read(*argument, &value,
                                                                            references);
    };
    using enum MoveRouteCommandType;
    switch (commandType) {
        case Jump:
            return read(vector2IntValue);
        case Wait:
        case ChangeOpacity:
            return read(floatValue);
        case SwitchOn:
        case SwitchOff:
            return read(intValue);
        case ChangeSpeed:
            return read(speedValue);
        case ChangeFrequency:
            return read(frequencyValue);
        case ChangeGraphic:
            return read(stringValue), read(intValue);
        case ChangeBlending:
            return read(blendValue);
        default:
            if (from.Count() > 1)
                from.Report("\"" + engine::EnumName(commandType) +
                            "\" is written alone, or as an object of its fields");
    }
}

}  // namespace Plotwright
