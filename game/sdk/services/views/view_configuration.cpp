/*
 * Fills a view's frame settings from a JSON text that the native half supplies, and writes the
 * current settings out as JSON again. ReadDefaults overwrites the fields in place, and
 * ToDictionary reads the same fields under the same member names. Both consult
 * hasFloatingBackButton, so a view without that button neither reads nor writes its member.
 */
#include "game/sdk/services/views/view_configuration.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;
using namespace DicExtension;

void ViewConfiguration::ReadDefaults(const Feature& feature, std::string_view operation, std::string_view logName) {
    Log::Debug(Format("[{0}] GetDefaultValue", logName));
    std::string text = feature.Get<std::string>(operation);
    Log::Debug(Format("[{0}] GetDefaultValue : {1}", logName, text));
    // An empty text has to return here, because ParseObject throws MalformedAnswer for anything
    // but an object.
    if (text.empty()) return;

    Json defaults = ParseObject(text);
    // From here on an absent member no longer means the built-in value: GetBool reads it as false.
    // A text of {} therefore turns UseTitleBar from true to false.
    UseTitleBar = GetBool(defaults, "useTitleBar");
    UseDetailTitleBar = GetBool(defaults, "useDetailTitleBar");
    StrokeColor = GetString(defaults, "strokeColor");
    // GetString cannot tell a missing colour from an empty one. An absent or null member is
    // therefore reset to no value, which ToDictionary writes through OrNull.
    if (!Find(defaults, "strokeColor")) StrokeColor.reset();
    UseDim = GetBool(defaults, "useDim");
    if (hasFloatingBackButton) UseFloatingBackButton = GetBool(defaults, "useFloatingBackButton");
    UseControllerBar = GetBool(defaults, "useControllerBar");
    // Without this member the bar keeps its present buttons. With it all five are replaced, and a
    // button that is not mentioned becomes false. The values are positional, so they must follow
    // the order of the fields in ControllerBarConfiguration.
    if (Json bar = Find(defaults, "controllerBarConfiguration"))
        ControllerBarConfig = {GetBool(bar, "useBack"), GetBool(bar, "useForward"), GetBool(bar, "useRefresh"), GetBool(bar, "useBrowser"),
                               GetBool(bar, "useShare")};
    useRotation = GetBool(defaults, "useRotation");
    UseProgressBar = GetBool(defaults, "useProgressBar");
    UseNotShowToday = GetBool(defaults, "useNotShowToday");
    UseLocalData = GetBool(defaults, "useLocalData");
    // An absent member reads as 0, which is ImmersiveMode::None. Other numbers are cast without a
    // range check.
    UseImmersiveSticky = ImmersiveMode(GetInt(defaults, "useImmersiveSticky"));
}

Json ViewConfiguration::ToDictionary() const {
    const ControllerBarConfiguration& bar = ControllerBarConfig;
    Json members = Json::Object({{"useTitleBar", UseTitleBar},
                                 {"useDetailTitleBar", UseDetailTitleBar},
                                 {"strokeColor", Utils::OrNull(StrokeColor)},
                                 {"useDim", UseDim},
                                 {"useFloatingBackButton", UseFloatingBackButton},
                                 {"useControllerBar", UseControllerBar},
                                 {"controllerBarConfiguration", Json::Object({{"useBack", bar.UseBack},
                                                                              {"useForward", bar.UseForward},
                                                                              {"useRefresh", bar.UseRefresh},
                                                                              {"useBrowser", bar.UseBrowser},
                                                                              {"useShare", bar.UseShare}})},
                                 {"useRotation", useRotation},
                                 {"useProgressBar", UseProgressBar},
                                 {"useNotShowToday", UseNotShowToday},
                                 {"useLocalData", UseLocalData},
                                 {"useImmersiveSticky", int(UseImmersiveSticky)}});
    // The member goes in with the others and is taken out here, so the key is missing altogether
    // rather than false.
    if (!hasFloatingBackButton) members.Remove("useFloatingBackButton");
    return members;
}

std::string ViewConfiguration::ToString() const { return Format("[{0}] {1}", name, ToJsonString()); }

} // namespace CorvaneS
