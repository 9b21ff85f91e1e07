// What the two walks through the lobby share. One overlay shows the ticket on the story map (shot 0) and leaves for the lobby,
// where a second one plays the walk, saves it and hands over to the gacha tutorial.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class CarouselSwipeArea;

class LobbyTutorial : public TutorialOverlay {
    COMPONENT(LobbyTutorial)
  public:
    // Chooses the shot with which the overlay starts: 0 on the story map, 1 in the lobby.
    void SetForceStep(int shot) { ShotStepNumber = shot; }

  protected:
    // Plays the shots between the ticket and the save.
    virtual Async<> Walk() = 0;
    // Plays the last shot, up to the save.
    virtual Async<> PauseBeforeSave() = 0;

    void OnWake() override;
    void OnSkipButton() override;

    void OnSkip() override { script = Finish(); }

    // Lifts a widget, which may be missing, and after the delay says a line about it. It ends with the player's tap.
    Async<> Explain(Ref<Object> widget, std::string key);
    // Says the line at once.
    Async<> SayBeside(Ref<Object> widget, std::string key);
    // Lifts the drawer's button after the delay, in which the drawer opens.
    Async<> ExplainInDrawer(std::string name, std::string key);
    // Shows a line about the carousel, which the player may swipe meanwhile.
    void ShowSwipeLine(const char* key);
    Async<> WaitForSecondClick();
    void EndSwiping();

    static Ref<Object> ProfileImage();
    static Ref<Object> InTopMenu(std::string_view path);
    static Ref<Object> InBottomMenu(std::string_view path);
    static bool IsAdult();

    Ref<CarouselSwipeArea> swipeArea;
    Ref<Object> swipeArrow;
    // The portrait and text box that SayBeside shows.
    Ref<Object> speaker;

  private:
    void OnStart() override;
    Async<> ShowTicket();
    Async<> Step0_Animation();
    Async<> WalkAndFinish();
    Async<> Finish();

    Ref<Object> ticketShot, swipeTextBox;
    int ShotStepNumber = 0;
    // Stays set if the player then cancels the question.
    bool IsSkip = false;
};

} // namespace game
