/*
 * Rebuilds the picture list on waking and closes with FirstButton on OK, while the choice itself
 * stays in the list.
 */
#include "game/cards/popups/popup_pfofile_select.h"
#include "engine/ui/button.h"
#include "game/cards/fullscreen/slot_profile.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupPfofileSelect::Kind = POPUP_TYPE::USERINFO_PROFILE_SELECT;
DESCRIBE(PopupPfofileSelect, Popup, FIELD(pictures, "Box/Pictures/Content"), FIELD(okButton, "Box/Btn_Ok"));

void PopupPfofileSelect::OnWake() {
    // Existing children go first, so that the slots are not added to them.
    pictures->DestroyAllChild();
    pictures->SetProfileImageSlot();
    okButton->Bind(this, [this] { Close(FirstButton); });
}

void PopupPfofileSelect::OnDestroy() {
    // The list may already be gone when the popup is destroyed.
    if (pictures) pictures->Remove();
}

long PopupPfofileSelect::GetSelectedProfileImage() const { return pictures->GetSelectedProfileImage(); }

} // namespace game
