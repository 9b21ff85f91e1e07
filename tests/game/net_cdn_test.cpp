// Which servers a client plays on, and whether it may come in.
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"
#include "engine/net/scripted_http.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/common/base_path.h"
#include "game/common/errors/common_client_exception.h"
#include "game/data/shared_parameter.h"
#include "game/launcher/launcher_exceptions.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/cdn/cdn_exceptions.h"
#include "game/net/packet/packet_define.h"
#include "game/publisher/corvane_sdk.h"
#include "game/ui/popup/popup_manager.h"
#include <gtest/gtest.h>

namespace game {
namespace {

// Runs the download as a game object would and keeps how it ended as text, since a coroutine can't
// hand its exception to the test directly. An empty outcome means "not finished", so a case that
// should succeed has to name a zone that isn't empty.
struct Launcher : Host {
    std::string outcome; // "": the file is still under way

    // A bad config gives its bare code, such as "1000105". A failed transfer gives the code, a
    // dash and the extra code, such as "1000101-404". An exception of another kind is not turned
    // into an outcome.
    Async<> Load() {
        try {
            co_await CDNConfigManager::CDNConfigDataSave();
            outcome = CDNConfigManager::Instance().curServerData->corvaneZone;
        } catch (const CDNConfigException& wrong) {
            outcome = std::to_string(int(wrong.Code));
        } catch (const CommonClientException& none) {
            outcome = std::to_string(int(none.Code)) + "-" + none.ExtraCode;
        }
    }
};

class CdnConfig : public testing::Test {
  protected:
    // Returns the zone of the chosen entry, or the code of what is wrong.
    std::string Load(HttpResponse file) {
        // The file is captured by value, so the same response answers every request, however many
        // are made.
        auto http = std::make_unique<ScriptedHttp>([file](const HttpRequest&) { return file; });
        // Taken before the pointer is moved away: the stage owns the object from the next line on,
        // and the requests are read through this reference afterwards.
        ScriptedHttp& script = *http;
        Stage::Use<Http>(std::move(http));
        Launcher launcher;
        launcher.RunWhileAlive(launcher.Load());
        // The download moves on only as frames pass. The limit of 300 keeps a load that never ends
        // from hanging the test; it then returns "".
        for (int frame = 0; frame < 300 && launcher.outcome.empty(); ++frame) stage.Step();
        // Needs at least one request to have been sent. Each load overwrites the address of the
        // one before.
        address = script.requests[0].url;
        return launcher.outcome;
    }

    std::string Load(const std::string& text) { return Load(HttpResponse{.status = 200, .text = text}); }

    // A class of failure as its code, or "update" and the like; "": the player goes on.
    std::string Check(const std::string& entry) {
        // Puts the entry where the check looks for it, without any download or choice by version.
        // It stays there after the return, and later calls in a test can build on it.
        CDNConfigManager::Instance().curServerData = Json::Parse(entry).As<ServerListData>();
        try {
            CDNConfigManager::CheckCDNConfig();
        } catch (const CDNConfigException& wrong) {
            return std::to_string(int(wrong.Code));
        } catch (const ForceUpdateException&) {
            return "forced";
        } catch (const RecommendedUpdateException&) {
            return "recommended";
        } catch (const BelowMaintenanceException&) {
            return "closed";
        }
        return "";
    }

