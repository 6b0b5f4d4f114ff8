/*
 * Moves, scales, fades, tints and blends one UI image, at once or over several frames. The image
 * and its material hold the state, and a change over time takes its start from what the getters
 * read there. Two counters, one for moves and one for tints, let a newer routine or EndChanges
 * make the older ones give up by themselves.
 */
#include "screens/pictures/PictureElement.h"

#include <algorithm>

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/Truncate.h"

namespace Plotwright {

using engine::Vector2;

namespace {

Vector2 PointOf(PictureDisplayData::Origin origin) {
    return origin == PictureDisplayData::Origin::Center ? Vector2{0.5f, 0.5f} : Vector2{0, 1};
}

Vector2 PositionOf(const PictureDisplayData& data) {
    const engine::Vector2Int position = data.GetPosition();
    return {static_cast<float>(position.x), static_cast<float>(position.y)};
}

}  // namespace

PictureElement::PictureElement(engine::Image& image) : image(&image) {}

void PictureElement::Reset() {
    // Position, tint and the rest stay as they were, so whoever reuses an element has to set them.
    image->Owner()->local.rotation = {};
    rotationSpeed = 0;
}

// The fourth channel of _Tint is the gray, not an opacity; that one is in the image's color.
void PictureElement::SetTint(const TintInfo& tint) {
    image->OwnMaterial()->SetColor("_Tint", {tint.red, tint.green, tint.blue, tint.gray});
}
TintInfo PictureElement::GetCurTintInfo() const {
    const engine::Color tint = image->material->GetColor("_Tint");
    return {tint.r, tint.g, tint.b, tint.a};
}

void PictureElement::SetBlendMode(BlendType blendType) {
    image->OwnMaterial()->SetInt("_Blend", static_cast<int>(blendType));
}
BlendType PictureElement::GetBlendMode() const {
    return static_cast<BlendType>(image->material->GetInt("_Blend"));
}

PictureDisplayData PictureElement::GetCurDisplayData() const {
    const engine::RectTransform& rectangle = image->Rectangle();
    const Vector2 position = rectangle.AnchoredPosition();
    PictureDisplayData data;
    // The x of the pivot alone tells the origins apart. Halfway from the corner to the centre it
    // is 0.25, which already counts as Center.
    if (rectangle.Pivot().x != 0) data.origin = PictureDisplayData::Origin::Center;
    data.constantPos = {engine::Truncate(position.x), engine::Truncate(-position.y)};
    data.scale = image->Owner()->local.scale;
    data.alpha = image->color.a;
    data.blendType = GetBlendMode();
    return data;
}

void PictureElement::Lerp(const PictureDisplayData& start, const PictureDisplayData& end,
                          float amount) {
    const float share = std::clamp(amount, 0.0f, 1.0f);
    auto between = [share](auto from, auto to) { return from + (to - from) * share; };
    engine::RectTransform& rectangle = image->Rectangle();
    const Vector2 point = between(PointOf(start.origin), PointOf(end.origin));
    rectangle.SetPivot(point);
    rectangle.SetAnchors(point, point);
    rectangle.SetAnchoredPosition(between(PositionOf(start), PositionOf(end)));
    image->Owner()->local.scale = between(start.scale, end.scale);
    image->color.a = between(start.alpha, end.alpha);
    // There is nothing between two blend types, so the end's holds from the first step on.
    SetBlendMode(end.blendType);
}

engine::Routine PictureElement::LerpDisplayRoutine(const CutsceneContext& context,
                                                   PictureDisplayData target, float seconds) {
    const int move = ++m_move;
    const PictureDisplayData start = GetCurDisplayData();
    // Without a duration the loop below never runs, so the target is applied here.
    if (seconds <= 0) Lerp(start, target, 1);
    for (float elapsed = 0; elapsed < seconds && m_move == move;
         co_await ParserYieldNull(context)) {
        // The cap makes the last share exactly 1: with 1 second and frames of 0.4 the shares are
        // 0.4, 0.8 and 1.
        elapsed = std::min(elapsed + engine::Time::UnscaledDelta(), seconds);
        Lerp(start, target, elapsed / seconds);
    }
}

engine::Routine PictureElement::LerpTintRoutine(CutsceneContext& context, TintInfo target,
                                                float seconds) {
    const int tinting = ++m_tinting;
    const TintInfo start = GetCurTintInfo();
    for (float elapsed = 0; elapsed < seconds; co_await ParserYieldNull(context)) {
        if (m_tinting != tinting) co_return;
        elapsed += engine::Time::Delta();
        SetTint(TintInfo::Lerp(start, target, elapsed / seconds));
    }
    // Sets the exact target, also when the loop never ran. A newer tint may have begun during the
    // last wait, hence the check.
    if (m_tinting == tinting) SetTint(target);
}

// A waiting routine isn't stopped at once: it finds a newer number when it resumes, and leaves the
// image alone.
void PictureElement::EndChanges() {
    ++m_move;
    ++m_tinting;
}

}  // namespace Plotwright
