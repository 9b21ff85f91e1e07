/*
 * Checks how the lists of tables and resources from the CDN are compared with the local files, and
 * which downloads and deletions follow. Most tests publish files, call Check or CheckUpdate, and
 * then look at the names offered, the files on disk or the exception. Install brings the local
 * files up to date first where a test needs an earlier patch to compare with. The results depend
 * on that order, because tags, states and start lists are read from the latest check. The last
 * tests compare the versions of this patch with those the game server reports.
 */
#include "game/common/errors/common_client_exception.h"
#include "game/common/errors/error_code.h"
#include "game/patch/lists/resources_list_writer.h"
#include "tests/game/patch_fixture.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

using PatchLists = PatchFixture;
using Tags = std::vector<std::string>;

// The name in the list and the two paths differ on purpose. An asset bundle gets ".ab" in its
// address but not on disk, and "system_bgms" becomes "system_bgm" on disk but not in the address.
TEST_F(PatchLists, AddressesFollowTheVersionsAndThePlatform) {
    cdn.Tables["items"] = "123456789";
    cdn.Always["resources_list.json"] = {.status = 200, .text = R"([{"Filename":"a/b","Size":1,"IsAssetBundle":true},
                                                                     {"Filename":"x/system_bgms/sub/y","Size":1}])"};
    DownloadList tables = Await(UpdaterFactory::GetGameDataFileUpdater().CheckUpdate());
    EXPECT_EQ(tables.at(0).ToDictionary().Print(), R"({"source":"http://cdn/gd/13/items.bytes","destination":")" + folder +
                                                       R"(/Download/gd/items","filename":"items","size":"9","hash":"5168154329"})");
    Check();
    DownloadList files = Updater().GetResourcesListByTag("download/all");
    EXPECT_EQ(files.at(0).Source, "http://cdn/resources/41/android/a/b.ab");
    EXPECT_EQ(files.at(0).Destination, PathOf("a/b"));
    EXPECT_EQ(files.at(1).Source, "http://cdn/resources/41/android/x/system_bgms/sub/y");
    EXPECT_EQ(files.at(1).Destination, PathOf("x/system_bgm/sub/y"));
}

TEST_F(PatchLists, EntriesThatLeaveTheFolderAreDropped) {
    WriteFile(folder + "/precious", "kept");
    // The local list names a file that the CDN does not list, which would make it due for
    // deletion. From Download/resources two steps up lead to folder, so accepting the entry would
    // delete "precious".
    WriteFile(Updater().ListFilePath(), R"([{"Filename":"../../precious","Size":4}])");
    // Names that climb up, start at the root, hold a backslash or an empty part, or are absent are
    // dropped, and so is a negative size. An entry without a size, like "ok", stays.
    cdn.Always["resources_list.json"] = {.status = 200, .text = R"([{"Filename":"../up"},{"Filename":"/root"},{"Filename":"a\\b"},{},
                                                                     {"Filename":"a//b"},{"Filename":"minus","Size":-1},{"Filename":"ok"}])"};
    Check();
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag("download/all")), ElementsAre("ok"));
    EXPECT_EQ(ReadFile(folder + "/precious"), "kept");
}

TEST_F(PatchLists, AnEntryThatIsListedTwiceIsFetchedOnce) {
    constexpr const char* Twice = R"([{"Filename":"a","Size":1,"CRC":1},{"Filename":"a","Size":1,"CRC":1}])";
    // One text serves as both lists, so the two updaters are tested with the same duplicate.
    cdn.Always["resources_list.json"] = cdn.Always["table_list.cn"] = {.status = 200, .text = Twice};
    Check();
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag("download/all")), ElementsAre("a"));
    EXPECT_THAT(NamesOf(Await(UpdaterFactory::GetGameDataFileUpdater().CheckUpdate())), ElementsAre("a"));
}

