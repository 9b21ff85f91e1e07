/*
 * Shows the notification switches as a view of the record in COptionParameter. A press goes to
 * Switch, which changes the record and saves it; the save raises NotiChanged, and SetToggleValue
 * then sets every toggle from the record. Toggles moved that way may call Switch again, which
 * stops because the record already agrees.
 */
#include "game/settings/screens/option_notification.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/settings/option_parameter.h"
#include "game/ui/feedback/toast.h"
#include <chrono>

namespace game {

using enum eOptionToggle;

// The order must match eOptionToggle, since positions are cast to it. "All" comes last, as eMax.
DESCRIBE(OptionNotification, Component,
         FIELD(_toggleList, "Box/Night/Switch|Box/Event/Switch|Box/Mobile/Switch|Box/Feather/Switch|Box/Plan/Switch|Box/All/Switch"),
         FIELD(ok, "Box/Ok/OkBtn"));

void OptionNotification::OnWake() {
    for (int i = 0; i < int(_toggleList.size()); ++i)
        _toggleList[i]->isOn.BindChanges(this, [this, i](bool on) { Switch(eOptionToggle(i), on); });
    ok->Bind(this, &Self::Close);
    COptionParameter::Instance().NotiChanged.Bind(this, &Self::SetToggleValue);
}

void OptionNotification::Open() {
    SetActive(true);
    CheckOtherNoti();
}

// The push service's answer may have changed the event switch without the "all" switch.
void OptionNotification::CheckOtherNoti() {
    NotificationJsonData& noti = COptionParameter::NotiData();
    bool wasAllOn = noti._notiAll;
    noti.UpdateAll();
    // Saving only on a difference avoids a write at each opening. The save also refreshes the
    // toggles through NotiChanged.
    if (noti._notiAll != wasAllOn) COptionParameter::SaveNotiData();
}

void OptionNotification::Close() { SetActive(false); }

void OptionNotification::SetToggleValue() {
    for (int i = 0; i < int(_toggleList.size()); ++i) _toggleList[i]->SetOn(COptionParameter::NotiData()[eOptionToggle(i)]);
}

// Confirms a change of the player's consent to advertising, with today's date.
static void ShowConsentToast(std::string_view key) {
    using namespace std::chrono;
    // The zone is added before rounding down to days, which gives the local date: 23:30 UTC with
    // 540 minutes is 08:30 on the next day.
    year_month_day today(floor<days>(sys_time(milliseconds(Time::Utc()) + minutes(Time::ZoneMinutes()))));
    std::string date = GetStringFormat("Setting_notice_toast_Date", std::to_string(int(today.year())),
                                       Format("{0:00}", unsigned(today.month())), Format("{0:00}", unsigned(today.day())));
    Toast::MakeTextForContent("[Sarvi] " + date + " " + GetString(key), MSG_TYPE::None);
}

void OptionNotification::Switch(eOptionToggle toggle, bool on) {
    NotificationJsonData& noti = COptionParameter::NotiData();
    if (noti[toggle] == on) return; // The toggle has only followed the store.
    CSoundManager::PlayTouchSound();
    // Kept because the "all" switch can change eEvent too. Pressing it while eEvent already has
    // the new value shows no toast.
    bool hadEvents = noti[eEvent], hadNight = noti[eNight];
    noti.Switch(toggle, on);
    COptionParameter::SaveNotiData();
    if (noti[eEvent] != hadEvents) ShowConsentToast(noti[eEvent] ? "Setting_notice_toast_Allow_Event" : "Setting_notice_toast_Deny_Event");
    if (noti[eNight] != hadNight) ShowConsentToast(noti[eNight] ? "Setting_notice_toast_Allow_Night" : "Setting_notice_toast_Deny_Night");
}

} // namespace game
