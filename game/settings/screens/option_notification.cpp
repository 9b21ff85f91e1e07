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

DESCRIBE(OptionNotification, Component,
         FIELD(_toggleList, "Box/Night/Switch|Box/Event/Switch|Box/Mobile/Switch|Box/Feather/Switch|Box/Plan/Switch|Box/All/Switch"),
         FIELD(ok, "Box/Ok/OkBtn"));

void OptionNotification::OnWake() {
    for (int i = 0; i < int(_toggleList.size()); ++i)
        _toggleList[i]->IsOn.BindChanges(this, [this, i](bool on) { Switch(eOptionToggle(i), on); });
    ok->Bind(this, &OptionNotification::Close);
}

void OptionNotification::Open() { SetActive(true); }

void OptionNotification::Close() { SetActive(false); }

void OptionNotification::Show() {
    for (int i = 0; i < int(_toggleList.size()); ++i) _toggleList[i]->SetOn(COptionParameter::NotiData()[eOptionToggle(i)]);
}

// Whoever agrees to advertising, or no longer does, gets it confirmed with the date.
static void Confirm(std::string_view what, bool on) {
    using namespace std::chrono;
    year_month_day today(floor<days>(sys_time(milliseconds(Time::Utc()) + minutes(Time::ZoneMinutes()))));
    std::string date = GetStringFormat("Setting_notice_toast_Date", std::to_string(int(today.year())),
                                       Format("{0:00}", unsigned(today.month())), Format("{0:00}", unsigned(today.day())));
    std::string answer = GetString(Format("Setting_notice_toast_{0}_{1}", on ? "Allow" : "Deny", what));
    Toast::MakeTextForContent("[Sarvi] " + date + " " + answer, MSG_TYPE::None);
}

void OptionNotification::Switch(eOptionToggle toggle, bool on) {
    NotificationJsonData& noti = COptionParameter::NotiData();
    if (noti[toggle] == on) return; // it shows what it should
    CSoundManager::PlayTouchSound();
    bool hadEvents = noti[eEvent], hadNight = noti[eNight];
    noti.Switch(toggle, on);
    COptionParameter::SaveNotiData();
    Show();
    if (noti[eEvent] != hadEvents) Confirm("Event", !hadEvents);
    if (noti[eNight] != hadNight) Confirm("Night", !hadNight);
}

} // namespace game
