#include "overworld/effects/ShadowRenderer.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/effects/ShadowController.h"

namespace Plotwright {

ENGINE_FIELDS(ShadowRenderer)

namespace {

constexpr float widestPerson = 48;  // pixels

}  // namespace

void ShadowRenderer::Ensure(engine::SceneObject& character) {
    if (character.GetComponentInChildren<ShadowRenderer>()) return;
    engine::SceneObject* object = engine::SceneObject::Create("Shadow", &character);
    object->AddComponent<engine::SpriteRenderer>()->sortingLayer =
        engine::SortingLayer::BelowPlayer;
    object->AddComponent<ShadowRenderer>();
}

void ShadowRenderer::PlaceStep() {
    shadowRenderer = Owner()->GetComponent<engine::SpriteRenderer>();
    parentRenderer = Owner()->Parent()->GetComponent<engine::SpriteRenderer>();
}

void ShadowRenderer::LateStep() { ShadowController::Instance()->UpdateShadowRenderer(*this); }

void ShadowRenderer::Show(float darkness, float angle) {
    // What is larger than a person has its shadow painted below it. An event that only carries a
    // cutscene on has no picture any more.
    engine::Sprite* sprite =
        parentRenderer && parentRenderer->IsEnabled() ? parentRenderer->sprite.Get() : nullptr;
    const bool isSeen = darkness > 0 && sprite && sprite->Size().x <= widestPerson;
    shadowRenderer->SetEnabled(isSeen);
    if (!isSeen) return;
    // A sprite turns about the middle of its cell, but the shadow's feet stay where the others are,
    // and on the ground while the character jumps.
    constexpr engine::Vector3 feet{0, -10.0f / 32};
    const auto* character = Owner()->Parent()->GetComponent<CharacterController>();
    const engine::Vector3 ground{0, character ? -character->heightAboveGround() : 0};
    Owner()->local.rotation = engine::Quaternion::Euler({0, 0, angle});
    Owner()->local.position = ground + feet - Owner()->local.rotation * feet;
    shadowRenderer->sprite = sprite;
    shadowRenderer->color = engine::Color::Black().WithAlpha(darkness * parentRenderer->color.a);
}

}  // namespace Plotwright
