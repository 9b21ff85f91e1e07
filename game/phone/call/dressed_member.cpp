/*
 * Replaces whatever the parent holds with a filled copy of the page, handing the member's data to
 * the copy's CCosmeticPageObjInfo.
 */
#include "game/phone/call/dressed_member.h"
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "game/player/state/member.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/utility.h"

namespace game {

bool PlaceDressedMember(MEMBER_TYPE type, Ref<Object> page, Ref<Object> parent) {
    Ref<CMember> member = CMemberManager::GetMemberData(type);
    // Cleared before the checks, so a false result leaves no earlier caller on the parent.
    Utility::DestroyAllChild(parent);
    if (!member || !page || !page->Get<CCosmeticPageObjInfo>()) return false;
    Ref<Object> copy = page->Copy(parent);
    copy->FillParent();
    parent->SetActive(true);
    copy->SetActive(true);
    copy->Get<CCosmeticPageObjInfo>()->SetPageInfoData(member, true);
    return true;
}

} // namespace game
