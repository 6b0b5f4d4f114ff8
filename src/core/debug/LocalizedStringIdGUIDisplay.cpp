/*
 * Builds the text that shows a localization id with hints on the keys for it, and copies the bare
 * id to the clipboard. SetLocalizedStringId fills locId and displayString, the base class draws
 * the latter, and FrameStep watches the keyboard.
 */
#include "core/debug/LocalizedStringIdGUIDisplay.h"

#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/window/Window.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {
namespace {

const engine::InputDevice* Keyboard() {
    return engine::Input::Current().Find(engine::DeviceKind::Keyboard);
}

bool IsDown(std::string_view key) { return Keyboard() && Keyboard()->Value(key).x > 0; }

}  // namespace

ENGINE_FIELDS(LocalizedStringIdGUIDisplay)

void LocalizedStringIdGUIDisplay::SetLocalizedStringId(const std::string& id) {
    const LocalizationManager& localization = *LocalizationManager::Instance();
    if (!localization.localizationEnabled) return;
    locId = displayString = id;
    // A blank id leaves displayString blank too, so no hints are shown and FrameStep copies
    // nothing.
    if (EmptyDisplayString()) return;
    displayString = "Loc Id";
    if (Keyboard()) displayString += " (Copy to Clipboard: Ctrl + C)";
    if (localization.useStreamingAssets) displayString += " (Refresh: F12)";
    displayString += "\n" + locId;
}

void LocalizedStringIdGUIDisplay::FrameStep() {
    // The former state tells a fresh press from a held key, so one press copies once.
    const bool wasDown = std::exchange(m_isCDown, IsDown("c"));
    const bool isCopying = m_isCDown && !wasDown && (IsDown("leftCtrl") || IsDown("rightCtrl"));
    if (isCopying && !EmptyDisplayString()) engine::Game::Current().window->CopyText(locId);
}

}  // namespace Plotwright
