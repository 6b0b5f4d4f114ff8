/*
 * Tells whether easy mode is on, which a game variable decides, and looks up each enemy's factor
 * for HP.
 */
#include "overworld/maps/EasyModeFeatures.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(EasyModeFeatures, easyModeGVRef, enemyHPModifiers, defaultEnemyHPModifier,
              actorHPModifier, permadeathAttackChanceModifier, randomEncounterFrequencyModifier)

bool EasyModeFeatures::EasyModeActive() const {
    const GameVariable* variable = easyModeGVRef.gameVariable();
    return variable && variable->boolValue();
}

float EasyModeFeatures::EnemyHPModifier(int enemyId) const {
    auto place = static_cast<size_t>(enemyId);
    // Slot 0 is never read: with the list {1, 0.5}, enemy 1 gets 0.5 and enemy 2 the default.
    return enemyId >= 1 && place < enemyHPModifiers.size() ? enemyHPModifiers[place]
                                                           : defaultEnemyHPModifier;
}

}  // namespace Plotwright
