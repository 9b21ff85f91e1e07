#include "game/ui/popup/popup_afterimage.h"
#include "engine/anim/clip_player.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"

namespace game {

DESCRIBE(PopupAfterimage, Component);

static bool OnlyDraws(const Component& component) {
    for (const TypeInfo* type : {&Image::Type(), &RawImage::Type(), &Text::Type(), &RichText::Type(), &Group::Type(), &Clip::Type()})
        if (&component.GetType() == type) return true;
    return false;
}

// The names go too, so that nobody who looks for the popup's widgets finds these.
static void KeepOnlyGraphics(Object& object) {
    object.SetName("");
    if (Ref<Text> text = object.Get<Text>()) text->key.clear(); // Waking would look it up again, in place of what it shows.
    for (Ref<Component> component : object.All())
        if (!OnlyDraws(*component)) component->Detach();
    for (Ref<Object> child : object.Children()) KeepOnlyGraphics(*child);
}

static void PlayWhenShown(Object& object, const char* motion) {
    object.Add<ClipPlayer>([motion](ClipPlayer& player) {
        player.motion = motion;
        player.whenShown = true;
        player.realTime = true;
    });
}

void PopupAfterimage::Show(const Object& popup, Ref<Object> layer) {
    Ref<Object> afterimage = Object::Create("Afterimage", layer);
    afterimage->FillParent();
    afterimage->SetActive(false); // The components of the copy must not wake.
    Layout::Settle(); // The copy has no layout groups, so it keeps the places that it is made with.
    Ref<Object> copy = popup.Copy(afterimage);
    Ref<Object> box = copy->Find("Box");
    KeepOnlyGraphics(*copy);
    if (box) PlayWhenShown(*box, "Close");
    afterimage->Add<Group>()->SetTouchable(false);
    PlayWhenShown(*afterimage, "FadeOut");
    afterimage->Add<PopupAfterimage>();
    afterimage->SetActive(true);
}

void PopupAfterimage::OnFrame() {
    if (!GetObject().Get<ClipPlayer>()->IsPlaying()) GetObject().Destroy();
}

} // namespace game
