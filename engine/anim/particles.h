// A particle system, drawn as one graphic. Its settings usually come from a style: <Particles name="Fx" style="hearts"/>
#pragma once
#include "engine/render/sprite.h"
#include "engine/ui/graphic.h"

namespace engine {

class Particles : public Graphic {
    COMPONENT(Particles)
  public:
    Particles() { touchable = false; }

    // Removes all particles and starts the emission from the beginning.
    void Play();

    // Stops emitting. Living particles go on to their end.
    void Stop() { playing = false; }

    // Removes all particles.
    void Clear();

    // Returns whether particles are being emitted.
    bool IsPlaying() const { return playing; }

    // Returns whether particles are being emitted or any is still alive.
    bool IsAlive() const { return playing || Count(); }

    int Count() const { return int(particles.size()); }

    // Waits until the particle system is no longer alive. Hiding it ends it too.
    Async<> End();
    // Raised once after each Play, in the first frame in which the object is visible and the system no longer alive.
    Event<Ref<Particles>> stopped;

    // Of the settings below, each range gives every particle a random value of its own.

    // Without a sprite, particles are drawn as confetti.
    Sprite sprite;
    // Each particle gets one of these colours.
    std::vector<Color> colors;
    // The number of particles that are emitted at the start.
    int burst = 16;
    // The number of particles that are emitted each second after that.
    float rate = 0;
    // The time before the emission and the time that it lasts, in seconds.
    float delay = 0, duration = 1;
    // Restarts the emission after its duration.
    bool loops = false;
    // The range of lifetimes, in seconds.
    Vec2 lives{1, 1};
    // The emission area, as fractions of the object's rectangle around its middle.
    Vec2 area;
    // The range of sizes, in canvas units.
    Vec2 sizes{32, 32};
    // The factors for a particle's size at the start and at the end of its life.
    Vec2 swell{1, 1};
    // The range of speeds, in canvas units a second.
    Vec2 speeds{200, 400};
    // The direction of emission in degrees, counter-clockwise; 90 is up.
    float direction = 90;
    // The whole angle of the emission cone around that direction, in degrees.
    float spread = 360;
    // The downward acceleration, in canvas units per second squared.
    float fall = 0;
    // The rate at which particles slow down: after a second, exp(-drag) of the speed is left.
    float drag = 0;
    // The amplitude of the side-to-side motion, in canvas units.
    float sway = 0;
    // The range of rotation speeds, in degrees a second.
    Vec2 spins;
    // Makes particles flip over like falling paper.
    bool tumbles = false;
    // Starts the emission whenever the object is shown. Otherwise only Play does.
    bool whenShown = true;
    // Keeps running while the game's time is stopped.
    bool realTime = false;

  private:
    struct Particle {
        Vec2 position, velocity;
        float age, lifetime, size, angle, spin;
        // Shifts the particle's sway and tumble against those of the others.
        float phase;
        Color color;
    };

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void Draw(Painter& painter) const override;
    // Spawns the particles of this frame.
    void Emit(float seconds);
    void Spawn();
    // Ages and moves the particles, and removes those whose life has ended.
    void Advance(float seconds);
    void DrawParticle(Painter& painter, const Particle& particle) const;

    std::vector<Particle> particles;
    // The time since the emission began, which is negative during the delay.
    float time = 0;
    // The particles that have not been spawned yet. Its fraction is carried over to the next frame.
    float pendingCount = 0;
    // Stopped has not yet been raised for the last Play.
    bool playing = false, stopPending = false;
};

} // namespace engine
