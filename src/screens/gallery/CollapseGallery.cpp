#include "battlers/EnemyCollapse.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Handlers.h"

namespace Plotwright {

// On the picture of an enemy: a tap fells it. After a while it gets up.
class CollapseGallery : public engine::Component, public engine::PointerClickHandler {
    ENGINE_CLASS(CollapseGallery, engine::Component)

public:
    BattleSystem::EnemyCollapse::Kind kind = BattleSystem::EnemyCollapse::Kind::Normal;

    void OnPointerClick(engine::PointerEvent&) override { StartRoutine(Fall()); }

private:
    engine::Routine Fall() {
        auto& collapse = engine::Need<BattleSystem::EnemyCollapse>(*Owner());
        collapse.Begin(kind);
        co_await engine::WaitSeconds(5);
        collapse.Restore();
    }
};

ENGINE_FIELDS(CollapseGallery, kind)

}  // namespace Plotwright
