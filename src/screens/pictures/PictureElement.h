#pragma once

#include <optional>
#include <string>

#include "database/records/PictureDisplayData.h"
#include "database/records/TintInfo.h"
#include "engine/kernel/Routine.h"
#include "engine/ui/Image.h"

namespace Plotwright {

class CutsceneContext;

// An image over the map that can be moved, turned and tinted by itself. Its material is one like
// shaders/Picture.glsl.
class PictureElement {
public:
    explicit PictureElement(engine::Image& image);

    int pictureNumber = 0;
    engine::Ref<engine::Image> image;
    std::optional<std::string> pictureGraphicCacheKey;  // what it is saved by; none: it isn't
    float rotationSpeed = 0;                            // 1: once around in 12 seconds
    engine::Ref<engine::SceneObject> spawnedChildPrefab;

    void Reset();  // upright and at rest
    void SetTint(const TintInfo& tint);
    TintInfo GetCurTintInfo() const;
    void SetBlendMode(BlendType blendType);
    BlendType GetBlendMode() const;

    PictureDisplayData GetCurDisplayData() const;
    void Lerp(const PictureDisplayData& start, const PictureDisplayData& end, float amount);

    // --- Changes over time. Each ends when a newer one of its kind begins, or the picture goes.
    engine::Routine LerpDisplayRoutine(const CutsceneContext& context, PictureDisplayData target,
                                       float seconds);  // of real time
    engine::Routine LerpTintRoutine(CutsceneContext& context, TintInfo target, float seconds);
    void EndChanges();

private:
    int m_move = 0, m_tinting = 0;  // the numbers of the newest ones
};

}  // namespace Plotwright
