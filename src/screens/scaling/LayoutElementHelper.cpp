/*
 * On each frame the layout element's minimum height is set to the label's current number of lines
 * times a fixed height per line, so the row grows and shrinks with its text.
 */
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"

namespace Plotwright {

// Gives the label beside it room for each of its lines.
class LayoutElementHelper : public engine::Component {
    ENGINE_CLASS(LayoutElementHelper, engine::Component)

public:
    bool useMinHeightPerLine = false;
    float minHeightPerLine = 1;

protected:
    void FrameStep() override {
        const auto* label = Owner()->GetComponent<engine::Label>();
        auto* element = Owner()->GetComponent<engine::LayoutElement>();
        // If the switch is off or either component is missing, the last minimum height stays. At
        // 20 per line, three lines give 60.
        if (useMinHeightPerLine && label && element)
            element->minHeight =
                minHeightPerLine * static_cast<float>(label->Layout().Lines().size());
    }
};
ENGINE_FIELDS(LayoutElementHelper, useMinHeightPerLine, minHeightPerLine)

}  // namespace Plotwright
