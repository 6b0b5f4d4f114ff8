/*
 * Carries out single commands of a move route on a character. Execute picks the case for the
 * command, and the character or its animator does the work; times and special values that come
 * back are translated into a MoveRouteResult, by which the route knows when to go on. Waits and
 * fades take several frames and return an action object that the route updates until it is
 * finished. Script commands go to MoveRouteCustomScriptRunner, which uses the public steps, fades
 * and looks from here. The list of wrapper commands links the two: scripts fill it and PlaySE
 * reads it.
 */
#include "overworld/routes/MoveRouteRunner.h"

#include <algorithm>

#include "commands/RPGPlayAudioCommand.h"
#include "core/saving/GameVariable.h"
#include "core/utilities/Numbers.h"
#include "core/utilities/ReportOnce.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/kernel/Time.h"
#include "engine/sound/SoundClip.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGHapticsWrapper.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using enum MoveRouteStatus;

namespace {

// Adds up frame times until the wait is reached, so it ends with the first frame at or past it:
// 0.5 seconds with frames of 0.2 end after the third, at 0.6. A wait of 0 is finished before its
// first Update.
class MoveRouteWait : public CustomMoveRouteAction {
public:
    explicit MoveRouteWait(float timeToWait) : m_timeToWait(timeToWait) {}
    void Update() override { m_waitTimer += engine::Time::Delta(); }
    bool IsFinished() const override { return m_timeToWait <= m_waitTimer; }

private:
    float m_timeToWait, m_waitTimer = 0;
};

// Changes the opacity a little each frame, starting from whatever it is at that time. Something
// else that sets the opacity meanwhile therefore shifts the end of the fade.
class MoveRouteFade : public CustomMoveRouteAction {
public:
    // Speed counts in steps of 1/255 per sixtieth of a second. A speed of 5 gives 5 / 255 * 60,
    // about 1.18 a second, so a whole fade takes 0.85 seconds at any frame rate. Fading out makes
    // the rate negative.
    MoveRouteFade(CharacterController& character, int speed, bool fadeIn)
        : m_character(&character),
          m_fadeRate(static_cast<float>(fadeIn ? speed : -speed) / 255 * 60),
          m_fadeIn(fadeIn) {}
    void Update() override {
        if (!m_character) return;
        const float opacity =
            m_character->eventStateData().opacity + m_fadeRate * engine::Time::Delta();
        // The clamp is also what ends the fade: IsFinished compares with exactly 1 or 0, and a
        // value that overshot to 1.02 would never be equal.
        m_character->SetEventPropertyValue(EventVariableType::Opacity,
                                           std::clamp(opacity, 0.0f, 1.0f), true);
    }
    bool IsFinished() const override {
        // A fade whose character is gone counts as finished, or the route would wait for it
        // forever.
        return !m_character || m_character->eventStateData().opacity == (m_fadeIn ? 1.0f : 0.0f);
    }

private:
    engine::Ref<CharacterController> m_character;  // goes with its event, also while it fades
    float m_fadeRate;                              // a second
    bool m_fadeIn;
};

// Translates what a movement returned. The special values have to be sorted out first, because
// they are no durations and would otherwise end up as a wait.
MoveRouteResult ResultOf(float timeToMove, bool hasTurned) {
    if (timeToMove == CharacterController::InvalidSetMovement ||
        timeToMove == CharacterController::InvalidSetMovementByEvent)
        return Blocked;
    if (timeToMove == CharacterController::InvalidSetMovementByPlayer) return BlockedByPlayer;
    if (timeToMove == CharacterController::AlreadyInMotionSetMovement) return CommandIgnored;
    // No time means that the character didn't leave its cell. If it turned at least, that counts
    // as a turn, after which characters that move by themselves pause.
    if (timeToMove == 0) return hasTurned ? SuccessAutonomousWaitOnly : SuccessSingleFrameWait;
    // The wait is shorter than the movement by FrameRate, so the route goes on that much before
    // the full time is over.
    return {SuccessNeedWait, timeToMove - CharacterController::FrameRate};
}

// A turn gives 0, or -1 when the character's direction is fixed.
MoveRouteResult ResultOfTurn(float result) {
    // A refused turn still costs a frame, while one that succeeded lets the next command follow at
    // once.
    return result == 0 ? SuccessAutonomousWaitOnly : SuccessSingleFrameWait;
}

// The result of what moves the character, which may also turn it.
template <class Movement>
MoveRouteResult Move(CharacterController& character, const Movement& movement) {
    // Has to be read before the movement runs, since the movement may change it; comparing
    // afterwards is how a turn on the spot is noticed.
    const RPGDir4 facing = character.eventStateData().spriteInfo.rpgDir4();
    const float time = movement();
    return ResultOf(time, character.eventStateData().spriteInfo.rpgDir4() != facing);
}

MoveRouteResult SetProperty(CharacterController& character, EventVariableType type,
                            const std::any& value) {
    character.SetEventPropertyValue(type, value, true);
    return SuccessSingleFrameWait;
}

// A missing switch is reported, and the route goes on in the next frame as if it had been set.
MoveRouteResult SetSwitch(int index, bool value, const CharacterController& character) {
    if (GameVariable* variable = FindSwitch(index))
        variable->SetBoolValue(value, true);
    else
        ReportOnce("A move route sets the switch " + std::to_string(index) + ", which isn't there",
                   &character);
    return SuccessSingleFrameWait;
}

// Starts from a copy of the present look, so the parts that aren't replaced here, such as the
// direction, stay. The character itself changes when SetLook hands the copy over.
MoveRouteResult ChangeGraphic(const MoveRouteData& data, CharacterController& character) {
    CharacterGraphicSpriteInfo look = character.eventStateData().spriteInfo;
    look.SetCharacterGraphicIndexedStringKey({data.stringValue, data.intValue});
    look.SetFrame(0);
    return MoveRouteRunner::SetLook(character, look, false);
}

// The caller must have made sure that there are at least three parameters. The second is the pitch
// and the third the volume, both in percent: 150 and 80 become 1.5 and 0.8. The pool takes them
// the other way round.
void Play(engine::SoundClip* clip, const MoveRouteData& data, const CharacterController& character,
          const MoveRouteRunner::WrapperCommands& wrapperCommands) {
    const float pitch = static_cast<float>(data.intParameters[1]) / 100;
    const float volume = static_cast<float>(data.intParameters[2]) / 100;
    AudioPoolElement* element =
        RPGAudioPool::Instance()->Play(clip, RPGSoundType::SE, volume, pitch);
    // Without an element there is nothing to apply 3D settings to, and the haptics are left out as
    // well.
    if (!element)
        return ReportOnce("Couldn't PlaySE in move route for " + character.Name() + ". Skipping.");
    // A character without a tile event gets a context without a parser.
    const TileEventBehaviour* event = character.tileEventBehaviour();
    const CutsceneContext context(event ? event->cutsceneParser.Get() : nullptr, CutsceneParams());
    // All entries with a key are applied to the same element, one after the other. The list is
    // read here and not emptied.
    for (const MoveRouteRunner::Sound3D& sound : wrapperCommands)
        if (!sound.presetKey.empty())
            RPGPlayAudioCommand::Setup3DSettings(*element, sound.presetKey, sound.targetEventId,
                                                 sound.targetOffset, context, nullptr);
    RPGHapticsWrapper::Instance()->TryPlayAudioCommandHaptics(
        clip, RPGSoundType::SE, data.overrideHaptics, data.overrideHapticModifiers);
}

MoveRouteResult PlaySE(MoveRouteData& data, const CharacterController& character,
                       const MoveRouteRunner::WrapperCommands& wrapperCommands) {
    // Null also when the cached asset isn't a sound. The missing parameters are checked first, so
    // if both are wrong, they are what gets reported.
    auto* clip = dynamic_cast<engine::SoundClip*>(data.cachedAsset.GetObject());
    if (data.intParameters.size() < 3)
        ReportOnce("Not enough parameters given for the PlaySE move route command. Skipping.",
                   &character);
    else if (!clip)
        ReportOnce(
            "Cached audio clip with key: " + data.cachedAsset.assetKey + " is null. Skipping",
            &character);
    else
        Play(clip, data, character, wrapperCommands);
    return SuccessSingleFrameWait;
}

}  // namespace

