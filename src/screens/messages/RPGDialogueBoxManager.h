#pragma once

#include <array>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"
#include "engine/math/Curve.h"
#include "screens/messages/RPGDialogueChoiceContainer.h"
#include "screens/messages/RPGDialogueContainer.h"
#include "screens/messages/RPGNameboxContainer.h"

namespace Plotwright {

// The message window: people speak in it, and the player chooses an answer. It shows one message at
// a time; whoever must not act meanwhile asks showingAnyUI.
class RPGDialogueBoxManager : public GameManagementBehaviour<RPGDialogueBoxManager> {
    ENGINE_CLASS(RPGDialogueBoxManager, engine::Component)

public:
    engine::Ref<RPGDialogueContainer> textContainer;
    engine::Ref<RPGNameboxContainer> nameboxContainer;  // may be missing
    engine::Ref<RPGDialogueChoiceContainer> choicesBoxContainer;
    engine::Ref<engine::SceneObject> tapArea;  // all of the window: a tap anywhere goes on reading

    // --- Speaking. Start the routines on the manager; messages of battles have no context.
    // With `leaveOpen` the message stays for the choices that follow.
    engine::Routine TypeText(RPGDialogueData dialogueData, bool leaveOpen,
                             std::shared_ptr<CutsceneContext> context, bool forceInstant);
    void HideText();
    // Its curChoiceIndex then says what the player chose.
    engine::Routine DisplayChoices(RPGDialogueChoiceData& choiceData,
                                   std::shared_ptr<CutsceneContext> context);
    // The run that spoke was stopped: takes away what it left.
    void OnRunStopped(const CutsceneContext& context);

    bool showingText() const { return m_showingText; }
    bool showingChoices() const { return m_showingChoices; }
    bool showingAnyUI() const { return m_showingText || m_showingChoices; }
    engine::Event<> DialogueUIStarted;

    // Whether the message's box appears anew, and doesn't go on from the last message's.
    bool UseAppearTransition(const RPGDialogueData& dialogueData) const;
    engine::Vector2 referenceResolution() const;  // of the room that the boxes stand in

    // --- Looks
    std::vector<DialogueContainer::TransitionSettings> transitionSettings;  // by background
    // By the player's choice among them.
    std::vector<int> dialogueTextSizeOptions{12, 14, 16, 18};
    std::vector<float> dialogueTextMinHeightOptions{34, 34, 34, 34};
    std::vector<float> dialogueTextLineSpacingOptions{90, 80, 70, 60};
    int curTextSize() const { return m_curTextSize; }

    // --- Pace, in seconds
    float autoEndTagDelay = 0.5f;  // for a message that goes on without the player
    float delayBeforeChoiceInputAllowed = 0.2f;
    // How long a message stays that goes on by itself: so much by the player's setting, and more
    // for each character beyond the first ones.
    struct AdditiveDelaySettings {
        ENGINE_RECORD(AdditiveDelaySettings)
        engine::Curve baseDelayCurve = engine::Curve::Line({0, 0}, {1, 10});
        float charCountAdditiveDelay = 0.01f;
        int minCharCountForAdditiveDelay = 20;
    };
    AdditiveDelaySettings skipDelaySettings, skipInstantDelaySettings;  // while Accept is held
    AdditiveDelaySettings autoplayDelaySettings, autoplayInstantDelaySettings;
    float instantTextMinDelay = 0.1f;
    float GetAutoplayDelay(int charCount) const;

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override { OnRPGUserSettingsDataUpdated(); }
    void FrameStep() override;

private:
    void OnRPGUserSettingsDataUpdated();
    void OnLocalizationRefresh();
    std::string PrepareText();
    void LayOut(const std::string& text);
    engine::Routine WaitForPlayer(int charCount, const CutsceneContext* context);
    engine::Routine WaitForTime(int charCount, CutsceneContext* context);
    int FirstChoice(const RPGDialogueChoiceData& choiceData) const;
    void EndChoices();

    int m_curTextSize = 12;
    bool m_showingText = false, m_showingChoices = false;
    RPGDialogueData m_curDialogueData;  // while it shows text
    std::weak_ptr<CutsceneContext> m_curContext;
};

}  // namespace Plotwright
