#pragma once

#include <vector>

#include "engine/math/Placement.h"
#include "engine/picture/Renderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace engine {

class Camera;
class Graphic;

// Draws the graphics below its object: siblings in their order, each with all that is below it. It
// lies over the window, whose pixels are the world's units there, or covers what a camera sees.
class Canvas : public Renderer {
    ENGINE_CLASS(Canvas, Renderer)

public:
    Canvas() { sortingLayer = SortingLayer::UI; }

    Ref<Camera> camera;         // none: over the window, above those with lower orders
    bool takesPointers = true;  // only over the window

    // The canvas is as large as this, or larger along one side, and scaled to fill its room. With
    // (0, 0) it is as large as that is.
    void SetReferenceSize(Vector2 size);

    void Fit();
    // The uppermost object that this point of the window hits, or none.
    SceneObject* HitTest(Vector2 point);
    // Sees what there is to draw over the window, but for what a ground in front hides.
    void Look();
    void DrawSeen(Painter& painter);

    bool IsSeenBy(const Camera& viewer) const override { return camera.Get() == &viewer; }
    void Draw(Painter& painter, const Placement& place, const Rect& view) override;

protected:
    void PlaceStep() override;
    void EnableStep() override;
    void DisableStep() override;

private:
    struct Clip {
        Rect area;
        bool isCutOut;
        int outer;  // the clip around it; -1: none
        bool Lets(Vector2 point) const { return area.Contains(point) != isCutOut; }
    };
    struct Item {
        Graphic* graphic;
        Placement place;  // in the world
        CanvasGroup::Sum groups;
        int clip;
    };

    bool IsWithinAnother() const;
    void CollectToDraw();
    void Collect();
    void Collect(SceneObject& object, const Placement& outer, CanvasGroup::Sum groups, int clip);
    static Color ColorOf(const Item& item);
    Rect PixelsOf(const Item& item) const;
    bool IsGround(const Item& item) const;
    void DrawItems(Painter& painter, size_t from, size_t to, int clip);

    Vector2 referenceSize;
    Rect m_room;  // that it was fitted into
    Vector2 m_fittedSize;
    std::vector<Item> m_items;  // in the order in which they are drawn
    std::vector<Clip> m_clips;
};

}  // namespace engine
