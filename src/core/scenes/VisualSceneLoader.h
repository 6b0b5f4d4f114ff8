#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"
#include "engine/kernel/Platform.h"

namespace engine {
class CanvasGroup;
class SceneOperation;
}  // namespace engine

namespace Plotwright {

class SavingIconDisplay;

// The boot scene's splash. While it is seen, the next scene loads and the player is signed in; then
// come the disclaimers, and the next scene appears. Nothing here can be skipped.
class VisualSceneLoader : public engine::Component {
    ENGINE_CLASS(VisualSceneLoader, engine::Component)

public:
    engine::Ref<engine::CanvasGroup> canvasGroup;                // the splash
    std::vector<engine::RuntimePlatform> hideVisualOnPlatforms;  // they see the next scene at once
    std::string loadSceneName;

    // These times are in seconds.
    float startDelay = 0.5f;
    float fadeInTime = 1, stayTime = 2, fadeOutTime = 1;
    bool continueStayWhileLoading = false;
    float endDelay = 0.5f;  // after the disclaimers

    struct Disclaimer {
        ENGINE_RECORD(Disclaimer)
        enum class Platform { Any, Nintendo, Sony, Microsoft, Steam, EGS };
        MEMBER_ENUM_NAMES(Platform, Any, Nintendo, Sony, Microsoft, Steam, EGS)

        Platform runtimePlatform = Platform::Any;
        engine::Ref<engine::CanvasGroup> disclaimerCanvasGroup;
        float startDelay = 0;
        float fadeInTime = 0, stayTime = 0, fadeOutTime = 0;
        float endDelay = 0;
    };
    std::vector<Disclaimer> disclaimers;

    bool stillLoading() const;

protected:
    void WakeStep() override;
    void FirstFrameStep() override { StartRoutine(Boot()); }
    void DestroyStep() override;
    virtual engine::Routine TimedAnimationRoutine();
    virtual bool ShowVisualOnCurrentPlatform() const;

private:
    engine::Routine Boot();
    engine::Routine SignIn();
    engine::Routine ShowDisclaimers();
    static bool CheckIfDisclaimerShouldBeDisplayed(const Disclaimer& disclaimer);

    std::shared_ptr<engine::SceneOperation> loadOperation;
    engine::Ref<SavingIconDisplay> m_hiddenIcon;
};

}  // namespace Plotwright
