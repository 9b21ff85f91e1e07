#include "game/settings/screens/option_notification.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/settings/option_parameter.h"
#include "game/ui/feedback/toast.h"

namespace game {

using enum eOptionToggle;

DESCRIBE(OptionNotification, Component, FIELD(_toggleList), FIELD(ok, "Box/OkBtn"));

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

// The player is told when he has agreed to advertising, or no longer does: "[Sarvi] 2026/01/31 ..."
static void Confirm(const std::string& what, bool on) {
    std::string date = GetStringFormat("Setting_notice_toast_Date", TimeTexts::Today("yyyy"));
    Toast::MakeTextForContent("[Sarvi] " + date + " " + GetString("Setting_notice_toast_" + std::string(on ? "Allow_" : "Deny_") + what),
                              MSG_TYPE::None);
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
