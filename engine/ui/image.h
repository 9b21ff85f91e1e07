// A picture in a rectangle.
#pragma once
#include "engine/render/sprite.h"
#include "engine/ui/graphic.h"

namespace engine {

enum class ImageKind { Simple, Sliced, FilledX, FilledY, FilledRound, FilledHalfRound, Tiled };
enum class Fit { Stretch, Inside, Cover };

class Image : public Graphic {
    COMPONENT(Image)
  public:
    const Sprite& GetSprite() const { return instead ? instead : sprite; }

    void SetSprite(Sprite sprite);
    void SetInstead(Sprite sprite); // shown while it is there; none: the usual one again
    void SetBottomColor(Color color); // of a gradient from the top's; none where it cannot be seen
    void SetNativeSize();
    void SetFill(float part);
    Tween FillTo(float part, float seconds, Ease ease = UsualEase);

    Sprite sprite;
    ImageKind kind = ImageKind::Sliced; // simple where the sprite has no border
    Fit fit = Fit::Stretch;
    float fill = 1; // of the filled kinds
    bool fromEnd = false;
    bool hitsPicture = false; // touches count only where the picture can be seen
    Color bottomColor{0, 0, 0, 0};

  private:
    void Draw(Painter& painter) const override;
    bool Hits(Vec2 point) const override;
    Sprite instead;
};

class RawImage : public Image { // for films, the camera and files: the same under another name
    COMPONENT(RawImage)
};

} // namespace engine
