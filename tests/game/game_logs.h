// Finds the game logs among the calls that the native half has received.
#pragma once
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"

namespace game {

// Returns the values of the logs with these ids.
inline std::vector<engine::Json> GameLogsAmong(const std::vector<engine::NativeCall>& calls, int logId, int detailId) {
    using engine::NativeValue;
    std::vector<engine::Json> logs;
    for (const engine::NativeCall& call : calls)
        if (call.operation.ends_with("sendGameLog") && call.arguments[0] == NativeValue(logId) &&
            call.arguments[1] == NativeValue(detailId))
            logs.push_back(engine::Json::Parse(std::get<std::string>(call.arguments[3])));
    return logs;
}

} // namespace game
