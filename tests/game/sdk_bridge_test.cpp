// The facades of the SDK against a scripted native half: what they send, and how they read its answers.
#include "game/sdk/services/app_events.h"
#include "game/sdk/services/common_log.h"
#include "game/sdk/services/push/local_notification.h"
#include "game/sdk/services/push/push.h"
#include "game/sdk/services/tcp/tcp_session.h"
#include "game/sdk/services/util.h"
#include "game/sdk/services/views/common_web_view.h"
#include "game/sdk/services/views/promotion.h"
#include "game/sdk/services/views/ui_view_rotation.h"
#include "game/sdk/services/views/web_view.h"
#include "game/sdk/session/auth.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/configuration.h"
#include "game/sdk/session/log.h"
#include "game/sdk/session/profile.h"
#include "game/sdk/session/reply.h"
#include "game/sdk/session/session.h"
#include "game/sdk/session/terms_of_service.h"
#include "tests/game/scripted_sdk.h"

namespace CorvaneS {
namespace {

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not, testing::SizeIs;
using SdkBridge = ScriptedSdk;
using enum AllowType;

// Checks what the facades send over the bridge and what they make of the JSON that comes back. The
// usual path is a facade call that gets recorded, an Answer under its handler number, and a
// comparison of what the callback was given. Handler numbers count up from 1 in the order of
// registration, so a test that answers an older request has to name its number. The table here
// needs no answers: it runs one facade call per row and compares the newest recorded text. The
// fixture near the end repeats some requests on a platform without a native half, where the
// facades answer by themselves.
TEST_F(SdkBridge, OperationsSendTheirArgumentsInOrder) {
    ChannelConnectOption option(ChannelConnectOptionType::LoadChannelConnection, "p", 5, "c", "KR");
    std::pair<std::function<void()>, const char*> cases[] = {
        {[] { Session::CreateSession(); }, "qtx_session_createSession(ZQGameObject)"},
        {[] { Session::CreateSession(nullptr); }, "qtx_session_createSession(ZQGameObject|0)"},
        {[&] { Session::SelectChannelConnectOption(option, nullptr); }, "qtx_session_selectChannelConnectOption(2|5|p|c|KR|0)"},
        {[] { Session::CopyPlayerIDWithOTP("x", nullptr); }, "qtx_session_copyPlayerIdWithOTP(x|0)"},
        {[] { Auth::LinkWithCredential({5, "key", "user"}, nullptr); }, "qtx_auth_linkWithCredential(5|key|user|null|0)"},
        {[] { Cipher{CipherType::AES_128_CBC, "key"}.Encrypt("a"); }, "qtx_cipher_encrypt(a|1)"},
        {[] { Profile::SetTag("t", nullptr); }, "qtx_profile_setPlayerIDTag(t|0)"},
        {[] { Profile::SetTag("t", "c", nullptr); }, "qtx_profile_setCharacterIDTag(t|c|0)"},
        {[] { TermsOfService::Execute(2, Json::Object()); }, "qtx_terms_of_service_execute(2|{})"},
        {[] { TermsOfService::Execute(2, {}); }, "qtx_terms_of_service_execute(2|<none>)"},
        {[] { Configuration::SetLanguage(Language::English); }, "qtx_configuration_setLanguage(3)"},
        {[] { Configuration::SetSDKType(SDKType::QChina); }, "qtx_configuration_setSDKType(QChina)"},
        {[] { EmailAuth::Execute(EmailAuthRequest()); }, "qtx_emailauth_execute(0|{}|0)"},
        {[] { EmailAuth::Execute(EmailAuthRequest{.Param = {}}); }, "qtx_emailauth_execute(0|null|0)"},
        {[] { Twitter::GetValues({}); }, "qtx_twitter_getValues([])"},
        {[] { Log::SendGameLog(1, 2, "u", Json::Object()); }, "qtx_log_sendGameLog(1|2|u|{})"},
        {[] { CommonLog::SendGameLog(1, 2, "", {}); }, "qtx_commonLog_sendGameLog(1|2||<none>)"},
        {[] { PushNotification::SetAllowPushNotification({Off, None, On}, nullptr); },
         R"(qtx_pushnotification_setAllowPushNotification({"Notice":2,"Game":0,"NightNotice":1,)"
         R"("toDictionary":{"Notice":2,"Game":0,"NightNotice":1}}|0))"},
        {[] { Push::SetWorldsAllowPushNotification({{{"w", On, Off, None}}}, nullptr); },
         R"(qtx_push_setWorldsAllowPushNotification([{"WorldID":"w","Notice":1,"Game":2,"NightNotice":0}]|0))"},
        {[] { Push::SetLocalNotification(9, "m", 4, "s", {}); }, "qtx_push_setLocalNotification(9|m|4|s|<none>)"},
        {[] { LocalNotification::SetLocalNotification(9, 4, NotificationPayload{NotificationPayloadType::Expanded, "t"}); },
         R"(qtx_localpushnotification_setLocalNotification(9|4|{"Type":10,"Title":"t","Message":null,"Extras":null,"FileUrl":null,)"
         R"("ExecuteUrl":null,"LargeIconUrl":null,"BigTitle":null,"BigContent":null,"toDictionary":{"Type":10,"Title":"t"}}))"},
        {[] { TCPSession::Execute(6, std::nullopt); }, "qtx_tcpsession_execute(6|<none>)"},
        {[] { TCPSession::Execute(6, {{.characterID = "c", .propertyList = {{TCPSessionIntProperty("k", 7)}}}}); },
         R"(qtx_tcpsession_execute(6|{"characterID":"c","propertyList":[{"Key":"k","StringValue":"","IntValue":7,"LongValue":0,)"
         R"("BooleanValue":false,"PropertyType":1,"ValueType":1}]}))"},
        {[] { WebView::Contents(Contents::Notice::Intro()).Show(); }, R"(qtx_webView_show(Notice|{"type":"intro"}||0))"},
        {[] { WebView::Contents(Contents::Forum::Official()).Show(); }, R"(qtx_webView_show(Forum|{"type":"official","param":null}||0))"},
        {[] { WebView::Contents(Contents::GameGuide()).Show(); }, R"(qtx_webView_show(GameGuide|{"param":null}||0))"},
        {[] { WebView::Contents(Contents::Coupon()).Config(WebViewConfig().AddUserAgent("a").AddUserAgent("b")).Show(); },
         R"(qtx_webView_show(Coupon|{}|{"useTitleBar":null,"strokeColor":null,"useDim":null,"useFloatingBackButton":null,)"
         R"("useControllerBar":null,"controllerBarConfiguration":null,"useProgressBar":null,"useNotShowToday":null,)"
         R"("useImmersiveSticky":null,"userData":{},"extraUserAgent":"ab"}|0))"},
        {[] { WebView::SetConfig("CustomerSupport.Faq", std::nullopt); }, "qtx_webView_setConfig(CustomerSupport|)"},
        {[] { UIView::Show(15, nullptr); }, "qtx_uiview_show(15|0)"},
    };
    for (const auto& [operation, expected] : cases) {
        operation();
        // Only the newest call is compared, so whatever a facade asks or registers on its way does
        // not disturb the row. A row that sent nothing would meet the text of an earlier row and
        // fail.
        EXPECT_EQ(calls.back(), expected);
    }
}

TEST_F(SdkBridge, SomeRequestsNeverReachTheNativeHalf) {
    EXPECT_TRUE(Session::CreateSession()) << "although the native half said nothing";
    // The first creation was recorded. Clearing the list here lets the check for an empty list
    // cover everything that follows.
    calls.clear();
    EXPECT_FALSE(Session::CreateSession());
    // An absent request is refused with -2 by the facade, whereas the table shows a default
    // request being sent.
    EXPECT_EQ(EmailAuth::Execute(std::nullopt), -2);
    EXPECT_TRUE(Configuration::GetUseFacebookLoginViewInApp());
    // An unknown kind of contents is logged and dropped, while "CustomerSupport.Faq" in the table
    // is sent on.
    WebView::SetConfig("Shop", std::nullopt);
    Push::DeleteAllNotification();
    std::vector<int> answers;
    GameCenter::Authenticate([&](Result result) { answers.push_back(result.Code); });
    GameCenter::ObserveAuthStatus([&](GameCenterAuthStatus status) { answers.push_back(int(status)); });
    SignInWithApple::GetCredentialStateForUserID("u", [&](Result, int state) { answers.push_back(state); });
    // No frame is stepped and no answer is given before this line, so the three callbacks must
    // have run inside their own requests.
    EXPECT_THAT(answers, ElementsAre(196611, 2, -1));
    EXPECT_THAT(calls, IsEmpty());
    EXPECT_THAT(Logged(), HasSubstr("typeOfContents is not Contents Type"));
}

// Damage has two outcomes. Text that names no known handler, or whose result is malformed, is
// dropped without a callback. An answer that merely lacks its result or its code does reach the
// callback, with an error code.
TEST_F(SdkBridge, ADamagedAnswerIsNeverASuccess) {
    std::vector<int> codes;
    Session::SignIn([&](Result result) { codes.push_back(result.Code); });
    // The texts below write handlerNum 1 by hand. If SignIn had another number they would be
    // dropped as unknown, and the checks on their results would prove nothing.
    EXPECT_EQ(lastHandler, 1);
    // The last text carries 4294967296, which is 2 to the power of 32. Cut down to 32 bits it
    // would be 0, the same code that a good answer gives below, so it has to be rejected by its
    // range.
    for (const char* dropped : {"not json", "[1]", "{}", R"({"handlerNum":7})", R"({"handlerNum":"x"})", R"({"handlerNum":1,"result":3})",
                                R"({"handlerNum":1,"result":{"code":"x"}})", R"({"handlerNum":1,"result":{"code":4294967296}})"})
        Deliver(dropped);
    EXPECT_THAT(codes, IsEmpty());
    // No result, an empty result and a null code each give 65537. The quoted "0" is accepted as
    // the number 0, so digits in a text count as a code.
    for (const char* members : {"", R"("result":{})", R"("result":{"code":null})", R"("result":{"code":"0"})"}) Answer(members);
    EXPECT_THAT(codes, ElementsAre(65537, 65537, 65537, 0)) << "the handler stays registered";

    EmailAuth::Execute(EmailAuthRequest{.Callback = [&](EmailAuthResponse response) { codes = {response.ResultCode}; }});
    // The email request has registered a newer handler, and this answer goes to that one. The
    // missing code has to arrive as -1, since a default of 0 could be taken for a good result.
    Answer(R"("response":{"resultMessage":"m"})");
    EXPECT_THAT(codes, ElementsAre(-1));
    // Dropping damaged text must not count as a failure of the stage.
    EXPECT_EQ(Stage::Failures(), 0);
}

// The list is optional, so callers can tell "none given" from "given but empty". One handler
// receives all three answers, which also shows that the last one replaces the earlier list with
// nothing.
TEST_F(SdkBridge, AnAbsentListDiffersFromAnEmptyOne) {
    ChannelConnectOptions options;
    Session::ConnectToChannel(5, [&](Result, ChannelConnectOptions given) { options = given; });
    Answer(R"("channelConnectOptionList":[{"type":2,"playerId":"p","channelCode":5,"channelId":"c","region":"KR"}])");
    ASSERT_THAT(options, testing::Optional(SizeIs(1)));
    EXPECT_EQ(options->front().ToString(),
              "[ChannelConnectOption] Type(LoadChannelConnection), PlayerId(p), ChannelCode(5), ChannelId(c), Region(KR)");
    Answer(R"("channelConnectOptionList":[])");
    EXPECT_THAT(options, testing::Optional(IsEmpty()));
    Answer("");
    EXPECT_FALSE(options);
}

TEST_F(SdkBridge, RecordsAreReadFromTheirMembers) {
    std::string read;
    // The exclamation mark would betray a restriction made up from an answer that has none.
    Session::RequestOTPInfo("x", [&](Result, auto info, auto restriction) { read = info->ToString() + (restriction ? "!" : ""); });
    Answer(
        R"("otpInfo":{"otp":"x","playerId":"p","region":"r","otpAuthenticationHistoryList":[{"gameCode":"g","playerId":"q","creationDate":"d"}]})");
    // The one-time password arrives as x but prints as stars, so this text may be logged.
    EXPECT_EQ(read,
              "[OTPInfo] otp(***), PlayerId(p), Region(r), otpAuthenticationHistoryList([OTPAuthenticationHistory] GameCode(g), "
              "PlayerId(q), CreationDate(d))");

    Auth::FetchLinkedStateWithCredential(
        {}, [&](Result, LinkedState state, auto player) { read = Format("{0} {1}", int(state), player->ToString()); });
    Answer(
        R"("linkedState":3,"player":{"PlayerID":"p","GameToken":"t","Region":"r","JoinedCountryCode":"KR","ConnectedChannelsByAuthServer":{"a":"1"}})");
    EXPECT_EQ(read, "3 [Player] PlayerID(p), GameToken(***), Region(r), JoinedCountryCode(KR), ConnectedChannelsByAuthServer(a:1, )");

    // Tags are texts, whatever JSON type they arrive in: the number 1 becomes "1" and true becomes
    // "True" with a capital letter.
    Profile::RequestMyTag([&](Result, auto tags) { read = tags->at(0) + tags->at(1); });
    Answer(R"("tagList":[1,true])");
    EXPECT_EQ(read, "1True");

    // The answer holds only the second list. The first must then be absent, because even an empty
    // list would count as present here and leave the text blank.
    Google::RequestFriends(
        [&](Result, Google::Profiles whoPlay, Google::Profiles others) { read = whoPlay ? "" : others->at(0).ToString(); });
    Answer(R"("nonAppFriendProfileList":[{"playerId":"p","googleId":"g","nickname":"n"}])");
    EXPECT_EQ(read, "[GoogleProfile] PlayerId(p), GoogleId(g), Nickname(n), ProfileImageUrl()");

    PushNotification::GetAllowPushNotification([&](Result, auto types) { read = types->ToString(); });
    // Quoted digits are read as numbers, so "2" means Off just as 2 would. Game is missing and
    // reads as None, which is neither On nor Off.
    Answer(R"("AllowTypes":{"Notice":1,"NightNotice":"2"})");
    EXPECT_EQ(read, "[AllowTypes] notice(On), game(None), nightNotice(Off)");

    // The code prints as its 32 bits in hexadecimal: 101104 is 0x18AF0, so -101104 becomes
    // 0xFFFE7510.
    EXPECT_EQ(Result("D", -101104, "m").ToString(), "[Result] Domain(D), Code(0xFFFE7510), DetailCode(-1), Message(m)");
    // The name is matched without regard to case. The table shows QChina being sent, and QCHINA
    // has to read back as the same value.
    Returns("Configuration", "qtx_configuration_getSDKType", std::string("QCHINA"));
    EXPECT_EQ(Configuration::GetSDKType(), SDKType::QChina);
}

TEST_F(SdkBridge, NoSecretIsLoggedOrPrinted) {
    useLog = true;
    Session::IssueOTP([](auto...) {});
    // The secrets sit in an object inside a list, so masking the top level alone would let them
    // through.
    Answer(R"("otp":"hush","a":[{"GameToken":"hush","aesInitialVector":"hush","sessionID":"hush","userKey":"hush"}],"shown":"plain")");
    Contents::ChinaRNAuth::CheckAuthentication([](auto...) {});
    Answer(R"("data":"hush")");
    Json secret = Json::Object({{"channelKey", "hush"}});
    // The key "code" does not sound secret, so the types printed below have to hide this value
    // whatever its name is.
    Json anyName = Json::Object({{"code", "hush"}});
    CommonLog::SendGameLog(1, 1, "", secret);
    std::string shown = Logged() + Credential{1, "hush", "u", anyName}.ToString() + Cipher{{}, "hush", "hush"}.ToString() +
                        EmailAuthRequest{.Param = anyName}.ToString() + EmailAuthResponse{.ResultData = anyName}.ToString() +
                        EmailAuthToken{"hush", 1, "hush"}.ToString();
    // This guards the next check: with an empty log, the absence of "hush" would prove nothing.
    EXPECT_THAT(shown, HasSubstr("plain"));
    EXPECT_THAT(shown, Not(HasSubstr("hush")));
}

TEST_F(SdkBridge, OneReceiverSurvivesAndIsMadeAgain) {
    Ref<ZQGameObject> first = Internal::CallbackManager::CorvaneGameObject();
    // A second receiver has to give way by the next frame, after which the reference to it turns
    // false. Two of them would compete for the same answers.
    Ref<ZQGameObject> second = Object::Create("Second")->Add<ZQGameObject>();
    stage.Step();
    EXPECT_FALSE(second);
    EXPECT_TRUE(first->GetObject().IsKeptAlive());
    // Even after the receiver is destroyed, a session must be created under the same receiver
    // name, because that name is what the native half is given to answer to.
    first->GetObject().Destroy();
    stage.Step();
    Session::CreateSession();
    EXPECT_EQ(calls.back(), "qtx_session_createSession(ZQGameObject)");
}

// A handler stays registered after its first answer, so it can outlive both the coroutine that
// waits and the host that runs it. Reply has to stand between them and ignore whatever comes too
// late.
TEST_F(SdkBridge, AReplyDropsTheAnswerForACoroutineThatHasEnded) {
    struct Caller : Host {
        Async<> SignIn(std::shared_ptr<int> answers) {
            Reply<Result> reply;
            Session::SignIn(reply);
            co_await reply;
            ++*answers;
        }
    };

    // Shared, so that the coroutine and the test both hold the count and it can still be read
    // after the caller is gone.
    auto answers = std::make_shared<int>();
    auto caller = std::make_unique<Caller>();
    caller->RunWhileAlive(caller->SignIn(answers));
    Answer("");
    // The same handler is answered again, but the coroutine ended with the first answer. Resuming
    // it once more would be undefined behaviour.
    Answer("");
    caller->RunWhileAlive(caller->SignIn(answers));
    // The second coroutine is still waiting when its host goes, so the answer below must not wake
    // it and the count stays at 1.
    caller.reset();
    Answer("");
    EXPECT_EQ(*answers, 1);
}

TEST_F(SdkBridge, TheTermsListenerIsRegisteredOnceAndPassesOnlyCoppaEvents) {
    std::vector<int> statuses;
    TermsOfService::TermsOfServiceDelegate::GetInstance()->Received = [&](int, TermsOfService::Info info) {
        // The -9 marks an event that arrived without a status, which tells it apart from an event
        // that never arrived.
        statuses.push_back(info.coppaStatus.value_or(-9));
    };
    // The delegate has been used already, and asking for a constant now must not register a second
    // listener. The list below therefore holds one registration for both uses.
    TermsOfService::COPPA();
    EXPECT_THAT(calls, ElementsAre("qtx_terms_of_service_get_terms_of_service()", "qtx_terms_of_service_get_location_info()",
                                   "qtx_terms_of_service_get_coppa()", "qtx_terms_of_service_setTermsOfServiceListener(1)"));
    // Type 2 passes with its status 4, and type 5 is dropped although it carries a status too. The
    // last answer has type 2 but no dictionary, so it passes with no status and is noted as -9.
    Answer(R"("responseType":2,"responseDictionary":{"coppaStatus":4})");
    Answer(R"("responseType":5,"responseDictionary":{"coppaStatus":2})");
    Answer(R"("responseType":2)");
    EXPECT_THAT(statuses, ElementsAre(4, -9));
}

TEST_F(SdkBridge, ADeepLinkMustBeEmptyOrAbsolute) {
    std::vector<std::string> paths;
    AppEvents::SetDeepLinkDelegate([&](std::optional<Address> uri) { paths.push_back(uri ? uri->path : "none"); });
    // Four answers give three calls. The absolute address yields its path, the empty and the
    // missing one yield no address, and the relative one is dropped without a call.
    for (const char* members : {R"("uri":"zq://host/coppa")", R"("uri":"")", "", R"("uri":"/relative")"}) Answer(members);
    EXPECT_THAT(paths, ElementsAre("/coppa", "none", "none"));
}

TEST_F(SdkBridge, AWebViewHearsNothingAfterItHasClosed) {
    std::vector<int> states;
    WebView::Contents("https://a").Delegate([&](UIViewState state, auto...) { states.push_back(int(state)); }).Show();
    // State 1 closes the view, so the 3 that follows it is not passed on. States before the close
    // all arrive, in order.
    for (int state : {0, 2, 1, 3}) Answer(Format("\"webViewState\":{0}", state));
    EXPECT_THAT(states, ElementsAre(0, 2, 1));
}

TEST_F(SdkBridge, EachRotatableViewRestoresWhatItFound) {
    ScreenRotation& rotation = Device::Instance().rotation;
    // Only location 7 is allowed to rotate; location 8 keeps the default.
    UIViewRotation::Instance().SetRotation(7, true);
    // These three requests get the handlers 1, 2 and 3. The answers below name them, because the
    // views open and close in another order than they were asked for.
    for (int location : {7, 7, 8}) UIView::Show(location, [](auto) {});
    Answer(R"("uiviewState":0)", 3);
    EXPECT_EQ(rotation.now, ScreenRotation::Portrait) << "location 8 may not rotate";
    // The openings nest: view 1 finds the portrait settings, and view 2 finds those that view 1
    // has made. Closing view 2 thus leaves rotation allowed, and only closing view 1 takes it
    // away.
    Answer(R"("uiviewState":0)", 1);
    Answer(R"("uiviewState":0)", 2);
    Answer(R"("uiviewState":1)", 2);
    EXPECT_TRUE(rotation.toLandscapeLeft) << "the first view is still open";
    Answer(R"("uiviewState":1)", 1);
    EXPECT_FALSE(rotation.toLandscapeLeft);
    EXPECT_EQ(rotation.now, ScreenRotation::Auto);
}

TEST_F(SdkBridge, ViewConfigurationsStartFromTheNativeDefaults) {
    // The script provides no default values for this view, so what is printed here are the
    // built-in ones.
    EXPECT_EQ(
        PromotionViewConfiguration().ToJsonString(),
        R"({"useTitleBar":false,"useDetailTitleBar":false,"strokeColor":"#FFCC00","useDim":true,"useFloatingBackButton":false,)"
        R"("useControllerBar":false,"controllerBarConfiguration":{"useBack":true,"useForward":true,"useRefresh":true,"useBrowser":true,)"
        R"("useShare":true},"useRotation":false,"useProgressBar":true,"useNotShowToday":false,"useLocalData":false,"useImmersiveSticky":0})");
    // A review has no such button, so the key has to be left out altogether, not written as false.
    EXPECT_FALSE(ReviewViewConfiguration().ToDictionary().Has("useFloatingBackButton"));

    // With a native answer the rule changes: a missing switch becomes false and is logged, and the
    // built-in default is not used for it. The text "TRUE" counts as true.
    Returns("CommonWebView", "qtx_commonWebView_getDefaultValue", std::string(R"({"useRotation":"TRUE"})"));
    CommonWebViewConfiguration configuration;
    EXPECT_TRUE(configuration.UseRotation());
    EXPECT_FALSE(configuration.UseTitleBar) << "a missing member is false";
    EXPECT_FALSE(configuration.StrokeColor);
    EXPECT_TRUE(configuration.ControllerBarConfig.UseBack) << "a missing bar is the built-in one";
    EXPECT_THAT(Logged(), HasSubstr("key not found : useDim"));
}

TEST_F(SdkBridge, TcpEventsAndAnswersReachTheirHolders) {
    std::string events;
    TCPSession::TCPSessionDelegate::GetInstance()->Connected = [&](std::string id) { events += id; };
    TCPSession::TCPSessionDelegate::GetInstance()->Reconnected = [&](int cause) { events += std::to_string(cause); };
    TCPSession::Properties properties;
    TCPSession::TCPSessionExecuteDelegate::GetInstance()->Received = [&](int, TCPSession::Answer answer) {
        properties = answer.propertyList;
    };
    // The execute listener gets handler 1 and the session listener 2, although the session
    // delegate was used first. The answers below rely on these numbers.
    EXPECT_THAT(calls, ElementsAre("qtx_tcpsession_setTCPSessionExecuteListener(1)", "qtx_tcpsession_setTCPSessionListener(2)"));

    // Only two of the four events leave a trace, giving "s3". The disconnection has no holder and
    // must do no harm, and the third spells the member with a small r, so it is not recognised.
    for (const char* members : {R"("ResponseType":"onConnected","sessionID":"s")", R"("ResponseType":"onDisconnected")",
                                R"("responseType":"onConnected","sessionID":"wrong case")", R"("ResponseType":"onReconnect","cause":3)"})
        Answer(members, 2);
    EXPECT_EQ(events, "s3");

    // Neither an empty object nor a bare number is a property. With nothing usable the list is
    // absent, not empty.
    Answer(R"("responseDictionary":{"propertyList":[{}, 5]})", 1);
    EXPECT_FALSE(properties);
    // The first record lacks a PropertyType and comes back as a key alone, and the second has no
    // key and is dropped. The number 5000000000 does not fit in 32 bits, so it shows that
    // LongValue is read at full width.
    Answer(R"("responseDictionary":{"propertyList":[{"Key":"a","ValueType":1,"IntValue":"x"},{"PropertyType":1,"ValueType":9},)"
           R"({"Key":"b","PropertyType":1,"ValueType":2,"LongValue":5000000000}]})",
           1);
    EXPECT_THAT(properties, testing::Optional(ElementsAre(TCPSessionKeyOnlyProperty("a"), TCPSessionLongProperty("b", 5000000000))));
}

struct SdkFallback : ScriptedSdk {
    SdkFallback() : ScriptedSdk(Internal::Platform::Other) {}
};

// Callers on such a platform must get harmless values back without waiting for a bridge. Sign-in
// and the game centre leave their callbacks silent, so the one message collected comes from the
// creation of the session.
TEST_F(SdkFallback, OnlyTheCreationOfTheSessionAnswers) {
    std::vector<std::string> answers;
    auto note = [&](Result result) { answers.push_back(result.Message); };
    Session::CreateSession(note);
    Session::SignIn(note);
    GameCenter::Authenticate(note);
    Configuration::SetZone("dev");
    // The zone set just before is not kept.
    EXPECT_EQ(Configuration::GetZone(), "");
    // The fixture's own flag is false, so this true cannot have come from the bridge.
    EXPECT_TRUE(Configuration::GetUseLog());
    EXPECT_EQ(Configuration::GetNativePluginVersion(), "0.0.0");
    EXPECT_EQ(TermsOfService::TERMS_OF_SERVICE(), 11001);
    EXPECT_EQ(TermsOfService::Execute(2, {}), -999);
    EXPECT_EQ(EmailAuth::Execute(EmailAuthRequest()), -1);
    EXPECT_EQ(LocalNotification::SetLocalNotification(1, 1, {}), -1);
    EXPECT_EQ(Promotion::MAIN(), 0);
    EXPECT_TRUE(TCPSession::IsConnected());
    EXPECT_THAT(Logged(), HasSubstr("[ClassLoader] Not supported platform"));
    EXPECT_THAT(answers, ElementsAre("Success."));
    EXPECT_THAT(calls, IsEmpty());
}

} // namespace
} // namespace CorvaneS
