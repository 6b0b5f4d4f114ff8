/*
 * Before each drawing, compares the width of the label's text with the label's own width and sets
 * the object's horizontal scale to match. The scale is changed only while the component is
 * enabled.
 */
#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/UserInterface.h"

namespace Plotwright {

// Squeezes the label beside it until its text fits.
class XScaleFitter : public engine::Component {
    ENGINE_CLASS(XScaleFitter, engine::Component)

public:
    bool maxOutAtOriginalScale = false;  // otherwise a text that fits has the scale 1

protected:
    void EnableStep() override {
        m_startingScale = Owner()->local.scale;
        engine::Game::Current().ui->beforeDrawing.Subscribe(this, &XScaleFitter::FitText);
    }
    void DisableStep() override {
        // Puts the old scale back, or the next EnableStep would take the squeezed one for the
        // original.
        Owner()->local.scale = m_startingScale;
        engine::Game::Current().ui->beforeDrawing.Unsubscribe(this);
    }

private:
    void FitText() {
        const auto* label = Owner()->GetComponent<engine::Label>();
        if (!label) return;
        const float room = label->Rectangle().Size().x;
        const float width = label->Layout().RenderedSize().x;
        if (room <= 0 || width <= 0) return;
        const float widest = maxOutAtOriginalScale ? m_startingScale.x : 1;
        // With room 200 and text 250 wide, x becomes 0.8; with text 100 wide, the ratio 2 is cut
        // to widest.
        Owner()->local.scale = {std::min(room / width, widest), 1, 1};
    }

    engine::Vector3 m_startingScale;
};
ENGINE_FIELDS(XScaleFitter, maxOutAtOriginalScale)

}  // namespace Plotwright
