/*
 * Drives the download panel of the launcher through whole patches against a scripted CDN, device
 * and launcher. A test sets up the CDN or the network, starts a check, lets simulated time pass
 * and answers the popup that appears. It then compares the requests the CDN recorded, the files on
 * disk, the popup texts and the launcher state. The state is shared with the panel through one
 * scripted launcher, and repeated checks in a test build on the files and lists that earlier ones
 * left. The last tests call the list, verification and download functions directly, without the
 * panel.
 */
#include "game/data/shared_parameter.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/patch/launcher/first_patch_download_progress.h"
#include "game/patch/launcher/launcher_link.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/settings/option_parameter.h"
#include "tests/game/patch_fixture.h"

namespace game {
namespace {

using LauncherState = LauncherLink::State;

// It replaces the real launcher with a bare state: a call that would move the game on just stores
// the state it leads to, where the tests read it. No failure counts as a maintenance stop here, so
// errors reach the player as ordinary popups.
struct ScriptedLauncher : LauncherLink {
    State GetLauncherState() const override { return state; }

    void StartIntro() override { state = State::LANDING_INTRO; }

    void ShowMainTitle() override { state = State::MAIN_TITLE; }

    void EndPredownloadProcess() override { state = State::OTHER; }

    void LoadingTipStatus(bool) override {}

    void OpenPressTouchAnyKey() override {}

    bool IsMaintenanceStop(std::exception_ptr) const override { return false; }

    State state = State::DONWLOAD_BUNDLE;
};

// The pre-download check shares all its steps with the launch check, except that it needs no real tables at its end.
struct FirstPatch : PatchFixture, Host {
    FirstPatch() {
        auto scripted = std::make_unique<ScriptedLauncher>();
        // The raw pointer is taken before the move, since Stage owns the launcher from the next
        // line on. It lets the tests read and set the state.
        launcher = scripted.get();
        Stage::Use<LauncherLink>(std::move(scripted));
        panel = Template::Load("UI/LauncherUI/ResourceDownloadPanel")->Copy({})->Get<CResourceDownloadCanvasManager>();
        cdn.Tables["items"] = "table";
        // Only "needed" has the start tag. The first button therefore brings the table and
        // "needed", while the second brings "optional" as well.
        cdn.Resources = {{"needed", {"0123456789", {"download/on_start"}}}, {"optional", {"1"}}};
    }

    // It may run several times in one test: the panel is initialized anew, but the files on disk,
    // the CDN and its record of requests stay. Both callbacks append to heard, so a test can tell
    // which of them ran.
    void PreDownload() {
        launcher->state = LauncherState::PRE_DOWNLOAD;
        panel->Initialize();
        panel->CheckPredownloadUpdate({this, [this] { heard += "download;"; }}, {this, [this] { heard += "declined;"; }});
        Play();
    }

    // The two simulated seconds are enough for a small download to end. Tests that must look into
    // the middle of a download call Answer and Play with shorter times instead.
    void Choose(PopupButton button) {
        Answer(button);
        Play(2);
    }

