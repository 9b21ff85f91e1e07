/*
 * Binds a root object to a screen's record and switches it on and off.
 */
#include "game/app/loading/contents_ui.h"

namespace game {

CContentsUI::~CContentsUI() {
    if (ui_root_object) ui_root_object->Destroy();
}

bool CContentsUI::SetRootGameObject(Ref<Object> object) {
    // Replacing a live root would leave the old one without a record to destroy it.
    if (!object || ui_root_object) return false;
    ui_root_object = object;
    return true;
}

void CContentsUI::Enable() {
    if (ui_root_object) ui_root_object->SetActive(true);
}

void CContentsUI::Disable() {
    if (ui_root_object) ui_root_object->SetActive(false);
}

} // namespace game
