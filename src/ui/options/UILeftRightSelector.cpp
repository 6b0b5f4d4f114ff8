/*
 * Runs a row that steps a value left or right: a text option, the one usable control of a list, or
 * a number in a range. Clicks beside the arrows, keys and clicks on the row lead to OnToggleLeft,
 * OnToggleRight or ToggleBetweenEndIndexes. From there the two list modes go through SetIndex and
 * numbers through SetCurValueInRange. Both paths meet in ShowValue, which updates the fill image
 * and the arrows and raises OnValueChanged if asked to. The backup fields remember where a jump
 * away from the first value leads.
 */
#include "ui/options/UILeftRightSelector.h"

#include <algorithm>
#include <cmath>

#include "core/utilities/Text.h"
#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "services/input/InputWrapper.h"
#include "ui/navigation/FocusAvoidantButton.h"

namespace Plotwright {
namespace {

constexpr float HOLD_DELAY = 0.3f, HOLD_INTERVAL = 0.07f;  // seconds

// An empty text counts as blank too, since the search finds nothing in it.
bool IsBlank(const std::string& text) {
    return text.find_first_not_of(" \t\n\r") == std::string::npos;
}

void Submit(engine::Button* button) {
    if (button) engine::Send(button->Owner(), &engine::SubmitHandler::OnSubmit);
}

}  // namespace

ENGINE_FIELDS(UILeftRightSelector::HoldSpeedUp, holdTime, incrementAmount)
ENGINE_FIELDS(UILeftRightSelector, linkedSelectable, leftButton, rightButton, displayText,
              imageToFill, optionsMode, options, skipEmptyOptionStrings, curOption,
              minOptionsRangeValue, maxOptionsRangeValue, optionsRangeIncrement,
              curOptionRangeValue, preAppendString, postAppendString, holdSpeedUpSettings,
              toggleOptions, curToggleOption, m_interactable, canLoop, allowHoldInput,
              highlightDisplayTextOnSelected, displayTextHighlightColor,
              autoSetupButtonClickBehavior, buttonClickBehavior)

// --- Beginning

void UILeftRightSelector::WakeStep() {
    // Shows the starting option without a change event. Numbers wait for the first frame, when
    // OnInteractableChanged refreshes the display.
    if (!IsNumber() && Count() > 0) SetIndex(Index(), false);
}

void UILeftRightSelector::FirstFrameStep() {
    // Has to be read before OnInteractableChanged below gives the text another colour.
    if (displayText) displayTextNormalColor = displayText->color;
    if (!linkedSelectable) linkedSelectable = Owner()->GetComponent<engine::Selectable>();
    // Any other kind of selectable can still be the row, but then a click on it does nothing here.
    if (auto* row = dynamic_cast<engine::Button*>(linkedSelectable.Get()))
        row->onClick.Subscribe(this, [this] {
            if (autoSetupButtonClickBehavior) OnLinkedButtonClick();
        });
    ListenToArrows();
    // Until a value has been remembered, a jump from the first one leads to the last. An empty
    // list gives -1.
    backupOption = static_cast<int>(options.size()) - 1;
    backupOptionRangeValue = maxOptionsRangeValue;
    backupToggleOption = static_cast<int>(toggleOptions.size()) - 1;
    OnInteractableChanged();
}

// A click beside an arrow counts, and leaves the row selected.
void UILeftRightSelector::ListenToArrows() {
    for (engine::Button* arrow : {leftButton.Get(), rightButton.Get()}) {
        auto* around =
            arrow ? arrow->Owner()->GetComponentInParents<FocusAvoidantButton>() : nullptr;
        if (around)
            around->onClick.Subscribe(this, [this, arrow] { Press(arrow, arrow == leftButton); });
    }
}

void UILeftRightSelector::SetInteractable(bool interactable) {
    m_interactable = interactable;
    OnInteractableChanged();
}

// Also runs at the end of FirstFrameStep, so that the controls and the text take on the starting
// state.
void UILeftRightSelector::OnInteractableChanged() {
    for (engine::Selectable* control :
         {linkedSelectable.Get(), static_cast<engine::Selectable*>(leftButton.Get()),
          static_cast<engine::Selectable*>(rightButton.Get())})
        if (control) control->SetInteractable(m_interactable);
    if (displayText && linkedSelectable)
        displayText->color =
            m_interactable ? linkedSelectable->colors.normal : linkedSelectable->colors.disabled;
    // The loop above has set both arrows alike, so the display is refreshed to switch off the one
    // at an end again.
    if (m_interactable) RefreshDisplay();
}

// --- Input

bool UILeftRightSelector::IsLinkedSelected() const {
    return linkedSelectable && linkedSelectable->IsSelected();
}

void UILeftRightSelector::FrameStep() {
    // Leaves before the colour is set below, so the disabled colour stays on the text.
    if (!m_interactable) return;
    if (IsLinkedSelected())
        TakeInput();
    else
        m_isPressedHere = false;
    if (!displayText) return;
    const bool isLit = highlightDisplayTextOnSelected && IsLinkedSelected();
    displayText->color = isLit ? displayTextHighlightColor : displayTextNormalColor;
}

// A new press steps at once, and holding repeats it. Left is looked at first, so with both
// directions held only the left one repeats.
void UILeftRightSelector::TakeInput() {
    bool isHeld = false;
    for (bool toTheLeft : {true, false}) {
        const auto direction = toTheLeft ? InputWrapperAction::LEFT : InputWrapperAction::RIGHT;
        engine::Button* arrow = toTheLeft ? leftButton : rightButton;
        if (InputWrapper::IsActionPressed(direction, true)) {
            m_isPressedHere = true;
            Press(arrow, toTheLeft);
        }
        // A key that was already down when the row got selected doesn't repeat; it has to be
        // pressed anew while the row is selected.
        if (!allowHoldInput || !m_isPressedHere || isHeld ||
            !InputWrapper::IsActionPressed(direction, false))
            continue;
        isHeld = true;
        // Changing direction without letting go makes the new side wait the full delay again,
        // while totalHoldTime runs on and keeps the larger steps.
        float& holdTime = toTheLeft ? leftHoldTime : rightHoldTime;
        (toTheLeft ? rightHoldTime : leftHoldTime) = 0;
        holdTime += engine::Time::UnscaledDelta();
        totalHoldTime += engine::Time::UnscaledDelta();
        if (holdTime <= HOLD_DELAY) continue;
        Press(arrow, toTheLeft);
        // The first repeat comes once holdTime passes 0.3. It then falls back to 0.23, so the next
        // one comes about 0.07 seconds later, and at most one comes per frame.
        holdTime = HOLD_DELAY - HOLD_INTERVAL;
    }
    if (!isHeld) leftHoldTime = rightHoldTime = totalHoldTime = 0;
}

void UILeftRightSelector::Press(engine::Button* arrow, bool toTheLeft) {
    // The arrow gets its submit even where the value can't move any further; without an arrow the
    // value still steps.
    Submit(arrow);
    if (toTheLeft)
        OnToggleLeft();
    else
        OnToggleRight(false);
}

void UILeftRightSelector::OnLinkedButtonClick() {
    // Passes true so that a click on the row goes from the last value to the first even when
    // canLoop is off.
    if (buttonClickBehavior == ButtonClickBehavior::MoveNext) OnToggleRight(true);
    if (buttonClickBehavior == ButtonClickBehavior::ToggleEndIndexes) ToggleBetweenEndIndexes();
}

void UILeftRightSelector::OnLinkedButtonClicked() {
    if (m_interactable) Submit(rightButton);
}

// --- Steps

void UILeftRightSelector::OnToggleLeft() {
    if (!m_interactable) return;
    if (IsNumber()) {
        const float step = GetHoldRangeIncrement();
        if (curOptionRangeValue - 2 * step <= 0) backupOptionRangeValue = maxOptionsRangeValue;
        return StepNumber(-step, canLoop);
    }
    // This step arrives at the first option, so the next jump from there goes to the last one and
    // not to an option remembered earlier.
    if (Index() == 1) BackupIndex() = Count() - 1;
    if (Index() > 0)
        SetIndex(Index() - 1, true);
    else if (canLoop)
        SetIndex(Count() - 1, true);
}

void UILeftRightSelector::OnToggleRight(bool forceLoop) {
    if (!m_interactable) return;
    const bool loops = canLoop || forceLoop;
    if (IsNumber()) return StepNumber(GetHoldRangeIncrement(), loops);
    if (Index() < Count() - 1)
        SetIndex(Index() + 1, true);
    else if (loops)
        SetIndex(0, true);
}

// A sum of steps that comes close to a bound is the bound, or ten steps of 0.1 would miss 1.
void UILeftRightSelector::StepNumber(float way, bool loops) {
    // A step of 0.1 gives a tolerance of 0.001, so 0.9999 becomes 1. A real overshoot wraps or
    // stops: from 95 with step 10 and high 100, 105 becomes low when looping and 100 otherwise.
    const float low = minOptionsRangeValue, high = maxOptionsRangeValue;
    const float tolerance = std::abs(way) * 0.01f;
    float value = curOptionRangeValue + way;
    if (value < low - tolerance)
        value = loops ? high : low;
    else if (value > high + tolerance)
        value = loops ? low : high;
    else if (std::abs(value - low) <= tolerance)
        value = low;
    else if (std::abs(value - high) <= tolerance)
        value = high;
    // Stored before the call, because the fill image and the arrows are worked out from the field.
    // A step that stays at a bound changes nothing and raises no event.
    const bool isChanged = std::exchange(curOptionRangeValue, value) != value;
    SetCurValueInRange(value, isChanged);
}

// Picks the setting with the longest holdTime already reached, whatever their order in the list.
// With 5 from 1 second and 10 from 3 seconds, holding for 2 seconds gives 5; below 1 second the
// normal increment applies.
float UILeftRightSelector::GetHoldRangeIncrement() const {
    const HoldSpeedUp* fastest = nullptr;
    for (const HoldSpeedUp& setting : holdSpeedUpSettings)
        if (setting.holdTime <= totalHoldTime && (!fastest || setting.holdTime > fastest->holdTime))
            fastest = &setting;
    return allowHoldInput && fastest ? fastest->incrementAmount : optionsRangeIncrement;
}

// Jumps to the first value and back. From option 3 it remembers 3 and shows 0, and the next call
// returns to 3; numbers do the same with their minimum.
void UILeftRightSelector::ToggleBetweenEndIndexes() {
    if (IsNumber()) {
        const bool goesToFirst = curOptionRangeValue > minOptionsRangeValue;
        if (goesToFirst) backupOptionRangeValue = curOptionRangeValue;
        curOptionRangeValue = goesToFirst ? minOptionsRangeValue : backupOptionRangeValue;
        return SetCurValueInRange(curOptionRangeValue, true);
    }
    // A single option has no other end to go to.
    if (Count() == 1) return;
    if (Index() <= 0) return SetIndex(BackupIndex(), true);
    BackupIndex() = Index();
    SetIndex(0, true);
}

// --- Values

int UILeftRightSelector::Count() const {
    return static_cast<int>(optionsMode == OptionsMode::ToggleSelectables ? toggleOptions.size()
                                                                          : options.size());
}
int UILeftRightSelector::Index() const {
    return optionsMode == OptionsMode::ToggleSelectables ? curToggleOption : curOption;
}
int& UILeftRightSelector::BackupIndex() {
    return optionsMode == OptionsMode::ToggleSelectables ? backupToggleOption : backupOption;
}
// Both list modes share the stepping code; this picks the setter that belongs to the current mode.
void UILeftRightSelector::SetIndex(int index, bool triggerChangeEvent) {
    if (optionsMode == OptionsMode::ToggleSelectables)
        SetCurToggleValue(index, triggerChangeEvent);
    else
        SetCurOption(index, triggerChangeEvent);
}

void UILeftRightSelector::SetCurOption(int newOption, bool triggerChangeEvent) {
    const int count = static_cast<int>(options.size());
    // An empty list is passed over silently here, while SetCurToggleValue logs an error for it.
    if (count == 0) return;
    if (newOption < 0 || newOption >= count)
        return engine::LogError(
            "Invalid option index. Cannot be < 0 or > than the length of options. newOption: " +
                std::to_string(newOption) + "; options.Length: " + std::to_string(count),
            this);
    curOption = NextNotEmpty(newOption);
    if (displayText) displayText->text = options[static_cast<size_t>(curOption)];
    // Goes by curOption and not newOption, since a blank option may have been skipped.
    ShowValue(curOption == 0, curOption == count - 1, triggerChangeEvent);
}

// The option itself, or the first one with a text behind it; behind the last one begins the first.
int UILeftRightSelector::NextNotEmpty(int option) const {
    const int count = static_cast<int>(options.size());
    if (!skipEmptyOptionStrings || !IsBlank(options[static_cast<size_t>(option)])) return option;
    for (int next = (option + 1) % count; next < count && next != option; ++next)
        if (!IsBlank(options[static_cast<size_t>(next)])) return next;
    return option;
}

void UILeftRightSelector::SetCurToggleValue(int newOption, bool triggerChangeEvent) {
    const int count = static_cast<int>(toggleOptions.size());
    if (newOption < 0 || newOption >= count)
        return engine::LogError(
            "Invalid option index. Cannot be < 0 or > than the length of toggleOptions. Make sure "
            "toggleOptions[] has at least one entry. newOption: " +
                std::to_string(newOption) + "; toggleOptions.Length: " + std::to_string(count),
            this);
    curToggleOption = newOption;
    // Leaves just the chosen control interactable; null entries are passed over but keep their
    // index.
    for (int i = 0; i < count; ++i)
        if (engine::Selectable* option = toggleOptions[static_cast<size_t>(i)])
            option->SetInteractable(i == newOption);
    ShowValue(newOption == 0, newOption == count - 1, triggerChangeEvent);
}

// Shows newValue but doesn't store it. Callers set curOptionRangeValue first, as the fill image
// and the arrows depend on that field.
void UILeftRightSelector::SetCurValueInRange(float newValue, bool triggerChangeEvent) {
    if (newValue < minOptionsRangeValue || newValue > maxOptionsRangeValue)
        return engine::LogError(
            "Invalid option range value. Cannot be < minOptionsRangeValue or > "
            "maxOptionsRangeValue. newValue: " +
                TextForm(newValue) + "; minOptionsRangeValue: " + TextForm(minOptionsRangeValue) +
                "; maxOptionsRangeValue: " + TextForm(maxOptionsRangeValue),
            this);
    // The text shows a whole number, so 2.5 appears as 3, while the field keeps its fraction.
    if (displayText)
        displayText->text = preAppendString + UtilityFunctions::GroupDigits(std::lround(newValue)) +
                            postAppendString;
    // The exact comparison works after steps because StepNumber sets a value near a bound to the
    // bound itself.
    ShowValue(curOptionRangeValue == minOptionsRangeValue,
              curOptionRangeValue == maxOptionsRangeValue, triggerChangeEvent);
}

// Draws the current value again without a change event.
void UILeftRightSelector::RefreshDisplay() {
    if (IsNumber())
        SetCurValueInRange(curOptionRangeValue, false);
    else if (Count() > 0)
        SetIndex(Index(), false);
}

void UILeftRightSelector::ShowValue(bool atLeft, bool atRight, bool triggerChangeEvent) {
    if (imageToFill) imageToFill->fillAmount = GetNormalizedProgress();
    UpdateLeftRightButtons(atLeft, atRight);
    if (triggerChangeEvent) OnValueChanged.Raise();
}

// A looping row has no end, so its arrows are left alone. If the value is at both ends at once, as
// with a single option, the left arrow is switched off and the right one stays on.
void UILeftRightSelector::UpdateLeftRightButtons(bool atLeft, bool atRight) {
    if (canLoop) return;
    if (leftButton) leftButton->SetInteractable(!atLeft);
    if (rightButton) rightButton->SetInteractable(atLeft || !atRight);
}

// Gives 0 to 1 for the fill image: option 2 of 5 is 2 / 4 = 0.5. A single option counts as full,
// an empty list or a range without width as 0.
float UILeftRightSelector::GetNormalizedProgress() const {
    if (IsNumber()) {
        const float range = maxOptionsRangeValue - minOptionsRangeValue;
        return range == 0 ? 0 : (curOptionRangeValue - minOptionsRangeValue) / range;
    }
    if (Count() <= 1) return static_cast<float>(Count());
    return static_cast<float>(Index()) / static_cast<float>(Count() - 1);
}

// Never raises OnValueChanged. Numbers aren't rounded to a step: 0.25 between 0 and 10 stores 2.5.
void UILeftRightSelector::SetNormalizedProgress(float normalizedValue) {
    normalizedValue = std::clamp(normalizedValue, 0.0f, 1.0f);
    if (IsNumber()) {
        curOptionRangeValue =
            minOptionsRangeValue + normalizedValue * (maxOptionsRangeValue - minOptionsRangeValue);
        return RefreshDisplay();
    }
    if (Count() == 0)
        return engine::LogError(optionsMode == OptionsMode::StringOptions
                                    ? "Cannot set option index because options array is empty"
                                    : "Cannot set toggle option index because the toggle options "
                                      "array is empty",
                                this);
    // With a single option there is nothing to choose, so the call has no effect.
    if (Count() > 1) SetIndex(GetOptionFromNormalizedValue(normalizedValue), false);
}

int UILeftRightSelector::GetOptionFromNormalizedValue(float normalizedValue) const {
    if (IsNumber()) {
        engine::LogError(
            "GetOptionFromNormalizedValue cannot be called if OptionsMode is NumberRange", this);
        return 0;
    }
    if (Count() == 0) {
        engine::LogError(optionsMode == OptionsMode::StringOptions
                             ? "Cannot get option index because options array is empty"
                             : "Cannot get toggle option index because toggle options array is "
                               "empty",
                         this);
        return 0;
    }
    // The cast cuts off the fraction: with 4 options, 0.5 gives 1.5 and so option 1, and the last
    // option needs the full 1.
    return static_cast<int>(std::clamp(normalizedValue, 0.0f, 1.0f) *
                            static_cast<float>(Count() - 1));
}

}  // namespace Plotwright