    // The clock stands at 22:13:20 UTC on 14 November 2023, in milliseconds. The addresses and the
    // times left that are expected below follow from it, so changing it means working them out
    // again.
    Stage stage{{.content = "content", .server = "http://here", .now = 1'700'000'000'000}};
    // Members are set up in the order of their declaration, so the stage already stands when the
    // version is asked for.
    const std::string version = SarviVersionDEF::GetAppVersion();
    std::string address;
};

TEST_F(CdnConfig, ChoosesTheEntryOfTheVersion) {
    // Only the types go through Format, which puts the running version in for {0}; the entries are
    // inserted as they are.
    auto file = [&](const char* types, const char* entries) {
        return R"({"market_url": "store", "server_type": [)" + Format(types, version) + R"(], "server_list": [)" + entries + "]}";
    };

    // The first case also shows that the key may be "type" or "TYPE". When the name "new" has no
    // entry, "old" at index 1 leads to the entry at index 1, which is "b"; with a single entry
    // there is nothing at that index, hence 1000106. A version of two parts, such as "1.0", is
    // refused with 1000100.
    struct {
        const char *Types, *Entries, *Outcome;
    } cases[] = {
        {R"({"version": "{0}", "name": "live"})", R"({"type": "test", "corvaneZone": "a"}, {"TYPE": "live", "corvaneZone": "b"})", "b"},
        {R"({"version": "1.0.0", "name": "live"})", R"({"type": "live", "corvaneZone": "a"})", "1000105"},
        // No entry of that name: one of an older version than the list begins with, by its place.
        {R"({"version": "{0}", "name": "new"}, {"version": "1.0.0", "name": "old"})",
         R"({"type": "a", "corvaneZone": "a"}, {"type": "b", "corvaneZone": "b"})", "b"},
        {R"({"version": "{0}", "name": "new"}, {"version": "1.0.0", "name": "old"})", R"({"type": "a", "corvaneZone": "a"})", "1000106"},
        {R"({"version": "{0}", "name": "new"}, {"version": "1.0", "name": "short"})", R"({"type": "a"}, {"type": "b"})", "1000100"},
    };

    for (const auto& one : cases) EXPECT_EQ(Load(file(one.Types, one.Entries)), one.Outcome) << one.Types;
    EXPECT_EQ(CDNConfigManager::Instance().market_url, "store");
    // Only the beginning is compared, so the last digits of the time stamp are free.
    EXPECT_TRUE(address.starts_with("http://here/sarvi/config/aos/release/config_v2.conf?ts=1700000")) << address;

    // The text "null" parses but holds no config, which is told apart from the broken text in the
    // next line.
    EXPECT_EQ(Load("null"), "1000104");
    EXPECT_EQ(Load("{\"market_url\": "), "1000103");
    EXPECT_EQ(Load({.status = 404, .text = "gone"}), "1000101-404");
    // There is no status to report after a timeout, so nothing follows the dash.
    EXPECT_EQ(Load({.state = HttpState::TimedOut}), "1000102-");
}

TEST(CdnRows, AreChosenByPlace) {
    auto countries = Json::Parse(R"({"data": [{"countryCode": " kr", "cdnAddress": "korea", "timeout": 5}, {"countryCode": "JP"},
        {"countryCode": "default", "cdnAddress": "world"}]})")
                         .As<CountySetting>();
    // Case and outer spaces don't matter: " kr" in the data is found by "KR" and by "kr ". JP has
    // a row but no address in it, so it gets the default like an unknown country. The first pair
    // is spelled out because the type of the whole list is taken from it.
    for (auto [country, address] : {std::pair("KR", "korea"), {"kr ", "korea"}, {"JP", "world"}, {"US", "world"}, {"", "world"}})
        EXPECT_EQ(countries.Of(country).cdnAddress, address) << country;
    // Takes away the default row, which stands last. It is required even for KR, which has a
    // complete row of its own.
    countries.data.pop_back();
    EXPECT_THROW(countries.Of("KR"), CDNConfigException);

    auto regions = Json::Parse(R"({"data": [{"region": "default", "gameServerAddress": "game", "loginServerAddress": "login"},
        {"region": "EU", "gameServerAddress": "eu", "loginServerAddress": "eu"}, {"region": "US", "gameServerAddress": "us"}]})")
                       .As<RegionSetting>();
    // The row of US lacks a login address and is passed over as a whole: the result is "game" from
    // the default, not "us" with one address filled in.
    for (auto [region, address] : {std::pair("eu", "eu"), {"US", "game"}, {"", "game"}})
        EXPECT_EQ(regions.Of(region).gameServerAddress, address) << region;
}

// Left open after the timeout on purpose. The user adds the number and "}]}", which closes the
// row, the list and the setting.
constexpr const char* Countries = R"("countrySetting": {"data": [{"countryCode": "default", "cdnAddress": "http://cdn/", "timeout": )";

