#pragma once
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Stands on an image's object for the length of one fade.
class SpriteFader : public Component {
    COMPONENT(SpriteFader)
  public:
    // Fades the image and all images below it, and slides each in from the offset (in canvas units).
    // A newer fade of the same image stops this one. The tween is null without an image and for a duration of 0.
    static Tween FadeSprite(Ref<Image> image, Color targetColor, float duration, Vec2 slideOffset = {});

  private:
    static Tween FadeOne(Image& image, Color targetColor, float duration, Vec2 slideOffset);
    void Show(double part);

    Ref<Image> spriteRenderer;
    Color startColor, endColor;
    Vec2 slideOffset;
    Vec3 endPosition;
    Tween fade;
};

} // namespace game::Narvo
