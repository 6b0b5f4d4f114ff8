/*
 * Places the stick and the two movable buttons and keeps the controls from overlapping. Saved
 * places are shares of the canvas from 0 to 1; Place turns them into positions and sizes. Until a
 * layout is settled, default places are worked out from the margins round the picture, again for
 * each new window size. ResolveButtonOverlaps then treats the controls as discs, pushes them apart
 * in numbers only, saves the results and lets the controls slide there. It waits while slides are
 * still running, and nothing is placed before the settings have loaded.
 */
#include <algorithm>
#include <array>

#include "core/utilities/Screen.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/scaling/ScaledCanvasLetterboxer.h"
#include "screens/touch/RPGOnScreenButtonsCanvas.h"
#include "ui/touch/OnScreenButtonAnimated.h"
#include "ui/touch/UserPositionableControl.h"

namespace Plotwright {

using engine::Mix;
using engine::RectTransform;
using engine::Vector2;

namespace {

constexpr float MINIMUM_NORMALIZED_SCREEN_EDGE_DISTANCE = 0.05f;

Vector2 WithinEdges(Vector2 normalized) {
    constexpr float low = MINIMUM_NORMALIZED_SCREEN_EDGE_DISTANCE, high = 1 - low;
    return {std::clamp(normalized.x, low, high), std::clamp(normalized.y, low, high)};
}

// Where the stick, the main button and the other one lie until a finger moves them.
using Places = std::array<Vector2, 3>;

// The buttons mirror the stick: x = 0.1 puts it at the left and both buttons at 0.9, one a little
// above the middle and one below.
Places BesidePicture(float x) { return {{{x, 0.5f}, {1 - x, 0.6f}, {1 - x, 0.4f}}}; }
Places BelowPicture(float y) { return {{{0.22f, y}, {0.86f, y + 0.02f}, {0.66f, y - 0.02f}}}; }

// A control, as something round in an area whose middle is (0, 0).
struct Disc {
    Vector2 center;
    float radius;
    bool isMovable;

    void MoveTo(Vector2 place, Vector2 area) {
        // The middle is (0, 0), so in an area 1000 wide a center may lie between -450 and 450.
        // Only the center is limited, not the disc's rim.
        const Vector2 most = area * (0.5f - MINIMUM_NORMALIZED_SCREEN_EDGE_DISTANCE);
        center = {std::clamp(place.x, -most.x, most.x), std::clamp(place.y, -most.y, most.y)};
    }

