/*
 * Types a text into a label step by step, with delays, talk blips and custom tags.
 * PrepareTextToType splits the text into m_curText, and TypeText walks its steps: for each it
 * handles the tags, shows the text that far, tries a blip and waits. Tags that change a value push
 * it on the stack of their kind and end tags pop it; code that needs the value asks Current. m_run
 * holds the start, progress and skip state of the run, which the waits look at through IsSkipped
 * or IsRunSkipped.
 */
#include "ui/text/TextTyper.h"

#include <algorithm>

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Time.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Label.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

using engine::NextFrame;
using engine::Time;

ENGINE_FIELDS(TextTyper::CharDelay, character, delay)
ENGINE_FIELDS(TextTyper, targetText, defaultCharTypingDelay, newlineDelay, defaultSpeedMultiplier,
              customCharDelays, talkAudioSource, talkBlipSounds, ignoreTalkBlipOnSpaces,
              defaultTalkBlipInterval, talkBlipDefaultPitch, talkBlipDefaultPitchRange,
              talkBlipDefaultVolume, talkBlipDefaultVolumeRange, waitForInputAction,
              skipInputAction, allowSkipInput, skipInputRequiresPressThisFrame,
              skipInputAllowedDelay, skipInputAllowedTypingProgressDelay,
              skipInputRequiresBothDelayTypes)

namespace {

// An action that is missing, or that InputWrapper has no wrapper for, counts as not pressed.
bool IsPressed(const engine::InputAction* action, bool pressedThisFrame) {
    if (!action) return false;
    const InputWrapperAction wrapped = InputWrapper::WrapperActionThatWrapsAction(action);
    return wrapped != InputWrapperAction::INVALID &&
           InputWrapper::IsActionPressed(wrapped, pressedThisFrame);
}

bool IsSilent(char32_t character) {
    return engine::IsWhiteSpace(character) || engine::IsControl(character) ||
           engine::IsSeparator(character);
}

// The range is the full width, half to each side: 1 with a range of 0.4 gives 0.8 to 1.2.
float Around(float middle, float range) {
    return engine::RandomForLooks::Range(middle - range / 2, middle + range / 2);
}

}  // namespace

// The result refers to m_curText, so it holds only until the next text is prepared.
const std::string& TextTyper::PrepareTextToType(std::string_view typeString) {
    ClearText();
    m_curText = TypedText::From(typeString);
    return m_curText.text;
}

engine::Routine TextTyper::TypeText(std::optional<std::string> typeString,
                                    std::shared_ptr<CutsceneContext> context) {
    if (!targetText) {
        Command::TryAddRuntimeWarning(
            context.get(), Name() + " cannot type text. It does not have a text label assigned");
        co_return;
    }
    // Reset leaves m_curText alone, which is what lets a call without a string type the text
    // prepared before. The label is cleared only when a new string came along.
    Reset(typeString.has_value());
    m_isTyping = true;
    if (typeString) PrepareTextToType(*typeString);

    // This refers into m_curText, so no other text may be prepared until the loop is through.
    const std::vector<TypedText::Step>& steps = m_curText.steps;
    m_run = {Time::Now(), context};
    float waitOwed = 0;  // short delays add up: several letters may appear in one frame
    bool hasBlipped = false;
    for (size_t i = 0; i < steps.size(); ++i) {
        m_run.progress = static_cast<float>(i) / static_cast<float>(steps.size());
        // A skip jumps to the last step. The tags in between are passed over, while those of the
        // last step and of the end are still handled.
        if (IsSkipped()) i = steps.size() - 1;
        co_await ProcessCustomTags(steps[i].tags);
        ShowUpTo(steps[i].end);
        // After a blip there is no other until the delay loop below has waited a frame; letters
        // shown meanwhile do not count towards the blip interval either.
        if (!hasBlipped) hasBlipped = TryPlayTalkBlipSound(steps[i].character);
        if (context)
            context->commandExecutionProgress =
                0.9f * static_cast<float>(i + 1) / static_cast<float>(steps.size());

        if (i + 1 == steps.size()) break;
        while (Current(CustomTagType::SpeedChange) == 0 && !IsSkipped()) co_await NextFrame();
        waitOwed += DelayAfter(steps[i].character);
        if (steps[i + 1].character == U'\n') waitOwed += std::max(newlineDelay, 0.0f);
        // With 0.01 owed per letter and frames of 0.016, the first letter waits for nothing, the
        // second brings 0.02 and waits one frame, and 0.004 is carried on.
        while (!IsSkipped() && waitOwed > 0 && waitOwed >= Time::Delta()) {
            waitOwed -= Time::Delta();
            co_await NextFrame();
            hasBlipped = false;
        }
    }
    co_await ProcessCustomTags(m_curText.tagsAtEnd);
    co_await NextFrame();
    m_run = {};
    m_isTyping = false;
}

