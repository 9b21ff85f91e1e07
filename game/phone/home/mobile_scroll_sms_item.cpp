#include "game/phone/home/mobile_scroll_sms_item.h"
#include "engine/core/describe.h"
#include "engine/text/utf.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/strings.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_string_manager.h"

namespace game {

DESCRIBE(MobileScrollSMSItem, MobileScrollItem);

// The first line of a new conversation is not given away.
static std::string PreviewOf(const MobileBaseDB& last) {
    if (last.StringKey.empty()) return "";
    if (last.Seq == 1 && last.Read != 1)
        return GetString(last.Actor == MEMBER_TYPE::USER ? "Mobile_SMS_BTN_Now_Sendable" : "Common_Notification_New_Message");
    return Replaced(CMobileStringManager::GetString(last.StringKey), "{user}", MobileMemberName(MEMBER_TYPE::USER));
}

void MobileScrollSMSItem::SetDB(const MobileTopDB& thread) {
    const auto member = MEMBER_TYPE(thread.btid);
    SetName(MobileMemberName(member), false);
    SetProfile(member);
    IsNew = thread.badge > 0;
    SetInfo(PreviewOf(thread.data), true);
}

} // namespace game
