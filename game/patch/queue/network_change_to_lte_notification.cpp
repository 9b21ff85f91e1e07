/*
 * Counts who is using downloads and shows a toast if the network turns to mobile data while the
 * count is above 0. The background queue holds one Reference here, switched by IsDownloading;
 * other users take part through their own Reference or the static methods.
 */
#include "game/patch/queue/network_change_to_lte_notification.h"
#include "game/common/singleton.h"
#include "game/data/resources/strings.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/ui/feedback/toast.h"
#include <utility>

namespace game {
namespace {

constexpr float ToastSeconds = 0.5f;

// The count lives outside the component, so the static methods need no component instance.
struct DownloadUsers : Singleton<DownloadUsers, Forgets::Nothing> {
    int refCount = 0;
};

} // namespace

DESCRIBE(NetworkChangeToLteNotification, Component);

void NetworkChangeToLteNotification::AddRefCount() { ++DownloadUsers::Instance().refCount; }

void NetworkChangeToLteNotification::RemoveRefCount() {
    int& refCount = DownloadUsers::Instance().refCount;
    if (refCount > 0) --refCount;
}

void NetworkChangeToLteNotification::Reference::SetCounted(bool counted) {
    // The exchange returns the previous value, so a repeated call changes nothing: two calls with
    // true add 1, and one with false takes it back.
    if (std::exchange(isCounted, counted) == counted) return;
    if (counted) AddRefCount();
    else RemoveRefCount();
}

void NetworkChangeToLteNotification::OnStart() {
    BackgroundDownloadManager::Instance()->IsDownloading.Bind(this,
                                                              [this](bool isDownloading) { backgroundQueue.SetCounted(isDownloading); });
    NetworkStateChangeListener::Instance()->State.BindChanges(this, [](Network network) {
        // The count is read when the network changes, so a download that starts on mobile data
        // shows no toast by starting.
        if (network == Network::Mobile && DownloadUsers::Instance().refCount > 0)
            Toast::MakeTextForContent(GetString("Download_Change_Network"), MSG_TYPE::None, ToastSeconds);
    });
}

} // namespace game