    ScriptedLauncher* launcher;
    Ref<CResourceDownloadCanvasManager> panel;
    std::string heard;
};

TEST_F(FirstPatch, TheAnswerChoosesTheListAndLaterLaunchesFetchOnlyChanges) {
    PreDownload();
    Choose(FirstButton);
    // The exchange empties the record, so that the check at the end of the test sees only what the
    // later launches fetched.
    EXPECT_THAT(std::exchange(cdn.Fetched, {}), ElementsAre("items.bytes", "needed"));
    EXPECT_TRUE(panel->isCompleteBundleUpdate);
    EXPECT_EQ(launcher->state, LauncherState::OTHER);

    PreDownload();
    EXPECT_TRUE(panel->isCompleteBundleUpdate) << "without a question";
    // The new content has the same ten bytes in length, so the size cannot give the change away.
    cdn.Resources["needed"].Bytes = "9876543210";
    PreDownload();
    Choose(SecondButton);
    // The table is missing here because it has not changed. "optional" is fetched now because the
    // first answer had left it out.
    EXPECT_THAT(cdn.Fetched, testing::UnorderedElementsAre("needed", "optional"));
}

// The argument of BundleUpdateProcess tells a new player (true) from a returning one (false). A
// refusal leads a new player into the intro without a download, asks a returning player again, and
// in the pre-download check runs the second callback.
TEST_F(FirstPatch, WhoMayDeclineDependsOnThePlayerAndTheMaintenance) {
    panel->BundleUpdateProcess(false);
    Play();
    CPopupManager::BackKeyEvent();
    Play();
    EXPECT_THAT(PopupTexts(), HasSubstr("Common_Launcher_None_Data")) << "a returning player is asked again";

    CDNConfigManager::Instance().curServerData.emplace();
    CDNConfigManager::Instance().curServerData->preDownload = true;
    CDNConfigManager::Instance().curServerData->maintenance = true;
    // The repeated question is still open and has to go, or the next answer could meet the wrong
    // popup.
    CPopupManager::RemoveAllPopup();
    PreDownload();
    Choose(ThirdButton);
    EXPECT_EQ(heard, "declined;");

    panel->Initialize();
    panel->BundleUpdateProcess(false);
    Play();
    Choose(ThirdButton);
    EXPECT_THAT(PopupTexts(), HasSubstr("Common_Launcher_None_Data")) << "nobody else could end this launch";
    CPopupManager::RemoveAllPopup();

    panel->Initialize();
    panel->BundleUpdateProcess(true);
    Play();
    Choose(ThirdButton);
    EXPECT_EQ(launcher->state, LauncherState::LANDING_INTRO);
    EXPECT_TRUE(panel->isNotDownload);
    // The record has not been cleared since the start of the test, so this covers all the refusals
    // above.
    EXPECT_THAT(cdn.Fetched, IsEmpty());

    launcher->state = LauncherState::DONWLOAD_BUNDLE;
    panel->BundleUpdateProcess(true);
    Play();
    Choose(FirstButton);
    EXPECT_EQ(launcher->state, LauncherState::LANDING_INTRO) << "a new player needs the intro also while the pre-download is on";
}

// The transfer breaks after 3 of 10 bytes while the intro is on. The failure is held back without
// a popup until HasFirstPatchError is called at the title.
TEST_F(FirstPatch, AFailureDuringTheIntroIsOfferedAtTheTitleAndResumes) {
    cdn.Cut("needed", 3);
    panel->BundleUpdateProcess(true);
    Play();
    Choose(FirstButton);
    EXPECT_EQ(launcher->state, LauncherState::LANDING_INTRO);
    EXPECT_FALSE(CPopupManager::HasSomePopup());

    launcher->state = LauncherState::MAIN_TITLE;
    panel->HasFirstPatchError();
    // The second call must not stack a second popup on the first.
    panel->HasFirstPatchError();
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
    EXPECT_THAT(PopupTexts(), HasSubstr("Error_Game_Disconnect_Try_Login"));
    Choose(FirstButton);
    // The suffix is the offset: the retry asks for "needed" from byte 3 and keeps the part that
    // had arrived.
    EXPECT_EQ(cdn.Fetched.back(), "needed@3");
    EXPECT_THAT(PopupTexts(), HasSubstr("(1000700)")) << "it went on to load the tables, which this CDN lacks";
}

// The list has two files, the table and "needed", and the stall keeps the second from finishing.
// The network changes in that state, so the download stops with one file still open.
TEST_F(FirstPatch, AChangeToMobileDataStopsItAndTheRetryAsksForConsent) {
    cdn.Stall("needed");
    PreDownload();
    Choose(FirstButton);
    EXPECT_THAT(panel->GetProgressContainer()->Find("Bar/Status/Message")->Get<Text>()->GetText(), HasSubstr("Download_UI_014 1/2"));
    device->reached = Network::Mobile;
    Play();
    // The record is cleared before the retry, so that an empty one proves that nothing is
    // requested until the player consents.
    cdn.Fetched.clear();
    Choose(FirstButton);
    EXPECT_THAT(cdn.Fetched, IsEmpty());
    EXPECT_THAT(PopupTexts(), HasSubstr("Common_Launcher_NeedWifi"));
    Choose(ThirdButton);
    EXPECT_TRUE(panel->isCompleteBundleUpdate);
}

TEST_F(FirstPatch, AfterAPauseItGoesOnWithoutAQuestion) {
    cdn.Stall("needed");
    PreDownload();
    // Choose would play two seconds and so run past the point of the first pause.
    Answer(FirstButton);
    // The first pause comes before the transfer, the second in the middle of it.
    for (double playedSeconds : {0.1, 2.0}) {
        Play(playedSeconds);
        Stage::Pause(true);
        Play(2);
        EXPECT_FALSE(CPopupManager::HasSomePopup());
        EXPECT_FALSE(panel->isCompleteBundleUpdate);
        Stage::Pause(false);
    }
    Play(2);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    EXPECT_TRUE(panel->isCompleteBundleUpdate);
}

TEST_F(FirstPatch, MobileDataIsAskedForAndNoNetworkIsTold) {
    PreDownload();
    // The network goes away after the question was put but before it is answered, so the answer
    // has to look at the network again.
    device->reached = Network::None;
    Play();
    Choose(FirstButton);
    EXPECT_THAT(PopupTexts(), HasSubstr("Error_Network_Access_Fail"));

    CPopupManager::RemoveAllPopup();
    device->reached = Network::Mobile;
    PreDownload();
    Choose(FirstButton);
    EXPECT_THAT(PopupTexts(), HasSubstr("Common_Launcher_NeedWifi"));
    Choose(ThirdButton);
    // The consent is stored as an option as well as letting this download go on.
    EXPECT_TRUE(COptionParameter::UseLte());
    EXPECT_TRUE(panel->isCompleteBundleUpdate);
}

TEST_F(FirstPatch, AWrongFileIsDeletedAndAFullDeviceIsTold) {
    // The wrong answer has ten bytes like the right one, so only the hash can reject it. It is
    // served once, which leaves the full device as the cause of the second failure.
    cdn.Once["needed"] = {.status = 200, .text = "9876543210"};
    PreDownload();
    Choose(FirstButton);
    EXPECT_THAT(PopupTexts(), HasSubstr("Common_Data_Verification_Result_NeedUpdate"));
    EXPECT_EQ(OnDisk("needed"), "(missing)");
    EXPECT_FALSE(panel->isCompleteBundleUpdate);

    CPopupManager::RemoveAllPopup();
    device->megabytes = 0;
    PreDownload();
    Choose(FirstButton);
    EXPECT_THAT(PopupTexts(), HasSubstr("Download_UI_010"));
}

// The first run and three retries fail, which makes four popups. The answers to the first three
// start another try, and the answer to the fourth restarts the game.
TEST_F(FirstPatch, AFileThatCanNeverBeFetchedRestartsTheGame) {
    cdn.Tables.clear(); // Whatever else a retry brings would count as progress.
    cdn.Always["needed"] = {.status = 404};
    PreDownload();
    Choose(FirstButton);
    for (int retry = 0; retry < 3; ++retry) {
        EXPECT_THAT(PopupTexts(), HasSubstr("Error_Game_Disconnect_Try_Login")) << retry;
        Choose(FirstButton);
        EXPECT_FALSE(CSharedParameter::Instance().isRestartApplication) << retry;
    }
    Answer(FirstButton);
    stage.Step();
    EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
}

// Six failures in a row are more than the four that lead to a restart in the test before. Here
// each retry gets past the file that broke last, and that progress keeps the restart away.
TEST_F(FirstPatch, ItGoesOnForAsLongAsEveryRetryBringsAFile) {
    for (char name = 'a'; name <= 'u'; ++name) cdn.Resources[std::string("part_") + name] = {"0123456789", {"download/on_start"}};
    PreDownload();
    for (const char* broken : {"part_a", "part_e", "part_i", "part_m", "part_q", "part_u"}) { // One lane fetches every fourth file.
        cdn.Cut(broken, 3);
        Choose(FirstButton);
        EXPECT_THAT(PopupTexts(), HasSubstr("Error_Game_Disconnect_Try_Login")) << broken;
    }
    Choose(FirstButton);
    EXPECT_EQ(OnDisk("part_u"), "0123456789");
}

TEST_F(FirstPatch, ADamagedTableIsFetchedAgainEvenIfItKeepsItsSize) {
    panel->BundleUpdateProcess(false);
    Play();
    Choose(FirstButton);
    EXPECT_THAT(PopupTexts(), HasSubstr("(1000700)")) << "this CDN lacks other tables, and nothing is damaged";
    CPopupManager::RemoveAllPopup();
    Play();

    std::string table = GameDataUpdater::SavePath() + "/items";
    // Both texts have five bytes, so a comparison of sizes would miss the damage.
    WriteFile(table, "tablE");
    panel->BundleUpdateProcess(false);
    Play();
    Choose(FirstButton);
    EXPECT_EQ(ReadFile(table), "table");
}

TEST_F(FirstPatch, APatchedGameStartsWithoutWritingAndAFileThatCannotBeWrittenIsNamed) {
    PreDownload();
    Choose(SecondButton);
    // Writes are queued. Without the flush, a list write still pending from the first download
    // could run into the directory made next.
    FileWriter::Flush();
    std::filesystem::create_directory(PathOf("resources_list.json~")); // A new list would be written under this name first.
    PreDownload();
    EXPECT_TRUE(panel->isCompleteBundleUpdate);

    // A new tag leaves the file itself as it is but changes the list, which now has to be written
    // and fails on the directory.
    cdn.Resources["needed"].Tags.push_back("another tag");
    PreDownload();
    EXPECT_THAT(PopupTexts(), HasSubstr("Error_File_Access_Fail"));

    CPopupManager::RemoveAllPopup();
    DeleteAll(GameDataUpdater::SavePath());
    // With the folder gone the tables have to be fetched again, and a plain file under its name
    // leaves no place to put them.
    WriteFile(GameDataUpdater::SavePath(), "A file is where the folder should be.");
    PreDownload();
    EXPECT_THAT(PopupTexts(), HasSubstr("Error_File_Access_Fail"));
}

TEST_F(FirstPatch, ProgressStaysAtOneWhileTheBarSlidesOut) {
    PreDownload();
    Answer(FirstButton);
    int framesAtOne = 0;
    for (int frame = 0; frame < 90; ++frame) {
        Play(0.01);
        framesAtOne += FirstPatchDownloadProgress::Progress() == 1;
    }
    EXPECT_NEAR(framesAtOne, 15, 2);
    EXPECT_EQ(FirstPatchDownloadProgress::Progress(), 0);
}

// Twelve files are due at the start: ten small ones, "needed" and the table. Their sizes add up to
// 10 + 10 + 5 = 25 bytes, and both 12 and 25 appear in PatchInfo. "optional" is not counted.
TEST_F(FirstPatch, ItsStepsAndItsInvalidFilesAreLogged) {
    for (int i = 0; i < 10; ++i) cdn.Resources["more" + std::to_string(i)] = {"1", {"download/on_start"}};
    // The answer has no text, so the file arrives with 0 bytes instead of 1. The log names the
    // size as the reason and leaves the hash empty.
    cdn.Once["more0"] = {.status = 200};
    PreDownload();
    Choose(FirstButton);
    std::vector<std::string> steps;
    for (const Json& log : Logs(1, 10)) steps.push_back(log["LogType"].Text() + " " + log["DownloadFileCnt"].Text());
    EXPECT_THAT(steps, ElementsAre("1 0", "3 10", "3 12", "4 12"));
    EXPECT_EQ(Logs(1, 10).at(0)["PatchVer"].Text(), "13/41");
    EXPECT_EQ(Logs(1, 10).at(0)["PatchInfo"].Text(), "0/0/12/0/25/0");
    EXPECT_THAT(Logs(1, 99), IsEmpty()) << "the version is a new one";
    EXPECT_EQ(Json::Parse(Logs(1, 98).at(1)["Detail"].Text())["invalid_list"].Print(),
              R"([{"invalid_type":"different_size","file_path":")" + PathOf("more0") + R"(","filename":"more0","size":0,"hash":""}])");

    // The same versions are set again, so the local and the CDN version are both 41, and now the
    // log that was absent before is written.
    UpdaterFactory::InitializeUpdater("13", "41");
    PreDownload();
    Choose(FirstButton);
    EXPECT_THAT(Logs(1, 99).at(1)["Detail"].Text(), testing::StartsWith(R"({"version":{"local":"41","cdn":"41"},"patch_info":)"));
}

TEST_F(FirstPatch, ClearedChaptersAreLeftOutExceptForPhoneEvents) {
    cdn.Resources["c1"] = {"1", {"download/on_start", "mission/main/c1"}};
    cdn.Resources["c1 call"] = {"1", {"download/on_start", "mission/main/c1", "mobile_event/id/1"}};
    cdn.Resources["c2"] = {"1", {"download/on_start", "mission/main/c2"}};
    COptionParameter::ClearChapter(MEMBER_TYPE::MEMBER_QUELT, 1);
    auto data = Await(ResourceDownloadData::GetAllUpdateList());
    // "c1" belongs to the cleared chapter and drops out. "c1 call" belongs to it too, but its
    // phone event keeps it, and it comes after the others.
    EXPECT_THAT(NamesOf(data->OnStartDownloadList), ElementsAre("items", "c2", "needed", "c1 call"));
    // The total list still holds "c1" and "optional": with the four files above that makes six.
    EXPECT_EQ(data->TotalDownloadList.size(), 6u);
}

// Files in the folder of the tables are checked by Crc32 and those in the resource folder by Md5.
// Two resources have names that resemble tables, one by its ending and one by "bgd/", and must
// still be checked by Md5.
TEST_F(FirstPatch, VerificationTellsTablesFromResourcesByTheirFolder) {
    auto entry = [](std::string source, std::string folder, std::string name, std::string hash) {
        // The size is 3 for each entry and matches "abc", so a file that exists can fail only by
        // its hash.
        return DownloadData{.Source = source, .Destination = folder + "/" + name, .FileName = name, .Size = 3, .Hash = hash};
    };
    DownloadList list = {entry("items.bytes", GameDataUpdater::SavePath(), "items", Crc32("abc")),
                         entry("notes.bytes", ResourceUpdater::SavePath(), "notes.bytes", Md5("abc")),
                         entry("bgd/sky", ResourceUpdater::SavePath(), "bgd/sky", Md5("abc")),
                         entry("a|b", ResourceUpdater::SavePath(), "a|b", Md5("other"))};
    for (const DownloadData& file : list) WriteFile(file.Destination, "abc");
    list.push_back(entry("lost", ResourceUpdater::SavePath(), "lost", Md5("abc")));
    EXPECT_THAT(ResourceDownloadData::Verify(list).invalidList,
                ElementsAre("different_hash|" + PathOf("a|b"), "not_exists|" + PathOf("lost")));
    EXPECT_EQ(OnDisk("a|b"), "(missing)");
}

TEST_F(FirstPatch, ARunOnAnUnusableNetworkFailsWithoutARequest) {
    Check();
    device->reached = Network::Mobile;
    Play();
    DownloadList list = Updater().GetResourcesListByTag("download/on_start");
    EXPECT_THROW(Await(BackgroundDownloadManager::FirstPatchDownload(
                     "tag", "", list, [](float) {}, [](int) {}, [](std::string) {}, nullptr)),
                 FirstPatchDownloadExceptionByCantUseNetwork);
    // More time passes after the exception, so that a request that starts late would show up as
    // well.
    Play();
    EXPECT_THAT(cdn.Fetched, IsEmpty());
}

} // namespace
} // namespace game
