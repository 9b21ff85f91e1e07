// A cloud of small sprites, drawn as one graphic. What it looks like is a style: <Particles name="Fx" style="hearts"/>
#pragma once
#include "engine/render/sprite.h"
#include "engine/ui/graphic.h"

namespace engine {

class Particles : public Graphic {
    COMPONENT(Particles)
  public:
    Particles() { touchable = false; }

    void Play(); // anew, as whenever it is shown

    void Stop() { playing = false; } // no new ones come; the others go on to their end

    void Clear(); // none is left

    bool IsPlaying() const { return playing; } // new ones still come

    bool IsAlive() const { return playing || Count(); } // or old ones are still there

    int Count() const { return int(all.size()); }

    Async<> End(); // until it is alive no more, or hidden
    Event<Ref<Particles>> Stopped;

    // Where there are two numbers, each particle has its own between them.
    Sprite sprite; // none: a scrap of paper
    std::vector<Color> colors; // each has one of them
    int burst = 16; // how many come at the beginning
    float rate = 0; // and how many a second from then on
    float delay = 0, duration = 1;
    bool loops = false; // begins again after its duration
    Vec2 lives{1, 1}; // in seconds
    Vec2 area; // where they begin: parts of the rectangle, around its middle
    Vec2 sizes{32, 32}; // in canvas units
    Vec2 swell{1, 1}; // their size at the beginning and at the end, as parts of that
    Vec2 speeds{200, 400}; // a second
    float direction = 90; // in degrees, against the clock; 90 is up
    float spread = 360; // to both sides of it, together
    float fall = 0; // how much faster downward with each second
    float drag = 0; // which part of the speed the air takes in a second
    float sway = 0; // from side to side
    Vec2 spins; // degrees a second
    bool tumbles = false; // as paper does
    bool whenShown = true; // else only when told
    bool realTime = false; // also while the game's time stands still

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
    bool playing = false;
};

} // namespace engine
