/*
 * Fills the popup once and then lets a shared countdown drive it. Init looks up a stream named
 * after the chapter's member type. If there is one, OnCountdown rewrites the remaining time at
 * each notice until IsEnd; if not, the popup takes its unlocked look at once.
 */
#include "game/story/map/popups/popup_member_last_scenario.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/player/state/player.h"
#include "game/story/map/map_helpers.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupMemberLastScenario::Kind = POPUP_TYPE::MEMBER_LASTSCENARIO;
DESCRIBE(PopupMemberLastScenario, Popup, FIELD(m_Text_UserName, "Box/UserName"), FIELD(m_Text_Time, "Box/Time/Text"),
         FIELD(m_Button_OK, "Box/Ok"), FIELD(m_Ani, "."), FIELD(m_LockObj, "Box/Picture/Lock"), FIELD(m_TimeObj, "Box/Time"),
         FIELD(m_MemberLockStateList, "Box/Picture/Members"));

void PopupMemberLastScenario::Init(const MissionData& missiondata) {
    m_Text_UserName->SetPlayerText(std::string(CPlayer::Instance().NickName));
    // The picture follows MissionManager, but the countdown follows the given mission's chapter,
    // so both must mean the same member. Pictures count from 0 and types from 1: type 3 shows
    // picture 2.
    MEMBER_TYPE member = MissionManager::Instance().MemberType;
    for (int picture = 0; picture < int(m_MemberLockStateList.size()); ++picture)
        m_MemberLockStateList[picture]->SetActive(picture + 1 == int(member));
    m_Button_OK->Bind(this, &PopupMemberLastScenario::OnBackKeyPress);
    m_Ani->Play("Popup_MemberScenarioLast");

    std::string countdown = LastScenarioCountdown(missiondata.Chapter->GetChapterMemberType());
    if (!GlobalTimer::HasTimeStream(countdown)) return ShowUnlocked();
    OnTimeStream = GlobalTimer::GetTimeStream(countdown);
    OnTimeStream->OnTimeStreamObservable.Bind(this, &PopupMemberLastScenario::OnCountdown);
    m_Text_Time->SetText(TimeTexts::GetHHMMSSTime(OnTimeStream->GetTimeStreamData().CurrentTime));
}

void PopupMemberLastScenario::OnCountdown(TimeStreamData time) {
    if (time.IsEnd) ShowUnlocked();
    else m_Text_Time->SetText(TimeTexts::GetHHMMSSTime(time.CurrentTime));
}

// Without a countdown this runs straight after Init has started the clip, and switching the
// animator off halts it again.
void PopupMemberLastScenario::ShowUnlocked() {
    m_LockObj->SetActive(false);
    m_Ani->SetEnabled(false);
    m_TimeObj->SetActive(false);
    m_Text_Time->SetText(TimeTexts::GetHHMMSSTime(0));
}

} // namespace game
