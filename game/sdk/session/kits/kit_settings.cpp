#include "game/sdk/session/kits/kit_settings.h"
#include "engine/core/stage.h"
#include "engine/data/files.h"
#include "engine/text/format.h"

namespace CorvaneS {

using namespace engine;

FIELDS(CoreKitSetting, (GameCode, "gameCode"), (Zone, "zone"), (UseLog, "useLog"), (HttpTimeOutSec, "httpTimeOutSec"), (SDKType, "sdkType"),
       (Market, "market"), (MainActivity, "mainActivity"), (SdkPath, "sdkPath"), (UseFBLoginInApp, "useFBLoginInApp"),
       (CameraDescription, "cameraDescription"), (PhotoLibraryDescription, "photoLibraryDescription"),
       (AppTrackingDescription, "appTrackingDescription"));
FIELDS(EmailAuthKitSetting, clientId_android, clientId_iOS);
FIELDS(FacebookKitSetting, appId, pictureBaseAddress);
FIELDS(GoogleKitSetting, gmsAppId, clientId, clientSecret);
FIELDS(TwitterKitSetting, ConsumerKey, ConsumerSecret);
FIELDS(WebViewKitSetting, (MergeLegacyZQPlugin, "mergeLegacyZQPlugin"), SkipKitNameArray);

Json Internal::ReadSettings(std::string_view name) {
    return Json::Parse(ReadFile(Format("{0}/CorvaneS/{1}.json", Stage::Settings().content, name)).value_or(""));
}

namespace {

constexpr const char *UrlTypes = "CFBundleURLTypes", *UrlSchemes = "CFBundleURLSchemes", *QuerySchemes = "LSApplicationQueriesSchemes";

template <class T> struct Loaded : Singleton<Loaded<T>> {
    std::optional<T> setting;
};

} // namespace

template <class T> static T* LoadOnce(std::string_view resourceName) {
    std::optional<T>& setting = Loaded<T>::Instance().setting;
    if (!setting) setting = Internal::ReadSettings(resourceName).As<T>();
    return &*setting;
}

static Json RequireList(const Json& dictionary, const char* key) {
    if (dictionary[key].GetKind() != Json::Kind::List) throw KitError(Format("the property list has no list \"{0}\"", key));
    return dictionary[key];
}

static void AddNew(Json& dic, const char* key, Json value) {
    if (dic.Has(key)) throw KitError(Format("the property list already has \"{0}\"", key));
    dic.Set(key, std::move(value));
}

static int IndexOf(const Json& list, std::string_view text) {
    for (int i = 0; i < list.Size(); ++i)
        if (list[i].Text() == text) return i;
    return -1;
}

// Appends a scheme to those of the first URL type, after taking out the scheme it replaces.
static void AddUrlScheme(Json& dic, const std::string& scheme, const std::optional<std::string>& replaced = {}) {
    Json types = RequireList(dic, UrlTypes);
    Json first = types[0];
    Json before = RequireList(first, UrlSchemes);
    int dropped = replaced ? IndexOf(before, *replaced) : -1;

    Json schemes = Json::List();
    for (int i = 0; i < before.Size(); ++i)
        if (i != dropped) schemes.Add(before[i]);
    schemes.Add(scheme);
    first.Set(UrlSchemes, schemes);

    Json changed = Json::List({first});
    for (int i = 1; i < types.Size(); ++i) changed.Add(types[i]);
    dic.Set(UrlTypes, changed);
}

CoreKitSetting* CoreKitSetting::getInstance() { return LoadOnce<CoreKitSetting>("CoreKit"); }

EmailAuthKitSetting* EmailAuthKitSetting::getInstance() { return LoadOnce<EmailAuthKitSetting>("EmailAuthKit"); }

FacebookKitSetting* FacebookKitSetting::getInstance() { return LoadOnce<FacebookKitSetting>("FacebookKit"); }

GoogleKitSetting* GoogleKitSetting::getInstance() { return LoadOnce<GoogleKitSetting>("GoogleKit"); }

TwitterKitSetting* TwitterKitSetting::getInstance() { return LoadOnce<TwitterKitSetting>("TwitterKit"); }

WebViewKitSetting* WebViewKitSetting::getInstance() { return LoadOnce<WebViewKitSetting>("WebViewKit"); }

Json CoreKitSetting::GetStrings() const { return Json::Object(); }

Json CoreKitSetting::GetInfoPlists(Json dic) const {
    AddUrlScheme(dic, "zq" + GameCode);
    AddNew(dic, "NSAppTransportSecurity", Json::Object({{"NSAllowsArbitraryLoads", true}}));
    dic.Set("NSCameraUsageDescription", CameraDescription);
    dic.Set("NSPhotoLibraryUsageDescription", PhotoLibraryDescription);
    dic.Set("NSUserTrackingUsageDescription", AppTrackingDescription);
    return dic;
}

Json EmailAuthKitSetting::GetStrings() const { return Json::Object({{"emailauth_client_id", clientId_android}}); }

Json EmailAuthKitSetting::GetInfoPlists(Json dic) const {
    dic.Set("EmailAuthClientID", clientId_iOS);
    return dic;
}

Json FacebookKitSetting::GetStrings() const {
    return Json::Object({{"facebook_app_id", appId}, {"fb_login_protocol_scheme", "fb" + appId}});
}

Json FacebookKitSetting::GetInfoPlists(Json dic) const {
    std::optional<std::string> oldScheme;
    if (dic.Has("FacebookAppID")) oldScheme = "fb" + dic["FacebookAppID"].Text();
    AddUrlScheme(dic, "fb" + appId, oldScheme);

    Json queries = RequireList(dic, QuerySchemes);
    for (const char* scheme : {"fbapi", "fb-messenger-api", "fbauth2", "fbshareextension"})
        if (IndexOf(queries, scheme) < 0) queries.Add(scheme);
    dic.Set(QuerySchemes, queries);
    dic.Set("FacebookAppID", appId);
    return dic;
}

Json GoogleKitSetting::GetStrings() const {
    return Json::Object({{"gms_app_id", gmsAppId}, {"GOOGLE_CLIENT_ID", clientId}, {"GOOGLE_CLIENT_SECRET", clientSecret}});
}

Json TwitterKitSetting::GetStrings() const {
    return Json::Object({{"twitter_consumer_key", ConsumerKey}, {"twitter_consumer_secret", ConsumerSecret}});
}

Json TwitterKitSetting::GetInfoPlists(Json dic) const {
    AddNew(dic, "TwitterConsumerKey", ConsumerKey);
    AddNew(dic, "TwitterConsumerSecret", ConsumerSecret);
    return dic;
}

} // namespace CorvaneS
