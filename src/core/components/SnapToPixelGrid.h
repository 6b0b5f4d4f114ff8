#pragma once

#include "core/utilities/Numbers.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

// Draws its object on whole pixels: it is moved there when all else is in its place, and back once
// the frame has been drawn, so that the game goes on with its exact place.
class SnapToPixelGrid : public engine::Component {
    ENGINE_CLASS(SnapToPixelGrid, engine::Component)

public:
    static constexpr float PPU = 1 / 32.f;  // world units from pixel to pixel

    bool updateAutomatically = true;
    bool restorePosAutomatically = true;

    enum class PositionMode {
        Transform,
        RectTransform,  // on whole units of its canvas
    };
    MEMBER_ENUM_NAMES(PositionMode, Transform, RectTransform)
    PositionMode positionMode = PositionMode::Transform;

    // A place in the world, on the grid.
    static float RoundToPixels(float place, MathExt::RoundMode roundMode);
    static engine::Vector2 RoundToPixels(engine::Vector2 place, MathExt::RoundMode roundMode);
    static engine::Vector3 RoundToPixels(engine::Vector3 place, MathExt::RoundMode roundMode);

    void RunUpdate();            // snaps it now
    void SetRestoredPosition();  // undoes that, unless someone has moved it since

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void BeforeDrawing();
    void SnapToGrid();
    engine::Routine RestorePosition();

    // Places within the parent: that one may be snapped too, and either could make the other drift.
    engine::Vector3 m_exact, m_snapped;
    int64_t m_snappedFrame = -1;
    engine::Routine m_restoring;
};

}  // namespace Plotwright
