// The strip at the bottom of every story map: a fold-out menu of other contents, the phone, the magic shop and today's condition.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/common/types/check_types.h"

namespace engine {
class Button;
}

namespace game {

class MapBottomUIControl : public Component {
    COMPONENT(MapBottomUIControl)
  public:
    // Both also label the button with its content's title.
    void BtnLock(Ref<Button> button, CHECK_TYPES content);
    void BtnUnLock(Ref<Button> button, CHECK_TYPES content);
    // Bursts the button's lock, and opens it after a second.
    Async<> BtnUnLockEffect(Ref<Button> button);
    // Opens the button of a content, if the bar has one.
    void AlreadyOpenContent(CHECK_TYPES content);
    void CheckShowBtnBadge();

    // Plays the opening effects that the story map's manager has queued.
    void CheckWillOpenContent() { RunWhileAlive(ShowContentOpenEffect()); }

    // Opens the menu. The action runs when it has faded in.
    void ShowButtonClick(Callback afterFadeIn = {});
    // Returns whether the menu is open, and closes it if asked to.
    bool ActiveOpenMenuObject(bool close);
    // Shows the bar and its menu button as far as the tutorial has come.
    void TutorialStateCheck();

    // Shows today's condition, and asks the server first if none is known.
    void SetTodayConditionBuff();
    void ShowTodayCondition();
    // Refreshes the icon after a new condition has been drawn.
    void SetRenewalTodayConditionBuff();

    // Returns null on a bar without that button.
    Ref<Object> GetMagicShopBtn() const;

    void Release() { GetObject().Destroy(); }

  private:
    // A button of the menu, the content that it stands for and the screen to which it leads.
    struct MenuEntry {
        Ref<Button> button;
        CHECK_TYPES content;
        int uiId;
    };

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    std::vector<MenuEntry> MenuEntries() const;
    void BindButtons();
    Async<> OpenPhone();
    Async<> FadeMenuIn(Callback afterFadeIn);
    Async<> ShowContentOpenEffect();
    // Returns false for a content that has no effect here.
    Async<bool> ShowOpenContentEffect(CHECK_TYPES content);
    Async<> RevealPhone();

    // Today's condition; defined in map_today_condition.cpp.
    bool HideConditionIfTooEarly();
    Async<> FetchTodayCondition();
    void OpenTodayCondition();
    void FillTodayCondition();
    void ShowConditionTime(long seconds);

    Ref<Button> ShowButton, CloseButton, TodayConditionButton;
    Ref<Object> OpenMenuObject;
    Ref<Button> ShopButton, GaChaButton, CostumeButton, AgencyButton, CardManageButton;
    // A bar may lack these.
    Ref<Button> MemberStoryButton, QueltStageButton, MobileButton, MagicShopButton;
};

} // namespace game
