// The static canvas's services that reach into features: crash reports, plugins, the app badge and the server's notice.
#include "game/ui/canvas/static_canvas.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/publisher/crash_report.h"
#include "game/settings/native_manager.h"
#include "game/settings/option_parameter.h"
#include "game/settings/real_time_notice.h"
#include "game/ui/feedback/toast.h"
#include <algorithm>

namespace game {

void CStaticCanvas::OnStart() { CCorvaneCrashReport::Init(); }

void CStaticCanvas::AddStaticCanvasPluginObject(PLUGIN_TYPE type) {
    static constexpr const char* names[] = {"BackgroundDownloadProgress", "TutorialTouchEffectController", "FacebookCreateGameObject"};
    std::string name = names[type];
    if (ScreenRootObject->Find(name)) return;
    try {
        Ref<Object> plugin = Template::Load("StaticCanvasSubObject/" + name)->Copy(ScreenRootObject, name);
        if (type != BACKGROUND_DOWNLOAD_PROGRESS) return;
        plugin->SetSiblingIndex(0);
        plugin->Get<BackgroundDownloadProgress>()->Initialize();
    } catch (const LayoutError& error) {
        Log(LogLevel::Warning, error.what());
    }
}

Async<> CStaticCanvas::ClearBadge() { // the player has come to stay
    co_await RealSeconds(3);
    CNativeManager::ClearNotification();
}

void CStaticCanvas::SetRealTimeNotice() {
    if (!notice.IsRunning()) notice = ShowNotice();
}

static std::string MessageOf(const RealTimeNotice& notice) { // in the player's language; none: ""
    std::string language = CDNConfigManager::GetLanguage(COptionParameter::GetCurrentLanguageIndex());
    for (const RealTimeNoticeLanguage& text : notice.language)
        if (text.lang_code == language) return Replaced(text.message, "\\n", "\n");
    return "";
}

static RealTimeNotice NoticeNow() { // the server's last word; none: an empty one, which has ended
    const std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    return top ? top->realtime_notice.As<RealTimeNotice>() : RealTimeNotice();
}

Async<> CStaticCanvas::ShowNotice() {
    constexpr long longest = 7 * 24 * 60; // minutes
    for (;;) {
        RealTimeNotice now = NoticeNow();
        std::string message = MessageOf(now);
        int seconds = std::min(std::atoi(now.show_time.c_str()), 60);
        if (message.empty() || seconds <= 0) co_return;
        Toast::MakeTextForContent(message, MSG_TYPE::Notice, float(seconds));
        co_await RealSeconds(60.0 * double(std::clamp(now.gap_time, 1L, longest)));
        if (now.gap_time <= 0 || Time::Utc() / 1000 > NoticeNow().end_ts) co_return;
    }
}

} // namespace game
