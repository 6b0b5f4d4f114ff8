#pragma once

#include "core/colour/ColorSourceData.h"
#include "core/colour/ColorSources.h"

namespace Plotwright {

// Gives its object's sprite and UI graphic the colour of another object, changed by colour layers.
class ColorInheritor : public engine::Component {
    ENGINE_CLASS(ColorInheritor, engine::Component)

public:
    engine::Ref<RendererColorSourceBehaviour> rendererColorSourceBehaviour;
    std::vector<ColorHelpers::ColorSourceData> colorModifiers;
    float colorModifierTime = 0;  // at which the layers are evaluated

    void Refresh();

protected:
    void WakeStep() override;
    void LateStep() override { Refresh(); }

private:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::Graphic> uiGraphic;
};

}  // namespace Plotwright
