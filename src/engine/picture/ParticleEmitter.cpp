/*
 * Keeps a list of particles that age, move and die in LateStep and are drawn as quads in Draw.
 * Make appends new ones at the end with age 0, so the list stays sorted by age. Whether a
 * particle's place is in the object's space or the world's is settled when it is made, and Draw
 * reads it the same way, so both depend on inLocalSpace.
 */
#include "engine/picture/ParticleEmitter.h"

#include <algorithm>
#include <random>

#include "engine/data/Fields.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/picture/Painter.h"

namespace engine {
namespace {

constexpr int mostParticles = 10'000;

// Of their own, so that weather doesn't change what the game draws.
PerGame<std::minstd_rand> numbers;

}  // namespace

ENGINE_FIELDS(ParticleEmitter, sprite, rate, emits, inLocalSpace, playsAtOnce, area, lifetime,
              velocity, velocitySpread, color, size)

void ParticleEmitter::ReadFrom(const Json& from, References& references) {
    ClassInfo().ReadFields(from, this, references);
    // With a steady rate, rate times lifetime is how many live at once: 10 a second that last 3
    // seconds make 30. LateStep keeps to the limit even if this is exceeded.
    if (rate * lifetime > mostParticles)
        (from["rate"] ? from["rate"] : from)
            .Report("at this rate there would be more than " + std::to_string(mostParticles) +
                    " particles at a time");
}

ParticleEmitter::Particle ParticleEmitter::Make() {
    auto around = [this](float reach) {
        return reach * std::uniform_real_distribution<float>(-1, 1)(*numbers);
    };
    Vector2 place{around(area.x / 2), around(area.y / 2)};
    if (!inLocalSpace) place = Vector2(Owner()->WorldPlacement().ToOuter(Vector3(place)));
    return {place, velocity + Vector2{around(velocitySpread.x), around(velocitySpread.y)}};
}

void ParticleEmitter::LateStep() {
    float passed = Time::Delta();
    for (Particle& particle : m_particles) {
        particle.age += passed;
        particle.place += particle.velocity * passed;
    }
    // Runs even when stopped, so that the remaining particles die out. Those left are younger than
    // lifetime, which keeps the age in Draw below 1.
    std::erase_if(m_particles, [this](const Particle& each) { return each.age >= lifetime; });
    if (!m_plays || !emits || lifetime <= 0) return;
    const float room = float(mostParticles - Count());
    // Fractions carry over to later frames: 30 a second over 0.05 seconds owes 1.5, so one is made
    // and 0.5 stays. Capping at the free room keeps a full emitter from saving up a burst.
    for (m_owed = std::min(m_owed + std::max(rate, 0.0f) * passed, room); m_owed >= 1; --m_owed)
        m_particles.push_back(Make());
}

void ParticleEmitter::Draw(Painter& painter, const Placement& place, const Rect&) {
    if (!sprite || !sprite->texture) return;
    Vector2 half = sprite->Size() / (2 * sprite->pixelsPerUnit);
    Rect part = sprite->TexturePart();
    for (const Particle& particle : m_particles) {
        Vector2 middle =
            inLocalSpace ? Vector2(place.ToOuter(Vector3(particle.place))) : particle.place;
        float age = particle.age / lifetime;
        Vector2 reach = half * size.At(age);
        Vector2 low = middle - reach, high = middle + reach;
        painter.Draw(*sprite->texture,
                     Quad({{low, {high.x, low.y}, high, {low.x, high.y}}}, part, color.At(age)),
                     material);
    }
}

}  // namespace engine
