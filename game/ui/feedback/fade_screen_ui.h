// A colour over a whole screen, for stories: how much of it can be seen is told anew each frame.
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

    void SetTextureColor(Color color) { _color = color; } // from the next alpha on

  private:
    void OnWake() override { SetFadeAlpha(0); }

    Ref<Image> _fadeImage;
    Color _color = 0x000000;
};

} // namespace game
