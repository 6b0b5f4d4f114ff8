#pragma once

#include "battlers/Enemy.h"
#include "engine/ui/Handlers.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace BattleSystem {

class EnemyCollapse;

// An enemy on the battle screen: its picture, which can be chosen as a target.
class TroopBattleDisplayElement : public engine::Component,
                                  public engine::SelectHandler,
                                  public engine::DeselectHandler {
    ENGINE_CLASS(TroopBattleDisplayElement, engine::Component)

public:
    engine::Ref<engine::Sprite> spriteIfNullGraphic;
    float highlightOutSpeed = 1;  // a second; it lights up at once

    bool highlighted = false;
    engine::Image* battlerImage() const;
    engine::Button* button() const;
    EnemyCollapse* collapse() const;

    // A picture may take the place of its record's.
    void RefreshData(const Enemy& enemy, const TroopData::MemberData& place,
                     engine::Sprite* overrideSprite = nullptr);
    void Hide();
    static bool ShouldHide(const Enemy& enemy);  // fallen, or not there yet
    void PlayDamageFlash(bool critical);

    void OnSelect() override { highlighted = true; }
    void OnDeselect() override { highlighted = false; }

protected:
    void FrameStep() override;

private:
    engine::Routine Blink(float seconds);

    float m_maxHighlight = 0.5f, m_highlight = 0;
    engine::Routine damageFlashRoutine;
};

}  // namespace BattleSystem
