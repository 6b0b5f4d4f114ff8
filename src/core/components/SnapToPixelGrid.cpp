/*
 * Puts an object on the pixel grid for drawing while the rest of the frame can work with its exact
 * place. Just before drawing, RunUpdate notes the exact place and snaps; at the end of the frame a
 * routine puts the exact one back, if restorePosAutomatically is set. m_exact and m_snapped link
 * the two steps and hold local positions.
 */
#include "core/components/SnapToPixelGrid.h"

#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UserInterface.h"

namespace Plotwright {

ENGINE_FIELDS(SnapToPixelGrid, updateAutomatically, restorePosAutomatically, positionMode)

float SnapToPixelGrid::RoundToPixels(float place, MathExt::RoundMode roundMode) {
    // PPU serves as the size of one step: the place is counted in steps, rounded and scaled back.
    double pixels = static_cast<double>(place) / PPU;
    switch (roundMode) {
        case MathExt::RoundMode::Floor:
            pixels = std::floor(pixels);
            break;
        case MathExt::RoundMode::Ceil:
            pixels = std::ceil(pixels);
            break;
        case MathExt::RoundMode::Nearest:  // from the middle between two, the lower one
            // 2.5 gives 2, 2.6 gives 3 and -2.5 gives -3.
            pixels = std::ceil(pixels - 0.5);
            break;
    }
    return static_cast<float>(pixels) * PPU;
}

engine::Vector2 SnapToPixelGrid::RoundToPixels(engine::Vector2 place,
                                               MathExt::RoundMode roundMode) {
    return {RoundToPixels(place.x, roundMode), RoundToPixels(place.y, roundMode)};
}

engine::Vector3 SnapToPixelGrid::RoundToPixels(engine::Vector3 place,
                                               MathExt::RoundMode roundMode) {
    return {RoundToPixels(place.x, roundMode), RoundToPixels(place.y, roundMode),
            RoundToPixels(place.z, roundMode)};
}

void SnapToPixelGrid::EnableStep() {
    engine::Game::Current().ui->beforeDrawing.Subscribe(this, &SnapToPixelGrid::BeforeDrawing);
    m_restoring = RestorePosition();
    StartRoutine(m_restoring);
}

void SnapToPixelGrid::DisableStep() {
    engine::Game::Current().ui->beforeDrawing.Unsubscribe(this);
    m_restoring.Stop();
}

void SnapToPixelGrid::BeforeDrawing() {
    // An inner component may have run this one already in the same frame; the event's own call
    // then does nothing.
    if (!updateAutomatically || m_snappedFrame == engine::Time::FrameCount()) return;
    m_snappedFrame = engine::Time::FrameCount();
    // What it stands in comes first, whoever was enabled first: it would move this one off the
    // grid.
    const engine::SceneObject* parent = Owner()->Parent();
    // Starts at the parent so that it can't find this component itself.
    auto* outer = parent ? parent->GetComponentInParents<SnapToPixelGrid>() : nullptr;
    if (outer && outer->IsActiveAndEnabled()) outer->BeforeDrawing();
    RunUpdate();
}

engine::Routine SnapToPixelGrid::RestorePosition() {
    while (true) {
        co_await engine::EndOfFrame();
        if (restorePosAutomatically) SetRestoredPosition();
    }
}

void SnapToPixelGrid::RunUpdate() {
    // Unless something has moved the object since, rounding starts from the exact place and not
    // from the last snapped one, so errors don't add up.
    SetRestoredPosition();
    m_exact = Owner()->local.position;
    SnapToGrid();
    // Read back from the object, since SnapToGrid sets a world or anchored position and the later
    // comparison is with the local one.
    m_snapped = Owner()->local.position;
}

void SnapToPixelGrid::SetRestoredPosition() {
    engine::Vector3& place = Owner()->local.position;
    // Still at the snapped place, it counts as unmoved: snapped from 1.3 to 1, it goes back to
    // 1.3. If it was moved to 5 meanwhile, 5 stays and becomes the exact place.
    if (place == m_snapped) place = m_exact;
    m_exact = m_snapped = place;
}

void SnapToPixelGrid::SnapToGrid() {
    if (positionMode == PositionMode::Transform) {
        Owner()->SetPosition(RoundToPixels(Owner()->Position(), MathExt::RoundMode::Nearest));
    } else if (auto* rect = Owner()->GetComponent<engine::RectTransform>()) {
        const engine::Vector2 place = rect->AnchoredPosition();
        // From the middle between two, to the even one.
        rect->SetAnchoredPosition({std::nearbyint(place.x), std::nearbyint(place.y)});
    }
}

}  // namespace Plotwright
