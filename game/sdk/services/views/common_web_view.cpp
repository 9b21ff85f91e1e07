#include "game/sdk/services/views/common_web_view.h"
#include "game/sdk/services/views/ui_view_callback.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

static constexpr const char* locations[] = {"getLocation"};
static constexpr Internal::Feature feature{
    .Name = "CommonWebView", .Prefix = "qtx_commonWebView_", .Version = CommonWebView::VERSION, .Constants = locations};

CommonWebViewConfiguration::CommonWebViewConfiguration() : ViewConfiguration("CommonWebViewConfiguration", true) {
    ReadDefaults(feature, "CommonWebView");
}

int CommonWebView::COMMON_WEBVIEW() { return feature.Constant("getLocation"); }

void CommonWebView::Show(std::string url, UIView::UIViewDelegate callback) {
    feature.Trace("Show");
    feature.Ask("show", {url}, UIViewCallback::SetUIViewCallback(callback));
}

void CommonWebView::Show(std::string url, const CommonWebViewConfiguration& configuration, UIView::UIViewDelegate callback) {
    feature.Trace("Show");
    feature.Ask("show", {url, configuration.ToJsonString()}, UIViewCallback::SetUIViewCallback(callback));
}

} // namespace CorvaneS
