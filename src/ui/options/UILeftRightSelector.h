#pragma once

#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Color.h"

namespace engine {
class Button;
class Image;
class Label;
class Selectable;
}  // namespace engine

namespace Plotwright {

// A row of a menu with a value that the player changes to the left and to the right: one of some
// texts, a number, or one of several controls of which only the chosen one is interactable. Held
// input repeats, and numbers then go faster.
class UILeftRightSelector : public engine::Component {
    ENGINE_CLASS(UILeftRightSelector, engine::Component)

public:
    enum class OptionsMode { StringOptions, NumberRange, ToggleSelectables };
    MEMBER_ENUM_NAMES(OptionsMode, StringOptions, NumberRange, ToggleSelectables)
    // What a click on the row does. An end index is the first value, or the one before going there.
    enum class ButtonClickBehavior { Disabled, ToggleEndIndexes, MoveNext };
    MEMBER_ENUM_NAMES(ButtonClickBehavior, Disabled, ToggleEndIndexes, MoveNext)

    engine::Ref<engine::Selectable> linkedSelectable;  // the row; none: the one beside this
    engine::Ref<engine::Button> leftButton, rightButton;
    engine::Ref<engine::Label> displayText;  // shows the text or the number
    engine::Ref<engine::Image> imageToFill;  // shows how far it is along

    OptionsMode optionsMode = OptionsMode::StringOptions;
    // --- StringOptions
    std::vector<std::string> options;
    bool skipEmptyOptionStrings = true;
    int curOption = 0;
    // --- NumberRange
    float minOptionsRangeValue = 0, maxOptionsRangeValue = 1, optionsRangeIncrement = 0.1f;
    float curOptionRangeValue = 0;
    std::string preAppendString, postAppendString;  // around the number
    struct HoldSpeedUp {
        ENGINE_RECORD(HoldSpeedUp)
        float holdTime = 1;  // seconds, from which the number goes by
        float incrementAmount = 1;
    };
    std::vector<HoldSpeedUp> holdSpeedUpSettings;
    // --- ToggleSelectables
    std::vector<engine::Ref<engine::Selectable>> toggleOptions;
    int curToggleOption = 0;

    bool canLoop = true;
    bool allowHoldInput = false;
    bool highlightDisplayTextOnSelected = false;
    engine::Color displayTextHighlightColor;
    bool autoSetupButtonClickBehavior = true;
    ButtonClickBehavior buttonClickBehavior = ButtonClickBehavior::Disabled;

    engine::Event<> OnValueChanged;  // by the player, or where a setter is asked for it

    bool interactable() const { return m_interactable; }
    void SetInteractable(bool interactable);

    void SetCurOption(int newOption, bool triggerChangeEvent);
    void SetCurToggleValue(int newOption, bool triggerChangeEvent);
    void SetCurValueInRange(float newValue, bool triggerChangeEvent);

    void OnToggleLeft();
    void OnToggleRight(bool forceLoop);
    void ToggleBetweenEndIndexes();
    void OnLinkedButtonClick();
    void OnLinkedButtonClicked();  // presses the right button
    void RefreshDisplay();

    // The value as a share of the way from the first to the last one.
    float GetNormalizedProgress() const;
    void SetNormalizedProgress(float normalizedValue);
    int GetOptionFromNormalizedValue(float normalizedValue) const;
    float GetHoldRangeIncrement() const;

protected:
    void WakeStep() override;
    void FirstFrameStep() override;
    void FrameStep() override;

private:
    bool IsNumber() const { return optionsMode == OptionsMode::NumberRange; }
    // The texts or the controls, whichever it offers.
    int Count() const;
    int Index() const;
    int& BackupIndex();
    void SetIndex(int index, bool triggerChangeEvent);
    int NextNotEmpty(int option) const;

    void StepNumber(float way, bool loops);
    void ShowValue(bool atLeft, bool atRight, bool triggerChangeEvent);
    void UpdateLeftRightButtons(bool atLeft, bool atRight);
    void OnInteractableChanged();

    void ListenToArrows();
    void TakeInput();
    void Press(engine::Button* arrow, bool toTheLeft);
    bool IsLinkedSelected() const;

    bool m_interactable = true;
    int backupOption = 0, backupToggleOption = 0;
    float backupOptionRangeValue = 0;
    engine::Color displayTextNormalColor;
    float leftHoldTime = 0, rightHoldTime = 0, totalHoldTime = 0;
    bool m_isPressedHere = false;  // a direction that is held since another row isn't meant
};

}  // namespace Plotwright
