// One large button of the content carousel. It follows a drag, grows toward the centre, and snaps into place.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include "game/mainpage/main_page_records.h"

namespace engine {
class Image;
}

namespace game {

class MainPageMenuMidBrandNew;
class MainPageMidButtonTitle;

class MainPageMidButton : public Component {
    COMPONENT(MainPageMidButton)
  public:
    void Init(Ref<MainPageMenuMidBrandNew> carousel, int index, int buttonCount, int padding);
    void SetData(const MainLobbyMidButtonData& row, Ref<MainPageMidButtonTitle> title);
    void Release();

    void Lock();
    void UnLock();

    // The mark shows on the carousel's play button, while this button is centred.
    void SetNew(bool flag) { isNew = flag; }

    bool IsNew() const { return isNew; }

    bool IsLock() const { return isLock; }

    // Returns whether a snap is running.
    bool IsActive() const { return active; }

    CHECK_TYPES ButtonCheckType() const { return buttonCheckType; }

    // False for the last and for the first button, while it is centred.
    bool LeftSwipeAble() const;
    bool RightSwipeAble() const;

    // Aims at the neighbouring place.
    void SetTargetPosition(bool isLeft);
    // Moves the resting place itself by this many places to the left.
    void SetTargetPosition_Force(int index);
    // Shows the button at this fraction of a drag to its target.
    void SwipeMove(float nomalize);
    // Starts the glide to the target, or back to the resting place. A forced snap arrives in its first step.
    void Snap(bool isSnapBack, bool isForce);
    // Takes one frame's step of a running snap.
    void SnapMove();
    // Ends the move at its target, with a small punch.
    void DragEndEffect();

    Ref<MainPageMidButtonTitle> TitleObj;
    Ref<Object> LockIcon;

  private:
    void SetScale(float scale);

    bool IsBoundForCentre() const { return TargetPosition.x == 0; }

    bool HasArrived() const;
    void ReportWhenSelected();
    void FinishSnap();

    Ref<MainPageMenuMidBrandNew> Parent;
    Ref<Image> picture;
    CHECK_TYPES buttonCheckType = CHECK_TYPES::NULL_;
    bool isLock = false, isNew = false;
    int OrderIndex = 0, LastOrderIndex = 0;
    Vec2 Padding;
    Vec2 CurrentPostion, TargetPosition; // where it rests, and where the present move ends
    bool active = false;
    bool showAfterEffect = false; // this move has reported the button as selected
    float snapNomalize = 0; // the fraction of the last drag step
    float snapOffset = 0; // the fraction at which the snap starts
    float movesnapAx = 0, snapAx = 0; // the snap's accumulated steps: for the position, and for the scale and title
    Tween punch;
};

} // namespace game