    // One step, kept off the area's edges. Where an edge is in the way, it goes along that.
    void Yield(Vector2 direction, Vector2 area) {
        constexpr float step = 8;
        const Vector2 before = center;
        MoveTo(center + direction * step, area);
        // Checks how far the disc really got after the clamping. Going along (0.6, 0.8) against
        // the right edge still leaves 6.4 of 8, which will do. Going straight at the edge leaves
        // 0, so it turns aside.
        if ((center - before).Length() > step / 2) return;
        const Vector2 sideways{-direction.y, direction.x};
        // Of the two ways along the edge it takes the one that comes nearer to the middle, where
        // there is more room.
        const bool leadsInward = (before + sideways).Length() < before.Length();
        MoveTo(before + sideways * (leadsInward ? step : -step), area);
    }
};

// Step by step, until nothing overlaps or nothing can move any more.
void PushApart(std::vector<Disc>& discs, size_t pivot, Vector2 area) {
    // The limit ends the search where the discs have too little room and would push each other
    // about forever.
    constexpr int passes = 1001;
    bool isMoving = true;
    for (int pass = 0; pass < passes && isMoving; ++pass) {
        isMoving = false;
        for (size_t i = 0; i < discs.size(); ++i)
            for (size_t j = i + 1; j < discs.size(); ++j) {
                const Vector2 way = discs[j].center - discs[i].center;
                const float distance = way.Length();
                // Discs that just touch are fine. With radii 50 and 60 and a distance of 100, one
                // step makes it 108 and the next 116, which is enough.
                if (distance >= discs[i].radius + discs[j].radius) continue;
                // Two discs in the same place have no direction between them, and dividing by the
                // distance would fail, so the second one goes along the y axis.
                const Vector2 direction = distance > 1e-5f ? way / distance : Vector2{0, 1};
                // As the first of a pair the pivot moves backwards, away from the other. As the
                // second it moves in the next branch, like any movable disc there.
                if (i == pivot && discs[i].isMovable)
                    discs[i].Yield(-direction, area);
                else if (discs[j].isMovable)
                    discs[j].Yield(direction, area);
                else
                    continue;
                isMoving = true;
            }
    }
}

}  // namespace

OnScreenControlsUserSettings& RPGOnScreenButtonsCanvas::Settings() {
    return RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().onScreenControlsSettings();
}

// In the margins beside the game's picture, or a little over its edges where they are narrow. On a
// screen that is held upright there is room below it.
void RPGOnScreenButtonsCanvas::InitializeInputGroupSettings() {
    const Vector2 window = engine::Game::Current().window->Size();
    const Vector2 content = ScaledCanvasLetterboxer::Instance()->contentReferenceResolution;
    const engine::Rect picture = UtilityFunctions::PixelRectAtCurrentResolution(
        static_cast<int>(content.x), static_cast<int>(content.y), ScreenScalingMode::FitToScreen);
    constexpr float enough = 75;  // pixels from a margin's middle to its edge
    const Vector2 middleOfMargin{(window.x - picture.width) / 4, picture.y / 2};
    // The width left over is split into two margins, and half of one is its middle. In a window of
    // 1600 with a picture of 1200 that is 100, so x = 0.0625. With a picture of 1400 it is only
    // 50, and 0.1 is used.
    const float x = middleOfMargin.x >= enough ? middleOfMargin.x / window.x : 0.1f;
    OnScreenControlsUserSettings& settings = Settings();
    // Where they have no places yet, nobody can have chosen their sizes.
    if (settings.directionalInputPosNormalized ==
        OnScreenControlsUserSettings().directionalInputPosNormalized)
        settings.directionalInputScaleNormalized = settings.mainActionButtonScaleNormalized =
            settings.secondaryActionButtonScaleNormalized = 0.5f;
    // Room below the picture goes before the margins beside it. If the picture begins at 300 in a
    // window 1200 high, the middle is 150 and y = 0.125.
    const Places places =
        middleOfMargin.y >= enough ? BelowPicture(middleOfMargin.y / window.y) : BesidePicture(x);
    settings.directionalInputPosNormalized = places[0];
    settings.mainActionButtonPosNormalized = places[1];
    settings.secondaryActionButtonPosNormalized = places[2];
    ShowSettingsInSliders();
    // Remembered so that the defaults aren't worked out again until the window changes its size.
    m_firstLayoutWindow = window;
}

void RPGOnScreenButtonsCanvas::FreeControlsThatWereNeverMoved() {
    OnScreenControlsUserSettings& settings = Settings();
    const Places places{settings.directionalInputPosNormalized,
                        settings.mainActionButtonPosNormalized,
                        settings.secondaryActionButtonPosNormalized};
    auto lieAt = [&](const Places& others) {
        return std::ranges::equal(places, others, [](Vector2 place, Vector2 other) {
            return (place - other).Length() < 0.001f;
        });
    };
    // Builds both default layouts from the stick's own place and compares all three. With the
    // stick at (0.1, 0.5), the buttons have to lie at (0.9, 0.6) and (0.9, 0.4). The small
    // tolerance absorbs rounding; a control that was moved further keeps the layout as it is.
    if (lieAt(BesidePicture(places[0].x)) || lieAt(BelowPicture(places[0].y)))
        settings.initializedLayout = false;
}

void RPGOnScreenButtonsCanvas::RefreshOnScreenControlsPositioning() {
    if (!_userSettingsDataFinishedInitialLoad) return;
    const OnScreenControlsUserSettings& settings = Settings();
    if (!settings.initializedLayout &&
        m_firstLayoutWindow != engine::Game::Current().window->Size())
        InitializeInputGroupSettings();
    Place(*dPadParentRT, settings.directionalInputPosNormalized,
          settings.directionalInputScaleNormalized);
    Place(RectTransform::Of(*mainButton.button->Owner()), settings.mainActionButtonPosNormalized,
          settings.mainActionButtonScaleNormalized);
    Place(RectTransform::Of(*secondaryButton.button->Owner()),
          settings.secondaryActionButtonPosNormalized,
          settings.secondaryActionButtonScaleNormalized);
    // With the limits from the header, a setting of 0.5 gives an alpha of 0.575.
    positionableControlsCG->alpha = Mix(minOnScreenControlOpacity, maxOnScreenControlOpacity,
                                        std::clamp(settings.buttonOpacityNormalized, 0.0f, 1.0f));
    // FrameStep compares this with the canvas while the player customizes, to notice a turned
    // device.
    m_placedIn = buttonsCanvasGroupRT->Size();
    ResolveButtonOverlaps(nullptr);
}

void RPGOnScreenButtonsCanvas::Place(RectTransform& control, Vector2 normalized,
                                     float scale) const {
    const float factor =
        Mix(minOnScreenControlScale, maxOnScreenControlScale, std::clamp(scale, 0.0f, 1.0f));
    control.Owner()->local.scale = {factor, factor, 1};
    // Positions count from the middle: 0.1 on a canvas 1000 wide becomes -400.
    control.SetAnchoredPosition(buttonsCanvasGroupRT->Size() * (normalized - Vector2{0.5f, 0.5f}));
}

Vector2* RPGOnScreenButtonsCanvas::SavedPlaceOf(const engine::SceneObject* control) {
    OnScreenControlsUserSettings& settings = Settings();
    return control == dPadParentRT->Owner()        ? &settings.directionalInputPosNormalized
           : control == mainButton.button->Owner() ? &settings.mainActionButtonPosNormalized
           : control == secondaryButton.button->Owner()
               ? &settings.secondaryActionButtonPosNormalized
               : nullptr;
}

void RPGOnScreenButtonsCanvas::SaveOutNewControlPosition(const engine::SceneObject* control,
                                                         Vector2 normalized) {
    if (!_userSettingsDataFinishedInitialLoad) return;
    // Controls other than the stick and the two buttons have no saved place and are passed over.
    if (Vector2* saved = SavedPlaceOf(control)) *saved = WithinEdges(normalized);
}

// --- Overlaps

void RPGOnScreenButtonsCanvas::ResolveButtonOverlaps(UserPositionableControl* lastMoved) {
    // During a slide the controls are between two places, and measuring them there would start
    // further slides from passing positions.
    if (_buttonOverlapResolveAnimationCount > 0) return;
    const RectTransform& area = *buttonsCanvasGroupRT;
    std::vector<Disc> discs;
    // If no control was moved last, chance picks the one that gives way.
    auto pivot = static_cast<size_t>(
        engine::RandomForLooks::Range(0, static_cast<int>(_userPositionableControls.size())));
    for (const UserPositionableControl* control : _userPositionableControls) {
        if (control == lastMoved) pivot = discs.size();
        const RectTransform& rect = RectTransform::Of(*control->Owner());
        // Goes through window coordinates to bring all controls into the area's own, whatever
        // their parents are. The radius is half the longer side times the control's scale: 100 by
        // 80 at scale 2 gives 100.
        discs.push_back({area.FromWindow(rect.ToWindow(rect.Area().Center())),
                         std::max(rect.Size().x, rect.Size().y) / 2 * rect.Owner()->local.scale.x,
                         control->positionable});
    }
    // Copied before the clamping, so that a control that is only pulled back from an edge also
    // counts as moved and is saved.
    const std::vector<Disc> before = discs;
    for (Disc& disc : discs)
        if (disc.isMovable) disc.MoveTo(disc.center, area.Size());
    PushApart(discs, pivot, area.Size());

    for (size_t i = 0; i < discs.size(); ++i) {
        const Vector2 way = discs[i].center - before[i].center;
        if (way.SquaredLength() < 1e-10f) continue;
        RectTransform& control = RectTransform::Of(*_userPositionableControls[i]->Owner());
        // Reverses the sum in Place: -400 in an area 1000 wide becomes 0.1 again.
        const Vector2 place{discs[i].center.x / area.Size().x + 0.5f,
                            discs[i].center.y / area.Size().y + 0.5f};
        // Saved before the slide begins, so the settings already hold the goal while the control
        // is on its way.
        SaveOutNewControlPosition(control.Owner(), place);
        StartRoutine(Slide(&control, control.AnchoredPosition(), control.AnchoredPosition() + way));
    }
}

// Takes its arguments by value, since the routine goes on in later frames, when the caller's
// variables are gone.
engine::Routine RPGOnScreenButtonsCanvas::Slide(engine::Ref<RectTransform> control, Vector2 from,
                                                Vector2 to) {
    constexpr float duration = 0.1f;
    ++_buttonOverlapResolveAnimationCount;
    for (float time = 0; time < duration; time += engine::Time::Delta()) {
        const float share = time / duration;
        // Starts and ends gently: after a quarter of the time about 0.16 of the way is done, after
        // half of it 0.5.
        control->SetAnchoredPosition(Mix(from, to, share * share * (3 - 2 * share)));
        co_await engine::NextFrame();
    }
    // The loop ends without reaching a share of 1, so the exact goal is set here.
    control->SetAnchoredPosition(to);
    --_buttonOverlapResolveAnimationCount;
}

}  // namespace Plotwright
