/*
 * Opens the common web view through the native half and hands its state changes to the caller's
 * delegate by way of UIViewCallback.
 */
#include "game/sdk/services/views/common_web_view.h"
#include "game/sdk/services/views/ui_view_callback.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

static constexpr const char* locations[] = {"qtx_commonWebView_getLocation"};
static constexpr Internal::Feature feature{.Name = "CommonWebView", .Version = CommonWebView::VERSION, .Constants = locations};

// The base is built first and the native defaults are read over it, so a caller needs to change
// only the settings that should differ.
CommonWebViewConfiguration::CommonWebViewConfiguration() : ViewConfiguration("CommonWebViewConfiguration", true) {
    ReadDefaults(feature, "qtx_commonWebView_getDefaultValue", "CommonWebView");
}

int CommonWebView::COMMON_WEBVIEW() { return feature.Constant("qtx_commonWebView_getLocation"); }

void CommonWebView::Show(std::string url, UIView::UIViewDelegate callback) {
    feature.Trace("Show");
    feature.Ask("qtx_commonWebView_show", {url}, UIViewCallback::SetUIViewCallback(callback));
}

// Uses the same native operation as the shorter form, with the configuration's JSON text as a
// second argument. The shorter form sends no configuration at all.
void CommonWebView::Show(std::string url, const CommonWebViewConfiguration& configuration, UIView::UIViewDelegate callback) {
    feature.Trace("Show");
    feature.Ask("qtx_commonWebView_show", {url, configuration.ToJsonString()}, UIViewCallback::SetUIViewCallback(callback));
}

} // namespace CorvaneS
