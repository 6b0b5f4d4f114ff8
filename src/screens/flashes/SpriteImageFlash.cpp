/*
 * Runs colour flashes and hiding as routines that take a number when they start. Each kind keeps
 * the number of its running flash, and a routine compares its own with it after waiting, so
 * stopping just means clearing the number. Colour flashes go through BeginColorFlash, Fade and
 * EndColorFlash, and reach the picture through GetColor and SetColor, which use either its colour
 * field or a property of its material. The two kinds don't block each other.
 */
#include "screens/flashes/SpriteImageFlash.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/picture/Material.h"

namespace Plotwright {

using engine::Color;
using engine::Routine;

ENGINE_FIELDS(SpriteImageFlash, spriteImage, endColor, setColorMode, materialColorPropertyName,
              materialColorPropertyNameFallback)

namespace {

Routine Wait(float seconds, bool useUnscaledTime) {
    if (useUnscaledTime)
        co_await engine::WaitRealSeconds(seconds);
    else
        co_await engine::WaitSeconds(seconds);
}

}  // namespace

void SpriteImageFlash::WakeStep() {
    if (!spriteImage.targetObject())
        spriteImage = SpriteImageReference::ConstructWithGetComponent(*Owner());
}

// --- Colour

int SpriteImageFlash::BeginColorFlash() {
    // 0 means refused, because a flash is running or there is no picture; callers then leave at
    // once. Both kinds draw from one counter: a colour flash may get 1, a hiding 2 and the next
    // colour flash 3.
    if (m_colorFlash || !spriteImage.targetObject()) return 0;
    return m_colorFlash = ++m_lastFlash;
}

void SpriteImageFlash::EndColorFlash(int flash, Color color) {
    // A routine that was stopped must not paint over the flash that came after it.
    if (m_colorFlash != flash) return;
    SetColor(color);
    m_colorFlash = 0;
}

Routine SpriteImageFlash::Fade(int flash, Color to, float duration, bool useUnscaledTime,
                               engine::Curve curve) {
    const Color from = GetColor();
    // With a duration of 0 the loop is skipped: nothing is divided by zero, and the colour stays
    // as it was.
    for (float passed = 0; passed < duration && m_colorFlash == flash;
         co_await engine::NextFrame()) {
        passed += useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
        // A curve that swings beyond 0 or 1 is cut off there, so the colour stays between the two
        // ends.
        const float share = std::clamp(curve.At(std::min(passed / duration, 1.0f)), 0.0f, 1.0f);
        SetColor(from + (to - from) * share);
    }
}

Routine SpriteImageFlash::ColorFlashRoutine(float timeDuration, Color targetColor, bool instant,
                                            bool useUnscaledTime, bool overrideEndColor) {
    const int flash = BeginColorFlash();
    if (!flash) co_return;
    // Taken before the first change, as it is what overrideEndColor brings back.
    const Color start = GetColor();
    if (instant) {
        SetColor(targetColor);
        co_await Wait(timeDuration, useUnscaledTime);
    } else {
        co_await Fade(flash, targetColor, timeDuration / 2, useUnscaledTime);
        co_await Fade(flash, endColor, timeDuration / 2, useUnscaledTime);
    }
    EndColorFlash(flash, overrideEndColor ? start : endColor);
}

Routine SpriteImageFlash::ColorFlashFadeinFadeoutRoutine(engine::Curve fadeInCurve,
                                                         float fadeInDuration, float waitDuration,
                                                         float fadeOutDuration, Color targetColor,
                                                         bool useUnscaledTime) {
    const int flash = BeginColorFlash();
    if (!flash) co_return;
    co_await Fade(flash, targetColor, fadeInDuration, useUnscaledTime, std::move(fadeInCurve));
    // The fade may have set nothing, if it had no duration, or its curve may end below 1. The
    // check keeps a stopped flash from setting its colour again.
    if (m_colorFlash == flash) SetColor(targetColor);
    // Stopping doesn't shorten this wait, but the fade and the end after it then do nothing, as
    // the number no longer fits.
    co_await Wait(waitDuration, useUnscaledTime);
    co_await Fade(flash, endColor, fadeOutDuration, useUnscaledTime);
    EndColorFlash(flash, endColor);
}

Routine SpriteImageFlash::InstantColorFlashWithFadeoutRoutine(float timeDuration,
                                                              float fadeOutDuration,
                                                              Color targetColor,
                                                              bool useUnscaledTime) {
    // The empty curve is not evaluated, since a fade-in of 0 seconds skips the loop in Fade.
    return ColorFlashFadeinFadeoutRoutine({}, 0, timeDuration, fadeOutDuration, targetColor,
                                          useUnscaledTime);
}

void SpriteImageFlash::StopColorFlash() {
    // Sets the end colour right now; the routine still runs on and finds its number gone.
    if (m_colorFlash) EndColorFlash(m_colorFlash, endColor);
}

// Gives a pointer to one of this component's own strings, or none after logging an error. GetColor
// then answers white, and SetColor does nothing.
const std::string* SpriteImageFlash::MaterialColorPropertyName() const {
    const engine::Material* material = spriteImage.material();
    for (const std::string* name : {&materialColorPropertyName, &materialColorPropertyNameFallback})
        if (material && material->Has(*name)) return name;
    engine::LogError("Material does not have a color property named " + materialColorPropertyName +
                         " or " + materialColorPropertyNameFallback + "!",
                     this);
    return nullptr;
}

Color SpriteImageFlash::GetColor() const {
    if (setColorMode == SetColorMode::ColorField) return spriteImage.color();
    const std::string* name = MaterialColorPropertyName();
    return name ? spriteImage.material()->GetColor(*name) : Color::White();
}

void SpriteImageFlash::SetColor(Color color) {
    if (setColorMode == SetColorMode::ColorField) return spriteImage.SetColor(color);
    if (const std::string* name = MaterialColorPropertyName())
        spriteImage.material()->SetColor(*name, color);
}

// --- Hiding

Routine SpriteImageFlash::HideFlashRoutine(float timeDuration, bool useUnscaledTime) {
    if (m_hideFlash || !spriteImage.targetObject()) co_return;
    const int flash = m_hideFlash = ++m_lastFlash;
    spriteImage.SetEnabled(false);
    co_await Wait(timeDuration, useUnscaledTime);
    // If this hiding was stopped and another began during the wait, the picture must stay hidden
    // for the newer one.
    if (m_hideFlash == flash) StopHideFlash();
}

void SpriteImageFlash::StopHideFlash() {
    if (!m_hideFlash) return;
    spriteImage.SetEnabled(true);
    m_hideFlash = 0;
}

}  // namespace Plotwright
