#include "game/patch/queue/background_download_progress.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/download_texts.h"
#include "game/settings/option_parameter.h"

namespace game {
namespace {

using enum BackgroundDownloadProgress::ProgressState;

struct BarSlide : Singleton<BarSlide> {
    Value<float> delta;
    Value<BackgroundDownloadProgress::ProgressState> state{HIDE};
};

} // namespace

DESCRIBE(BackgroundDownloadProgress, Component, FIELD(contents, "Contents"), FIELD(progressBar, "Contents/Bar/Progress/Gauge"),
         FIELD(progressMessage, "Contents/Bar/Progress/Percent"), FIELD(networkType, "Contents/Bar/Status/Network"),
         FIELD(message, "Contents/Bar/Status/Message"));

const Value<float>& BackgroundDownloadProgress::MoveDelta() { return BarSlide::Instance().delta; }

const Value<BackgroundDownloadProgress::ProgressState>& BackgroundDownloadProgress::State() { return BarSlide::Instance().state; }

std::string BackgroundDownloadProgress::GetNetworkStateString(bool canUseLte) {
    return GetString(canUseLte ? "Common_Auto_Download_LTE" : "Common_Auto_Download_WIFI");
}

void BackgroundDownloadProgress::Initialize() {
    originLocalPosition = contents->GetPlacement().position;
    SetShownFraction(0);
    BarSlide::Instance().state = HIDE;

    BackgroundDownloadManager& queue = *BackgroundDownloadManager::Instance();
    queue.HasDownlodTask.BindChanges(this, &Self::OnTaskFlagChanged);
    queue.DisplayName.Bind(this, &Self::UpdateMessage);
    queue.DownloadedLength.BindChanges(this, &Self::UpdateMessage);
    queue.DownloadedFileCount.BindChanges(this, &Self::UpdateMessage);
    queue.TotalFileCount.BindChanges(this, &Self::UpdateMessage);
    queue.Progress.Bind(this, &Self::ShowProgress);
    COptionParameter::Instance().CanUseLte.Bind(this, [this](bool canUseLte) { networkType->SetText(GetNetworkStateString(canUseLte)); });
}

void BackgroundDownloadProgress::OnTaskFlagChanged(bool hasTask) {
    if (hasTask) {
        BackgroundDownloadManager::UpdateDisplayString();
        // The language may have changed since the last showing.
        networkType->SetText(GetNetworkStateString(COptionParameter::Instance().CanUseLte));
    }
    Show(hasTask);
}

Tween BackgroundDownloadProgress::Show(bool isShow) {
    slide.Stop();
    BarSlide::Instance().state = isShow ? SHOWING : HIDING;
    slide = Tween::Of(this, isShow ? 0 : 1, isShow ? 1 : 0, SlideSeconds, &Self::SetShownFraction, Ease::InQuint);
    return slide.InRealTime().AtEnd(this, [this, isShow] { OnSlideEnded(isShow); });
}

void BackgroundDownloadProgress::SetShownFraction(double fraction) {
    float delta = contents->GetSize().y * float(fraction);
    contents->Get<Group>()->SetAlpha(float(fraction));
    contents->SetPosition({originLocalPosition.x, originLocalPosition.y + delta, 0});
    BarSlide::Instance().delta = delta;
}

void BackgroundDownloadProgress::OnSlideEnded(bool isShow) {
    BarSlide::Instance().state = isShow ? SHOW : HIDE;
    if (isShow) return;
    progressBar->SetValue(0);
    progressMessage->SetText("");
}

void BackgroundDownloadProgress::UpdateMessage() {
    const BackgroundDownloadManager& queue = *BackgroundDownloadManager::Instance();
    message->SetText(DownloadStatusLine(queue.DisplayName, queue.DownloadedFileCount, queue.TotalFileCount, double(queue.DownloadedLength),
                                        double(queue.TotalLength())));
}

void BackgroundDownloadProgress::ShowProgress(float fraction) {
    progressBar->SetValue(fraction);
    progressMessage->SetText(DownloadPercentText(fraction));
}

} // namespace game
