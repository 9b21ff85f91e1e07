// The program that a player starts: a window, a clock, and the game's first scene.
#include "engine/core/frame_clock.h"
#include "engine/core/slow_work.h"
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/device/device.h"
#include "engine/device/process_memory.h"
#include "engine/device/window.h"
#include "engine/scene/scenes.h"
#include "engine/scene/styles.h"
#include "engine/ui/screen.h"
#include "game/sdk/desktop/account_store.h"
#include "game/sdk/desktop/demo_services.h"
#include "game/sdk/session/bridge/class_loader.h"
#include "host/layout_check.h"
#include "host/layout_preview.h"
#include "host/options.h"
#include "host/process.h"
#include "host/saved_player.h"
#include "host/server_program.h"
#include "host/still_camera.h"
#include "host/tour.h"
#include <chrono>
#include <cstdio>
#include <optional>
#include <thread>

using namespace engine;

namespace host {

// Something for the loading coroutine to run on, as PlayGame starts it when no scene is there yet.
class FirstScene : public Singleton<FirstScene> {
  public:
    Async<> Open() { co_await Scenes::Load("first"); }
};

static void Step(Stage& stage, double seconds, Tour* tour) {
    // Frames are timed only while a tour measures. The difference is taken right around the step,
    // so the waiting that Run does between frames is not counted.
    if (!tour || !tour->times.IsMeasuring()) return stage.Step(seconds);
    double before = FrameTimes::ThreadTime();
    stage.Step(seconds);
    tour->times.AddFrame(FrameTimes::ThreadTime() - before);
}

// Waits for other threads without letting time pass. How many empty frames fit into that wait depends on the machine's load,
// so lockstep runs none, and only takes the threads' results.
static void WaitForThreads(Stage& stage, bool isLockstep, Tour* tour) {
    if (isLockstep) world->RunPosted();
    else Step(stage, 0, tour);
    std::this_thread::sleep_for(std::chrono::microseconds(200));
}

// One frame after another, at the clock's speed.
static void Run(Stage& stage, Window& window, const Options& options, Tour* tour, ServerProgram* server) {
    double speed = options.speed;
    FrameClock& clock = FrameClock::Instance();
    while (!Stage::IsQuitting() && window.Pump()) {
        if (server) server->KeepRunning();
        // At speed 0 no frame waits for the clock, yet a normal frame still advances the game by
        // FrameLength. While the stage is busy, game time therefore has to stand still. Going back
        // to the head of the loop keeps the window and the server served meanwhile, and notices a
        // quit.
        if (speed == 0 && Stage::IsBusy()) {
            WaitForThreads(stage, options.isLockstep, tour);
            continue;
        }
        Step(stage, clock.FrameLength(), tour);
        if (speed != 0) clock.WaitForNextFrame(speed);
    }
}

static std::vector<std::string> ServerArguments(const Options& options) {
    std::vector<std::string> words{"--content", options.stage.content + "/../cdn", "--state", options.ServerState()};
    words.insert(words.end(), {"--seed", std::to_string(options.stage.seed), "--player", options.player});
    if (!options.tour.empty()) words.insert(words.end(), {"--tours", "on", "--log", options.ServerLog()});
    return words;
}

struct Outcome {
    int exitCode = 0;
    std::optional<ResumePoint> restart;
};

static void ChoosePlatformServices(const Options& options) {
    using namespace CorvaneS;
    if (!options.hasNativeSdk) Internal::ClassLoader::SetPlatform(Internal::Platform::Other);
    if (!options.accounts.empty()) Desktop::AccountStore::Instance().Folder = options.accounts;
    if (options.hasDemoServices) Desktop::UseDemoServices();
    Stage::Use<FrontCamera>(std::make_unique<StillCamera>());
}

static Outcome PlayGame(const Options& options, ServerProgram* server) {
    StageSettings settings = options.stage;
    // Sound needs real speed, and either a window that shows or the wish to hear it: an offscreen
    // run at speed 1 is silent unless audible is set, and a run at speed 0 is silent in any case.
    settings.sounds = (!options.offscreen || options.audible) && options.speed == 1;
    settings.server = server ? server->Address() : options.server;
    // Locals are destroyed in reverse order, so the tour goes before the stage, and the stage
    // before the window.
    Window window(settings.width, settings.height, options.offscreen, "quelt");
    Stage stage(settings);
    ChoosePlatformServices(options);
    Screen::SetBackground(StyleColor("cream")); // It shows before the first scene, and between two scenes.
    SlowWork::Instance().seconds = options.slow;
    if (options.offscreen) Screen::DrawOnlyToRead();
    // Becomes exit code 1 for any number of mistakes. The number itself would not do: POSIX keeps
    // 8 bits of it, and 256 would read as success.
    if (options.check) return {CheckLayouts() > 0};

    if (!options.player.empty()) PrepareDeviceOfSavedPlayer(options.player);
    std::optional<Tour> tour;
    if (!options.tour.empty()) tour.emplace(options, server);
    if (!options.link.empty()) Device::Instance().OpenedBy(options.link);
    FirstScene& first = FirstScene::Instance();
    if (!options.look.empty()) LayoutPreview::Open(options.look);
    else first.RunWhileAlive(first.Open());
    if (tour) tour->RunWhileAlive(tour->Play());
    Run(stage, window, options, tour ? &*tour : nullptr, server);
    return tour ? Outcome{!tour->HasPassed(), tour->restart} : Outcome();
}

static int Main(const Options& options) {
    if (options.help) return std::fputs(Options::Usage, stdout) < 0;
    std::optional<DataFolderLock> lock;
    // A check or a preview takes no lock here, so it can run beside a game that uses the same data
    // folder.
    if (!options.check && options.look.empty()) lock.emplace(options.stage.data);
    std::optional<DataFolderLock> sharedLock; // Two servers would overwrite each other's players.
    if (!options.accounts.empty() && !options.serverProgram.empty()) sharedLock.emplace(options.ServerState());
    // A run that resumes after a restart keeps its data, even if it was asked to start fresh.
    if (options.fresh && !options.resume) {
        DeleteAll(options.stage.data);
        MakePrivateFolder(options.stage.data);
    }
    if (!options.accounts.empty()) MakePrivateFolder(options.accounts);
    // Deleted before the server starts, so that the log holds this run alone.
    DeleteAll(options.ServerLog());
    std::optional<ServerProgram> server;
    if (!options.serverProgram.empty()) server.emplace(options.serverProgram, ServerArguments(options)).Start();
    Outcome outcome = PlayGame(options, server ? &*server : nullptr);
    // The server has to be gone before the program starts anew, since the next run may start one
    // on the same state folder.
    server.reset();
    if (outcome.restart) StartProgramAnew(options, *outcome.restart);
    return outcome.exitCode;
}

} // namespace host

// Exit code 2 means options that could not be read, 1 a failure, a failed tour or layout mistakes,
// and 0 success.
int main(int count, char** words) {
    engine::KeepFreedMemory();
    host::Options options;
    try {
        options = host::Options::Read(count, words);
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n\n%s", e.what(), host::Options::Usage);
        return 2;
    }
    try {
        return host::Main(options);
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