TEST_F(CdnConfig, SetsTheRunUp) {
    std::string countries = std::string(Countries) + "7}]}";
    // The delay of 0.5 is not taken as it stands: 1.2 is expected below.
    EXPECT_EQ(Check("{" + countries + R"(, "drmDelay": 0.5, "applied_language": "KR,EN,JP", "coupon": false})"), "");
    EXPECT_EQ(BasePath::Instance().baseURL, "http://cdn/");
    EXPECT_EQ(PacketDefine::Instance().HTTP_TIMEOUT, 7);
    EXPECT_EQ(CDNConfigManager::Instance().drmDelay, 1.2f);
    EXPECT_FALSE(CDNConfigManager::Instance().isUseCoupon);
    EXPECT_EQ(CDNConfigManager::GetLanguage(2), "JP");
    // Languages count from 0, so 3 is just past the end of "KR,EN,JP" and gives EN.
    EXPECT_EQ(CDNConfigManager::GetLanguage(3), "EN");
    EXPECT_EQ(CDNConfigManager::GetLanguageIndex("JP"), 2);
    // An unknown language gives 0, the same as KR, the first of this list, so the index alone
    // doesn't tell the two apart.
    EXPECT_EQ(CDNConfigManager::GetLanguageIndex("TR"), 0);

    EXPECT_EQ(Check("{" + std::string(Countries) + "0}]}}"), "");
    // A timeout of 0 is replaced by 60 seconds' worth of the same setting.
    EXPECT_EQ(PacketDefine::Instance().HTTP_TIMEOUT, 60);
    EXPECT_EQ(Check("{}"), "1000110");
    // A setting without rows has a code of its own, apart from a setting that is absent.
    EXPECT_EQ(Check(R"({"countrySetting": {}})"), "1000111");

    // The entry left by the last check has no region setting, which is what makes this throw.
    EXPECT_THROW(CDNConfigManager::CheckCDNConfig_Region(), CDNConfigException);
    CDNConfigManager::Instance().curServerData = Json::Parse(R"({"regionSetting": {"data": [{"region": "default",
        "gameServerAddress": "http://game", "loginServerAddress": "http://login"}]}})")
                                                     .As<ServerListData>();
    CDNConfigManager::CheckCDNConfig_Region();
    // The paths are added to the addresses: "/pt" for the game and "/at" for the login.
    EXPECT_EQ(PacketDefine::Instance().HOST_NAME_GAME, "http://game/pt");
    EXPECT_EQ(PacketDefine::Instance().HOST_NAME_LOGIN, "http://login/at");
}

TEST_F(CdnConfig, TakesTheServersOfThePlayersCountryAndRegion) {
    std::string file = Replaced(*ReadFile("tests/tours/answers/servers/config.json"), "{server}", "http://here");

    struct {
        std::string Place, Cdn, Game;
        int Timeout;
    } cases[] = {{"US", "http://here/cdn/world/", "http://here/pt", 30}, {"KR", "http://here/cdn/seoul/", "http://here/seoul/pt", 10}};

    // The session has to exist before the country and region can be asked of it.
    ASSERT_TRUE(CCorvaneSDK::CreateSession());
    for (const auto& one : cases) {
        // Both getters give the same place, though they decide different things: the country picks
        // the content address and the timeout, the region the game server. The place is copied
        // into the lambda because the bridge keeps it beyond this statement.
        for (const char* getter : {"qtx_session_getRegion", "qtx_session_getCountryCode"})
            NativeBridge::Instance().Provide("Session", getter, [place = one.Place](const NativeCall&) { return place; });
        // Both checks below read the entry chosen by this load, so there is no point in going on
        // without it.
        ASSERT_EQ(Load(file), "real");
        CDNConfigManager::CheckCDNConfig();
        CDNConfigManager::CheckCDNConfig_Region();
        EXPECT_EQ(BasePath::Instance().baseURL, one.Cdn);
        EXPECT_EQ(PacketDefine::Instance().HOST_NAME_GAME, one.Game);
        EXPECT_EQ(PacketDefine::Instance().HTTP_TIMEOUT, one.Timeout);
    }
}