// A text that cannot be read as an array must not pass for an empty list, because an empty list
// makes all local files obsolete. After a format error the result of the last good check stays in
// place.
TEST_F(PatchLists, AListThatIsNoArrayDeletesNothingButAnEmptyOneDoes) {
    cdn.Resources["a"] = {"1"};
    Install();
    for (const char* text : {"null", "{}", "[{"}) {
        cdn.Always["resources_list.json"] = {.status = 200, .text = text};
        EXPECT_THROW(Check(), ListFormatError) << text;
    }
    EXPECT_EQ(Updater().LastUpdateData()->Cdn.size(), 1u);
    cdn.Always["resources_list.json"].text = "[]";
    Check();
    // Once the files are gone there is nothing to fetch either, and that is reported as an
    // exception instead of an empty list.
    EXPECT_THROW(Updater().GetResourcesListByTag("download/all"), NotFoundUpdateFileException);
    EXPECT_EQ(OnDisk("a"), "(missing)");
}

TEST_F(PatchLists, AListIsAskedForThreeTimesBeforeItFailsWithItsCode) {
    cdn.Always["resources_list.json"] = {.status = 404};
    cdn.Always["table_list.cn"] = {.state = HttpState::TimedOut};
    EXPECT_THAT([&] { Check(); }, testing::ThrowsMessage<CommonClientException>("[Error] RESOURCES_LIST_DOWNLOAD_HTTP_STATUS_ERROR - 404"));
    // The count is taken before the table list is requested, since those tries would add to it.
    EXPECT_EQ(http->requests.size(), 3u);
    EXPECT_THAT([&] { Await(UpdaterFactory::GetGameDataFileUpdater().CheckUpdate()); },
                testing::ThrowsMessage<CommonClientException>("[Error] TABLE_LIST_DOWNLOAD_REQUEST_ERROR"));
}

// Before the first download the start list follows "download/on_start" alone, so "later" is not in
// it. Afterwards "update/on_start" counts too, but just for files that are already there, and
// "update/none" keeps a changed file out.
TEST_F(PatchLists, AfterTheFirstDownloadTheStartListHoldsOnlyWhatMayBeUpdated) {
    cdn.Resources = {{"changed", {"1", {"download/on_start"}}},
                     {"frozen", {"1", {"download/on_start", "update/none"}}},
                     {"later", {"1", {"update/on_start"}}},
                     {"same", {"1", {"download/on_start"}}},
                     {"short", {"12", {"download/on_start"}}}};
    Check();
    auto onStart = [] { return NamesOf(Updater().LastUpdateData()->ToDownloadList(Updater().LastUpdateData()->GetOnStartDownloadList())); };
    EXPECT_THAT(onStart(), ElementsAre("changed", "frozen", "same", "short"));

    Install();
    EXPECT_THAT(onStart, testing::ThrowsMessage<NotFoundUpdateFileException>(
                             "ResourceUpdater([download/on_start | update/on_start]) not found updated file."));
    for (const char* name : {"changed", "frozen", "later"}) cdn.Resources[name].Bytes = "2";
    cdn.Resources["new"] = {"1", {"update/on_start"}};
    // "short" has not changed on the CDN, but 1 byte on disk instead of 2 brings it back into the
    // start list.
    WriteFile(PathOf("short"), "1");
    Check();
    // "frozen" is kept out by its tag and "new" because it was never downloaded. Files due by
    // "download/on_start" come before those due by "update/on_start".
    EXPECT_THAT(onStart(), ElementsAre("changed", "short", "later"));
    // The list of everything still offers both of them, so these rules apply to the start list
    // only.
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag("download/all")), ElementsAre("changed", "frozen", "later", "new", "short"));
}

// "changed" has an outdated file and a missing one, and the outdated one decides: CAN_UPDATE.
// "grown" has a current file and a missing one, which gives CAN_DOWNLOAD.
TEST_F(PatchLists, ATagsStateFollowsItsFiles) {
    cdn.Resources = {{"a", {"1", {"current", "grown"}}}, {"b", {"1", {"changed"}}}};
    Install();
    cdn.Resources["b"].Bytes = "2";
    cdn.Resources["c"] = {"1", {"grown", "changed"}};
    Check();
    using enum DownloadItemState;
    for (auto [tag, state] :
         {std::pair{"current", CAN_DELETE}, {"changed", CAN_UPDATE}, {"grown", CAN_DOWNLOAD}, {"unknown", CAN_DOWNLOAD}}) {
        EXPECT_EQ(Updater().LastUpdateData()->CheckState(tag), state) << tag;
        EXPECT_EQ(Updater().HasLocalResourceByTag(tag), state == CAN_DELETE) << tag;
    }
    // A tag without files gives an empty list, whereas a tag whose files are all current throws,
    // as the next check shows.
    EXPECT_THAT(Updater().GetResourcesListByTag("unknown"), IsEmpty());
    EXPECT_THAT(
        [] { Updater().GetResourcesListByTag(Tags{"current", "current"}); },
        testing::ThrowsMessage<NotFoundUpdateFileException>("ResourceUpdater(tag 1: current,tag 2: current) not found updated file."));
}

