#pragma once

#include "database/events/ParallaxBackgroundData.h"
#include "engine/kernel/Component.h"
#include "engine/picture/QuadRenderer.h"
#include "overworld/camera/CameraSaveData.h"

namespace engine {
class SceneObject;
}

namespace Plotwright {

class MapHandler;
class PlayerController;

// Keeps the player in the picture, and the picture within the map. Commands can move the camera
// away; it then stays there until the player walks up to it. Every map has its own.
class CameraController : public engine::Component {
    ENGINE_CLASS(CameraController, engine::Component)

public:
    // That of the map that the player is on; none outside of maps.
    static CameraController* Instance();
    void EnableAsMapCamera(MapHandler& map);  // the player comes onto its map

    int camWidth = 17, camHeight = 13;                   // what it sees, in cells
    engine::Ref<engine::QuadRenderer> parallaxRenderer;  // shows what is far behind the map
    static constexpr int PPU = 32;                       // pixels of a cell

    // Where something is on the picture, in pixels from the middle.
    engine::Vector2 GetScreenPosition(const engine::SceneObject* target) const;
    engine::Vector2 GetScreenCenterWorldPosition() const;
    void ForceUpdate();  // looks where it should right now

    // --- Scrolling. A second scroll is refused while one runs.
    bool IsScrolling() const { return m_isScrolling; }
    void StartScrolling(const ScrollInstruction& instruction, bool resumeAfterLoad = false);
    void StopScrolling();

    // --- Shaking, also while the game is paused: up to power / 12 cells to each side. After its
    // time it ends in the middle.
    bool IsShaking() const { return m_shake.secondsLeft > 0 || m_shake.offset != 0; }
    void StartShaking(float power, float speed, float duration, bool horizontal);
    void ClearShaking();

    // --- Background: CameraParallax.cpp
    void SetupParallaxTextureAndBounds(const ParallaxBackgroundData& data);
    void SetParallaxTextureOffsetX(float value);
    void SetParallaxTextureOffsetY(float value);

    // --- Savegame
    CameraSaveData GetCameraSaveData() const;
    void InitializeFromSaveData(const CameraSaveData& data);

protected:
    void LateStep() override;

private:
    engine::Vector2 ClampToBounds(engine::Vector2 position) const;
    engine::Vector2 FocusPosition(const PlayerController& target);
    void UseUpOffset(engine::Vector2 clamped, engine::Vector2 delta, bool isJumping);
    engine::Vector2 TrimOffset(engine::Vector2 clamped);
    void ScrollOn();
    engine::Vector2 ShakeOn();
    void RenewParallaxMaterial();
    void MoveParallax();
    void ScrollParallaxTexture();

    engine::Ref<MapHandler> m_map;
    engine::Vector2 m_minBounds, m_maxBounds;  // for its middle
    engine::Vector2 m_prevFollowTargetPos;

    engine::Vector2 m_scrollOffset, m_targetScrollOffset;  // in cells
    bool m_isScrolling = false;
    ScrollInstruction m_curScrollInstruction;

    struct Shake {
        float offset = 0, secondsLeft = 0, power = 0, speed = 0;
        int direction = 1;
        bool isHorizontal = false;
    };
    Shake m_shake;

    ParallaxBackgroundData m_parallaxData;
    engine::Ref<engine::Material> m_parallaxMaterial;  // as it is authored
    engine::Vector2 m_paraMin, m_paraMax;  // where the background may be, from the camera
    engine::Vector2 m_autoScroll;
};

}  // namespace Plotwright
