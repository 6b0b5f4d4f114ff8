/*
 * Registers a weapon's own fields, and gets its animation's address from the animations database
 * by the stored index.
 */
#include "database/records/WeaponData.h"

#include "database/records/AnimationsDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(WeaponData, weaponTypeIndex, animationIndex, parameterChanges, traitData)

std::string WeaponData::GetAnimationAddress() const {
    return AnimationsDatabase::GetAnimationAddress(animationIndex);
}

}  // namespace Plotwright
