/*
 * Mirrors the background queue's tags into one comma-separated preference value and feeds them
 * back to the queue after a login. The queue's events drive OnAdded and OnRemoved, which change
 * tagsInQueue and save at once. Restore goes the other way, from the stored value to the queue.
 * Both share isRestored, which decides whether a save merges with the stored tags or replaces
 * them.
 */
#include "game/patch/queue/background_download_queue_data_manager.h"
#include "engine/data/preferences.h"
#include "engine/text/utf.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/player/state/player.h"

namespace game {

DESCRIBE(BackgroundDownloadQueueDataManager, Component);

void BackgroundDownloadQueueDataManager::OnEnable() {
    BackgroundDownloadManager& queue = *BackgroundDownloadManager::Instance();
    queue.onAdded.Bind(this, &Self::OnAdded);
    queue.onCanceled.Bind(this, &Self::OnRemoved);
    queue.onDownloaded.Bind(this, &Self::OnRemoved);
}

void BackgroundDownloadQueueDataManager::OnDisable() {
    // The queue may be destroyed before this component, so the reference is tested first.
    Ref<BackgroundDownloadManager> queue = BackgroundDownloadManager::Instance();
    if (!queue) return;
    for (const Event<std::string>* event : {&queue->onAdded, &queue->onCanceled, &queue->onDownloaded}) event->Unbind(this);
}

void BackgroundDownloadQueueDataManager::OnAdded(const std::string& downloadTag) {
    // A tag that is already listed causes no second entry and no write.
    if (std::ranges::find(tagsInQueue, downloadTag) != tagsInQueue.end()) return;
    tagsInQueue.push_back(downloadTag);
    Save();
}

void BackgroundDownloadQueueDataManager::OnRemoved(const std::string& downloadTag) {
    // The tag is handed on because, before Restore has ended, Save starts from the stored list,
    // which still contains it.
    if (std::erase(tagsInQueue, downloadTag)) Save(downloadTag);
}

std::string BackgroundDownloadQueueDataManager::GetKey() {
    return Format("{0}_{1}", CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID), KEY_TAGS_IN_QUEUE);
}

std::vector<std::string> BackgroundDownloadQueueDataManager::LoadFromPrefs() {
    std::string stored = Preferences::Text(GetKey());
    return stored.empty() ? std::vector<std::string>() : Split(stored, ",");
}

// Until Restore has ended, the stored tags that it has not reached are kept.
void BackgroundDownloadQueueDataManager::Save(const std::string& removedTag) const {
    // With "a,b,c" stored and only "a" queued so far, the end of "a" leaves tagsInQueue empty. The
    // stored three are loaded, "a" is erased, and "b,c" is written.
    std::vector<std::string> tags = isRestored ? std::vector<std::string>() : LoadFromPrefs();
    std::erase(tags, removedTag);
    for (const std::string& tag : tagsInQueue) CExtensions::AddItem(tags, tag);

    std::string value;
    // LoadFromPrefs splits at the comma, so a tag must not contain one.
    for (const std::string& tag : tags) value += value.empty() ? tag : "," + tag;
    Preferences::Set(GetKey(), value);
    Preferences::Save();
}

Async<> BackgroundDownloadQueueDataManager::Restore() {
    Self& self = *Instance();
    if (self.isRestored) co_return;
    // The loop runs over its own copy of the tags, so saves made meanwhile do not disturb it.
    for (const std::string& tag : LoadFromPrefs()) {
        try {
            self.RestoreDownload(tag);
        } catch (const NotFoundUpdateFileException&) {
            // Nothing is left to download, and the tag drops out at the next save.
        }
    }
    // Set last: if another exception leaves the loop, the flag stays false and later saves still
    // keep the stored tags.
    self.isRestored = true;
}

void BackgroundDownloadQueueDataManager::RestoreDownload(const std::string& downloadTag) {
    // A tag that is queued already, perhaps by an attempt that failed later on, is only recorded
    // and not enqueued twice.
    if (BackgroundDownloadManager::IsTagInQueue(downloadTag)) return OnAdded(downloadTag);
    DownloadList list = UpdaterFactory::GetResourceFileUpdater().GetResourcesListByTag(downloadTag);
    if (list.empty()) throw NotFoundUpdateFileException("ResourceUpdater", "[" + downloadTag + "]");

    const BackgroundDownloadDataManager::Data* row = BackgroundDownloadDataManager::FindRow(downloadTag);
    // Without a row, the tag itself serves as the name.
    BackgroundDownloadManager::Enqueue(downloadTag, row ? row->NameInQueue() : downloadTag, std::move(list));
}

void BackgroundDownloadQueueDataManager::Clear() {
    // The two resets belong together. With isRestored left true, the next save would replace the
    // stored tags with the few in memory.
    Instance()->tagsInQueue.clear();
    Instance()->isRestored = false;
}

} // namespace game
