#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace BattleSystem {

class Enemy;

// For testers: how many HP an enemy has left, over its picture.
class EnemyStatsDebugDisplay : public engine::Component {
    ENGINE_CLASS(EnemyStatsDebugDisplay, engine::Component)

public:
    engine::Ref<engine::Label> hpLabel;
    engine::Ref<engine::Image> hpBar;

    void UpdateStats(const Enemy& enemy);
};

}  // namespace BattleSystem
