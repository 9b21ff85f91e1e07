// The desktop half, through the real facades, bridge and panels.
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "engine/device/adverts.h"
#include "engine/device/attribution.h"
#include "engine/device/game_centre.h"
#include "engine/device/scripted_device.h"
#include "engine/device/social_sign_in.h"
#include "engine/input/input.h"
#include "engine/text/texts.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/sdk/desktop/account_store.h"
#include "game/sdk/desktop/demo_services.h"
#include "game/sdk/desktop/panel.h"
#include "game/sdk/services/app_events.h"
#include "game/sdk/services/common_log.h"
#include "game/sdk/services/push/push_notification.h"
#include "game/sdk/services/util.h"
#include "game/sdk/services/views/promotion.h"
#include "game/sdk/services/views/review.h"
#include "game/sdk/services/views/web_view.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/session.h"
#include "game/sdk/session/terms_of_service.h"
#include "tests/temp_folder.h"
#include <gmock/gmock.h>

namespace CorvaneS {
namespace {

using namespace engine;
using testing::ElementsAre, testing::SizeIs, testing::StartsWith;
using enum UIViewState;

// Drives the facades through the desktop half with real panels and files; only the device is
// scripted. Launch builds a new stage over a folder named after the installation, while the
// accounts lie in the folder above it. A relaunch therefore finds its player again, and a second
// installation can meet the account of the first. Answers come on later frames, so a test steps
// the stage before it reads result, options or states. Tap and PressBack step both before and
// after the press, first to let the panel open and then to let the answer arrive.
struct SdkDesktop : testing::Test, TempFolder {
    SdkDesktop() { Launch("first"); }

    // Starts the game anew, as the installation of this name.
    void Launch(const std::string& installation) {
        stage.reset();
        stage.emplace(StageSettings{.content = "content", .data = folder + "/" + installation, .zoneMinutes = -210});
        Stage::Use<Device>(std::make_unique<ScriptedDevice>());
        Desktop::AccountStore::Instance().Folder = folder;
        Desktop::UseDemoServices();
        Session::CreateSession();
    }

    void Steps(int frames = 8) {
        while (frames--) stage->Step();
    }

    void Tap(const char* panel, const char* button) {
        Steps();
        Object::FindRoot(panel)->Find(button)->Get<Button>()->Click();
        Steps();
    }

    void PressBack() {
        Steps();
        Input::Press(Key::Back);
        Steps();
    }

    std::string SignIn() {
        Session::SignIn(KeepResult());
        Steps();
        return Session::GetPlayerID();
    }

    void Connect(int channelCode, const char* button) {
        Session::ConnectToChannel(channelCode, [this](Result given, ChannelConnectOptions offered) {
            result = given;
            options = offered;
        });
        Tap("SdkChannel", button);
    }

    ResultDelegate KeepResult() {
        // Forgets the last answer, so that an old success cannot pass for the answer to this
        // request.
        result.reset();
        return [this](Result given) { result = given; };
    }

    auto KeepStates() {
        // Emptied when the delegate is made, not when the view opens. Views requested together
        // before a frame is stepped therefore write into one common list.
        states.clear();
        return [this](UIViewState state, auto...) { states.push_back(state); };
    }

