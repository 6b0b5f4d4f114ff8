/*
 * Lays a scrolling fog picture over the enemies and tints it. The image is made one frame after
 * the component is first enabled, and until then UpdateFog does nothing. Each update reads speed
 * and colour from the curves of the given form and moves the texture offset on from where it was,
 * so a change of form does not make the picture jump.
 */
#include "battle/boss/DezurBossFog.h"

#include "battle/boss/BattleImages.h"
#include "battle/screen/BattleUIState.h"
#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

using engine::Vector2;

ENGINE_FIELDS(DezurBossFog::FogData, scrollSpeedXByHp, scrollSpeedYByHp, scrollSpeedMultiplier,
              baseColorByHp, scale)
ENGINE_FIELDS(DezurBossFog, fogSprite, fogSourceMaterial, globalSpeedMultiplier,
              globalAlphaMultiplier, fogData)

void DezurBossFog::EnableStep() {
    if (!fogImage) StartRoutine(MakeFog());
}

void DezurBossFog::DestroyStep() {
    // The image hangs beside the troop display and not under this component, so it has to be
    // destroyed separately.
    if (fogImage) engine::Destroy(fogImage->Owner());
}

// Before the enemies, and behind the panels.
engine::Routine DezurBossFog::MakeFog() {
    co_await engine::NextFrame();
    const engine::SceneObject& foes = *BattleSystem::BattleUIState::Instance()->troopDisplayUI;
    engine::Image& image = MakeImage("ForegroundFog", foes.Parent(), fogSprite);
    image.Owner()->SetSiblingIndex(foes.SiblingIndex() + 1);
    image.Rectangle().SetSize({FOG_TEXTURE_WIDTH, FOG_TEXTURE_HEIGHT});
    image.material = fogSourceMaterial;
    // Unseen until the first update with data turns it white.
    image.color = engine::Color::Clear();
    fogImage = &image;
}

namespace {

// Beyond an edge the picture begins again.
float Wrapped(float offset) {
    // Takes off one whole picture at most: 1.03 becomes 0.03, and -1.2 becomes -0.2. That is
    // enough while a single frame moves it by less than one picture.
    if (offset >= 1) offset -= 1;
    return offset <= -1 ? offset + 1 : offset;
}

}  // namespace

void DezurBossFog::UpdateFog(FogContext context, float time) {
    const FogData* data = fogData.TryGetValue(context);
    engine::Material* material = fogImage ? fogImage->OwnMaterial() : nullptr;
    if (!data || !material) return;
    fogImage->color = engine::Color::White();
    fogImage->Owner()->local.scale = {data->scale.x, data->scale.y, 1};
    engine::Color color = data->baseColorByHp.At(time);
    color.a *= globalAlphaMultiplier;
    material->SetColor("_Color", color);
    const Vector2 speed{data->scrollSpeedXByHp.At(time), data->scrollSpeedYByHp.At(time)};
    // The frame time makes this a speed per second: 0.5 with a multiplier of 2 moves the picture
    // by 0.02 in a frame of 0.02 seconds.
    const Vector2 offset = material->textureOffset + speed * data->scrollSpeedMultiplier *
                                                         globalSpeedMultiplier *
                                                         engine::Time::Delta();
    material->textureOffset = {Wrapped(offset.x), Wrapped(offset.y)};
}

}  // namespace Plotwright
