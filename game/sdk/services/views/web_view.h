// A request to open the native web view: WebView::Contents(page).Delegate(onState).Show().
#pragma once
#include "game/sdk/services/views/contents.h"
#include "game/sdk/services/views/ui_view.h"
#include "game/sdk/services/views/web_view_config.h"

namespace CorvaneS {

class WebView {
  public:
    static constexpr const char* VERSION = "4.6.0.1.1";
    using WebViewDelegate = std::function<void(UIViewState webViewState, int resultCode, std::string message, std::string data)>;

    // These two begin a request for a kind of contents, or for an address.
    static WebView Contents(CorvaneS::Contents contents) { return WebView(std::move(contents)); }

    static WebView Contents(const std::string& url) { return WebView(CorvaneS::Contents::CommonWebView(url)); }

    // The delegate receives every state up to and including CLOSED.
    WebView& Delegate(WebViewDelegate callback);
    WebView& Config(WebViewConfig configuration);
    void Show() const;

    // Sets the default frame of a kind of contents, such as "Coupon". A kind in a group, "Notice.Intro", sets that of the whole group.
    static void SetConfig(std::string_view typeOfContents, const std::optional<WebViewConfig>& config);
    // Closes the open web view.
    static void Close();

  private:
    explicit WebView(CorvaneS::Contents contents) : contents(std::move(contents)) {}

    CorvaneS::Contents contents;
    WebViewDelegate webViewDelegate;
    std::optional<WebViewConfig> config;
};

} // namespace CorvaneS