// The way for walking one cell in a given direction. The movement is always validated, so an
// obstacle comes back as one of the blocked results; keepsFacing additionally locks the sprite's
// direction.
MoveRouteResult MoveRouteRunner::Step(CharacterController& character, RPGDir8 direction,
                                      bool keepsFacing) {
    using enum CharacterController::SetMovementFlags;
    return Move(character, [&] {
        return character.SetMovement(RPGDirExtensions::ToStageVector2Int(direction),
                                     ValidateMovement | (keepsFacing ? LockSpriteDirection : None));
    });
}

// Picks among the four straight directions, so a random step is never diagonal. The cell isn't
// looked at beforehand, and the step may turn out blocked.
MoveRouteResult MoveRouteRunner::StepAtRandom(CharacterController& character) {
    return Step(character, RPGDirExtensions::ToRPGDir8(RURUrezaUtils::GetRandomRPGDir4()));
}

MoveRouteResult MoveRouteRunner::StepForward(CharacterController& character) {
    return Step(character,
                RPGDirExtensions::ToRPGDir8(character.eventStateData().spriteInfo.rpgDir4()));
}

MoveRouteResult MoveRouteRunner::MoveToPlayer(CharacterController& character, bool toPlayer) {
    return Move(character, [&] {
        return toPlayer ? character.MoveTowardPlayer() : character.MoveAwayFromPlayer();
    });
}

