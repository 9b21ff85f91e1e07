// A full-screen colour overlay. The story player sets its alpha every frame.
#pragma once
#include "engine/core/geometry.h"
#include "game/app/core/singleton_not_create.h"

namespace engine {
class Image;
}

namespace game {

class FadeScreenUI : public SingletonNotCreate<FadeScreenUI> {
    COMPONENT(FadeScreenUI)
  public:
    void SetFadeAlpha(float alpha);

    // Stores the colour; the next SetFadeAlpha applies it.
    void SetTextureColor(Color color) { _color = color; }

  private:
    void OnWake() override { SetFadeAlpha(0); }

    Ref<Image> _fadeImage;
    Color _color = 0x000000;
};

} // namespace game
