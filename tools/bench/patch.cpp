// A patch of 200 MB from the local server, and the comparison of long resource lists.
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/device/process_memory.h"
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_manager.h"
#include "host/server_program.h"
#include "tools/bench/bench.h"
#include <ctime>
#include <filesystem>
#include <thread>
#include <unistd.h>

using namespace game;

constexpr int FileCount = 200, FileSize = 1'000'000;

// The entries differ only in their file names; all of them carry the given hash and the same size.
static ResourceList MakeList(int entries, const std::string& hash) {
    ResourceList list;
    for (int i = 0; i < entries; ++i)
        list.push_back(std::make_shared<ResourceInfoData>(ResourceInfoData{
            .Hash = hash, .Filename = "cards/picture_" + std::to_string(i), .Size = FileSize, .Tags = {TAG_FOR_DOWNLOAD_ON_START}}));
    return list;
}

// Lays out the folder that the server delivers. The bytes are written once and the 200 names are
// hard links to them, so the disk holds 1 MB while the download carries 200 MB. One hash therefore
// fits every entry. The original file and the cards folder have to exist before the links are
// made.
static void WriteCdn(const std::string& folder) {
    std::string bytes(FileSize, 'x');
    ResourceList list = MakeList(FileCount, Md5(bytes));
    std::string resources = folder + "/resources/android/";
    WriteFile(resources + "original", bytes);
    std::filesystem::create_directories(resources + "cards");
    for (const auto& entry : list) std::filesystem::create_hard_link(resources + "original", resources + entry->Filename);
    WriteFile(resources + "resources_list.json", PrintResourceList(list));
    WriteFile(folder + "/gd/table_list.cn", "[]");
}

// Returns whether all files have arrived intact.
static Async<bool> Patch() {
    std::shared_ptr<ResourceDownloadData> data = co_await ResourceDownloadData::GetAllUpdateList();
    co_await data->SetPatchDetailInfo();
    co_await BackgroundDownloadManager::FirstPatchDownload(
        TAG_FOR_DOWNLOAD_ON_START, "", data->GetSelectedList(), [](float) {}, [](int) {}, [](std::string) {}, nullptr);
    UpdaterFactory::SaveVersions();
    // The check runs on a worker, so its work is not done inside the frames that MeasurePatch
    // times.
    stDownloadInvalidList invalid = co_await OnWorker(ResourceDownloadData::Verify, data->GetSelectedList());
    // An empty selection would have no invalid files either, so the number of files has to be
    // right as well.
    bool isComplete = data->GetSelectedList().size() == FileCount;
    co_return isComplete&& invalid.invalidList.empty();
}

// The folder is filled before the server starts, and the base address is taken from the running
// server before the updater is initialized.
static void MeasurePatch(const std::string& folder) {
    WriteCdn(folder + "/cdn");
    host::ServerProgram server(LOCAL_SERVER, {"--content", folder + "/cdn", "--state", folder + "/state"});
    server.Start("");
    Stage stage({.content = BUILT_CONTENT "/builtin", .data = folder + "/data"});
    BasePath::Instance().baseURL = server.Address() + "/cdn/";
    UpdaterFactory::InitializeUpdater("1", "1");
    stage.Step();

    // Created after the server and the stage, so that what their setup holds already belongs to
    // the starting value.
    PeakMemory memory;
    double longest = 0;
    Async<bool> patch = Patch();
    // Begin starts the patch, and each Step is timed alone, without the sleep that follows it. The
    // loop ends when the coroutine has, and only then is its result taken.
    for (patch.Begin(); !patch.Ended();) {
        longest = std::max(longest, Milliseconds([&stage] { stage.Step(); }));
        // Fragments arrive between the frames, as in the real game.
        std::this_thread::sleep_for(std::chrono::milliseconds(1000 / Time::FramesPerSecond));
    }
    bool isIntact = patch.await_resume();
    // An incomplete or damaged patch reports -1, so that it cannot pass for a fast or frugal one.
    ReportFigure("patch.frame.ms", isIntact ? longest : -1, "ms");
    ReportFigure("patch.held.mb", isIntact ? memory.Megabytes() : -1, "MB");
}

// Returns the processor time from the texts of both lists to their comparison. Real time would also count the interruptions
// on a busy machine, which hit the longer run alone.
static double ComparisonTime(int entries) {
    constexpr int Runs = 15;
    // The two lists name the same files but differ in the hash of each one, so every entry counts
    // as changed. Printing them is not timed.
    std::string cdn = PrintResourceList(MakeList(entries, "new"));
    std::string local = PrintResourceList(MakeList(entries, "old"));
    return Median(Runs, [&] {
        std::clock_t start = std::clock();
        // Each run parses into a new object, so no run begins with the results of an earlier one.
        // The time stays in clock ticks, since the caller divides two of them and the unit cancels
        // out.
        ResourceUpdateData data;
        data.Cdn = ParseResourceList(cdn);
        data.Local = ParseResourceList(local);
        data.CheckUpdateStateSync();
        return double(std::clock() - start);
    });
}

static const Bench patch("patch", [] {
    // The process id keeps the folders of simultaneous runs apart.
    std::string folder = std::filesystem::temp_directory_path() / ("patch_bench_" + std::to_string(getpid()));
    MeasurePatch(folder);
    // The server and the stage were locals of MeasurePatch, so both are gone before their folder
    // is deleted.
    std::filesystem::remove_all(folder);
    // The first list is ten times as long as the second. A comparison whose time grows in step
    // with the length gives about 10, and one that compares each entry with each other entry gives
    // about 100.
    ReportFigure("patch.check.ratio", ComparisonTime(20'000) / ComparisonTime(2'000), "x");
});
