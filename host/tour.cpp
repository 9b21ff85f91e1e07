#include "host/tour.h"
#include "engine/device/scripted_device.h"
#include "engine/device/scripted_services.h"
#include "engine/ui/screen.h"
#include <cstdio>

namespace host {
using namespace engine;

struct Tour::StepKind {
    const char* name;
    size_t fewestArguments, mostArguments;
    Async<> (Tour::*run)();
};

const Tour::StepKind* Tour::FindStepKind(const std::string& name) {
    constexpr size_t Any = 99;
    static constexpr StepKind kinds[] = {
        {"wait", 1, 2, &Tour::Wait},
        {"gone", 1, 2, &Tour::Gone},
        {"absent", 1, 1, &Tour::Absent},
        {"text", 2, 3, &Tour::Text},
        {"tap", 1, 4, &Tour::Tap},
        {"touch", 1, 1, &Tour::Touch},
        {"press", 1, 3, &Tour::Press},
        {"drag", 3, 3, &Tour::Drag},
        {"scroll", 2, 2, &Tour::Scroll},
        {"pinch", 3, 4, &Tour::Pinch},
        {"type", 2, 2, &Tour::Type},
        {"key", 1, 1, &Tour::Key},
        {"back", 0, 0, &Tour::Back},
        {"shot", 1, 1, &Tour::Shot},
        {"dump", 0, 1, &Tour::DumpTree},
        {"call", 2, 3, &Tour::Call},
        {"sleep", 0, 1, &Tour::Sleep},
        {"skip", 1, 1, &Tour::Skip},
        {"pause", 0, 0, &Tour::PauseOrResume},
        {"resume", 0, 0, &Tour::PauseOrResume},
        {"restart", 0, 3, &Tour::RestartProgram},
        {"exits", 0, 0, &Tour::Exits},
        {"server", 1, 2, &Tour::Server},
        {"fail", 2, 3, &Tour::Fail},
        {"give", 1, 1, &Tour::Give},
        {"sent", 1, Any, &Tour::Sent},
        {"unsent", 1, 1, &Tour::Unsent},
        {"called", 1, 2, &Tour::Called},
        {"agree", 0, 0, &Tour::Agree},
        {"damage", 1, 2, &Tour::Damage},
        {"plant", 2, 2, &Tour::Plant},
        {"device", 2, 2, &Tour::Device},
        {"opened", 1, 1, &Tour::Opened},
        {"shared", 1, 1, &Tour::Shared},
        {"expect", 1, 1, &Tour::Allow},
        {"measure", 1, 1, &Tour::Measure},
        {"end", 0, 0, &Tour::EndMeasure},
        {"memory", 1, 1, &Tour::MeasureMemory},
        {"chance", 0, 1, &Tour::Chance},
        {"maybe", 1, Any, &Tour::Maybe},
    };
    const StepKind* found = std::ranges::find(kinds, name, &StepKind::name);
    return found == std::end(kinds) ? nullptr : found;
}

void Tour::CheckLine(const ScriptLine& line) {
    size_t first = line.words[0] == "maybe" && line.words.size() > 1 ? 1 : 0;
    const std::string& name = line.words[first];
    const StepKind* kind = FindStepKind(name);
    if (!kind) throw TourFailed(line.place + ": there is no step \"" + name + "\"");
    size_t count = line.words.size() - first - 1;
    if (count < kind->fewestArguments || count > kind->mostArguments)
        throw TourFailed(line.place + ": \"" + name + "\" does not take " + std::to_string(count) + " arguments");
}

Tour::Tour(const Options& options, ServerProgram* server)
    : options(options), server(server), lines(ReadScript(options.tour)), finder(options.ignoresTexts), traffic(options.ServerLog()) {
    std::ranges::for_each(lines, CheckLine);
    // A tour must not open a browser, or save pictures into the user's folders.
    Stage::Use<engine::Device>(std::make_unique<ScriptedDevice>());
    Stage::Use<Adverts>(std::make_unique<ScriptedAdverts>());
    for (; options.resume && next < options.resume->step; ++next)
        if (lines[next].words[0] == "expect") watchdog.Allow(lines[next].words[1]);
}

Async<> Tour::Play() {
    try {
        co_await PlaySteps();
        hasPassed = true;
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s: %s\n", lines[next - 1].place.c_str(), failure.what());
        hasFailed = true;
    }
    if (hasFailed) co_await Shoot(options.shots + "/failed.png");
    else if (!Restart) std::printf("The tour is over. Its pictures are in %s\n", options.shots.c_str());
    Stage::Quit();
}

Async<> Tour::PlaySteps() {
    constexpr double BetweenSteps = 0.03;
    while (next < lines.size() && !Restart) {
        words = lines[next++].words;
        co_await RunStep();
        co_await RealSeconds(BetweenSteps);
        for (int packet : traffic.TakeUnanswered()) watchdog.Report(Format("packet {0} has no answer yet", packet));
        watchdog.Check();
    }
}

Async<> Tour::RunStep() { return (this->*FindStepKind(words[0])->run)(); }

Async<> Tour::Maybe() {
    constexpr double ShortPatience = 1;
    ScopedValue impatient(patience, ShortPatience, UsualPatience);
    words.erase(words.begin());
    try {
        co_await RunStep();
    } catch (const TourFailed&) {}
}

bool Tour::HasPassed() const {
    if (!hasPassed && !hasFailed)
        std::fprintf(stderr, "%s: the game has ended in the middle of the tour\n", next ? lines[next - 1].place.c_str() : "");
    return hasPassed;
}

const std::string& Tour::Word(size_t index) const {
    static const std::string none;
    return index < words.size() ? words[index] : none;
}

double Tour::Number(size_t index, double otherwise) const {
    if (Word(index).empty()) return otherwise;
    std::optional<double> number = ToNumber(Word(index));
    if (!number) throw std::runtime_error("\"" + Word(index) + "\" is no number");
    return *number;
}

Async<> Tour::Expect(std::function<std::string()> whyNot, double seconds) {
    double end = Time::Real() + seconds;
    for (std::string reason; !(reason = whyNot()).empty();) {
        if (Time::Real() >= end) throw TourFailed(reason);
        co_await RealSeconds(1.0 / Time::FramesPerSecond);
        if (!Times.IsMeasuring()) finder.NoteNames();
    }
    if (!Times.IsMeasuring()) finder.NoteNames();
}

ServerProgram& Tour::NeedServer() const {
    if (!server) throw std::runtime_error("the host has started no server");
    return *server;
}

Async<> Shoot(std::string file) {
    co_await EndOfFrame();
    if (!WritePng(file, Screen::Instance().Read())) throw std::runtime_error(file + " cannot be written");
}

} // namespace host