    std::optional<Result> result;
    ChannelConnectOptions options;
    std::vector<UIViewState> states;
    // Declared last so that it ends before the values its callbacks write to. The temporary folder
    // is a base and goes later still.
    std::optional<Stage> stage;
};

constexpr const char *Link = "Box/Buttons/Link", *Cancel = "Box/Buttons/Cancel";

TEST_F(SdkDesktop, AGuestStaysTheSamePlayerUntilTheSessionIsReset) {
    Session::SignIn(KeepResult());
    EXPECT_FALSE(result) << "answers come on a later frame";
    std::string guest = SignIn();
    EXPECT_TRUE(result->IsSuccess());
    EXPECT_THAT(guest, SizeIs(32));
    std::string deviceKey = Util::GetZQDeviceKey();
    // The same installation name leads to the same folder, so the guest and the device key have to
    // come back from what was saved.
    Launch("first");
    EXPECT_EQ(SignIn(), guest);
    EXPECT_EQ(Util::GetZQDeviceKey(), deviceKey);
    Session::ResetSession();
    // The token is gone at once, without a frame in between.
    EXPECT_EQ(Session::GetGameToken(), "");
    EXPECT_NE(SignIn(), guest);
}

TEST_F(SdkDesktop, AgeAndTermsMustBeAnsweredAndAreAskedOnce) {
    UIView::Show(TermsOfService::COPPA(), KeepStates());
    // The back key must not get around the question: the tap that follows still needs the age
    // panel.
    PressBack();
    Tap("SdkAge", "Box/Buttons/Child");
    // On the guardian's page the back key leads back to the age question, which is why Child is
    // tapped a second time. The view has not reported a close by then.
    PressBack();
    Tap("SdkAge", "Box/Buttons/Child");
    EXPECT_THAT(states, ElementsAre(OPENED));
    Tap("SdkGuardian", "Box/Buttons/Allow");
    EXPECT_THAT(states, ElementsAre(OPENED, CLOSED));
    UIView::Show(TermsOfService::TERMS_OF_SERVICE(), nullptr);
    Tap("SdkTerms", "Box/Buttons/Agree");

    // The answers were saved, so after the relaunch both views open and close without a tap.
    Launch("first");
    std::optional<int> status;
    TermsOfService::TermsOfServiceDelegate::GetInstance()->Received = [&](int, TermsOfService::Info info) { status = info.coppaStatus; };
    UIView::Show(TermsOfService::COPPA(), KeepStates());
    UIView::Show(TermsOfService::TERMS_OF_SERVICE(), KeepStates());
    TermsOfService::Execute(TermsOfService::Action::GET_COPPA_STATUS, Json::Object());
    Steps();
    EXPECT_THAT(states, ElementsAre(OPENED, CLOSED, OPENED, CLOSED));
    EXPECT_EQ(status, 4);
}

TEST_F(SdkDesktop, ASecondInstallationIsOfferedTheLinkedGame) {
    std::string owner = SignIn();
    Connect(Google::CHANNEL_CODE, Cancel);
    EXPECT_EQ(result->Code, Result::USER_CANCELED);
    Connect(Google::CHANNEL_CODE, Link);
    // Keep leaves the link in place and ends the request as a failure, and only Unlink removes it.
    // The order matters, since the second round needs the link that the first one kept.
    for (auto [button, isLinked] : {std::pair("Box/Buttons/Keep", true), {"Box/Buttons/Unlink", false}}) {
        Session::DisconnectFromChannel(Google::CHANNEL_CODE, KeepResult());
        Tap("SdkUnlink", button);
        EXPECT_EQ(Session::GetChannelID(Google::CHANNEL_CODE) != "", isLinked) << button;
        EXPECT_EQ(result->IsSuccess(), !isLinked) << button;
    }
    // Linked once more, because the second installation has to find this channel account in use.
    Connect(Google::CHANNEL_CODE, Link);
    EXPECT_TRUE(result->IsSuccess());

    Launch("second");
    EXPECT_NE(SignIn(), owner);
    Connect(Google::CHANNEL_CODE, Link);
    ASSERT_EQ(result->Code, Result::CONNECT_CHANNEL_OPTION_USED_CHANNELID);
    // The last option loads the owner's game and the first keeps the present one, as the two
    // selections below show.
    ChannelConnectOption load = options->back();
    ChannelConnectOption forged = load;
    // Only an option that was really offered may be chosen. Otherwise a changed player ID would
    // open the game of somebody else.
    forged.PlayerID = "somebody else";
    Session::SelectChannelConnectOption(forged, KeepResult());
    Steps();
    EXPECT_EQ(result->Code, Result::INVALID_PARAM);
    Session::SelectChannelConnectOption(options->front(), nullptr);
    Tap("SdkMessage", "Box/CloseBtn"); // The player hears that nothing was linked.
    EXPECT_EQ(Session::GetChannelID(Google::CHANNEL_CODE), "");
    Connect(Google::CHANNEL_CODE, Link);
    Session::SelectChannelConnectOption(load, nullptr);
    // No frame runs between the choice and this relaunch, so the choice must have been saved
    // before the call returned.
    Launch("second");
    EXPECT_EQ(SignIn(), owner);
    EXPECT_NE(Session::GetChannelID(Google::CHANNEL_CODE), "");
}

TEST_F(SdkDesktop, AResetClosesThePagesOfItsPlayer) {
    SignIn();
    WebView::Contents(Contents::Notice::Intro()).Delegate(KeepStates()).Show();
    // Requested directly, because Connect would also tap a button and the question has to stay
    // open until the reset.
    Session::ConnectToChannel(Google::CHANNEL_CODE, [this](Result given, ChannelConnectOptions) { result = given; });
    Steps();
    EXPECT_TRUE(Object::FindRoot("SdkChannel"));
    Session::ResetSession();
    Steps();
    EXPECT_FALSE(Desktop::Panel::IsOpen());
    EXPECT_THAT(states, ElementsAre(OPENED, CLOSED));
    // The pending request must still be answered, as a failure, or its caller would wait for ever.
    EXPECT_FALSE(result->IsSuccess());
    SignIn();
    EXPECT_EQ(Session::GetChannelID(Google::CHANNEL_CODE), "") << "the new guest has linked nothing";
}

TEST_F(SdkDesktop, TheFacebookLoginRunsInTheClientAndAlwaysEnds) {
    SignIn();
    Facebook::CreateGameObject();
    Connect(Facebook::CHANNEL_CODE, Link);
    // Steps through 16 seconds of frames, long enough for the waiting login to give up.
    Steps(16 * Time::FramesPerSecond);
    EXPECT_EQ(result->Code, Result::TIMEOUT) << "the object was never initialised";

    // From here the login object is initialised and the sign-in started, and the same request
    // succeeds.
    Facebook::facebookObject()->Initialize();
    Async<bool> started = SocialSignIn::Instance().Start();
    started.Begin();
    Connect(Facebook::CHANNEL_CODE, Link);
    EXPECT_TRUE(result->IsSuccess());
}

TEST_F(SdkDesktop, EveryPageOpensAndCloses) {
    std::pair<Contents, const char*> pages[] = {
        {Contents::Notice::Intro(), "SdkNotice"},  {Contents::CustomerSupport::Home(), "SdkSupport"},
        {Contents::GameGuide("3678"), "SdkGuide"}, {Contents::Coupon(), "SdkCoupon"},
        {Contents::Forum::Official(), "SdkForum"}, {Contents::ChannelConnect::Link(), "SdkLinkInfo"}};
    for (const auto& [contents, panel] : pages) {
        WebView::Contents(contents).Delegate(KeepStates()).Show();
        // Tap looks the panel up by its name, so each row also checks that the contents lead to
        // their own page.
        Tap(panel, "Box/CloseBtn");
        EXPECT_THAT(states, ElementsAre(OPENED, CLOSED)) << panel;
    }
    UIView::Show(Review::REVIEW(), KeepStates());
    Tap("SdkReview", "Box/Buttons/Rate");
    EXPECT_THAT(states, ElementsAre(OPENED, REWARDED, CLOSED));
    UIView::Show(Review::REVIEW(), KeepStates());
    Steps();
    EXPECT_THAT(states, ElementsAre(OPENED, CLOSED)) << "it has been answered";

    UIView::Show(Promotion::MAIN(), nullptr);
    UIView::Show(18, nullptr);
    PressBack();
    EXPECT_TRUE(Object::FindRoot("SdkPromotion")) << "the back key closes the top panel only";
    PressBack();
    EXPECT_FALSE(Desktop::Panel::IsOpen());
}

TEST_F(SdkDesktop, AGreetingShowsOnceAndAgainWithANewHeadline) {
    // Tells whether a panel was shown. The view reports OPENED and CLOSED in either case, so a
    // caller that waits for the close is never left hanging.
    auto greets = [this] {
        UIView::Show(Promotion::MAIN(), KeepStates());
        Steps();
        bool isShown = Desktop::Panel::IsOpen();
        PressBack();
        EXPECT_THAT(states, ElementsAre(OPENED, CLOSED)) << "whoever waits for the view goes on";
        return isShown;
    };
    EXPECT_TRUE(greets());
    Launch("first");
    EXPECT_FALSE(greets());
    // Pretends that the player last saw another headline, which makes the present one new.
    Preferences::Set("corvane_greeting_Promotion", "Last month's headline");
    EXPECT_TRUE(greets());
    Preferences::Set("corvane_greeting_Promotion", "The headline in French");
    // The remembered headline differs again, but it is now noted as French. A difference that
    // comes with another language does not count as a new greeting.
    Preferences::Set("corvane_greeting_Promotion_language", "fr-FR");
    EXPECT_FALSE(greets()) << "a translation is no news";
    WebView::Contents(Contents::Notice::Intro()).Show();
    Steps();
    EXPECT_TRUE(Object::FindRoot("SdkNotice")) << "each greeting counts by itself";
}

TEST_F(SdkDesktop, OnlyWebAddressesGoToTheBrowser) {
    for (const char* url : {"file:///etc/passwd", "sms:1", "market://a", "--help", ""}) {
        WebView::Contents(url).Delegate(KeepStates()).Show();
        Steps();
        EXPECT_THAT(states, ElementsAre(FAILED)) << url;
    }
    WebView::Contents("https://a/b").Delegate(KeepStates()).Show();
    Steps();
    EXPECT_THAT(states, ElementsAre(OPENED, CLOSED));
    // The device list holds the one web address alone, so the refused ones above failed before
    // anything was handed to the device.
    EXPECT_THAT(static_cast<ScriptedDevice&>(Device::Instance()).calls, ElementsAre("open https://a/b"));
}

TEST_F(SdkDesktop, PushSwitchesAreKept) {
    // Game is not named here and reads back as On, so an unset switch is not stored as Off. The
    // relaunch follows without a frame, so the switches must be saved within the call.
    PushNotification::SetAllowPushNotification({.Notice = AllowType::Off, .NightNotice = AllowType::On}, nullptr);
    Launch("first");
    std::string types;
    PushNotification::GetAllowPushNotification([&](Result, auto allowed) { types = allowed->ToString(); });
    Steps();
    EXPECT_EQ(types, "[AllowTypes] notice(Off), game(On), nightNotice(On)");
}

TEST_F(SdkDesktop, LogsZoneAndLinksComeFromThisMachine) {
    CommonLog::SendGameLog(3, 1, "7", Json::Object({{"Level", 2}, {"GameToken", "hush"}}));
    // Read without stepping a frame, so the line has to be in the file when the call returns. The
    // token is masked there too.
    EXPECT_THAT(*ReadFile(folder + "/first/logs/game.jsonl"),
                StartsWith(R"({"logId":3,"detailId":1,"pcSeq":"7","data":{"Level":2,"GameToken":"***"})"));
    // Launch sets the zone to -210 minutes, which is three and a half hours behind. The sign must
    // apply to the whole, not to the hours alone.
    EXPECT_EQ(Util::GetTimeZone(), "-03:30");

    std::string paths;
    // This link arrives before anyone listens. It has to be kept and handed to the delegate once
    // that is set, ahead of the later one.
    Device::Instance().OpenedBy("zq://a/start");
    AppEvents::SetDeepLinkDelegate([&](std::optional<Address> uri) { paths += uri->path; });
    Device::Instance().OpenedBy("zq://a/later");
    Steps();
    EXPECT_EQ(paths, "/start/later");
}

TEST_F(SdkDesktop, AnAdvertRewardsOnlyWhoWatchesToItsEnd) {
    std::vector<AdvertNews::Kind> news;
    Adverts& adverts = Adverts::Instance();
    adverts.news.Bind(&adverts, [&news](const AdvertNews& next) { news.push_back(next.event); });
    using enum AdvertNews::Kind;
    adverts.Load("unit");
    adverts.Show("unit", "");
    // Closed early, the advert has been counted but brings no reward.
    Tap("SdkAdvert", "Box/CloseBtn");
    // Showing used up the loaded advert, so a second show without a new Load fails to play.
    adverts.Show("unit", "");
    Steps();
    EXPECT_THAT(news, ElementsAre(Loaded, AdvertNews::Shown, Counted, Closed, PlayFailed));

    news.clear();
    adverts.Load("unit");
    adverts.Show("unit", "");
    // After seven seconds the advert has run to its end and offers Collect, which gives the reward
    // before the close is reported.
    Steps(7 * Time::FramesPerSecond);
    Tap("SdkAdvert", "Box/Footer/Collect");
    EXPECT_THAT(news, ElementsAre(Loaded, AdvertNews::Shown, Counted, Rewarded, Closed));
}

TEST_F(SdkDesktop, TheGameCentreKeepsTheBestScoreOfASignedInPlayer) {
    // Every text becomes the bare placeholder, so the message shows the score alone and the test
    // does not depend on any wording.
    struct FigureAlone : Texts {
        std::string Find(std::string_view) override { return "{0}"; }
    };

    Stage::Use<Texts>(std::make_unique<FigureAlone>());
    GameCentre& centre = GameCentre::Instance();
    // Refused before the sign-in. As 99 would beat the later scores, the final 7 also proves that
    // it was not stored.
    EXPECT_FALSE(centre.Post("level", 99));
    Async<bool> signedIn = centre.SignIn();
    signedIn.Begin();
    Steps();
    // The lower score comes second, so keeping the latest one would show 3.
    for (int score : {7, 3}) centre.Post("level", score);
    centre.ShowLeaderboard("level");
    Steps();
    EXPECT_EQ(Object::FindRoot("SdkMessage")->Find("Box/Body/Text")->Get<Text>()->GetText(), "7");
}

TEST_F(SdkDesktop, MarketingEventsGoToAFile) {
    Attribution::Instance().Send("rated", {"a"});
    // The file is read at once, so the event must be written before Send returns. An absent file
    // becomes an empty text and fails the comparison.
    EXPECT_THAT(ReadFile(folder + "/first/logs/marketing.jsonl").value_or(""), StartsWith(R"({"event":"rated","arguments":["a"],)"));
}

} // namespace
} // namespace CorvaneS
