// What the scripted tutorial popups share: a dim layer "DimmBG", a skip button "Safe/skip", the back key and one running script.
// The parts of their layouts are in UI/Tutorial/Kit.
#pragma once
#include "engine/ui/button.h"
#include "game/tutorial/kit/lifted_widget.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/ui/popup/popup.h"

namespace game {

class TutorialOverlay : public Popup {
    COMPONENT(TutorialOverlay)
  public:
    // Returns whether the skip button is shown.
    bool HasSkip() const;
    // Offers the skip, or asks whether to quit the game while there is none.
    void OnBackKeyPress() override;

  protected:
    // The pause between the parts of a shot, in seconds.
    static constexpr double DelayTime = 0.5;

    void OnWake() override;
    void OnDisable() override;

    // Is called for the skip button, whose press also counts as the back key.
    virtual void OnSkipButton() { OnBackKeyPress(); }

    // Asks the skip question, and calls OnSkip if the player agrees.
    virtual Async<> OfferSkip();
    virtual void OnSkip() = 0;

    // Closes the overlay. It lives to the end of the frame, so a script has to ask IsClosed before it goes on.
    void Close();

    bool IsClosed() const { return isClosed; }

    void ShowSkipButton(bool isShown = true);
    // Binds the skip button, which takes no tap for so long after each one.
    void AddSkipButtonListener(double restSeconds = ShortRest);
    // Makes the dim layer invisible or visible again. It takes taps either way.
    void SetDimClear(bool isClear);
    // Lifts a widget until PutBack or the next Lift, for widgets that stay lifted from one shot into the next.
    void Lift(Ref<Object> widget, Taps taps = Taps::PassThrough);

    // Lifts it onto a light plate. A missing widget only puts the last one back.
    void LiftOnPlate(Ref<Object> widget, Taps taps = Taps::PassThrough);

    void PutBack() { lifted.reset(); }

    // Plays a step of the script in place of the running one. When the step has ended, the next one begins.
    void Play(Async<> step);

    // Begins the step after the current one, if the script has numbered steps.
    virtual void PlayNextStep() {}

    Ref<Object> dim;
    Ref<Button> SkipButton;
    // Assigning a script cancels the one before it.
    Routine script;

  private:
    Async<> PlayAndGoOn(Async<> step);
    void PressSkipButton();
    void StopOwnTweens();

    std::optional<LiftedWidget> lifted;
    bool isClosed = false;
};

} // namespace game
