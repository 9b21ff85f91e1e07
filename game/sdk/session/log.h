// The SDK's own log lines.
#pragma once
#include "engine/data/json.h"

namespace CorvaneS {

class Log {
  public:
    // Debug and warning lines are written only while the configuration's use-log switch is on.
    static void Debug(std::string_view message);
    static void Warning(std::string_view message);
    static void Error(std::string_view message);

    // Sends a game log through the core kit. The game uses CommonLog instead.
    static void SendGameLog(int logId, int detailId, std::string pcSeq, engine::Json logDataDic);
};

} // namespace CorvaneS