TEST_F(CdnConfig, TellsWhoHasToStayOut) {
    std::string countries = std::string(Countries) + "7}]}, ";

    // mustUpdate forces when it equals the running version and only recommends when it is older;
    // without its switch even 99.0.0 is ignored. preDownload lets a player past "maintenance" but
    // not past belowMaintenanceVersion, which also shuts out the very version it names. An empty
    // one shuts out nobody.
    struct {
        const char *Entry, *Outcome;
    } cases[] = {
        {R"("mustUpdateBoolean": true, "mustUpdate": "{0}")", "forced"},
        {R"("mustUpdateBoolean": true, "mustUpdate": "1.0.0")", "recommended"},
        {R"("mustUpdateBoolean": false, "mustUpdate": "99.0.0")", ""},
        {R"("mustUpdateBoolean": true, "mustUpdate": "1.0")", "1000100"},
        {R"("maintenance": true)", "closed"},
        {R"("maintenance": true, "preDownload": true)", ""},
        {R"("belowMaintenanceVersion": "{0}", "preDownload": true)", "closed"},
        {R"("belowMaintenanceVersion": "1.0.0")", ""},
        {R"("belowMaintenanceVersion": "")", ""},
    };

    for (const auto& one : cases) EXPECT_EQ(Check("{" + countries + Format(one.Entry, version) + "}"), one.Outcome) << one.Entry;
}

TEST_F(CdnConfig, TheNoticeTellsTheTimeLeft) {
    // The canvas is set up and given a frame before the first notice appears.
    Template::Load("static_canvas")->Copy({}, "static_canvas");
    stage.Step();

    // End times are read nine hours ahead of UTC, where the stage's clock shows 07:13:20 on the
    // 15th. Until 12:43 that leaves 5:29:40, and until 09:13 the next day 25:59:40, so hours go
    // beyond 24. Two parts around "||" are title and body, while three leave the title empty and
    // show the first. Both "@" and a written-out \n break the line. Without an EN message a
    // built-in text is shown.
    struct {
        const char *End, *Texts, *Title, *Body;
        bool CountsDown = false;
    } cases[] = {
        {"2023/11/15 12:43", R"({"language_key": "EN", "message": "Closed||Back in@{0}"})", "Closed", "Back in\n05 :29 :", true},
        {"2023/11/16 09:13", R"({"language_key": "KR", "message": "x"}, {"language_key": "EN", "message": "All of it\\n{0}"})", "",
         "All of it\n25 :59 :", true},
        {"2023/11/15 07:08", R"({"language_key": "EN", "message": "a||b||{0}"})", "", "a"},
        // The end has passed.
        {"2023/11/15 07:08", R"({"language_key": "EN", "message": "{0}"})", "", "00 :00 :00"},
        {"2023/11/15 -2147483648:00", R"({"language_key": "EN", "message": "{0}"})", "", "00 :00 :00"},
        {"", R"({"language_key": "KR", "message": "x"})", "", "Alert_Mainternance_Exit"},
    };

    auto text = [](Ref<Popup> popup, const char* part) { return popup->Find<Text>(part)->GetText(); };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.Texts);
        // The message is joined in without Format, so its {0} reaches the notice and is filled
        // there.
        EXPECT_EQ(Check("{" + std::string(Countries) + R"(7}]}, "maintenance": true, "maintenance_complete_time": ")" + one.End +
                        R"(", "maintenanceMessage": {"language": [)" + one.Texts + "]}}"),
                  "closed");
        // Exactly one notice must be open, which also proves that the one of the case before is
        // gone.
        ASSERT_EQ(CPopupManager::GetPopupStack().size(), 1u);
        Ref<Popup> popup = CPopupManager::GetCurrentPopup();
        EXPECT_EQ(text(popup, "Box/Title/Text"), one.Title);
        std::string body = text(popup, "Box/String2/Text");
        // Only hours and minutes are given for the running countdowns, because the seconds depend
        // on the frames that have passed.
        EXPECT_TRUE(body.starts_with(one.Body)) << body;
        for (int frame = 0; frame < 35; ++frame) stage.Step();
        // After these frames a running countdown must show another text, while a plain message or
        // an end that has passed must stay the same.
        EXPECT_EQ(body != text(popup, "Box/String2/Text"), one.CountsDown);
        popup->Close(FirstButton);
        // Closing takes some frames; without them the next case could still find this notice on
        // the stack.
        for (int frame = 0; frame < 5; ++frame) stage.Step();
        EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
    }
}

TEST(BuiltInConfig, ACopyIsBuiltIn) {
    // Reads from the content folder that the build makes, so the test needs that folder to have
    // been built.
    Stage stage({.content = "build/content/builtin"});
    EXPECT_EQ(Json::Parse(CDNConfigManager::GetConfigFromResources())["server_list"][0]["type"].Text(), "local");
}

} // namespace
} // namespace game
