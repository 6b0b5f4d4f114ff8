/*
 * Carries out the script commands of move routes, which are texts such as a bare name or "name =
 * value" with a list of parameters beside them. Execute trims the text, passes over comments,
 * splits off the value and looks the name up in a table of functions, which all take the same
 * Call. What they return tells the route when its next command may come. Steps, fades and looks
 * are handed on to MoveRouteRunner, which in turn calls Execute for its Script command. Bad input
 * is reported and the route goes on.
 */
#include <cstdlib>
#include <functional>
#include <map>

#include "core/utilities/FromText.h"
#include "core/utilities/FunctionParams.h"
#include "core/utilities/ReportOnce.h"
#include "engine/kernel/Random.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/routes/MoveRouteRunner.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {
namespace {

using Runner = MoveRouteRunner;
using enum MoveRouteStatus;

// Bundles what a script may need, so that all functions fit one table. It holds references and a
// view into the command's text, so it must not be kept beyond the Execute call that made it.
struct Call {
    MoveRouteData& data;
    CharacterController& character;
    Runner::WrapperCommands& wrapperCommands;
    std::string_view value;  // behind the name's "="

    const std::vector<std::string>& parameters() const { return data.parameters; }
    std::string ParameterCount() const { return std::to_string(data.parameters.size()); }
    // The route goes on with the next command at once.
    MoveRouteResult Fail(const std::string& message) const {
        ReportOnce(message, &character);
        return SuccessNoWait;
    }
};

// --- Looks

MoveRouteResult SetChar(const Call& call) {
    if (call.parameters().size() < 4)
        return call.Fail("Not enough parameters for the set_char script. Expected 4 but have " +
                         call.ParameterCount());
    std::optional<std::string> key;
    // A parameter that gives no value leaves its optional empty, and the look is then left as it
    // is.
    std::optional<int> number, pattern, facing;
    UtilityFunctions::ParseFunctionParams(call.parameters(), {&key, &number, &pattern, &facing});
    if (!key || !number || !pattern || !facing) return SuccessNoWait;
    // The cast accepts any number, so the check behind it has to sort out those that are no
    // direction: 5, for example, gives a negative index and is reported.
    const auto direction = static_cast<RPGDir4>(*facing);
    if (RURUrezaUtils::RPGDir4ToDirIndexer(direction) < 0)
        return call.Fail("set_char: nobody can face " + std::to_string(*facing) +
                         ", only 2 (down), 4 (left), 6 (right) and 8 (up)");
    // Number and pattern are written one higher than they are stored: number 3 with pattern 2
    // becomes index 2 and pattern 1. The last argument marks the look as a pose, unlike the look
    // that the ChangeGraphic command sets.
    return Runner::SetLook(call.character, {false, {*key, *number - 1}, 0, direction, *pattern - 1},
                           true);
}

MoveRouteResult RestoreChar(const Call& call) {
    call.character.SetEventPropertyValue(EventVariableType::IsOverridingCharacterGraphicSprite,
                                         false, true);
    return SuccessSingleFrameWait;
}

// Serves both fade scripts; the name is needed just for the messages. The result carries an
// action, so the next command waits until the fade is over.
MoveRouteResult Fade(const Call& call, const std::string& name, bool fadeIn) {
    if (call.parameters().empty())
        return call.Fail("Not enough parameters for the " + name +
                         " script. Expected 1 but have 0");
    const std::string& speed = call.parameters().front();
    if (std::optional<int> number = IntFromText(speed))
        return Runner::Fade(call.character, *number, fadeIn);
    return call.Fail("First parameter of " + name +
                     " script is not an integer. Provided string is: " + speed);
}

MoveRouteResult PlayAnimation(const Call& call) {
    // The cast gives null when nothing is cached and also when the asset is of another kind, so
    // both cases end in the message.
    auto* animation = dynamic_cast<AnimationData*>(call.data.cachedAsset.GetObject());
    if (!animation)
        return call.Fail("Animation data is not cached for key: " + call.data.cachedAsset.assetKey +
                         ". Skipping animation.");
    call.character.eventBehaviour()->ShowOverlayAnimation(animation);
    // The route doesn't wait for the animation to end; the next command comes in the next frame.
    return SuccessSingleFrameWait;
}

// --- Movement

MoveRouteResult ApproachPlayer(const Call& call) {
    constexpr int farthest = 19;  // cells, from where the player is noticed
    const engine::Vector2Int own = call.character.eventBehaviour()->mapTransform->mapPosition();
    const engine::Vector2Int player =
        PlayerController::Instance()->eventBehaviour()->mapTransform->mapPosition();
    // The distance is counted along the axes, not as the crow flies: 10 cells across and 9 down
    // make 19 and still count as near, while 10 and 10 make 20 and lead to a random step.
    if (std::abs(own.x - player.x) + std::abs(own.y - player.y) > farthest)
        return Runner::StepAtRandom(call.character);
    // Draws of 0 to 3 lead towards the player, 4 to a random step and a higher one straight ahead,
    // so the approach has detours.
    const int draw = engine::Random::Range(0, 6);
    if (draw < 4) return Runner::MoveToPlayer(call.character, true);
    return draw == 4 ? Runner::StepAtRandom(call.character) : Runner::StepForward(call.character);
}

// Draws of 0 and 1 step at random, 2 to 4 go straight ahead, and a higher one lets the character
// stand for a frame.
MoveRouteResult Wander(const Call& call) {
    const int draw = engine::Random::Range(0, 6);
    if (draw < 2) return Runner::StepAtRandom(call.character);
    if (draw < 5) return Runner::StepForward(call.character);
    return SuccessSingleFrameWait;
}

MoveRouteResult WanderInRegions(const Call& call) {
    // One direction is drawn per call, and the region of the cell it leads to decides. If that
    // region isn't among the parameters, no other direction is tried and the character stays for
    // this frame; the same happens with an empty list.
    const RPGDir4 direction = RURUrezaUtils::GetRandomRPGDir4();
    const engine::Vector2Int target = RPGDirExtensions::Translate(
        direction, call.character.eventBehaviour()->mapTransform->mapPosition(), true);
    const int region = call.character.map()->GetRegionInfo(target);
    // The ids are read one by one until one fits. With "3" and "x", a target in region 3 is
    // entered before "x" is looked at; in another region "x" is reported.
    for (const std::string& parameter : call.parameters()) {
        const std::optional<int> allowed = IntFromText(parameter);
        if (!allowed)
            return call.Fail(
                "MoveRouteCustomScriptRunner - 'random_region': could not parse region id as int; "
                "\"" +
                parameter + "\"");
        if (*allowed == region)
            return Runner::Step(call.character, RPGDirExtensions::ToRPGDir8(direction));
    }
    return SuccessSingleFrameWait;
}

// Takes its number from behind the "=", not from the parameters. Bad values are reported without
// Fail, so this script takes one frame whether or not the speed was changed.
MoveRouteResult SetMoveSpeed(const Call& call) {
    const std::optional<int> speed = IntFromText(call.value);
    const std::string script = "MoveRouteCustomScriptRunner: @move_speed custom script: ";
    if (!speed)
        ReportOnce(script + "could not parse integer for move_speed; equalsString: \"" +
                       std::string(call.value) + "\"",
                   &call.character);
    else if (*speed < 0 || *speed > static_cast<int>(MoveSpeed::x4Faster))
        ReportOnce(script + "newMoveSpeed int (" + std::to_string(*speed) +
                       ") cannot be cast to MoveSpeed enum!",
                   &call.character);
    else
        call.character.SetEventPropertyValue(EventVariableType::Speed, *speed, true);
    return SuccessSingleFrameWait;
}

// --- Everything else

MoveRouteResult SetSelfSwitch(const Call& call) {
    // Count, flag, letter and event are checked in turn before the switch is set, so a faulty
    // command changes nothing.
    if (call.parameters().size() != 2)
        return call.Fail(
            "Incorrect number of parameters for the self_switch script. Expected 2 but have " +
            call.ParameterCount());
    const std::string &letter = call.parameters()[0], &flag = call.parameters()[1];
    const std::optional<bool> value = BoolFromText(flag);
    if (!value) return call.Fail("Could not parse: " + flag + " as a boolean.");
    const EventVariableType selfSwitch = EventVariableTypeExtensions::FromString(letter);
    if (selfSwitch == EventVariableType::Undefined)
        return call.Fail("Cannot convert self switch value: " + letter + " into EventVariableType");
    // Null for a character that isn't a tile event and so has no self switches to set.
    TileEventBehaviour* event = call.character.tileEventBehaviour();
    if (!event)
        return call.Fail(
            "MoveRouteCustomScriptRunner: Tried to set self_switch, but the CharacterController "
            "does not have a TileEventBehaviour");
    event->SetSelfSwitchValue(selfSwitch, *value);
    return SuccessSingleFrameWait;
}

// Plays nothing itself. It appends to the caller's list, from which a later PlaySE command takes
// the 3D settings of its sound. Missing values become 0 or an empty key, and entries with an empty
// key are skipped there.
MoveRouteResult HearFrom(const Call& call) {
    std::optional<int> eventId;
    std::optional<std::string> presetKey;
    std::optional<float> x, y;
    UtilityFunctions::ParseFunctionParams(call.parameters(), {&eventId, &presetKey, &x, &y});
    call.wrapperCommands.push_back(
        {eventId.value_or(0), presetKey.value_or(""), {x.value_or(0), y.value_or(0)}});
    return SuccessNoWait;
}

// Two names in the table lead here, and the function can't tell which was used. The second
// argument of the call therefore comes from the command's intValue.
MoveRouteResult PlayHapticClip(const Call& call) {
    auto* clip = dynamic_cast<HapticClip*>(call.data.cachedAsset.GetObject());
    if (!clip)
        return call.Fail("Haptic data is not cached for key: " + call.data.cachedAsset.assetKey +
                         ". Skipping haptic.");
    HapticsWrapper::Instance()->PlayHapticClip(clip, call.data.intValue == 1,
                                               call.data.overrideHapticModifiers);
    return SuccessNoWait;
}

// Names must match exactly, including case. The keys are views of literals, which last as long as
// the program. The last entry does nothing but keeps its name known, so that it isn't reported as
// unsupported.
const std::map<std::string_view, std::function<MoveRouteResult(const Call&)>> scripts = {
    {"set_char", SetChar},
    {"restore_char", RestoreChar},
    {"fadeout", [](const Call& call) { return Fade(call, "fadeout", false); }},
    {"fadein", [](const Call& call) { return Fade(call, "fadein", true); }},
    {"self_switch", SetSelfSwitch},
    {"approach_autonomous_movement", ApproachPlayer},
    {"random_autonomous_movement", Wander},
    {"random_region", WanderInRegions},
    {"@move_speed", SetMoveSpeed},
    {"anim", PlayAnimation},
    {"PW_Wrapper.audio3d", HearFrom},
    {"PW_Wrapper.playHapticClip", PlayHapticClip},
    {"PW_Wrapper.loopHapticClip", PlayHapticClip},
    {"PW_Wrapper.playAudioHaptics", [](const Call&) { return SuccessNoWait; }},
};

std::string Joined(const std::vector<std::string>& texts) {
    std::string joined;
    for (const std::string& text : texts) joined += (joined.empty() ? "" : ", ") + text;
    return joined;
}

// Looks at the first character alone, so callers have to trim the text before.
bool IsComment(std::string_view script) { return script.starts_with('#'); }
// Without a "=" the search gives npos and the whole text is the name; "@move_speed = 3" gives
// "@move_speed".
std::string_view NameOf(std::string_view script) {
    return Trim(script.substr(0, script.find('=')));
}

}  // namespace

