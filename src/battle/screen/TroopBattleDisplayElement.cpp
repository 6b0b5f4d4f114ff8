/*
 * Shows one enemy of the troop: its picture, the light on it when it is chosen, the flash when it
 * is hurt and the numbers for testers. RefreshData ties the element to an enemy and sets the
 * picture; later the enemy is looked up again by its index, not kept as a pointer. FrameStep moves
 * the light towards what `highlighted` asks for. Clear undoes the tie, so that the next
 * RefreshData starts afresh.
 */
#include "battle/screen/TroopBattleDisplayElement.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleController.h"
#include "battle/screen/EnemyStatsDebugDisplay.h"
#include "battlers/EnemyCollapse.h"
#include "core/debug/DebugManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace BattleSystem {

ENGINE_FIELDS(TroopBattleDisplayElement, spriteIfNullGraphic, highlightOutSpeed,
              statsDebugDisplayPrefab)

engine::Image* TroopBattleDisplayElement::battlerImage() const {
    return &engine::Need<engine::Image>(*Owner());
}
engine::Button* TroopBattleDisplayElement::button() const {
    return &engine::Need<engine::Button>(*Owner());
}
EnemyCollapse* TroopBattleDisplayElement::collapse() const {
    return &engine::Need<EnemyCollapse>(*Owner());
}

// FrameStep only refreshes a display that exists already, so the switch itself must be heard for
// the first one to be created.
void TroopBattleDisplayElement::EnableStep() {
    DebugManager::Instance()->debugControlsActiveSet.Subscribe(
        this, [this](bool) { RefreshStatsDebugDisplay(); });
}
void TroopBattleDisplayElement::DisableStep() {
    // The manager may be gone before this element is.
    if (DebugManager::HasInstance())
        DebugManager::Instance()->debugControlsActiveSet.Unsubscribe(this);
}

// --- Who it shows

const Enemy* TroopBattleDisplayElement::Shown() const {
    return BattleController::Instance()->FindEnemyWithMemberIndex(m_enemyIndex);
}

// An enemy with no HP left is still shown as long as it has the undying state.
bool TroopBattleDisplayElement::ShouldHide(const Enemy& enemy) {
    return enemy.hidden || (enemy.Dead() && !enemy.CheckState(UndyingStateID));
}

void TroopBattleDisplayElement::Clear() {
    StopAllRoutines();
    collapse()->Restore();
    // Blink may have been stopped halfway, with the picture still dimmed.
    battlerImage()->tint.a = 1;
    // Makes the next RefreshData set its picture anew, even if it is the same sprite.
    m_record = nullptr;
    Hide();
}

void TroopBattleDisplayElement::Hide() {
    battlerImage()->SetEnabled(false);
    highlighted = false;
}

void TroopBattleDisplayElement::RefreshData(const Enemy& enemy, const TroopData::MemberData& place,
                                            engine::Sprite* overrideSprite) {
    const EnemyData& record = enemy.GetEnemyData();
    engine::Image& image = *battlerImage();
    engine::Sprite* picture = overrideSprite          ? overrideSprite
                              : record.battlerGraphic ? record.battlerGraphic.Get()
                                                      : spriteIfNullGraphic.Get();
    // Such a record keeps the picture it has, even against overrideSprite. Right after Clear
    // m_record is null, so the first picture still gets through.
    if (record.blockBattlerGraphicRefresh && image.sprite && m_record) picture = image.sprite;
    // Size and place are only set when the picture or the record changes. The record's scale
    // belongs to its own graphic, so without one it is 1. The height is turned round and shrunk: a
    // posY of 400 becomes -300.
    if (picture && (picture != m_picture || m_record != &record))
        SetPicture(*picture, record.battlerGraphic ? record.battlerGraphicScale : 1,
                   {place.posX, place.posY * -0.75f});
    m_enemyIndex = enemy.index;
    m_record = &record;
    m_maxHighlight = record.selectionMaxHighlightValue;
    image.SetEnabled(picture && !ShouldHide(enemy));
    if (engine::Material* material = image.OwnMaterial()) {
        material->SetFloat("_HueShift", static_cast<float>(record.hueOffset));
        // FlashStrength measures the image, so this must follow SetPicture.
        material->SetFloat("_MostTint", FlashStrength());
    }
    RefreshStatsDebugDisplay();
}

