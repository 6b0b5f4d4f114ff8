#include "battle/BattleController.h"

#include "engine/data/Fields.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleController)

}  // namespace BattleSystem
