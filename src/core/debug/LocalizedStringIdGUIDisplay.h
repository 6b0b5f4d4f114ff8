#pragma once

#include "core/debug/StatGUIDisplay.h"

namespace Plotwright {

// Shows which text of the localization tables is being typed, and copies its id on Ctrl + C.
class LocalizedStringIdGUIDisplay : public StatGUIDisplay {
    ENGINE_CLASS(LocalizedStringIdGUIDisplay, StatGUIDisplay)

public:
    std::string locId;
    void SetLocalizedStringId(const std::string& id);  // empty: nothing is typed

protected:
    void FrameStep() override;

private:
    bool m_isCDown = false;  // the C key is held down
};

}  // namespace Plotwright
