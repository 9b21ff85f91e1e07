// The static canvas's services that reach into features: crash reports, plugins, the app badge and the server's notice.
#include "game/ui/canvas/static_canvas.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/common/time_units.h"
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

void CStaticCanvas::OnStart() { CCorvaneCrashReport::Instance()->Init(); }

namespace {

// Describes one object that can be added to the canvas: its layout, where to keep the reference,
// and whether a second one may exist.
struct Plugin {
    const char* layout;
    // The canvas's field that refers to the object, or null.
    Ref<Object> CStaticCanvas::* field = nullptr;
    // A unique object is not added again while one of its name is under the screen root. The popup
    // and reward layers allow several.
    bool isUnique = true;
};

// In the order of PLUGIN_TYPE.
constexpr Plugin Plugins[] = {
    {"StaticCanvasSubObject/PopupLayer", &CStaticCanvas::PopupLayer, false},
    {"StaticCanvasSubObject/RewardEffectLayer", &CStaticCanvas::RewardEffectLayer, false},
    {"StaticCanvasSubObject/MobilePopupLayer", &CStaticCanvas::MobilePopupLayer, false},
    {"StaticCanvasSubObject/TutorialTouchEffectController"},
    {"StaticCanvasSubObject/FacebookCreateGameObject"},
    {"StaticCanvasSubObject/iOSCommunicate"},
    {"StaticCanvasSubObject/BackgroundDownloadProgress"},
    {"StaticCanvasSubObject/loading", &CStaticCanvas::loadingObject},
    {"StaticCanvasSubObject/Notifications"},
    {"StaticCanvasSubObject/TouchFxController", &CStaticCanvas::touchFxControllerObject},
    {"StaticCanvasSubObject/NetworkLoading", &CStaticCanvas::networkLoadingObject},
    {"StaticCanvasSubObject/ErrorPopupLayer", &CStaticCanvas::ErrorPopupLayer, false},
};

} // namespace

// The type is the index into Plugins, so a new type needs its row at the same position.
void CStaticCanvas::AddStaticCanvasPluginObject(PLUGIN_TYPE type) {
    const Plugin& plugin = Plugins[type];
    std::string layout = plugin.layout;
    // The object is named after the last part of the path: "StaticCanvasSubObject/loading" gives
    // "loading". The search for an existing object relies on this name.
    std::string name = layout.substr(layout.rfind('/') + 1);
    if (plugin.isUnique && ScreenRootObject->Find(name)) return;
    try {
        Ref<Object> object = Template::Load(layout)->Copy(ScreenRootObject, name);
        // For a layer that may exist several times, the field refers to the copy added last.
        if (plugin.field) this->*plugin.field = object;
        if (type != BACKGROUND_DOWNLOAD_PROGRESS) return;
        object->SetSiblingIndex(0);
        object->Get<BackgroundDownloadProgress>()->Initialize();
    } catch (const LayoutError& error) {
        // A layout that cannot be loaded costs only this object. The canvas goes on, and the field
        // keeps its former value.
        Log(LogLevel::Warning, error.what());
    }
}

Async<> CStaticCanvas::ClearBadge() {
    constexpr double DebounceSeconds = 3;
    co_await RealSeconds(DebounceSeconds);
    CNativeManager::ClearNotification();
}

void CStaticCanvas::SetRealTimeNotice() {
    // One loop at a time is enough, because a running one reads the latest notice again in each
    // round.
    if (!notice.IsRunning()) notice = ShowNotice();
}

// Returns the message in the player's language, or an empty text if the notice has none.
static std::string MessageOf(const RealTimeNotice& notice) {
    std::string language = CDNConfigManager::GetLanguage(COptionParameter::GetCurrentLanguageIndex());
    for (const RealTimeNoticeLanguage& text : notice.language)
        if (text.lang_code == language) return Replaced(text.message, "\\n", "\n");
    return "";
}

// Returns the notice that the server sent last. Without one, it returns an empty notice, whose end time has passed.
static RealTimeNotice NoticeNow() {
    const std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    return top ? top->realtime_notice.As<RealTimeNotice>() : RealTimeNotice();
}

// Shows the notice, waits, and repeats. It ends when there is no message in the player's language,
// when show_time is not a whole number, when the notice does not repeat, or when its end time has
// passed.
Async<> CStaticCanvas::ShowNotice() {
    for (;;) {
        RealTimeNotice now = NoticeNow();
        std::string message = MessageOf(now);
        std::optional<long> seconds = ToInteger(now.show_time);
        if (message.empty() || !seconds) co_return;
        Toast::MakeTextForContent(message, MSG_TYPE::Notice, float(*seconds));
        // The gap is in minutes, so 5 waits 300 seconds. A gap of 0 still waits one minute, which
        // keeps the loop running and so stops further calls of SetRealTimeNotice from showing the
        // same notice again at once.
        co_await RealSeconds(double(SecondsPerMinute) * double(std::max(now.gap_time, 1L)));
        bool repeats = now.gap_time > 0;
        // The clock is in milliseconds and end_ts in seconds. The end time is read again after the
        // wait, so a notice that was shortened or withdrawn meanwhile is not repeated.
        bool hasEnded = double(Time::Utc()) / double(MillisecondsPerSecond) > double(NoticeNow().end_ts);
        if (!repeats || hasEnded) co_return;
    }
}

} // namespace game
