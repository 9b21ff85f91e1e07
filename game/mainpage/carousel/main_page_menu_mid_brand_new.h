// The lobby's content carousel: a row of large buttons that the player drags, with a title and a play button for the centred one.
#pragma once
#include "engine/tween/tween.h"
#include "game/mainpage/carousel/carousel_base.h"

namespace game {

class MainPageMidButton;
class MainPageMidButtonTitle;

class MainPageMenuMidBrandNew : public CarouselBase {
    COMPONENT(MainPageMenuMidBrandNew)
  public:
    // The distance between neighbouring buttons.
    static constexpr int padding = 540;

    void Init(Ref<Animator> animator);
    // Makes a locked button and a title for each row of the table "Mainlobby".
    void MakeButtonAndMakeTitleAndSetPosition();
    // Unlocks the buttons of the open contents, and selects the group story if nothing is selected.
    void SetButtonLockState();
    // Unlocks one content's button, and ends when it is free. Ends at once if it has no button.
    Async<> OpenContent(CHECK_TYPES type, bool ShowOpenEffect);
    void Release();

    // Shifts the row by the content's index, which centres it if the first button is centred. Forced, it does not glide.
    void WantToShowMidButton(CHECK_TYPES type, bool isForce);
    // Returns false during a snap, in which a drag would aim the buttons from places that they have not reached, and without buttons.
    bool CanStartDrag() const override;
    // Moves the buttons by one step of a drag. The fraction is positive to the left.
    void SwipeMove(float nomalize);
    // Puts the buttons back where a swipe found them, because the finger now pulls past the carousel's end.
    void TakeSwipeBack();
    // Slides the play button in, or hides it for a locked content.
    void PlayBtnEffectIn(bool isLock);

    void SetBadgeInfo(const OptionalBadges& info);
    void SetBadgeInfo(CHECK_TYPES type, bool isNew);
    void UpdatePlayButtonNewIcon();

    // Returns the last button of this type, or null.
    Ref<MainPageMidButton> GetButton(CHECK_TYPES type) const;
    // Returns false for a type without a button.
    bool GetLockState(CHECK_TYPES type) const;
    Ref<Object> trPhotoAlbumButton() const;

    std::vector<Ref<MainPageMidButton>> ButtonList;
    std::vector<Ref<MainPageMidButtonTitle>> TitleList;

  private:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;

    bool IsLocked(CHECK_TYPES type) const override { return GetLockState(type); }

    void OnDrag(float leftward) override;
    void OnTap(const EventTarget& gesture) override;
    void OnRelease() override;
    void OnDragEnd() override;
    void OnPlayBtnClicked();
    void AddContent(const MainLobbyMidButtonData& row, int count);
    Ref<MainPageMidButton> FirstButton(CHECK_TYPES type) const;

    Ref<Object> BtnPrefab, TitlePrefab, ButtonContainer, TitleContainer, TouchArea;
    Tween playbtnTweener;
    float fullDragLength = 0;
};

} // namespace game
