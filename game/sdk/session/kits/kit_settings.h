// The settings of the kits that make up the native half. Each is read from the built-in resource "CorvaneS/<name>.json",
// and has its defaults where that is missing. Client secrets stay empty in the repository.
#pragma once
#include "engine/core/describe.h"
#include "engine/data/json.h"

namespace CorvaneS {

namespace Internal {

// Returns the built-in resource "CorvaneS/<name>.json", or no value if there is none.
engine::Json ReadSettings(std::string_view name);

class Plugin {
  public:
    virtual ~Plugin() = default;

    // Returns the kit's string resources for the Android build, or no value if it has none.
    virtual engine::Json GetStrings() const { return {}; }

    // Returns the iOS property list with the kit's entries added. Throws KitError if the list does not have the expected form.
    virtual engine::Json GetInfoPlists(engine::Json dic) const { return dic; }
};

} // namespace Internal

struct KitError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct CoreKitSetting : Internal::Plugin {
    RECORD(CoreKitSetting)
    static CoreKitSetting* getInstance();
    engine::Json GetStrings() const override;
    engine::Json GetInfoPlists(engine::Json dic) const override;

    std::string GameCode, Zone;
    bool UseLog = false;
    int HttpTimeOutSec = 15;
    std::string SDKType, Market;
    std::string MainActivity = "corvane.PlayerActivity";
    std::string SdkPath;
    bool UseFBLoginInApp = false;
    std::string CameraDescription, PhotoLibraryDescription, AppTrackingDescription;
};

struct EmailAuthKitSetting : Internal::Plugin {
    RECORD(EmailAuthKitSetting)
    static EmailAuthKitSetting* getInstance();
    engine::Json GetStrings() const override;
    engine::Json GetInfoPlists(engine::Json dic) const override;

    std::string clientId_android, clientId_iOS;
};

struct FacebookKitSetting : Internal::Plugin {
    RECORD(FacebookKitSetting)
    static FacebookKitSetting* getInstance();
    engine::Json GetStrings() const override;
    engine::Json GetInfoPlists(engine::Json dic) const override;

    std::string appId;
    // The address that all profile pictures begin with. It ends in a slash.
    std::string pictureBaseAddress;
};

struct GoogleKitSetting : Internal::Plugin {
    RECORD(GoogleKitSetting)
    static GoogleKitSetting* getInstance();
    engine::Json GetStrings() const override;

    std::string gmsAppId, clientId, clientSecret;
};

struct TwitterKitSetting : Internal::Plugin {
    RECORD(TwitterKitSetting)
    static TwitterKitSetting* getInstance();
    engine::Json GetStrings() const override;
    engine::Json GetInfoPlists(engine::Json dic) const override;

    std::string ConsumerKey, ConsumerSecret;
};

struct WebViewKitSetting : Internal::Plugin {
    RECORD(WebViewKitSetting)
    static WebViewKitSetting* getInstance();

    // When set, the kit registry leaves out the older kits named below, which the web view replaces.
    bool MergeLegacyZQPlugin = true;
    std::vector<std::string> SkipKitNameArray = {"corvane.CommonWebView",
                                                 "corvane.CommonWebViewManager",
                                                 "corvane.ChinaRNAuthManager",
                                                 "corvane.ChannelConnect",
                                                 "corvane.ChannelConnectManager",
                                                 "corvane.Coupon",
                                                 "corvane.CustomerSupport",
                                                 "corvane.CustomerSupportManager",
                                                 "corvane.Forum",
                                                 "corvane.ForumManager",
                                                 "corvane.GameGuide",
                                                 "corvane.GameGuideManager",
                                                 "corvane.Notice",
                                                 "corvane.NoticeManager",
                                                 "corvane.SelfCertification",
                                                 "corvane.SelfCertificationManager"};
};

} // namespace CorvaneS
