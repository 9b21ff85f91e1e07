// Leads to the first, free draw and on to the drawn card's full-screen view. One overlay points at the lobby's gacha button, and the
// gacha screen opens a second one. The server advances the tutorial's step with the draw.
#pragma once
#include "game/tutorial/kit/stepped_tutorial.h"

namespace game {

class PopupGachaTutorial : public SteppedTutorial {
    POPUP(PopupGachaTutorial)
  public:
    enum Step {
        Lobby,
        Dec1,
        Dec2,
        Dec3,
        End_Skip,
        Dec_GachaResult,
        Force_Card,
        Dec_Movie,
        Dec_Download1,
        Dec_Download2,
        Dec_Download3,
        Max
    };

    void Init();
    // Starts with the welcome on the gacha screen, or else with the way there from the lobby.
    void OpenUI(bool isGachaPage);
    // Asks the skip question. At the two steps that cannot be skipped, it asks whether to quit the game.
    void OnBtnSkip() override;

    void OnBackKeyPress() override { OnBtnSkip(); }

  private:
    // The member pictures, in the order of the layout.
    enum Picture { NoPicture, Waving, Pointing, Giving, BelowCard, AboveView };

    Async<> Action(int step) override;
    void PlayCurStep() override;
    void OnSkip() override;
    // Shows a member picture, and returns its text box.
    Ref<Object> ShowMember(Picture picture);
    Async<> ShowMemberText(Picture picture, std::string key);
    void OnFreeDraw();

    void CallBack() { calledBack(true); }

    // Waits for the call back. A tap on the dim layer aims the touch guide at the target.
    Async<> GuideUntilCalledBack(Ref<Object> target);

    Async<> LeadToGacha();
    Async<> Draw();
    Async<> ShowDrawnCard();
    Async<> PointAtCard();
    Async<> ShowFullScreenView();
    Async<> ShowDownloadArea();
    // Gives the result popup and the full-screen view their buttons back, and closes the overlay.
    void Finish();

    std::vector<Ref<Object>> _arrGoImage;
    Ref<Object> _goBtnGacha;
    Ref<Button> freeDrawButton;
    // Raised by the lobby's gacha button, and by the result popup after the reveal and after a tap on the card.
    Event<bool> calledBack;
};

} // namespace game
