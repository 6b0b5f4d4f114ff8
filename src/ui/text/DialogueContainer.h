#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Template.h"
#include "engine/text/TextStyle.h"

namespace engine {
class CanvasGroup;
class RectTransform;
class SizeFitter;
}  // namespace engine

namespace Plotwright {

class CutsceneContext;
class DialogueChoiceSubcontainer;
struct DialogueData;
class TextTyper;
class TextTyperArrow;

// A box on the screen that someone speaks in. It comes and goes with a transition and types what it
// is given. Start its routines on the box itself: whoever wants it next stops them all.
class DialogueContainer : public engine::Component {
    ENGINE_CLASS(DialogueContainer, engine::Component)

public:
    enum class State { Appearing, Visible, Disappearing, Hidden };
    MEMBER_ENUM_NAMES(State, Appearing, Visible, Disappearing, Hidden)
    State state = State::Hidden;
    bool inUse = false;  // its owner shows something in it

    engine::Ref<TextTyper> typer;
    engine::Ref<TextTyperArrow> textTyperArrow;  // may be missing
    engine::Ref<engine::RectTransform> containerRectTransform;
    engine::Ref<engine::SizeFitter> contentSizeFitter;
    engine::Ref<engine::CanvasGroup> canvasGroup;

    // --- Coming and going. They take real time.
    enum class TransitionType { Instant, Fade, VerticalStretch, VerticalStretchAndFade };
    MEMBER_ENUM_NAMES(TransitionType, Instant, Fade, VerticalStretch, VerticalStretchAndFade)
    struct TransitionSettings {
        ENGINE_RECORD(TransitionSettings)
        TransitionType fadeInTransitionType = TransitionType::Instant;
        float fadeInTransitionLength = 0;  // seconds
        TransitionType fadeOutTransitionType = TransitionType::Instant;
        float fadeOutTransitionLength = 0;
    };
    TransitionSettings transitionSettings;

    engine::Routine AppearIfHidden(bool useTransition, bool waitForTransitionComplete);
    engine::Routine Appear(bool useTransition, bool waitForTransitionComplete);
    engine::Routine DisappearIfVisible(bool useTransition, bool waitForTransitionComplete);
    // Nothing changes before the next frame, so that what comes next can still take the box over.
    engine::Routine Disappear(bool useTransition, bool waitForTransitionComplete, bool clearText);
    // The same a frame later: a called page takes one, and answers may come behind it.
    engine::Routine Leave();
    bool StayIfLeaving();  // takes it over with what it holds; false: it is gone, or in use

    // Puts it there, but on whole pixels.
    void PlaceAt(engine::Vector2 anchoredPosition);

    // --- Speaking
    // Lays the box out for a text, before it is seen.
    void SetInitialContents(const std::string& mainTyperInitialContents,
                            bool initialContentsVisible);
    // Types the text that the typer has prepared, or shows the one of the data at once, as the
    // player's settings say.
    engine::Routine TypeText(const DialogueData& dialogueData, bool showTextTyperArrow,
                             std::shared_ptr<CutsceneContext> context, bool forceInstant);

    // What stands in place of the alignments that a text asks for.
    enum class TopVerticalAlignmentSetting { UseSpecifiedSetting, AlwaysTop, AlwaysBaseline };
    MEMBER_ENUM_NAMES(TopVerticalAlignmentSetting, UseSpecifiedSetting, AlwaysTop, AlwaysBaseline)
    TopVerticalAlignmentSetting topVerticalAlignmentSetting{};
    enum class MiddleVerticalAlignmentSetting { UseSpecifiedSetting, AlwaysMiddle, AlwaysMidline };
    MEMBER_ENUM_NAMES(MiddleVerticalAlignmentSetting, UseSpecifiedSetting, AlwaysMiddle,
                      AlwaysMidline)
    MiddleVerticalAlignmentSetting middleVerticalAlignmentSetting{};
    enum class BottomVerticalAlignmentSetting { UseSpecifiedSetting, AlwaysBottom, AlwaysCapline };
    MEMBER_ENUM_NAMES(BottomVerticalAlignmentSetting, UseSpecifiedSetting, AlwaysBottom,
                      AlwaysCapline)
    BottomVerticalAlignmentSetting bottomVerticalAlignmentSetting{};
    void SetAlignment(engine::HorizontalAlignment horizontal, engine::VerticalAlignment vertical,
                      bool useOverrideSettings);

    // --- Choices, in a box that shows some
    engine::Ref<engine::Template> dialogueChoiceSubcontainerTemplate;  // of a row
    bool typeChoices = false;  // one row after the other, so many seconds apart
    float delayBetweenTypedChoices = 0.3f;
    int confirmedChoiceIndex = -1;
    std::vector<engine::Ref<DialogueChoiceSubcontainer>> choiceSubcontainers;
    void SelectChoiceInEventSystem(int choiceIndex);

protected:
    void WakeStep() override;

private:
    void SetState(State newState);
    void Settle(State newState);  // and shows or hides it at once
    engine::Routine Transition(bool transitionIn);
    engine::VerticalAlignment Overridden(engine::VerticalAlignment requested) const;
};

}  // namespace Plotwright
