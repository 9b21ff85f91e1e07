// The queue of downloads that run while the game is played: one job at a time, and only while the network may be used.
// A job stays listed, also when it has completed or failed, until it is cancelled or cleared.
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/patch/lists/download_data.h"
#include "game/patch/transfer/idownloader.h"

namespace game {

class Downloader;

class BackgroundDownloadManager : public SingletonMono<BackgroundDownloadManager, Forgets::AtRestart> {
    COMPONENT(BackgroundDownloadManager)
  public:
    using Task = std::shared_ptr<Downloader>;
    using Tags = std::vector<std::string>;

    // Adds a job, right behind the running one. A tag that is already queued is not refused: ask IsTagInQueue first.
    static Task Enqueue(std::string tag, std::string displayString, DownloadList list);
    static void AddQueue(Task task);

    // Returns whether a job with the tag, or with one of the tags, is waiting, running or paused.
    static bool IsTagInQueue(const std::string& tag);
    static bool IsTagInQueue(const Tags& tags);
    // Returns whether the tag is one of the tags.
    static bool IsEqualsArrayTag(const std::string& tag, const Tags& tags);
    // Throws AlreadyExistInQueueException when IsTagInQueue is true.
    static void IsTagNotInQueue(const std::string& tag);
    static void IsTagNotInQueue(const Tags& tags);
    // Returns whether some job is waiting or paused.
    static bool HasMoreDownloadTask();

    // These three act on the current job. Resume waits for a usable network.
    static void Cancel();
    static void Pause();
    static void Resume();

    // Removes the tag's unfinished jobs. onCanceled is raised at once for a waiting job, and a frame later for the current one.
    static void Cancel(std::string tag);
    // Does the same for all tags. With withCompeleted, the completed jobs are removed too.
    static void CancelAll(bool withCompeleted);
    // Makes the tag's job ready again, and lets the queue choose anew which job runs.
    static void Retry(const std::string& tag);
    // These remove the completed jobs of one tag, or of all.
    static void ClearCompleted(std::string tag);
    static void ClearCompletedAll();
    // Empties the queue for a restart, without raising onCanceled for the jobs that wait.
    static void ForceClearQueue();
    void OnRestart();

    // Sets DisplayName from the state of the network, and notifies its listeners even when the text is the same.
    static void UpdateDisplayString();
    // Returns the status text: that the queue is downloading, or why it cannot.
    static std::string GetDisplayString(bool canUseNetwork);

    // Makes a job that is not queued.
    static std::shared_ptr<IDownloader> GetForegroundDownloader(std::string downloadTag, std::string downloadTitle, DownloadList list);
    // Runs the launcher's patch outside the queue, with a new job or the one that failed before. Throws FirstPatchDownloadException.
    // Defined in patch/launcher/first_patch_download.cpp.
    static Async<> FirstPatchDownload(std::string tag, std::string displayString, DownloadList list, Reporter<float> progress,
                                      Reporter<int> downloadedCount, Reporter<std::string> stateString,
                                      std::shared_ptr<IDownloader> downloader);

    // The total is kept as a float, so it is exact only up to 16 MiB.
    long TotalLength() const { return long(totalLength); }

    // Each tells the tag of a job.
    Event<std::string> onAdded, onCanceled, onDownloaded;

    // For screens to watch. The totals cover the jobs under way and those that have completed since this work began.
    ValueList<Task> Tasks;
    Value<IDownloader::State> State{IDownloader::State::READY}; // of the current job
    Value<bool> IsDownloading; // the current job is running or paused
    Value<bool> HasDownlodTask; // some job is waiting, running or paused
    Value<float> Progress;
    Value<long> DownloadedLength;
    Value<int> DownloadedFileCount, TotalFileCount;
    Value<std::string> DisplayName; // the status text

  private:
    void OnWake() override;
    void OnFixed() override;
    void OnDestroy() override;
    void OnNetworkChanged(bool canUseNetwork);
    void StartTask(Task task);
    void OnTaskState(const Downloader& task, IDownloader::State state);
    void OnCurrentTaskState(IDownloader::State state);
    void OnCurrentTaskFailed();
    bool CanControlCurrentTask() const;
    int InsertionIndex() const;
    void RemoveTask(const Task& task);
    void Release();
    void ReleaseIfEmpty();
    void UpdateTotals();
    bool IsCounted(const Task& task) const;

    Task currentTask;
    std::vector<Task> earlierTasks; // those that had ended before the present work began
    float totalLength = 0;
    bool isRetryErrorTask = false; // the next pause releases the current job
};

} // namespace game
