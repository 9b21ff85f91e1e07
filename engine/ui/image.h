// Shows a sprite in a rectangle.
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
    // Shows this sprite in place of the normal one. With null, the normal one shows again.
    void SetSpriteOverride(Sprite sprite);
    // Makes a gradient from the normal colour at the top to this one. A transparent colour switches it off.
    void SetBottomColor(Color color);
    void SetNativeSize();
    void SetFill(float fraction);
    Tween FillTo(float fraction, float seconds, Ease ease = DefaultEase);

    Sprite sprite;
    // A sliced image whose sprite has no border is drawn as a simple one.
    ImageKind kind = ImageKind::Sliced;
    Fit fit = Fit::Stretch;
    // The visible fraction, for the filled kinds.
    float fill = 1;
    // Fills from the right or the top, or counter-clockwise.
    bool fromEnd = false;
    Color bottomColor{0, 0, 0, 0};

  private:
    void Draw(Painter& painter) const override;
    void DrawRound(Painter& painter, const Rect& space) const;
    // Returns the colour at this height, which differs only in a gradient.
    Color ColorAt(float y, const Rect& space) const;
    bool Hits(Vec2 point) const override;
    Sprite instead;
};

// An Image under another name, for videos, the camera and files.
class RawImage : public Image {
    COMPONENT(RawImage)
};

} // namespace engine
