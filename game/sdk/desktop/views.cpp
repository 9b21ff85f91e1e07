// The desktop half of the views: web addresses go to the browser, and everything else is a panel.
#include "engine/data/preferences.h"
#include "engine/device/device.h"
#include "engine/net/address.h"
#include "engine/text/format.h"
#include "engine/text/texts.h"
#include "game/sdk/desktop/consent.h"
#include "game/sdk/desktop/greetings.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/desktop/panel.h"
#include "game/sdk/services/views/ui_view.h"

namespace CorvaneS::Desktop {

namespace {

enum Location { Base = 1, Upper, Main, EventPage, Etc, Monitoring, CommonWebView = 12001, Review = 13001 };

} // namespace

// The panels that stand in for the web view's pages, by contents name.
const std::map<std::string_view, const char*> pages{{"Notice", "SdkNotice"}, {"CustomerSupport", "SdkSupport"},
                                                    {"Forum", "SdkForum"},   {"GameGuide", "SdkGuide"},
                                                    {"Coupon", "SdkCoupon"}, {"ChannelConnect", "SdkLinkInfo"}};

static void ReportView(int handler, UIViewState state) { NativeHalf::Answer(handler, Json::Object({{"uiviewState", int(state)}})); }

static void ReportWebView(int handler, UIViewState state) {
    Result result = state == UIViewState::FAILED ? NotSupported() : Result::Success();
    NativeHalf::Answer(
        handler, Json::Object({{"webViewState", int(state)}, {"resultCode", result.Code}, {"message", result.Message}, {"data", ""}}));
}

// The browser is a window of its own, so the view counts as closed as soon as it has opened.
static void OpenInBrowser(const std::string& url, int handler, void (*report)(int, UIViewState)) {
    std::string scheme = Address::Parse(url).scheme;
    bool isWebAddress = scheme == "http" || scheme == "https";
    if (!isWebAddress || !Device::Instance().Open(url)) return report(handler, UIViewState::FAILED);
    report(handler, UIViewState::OPENED);
    report(handler, UIViewState::CLOSED);
}

// Replaces the panel's general text if the string tables have one for this very topic.
static void ShowTopic(const Panel& panel, const std::string& key) {
    if (std::string text = Texts::Instance().Find(key); text != key) panel.SetText("Box/Body/Text", text);
}

namespace {

class Views : public Singleton<Views> {
  public:
    Async<> ShowLocation(int location, int handler) {
        if (location < Base) co_return ReportView(handler, UIViewState::FAILED);
        ReportView(handler, UIViewState::OPENED);
        if (location == Consent::Age) co_await Consent::Instance().AskAge();
        else if (location == Consent::Terms) co_await Consent::Instance().AskTerms();
        else if (location == Review) co_await AskForReview(handler);
        else co_await ShowPromotion(location);
        ReportView(handler, UIViewState::CLOSED);
    }

    Async<> ShowPage(std::string contentsName, std::string param, int handler) {
        if (contentsName == "CommonWebView") co_return OpenInBrowser(param, handler, ReportWebView);
        auto page = pages.find(contentsName);
        if (page == pages.end()) co_return ReportWebView(handler, UIViewState::FAILED);

        ReportWebView(handler, UIViewState::OPENED);
        if (contentsName != "Notice" || Greetings::MarkSeen(contentsName)) {
            webView = Panel::Open(page->second);
            if (!param.empty()) ShowTopic(*webView, Format("Sdk_{0}_{1}", contentsName, param));
            co_await webView->Choice();
        }
        ReportWebView(handler, UIViewState::CLOSED);
    }

    void CloseWebView() const {
        if (webView) webView->Choose("");
    }

  private:
    // The game may ask at every visit to a screen. Like a store's own prompt, the panel does not come back once it has been answered.
    Async<> AskForReview(int handler) {
        constexpr const char* AnsweredKey = "corvane_review_answered";
        if (Preferences::Has(AnsweredKey)) co_return;
        bool isRated = co_await Panel::Open("SdkReview")->Choice() == "rate";
        Remember(AnsweredKey, 1);
        if (isRated) ReportView(handler, UIViewState::REWARDED);
    }

    // The named locations show the promotion. Any other code comes from a screen that wants its rules explained.
    Async<> ShowPromotion(int location) {
        if (location == Main && !Greetings::MarkSeen("Promotion")) co_return;
        bool isPromotion = location <= Monitoring;
        Ref<Panel> panel = Panel::Open(isPromotion ? "SdkPromotion" : "SdkInfo");
        if (!isPromotion) ShowTopic(*panel, Format("Sdk_Info_{0}", location));
        co_await panel->Choice();
    }

    Ref<Panel> webView;
};

} // namespace

static void ProvideWebViews() {
    BridgeClass web("WebView", "qtx_webView_");
    web.On("show", [](Request request) {
        std::string param = Json::Parse(request.Text(1))["param"].Text();
        Views::Instance().RunWhileAlive(Views::Instance().ShowPage(request.Text(0), param, request.Handler()));
    });
    web.On("close", [] { Views::Instance().CloseWebView(); });
    web.On("checkChinaRNAuth", [](Request request) {
        NativeHalf::Answer(request.Handler(),
                           Json::Object({{"resultCode", Result::NOT_SUPPORTED}, {"message", NotSupported().Message}, {"data", ""}}));
    });
    web.Ignores({"setConfig"});

    BridgeClass common("CommonWebView", "qtx_commonWebView_");
    common.Returns("getLocation", int(CommonWebView));
    common.On("show", [](Request request) { OpenInBrowser(request.Text(0), request.Handler(), ReportView); });
    common.Ignores({"getDefaultValue"});
}

void ProvideViews() {
    ProvideWebViews();
    BridgeClass("UIView", "qtx_uiview_").On("show", [](Request request) {
        Views::Instance().RunWhileAlive(Views::Instance().ShowLocation(request.Int(0), request.Handler()));
    });

    BridgeClass promotion("Promotion", "qtx_promotion_");
    promotion.Returns("get_base", int(Base));
    promotion.Returns("get_upper", int(Upper));
    promotion.Returns("get_main", int(Main));
    promotion.Returns("get_event", int(EventPage));
    promotion.Returns("get_etc", int(Etc));
    promotion.Returns("get_monitoring", int(Monitoring));
    promotion.Ignores({"setViewConfiguration", "getDefaultValue"});

    BridgeClass review("Review", "qtx_review_");
    review.Returns("getLocation", int(Review));
    review.Ignores({"setViewConfiguration", "getDefaultValue"});
}

} // namespace CorvaneS::Desktop
