/*
 * Shows a portrait cut out by a mask. The object's own image is disabled and serves as an inbox:
 * OnLate notices a new portrait there, passes it to a child image and leaves the mask in its
 * place. UseSoftMask must run first, because it finds or creates the parts that the other methods
 * use unchecked.
 */
#include "game/scenario/narvo/stage/mask_image.h"
#include "engine/core/describe.h"
#include "engine/text/utf.h"
#include "game/scenario/narvo/dialog/say_dialog.h"

namespace game::Narvo {

DESCRIBE(MaskImage, Component, METHOD(UseSoftMask), METHOD(UseCustomShader));

static bool IsMask(const Sprite& sprite) { return sprite.Name().ends_with("_mask"); }

void MaskImage::UseSoftMask() {
    Object& object = GetObject();
    // Copied objects can carry this suffix, which would keep the name from matching a character.
    std::string name = Replaced(object.GetName(), "(Clone)", "");
    for (Ref<Character> candidate : Character::ActiveCharacters())
        if (!character && candidate->GetObjectName() == name) character = candidate;

    maskImage = object.GetOrAdd<Image>();
    // Not drawn, yet its sprite and colour are still read.
    maskImage->SetEnabled(false);
    for (Ref<Object> child : object.Children())
        if (!realImage) realImage = child->Get<Image>();
    if (!realImage) {
        realImage = Object::Create("RealImage", &object)->Add<Image>([](Image& image) { image.fit = Fit::Inside; });
        realImage->GetObject().FillParent();
        realImage->SetTouchable(false);
        realImage->SetEnabled(false);
    }
    face = realImage->GetObject().GetOrAdd<LivingFace>();
    softMask = object.Get<Clip>();
    if (!softMask) softMask = object.Add<Clip>([](Clip& clip) { clip.readsGrey = true; });
}

void MaskImage::UseCustomShader() {
    showsUnmasked = true;
    ShowPortrait(GetPortrait());
}

// Once a mask has taken the image's place, the portrait is known from the field alone.
Sprite MaskImage::GetPortrait() const { return IsMask(maskImage->sprite) ? portrait : maskImage->sprite; }

void MaskImage::OnLate() {
    // Fades and tints applied to the hidden image reach the visible one this way.
    realImage->SetColor(maskImage->GetColor());
    if (maskImage->sprite != seenSprite && !IsMask(maskImage->sprite)) ShowPortrait(maskImage->sprite);
    // Read again after ShowPortrait, which may have put the mask there, so that the mask does not
    // count as a change.
    seenSprite = maskImage->sprite;
    face->SetSpeaking(character && SayDialog::IsTypingLineOf(*character));
}

void MaskImage::ShowPortrait(const Sprite& sprite) {
    portrait = sprite;
    Sprite mask = character ? character->GetPortraitMask(SpriteName(portrait)) : Sprite();
    // A portrait without a mask stays hidden until UseCustomShader has allowed it.
    bool isShown = mask || (showsUnmasked && portrait);
    realImage->SetSprite(isShown ? portrait : Sprite());
    realImage->SetEnabled(isShown); // An image without a sprite would draw a plain rectangle.
    softMask->SetMask(mask);
    if (mask) maskImage->SetSprite(mask);
}

} // namespace game::Narvo
