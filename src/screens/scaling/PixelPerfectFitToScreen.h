#pragma once

#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"
#include "engine/math/Rect.h"
#include "engine/picture/Material.h"
#include "engine/picture/RenderTexture.h"

namespace Plotwright {

// Lets its object's camera draw the world in the game's own pixels, and shows that picture on the
// screen as the player's scaling mode says.
class PixelPerfectFitToScreen : public engine::Component {
    ENGINE_CLASS(PixelPerfectFitToScreen, engine::Component)

public:
    int nativePixelResWidth = 544, nativePixelResHeight = 416;
    int PPU = 32;  // pixels for each of the world's units

    // In which pixels the camera draws: the game's own, or the largest whole multiple that fits the
    // screen.
    enum class InitialRenderMode { Native, MaxIntScale };
    MEMBER_ENUM_NAMES(InitialRenderMode, Native, MaxIntScale)
    InitialRenderMode initialRenderMode = InitialRenderMode::Native;
    void SetInitialRenderMode(InitialRenderMode mode);

    // How that picture is brought to the screen's size.
    enum class InitialRenderUpscalingStrategy {
        ShaderBased,           // through `upscaleMaterial`
        UpscaleThenDownscale,  // by a whole number beyond it, and smoothly back
        BilinearFilter         // smoothly at once, which blurs it
    };
    MEMBER_ENUM_NAMES(InitialRenderUpscalingStrategy, ShaderBased, UpscaleThenDownscale,
                      BilinearFilter)
    InitialRenderUpscalingStrategy upscalingStrategy = InitialRenderUpscalingStrategy::ShaderBased;
    engine::Ref<engine::Material> upscaleMaterial;

    engine::Rect GameView() const;  // the part of the screen that it fills

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    int Scale() const;
    void MakeTexture();
    void Show();
    const engine::RenderTexture& Enlarged(const engine::Rect& view);

    engine::Ref<engine::RenderTexture> nativeResRenderTexture;
    engine::Ref<engine::RenderTexture> m_enlarged;  // where it goes beyond the screen's size
};

}  // namespace Plotwright
