/*
 * Sets the weather of the current map and, if a duration is given, lets it grow to its power frame
 * by frame. RunCommand finds the WeatherEffects under the camera's owner, sets the start state,
 * then calls TransitionWeather with the time that remains until none is left. With
 * waitForCompletion off, it marks the command finished before the change begins and carries on by
 * itself.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/camera/CameraController.h"
#include "overworld/effects/WeatherEffects.h"

namespace Plotwright {

// Changes the weather on the map: {"SetWeatherEffects": ["rain", 3]}
class SetWeatherEffectsCommand : public Command {
    ENGINE_CLASS(SetWeatherEffectsCommand, Command)

public:
    std::string effectKey;  // "snow", "rain", "storm", or "none"
    int power = 0;          // 1 is a drizzle, 9 a downpour
    float duration = 0;     // of the change, in frames of 1/60 s
    bool waitForCompletion = false;
    bool useLocalPos = false;  // it goes along with the camera

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = effectKey;
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        const CameraController* camera = CameraController::Instance();
        engine::Ref<WeatherEffects> weather =
            camera ? camera->Owner()->GetComponentInChildren<WeatherEffects>(true) : nullptr;
        if (!weather) {
            AddRuntimeError(context, "There is no map that could have weather");
            co_return;
        }
        const auto fullPower = static_cast<float>(power);
        weather->SetSimulationSpace(useLocalPos, effectKey);
        // With a duration it starts at power 0 and the loop below brings it up; without one, full
        // power is set at once.
        weather->SetWeather(effectKey, duration > 0 ? 0 : fullPower);
        if (!waitForCompletion) context.commandFinished = true;
        // Frames become seconds here: 90 gives 1.5. The weather is tested again after each wait,
        // as it can be gone by then.
        for (float remaining = duration / 60; remaining > 0 && weather;
             co_await ParserYieldNull(context)) {
            remaining -= engine::Time::Delta();
            weather->TransitionWeather(effectKey, fullPower, remaining);
        }
        // The last step in the loop may pass a remaining time below zero, so the change is closed
        // with exactly 0.
        if (weather) weather->TransitionWeather(effectKey, fullPower, 0);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (effectKey != "snow" && effectKey != "rain" && effectKey != "storm" &&
            effectKey != "none")
            AddEditorError("there is no weather \"" + effectKey +
                           "\", only snow, rain, storm and none: it will clear up");
        else if (effectKey != "none" && power == 0)
            AddEditorWarning("without power nothing of it is seen: [\"" + effectKey + "\", 3]");
    }
};
COMMAND_FIELDS(SetWeatherEffectsCommand, screenEffectsColor, effectKey, power, duration,
               waitForCompletion, useLocalPos)

}  // namespace Plotwright