// Its feet stand on whole pixels.
void TroopBattleDisplayElement::SetPicture(engine::Sprite& sprite, float scale,
                                           engine::Vector2 feet) {
    engine::Image& image = *battlerImage();
    image.sprite = m_picture = &sprite;
    // Back to the sprite's own size first, or the scale would be applied on top of the last one.
    image.SetNativeSize();
    engine::RectTransform& rect = image.Rectangle();
    const float width = rect.Size().x * scale;
    rect.SetSize(rect.Size() * scale);
    // Half the width is rounded down to whole pixels: 101 wide gives a pivot of 50/101, so the
    // left edge lies exactly 50 from the feet, not 50.5.
    rect.SetPivot({std::floor(width / 2) / width, 0});
    rect.SetAnchoredPosition(feet);
    m_origin = Owner()->local;
}

// --- For testers

void TroopBattleDisplayElement::RefreshStatsDebugDisplay() {
    const bool isTesting = DebugManager::Instance()->debugControlsActive();
    // Nothing is created before the debug controls have been on once; after that the display is
    // kept and only hidden.
    if (!isTesting && !_statsDebugDisplay) return;
    if (!_statsDebugDisplay)
        _statsDebugDisplay =
            statsDebugDisplayPrefab->Create(Owner())->GetComponent<EnemyStatsDebugDisplay>();
    const Enemy* enemy = Shown();
    _statsDebugDisplay->Owner()->SetActive(isTesting && enemy && !ShouldHide(*enemy));
    if (enemy) _statsDebugDisplay->UpdateStats(*enemy);
}

// --- Light

void TroopBattleDisplayElement::OnPointerEnter(engine::PointerEvent&) {
    // Makes the pointer select just as the keys do, except while the element is lit.
    if (!highlighted && button()->IsInteractable()) button()->Select();
}

void TroopBattleDisplayElement::FrameStep() {
    if (_statsDebugDisplay) RefreshStatsDebugDisplay();
    const float target = highlighted ? m_maxHighlight : 0;
    if (m_highlight == target) return;
    // The light comes on at once and only goes out gradually. Unscaled time keeps that pace
    // whatever the speed of the game.
    const float step = highlightOutSpeed * engine::Time::UnscaledDelta();
    m_highlight = highlighted ? target : engine::MoveTowards(m_highlight, target, step);
    if (engine::Material* material = battlerImage()->OwnMaterial())
        material->SetFloat("_Highlight", m_highlight);
}

// The largest ones flash less: it would be half the screen that flickers.
float TroopBattleDisplayElement::FlashStrength() const {
    // Up to this area the strength is 1. A picture of 400 by 400 has four times as much and gets
    // 0.25. The floor of 1 avoids dividing by zero.
    constexpr float large = 200 * 200;
    const engine::Vector2 size = battlerImage()->Rectangle().Size();
    return std::min(large / std::max(size.x * size.y, 1.0f), 1.0f);
}

void TroopBattleDisplayElement::PlayDamageFlash(bool critical) {
    // An earlier blink would otherwise end in the middle of the new one and brighten the picture
    // too soon.
    damageFlashRoutine.Stop();
    damageFlashRoutine = Blink(critical ? 1 / 10.0f : 1 / 15.0f);
    StartRoutine(damageFlashRoutine);
}

engine::Routine TroopBattleDisplayElement::Blink(float seconds) {
    co_await engine::NextFrame();
    // At full strength the alpha falls to 0.35; at a strength of 0.25 only to 0.8375.
    battlerImage()->tint.a = 1 - 0.65f * FlashStrength();
    co_await engine::WaitSeconds(seconds);
    battlerImage()->tint.a = 1;
}

}  // namespace BattleSystem
