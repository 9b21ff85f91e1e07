#include "game/sdk/session/log.h"
#include "game/sdk/session/bridge/feature.h"
#include "game/sdk/session/configuration.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "Log"};

void Log::Debug(std::string_view message) {
    if (Configuration::GetUseLog()) engine::Log(LogLevel::Info, message);
}

void Log::Warning(std::string_view message) {
    if (Configuration::GetUseLog()) engine::Log(LogLevel::Warning, message);
}

void Log::Error(std::string_view message) { engine::Log(LogLevel::Error, message); }

void Log::SendGameLog(int logId, int detailId, std::string pcSeq, Json logDataDic) {
    SendGameLogThrough(feature, "qtx_log_sendGameLog", logId, detailId, pcSeq, logDataDic);
}

} // namespace CorvaneS
