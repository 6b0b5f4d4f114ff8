/*
 * Keeps the camera on the player and inside the map, shifted by a scroll offset and by shaking.
 * LateStep first moves a running scroll on, then ForceUpdate clamps the player's place to the
 * bounds, uses up and trims the offset, adds the shake and sees to the parallax. Scrolls and
 * walking both change m_scrollOffset, which is why a scroll, a map's edge and the player's steps
 * affect one another. EnableAsMapCamera has to come first, since it sets the map and the bounds
 * that the rest relies on.
 */
#include "overworld/camera/CameraController.h"

#include <algorithm>
#include <cmath>

#include "core/utilities/Numbers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/picture/Camera.h"
#include "engine/ui/Canvas.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapSceneController.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/pictures/ScreenTintController.h"

namespace Plotwright {

using engine::Vector2;

ENGINE_FIELDS(CameraController, camWidth, camHeight, parallaxRenderer)

namespace {

// Places less than 0.00001 apart count as the same, which allows for rounding in floats.
bool IsSamePlace(Vector2 a, Vector2 b) { return (a - b).SquaredLength() < 1e-10f; }

// A part of the offset that points where the player goes is used up by the way.
void UseUp(float& offset, float way) {
    // An offset of 3 and a step of 0.5 leave 2.5. A step of -0.5 leads away from where the offset
    // points and leaves 3.
    if (offset * way > 0) offset -= way;
}

}  // namespace

// Null while there is no map scene, so callers have to check.
CameraController* CameraController::Instance() {
    const MapSceneController* scene = MapSceneController::Instance();
    return scene ? scene->cameraController.Get() : nullptr;
}

void CameraController::EnableAsMapCamera(MapHandler& map) {
    m_map = &map;
    // The bounds limit the camera's centre, and the map's places run from 0 to its size minus 1,
    // hence the minus 1 for both.
    const Vector2 view{static_cast<float>(camWidth - 1), static_cast<float>(camHeight - 1)};
    const Vector2 size{static_cast<float>(map.width() - 1), static_cast<float>(map.height() - 1)};
    // A room that is smaller than what the camera sees stands in the middle.
    m_minBounds = {std::min(view.x, size.x) / 2, std::min(view.y, size.y) / 2};
    // A view 21 wide on a map 41 wide gives 10 to 30. On a map 11 wide both bounds are 5, and the
    // camera cannot move along that axis.
    m_maxBounds = size - m_minBounds;
    // Makes the first step on this map zero. Otherwise the way from the last known place would
    // count as walking.
    if (const PlayerController* target = PlayerController::Instance())
        m_prevFollowTargetPos = target->CameraFollowPosition();
    m_scrollOffset = {};
    m_isScrolling = false;
    // The tint and the pictures lie on what it sees.
    ScreenTintController::Instance()->Owner()->GetComponentInParents<engine::Canvas>()->camera =
        Owner()->GetComponent<engine::Camera>();
    RenewParallaxMaterial();
    SetupParallaxTextureAndBounds(map.parallaxData);
}

// Measured in pixels from the middle of the view, with y upward as in the world.
Vector2 CameraController::GetScreenPosition(const engine::SceneObject* target) const {
    if (!target) {
        engine::LogError("CameraController.GetScreenPosition: null targetTransform", this);
        return {};
    }
    return Vector2(target->Position() - Owner()->Position()) * float(PPU);
}
Vector2 CameraController::GetScreenCenterWorldPosition() const {
    return Vector2(Owner()->Position());
}

// --- Following

void CameraController::LateStep() {
    // Goes first, so that the camera is placed with this frame's offset.
    if (m_isScrolling) ScrollOn();
    ForceUpdate();
}

void CameraController::ForceUpdate() {
    const PlayerController* target = PlayerController::Instance();
    // Without a player the camera stays where it is, and the parallax still goes on.
    if (target)
        Owner()->SetPosition(engine::Vector3(FocusPosition(*target), Owner()->Position().z));
    MoveParallax();
    ScrollParallaxTexture();
    // Comes last, because FocusPosition needs the old place to work out the player's step.
    if (target) m_prevFollowTargetPos = target->CameraFollowPosition();
}

Vector2 CameraController::ClampToBounds(Vector2 position) const {
    auto clamp = [](float value, float low, float high) {
        return value < low ? low : std::min(value, high);
    };
    return {clamp(position.x, m_minBounds.x, m_maxBounds.x),
            clamp(position.y, m_minBounds.y, m_maxBounds.y)};
}

Vector2 CameraController::FocusPosition(const PlayerController& target) {
    const Vector2 position = target.CameraFollowPosition();
    const Vector2 delta = position - m_prevFollowTargetPos;
    const Vector2 clamped = ClampToBounds(position);
    // Works on the offset before TrimOffset does, so the trimming sees what walking has left of
    // it.
    UseUpOffset(clamped, delta, target.IsJumping());
    // Once the player stands still along an axis, the offset there snaps to whole tiles, so 1.4
    // becomes 1. During a scroll this would undo the progress of each frame.
    if (!m_isScrolling) {
        if (delta.x == 0) m_scrollOffset.x = MathExt::Round(m_scrollOffset).x;
        if (delta.y == 0) m_scrollOffset.y = MathExt::Round(m_scrollOffset).y;
    }
    // The shake is added after the trimming, so it may look slightly past the edge and never
    // becomes part of the offset.
    return TrimOffset(clamped) + (IsShaking() ? ShakeOn() : Vector2());
}

// The camera holds still while the player walks towards what it looks at.
void CameraController::UseUpOffset(Vector2 clamped, Vector2 delta, bool isJumping) {
    // Compares the new goal with where the camera still stands from before. If the player goes
    // from 10 to 10.25 with an offset of 2, the offset becomes 1.75 and the camera stays at 12. A
    // jump leaves the offset alone.
    const bool isThere =
        IsSamePlace(ClampToBounds(clamped + m_scrollOffset), GetScreenCenterWorldPosition());
    if (!isThere && !isJumping) {
        UseUp(m_scrollOffset.x, delta.x);
        UseUp(m_scrollOffset.y, delta.y);
    }
    // At the map's edge the player walks without the camera, which would look past him for good.
    const bool isAtLeft = clamped.x == m_minBounds.x, isAtRight = clamped.x == m_maxBounds.x;
    // ClampToBounds returns the bound itself at an edge, so comparing floats exactly works here.
    const bool isAtBottom = clamped.y == m_minBounds.y, isAtTop = clamped.y == m_maxBounds.y;
    // With a left bound of 10, a player who walks from 5 to 4.5 turns an offset of 3 into 2.5. On
    // a map no larger than the view, the clamped place is always at both edges, so that axis is
    // left out.
    if (m_map->width() > camWidth) {
        if (m_scrollOffset.x > 0 && delta.x < 0 && isAtLeft) m_scrollOffset.x += delta.x;
        if (m_scrollOffset.x < 0 && delta.x > 0 && isAtRight) m_scrollOffset.x += delta.x;
    }
    if (m_map->height() > camHeight) {
        if (m_scrollOffset.y < 0 && delta.y > 0 && isAtTop) m_scrollOffset.y += delta.y;
        if (m_scrollOffset.y > 0 && delta.y < 0 && isAtBottom) m_scrollOffset.y += delta.y;
    }
}

// Gives the place to look at. The offset never leads out of the map, and a scroll ends at its edge.
Vector2 CameraController::TrimOffset(Vector2 clamped) {
    const Vector2 place = ClampToBounds(clamped + m_scrollOffset);
    // What the clamping took away. With an upper bound of 30, a clamped place of 28 and an offset
    // of 5, the place is 30, this is -3 and the offset shrinks to 2.
    const Vector2 tooFar = place - (clamped + m_scrollOffset);
    auto trim = [this](float& offset, float by, RPGDir4 scrollDirection) {
        offset += by;
        // Only a scroll towards this very edge ends. One along the other axis goes on.
        if (m_isScrolling && m_curScrollInstruction.direction == scrollDirection) StopScrolling();
    };
    if (m_scrollOffset.x < 0 && tooFar.x > 0) trim(m_scrollOffset.x, tooFar.x, RPGDir4::Left);
    if (m_scrollOffset.x > 0 && tooFar.x < 0) trim(m_scrollOffset.x, tooFar.x, RPGDir4::Right);
    if (m_scrollOffset.y > 0 && tooFar.y < 0) trim(m_scrollOffset.y, tooFar.y, RPGDir4::Up);
    if (m_scrollOffset.y < 0 && tooFar.y > 0) trim(m_scrollOffset.y, tooFar.y, RPGDir4::Down);
    // Worked out before the trimming, so the rounding in StopScrolling does not change it.
    return place;
}

// --- Scrolling

void CameraController::StartScrolling(const ScrollInstruction& instruction, bool resumeAfterLoad) {
    // The running scroll goes on and the new one is dropped.
    if (m_isScrolling)
        return engine::LogError(
            "Cannot begin camera scroll routine while another ScrollInstruction is already running",
            this);
    m_curScrollInstruction = instruction;
    // After loading, the target comes from the savegame. Adding the whole way again to an offset
    // that is already part of the way there would lead too far.
    if (!resumeAfterLoad)
        m_targetScrollOffset = MathExt::Round(m_scrollOffset + instruction.GetOffset());
    m_isScrolling = true;
}

void CameraController::ScrollOn() {
    // Arrival is noticed one step after the offset has reached the target, so m_isScrolling is
    // still set in the frame of arrival.
    if (IsSamePlace(m_scrollOffset, m_targetScrollOffset)) {
        m_isScrolling = false;
        return;
    }
    const float speed = RURUrezaUtils::GetMoveSpeed(m_curScrollInstruction.moveSpeed);
    m_scrollOffset =
        engine::MoveTowards(m_scrollOffset, m_targetScrollOffset, speed * engine::Time::Delta());
}

void CameraController::StopScrolling() {
    if (!m_isScrolling) return;
    m_isScrolling = false;
    // A scroll can end between two tiles, so the camera and the offset are both brought to whole
    // ones.
    Owner()->SetPosition(
        engine::Vector3(MathExt::Round(GetScreenCenterWorldPosition()), Owner()->Position().z));
    m_scrollOffset = MathExt::Round(m_scrollOffset);
}

// --- Shaking

void CameraController::StartShaking(float power, float speed, float duration, bool horizontal) {
    // Replaces a shake that is still going on, and whatever is not named here returns to its
    // default.
    m_shake = {.secondsLeft = duration, .power = power, .speed = speed, .isHorizontal = horizontal};
}
// Keeps the axis and resets everything else.
void CameraController::ClearShaking() { m_shake = {.isHorizontal = m_shake.isHorizontal}; }

Vector2 CameraController::ShakeOn() {
    Shake& shake = m_shake;
    // Uses unscaled time, while scrolling uses Delta().
    const float delta = engine::Time::UnscaledDelta();
    shake.secondsLeft = std::max(shake.secondsLeft - delta, 0.f);
    // With a power of 6, a speed of 4 and a delta of 0.02, the offset moves by 0.12, and the limit
    // below is 6 / 12 = 0.5.
    const float next =
        shake.offset + delta * shake.power * shake.speed * static_cast<float>(shake.direction) / 4;
    const bool reachesMiddle = (shake.offset < 0 && next >= 0) || (shake.offset > 0 && next <= 0);
    // When the time is up, the swing goes on until it crosses the middle. Ending at once would
    // make the picture jump.
    if (shake.secondsLeft == 0 && reachesMiddle) {
        shake.offset = 0;
        return {};
    }
    const float most = std::abs(shake.power) / 12;
    shake.offset = std::clamp(next, -most, most);
    // A changed value means that the limit was hit, so the swing turns round.
    if (shake.offset != next) shake.direction = -shake.direction;
    return shake.isHorizontal ? Vector2{shake.offset, 0} : Vector2{0, shake.offset};
}

// --- Savegame

CameraSaveData CameraController::GetCameraSaveData() const {
    // A shake is not saved, and neither are the bounds, which come from the map.
    return {m_scrollOffset, m_isScrolling, m_targetScrollOffset, m_curScrollInstruction};
}

// Belongs after EnableAsMapCamera, which would clear the offset and the scroll again.
void CameraController::InitializeFromSaveData(const CameraSaveData& data) {
    m_scrollOffset = data.scrollOffset;
    m_targetScrollOffset = data.targetScrollOffset;
    // The player has to stand at the loaded place by now, or the way there would use up the
    // offset.
    if (const PlayerController* target = PlayerController::Instance())
        m_prevFollowTargetPos = target->CameraFollowPosition();
    if (data.isScrolling) StartScrolling(data.scrollInstruction, true);
}

}  // namespace Plotwright
