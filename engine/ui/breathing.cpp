#include "engine/ui/breathing.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/core/time.h"
#include "engine/render/quads.h"
#include <cmath>

namespace engine {

DESCRIBE(Breathing, Widget, FIELD(depth), FIELD(period));

namespace {

// Gives each figure a beginning of its own, so that no two breathe as one.
struct Beginnings : Singleton<Beginnings> {
    float Next() {
        constexpr float GoldenRatio = 0.618034f; // Its multiples spread evenly, however many figures there are.
        last = std::fmod(last + GoldenRatio, 1.f);
        return last;
    }

    float last = 0;
};

} // namespace

void Breathing::OnWake() { beginning = Beginnings::Instance().Next(); }

void Breathing::OnFrame() {
    constexpr float LeastStep = 0.5f; // In canvas units. Smaller steps cannot be seen, and are not drawn.
    auto phase = float(std::fmod(Time::Game() / period + beginning, 1));
    float wanted = depth * (1 - std::cos(2 * Pi * phase)) / 2;
    if (std::abs(wanted - gain) * GetObject().GetRect().height < LeastStep) return;
    gain = wanted;
    GetObject().Redraw(Object::Moved);
}

void Breathing::ApplyTo(DrawState& drawState) const {
    float feet = drawState.rect.y;
    drawState.world = drawState.world * Affine{1, 0, 0, 1 + gain, 0, -feet * gain};
}

} // namespace engine
