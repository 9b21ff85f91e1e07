// A second form of the lobby's middle menu: three round buttons that turn like a wheel. The lobby does not use it.
#pragma once
#include "game/mainpage/carousel/carousel_base.h"
#include <array>

namespace game {

class CircularMotionButton;

class MainPageMenuMid : public CarouselBase {
    COMPONENT(MainPageMenuMid)
  public:
    void Init(Ref<Animator> animator);
    // Places the buttons, the titles and the play button for the present screen.
    void CalculatePositon();
    // Unlocks one content's button, and ends when it is free. Ends at once if it has no button.
    Async<> OpenContent(CHECK_TYPES type, bool ShowOpenEffect);
    void Release();
    Ref<Object> trPhotoAlbumButton() const;

    // These turn the wheel by one place.
    void moveLeft() { Turn(true); }

    void moveRight() { Turn(false); }

    // Turns the wheel by one step of a drag. The fraction is positive to the left.
    void moveDrag(float nomalize);

    // Returns the content's index in BtnTitleList.
    static int TypeConvertIndex(CHECK_TYPES type);
    // A locked content's title and play button stay hidden.
    void TitleEffectIn(CHECK_TYPES type, bool isLock);
    void TitleEffectOut(CHECK_TYPES type, bool isLock);
    void PlayBtnEffectIn(bool isLock);
    void PlayBtnEffectOut(bool isLock);

    void SetBadgeInfo(const OptionalBadges& info);
    void SetBadgeInfo(CHECK_TYPES type, bool isNew);
    void UpdatePlayButtonNewIcon();

    // The left, centre and right place, and the buttons in the order of their first places.
    std::vector<Ref<Object>> PositionList;
    std::vector<Ref<CircularMotionButton>> MovingBtnList;
    std::vector<Ref<Object>> BtnTitleList;
    // An arc's centre is (start + end) * halfValue - (0, Yvalue). The second values serve the move between the outer places.
    float halfValue = -0.5f, halfValue2 = 0.5f, Yvalue = 0.5f, Yvalue2 = -4;

  private:
    static constexpr int TitleCount = 4;

    bool IsLocked(CHECK_TYPES type) const override;
    void OnDrag(float leftward) override;
    void OnTap(const EventTarget& gesture) override;
    void OnRelease() override;
    void OnDragEnd() override;
    void SetUpOnce();
    void PlaceButtons(Vec2 canvas);
    void PlaceTitles(Vec2 canvas);
    void Turn(bool isLeft);
    void HideTitlesAndPlayButton();
    Object& PrepareTitle(CHECK_TYPES type, bool isLock);
    Object& PreparePlayButton(bool isLock);
    Ref<CircularMotionButton> ButtonOf(CHECK_TYPES type) const;

    Ref<CircularMotionButton> PhotoAlbum, QueltAndMemberStory, Mobile;
    Ref<Object> PlayMemberstory, PlayBtnNew, BGEffectObject, swipeArea;
    std::array<Vec2, TitleCount> BtnTitlePosition;
    std::vector<int> mTitleObjSiblingIndexList;
    int mPlayBtnSiblingIndex = 0;
    bool IsInit = false;
};

} // namespace game
