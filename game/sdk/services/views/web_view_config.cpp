/*
 * Collects the frame options and page data of one web view and prints them as JSON. The AddData
 * and AddUserAgent methods build up private state, while the options are public fields that
 * callers set directly. ToDictionary joins both into one object, which ToJsonString prints in full
 * for the native half and ToString prints with its secrets masked.
 */
#include "game/sdk/services/views/web_view_config.h"
#include "game/sdk/session/bridge/utils.h"

namespace CorvaneS {

using namespace engine;
using namespace Internal::Utils;

FIELDS(WebViewConfig::ControllerBarConfig, useBack, useForward, useRefresh, useBrowser, useShare);

WebViewConfig& WebViewConfig::AddData(std::string_view key, std::string value) {
    userData.Set(key, value);
    return *this;
}

// Goes through the other AddData entry by entry, so a later value wins here too: adding "a" as "1"
// and then as "2" leaves "2".
WebViewConfig& WebViewConfig::AddData(const OrderedMap<std::string, std::string>& data) {
    for (const auto& [key, value] : data) AddData(key, value);
    return *this;
}

// Adding "One" and then "Two" gives "OneTwo", so a caller who wants a space must include it in the
// text.
WebViewConfig& WebViewConfig::AddUserAgent(std::string_view text) {
    extraUserAgent += text;
    return *this;
}

// An unset option is written as null rather than left out, which keeps it apart from one set to
// false. The user data and user agent have no unset state and start as an empty object and an
// empty string.
Json WebViewConfig::ToDictionary() const {
    return Json::Object({{"useTitleBar", OrNull(useTitleBar)},
                         {"strokeColor", OrNull(strokeColor)},
                         {"useDim", OrNull(useDim)},
                         {"useFloatingBackButton", OrNull(useFloatingBackButton)},
                         {"useControllerBar", OrNull(useControllerBar)},
                         {"controllerBarConfiguration", controllerBarConfig ? ToValue(*controllerBarConfig, {.withNulls = true}) : Null()},
                         {"useProgressBar", OrNull(useProgressBar)},
                         {"useNotShowToday", OrNull(useNotShowToday)},
                         {"useImmersiveSticky", useImmersiveSticky ? Json(int(*useImmersiveSticky)) : Null()},
                         {"userData", userData},
                         {"extraUserAgent", extraUserAgent}});
}

std::string WebViewConfig::ToJsonString() const { return ToDictionary().Print(); }

std::string WebViewConfig::ToString() const { return "[WebViewConfig] " + MaskSecrets(ToDictionary()).Print(); }

} // namespace CorvaneS
