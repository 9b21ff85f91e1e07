/*
 * Turns requests for the web view into calls to the native half, and passes the answers on to the
 * caller's delegate. Delegate and Config store their argument in the request and return it, so
 * that calls can be chained before Show sends everything. The handlers made in WebViewCallback
 * keep a copy of the delegate and remove their own registration after the last answer they expect.
 * SetConfig and Close are static and use nothing from a request.
 */
#include "game/sdk/services/views/web_view.h"
#include "game/sdk/session/bridge/feature.h"
#include <algorithm>

namespace CorvaneS {

using namespace Internal;

namespace {

constexpr Feature feature{.Name = "WebView", .Version = WebView::VERSION};

// The classes derived from Contents, and the kinds within the groups among them.
constexpr std::string_view contentsKinds[] = {"Notice",
                                              "Notice.Intro",
                                              "Notice.InGame",
                                              "ChannelConnect",
                                              "ChannelConnect.Default",
                                              "ChannelConnect.Guest",
                                              "ChannelConnect.Link",
                                              "CustomerSupport",
                                              "CustomerSupport.Home",
                                              "CustomerSupport.Faq",
                                              "CustomerSupport.Inquiry",
                                              "CustomerSupport.Guide",
                                              "CustomerSupport.InquiryHistory",
                                              "Forum",
                                              "Forum.Official",
                                              "Forum.Guild",
                                              "CommonWebView",
                                              "GameGuide",
                                              "ChinaRNAuth",
                                              "Coupon",
                                              "SelfCertification"};

// No configuration gives an empty string. That differs from a configuration with nothing set,
// which prints an object whose unset members are null.
std::string ConfigJson(const std::optional<WebViewConfig>& config) { return config ? config->ToJsonString() : ""; }

// An answer's data can identify a person, so the debug lines of both handlers show only whether there is any.
const char* MaskData(const std::string& data) { return data.empty() ? "" : Utils::Mask; }

namespace WebViewCallback {

// A null delegate must give a null handler: AddHandler answers that with NoHandler, whereas a
// lambda around an empty function would throw when called. The delegate is captured by value, so
// the handler does not depend on the WebView that made it.
OnResponse RegisterWebViewDelegate(WebView::WebViewDelegate callback) {
    if (!callback) return nullptr;
    return [callback](const CallbackMessage& answer) {
        int handlerNum = answer.GetHandlerNum();
        // An absent state reads as 0, which is OPENED.
        auto state = UIViewState(answer.GetInt("webViewState"));
        int resultCode = answer.GetInt("resultCode");
        std::string message = answer.GetString("message");
        std::string data = answer.GetString("data");
        Log::Debug(Format("[WebViewDelegate] UIViewCallback: handlerNum({0}), webViewState({1}), resultCode({2}), message({3}), data({4})",
                          handlerNum, int(state), resultCode, message, MaskData(data)));
        callback(state, resultCode, message, data);
        // One handler serves the whole life of the view, so only CLOSED ends it. For the states
        // OPENED, REWARDED and CLOSED the delegate runs three times, and the handler is removed
        // after the third. Erasing it here does not destroy the lambda that is running, because
        // ZQGameObject::Callback runs the copy that GetHandler returned.
        if (state == UIViewState::CLOSED) CallbackManager::RemoveHandler(handlerNum);
    };
}

// Works like RegisterWebViewDelegate, but for a question with a single answer: there is no state
// to read, and the handler is removed after the first call whatever the result code.
OnResponse RegisterChinaRNAuthDelegate(Contents::ChinaRNAuth::CheckAuthenticationDelegate callback) {
    if (!callback) return nullptr;
    return [callback](const CallbackMessage& answer) {
        int handlerNum = answer.GetHandlerNum();
        int resultCode = answer.GetInt("resultCode");
        std::string message = answer.GetString("message");
        std::string authData = answer.GetString("data");
        Log::Debug(Format("[ChinaRNAuthCallback] SetCheckAuthenticationCallback: handlerNum({0}), resultCode({1}), message({2}), data({3})",
                          handlerNum, resultCode, message, MaskData(authData)));
        callback(resultCode, message, authData);
        CallbackManager::RemoveHandler(handlerNum);
    };
}

} // namespace WebViewCallback
} // namespace

WebView& WebView::Delegate(WebViewDelegate callback) {
    webViewDelegate = std::move(callback);
    return *this;
}

WebView& WebView::Config(WebViewConfig configuration) {
    config = std::move(configuration);
    return *this;
}

// The request itself stays unchanged, and each call makes a new handler from the stored delegate.
// The arguments are positional: the name of the contents, their data as JSON, then the
// configuration or an empty string.
void WebView::Show() const {
    feature.Trace(Format("Show({0})", contents.Name()));
    feature.Ask("qtx_webView_show", {contents.Name(), contents.Data().Print(), ConfigJson(config)},
                WebViewCallback::RegisterWebViewDelegate(webViewDelegate));
}

void WebView::SetConfig(std::string_view typeOfContents, const std::optional<WebViewConfig>& config) {
    feature.Trace("SetConfig");
    // The list below would reject an empty name as well; testing it first gives it a message of
    // its own.
    if (typeOfContents.empty()) return Log::Error("typeOfContents is null");
    // The match is exact, including case and the part after the dot, so a known group with an
    // unknown kind is refused too.
    if (!std::ranges::count(contentsKinds, typeOfContents)) return Log::Error("typeOfContents is not Contents Type");
    // Keeps the part before the first dot. For "Notice.Intro" the dot is at index 6, which leaves
    // "Notice". "Coupon" has no dot, so find returns npos and substr keeps the whole name.
    std::string nameOfContents(typeOfContents.substr(0, typeOfContents.find('.')));
    // The names differ only if a kind was cut off. That earns a warning, not a refusal: the call
    // below still goes out for the group.
    if (nameOfContents != typeOfContents) Log::Warning("SubContents not support");
    feature.Call("qtx_webView_setConfig", {nameOfContents, ConfigJson(config)});
}

void WebView::Close() {
    feature.Trace("Close");
    feature.Call("qtx_webView_close");
}

// The answer arrives later through the handler; nothing but the question itself is sent.
void Contents::ChinaRNAuth::CheckAuthentication(CheckAuthenticationDelegate callback) {
    Log::Debug("[ChinaRNAuth] CheckAuthentication");
    feature.Ask("qtx_webView_checkChinaRNAuth", {}, WebViewCallback::RegisterChinaRNAuthDelegate(callback));
}

} // namespace CorvaneS
