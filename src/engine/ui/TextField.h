#pragma once

#include <array>
#include <string>

#include "engine/ui/Selectable.h"

namespace engine {

class Image;
class Label;

// A control in which the player types a line of text. Pressing it, or submitting it while it is
// selected, begins that; Enter and Escape end it, and Escape takes back what was typed.
class TextField : public Selectable,
                  public DeselectHandler,
                  public SubmitHandler,
                  public CancelHandler {
    ENGINE_CLASS(TextField, Selectable)

public:
    Ref<Label> label;
    int characterLimit = 0;         // 0: there is none
    std::string refusedCharacters;  // those that can't be typed

    const std::string& Text() const { return text; }
    void SetText(std::string newText);
    // Counted in 16-bit units, like the limit.
    void SetCaretPosition(int position);

    bool IsEditing() const { return m_isEditing; }
    void BeginEditing();
    void EndEditing();

    // Puts it where the caret is, as far as there is room; "\\b" takes the letter before away.
    void Type(std::string_view typed);
    // What was typed in this frame, while the field is edited.
    void TakeInput();

    void OnPointerDown(PointerEvent& event) override;
    void OnDeselect() override { EndEditing(); }
    void OnSubmit() override;
    void OnCancel() override;
    void OnMove(MoveDirection direction) override;

protected:
    void EnableStep() override { Show(); }
    void DisableStep() override;
    void LateStep() override;

private:
    // The keys that do something here, as they are now.
    static constexpr std::array keys{"leftArrow", "rightArrow", "home",  "end",
                                     "delete",    "escape",     "enter", "numpadEnter"};
    std::array<bool, keys.size()> KeysDown() const;
    void Press(std::string_view key);
    int Step(int direction) const;
    void Erase(int from, int to);
    void Show();

    std::string text;
    std::string m_textBefore;
    int m_caret = 0;
    bool m_isEditing = false;
    std::array<bool, keys.size()> m_keysDown{};
    int64_t m_keyFrame = -1;  // when something was last typed
    Ref<Image> m_caretImage;
};

}  // namespace engine
