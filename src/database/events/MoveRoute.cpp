/*
 * Reads move routes, both as people write them and as a savegame holds them, into the same types.
 * MoveRoute::ReadFrom tells the forms apart and has each written move read by
 * MoveRouteData::ReadFrom. That reads the command's name first, because ReadArguments needs it to
 * know which fields the following values fill. Keys of graphics, sounds and other assets are
 * looked up while reading, so a wrong one is reported at its place in the file.
 */
#include "database/events/MoveRoute.h"

#include "database/assets/CachedAssetDatabase.h"
#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "overworld/events/EventId.h"
#include "overworld/routes/MoveRouteRunner.h"

namespace Plotwright {

ENGINE_FIELDS(MoveRouteData, commandType, vector2IntValue, floatValue, speedValue, frequencyValue,
              intValue, stringValue, parameters, intParameters, blendValue, cachedAsset,
              overrideHaptics, overrideHapticModifiers)
ENGINE_FIELDS(MoveRoute, moveRouteData, skipIfCannotMove, repeatAction, moveRouteType,
              targetEventType, targetEvent)
ENGINE_FIELDS(MoveRouteManagerStateData, moveRoute, moveRouteId, currentCommandIndex, activatedPage,
              startedEventId)
ENGINE_FIELDS(MoveRouteStateData, nextMoveRouteId, moveRouteControllerStateData)

namespace {

// Script parameters are all kept as strings, so a boolean is turned into its word.
std::string ParameterText(const engine::Json& from) {
    if (from.kind() == engine::Json::Kind::True) return "true";
    if (from.kind() == engine::Json::Kind::False) return "false";
    return std::string(from.Text());
}

// The ProblemOf functions answer with an empty string when they find nothing to report.
void ReportAny(const std::string& problem, const engine::Json& from) {
    if (!problem.empty()) from.Report(problem);
}
void Check(const RetrievableCachedAssetObject& asset, const engine::Json& from) {
    ReportAny(CachedAssetDatabase::ProblemOf(asset.assetKey, asset.dataType), from);
}

// The form that people write.
struct AuthoredRoute {
    ENGINE_RECORD(AuthoredRoute)
    EventId who;
    std::vector<MoveRouteData> moves;
    bool repeatAction = false, skipIfCannotMove = false;
};
ENGINE_FIELDS(AuthoredRoute, who, moves, repeatAction, skipIfCannotMove)

}  // namespace

void MoveRoute::ReadFrom(const engine::Json& from, engine::References& references) {
    // The written form calls its list "moves", so this key marks the saved form, whose fields are
    // read as they stand.
    if (from["moveRouteData"])
        return ClassInfo().ReadFields(from, this, references);  // a savegame's
    AuthoredRoute authored;
    // Starts from the route's present flags, so a bare list, or an object that doesn't mention
    // them, leaves them unchanged.
    authored.repeatAction = repeatAction;
    authored.skipIfCannotMove = skipIfCannotMove;
    if (from.IsList())
        engine::TypeOf<std::vector<MoveRouteData>>().Read(from, &authored.moves, references);
    else
        AuthoredRoute::ClassInfo().ReadFields(from, &authored, references);
    moveRouteData = std::move(authored.moves);
    repeatAction = authored.repeatAction;
    skipIfCannotMove = authored.skipIfCannotMove;
    // The id decides: 0 is the event itself, -1 the player. With 7 the type is Other and
    // targetEvent 7; with -1 it is Player and targetEvent 0.
    targetEventType = authored.who == 0    ? TargetEventType::Self
                      : authored.who == -1 ? TargetEventType::Player
                                           : TargetEventType::Other;
    targetEvent = std::max<int>(authored.who, 0);
}

void MoveRouteData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject()) return ClassInfo().ReadFields(from, this, references);
    // An empty list is refused here because the name is taken from the first element below.
    if (!from.IsText() && (!from.IsList() || from.Count() == 0))
        return from.ReportExpected("a move, such as \"TurnLeft\" or [\"Wait\", 0.5]");
    engine::Json name = from.IsText() ? from : *from.begin();
    engine::TypeOf<MoveRouteCommandType>().Read(name, &commandType, references);
    if (from.IsList()) ReadArguments(from, references);
}

void MoveRouteData::ReadArguments(const engine::Json& from, engine::References& references) {
    auto argument = from.begin();
    // Steps forward before it reads, since `argument` begins at the command's name. In ["Wait",
    // 0.5] the first call thus reads 0.5. If nothing follows, it reports that and the value stays
    // as it was.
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
            read(stringValue), read(intValue);
            // This key is no entry to look up among the graphics, so it skips the check.
            if (stringValue == CharacterGraphicSpriteInfo::ACTOR_CHARACTER_GRAPHIC_KEY) return;
            return ReportAny(GraphicsDatabase::ProblemOf({stringValue, intValue}), from);
        case ChangeBlending:
            return read(blendValue);
        case PlaySE: {
            cachedAsset.dataType = CachedAssetType::Audio;
            int volume = 100, pitch = 100;
            read(cachedAsset.assetKey);
            // Volume and pitch may be left out, so the count is tested first; `read` would report
            // them as missing. The count includes the command and the key.
            if (from.Count() > 2) read(volume);
            if (from.Count() > 3) read(pitch);
            // Stored in another order than written: ["PlaySE", "Door", 80, 120] gives {0, 120,
            // 80}, and without numbers it is {0, 100, 100}.
            intParameters = {0, pitch, volume};
            return Check(cachedAsset, from);
        }
        case Script:
            read(stringValue);
            if (!MoveRouteCustomScriptRunner::Knows(stringValue))
                from.Report("there is no script \"" + stringValue + "\"");
            while (++argument != from.end()) parameters.push_back(ParameterText(*argument));
            // The checks below look at the first parameter, so a script without any ends here.
            if (parameters.empty()) return;
            if (stringValue == "anim") cachedAsset = {parameters[0], CachedAssetType::Animation};
            // Goes by the ending, so every script named like this has its first parameter treated
            // as the key of a haptic clip.
            if (stringValue.ends_with("HapticClip"))
                cachedAsset = {parameters[0], CachedAssetType::HapticClip};
            if (!cachedAsset.assetKey.empty()) Check(cachedAsset, from);
            if (stringValue == "set_char")
                ReportAny(GraphicsDatabase::ProblemOf("people", parameters[0]), from);
            return;
        default:
            // These commands take no values in the short form. ["TurnLeft", 2] is reported, but
            // the command itself has been read and stays.
            if (from.Count() > 1)
                from.Report("\"" + engine::EnumName(commandType) +
                            "\" is written alone, or as an object of its fields");
    }
}

}  // namespace Plotwright
