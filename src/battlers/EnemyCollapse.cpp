/*
 * Plays the fall of an enemy on its picture. Begin starts a routine that fades the picture through
 * a material of the kind, reports that the fading is over, and hides the picture a little later.
 * Begin and Restore both stop a routine that is under way and deliver its outstanding report, so
 * whoever waits for it isn't left waiting.
 */
#include "battlers/EnemyCollapse.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/picture/Material.h"

namespace BattleSystem {

ENGINE_FIELDS(EnemyCollapse, HSVMaterial, BossCollapseMaterial, EnemyCollapseMaterial, tint)

EnemyCollapse::Kind EnemyCollapse::KindOf(int collapseType) {
    // Any number but 1 and 2 counts as Normal.
    return collapseType == 1 ? Kind::Boss : collapseType == 2 ? Kind::Instant : Kind::Normal;
}

engine::Image& EnemyCollapse::Picture() const { return engine::Need<engine::Image>(*Owner()); }

void EnemyCollapse::SetMaterial(engine::Material* material) {
    Picture().material = material;
    // Set again with every change of material, as the tint has to be on the one now in use.
    Picture().OwnMaterial()->SetColor("_Tint", tint);
}

void EnemyCollapse::Begin(Kind kind, std::function<void()> onFaded) {
    m_running.Stop();
    // The earlier caller is told before its callback is replaced.
    ReportFaded();
    m_onFaded = std::move(onFaded);
    m_running = Run(kind);
    StartRoutine(m_running);
}

void EnemyCollapse::Restore() {
    m_running.Stop();
    SetMaterial(HSVMaterial);
    Picture().SetEnabled(true);
    ReportFaded();
}

void EnemyCollapse::ReportFaded() {
    // Emptied before the call, so it is told once, even if the callback itself begins or restores
    // a collapse.
    if (const auto report = std::exchange(m_onFaded, {})) report();
}

engine::Routine EnemyCollapse::Run(Kind kind) {
    if (kind != Kind::Instant) {
        const bool isBoss = kind == Kind::Boss;
        SetMaterial(isBoss ? BossCollapseMaterial : EnemyCollapseMaterial);
        const float duration = isBoss ? 1.5f : 17 / 24.0f;
        for (float time = 0; time <= duration;) {
            time += engine::Time::Delta();
            // The last step may overshoot the duration; the limit makes it end at exactly 1.
            const float share = std::min(time / duration, 1.0f);
            engine::Material& material = *Picture().OwnMaterial();
            material.SetFloat("_Fade", share * 0.5f + 0.5f);
            // A boss starts half transparent, from 0.5 down to 0; others go from 1 to 0.
            material.SetFloat("_FadeOpacity", isBoss ? 0.5f - share * 0.5f : 1 - share);
            material.SetFloat("_Position", -share);
            co_await engine::NextFrame();
        }
    }
    // Before the two seconds of waiting, so the battle isn't held up by them. An instant collapse
    // gets here without any fading.
    ReportFaded();
    if (kind != Kind::Instant) {
        co_await engine::WaitSeconds(2);
        SetMaterial(HSVMaterial);
    }
    Picture().SetEnabled(false);
}

}  // namespace BattleSystem
