#pragma once

#include "screens/lists/RPGSlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

// The tracks of the music player.
class MusicSlotsMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(MusicSlotsMenu, VerticalSlotsGenericMenu)

public:
    int GetValuesCount() const override;
};

class MusicSlotUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(MusicSlotUIElement, RPGSlotUIElement)

public:
    engine::Ref<engine::Label> trackNumberText, trackNameText;
    engine::Ref<engine::Image> playButton;  // what choosing it would do

    void RefreshDisplay(int setValueIndex) override;

protected:
    void FrameStep() override;
};

}  // namespace Plotwright
