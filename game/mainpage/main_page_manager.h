// Enters the lobby, and leads from its menus to the features.
#pragma once
#include "game/app/core/singleton_not_create.h"
#include "game/common/types/check_types.h"

namespace game {

class CMainPageCanvasManager;

enum class MainPageManagerState { None = -1, Enter = 1, Proc = 2, Leave = 3 };

class CMainPageManager : public SingletonNotCreate<CMainPageManager> {
    COMPONENT(CMainPageManager)
  public:
    // Returns null outside the lobby's scene.
    static Ref<CMainPageManager> GetInstance() { return Instance(); }

    // Builds the lobby from the loaded templates, and starts its sequence.
    void Initalize();
    // Ends the lobby and destroys this manager.
    void OnFinish();
    void BackEventProcess();

    // Opens the feature of this menu type.
    void MenuBtnCallback(CHECK_TYPES type);
    // Opens the menu to which a link has led, if there is one. Call it whenever the lobby has opened.
    void OpenLinkedMenu();
    // Plays the touch sound and opens the feature: what a tap on most menu buttons does.
    static void OpenWithTouchSound(CHECK_TYPES type);

    void SendBingoTop() { RunWhileAlive(OpenBingo()); }

    // Switches one badge of the lobby's menus, without waiting for the server.
    void MainPageRedDotManualControl(CHECK_TYPES type, bool isOn);

    // These two decide which requests are needed when they are called, and send them when they are awaited. They throw PacketException.
    Async<> MainDataLoad();
    static Async<> CheckMainTopCall();

    MainPageManagerState main_page_manager_state = MainPageManagerState::None;

  private:
    void OnWake() override;
    void OnStart() override;
    Async<> LoadInOrder(Async<> topData, std::vector<Async<>> inventory);
    void ApplyTopData();
    Async<> OpenBingo();

    Ref<CMainPageCanvasManager> main_page_canvas_manager;
};

} // namespace game