// The pointer is converted to the base type by hand: from unique_ptr of the derived class, the
// return would need two user-defined conversions in a row, which C++ doesn't do implicitly. The
// wait in Execute does the same.
MoveRouteResult MoveRouteRunner::Fade(CharacterController& character, int speed, bool fadeIn) {
    return std::unique_ptr<CustomMoveRouteAction>(
        std::make_unique<MoveRouteFade>(character, speed, fadeIn));
}

MoveRouteResult MoveRouteRunner::SetLook(CharacterController& character,
                                         const CharacterGraphicSpriteInfo& look, bool isPose) {
    character.eventBehaviour()->SetCharacterGraphic(look, isPose);
    // Read after the change, so that the check concerns the picture that the character now has. A
    // missing one is reported but doesn't stop the route.
    const CharacterGraphicSpriteInfo& shown = character.eventStateData().spriteInfo;
    if (shown.SpriteIsMissingError())
        ReportOnce("There is no picture \"" + shown.graphicIndexedStringKey().ToString() + "\"",
                   &character);
    return SuccessSingleFrameWait;
}

MoveRouteResult MoveRouteRunner::Execute(MoveRouteData& data, CharacterController& character,
                                         MoveRoute::TargetEventType targetEventType,
                                         WrapperCommands& wrapperCommands) {
    // Must come before the next line, which dereferences the animator without a check.
    character.eventBehaviour()->EnsureCharacterAnimator();
    CharacterAnimator& animator = *character.eventBehaviour()->characterAnimator;
    const RPGDir4 facing = animator.GetDirection();
    auto set = [&](EventVariableType type, const std::any& value) {
        return SetProperty(character, type, value);
    };
    // For commands that name a direction; relative turns call the animator themselves and share
    // the translation of the result.
    auto turn = [&](RPGDir4 direction) { return ResultOfTurn(animator.SetDirection(direction)); };

    using enum MoveRouteCommandType;
    switch (data.commandType) {
        case None:
            ReportOnce(
                "Trying to executre move route None. This is not possible. Something went wrong "
                "somewhere.",
                &character);
            return SuccessSingleFrameWait;

        case MoveDown:
            return Step(character, RPGDir8::Down);
        case MoveLeft:
            return Step(character, RPGDir8::Left);
        case MoveRight:
            return Step(character, RPGDir8::Right);
        case MoveUp:
            return Step(character, RPGDir8::Up);
        case MoveLowerLeft:
            return Step(character, RPGDir8::LowerLeft);
        case MoveLowerRight:
            return Step(character, RPGDir8::LowerRight);
        case MoveUpperLeft:
            return Step(character, RPGDir8::UpperLeft);
        case MoveUpperRight:
            return Step(character, RPGDir8::UpperRight);
        case MoveAtRandom:
            return StepAtRandom(character);
        case MoveTowardPlayer:
            return MoveToPlayer(character, true);
        case MoveAwayFromPlayer:
            return MoveToPlayer(character, false);
        case OneStepForward:
            return StepForward(character);
        // The direction is reversed but the sprite stays locked: who looks up steps down and still
        // looks up.
        case OneStepBackward:
            return Step(character,
                        RPGDirExtensions::ReverseDirection(RPGDirExtensions::ToRPGDir8(facing)),
                        true);
        case Jump:
            // A jump gives a time as steps do. Turning isn't looked at, so a jump that takes no
            // time simply waits a frame.
            return ResultOf(character.Jump(data.vector2IntValue,
                                           targetEventType == MoveRoute::TargetEventType::Player),
                            false);
        case Wait:
            return std::unique_ptr<CustomMoveRouteAction>(
                std::make_unique<MoveRouteWait>(data.floatValue));

        case TurnDown:
            return turn(RPGDir4::Down);
        case TurnLeft:
            return turn(RPGDir4::Left);
        case TurnRight:
            return turn(RPGDir4::Right);
        case TurnUp:
            return turn(RPGDir4::Up);
        case Turn90Right:
            return ResultOfTurn(animator.TurnRight());
        case Turn90Left:
            return ResultOfTurn(animator.TurnLeft());
        // Made of two quarter turns. The first result is dropped; with a fixed direction the
        // second is refused too and tells the same.
        case Turn180:
            animator.TurnRight();
            return ResultOfTurn(animator.TurnRight());
        case Turn90RightOrLeft:
            return ResultOfTurn(UtilityFunctions::GetRandomBool() ? animator.TurnRight()
                                                                  : animator.TurnLeft());
        case TurnAtRandom:
            return turn(RURUrezaUtils::GetRandomRPGDir4());
        case TurnTowardPlayer:
            return turn(character.GetDirectionToPlayer());
        case TurnAwayFromPlayer:
            return turn(RPGDirExtensions::ReverseDirection(character.GetDirectionToPlayer()));

        // The On and Off commands of a pair share one branch, and comparing with the On value
        // gives the flag. The pairs below work likewise.
        case SwitchOn:
        case SwitchOff:
            return SetSwitch(data.intValue, data.commandType == SwitchOn, character);
        case ChangeSpeed:
            return set(EventVariableType::Speed, data.speedValue);
        case ChangeFrequency:
            return set(EventVariableType::Frequency, data.frequencyValue);
        case WalkingAnimationOn:
        case WalkingAnimationOff:
            return set(EventVariableType::WalkingAnimation, data.commandType == WalkingAnimationOn);
        case SteppingAnimationOn:
        case SteppingAnimationOff:
            return set(EventVariableType::SteppingAnimation,
                       data.commandType == SteppingAnimationOn);
        case DirectionFixOn:
        case DirectionFixOff:
            return set(EventVariableType::DirectionFix, data.commandType == DirectionFixOn);
        case ThroughOn:
        case ThroughOff:
            return set(EventVariableType::Through, data.commandType == ThroughOn);
        case TransparentOn:
        case TransparentOff:
            return set(EventVariableType::Transparent, data.commandType == TransparentOn);
        // The namespace is needed for the function, because the enumerator of the same name,
        // brought in by "using enum", hides it within this function. PlaySE below has the same
        // need.
        case MoveRouteCommandType::ChangeGraphic:
            return Plotwright::ChangeGraphic(data, character);
        // Sets the opacity at once and as given, without the clamp that a fade applies.
        case ChangeOpacity:
            return set(EventVariableType::Opacity, data.floatValue);
        case ChangeBlending:
            return set(EventVariableType::Blending, data.blendValue);
        case MoveRouteCommandType::PlaySE:
            return Plotwright::PlaySE(data, character, wrapperCommands);
        // The list is passed on by reference, so what a script adds is there for a PlaySE that
        // gets the same list later.
        case Script:
            return MoveRouteCustomScriptRunner::Execute(data, character, wrapperCommands);
    }
    // Reached when the number in the data matches no enumerator, as every case above returns. The
    // switch has no default, so a compiler can warn about a new command that lacks a case.
    ReportOnce("Unknown move route: " + std::to_string(static_cast<int>(data.commandType)),
               &character);
    return SuccessSingleFrameWait;
}

}  // namespace Plotwright
