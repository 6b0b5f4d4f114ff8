/*
 * Lists the GameManager settings that the engine handles as fields.
 */
#include "core/managers/GameManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(GameManager, loadSceneName, savingScreenName, minLoadScreenWaitTime,
              m_timeScaleMultiplier)

}  // namespace Plotwright