TEST_F(PatchLists, AFileWithSeveralOfTheTagsIsListedOnce) {
    cdn.Resources["shared"] = {"1", {"resources/id/1", "resources/id/2"}};
    Check();
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag(Tags{"resources/id/1", "resources/id/2"})), ElementsAre("shared"));
    // The ids are turned into tags of the form "resources/id/1". Id 3 has no files and adds
    // nothing, without an error.
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByResourcesIds({1, 2, 3})), ElementsAre("shared"));
}

TEST_F(PatchLists, AFileThatVanishesAfterItsDownloadIsFetchedAgain) {
    cdn.Resources["x/system_bgms/song"] = {"1", {"music"}};
    Check();
    WriteFile(PathOf("x/system_bgm/song"), "1");
    // OnDownloaded takes the name from the list, with "system_bgms", although the file lies under
    // "system_bgm" on disk.
    Updater().OnDownloaded("x/system_bgms/song");
    ASSERT_TRUE(Updater().HasLocalResourceByTag("music"));

    DeleteAll(PathOf("x/system_bgm/song"));
    // No new check runs after the deletion, so the answer has to come from the disk and not just
    // from what OnDownloaded recorded.
    EXPECT_FALSE(Updater().HasLocalResourceByTag("music"));
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag("music")), ElementsAre("x/system_bgms/song"));
}

// Deleting a chapter also takes the files tagged with its name plus "_del". A file that has a
// phone event tag as well stays, until it is deleted by that tag.
TEST_F(PatchLists, DeletingAChapterTakesItsCompanionAndSparesPhoneEvents) {
    cdn.Resources = {{"companion", {"1", {"mission/main/c1_del"}}},
                     {"phone", {"1", {"mission/main/c1", "mobile_event/id/5"}}},
                     {"story", {"1", {"mission/main/c1"}}}};
    Install();
    Await(Updater().DeleteOnWorker("mission/main/c1"));
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag("download/all")), ElementsAre("companion", "story"));
    EXPECT_EQ(OnDisk("companion"), "(missing)");
    EXPECT_EQ(OnDisk("phone"), "1");
    Updater().Delete("mobile_event/id/5");
    EXPECT_EQ(OnDisk("phone"), "(missing)");
}

// The count runs on from call to call, so the order of the checks matters. A forced call writes
// only if unforced ones are waiting: the first finds none, 29 unforced calls write nothing, and
// the 30th writes and starts the count again. After that, one unforced call is enough for a forced
// one to write.
TEST_F(PatchLists, TheListIsWrittenEveryThirtiethFileAndForcedInBetween) {
    auto writes = [&](int times, bool isForced) {
        // The old file is removed first, so that its existence afterwards proves a write. The
        // flush below is needed because writing is queued.
        DeleteAll(folder + "/list");
        while (times--) ResourcesListWriter::Write({}, folder + "/list", isForced);
        FileWriter::Flush();
        return ReadFile(folder + "/list").has_value();
    };
    EXPECT_FALSE(writes(1, true));
    EXPECT_FALSE(writes(29, false));
    EXPECT_TRUE(writes(1, false));
    EXPECT_FALSE(writes(1, true));
    EXPECT_FALSE(writes(1, false));
    EXPECT_TRUE(writes(1, true));
}

