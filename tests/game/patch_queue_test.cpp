/*
 * Drives the background download queue, the game events that fill it, the foreground downloads
 * that push it aside and the popups that show it, all against a scripted content server and
 * device. A test publishes resources, lets Check take notice of them, adds jobs and then calls
 * Play so that frames pass and the jobs advance. Queue reports are gathered in one string, so a
 * single comparison covers both their order and their number, while cdn.Fetched shows which
 * requests were sent. The download center tests build on the same fixture and add a table of
 * groups.
 */
#include "engine/data/preferences.h"
#include "engine/device/native_bridge.h"
#include "engine/input/input.h"
#include "game/common/records/mobile_records.h"
#include "game/data/shared_parameter.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/patch/queue/background_download_queue_data_manager.h"
#include "game/patch/queue/check_confirm_download_use_lte.h"
#include "game/patch/queue/download_bar_reactions.h"
#include "game/patch/queue/native_downloader.h"
#include "game/patch/screens/foreground_download.h"
#include "game/patch/screens/popup_download_center.h"
#include "game/patch/screens/popup_download_list.h"
#include "game/patch/transfer/downloader.h"
#include "game/settings/option_parameter.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/openers/download_popups.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/patch_fixture.h"

namespace game {
namespace {

using Queue = BackgroundDownloadManager;
using Triggers = BackgroundDownloadDataManager;
using Stored = BackgroundDownloadQueueDataManager;
using enum IDownloader::State;

// Each file "a" to "d" has its own name as its tag.
struct PatchQueue : PatchFixture, Host {
    // Each file holds ten bytes, so a cut after three leaves seven to fetch. Check has to come
    // after the resources are set, because the lists that Add asks for are drawn from what it
    // found.
    PatchQueue() {
        for (const char* name : {"a", "b", "c", "d"}) cdn.Resources[name] = {"0123456789", {name}};
        Check();
        Queue::Instance()->onCanceled.Bind(this, [this](const std::string& tag) { events += "canceled " + tag + ";"; });
        Queue::Instance()->onDownloaded.Bind(this, [this](const std::string& tag) { events += "downloaded " + tag + ";"; });
    }

    // The list is taken at the moment of the call, so the resources must have been checked before.
    static Queue::Task Add(const std::string& tag) { return Queue::Enqueue(tag, "Name of " + tag, Updater().GetResourcesListByTag(tag)); }

    Queue::Task AddRunning(const std::string& tag) {
        // The stall has to be set before the job is added, or its ten bytes could arrive during
        // Play and the job would be over. It holds back one request only: when a paused job
        // resumes, its next request is answered unless the test stalls it again.
        cdn.Stall(tag);
        Queue::Task task = Add(tag);
        Play();
        return task;
    }

    // Every tag is followed by a space, so a queue with one job gives "b " and an empty queue
    // gives "".
    static std::string Order() {
        std::string tags;
        for (const Queue::Task& task : Queue::Instance()->Tasks.Items()) tags += task->Tag + " ";
        return tags;
    }

    // While the queue is held up, DisplayName carries the key of the reason instead of a job's
    // name, which is why tests read it as a status.
    static std::string Status() { return Queue::Instance()->DisplayName; }

    // Reads the saved text and not the queue in memory, so it shows what a restart would find, for
    // example "a,c".
    static std::string StoredTags() { return Preferences::Text(Stored::GetKey()); }

    // Gives each row's group one file, which is named like the group.
    void SetRows(std::vector<std::vector<std::string>> rows) {
        // Short rows are padded with empty cells up to the six columns named below, so a test may
        // give just a group and its trigger. A group that occurs in two rows simply gets the same
        // file assigned twice.
        constexpr int Columns = 6;
        for (auto& row : rows) {
            row.resize(Columns);
            cdn.Resources[row[0]] = {"1", {row[0]}};
        }
        Check();
        SetTable("BackgroundDownloadTable",
                 {"str_group_id", "str_background_download_trigger", "str_main_category_string_id", "str_sub_category_string_id",
                  "download_center_sorting_order", "download_center_visibility"},
                 rows);
        Triggers::LoadFromDataFile();
    }

