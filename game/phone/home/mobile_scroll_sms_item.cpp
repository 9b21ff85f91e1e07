/*
 * Shows a member's thread with a preview of its last message. SetDB only stores the record and the
 * tap action, so the row changes when SetItem, from the base class, calls SetUI afterwards.
 */
#include "game/phone/home/mobile_scroll_sms_item.h"
#include "engine/core/describe.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_string_manager.h"

namespace game {

DESCRIBE(MobileScrollSMSItem, MobileScrollItem);

// The first line of a new conversation is not given away.
static std::string PreviewOf(const MobileBaseDB& last) {
    if (last.StringKey.empty()) return "";
    // With Seq 1 and Read 0 a fixed notice stands in for the message, chosen by whether its actor
    // is the user. With Read 1 the real text is shown.
    if (last.Seq == 1 && last.Read != 1)
        return GetString(last.Actor == MEMBER_TYPE::USER ? "Mobile_SMS_BTN_Now_Sendable" : "Common_Notification_New_Message");
    return Replaced(CMobileStringManager::GetString(last.StringKey), "{user}", MobileMemberName(MEMBER_TYPE::USER));
}

void MobileScrollSMSItem::Init() {
    MobileScrollItem::Init();
    // A row without a button is allowed, and then ignores taps.
    if (Ref<Button> button = GetObject().Get<Button>()) button->Bind(this, &Self::OnClick);
}

void MobileScrollSMSItem::OnClick() {
    CSoundManager::PlayEffect(SE_BTN_Cancel);
    clicked();
}

void MobileScrollSMSItem::SetDB(const MobileTopDB& thread, Callback onClick) {
    _TopDB = thread;
    clicked = onClick;
}

void MobileScrollSMSItem::SetUI() {
    auto member = MEMBER_TYPE(_TopDB.btid);
    SetName(MobileMemberName(member), false);
    SetProfile(member);
    IsNew = _TopDB.badge > 0;
    SetInfo(PreviewOf(_TopDB.data), true);
}

} // namespace game
