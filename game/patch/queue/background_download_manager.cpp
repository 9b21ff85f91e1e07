/*
 * Runs the queued downloads one at a time through a single slot, currentTask. Enqueue and AddQueue
 * put jobs into Tasks, OnFixed gives the free slot to the first job that can run, and StartTask
 * binds the job's reports to this object. OnTaskState takes the reports, updates the watched
 * values, raises the events and frees the slot when the job has ended. Reports can arrive late, so
 * some methods ask the job for its present state as well. The list and the slot are separate:
 * leaving one does not by itself mean leaving the other.
 */
#include "game/patch/queue/background_download_manager.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/queue/background_download_queue_data_manager.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/patch/transfer/download_log_manager.h"
#include "game/patch/transfer/downloader.h"
#include "game/settings/option_parameter.h"
#include "game/ui/feedback/notifications.h"
#include <algorithm>
#include <utility>

namespace game {
using Task = BackgroundDownloadManager::Task;
using enum IDownloader::State;

// There is no listener in the game's last frame, after the player has chosen to quit.
static bool CanUseNetwork() {
    Ref<NetworkStateChangeListener> listener = NetworkStateChangeListener::Instance();
    return listener && listener->CanUseNetwork;
}

// Returns a copy, so that the queue may change while it is walked.
template <class Predicate> static std::vector<Task> FindTasks(Predicate matches) {
    // The copied pointers share ownership, so a job found here stays alive after it has left the
    // list.
    std::vector<Task> found;
    for (const Task& task : BackgroundDownloadManager::Instance()->Tasks.Items())
        if (matches(*task)) found.push_back(task);
    return found;
}

static std::vector<Task> FindUnfinished(const std::string& tag) {
    return FindTasks([&tag](const Downloader& task) { return task.Tag == tag && task.GetState() != COMPLETED; });
}

static int LastIndexOf(const std::vector<Task>& tasks, IDownloader::State state) {
    // An empty list starts at -1 and returns it, the same answer as for no match.
    int index = int(tasks.size()) - 1;
    while (index >= 0 && tasks[index]->GetState() != state) --index;
    return index;
}

DESCRIBE(BackgroundDownloadManager, Component);

void BackgroundDownloadManager::OnWake() {
    SingletonMono::OnWake();
    Tasks.count.BindChanges(this, &Self::UpdateTotals);
    NetworkStateChangeListener::Instance()->CanUseNetwork.BindChanges(this, &Self::OnNetworkChanged);
    if (CanUseNetwork()) OnNetworkChanged(true);
}

void BackgroundDownloadManager::OnFixed() {
    const std::vector<Task>& tasks = Tasks.Items();
    // Paused jobs can be chosen as well as waiting ones; the earliest in the list wins.
    if (!currentTask && CanUseNetwork())
        if (auto next = std::ranges::find_if(tasks, &Downloader::CanExecute); next != tasks.end()) StartTask(*next);
    bool hasWork = std::ranges::any_of(tasks, &Downloader::IsActive);
    if (hasWork && !HasDownlodTask) {
        // Jobs that ended before this work began are left out of its totals. The sums are made
        // again with the new list, and before HasDownlodTask changes, because the progress bar
        // reads Progress on that change.
        earlierTasks = FindTasks([](const Downloader& task) { return !task.IsActive(); });
        UpdateTotals();
    }
    HasDownlodTask = hasWork;
}

void BackgroundDownloadManager::OnDestroy() {
    if (currentTask) currentTask->Cancel();
}

void BackgroundDownloadManager::OnNetworkChanged(bool canUseNetwork) {
    DisplayName = GetDisplayString(canUseNetwork);
    if (!currentTask) return;
    // The job itself is asked, since its last report may still be on its way.
    if (canUseNetwork && currentTask->GetState() == PAUSE) Resume();
    if (!canUseNetwork && currentTask->GetState() == DOWNLOADING) Pause();
}

void BackgroundDownloadManager::StartTask(Task task) {
    // The slot is filled before the job runs, because OnTaskState compares the reporting job with
    // it.
    currentTask = task;
    State = task->GetState();
    task->DownloadedSize().BindChanges(this, &Self::UpdateTotals);
    task->TotalDownloadedCount().BindChanges(this, &Self::UpdateTotals);
    // The listener holds a plain pointer: a shared one, kept by the job's own status, could keep
    // the job alive for ever.
    task->Status().BindChanges(this, [this, job = task.get()](IDownloader::State state) { OnTaskState(*job, state); });
    task->Execute();
}

void BackgroundDownloadManager::OnTaskState(const Downloader& task, IDownloader::State state) {
    bool isCurrent = &task == currentTask.get();
    if (isCurrent) OnCurrentTaskState(state);
    if (state != COMPLETED && state != CANCEL) return;

    // A job that has lost its slot in the meantime still reports how it ended.
    if (state == COMPLETED) onDownloaded(task.Tag);
    else onCanceled(task.Tag);
    // Compared again, since a handler of the event may have emptied the slot, for example by
    // clearing the last completed job.
    if (&task == currentTask.get()) Release();
}

void BackgroundDownloadManager::OnCurrentTaskState(IDownloader::State state) {
    State = state;
    IsDownloading = state == DOWNLOADING || state == PAUSE;
    // A DOWNLOADING report may arrive when the job is already paused again; the text that explains
    // the pause must then stay.
    if (state == DOWNLOADING && currentTask->GetState() != PAUSE) DisplayName = GetString("Download_UI_014");
    if (state == ERROR) return OnCurrentTaskFailed();
    // A pause asked for by Retry gives up the slot, so that OnFixed chooses again. The first PAUSE
    // report uses up the flag even if the job has been resumed meanwhile, so a later pause for
    // lack of network keeps the slot.
    if (state == PAUSE && std::exchange(isRetryErrorTask, false) && currentTask->GetState() == PAUSE) Release();
}

void BackgroundDownloadManager::OnCurrentTaskFailed() {
    // Other failures free the slot for the next job. The failed one stays listed, but is not
    // chosen again until it is reset.
    if (!IsFailure<NotEnoughFreeSpaceException>(currentTask->Error())) {
        DisplayName = GetDisplayString(false);
        return Release();
    }
    // The job keeps its slot: the next one would not fit either.
    Notifications::Show(GetString("Download_Err_Storage_Full"));
    DisplayName = GetString("Download_UI_016");
}

void BackgroundDownloadManager::Release() {
    currentTask = nullptr;
    State = NONE;
    IsDownloading = false;
}

// While jobs are listed the slot is left alone: its job may still be running or about to report
// its end.
void BackgroundDownloadManager::ReleaseIfEmpty() {
    if (Tasks.Items().empty()) Release();
}

void BackgroundDownloadManager::UpdateTotals() {
    long bytes = 0, downloadedBytes = 0;
    int files = 0, downloadedFiles = 0;
    for (const Task& task : Tasks.Items()) {
        if (!IsCounted(task)) continue;
        bytes += task->TotalSize;
        files += task->Count();
        downloadedBytes += task->TotalDownloadedSize();
        downloadedFiles += task->TotalDownloadedCount();
    }
    // Set before the watched values, because their listeners read TotalLength.
    totalLength = float(bytes);
    TotalFileCount = files;
    DownloadedFileCount = downloadedFiles;
    DownloadedLength = downloadedBytes;
    // With nothing to count, 0 avoids a division by zero. Both lengths are rounded to float in the
    // same way, so equal lengths give exactly 1.
    Progress = totalLength == 0 ? 0 : float(DownloadedLength) / totalLength;
}

// A completed job stays in the count until all work is done, so that the bar never runs backwards.
bool BackgroundDownloadManager::IsCounted(const Task& task) const {
    // With a finished job of 100 bytes and a new one of 400 still at 0, the bar stands at 100 /
    // 500 = 0.2; without the finished job it would fall to 0.
    return task->IsActive() || (task->GetState() == COMPLETED && std::ranges::find(earlierTasks, task) == earlierTasks.end());
}

Task BackgroundDownloadManager::Enqueue(std::string tag, std::string displayString, DownloadList list) {
    Task task = std::make_shared<Downloader>(std::move(tag), std::move(displayString), std::move(list));
    AddQueue(task);
    return task;
}

void BackgroundDownloadManager::AddQueue(Task task) {
    Self& queue = *Instance();
    DownloadLogManager::SendAddQLog(*task);
    queue.Tasks.Insert(queue.InsertionIndex(), task);
    // Raised after the insertion, so that listeners find the job in the list.
    if (task->Tag != TAG_FOR_DOWNLOAD_ON_START) queue.onAdded(task->Tag);
}

// Only takes the job off the list; cancelling it and freeing the slot are left to the callers.
// They pass pointers from a copied list, not references into Tasks, which the removal changes.
void BackgroundDownloadManager::RemoveTask(const Task& task) {
    DownloadLogManager::SendRemoveQLog(*task);
    Tasks.Remove(task);
}

// A new job goes behind the running or paused one; without one, before the last waiting job, or else before the last failed one.
int BackgroundDownloadManager::InsertionIndex() const {
    // In the list COMPLETED, DOWNLOADING, READY the new job gets index 2, ahead of the one already
    // waiting. In COMPLETED, READY, READY it also gets index 2, between the two waiting jobs.
    for (IDownloader::State state : {DOWNLOADING, PAUSE})
        if (int index = LastIndexOf(Tasks.Items(), state); index >= 0) return index + 1;
    for (IDownloader::State state : {READY, ERROR})
        if (int index = LastIndexOf(Tasks.Items(), state); index >= 0) return index;
    return Tasks.count;
}

bool BackgroundDownloadManager::IsTagInQueue(const std::string& tag) {
    // Completed and failed jobs stay listed but do not count, so their tags can be queued again.
    return std::ranges::any_of(Instance()->Tasks.Items(), [&tag](const Task& task) { return task->Tag == tag && task->IsActive(); });
}

bool BackgroundDownloadManager::IsTagInQueue(const Tags& tags) {
    return std::ranges::any_of(Instance()->Tasks.Items(),
                               [&tags](const Task& task) { return task->IsActive() && IsEqualsArrayTag(task->Tag, tags); });
}

bool BackgroundDownloadManager::IsEqualsArrayTag(const std::string& tag, const Tags& tags) {
    return std::ranges::find(tags, tag) != tags.end();
}

void BackgroundDownloadManager::IsTagNotInQueue(const std::string& tag) {
    if (IsTagInQueue(tag)) throw AlreadyExistInQueueException(tag);
}

void BackgroundDownloadManager::IsTagNotInQueue(const Tags& tags) {
    // For tags a, b and c with only b active, this shrinks to b; the exception carries it with a
    // description of all three.
    Tags queued = tags;
    std::erase_if(queued, [](const std::string& tag) { return !IsTagInQueue(tag); });
    if (!queued.empty()) throw AlreadyExistInQueueException(queued, DescribeTags(tags));
}

bool BackgroundDownloadManager::HasMoreDownloadTask() { return std::ranges::any_of(Instance()->Tasks.Items(), &Downloader::CanExecute); }

// A job that has ended must not be revived before its report has arrived. One that waits for storage has reported.
bool BackgroundDownloadManager::CanControlCurrentTask() const {
    return currentTask && (currentTask->IsActive() || (State == ERROR && currentTask->GetState() == ERROR));
}

void BackgroundDownloadManager::Cancel() {
    // The job stays listed. Its CANCEL report raises onCanceled and frees the slot in OnTaskState.
    if (Task task = Instance()->currentTask) task->Cancel();
}

void BackgroundDownloadManager::Pause() {
    Ref<Self> queue = Instance();
    if (!queue || !queue->CanControlCurrentTask()) return;
    queue->State = PAUSE;
    queue->currentTask->Pause();
}

void BackgroundDownloadManager::Resume() {
    Ref<Self> queue = Instance();
    if (queue && queue->CanControlCurrentTask() && CanUseNetwork()) queue->currentTask->Resume();
}

void BackgroundDownloadManager::Cancel(std::string tag) {
    Self& queue = *Instance();
    for (const Task& task : FindUnfinished(tag)) {
        queue.RemoveTask(task);
        // The current job raises onCanceled through its own report; raising it here too would tell
        // listeners twice.
        if (task == queue.currentTask) task->Cancel();
        else queue.onCanceled(tag);
    }
    queue.ReleaseIfEmpty();
}

void BackgroundDownloadManager::CancelAll(bool withCompeleted) {
    Self& queue = *Instance();
    std::vector<Task> unfinished = FindTasks([](const Downloader& task) { return task.GetState() != COMPLETED; });
    // All unfinished jobs leave the list before the loop below raises onCanceled, so its handlers
    // do not find half of them still queued.
    for (const Task& task : unfinished) {
        queue.RemoveTask(task);
        task->Cancel();
    }
    for (const Task& task : unfinished) {
        if (task == queue.currentTask) continue; // Its own report raises the event.
        // A job that has held the slot before is still bound from StartTask, and its late report
        // would raise onCanceled a second time.
        task->Status().Unbind(&queue);
        queue.onCanceled(task->Tag);
    }
    if (withCompeleted) ClearCompletedAll();
    queue.ReleaseIfEmpty();
}

void BackgroundDownloadManager::Retry(const std::string& tag) {
    std::vector<Task> tasks = FindUnfinished(tag);
    if (tasks.empty()) return;
    // Only the tag's first unfinished job is reset. The pause below then frees the slot through
    // OnCurrentTaskState, and OnFixed takes the first job in the list that can run, which need not
    // be this one.
    tasks.front()->Reset();
    Instance()->isRetryErrorTask = true;
    Pause();
}

void BackgroundDownloadManager::ClearCompleted(std::string tag) {
    for (const Task& task : FindTasks([&tag](const Downloader& task) { return task.Tag == tag && task.GetState() == COMPLETED; }))
        Instance()->RemoveTask(task);
    Instance()->ReleaseIfEmpty();
}

void BackgroundDownloadManager::ClearCompletedAll() {
    for (const Task& task : FindTasks([](const Downloader& task) { return task.GetState() == COMPLETED; })) Instance()->RemoveTask(task);
    Instance()->ReleaseIfEmpty();
}

// The stored tags stay for the next login, so nobody may follow the queue while it is emptied.
void BackgroundDownloadManager::OnRestart() {
    BackgroundDownloadQueueDataManager::Clear();
    ForceClearQueue();
}

void BackgroundDownloadManager::ForceClearQueue() {
    Self& queue = *Instance();
    std::vector<Task> tasks = queue.Tasks.Items();
    for (const Task& task : tasks) {
        // Waiting and paused jobs are dropped without being cancelled.
        if (task->GetState() == DOWNLOADING) task->Cancel();
        queue.RemoveTask(task);
    }
    queue.Release();
}

void BackgroundDownloadManager::UpdateDisplayString() {
    // DisplayName may still hold an earlier message, such as the one for full storage.
    Value<std::string>& shown = Instance()->DisplayName;
    std::string text = GetDisplayString(CanUseNetwork());
    if (text == static_cast<const std::string&>(shown)) shown.Notify();
    else shown = text;
}

std::string BackgroundDownloadManager::GetDisplayString(bool canUseNetwork) {
    if (canUseNetwork) return GetString("Download_UI_014");
    // Missing consent is named only on a mobile network whose use is not allowed. Other cases get
    // the general text, even a job that failed while the network was usable.
    bool lacksConsent = !COptionParameter::UseLte() && Device::Instance().GetNetwork() == Network::Mobile;
    return GetString(lacksConsent ? "Common_Download_Stop" : "Error_Disconnect_Download_Stop");
}

std::shared_ptr<IDownloader> BackgroundDownloadManager::GetForegroundDownloader(std::string downloadTag, std::string downloadTitle,
                                                                                DownloadList list) {
    return std::make_shared<Downloader>(std::move(downloadTag), std::move(downloadTitle), std::move(list));
}

} // namespace game
