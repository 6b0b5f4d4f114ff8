// What a player can read, for play scripts; docs/play-scripts.md explains it.

#include "engine/data/Text.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

bool CanBeRead(const Label& label) {
    return label.color.a * label.tint.a * CanvasGroup::At(*label.Owner()).alpha > 0;
}

// Without tags, in one line.
std::string Read(const Label& label) {
    std::string text;
    for (const Letter& letter : label.Layout().Letters())
        if (!letter.isHidden)
            AppendCharacter(text, letter.character == '\n' ? U' ' : letter.character);
    return text;
}

bool IsSelected(const Label& label) {
    const SceneObject* selected =
        EventSystem::Current() ? EventSystem::Current()->Selected() : nullptr;
    for (const SceneObject* object = label.Owner(); object; object = object->Parent())
        if (object == selected) return true;
    return false;
}

// All texts with a bar between them, and a mark before what is selected.
const bool texts = PlayScript::AddState("texts", [] {
    std::string all;
    for (Label* label : Scenes::FindComponents<Label>()) {
        if (!label->IsActiveAndEnabled() || !CanBeRead(*label)) continue;
        const std::string text = Read(*label);
        if (text.find_first_not_of(' ') == std::string::npos) continue;
        if (!all.empty()) all += " | ";
        if (IsSelected(*label)) all += "> ";
        all += text;
    }
    return all;
});

}  // namespace
}  // namespace engine
