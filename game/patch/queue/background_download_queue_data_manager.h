// Keeps the tags of unfinished background downloads in the preferences, for each account, so that they survive a restart.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

// BackgroundDownloadManager clears it at a restart.
class BackgroundDownloadQueueDataManager : public SingletonMono<BackgroundDownloadQueueDataManager, Forgets::Nothing> {
    COMPONENT(BackgroundDownloadQueueDataManager)
  public:
    static constexpr const char* KEY_TAGS_IN_QUEUE = "tags_in_download_queue";

    // Queues the stored tags again, once per login. After a failure the next call tries again.
    static Async<> Restore();
    // Forgets what is in memory. The stored value stays for the next Restore.
    static void Clear();
    // Returns the stored tags in their order.
    static std::vector<std::string> LoadFromPrefs();
    // Returns the preference key of the account that is logged in.
    static std::string GetKey();

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnAdded(const std::string& downloadTag);
    void OnRemoved(const std::string& downloadTag);
    void RestoreDownload(const std::string& downloadTag);
    void Save(const std::string& removedTag = "") const;

    std::vector<std::string> tagsInQueue;
    bool isRestored = false;
};

} // namespace game
