#pragma once

#include "core/colour/IColorSourceBehaviour.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace Plotwright {

// Offers the alpha of its object's canvas group, with black.
class CanvasGroupColorSourceBehaviour : public engine::Component, public IColorSourceBehaviour {
    ENGINE_CLASS(CanvasGroupColorSourceBehaviour, engine::Component)

public:
    engine::Color GetColorSourceValue(int valueId) override;

protected:
    void WakeStep() override;

private:
    engine::Ref<engine::CanvasGroup> canvasGroup;
};

// Offers the colour of its object's sprite or UI graphic.
class RendererColorSourceBehaviour : public engine::Component, public IColorSourceBehaviour {
    ENGINE_CLASS(RendererColorSourceBehaviour, engine::Component)

public:
    engine::Color GetColorSourceValue(int valueId) override;

protected:
    void WakeStep() override;

private:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::Graphic> uiGraphic;
};

}  // namespace Plotwright
