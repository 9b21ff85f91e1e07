// The program that a player starts: a window, a clock, and the game's first scene.
#include "engine/data/files.h"
#include "engine/device/window.h"
#include "engine/scene/scenes.h"
#include "engine/scene/styles.h"
#include "engine/ui/screen.h"
#include "host/desk.h"
#include "host/layout_preview.h"
#include "host/options.h"
#include "host/server_program.h"
#include "host/tour.h"
#include <chrono>
#include <cstdio>
#include <optional>
#include <thread>

using namespace engine;

namespace host {

class Player : public Host { // what the host itself has to do while the game runs
  public:
    Async<> Open(std::string scene) { co_await Scenes::Load(scene); }

    Async<> Play(std::string shots) {
        std::string failure;
        try {
            co_await tour->Play();
        } catch (const std::exception& e) {
            failure = e.what();
        }
        if (failure.empty()) std::printf("The tour is over. Its pictures are in %s\n", shots.c_str());
        else {
            std::fprintf(stderr, "%s\n", failure.c_str());
            exitCode = 1;
            Run(Tour::Shoot(shots + "/failed.png"));
            co_await EndOfFrame();
        }
        Stage::Quit();
    }

    std::unique_ptr<Tour> tour;
    int exitCode = 0;
};

// One frame after another, at the clock's speed. As fast as possible: it waits for other threads without letting time pass.
static void Run(Stage& stage, Window& window, double speed) {
    using namespace std::chrono;
    constexpr double frame = 1.0 / Time::FramesPerSecond;
    auto next = steady_clock::now();
    while (!Stage::IsQuitting() && window.Pump()) {
        if (speed == 0 && Stage::IsBusy()) {
            stage.Step(0);
            std::this_thread::sleep_for(microseconds(200));
            continue;
        }
        stage.Step(frame);
        if (speed == 0) continue;
        next += duration_cast<steady_clock::duration>(duration<double>(frame / speed));
        next = std::max(next, steady_clock::now() - milliseconds(100)); // after a long frame nothing is made up for
        std::this_thread::sleep_until(next);
    }
}

static int Main(const Options& options) {
    if (options.help) return std::fputs(Options::Usage, stdout) < 0;
    if (options.fresh) DeleteAll(options.stage.data);
    std::optional<ServerProgram> server;
    if (!options.serverProgram.empty()) {
        server.emplace(options.serverProgram,
                       std::vector<std::string>{"--content", "build/content/cdn", "--state", options.stage.data + "/server", "--tours",
                                                options.desk || !options.tour.empty() ? "on" : "off"});
        server->Start();
    }
    StageSettings settings = options.stage;
    settings.sounds = !options.offscreen && options.speed == 1;
    settings.server = server ? server->Address() : options.server;
    Window window(settings.width, settings.height, options.offscreen, "quelt");
    Stage stage(settings);
    Screen::SetBackground(StyleColor("cream")); // from the first frame on, and between two scenes
    Player& player = Stage::Get<Player>();
    if (options.offscreen) Screen::DrawOnlyToRead();
    if (options.check) return CheckLayouts() > 0;
    if (!options.look.empty()) LayoutPreview::Open(options.look);
    else player.Run(player.Open("first"));
    if (options.desk) player.Run(Desk::Keep());
    if (!options.tour.empty()) {
        player.tour = std::make_unique<Tour>(options.tour, options.shots, server ? &*server : nullptr);
        player.Run(player.Play(options.shots));
    }
    Run(stage, window, options.speed);
    return player.exitCode;
}

} // namespace host

int main(int count, char** words) {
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
