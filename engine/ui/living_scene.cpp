/*
 * Puts figure objects on the picture of the object's image. OnLate notices a new picture and
 * replaces all figures, and PlaceFigures fits them to the shown picture, both then and at each
 * resize.
 */
#include "engine/ui/living_scene.h"
#include "engine/core/describe.h"
#include "engine/ui/breathing.h"
#include "engine/ui/fitted_rect.h"
#include "engine/ui/living_face.h"

namespace engine {

DESCRIBE(LivingScene, Widget);

void LivingScene::OnWake() { image = GetObject().Get<Image>(); }

void LivingScene::OnLate() {
    if (place != image->GetSprite()) ReplaceFigures();
}

void LivingScene::ReplaceFigures() {
    place = image->GetSprite();
    for (const Figure& figure : figures) figure.object->DetachAndDestroy();
    figures.clear();
    if (!place) return;
    for (const Overlay& overlay : FindOverlays(place.Name() + "_figures")) {
        Ref<Object> object = Object::Create("Figure" + overlay.name, ObjectRef());
        // The figures take the first places among the children, in the sheet's order.
        object->SetSiblingIndex(int(figures.size()));
        object->Add<Image>([&](Image& made) { made.sprite = overlay.sprite; })->SetTouchable(false);
        object->Add<Breathing>();
        // Needs the Image added above, which LivingFace looks up when it wakes.
        object->Add<LivingFace>();
        figures.push_back({overlay, object});
    }
    PlaceFigures();
}

void LivingScene::PlaceFigures() const {
    Rect space = GetObject().GetRect();
    for (const auto& [overlay, object] : figures) {
        Rect target = overlay.PlaceOn(place.Size(), FittedRect(place.Size(), space, image->fit));
        object->SetSize({target.width, target.height});
        // Positions count from the middle of this object's rectangle.
        object->SetPosition(Vec3(target.Center() - space.Center()));
    }
}

} // namespace engine
