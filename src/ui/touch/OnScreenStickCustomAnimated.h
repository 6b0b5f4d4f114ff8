#pragma once

#include "ui/touch/OnScreenStickCustom.h"

namespace engine {
class Image;
}

namespace Plotwright {

// A stick that can be hidden, with the buttons that it presses.
class OnScreenStickCustomAnimated : public OnScreenStickCustom {
    ENGINE_CLASS(OnScreenStickCustomAnimated, OnScreenStickCustom)

public:
    engine::Ref<engine::Image> radialPointerImage;

    bool hidden() const { return m_hidden; }
    void SetHidden(bool hidden, bool refreshAlphaInstant = false);

    bool CanInteract() const override { return OnScreenStickCustom::CanInteract() && !m_hidden; }

protected:
    void FirstFrameStep() override;

private:
    void RefreshHidden(bool refreshAlphaInstant);

    bool m_hidden = false;
};

}  // namespace Plotwright
