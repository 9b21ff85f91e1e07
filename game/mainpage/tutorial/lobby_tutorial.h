// What the two walks through the lobby share. One overlay shows the ticket on the story map (shot 0) and leaves for the lobby,
// where a second one plays the walk, saves it and hands over to the gacha tutorial.
#pragma once
#include "game/common/types/tutorial_step.h"
#include "game/tutorial/kit/shot_tutorial.h"

namespace game {

class CarouselSwipeArea;

class LobbyTutorial : public ShotTutorial {
    COMPONENT(LobbyTutorial)
  public:
    // Hides the touch guide, and puts back what the current shot has lifted.
    virtual void DoSkip();
    // Saves the walk and closes the overlay. After a refusal, the next tap sends the save again.
    Async<> SaveTutorial();

  protected:
    void OnWake() override;
    void OnSkipButton() override;
    void OnSkip() override;
    void ClearShot() override;

    // Returns the shot that saves the walk, to which a skip leads.
    virtual int LastShot() const = 0;

    // Shows the skip button together with a line.
    virtual void OfferSkipButton() { ShowSkipButton(); }

    // Shows the ticket on the story map, and leaves for the lobby.
    Async<> Step0();
    // Begins the walk at the profile.
    Async<> Step1();
    // Lifts a widget, which may be missing, and after the delay says a line about it. It ends with the player's tap.
    Async<> Explain(Ref<Object> widget, std::string key);
    // Says the line at once.
    Async<> SayBeside(Ref<Object> widget, std::string key);
    // Shows a line about the carousel, which the player may swipe meanwhile.
    void ShowSwipeLine(const char* key);
    Async<> WaitForSecondClick();
    void EndSwiping();
    // Closes the drawer, saves after this pause, and opens the gacha tutorial.
    Async<> Finish(double pauseSeconds);

    static Ref<Object> InTopMenu(std::string_view path);
    static Ref<Object> InBottomMenu(std::string_view path);
    static Ref<Object> InDrawer(const std::string& name);
    static bool IsAdult();

    Ref<CarouselSwipeArea> swipeArea;
    Ref<Object> swipeArrow;
    // The portrait and text box that SayBeside shows.
    Ref<Object> speaker;

  private:
    void OnStart() override;
    Async<> Step0_Animation();

    Ref<Object> ticketShot, swipeTextBox;
    // The step of the main tutorial that the walk saves.
    int TutorialNum = TutorialSteps::Lobby;
    // Stays set if the player then cancels the question.
    bool IsSkip = false;
};

} // namespace game
