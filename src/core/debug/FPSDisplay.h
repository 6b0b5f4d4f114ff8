#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/kernel/Component.h"
#include "engine/math/Color.h"

namespace engine {
class Label;
}

namespace Plotwright {

// Shows the frame rate in a label, which stands on an object of its own.
class FPSDisplay : public engine::Component {
    ENGINE_CLASS(FPSDisplay, engine::Component)

public:
    // The colour below a frame rate. The last one counts for all higher rates too.
    struct NumberColor {
        ENGINE_RECORD(NumberColor)
        float lowerThanNumber = 0;
        engine::Color lowerThanColor;
    };
    std::vector<NumberColor> numberColors{
        {10, {1, 0, 0}}, {30, {1, 235 / 255.0f, 4 / 255.0f}}, {60, {0, 1, 0}}};
    float updateInterval = 0.5f;  // seconds of game time

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override { timeleft = updateInterval; }
    void FrameStep() override;
    engine::Color GetDisplayColor() const { return displayColor; }

private:
    void Measure();

    engine::Ref<engine::Label> displayLabel;
    std::string displayString;
    float accum = 0;  // the frame rates since the last measurement, summed up
    int frames = 0;
    float timeleft = 0;
    engine::Color displayColor = engine::Color::Clear();
};

}  // namespace Plotwright
