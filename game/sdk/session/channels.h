// The ways to sign in.
#pragma once

namespace CorvaneS {

struct Google {
    static constexpr int CHANNEL_CODE = 5;
};

struct Twitter {
    static constexpr int CHANNEL_CODE = 12;
};

struct EmailAuth {
    static constexpr int CHANNEL_CODE = 20;
};

struct SignInWithApple {
    static constexpr int CHANNEL_CODE = 26;
};

struct Facebook {
    static constexpr int CHANNEL_CODE = 1;
    static bool CreateGameObject(); // false: there is one already
};

struct GameCenter {
    static constexpr int CHANNEL_CODE = 6;
    static bool IsAuthenticated();
};

} // namespace CorvaneS
