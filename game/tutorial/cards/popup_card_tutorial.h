// Teaches the player to level a card up with an item, and then leaves the card screen.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class PopupCardTutorial : public TutorialOverlay {
    POPUP(PopupCardTutorial, TUTORIAL_CARD_LEVEL)
  public:
    // Without `isFirst` the item has been handed out already, and the tutorial resumes at its use.
    void OpenUI(bool isFirst);

  private:
    enum class Step {
        ShowCard_ListPage,
        Dec_CardInfo,
        Dec_LevelUpItem,
        Ready_LevelUp,
        Delay_LevelUp,
        FxGet_LevelUpItem,
        Tween_LevelUpItem,
        Focus_LevelUpItem,
        Focus_LevelUpBtn,
        Dec_Ability,
        Dec_End,
    };

    void OnSkip() override;
    // Begins a step with the button sound.
    void PlayCurStep(Step step);
    Async<> SayBeside(Ref<Object> widget, std::string key);

    Async<> FromTheList();
    Async<> Resume();
    Async<> ChooseCard();
    Async<> ExplainItems();
    Async<> GiveItem();
    Async<> SaveGift();
    Async<> LevelUp();
    Async<> PressLevelUp();
    Async<> ExplainAbilities();
    Async<> Finish();

    Ref<Object> speaker, gift, giftLabel, farewell;
    Step _eCurStep = Step::ShowCard_ListPage;
    // The skip flag of the next save.
    bool _isSkipLog = false;
};

} // namespace game
