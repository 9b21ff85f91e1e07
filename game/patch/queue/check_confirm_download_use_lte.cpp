/*
 * Chooses the moment for the question about mobile data. StartDownload requests it directly
 * through isStartDownload, while a chapter number kept in the options brings it back later. Both
 * routes end in AskIfDue, which also runs whenever the watched map values change and lets nothing
 * through away from the main story map. An answer clears both requests.
 */
#include "game/patch/queue/check_confirm_download_use_lte.h"
#include "game/data/shared_parameter.h"
#include "game/settings/option_parameter.h"
#include "game/ui/openers/download_popups.h"

namespace game {

DESCRIBE(CheckConfirmDownloadUseLTE, Component);

void CheckConfirmDownloadUseLTE::Initialize() {
    COptionParameter::SetCanUse();
    Self* self = Instance().Get();
    self->isStartDownload = false;
    // While this is false AskIfDue returns at once, even if bindings from an earlier login still
    // call it.
    self->isWatching = !COptionParameter::AgreeAutoDownload();
    if (!self->isWatching) return;

    // Binding again replaces, so a second login does not double the rules.
    CSharedParameter& shared = CSharedParameter::Instance();
    shared.CurrentContents.BindChanges(self, &Self::AskIfDue);
    shared.IsMainStream.BindChanges(self, &Self::AskIfDue);
    shared.CurrentMissionChapterNumber.BindChanges(self, &Self::AskIfDue);
    COptionParameter::Instance().CanAutoDownload.BindChanges(self, &Self::OnAnswered);
    self->willDownloadChapterNumber = COptionParameter::GetAutoDownloadChapter();
}

void CheckConfirmDownloadUseLTE::StartDownload(int chapterNumber) {
    if (COptionParameter::AgreeAutoDownload() || COptionParameter::IsShowedChapter(chapterNumber)) return;
    // Saved before asking, so that the chapter is still known if the question goes unanswered or
    // the map is not open yet.
    SaveChapter(chapterNumber);
    Instance()->isStartDownload = true;
    Instance()->AskIfDue();
}

void CheckConfirmDownloadUseLTE::SaveChapter(int chapter) {
    COptionParameter::SetAutoDownloadChapter(chapter);
    Instance()->willDownloadChapterNumber = chapter;
}

void CheckConfirmDownloadUseLTE::AskIfDue() {
    const CSharedParameter& shared = CSharedParameter::Instance();
    bool isOnMainStoryMap = shared.CurrentContents == CONTENTS_TYPE::MAINSTREAM_MAP && shared.IsMainStream;
    if (!isWatching || isAsking || !isOnMainStoryMap) return;
    // StartDownload(5) asks without comparing chapters and leaves 5 saved. If no answer comes, the
    // question returns when the map's chapter is 5, and the saved number then becomes -1, which
    // ends the reminders.
    if (!isStartDownload) {
        // A question that went unanswered comes once more, when the map shows its chapter.
        if (willDownloadChapterNumber == NoChapter || shared.CurrentMissionChapterNumber != willDownloadChapterNumber) return;
        // This must come before SaveChapter, which overwrites the number.
        COptionParameter::AddShowedChapter(willDownloadChapterNumber);
        SaveChapter(NoChapter);
    }
    // Cleared before the popup opens, so that one request leads to one question.
    isStartDownload = false;
    RunWhileAlive(Ask());
}

Async<> CheckConfirmDownloadUseLTE::Ask() {
    // Holds isAsking true until the popup is done, so that map changes meanwhile open no second
    // one.
    ScopedValue asking(isAsking, true, false);
    co_await DownloadPopups::ConfirmAutoDownloadAsObservable();
}

void CheckConfirmDownloadUseLTE::OnAnswered(bool hasAnswered) {
    if (!hasAnswered) return;
    SaveChapter(NoChapter);
    isStartDownload = false;
}

} // namespace game
