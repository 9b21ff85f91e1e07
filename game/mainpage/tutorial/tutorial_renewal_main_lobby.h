// The tutorial that walks a new player through the lobby.
#pragma once
#include "engine/input/pointer.h"
#include "game/mainpage/tutorial/lobby_tutorial.h"

namespace game {

class TutorialRenewalMainLobby : public LobbyTutorial {
    POPUP(TutorialRenewalMainLobby)
  public:
    // Makes this button the skip button, shows it, and binds and labels it.
    void SkipButtonObservable(Ref<Button> button);
    // Leaves the skip button without a handler.
    void SkipButtonObservableDispose();
    // Moves the touch to where the first finger is now, and returns the touchable objects there.
    static std::vector<Ref<Object>> CheckEventTarget(Touch& touch);

    void DoSkip() override;

  private:
    Async<> Shot(int shot) override;

    int LastShot() const override { return 15; }

    void OfferSkipButton() override { SkipButtonObservable(SkipButton); }

    // Lifts the drawer's button after the delay, in which the drawer opens.
    Async<> ExplainInDrawer(std::string name, std::string key);
    Async<> ShowArrowAfterDelay();

    Async<> Step2();
    Async<> Step3();
    Async<> Step4();
    Async<> Step5();
    Async<> Step6();
    Async<> Step7();
    Async<> Step8();
    Async<> Step9();
    Async<> Step10();
    Async<> Step11();
    Async<> Step12();
    Async<> Step13();
    Async<> Step14();
    Async<> Step15();

    // The arrow's delay may outlast the shot that has started it.
    Routine arrowTimer;
};

} // namespace game
