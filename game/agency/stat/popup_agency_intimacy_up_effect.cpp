/*
 * Starts the members' gauges at fixed intervals and then shows the OK button. Init draws the old
 * values, and SetData shows the line and starts the steps. The button and the back key both lead
 * to Remove, which stops what is running before it closes.
 */
#include "game/agency/stat/popup_agency_intimacy_up_effect.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/stat/agency_intimacy_gauge_effect.h"
#include "game/agency/widget_helpers.h"
#include "game/data/resources/strings.h"
#include "game/player/state/member_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupAgencyIntimacyUpEffect::Kind = POPUP_TYPE::AGENCY_INTIMACY_UP;
DESCRIBE(PopupAgencyIntimacyUpEffect, Popup, FIELD(TitleText, "Box/Top/Text"), FIELD(GaugeList, "Box/MemberFriendlyContainer"),
         FIELD(StatIconList, "Box/Top/Property"), FIELD(OkBtn, "Box/BtnArea/OkBtn"));

static Ref<CMember> MemberAt(int position) { return CMemberManager::GetMemberData(CMemberManager::GetMemberType(position)); }

void PopupAgencyIntimacyUpEffect::OnWake() {
    BGList = ChildrenWithPrefix(GetObject().Find("Box/Top"), "0");
    OkBtn->Bind(this, &Self::Remove);
    OkBtn->SetActive(false);
}

void PopupAgencyIntimacyUpEffect::Init() {
    for (int position = 0; position < std::ssize(GaugeList); ++position) GaugeList[position]->Init(*MemberAt(position));
}

void PopupAgencyIntimacyUpEffect::SetData(const AgencyScheduleData& data) {
    ShowOnly(BGList, CAgencyManager::GetStatEntryNumber(data.kind));
    ShowOnly(StatIconList, CAgencyManager::GetStatEntryNumber(data.kind));
    TitleText->SetText(GetString(data.Title));
    stepping = StartGaugesInTurn();
}

Async<> PopupAgencyIntimacyUpEffect::StartGaugesInTurn() {
    constexpr double TurnSeconds = 0.3;
    double start = Time::Game();
    for (int position = 0; position < std::ssize(GaugeList); ++position) {
        // Waits are measured from the common start, at 0.3, 0.6, 0.9 seconds and so on, so a late
        // frame shortens the next wait and delays don't add up.
        co_await Seconds(start + (position + 1) * TurnSeconds - Time::Game());
        GaugeList[position]->SetData(MemberAt(position));
    }
    // The gauges have all been started by now, but the last may still be moving.
    OkBtn->SetActive(true);
}

void PopupAgencyIntimacyUpEffect::Remove() {
    // Stopped first, so that no further gauge starts after the loop below.
    stepping.Stop();
    for (Ref<AgencyIntimacyGaugeEffect> gauge : GaugeList) gauge->Remove();
    Close();
    // The callback is emptied before it runs, so a second Remove can't run it again.
    if (std::function<void()> action = std::exchange(callback, nullptr)) action();
}

} // namespace game
