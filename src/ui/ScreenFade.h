#pragma once

#include "core/managers/SceneSingleton.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"
#include "engine/math/Color.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace Plotwright {

// The one curtain in front of everything. Fading out covers the screen, fading in uncovers it; a
// fade that begins during another one goes on from where that is. Fades also run while the game is
// paused.
class ScreenFade : public SceneSingleton<ScreenFade> {
    ENGINE_CLASS(ScreenFade, engine::Component)

public:
    enum class ScreenFadeState { OverlayActive, OverlayInactive, FadeIn, FadeOut };
    MEMBER_ENUM_NAMES(ScreenFadeState, OverlayActive, OverlayInactive, FadeIn, FadeOut)

    // Where there is none, that is logged, and all that follows does nothing.
    static ScreenFade* Instance();

    static void SetFadeIn();                     // within the default time
    static void SetFadeIn(float setFadeInTime);  // in seconds; 0: at once, and no event is raised
    static void SetFadeOut();
    static void SetFadeOut(float setFadeOutTime);
    static void SetOverlayActive();
    static void SetOverlayInactive();
    static void SetScreenFadeState(ScreenFadeState state);
    static void SetFadeColor(engine::Color color);

    static ScreenFadeState screenFadeState();
    static bool transitionActive();  // a fade is running
    static float fadeAlpha();
    static float defaultFadeInTime();
    static float defaultFadeOutTime();

    inline static engine::PerGame<engine::Event<>> FadeInStarted, FadeOutStarted;
    inline static engine::PerGame<engine::Event<>> FadeInFinished, FadeOutFinished;
    engine::Event<float> OnAlphaChanged;  // once a frame, with the new alpha

    engine::Ref<engine::Image> image;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    float curFadeInTime = 0, curFadeOutTime = 0;  // seconds that the latest fades take

protected:
    void WakeStep() override;
    void FrameStep() override;

private:
    void Begin(ScreenFadeState fade, float alphaBefore);
    void Cover(float alpha, ScreenFadeState state);
    void FadeStep();

    ScreenFadeState m_screenFadeState = ScreenFadeState::OverlayActive;
    bool m_transitionActive = false;
    float m_defaultFadeInTime = 1, m_defaultFadeOutTime = 1;
};

}  // namespace Plotwright
