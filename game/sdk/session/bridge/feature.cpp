#include "game/sdk/session/bridge/feature.h"
#include "game/sdk/session/configuration.h"

namespace CorvaneS::Internal {

int Feature::Constant(std::string_view operation, int fallback) const {
    const Implementation& implementation = ClassLoader::GetTargetClass(*this);
    return implementation.IsNative ? implementation.Constants.at(operation) : fallback;
}

void Feature::Trace(std::string_view text) const { Log::Debug(Format("[{0}] {1}", Name, text)); }

bool Feature::TraceNotSupported() const {
    if (!IsNative()) return false;
    Log::Debug(Format("[{0}Android] not supported API", Name));
    return true;
}

void Feature::Call(std::string_view operation, Arguments arguments) const {
    if (IsNative()) NativeBridge::Call(Class(), operation, std::move(arguments));
}

Feature::Arguments Feature::WithHandler(Arguments arguments, OnResponse handler) const {
    if (IsNative()) arguments.emplace_back(CallbackManager::AddHandler(std::move(handler)));
    return arguments;
}

void Feature::Ask(std::string_view operation, Arguments arguments, OnResponse handler) const {
    Call(operation, WithHandler(std::move(arguments), std::move(handler)));
}

Result ReadResult(const CallbackMessage& message) {
    return message.GetResult().value_or(Result::Failure(Result::UNKNOWN, "The answer has no result."));
}

void SendGameLogThrough(const Feature& feature, std::string_view operation, int logId, int detailId, const std::string& pcSeq,
                        const Json& logDataDic) {
    if (Configuration::GetUseLog()) { // Masking copies the whole log.
        std::string data = Utils::ToJsonOrNull(Utils::MaskSecrets(logDataDic));
        feature.Trace(Format("SendGameLog logId:{0}, detailId:{1}, pcSeq:{2}, logDataDic:{3}", logId, detailId, pcSeq, data));
    }
    feature.Call(operation, {logId, detailId, pcSeq, Utils::ToJson(logDataDic)});
}

void LogPluginVersions() {
    engine::Log(LogLevel::Info, Format("CorvaneS plugin version : {0}({1})", Configuration::GetEnginePluginVersion(),
                                       Configuration::GetNativePluginVersion()));
}

} // namespace CorvaneS::Internal
