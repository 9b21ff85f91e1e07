#include "game/patch/launcher/first_patch_download_progress.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/patch/queue/download_texts.h"
#include "game/settings/option_parameter.h"

namespace game {
namespace {

constexpr float DoneFraction = 0.9999f;

struct LastReported : Singleton<LastReported> {
    float fraction = 0;
};

} // namespace

DESCRIBE(FirstPatchDownloadProgress, Component, FIELD(container, "Container"), FIELD(progressBar, "Container/Bar/Progress/Gauge"),
         FIELD(progressMessage, "Container/Bar/Progress/Percent"), FIELD(networkType, "Container/Bar/Status/Network"),
         FIELD(message, "Container/Bar/Status/Message"), FIELD(storageSpaceWarningText, "Container/Text"));

float FirstPatchDownloadProgress::Progress() { return LastReported::Instance().fraction; }

void FirstPatchDownloadProgress::OnWake() {
    originPosition = container->GetPlacement().position;
    storageSpaceWarningText->SetActive(false);
    downloadProgress.Bind(this, &Self::OnProgress);
    downloadedCount.BindChanges(this, &Self::UpdateMessage);
    downloadState.BindChanges(this, &Self::UpdateMessage);
    COptionParameter::Instance().CanUseLte.Bind(this, &Self::ShowNetworkType);
}

void FirstPatchDownloadProgress::OnDestroy() { LastReported::Instance().fraction = 0; }

void FirstPatchDownloadProgress::OnProgress(float fraction) {
    bool isDone = fraction > DoneFraction;
    LastReported::Instance().fraction = isDone ? 1 : fraction;
    progressBar->SetValue(fraction);
    progressMessage->SetText(DownloadPercentText(fraction));
    UpdateMessage();
    if (isDone && !isHiding) Hide();
}

void FirstPatchDownloadProgress::UpdateMessage() {
    message->SetText(
        DownloadStatusLine(downloadState, downloadedCount, totalCount, float(totalSize) * downloadProgress, double(totalSize)));
}

void FirstPatchDownloadProgress::ShowNetworkType(bool canUseLte) {
    networkType->SetText(BackgroundDownloadProgress::GetNetworkStateString(canUseLte));
}

void FirstPatchDownloadProgress::SetData(const ResourceDownloadData& data) {
    Hide(true);
    totalSize = GetListSize(data.GetSelectedList());
    totalCount = int(data.GetSelectedList().size());
    UpdateMessage();
    Show();
}

void FirstPatchDownloadProgress::Show() { ShowOrHide(true, BackgroundDownloadProgress::SlideSeconds); }

void FirstPatchDownloadProgress::Hide(bool isForce, Callback onComplete) {
    ShowOrHide(false, isForce ? 0 : BackgroundDownloadProgress::SlideSeconds, onComplete);
}

void FirstPatchDownloadProgress::ShowOrHide(bool isShow, double seconds, Callback onComplete) {
    if (isShow) ShowNetworkType(COptionParameter::UseLte());
    storageSpaceWarningText->SetActive(true);
    isHiding = !isShow;
    slide.Stop();
    onSlideComplete = onComplete;
    slide = Tween::Of(this, isShow ? 0 : 1, isShow ? 1 : 0, seconds, &Self::SetShownFraction, Ease::InQuint);
    slide.InRealTime().AtEnd(this, [this, isShow] { OnSlideEnded(isShow); });
    if (seconds == 0) slide.Finish();
}

void FirstPatchDownloadProgress::SetShownFraction(double fraction) {
    container->Get<Group>()->SetAlpha(float(fraction));
    container->SetPosition({originPosition.x, originPosition.y + container->GetSize().y * float(fraction), 0});
}

void FirstPatchDownloadProgress::OnSlideEnded(bool isShow) {
    if (!isShow) {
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
    downloadProgress = 0;
    downloadState = GetString("Download_UI_014");
    downloadedCount = 0;
}

} // namespace game
