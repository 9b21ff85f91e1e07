// Linking the account to a sign-in channel, and the questions that follow when the channel's id has another owner or none.
// Every way out lets a launcher that waits at its sign-in go on.
#include "engine/core/together.h"
#include "engine/text/format.h"
#include "engine/text/markup.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/wrapper/launcher_steps.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/reply.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using CorvaneS::ChannelConnectOption;
using CorvaneS::ChannelConnectOptions;
using CorvaneS::Reply;
using CorvaneS::Result;
using CorvaneS::Session;
using OptionType = CorvaneS::ChannelConnectOptionType;
using Phase = LauncherSteps::Phase;

// The channels' own codes, for which the SDK has no names.
constexpr int ChannelDeclined = 10002, ChannelCancelled = 4, DetailAccountRefused = -2021004;

// The outcome of a link that its caller does not hear of.
constexpr std::optional<bool> NothingToTell;

// A channel without a case of its own is logged as Other, so a new channel needs a line here to be
// told apart in the log.
static LogSocialType SocialTypeOf(int channelCode) {
    switch (channelCode) {
        case CorvaneS::Facebook::CHANNEL_CODE: return LogSocialType::Facebook;
        case CorvaneS::Google::CHANNEL_CODE: return LogSocialType::Google;
        case CorvaneS::GameCenter::CHANNEL_CODE: return LogSocialType::GameCenter;
        case CorvaneS::EmailAuth::CHANNEL_CODE: return LogSocialType::EmailAuth;
        case CorvaneS::Twitter::CHANNEL_CODE: return LogSocialType::Twitter;
        case CorvaneS::SignInWithApple::CHANNEL_CODE: return LogSocialType::SignInWithApple;
        default: return LogSocialType::Other;
    }
}

// Gives an empty option if the SDK sent no list or the list has none of this type; callers must
// test for that. If a type occurs twice, the later entry wins: in Cancel A, Load B, Cancel C a
// search for Cancel finds C.
static CCorvaneSDK::ConnectOption LastOption(const ChannelConnectOptions& options, OptionType type) {
    CCorvaneSDK::ConnectOption last;
    if (!options) return last;
    for (const ChannelConnectOption& option : *options)
        if (option.Type == type) last = option;
    return last;
}

// The loading indicator lives as long as this coroutine, so it goes when the answer is returned.
// If the timeout wins the race, the caller gets TimedOut and no options, which Connect then
// handles like a network failure.
static Async<std::tuple<Result, ChannelConnectOptions>> AskSdkToConnect(int channelCode) {
    NetworkLoading loading;
    Reply<Result, ChannelConnectOptions> reply;
    Session::ConnectToChannel(channelCode, reply);
    co_await FirstOf(reply, SdkTimeout());
    co_return reply.AnswerOr({TimedOut(), std::nullopt});
}

static Async<Result> AskSdkToSelect(ChannelConnectOption option) {
    NetworkLoading loading;
    Reply<Result> reply;
    Session::SelectChannelConnectOption(option, reply);
    co_await FirstOf(reply, SdkTimeout());
    co_return reply.AnswerOr(TimedOut());
}

// The launcher moves on after the player has closed the popup, not before, since its next steps
// would otherwise take the message away. A timeout counts as a network failure here.
static Async<> ReportFailure(Result result) {
    co_await ShowCodePopup(IsNetworkFailure(result) ? NetworkErrorKey : AccountErrorKey, result);
    CCorvaneSDK::CheckLauncherStateCallback();
}

// At the launcher's sign-in the server check follows at once and no popup appears, whatever
// showsPopup says. Elsewhere the popup is left out for a link that was made for the leaderboard.
static void OnConnected(int channelCode, bool showsPopup) {
    CorvaneLog::SendCorvaneLog_SocialConnect(SocialTypeOf(channelCode), LogConnectType::Linked);
    if (LauncherSteps::CurrentPhase() == Phase::SignIn) CCorvaneSDK::MoveServerCheck();
    else if (showsPopup) CPopupManager::ShowOneButton("Common_Launcher_Linked_Account", "Common_OK");
    if (channelCode == CorvaneS::Google::CHANNEL_CODE) CCorvaneSDK::SetGoogleWelcomePopup();
}

