/*
 * Shows one download job in a reusable list row. SetTask ties the row to a job, whose status then
 * picks the visible buttons and the state text, while its progress drives the gauge and the size
 * text. OnRecycle undoes the tie. Taps leave through onClick, with the button's meaning and the
 * job's tag.
 */
#include "game/patch/screens/download_list_item.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/patch/queue/download_texts.h"
#include "game/patch/transfer/downloader.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

using State = IDownloader::State;

// A pause caused by a full device has its own text. Other pauses share theirs with the remaining
// states, such as READY.
static const char* StateTextKey(State state, std::exception_ptr error) {
    if (state == State::DOWNLOADING) return "Download_Info_001";
    if (state == State::COMPLETED) return "Common_Info_Complete";
    if (state == State::ERROR) return "Download_UI_018";
    return state == State::PAUSE && IsFailure<NotEnoughFreeSpaceException>(error) ? "Download_UI_016" : "Download_Info_002";
}

DESCRIBE(DownloadListItem, Component, FIELD(title, "Info/Title"), FIELD(progressBar, "Info/Gauge"),
         FIELD(progressStateMessage, "Info/Status/State"), FIELD(progressValue, "Info/Status/Size"), FIELD(btnComplete, "Complete"),
         FIELD(btnCancel, "Cancel"), FIELD(errorButtonContainer, "Error"), FIELD(btnErrorCancel, "Error/Cancel"),
         FIELD(btnErrorRetry, "Error/Retry"));

void DownloadListItem::OnWake() {
    BindButton(btnCancel, Buttons::CANCEL);
    BindButton(btnComplete, Buttons::COMPLETED);
    BindButton(btnErrorCancel, Buttons::ERROR_CANCEL);
    BindButton(btnErrorRetry, Buttons::ERROR_RETRY);
}

// The job is looked up at the time of the tap, so one binding serves each job the row shows in
// turn. A row without a job ignores taps.
void DownloadListItem::BindButton(Ref<Button> button, Buttons which) {
    button->Bind(this, [this, which] {
        if (task) onClick({which, task->Tag});
    });
}

// The job is shared and may outlive its place in this row, so both listeners must go before the
// pointer is dropped.
void DownloadListItem::OnRecycle() {
    if (!task) return;
    task->Status().Unbind(this);
    task->Progress().Unbind(this);
    task = nullptr;
}

// A null job leaves the row as it was. The new job is stored before the listeners are bound,
// because ShowState ignores reports without a job and ShowProgress reads the job's size.
void DownloadListItem::SetTask(std::shared_ptr<Downloader> newTask) {
    if (!newTask) return;
    OnRecycle();
    task = std::move(newTask);
    title->SetText(task->Title);
    task->Status().Bind(this, &Self::ShowState);
    task->Progress().Bind(this, &Self::ShowProgress);
}

void DownloadListItem::ShowState(State state) {
    if (!task) return; // An earlier listener of the same report may have recycled this row.
    bool canBeCancelled = state == State::READY || state == State::DOWNLOADING || state == State::PAUSE;
    // This must be read before the error buttons are switched below: they are still active only if
    // the last state shown was ERROR.
    bool isRetried = canBeCancelled && errorButtonContainer->IsActiveSelf();
    if (isRetried) IgnoreTapsAtFirst(btnCancel->GetObject()); // It takes the place of "Retry", and asks no question.
    btnCancel->SetActive(canBeCancelled);
    btnComplete->SetActive(state == State::COMPLETED);
    errorButtonContainer->SetActive(state == State::ERROR);
    progressStateMessage->SetText(GetString(StateTextKey(state, task->Error())));
}

void DownloadListItem::ShowProgress(float fraction) {
    progressBar->SetValue(fraction);
    // With a TotalSize of 200 and a fraction of 0.25, the text is made from 50 and 200.
    progressValue->SetText(DownloadedSizeText(float(task->TotalSize) * fraction, double(task->TotalSize)));
}

} // namespace game
