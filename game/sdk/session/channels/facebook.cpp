#include "game/sdk/session/channels/facebook.h"
#include "engine/device/social_sign_in.h"
#include "game/sdk/session/bridge/feature.h"
#include "game/sdk/session/kits/kit_settings.h"
#include "game/sdk/session/session.h"

namespace CorvaneS {

using namespace Internal;

DESCRIBE(ZQFacebookObject, Component, METHOD(AutoSignIn), METHOD(SignIn), METHOD(SignOut));

namespace {

constexpr Feature feature{.Name = "Facebook", .Version = ZQFacebookObject::VERSION, .FallbackVersion = "0.0.0.0000.0"};
constexpr const char* NotInitialized = "Facebook SDK was not initialized.";

struct FacebookHolder : Singleton<FacebookHolder> {
    Ref<ZQFacebookObject> facebookObject;
};

} // namespace

template <class Delegate, class... Value>
static void AnswerDeprecated(std::string_view operation, const Delegate& callback, Value... values) {
    feature.Trace(operation);
    if (callback) callback(Result::Failure(Result::NOT_SUPPORTED, "deprecated at 1.1.0"), values...);
}

static Json ReportOf(int code, const std::string& message) {
    return Json::Object({{"result", Json::Object({{"domain", Result::CORVANES_DOMAIN}, {"code", code}, {"message", message}})}});
}

static Json SignedInReport() {
    Json report = ReportOf(Result::SUCCESS, "Success.");
    report.Set("userID", SocialSignIn::Instance().user);
    report.Set("token", SocialSignIn::Instance().token);
    return report;
}

static bool IsLoggedIn() { return !SocialSignIn::Instance().token.empty(); }

static void LogIdsOfThisApp(const Json& data) {
    const std::string& appId = FacebookKitSetting::getInstance()->appId;
    for (int i = 0; i < data.Size(); ++i) {
        Json id = data[i]["app"]["id"];
        if (id && id.Text() == appId)
            Log::Debug(Format("RequestIDsForBusiness Result: app {0}, configured app {1}, id {2}", id.Text(), appId, data[i]["id"].Text()));
    }
}

static Facebook::TextMap ReadProfiles(const Json& profiles) {
    Facebook::TextMap texts;
    for (int i = 0; i < profiles.Size(); ++i) texts[profiles.Name(i)] = TextOf(profiles[i]);
    return texts;
}

std::string FacebookProfile::GetProfileImageURL(bool isThumbnail) const {
    if (FacebookID.empty()) return "";
    return FacebookKitSetting::getInstance()->pictureBaseAddress + FacebookID + "/picture?type=" + (isThumbnail ? "small" : "large");
}

std::string FacebookProfile::ToString() const {
    return Format("[FacebookProfile] PlayerId({0}), FacebookId({1}), Name({2})", PlayerID, FacebookID, Name);
}

bool Facebook::CreateGameObject() {
    feature.Trace("CreateGameObject");
    Ref<ZQFacebookObject>& held = FacebookHolder::Instance().facebookObject;
    if (!held) held = Stage::Find<ZQFacebookObject>();
    if (held) return false;

    Log::Debug("facebookObject is null. Create GameObject");
    held = Object::Create(ZQFacebookObject::ObjectName)->Add<ZQFacebookObject>();
    held->GetObject().KeepAlive();
    return true;
}

Ref<ZQFacebookObject> Facebook::facebookObject() { return FacebookHolder::Instance().facebookObject; }

void Facebook::RequestProfiles(const std::vector<std::string>& profiles, RequestProfilesDelegate callback) {
    if (!facebookObject()) return feature.Trace("Not Initialized");
    feature.Trace("RequestProfiles");
    facebookObject()->RequestProfiles(profiles, std::move(callback));
}

void Facebook::RequestMyProfile(RequestMyProfileDelegate callback) { AnswerDeprecated("RequestMyProfile", callback, FacebookProfile()); }

void Facebook::RequestFriends(RequestFriendsDelegate callback) {
    AnswerDeprecated("RequestFriends", callback, std::vector<FacebookProfile>());
}

void Facebook::RequestInviters(RequestInvitersDelegate callback) {
    AnswerDeprecated("RequestInviters", callback, std::vector<FacebookProfile>());
}

void Facebook::InviteFriends(std::string, std::string, InviteFriendsDelegate callback) {
    AnswerDeprecated("InviteFriends", callback, std::vector<std::string>());
}

void Facebook::DeleteInviters(const std::vector<std::string>&, DeleteInvitersDelegate callback) {
    AnswerDeprecated("DeleteInviters", callback);
}

void Facebook::PostPhoto(std::string, Sprite, PostPhotoDelegate callback) { AnswerDeprecated("PostPhoto", callback); }

void Facebook::PostStatusUpdate(std::string, std::string, std::string, std::string, std::string, std::string,
                                PostStatusUpdateDelegate callback) {
    AnswerDeprecated("PostStatusUpdate", callback);
}

void Facebook::PostStatusUpdate(std::string, std::string, std::string, std::string, std::string, const TextMap&,
                                PostStatusUpdateDelegate callback) {
    AnswerDeprecated("PostStatusUpdate", callback);
}

void Facebook::AddPermissions(const std::vector<std::string>&) {
    feature.Trace("AddPermissions");
    feature.Trace("deprecated at 1.1.0");
}

void ZQFacebookObject::Initialize() {
    Log::Debug("[ZQFacebookObject] Initialize");
    ClassLoader::GetTargetClass(feature);
    isInitialized = true;
}

void ZQFacebookObject::RequestProfiles(const std::vector<std::string>& profiles, Facebook::RequestProfilesDelegate callback) {
    Log::Debug("[ZQFacebookObject] RequestProfiles");
    auto refuse = [&](int code, const char* message) {
        if (callback) callback(Result::Failure(code, message), Facebook::TextMap());
    };
    if (Session::GetGameToken().empty()) return refuse(Result::NOT_AUTHENTICATED, "gameToken is null or empty");
    if (profiles.empty()) return refuse(Result::INVALID_PARAM, "channelIDList is null or empty");
    if (!isInitialized) return;
    feature.Ask("requestProfiles", {Utils::ListOf(profiles).Print()},
                Respond("[FacebookCallback] RequestProfilesCallback: ", callback, ReadResult, ObjectMember("profiles", ReadProfiles)));
}

Async<> ZQFacebookObject::AutoSignIn() {
    Log::Debug("[ZQFacebookObject] AutoSignIn");
    if (!SocialSignIn::Instance().IsStarted()) co_return CallbackOnAutoSignIn(ReportOf(Result::SERVICE, NotInitialized));
    SocialAnswer refresh = co_await SocialSignIn::Instance().Refresh();
    CallbackOnAutoSignIn(IsLoggedIn() ? SignedInReport() : ReportOf(Result::SERVICE, refresh.failure));
}

Async<> ZQFacebookObject::SignIn() {
    Log::Debug("[ZQFacebookObject] SignIn");
    if (!SocialSignIn::Instance().IsStarted()) co_return CallbackOnSignIn(ReportOf(Result::SERVICE, NotInitialized));
    std::vector<std::string> permissions{"public_profile", "email"};
    SocialAnswer login = co_await SocialSignIn::Instance().SignIn(permissions);
    if (IsLoggedIn()) co_await RequestIDsForBusiness();
    else if (login.cancelled) CallbackOnSignIn(ReportOf(Result::USER_CANCELED, "User Canceled."));
    else CallbackOnSignIn(ReportOf(Result::SERVICE, login.failure));
}

Async<> ZQFacebookObject::RequestIDsForBusiness() {
    SocialAnswer graph = co_await SocialSignIn::Instance().Ask("/me/ids_for_business");
    Json data = Json::Parse(graph.text)["data"];
    if (!data) co_return CallbackOnSignIn(ReportOf(Result::SERVICE, graph.failure));
    LogIdsOfThisApp(data);
    CallbackOnSignIn(SignedInReport());
}

void ZQFacebookObject::SignOut() {
    Log::Debug("[ZQFacebookObject] SignOut");
    if (SocialSignIn::Instance().IsStarted()) SocialSignIn::Instance().SignOut();
    Report("onSignOut", ReportOf(Result::SUCCESS, "Success."));
}

void ZQFacebookObject::CallbackOnAutoSignIn(const Json& param) const { Report("onAutoSignIn", param); }

void ZQFacebookObject::CallbackOnSignIn(const Json& param) const { Report("onSignIn", param); }

void ZQFacebookObject::Report(std::string_view operation, const Json& param) const {
    Log::Debug(Format("[ZQFacebookObject] {0}: {1}", operation, param["result"].Print()));
    if (isInitialized) feature.Call(operation, {param.Print()});
}

} // namespace CorvaneS
