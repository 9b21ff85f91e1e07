/*
 * Shows the queue's progress in a bar that slides in when work begins and out when none is left.
 * Initialize binds the bar to the queue's watched values; from then on OnTaskFlagChanged starts
 * the slides and UpdateMessage redraws the text. The offset and state of the slide are kept in the
 * shared BarSlide, where MoveDelta and State read them without needing a bar.
 */
#include "game/patch/queue/background_download_progress.h"
#include "game/common/singleton.h"
#include "game/data/resources/strings.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/download_bar.h"

namespace game {
namespace {

using enum BackgroundDownloadProgress::ProgressState;

struct BarSlide : Singleton<BarSlide, Forgets::Nothing> {
    Value<float> delta;
    Value<BackgroundDownloadProgress::ProgressState> state{HIDE};
};

} // namespace

DESCRIBE(BackgroundDownloadProgress, Component, FIELD(bar, "Contents"));

const Value<float>& BackgroundDownloadProgress::MoveDelta() { return BarSlide::Instance().delta; }

const Value<BackgroundDownloadProgress::ProgressState>& BackgroundDownloadProgress::State() { return BarSlide::Instance().state; }

std::string BackgroundDownloadProgress::GetNetworkStateString(bool canUseLte) {
    return GetString(canUseLte ? "Common_Auto_Download_LTE" : "Common_Auto_Download_WIFI");
}

void BackgroundDownloadProgress::Initialize() {
    bar->Rise.Bind(this, [](float rise) { BarSlide::Instance().delta = rise; });
    // BarSlide is not tied to one bar, so a state left by an earlier bar is reset here.
    BarSlide::Instance().state = HIDE;

    BackgroundDownloadManager& queue = *BackgroundDownloadManager::Instance();
    queue.HasDownlodTask.BindChanges(this, &Self::OnTaskFlagChanged);
    queue.DisplayName.Bind(this, &Self::UpdateMessage);
    queue.DownloadedLength.BindChanges(this, &Self::UpdateMessage);
    queue.DownloadedFileCount.BindChanges(this, &Self::UpdateMessage);
    queue.TotalFileCount.BindChanges(this, &Self::UpdateMessage);
    queue.Progress.Bind(this, [this](float fraction) { bar->ShowProgress(fraction); });
}

void BackgroundDownloadProgress::OnTaskFlagChanged(bool hasTask) {
    if (hasTask) {
        BackgroundDownloadManager::UpdateDisplayString();
        bar->ShowProgress(BackgroundDownloadManager::Instance()->Progress); // The last slide out has cleared it.
    }
    Show(hasTask);
}

Tween BackgroundDownloadProgress::Show(bool isShow) {
    // Tells the direction before the slide starts; SHOW or HIDE follows only at its end.
    BarSlide::Instance().state = isShow ? SHOWING : HIDING;
    return bar->Slide(isShow).AtEnd(this, [this, isShow] { OnSlideEnded(isShow); });
}

void BackgroundDownloadProgress::OnSlideEnded(bool isShow) {
    BarSlide::Instance().state = isShow ? SHOW : HIDE;
    // Waiting for the end keeps the fill visible while the bar slides out.
    if (!isShow) bar->ClearProgress();
}

void BackgroundDownloadProgress::UpdateMessage() {
    const BackgroundDownloadManager& queue = *BackgroundDownloadManager::Instance();
    // TotalLength is a plain number that cannot be watched, so it is read afresh whenever one of
    // the bound values changes.
    bar->ShowStatus(queue.DisplayName, queue.DownloadedFileCount, queue.TotalFileCount, double(queue.DownloadedLength),
                    double(queue.TotalLength()));
}

} // namespace game
