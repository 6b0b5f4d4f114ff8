/*
 * Cuts a background picture to the width of the widest label by means of its horizontal fill.
 * Labels and picture are looked up on waking, and the picture's full width and position are
 * measured once in the first frame step. LateStep then works from these measurements, so its
 * results don't add up from frame to frame.
 */
#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"

namespace Plotwright {

// Shows only so much of the picture behind a group of labels as the widest of them needs.
class StatusEffectsPosterLayoutAdjuster : public engine::Component {
    ENGINE_CLASS(StatusEffectsPosterLayoutAdjuster, engine::Component)

protected:
    void WakeStep() override {
        for (engine::Label* text : Owner()->GetComponentsInChildren<engine::Label>(true))
            _statusEffectTexts.push_back(text);
        _image = Owner()->GetComponentInParents<engine::Image>();
    }
    void EnableStep() override { Fill(engine::Image::FillMethod::Horizontal); }
    void DisableStep() override { Fill(engine::Image::FillMethod::None); }
    void FirstFrameStep() override {
        if (!_image) return;
        _bgImageNativeWidth = _image->Rectangle().Size().x;
        _bgImageOrigPos = _image->Rectangle().AnchoredPosition();
    }
    void LateStep() override {
        const auto* group = Owner()->GetComponent<engine::LayoutGroup>();
        // The width is 0 until it has been measured, and it is divided by below.
        if (!_image || !group || _bgImageNativeWidth <= 0) return;
        float width = 0;
        for (const engine::Label* text : _statusEffectTexts)
            if (text) width = std::max(width, text->Layout().PreferredWidth());
        // Capped at the full width, so the fill never exceeds 1 and longer text doesn't move the
        // picture to the left.
        width = std::min(width + group->padding.left + group->padding.right, _bgImageNativeWidth);
        _image->fillAmount = width / _bgImageNativeWidth;
        // With a full width of 200, a widest label of 100 and padding of 10 on both sides, 120 is
        // shown: a fill of 0.6, moved by 40 from the original position.
        _image->Rectangle().SetAnchoredPosition(
            _bgImageOrigPos + engine::Vector2{(_bgImageNativeWidth - width) / 2, 0});
    }

private:
    void Fill(engine::Image::FillMethod method) {
        if (!_image) return;
        _image->fillMethod = method;
        _image->fillAmount = 1;
    }

    std::vector<engine::Ref<engine::Label>> _statusEffectTexts;
    engine::Ref<engine::Image> _image;
    float _bgImageNativeWidth = 0;
    engine::Vector2 _bgImageOrigPos;
};
ENGINE_FIELDS(StatusEffectsPosterLayoutAdjuster)

}  // namespace Plotwright
