#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/sound/SoundClip.h"
#include "engine/ui/RectTransform.h"
#include "services/audio/AudioPoolElement.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

// The end of the game: its name, and everybody who has to do with it, to music of their own. Who
// presses ACCEPT is asked whether to skip it, and does so by pressing it again.
class FinalCreditsController : public GameManagementBehaviour<FinalCreditsController> {
    ENGINE_CLASS(FinalCreditsController, engine::Component)

public:
    void StartFinalCredits();
    bool creditsFinished = false;
    static bool AreShown();

    // --- What it is made of; below its own canvas group
    engine::Ref<CanvasGroupFader> logoCanvasGroupFader, skipPanelFader;
    engine::Ref<engine::RectTransform> scrollingCreditsRectTransform;
    engine::Ref<engine::RectTransform> scrollingCreditsParentRectTransform;  // the window they pass

    // --- When; in seconds
    float beforeLogoMusicDelay = 0.1f, beforeLogoFadeInDelay = 2.6f, beforeLogoFadeOutDelay = 5;
    float beforeStartScrollDelay = 1, creditsScrollDuration = 120, endDelay = 2;
    float skipPanelStayDuration = 3, skipFadeOutTime = 2;

    // --- Music. The second piece begins when the first one is over.
    engine::Ref<engine::SoundClip> creditsMusic, creditsMusic2;
    float creditsMusic2Volume = 0.3f, creditsMusic2Pitch = 0.73f;

private:
    engine::Routine Run();
    engine::Routine Fade(float from, float to, float seconds);
    engine::Routine ShowLogo(bool isVisible);
    engine::Routine Scroll();
    bool WantsToSkip();
    void End();
    void Show(bool isVisible);

    void PlayMusic(engine::SoundClip* clip, float volume, float pitch, float delay, float fadeIn);
    bool MusicPlays() const;
    engine::Routine PlaySecondMusic();

    engine::Routine m_running;
    float m_skipPanelTimer = 0;
    bool allowMusicChange = false;
    AudioPoolElement* musicElement = nullptr;
    int m_musicNumber = 0;  // of the element, while it still plays for the credits
};

}  // namespace Plotwright
