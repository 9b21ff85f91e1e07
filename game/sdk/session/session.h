// The player's session with the publisher: sign-in, channel links and one-time passwords.
#pragma once
#include "engine/core/ref.h"
#include "game/sdk/session/cipher.h"
#include "game/sdk/session/otp.h"
#include "game/sdk/session/result.h"

namespace CorvaneS {

enum class ChannelConnectOptionType { Cancel = 0, UpdateChannelConnection = 1, LoadChannelConnection = 2, CreateChannelConnection = 3 };

// One of the choices offered when a channel cannot simply be linked to the current player.
class ChannelConnectOption {
  public:
    ChannelConnectOption() = default;
    ChannelConnectOption(ChannelConnectOptionType type, std::string playerId, int channelCode, std::string channelId, std::string region);
    bool operator==(const ChannelConnectOption&) const = default;
    std::string ToString() const;

    ChannelConnectOptionType Type{};
    std::string PlayerID;
    int ChannelCode = 0;
    std::string ChannelID, Region;
};

using ChannelConnectOptions = std::optional<std::vector<ChannelConnectOption>>;

// Delegates stay registered for the rest of the run, so they must hold screens weakly. Reply makes one that can be awaited.
class Session : public engine::RefTarget {
  public:
    using CreateSessionDelegate = ResultDelegate;
    using SignInDelegate = ResultDelegate;
    using ChannelSignInDelegate = std::function<void(Result, int channelCode)>;
    using ConnectToChannelDelegate = std::function<void(Result, ChannelConnectOptions)>;
    using SelectChannelConnectOptionDelegate = ResultDelegate;
    using DisconnectFromChannelDelegate = ResultDelegate;
    using IssueOTPDelegate = std::function<void(Result, std::string otp, OTPHistoryList)>;
    using RequestOTPInfoDelegate = std::function<void(Result, std::optional<OTPInfo>, std::optional<RestrictOTPInput>)>;
    using CopyPlayerIdWithOTPDelegate = std::function<void(Result, std::optional<RestrictOTPInput>)>;

    // Creates the session. Returns false if it exists already, and true whatever the native half said.
    static bool CreateSession();
    // Creates the session if need be, and asks the native half in any case.
    static void CreateSession(CreateSessionDelegate callback);
    // Returns null until the session has been created.
    static engine::Ref<Session> GetInstance();
    // Makes the native half forget the signed-in player. The session itself stays.
    static void ResetSession();

    static void SignIn(SignInDelegate callback);
    // The delegate is called at every later channel sign-in.
    static void SetChannelSignInDelegate(ChannelSignInDelegate callback);
    static void ConnectToChannel(int channelCode, ConnectToChannelDelegate callback);
    static void SelectChannelConnectOption(const ChannelConnectOption& option, SelectChannelConnectOptionDelegate callback);
    static void DisconnectFromChannel(int channelCode, DisconnectFromChannelDelegate callback);

    static void IssueOTP(IssueOTPDelegate callback);
    static void RequestOTPInfo(std::string otp, RequestOTPInfoDelegate callback);
    static void CopyPlayerIDWithOTP(std::string otp, CopyPlayerIdWithOTPDelegate callback);

    // Each getter returns the empty text when the native half has no value.
    static std::string GetRegion();
    static std::string GetPlayerID();
    static std::string GetGameToken();
    static std::string GetChannelID(int channelCode);
    static std::string GetCountryCode();
    static std::string GetJoinedCountryCode();
    static std::string GetIPAddress();
    static std::string GetWorld();
    // Returns a JSON object with a member for each linked channel: "facebook", "google", "mailUser" or "twitter".
    static std::string GetConnectedChannelsByAuthServer();
    static std::optional<Cipher> GetCipherData(CipherType cipherType);

    static void SetWorld(std::string worldId);
    static void RemoveWorld();
};

} // namespace CorvaneS
