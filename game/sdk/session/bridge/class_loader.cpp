#include "game/sdk/session/bridge/class_loader.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS::Internal {

const Implementation& ClassLoader::GetTargetClass(const Feature& feature) {
    ClassLoader& loader = Instance();
    if (auto known = loader.chosen.find(&feature); known != loader.chosen.end()) return known->second;

    // The implementation is stored first, because the steps below use the feature.
    const Implementation& made = loader.chosen[&feature] = loader.Choose(feature);
    if (feature.OnFirstUse) feature.OnFirstUse();
    if (feature.Version) feature.Trace(Format("Plugin version : {0}({1})", feature.Version, made.VERSION));
    return made;
}

bool ClassLoader::ContainsKit(std::string className) {
    return Instance().PrepareNativeHalf() && NativeBridge::Call<bool>("Player", "containsKit", {className});
}

bool ClassLoader::PrepareNativeHalf() const {
    if (platform == Platform::Desktop) Desktop::NativeHalf::Install();
    return platform != Platform::Other;
}

Implementation ClassLoader::Choose(const Feature& feature) const {
    if (!PrepareNativeHalf()) {
        engine::Log(LogLevel::Warning, "[ClassLoader] Not supported platform");
        return {.VERSION = feature.FallbackVersion};
    }
    if (feature.IsAbsent) return {.IsNative = true, .VERSION = "-"};

    Implementation native{.IsNative = true, .VERSION = NativeBridge::Text(feature.Class(), "VERSION")};
    for (const char* constant : feature.Constants) native.Constants[constant] = NativeBridge::Call<int>(feature.Class(), constant);
    return native;
}

} // namespace CorvaneS::Internal
