/*
 * Simulates short-lived particles and draws each as a tinted rectangle. Play starts the clock, and
 * OnFrame then moves the existing particles, emits new ones and asks for a redraw. Emission can
 * end before the last particle does, and `stopped` is called once after each Play, when IsAlive
 * has become false.
 */
#include "engine/anim/particles.h"
#include "engine/core/describe.h"
#include "engine/core/random.h"
#include "engine/render/painter.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

DESCRIBE(Particles, Graphic, FIELD(sprite), FIELD(colors), FIELD(burst), FIELD(rate), FIELD(delay), FIELD(duration), FIELD(loops),
         FIELD(lives), FIELD(area), FIELD(sizes), FIELD(swell), FIELD(speeds), FIELD(direction), FIELD(spread), FIELD(fall), FIELD(drag),
         FIELD(sway), FIELD(spins), FIELD(tumbles), FIELD(whenShown), FIELD(realTime), METHOD(Play), METHOD(Stop), METHOD(Clear));

constexpr size_t MaxParticles = 1000; // The limit for one particle system, whatever its settings say.
constexpr Vec2 ConfettiAspect{1, 0.6f}; // The shape of a particle without a sprite.

static float RandomBetween(Vec2 range) { return RandomFloat(range.x, range.y); }

void Particles::Play() {
    // Must come first, because it turns `playing` off.
    Clear();
    playing = true;
    stopPending = true;
    // The clock starts below zero, and Emit spawns nothing until it has passed zero.
    time = -delay;
}

void Particles::Clear() {
    playing = false;
    particles.clear();
    Redraw();
}

Async<> Particles::End() {
    while (IsAlive()) co_await NextFrame();
}

void Particles::OnEnable() {
    if (whenShown) Play();
}

void Particles::OnDisable() { Clear(); }

void Particles::OnFrame() {
    if (IsAlive()) {
        float seconds = realTime ? Time::RealFrame() : Time::Frame();
        Advance(seconds);
        if (playing) Emit(seconds);
        Redraw();
    }
    // The flag is cleared before the call, so a handler that calls Play again gets its own notice
    // later.
    if (!IsAlive() && std::exchange(stopPending, false)) stopped(this);
}

void Particles::Emit(float seconds) {
    // Holds in the one frame in which the clock passes zero. A loop sets the clock back to 0, so
    // each round has its burst but not the delay.
    bool begins = time <= 0 && time + seconds > 0;
    time += seconds;
    if (time <= 0) return;
    if (begins) pendingCount = float(burst);
    // Counts only the part of the frame after the delay: if 0.006 of 0.016 seconds remain, only
    // those count.
    pendingCount += rate * std::min(seconds, time);
    // The fraction is carried over: a rate of 20 at 60 frames a second adds a third each time,
    // which makes one particle every three frames.
    for (; pendingCount >= 1 && particles.size() < MaxParticles; pendingCount -= 1) Spawn();
    if (time < duration) return;
    playing = loops;
    time = 0;
}

void Particles::Spawn() {
    Rect space = GetObject().GetRect();
    Vec2 offset{RandomFloat(-0.5f, 0.5f) * area.x * space.width, RandomFloat(-0.5f, 0.5f) * area.y * space.height};
    // `spread` is the whole width of the fan: direction 90 with spread 40 gives 70 to 110 degrees.
    float angle = (direction + RandomFloat(-0.5f, 0.5f) * spread) * Degree;
    float speed = RandomBetween(speeds);
    // The least lifetime keeps DrawParticle from dividing by zero.
    particles.push_back({.position = space.Center() + offset,
                         .velocity = {std::cos(angle) * speed, std::sin(angle) * speed},
                         .age = 0,
                         .lifetime = std::max(RandomBetween(lives), 0.01f),
                         .size = RandomBetween(sizes),
                         .angle = spins == Vec2() ? 0 : RandomFloat(0, 360),
                         .spin = RandomBetween(spins),
                         .phase = RandomFloat(0, 2 * Pi),
                         .color = colors.empty() ? Color() : colors[RandomInt(0, int(colors.size()))]});
}

void Particles::Advance(float seconds) {
    for (Particle& p : particles) {
        p.age += seconds;
        p.position = p.position + p.velocity * seconds;
        // The exponential slows particles equally at any frame rate, as two half steps multiply to
        // one whole step.
        p.velocity = p.velocity * std::exp(-drag * seconds) - Vec2(0, fall * seconds);
        p.angle += p.spin * seconds;
    }
    // Leaves only particles with a progress below 1, so the opacity does not become negative.
    std::erase_if(particles, [](const Particle& p) { return p.age >= p.lifetime; });
}

void Particles::Draw(Painter& painter) const {
    for (const Particle& particle : particles) DrawParticle(painter, particle);
}

void Particles::DrawParticle(Painter& painter, const Particle& p) const {
    constexpr float TumbleSpeed = 7, SwaySpeed = 3; // In radians a second.
    constexpr float FadeIn = 1 / 8.f, FadeOut = 1 / 3.f; // As fractions of a particle's lifetime.
    float progress = p.age / p.lifetime;
    float halfSize = p.size * Lerp(swell.x, swell.y, progress) / 2;
    // Scales the longer side to 1: a sprite of 200 by 100 gives 1 by 0.5.
    Vec2 aspect = sprite ? sprite.Size() * (1 / std::max({sprite.Size().x, sprite.Size().y, 1.f})) : ConfettiAspect;
    // Squeezing the height through zero and below looks like a sheet turning over.
    if (tumbles) aspect.y *= std::cos(p.age * TumbleSpeed + p.phase);

    Vec2 center = p.position + Vec2(std::sin(p.age * SwaySpeed + p.phase) * sway, 0);
    Vec2 right = Vec2(std::cos(p.angle * Degree), std::sin(p.angle * Degree)) * (halfSize * aspect.x);
    Vec2 up = Vec2(-std::sin(p.angle * Degree), std::cos(p.angle * Degree)) * (halfSize * aspect.y);

    // A particle that lives 2.4 seconds fades in for 0.3 and out during its last 0.8.
    float opacity = std::min({1.f, progress / FadeIn, (1 - progress) / FadeOut});
    Color tint = p.color.Times(color);
    tint = tint.WithAlpha(tint.Alpha() * opacity);
    painter.Draw(sprite, {{center - right - up, {0, 0}, tint},
                          {center + right - up, {1, 0}, tint},
                          {center + right + up, {1, 1}, tint},
                          {center - right + up, {0, 1}, tint}});
}

} // namespace engine
