// The way into the members' stories (the first season) and into the second season, which it also unlocks.
#pragma once
#include "game/app/core/callback.h"
#include "game/common/types/member_type.h"
#include "game/story/season/select/another_season_select.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class AnotherSeasonSelectBottomMenu;
class AnotherSeasonSelectMemberMenu;
class AnotherSeasonSelectPlayMenu;
class CSoundObject;
class MemberSelectIntro;

class PopupAnotherSeasonSelect : public Popup {
    POPUP(PopupAnotherSeasonSelect)
  public:
    // The opener sets the four fields below first.
    void Initialize();
    // While the introduction runs, this ends only that.
    void Close();

    void OnBackKeyPress() override { Close(); }

    Another_Season GetCurSelectSeason() const { return SelectSeason; }

    MenuType GetSelectMenuType() const { return SelectMenuType; }

    // Returns the template of the effect for a finished story, which the member slots copy.
    Ref<Object> ClearEffect() const { return _clearFx; }

    // A second later, shows the menu in use, and the particles if that is the play button.
    Async<> DelayEnableParticle();

    // The steps of the tutorial that unlocks the second season.
    void FocusSecondSeason();
    Async<> UnlockSecondSeason();
    Ref<Object> PlayButton() const;

    // The season that is in focus at first.
    Another_Season _clearSeason = Another_Season::SEASON1;
    // The member to whom the list scrolls, and the one whose story has just been finished.
    MEMBER_TYPE _playMemberType = MEMBER_TYPE::MEMBER_TOVIK, _clearMemberType = MEMBER_TYPE::MEMBER_NONE;
    // Runs once, when the popup closes.
    Callback _closeAction;

  private:
    void OnDestroy() override;
    void InitUI();
    Async<> PlayIntro();
    Async<> StartAnother2Tutorial();
    void ShowUI();
    void ShowTitle(bool show);
    void OnListMoving();
    void OnSeasonFocused(SeasonFocus focus);
    void ShowBottomMenu(bool isUnlocked, bool isEffectPlay, bool isTutorial);
    void ShowPlayEffect(bool isEffectPlay, bool isUnlocked);
    void StopPlaySound();
    void PointOutMember();
    Async<> CelebrateMember(MEMBER_TYPE member);
    void OnPlayTapped();

    Ref<AnotherSeasonSelect> SeasonSelect;
    Ref<AnotherSeasonSelectBottomMenu> BottomMenu;
    Ref<AnotherSeasonSelectMemberMenu> memberMenu;
    Ref<AnotherSeasonSelectPlayMenu> playMenu;
    Ref<Object> content, ObjSeasonSelectParticle, _clearFx;
    Ref<Button> BtnClose;

    Another_Season SelectSeason = Another_Season::NONE;
    MenuType SelectMenuType = MenuType::NONE;
    bool IsStartAnother2Tutorial = false;
    Ref<MemberSelectIntro> _AnotherIntro;
    Ref<CSoundObject> _objPlayEffectSound;
};

} // namespace game
