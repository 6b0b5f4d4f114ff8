#pragma once

#include "engine/kernel/Component.h"
#include "engine/ui/Label.h"

namespace Plotwright {

class GradientFillbar;

// What Dezur has left, shown beside its name while the player aims at its last form. No other enemy
// tells.
class DezurHPBar : public engine::Component {
    ENGINE_CLASS(DezurHPBar, engine::Component)

public:
    engine::Ref<GradientFillbar> enemyHPBar;
    engine::Ref<engine::Label> enemyHPText;

protected:
    void FrameStep() override;
};

}  // namespace Plotwright
