// Links and loads players with a credential that was obtained outside the SDK.
#pragma once
#include "engine/data/json.h"
#include "game/sdk/session/player.h"
#include "game/sdk/session/result.h"

namespace CorvaneS {

struct Credential {
    int ChannelCode = 0;
    std::string ChannelKey, UserID;
    engine::Json AuthParams;
    // Masks the key and the values of the parameters.
    std::string ToString() const;
};

enum class LinkedState { None = 0, PreserveCurrentPlayer = 1, LinkCurrentPlayer = 2, LoadNewPlayer = 3, LoadExistPlayer = 4 };

class Auth {
  public:
    using FetchLinkedStateDelegate = std::function<void(Result, LinkedState, std::optional<Player>)>;
    using LinkDelegate = ResultDelegate;
    using LoadDelegate = ResultDelegate;

    static void FetchLinkedStateWithCredential(const Credential& credential, FetchLinkedStateDelegate callback);
    static void LinkWithCredential(const Credential& credential, LinkDelegate callback);
    static void LoadWithCredential(const Credential& credential, LoadDelegate callback);
    // Returns an empty record where there is no native half.
    static Player GetCurrentPlayer();
};

} // namespace CorvaneS
