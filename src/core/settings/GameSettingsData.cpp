/*
 * Answers from the running game's options whether debugging aids may be used and where local saves
 * lie. Both are worked out anew on each call.
 */
#include "core/settings/GameSettingsData.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"

namespace Plotwright {

ENGINE_FIELDS(EditorSettingsData)
ENGINE_FIELDS(GameSettingsData, allowDebugModeInProductionBuilds, disableUpdateCutsceneTriggers,
              m_allowYButtonSkip, standaloneSaveFileExt)

bool GameSettingsData::debugAvailable() const {
    // In other builds the authored flag alone decides.
    return engine::Game::Current().options.build == engine::BuildKind::Development ||
           allowDebugModeInProductionBuilds;
}

std::string GameSettingsData::standaloneSaveFolderPath() const {
    return engine::Game::Current().options.saves + "/";
}

}  // namespace Plotwright
