/*
 * Lists the armor's fields for the engine and resolves its automatic states.
 */
#include "database/records/ArmorData.h"

#include "database/records/StatesDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ArmorData, armorTypeIndex, equipType, parameterChanges, traitData, autoStates)

StateData* ArmorData::GetAutoState(int autoStateListIndex) const {
    // A negative index becomes a huge size_t, so the one comparison below rejects both ends.
    auto index = static_cast<size_t>(autoStateListIndex);
    return index < autoStates.size() ? StatesDatabase::Instance()->GetElement(autoStates[index])
                                     : nullptr;
}

}  // namespace Plotwright
