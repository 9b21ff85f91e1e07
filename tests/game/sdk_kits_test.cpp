// The kit settings, the kit registry, and the channels that do work of their own.
#include "engine/data/files.h"
#include "engine/device/scripted_services.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/kits/kit_registry.h"
#include "tests/game/scripted_sdk.h"
#include "tests/temp_folder.h"

namespace CorvaneS {
namespace {

using testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::SizeIs, testing::StartsWith;

// Both the content and the data folder are the test's temporary folder, so whatever Ship writes is
// what the kits find as their resources. TempFolder has to stay the first base: bases are built in
// the order they are listed, and ScriptedSdk already needs the folder's path. The clock stands at
// 1'000'000 milliseconds, which the token test counts on.
struct SdkKits : TempFolder, ScriptedSdk {
    SdkKits() : ScriptedSdk(Internal::Platform::Android, {.content = folder, .data = folder, .now = 1'000'000}) {}

    void Ship(const std::string& name, const std::string& text) { WriteFile(folder + "/CorvaneS/" + name, text); }

    // Between them the two files hold the awkward cases: names that differ only in case, a name
    // under both platforms, "Core" in both files, a setting class that does not exist, and a lone
    // object or text where others have a list.
    void ShipTwoKitFiles() {
        Ship("Kits/a.zqplugin", R"({"Core":{"Setting":"CoreKitSetting","Android":{"View":[{"className":"Foo"},{"className":"foo"}]},
            "iOS":{"UiView":{"Foo":1,"Bar":true},"DeepLink":[{"className":"Foo"},{"className":"Bar","n":2}],"Request":"Foo"}}})");
        Ship("Kits/more/b.zqplugin", R"({"Core":{"Setting":"GoogleKitSetting"},"Web":{"Setting":"WebViewKitSetting"},
            "Odd":{"Setting":"Nothing","Android":{"View":{"className":"Baz"}}}})");
    }
};

TEST_F(SdkKits, SettingsComeFromTheirResourceOrHaveDefaults) {
    Ship("CoreKit.json", R"({"gameCode":"sarvi"})");
    Ship("FacebookKit.json", R"({"appId":"2"})");
    // CoreKit.json names no timeout, so this is the default.
    EXPECT_EQ(CoreKitSetting::getInstance()->HttpTimeOutSec, 15);
    EXPECT_EQ(GoogleKitSetting::getInstance()->GetStrings().Print(),
              R"({"gms_app_id":"","GOOGLE_CLIENT_ID":"","GOOGLE_CLIENT_SECRET":""})");

    Json list = Json::Parse(
        R"({"CFBundleURLTypes":[{"CFBundleURLSchemes":["a","fb1"]}],"FacebookAppID":"1","LSApplicationQueriesSchemes":["fbauth2"]})");
    // The calls are chained, each kit adding to the other's list. The core kit appends zqsarvi,
    // made from the game code. The Facebook kit then replaces fb1, the scheme of the old app ID
    // "1", by fb2, instead of leaving both.
    list = FacebookKitSetting::getInstance()->GetInfoPlists(CoreKitSetting::getInstance()->GetInfoPlists(list));
    EXPECT_EQ(list["CFBundleURLTypes"].Print(), R"([{"CFBundleURLSchemes":["a","zqsarvi","fb2"]}])");
    // The entry fbauth2 was there before and is not doubled.
    EXPECT_EQ(list["LSApplicationQueriesSchemes"].Print(), R"(["fbauth2","fbapi","fb-messenger-api","fbshareextension"])");
    // This list has been through the core kit once, and a second pass is refused rather than
    // merged.
    EXPECT_THROW(CoreKitSetting::getInstance()->GetInfoPlists(list), KitError) << "transport security is already there";
    EXPECT_THROW(CoreKitSetting::getInstance()->GetInfoPlists(Json::Object()), KitError);
}

