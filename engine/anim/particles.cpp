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

constexpr size_t Most = 1000; // This limits one cloud, whatever its settings say.

static float Between(Vec2 ends) { return RandomFloat(ends.x, ends.y); }

void Particles::Play() {
    Clear();
    playing = true;
    endIsDue = true;
    time = -delay;
}

void Particles::Clear() {
    playing = false;
    all.clear();
    Changed();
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
        Move(seconds);
        if (playing) Emit(seconds);
        Changed();
    }
    if (!IsAlive() && std::exchange(endIsDue, false)) Stopped(this);
}

void Particles::Emit(float seconds) {
    bool begins = time <= 0 && time + seconds > 0;
    time += seconds;
    if (time <= 0) return;
    if (begins) due = float(burst);
    due += rate * std::min(seconds, time);
    for (; due >= 1 && all.size() < Most; due -= 1) Add();
    if (time < duration) return;
    playing = loops;
    time = 0;
}

void Particles::Add() {
    Rect space = GetObject().GetRect();
    Vec2 offset{RandomFloat(-0.5f, 0.5f) * area.x * space.width, RandomFloat(-0.5f, 0.5f) * area.y * space.height};
    float way = (direction + RandomFloat(-0.5f, 0.5f) * spread) * Degree, speed = Between(speeds);
    all.push_back({.at = space.Center() + offset,
                   .speed = {std::cos(way) * speed, std::sin(way) * speed},
                   .age = 0,
                   .life = std::max(Between(lives), 0.01f),
                   .size = Between(sizes),
                   .angle = spins == Vec2() ? 0 : RandomFloat(0, 360),
                   .spin = Between(spins),
                   .phase = RandomFloat(0, 2 * Pi),
                   .color = colors.empty() ? Color() : colors[RandomInt(0, int(colors.size()))]});
}

void Particles::Move(float seconds) {
    for (Particle& p : all) {
        p.age += seconds;
        p.at = p.at + p.speed * seconds;
        p.speed = p.speed * std::exp(-drag * seconds) - Vec2(0, fall * seconds);
        p.angle += p.spin * seconds;
    }
    std::erase_if(all, [](const Particle& p) { return p.age >= p.life; });
}

void Particles::Draw(Painter& painter) const {
    // In radians a second, and in shares of a particle's life.
    constexpr float TumbleSpeed = 7, SwaySpeed = 3, FadeIn = 1 / 8.f, FadeOut = 1 / 3.f;
    for (const Particle& p : all) {
        float part = p.age / p.life, size = p.size * Lerp(swell.x, swell.y, part) / 2;
        Vec2 shape = sprite ? sprite.Size() * (1 / std::max({sprite.Size().x, sprite.Size().y, 1.f})) : Vec2(1, 0.6f);
        if (tumbles) shape.y *= std::cos(p.age * TumbleSpeed + p.phase);
        Vec2 at = p.at + Vec2(std::sin(p.age * SwaySpeed + p.phase) * sway, 0);
        Vec2 right = Vec2(std::cos(p.angle * Degree), std::sin(p.angle * Degree)) * (size * shape.x);
        Vec2 up = Vec2(-std::sin(p.angle * Degree), std::cos(p.angle * Degree)) * (size * shape.y);
        float seen = std::min({1.f, part / FadeIn, (1 - part) / FadeOut});
        Color tone = p.color.Times(color);
        tone = tone.WithAlpha(tone.Alpha() * seen);
        painter.Draw(sprite, {{at - right - up, {0, 0}, tone},
                              {at + right - up, {1, 0}, tone},
                              {at + right + up, {1, 1}, tone},
                              {at - right + up, {0, 1}, tone}});
    }
}

} // namespace engine
