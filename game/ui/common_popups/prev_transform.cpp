/*
 * Saves an object's place in the hierarchy and restores it on request.
 */
#include "game/ui/common_popups/prev_transform.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"

namespace game {

DESCRIBE(PrevTransform, Component);

// A root object records null, which makes ReturnToPrevParent do nothing.
void PrevTransform::SavePrevParent() { SavePrevParent(GetObject().IsRoot() ? nullptr : &GetObject().Parent()); }

void PrevTransform::SavePrevParent(Ref<Object> parent) {
    prevTransform = parent;
    LocalPosition = GetObject().GetPlacement().position;
    Scale = GetObject().GetPlacement().scale;
}

void PrevTransform::ReturnToPrevParent() {
    if (!prevTransform) return;
    // The parent comes first, because the saved position and scale are relative to it.
    GetObject().SetParent(prevTransform);
    GetObject().SetPosition(LocalPosition);
    GetObject().SetScale(Scale);
}

} // namespace game
