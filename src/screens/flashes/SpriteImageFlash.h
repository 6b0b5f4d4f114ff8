#pragma once

#include "core/components/SpriteImageReference.h"
#include "engine/math/Curve.h"

namespace Plotwright {

// Makes a picture flash in a colour, or hides it for a moment. While one flash runs, another one of
// its kind does nothing: stop the first.
class SpriteImageFlash : public engine::Component {
    ENGINE_CLASS(SpriteImageFlash, engine::Component)

public:
    SpriteImageReference spriteImage;  // what is beside it, unless another one is named
    engine::Color endColor = engine::Color::Clear();  // what a flash leaves
    enum class SetColorMode { ColorField, MaterialColorProperty };
    MEMBER_ENUM_NAMES(SetColorMode, ColorField, MaterialColorProperty)
    SetColorMode setColorMode = SetColorMode::ColorField;
    // The colour in the picture's material: the first one that it has.
    std::string materialColorPropertyName = "_Tint", materialColorPropertyNameFallback = "_Color";

    // To the colour and on to the end colour, each in half the time. An instant one shows the
    // colour all the time.
    engine::Routine ColorFlashRoutine(float timeDuration, engine::Color targetColor, bool instant,
                                      bool useUnscaledTime, bool overrideEndColor);  // comes back
    engine::Routine ColorFlashFadeinFadeoutRoutine(engine::Curve fadeInCurve, float fadeInDuration,
                                                   float waitDuration, float fadeOutDuration,
                                                   engine::Color targetColor, bool useUnscaledTime);
    engine::Routine InstantColorFlashWithFadeoutRoutine(float timeDuration, float fadeOutDuration,
                                                        engine::Color targetColor,
                                                        bool useUnscaledTime);
    void StopColorFlash();
    bool inColorFlash() const { return m_colorFlash; }

    engine::Routine HideFlashRoutine(float timeDuration, bool useUnscaledTime);
    void StopHideFlash();
    bool inHideFlash() const { return m_hideFlash; }

    engine::Color GetColor() const;
    void SetColor(engine::Color color);
    void SetColorAlpha(float alpha) { SetColor(GetColor().WithAlpha(alpha)); }

protected:
    void WakeStep() override;

private:
    int BeginColorFlash();
    void EndColorFlash(int flash, engine::Color color);
    engine::Routine Fade(int flash, engine::Color to, float duration, bool useUnscaledTime,
                         engine::Curve curve = engine::Curve::Line({0, 0}, {1, 1}));
    const std::string* MaterialColorPropertyName() const;

    // The numbers of those that run; 0: none does. Whoever isn't meant any more ends by itself.
    int m_colorFlash = 0, m_hideFlash = 0, m_lastFlash = 0;
};

}  // namespace Plotwright
