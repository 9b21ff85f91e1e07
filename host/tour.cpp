/*
 * Plays a tour script as a coroutine while the game runs. The constructor reads the lines and
 * checks each against the table of steps before anything plays. Play then takes them in order, and
 * the table leads from a line's first word to the method that carries it out. The steps share
 * "words", which holds the running line, and "next", which already points past it, so messages
 * take their location from lines[next - 1]. A failed step reaches Play as an exception, which
 * prints it, has a picture taken and quits the stage.
 */
#include "host/tour.h"
#include "engine/device/scripted_device.h"
#include "engine/device/scripted_services.h"
#include "engine/ui/screen.h"
#include <cstdio>

namespace host {
using namespace engine;

struct Tour::StepKind {
    const char* name;
    const char* arguments; // In the form that ArgumentsFit takes.
    Async<> (Tour::*run)();
    static const StepKind All[];
};

// A step that takes different arguments has a line for each form.
constexpr Tour::StepKind Tour::StepKind::All[] = {
    {"wait", "PATH [NUMBER]", &Tour::Wait},
    {"gone", "PATH [NUMBER]", &Tour::Gone},
    {"absent", "PATH", &Tour::Absent},
    {"text", "PATH PATTERN [NUMBER]", &Tour::Text},
    {"picture", "PATH PATTERN [NUMBER]", &Tour::Picture},
    {"heard", "PATTERN [NUMBER]", &Tour::Heard},
    {"tap", "PATH [NUMBER]", &Tour::Tap},
    {"tap", "PATH until PATH [NUMBER]", &Tour::Tap},
    {"touch", "PATH", &Tour::Touch},
    {"press", "PATH [NUMBER] [SHOT]", &Tour::Press},
    {"drag", "PATH NUMBER NUMBER", &Tour::Drag},
    {"scroll", "LIST PATH", &Tour::Scroll},
    {"pinch", "PATH NUMBER NUMBER [NUMBER]", &Tour::Pinch},
    {"type", "PATH TEXT", &Tour::Type},
    {"key", "Enter|Erase|Delete|Left|Right|Home|End|Escape", &Tour::Key},
    {"back", "", &Tour::Back},
    {"shot", "NAME", &Tour::Shot},
    {"dump", "[PATH]", &Tour::DumpTree},
    {"call", "PATH METHOD [TEXT]", &Tour::Call},
    {"sleep", "[NUMBER]", &Tour::Sleep},
    {"skip", "DURATION", &Tour::Skip},
    {"pause", "", &Tour::PauseOrResume},
    {"resume", "", &Tour::PauseOrResume},
    {"restart", "[kill]", &Tour::RestartProgram},
    {"restart", "after DURATION", &Tour::RestartProgram},
    {"restart", "kill after DURATION", &Tour::RestartProgram},
    {"exits", "", &Tour::Exits},
    {"server", "OFF", &Tour::Server},
    {"server", "ON [FOLDER]", &Tour::Server},
    {"fail", "NUMBER NUMBER", &Tour::Fail},
    {"fail", "NUMBER drop", &Tour::Fail},
    {"fail", "FILE cut NUMBER", &Tour::Fail},
    {"give", "JSON", &Tour::Give},
    {"sent", "NUMBER ...", &Tour::Sent},
    {"unsent", "NUMBER", &Tour::Unsent},
    {"called", "OPERATION [PATTERN]", &Tour::Called},
    {"agree", "", &Tour::Agree},
    {"damage", "FILE [cut|start]", &Tour::Damage},
    {"plant", "SCENE FILE", &Tour::Plant},
    {"device", "network none|mobile|local", &Tour::Device},
    {"device", "storage NUMBER", &Tour::Device},
    {"device", "permission granted|denied|never", &Tour::Device},
    {"device", "allow PERMISSION", &Tour::Device},
    {"device", "advert plays|closed|fails|demo", &Tour::Device},
    {"device", "link ADDRESS", &Tour::Device},
    {"opened", "PATTERN", &Tour::Opened},
    {"shared", "PATTERN", &Tour::Shared},
    {"expect", "TEXT", &Tour::Allow},
    {"measure", "NAME", &Tour::Measure},
    {"end", "", &Tour::EndMeasure},
    {"memory", "NAME", &Tour::MeasureMemory},
    {"chance", "[NUMBER]", &Tour::Chance},
    {"maybe", "STEP ...", &Tour::Maybe},
};

// Tries the forms of a name in the table's order and returns the first that fits. The others are
// gathered for the message, so a wrong "tap" is answered with both forms of "tap". If none were
// gathered, the name itself is unknown.
const Tour::StepKind& Tour::FindStepKind(const ScriptLine& line) {
    const std::string& name = line.words[0];
    std::string forms;
    for (const StepKind& kind : StepKind::All) {
        if (kind.name != name) continue;
        if (ArgumentsFit(line, kind.arguments)) return kind;
        forms += "\n  " + name + " " + kind.arguments;
    }
    throw TourFailed(line.location + (forms.empty() ? ": there is no step \"" + name + "\"" : ": expected" + forms));
}

void Tour::CheckLine(const ScriptLine& line) {
    FindStepKind(line);
    // Checks the step inside as well: "maybe tap Box/Ok" is checked again as "tap Box/Ok". Without
    // this, a misspelt inner step would go unnoticed, since Maybe swallows the TourFailed that it
    // causes.
    if (line.words[0] == "maybe") CheckLine({line.location, {line.words.begin() + 1, line.words.end()}});
}

Tour::Tour(const Options& options, ServerProgram* server)
    : options(options), server(server), lines(ReadScript(options.tour)), finder(options.ignoresTexts), traffic(options.ServerLog()) {
    std::ranges::for_each(lines, CheckLine);
    // A tour must not open a browser, or save pictures into the user's folders.
    Stage::Use<engine::Device>(std::make_unique<ScriptedDevice>());
    Stage::Use<Adverts>(std::make_unique<ScriptedAdverts>());
    // A resumed tour goes on at the saved step. The "expect" lines before it do not run again, so
    // this new watchdog is told here what they allowed.
    for (; options.resume && next < options.resume->step; ++next)
        if (lines[next].words[0] == "expect") watchdog.Allow(lines[next].words[1]);
}

Async<> Tour::Play() {
    try {
        co_await PlaySteps();
        hasPassed = true;
    } catch (const std::exception& failure) {
        // A coroutine cannot co_await inside a catch block, so the failure is only noted here and
        // its picture is taken below.
        std::fprintf(stderr, "%s: %s\n", lines[next - 1].location.c_str(), failure.what());
        hasFailed = true;
    }
    if (hasFailed) co_await ShootFailure();
    else if (!restart) std::printf("The tour is over. Its pictures are in %s\n", options.shots.c_str());
    Stage::Quit();
}

// The program must end even if the folder takes no pictures.
Async<> Tour::ShootFailure() {
    try {
        co_await Shoot(options.shots + "/failed.png");
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
    }
}

Async<> Tour::PlaySteps() {
    constexpr double BetweenSteps = 0.03;
    while (next < lines.size() && !restart) {
        // The words are a copy, so Maybe can erase its own name from them and leave the script as
        // it was.
        words = lines[next++].words;
        co_await RunStep();
        co_await RealSeconds(BetweenSteps);
        // Report comes before Check, so that a packet without an answer counts in the check after
        // this same step.
        for (int packet : traffic.TakeUnanswered()) watchdog.Report(Format("packet {0} has no answer yet", packet));
        watchdog.Check();
    }
}

// Looks up "words" and not the script's line. That lets Maybe take off its first word and call
// this again to run the step that remains.
Async<> Tour::RunStep() { return (this->*FindStepKind({lines[next - 1].location, words}).run)(); }

// Only TourFailed is forgiven. Another exception, such as the one from NeedServer, still ends the
// tour.
Async<> Tour::Maybe() {
    constexpr double ShortPatience = 1;
    // A step that names no time waits 1 second here instead of 10. The usual patience returns when
    // the scope ends, also after a failure.
    ScopedValue impatient(patience, ShortPatience, UsualPatience);
    words.erase(words.begin());
    try {
        co_await RunStep();
    } catch (const TourFailed&) {}
}

bool Tour::HasPassed() const {
    // Play sets one of the two flags once its steps are over, so if neither is set, the stage
    // ended under it. While "next" is 0, no line has been taken that could be named.
    if (!hasPassed && !hasFailed)
        std::fprintf(stderr, "%s: the game has ended in the middle of the tour\n", next ? lines[next - 1].location.c_str() : "");
    return hasPassed;
}

// An index past the end gives an empty text, so steps can ask for optional arguments without
// looking at the count. The reference holds only until "words" changes.
const std::string& Tour::Word(size_t index) const {
    static const std::string none;
    return index < words.size() ? words[index] : none;
}

// For "wait Box 5", Number(2, 10) is 5; for "wait Box" it is 10.
double Tour::Number(size_t index, double otherwise) const { return Word(index).empty() ? otherwise : ToNumber(Word(index)).value(); }

// The function is taken by value so that it lives in the coroutine through all the waits.
Async<> Tour::Expect(std::function<std::string()> whyNot, double seconds) {
    double end = Time::Real() + seconds;
    for (std::string reason = whyNot(); !reason.empty(); reason = whyNot()) {
        // The time is looked at only after the condition has failed, so the condition is tried at
        // least once, even with 0 seconds.
        if (Time::Real() >= end) throw TourFailed(reason);
        co_await RealSeconds(1.0 / Time::FramesPerSecond);
        // Noting names each frame also catches objects that exist only briefly. It walks the whole
        // tree, so it is left out while frame times are measured.
        if (!times.IsMeasuring()) finder.NoteNames();
    }
    if (!times.IsMeasuring()) finder.NoteNames();
}

ServerProgram& Tour::NeedServer() const {
    if (!server) throw std::runtime_error("the host has started no server");
    return *server;
}

Async<> Shoot(std::string file) {
    // The screen is read only once the frame has been drawn to its end.
    co_await EndOfFrame();
    if (!WritePng(file, Screen::Instance().Read())) throw std::runtime_error(file + " cannot be written");
}

} // namespace host
