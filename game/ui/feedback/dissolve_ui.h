// Lets a picture dissolve: shown as a fade. Packed tells what a shader with a burning edge would need at each corner.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace engine {
class Graphic;
}

namespace game {
using namespace engine;

enum class ColorMode { None, Set, Add, Sub }; // what the edge's colour does to the picture's

class DissolveUI : public Component {
    COMPONENT(DissolveUI)
  public:
    float GetLocation() const { return location; }

    void SetLocation(float part); // 0: all of it is there; 1: nothing is left

    void SetWidth(float part) { width = Clamp(part, 0, 1); }

    void SetSoftness(float part) { softness = Clamp(part, 0, 1); }

    void SetColor(Color edge) { color = edge; }

    Vec2 Packed(Vec2 point) const; // in the picture's own terms

  private:
    void OnEnable() override;
    void OnDisable() override;
    float location = 0.5f, width = 0.5f, softness = 0.5f;
    Color color{0, 64, 255, 255}; // of the edge
    ColorMode colorMode = ColorMode::Add;
    Ref<Graphic> graphic;
    float whole = 1; // the picture's own alpha
};

} // namespace game
