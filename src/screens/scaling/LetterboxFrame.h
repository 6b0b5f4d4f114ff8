#pragma once

#include <array>

#include "core/managers/GameManagementBehaviour.h"
#include "core/utilities/Screen.h"
#include "database/assets/LetterboxArt.h"
#include "engine/math/Vector.h"

namespace engine {
class CanvasGroup;
class Image;
class Mask;
}  // namespace engine

namespace Plotwright {

// Paints what the game's view leaves free of the screen, in three layers round a hole as large as
// that view. LetterboxArtManager says with what.
class LetterboxFrame : public GameManagementBehaviour<LetterboxFrame> {
    ENGINE_CLASS(LetterboxFrame, engine::Component)

public:
    // --- Authored
    float letterboxArtPixelsPerNativeGamePixel = 3;
    // The art of a layer is drawn so wide, in its pixels, whatever its picture's size is.
    float letterboxBGMasterWidth = 4096, letterboxDetailsMasterWidth = 4096,
          letterboxFrameMasterWidth = 2048;
    engine::Ref<engine::Mask> cutoutMask;
    engine::Ref<engine::Image> letterboxBGImage, letterboxDetailsImage, letterboxFrameImage;
    engine::Ref<engine::CanvasGroup> bgCanvasGroup, detailsCanvasGroup, frameCanvasGroup;

    LetterboxArtPreset* LoadedLetterboxArtPreset() const { return _loadedPreset; }
    void LoadLetterboxArtPreset(LetterboxArtPreset* preset);
    void LoadInLetterboxArtForMap(int mapId);
    void LockInCurrentArt(bool isLocked) { _locked = isLocked; }  // no other is loaded meanwhile
    // The art goes and comes with the screen, until that has faded in.
    void SyncUpcomingTransitionWithScreenFade(bool sync) { _syncWithScreenFade = sync; }
    void FadeOverSeconds(float seconds, bool fadeIn);
    void ReturnAtOnce();                                // if it was faded away
    bool IsFadedAway() const { return m_isFadedAway; }  // by that, for a picture all alone
    void SetAlphaForAllLayers(float alpha);
    void SetAlphaForLayer(LetterboxLayer layer, float alpha);

protected:
    void EnableStep() override;
    void DisableStep() override;
    void LateStep() override;

private:
    static constexpr std::array layers{LetterboxLayer::BG, LetterboxLayer::Details,
                                       LetterboxLayer::Frame};
    engine::Image& UIImageForLayer(LetterboxLayer layer) const;
    void FollowScreenFade();

    // --- Layout
    struct Layout {
        bool showsArt = false;
        ScreenScalingMode scalingMode = ScreenScalingMode::FitToScreen;
        engine::Vector2 screen;
        bool operator==(const Layout&) const = default;
    };
    static Layout Wanted();
    void RefreshLetterboxViews();
    void Scale(LetterboxLayer layer, float pixel) const;

    // --- Layers
    void RefreshLayer(LetterboxLayer layer);
    void ClearLayer(LetterboxLayer layer);
    void Recolor(LetterboxLayer layer, engine::Color color, bool isSmooth);
    void ShowDetails(bool isSmooth);
    engine::Routine ClearDetails(float seconds);

    engine::Ref<LetterboxArtPreset> _loadedPreset;
    bool _locked = false;
    bool _syncWithScreenFade = false;
    bool m_isFadedAway = false;
    Layout m_layout;                  // that was applied last
    bool _detailsLayerShown = false;  // they came in smoothly
    engine::Routine m_clearingDetails;
    std::array<engine::Routine, layers.size()> m_recoloring;
};

}  // namespace Plotwright
