#pragma once

#include <optional>

#include "core/managers/GameManagementBehaviour.h"
#include "screens/pictures/PictureElement.h"

namespace Plotwright {

// Tints all that is seen of the map, or of a battle while there is one. A battle begins with the
// map's tint.
class ScreenTintController : public GameManagementBehaviour<ScreenTintController> {
    ENGINE_CLASS(ScreenTintController, engine::Component)

public:
    // They fill the picture, with a material like shaders/ScreenTint.glsl.
    engine::Ref<engine::Image> mapImage, battleUITintImage;

    // Begins a change that takes the place of the one before: in a battle, of that battle's. It can
    // be waited for.
    engine::Routine StartTinting(TintInfo end, float seconds, const CutsceneContext& context);
    void HaltCurrentTintRoutine();
    // The map's change that began last, also when it is over; none after a halt.
    const engine::Routine& curTintRoutine() const { return m_curTintRoutine; }
    bool runningTintRoutine() const { return m_curTintRoutine && !m_curTintRoutine.IsOver(); }

    void SetTintImmediate(const TintInfo& tint);
    void SetBattleUITintImmediate(const TintInfo& tint);
    bool HasTint() const;  // the map
    void RemoveTint();     // everywhere

    // --- For the battle's screen
    static void ShowOverMap(bool isShown);  // the map's tint and its pictures
    void SyncBattleTintToMapTint();
    void OnBattleUIFade(float alpha);  // the battle's tint goes with its screen
    void UIFading(float alpha);        // the map's gives way to another screen

    void OnAwake() override;

private:
    engine::Routine TintOverTimeRoutine(TintInfo end, float seconds,
                                        const CutsceneContext& context);

    engine::Routine m_curTintRoutine;
    engine::Routine m_battleTintRoutine;  // none until the battle tints by itself
};

}  // namespace Plotwright
