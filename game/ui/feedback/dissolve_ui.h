// Dissolves a graphic. The renderer has no dissolve shader, so it is drawn as a fade. The program does not use it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace engine {
class Graphic;
}

namespace game {
using namespace engine;

// Says how the edge's colour combines with the graphic's.
enum class ColorMode { None, Set, Add, Sub };

class DissolveUI : public Component {
    COMPONENT(DissolveUI)
  public:
    float GetLocation() const { return location; }

    float GetWidth() const { return width; }

    float GetSoftness() const { return softness; }

    Color GetColor() const { return color; }

    // Sets the progress, from 0 (intact) to 1 (gone).
    void SetLocation(float part);

    void SetWidth(float part) { width = Clamp(part, 0, 1); }

    void SetSoftness(float part) { softness = Clamp(part, 0, 1); }

    void SetColor(Color edge) { color = edge; }

    // Returns the two packed numbers that a dissolve shader needs for a vertex at this local point.
    Vec2 Packed(Vec2 point) const;

  private:
    void OnEnable() override;
    void OnDisable() override;
    float location = 0.5f, width = 0.5f, softness = 0.5f;
    // The colour of the dissolving edge.
    Color color{0, 64, 255, 255};
    ColorMode colorMode = ColorMode::Add;
    Ref<Graphic> graphic;
    // The graphic's own alpha, which the effect lowers and then restores.
    float originalAlpha = 1;
};

} // namespace game
