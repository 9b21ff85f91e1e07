/*
 * Fills the profile popup from the one record that Init is given. SetData writes the plain values
 * into the widgets, and SetIntimacy matches the closeness records to the gauges by member id. The
 * record is not kept, so a changed profile shows only after another Init.
 */
#include "game/social/friends/popup_friend_information.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/shared_ui/player/member_intimacy_gauge.h"
#include "game/shared_ui/player/profile_image_control.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupFriendInformation::Kind = POPUP_TYPE::FRIEND_INTIMEAY;
DESCRIBE(PopupFriendInformation, Popup, FIELD(m_CloseButton, "Box/CloseBtn"), FIELD(picture, "Box/Top/Picture"),
         FIELD(m_Text_UserName, "Box/Top/About/Name"), FIELD(m_Level, "Box/Top/About/Level/Value"), FIELD(m_Exp, "Box/Top/About/Level/Exp"),
         FIELD(m_Text_Exp, "Box/Top/About/Level/ExpMax"), FIELD(m_ExpGauge, "Box/Top/About/Gauge"),
         FIELD(m_UserCodeValue, "Box/Top/About/Code/Value"), FIELD(m_Text_IntroduceMent, "Box/Words/Text"),
         FIELD(gauges, "Box/Intimacy/List"), FIELD(m_MemberSpriteDic.list));

void PopupFriendInformation::Init(const FriendIntimacyDB& profile) {
    SetData(profile);
    SetIntimacy(profile.intimacy);
    m_CloseButton->Bind(this, &PopupFriendInformation::OnBackKeyPress);
}

void PopupFriendInformation::SetData(const FriendIntimacyDB& profile) {
    m_Text_UserName->SetPlayerText(profile.nick);
    m_Level->SetText(std::to_string(profile.lv));
    m_Exp->SetNumber(profile.exp);
    m_Text_Exp->SetText(GetStringFormat("Common_Exp", profile.exp_max));
    // The gauge takes a fraction. The casts matter: 150 of 600 gives 0.25, where an integer
    // division would give 0.
    m_ExpGauge->SetValue(DivideOrZero(float(profile.exp), float(profile.exp_max)));
    m_Text_IntroduceMent->SetPlayerText(profile.comment);
    m_UserCodeValue->SetPlayerText(profile.sovel);
    picture->SetProfileImage(profile.pic);
}

void PopupFriendInformation::SetIntimacy(const std::vector<PlayerDB::intimacyDB>& intimacy) {
    // A gauge's place in the list decides its member, so the layout has to follow the order of
    // Member_Show_List. The shorter of the two ends the loop.
    for (size_t i = 0; i < gauges.size() && i < std::size(CDefines::Member_Show_List); ++i) {
        MEMBER_TYPE member = CDefines::Member_Show_List[i];
        // A member without a record leaves the gauge as it was, and of several records for one
        // member the last wins.
        for (const PlayerDB::intimacyDB& record : intimacy)
            if (record.btid == int(member)) gauges[i]->SetData(m_MemberSpriteDic.SpriteOf(member), record);
    }
}

} // namespace game
