/*
 * Runs the guest session: the player's id lives in the preferences, the game token only in memory,
 * and AccountStore knows which player owns which channel account. SignIn creates or resumes the
 * player and makes the token that Connect requires. Connect asks the player, then either links a
 * free account or offers a choice that Select settles. BecomePlayer and Reset raise PlayerChanged,
 * so that other parts can follow the player. ProvideSession maps the bridge operations onto these
 * methods, and their results travel back through NativeHalf::Answer.
 */
#include "game/sdk/desktop/local_session.h"
#include "engine/core/together.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "engine/text/texts.h"
#include "game/sdk/desktop/account_store.h"
#include "game/sdk/desktop/consent.h"
#include "game/sdk/desktop/panel.h"
#include "game/sdk/session/bridge/callback_message.h"
#include "game/sdk/session/channels.h"
#include <algorithm>

namespace CorvaneS::Desktop {

namespace {

constexpr const char *PlayerKey = "corvane_player", *JoinedCountryKey = "corvane_joined_country";
constexpr const char* Region = "LOCAL";
constexpr double FacebookTimeoutSeconds = 15;

struct Channel {
    int Code;
    const char* Name;
};

} // namespace

// A channel has to be in this table to be linked; Connect refuses other codes as not supported.
// The names serve both as keys in LinkedChannels and as the ends of the account ids.
constexpr Channel channels[] = {{Facebook::CHANNEL_CODE, "facebook"},
                                {Google::CHANNEL_CODE, "google"},
                                {Twitter::CHANNEL_CODE, "twitter"},
                                {EmailAuth::CHANNEL_CODE, "mailUser"}};

// Returns a pointer into the static table, or null for an unknown code.
static const Channel* FindChannel(int code) {
    const Channel* found = std::ranges::find(channels, code, &Channel::Code);
    return found == std::end(channels) ? nullptr : found;
}

// The code must be in the table, because the result of FindChannel is used without a test.
// ChannelId and Connect check it beforehand. Google's account id, for example, is "local-google".
static std::string AccountIdOf(int channelCode) { return Format("local-{0}", FindChannel(channelCode)->Name); }

static Result UserCanceled() { return Result::Failure(Result::USER_CANCELED, "User Canceled."); }

static Result NotSignedIn() { return Result::Failure(Result::NOT_AUTHENTICATED, "The player is not signed in."); }

// An empty player id leaves the account without an owner, which is how Disconnect unlinks it.
static Result SetOwner(int channelCode, const std::string& playerId) {
    if (AccountStore::Instance().SetOwner(channelCode, playerId)) return Result::Success();
    return Result::Failure(Result::SERVICE, "The accounts could not be saved.");
}

std::string LocalSession::PlayerId() { return Preferences::Text(PlayerKey); }

// A desktop knows no country, so the device's language stands in for it.
std::string LocalSession::CountryCode() {
    // Only the beginning of the language counts, so "ko" and "ko-KR" both give "KR", while "de"
    // falls through to "US".
    const std::string& language = Stage::Settings().language;
    if (language.starts_with("ko")) return "KR";
    if (language.starts_with("ja")) return "JP";
    return "US";
}

std::string LocalSession::ChannelId(int channelCode) {
    // The test for an empty player matters: a free account has an empty owner, which would equal
    // the empty id before the first sign-in and make the channel look linked.
    bool isLinked = FindChannel(channelCode) && !PlayerId().empty() && AccountStore::Instance().OwnerOf(channelCode) == PlayerId();
    return isLinked ? AccountIdOf(channelCode) : "";
}

Json LocalSession::LinkedChannels() {
    Json linked = Json::Object();
    // Channels that are not linked get no member at all. With only Google linked, the result is
    // {"google": "local-google"}.
    for (const Channel& channel : channels)
        if (std::string id = ChannelId(channel.Code); !id.empty()) linked.Set(channel.Name, id);
    return linked;
}

Json LocalSession::PlayerRecord() const {
    return Json::Object({{"PlayerID", PlayerId()},
                         {"GameToken", GameToken},
                         {"Region", Region},
                         {"JoinedCountryCode", Preferences::Text(JoinedCountryKey)},
                         {"ConnectedChannelsByAuthServer", LinkedChannels()}});
}

void LocalSession::BecomePlayer(const std::string& playerId) {
    // The country is written only once, so it stays that of the first sign-in even if the language
    // changes later. Only Reset deletes it. The Remember below saves it together with the player.
    if (!Preferences::Has(JoinedCountryKey)) Preferences::Set(JoinedCountryKey, CountryCode());
    Remember(PlayerKey, playerId);
    // Each sign-in gets a new token, even when the player stays the same.
    GameToken = NewId();
    // Raised last, so that listeners already read the new id and token.
    PlayerChanged(playerId);
}

void LocalSession::SignIn(int handler) {
    // A stored id is used again, which keeps the guest the same at every start. A new id is made
    // only at the first sign-in or after a Reset.
    BecomePlayer(PlayerId().empty() ? NewId() : PlayerId());
    NativeHalf::Answer(handler, Result::Success());
    // After the sign-in itself is answered, each linked channel is reported to the channel handler
    // as signed in, as if the player had just logged in there.
    for (const Channel& channel : channels)
        if (!ChannelId(channel.Code).empty())
            NativeHalf::Answer(ChannelSignInHandler, Result::Success(), Json::Object({{"channelCode", channel.Code}}));
}

void LocalSession::Reset() {
    Consent::Forget();
    Preferences::Delete(PlayerKey);
    Preferences::Delete(JoinedCountryKey);
    Preferences::Save();
    // Without a token Connect refuses to work until the next SignIn.
    GameToken.clear();
    // The offers carry the id of the player who has gone, so Select must no longer accept them.
    offered.clear();
    PlayerChanged("");
    Panel::DismissAll(); // They belong to the player who has gone.
}

// The order of the checks decides the answer: a channel that is already linked succeeds at once,
// without a question, even while another one is being connected.
Async<> LocalSession::Connect(int channelCode, int handler) {
    if (!FindChannel(channelCode)) co_return NativeHalf::Answer(handler, NotSupported());
    if (GameToken.empty()) co_return NativeHalf::Answer(handler, NotSignedIn());
    if (!ChannelId(channelCode).empty()) co_return NativeHalf::Answer(handler, Result::Success());
    if (isConnecting) co_return NativeHalf::Answer(handler, Result::Failure(Result::IN_PROGRESS, "A channel is being connected."));

    // No wait lies between the check above and this line, so a second call cannot slip in. The
    // flag falls back to false on every way out, including the early returns below.
    ScopedValue connecting(isConnecting, true, false);
    // Remembered across the wait, during which the player may change. If Reset dismisses the
    // panel, Authenticate reports a cancellation, which the comparison below replaces with "not
    // signed in".
    std::string player = PlayerId();
    Result result = co_await Authenticate(channelCode);
    if (PlayerId() != player) result = NotSignedIn(); // The session was reset meanwhile, and a new guest may have signed in.
    if (!result.IsSuccess()) co_return NativeHalf::Answer(handler, result);

    // The login itself has succeeded, so the channel handler hears of it even if the account then
    // turns out to belong to another player.
    NativeHalf::Answer(ChannelSignInHandler, result, Json::Object({{"channelCode", channelCode}}));
    std::string owner = AccountStore::Instance().OwnerOf(channelCode);
    // If player A connects an account that nobody owns, A becomes its owner at once. If B owns it,
    // nothing is linked yet and A gets the options to choose from.
    if (owner.empty() || owner == PlayerId()) NativeHalf::Answer(handler, SetOwner(channelCode, PlayerId()));
    else OfferSavedGame(channelCode, owner, handler);
}

// The text is found by the channel's number, not by its name in the table: code 3 would read
// "Sdk_Channel_3".
static std::string ChannelName(int channelCode) { return Texts::Instance().Find(Format("Sdk_Channel_{0}", channelCode)); }

// Opens a layout that shows the channel's account, and returns the player's choice.
static Async<std::string> AskAboutAccount(std::string layout, int channelCode) {
    Ref<Panel> panel = Panel::Open(layout);
    panel->SetText("Box/Account/Info/Title", ChannelName(channelCode));
    co_return co_await panel->Choice();
}

Async<Result> LocalSession::Authenticate(int channelCode) {
    // Everything but "link" counts as a cancellation, including the empty choice of a dismissed
    // panel. Apart from Facebook, the player's consent in this panel is the whole login.
    if (co_await AskAboutAccount("SdkChannel", channelCode) != "link") co_return UserCanceled();
    if (channelCode == Facebook::CHANNEL_CODE) co_return co_await AuthenticateWithFacebook();
    co_return Result::Success();
}

// The Facebook login runs in the client, which drops its report if it was never initialised.
Async<Result> LocalSession::AuthenticateWithFacebook() {
    // The timeout is stored before the request goes out, so it is the result unless
    // OnFacebookSignIn replaces it in time.
    facebookResult = Result::Failure(Result::TIMEOUT, "The Facebook object did not answer.");
    NativeBridge::Send(ZQFacebookObject::ObjectName, "SignIn", "");
    // Goes on at the report or after 15 seconds, whichever comes first.
    co_await FirstOf(facebookReported, RealSeconds(FacebookTimeoutSeconds));
    co_return facebookResult;
}

void LocalSession::OnFacebookSignIn(const std::string& report) {
    // A report without a result counts as not signed in. The result must be stored before the
    // event is raised, because the waiting login reads it when it resumes.
    facebookResult = Internal::CallbackMessage(report).GetResult().value_or(NotSignedIn());
    facebookReported(true);
}

void LocalSession::OfferSavedGame(int channelCode, const std::string& owner, int handler) {
    using enum ChannelConnectOptionType;
    std::string accountId = AccountIdOf(channelCode);
    // Replaces any earlier offers. If A is playing and B owns the account, Cancel and
    // UpdateChannelConnection carry A's id, and LoadChannelConnection carries B's.
    offered = {{Cancel, PlayerId(), channelCode, accountId, Region},
               {UpdateChannelConnection, PlayerId(), channelCode, accountId, Region},
               {LoadChannelConnection, owner, channelCode, accountId, Region}};
    Json list = Json::List();
    for (const ChannelConnectOption& option : offered)
        list.Add(Json::Object({{"type", int(option.Type)},
                               {"playerId", option.PlayerID},
                               {"channelCode", option.ChannelCode},
                               {"channelId", option.ChannelID},
                               {"region", option.Region}}));
    // The answer is a failure that carries the options beside it. The game replies later with
    // selectChannelConnectOption.
    Result used(Result::CORVANES_DOMAIN, Result::CONNECT_CHANNEL_OPTION_USED_CHANNELID, Result::DETAIL_USED_CHANNELID,
                "The account is linked to another player.");
    NativeHalf::Answer(handler, used, Json::Object({{"channelConnectOptionList", list}}));
}

// The option must not be a reference into the offered list, because that list is cleared before
// the option is used.
Result LocalSession::Select(const ChannelConnectOption& option) {
    if (!std::ranges::count(offered, option)) return Result::Failure(Result::INVALID_PARAM, "This option was not offered.");
    // One offer allows one choice; a second call finds the list empty and is refused.
    offered.clear();
    // Update gives the account to the present player. Load leaves the owner as it is and switches
    // the session to that owner instead, with a new token and a PlayerChanged event.
    if (option.Type == ChannelConnectOptionType::UpdateChannelConnection) return SetOwner(option.ChannelCode, PlayerId());
    if (option.Type == ChannelConnectOptionType::LoadChannelConnection) BecomePlayer(option.PlayerID);
    // The message runs on its own, so Select succeeds without waiting for the player to close it.
    if (option.Type == ChannelConnectOptionType::Cancel) RunWhileAlive(ReportNotLinked(option.ChannelCode));
    return Result::Success();
}

// The player asked for a link, but has kept the present game, which stays without one.
Async<> LocalSession::ReportNotLinked(int channelCode) {
    Texts& texts = Texts::Instance();
    co_await Panel::ShowMessage(texts.Find("Sdk_Channel_Title"), Format(texts.Find("Sdk_Channel_Kept"), ChannelName(channelCode)));
}

Async<> LocalSession::Disconnect(int channelCode, int handler) {
    // This also covers an unknown channel and a missing player, for which ChannelId is empty as
    // well.
    if (ChannelId(channelCode).empty())
        co_return NativeHalf::Answer(handler, Result::Failure(Result::INVALID_PARAM, "The channel is not linked."));
    if (co_await AskAboutAccount("SdkUnlink", channelCode) != "unlink") co_return NativeHalf::Answer(handler, UserCanceled());
    // The sign-out is sent without waiting for a report, so the unlinking does not depend on it.
    if (channelCode == Facebook::CHANNEL_CODE) NativeBridge::Send(ZQFacebookObject::ObjectName, "SignOut", "");
    NativeHalf::Answer(handler, SetOwner(channelCode, ""));
}

static LocalSession& Local() { return LocalSession::Instance(); }

// The functions passed to On run anew at each call and so follow the session, while Returns hands
// out a fixed value. The world is kept in memory only.
static void ProvideSessionValues(const BridgeClass& session) {
    session.On("getPlayerId", LocalSession::PlayerId);
    session.On("getGameToken", [] { return Local().GameToken; });
    session.On("getCountryCode", LocalSession::CountryCode);
    session.On("getJoinedCountryCode", [] { return Preferences::Text(JoinedCountryKey); });
    session.On("getChannelId", [](Request request) { return LocalSession::ChannelId(request.Int(0)); });
    session.On("getConnectedChannelsByAuthServer", [] { return LocalSession::LinkedChannels().Print(); });
    session.Returns("getRegion", std::string(Region));
    session.Returns("getIPAddress", std::string("127.0.0.1"));
    session.Ignores({"getCipherData"});
    session.On("getWorld", [] { return Local().World; });
    session.On("setWorld", [](Request request) { Local().World = request.Text(0); });
    session.On("removeWorld", [] { Local().World.clear(); });
}

void ProvideSession() {
    BridgeClass session("Session", "qtx_session_");
    session.On("createSession", [](Request request) {
        // The receiver is set before the answer is sent, so this answer already goes to the object
        // that the game has named.
        NativeHalf::Instance().ReceiverName = request.Text(0);
        NativeHalf::Answer(request.Int(1), Result::Success());
        return true;
    });
    session.On("resetSession", [] { Local().Reset(); });
    session.On("signIn", [](Request request) { Local().SignIn(request.Handler()); });
    session.On("setChannelSignIn", [](Request request) { Local().ChannelSignInHandler = request.Handler(); });
    session.On("connectToChannel", [](Request request) { Local().RunWhileAlive(Local().Connect(request.Int(0), request.Handler())); });
    session.On("disconnectFromChannel",
               [](Request request) { Local().RunWhileAlive(Local().Disconnect(request.Int(0), request.Handler())); });
    session.On("selectChannelConnectOption", [](Request request) {
        // The bridge passes the type, channel code, player id, channel id and region in this
        // order. The constructor wants the player id before the channel code, hence index 2 before
        // 1.
        ChannelConnectOption option(ChannelConnectOptionType(request.Int(0)), request.Text(2), request.Int(1), request.Text(3),
                                    request.Text(4));
        NativeHalf::Answer(request.Handler(), Local().Select(option));
    });
    session.Refuses({"issueOTP", "requestOTPInfo", "copyPlayerIdWithOTP"});
    ProvideSessionValues(session);
}

} // namespace CorvaneS::Desktop
