// Lets a screen follow the background downloads while it is shown.
#pragma once
#include "game/patch/queue/background_download_manager.h"

namespace game {

// Calls the method with the tag of each download that has finished or been cancelled.
template <class C, class F> void WatchEndedDownloads(C* owner, F onEnded) {
    BackgroundDownloadManager::Instance()->onDownloaded.Bind(owner, onEnded);
    BackgroundDownloadManager::Instance()->onCanceled.Bind(owner, onEnded);
}

// Stops those calls. The queue may be gone already.
inline void UnwatchEndedDownloads(const Host* owner) {
    Ref<BackgroundDownloadManager> queue = BackgroundDownloadManager::Instance();
    if (!queue) return;
    queue->onDownloaded.Unbind(owner);
    queue->onCanceled.Unbind(owner);
}

} // namespace game
