/*
 * Writes the window's current mode, size and frame pacing into displayString, which the base class
 * StatGUIDisplay draws. FrameStep rebuilds the text from nothing each frame, so it follows a
 * changed setting or show switch.
 */
#include "core/debug/GraphicsSettingsDisplay.h"

#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/window/Window.h"

namespace Plotwright {

ENGINE_FIELDS(GraphicsSettingsDisplay, showFullscreen, showFullscreenMode, showResolution,
              showVSyncCount, showTargetFPS, separateWithLineBreaks)

void GraphicsSettingsDisplay::FrameStep() {
    const engine::Window& window = *engine::Game::Current().window;
    displayString.clear();
    auto add = [this](bool isShown, const std::string& name, const std::string& value) {
        // Each entry brings its own separator, the last one too. With line breaks
        // StatGUIDisplay::DrawGui makes a label of each entry; otherwise they share one line.
        if (isShown) displayString += name + ": " + value + (separateWithLineBreaks ? "\n" : "; ");
    };
    add(showFullscreen, "fullScreen", TextForm(window.IsFullScreen()));
    add(showFullscreenMode, "fullScreenMode",
        window.IsFullScreen() ? "FullScreenWindow" : "Windowed");
    add(showResolution, "resolution",
        TextForm(window.Width()) + " x " + TextForm(window.Height()) + " @ " +
            TextForm(window.display.RefreshRate()) + "Hz");
    add(showVSyncCount, "vSyncCount", TextForm(window.display.vSyncCount));
    add(showTargetFPS, "targetFPS", TextForm(window.display.targetFrameRate));
}

}  // namespace Plotwright
