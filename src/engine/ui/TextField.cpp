/*
 * Edits one line of text at a caret that is counted in UTF-16 units, while the text itself is
 * stored in bytes. BeginEditing registers the field with the interface, which then calls TakeInput
 * in each frame: typed characters go to Type first, newly pressed keys to Press. Changes to the
 * text end in Show, which fills the label, and LateStep places the blinking caret by the label's
 * layout. The frame of the last key is kept, so that a submit or cancel from the same key is
 * ignored.
 */
#include "engine/ui/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Time.h"
#include "engine/text/TagReader.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UserInterface.h"

namespace engine {
namespace {

constexpr std::string_view nothing = "\u200b";  // a letter without width

}  // namespace

ENGINE_FIELDS(TextField, label, characterLimit, refusedCharacters, text)

void TextField::SetText(std::string newText) {
    text = std::move(newText);
    // Clamps the caret again, as the new text may be shorter than the old one.
    SetCaretPosition(m_caret);
    Show();
}

void TextField::SetCaretPosition(int position) {
    m_caret = std::clamp(position, 0, CountUnits(text));
}

// The last letter is nothing, but has a place: the caret's when it is at the end.
void TextField::Show() {
    if (label) label->text = WithoutTags(text) + std::string(nothing);
}

// --- Editing

void TextField::BeginEditing() {
    if (m_isEditing || !IsInteractable()) return;
    Select();
    m_isEditing = true;
    m_textBefore = text;
    // Keys that are already held don't count as pressed: the Enter that began the editing would
    // otherwise end it in the next TakeInput.
    m_keysDown = KeysDown();
    Game::Current().ui->editedField = this;
}

void TextField::EndEditing() {
    // Several paths lead here, such as losing the selection after Enter; only the first call does
    // anything.
    if (!std::exchange(m_isEditing, false)) return;
    Game::Current().ui->editedField = nullptr;
    if (m_caretImage) m_caretImage->SetEnabled(false);
}

void TextField::DisableStep() {
    Selectable::DisableStep();
    EndEditing();
}

void TextField::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    SetCaretPosition(CountUnits(text));
    BeginEditing();
}

// Keys that the player types with may also be bound to submit, cancel and move.
void TextField::OnSubmit() {
    // An Enter that has just ended the editing in Press would begin it again here.
    if (m_keyFrame == Time::FrameCount()) return;
    m_isEditing ? EndEditing() : BeginEditing();
}

void TextField::OnCancel() {
    if (m_keyFrame == Time::FrameCount() || !m_isEditing) return;
    SetText(m_textBefore);
    EndEditing();
}

void TextField::OnMove(MoveDirection direction) {
    if (!m_isEditing) Selectable::OnMove(direction);
}

std::array<bool, TextField::keys.size()> TextField::KeysDown() const {
    std::array<bool, keys.size()> down{};
    const InputDevice* keyboard = Input::Current().Find(DeviceKind::Keyboard);
    for (size_t i = 0; keyboard && i < keys.size(); ++i) down[i] = keyboard->Value(keys[i]).x > 0;
    return down;
}

void TextField::TakeInput() {
    const std::string& typed = Input::Current().Typed();
    if (!typed.empty()) m_keyFrame = Time::FrameCount();
    Type(typed);
    // Keeps the present state and gets that of the last look. A key acts only when it goes from up
    // to down, so holding it doesn't repeat it.
    const auto before = std::exchange(m_keysDown, KeysDown());
    // Stops as soon as a key ends the editing; the other keys of this frame are dropped.
    for (size_t i = 0; i < keys.size() && m_isEditing; ++i)
        if (m_keysDown[i] && !before[i]) Press(keys[i]);
}

void TextField::Press(std::string_view key) {
    m_keyFrame = Time::FrameCount();
    if (key == "leftArrow") SetCaretPosition(Step(-1));
    if (key == "rightArrow") SetCaretPosition(Step(1));
    if (key == "home") SetCaretPosition(0);
    if (key == "end") SetCaretPosition(CountUnits(text));
    if (key == "delete") Erase(m_caret, Step(1));
    if (key == "escape") SetText(m_textBefore);
    if (key == "escape" || key == "enter" || key == "numpadEnter") EndEditing();
}

// The caret's next place to this side: a character may have two units.
int TextField::Step(int direction) const {
    const std::u16string units = ToUnits(text);
    int place = std::clamp<int>(m_caret + direction, 0, units.size());
    const bool isWithin =
        place > 0 && place < static_cast<int>(units.size()) && (units[place] & 0xfc00) == 0xdc00;
    // A place before a low surrogate would split a character, so it goes one further. In a text of
    // one two-unit character, a step right from 0 meets 1 and gives 2, and a step left from 2
    // meets 1 and gives 0.
    return isWithin ? place + direction : place;
}

void TextField::Type(std::string_view typed) {
    for (size_t byte = 0; byte < typed.size();) {
        std::string character;
        AppendCharacter(character, ReadCharacter(typed, byte));
        if (character == "\b") {
            Erase(Step(-1), m_caret);
            continue;
        }
        if (refusedCharacters.find(character) != std::string::npos) continue;
        const int units = CountUnits(character);
        // Ends the input at the first character that doesn't fit: with a limit of 5 and 4 units in
        // the text, one of two units is left out with all that follows it.
        if (characterLimit > 0 && CountUnits(text) + units > characterLimit) break;
        text.insert(ByteOfUnit(text, m_caret), character);
        m_caret += units;
    }
    Show();
}

// Takes units with from not after to. At either end of the text Step gives the caret's own place,
// so nothing is removed there.
void TextField::Erase(int from, int to) {
    const size_t begin = ByteOfUnit(text, from);
    text.erase(begin, ByteOfUnit(text, to) - begin);
    SetCaretPosition(from);
    Show();
}

// --- The caret

void TextField::LateStep() {
    if (!m_isEditing || !label) return;
    if (!m_caretImage) {
        m_caretImage = SceneObject::Create("Caret", label->Owner())->AddComponent<Image>();
        m_caretImage->Rectangle().SetAnchors({0, 0}, {0, 0});
        m_caretImage->takesPointers = false;
    }
    const TextLayout& layout = label->Layout();
    // The layout counts characters without tags, the caret counts units. After one letter and one
    // two-unit character the caret is at 3, but the place is 2: that of the added letter without
    // width.
    const auto place = static_cast<size_t>(
        CountCharacters(WithoutTags(std::string_view(text).substr(0, ByteOfUnit(text, m_caret)))));
    if (place >= layout.Letters().size()) return;
    const Letter& letter = layout.Letters()[place];
    const TextLine& line = layout.Lines().front();
    RectTransform& rect = m_caretImage->Rectangle();
    rect.SetSize({std::max(1.0f, layout.Size() / 16), line.ascent + line.descent});
    // With an ascent of 12 and a descent of 4 the caret is 16 high, and its place is 4 from the
    // letter's in y.
    rect.SetAnchoredPosition(letter.position + Vector2{0, (line.ascent - line.descent) / 2});
    m_caretImage->color = label->color;
    // Shown in the first half of each second: at 7.3 it is there, at 7.8 it isn't.
    m_caretImage->SetEnabled(std::fmod(Time::UnscaledNow(), 1) < 0.5);
}

}  // namespace engine
