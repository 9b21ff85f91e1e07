// Decides who may play during maintenance or with an old client, and shows the notice to all others.
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/common/time_units.h"
#include "game/launcher/launcher_exceptions.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>
#include <chrono>
#include <cstdio>

namespace game {

constexpr int ZoneHours = 9; // The configuration's times are in UTC+9.

// Returns the time in milliseconds since 1970. A text that cannot be read gives a time in the past.
static std::int64_t EndOf(const std::string& time) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0;
    std::sscanf(time.c_str(), "%4d/%2d/%2d %4d:%4d", &year, &month, &day, &hour, &minute); // With these widths no field overflows.
    std::chrono::sys_days date = std::chrono::year(year) / month / day;
    return std::chrono::milliseconds(date.time_since_epoch() + std::chrono::hours(hour - ZoneHours) + std::chrono::minutes(minute)).count();
}

static std::vector<std::string> ConvertPIDList(const std::string& skipText) {
    if (skipText.empty()) return {};
    return Split(Trimmed(skipText), ",");
}

// Returns whether the player is one of those who may play during maintenance.
static bool CheckLoginPID(const std::vector<std::string>& skipList) {
    std::string player = CCorvaneSDK::GetPlayerID();
    std::erase(player, ' ');
    return !player.empty() && std::ranges::find(skipList, player) != skipList.end();
}

// Returns the text in the player's language, or the English one. An empty text counts only if it is the first of the list.
static std::string GetMessageData(const std::vector<MaintenanceMessageData>& texts) {
    std::string language = CDNConfigManager::GetLanguage(COptionParameter::GetCurrentLanguageIndex());
    const MaintenanceMessageData *own = nullptr, *english = nullptr;
    for (const MaintenanceMessageData& text : texts) {
        if (!own && text.language_key == language) own = &text;
        if (!english && text.language_key == "EN") english = &text;
    }
    if (own && own != &texts[0] && own->message.empty()) own = nullptr;
    if (const MaintenanceMessageData* text = own ? own : english) return text->message;
    return "Alert_Mainternance_Exit";
}

static std::string UTCTimeConvert(std::int64_t end) {
    std::int64_t seconds = std::max<std::int64_t>(end - Time::Utc(), 0) / MillisecondsPerSecond;
    return Format("{0:D2} :{1:D2} :{2:D2}", seconds / SecondsPerHour, seconds / SecondsPerMinute % MinutesPerHour,
                  seconds % SecondsPerMinute);
}

void CDNConfigManager::MaintenanceCheck() {
    CDNConfigManager& config = Instance();
    if (!config.curServerData) return;
    const ServerListData& server = *config.curServerData;
    config.isMaintenance = server.maintenance;
    if (server.maintenance && !CheckLoginPID(ConvertPIDList(server.maintenanceSkipPID)))
        config.ShowMaintenancePopup(server.maintenanceMessage);
}

void CDNConfigManager::BelowMaintenanceCheck() {
    CDNConfigManager& config = Instance();
    if (!config.curServerData || config.curServerData->belowMaintenanceVersion.empty()) return;
    const ServerListData& server = *config.curServerData;
    if (CheckLoginPID(ConvertPIDList(server.maintenanceSkipPID))) return;
    if (!IsEnbleLogin(SarviVersionDEF::GetAppVersion(), server.belowMaintenanceVersion))
        config.ShowMaintenancePopup(server.belowMaintenanceMessage);
}

void CDNConfigManager::ShowMaintenancePopup(const MaintenanceMessage& texts) {
    std::vector<std::string> parts = Split(GetMessageData(texts.language), "||");
    std::string title = parts.size() == 2 ? parts[0] : "";
    std::string body = parts.size() == 2 ? parts[1] : parts[0];
    for (std::string_view lineBreak : {"\\n", "@"}) body = Replaced(body, lineBreak, "\n");
    RunWhileAlive(MaintenanceTimeChange(title, body, EndOf(curServerData->maintenance_complete_time)));
    throw BelowMaintenanceException("");
}

Async<> CDNConfigManager::MaintenanceTimeChange(std::string title, std::string body, std::int64_t end) {
    Ref<BasePopup> popup = CPopupManager::ShowTitleNotice(title, Format(body, UTCTimeConvert(end)), ButtonLayOutType::ONE, "Common_OK");
    constexpr double TickSeconds = 0.1;
    while (CPopupManager::IsOpen(popup)) {
        popup->SetMsg(Format(body, UTCTimeConvert(end)));
        co_await RealSeconds(TickSeconds);
    }
    Utility::RestartGame(); // However the notice was closed, there is no other way on.
}

} // namespace game
