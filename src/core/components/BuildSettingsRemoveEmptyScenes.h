#pragma once

#include "engine/kernel/Component.h"

namespace Plotwright {

// Marks a scene for authoring tools; in the game it does nothing.
class BuildSettingsRemoveEmptyScenes : public engine::Component {
    ENGINE_CLASS(BuildSettingsRemoveEmptyScenes, engine::Component)
};

}  // namespace Plotwright
