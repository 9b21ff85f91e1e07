/*
 * Checks how a download job and the single-file functions move bytes from a scripted server to the
 * disk, and what they leave there after a pause, a failure or a cancel. Most tests set the
 * server's answers, let StartJob check the resources and run a job, then resume it with Retry and
 * compare the result with the published files. The entries of cdn.Fetched tell a fresh request,
 * "a", from a resumed one, "a@3", which starts at byte 3. Jobs and single saves may want the same
 * path, so several tests let two of them meet on one file.
 */
#include "game/app/helpers/file_helpers.h"
#include "game/net/packet/packet_define.h"
#include "game/patch/transfer/downloader.h"
#include "game/patch/transfer/file_downloader.h"
#include "tests/engine/loopback_server.h"
#include "tests/game/patch_fixture.h"

namespace game {
namespace {

using enum IDownloader::State;

struct PatchTransfer : PatchFixture {
    PatchTransfer() { cdn.Resources["a"] = {"0123456789"}; }

    void StartJob() {
        // Check makes the list hold only what is missing or outdated. At least one file must be
        // left to fetch, because asking for an empty list throws NotFoundUpdateFileException.
        Check();
        job = std::make_shared<Downloader>("tag", "title", Updater().GetResourcesListByTag("download/all"));
        job->Execute();
        Play();
    }

    // Resume serves paused, failed and cancelled jobs alike, so the tests use this one helper
    // after each of them.
    void Retry() {
        job->Resume();
        Play();
    }

    void ExpectComplete() {
        EXPECT_EQ(job->Status(), COMPLETED);
        EXPECT_EQ(job->TotalDownloadedSize(), job->TotalSize);
        EXPECT_EQ(job->Progress(), 1.0f);
        // Compares every published file, not just those in the job's list, so files that were on
        // disk before must be right as well.
        for (const auto& [name, file] : cdn.Resources) EXPECT_EQ(OnDisk(name), file.Bytes) << name;
    }

    std::string UrlOf(const std::string& name) { return "http://cdn/resources/41/android/" + name; }

