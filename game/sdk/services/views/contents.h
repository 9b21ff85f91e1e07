// The pages that the web view can open, as in WebView::Contents(Contents::Notice::Intro()).
// A kind adds no state to Contents, so it can be passed by value as its group or as Contents.
#pragma once
#include "engine/data/json.h"
#include <functional>

namespace CorvaneS {

class Contents {
  public:
    static constexpr const char *KEY_TYPE = "type", *KEY_PARAM = "param";
    class Notice;
    class ChannelConnect;
    class CustomerSupport;
    class Forum;
    class CommonWebView;
    class GameGuide;
    class ChinaRNAuth;
    class Coupon;
    class SelfCertification;

    // Returns the name under which the native half knows the page. The kinds of a group share their group's name.
    const std::string& Name() const { return name; }

    const engine::Json& Data() const { return data; }

  protected:
    // A null type or a missing param is left out of the data.
    explicit Contents(std::string name, const char* type = nullptr, engine::Json param = {});
    // Returns JSON null for the empty text.
    static engine::Json TextOrNull(const std::string& text);

  private:
    std::string name;
    engine::Json data = engine::Json::Object();
};

class Contents::Notice : public Contents {
  public:
    static constexpr const char *TYPE_INTRO = "intro", *TYPE_INGAME = "ingame";

    static Notice Intro() { return Notice(TYPE_INTRO); }

    static Notice InGame() { return Notice(TYPE_INGAME); }

  private:
    explicit Notice(const char* type) : Contents("Notice", type) {}
};

class Contents::ChannelConnect : public Contents {
  public:
    static constexpr const char *TYPE_DEFAULT = "default", *TYPE_GUEST = "guest", *TYPE_LINK = "link";

    static ChannelConnect Default() { return ChannelConnect(TYPE_DEFAULT); }

    static ChannelConnect Guest() { return ChannelConnect(TYPE_GUEST); }

    static ChannelConnect Link() { return ChannelConnect(TYPE_LINK); }

  private:
    explicit ChannelConnect(const char* type) : Contents("ChannelConnect", type) {}
};

class Contents::CustomerSupport : public Contents {
  public:
    static constexpr const char *TYPE_HOME = "home", *TYPE_FAQ = "faq", *TYPE_INQUIRY = "inquiry", *TYPE_GUIDE = "guide",
                                *TYPE_INQUIRY_HISTORY = "inquiryHistory";

    static CustomerSupport Home() { return CustomerSupport(TYPE_HOME); }

    static CustomerSupport Faq() { return CustomerSupport(TYPE_FAQ); }

    static CustomerSupport Inquiry() { return CustomerSupport(TYPE_INQUIRY); }

    static CustomerSupport Guide() { return CustomerSupport(TYPE_GUIDE); }

    static CustomerSupport InquiryHistory() { return CustomerSupport(TYPE_INQUIRY_HISTORY); }

  private:
    explicit CustomerSupport(const char* type) : Contents("CustomerSupport", type) {}
};

class Contents::Forum : public Contents {
  public:
    static constexpr const char *TYPE_OFFICIAL = "official", *TYPE_GUILD = "guild";

    static Forum Official() { return Forum(TYPE_OFFICIAL, TextOrNull("")); }

    static Forum Guild(const std::string& guildId) { return Forum(TYPE_GUILD, guildId); }

  private:
    Forum(const char* type, engine::Json param) : Contents("Forum", type, std::move(param)) {}
};

class Contents::CommonWebView : public Contents {
  public:
    explicit CommonWebView(const std::string& url) : Contents("CommonWebView", nullptr, url) {}
};

class Contents::GameGuide : public Contents {
  public:
    // An empty menu id opens the guide's front page.
    explicit GameGuide(const std::string& menuId = "") : Contents("GameGuide", nullptr, TextOrNull(menuId)) {}
};

// The real-name authentication page.
class Contents::ChinaRNAuth : public Contents {
  public:
    using CheckAuthenticationDelegate = std::function<void(int resultCode, std::string message, std::string authData)>;

    explicit ChinaRNAuth(const std::string& authData) : Contents("ChinaRNAuth", nullptr, authData) {}

    // The delegate is called once.
    static void CheckAuthentication(CheckAuthenticationDelegate callback);
};

class Contents::Coupon : public Contents {
  public:
    Coupon() : Contents("Coupon") {}
};

class Contents::SelfCertification : public Contents {
  public:
    SelfCertification() : Contents("SelfCertification") {}
};

} // namespace CorvaneS
