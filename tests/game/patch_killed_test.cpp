// The patch in a process that is killed at a random moment. PATCH_KILLS sets the number of rounds.
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/queue/background_download_manager.h"
#include "tests/game/patch_fixture.h"
#include <csignal>
#include <random>
#include <sys/wait.h>
#include <thread>

namespace game {
namespace {

using SteadyClock = std::chrono::steady_clock;

// It reaches SaveVersions only if the download returns without an exception, so a run that fails
// or is killed midway leaves that step undone. With nothing to fetch at the start it returns
// without saving.
Async<> Patch() {
    std::shared_ptr<ResourceDownloadData> data = co_await ResourceDownloadData::GetAllUpdateList();
    if (!data->HasUpdateFilesOnStartList()) co_return;
    co_await BackgroundDownloadManager::FirstPatchDownload(
        "tag", "", data->GetSelectedList(), [](float) {}, [](int) {}, [](std::string) {}, nullptr);
    UpdaterFactory::SaveVersions();
}

// Each call builds a new Stage over the given folder, as a restarted game would. The CDN is
// captured by reference and must outlive the call. Steps take no game time while Stage is busy,
// and await_resume rethrows a failure of the patch.
void Launch(const std::string& folder, ScriptedCdn& cdn, int version) {
    Stage stage({.content = "content", .data = folder});
    Stage::Use<Device>(std::make_unique<ScriptedDevice>());
    Stage::Use<Http>(std::make_unique<ScriptedHttp>([&cdn](const HttpRequest& request) { return cdn.Serve(request); }));
    UpdaterFactory::InitializeUpdater(std::to_string(version), std::to_string(version));
    Async<> patch = Patch();
    for (patch.Begin(); !patch.Ended();) stage.Step(Stage::IsBusy() ? 0 : 0.01);
    patch.await_resume();
}

// Files keep their sizes from version to version, so that only the lists can tell them apart.
void Publish(ScriptedCdn& cdn, int version, std::mt19937& random) {
    constexpr int Files = 40, LargeFileSize = 700'000;
    // Stamps from 1000 to 9999 have four digits, so file 7 has 11 bytes in each of these versions
    // and file 10 has 700004.
    std::string stamp = std::to_string(1000 + version);
    for (int i = 0; i < Files; ++i) {
        // Version 0 publishes every file. Later about one in eight keeps its old content, and its
        // table too.
        if (version > 0 && random() % 8 == 0) continue;
        std::string padding(i % 10 == 0 ? LargeFileSize : i, 'x');
        cdn.Resources["folder/" + std::to_string(i)] = {padding + stamp, {"download/on_start"}};
        if (i % 5 == 0) cdn.Tables["table" + std::to_string(i)] = stamp;
    }
}

TEST(KilledPatch, TheNextLaunchEndsWithTheFilesOfTheCdn) {
    const char* asked = std::getenv("PATCH_KILLS");
    int rounds = asked ? std::atoi(asked) : 5;
    TempFolder data;
    ScriptedCdn cdn;
    std::mt19937 random(1);
    Publish(cdn, 0, random);
    SteadyClock::time_point start = SteadyClock::now();
    Launch(data.folder, cdn, 0);
    SteadyClock::duration wholePatch = SteadyClock::now() - start;

    int interrupted = 0;
    for (int version = 1; version <= rounds; ++version) {
        Publish(cdn, version, random);
        pid_t child = fork();
        ASSERT_GE(child, 0);
        if (child == 0) {
            Launch(data.folder, cdn, version);
            // _exit runs no destructors, so the child's copy of the TempFolder is not destroyed
            // while the parent still uses the folder.
            _exit(0);
        }
        // The wait is 0 to 99 percent of the first full patch. A child that ends sooner keeps its
        // pid until waitpid, so the kill hits no other process and WIFSIGNALED adds 0.
        std::this_thread::sleep_for(wholePatch * (random() % 100) / 100);
        kill(child, SIGKILL);
        int status = 0;
        waitpid(child, &status, 0);
        interrupted += WIFSIGNALED(status);

        Launch(data.folder, cdn, version);
        for (const auto& [name, file] : cdn.Resources)
            ASSERT_TRUE(ReadFile(data.folder + "/Download/resources/" + name) == file.Bytes) << name << " in round " << version;
        for (const auto& [name, bytes] : cdn.Tables) ASSERT_EQ(ReadFile(data.folder + "/Download/gd/" + name), bytes) << name;
    }
    RecordProperty("interrupted", interrupted);
}

} // namespace
} // namespace game
