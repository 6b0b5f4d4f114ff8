/*
 * Tints the map and the battle by means of two images, at once or over time, and keeps one routine
 * for each. Whether a battle is on when a tinting is started decides which routine it replaces.
 * The map's tinting also drives the battle's image as long as no routine of the battle is stored,
 * so clearing that one matters as much as stopping it.
 */
#include "screens/pictures/ScreenTintController.h"

#include "battlers/InBattle.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/maps/MapLoadingManager.h"
#include "screens/pictures/PictureUI.h"

namespace Plotwright {

ENGINE_FIELDS(ScreenTintController, mapImage, battleUITintImage)

namespace {

// The wrapper can be thrown away at once, as the tint is kept in the image's material.
TintInfo TintOf(engine::Image& image) { return PictureElement(image).GetCurTintInfo(); }

void Tint(engine::Image& image, const TintInfo& tint) {
    PictureElement(image).SetTint(tint);
    image.tint.a = tint == TintInfo::zero ? 0 : 1;  // what changes nothing needn't be drawn
}

}  // namespace

void ScreenTintController::OnAwake() {
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this, &ScreenTintController::RemoveTint);
    RemoveTint();
}

engine::Routine ScreenTintController::StartTinting(TintInfo end, float seconds,
                                                   const CutsceneContext& context) {
    engine::Routine& tinting = BattleSystem::InBattle() ? m_battleTintRoutine : m_curTintRoutine;
    // Two routines running for the same image would overwrite each other's tint in turn.
    tinting.Stop();
    tinting = TintOverTimeRoutine(end, seconds, context);
    return StartRoutine(tinting);
}

// What begins on the map goes on in a battle, too, where it is seen until the battle tints by
// itself, and is there when that is over. What a battle begins ends with it.
engine::Routine ScreenTintController::TintOverTimeRoutine(TintInfo end, float seconds,
                                                          const CutsceneContext& context) {
    // Settled once, since a battle can begin or end while this runs; the lambda asks anew at each
    // step whether there is one.
    const bool isOfMap = !BattleSystem::InBattle();
    auto tint = [&](const TintInfo& current) {
        if (isOfMap) Tint(*mapImage, current);
        // A battle's routine that is over still counts as stored, so the map's tinting stays off
        // this image until a sync or a halt clears it.
        if (BattleSystem::InBattle() && (!isOfMap || !m_battleTintRoutine))
            Tint(*battleUITintImage, current);
    };
    const TintInfo start = TintOf(isOfMap ? *mapImage : *battleUITintImage);
    for (float elapsed = 0; elapsed < seconds; co_await ParserYieldNull(context)) {
        elapsed += engine::Time::Delta();
        tint(TintInfo::Lerp(start, end, elapsed / seconds));
    }
    // Reaches the exact end, and is the only step when seconds is 0.
    tint(end);
}

void ScreenTintController::HaltCurrentTintRoutine() {
    for (engine::Routine* tinting : {&m_curTintRoutine, &m_battleTintRoutine}) {
        tinting->Stop();
        *tinting = nullptr;
    }
}

// Doesn't stop a running tinting, which would replace this at its next step. RemoveTint therefore
// halts first.
void ScreenTintController::SetTintImmediate(const TintInfo& tint) { Tint(*mapImage, tint); }
void ScreenTintController::SetBattleUITintImmediate(const TintInfo& tint) {
    Tint(*battleUITintImage, tint);
}
bool ScreenTintController::HasTint() const { return !(TintOf(*mapImage) == TintInfo::zero); }

void ScreenTintController::RemoveTint() {
    HaltCurrentTintRoutine();
    SetTintImmediate(TintInfo::zero);
    SetBattleUITintImmediate(TintInfo::zero);
}

void ScreenTintController::ShowOverMap(bool isShown) {
    Instance()->mapImage->SetEnabled(isShown);
    PictureUI::Instance()->Owner()->SetActive(isShown);
}

void ScreenTintController::SyncBattleTintToMapTint() {
    // With the battle's routine gone, a map tinting that is still running goes on in the battle's
    // image from the tint copied below.
    m_battleTintRoutine.Stop();
    m_battleTintRoutine = nullptr;
    OnBattleUIFade(1);
    SetBattleUITintImmediate(TintOf(*mapImage));
}

void ScreenTintController::OnBattleUIFade(float alpha) {
    battleUITintImage->OwnMaterial()->SetFloat("_MasterControl", alpha);
}
// The other way round than the battle's: at an alpha of 0.25 the map's tint keeps 0.75 of its
// strength.
void ScreenTintController::UIFading(float alpha) {
    mapImage->OwnMaterial()->SetFloat("_MasterControl", 1 - alpha);
}

}  // namespace Plotwright
