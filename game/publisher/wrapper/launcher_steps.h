// What the SDK wrapper needs of the launcher. Defined in wiring/publisher/launcher.cpp.
#pragma once
#include <string>

namespace game {

struct LauncherSteps {
    enum class Phase { NotInLauncher, SignIn, Title, Other };
    // Returns where the launcher stands, as far as the wrapper's decisions depend on it.
    static Phase CurrentPhase();

    // These three move the launcher on to the SDK's sign-in, the account check and the server check.
    static void StartSignIn();
    static void CheckAccount();
    static void CheckServer();

    static bool IsRealNameVerified();
    static void SetRealNameVerified();

    struct SavedGame {
        std::string Level, Nickname;
    };

    // Lets the player choose between the linked and the current saved game.
    static void OfferDataChoice(const SavedGame& linked, const SavedGame& current);
};

} // namespace game