bool TextTyper::IsRunSkipped() const { return m_run.context && m_run.context->isSkipping; }

// Once the player has asked for it, it stays so.
bool TextTyper::IsSkipped() {
    // A skipped cutscene counts even where allowSkipInput is off.
    if (m_run.isSkipped || IsRunSkipped()) return true;
    if (!allowSkipInput) return false;
    const bool isLate = Time::Now() >= m_run.start + skipInputAllowedDelay;
    const bool isFar = m_run.progress >= skipInputAllowedTypingProgressDelay;
    // With a time delay of 0.5 and a progress delay of 0.3, a press after 1 second at progress 0.1
    // counts, unless both are required.
    const bool isAllowed = skipInputRequiresBothDelayTypes ? isLate && isFar : isLate || isFar;
    return m_run.isSkipped = isAllowed && HasSkipInput();
}

bool TextTyper::HasSkipInput() const {
    return IsPressed(skipInputAction, skipInputRequiresPressThisFrame);
}

// A custom delay replaces the one from a tag or the default, and the last match in the list wins.
// Speed divides it: 0.05 at speed 2 is 0.025. TypeText holds at speed 0, but a skip ends that hold
// and comes here, so zero must not become a divisor.
float TextTyper::DelayAfter(char32_t character) const {
    float delay = Current(CustomTagType::TypeRateChange);
    for (const CharDelay& custom : customCharDelays) {
        size_t begin = 0;
        if (!custom.character.empty() &&
            engine::ReadCharacter(custom.character, begin) == character)
            delay = custom.delay;
    }
    const float speed = Current(CustomTagType::SpeedChange);
    return speed > 0 ? delay / speed : 0;
}

// --- The label

void TextTyper::ShowUpTo(size_t end) {
    // The label holds the whole text from the first step on, and only the cutoff moves: "Hello"
    // with an end of 2 becomes "He", CUTOFF, "llo".
    std::string& shown = targetText->text;
    shown.assign(m_curText.text, 0, end).append(CUTOFF).append(m_curText.text, end);
}

void TextTyper::SetContents(const std::string& contents, bool contentsVisible) {
    if (!targetText)
        return engine::LogError(
            "TextTyper: the contents cannot be set because no text label is assigned", this);
    targetText->text = contentsVisible ? contents : std::string(CUTOFF) + contents;
    targetText->Rebuild();
}

void TextTyper::ClearText() {
    if (targetText) targetText->text.clear();
}

void TextTyper::Reset(bool clearText) {
    m_isTyping = m_inInputWaitTag = false;
    ClearTextTagStacks();
    // Starting at 1 makes the first letter that counts blip at once.
    m_talkBlipIntervalCounter = 1;
    if (clearText) ClearText();
}

// --- Tags

void TextTyper::ClearTextTagStacks() {
    for (std::vector<float>& stack : m_stacks) stack.clear();
}

