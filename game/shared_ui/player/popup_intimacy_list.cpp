/*
 * Fills the gauges of a list with the members of Member_Show_List, matched by position. OnWake
 * does this for the popup's own container; SetData needs no popup, so it can fill the rows of
 * another screen in the same way.
 */
#include "game/shared_ui/player/popup_intimacy_list.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "game/app/system/defines.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/member_intimacy_gauge.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupIntimacyList::Kind = POPUP_TYPE::INTIMACY_LIST_POPUP;
DESCRIBE(PopupIntimacyList, Popup, FIELD(container1, "Box/Layout/MemberFriendlyContainer"), FIELD(GuideButton, "Box/Title/Btn_Info"),
         FIELD(OKButton, "Box/BtnClose"));

void PopupIntimacyList::OnWake() {
    SetData(container1);
    GuideButton->Bind(this, [] { return CCorvaneSDK::ShowGameGuide("3678"); });
    OKButton->Bind(this, &PopupIntimacyList::OnBackKeyPress);
}

void PopupIntimacyList::SetData(Ref<Object> rows) {
    std::vector<Ref<MemberIntimacyGauge>> gauges = rows->AllInChildren<MemberIntimacyGauge>(true);
    // The shorter side sets the limit: with 7 members and 5 gauges the last two members are left
    // out, and with more gauges than members the surplus gauges keep their contents.
    for (size_t i = 0; i < std::min(gauges.size(), std::size(CDefines::Member_Show_List)); ++i) {
        MEMBER_TYPE member = CDefines::Member_Show_List[i];
        gauges[i]->SetData(CardImages::GetFriendlySprite(member), CMemberManager::GetMemberData(member));
    }
}

} // namespace game