// Tells whether Execute would find something to do with the text. The parameters aren't looked at,
// so a known script can still fail when it runs.
bool MoveRouteCustomScriptRunner::Knows(std::string_view script) {
    return IsComment(Trim(script)) || scripts.contains(NameOf(script));
}

MoveRouteResult MoveRouteCustomScriptRunner::Execute(MoveRouteData& data,
                                                     CharacterController& character,
                                                     Runner::WrapperCommands& wrapperCommands) {
    Call call{data, character, wrapperCommands, {}};
    const std::string_view script = Trim(data.stringValue);
    if (script.empty())
        return call.Fail("Cannot run custom move route. No function name was given. Skipping");
    // Must come before the name is looked up, since a comment would be reported as an unsupported
    // script.
    if (IsComment(script)) return SuccessNoWait;
    // The first "=" splits the text, so further ones belong to the value: "a=b=c" gives "b=c".
    if (const size_t equals = script.find('='); equals != script.npos)
        call.value = Trim(script.substr(equals + 1));
    const std::string_view name = NameOf(script);
    const auto found = scripts.find(name);
    if (found == scripts.end())
        return call.Fail("Custom move route script not supported: \"" + std::string(name) +
                         "\"; characterController: " + character.Name() +
                         " data: " + Joined(data.parameters));
    return found->second(call);
}

}  // namespace Plotwright
