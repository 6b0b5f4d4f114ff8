/*
 * Plays database animations frame by frame on child picture elements, which are UI images on a
 * canvas and sprite renderers in the world. A play waits until the one before it is done, puts
 * this object in place, starts the user's motion and then shows frames, firing the flashes and
 * sounds of each as it appears. The frames behind the landing run as a routine of their own, so a
 * caller can go on while they still show. End and StopAnimation are the two ways out, and both put
 * the moved user back.
 */
#include "overworld/animations/RPGAnimator.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/camera/CameraController.h"

namespace Plotwright {

using engine::Vector2;
using engine::Vector3;

ENGINE_FIELDS(RPGAnimator, baseMaterial)

namespace {

// Turns the pixels in which cells and offsets are given into world units.
constexpr float PPU = CameraController::PPU;

// How high up somebody is hit, as a share of their height.
float HeightOf(AnimationData::Position position) {
    using enum AnimationData::Position;
    // Screen gets 0 too, like any position that is neither Head nor Center.
    return position == Head ? 1 : position == Center ? 0.5f : 0;
}

// The point lies in the middle of the target's width and rises from its lower edge. With an area
// from y = -50 and a height of 100, Head gives 50 and Center gives 0, before the target's own
// placement is applied.
Vector3 PlaceOn(const engine::RectTransform& target, AnimationData::Position position) {
    const engine::Rect& area = target.Area();
    return target.Owner()->WorldPlacement().ToOuter(
        Vector3{area.Center().x, area.y + HeightOf(position) * area.height, 0});
}

}  // namespace

void RPGAnimator::WakeStep() { isUI = Owner()->GetComponent<engine::RectTransform>(); }

// --- Playing

engine::Routine RPGAnimator::PlayAnimationRoutine(engine::Ref<AnimationData> anim,
                                                  AnimationSettings settings) {
    while (m_isPlaying) co_await engine::NextFrame();
    // A play that returned when it landed has already cleared m_isPlaying, so the loop above does
    // not wait for its rest. It is cut off here, but its flashes may go on.
    if (m_rest && !m_rest.IsOver()) {
        m_rest.Stop();
        End(false);
    }
    // Nothing is awaited between the loop and this line, so when several plays wait, the first to
    // resume takes the flag and the others keep waiting.
    m_isPlaying = true;
    const HapticsDatabase& haptics = *HapticsDatabase::Instance();
    // Stays null for an animation without an override. PlaySound then looks for haptics that
    // belong to the sound.
    overrideHapticData = haptics.GetOverrideAnimationHapticData(anim->id);
    ignoreHaptics = !settings.playHaptics ||
                    std::ranges::any_of(haptics.ignoreAnimationHaptics,
                                        [&](int ignored) { return ignored == anim->id; });
    // Has to come before PlacesOf, which measures the targets from where this object stands.
    SetAnimatorPosition(anim->position, settings);
    if (anim->repeats && !settings.repeatsOver.empty())
        anim = anim->RepeatedAt(PlacesOf(settings.repeatsOver, anim->position));
    // Drops the handle of an earlier motion, so that PlayRest awaits only one that this animation
    // started.
    m_motion = {};
    if (settings.user && settings.motionAction)
        m_motion = StartRoutine(MotionRoutine(settings.user, *settings.motionAction));
    // Raised once the object is in place, so listeners get the position of this animation and not
    // of the last one.
    OnAnimationStart.Raise(Owner()->Position());

    // A negative landing frame means that there is none. The whole animation then runs in PlayRest
    // and is awaited.
    const bool landsEarly = settings.returnsWhenItLands && anim->lands >= 0;
    // With lands = 8 and 20 frames, 0 to 7 play here and 8 to 19 in the rest. A value of 30 is cut
    // to 20, and the rest then has no frames but still cleans up.
    const size_t landing =
        landsEarly ? std::min(static_cast<size_t>(anim->lands), anim->frames.size()) : 0;
    co_await PlayFrames(anim, settings, 0, landing);
    // Kept in m_rest even when nobody awaits it, so that the next play can find and stop it.
    m_rest = StartRoutine(PlayRest(anim, settings, landing));
    if (!landsEarly) co_await m_rest;
    m_isPlaying = false;
    co_await engine::NextFrame();
}

// Plays the frames from "from" up to but not including "to". Equal bounds show nothing and return
// at once.
engine::Routine RPGAnimator::PlayFrames(engine::Ref<AnimationData> anim, AnimationSettings settings,
                                        size_t from, size_t to) {
    // The lower limit keeps the wait below from dividing by zero or by a negative speed.
    // Multipliers of 2 and 0.5 cancel each other out.
    const float speed = std::max(anim->speedMultiplier * settings.speedMultiplier, 0.0001f);
    for (size_t i = from; i < to; ++i) {
        ShowFrame(anim->frames[i], settings);
        PlayEventsOf(*anim, static_cast<int>(i), settings.context);
        co_await engine::WaitSeconds(1 / AnimationEvent::ANIM_FRAMES_PER_SECOND / speed);
    }
}

// A motion may outlast the frames. It is awaited before End, which would otherwise put the user
// back in the middle of it; the last frame stays visible meanwhile.
engine::Routine RPGAnimator::PlayRest(engine::Ref<AnimationData> anim, AnimationSettings settings,
                                      size_t from) {
    co_await PlayFrames(anim, settings, from, anim->frames.size());
    if (m_motion) co_await m_motion;
    End(settings.endsFlashes);
}

void RPGAnimator::End(bool endsFlashes) {
    // The routine has to stop before the user is put back, or it would go on moving them from
    // there.
    m_motion.Stop();
    EndMotion();
    DisableAllElements();
    if (endsFlashes) EndFlashes();
    overrideHapticData = nullptr;
}

// Starts a play without waiting for it. It queues like any other, and whatever is not passed here
// keeps its default, so haptics are on.
void RPGAnimator::PlayAnimation(AnimationData* anim, Vector2 posOffset,
                                const AnimationContext& context) {
    AnimationSettings settings;
    settings.context = context;
    settings.posOffset = posOffset;
    StartRoutine(PlayAnimationRoutine(anim, settings));
}

void RPGAnimator::StopAnimation() {
    // This also ends plays that are still waiting their turn, the rest, the motion and the flash
    // routines started here.
    StopAllRoutines();
    EndFlashes();
    EndMotion();
    // The stopped routine never reaches its own reset. Without this line the next play would wait
    // forever.
    m_isPlaying = false;
}

// --- Places

void RPGAnimator::SetAnimatorPosition(AnimationData::Position position,
                                      const AnimationSettings& settings) {
    const bool isOnScreen = position == AnimationData::Position::Screen;
    const float height = HeightOf(position);
    engine::SceneObject& object = *Owner();
    // The last play may have left the object somewhere else, and some of the cases below set only
    // y or nothing at all.
    object.local.position = {};
    object.local.scale = {1, 1, 1};
    if (isUI && settings.targetRect) {
        object.SetPosition(PlaceOn(*settings.targetRect, position));
    } else if (isUI) {
        // Without a target, the height is a share of one animation cell.
        object.local.position.y = height * AnimationData::ANIM_CELL_SIZE;
    } else if (!isOnScreen) {
        // A sprite 96 pixels high at 48 pixels per unit is 2 units high. With its pivot at 0.25,
        // Head lies (1 - 0.25) * 2 = 1.5 above the object. Without a sprite, one unit with a
        // centred pivot is assumed.
        const engine::Sprite* on = settings.positionedOn;
        const float size = on ? on->Size().y / on->pixelsPerUnit : 1;
        object.local.position.y = (height - (on ? on->pivot.y : 0.5f)) * size;
    } else if (const auto* camera = CameraController::Instance()) {
        const Vector2 centre = camera->GetScreenCenterWorldPosition();
        object.SetPosition({centre.x, centre.y, 0});
    }
}

std::vector<engine::Vector2Int> RPGAnimator::PlacesOf(
    const std::vector<engine::Ref<engine::RectTransform>>& targets,
    AnimationData::Position position) const {
    std::vector<engine::Vector2Int> places;
    for (const engine::RectTransform* target : targets) {
        // The results are in this object's own space with y downward, like the cells of a frame.
        // The casts cut off fractions, so (10.7, 20.3) becomes (10, -20).
        const Vector3 place = Owner()->WorldPlacement().ToInner(PlaceOn(*target, position));
        places.push_back({static_cast<int>(place.x), static_cast<int>(-place.y)});
    }
    return places;
}

// --- The pictures of a frame

void RPGAnimator::ShowFrame(const AnimationData::FrameData& frame,
                            const AnimationSettings& settings) {
    for (size_t i = 0; i < frame.elements.size(); ++i) {
        // Comes before SetElementData, because it creates the element if there is none at this
        // index yet.
        SetSprite(frame.elements[i].sprite, i);
        SetElementData(frame.elements[i], settings, i);
    }
    // Elements are hidden and kept for later frames. After a frame with five, one with three hides
    // numbers 3 and 4.
    for (size_t i = frame.elements.size(); i < elements.size(); ++i) elements[i].SetEnabled(false);
}

void RPGAnimator::DisableAllElements() {
    for (const SpriteImageReference& element : elements) element.SetEnabled(false);
}

void RPGAnimator::AddElement() {
    const std::string number = std::to_string(elements.size());
    auto* object = engine::SceneObject::Create(
        (isUI ? "UIImageElement" : "SpriteRendererElement") + number, Owner());
    if (isUI) {
        auto* image = object->AddComponent<engine::Image>();
        image->takesPointers = false;
        image->Rectangle().SetSize({AnimationData::ANIM_CELL_SIZE, AnimationData::ANIM_CELL_SIZE});
        image->material = baseMaterial;
        // Hue and blend are set per image, so each needs a material that it does not share.
        image->OwnMaterial();
        elements.emplace_back(image);
    } else {
        auto* renderer = object->AddComponent<engine::SpriteRenderer>();
        renderer->sortingLayer = engine::SortingLayer::TilesAbovePlayer;
        renderer->sortingOrder = 100;
        // Copied once, for the first element. The copy takes the changes, so baseMaterial itself
        // stays as it is.
        if (baseMaterial && !spriteRendererMaterialInstance) {
            spriteRendererMaterialInstance = engine::Copy(baseMaterial.Get());
            spriteRendererMaterialInstance->GoWithLastRef();
        }
        renderer->material = spriteRendererMaterialInstance;
        elements.emplace_back(renderer);
    }
}

void RPGAnimator::SetSprite(engine::Sprite* sprite, size_t elementIndex) {
    while (elementIndex >= elements.size()) AddElement();
    const SpriteImageReference& element = elements[elementIndex];
    // A cell without a sprite switches its element off but keeps its index, so the cells behind it
    // do not move up.
    element.SetEnabled(sprite);
    element.SetSprite(sprite);
}

void RPGAnimator::SetElementData(const AnimationData::ElementFrameData& data,
                                 const AnimationSettings& settings, size_t elementIndex) {
    const SpriteImageReference& element = elements[elementIndex];
    const Vector2 posOffset = settings.posOffset;
    const Vector2 cell{static_cast<float>(data.x), static_cast<float>(data.y)};
    engine::Placement& place = element.transform()->local;
    place.scale = {data.scale, data.scale, 1};
    place.rotation = engine::Quaternion::Euler({0, 0, data.angle});
    element.SetAlpha(data.alpha);
    if (isUI) {
        // Cells count y downward and the canvas upward, so a cell at (10, 30) without an offset
        // lands at (10, -30).
        place.position = {posOffset.x + cell.x, posOffset.y - cell.y, 0};
        // The scale was set afresh above, so a flip does not carry over into the next frame.
        if (data.flipX) place.scale.x = -data.scale;
    } else {
        // The same as on the canvas but in world units, with each element one unit of depth apart
        // from the next.
        place.position = {(posOffset.x + cell.x) / PPU, (posOffset.y - cell.y) / PPU,
                          -static_cast<float>(elementIndex)};
        element.spriteRenderer->flipX = data.flipX;
    }
    engine::Material* material =
        isUI ? element.image->material.Get() : spriteRendererMaterialInstance.Get();
    // Without a baseMaterial there is nothing that could take hue and blend.
    if (!material) return;
    material->SetFloat("_Hue", data.hue);
    material->SetInt("_Blend", static_cast<int>(data.blendType));
}

}  // namespace Plotwright
