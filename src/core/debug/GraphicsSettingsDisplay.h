#pragma once

#include "core/debug/StatGUIDisplay.h"

namespace Plotwright {

// Shows how the picture reaches the screen.
class GraphicsSettingsDisplay : public StatGUIDisplay {
    ENGINE_CLASS(GraphicsSettingsDisplay, StatGUIDisplay)

public:
    bool showFullscreen = true, showFullscreenMode = true, showResolution = true;
    bool showVSyncCount = true, showTargetFPS = true;
    bool separateWithLineBreaks = true;

protected:
    void FrameStep() override;
};

}  // namespace Plotwright
