/*
 * Shows the download's progress on a sliding bar and remembers the last fraction for callers that
 * have no panel. The download writes into three observed values; their changes redraw the bar, and
 * a fraction that counts as done slides it out. Both slides pass through ShowOrHide and finish in
 * OnSlideEnded, which resets the totals and the values after a hide.
 */
#include "game/patch/launcher/first_patch_download_progress.h"
#include "game/common/singleton.h"
#include "game/data/resources/strings.h"
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/queue/download_bar.h"

namespace game {
namespace {

// A fraction must exceed this to count as done: 0.99995 is stored as 1, while 0.9999 is stored
// unchanged.
constexpr float DoneFraction = 0.9999f;

struct LastReported : Singleton<LastReported, Forgets::Nothing> {
    float fraction = 0;
};

} // namespace

DESCRIBE(FirstPatchDownloadProgress, Component, FIELD(container, "Container"), FIELD(bar, "Container"),
         FIELD(storageSpaceWarningText, "Container/Text"));

float FirstPatchDownloadProgress::Progress() { return LastReported::Instance().fraction; }

void FirstPatchDownloadProgress::OnWake() {
    storageSpaceWarningText->SetActive(false);
    downloadProgress.Bind(this, &Self::OnProgress);
    downloadedCount.BindChanges(this, &Self::UpdateMessage);
    downloadState.BindChanges(this, &Self::UpdateMessage);
}

// The stored fraction outlives the panel, so it is cleared here, or Progress would go on returning
// an old value.
void FirstPatchDownloadProgress::OnDestroy() { LastReported::Instance().fraction = 0; }

void FirstPatchDownloadProgress::OnProgress(float fraction) {
    bool isDone = fraction > DoneFraction;
    LastReported::Instance().fraction = isDone ? 1 : fraction;
    bar->ShowProgress(fraction);
    UpdateMessage();
    // Further reports above the threshold must not start the slide again, since that would also
    // replace the waiting callback with an empty one.
    if (isDone && !isHiding) Hide();
}

void FirstPatchDownloadProgress::UpdateMessage() {
    // The finished size is derived from the fraction: a total of 200 at 0.25 gives 50.
    bar->ShowStatus(downloadState, downloadedCount, totalCount, float(totalSize) * downloadProgress, double(totalSize));
}

void FirstPatchDownloadProgress::SetData(const ResourceDownloadData& data) {
    // The forced hide resets the totals, so it has to come before they are set; a timed slide
    // would wipe the new ones at its end.
    Hide(true);
    totalSize = GetListSize(data.GetSelectedList());
    totalCount = int(data.GetSelectedList().size());
    UpdateMessage();
    Show();
}

void FirstPatchDownloadProgress::Show() { ShowOrHide(true, DownloadBar::SlideSeconds); }

void FirstPatchDownloadProgress::Hide(bool isForce, Callback onComplete) {
    ShowOrHide(false, isForce ? 0 : DownloadBar::SlideSeconds, onComplete);
}

void FirstPatchDownloadProgress::ShowOrHide(bool isShow, double seconds, Callback onComplete) {
    storageSpaceWarningText->SetActive(true);
    isHiding = !isShow;
    onSlideComplete = onComplete;
    Tween slide = bar->Slide(isShow, seconds).AtEnd(this, [this, isShow] { OnSlideEnded(isShow); });
    if (seconds == 0) slide.Finish();
}

void FirstPatchDownloadProgress::OnSlideEnded(bool isShow) {
    if (!isShow) {
        // The totals go first, because resetting the values redraws the message through their
        // bindings.
        ResetData();
        ResetNotifier();
    }
    downloadUser.SetCounted(isShow);
    onSlideComplete();
}

void FirstPatchDownloadProgress::ResetData() {
    totalSize = 0;
    totalCount = 0;
}

void FirstPatchDownloadProgress::ResetNotifier() {
    // This passes through OnProgress, which also takes the remembered fraction back to 0.
    downloadProgress = 0;
    downloadState = GetString("Download_UI_014");
    downloadedCount = 0;
}

} // namespace game
