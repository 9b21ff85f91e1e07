/*
 * Keeps what the game has sent out until a step takes it. Packets come from the server's log, of
 * which each question about them first reads the new lines. Native calls come through a callback
 * of the bridge as they happen.
 */
#include "host/tour/traffic.h"
#include "engine/device/native_bridge.h"
#include <fstream>

namespace host {
using namespace engine;

namespace {

struct ArgumentPrinter {
    std::string operator()(std::nullptr_t) const { return "null"; }

    std::string operator()(bool flag) const { return flag ? "true" : "false"; }

    std::string operator()(int number) const { return std::to_string(number); }

    std::string operator()(const std::string& text) const { return text; }

    // The visit comes back to this printer with the value inside, so lists within lists are
    // printed too.
    std::string operator()(const NativeValue& value) const { return std::visit(*this, value); }

    template <class T> std::string operator()(const std::vector<T>& items) const {
        std::string joined;
        for (const T& item : items) joined += (joined.empty() ? "" : " ") + (*this)(item);
        return joined;
    }
};

} // namespace

Traffic::Traffic(std::string serverLog) : serverLog(std::move(serverLog)) {
    // The callback holds this object's address, so the object cannot be copied, and its destructor
    // takes the callback away. A second Traffic would replace the callback of the first.
    NativeBridge::Instance().called = [this](const NativeCall& call) {
        nativeCalls[call.operation].push_back(ArgumentPrinter()(call.arguments));
    };
}

Traffic::~Traffic() { NativeBridge::Instance().called = nullptr; }

std::vector<Json>& Traffic::Requests(int packet) {
    ReadNewLines();
    return requests[packet];
}

std::vector<int> Traffic::TakeAllRequests() {
    ReadNewLines();
    std::vector<int> packets;
    // Asking for a packet in Requests leaves an empty list behind, which is no sign that it was
    // sent.
    for (const auto& [packet, bodies] : std::exchange(requests, {}))
        if (!bodies.empty()) packets.push_back(packet);
    return packets;
}

std::vector<int> Traffic::TakeUnanswered() {
    ReadNewLines();
    return std::exchange(unanswered, {});
}

void Traffic::ReadNewLines() {
    std::ifstream log(serverLog);
    log.seekg(bytesRead);
    for (std::string line; std::getline(log, line) && !log.eof();) { // A line without its end is still being written.
        // The one is for the line break that getline drops: a line of 20 characters moves the
        // position by 21, to the start of the next.
        bytesRead += long(line.size()) + 1;
        Json entry = Json::Parse(line);
        if (!entry["packet"]) continue;
        int packet = int(entry["packet"].Int());
        requests[packet].push_back(Json::Parse(entry["body"].Text()));
        if (!entry["has_handler"].Bool()) unanswered.push_back(packet);
    }
}

} // namespace host
