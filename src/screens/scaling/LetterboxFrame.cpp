/*
 * Sizes, tints and fades three layers of art round the game's view. A preset comes in with a
 * change of map or by a direct call, and RefreshLetterboxViews then fills the layers and fits hole
 * and art to the view; LateStep repeats that when the art setting, scaling mode or window size
 * differs from what was applied last. How much is seen is kept in two places, the groups' alpha
 * for the screen fade and the images' tint for fading the art itself. The details layer may also
 * be emptied by a routine, which must be stopped before new art goes in.
 */
#include "screens/scaling/LetterboxFrame.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/window/Window.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/scaling/ScaledCanvasLetterboxer.h"
#include "ui/ScreenFade.h"
#include "ui/behaviours/ImageExtensions.h"

namespace Plotwright {

using engine::Color;
using engine::Image;
using engine::Vector2;

ENGINE_FIELDS(LetterboxFrame, letterboxArtPixelsPerNativeGamePixel, letterboxBGMasterWidth,
              letterboxDetailsMasterWidth, letterboxFrameMasterWidth, cutoutMask, letterboxBGImage,
              letterboxDetailsImage, letterboxFrameImage, bgCanvasGroup, detailsCanvasGroup,
              frameCanvasGroup)

Image& LetterboxFrame::UIImageForLayer(LetterboxLayer layer) const {
    return layer == LetterboxLayer::BG        ? *letterboxBGImage
           : layer == LetterboxLayer::Details ? *letterboxDetailsImage
                                              : *letterboxFrameImage;
}

// --- Which art

void LetterboxFrame::LoadLetterboxArtPreset(LetterboxArtPreset* preset) {
    // A locked frame drops the request and doesn't remember the preset, so after unlocking it must
    // be loaded again.
    if (_locked) return;
    _loadedPreset = preset;
    RefreshLetterboxViews();
    // While synced, the alpha is left to FollowScreenFade, so that new art doesn't stand at full
    // strength in the middle of a fade.
    if (!_syncWithScreenFade) SetAlphaForAllLayers(1);
}

void LetterboxFrame::LoadInLetterboxArtForMap(int mapId) {
    LoadLetterboxArtPreset(LetterboxArtManager::Instance()->LetterboxArtForMap(mapId, true));
}

void LetterboxFrame::EnableStep() {
    MapLoadingManager::MainMapChanged->Subscribe(
        this, [this](int, int mapId, const RPGSceneTransitionParameters*) {
            // This comes apart from the loading, because art that was faded away has to return on
            // a new map even if the frame is locked.
            ReturnAtOnce();
            LoadInLetterboxArtForMap(mapId);
        });
    ScreenFade::FadeInFinished->Subscribe(this, [this] {
        // The alpha is brought up to date before the flag is cleared, since FollowScreenFade does
        // nothing without it and the layers could keep the value of an earlier frame.
        FollowScreenFade();
        _syncWithScreenFade = false;
    });
    // A map may already be shown when the frame is enabled; its art is fetched here instead of at
    // the next change.
    if (MapLoadingManager::Instance()->InMapScene())
        LoadInLetterboxArtForMap(MapLoadingManager::Instance()->curMapId());
}

void LetterboxFrame::DisableStep() {
    MapLoadingManager::MainMapChanged->Unsubscribe(this);
    ScreenFade::FadeInFinished->Unsubscribe(this);
}

// --- How much of it is seen

void LetterboxFrame::FollowScreenFade() {
    if (_syncWithScreenFade) SetAlphaForAllLayers(1 - ScreenFade::fadeAlpha());
}

void LetterboxFrame::SetAlphaForAllLayers(float alpha) {
    for (LetterboxLayer layer : layers) SetAlphaForLayer(layer, alpha);
}
void LetterboxFrame::SetAlphaForLayer(LetterboxLayer layer, float alpha) {
    engine::CanvasGroup* group = layer == LetterboxLayer::BG        ? bgCanvasGroup
                                 : layer == LetterboxLayer::Details ? detailsCanvasGroup
                                                                    : frameCanvasGroup;
    if (group) group->alpha = alpha;  // without one the art stays, and the game goes on
}

void LetterboxFrame::FadeOverSeconds(float seconds, bool fadeIn) {
    m_isFadedAway = !fadeIn;
    for (LetterboxLayer layer : layers) {
        Image& image = UIImageForLayer(layer);
        // A fade in starts from nothing, even if the art was visible before the call.
        if (fadeIn) image.tint.a = 0;
        image.FadeAlpha(fadeIn ? 1 : 0, seconds);
    }
}

void LetterboxFrame::ReturnAtOnce() {
    // Without this check each change of map would restart the tint of art that was never faded
    // away.
    if (m_isFadedAway) FadeOverSeconds(0, true);
}

// --- Layout

LetterboxFrame::Layout LetterboxFrame::Wanted() {
    return {RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().letterboxFrameArt,
            RURUrezaUtils::EffectiveScalingMode(), engine::Game::Current().window->Size()};
}

void LetterboxFrame::LateStep() {
    // Whatever decides the layout must be part of Layout; a change in anything else goes unnoticed
    // here until the next preset is loaded.
    if (Wanted() != m_layout) RefreshLetterboxViews();
    FollowScreenFade();
}

void LetterboxFrame::RefreshLetterboxViews() {
    // Stored first, because the steps below read it and LateStep compares with it.
    m_layout = Wanted();
    for (LetterboxLayer layer : layers) m_layout.showsArt ? RefreshLayer(layer) : ClearLayer(layer);
    const Vector2 content = ScaledCanvasLetterboxer::Instance()->contentReferenceResolution;
    const engine::Rect view = UtilityFunctions::PixelRectAtCurrentResolution(
        static_cast<int>(content.x), static_cast<int>(content.y), m_layout.scalingMode);
    cutoutMask->Rectangle().SetSize(view.Size());
    cutoutMask->Rectangle().SetAnchoredPosition(view.Position());
    // The layers must be filled by now, as Scale needs their sprites. With a view 832 high,
    // content 416 high and 3 art pixels to a game pixel, one art pixel is 832 / 416 / 3 = 2/3 of a
    // screen pixel, so a master width of 4096 is drawn about 2731 wide.
    for (LetterboxLayer layer : layers)
        Scale(layer, view.height / content.y / letterboxArtPixelsPerNativeGamePixel);
}

void LetterboxFrame::Scale(LetterboxLayer layer, float pixel) const {
    Image& image = UIImageForLayer(layer);
    if (!image.sprite) return;
    const float width = pixel * (layer == LetterboxLayer::BG        ? letterboxBGMasterWidth
                                 : layer == LetterboxLayer::Details ? letterboxDetailsMasterWidth
                                                                    : letterboxFrameMasterWidth);
    const Vector2 size = image.sprite->Size();
    // The height keeps the sprite's proportions: at a width of 2731, a sprite twice as wide as
    // high becomes about 1365 high.
    image.Rectangle().SetSize({width, width * size.y / size.x});
}

// --- Layers

void LetterboxFrame::ClearLayer(LetterboxLayer layer) {
    // Left running, the routine would wake later and take away art that was loaded in the
    // meantime.
    if (layer == LetterboxLayer::Details) m_clearingDetails.Stop();
    UIImageForLayer(layer).sprite = nullptr;
    UIImageForLayer(layer).SetEnabled(false);
}

void LetterboxFrame::RefreshLayer(LetterboxLayer layer) {
    if (!_loadedPreset) return ClearLayer(layer);
    const LetterboxArtPreset& preset = *_loadedPreset;
    Image& image = UIImageForLayer(layer);
    engine::Sprite* sprite = preset.SpriteForLayer(layer);
    const Color color = preset.applyTintColors ? preset.TintColorForLayer(layer) : Color::White();
    // During a clearing the old sprite is still in place, so an equal sprite doesn't yet mean that
    // nothing has to be done. If the preset wants that sprite again, the code goes on below to
    // stop the clearing and bring the details back.
    const bool wereGoing =
        layer == LetterboxLayer::Details && m_clearingDetails && !m_clearingDetails.IsOver();
    if (sprite == image.sprite && !(wereGoing && sprite))
        return Recolor(layer, color, preset.smoothTransitions);

    if (layer == LetterboxLayer::Details) {
        m_clearingDetails.Stop();
        // The old sprite has to stay while it fades, hence the return; ClearDetails removes it at
        // the end.
        if (!sprite && _detailsLayerShown && preset.smoothTransitions) {
            m_clearingDetails = ClearDetails(preset.letterboxBG ? 0.125f : 0);
            StartRoutine(m_clearingDetails);
            return;
        }
        // Called before the new sprite is set, because ShowDetails tells by the old one whether
        // the layer was empty.
        ShowDetails(sprite && !_detailsLayerShown && preset.smoothTransitions);
    }
    image.sprite = sprite;
    image.SetEnabled(sprite);
    Recolor(layer, color, false);
}

void LetterboxFrame::Recolor(LetterboxLayer layer, Color color, bool isSmooth) {
    Image& image = UIImageForLayer(layer);
    engine::Routine& recoloring = m_recoloring[static_cast<size_t>(layer)];
    // One routine for each layer: an older blend would otherwise go on towards the colour of the
    // preset before.
    recoloring.Stop();
    if (!isSmooth) {
        image.color = color;
    } else if (image.color != color) {
        recoloring = ImageExtensions::LerpToColorRoutine(&image, color, 2,
                                                         ImageExtensions::EaseType::EaseInOut);
        StartRoutine(recoloring);
    }
}

void LetterboxFrame::ShowDetails(bool isSmooth) {
    Image& image = *letterboxDetailsImage;
    // This ends the routines that run on the image. A recolouring runs on the frame and goes on.
    image.StopAllRoutines();
    if (!isSmooth) {
        image.tint.a = 1;
        return;
    }
    _detailsLayerShown = true;
    // An empty layer starts from nothing; one caught in the middle of its clearing goes on from
    // the alpha it has.
    if (!image.sprite) image.tint.a = 0;
    image.FadeAlpha(1, 0.125f);
}

engine::Routine LetterboxFrame::ClearDetails(float seconds) {
    _detailsLayerShown = false;
    letterboxDetailsImage->FadeAlpha(0, seconds);
    // Waits a little longer than the fade, 0.135 for 0.125 seconds, so that the sprite isn't
    // removed before it has faded out.
    co_await engine::WaitSeconds(seconds + 0.01f);
    letterboxDetailsImage->sprite = nullptr;
    letterboxDetailsImage->SetEnabled(false);
}

}  // namespace Plotwright