TEST_F(SdkKits, TheRegistryMergesFilesAndDropsSkippedKits) {
    ShipTwoKitFiles();
    Ship("WebViewKit.json", R"({"SkipKitNameArray":["Foo"]})");
    auto& registry = QTXPlugin::Setting::Instance();
    // Kits/a.zqplugin names CoreKitSetting for "Core" and Kits/more/b.zqplugin names
    // GoogleKitSetting, so the result also depends on the order in which the files are read.
    EXPECT_EQ(registry.kits["Core"], CoreKitSetting::getInstance()) << "the first registration wins";
    EXPECT_FALSE(registry.kits.Has("Odd"));
    // Skipping compares names exactly: "Foo" goes and "foo" stays. "Baz" is added although its
    // kit, "Odd", has no known setting and is not registered itself; it also shows that a lone
    // object counts as a list of one.
    EXPECT_EQ(Json::List(registry.pluginAndroid["View"]).Print(), R"([{"className":"foo"},{"className":"Baz"}])");
    // Values are kept as text, so true becomes "True" here and 2 becomes "2" below.
    EXPECT_EQ(registry.pluginiOS["UiView"].Print(), R"({"Bar":"True"})");
    EXPECT_EQ(registry.pluginiOS["DeepLink"].Print(), R"([{"className":"Bar","n":"2"}])");
    // The file has the plain text "Foo" here. It is taken as a list of one, and skipping it leaves
    // an empty list, not a missing entry.
    EXPECT_EQ(registry.pluginiOS["Request"].Print(), "[]");

    // With this off, the names to skip are no longer taken out, which gives Foo, foo and Baz. The
    // count also shows that refreshKits starts from empty tables, since entries kept from the
    // first scan would come on top.
    WebViewKitSetting::getInstance()->MergeLegacyZQPlugin = false;
    registry.refreshKits();
    EXPECT_THAT(registry.pluginAndroid["View"], SizeIs(3));
}

TEST_F(SdkKits, AFailedScanIsRepeatedAndLeavesNoHalfFilledTables) {
    EXPECT_THROW(QTXPlugin::Setting::Instance(), KitError) << "no folder";
    ShipTwoKitFiles();
    // The file a.zqplugin already has the iOS view "Bar". The different value does not matter, as
    // the name alone makes it a repetition.
    Ship("Kits/more/c.zqplugin", R"({"Twin":{"iOS":{"UiView":{"Bar":0}}}})");
    EXPECT_THROW(QTXPlugin::Setting::Instance(), KitError) << "a view is declared twice";
    DeleteAll(folder + "/CorvaneS/Kits/more/c.zqplugin");
    // Foo, foo and Baz, each once: nothing is skipped here, and rows left by the failed scans
    // would raise the number.
    EXPECT_THAT(QTXPlugin::Setting::Instance().pluginAndroid["View"], SizeIs(3));
}

TEST_F(SdkKits, AnEmailTokenIsValidUntilItsMomentHasPassed) {
    std::string key(32, 'k');
    // The clock's 1'000'000 milliseconds are 1000 seconds, the unit of the expiry. A token that
    // ends at 1000 is therefore still valid, and one that ends at 999.9 is not. The other rows are
    // far from expiring and fail for an empty token, a key of 31 characters, and a key of 32 with
    // a character that is not accepted.
    std::pair<EmailAuthToken, bool> cases[] = {{{"t", 1000, key}, true},
                                               {{"t", 999.9, key}, false},
                                               {{"", 2000, key}, false},
                                               {{"t", 2000, key.substr(1)}, false},
                                               {{"t", 2000, key.substr(1) + "-"}, false}};
    for (const auto& [token, isValid] : cases) EXPECT_EQ(token.isSessionValid(), isValid) << token.ExpiresIn << " " << token.UserKey;
    // The expiry may come as text, and an access token that is null does not make the answer
    // malformed.
    Returns("EmailAuth", "qtx_emailauth_getToken", std::string(R"({"accessToken":null,"expiresIn":"1.5","userKey":"u"})"));
    EXPECT_EQ(EmailAuth::GetToken().ExpiresIn, 1.5);
    // This answer has no accessToken entry at all, not even null, and GetToken throws instead of
    // returning a token with gaps.
    Returns("EmailAuth", "qtx_emailauth_getToken", std::string(R"({"expiresIn":1,"userKey":"u"})"));
    EXPECT_THROW(EmailAuth::GetToken(), Internal::MalformedAnswer);
}

