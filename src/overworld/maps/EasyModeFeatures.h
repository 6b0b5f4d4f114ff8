#pragma once

#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"

namespace Plotwright {

// What is easier for players who ask for it. A factor of 1 changes nothing.
class EasyModeFeatures : public GameManagementBehaviour<EasyModeFeatures> {
    ENGINE_CLASS(EasyModeFeatures, engine::Component)

public:
    GameVariableReference easyModeGVRef{{GameVariableType::Bool}};  // none: it is always off
    bool EasyModeActive() const;

    // --- On the most HP that battlers have
    std::vector<float> enemyHPModifiers;  // by the enemy's id
    float defaultEnemyHPModifier = 1;     // of those beyond the list
    float actorHPModifier = 1;
    float EnemyHPModifier(int enemyId) const;

    // The chance that an enemy may still use what kills at once.
    float permadeathAttackChanceModifier = 1;
    float randomEncounterFrequencyModifier = 1;  // of 2: half as many steps between fights
};

}  // namespace Plotwright
