/*
 * Checks how a text is downloaded and when the updaters can be used. Reader awaits the download
 * and keeps its outcome as a text, an HTTP status or a failure message, while the test steps the
 * stage until it has ended. One test scripts the answers; another goes through a loopback server
 * that sends far more than is accepted. The last one needs no network: the updater factory throws
 * until it is given its versions.
 */
#include "engine/net/scripted_http.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/transfer/file_downloader.h"
#include "tests/engine/loopback_server.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Reader : Host {
    std::string text, failure;
    int status = 0;
    bool ended = false;

    Async<> Read(std::string address) {
        try {
            text = co_await FileDownloader::GetText(address);
        } catch (const FileDownloadHTTPStatusExcpetion& refused) {
            status = refused.Status;
        } catch (const FileDownloadException& failed) {
            failure = failed.what();
        }
        ended = true;
    }
};

TEST(FileDownloader, ReadsATextOrTellsWhyNot) {
    Stage stage;
    std::string large(3 << 20, 'x');
    auto script = std::make_unique<ScriptedHttp>([&](const HttpRequest& request) -> HttpResponse {
        if (request.url == "gone") return {.status = 404, .text = "no such page"};
        if (request.url == "slow") return {.state = HttpState::TimedOut};
        // HEAD succeeds here without naming a length, and "list" must still arrive whole. A GET
        // that brings no text counts as a failure.
        if (request.url == "empty" || request.method == "HEAD") return {.status = 200};
        return {.status = 200, .text = large};
    });
    ScriptedHttp& http = *script;
    Stage::Use<Http>(std::move(script));
    auto read = [&](const char* address) {
        auto reader = std::make_unique<Reader>();
        reader->RunWhileAlive(reader->Read(address));
        // The limit of 50 frames turns a download that hangs into a failed check.
        for (int frame = 0; frame < 50 && !reader->ended; ++frame) stage.Step();
        EXPECT_TRUE(reader->ended) << address;
        return reader;
    };
    EXPECT_EQ(read("list")->text, large);
    // One request for the length and one for the text.
    EXPECT_EQ(http.requests.size(), 2u);
    EXPECT_EQ(read("gone")->status, 404);
    EXPECT_EQ(http.requests.size(), 3u) << "a missing file costs only the request for its length";
    EXPECT_EQ(read("slow")->failure, "[ slow ] request state TimedOut, execption: None, res status code: ");
    EXPECT_NE(read("empty")->failure, "");
}

TEST(FileDownloader, AnEndlessTextFails) {
    loopback::Server endless([](int guest, const std::string& request) {
        // Names no length, so the size shows only while the text arrives.
        loopback::Say(guest, "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n");
        for (int megabyte = 0; megabyte < 64 && request.starts_with("GET"); ++megabyte) loopback::Say(guest, std::string(1 << 20, ' '));
    });
    Stage stage;
    Reader reader;
    reader.RunWhileAlive(reader.Read(endless.Url()));
    while (!reader.ended) stage.Step(0);
    EXPECT_NE(reader.failure.find("too large"), std::string::npos) << reader.failure;
}

TEST(UpdaterFactory, WantsItsVersionsFirst) {
    Stage stage({.data = "/nowhere"});
    // Must stay ahead of InitializeUpdater, after which the same call succeeds.
    EXPECT_THROW(UpdaterFactory::GetResourceFileUpdater(), std::exception);
    UpdaterFactory::InitializeUpdater("12", "");
    EXPECT_EQ(UpdaterFactory::GetGameDataFileUpdater().CurrentVersion, "12");
    EXPECT_EQ(UpdaterFactory::GetGameDataFileUpdater().PreviousVersion, "0") << "the tables have never been patched";
    EXPECT_EQ(UpdaterFactory::GetResourceFileUpdater().CurrentVersion, "0");
    EXPECT_EQ(GameDataUpdater::SavePath(), "/nowhere/Download/gd");
}

} // namespace