// Decides what the player sees and what the caller of ConnectToChannel hears: false means that the
// channel is not linked, NothingToTell that the caller gets no answer. The order of the tests
// matters, because a result is judged by its code first and by its detail code only if no earlier
// test has matched.
static Async<std::optional<bool>> OnConnectFailure(Result result) {
    Phase phase = LauncherSteps::CurrentPhase();
    bool isInLauncher = phase != Phase::NotInLauncher;
    std::optional<bool> unlinkedOutsideLauncher = isInLauncher ? NothingToTell : false;

    if (result.Code == Result::USER_CANCELED) {
        CCorvaneSDK::CheckLauncherStateCallback();
        co_return unlinkedOutsideLauncher;
    }
    if (IsNetworkFailure(result)) {
        co_await ReportFailure(result);
        co_return NothingToTell;
    }
    // Unlike USER_CANCELED, this answers false inside the launcher too.
    if (result.Code == ChannelDeclined) {
        CCorvaneSDK::CheckLauncherStateCallback();
        co_return false;
    }
    if (result.DetailCode == DetailAccountRefused) {
        co_await ReportFailure(result);
        co_return unlinkedOutsideLauncher;
    }
    // ReportFailure waits for the player, so the popups are removed after the message has been
    // read.
    if (result.Code == ChannelCancelled) {
        co_await ReportFailure(result);
        if (isInLauncher) CPopupManager::RemoveAllPopup();
        co_return NothingToTell;
    }
    // At the title and outside the launcher the failure is shown. At the sign-in the launcher goes
    // on without a message, and in the phase Other nothing happens at all, because
    // CheckLauncherStateCallback acts only at the sign-in.
    if (!isInLauncher || phase == Phase::Title) co_await ReportFailure(result);
    else CCorvaneSDK::CheckLauncherStateCallback();
    co_return NothingToTell;
}

// Returns the "chk" record of a player's game account: an empty object if there is no account, and no value if the check failed.
static Async<Json> CheckAccount(std::string playerId, std::string region) {
    try {
        CS_AUTH_CHECK request{.pid = playerId, .region = region};
        auto answer = co_await Send(request);
        co_return answer.Data[AccountCheck::Place];
    } catch (const PacketException& refusal) {
        // A missing account is a valid finding, so it becomes an empty object, which still counts
        // as a value. Any other refusal becomes an empty Json, which the two callers turn into
        // false.
        co_return refusal.ErrorCode == ERROR_CODE::NOT_EXIST_ACCOUNT ? Json::Object() : Json();
    }
}

static std::optional<std::string> TextIfPresent(const Json& value) { return value ? std::optional(value.Text()) : std::nullopt; }

Async<bool> CCorvaneSDK::ConnectToChannel(int channelCode) {
    co_await Outlive(); // The questions close all popups, and with them the caller.
    std::optional<bool> isLinked = co_await Instance()->Connect(channelCode);
    // The dereference below relies on End not coming back: with an empty isLinked there is no
    // answer to give.
    if (!isLinked) co_await End();
    co_return *isLinked;
}

// Runs one link from the SDK's question to its outcome. A plain success or failure is settled at
// once. If the id has another owner or none, the player is asked, and that path may end in a
// restart of the game.
Async<std::optional<bool>> CCorvaneSDK::Connect(int channelCode) {
    auto [result, options] = co_await AskSdkToConnect(channelCode);
    // The flag holds for one link. It is read and cleared before the result is looked at, so a
    // failed link does not hide the popup of the next one.
    bool isForLeaderboard = std::exchange(isLeaderBoardConnecting, false);
    if (result.IsSuccess()) {
        OnConnected(channelCode, !isForLeaderboard);
        co_return true;
    }
    switch (result.Code) {
        case Result::CONNECT_CHANNEL_OPTION_USED_CHANNELID:
            co_await SelectChannelOptionOfConnectionAccount(result, options);
            co_return NothingToTell;
        case Result::CONNECT_CHANNEL_OPTION_NEW_CHANNELID: co_return co_await StartNewGameSelection(result, options);
        default: co_return co_await OnConnectFailure(result);
    }
}

