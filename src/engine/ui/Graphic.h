#pragma once

#include "engine/math/Color.h"
#include "engine/math/Placement.h"
#include "engine/picture/OwnMaterial.h"
#include "engine/ui/CanvasComponent.h"

namespace engine {

class Painter;

// Something on a canvas that draws with a colour: a picture, a text.
class Graphic : public CanvasComponent {
    ENGINE_CLASS(Graphic, CanvasComponent)

public:
    Color color;
    Ref<Material> material;
    // The material as a copy that nothing else shares, from the first call on.
    Material* OwnMaterial() { return m_ownMaterial.Of(material); }
    bool takesPointers = true;
    bool isMasked = true;  // false: it reaches beyond the masks around it

    // What is drawn has the colour multiplied by this one, and its alpha by the groups' too.
    Color tint;
    // Changes the tint's alpha to this within so many seconds of game time, in place of any change
    // that is under way. It is a routine of the graphic and can be stopped as such.
    void FadeAlpha(float alpha, float seconds);

    // Draws it in the rectangle's own units, which `place` puts into the world.
    virtual void Draw(Painter& painter, const Placement& place, Color finalColor) = 0;
    virtual bool IsHitAt(Vector2 point) const { return Rectangle().Area().Contains(point); }

private:
    Routine Fade(float alpha, float seconds);
    Routine m_fade;
    engine::OwnMaterial m_ownMaterial;
};

}  // namespace engine
