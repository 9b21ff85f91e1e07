/*
 * Fades an image and the images below it to one colour, with an optional slide into place. Each
 * image gets its own temporary fader component, which holds the start and end values, is driven by
 * a linear tween and detaches itself at the end.
 */
#include "game/scenario/narvo/stage/sprite_fader.h"
#include "engine/core/describe.h"

namespace game::Narvo {

DESCRIBE(SpriteFader, Component);

Tween SpriteFader::FadeSprite(Ref<Image> image, Color targetColor, float duration, Vec2 slideOffset) {
    if (!image) return {};
    // The image itself is skipped here and faded last, because its tween is the one the caller
    // gets.
    for (Ref<Image> below : image->GetObject().AllInChildren<Image>())
        if (below != image) FadeOne(*below, targetColor, duration, slideOffset);
    return FadeOne(*image, targetColor, duration, slideOffset);
}

Tween SpriteFader::FadeOne(Image& image, Color targetColor, float duration, Vec2 slideOffset) {
    Object& object = image.GetObject();
    // Two faders on one object would both write its colour, so the older ones are stopped first.
    // The new fade then starts from the colour reached so far, without a jump.
    for (Ref<SpriteFader> older : object.All<SpriteFader>()) {
        older->fade.Stop();
        older->Detach();
    }
    if (duration <= 0) {
        image.SetColor(targetColor);
        return {};
    }
    SpriteFader& fader = *object.Add<SpriteFader>();
    fader.spriteRenderer = &image;
    fader.startColor = image.GetColor();
    fader.endColor = targetColor;
    fader.slideOffset = slideOffset;
    fader.endPosition = object.GetPlacement().position;
    fader.fade = Tween::Of(&fader, 0, 1, duration, &Self::Show, Ease::Linear).AtEnd(&fader, &Self::Detach);
    return fader.fade;
}

void SpriteFader::Show(double part) {
    float eased = Smooth(float(part));
    spriteRenderer->SetColor(startColor.Toward(endColor, eased));
    // With an offset of 100 units and an eased value of 0.25, 75 units are left. Without an offset
    // the position is not written, so a fade does not disturb another movement of the object.
    if (slideOffset != Vec2()) GetObject().SetPosition(endPosition + Vec3(slideOffset * (1 - eased)));
}

} // namespace game::Narvo
