// The login chain: from the publisher's sign-in to the account check, and from a touch on the title into the game.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class CAuthCanvasManager;
class ICanvasManager;

class CAuthManager : public SingletonMono<CAuthManager, Forgets::Nothing> {
    COMPONENT(CAuthManager)
  public:
    static constexpr bool IsMadeAgain = true;

    // The value of ChinaRNAuth for a player whose real name is verified.
    static constexpr int RealNameVerified = 1;

    // Prepares the title, which goes on to the age question and the terms.
    void Initialize();
    // Destroys this manager.
    void OnFinish();

    // Signs in to the publisher's platform, once the terms view has closed.
    static void SignCorvaneSDK();
    // Applies the region's server addresses and checks the account, once the sign-in has succeeded.
    static void SignCompleted();
    // Moves the launcher on to its server check, whatever its state.
    static void WhetherServerChecked();
    // Lets the player touch the title to start.
    static void OpenPressTouchAnyKey();
    // Shows or hides the title's loading tip.
    static void LoadingTipStatus(bool shown);
    // Returns whether a login is under way, or has ended the title for good, as a ban or a version mismatch does. The title then ignores
    // touches. It is false outside the launcher.
    static bool IsConnecting();

    // Runs the real-name check and the login, unless one is under way. Returns false if the player stays on the title.
    Async<bool> Connect();

    // Runs the real-name check where the server asks for one. It never fails.
    Async<> ChinaRNAuthAsObservable();
    // Logs in and opens the main page or the first story. Returns false if the player stays on the title.
    Async<bool> LoginAsObservable();
    // Returns true if the main page is next. Otherwise it opens the story or the map that this tutorial step belongs to.
    bool CheckTutorial(int step);
    // Shows the download screen that stands apart from the launcher, which must be loaded.
    void ExecuteContentsSceneUI();

    bool isReconnectingChannel = false;
    int ChinaRNAuth = 0;

  private:
    void OnStart() override;
    Async<> ReadAdvertisingId();
    Async<bool> EnterGame(std::string playerId);
    Async<> SendPacket_Login_AsObservable(std::string playerId);
    Async<bool> ChcekContentUnlockByTutorial();
    static Async<> OpenStoryMap(Ref<CAuthManager> auth);

    // Lets the title take another touch.
    void LeaveTitleOpen() { isConnecting = false; }

    bool isConnecting = false;
    Ref<CAuthCanvasManager> authCanvasManager;
    Ref<ICanvasManager> canvasManager;
    std::string str_aos_advertisingID;
};

} // namespace game
