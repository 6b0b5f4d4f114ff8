/*
 * Drives a text box, its name box and a box of choices. TypeText prepares the text, lays out the
 * box, lets it appear and type, then waits for the player or for time and hides it; with leaveOpen
 * the hiding is left to a later step, such as the end of DisplayChoices. m_curDialogueData and
 * m_curContext carry the current message through these steps. m_showingText and m_showingChoices
 * tell the tap area, the localization refresh and OnRunStopped what is on screen.
 */
#include "screens/messages/RPGDialogueBoxManager.h"

#include "battlers/InBattle.h"
#include "core/debug/LocalizedStringIdGUIDisplay.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/text/RPGTextTag.h"
#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/menus/MenuSounds.h"
#include "services/input/InputWrapper.h"
#include "services/localization/LocalizationManager.h"
#include "ui/text/TextTyper.h"

namespace Plotwright {

using engine::NextFrame;
using engine::Time;

ENGINE_FIELDS(RPGDialogueBoxManager::AdditiveDelaySettings, baseDelayCurve, charCountAdditiveDelay,
              minCharCountForAdditiveDelay)
ENGINE_FIELDS(RPGDialogueBoxManager, textContainer, nameboxContainer, choicesBoxContainer, tapArea,
              autoEndTagDelay, transitionSettings, dialogueTextSizeOptions,
              dialogueTextMinHeightOptions, dialogueTextLineSpacingOptions,
              delayBeforeChoiceInputAllowed, skipDelaySettings, skipInstantDelaySettings,
              autoplayDelaySettings, autoplayInstantDelaySettings, instantTextMinDelay)

namespace {

RPGUserSettingsData& Settings() {
    return RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
}

void ShowTextId(const std::string& id) {
    if (DebugManager::HasInstance() && DebugManager::Instance()->localizedStringIdGUIDisplay)
        DebugManager::Instance()->localizedStringIdGUIDisplay->SetLocalizedStringId(id);
}

bool IsFastForward() {
    return DebugManager::HasInstance() && RPGDebugManager::Instance()->fastForwardOn;
}

bool IsPlayerWalking() {
    const PlayerController* player = PlayerController::Instance();
    return player && player->IsWalking();
}

}  // namespace

void RPGDialogueBoxManager::EnableStep() {
    auto* settings = RPGUserSettingsDataManager::Instance();
    settings->DataUpdated.Subscribe(this, &RPGDialogueBoxManager::OnRPGUserSettingsDataUpdated);
    // A failed load changes nothing here: the sizes set before stay in use.
    settings->DataLoaded.Subscribe(this, [this](bool success, int) {
        if (success) OnRPGUserSettingsDataUpdated();
    });
    LocalizationManager::Instance()->RefreshAction.Subscribe(
        this, &RPGDialogueBoxManager::OnLocalizationRefresh);
}

void RPGDialogueBoxManager::DisableStep() {
    // At the end of the game the managers may be gone before this one, so each is checked before
    // it is reached.
    if (UserSettingsDataManager::HasInstance()) {
        RPGUserSettingsDataManager::Instance()->DataUpdated.Unsubscribe(this);
        RPGUserSettingsDataManager::Instance()->DataLoaded.Unsubscribe(this);
    }
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

// The size of the object around the text box, against which both the text box and the name box are
// placed.
engine::Vector2 RPGDialogueBoxManager::referenceResolution() const {
    return engine::RectTransform::Of(*textContainer->Owner()->Parent()).Size();
}

// --- A message

engine::Routine RPGDialogueBoxManager::TypeText(RPGDialogueData dialogueData, bool leaveOpen,
                                                std::shared_ptr<CutsceneContext> context,
                                                bool forceInstant) {
    if (!textContainer) {
        engine::LogError("textContainer reference is null", this);
        co_return;
    }
    // The message that is already there keeps its data and context, as nothing has been changed
    // yet. The flag is set below and cleared in HideText.
    if (textContainer->inUse) {
        Command::TryAddRuntimeError(
            context.get(),
            "Tried to start typing text on a DialogueContainer that is already in use. This is not "
            "supported. DialogueContainer: " +
                textContainer->Name() + "; state: " + engine::EnumName(textContainer->state));
        co_return;
    }
    DialogueUIStarted.Raise();
    m_curDialogueData = std::move(dialogueData);
    m_curContext = context;
    // Set before the first wait, so that a second call made meanwhile is turned away and
    // OnRunStopped finds something to hide.
    m_showingText = textContainer->inUse = true;
    // Compares the message with the box as the last one left it, so it must come before LayOut
    // changes the box.
    const bool useTransition = UseAppearTransition(m_curDialogueData);
    // A box that stays as it is doesn't wait for the player's step, and neither does one in
    // battle.
    if (useTransition && !BattleSystem::InBattle())
        while (IsPlayerWalking()) co_await NextFrame();  // to the end of the step
    // This may switch endWithPlayerInput off, so it has to run before the choice between the two
    // waits below.
    const std::string text = PrepareText();
    ShowTextId(m_curDialogueData.dialogueString.p_stringID);
    LayOut(text);
    co_await textContainer->Appear(useTransition, true);
    co_await textContainer->TypeText(m_curDialogueData, !leaveOpen, context, forceInstant);
    // From here on the text stays until somebody calls HideText, as DisplayChoices does once there
    // is an answer.
    if (leaveOpen) co_return;
    const int charCount = engine::CountCharacters(text);
    if (m_curDialogueData.endWithPlayerInput)
        co_await WaitForPlayer(charCount, context.get());
    else
        co_await WaitForTime(charCount, context.get());
    HideText();
}

// While there is a choice, a tap beside the answers mustn't take one.
void RPGDialogueBoxManager::FrameStep() {
    if (tapArea) tapArea->SetActive(m_showingText && !m_showingChoices);
}

// Its final text, as the label will hold it.
std::string RPGDialogueBoxManager::PrepareText() {
    std::vector<RPGTextTag> actionTags;
    m_curDialogueData.RefreshFinalDialogueStringAndRPGTextTags(actionTags);
    for (const RPGTextTag& tag : actionTags) {
        // This tag turns a message that waits for the player into one that ends by itself after
        // autoEndTagDelay. The change is made in m_curDialogueData, where TypeText looks for it.
        if (tag.tagType == RPGTextTag::TagType::NoInputWait) {
            m_curDialogueData.endWithPlayerInput = false;
            m_curDialogueData.autoEndDelay = autoEndTagDelay;
        } else {
            engine::LogError("RPGTextTag.TagType." + std::string(engine::EnumName(tag.tagType)) +
                                 " not currently supported!",
                             this);
        }
    }
    return textContainer->typer->PrepareTextToType(m_curDialogueData.finalDialogueString);
}

// All of it before the first letter is seen, so that nothing moves from then on.
void RPGDialogueBoxManager::LayOut(const std::string& text) {
    const auto background = static_cast<size_t>(m_curDialogueData.background);
    textContainer->StopAllRoutines();  // the last message may be about to leave
    // A background without an entry gets the default settings: with 3 entries, 0 to 2 have their
    // own and 3 doesn't.
    textContainer->PrepareContainerStyle(m_curDialogueData.background,
                                         background < transitionSettings.size()
                                             ? transitionSettings[background]
                                             : DialogueContainer::TransitionSettings());
    textContainer->SetFaceGraphic(m_curDialogueData.faceGraphicKey,
                                  m_curDialogueData.faceGraphicIndex);
    // The contents go in before the box is placed, and the name box comes last because it is set
    // up with the finished text box.
    textContainer->SetInitialContents(text, false);
    textContainer->SetContainerPosition(m_curDialogueData, referenceResolution());
    if (nameboxContainer)
        nameboxContainer->InitializeWithDialogue(m_curDialogueData, referenceResolution(),
                                                 *textContainer);
}

bool RPGDialogueBoxManager::UseAppearTransition(const RPGDialogueData& dialogueData) const {
    // One difference is enough. A message that finds the box visible, with the same background and
    // position, is typed into it without a new appearance.
    return textContainer->state != DialogueContainer::State::Visible ||
           textContainer->curBackground() != dialogueData.background ||
           textContainer->curPosition() != dialogueData.position;
}

// Ends on a new press, on fast forward, when the run is skipping, or when the timer has run out
// while autoplay is on or the button has been held all along. Until one of these happens, the
// message stays.
engine::Routine RPGDialogueBoxManager::WaitForPlayer(int charCount,
                                                     const CutsceneContext* context) {
    // The loop asks with true for a new press, and with false whether the button is still down.
    auto isAccepted = [](bool now) {
        return InputWrapper::IsActionPressed(InputWrapperAction::ACCEPT, now);
    };
    // The press that brought a text shown at once shall neither take it away nor hurry it.
    co_await NextFrame();
    float timer = GetAutoplayDelay(charCount);
    bool isHeld = true;  // ever since the last letter
    while (!isAccepted(true) && !IsFastForward()) {
        co_await NextFrame();
        // Once let go, this stays false for the rest of the message, so holding the button again
        // doesn't count.
        isHeld = isHeld && isAccepted(false);
        if (timer > 0) timer -= Time::Delta();
        // With a delay of 1.5 seconds and no autoplay, a button held since the last letter closes
        // the message after 1.5 seconds. If it was let go in between, only a new press, fast
        // forward or skipping does.
        if (timer <= 0 && (isHeld || Settings().autoplayText)) co_return;
        if (context && context->isSkipping) co_return;
    }
    co_await NextFrame();  // nobody else shall take the press for his
}

// Waits out autoEndDelay without looking at the player's input, and reports its progress to the
// run.
engine::Routine RPGDialogueBoxManager::WaitForTime(int charCount, CutsceneContext* context) {
    float delay = m_curDialogueData.autoEndDelay;
    // Shown at once, it couldn't be read while it was typed.
    if (Settings().instantText)
        delay += static_cast<float>(charCount) * textContainer->typer->defaultCharTypingDelay;
    // With instant text, 40 characters at 0.05 seconds each have made the delay 2 seconds longer
    // by now.
    for (float waited = 0; waited < delay; co_await NextFrame()) {
        waited += Time::Delta();
        // The wait fills the last tenth of the command's progress: halfway through it is 0.9 + 0.5
        // / 10 = 0.95. A delay of 0 never gets here, so there is no division by zero.
        if (context) context->commandExecutionProgress = 0.9f + waited / delay / 10;
    }
}

float RPGDialogueBoxManager::GetAutoplayDelay(int charCount) const {
    const RPGUserSettingsData& user = Settings();
    // Without autoplay the delay matters only for a held button, so the skip settings apply then
    // too, not just while skip input is given.
    const bool isSkipping = !user.autoplayText || textContainer->typer->HasSkipInput();
    const AdditiveDelaySettings& settings =
        isSkipping ? (user.instantText ? skipInstantDelaySettings : skipDelaySettings)
                   : (user.instantText ? autoplayInstantDelaySettings : autoplayDelaySettings);
    // The player's autoplayTextDelay counts twice: as the place on the curve, and below as a
    // factor for long texts.
    float delay = settings.baseDelayCurve.At(user.autoplayTextDelay);
    const int more = std::max(charCount - settings.minCharCountForAdditiveDelay, 0);
    // With a minimum of 20, 50 characters, 0.02 seconds each and a player's delay of 1.5, this
    // adds 30 * 0.02 * 1.5 = 0.9 seconds. Texts up to the minimum add nothing.
    delay += settings.charCountAdditiveDelay * static_cast<float>(more) * user.autoplayTextDelay;
    return user.instantText ? std::max(delay, instantTextMinDelay) : delay;
}

void RPGDialogueBoxManager::HideText() {
    // It may be called when nothing is shown, as DisplayChoices and OnRunStopped do without asking
    // first.
    if (!textContainer || !textContainer->inUse) return;
    if (nameboxContainer) nameboxContainer->Hide();
    // On the box itself, so that the next message can stop it.
    textContainer->StartRoutine(textContainer->Leave());
    // Cleared while the box is still on its way out, so the next message can start without waiting
    // for it.
    m_showingText = textContainer->inUse = false;
    ShowTextId("");
}

void RPGDialogueBoxManager::OnRunStopped(const CutsceneContext& context) {
    // Only the run that the current dialogue belongs to may clear it. If that run is already gone,
    // lock gives null, which matches no context.
    if (m_curContext.lock().get() != &context) return;
    StopAllRoutines();
    HideText();
    // HideText takes care of the text only, so open choices have to be ended on their own.
    if (m_showingChoices) EndChoices();
}

// --- Choices

engine::Routine RPGDialogueBoxManager::DisplayChoices(RPGDialogueChoiceData& choiceData,
                                                      std::shared_ptr<CutsceneContext> context) {
    // It stays -1 if the choices can't be shown or the run stops before an answer, so the caller
    // can tell that nothing was chosen.
    choiceData.curChoiceIndex = -1;
    if (!choicesBoxContainer)
        Command::TryAddRuntimeWarning(
            context.get(), "Can't Display Choices; The choicesBoxContainer has not been assigned");
    // The order matters: PrepareChoices is reached only with a box and at least one choice. On
    // failure, a text left open for these choices is hidden as well.
    if (!choicesBoxContainer || choiceData.choices.empty() ||
        !choicesBoxContainer->PrepareChoices(choiceData)) {
        HideText();
        co_return;
    }
    RPGDialogueChoiceContainer& box = *choicesBoxContainer;
    DialogueUIStarted.Raise();
    // What was said just before is still there, if the run has taken no time since.
    if (textContainer->StayIfLeaving()) {
        // HideText cleared this when the text began to leave. It counts as shown again, so a
        // localization refresh reaches it.
        m_showingText = true;
        if (nameboxContainer) nameboxContainer->StayIfLeaving();
    }
    m_curContext = context;
    m_showingChoices = true;
    // Started on the box itself, so that EndChoices can stop an appearance that is still under
    // way.
    box.StartRoutine(box.AppearWithChoices(choiceData, *textContainer, context));
    // The sound of submitting stays locked while the box appears and for the delay after it, when
    // no answer is taken yet.
    box.LockDialogueChoiceSubmitAudio(true);
    box.SelectChoiceInEventSystem(FirstChoice(choiceData));
    while (box.state != DialogueContainer::State::Visible) co_await NextFrame();
    co_await engine::WaitSeconds(delayBeforeChoiceInputAllowed);
    box.LockDialogueChoiceSubmitAudio(false);

    // Resetting the index only here drops whatever was confirmed while the box appeared or during
    // the delay.
    for (box.confirmedChoiceIndex = -1; box.confirmedChoiceIndex < 0; co_await NextFrame()) {
        if (choiceData.canceable && InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) {
            // Going back takes the last choice: index 2 of 3. There is at least one, so this can't
            // be negative and the loop ends after one more frame.
            box.confirmedChoiceIndex = static_cast<int>(choiceData.choices.size()) - 1;
            PlayMenuSound(SoundEffectKey::Cancel);
            continue;
        }
        // With nothing selected, the player would have no answer to confirm. The first one is then
        // taken, not firstSelectedChoice.
        if (engine::EventSystem::Current()->Selected()) continue;
        engine::LogWarning(
            "In dialogue choices with no active selectable. Reselecting the first "
            "choice",
            this);
        box.SelectChoiceInEventSystem(0);
    }
    choiceData.curChoiceIndex = box.confirmedChoiceIndex;
    HideText();
    EndChoices();
}

// With 3 choices, 0 to 2 are accepted; -1 or 3 is logged and becomes 0.
int RPGDialogueBoxManager::FirstChoice(const RPGDialogueChoiceData& choiceData) const {
    const int first = choiceData.firstSelectedChoice;
    const int count = static_cast<int>(choiceData.choices.size());
    if (first >= 0 && first < count) return first;
    engine::LogWarning("RPGDialogueBoxManager.DisplayChoices: choiceData.firstSelectedChoice (" +
                           std::to_string(first) + ") >= choiceData.choices.Count (" +
                           std::to_string(count) + "). Defaulting to choice data 0",
                       this);
    return 0;
}

// Used both after an answer and when the run is stopped. The box's routines must be stopped before
// Disappear is started, or it would be stopped along with them.
void RPGDialogueBoxManager::EndChoices() {
    RPGDialogueChoiceContainer& box = *choicesBoxContainer;
    engine::EventSystem::Current()->Select(nullptr);
    box.StopAllRoutines();
    box.StartRoutine(box.Disappear(false, false, true));
    m_showingChoices = false;
}

// --- The player's settings

void RPGDialogueBoxManager::OnRPGUserSettingsDataUpdated() {
    // This fallback is only remembered: on the two early returns below, the label keeps the size
    // it had.
    m_curTextSize = 12;
    if (dialogueTextSizeOptions.empty())
        return engine::LogError(
            "RPGDialogueBoxManager: No dialogueTextSize options defined! Using default font size",
            this);
    const int option = Settings().dialogueTextSize;
    const int count = static_cast<int>(dialogueTextSizeOptions.size());
    if (option < 0 || option >= count)
        return engine::LogWarning(
            "RPGDialogueBoxManager: rpgUserSettingsData.dialogueTextSize is " +
                std::to_string(option) + ", which exceeds the length of dialogueTextSizeOptions: " +
                std::to_string(count) + ". Using default font size",
            this);
    // One index serves three lists, so sizes, minimum heights and line spacings have to be kept in
    // the same order and length.
    const auto index = static_cast<size_t>(option);
    m_curTextSize = dialogueTextSizeOptions[index];
    engine::Label& label = *textContainer->typer->targetText;
    label.size = static_cast<float>(m_curTextSize);
    // The text size is already applied by now. If one of the other lists is too short, spacing and
    // minimum height both stay as they were.
    if (index >= dialogueTextMinHeightOptions.size() ||
        index >= dialogueTextLineSpacingOptions.size())
        return engine::LogWarning("RPGDialogueBoxManager: dialogueTextMinHeightOptions.Length (" +
                                      std::to_string(dialogueTextMinHeightOptions.size()) +
                                      ") and dialogueTextLineSpacingOptions.Length (" +
                                      std::to_string(dialogueTextLineSpacingOptions.size()) +
                                      ") should match dialogueTextSizeOptions.Length (" +
                                      std::to_string(count) + ")",
                                  this);
    label.lineSpacing = dialogueTextLineSpacingOptions[index];
    textContainer->typerLayoutElement->minHeight = dialogueTextMinHeightOptions[index];
}

void RPGDialogueBoxManager::OnLocalizationRefresh() {
    // A finished text is prepared again from the stored m_curDialogueData and replaced whole. One
    // that is still being typed is left alone.
    if (m_showingText && !textContainer->typer->isTyping())
        textContainer->typer->SetContents(PrepareText(), true);
}

}  // namespace Plotwright
