// Runs one download job while the player watches. The background queue is paused meanwhile.
// Open it with DownloadPopups::ResourcesForegroundDownloadAsObservable or its cancelable twin.
#pragma once
#include "game/patch/lists/download_data.h"
#include "game/patch/queue/network_change_to_lte_notification.h"
#include "game/patch/transfer/idownloader.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

class PopupForegroundDownload : public Popup {
    POPUP(PopupForegroundDownload)
  public:
    // Shows the download's title and total size, and the cancel button if the player may cancel.
    void SetData(const std::string& title, long bytes, bool cancelable);
    // Shows how many bytes have arrived, beside the total.
    void SetSize(float downloadedBytes);
    // Runs a new job, or resumes the given one. Throws ForegroundDownloadException, or FileDownloadCancelException on a cancel.
    Async<> Download(std::string tag, DownloadList list, std::shared_ptr<IDownloader> reused = {});
    // Cancels the download, if that is allowed.
    void OnBackKeyPress() override;

    // The job reports its fraction into this, and the bar and the size follow it.
    Value<float> Progress;

  private:
    void OnWake() override;

    void OnEnable() override { downloadUser.SetCounted(true); }

    void OnDisable() override { downloadUser.SetCounted(false); }

    void OnPause(bool paused) override;

    void OnCancelTapped();
    void ShowProgress(float fraction);
    Async<> RunJob(std::shared_ptr<IDownloader> job);

    Ref<Text> downloadTitle, progressSize;
    Ref<Slider> progressBar;
    Ref<Object> btnCancelLayout;
    Ref<Button> btnCancel;
    bool canCancel = false;
    long totalSize = 0;
    std::shared_ptr<IDownloader> downloader; // null after a cancel
    Event<int> canceled;
    NetworkChangeToLteNotification::Reference downloadUser;
};

} // namespace game
