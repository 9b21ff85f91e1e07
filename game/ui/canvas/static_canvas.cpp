#include "game/ui/canvas/static_canvas.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "engine/ui/graphic.h"
#include "game/app/core/ids.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/navigation/shared_parameter.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/patch/background_download_progress.h"
#include "game/publisher/crash_report.h"
#include "game/settings/native_manager.h"
#include "game/settings/option_parameter.h"
#include "game/settings/real_time_notice.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(CStaticCanvas, Component, FIELD(ScreenRootObject, "Screen"), FIELD(PopupLayer, "Screen/PopupLayer"),
         FIELD(RewardEffectLayer, "Screen/RewardEffectLayer"), FIELD(MobilePopupLayer, "Screen/MobilePopupLayer"),
         FIELD(toast_layer_object, "Screen/ToastLayer"), FIELD(touchFxControllerObject, "Screen/TouchFxController"),
         FIELD(networkLoadingObject, "Screen/NetworkLoading"), FIELD(loadingObject, "Screen/loading"),
         FIELD(ErrorPopupLayer, "Screen/ErrorPopupLayer"), FIELD(Fade, "Fade"));

void CStaticCanvas::OnWake() {
    Input::SetManyFingers(false);
    NetworkLoadings::Instance().running.Bind(this, &CStaticCanvas::NetworkLoadingActivate);
}
void CStaticCanvas::OnStart() { CCorvaneCrashReport::Init(); }

void CStaticCanvas::SetSubPreProcessObject() {
    if (std::exchange(bInitialSetting, true)) return;
    CInternalDataManager::RxPreload();
}

void CStaticCanvas::AddStaticCanvasPluginObject(PLUGIN_TYPE type) {
    std::string name = type == TUTORIAL_TOUCH_EFFECT ? "TutorialTouchEffectController" : "BackgroundDownloadProgress";
    if (ScreenRootObject->Find(name)) return;
    try {
        Ref<Object> plugin = Template::Load("StaticCanvasSubObject/" + name)->Copy(ScreenRootObject, name);
        if (type != BACKGROUND_DOWNLOAD_PROGRESS) return;
        plugin->SetSiblingIndex(0);
        plugin->Get<BackgroundDownloadProgress>()->Initialize();
    } catch (const LayoutError& error) { Log(LogLevel::Warning, error.what()); }
}

void CStaticCanvas::SetStaticCanvasGraphicRaycaster(bool on) { GetObject().Get<Canvas>()->touchable = on; }
bool CStaticCanvas::GetStaticCanvasGraphicRaycaster() const { return GetObject().Get<Canvas>()->touchable; }

// The loading screen, and the indicator: that one is counted, for a request may end while another is under way.
void CStaticCanvas::LoadingActivate(bool active) {
    if (CSharedParameter::Instance().isRestartApplication) return;
    loadingObject->SetActive(active);
    if (!active) return;
    CPopupManager::RemoveAllPopup();
    CPopupManager::RemoveMobileNoti();
}
void CStaticCanvas::NetworkLoadingActivate(int running) { networkLoadingObject->SetActive(running > 0); }

// The back key, and the application in the background.
void CStaticCanvas::OnFrame() {
    if (bInitialSetting && Input::IsPressed(Key::Back) && !Fade->isFadeing) NavigationManager::BackEventProcess();
}

void CStaticCanvas::OnPause(bool paused) {
    const CSharedParameter& shared = CSharedParameter::Instance();
    int scene = shared.CurrentScene;
    bool isPlaying = scene != CSceneId::LOGO_SCENE && scene != CSceneId::LAUNCHER && !shared.isRestartApplication;
    if (paused ? isPlaying && !IsLoading() : pauseIsKnown) { // whoever was paused resumes, whatever has come meanwhile
        pauseIsKnown = paused;
        CPauseManager::ShowPausePopup(paused);
    }
    badge.Stop();
    if (!paused && isPlaying && shared.IsSessionOn) badge = ClearBadge();
}
Async<> CStaticCanvas::ClearBadge() { // the player has come to stay
    co_await RealSeconds(3);
    CNativeManager::ClearNotification();
}

// The notice.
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
