#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Rect.h"
#include "engine/picture/RenderTexture.h"

namespace engine {

// Gives its object's camera a picture of fixed size, and shows that in the middle of the window at
// the largest whole multiple, so that all its pixels are alike.
class PixelView : public Component {
    ENGINE_CLASS(PixelView, Component)

public:
    int width = 544, height = 416;

    Rect PlaceInWindow() const;  // in pixels

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void Show();

    Ref<RenderTexture> m_picture;
};

}  // namespace engine
