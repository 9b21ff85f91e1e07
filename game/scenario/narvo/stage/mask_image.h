#pragma once
#include "engine/ui/living_face.h"
#include "game/scenario/narvo/stage/character.h"

namespace game::Narvo {

// Cuts a portrait with its character's mask. The image on its own object only says what to show; the child "RealImage" shows it.
class MaskImage : public Component {
    COMPONENT(MaskImage)
  public:
    // Returns the portrait that the object's image was last given, although the image itself may hold the mask by now.
    Sprite GetPortrait() const;

    void UseSoftMask();
    // The renderer has one way to mask, so this differs only in that a portrait without a mask is shown whole.
    void UseCustomShader();

  private:
    void OnWake() override { UseSoftMask(); }

    void OnLate() override;
    void ShowPortrait(const Sprite& portrait);

    Ref<Character> character;
    Ref<Image> maskImage, realImage;
    Ref<Clip> softMask;
    Ref<LivingFace> face;
    Sprite seenSprite, portrait;
    bool showsUnmasked = false;
};

} // namespace game::Narvo
