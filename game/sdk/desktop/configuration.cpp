// The desktop half of the configuration.
#include "engine/data/preferences.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/session/kits/kit_settings.h"

namespace CorvaneS::Desktop {

static constexpr const char* LanguageKey = "corvane_language";

void ProvideConfiguration() {
    BridgeClass configuration("Configuration", "qtx_configuration_");
    // Makes a getter and a setter around one value: "GameCode" becomes getGameCode and
    // setGameCode, starting from initial.
    auto stores = [&](const std::string& name, NativeValue initial) { configuration.Stores("get" + name, "set" + name, initial); };
    const CoreKitSetting& kit = *CoreKitSetting::getInstance();
    // The kit's settings are read here as starting values, so they have to be filled in before
    // this function runs.
    stores("GameCode", kit.GameCode);
    stores("Zone", kit.Zone);
    stores("Market", kit.Market);
    stores("UseLog", kit.UseLog);
    stores("HttpTimeOutSec", kit.HttpTimeOutSec);
    // An empty type is replaced here, so the getter starts with "Default" and not with an empty
    // text.
    stores("SDKType", kit.SDKType.empty() ? "Default" : kit.SDKType);
    stores("UsePush", true);
    stores("IsHiddenNoticeTitleBar", false);
    // These start as null, which a caller can tell from an empty text; the numbers in the next
    // loop start at 0.
    for (const char* name : {"CustomLanguage", "ConsoleUrl", "LocalizedLevel"}) stores(name, nullptr);
    for (const char* name : {"OTPLength", "OTPLifeCycle", "OTPHistoryPeriod"}) stores(name, 0);
    configuration.Returns("getSDKVersion", NativeBridge::Text("Configuration", "VERSION"));
    configuration.Returns("getUseChannelConnectionModified", false);

    // The language alone is kept from one run to the next.
    configuration.On("getLanguage", [] { return Preferences::Int(LanguageKey); });
    configuration.On("setLanguage", [](Request request) {
        // Choosing the language that is already stored writes nothing.
        if (request.Int(0) != Preferences::Int(LanguageKey)) Remember(LanguageKey, request.Int(0));
    });
}

} // namespace CorvaneS::Desktop