TEST_F(PatchLists, TablesFollowTheLanguageAndTheChecksum) {
    GameDataUpdater& tables = UpdaterFactory::GetGameDataFileUpdater();
    cdn.Tables = {{"mtf_string_a_en", "1"}, {"mtf_string_a_kr", "1"}, {"mtf_string_launcher_en", "1"}, {"old", "1"}, {"zoo_kr", "1"}};
    DownloadList first = Await(tables.CheckUpdate());
    // The language is English here, so the Korean "mtf_string" table is left out, as is the
    // launcher's own table. "zoo_kr" stays because the language rule applies to "mtf_string"
    // names, and those come last.
    EXPECT_THAT(NamesOf(first), ElementsAre("old", "zoo_kr", "mtf_string_a_en"));
    for (const DownloadData& table : first) WriteFile(table.Destination, "1");
    UpdaterFactory::SaveVersions();
    EXPECT_THAT([&] { Await(tables.CheckUpdate()); },
                testing::ThrowsMessage<NotFoundUpdateFileException>("GameDataUpdater not found updated file."));
    EXPECT_EQ(ReadFile(UpdaterFactory::versionsFilePath()), R"({"RESOURCES":"41","GAME_DATA":"13"})");

    cdn.Tables.erase("old");
    // The size stays 1, so the checksum has to reveal the change. The check also deletes "old",
    // which the CDN no longer lists.
    cdn.Tables["zoo_kr"] = "2";
    EXPECT_THAT(NamesOf(Await(tables.CheckUpdate())), ElementsAre("zoo_kr"));
    EXPECT_EQ(FileLength(GameDataUpdater::SavePath() + "/old"), -1);
}

TEST_F(PatchLists, VerificationFindsChangedContentAndFilesWithoutAList) {
    cdn.Resources = {{"damaged", {"1"}}, {"x/system_bgms/fine", {"1"}}};
    Install();
    WriteFile(PathOf("damaged"), "2");
    // No list names this file, and that alone makes it invalid. "fine" lies under its changed
    // folder name and must not be reported.
    WriteFile(GameDataUpdater::SavePath() + "/unlisted", "1");
    EXPECT_THAT(Await(UpdaterFactory::GetInvalidateFiles()), ElementsAre(GameDataUpdater::SavePath() + "/unlisted", PathOf("damaged")));
    Check();
    // The verification leaves its mark: the damaged file is offered again although its size is
    // right.
    EXPECT_THAT(NamesOf(Updater().GetResourcesListByTag("download/all")), ElementsAre("damaged"));
}

// TempFolder has to be the first base, because ScriptedServer is constructed with its folder.
struct ServerVersions : TempFolder, ScriptedServer {
    ServerVersions() : ScriptedServer(folder) { UpdaterFactory::InitializeUpdater("13", "41"); }
};

// Different versions are a plain false, while a missing one is also false but opens a popup. The
// loop closes no popup, so the cases with an error have to come last.
TEST_F(ServerVersions, OnlyBothOfThisPatchAgreeAndAMissingOneIsAnError) {
    struct Case {
        const char* answer;
        bool agrees, isError;
    };

    for (const Case& one : {Case{R"({"rev": {"gd": "13", "res": "41"}})", true, false},
                            {R"({"rev": {"gd": "13", "res": "42"}})", false, false},
                            {R"({"rev": {"gd": "12", "res": "41"}})", false, false},
                            {R"({"rev": {"res": "41"}})", false, true},
                            {"{}", false, true}}) {
        Answer(RESOURCE_DATA_VERSION, one.answer);
        Async<bool> check = UpdaterFactory::CheckResourceDataVersion();
        check.Begin();
        // One simulated second has to be enough for the answer. await_resume may be called only
        // after the check has ended.
        Play(1);
        ASSERT_TRUE(check.Ended()) << one.answer;
        EXPECT_EQ(check.await_resume(), one.agrees) << one.answer;
        EXPECT_EQ(CPopupManager::HasSomePopup(), one.isError) << one.answer;
    }
}

// Unlike the plain check above, this call tells the player about different versions, with a popup
// that asks for a restart, and leaves the callback out.
TEST_F(ServerVersions, TheCallbackRunsOnlyWhenTheyAgree) {
    Host owner;
    int calls = 0;
    for (const char* answer : {R"({"rev": {"gd": "13", "res": "41"}})", R"({"rev": {"gd": "13", "res": "42"}})"}) {
        Answer(RESOURCE_DATA_VERSION, answer);
        UpdaterFactory::CheckServerResourceDataVersion({&owner, [&calls] { ++calls; }});
        Play(1);
    }
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(PatchFixture::PopupTexts(), HasSubstr("Error_Need_Game_Restart"));
}

} // namespace
} // namespace game
