/*
 * Brings about the failures that random play must survive. Most of them end by themselves after
 * some seconds, but stopped time and a stopped or odd server can outlast their coroutine, until
 * another mishap or EndAll changes them.
 */
#include "host/monkey/mishaps.h"
#include "engine/core/world.h"
#include "host/monkey/dice.h"
#include "host/server_program.h"
#include "host/tour/fault_order.h"
#include <algorithm>
#include <csignal>
#include <sys/resource.h>

namespace host {
using namespace engine;

constexpr float MaxBreakSeconds = 10, MaxOutageSeconds = 5;
constexpr int MaxAbsenceDays = 40;
constexpr long MillisecondsPerDay = 86'400'000;
constexpr int MaxCutBytes = 2000;
constexpr long InvalidActionCode = 100;

static void SetLargestFile(rlim_t bytes) {
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = std::min(bytes, limit.rlim_max);
    setrlimit(RLIMIT_FSIZE, &limit);
}

Async<> Mishaps::LeaveGame() {
    Stage::Pause(true);
    // An absence of days takes no waiting, as only the clock is moved, by 0 to 39 days. The
    // product must be a long: 39 days are 3,369,600,000 milliseconds, too many for a 32-bit int.
    if (OneIn(3)) world->utcAtStart += RandomInt(0, MaxAbsenceDays) * MillisecondsPerDay;
    else co_await RealSeconds(RandomFloat(0, MaxBreakSeconds));
    Stage::Pause(false);
}

Async<> Mishaps::FillDevice() {
    // By default this signal would end the process at the first write beyond the limit. Ignored,
    // it lets the write fail with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    SetLargestFile(0);
    co_await RealSeconds(RandomFloat(0, MaxOutageSeconds));
    // Only the soft limit was lowered, so it can be raised again, up to the hard limit.
    SetLargestFile(RLIM_INFINITY);
}

Async<> Mishaps::ToggleTimeStop() {
    if (timeStopped) timeStopped.reset();
    else timeStopped.emplace();
    return {};
}

Async<> Mishaps::InterruptServer() {
    static constexpr const char* OddAnswers[] = {"odd", "sign_in_page", "closed", "must_update", "may_update", "servers"};
    server.Stop();
    if (OneIn(2)) co_await RealSeconds(RandomFloat(0, MaxOutageSeconds));
    // One time in five the server stays down.
    if (OneIn(5)) co_return;
    server.Start(OneIn(3) ? std::string("tests/tours/answers/") + AnyOf(OddAnswers) : "");
}

Async<> Mishaps::FailNextRequest() {
    co_await OrderFault(server.Address(), OneIn(2) ? Json::Object({{"drop", true}}) : Json::Object({{"code", InvalidActionCode}}));
}

Async<> Mishaps::FailNextDownload() {
    co_await OrderFault(server.Address(), Json::Object({{"file", "/resources/"}, {"cut", long(RandomInt(0, MaxCutBytes))}}));
}

void Mishaps::EndAll() {
    timeStopped.reset();
    server.Start();
}

} // namespace host
