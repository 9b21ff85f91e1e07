// The launcher's patch: it finds out what has changed, asks the player, downloads, verifies, and loads the tables.
// One check runs at a time; a new one replaces it. It goes on while the panel is hidden.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/navigation/canvas_manager.h"
#include <exception>
#include <memory>

namespace game {

class FirstPatchDownloadProgress;
class IDownloader;
class ResourceDownloadData;

class CResourceDownloadCanvasManager : public ICanvasManager {
    COMPONENT(CResourceDownloadCanvasManager)
  public:
    void Initialize() override;

    void BackEventProcess() override {}

    // Starts the launch check. A new player is sent to the intro, which plays while the files download.
    void BundleUpdateProcess(bool isNewPlayer);
    // Starts it again for a new player who has declined. One callback runs as the download begins, the other on a refusal.
    void ReCheckBundleUpdate(Callback onDownload, Callback onDeclined);
    // Starts the check before sign-in, which loads no tables.
    void CheckPredownloadUpdate(Callback onDownload, Callback onDeclined);
    // Offers to retry a download that failed during the intro. Without such a failure it hides the panel.
    void HasFirstPatchError();
    // Returns the part of the progress bar that slides.
    Ref<Object> GetProgressContainer() const;

    Value<bool> isCompleteBundleUpdate;
    bool isNotDownload = false; // the player's last answer was "later"

  private:
    enum class Purpose { Launch, PreDownload };
    using Record = std::shared_ptr<ResourceDownloadData>;
    using Job = std::shared_ptr<IDownloader>;

    // The decisions before the download, in resource_download_canvas_manager.cpp.
    void Begin(Async<> check);
    Async<> UntilReplaced(Async<> check);
    Async<bool> UpdateAll();
    Async<bool> GoesOnWithoutFiles(Record data);
    Async<> StartResourcesDownload(Record data);
    Async<> SelectWillDownloadData(Record data);
    Async<> ConfirmUseLteIfCanNotUseNetowrk();
    void ProcessFirstUser();

    // The download, its end and its failures, in first_patch.cpp.
    Async<> CheckBundleUpdata(Job retried = {});
    Async<> PreDownloadCheckBundleUpdata(Job retried = {});
    Async<bool> FirstPatch(Purpose purpose, Job retried);
    Async<> StartResourcesDownloadOnRetry(Job retried);
    Async<> Download(Record data, Job retried);
    Async<> Transfer(Record data, Job retried);
    Async<> OnFirstPatchFailed(std::exception_ptr failure, Purpose purpose, bool isRetry);
    Async<> RetryResourceDownload(std::exception_ptr failure, Purpose purpose);
    void CountFailedTransfer();

    Ref<FirstPatchDownloadProgress> patchProgress;
    Callback _ActDown, _ActNotDown;
    Record retryData;
    Job firstPatchDownloader;
    std::exception_ptr firstPatchException; // kept for the main title; null when there is none
    bool isOfferingRetry = false;
    int failedTransfers = 0; // of the record in retryData, since one last got on
    float progressAtLastFailure = 0;
    Event<int> replaced;
};

} // namespace game
