// The one forwarder behind all facades of the SDK. A facade describes itself as a constant Feature and calls through it:
// with a native half each operation is one bridge call, and without one it does nothing, gives its default and never answers.
// Only the SDK's own source files include this header.
#pragma once
#include "engine/text/format.h"
#include "game/sdk/session/bridge/callback_manager.h"
#include "game/sdk/session/bridge/class_loader.h"
#include "game/sdk/session/bridge/utils.h"
#include "game/sdk/session/log.h"
#include <span>
#include <tuple>

namespace CorvaneS {
using namespace engine;
}

namespace CorvaneS::Internal {

using OnResponse = CallbackManager::OnResponse;

struct Feature {
    using Arguments = std::vector<NativeValue>;

    // The facade's name, as its debug lines show it.
    const char* Name;
    // The client half's version. If it is given, first use logs both versions.
    const char* Version = nullptr;
    // Stands in for the native version where there is no native half.
    const char* FallbackVersion = "0.0.0.0000";
    // The bridge class, if its name differs from the facade's.
    const char* BridgeClass = nullptr;
    // Operations that return an integer and are asked once, at first use.
    std::span<const char* const> Constants = {};
    void (*OnFirstUse)() = nullptr;
    // Whether the native half lacks this feature.
    bool IsAbsent = false;

    const char* Class() const { return BridgeClass ? BridgeClass : Name; }

    bool IsNative() const { return ClassLoader::GetTargetClass(*this).IsNative; }

    int Constant(std::string_view operation, int fallback = 0) const;

    // Writes the debug line "[Name] text".
    void Trace(std::string_view text) const;
    // Writes the native implementation's "not supported API" line. Returns false, and writes nothing, without a native half.
    bool TraceNotSupported() const;

    void Call(std::string_view operation, Arguments arguments = {}) const;

    template <class T> T Get(std::string_view operation, Arguments arguments = {}, T fallback = {}) const {
        return IsNative() ? NativeBridge::Call<T>(Class(), operation, std::move(arguments)) : fallback;
    }

    // Returns the arguments with the handler's number appended. The handler is registered only if a native half can answer.
    Arguments WithHandler(Arguments arguments, OnResponse handler) const;
    // Calls an operation that answers later.
    void Ask(std::string_view operation, Arguments arguments, OnResponse handler) const;
};

// Makes the handler for a delegate, or a null handler for a null delegate. For each answer it writes the debug line, runs the
// readers in order and passes their values to the delegate.
template <class Delegate, class... Reader> OnResponse Respond(const char* logPrefix, Delegate delegate, Reader... readers) {
    if (!delegate) return nullptr;
    return [=](const CallbackMessage& message) {
        Log::Debug(logPrefix + message.ToString());
        std::apply(delegate, std::tuple<decltype(readers(message))...>{readers(message)...});
    };
}

// These are readers for Respond. A missing result reads as the failure UNKNOWN.
Result ReadResult(const CallbackMessage& message);

inline auto TextMember(const char* key) {
    return [key](const CallbackMessage& message) { return message.GetString(key); };
}

template <class T = int> auto IntMember(const char* key) {
    return [key](const CallbackMessage& message) { return T(message.GetInt(key)); };
}

template <class Reader> auto ObjectMember(const char* key, Reader read) {
    return [=](const CallbackMessage& message) { return ReadOptional(message.GetDictionary(key), read); };
}

template <class Reader> auto ListMember(const char* key, Reader read) {
    return [=](const CallbackMessage& message) { return ReadEach(message.GetList(key), read); };
}

// Answers a request to a channel that the native half does not have: at once, with NOT_SUPPORTED and the given empty values.
template <class Delegate, class... Value> void RefuseAbsentChannel(const Feature& channel, const Delegate& delegate, Value... values) {
    if (channel.TraceNotSupported() && delegate) delegate(Result::Failure(Result::NOT_SUPPORTED, "Not supported channel"), values...);
}

// Writes the debug lines of such a channel's operation that has no answer.
inline void IgnoreAbsentChannel(const Feature& channel, std::string_view operation) {
    channel.Trace(operation);
    channel.TraceNotSupported();
}

// Logs a game log with its secrets masked, and hands it to the given bridge operation.
void SendGameLogThrough(const Feature& feature, std::string_view operation, int logId, int detailId, const std::string& pcSeq,
                        const Json& logDataDic);

// Writes the information line with the versions of both halves of the SDK.
void LogPluginVersions();

} // namespace CorvaneS::Internal
