// The steps that play the world around the game: time, the device and the server.
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/data/packages.h"
#include "engine/device/process_memory.h"
#include "engine/device/scripted_device.h"
#include "engine/device/scripted_services.h"
#include "game/sdk/desktop/demo_adverts.h"
#include "host/monkey/monkey.h"
#include "host/process.h"
#include "host/server_program.h"
#include "host/tour.h"
#include "host/tour/agreement.h"
#include "host/tour/fault_order.h"
#include "host/tour/give.h"
#include <cstdio>
#include <malloc.h>

namespace host {
using namespace engine;

// A word that is not among the choices makes at() throw std::out_of_range.
template <class T> static T Choose(const std::string& word, const std::map<std::string, T>& choices) { return choices.at(word); }

// The cast is not checked, so the steps that use it need a ScriptedDevice as the current device.
static ScriptedDevice& TourDevice() { return static_cast<ScriptedDevice&>(Device::Instance()); }

// Drops everything up to the first entry that matches, so that the next check counts from there. Returns whether one matches.
template <class T, class F> static bool TakeThroughMatch(std::vector<T>& entries, F matches) {
    auto found = std::ranges::find_if(entries, matches);
    if (found == entries.end()) return false;
    // Of the entries A, B, A, C a search for B leaves A, C. Without a match nothing is dropped, so
    // the caller can still name the last entry in its message.
    entries.erase(entries.begin(), found + 1);
    return true;
}

static bool HasMember(const Json& request, std::string_view nameAndPattern) {
    // "name=Al*" asks for a member "name" whose text matches "Al*".
    size_t equals = nameAndPattern.find('=');
    return Matches(request[nameAndPattern.substr(0, equals)].Text(), nameAndPattern.substr(equals + 1));
}

Async<> Tour::Sleep() { co_await RealSeconds(Number(1, 1)); }

Async<> Tour::Skip() {
    // The jump lies between pause and resume, so the game meets it as time spent away and not as
    // one very long frame.
    Stage::Pause(true);
    world->real += *SecondsOf(Word(1)); // The wall clock is counted from real time, so it moves too.
    Stage::Pause(false);
    return {};
}

Async<> Tour::PauseOrResume() {
    Stage::Pause(Word(0) == "pause");
    return {};
}

Async<> Tour::RestartProgram() {
    bool kills = Word(1) == "kill";
    // With "kill" in the row, the words after it stand one place further back.
    size_t after = kills ? 2 : 1;
    double seconds = Word(after) == "after" ? *SecondsOf(Word(after + 1)) : 0;
    // The watchdog's findings are kept in this process, so they have to be checked before it ends.
    watchdog.Check();
    // The clock counts milliseconds: "after 5m" resumes with the step at next, 300000 later than
    // now.
    restart = ResumePoint{next, Time::Utc() + std::int64_t(seconds * 1000)};
    if (!kills) return {};
    if (server) server->Stop();
    StartProgramAnew(options, *restart);
}

Async<> Tour::Exits() {
    // If this is the last step, the tour counts as passed while it waits for the program to end.
    // If the program is still there when patience runs out, the mark is taken back and the step
    // fails.
    hasPassed = next == lines.size();
    co_await RealSeconds(patience);
    hasPassed = false;
    throw TourFailed("the game goes on");
}

Async<> Tour::Server() {
    if (Word(1) == "ON") NeedServer().Start(Word(2));
    else NeedServer().Stop();
    return {};
}

Async<> Tour::Fail() {
    // The second word decides what the order is about: "cut" takes a file and a length, "drop" a
    // packet, and anything else is a code to answer with. The words 12 and 500 give {"packet": 12,
    // "code": 500}.
    Json order;
    if (Word(2) == "cut") order = Json::Object({{"file", Word(1)}, {"cut", long(Number(3, 0))}});
    else if (Word(2) == "drop") order = Json::Object({{"packet", long(Number(1, 0))}, {"drop", true}});
    else order = Json::Object({{"packet", long(Number(1, 0))}, {"code", long(Number(2, 0))}});
    if (!co_await OrderFault(NeedServer().Address(), order)) throw std::runtime_error("the server has not taken the order");
}

// The returned reward is not needed here, since the answer has been applied like that of any
// packet.
Async<> Tour::Give() { co_await AskForGoods(Word(1)); }

Async<> Tour::Sent() {
    auto isWanted = [this](const Json& request) {
        // The words from the third on must all fit one and the same request. Without any, every
        // request of this packet fits.
        return std::all_of(words.begin() + 2, words.end(), [&](const std::string& member) { return HasMember(request, member); });
    };
    // isWanted is captured as a copy, because this method returns while Expect is still waiting,
    // and a reference to the local would then dangle.
    auto whyNot = [this, isWanted]() -> std::string {
        // Reads the new lines of the log on each try, so a packet sent during the wait is found.
        std::vector<Json>& requests = traffic.Requests(int(Number(1, 0)));
        if (TakeThroughMatch(requests, isWanted)) return "";
        return "no such packet has been sent" + (requests.empty() ? "" : "; the last was " + requests.back().Print());
    };
    return Expect(whyNot, patience);
}

Async<> Tour::Unsent() {
    // Looks once, and only at requests that no earlier step has taken.
    const std::vector<Json>& requests = traffic.Requests(int(Number(1, 0)));
    if (!requests.empty()) throw TourFailed("packet " + Word(1) + " has been sent: " + requests.front().Print());
    return {};
}

Async<> Tour::Called() {
    auto whyNot = [this]() -> std::string {
        std::vector<std::string>& calls = traffic.NativeCalls(Word(1));
        // Without a second word, any arguments will do.
        if (TakeThroughMatch(calls, [this](const std::string& call) { return Word(2).empty() || Matches(call, Word(2)); })) return "";
        return "there has been no such call" + (calls.empty() ? "" : "; the last was " + calls.back());
    };
    return Expect(whyNot, patience);
}

Async<> Tour::Agree() {
    return Expect([this] { return FindDisagreement(options.ServerState()); }, patience);
}

// Unless it is cut, the file keeps its size, so that only a check of its hash finds the damage.
Async<> Tour::Damage() {
    std::string file = Stage::Settings().data + "/" + Word(1);
    std::string bytes = ReadFile(file).value_or("");
    // An empty file is turned away like a missing one, as the lines below need at least one byte.
    if (bytes.empty()) throw std::runtime_error("there is no file " + Word(1));
    if (Word(2) == "cut") bytes.resize(bytes.size() / 2);
    else {
        char& changed = Word(2) == "start" ? bytes.front() : bytes.back();
        // Turning over all the bits makes sure that the byte differs: 0x0F becomes 0xF0.
        changed = char(~changed);
    }
    WriteFile(file, bytes);
    return {};
}

// Replaces a whole package with one that holds just the given layout as the scene, filled up to
// the length of the old package.
Async<> Tour::Plant() {
    const std::string& scene = Word(1);
    std::optional<std::string> layout = ReadFile(Word(2));
    if (!layout) throw std::runtime_error("there is no file " + Word(2));
    // The package is the scene's path up to its last slash: "a/b/c" is in the file "a/b".
    std::string file = Packages::Folder() + "/" + scene.substr(0, scene.rfind('/'));
    // Written first with empty padding to learn its length. If the old file has 5000 bytes and
    // this one 1200, the padding becomes 3800 bytes. That works as long as each byte of padding
    // makes the package one byte longer.
    std::vector<Asset> assets{{AssetKind::Scene, scene, *layout}, {AssetKind::Bytes, "padding", ""}};
    // The game would download a package of another length again.
    long padding = FileLength(file) - std::ssize(Package::Write(assets));
    if (padding < 0) throw std::runtime_error(file + " is missing, or too short for " + Word(2));
    assets.back().bytes.resize(padding);
    WriteFile(file, Package::Write(assets));
    return {};
}

Async<> Tour::Device() {
    ScriptedDevice& device = TourDevice();
    const std::string &subject = Word(1), &value = Word(2);
    if (subject == "network") {
        device.reached = Choose<Network>(value, {{"none", Network::None}, {"mobile", Network::Mobile}, {"local", Network::Local}});
    } else if (subject == "storage") {
        device.megabytes = int(Number(2, 0));
    } else if (subject == "allow") {
        device.permissions.insert("android.permission." + value);
    } else if (subject == "permission") {
        using enum Permission;
        device.answer = Choose<Permission>(value, {{"granted", Granted}, {"denied", Denied}, {"never", DeniedForGood}});
        // With earlier grants forgotten, the game has to ask again and gets the new answer.
        device.permissions.clear();
    } else if (subject == "advert" && value == "demo") {
        Stage::Use<Adverts>(std::make_unique<CorvaneS::Desktop::DemoAdverts>());
    } else if (subject == "advert") {
        // Unlike the device's cast this one is checked, and throws std::bad_cast if the adverts in
        // use are not scripted ones.
        auto& adverts = dynamic_cast<ScriptedAdverts&>(Adverts::Instance());
        adverts.failure = Choose<std::string>(value, {{"plays", ""}, {"closed", ""}, {"fails", "no fill"}});
        // This is all that tells "closed" from "plays"; neither counts as a failure to show the
        // advert.
        adverts.closesEarly = value == "closed";
    } else if (subject == "link") {
        device.OpenedBy(value);
    }
    return {};
}

Async<> Tour::Opened() {
    auto isWanted = [this](const std::string& call) { return Matches(call, "open " + Word(1)); };
    return Expect([=] { return TakeThroughMatch(TourDevice().calls, isWanted) ? "" : "no such address has been opened"; }, patience);
}

Async<> Tour::Shared() {
    auto isWanted = [this](const std::string& call) {
        constexpr std::string_view Prefix = "share ";
        // The call alone is not enough: what follows the prefix must be the path of a file with
        // something in it.
        return Matches(call, std::string(Prefix) + Word(1)) && FileLength(call.substr(Prefix.size())) > 0;
    };
    return Expect([=] { return TakeThroughMatch(TourDevice().calls, isWanted) ? "" : "no such file has been shared"; }, patience);
}

Async<> Tour::Allow() {
    watchdog.Allow(Word(1));
    return {};
}

Async<> Tour::Measure() {
    times.Begin(Word(1));
    return {};
}

Async<> Tour::EndMeasure() {
    // Has to come before End, which clears the name that the rate is printed under.
    if (!options.offscreen) times.PrintRate();
    times.End();
    return {};
}

Async<> Tour::MeasureMemory() {
    malloc_trim(0); // What the C library keeps for later is not the game's.
    std::printf("%s.mb %.4g MB\n", Word(1).c_str(), ResidentMegabytes());
    std::printf("%s.peak.mb %.4g MB\n", Word(1).c_str(), PeakMegabytes());
    return {};
}

Async<> Tour::Chance() {
    Monkey monkey(NeedServer(), options.ServerState(), watchdog);
    traffic.TakeAllRequests(); // Those of earlier steps are not the random player's.
    co_await monkey.Play(Number(1, 60));
    // Each packet is logged once, in rising order of its id, however often it was sent.
    for (int packet : traffic.TakeAllRequests()) Log(LogLevel::Info, Format("reached packet {0}", packet));
}

} // namespace host
