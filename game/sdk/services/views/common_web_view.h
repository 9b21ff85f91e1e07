// Opens an address in the common web view, which reports its states like a UI view.
#pragma once
#include "game/sdk/services/views/ui_view.h"
#include "game/sdk/services/views/view_configuration.h"

namespace CorvaneS {

class CommonWebView {
  public:
    static constexpr const char* VERSION = "4.6.0.1.1";
    // Returns the view's location code, or 0 where there is no native half.
    static int COMMON_WEBVIEW();
    static void Show(std::string url, UIView::UIViewDelegate callback);
    static void Show(std::string url, const CommonWebViewConfiguration& configuration, UIView::UIViewDelegate callback);
};

} // namespace CorvaneS
