/*
 * Does one of two jobs picked by functionType: it hands a light's id and cell to the
 * ShadowController, or has it switch shadows on or off. In the editor OnValidateData checks the
 * fields of the picked job, and OnCommandStart reads that job's fields when the event runs. The
 * command keeps no state of its own; what it changes lives in the ShadowController.
 */
#include <algorithm>

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/effects/ShadowController.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

// Lets everybody on the map cast a shadow, or says where a light is from which shadows fall:
//
//     {"CharacterEffects": {"functionType": "ShadowSource", "lightSourceId": 0, "pos": [12, 9]}}
//     {"CharacterEffects": {"affectedEffects": ["Shadows"], "toggleOn": true}}
class CharacterEffectsCommand : public Command {
    ENGINE_CLASS(CharacterEffectsCommand, Command)

public:
    enum class FunctionType { CharEffectsToggle, ShadowSource };
    MEMBER_ENUM_NAMES(FunctionType, CharEffectsToggle, ShadowSource)
    enum class EffectType { Reflect, Shadows, Mirror, Icons };
    MEMBER_ENUM_NAMES(EffectType, Reflect, Shadows, Mirror, Icons)

    FunctionType functionType = FunctionType::CharEffectsToggle;
    std::vector<EffectType> m_affectedEffects;  // only Shadows are known so far
    bool toggleOn = false;
    engine::Vector2Int pos;  // the light's cell
    int lightSourceId = 0;   // 0 to 4

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "CharacterEffects";
    }
    void OnCommandStart(CutsceneContext& context) override {
        // Only placing a light asks for a map; the toggle goes ahead without one.
        if (functionType == FunctionType::ShadowSource && !MapHandler::Instance())
            return AddRuntimeError(context, "There is no map on which shadows could fall");
        if (functionType == FunctionType::ShadowSource)
            return ShadowController::Instance()->SetLightSourcePosition(lightSourceId, pos);
        // Each entry is handled by itself, so an unknown one is reported and the rest still count:
        // Shadows and Icons together switch the shadows and add one error for Icons.
        for (EffectType effect : m_affectedEffects)
            if (effect == EffectType::Shadows)
                ShadowController::Instance()->ToggleShadows(toggleOn);
            else
                AddRuntimeError(context,
                                "Toggling unimplemented effect type: " + engine::EnumName(effect));
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (functionType == FunctionType::ShadowSource) {
            // Ids count from 0, so the maximum itself is already out: with 5 lights, 4 passes and
            // 5 is an error.
            if (lightSourceId < 0 || lightSourceId >= ShadowController::MAX_NUMBER_OF_LIGHTS)
                AddEditorError("lightSourceId goes from 0 to " +
                               std::to_string(ShadowController::MAX_NUMBER_OF_LIGHTS - 1));
            return;
        }
        // An empty list is only a warning, since the loop in OnCommandStart then has nothing to go
        // through.
        if (m_affectedEffects.empty())
            AddEditorWarning("affectedEffects names nothing that could change");
        if (std::ranges::any_of(m_affectedEffects,
                                [](EffectType type) { return type != EffectType::Shadows; }))
            AddEditorError("of the affectedEffects, only Shadows are known so far");
    }
};
COMMAND_FIELDS(CharacterEffectsCommand, screenEffectsColor, functionType, m_affectedEffects,
               toggleOn, pos, lightSourceId)

}  // namespace Plotwright