// Answers false after a successful unlinking and true after a failure or a timeout, so that, as
// with ConnectToChannel, true stands for a channel that is linked. INVALID_PARAM and NOT_SUPPORTED
// give the caller no answer.
Async<bool> CCorvaneSDK::DisconnectFromChannel(int channelCode) {
    co_await Outlive();
    NetworkLoading loading;
    Reply<Result> reply;
    Session::DisconnectFromChannel(channelCode, reply);
    co_await FirstOf(reply, SdkTimeout());
    Result result = reply.AnswerOr(TimedOut());
    if (result.Code == Result::INVALID_PARAM || result.Code == Result::NOT_SUPPORTED) co_await End();
    if (result.IsSuccess()) CorvaneLog::SendCorvaneLog_SocialConnect(SocialTypeOf(channelCode), LogConnectType::Unlinked);
    co_return !result.IsSuccess();
}

// Without an option the prepared INVALID_PARAM result stands and is reported like a refusal by the
// SDK. The completion runs after a success only; after a failure ReportFailure moves a waiting
// launcher on.
static Async<> SelectOption(CCorvaneSDK::ConnectOption option, Callback completion) {
    Result result = Result::Failure(Result::INVALID_PARAM, "The SDK has offered no such option.");
    if (option) result = co_await AskSdkToSelect(*option);
    if (!result.IsSuccess()) co_return co_await ReportFailure(result);
    // The indicator of AskSdkToSelect is gone by now, so a second one covers the wait for the next
    // frame and the completion.
    NetworkLoading loading;
    co_await NextFrame();
    completion();
}

// Returns at once. The selection runs on the wrapper and not on the caller, which may be gone
// before the SDK answers.
void CCorvaneSDK::SetSelectChannelConnectOptionID(ConnectOption option, Callback completion) {
    RunOnWrapper(SelectOption(std::move(option), completion));
}

// The channel's id belongs to another player.
Async<> CCorvaneSDK::SelectChannelOptionOfConnectionAccount(Result result, ChannelConnectOptions options) {
    load_channel_connection_id = LastOption(options, OptionType::LoadChannelConnection);
    cancel_channel_connection_id = LastOption(options, OptionType::Cancel);
    ForgetChannelAccounts();
    if (!load_channel_connection_id || !cancel_channel_connection_id) co_return co_await ReportFailure(result);

    ChannelConnectOption load = *load_channel_connection_id, cancel = *cancel_channel_connection_id;
    // The checks run one after the other, and the second packet is not sent if the first check
    // failed. Both must have gone through before the player is asked, but neither needs to have
    // found an account.
    bool canAsk = co_await CheckLoadChannelConnectOptionStatus(load) && co_await CheckCancelChannelConnectOptionStatus(cancel);
    if (canAsk) co_return co_await ShowSelectChannelOptionPopup();
    co_await Until([] { return !CPopupManager::HasErrorPopup(); }); // The launcher's next steps would close the message unread.
    CheckLauncherStateCallback();
}

// Tells whether the check went through, not whether a game exists. If the server knows no account,
// the answer is true and both strings are empty optionals; ShowSelectChannelOptionPopup reads the
// missing nickname as "no saved game".
Async<bool> CCorvaneSDK::CheckLoadChannelConnectOptionStatus(ChannelConnectOption option) {
    Json account = co_await CheckAccount(option.PlayerID, option.Region);
    str_load_channel_nickname = TextIfPresent(account["nick"]);
    str_load_channel_level = TextIfPresent(account["lv"]);
    co_return bool(account);
}

Async<bool> CCorvaneSDK::CheckCancelChannelConnectOptionStatus(ChannelConnectOption option) {
    // The current player is looked up in the session's region, whereas the linked one is looked up
    // in the region that its option names.
    Json account = co_await CheckAccount(option.PlayerID, GetRegion());
    str_cancel_channel_nickname = TextIfPresent(account["nick"]);
    str_cancel_channel_level = TextIfPresent(account["lv"]);
    co_return bool(account);
}

