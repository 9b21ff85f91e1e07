// The desktop's session: a guest who is the same player at every start, and can link the machine's channel accounts.
#pragma once
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/session/session.h"

namespace CorvaneS::Desktop {

class LocalSession : public Singleton<LocalSession> {
  public:
    // Returns the empty text before the first sign-in.
    static std::string PlayerId();
    static std::string CountryCode();
    // Returns the player's id in the channel, or the empty text if it is not linked.
    static std::string ChannelId(int channelCode);
    // Returns the ids of the linked channels by channel name.
    static Json LinkedChannels();
    // Returns the player as the authentication service reports it.
    Json PlayerRecord() const;

    void SignIn(int handler);
    void Reset();
    // Asks the player, and links the channel if its account is free. Otherwise the answer offers the account's game.
    Async<> Connect(int channelCode, int handler);
    // Accepts only an option that the last Connect offered.
    Result Select(const ChannelConnectOption& option);
    // Asks the player, and unlinks the channel.
    Async<> Disconnect(int channelCode, int handler);
    // Takes the JSON text with which the client reports its Facebook login.
    void OnFacebookSignIn(const std::string& report);

    // Empty until the player has signed in.
    std::string GameToken;
    std::string World;
    int ChannelSignInHandler = 0;
    Event<std::string> PlayerChanged;

  private:
    Async<Result> Authenticate(int channelCode);
    Async<Result> AuthenticateWithFacebook();
    void BecomePlayer(const std::string& playerId);
    void OfferSavedGame(int channelCode, const std::string& owner, int handler);
    Async<> ReportNotLinked(int channelCode);

    std::vector<ChannelConnectOption> offered;
    bool isConnecting = false;
    Result facebookResult;
    Event<bool> facebookReported;
};

} // namespace CorvaneS::Desktop
