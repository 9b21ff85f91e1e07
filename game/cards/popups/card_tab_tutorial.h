// A two-step overlay that introduces one tab of the card detail view, once on each device.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
}

namespace game {

enum class MANAGEMENT_CATEGORY_TAB;

class CardTabTutorial : public Popup {
    COMPONENT(CardTabTutorial)
  public:
    // Sets the texts, and hides both tips.
    void Init();
    // Shows the first tip.
    void OpenUI();

    void OnBackKeyPress() override { RunWhileAlive(OnBtnSkip()); }

  protected:
    struct Lesson {
        MANAGEMENT_CATEGORY_TAB tab;
        // The first tip's {0} is the player's name.
        const char* firstTipKey;
        const char* secondTipKey;
        const char* seenPreference;
        int logId;
        bool endsWithShopOffer = false;
    };

    virtual Lesson GetLesson() const = 0;

    // A picture of the tab's button, which lies above the dim layer.
    Ref<Object> _goBtn;

  private:
    enum Step { Dec1, Dec2, Max };

    void OnBtnNextStep() { PlayNextStep(); }

    void PlayNextStep();
    void PlayCurStep();
    void Step_DecEnd1();
    void Step_DecEnd2();
    Async<> OnBtnSkip();
    void Finish(bool isSkipped);

    Ref<Object> _goText01, _goText02;
    Ref<Button> shade, skipButton;
    Step _eCurStep = Max;
};

// Introduces the evolution tab.
class PopupCardEvoTutorial : public CardTabTutorial {
    POPUP(PopupCardEvoTutorial)
    Lesson GetLesson() const override;
};

// Introduces the exchange tab.
class PopupCardChangeTutorial : public CardTabTutorial {
    POPUP(PopupCardChangeTutorial)
    Lesson GetLesson() const override;
};

} // namespace game
