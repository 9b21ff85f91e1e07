#include "game/cards/popups/popup_pfofile_select.h"
#include "engine/ui/button.h"
#include "game/cards/fullscreen/slot_profile.h"

namespace game {

DESCRIBE(PopupPfofileSelect, Popup, FIELD(pictures, "Box/Pictures/Content"), FIELD(okButton, "Box/Btn_Ok"));

void PopupPfofileSelect::OnWake() {
    pictures->DestroyAllChild();
    pictures->SetProfileImageSlot();
    okButton->Bind(this, [this] { Close(FirstButton); });
}

void PopupPfofileSelect::OnDestroy() {
    if (pictures) pictures->Remove();
}

long PopupPfofileSelect::GetSelectedProfileImage() const { return pictures->GetSelectedProfileImage(); }

} // namespace game
