#pragma once

#include <vector>

#include "engine/math/Placement.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace engine {

class Graphic;
class Painter;

// Draws the graphics below its object over the whole window, whose pixels are the world's units
// here. Within a parent siblings are drawn in their order, each with all that is below it.
class Canvas : public Component {
    ENGINE_CLASS(Canvas, Component)

public:
    int order = 0;  // those with higher ones lie above
    bool takesPointers = true;

    // The canvas is as large as this, or larger along one side, and scaled to fill the window. With
    // (0, 0) it is as large as the window.
    Vector2 ReferenceSize() const { return referenceSize; }
    void SetReferenceSize(Vector2 size);

    void Fit();  // to the window's size
    void Draw();
    // Adds what this point of the window hits, the uppermost first.
    void HitTest(Vector2 point, std::vector<SceneObject*>& hits);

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
    void Collect();
    void Collect(SceneObject& object, const Placement& outer, CanvasGroup::Sum groups, int clip);
    void DrawItems(Painter& painter, size_t from, size_t to, int clip);

    Vector2 referenceSize;
    Vector2 m_fittedTo, m_fittedReference;
    std::vector<Item> m_items;  // in the order in which they are drawn
    std::vector<Clip> m_clips;
};

}  // namespace engine
