#pragma once

#include "battlers/Enemy.h"
#include "engine/kernel/Template.h"
#include "engine/math/Placement.h"
#include "engine/ui/Handlers.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace BattleSystem {

class EnemyCollapse;
class EnemyStatsDebugDisplay;

// An enemy on the battle screen: its picture, which can be chosen as a target.
class TroopBattleDisplayElement : public engine::Component,
                                  public engine::SelectHandler,
                                  public engine::DeselectHandler,
                                  public engine::PointerEnterHandler {
    ENGINE_CLASS(TroopBattleDisplayElement, engine::Component)

public:
    engine::Ref<engine::Sprite> spriteIfNullGraphic;
    float highlightOutSpeed = 1;  // a second; it lights up at once

    bool highlighted = false;
    engine::Image* battlerImage() const;
    engine::Button* button() const;
    EnemyCollapse* collapse() const;

    // --- Who it shows. A picture may take the place of the record's.
    void Clear();  // before a battle: nobody, and nothing moves
    void RefreshData(const Enemy& enemy, const TroopData::MemberData& place,
                     engine::Sprite* overrideSprite = nullptr);
    void Hide();
    static bool ShouldHide(const Enemy& enemy);       // fallen, or not there yet
    void LightUp() { m_highlight = m_maxHighlight; }  // for a moment: it acts
    void PlayDamageFlash(bool critical);

    // --- How it moves, by the numbers of the records: TroopBattleDisplayElementMotions.cpp
    // Comes from the left, from above, turning, from close by, out of nothing, out of the ground.
    void AppearMotion(int appearType);
    void StanbyMotion(int standbyType);     // stands still, sways up and down, or to and fro
    void ModifyCollapse(int collapseType);  // changes its shape while it falls
    void GetUp();                           // as it stood before it fell

    // --- For testers
    engine::Ref<engine::Template> statsDebugDisplayPrefab;

    void OnSelect() override { highlighted = true; }
    void OnDeselect() override { highlighted = false; }
    void OnPointerEnter(engine::PointerEvent& event) override;  // shows whom a click would choose

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;

private:
    const Enemy* Shown() const;  // none between battles
    void RefreshStatsDebugDisplay();
    void SetPicture(engine::Sprite& sprite, float scale, engine::Vector2 feet);
    float FlashStrength() const;
    engine::Routine Blink(float seconds);
    engine::Routine Come(engine::Vector2 from, float size, float turns, float seconds);
    engine::Routine Sway(engine::Vector2 along);
    engine::Routine Deform(engine::Vector2 growth);

    int m_enemyIndex = -1;
    const EnemyData* m_record = nullptr;  // who stands there
    engine::Ref<engine::Sprite> m_picture;
    engine::Placement m_origin;  // where it rests
    float m_maxHighlight = 0.5f, m_highlight = 0;
    engine::Routine damageFlashRoutine, m_coming, m_falling;
    engine::Ref<EnemyStatsDebugDisplay> _statsDebugDisplay;
};

}  // namespace BattleSystem
