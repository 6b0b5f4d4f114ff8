#pragma once

#include <functional>

#include "engine/kernel/Routine.h"
#include "engine/ui/Image.h"

namespace BattleSystem {

// On the picture of an enemy: how it goes when the enemy falls. Others crumble in a moment, a boss
// cracks and sinks.
class EnemyCollapse : public engine::Component {
    ENGINE_CLASS(EnemyCollapse, engine::Component)

public:
    enum class Kind { Normal, Boss, Instant };
    MEMBER_ENUM_NAMES(Kind, Normal, Boss, Instant)
    static Kind KindOf(int collapseType);  // what a battler's CollapseType means

    engine::Ref<engine::Material> HSVMaterial;  // of those who stand
    engine::Ref<engine::Material> BossCollapseMaterial, EnemyCollapseMaterial;
    engine::Color tint{0, 0, 0, 0};  // of the battle that goes on

    // Afterwards the picture is hidden. `onFaded` comes earlier, and in any case: the battle may go
    // on then.
    void Begin(Kind kind, std::function<void()> onFaded = {});
    // Whole and visible again, also in the middle of it: they got up, or another battle begins.
    void Restore();

private:
    engine::Routine Run(Kind kind);
    void ReportFaded();
    void SetMaterial(engine::Material* material);

    engine::Image& Picture() const;
    engine::Routine m_running;
    std::function<void()> m_onFaded;  // none once it was told
};

}  // namespace BattleSystem