// The nicknames decide. With two saved games the player chooses between them. With only one, the
// player is asked whether to load the linked id. With none there is nothing to lose, so the linked
// id is taken without a question and the server check follows.
Async<> CCorvaneSDK::ShowSelectChannelOptionPopup() {
    LauncherSteps::SavedGame linked{str_load_channel_level.value_or(""), str_load_channel_nickname.value_or("")};
    LauncherSteps::SavedGame current{str_cancel_channel_level.value_or(""), str_cancel_channel_nickname.value_or("")};
    if (str_load_channel_nickname && str_cancel_channel_nickname) {
        LauncherSteps::OfferDataChoice(linked, current);
    } else if (str_load_channel_nickname) {
        std::string message = Format(GetString("Common_Launcher_Already_Link_Account"), Literal(linked.Nickname), linked.Level);
        co_await AskToLoad(message, "Common_Launcher_Load_SaveFile", {this, &CheckLauncherStateCallback});
    } else if (str_cancel_channel_nickname) {
        co_await AskToLoad("Common_Launcher_Restart_Game", "Common_Launcher_NewGame", {});
    } else {
        SetSelectChannelConnectOptionID(load_channel_connection_id, {this, &MoveServerCheck});
    }
}

Async<> CCorvaneSDK::AskToLoad(std::string message, std::string loadButton, Callback afterCancel) {
    bool wantsToLoad = false;
    {
        // The flag is set just while the question stands. The block ends before an option is sent
        // to the SDK, so the flag is down again by then.
        ScopedValue asking(isSelectChannelOption, true, false);
        wantsToLoad = co_await CPopupManager::ShowTwoButton(message, "Common_Cancel", loadButton)->Confirmed();
    }
    if (!wantsToLoad) co_return SetSelectChannelConnectOptionID(cancel_channel_connection_id, afterCancel);
    CPopupManager::RemoveAllPopup();
    SetSelectChannelConnectOptionID(load_channel_connection_id, {this, &RestartGame});
}

// The channel's id belongs to no player yet.
Async<std::optional<bool>> CCorvaneSDK::StartNewGameSelection(Result result, ChannelConnectOptions options) {
    create_channel_connection_id = LastOption(options, OptionType::CreateChannelConnection);
    cancel_channel_connection_id = LastOption(options, OptionType::Cancel);
    // Both options are needed, because the question offers a way to each. If one is missing, the
    // SDK's original result is reported and no question appears.
    if (!create_channel_connection_id || !cancel_channel_connection_id) {
        co_await ReportFailure(result);
        co_return NothingToTell;
    }
    CStaticCanvas::Instance()->SetStaticCanvasGraphicRaycaster(true);
    co_return co_await ShowPopupNewSelection(GetString("Common_Launcher_Restart_Game"));
}

// The question stands until the SDK has taken the refusal, or until the launcher has gone on without it.
Async<std::optional<bool>> CCorvaneSDK::ShowPopupNewSelection(std::string message) {
    // The caller has made sure that both options are present. They are copied before the first
    // wait, since Prepare or another link may change the members while the question stands.
    ChannelConnectOption create = *create_channel_connection_id, cancel = *cancel_channel_connection_id;
    Ref<BasePopup> question = CPopupManager::ShowTwoButton(message, "Common_Cancel", "Common_Launcher_NewGame");
    // Anything but the third button counts as a refusal and sends the cancel option to the SDK.
    while (co_await question->WaitForButton() != ThirdButton) {
        Result refusal = co_await AskSdkToSelect(cancel);
        bool launcherWaits = LauncherSteps::CurrentPhase() == Phase::SignIn;
        // The question may have been closed during the SDK's answer, so it is tested again.
        // Example: if the refusal times out while the popup is open at the title, the loop waits
        // for another press; at the sign-in the popup closes and the launcher goes on.
        if (question && !refusal.IsSuccess() && !launcherWaits) continue;
        if (question) question->Close();
        CheckLauncherStateCallback();
        // False goes out only if the SDK has taken the refusal. After a failed one the state of
        // the link is unclear, so the caller hears nothing.
        co_return refusal.IsSuccess() ? false : NothingToTell;
    }
    CPopupManager::RemoveAllPopup();
    Result creation = co_await AskSdkToSelect(create);
    // A success restarts the game with the new id. A failure shows no message here and merely lets
    // a waiting launcher continue.
    if (creation.IsSuccess()) RestartGame();
    else CheckLauncherStateCallback();
    co_return NothingToTell;
}

} // namespace game
