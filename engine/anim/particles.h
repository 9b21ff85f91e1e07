// A cloud of small sprites, drawn as one graphic. What it looks like is a style: <Particles name="Fx" style="hearts"/>
#pragma once
#include "engine/render/sprite.h"
#include "engine/ui/graphic.h"

namespace engine {

class Particles : public Graphic {
    COMPONENT(Particles)
  public:
    Particles() { touchable = false; }

    // Restarts the emission, as showing the object does.
    void Play();

    // Stops emitting. Living particles go on to their end.
    void Stop() { playing = false; }

    // Removes all particles.
    void Clear();

    // Returns whether particles are being emitted.
    bool IsPlaying() const { return playing; }

    // Returns whether particles are being emitted or any is still alive.
    bool IsAlive() const { return playing || Count(); }

    int Count() const { return int(all.size()); }

    // Waits until the system is no longer alive, or is hidden.
    Async<> End();
    // Raised once after each Play, in the first frame in which it is shown and no longer alive, whatever ended it.
    Event<Ref<Particles>> Stopped;

    // Where there are two numbers, each particle has its own between them.
    // Without a sprite, particles are drawn as confetti.
    Sprite sprite;
    // Each particle gets one of these colours.
    std::vector<Color> colors;
    // So many particles are emitted at the start.
    int burst = 16;
    // So many are emitted each second after that.
    float rate = 0;
    float delay = 0, duration = 1;
    // Restarts the emission after its duration.
    bool loops = false;
    // Gives the range of lifetimes, in seconds.
    Vec2 lives{1, 1};
    // Gives the emission area, as fractions of the object's rectangle around its middle.
    Vec2 area;
    // Gives the range of sizes, in canvas units.
    Vec2 sizes{32, 32};
    // Scales a particle's size at the start and at the end of its life.
    Vec2 swell{1, 1};
    // Gives the range of speeds, in canvas units a second.
    Vec2 speeds{200, 400};
    // This is measured in degrees, counter-clockwise; 90 is up.
    float direction = 90;
    // This is the whole angle of the cone around the direction.
    float spread = 360;
    // This is the downward acceleration.
    float fall = 0;
    // This is the fraction of its speed that a particle loses in a second.
    float drag = 0;
    // This is the amplitude of the side-to-side motion.
    float sway = 0;
    // Gives the range of rotation speeds, in degrees a second.
    Vec2 spins;
    // Makes particles flip over like falling paper.
    bool tumbles = false;
    // Plays whenever the object is shown; otherwise only on Play.
    bool whenShown = true;
    // Keeps running while the game's time is stopped.
    bool realTime = false;

  private:
    struct Particle {
        Vec2 at, speed;
        float age, life, size, angle, spin, phase;
        Color color;
    };

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void Draw(Painter& painter) const override;
    void Emit(float seconds);
    void Add();
    void Move(float seconds);

    std::vector<Particle> all;
    float time = 0, due = 0;
    bool playing = false, endIsDue = false;
};

} // namespace engine
