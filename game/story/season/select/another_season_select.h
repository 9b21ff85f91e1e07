// The list of seasons, which always comes to rest on one of them.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/app/core/callback.h"
#include "game/app/core/value_callback.h"

namespace engine {
class Button;
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {

// A season's value is its row in the list; NONE and MAX are the spacers at the ends.
enum class Another_Season { NONE, SEASON1, SEASON2, MAX };

enum class MenuType { NONE, MemberScroll, PlayButton };

// The season in focus, and the menu that belongs below it.
struct SeasonFocus {
    Another_Season season;
    MenuType menu;
    bool isUnlocked;
    // Says that the list has come to rest, so that the menu's effects may play.
    bool isEffectPlay;
};

class AnotherSeasonSlot : public Component {
    COMPONENT(AnotherSeasonSlot)
  public:
    void SetUI(Another_Season season);
    // Shows the lock, and ends when it has burst.
    Async<> PlayUnlockAnimation();

    ValueCallback<Another_Season> BtnClick;

  private:
    void OnTap();

    Ref<Image> Img;
    Ref<Object> LockObj;
    Ref<Text> SeasonText;
    Ref<Button> Btn;
    Another_Season Season{};
};

class AnotherSeasonSelect : public Component {
    COMPONENT(AnotherSeasonSelect)
  public:
    static constexpr int SeasonCnt = 2, SeasonMAX = SeasonCnt + 2;

    void Initialize();
    // Glides to the season, unless that is the nearest already.
    void FocusingScroll(Another_Season season);
    // Ends when the season's lock has burst, or at once if the season is out of view.
    Async<> PlayUnLockItem(Another_Season season);
    // Freezes the list while a member's clear effect plays.
    void PlayClearEffect(bool isPlaying);

    // Runs whenever the list starts to move to another season.
    Callback ActionMoving;
    ValueCallback<SeasonFocus> SelectAction;

  private:
    Component* OnGetItemByIndex(int row);
    void OnSeasonTapped(Another_Season season);
    void OnSnapItemNearest(int row);
    void ShowBottomUI(int row, bool isEffectPlay);

    Ref<ListView> LoopListView;
    bool isPlayClearEffect = false;
};

} // namespace game
