#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

// Snow, rain, sparks: many short-lived copies of a sprite.
class ParticleEmitter : public Renderer {
    ENGINE_CLASS(ParticleEmitter, Renderer)

public:
    void ReadFrom(const Json& from, References& references);

    Ref<Sprite> sprite;
    float rate = 10;  // new ones a second
    bool emits = true;
    // They move along with the object; otherwise they stay behind when it moves.
    bool inLocalSpace = false;
    bool playsAtOnce = true;

    // A particle's life. It begins anywhere in `area`, whose middle is the object.
    Vector2 area;
    float lifetime = 1;                // seconds
    Vector2 velocity, velocitySpread;  // units a second; the spread goes to both sides
    Gradient color;                    // from birth, 0, to death, 1
    Curve size = Curve::Flat(1);       // from birth to death, as a factor

    // Stopped, it makes no new ones; those that are there live on.
    void Play() { m_plays = true; }
    void Stop() { m_plays = false; }
    bool IsPlaying() const { return m_plays; }
    int Count() const { return int(m_particles.size()); }

    void Draw(Painter& painter, const Placement& place, const Rect& view) override;

protected:
    void WakeStep() override { m_plays = playsAtOnce; }
    void DisableStep() override { m_particles.clear(); }
    void LateStep() override;

private:
    struct Particle {
        Vector2 place, velocity;
        float age = 0;
    };
    Particle Make();

    std::vector<Particle> m_particles;  // the oldest first
    bool m_plays = false;
    float m_owed = 0;
};

}  // namespace engine
