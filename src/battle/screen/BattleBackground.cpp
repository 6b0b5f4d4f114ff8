/*
 * Shows the ground behind a battle through a material copied anew for each battle, and drives its
 * values frame by frame. SetupBattleBackTextures has to come first: it picks the troop's preset,
 * draws the map into a texture and puts the material on the image. CreateBattleBack then writes
 * the starting values and opens the ground, and ReverseBattleback closes it from wherever it
 * stands. FrameStep moves colour and time meanwhile. Shakes touch only the texture's offset, so
 * they can run while the ground opens.
 */
#include "battle/screen/BattleBackground.h"

#include <algorithm>

#include "database/records/TroopData.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/picture/Camera.h"
#include "engine/ui/Image.h"
#include "overworld/camera/CameraController.h"

namespace BattleSystem {

using engine::Time;
using Preset = TroopBGMode::TroopRadialPreset;

ENGINE_FIELDS(BattleBackground, battleBackShaderMaterial, battleBackShaderBlur,
              battleBackTransitionSpeed, battleBackReversedSpeed, shakeDuration, shakeIntensity,
              shakeXMotionCurve, minShakeNormalizedStrength, normalizedShakeIntensityCurve)

namespace {

// The camera's picture as the player sees it now, at its own size.
void TakePicture(const CameraController& of, engine::RenderTexture& into) {
    engine::Camera& camera = engine::Need<engine::Camera>(*of.Owner());
    // The camera is borrowed for a single drawing. Its target, part and height are kept here and
    // put back below, or the map would go on drawing into the texture.
    const engine::Ref<engine::RenderTexture> target = camera.target;
    const engine::Rect part = camera.part;
    const float halfHeight = camera.halfHeight;
    camera.target = &into;
    camera.part = {0, 0, 1, 1};
    camera.halfHeight = static_cast<float>(of.camHeight) / 2;
    camera.Draw();
    camera.target = target;
    camera.part = part;
    camera.halfHeight = halfHeight;
}

// Takes off one round at most, so a step must not be longer than the round: 5.1 with an end of 5
// gives 0.1. A value equal to the end stays as it is.
float Looped(float value, float end) { return value > end ? value - end : value; }

}  // namespace

engine::Image& BattleBackground::Picture() const { return engine::Need<engine::Image>(*Owner()); }

// --- Opening and closing

void BattleBackground::SetupBattleBackTextures(const TroopData& troop) {
    m_preset = TroopBGMode::Instance()->PresetOf(troop.id);
    // Each finished shake turns the sign round; this makes the first shake of a battle start with
    // a positive one again.
    shakeIntensity = std::abs(shakeIntensity);
    const auto* camera = CameraController::Instance();
    if (camera) {
        constexpr int PPU = CameraController::PPU;
        if (!m_map)
            m_map = new engine::RenderTexture(camera->camWidth * PPU, camera->camHeight * PPU);
        TakePicture(*camera, *m_map);
    }

    const engine::Material* material = battleBackShaderMaterial;
    engine::Sprite* place = troop.battleBackground1;
    if (m_preset && m_preset->overrideBackgroundMaterial)
        material = m_preset->overrideBackgroundMaterial;
    if (m_preset && m_preset->overrideBackgroundSprite) place = m_preset->overrideBackgroundSprite;
    // The values written from here on belong to one battle, so they go into a copy and the shared
    // material keeps its own.
    battleBackRuntimeMaterial = material ? engine::Copy(material) : new engine::Material;
    battleBackRuntimeMaterial->GoWithLastRef();
    battleBackRuntimeMaterial->SetTexture("_Map", m_map);
    battleBackRuntimeMaterial->SetFloat("_IsMap", place ? 0 : 1);
    if (!place) battleBackRuntimeMaterial->mainTexture = m_map;
    Picture().SetEnabled(true);
    Picture().sprite = place;
    Picture().material = battleBackRuntimeMaterial;
}

// With openWithUnfold the share climbs from 0, in one second at a speed of 1; otherwise the ground
// is fully open at once and this ends a frame later. Without a preset it logs the error and goes
// on with default values.
engine::Routine BattleBackground::CreateBattleBack() {
    if (!m_preset)
        engine::LogError("BattleUIState.CreateBattleBack: null TroopRadialPreset!", this);
    const Preset preset = m_preset ? *m_preset : Preset();
    // The routine holds its own reference, because the next setup puts another material into the
    // member.
    const engine::Ref<engine::Material> material = battleBackRuntimeMaterial;
    material->SetFloat("_NoiseStrength", preset.noiseStrength);
    material->SetFloat("_NoiseSpeed", preset.noiseSpeed);
    material->SetFloat("_NoiseSampling", preset.noiseTextureSamplingAmount);
    material->SetFloat("_CurTime", preset.timeStart);
    material->SetColor("_ColorTint", preset.colorTintGradient.At(0));
    battleBackGradientTimer = 0;
    battleBackNormalizedTime = preset.loopingTimeStartPos;

    float share = preset.openWithUnfold ? 0 : 1;
    while (true) {
        SetOpen(*material, share);
        co_await engine::NextFrame();
        if (share == 1) co_return;
        share = std::min(share + Time::Delta() * battleBackTransitionSpeed, 1.0f);
    }
}

engine::Routine BattleBackground::ReverseBattleback() {
    if (!m_preset || !m_preset->runReverse) co_return;
    const engine::Ref<engine::Material> material = battleBackRuntimeMaterial;
    StopAllRoutines();  // it may still be opening
    // Starts from the share reached so far: an angle of 1 where the preset has 4 gives 0.25, which
    // takes an eighth of a second at a speed of 2.
    float share = material->GetFloat("_Angle") / m_preset->angle;
    for (; share > 0; co_await engine::NextFrame()) {
        share = std::max(share - Time::Delta() * battleBackReversedSpeed, 0.0f);
        SetOpen(*material, share);
    }
}

void BattleBackground::SetOpen(engine::Material& material, float share) const {
    material.SetFloat("_Angle", m_preset ? m_preset->angle * share : 0);
    material.SetFloat("_BlurAmount", battleBackShaderBlur * share);
}

// --- Moving

void BattleBackground::FrameStep() {
    if (!m_preset || !battleBackRuntimeMaterial) return;
    const Preset& preset = *m_preset;
    if (preset.gradientDuration > 0) {
        battleBackGradientTimer =
            Looped(battleBackGradientTimer + Time::Delta(), preset.gradientDuration);
        battleBackRuntimeMaterial->SetColor(
            "_ColorTint",
            preset.colorTintGradient.At(battleBackGradientTimer / preset.gradientDuration));
    }
    // Without a span to cross, _CurTime keeps the start value that CreateBattleBack wrote.
    if (preset.timeStart >= preset.timeEnd) return;
    if (preset.loopingTimeCurveDuration > 0)
        battleBackNormalizedTime =
            Looped(battleBackNormalizedTime + Time::Delta() / preset.loopingTimeCurveDuration, 1);
    // The curve gives the share of the span: from 2 to 6, a value of 0.25 makes the time 3.
    const float way = preset.loopingTimeCurve.At(battleBackNormalizedTime);
    battleBackRuntimeMaterial->SetFloat(
        "_CurTime", preset.timeStart + way * (preset.timeEnd - preset.timeStart));
}

// --- Shaking

void BattleBackground::ShakeBattleback(float normalizedStrength) {
    if (m_preset && !m_preset->canPerformDamageShake) return;
    // Shake divides by shakeDuration, so zero must not get through.
    if (!battleBackRuntimeMaterial || shakeDuration <= 0 || normalizedStrength <= 0) return;
    shakeBattlebackRoutine.Stop();
    // Weak hits are raised to the minimum, so that 0.1 counts as 0.25 with the default.
    shakeBattlebackRoutine = Shake(std::max(normalizedStrength, minShakeNormalizedStrength));
    StartRoutine(shakeBattlebackRoutine);
}

// The offset for progress 1 is still shown for a frame before it is cleared. The sign turns only
// at the end, so a shake cut off by the next one leaves it unchanged.
engine::Routine BattleBackground::Shake(float strength) {
    const engine::Ref<engine::Material> material = battleBackRuntimeMaterial;
    const float far = shakeIntensity * normalizedShakeIntensityCurve.At(strength);
    for (float progress = 0; progress < 1; co_await engine::NextFrame()) {
        progress = std::min(progress + Time::Delta() / shakeDuration, 1.0f);
        material->textureOffset = {shakeXMotionCurve.At(progress) * far, 0};
    }
    material->textureOffset = {};
    shakeIntensity = -shakeIntensity;
}

}  // namespace BattleSystem
