// The frame of one web view. What is left unset keeps the native half's default.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/json.h"

namespace CorvaneS {

enum class ImmersiveMode { None = 0, Use = 1, NotUse = 2 };

class WebViewConfig {
  public:
    struct ControllerBarConfig {
        RECORD(ControllerBarConfig)
        std::optional<bool> useBack, useForward, useRefresh, useBrowser, useShare;
    };

    // These pass data to the page. A key that is already there gets the new value.
    WebViewConfig& AddData(std::string_view key, std::string value);
    WebViewConfig& AddData(const engine::OrderedMap<std::string, std::string>& data);
    // Appends the text to the user agent, without a separator.
    WebViewConfig& AddUserAgent(std::string_view text);
    std::string ToJsonString() const;
    std::string ToString() const;

    std::optional<bool> useTitleBar;
    std::optional<std::string> strokeColor;
    std::optional<bool> useDim, useFloatingBackButton, useControllerBar;
    std::optional<ControllerBarConfig> controllerBarConfig;
    std::optional<bool> useProgressBar, useNotShowToday;
    std::optional<ImmersiveMode> useImmersiveSticky;

  private:
    engine::Json ToDictionary() const;
    engine::Json userData = engine::Json::Object();
    std::string extraUserAgent;
};

} // namespace CorvaneS
