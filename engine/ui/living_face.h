// Lets the figure on its object's image blink, and move its mouth while it speaks. For a picture X, the overlays "blink" and "talk" come
// from the sheet X_face. A picture without them stays as it is.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/overlays.h"

namespace engine {

class Image;

class LivingFace : public Graphic {
    COMPONENT(LivingFace)
  public:
    LivingFace() { touchable = false; }

    void SetSpeaking(bool speaks) { isSpeaking = speaks; }

  private:
    void OnWake() override;
    void OnFrame() override;
    void Draw(Painter& painter) const override;
    void FindFace();

    Ref<Image> image;
    // The picture whose face these are.
    Sprite picture;
    Overlay blink, talk;
    // Shifts the blinks against those of other faces, in seconds.
    float delay = 0;
    bool isSpeaking = false;
    bool isBlinking = false, isMouthMoved = false;
};

} // namespace engine