// The innermost open tag wins: speed 2 inside speed 0.5 gives 2, and 0.5 again after its end tag.
// With no tag open the default applies.
float TextTyper::Current(CustomTagType setting) const {
    const std::vector<float>& stack = m_stacks[static_cast<size_t>(setting)];
    if (!stack.empty()) return stack.back();
    switch (setting) {
        case CustomTagType::SpeedChange:
            return defaultSpeedMultiplier;
        case CustomTagType::TypeRateChange:
            return defaultCharTypingDelay;
        case CustomTagType::BlipIntervalChange:
            return defaultTalkBlipInterval;
        case CustomTagType::BasePitchChange:
            return talkBlipDefaultPitch;
        case CustomTagType::PitchRangeChange:
            return talkBlipDefaultPitchRange;
        case CustomTagType::BaseVolumeChange:
            return talkBlipDefaultVolume;
        case CustomTagType::VolumeRangeChange:
            return talkBlipDefaultVolumeRange;
        default:
            return 0;
    }
}

engine::Routine TextTyper::ProcessCustomTags(const std::vector<TextTag>& tags) {
    for (const TextTag& tag : tags) {
        std::vector<float>& stack = m_stacks[static_cast<size_t>(tag.type)];
        if (tag.type == CustomTagType::Delay) {
            const double end = Time::Now() + tag.floatParam1;
            while (Time::Now() < end && !IsSkipped()) co_await NextFrame();
        } else if (tag.type == CustomTagType::WaitForInput) {
            // IsPressed is false without an action, so the wait below would last until the
            // cutscene is skipped.
            if (!waitForInputAction) {
                engine::LogError(
                    "TextTyper.ProcessCustomChar: WaitForInput tag found, but the "
                    "waitForInputAction has not been assigned or is null. Skipping this "
                    "WaitForInput tag",
                    this);
                continue;
            }
            // Only a skipped cutscene ends this wait early; the player's skipping of the typing
            // does not.
            SetInInputWaitTag(true);
            while (!IsPressed(waitForInputAction, true) && !IsRunSkipped()) co_await NextFrame();
            SetInInputWaitTag(false);
            co_await NextFrame();  // the same press shall not skip the rest
        } else if (!tag.isEndTag) {
            stack.push_back(tag.floatParam1);
        } else if (!stack.empty()) {
            stack.pop_back();
        }
    }
}

void TextTyper::SetInInputWaitTag(bool isWaiting) {
    m_inInputWaitTag = isWaiting;
    inputWaitChanged.Raise(isWaiting);
}

// --- Blips

bool TextTyper::TryPlayTalkBlipSound(char32_t character) {
    if (!talkAudioSource || talkBlipSounds.empty()) return false;
    if (character != 0 && ignoreTalkBlipOnSpaces && IsSilent(character)) return false;
    // Silent characters have returned by now and do not count. With an interval of 3 and a count
    // that starts at 1, the first counted letter blips, then the fourth and the seventh. An
    // interval below 1 is taken as 1.
    if (--m_talkBlipIntervalCounter > 0) return false;
    m_talkBlipIntervalCounter += std::max(Current(CustomTagType::BlipIntervalChange), 1.0f);
    PlayTalkBlipSound();
    return true;
}

void TextTyper::PlayTalkBlipSound() {
    if (!talkAudioSource || talkBlipSounds.empty()) return;
    const int count = static_cast<int>(talkBlipSounds.size());
    engine::SoundClip* sound =
        talkBlipSounds[static_cast<size_t>(engine::RandomForLooks::Range(0, count))];
    talkAudioSource->pitch = std::clamp(
        Around(Current(CustomTagType::BasePitchChange), Current(CustomTagType::PitchRangeChange)),
        -3.0f, 3.0f);
    // The limits apply after the random spread: a volume of 0.9 with a range of 0.4 gives 0.7 to
    // 1.1, and what is above 1 becomes 1.
    talkAudioSource->volume = std::clamp(
        Around(Current(CustomTagType::BaseVolumeChange), Current(CustomTagType::VolumeRangeChange)),
        0.0f, 1.0f);
    if (sound) talkAudioSource->PlayOneShot(sound);
}

}  // namespace Plotwright
