#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Rect.h"
#include "engine/picture/RenderTexture.h"

namespace Plotwright {

// Lets its object's camera draw the world in the game's own pixels, and shows that picture on the
// screen as the player's scaling mode says.
class PixelPerfectFitToScreen : public engine::Component {
    ENGINE_CLASS(PixelPerfectFitToScreen, engine::Component)

public:
    int nativePixelResWidth = 544, nativePixelResHeight = 416;
    int PPU = 32;  // pixels for each of the world's units

    engine::Rect GameView() const;  // the part of the screen that it fills

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void Show();

    engine::Ref<engine::RenderTexture> nativeResRenderTexture;
};

}  // namespace Plotwright