TEST_F(SdkKits, AProfilePictureComesOnlyFromTheCacheFolder) {
    // Two by three pixels of four bytes each make the 24 bytes.
    std::string png = ToPng({2, 3, std::vector<unsigned char>(24, 255)});
    WriteFile(folder + "/cache/good.png", png);
    WriteFile(folder + "/cache/bad.png", "not a picture");
    WriteFile(folder + "/outside.png", png);
    Vec2 size;
    // Without a texture the size is set back to zero, so a picture from the case before cannot
    // pass for this one's.
    int handler =
        GameCenterCallback::SetLoadProfileImageCallback([&](Result, Sprite texture) { size = texture ? texture.Size() : Vec2(); });
    // A readable picture has its own size, whatever the answer says. The one outside the folder is
    // just as readable, so only its path can be the reason that it gives nothing. A file that is
    // there but is no picture gives a texture of the announced size, with the width cut from
    // 999999 to 2048 and the height left at 4.
    std::pair<const char*, Vec2> cases[] = {{"good.png", {2, 3}}, {"../outside.png", {}}, {"bad.png", {2048, 4}}, {"missing.png", {}}};
    for (const auto& [name, expected] : cases) {
        Answer(Format(R"("imageFileName":"{0}","imageWidth":999999,"imageHeight":4)", name), handler);
        EXPECT_EQ(size, expected) << name;
    }
}

// Two things start separately here: the client object, through Initialize, and the social SDK
// behind it, through StartSocialSdk. The tests use the gap between them to get the failures.
struct SdkFacebook : ScriptedSdk {
    SdkFacebook() {
        Stage::Use<SocialSignIn>(std::make_unique<ScriptedSocialSignIn>());
        Facebook::CreateGameObject();
    }

    // The cast holds because the constructor has put a ScriptedSocialSignIn in this place.
    ScriptedSocialSignIn& Social() { return static_cast<ScriptedSocialSignIn&>(SocialSignIn::Instance()); }

    void StartSocialSdk() {
        Async<bool> started = SocialSignIn::Instance().Start();
        started.Begin();
        stage.Step();
        stage.Step();
    }

    // Sends the native module's request and returns the client's report.
    std::string Request(const char* method) {
        // Older calls are cleared first, so an empty result means that nothing was reported within
        // the five frames.
        calls.clear();
        NativeBridge::Send("ZQFBGameObject", method, "");
        for (int frame = 0; frame < 5; ++frame) stage.Step();
        return calls.empty() ? "" : calls.back();
    }
};

TEST_F(SdkFacebook, EveryOutcomeOfALoginIsReported) {
    // The fixture has already created the object, and a second one is refused.
    EXPECT_FALSE(Facebook::CreateGameObject());
    EXPECT_EQ(Request("SignIn"), "") << "reports before Initialize are dropped";
    Facebook::facebookObject()->Initialize();
    // The client object is ready now but the social SDK is not, so signing in fails while signing
    // out still reports code 0.
    EXPECT_EQ(Request("SignIn"),
              R"(onSignIn({"result":{"domain":"CORVANES_DOMAIN","code":65538,"message":"Facebook SDK was not initialized."}}))");
    EXPECT_THAT(Request("SignOut"), StartsWith(R"(onSignOut({"result":{"domain":"CORVANES_DOMAIN","code":0,)"));

    StartSocialSdk();
    Social().answer = {.cancelled = true};
    EXPECT_THAT(Request("SignIn"), HasSubstr(R"("code":131073,"message":"User Canceled.")"));
    // A null "data" makes the sign-in fail, whereas the empty list below is a success.
    Social().answer = {.text = R"({"data":null})"};
    EXPECT_THAT(Request("SignIn"), HasSubstr(R"("code":65538)"));
    Social().answer = {.text = R"({"data":[]})"};
    std::string report = Request("SignIn");
    EXPECT_THAT(report, EndsWith(R"("Success."},"userID":")" + Social().user + R"(","token":")" + Social().token + "\"})"));
    Social().answer = {.failure = "no refresh"};
    EXPECT_THAT(Request("AutoSignIn"), HasSubstr(R"("code":0)")) << "a token that is there counts";
}

TEST_F(SdkFacebook, ProfilesNeedAGameTokenAndIds) {
    Facebook::facebookObject()->Initialize();
    std::vector<int> codes;
    // The second parameter is auto so that the same function can take both the answer about
    // profiles and the one about friends.
    auto note = [&](Result result, auto) { codes.push_back(result.Code); };
    // Each of the three refused calls has its own code: no game token, then a token but no IDs,
    // then the request for friends.
    Facebook::RequestProfiles({}, note);
    Returns("Session", "qtx_session_getGameToken", std::string("t"));
    Facebook::RequestProfiles({}, note);
    Facebook::RequestFriends(note);
    EXPECT_THAT(codes, ElementsAre(196609, 196610, 196611));
    Facebook::RequestProfiles({"1"}, note);
    EXPECT_EQ(calls.back(), R"(requestProfiles(["1"]|1))");
}

} // namespace
} // namespace CorvaneS
