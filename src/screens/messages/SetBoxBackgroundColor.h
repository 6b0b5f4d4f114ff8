#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Image;
}

namespace Plotwright {

// Gives the image beside it the colour that the player chose for all windows.
class SetBoxBackgroundColor : public engine::Component {
    ENGINE_CLASS(SetBoxBackgroundColor, engine::Component)

public:
    void RefreshImageColor();

protected:
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;

private:
    engine::Ref<engine::Image> m_image;
};

}  // namespace Plotwright
