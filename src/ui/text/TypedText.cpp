/*
 * Turns a raw text into what a label shows and the steps in which it is revealed. One pass goes
 * from left to right: custom tags are taken out and collected, label tags are copied, and what
 * remains is added character by character. Collected tags go with the next step, or to tagsAtEnd
 * if none follows, so they take effect at their place in the text.
 */
#include "ui/text/TypedText.h"

#include <algorithm>
#include <array>
#include <optional>

#include "core/utilities/FromText.h"
#include "engine/data/Text.h"
#include "engine/kernel/Game.h"
#include "engine/text/TagReader.h"

namespace Plotwright {
namespace {

using enum CustomTagType;
using engine::RuntimePlatform;

struct TagKind {
    CustomTagType type;
    std::string_view name;
    float parameter;  // for a tag without a number
};
// Names are matched exactly, case included. A tag whose name isn't listed is left to the label, or
// typed as plain characters.
constexpr std::array customTags{
    TagKind{Delay, "delay", 1},
    TagKind{SpeedChange, "speed", 1},
    TagKind{BlipIntervalChange, "blipInterval", 1},
    TagKind{TypeRateChange, "typeRate", 0.1f},
    TagKind{BasePitchChange, "pitch", 1},
    TagKind{PitchRangeChange, "pitchRange", 0.1f},
    TagKind{BaseVolumeChange, "volume", 1},
    TagKind{VolumeRangeChange, "volumeRange", 0},
    TagKind{PlatformSpecific, "platform", 0},
    TagKind{WaitForInput, "inputWait", 0},
};

bool HasEndTag(const TextTag& tag) { return tag.type != Delay && tag.type != WaitForInput; }

std::vector<RuntimePlatform> ReadPlatforms(std::string_view names) {
    std::vector<RuntimePlatform> platforms;
    for (std::string_view name : Split(names, ',')) {
        name = Trim(name);
        if (name == "Windows" || name == "windows") name = "WindowsPlayer";
        if (auto platform = engine::EnumFromName<RuntimePlatform>(name))
            platforms.push_back(*platform);
    }
    return platforms;
}

// Reads a text from left to right, once.
class Preparation {
public:
    explicit Preparation(std::string_view text) : m_text(text) {}

    TypedText Run() {
        while (m_at < m_text.size()) {
            if (m_text[m_at] == '\\') {
                // What follows the backslash is added without a look for tags. A backslash at the
                // very end has nothing to protect and is dropped.
                if (++m_at < m_text.size()) AddCharacter();
            } else if (!TakeCustomTag() && !TakeLabelTag()) {
                AddCharacter();
            }
        }
        m_result.tagsAtEnd = std::move(m_tags);
        return std::move(m_result);
    }

private:
    bool IsForThisPlatform() const {
        // Only the innermost open platform tag counts; its list isn't combined with those around
        // it.
        return m_platforms.empty() ||
               std::ranges::count(m_platforms.back(), engine::Game::Current().options.platform);
    }

    void AddCharacter() {
        // Read even if it is dropped below, since reading is what moves m_at on.
        const char32_t character = engine::ReadCharacter(m_text, m_at);
        if (!IsForThisPlatform()) return;
        engine::AppendCharacter(m_result.text, character);
        // The label must not take it for the beginning of a tag.
        if (character == U'<') engine::AppendCharacter(m_result.text, U'\u200B');
        // A character that joins the one before it appears in the same step, so that step's end
        // moves past it. If tags are waiting it gets a step of its own, as they must be done
        // before it.
        if (engine::JoinsPrevious(character) && !m_result.steps.empty() && m_tags.empty())
            m_result.steps.back().end = m_result.text.size();
        else
            AddStep(character);
    }

    void AddStep(char32_t character) {
        m_result.steps.push_back({character, m_result.text.size(), std::move(m_tags)});
        // A moved-from vector has no certain content, so it is emptied before it collects tags for
        // a later step.
        m_tags.clear();
    }

    bool TakeCustomTag() {
        const std::string_view rest = m_text.substr(m_at);
        // A second opening bracket before a closing one means that this one begins no tag. With
        // speed=2 in brackets, end is 8, the name is "speed", the parameter "2", and m_at moves on
        // by 9.
        const size_t end = rest.find_first_of("<>", 1);
        if (rest[0] != '<' || end == rest.npos || rest[end] == '<') return false;
        std::string_view name = rest.substr(1, end - 1), parameter;
        if (size_t equals = name.find('='); equals != name.npos) {
            parameter = name.substr(equals + 1);
            name = name.substr(0, equals);
        }
        const bool isEndTag = name.starts_with('/');
        if (isEndTag) name.remove_prefix(1);
        auto kind = std::ranges::find(customTags, name, &TagKind::name);
        if (kind == customTags.end()) return false;
        m_at += end + 1;
        // Platform tags act at once on what is read next, while the others wait for a step. Of
        // several numbers the first counts: 0.5,2 gives 0.5.
        if (kind->type == PlatformSpecific)
            ChangePlatform(isEndTag, parameter);
        else
            m_tags.push_back(
                {kind->type, isEndTag,
                 FloatFromText(Split(parameter, ',').front()).value_or(kind->parameter)});
        return true;
    }

    void ChangePlatform(bool isEndTag, std::string_view names) {
        if (isEndTag) {
            if (!m_platforms.empty()) m_platforms.pop_back();
        } else if (auto platforms = ReadPlatforms(names); !platforms.empty()) {
            m_platforms.push_back(std::move(platforms));
        }
    }

    // A wait right before such a tag is passed over, as texts were written for.
    bool TakeLabelTag() {
        const size_t length = engine::TagReader::TagLength(m_text.substr(m_at));
        if (length == 0) return false;
        // The other tags stay: a speed change before a color tag still reaches the next character.
        std::erase_if(m_tags, [](const TextTag& tag) { return !HasEndTag(tag); });
        const std::string_view tag = m_text.substr(m_at, length);
        m_at += length;
        const bool isSprite = tag.starts_with("<sprite ");
        if (isSprite && !IsForThisPlatform()) return true;
        m_result.text += tag;
        if (!isSprite) return true;
        // Without a tint it would be seen before its turn.
        if (tag.find(" tint=1") == tag.npos)
            m_result.text.insert(m_result.text.size() - 1, " tint=1");
        // Comes after the tint is put in, since the step records the text's length, which must
        // take in the whole sprite tag.
        AddStep(0);
        return true;
    }

    const std::string_view m_text;
    size_t m_at = 0;
    TypedText m_result;
    std::vector<TextTag> m_tags;  // for the next step
    std::vector<std::vector<RuntimePlatform>> m_platforms;
};

}  // namespace

TypedText TypedText::From(std::string_view text) { return Preparation(text).Run(); }

}  // namespace Plotwright
