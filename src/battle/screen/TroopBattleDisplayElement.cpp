#include "battle/screen/TroopBattleDisplayElement.h"

#include <cmath>

#include "battlers/EnemyCollapse.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace BattleSystem {

ENGINE_FIELDS(TroopBattleDisplayElement, spriteIfNullGraphic, highlightOutSpeed)

engine::Image* TroopBattleDisplayElement::battlerImage() const {
    return Owner()->GetComponent<engine::Image>();
}
engine::Button* TroopBattleDisplayElement::button() const {
    return Owner()->GetComponent<engine::Button>();
}
EnemyCollapse* TroopBattleDisplayElement::collapse() const {
    return Owner()->GetComponent<EnemyCollapse>();
}

bool TroopBattleDisplayElement::ShouldHide(const Enemy& enemy) {
    return enemy.hidden || (enemy.Dead() && !enemy.CheckState(UndyingStateID));
}

void TroopBattleDisplayElement::Hide() {
    battlerImage()->SetEnabled(false);
    highlighted = false;
}

void TroopBattleDisplayElement::RefreshData(const Enemy& enemy, const TroopData::MemberData& place,
                                            engine::Sprite* overrideSprite) {
    const EnemyData& record = enemy.GetEnemyData();
    engine::Image& image = *battlerImage();
    m_maxHighlight = record.selectionMaxHighlightValue;
    if (!record.blockBattlerGraphicRefresh || !image.sprite)
        image.sprite = overrideSprite          ? overrideSprite
                       : record.battlerGraphic ? record.battlerGraphic.Get()
                                               : spriteIfNullGraphic.Get();
    if (image.sprite) {
        image.SetNativeSize();
        engine::RectTransform& rect = image.Rectangle();
        // Its feet stand on whole pixels.
        const float width = rect.Size().x * record.battlerGraphicScale;
        rect.SetSize(rect.Size() * record.battlerGraphicScale);
        rect.SetPivot({std::floor(width / 2) / width, 0});
        rect.SetAnchoredPosition({place.posX, place.posY * -0.75f});
    }
    image.SetEnabled(image.sprite && !ShouldHide(enemy));
    if (engine::Material* material = image.OwnMaterial())
        material->SetFloat("_HueShift", static_cast<float>(record.hueOffset));
}

void TroopBattleDisplayElement::FrameStep() {
    const float target = highlighted ? m_maxHighlight : 0;
    if (m_highlight == target) return;
    const float step = highlightOutSpeed * engine::Time::UnscaledDelta();
    m_highlight = highlighted ? target : engine::MoveTowards(m_highlight, target, step);
    if (engine::Material* material = battlerImage()->OwnMaterial())
        material->SetFloat("_Highlight", m_highlight);
}

void TroopBattleDisplayElement::PlayDamageFlash(bool critical) {
    if (damageFlashRoutine && !damageFlashRoutine.IsOver()) return;
    damageFlashRoutine = Blink(critical ? 1 / 10.0f : 1 / 15.0f);
    StartRoutine(damageFlashRoutine);
}

engine::Routine TroopBattleDisplayElement::Blink(float seconds) {
    battlerImage()->tint.a = 0;
    co_await engine::WaitSeconds(seconds);
    battlerImage()->tint.a = 1;
}

}  // namespace BattleSystem
