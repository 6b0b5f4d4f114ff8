#pragma once

#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/math/Vector.h"
#include "overworld/effects/FootstepEffectAnimator.h"

namespace Plotwright {

// Lets the player's steps be heard, felt and seen, as the system database says for the region that
// is painted on a cell.
class RPGEffectsManager : public GameManagementBehaviour<RPGEffectsManager> {
    ENGINE_CLASS(RPGEffectsManager, engine::Component)

public:
    GameVariableReference regionEffectSwitchGVRef{{GameVariableType::Bool}};  // true: none of it
    int maxFootstepEffects = 20;                                              // seen at once

    bool regionEffectsEnabled() const;
    void PlayFootstepEffect(engine::Vector2Int cell);
    void PlayEffectAnimation(engine::Vector2Int cell,
                             const CharacterGraphicSpriteInfo& effectGraphic);
    void ClearFootstepEffects();

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    FootstepEffectAnimator* GetNextFootstepEffectAnimator();

    std::vector<engine::Ref<FootstepEffectAnimator>> footstepAnimators;  // made as they are needed
};

}  // namespace Plotwright
