#pragma once

#include "cutscene/commands/Command.h"
#include "database/assets/AnimationData.h"
#include "engine/picture/Material.h"
#include "overworld/events/EventId.h"

namespace Plotwright {

// Plays an animation over somebody on the map.
class ShowAnimationCommand : public Command {
    ENGINE_CLASS(ShowAnimationCommand, Command)

public:
    engine::Ref<AnimationData> animation;
    EventId targetEventId;
    bool waitForCompletion = false;
    float speedMultiplier = 1;
    bool playHaptics = true;
    engine::Ref<engine::Material> animationMaterialOverride;
    std::string audio3dPresetKey;  // how far its sounds are heard; empty: everywhere
    engine::Vector2 audio3dPosOffset;

    void PropertyDefinition(Properties& properties) const override;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
    engine::Routine RunCommand(CutsceneContext& context) override;
};

}  // namespace Plotwright
