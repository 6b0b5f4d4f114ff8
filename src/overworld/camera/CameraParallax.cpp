// The part of the CameraController that moves the background far behind the map.

#include <algorithm>
#include <cmath>

#include "database/assets/GraphicsDatabase.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/camera/CameraController.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

using engine::Vector2;

namespace {

// In stage cells. With the camera at x 8 and y 11, ScrollParallaxTexture adds no offset for the
// camera's way.
constexpr float leftEdge = 8, topEdge = 11;  // where a looping background lies as it was painted

// From 0 to 1, how far the camera is on its way over the map.
float Share(float position, float from, float upTo) {
    // A camera with no room to move counts as halfway, which also keeps the division from a zero
    // divisor. Otherwise position 10 between 8 and 16 gives 2 / 8 = 0.25.
    return from == upTo ? 0.5f : (position - from) / (upTo - from);
}

// Whole turns of a texture don't show.
float SignedFraction(float value) { return std::fmod(value, 1.f); }

}  // namespace

// All maps are made of one template, and what happens to the background of one concerns no other.
void CameraController::RenewParallaxMaterial() {
    // The authored material is remembered once, so each further call copies that one and not a
    // copy that already carries some map's texture and offset.
    if (!parallaxRenderer) return;
    if (!m_parallaxMaterial) m_parallaxMaterial = parallaxRenderer->material;
    parallaxRenderer->material = engine::Copy(m_parallaxMaterial.Get());
    parallaxRenderer->material->GoWithLastRef();
}

void CameraController::SetupParallaxTextureAndBounds(const ParallaxBackgroundData& data) {
    m_parallaxData = data;
    if (!parallaxRenderer) return;
    // Without a sprite the renderer goes off and loses its texture, which makes
    // ScrollParallaxTexture return early. Only a name that finds nothing is reported; an empty one
    // just means no background.
    const engine::Sprite* sprite =
        GraphicsDatabase::Instance()->GetParallaxBackgroundSprite(data.parallaxGraphicName);
    if (!sprite && !data.parallaxGraphicName.empty())
        engine::LogError(
            "Unable to set parallax background graphic. Could not find a tracked sprite for "
            "parallaxGraphicName \"" +
                data.parallaxGraphicName +
                "\" in either CameraController.Instance.localParallaxBackgrounds or "
                "GraphicsDatabase.Instance.persistentParallaxBackgrounds",
            this);
    parallaxRenderer->SetEnabled(sprite);
    parallaxRenderer->material->mainTexture = sprite ? sprite->texture.Get() : nullptr;
    // Scrolling writes only the axes that loop, so an offset left on the other axis would
    // otherwise stay.
    parallaxRenderer->material->textureOffset = {};
    if (!sprite) return;
    const Vector2 size = sprite->Size();
    parallaxRenderer->Owner()->local.scale = engine::Vector3(size / float(PPU), 1);
    const Vector2 overhang =
        (size / sprite->pixelsPerUnit - Vector2{float(camWidth), float(camHeight)}) * 0.5f;
    // Half of what the background has beyond the picture, to one side. At 20 by 15 cells against a
    // view of 17 by 13 that is 1.5 and 1; a smaller background gives 0, not a negative way.
    const Vector2 most{std::max(overhang.x, 0.f), std::max(overhang.y, 0.f)};
    m_paraMax = most;
    // On a map wider than the view, x may go from 0 to 1.5 in that example, and on a higher one y
    // from -1 to 0. On a smaller map both ends are the same, and the background keeps its top left
    // corner in that of the picture.
    m_paraMin = {camWidth < m_map->width() ? 0 : most.x, -most.y};
    m_paraMax.y = camHeight < m_map->height() ? 0 : -most.y;
}

void CameraController::MoveParallax() {
    if (!parallaxRenderer || m_parallaxData.manualPositionOverride) return;
    const Vector2 camera = GetScreenCenterWorldPosition();
    // The share is turned round, so the background drifts against the camera: at the left bound x
    // is the maximum, at the right bound the minimum. A looping axis stays at the left or top end,
    // as its movement comes from the texture offset.
    const float x = m_parallaxData.loopHorizontal
                        ? m_paraMax.x
                        : m_paraMin.x + (m_paraMax.x - m_paraMin.x) *
                                            (1 - Share(camera.x, m_minBounds.x, m_maxBounds.x));
    const float y = m_parallaxData.loopVertical
                        ? m_paraMin.y
                        : m_paraMin.y + (m_paraMax.y - m_paraMin.y) *
                                            (1 - Share(camera.y, m_minBounds.y, m_maxBounds.y));
    engine::Vector3& place = parallaxRenderer->Owner()->local.position;
    place = {x, y, place.z};
}

void CameraController::ScrollParallaxTexture() {
    if (!parallaxRenderer || !parallaxRenderer->material->mainTexture) return;
    const engine::Texture& texture = *parallaxRenderer->material->mainTexture;
    constexpr float speed = 0.025f;  // texture sizes a second for each step of the setting
    const Vector2 camera = GetScreenCenterWorldPosition();
    // It goes half as far as the camera.
    auto share = [](float way, int pixels) {
        // Whole cells of the texture, at least one, so that a texture below 32 pixels doesn't
        // divide by zero. At 640 pixels, or 20 cells, a camera way of 4 cells gives 4 * 0.5 / 20 =
        // 0.1.
        return way * 0.5f / static_cast<float>(std::max(pixels / PPU, 1));
    };
    if (m_parallaxData.loopHorizontal) {
        // A setting of 4 moves 0.1 texture sizes a second, a whole turn in ten. Dropping whole
        // turns keeps the sum small, and so precise, however long the map is shown.
        m_autoScroll.x = SignedFraction(
            m_autoScroll.x + engine::Time::Delta() *
                                 static_cast<float>(m_parallaxData.autoScrollHorizontal) * speed);
        SetParallaxTextureOffsetX(share(camera.x - leftEdge, texture.Width()) + m_autoScroll.x);
    }
    if (m_parallaxData.loopVertical) {
        m_autoScroll.y = SignedFraction(
            m_autoScroll.y -
            engine::Time::Delta() * static_cast<float>(m_parallaxData.autoScrollVertical) * speed);
        SetParallaxTextureOffsetY(m_autoScroll.y - share(topEdge - camera.y, texture.Height()));
    }
}

// Needs a parallaxRenderer; ScrollParallaxTexture has tested for one before it comes here.
void CameraController::SetParallaxTextureOffsetX(float value) {
    parallaxRenderer->material->textureOffset.x = SignedFraction(value);
}
void CameraController::SetParallaxTextureOffsetY(float value) {
    parallaxRenderer->material->textureOffset.y = SignedFraction(value);
}

}  // namespace Plotwright
