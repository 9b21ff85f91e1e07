// The frames of the common web view, the promotions and the review prompt. Each starts from the native half's defaults.
#pragma once
#include "game/sdk/services/views/web_view_config.h"

namespace CorvaneS {

namespace Internal {
struct Feature;
}

class ViewConfiguration {
  public:
    struct ControllerBarConfiguration {
        bool UseBack = true, UseForward = true, UseRefresh = true, UseBrowser = true, UseShare = true;
    };

    // Rotation is the native half's choice, and cannot be changed.
    bool UseRotation() const { return useRotation; }

    engine::Json ToDictionary() const;

    std::string ToJsonString() const { return ToDictionary().Print(); }

    std::string ToString() const;

    bool UseTitleBar = true, UseDetailTitleBar = true;
    std::optional<std::string> StrokeColor = "#FFCC00";
    bool UseDim = false, UseControllerBar = false;
    ControllerBarConfiguration ControllerBarConfig;
    bool UseProgressBar = true, UseNotShowToday = false, UseLocalData = false;
    ImmersiveMode UseImmersiveSticky = ImmersiveMode::None;

  protected:
    ViewConfiguration(const char* name, bool hasFloatingBackButton) : name(name), hasFloatingBackButton(hasFloatingBackButton) {}

    // Takes every value from the native half's defaults. If it has none, the built-in defaults stay.
    void ReadDefaults(const Internal::Feature& feature, std::string_view operation, std::string_view logName);
    bool UseFloatingBackButton = false;

  private:
    const char* name;
    bool hasFloatingBackButton;
    bool useRotation = false;
};

class CommonWebViewConfiguration : public ViewConfiguration {
  public:
    CommonWebViewConfiguration();
    using ViewConfiguration::UseFloatingBackButton;
};

class PromotionViewConfiguration : public ViewConfiguration {
  public:
    PromotionViewConfiguration();
    using ViewConfiguration::UseFloatingBackButton;
};

class ReviewViewConfiguration : public ViewConfiguration {
  public:
    ReviewViewConfiguration();
};

} // namespace CorvaneS