    std::shared_ptr<Downloader> job;
};

TEST_F(PatchTransfer, EachOfFourLanesFetchesEveryFourthFile) {
    for (const char* name : {"b", "c", "d", "e", "f", "g"}) cdn.Resources[name] = {name};
    // An empty file has to be created, too.
    cdn.Resources["c"].Bytes = "";
    WriteFile(PathOf("b"), "an older version");
    // Seven files fall into the lanes a and e, b and f, c and g, and d. With "a" stalled its lane
    // stands still, so "e" is the one file not asked for.
    cdn.Stall("a");
    StartJob();
    EXPECT_THAT(cdn.Fetched, testing::UnorderedElementsAre("a", "b", "c", "d", "f", "g"));
    EXPECT_EQ(http->requests.back().cookies.at(1).value, "1.9.5");

    job->Pause();
    Retry();
    ExpectComplete();
    Check();
    EXPECT_THROW(Updater().GetResourcesListByTag("download/all"), NotFoundUpdateFileException) << "the local list names them all";
}

// After a cut at byte 3, a usable answer to the range costs one more request. A refusal, or a
// range that starts at 5 instead of 3, cannot be appended to the three bytes, so the file is
// fetched again from its start.
TEST_F(PatchTransfer, ABrokenFileIsResumedWhateverTheServerMakesOfTheRange) {
    struct Case {
        const char* name;
        std::optional<HttpResponse> answer;
        std::vector<std::string> fetched;
    } cases[] = {
        {"honoured", {}, {"a", "a@3"}},
        {"ignored", HttpResponse{.status = 200, .text = "0123456789"}, {"a", "a@3"}},
        {"refused", HttpResponse{.status = 416, .text = "no"}, {"a", "a@3", "a"}},
        {"another range", HttpResponse{.status = 206, .headers = {{"Content-Range", "bytes 5-9/10"}}, .text = "56789"}, {"a", "a@3", "a"}}};

    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        DeleteAll(PathOf("a"));
        cdn.Fetched.clear();
        cdn.Cut("a", 3);
        StartJob();
        EXPECT_TRUE(IsFailure<FileDownloadHTTPRequestException>(job->Error()));
        // Set only after the first attempt has failed, so it answers the resumed request.
        if (one.answer) cdn.Once["a"] = *one.answer;
        Retry();
        EXPECT_EQ(cdn.Fetched, one.fetched);
        ExpectComplete();
    }
}

TEST_F(PatchTransfer, AResumedFileIsKeptOnlyIfItIsRight) {
    // The right content needs no second request. Equal length with wrong bytes, or right bytes
    // with a tail, must be thrown away and fetched in full, hence "a" and not "a@3".
    for (auto [onDisk, requests] : {std::pair{"0123456789", 1u}, {"9876543210", 2u}, {"0123456789 and more", 2u}}) {
        SCOPED_TRACE(onDisk);
        DeleteAll(PathOf("a"));
        cdn.Fetched.clear();
        cdn.Cut("a", 3);
        StartJob();
        WriteFile(PathOf("a"), onDisk);
        Retry();
        EXPECT_EQ(cdn.Fetched, std::vector<std::string>(requests, "a"));
        ExpectComplete();
    }
}

TEST_F(PatchTransfer, CancelDeletesOnlyUnfinishedFilesAndTheirBytesCountAgain) {
    cdn.Resources["0 done"] = {"1"};
    cdn.Resources["a"].Bytes = std::string(3 << 20, 'x');
    cdn.Cut("a", 2 << 20);
    StartJob();
    job->Cancel();
    EXPECT_EQ(OnDisk("a"), "(missing)");
    EXPECT_EQ(OnDisk("0 done"), "1");

    // Before the cancel only 1MB was still to come; with the partial file deleted, all 3MB are
    // needed again. Exactly 3MB free is not enough, 4MB is.
    device->megabytes = 3;
    Retry();
    EXPECT_EQ(MessageOf(job->Error()), "Not enough free space. (need: 3MB, free: 3MB)");
    device->megabytes = 4;
    Retry();
    ExpectComplete();
}

TEST_F(PatchTransfer, AJobPausedBeforeItsFirstByteDoesNotResumeOntoAnOlderVersion) {
    WriteFile(PathOf("a"), "old");
    Check();
    job = std::make_shared<Downloader>("tag", "title", Updater().GetResourcesListByTag("download/all"));
    job->Execute();
    // No frame has passed, so the file on disk is still the old one. Resuming at its length of 3
    // would produce "old3456789".
    job->Pause();
    Retry();
    ExpectComplete();
}

TEST_F(PatchTransfer, AFileThatAnotherJobHasFetchedIsKept) {
    // The right bytes lie on disk, but the local list does not know them. The job has to look at
    // the file itself to find that nothing is left to fetch.
    WriteFile(PathOf("a"), cdn.Resources["a"].Bytes);
    StartJob();
    ExpectComplete();
    EXPECT_THAT(cdn.Fetched, IsEmpty());
}

TEST_F(PatchTransfer, AGameThatIsEndedInTheBackgroundHasListedItsFiles) {
    cdn.Resources["b"] = {"1"};
    cdn.Stall("a");
    StartJob();
    job->Pause(); // No frame follows.
    // Lets pending writes reach the disk before the list is read. The stalled "a" keeps the job
    // unfinished, so the list must have been written because of the pause.
    FileWriter::Flush();
    EXPECT_THAT(OnDisk("resources_list.json"), HasSubstr(R"("Filename":"b")"));
}

TEST_F(PatchTransfer, ExecutingARunningJobNeverWritesAFileTwice) {
    cdn.Resources["a"].Bytes = std::string(20 << 20, 'x');
    Check();
    job = std::make_shared<Downloader>("tag", "title", Updater().GetResourcesListByTag("download/all"));
    job->Execute();
    while (job->TotalDownloadedSize() == 0 && !job->Error()) stage.Step(0);
    // The second call comes while bytes are arriving. It sends a new request, hence two in all,
    // but the first transfer must stop writing: the file keeps its 20MB and counts once.
    job->Execute();
    Play(3);
    EXPECT_EQ(cdn.Fetched.size(), 2u);
    EXPECT_EQ(FileLength(PathOf("a")), 20 << 20);
    EXPECT_EQ(job->TotalDownloadedCount(), 1);
}

TEST_F(PatchTransfer, TwoJobsWithTheSameFileWriteItOneAfterTheOther) {
    cdn.Cut("a", 3);
    StartJob();
    auto other = std::make_shared<Downloader>("other", "title", Updater().GetResourcesListByTag("download/all"));
    // Both jobs are started before a frame passes, with three bytes of "a" already on disk. The
    // one that comes second has to wait and then accept the finished file.
    other->Execute();
    job->Resume();
    Play();
    EXPECT_EQ(other->Status(), COMPLETED);
    ExpectComplete();
}

TEST_F(PatchTransfer, ASingleFileWaitsForTheJobThatIsWritingIt) {
    cdn.Stall("a");
    StartJob();
    Async<std::string> save = FileDownloader::Save(Updater().GetResourcesListByTag("download/all").at(0));
    save.Begin();
    Play();
    EXPECT_THAT(cdn.Fetched, ElementsAre("a"));
    // The cancel frees the path and removes the unfinished file. Only then does the waiting save
    // send its own request.
    job->Cancel();
    Play();
    EXPECT_EQ(OnDisk("a"), "0123456789");
}

TEST_F(PatchTransfer, CancelKeepsAFileThatAnotherJobHasCompleted) {
    cdn.Cut("a", 3);
    StartJob();
    // Keeps the first job alive while StartJob puts a second one in its place. The first still
    // regards "a" as unfinished, so its Cancel must notice that the file is complete by now.
    std::shared_ptr<Downloader> broken = job;
    StartJob();
    broken->Cancel();
    ExpectComplete();
}

TEST_F(PatchTransfer, EveryFailureEndsTheJobWithItsOwnError) {
    std::pair<HttpResponse, std::string> cases[] = {{{.state = HttpState::TimedOut}, "Request timeout!"},
                                                    {{.state = HttpState::ConnectionTimedOut}, "Connection timeout!"},
                                                    {{.state = HttpState::Error}, "[Unknown error] /resources/41/android/a"},
                                                    {{.status = 503, .text = "busy"}, "[" + UrlOf("a") + "] response status code: 503"}};
    for (const auto& [answer, message] : cases) {
        cdn.Once["a"] = answer;
        StartJob();
        EXPECT_EQ(job->Status(), ERROR);
        EXPECT_EQ(MessageOf(job->Error()), message);
        // Nothing may stay on disk after such a failure. The next round also relies on this, since
        // it expects the file to be listed again.
        EXPECT_EQ(OnDisk("a"), "(missing)");
    }
}

TEST_F(PatchTransfer, AServerThatSendsTooMuchIsStopped) {
    std::string endless(3 << 20, 'x');
    // One answer exceeds the ten listed bytes by megabytes, the other by a single byte. Both must
    // fail, and their bytes must not remain in the job's total.
    for (HttpResponse answer : {HttpResponse{.status = 200, .text = endless}, HttpResponse{.status = 200, .text = "0123456789+"}}) {
        cdn.Once["a"] = answer;
        StartJob();
        EXPECT_EQ(job->Status(), ERROR);
        EXPECT_EQ(OnDisk("a"), "(missing)");
        EXPECT_EQ(job->TotalDownloadedSize(), 0);
    }
    Retry();
    ExpectComplete();

    // This save gets just a URL, so the stated length of 10 is the only limit it can hold the
    // server to.
    cdn.Always["b"] = {.status = 200, .headers = {{"Content-Length", "10"}}, .text = endless};
    EXPECT_THROW(Await(FileDownloader::Save(UrlOf("b"), PathOf("b"))), FileDownloadException);
    EXPECT_EQ(OnDisk("b"), "(missing)");
}

TEST_F(PatchTransfer, OnlyTimeWithoutProgressCounts) {
    // Eight pieces at 100 ms each take about 0.8 s, twice the limit, while the gap between two
    // pieces is a quarter of it. A limit on the whole transfer would wrongly fail the steady one,
    // and a limit that any byte resets would never stop the trickling one.
    constexpr double Limit = 0.4;
    constexpr auto Pause = std::chrono::milliseconds(100);
    constexpr int Pieces = 8;
    std::string piece(20'000, 'x'), whole(Pieces * piece.size(), 'x');
    loopback::Server slow([&](int guest, const std::string& request) {
        loopback::Say(guest, "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n");
        bool isSteady = request.starts_with("GET /steady");
        for (int sent = 0; sent < Pieces; ++sent) {
            loopback::Say(guest, isSteady ? piece : "x");
            std::this_thread::sleep_for(Pause);
        }
    });
    // Replaces the scripted client with a real one, so real time has to pass in the loop below as
    // well.
    Stage::Use<Http>(Http::Create());
    PacketDefine::Instance().HTTP_TIMEOUT = Limit;
    auto fetch = [&](const std::string& name) {
        job = std::make_shared<Downloader>("tag", "", DownloadList{{slow.Url() + name, PathOf(name), name, long(whole.size())}});
        job->Execute();
        // Relies on the order of the states: those that end a job do not come before COMPLETED.
        while (job->Status() < COMPLETED) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            stage.Step(0.01);
        }
    };
    fetch("steady");
    EXPECT_TRUE(OnDisk("steady") == whole) << MessageOf(job->Error());
    fetch("trickling");
    EXPECT_TRUE(IsFailure<FileDownloadTimeoutException>(job->Error())) << MessageOf(job->Error());
}

TEST_F(PatchTransfer, ADiskThatFillsUpFailsTheJob) {
    Check();
    DownloadList list = Updater().GetResourcesListByTag("download/all");
    job = std::make_shared<Downloader>("tag", "title", list);
    job->Execute();
    // The request is sent before the disk fills up.
    stage.Step();
    // Every write to /dev/full fails with "no space left", so the job meets a full disk in the
    // middle of its transfer.
    std::filesystem::create_symlink("/dev/full", PathOf("a"));
    Play();
    EXPECT_EQ(job->Status(), ERROR);
    EXPECT_TRUE(IsFailure<NotEnoughFreeSpaceException>(job->Error()));
}

TEST_F(PatchTransfer, SaveContinuesABrokenFileAndLeavesNoneAfterThreeFailures) {
    cdn.Cut("a", 3);
    long reported = 0;
    // Save resumes by itself after the cut. It reports 3 and then 7 bytes, so the sum is 10 and
    // nothing is counted twice.
    Await(FileDownloader::Save(UrlOf("a"), PathOf("a"), [&reported](long bytes) { reported += bytes; }));
    EXPECT_THAT(cdn.Fetched, ElementsAre("a", "a@3"));
    EXPECT_EQ(OnDisk("a"), "0123456789");
    EXPECT_EQ(reported, 10);
    EXPECT_EQ(Await(FileDownloader::GetLength("file://" + PathOf("a"))), 10);

    // Each download now breaks off after two bytes, so Save has to give up in the end and delete
    // what it wrote.
    Stage::Use<Http>(std::make_unique<ScriptedHttp>([](const HttpRequest& request) -> HttpResponse {
        return request.method == "HEAD" ? HttpResponse{.status = 200}
                                        : HttpResponse{.state = HttpState::Error, .status = 200, .text = "01"};
    }));
    EXPECT_THROW(Await(FileDownloader::Save(UrlOf("a"), PathOf("a"))), FileDownloadException);
    EXPECT_THROW(Await(FileDownloader::GetLength("file://" + PathOf("a"))), FileMissing);
}

TEST_F(PatchTransfer, SaveAllSkipsFilesThatMatchAndStopsAtAFailure) {
    for (const char* name : {"b", "c", "d", "e"}) cdn.Resources[name] = {name};
    Check();
    DownloadList list = Updater().GetResourcesListByTag("download/all");
    WriteFile(PathOf("a"), "0123456789");
    WriteFile(PathOf("b"), "x");
    cdn.Always["e"] = {.status = 404};
    float progress = 0;
    EXPECT_THROW(Await(FileDownloader::SaveAll(
                     list, [&progress](float fraction) { progress = fraction; }, {}, "tag")),
                 FileDownloadHTTPStatusExcpetion);
    EXPECT_THAT(cdn.Fetched, testing::UnorderedElementsAre("b", "c", "d"));
    EXPECT_EQ(OnDisk("b"), "b");
    // The matching "a" counts with its 10 bytes although it is not fetched, and "b", "c" and "d"
    // add one each. The missing byte of "e" leaves 13 of 14.
    EXPECT_FLOAT_EQ(progress, 13.0f / 14);
}

TEST_F(PatchTransfer, ASingleFileCountsOnlyIfItIsTheListedOne) {
    Check();
    DownloadData listed = Updater().GetResourcesListByTag("download/all").at(0);
    // The three answers have the right length with a wrong last byte, too many bytes and too few.
    for (const char* other : {"012345678X", "0123456789 and more", "012"}) {
        cdn.Always["a"] = {.status = 200, .text = other};
        EXPECT_THROW(Await(FileDownloader::Save(listed)), FileDownloadException) << other;
        EXPECT_EQ(OnDisk("a"), "(missing)") << other;
    }
}

TEST_F(PatchTransfer, DownloadCoreStreamsChunksWithTheirFractionAndPassesOnNoErrorPage) {
    std::string body(2 << 20, 'x');
    cdn.Once["a"] = {.status = 200, .headers = {{"Content-Length", std::to_string(body.size())}}, .text = body};
    std::string received;
    std::vector<float> fractions;
    Reporter<std::string> onChunk = [&received](std::string chunk) { received += chunk; };
    Reporter<float> onProgress = [&fractions](float fraction) { fractions.push_back(fraction); };
    Await(FileDownloader::DownloadCore(UrlOf("a"), onChunk, onProgress));
    EXPECT_TRUE(received == body);
    // Two megabytes arrive in two chunks of one megabyte each, which gives the fractions 0.5 and
    // 1.0.
    EXPECT_THAT(std::exchange(fractions, {}), ElementsAre(0.5f, 1.0f));

    Await(FileDownloader::DownloadCore(UrlOf("a"), onChunk, onProgress));
    EXPECT_THAT(fractions, ElementsAre(0.0f)) << "this answer states no length";

    received.clear();
    EXPECT_THROW(Await(FileDownloader::DownloadCore(UrlOf("missing"), onChunk)), FileDownloadException);
    // The error must surface as an exception, without any of the answer's text reaching the
    // receiver of the chunks.
    EXPECT_EQ(received, "");
}

} // namespace
} // namespace game