    std::string events;
};

// With nothing running, a new job goes to the front, so "b" overtakes "a". Once "b" runs it keeps
// its place and new jobs go directly behind it: "c" gives "b c a", and "d" then gives "b d c a".
TEST_F(PatchQueue, ANewJobGoesBehindTheRunningOneOrBeforeTheLastWaitingOne) {
    Add("a");
    Add("b");
    EXPECT_EQ(Order(), "b a ");
    cdn.Stall("b");
    Play();
    Add("c");
    Add("d");
    EXPECT_EQ(Order(), "b d c a ");
    EXPECT_THAT(cdn.Fetched, ElementsAre("b")) << "one job runs at a time";
    // The exception names just the tags that are really queued: "x" is unknown and is left out of
    // QueuedTags.
    EXPECT_THAT([] { Queue::IsTagNotInQueue(Queue::Tags{"x", "b"}); },
                testing::Throws<AlreadyExistInQueueException>(testing::Field(&AlreadyExistInQueueException::QueuedTags, ElementsAre("b"))));
}

// The job must pause by itself when the device changes to mobile data and resume by itself once
// the option allows it. The test never touches the job in between.
TEST_F(PatchQueue, MobileDataNeedsConsentAlsoAfterAForegroundDownload) {
    Queue::Task task = AddRunning("a");
    device->reached = Network::Mobile;
    Play(0.2);
    EXPECT_EQ(task->Status(), PAUSE);
    EXPECT_EQ(Status(), "Common_Download_Stop");
    EXPECT_EQ(canvas->toast_layer_object->InChildren<Text>()->GetText(), "Download_Change_Network");

    // The foreground download completes on mobile data although the option is still off. Its end
    // lets the queue go on, and that must not carry the paused job past the missing consent.
    Await(DownloadPopups::ResourcesForegroundDownloadAsObservable("title", "b", Updater().GetResourcesListByTag("b")));
    Play();
    EXPECT_EQ(task->Status(), PAUSE);
    COptionParameter::UseLte(true);
    Play();
    EXPECT_EQ(events, "downloaded a;");
}

TEST_F(PatchQueue, ALostNetworkOrTheBackgroundPausesTheJobInItsSlot) {
    Queue::Task task = AddRunning("a");
    Add("b");
    device->reached = Network::None;
    Play();
    EXPECT_EQ(Status(), "Error_Disconnect_Download_Stop");
    // The queue still counts as downloading while its job waits for the network, because the job
    // keeps its slot.
    EXPECT_TRUE(Queue::Instance()->IsDownloading);
    // The first stall was spent on the request that the lost network ended. Without a second one
    // the job would be complete before the pause below.
    cdn.Stall("a");
    device->reached = Network::Local;
    Play();
    Stage::Pause(true);
    // No frame lies between the pause and this check, so the job has to be paused within the call
    // itself.
    EXPECT_EQ(task->GetState(), PAUSE);
    Stage::Pause(false);
    Play();
    // "a" comes first because neither interruption moved it behind "b".
    EXPECT_EQ(events, "downloaded a;downloaded b;");
    EXPECT_EQ(Queue::Instance()->Progress, 1.0f);
}

// Two phases are checked: first a finished job still counts while another is under way, then
// finished and failed jobs drop out of the totals once the queue has run dry.
TEST_F(PatchQueue, TheTotalsCountOnlyTheWorkUnderWay) {
    const Queue& queue = *Queue::Instance();
    cdn.Stall("a");
    Add("a");
    Add("b");
    Play();
    EXPECT_EQ(events, "downloaded b;");
    // "b" was added last and so ran first. It is complete and the stalled "a" has no byte yet,
    // which makes 10 of 20 bytes, or 0.5.
    EXPECT_EQ(queue.Progress, 0.5f) << "the bar never runs backwards between two jobs";
    Queue::Cancel("a");
    cdn.Cut("c", 3);
    Add("c");
    Play();
    EXPECT_FALSE(queue.HasDownlodTask) << "one job has completed, and one has failed";

    // Without a network "d" stays at its start, so the totals can be read before anything arrives.
    // One file and a progress of 0 show that "b" and "c" are no longer counted.
    device->reached = Network::None;
    Play();
    Add("d");
    Play();
    EXPECT_TRUE(queue.HasDownlodTask);
    EXPECT_EQ(queue.TotalFileCount, 1);
    EXPECT_EQ(queue.Progress, 0);
}

TEST_F(PatchQueue, AFailedJobMakesWayButAFullDeviceHoldsTheQueue) {
    cdn.Cut("a", 3);
    Add("b");
    // "a" is added last and therefore starts first. Its failure after three bytes must not keep
    // "b" from being fetched.
    Queue::Task failed = Add("a");
    Play();
    EXPECT_EQ(events, "downloaded b;");
    // A failed job no longer counts as queued under its tag, yet Retry below still finds it by
    // that tag.
    EXPECT_FALSE(Queue::IsTagInQueue("a"));

    // A full device is treated differently from a broken transfer: every other job would fail for
    // the same reason, so "c" is not started either and the queue waits with a message.
    device->megabytes = 0;
    Queue::Retry("a");
    Play();
    Add("c");
    Play();
    EXPECT_EQ(Status(), "Download_UI_016");
    EXPECT_TRUE(Notifications::IsShow());
    EXPECT_EQ(events, "downloaded b;");
    device->megabytes = 100;
    Queue::Retry("a");
    Play();
    // "c" was added in front of the waiting "a", so it is fetched first even though "a" is the job
    // that was retried.
    EXPECT_EQ(events, "downloaded b;downloaded c;downloaded a;");
    // The suffix is the offset of the request: the three bytes from the first attempt were kept,
    // and only the other seven are asked for.
    EXPECT_EQ(cdn.Fetched.back(), "a@3");
}

// A waiting job is reported within the Cancel call, while a running job is reported only after
// frames have passed. That is why "b" comes before "a", and "d" before "c".
TEST_F(PatchQueue, EveryCancelIsReportedOnce) {
    AddRunning("a");
    Add("b");
    Queue::Cancel("b");
    Queue::Cancel("a");
    EXPECT_EQ(events, "canceled b;");
    // The state is free at once, although the report about "a" is still to come.
    EXPECT_EQ(Queue::Instance()->State, NONE);
    // The Play inside AddRunning delivers the late report about "a" while "c" already holds the
    // slot.
    AddRunning("c");
    EXPECT_EQ(Queue::Instance()->State, DOWNLOADING) << "the report about \"a\" does not release \"c\"";
    Add("d");
    Queue::CancelAll(true);
    Play();
    EXPECT_EQ(events, "canceled b;canceled a;canceled d;canceled c;");
    EXPECT_FALSE(Queue::Instance()->IsDownloading);
}

// The missing network keeps both jobs waiting, so they enter and leave the queue without a
// transfer. They carry the same files and differ only in their tags.
TEST_F(PatchQueue, EnteringAndLeavingTheQueueIsNeverLogged) {
    device->reached = Network::None;
    Play();
    for (const char* tag : {"a", "download/on_start"}) Queue::Enqueue(tag, "", Updater().GetResourcesListByTag("a"));
    Queue::ForceClearQueue();
    EXPECT_EQ(Order(), "");
    EXPECT_THAT(Logs(1, 10), IsEmpty());
}

TEST_F(PatchQueue, AForegroundDownloadThatNeverBeganLeavesTheRunningJobAlone) {
    AddRunning("a");
    Async<> download =
        DownloadPopups::ResourcesForegroundCancelableDownloadAsObservable("title", "b", Updater().GetResourcesListByTag("b"));
    // The download gets as far as its popup, and the back key closes that before anything is
    // confirmed. The caller must see this as a cancel and not as a failure.
    download.Begin();
    CPopupManager::BackKeyEvent();
    EXPECT_THROW(Await(std::move(download)), FileDownloadCancelException);
    // The second attempt fails for want of space, again before a request for "b" is sent.
    device->megabytes = 0;
    EXPECT_THROW(Await(DownloadPopups::ResourcesForegroundDownloadAsObservable("title", "b", Updater().GetResourcesListByTag("b"))),
                 ForegroundDownloadException);
    Play();
    // A single "a" proves more than the absence of "b": had the running job been paused and
    // resumed, it would have asked for its file a second time.
    EXPECT_THAT(cdn.Fetched, ElementsAre("a"));
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

// The queue waits for as long as the foreground download lives, so it has to be released when the
// popup is destroyed, not only when the download ends normally.
TEST_F(PatchQueue, AForegroundPopupThatIsRemovedLetsTheQueueGoOn) {
    Queue::Task task = AddRunning("a");
    // Keeps the foreground download unfinished, so that the queue can go on only because the popup
    // is removed.
    cdn.Stall("b");
    Host::RunWhileAlive(DownloadPopups::ResourcesForegroundDownloadAsObservable("title", "b", Updater().GetResourcesListByTag("b")));
    Play();
    EXPECT_EQ(task->Status(), PAUSE);
    CPopupManager::BackKeyEvent();
    EXPECT_TRUE(CPopupManager::HasSomePopup()) << "it was opened without cancel";
    CPopupManager::RemoveAllPopup();
    Play();
    EXPECT_EQ(events, "downloaded a;");
}

TEST_F(PatchQueue, AForegroundDownloadGoesOnAfterAPause) {
    cdn.Stall("b");
    Async<> download = DownloadPopups::ResourcesForegroundDownloadAsObservable("title", "b", Updater().GetResourcesListByTag("b"));
    download.Begin();
    Play();
    Stage::Pause(true);
    // Frames that pass during the pause must not send the request again. Only after the pause has
    // ended is it repeated, and this time it is answered.
    Play();
    EXPECT_THAT(cdn.Fetched, ElementsAre("b"));
    Stage::Pause(false);
    Await(std::move(download));
    EXPECT_EQ(OnDisk("b"), "0123456789");
}

// Both downloads want the files "1" to "5" and both are resumed at the same moment, so each has to
// notice what the other has already written.
TEST_F(PatchQueue, AfterAPauseTheQueueAndAForegroundDownloadFetchTheSameFilesOnce) {
    for (const char* name : {"1", "2", "3", "4", "5"}) cdn.Resources[name] = {"0123456789", {"many"}};
    Check();
    // A job works in four lanes that each take every fourth file, so "5" waits behind "1". The
    // stall leaves "5" unfetched when the foreground download takes over.
    cdn.Stall("1");
    Queue::Task task = Add("many");
    Play();
    cdn.Stall("a");
    Async<> download = DownloadWithRetries("title", "download/all", Updater().GetResourcesListByTag("download/all"));
    download.Begin();
    Play();
    EXPECT_EQ(task->Status(), PAUSE);
    Stage::Pause(true);
    // The resumed foreground download asks for "a" again and must hang again, so that the queue is
    // seen to finish beside it.
    cdn.Stall("a");
    Stage::Pause(false);
    Play();
    EXPECT_EQ(events, "downloaded many;") << "the queue goes on although the other download is still running";
    EXPECT_EQ(std::ranges::count(cdn.Fetched, "5"), 1);
    // A second pause drops the stalled request for "a". The request that follows is answered, and
    // the foreground download can end.
    Stage::Pause(true);
    Stage::Pause(false);
    Await(std::move(download));
    for (const char* name : {"1", "2", "3", "4", "5", "a"}) EXPECT_EQ(OnDisk(name), "0123456789") << name;
}

TEST_F(PatchQueue, AJobWhoseFilesHaveArrivedByAForegroundDownloadIsDropped) {
    // On mobile data without consent the job only waits, so its file can arrive by nothing but the
    // foreground download.
    device->reached = Network::Mobile;
    Play();
    Add("a");
    Triggers::Instance()->onValidate.Bind(this, [this](const std::string& tag) { events += "present " + tag + ";"; });
    Await(DownloadWithRetries("title", "download/all", Updater().GetResourcesListByTag("download/all")));
    // The job is dropped before its tag is reported as present, so a listener finds it out of the
    // queue by then.
    EXPECT_EQ(events, "canceled a;present a;");
    EXPECT_EQ(OnDisk("a"), "0123456789");
}

TEST_F(PatchQueue, AJobThatWasInterruptedByADownloadOfEverythingFetchesNothingAgain) {
    for (const char* name : {"1", "2", "3", "4", "5"}) cdn.Resources[name] = {"0123456789", {"many"}};
    Check();
    // "1" holds up its lane, in which "5" is next. If the interrupted job went on with its old
    // list after the foreground download, "5" would be fetched twice.
    cdn.Stall("1");
    Add("many");
    Play();
    Await(DownloadWithRetries("title", "download/all", Updater().GetResourcesListByTag("download/all")));
    Play();
    EXPECT_EQ(events, "canceled many;");
    EXPECT_EQ(std::ranges::count(cdn.Fetched, "5"), 1) << "it was next after the first file";
    EXPECT_EQ(OnDisk("5"), "0123456789");
    EXPECT_EQ(Order(), "");
}

// Both functions must pass the same exception on. DownloadWithRetries must not offer another
// attempt here, since nobody answers a popup and the wait would not end.
TEST_F(PatchQueue, ADeviceThatFillsUpDuringAForegroundDownloadIsNamedAsTheReason) {
    DownloadList list = Updater().GetResourcesListByTag("a");
    device->megabytes = 0;
    EXPECT_THROW(Await(DownloadInForeground("title", "a", list)), NotEnoughFreeSpaceException);
    EXPECT_THROW(Await(DownloadWithRetries("title", "a", list)), NotEnoughFreeSpaceException);
}

TEST_F(PatchQueue, TheQueueSurvivesARestartWhateverIsQueuedBeforeItIsRestored) {
    Await(Stored::Restore());
    AddRunning("a");
    Add("b");
    Add("c");
    Queue::Cancel("b");
    // The saved list follows each change: the cancelled "b" is gone, although nothing asked for it
    // to be saved.
    EXPECT_EQ(StoredTags(), "a,c");

    // Stands for a restart: the state in memory is dropped while the saved "a,c" stays.
    Stored::Clear();
    Queue::ForceClearQueue();
    Play();
    device->reached = Network::None;
    Add("d");
    Add("c");
    // Jobs added before Restore join the saved ones instead of replacing them, and "c", which was
    // saved already, is not listed twice.
    EXPECT_EQ(StoredTags(), "a,c,d");
    Await(Stored::Restore());
    // The second Restore adds nothing, so there are still three jobs.
    Await(Stored::Restore());
    EXPECT_EQ(Queue::Instance()->Tasks.count, 3);
    device->reached = Network::Local;
    Play();
    EXPECT_EQ(StoredTags(), "");
}

// A trigger names the event, and the group in its row is what gets fetched: clearing stage 16 of
// chapter 1 fetches "mission/main/c2". The first round of events stays just short of the triggers,
// the second reaches them.
TEST_F(PatchQueue, EachKindOfEventQueuesTheGroupThatTheTableNames) {
    SetRows({{"mission/main/c2", "mission/main/c1/16"},
             {"mission/bexo/c1", "intimacy/bexo/100"},
             {"mission/bexo/c1", "intimacy/bexo/5"},
             {"cards/pelun/7", "cards/pelun/7"},
             {"mobile_event/id/5", ""}});
    Triggers::Instance()->onValidate.Bind(this, [this](const std::string& tag) { events += "present " + tag + ";"; });
    // An intimacy of exactly 100 starts nothing and 101 below does, even though a second row names
    // 5 for the same group.
    Triggers::ChangeIntimacy(MEMBER_TYPE::MEMBER_BEXO, 100);
    Triggers::ClearMission(MEMBER_TYPE::MEMBER_QUELT, 1, 15);
    Triggers::OnReceivedMobileEvent(MobileAlarm{.sms = {{.GroupID = 6}}});
    Play();
    // There is no resource for event 6, so its group is reported as present at once instead of
    // being queued. The exchange also empties the string for the next round.
    EXPECT_EQ(std::exchange(events, ""), "present mobile_event/id/6;");

    Triggers::ChangeIntimacy(MEMBER_TYPE::MEMBER_BEXO, 101);
    Triggers::ClearMission(MEMBER_TYPE::MEMBER_QUELT, 1, 16);
    Triggers::GainMemeberCard(MEMBER_TYPE::MEMBER_PELUN, 7);
    // The card is gained twice, but its group may be fetched only once.
    Triggers::GainMemeberCard(MEMBER_TYPE::MEMBER_PELUN, 7);
    Triggers::OnReceivedMobileEvent(MobileAlarm{.call = {{.GroupID = 5}}});
    Play(2);
    EXPECT_THAT(cdn.Fetched, testing::UnorderedElementsAre("mission/bexo/c1", "mission/main/c2", "cards/pelun/7", "mobile_event/id/5"));
    EXPECT_THAT(Preferences::Text("downloaded_tags"), HasSubstr("\"mission/main/c2\""));

    events.clear();
    // The group remains among the downloaded tags after its files are deleted. That is how the
    // trigger knows that it was fetched before and leaves it alone.
    Updater().Delete("mission/main/c2");
    Triggers::ClearMission(MEMBER_TYPE::MEMBER_QUELT, 1, 16);
    Triggers::OnReceivedMobileEvent(5);
    Play();
    EXPECT_EQ(events, "present mobile_event/id/5;") << "a deleted chapter is not fetched unasked";
}

TEST_F(PatchQueue, ATagWithNothingToFetchDoesNotStopTheTriggers) {
    cdn.Resources["a"].Tags = {"frozen"};
    // Installing first leaves "a" up to date. The one file that "frozen" then lacks is "never",
    // and its "update/none" tag keeps it from being fetched.
    Install();
    cdn.Resources["never"] = {"1", {"frozen", "update/none"}};
    cdn.Resources["e"] = {"1", {"e"}};
    Check();
    // "frozen" is added first on purpose: if it waited for a download that never comes, "e" would
    // never have its turn.
    Triggers::AddWillDownloadDta("frozen", "");
    Triggers::AddWillDownloadDta("e", "");
    Play();
    EXPECT_EQ(events, "downloaded e;");
}

TEST_F(PatchQueue, TheMobileDataQuestionComesOnceOnTheMainStoryMap) {
    CheckConfirmDownloadUseLTE::Initialize();
    // A second call must not register a second listener, or the stack below would hold two popups.
    CheckConfirmDownloadUseLTE::Initialize();
    CheckConfirmDownloadUseLTE::StartDownload(2);
    // Neither the chapter set with false nor the change to the map asks the question. It comes
    // when the chapter is set with true.
    CSharedParameter::SetChapterNumber(false, 2);
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MAINSTREAM_MAP;
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    CSharedParameter::SetChapterNumber(true, 2);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);

    CPopupManager::RemoveAllPopup();
    Play();
    CSharedParameter::SetChapterNumber(true, 1);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    CSharedParameter::SetChapterNumber(true, 2);
    EXPECT_TRUE(COptionParameter::IsShowedChapter(2)) << "an unanswered question comes again with its chapter";
    // The second button gives consent. The option is then on, so chapter 3 raises no question.
    Answer(SecondButton);
    EXPECT_TRUE(COptionParameter::UseLte());
    CheckConfirmDownloadUseLTE::StartDownload(3);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(PatchQueue, TheBarRisesWhileThereIsWorkAndOthersMakeRoom) {
    canvas->AddStaticCanvasPluginObject(CStaticCanvas::BACKGROUND_DOWNLOAD_PROGRESS);
    Ref<Object> button = Object::Create("Button");
    button->Add<OnChangePositionByBackgroundDownloadProgress>();
    Ref<Object> view = Object::Create("View");
    view->Add<OnChangeScrollViewPortHeightByBackgroundDownloadProgress>();
    view->SetSize({100, 500});
    cdn.Resources["a"].Bytes = std::string(2'000'000, 'x');
    cdn.Resources["b"].Bytes = std::string(2'000'000, 'x');
    Check();
    // "a" completes before "b" starts, so the "0/1" below shows that finished work is not carried
    // into the new count.
    Add("a");
    Play();
    AddRunning("b");
    Ref<Object> bar = canvas->ScreenRootObject->Find("BackgroundDownloadProgress/Contents/Bar");
    // A megabyte is a million bytes here, so 2,000,000 bytes read as 2.00MB.
    EXPECT_EQ(bar->Find("Status/Message")->Get<Text>()->GetText(), "Download_UI_014 0/1 (0.00MB/2.00MB)");
    EXPECT_EQ(BackgroundDownloadProgress::State(), BackgroundDownloadProgress::ProgressState::SHOW);
    EXPECT_EQ(button->GetPlacement().position.y, 148);
    // The view gives up exactly the height by which the button rises: 500 - 148 = 352.
    EXPECT_EQ(view->GetSize().y, 500 - 148);

    Queue::Cancel("b");
    Play();
    EXPECT_EQ(BackgroundDownloadProgress::State(), BackgroundDownloadProgress::ProgressState::HIDE);
    EXPECT_EQ(button->GetPlacement().position.y, 0);

    AddRunning("b");
    EXPECT_EQ(bar->Find("Progress/Percent")->Get<Text>()->GetText(), "0 %");
}

struct DownloadCenter : PatchQueue {
    DownloadCenter() {
        // The cells are group, trigger, main category, sub category, sorting order and visibility.
        // "c1" has the lower order and becomes item 0 although it stands second, and "c3" has
        // visibility 0 and gets no item.
        SetRows({{"mission/main/c2", "", "Main", "Two-Radish", "2", "1"},
                 {"mission/main/c1", "", "Main", "One", "1", "1"},
                 {"mission/main/c3", "", "Main", "Hidden", "3", "0"},
                 {"mobile_event/id/5", "", "Phone", "Call", "", "1"}});
    }

    void Open() {
        DownloadPopups::OpenDownloadCenter();
        Play();
    }

    // A row's name starts with its two-digit position, so "00.Phone" stands above "01.Main".
    static Ref<Object> Row(const std::string& name) { return InTopPopup("Box/List")->FindDeep(name); }

    // Returns the one button that an item shows.
    static Ref<Button> ButtonOf(const std::string& row, int item) { return Row(row)->Find("Items")->Child(item)->InChildren<Button>(); }

    // The name of the visible button's object tells the item's state, such as "Download",
    // "Downloading", "Update" or "Delete".
    static std::string StateOf(const std::string& row, int item) { return ButtonOf(row, item)->GetObject().GetName(); }

    void Expand(const std::string& row) {
        Row(row)->Find("Title")->Get<Button>()->Click();
        Play(0.1);
    }

    void TapAndConfirm(Ref<Button> button) {
        button->Click();
        Answer(ThirdButton);
    }
};

TEST_F(DownloadCenter, AnItemIsFetchedUpdatedAndDeleted) {
    Open();
    EXPECT_EQ(Row("01.Main")->GetSize().y, 152);
    Expand("01.Main");
    // Two items of 140 each make 428 in all. The hidden third chapter adds no height.
    EXPECT_EQ(Row("01.Main")->GetSize().y, 148 + 2 * 140);
    // The sub category is split at its dash into two texts.
    EXPECT_THAT(PopupTexts(), HasSubstr("|Two|Radish|"));
    TapAndConfirm(ButtonOf("01.Main", 0));
    EXPECT_EQ(StateOf("01.Main", 0), "Downloading");
    Play();
    EXPECT_EQ(StateOf("01.Main", 0), "Delete");

    CPopupManager::BackKeyEvent();
    // The file on disk still holds "1", so after Check the item offers an update.
    cdn.Resources["mission/main/c1"].Bytes = "2";
    Check();
    Open();
    Expand("01.Main");
    EXPECT_EQ(StateOf("01.Main", 0), "Update");
    TapAndConfirm(ButtonOf("01.Main", 0));
    Play();
    EXPECT_EQ(OnDisk("mission/main/c1"), "2");
    // The same call now deletes, because the item is up to date and its button has changed.
    TapAndConfirm(ButtonOf("01.Main", 0));
    Play();
    EXPECT_EQ(OnDisk("mission/main/c1"), "(missing)");
    EXPECT_EQ(StateOf("01.Main", 0), "Download");

    std::vector<std::string> logged;
    for (const Json& log : Logs(1, 80)) logged.push_back(log["DownloadState"].Text());
    EXPECT_THAT(logged, ElementsAre("Download", "Update", "Delete"));
    EXPECT_THAT(Logs(1, 10), IsEmpty()) << "only the patch at launch logs its progress";
}

TEST_F(DownloadCenter, WhatCannotBeDoneIsExplained) {
    Install();
    // The new content is marked "update/none", so pressing the button brings a message instead of
    // a download.
    cdn.Resources["mission/main/c1"] = {"2", {"mission/main/c1", "update/none"}};
    cdn.Resources["mission/main/c2"].Bytes = "2";
    Check();
    Open();
    Expand("00.Phone");
    Expand("01.Main");
    ButtonOf("00.Phone", 0)->Click();
    EXPECT_THAT(PopupTexts(), HasSubstr("Download_UI_020"));
    Answer(FirstButton);
    Play();
    ButtonOf("01.Main", 0)->Click();
    EXPECT_THAT(PopupTexts(), HasSubstr("Download_Alreadydownload"));
    Answer(FirstButton);
    Play();
    // "c2" does have an update to fetch, but there is no room for it. It must be refused before a
    // job enters the queue.
    device->megabytes = 0;
    TapAndConfirm(ButtonOf("01.Main", 1));
    EXPECT_THAT(PopupTexts(), HasSubstr("Download_UI_010"));
    EXPECT_EQ(Order(), "");
}

TEST_F(DownloadCenter, DownloadAllResumesAfterAFailureAndDeleteAllStopsTheQueueFirst) {
    Open();
    cdn.Cut("a", 3);
    TapAndConfirm(InTopPopup("Box/Buttons/DownloadAll")->Get<Button>());
    Play();
    EXPECT_THAT(PopupTexts(), HasSubstr("Error_Disconnect_Retry"));
    Answer(ThirdButton);
    Play();
    EXPECT_THAT(cdn.Fetched, testing::Contains("a@3"));
    Expand("01.Main");
    EXPECT_EQ(StateOf("01.Main", 1), "Delete");

    // Everything has been fetched by now, so "b" has to be deleted before a job for it can run.
    Updater().Delete("b");
    AddRunning("b");
    TapAndConfirm(InTopPopup("Box/Buttons/DeleteAll")->Get<Button>());
    // The popup that started the deletion is removed at once, so the work and its final message
    // must not depend on it.
    CPopupManager::RemoveAllPopup();
    Play(2);
    EXPECT_EQ(events, "canceled b;");
    EXPECT_FALSE(std::filesystem::exists(BasePath::baseSavePath())) << "the deletion goes on after its popup has closed";
    EXPECT_THAT(PopupTexts(), HasSubstr("Common_Delete_Data_Complete"));
}

TEST_F(DownloadCenter, AFailedDeletionIsNotAnnouncedAsComplete) {
    Open();
    // The data folder becomes a link to itself, so no path through it resolves, whoever runs the test.
    DeleteAll(folder);
    std::filesystem::create_symlink(folder, folder);
    TapAndConfirm(InTopPopup("Box/Buttons/DeleteAll")->Get<Button>());
    Play(2);
    EXPECT_THAT(PopupTexts(), HasSubstr("Download_Delete_Failed"));
    // The remove function does not follow links, so it takes away the link itself even though its
    // path resolves to nothing.
    std::filesystem::remove(folder);
}

TEST_F(DownloadCenter, TheListRetriesAndClearsJobs) {
    DownloadPopups::OpenDownloadListAsObservable();
    Play();
    EXPECT_TRUE(InTopPopup("Box/Jobs/EmptyList")->IsActive());
    cdn.Cut("a", 3);
    Add("a");
    Play();
    Ref<Object> row = InTopPopup("Box/Jobs/List")->FindDeep("00.a");
    EXPECT_THAT(PopupTexts(), HasSubstr("|Name of a|Download_UI_018|"));
    // The row taken before the retry is checked again afterwards, so the retry has to update it in
    // place.
    row->Find("Error/Retry")->Get<Button>()->Click();
    Play();
    EXPECT_TRUE(row->Find("Complete")->IsActive());
    AddRunning("b");
    Tap("Box/Buttons/ClearComplete");
    EXPECT_EQ(Order(), "b ");
    Tap("Box/Buttons/CancelAll");
    // With no job left there is nothing to clear or cancel, so the buttons are hidden.
    EXPECT_FALSE(InTopPopup("Box/Buttons")->IsActive());
}

TEST_F(DownloadCenter, ADoubleTapCancelsOneJob) {
    device->reached = Network::None;
    Play();
    Add("a");
    Add("b");
    DownloadPopups::OpenDownloadListAsObservable();
    Play();
    // The position is read once, before the first tap. When "b" disappears, "a" may move up to the
    // same place, and the second tap must not cancel it.
    Vec2 cancel = InTopPopup("Box/Jobs/List")->FindDeep("00.b")->Find("Cancel")->GetWorldPosition();
    for (int tap = 0; tap < 2; ++tap) {
        Input::Down(0, cancel);
        Play(0.05);
        Input::Up(0, cancel);
        Play(0.4);
    }
    EXPECT_EQ(Order(), "a ");
}

TEST_F(PatchQueue, TheNativeDownloaderSendsItsListAndFollowsTheMessages) {
    using namespace Hollet::Native::Downloader;
    std::string state;
    Async<> download = DownloadStatusCallback::Instance()->Download(
        "a", Updater().GetResourcesListByTag("a"), [](float) {}, [](int) {}, [&state](std::string text) { state = text; });
    download.Begin();
    Play(1.1);
    ASSERT_EQ(calls->back().operation, "startDownload");
    EXPECT_TRUE(std::get<bool>(calls->back().arguments.at(2))) << "it needs Wi-Fi";

    // This message has three fields where the next one has four, and the first status below is
    // broken JSON. Neither may end the download, and just one file reaches the local list.
    NativeBridge::Send("DownloadStatusCallback", "OnDownloaded", "a|b|3");
    NativeBridge::Send("DownloadStatusCallback", "OnDownloaded", "a|a|21|0");
    NativeBridge::Send("DownloadStatusCallback", "OnStatus", "{");
    // An error in the status ends the download: the caller gets an exception with one message key,
    // while the state text shows another.
    NativeBridge::Send("DownloadStatusCallback", "OnStatus", R"({"Current":5,"Error":"NotEnoughFreeSpace"})");
    EXPECT_THAT([&] { Await(std::move(download)); }, testing::Throws<FirstPatchDownloadingException>(testing::Field(
                                                         &FirstPatchDownloadException::MessageStringKey, "Download_UI_010")));
    EXPECT_EQ(state, "Download_UI_016");
    EXPECT_EQ(Updater().LastUpdateData()->Local.size(), 1u);
}

} // namespace
} // namespace game
