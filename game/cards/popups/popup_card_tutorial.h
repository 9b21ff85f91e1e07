// Teaches the player to level a card up with an item, and then leaves the card screen.
#pragma once
#include "game/tutorial/kit/stepped_tutorial.h"

namespace game {

class PopupCardTutorial : public SteppedTutorial {
    POPUP(PopupCardTutorial)
  public:
    enum Step {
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
        Max,
    };

    // Without `isFirst` the item has been handed out already, and the tutorial resumes at its use.
    void OpenUI(bool isFirst);

  private:
    Async<> Action(int step) override;
    void PlayCurStep() override;
    void OnSkip() override;
    // Hides the members, the gift and its label.
    void CloseObj();
    Async<> SayBeside(Ref<Object> widget, std::string key);

    Async<> Resume();
    Async<> ChooseCard();
    Async<> IntroduceCard();
    Async<> ShowItems();
    Async<> ShowGift();
    Async<> FlyGiftToSlot();
    Async<> SaveGift();
    Async<> UseGift();
    Async<> LevelUp();
    Async<> PressLevelUp();
    Async<> ExplainAbilities();
    Async<> SayFarewell();
    Async<> Finish();

    Ref<Object> speaker, gift, giftLabel, farewell;
    // The templates of the glows around the card, the item slot and the level-up button.
    std::string _goCardGlow = Glow::UsualEffect, _goItemGlow = Glow::UsualEffect, _goBtnGlow05 = Glow::UsualEffect;
    // The skip flag of the next save.
    bool _isSkipLog = false;
};

} // namespace game
