#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

#include "engine/input/InputAction.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/SceneObject.h"
#include "engine/sound/SoundClip.h"
#include "ui/text/TypedText.h"

namespace engine {
class Label;
class SoundSource;
}  // namespace engine

namespace Plotwright {

class CutsceneContext;

// Types a text into a label, letter by letter, with blips. The label always holds the whole text,
// so nothing moves while it appears. TypedText.h tells what a text can ask for.
class TextTyper : public engine::Component {
    ENGINE_CLASS(TextTyper, engine::Component)

public:
    // What follows in the label is laid out but not seen.
    static constexpr std::string_view CUTOFF = "<color=#00000000>";

    engine::Ref<engine::Label> targetText;

    // --- Pace, in seconds of game time
    float defaultCharTypingDelay = 0.05f;  // after each character
    float newlineDelay = 0.2f;             // before a line break
    float defaultSpeedMultiplier = 1;
    struct CharDelay {
        ENGINE_RECORD(CharDelay)
        std::string character;
        float delay = 0.05f;
    };
    std::vector<CharDelay> customCharDelays;  // count also where a tag sets the pace

    // --- Blips. Each has a random pitch and volume within a range around the default.
    engine::Ref<engine::SoundSource> talkAudioSource;
    std::vector<engine::Ref<engine::SoundClip>> talkBlipSounds;  // one of them at random
    bool ignoreTalkBlipOnSpaces = true;
    float defaultTalkBlipInterval = 1;  // in characters
    float talkBlipDefaultPitch = 1, talkBlipDefaultPitchRange = 0.01f;
    float talkBlipDefaultVolume = 0.8f, talkBlipDefaultVolumeRange = 0;

    // --- The player
    engine::Ref<engine::InputAction> waitForInputAction;  // ends an <inputWait>
    engine::Ref<engine::InputAction> skipInputAction;     // shows the rest at once
    bool allowSkipInput = false;
    bool skipInputRequiresPressThisFrame = true;
    // Whichever comes first, or both: seconds since the first letter, and the share that is typed.
    float skipInputAllowedDelay = 0.25f, skipInputAllowedTypingProgressDelay = 0.2f;
    bool skipInputRequiresBothDelayTypes = false;

    // --- Typing
    // Makes a text ready, and gives what the label will hold in the end.
    const std::string& PrepareTextToType(std::string_view typeString);
    // Without a text it types the one that was prepared. One run at a time.
    engine::Routine TypeText(std::optional<std::string> typeString,
                             std::shared_ptr<CutsceneContext> context);
    void SetContents(const std::string& contents, bool contentsVisible);
    void ClearText();
    void Reset(bool clearText = true);  // after a run that was stopped
    void ClearTextTagStacks();

    bool isTyping() const { return m_isTyping; }
    bool inInputWaitTag() const { return m_inInputWaitTag; }  // it waits for the player
    engine::Event<bool> inputWaitChanged;
    virtual bool HasSkipInput() const;
    void PlayTalkBlipSound();

protected:
    void WakeStep() override { ClearText(); }

private:
    float Current(CustomTagType setting) const;
    bool IsSkipped();
    bool IsRunSkipped() const;  // with the whole cutscene
    float DelayAfter(char32_t character) const;
    bool TryPlayTalkBlipSound(char32_t character);
    void ShowUpTo(size_t end);
    void SetInInputWaitTag(bool isWaiting);
    engine::Routine ProcessCustomTags(const std::vector<TextTag>& tags);

    TypedText m_curText;
    struct Run {
        double start = 0;
        std::shared_ptr<CutsceneContext> context;
        float progress = 0;
        bool isSkipped = false;
    };
    Run m_run;
    bool m_isTyping = false, m_inInputWaitTag = false;
    float m_talkBlipIntervalCounter = 1;
    std::array<std::vector<float>, 11> m_stacks;  // what the open tags of each type have set
};

}  // namespace Plotwright
