// One of the three round buttons of MainPageMenuMid. It swings along an arc from place to place, and grows at the centre.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/common/types/check_types.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class MainPageMenuMid;

class CircularMotionButton : public Component {
    COMPONENT(CircularMotionButton)
  public:
    enum Place { LeftPlace, CentrePlace, RightPlace, PlaceCount };

    void Release();
    void SetBtnName(std::string_view key);

    // Sets the new flag, which the new mark follows.
    void SetNewBadge(bool isNew) { IsNew = isNew; }

    // Switches the new mark alone.
    void ShowBadge(bool isShown) { NewIcon->SetActive(isShown); }

    void Lock() { SetLocked(true); }

    void UnLock() { SetLocked(false); }

    // Returns whether a move is running.
    bool IsActive() const { return active; }

    // A tap on a side button turns the wheel so that it comes to the centre.
    void ClickBtn();

    // These start a whole move to the neighbouring place.
    void moveLeft() { move(true); }

    void moveRight() { move(false); }

    void move(bool isLeft);

    // Aims a drag at the neighbouring place.
    void SetDragTargetPos(bool isLeft);
    void moveDrag(float nomalize);
    // Finishes the dragged move, or turns it back.
    void Snap(bool goesOn);
    void DragEndEffect();

    void ShowBtnNameEffect();
    // Shows the title and the play button at the centre, and the label elsewhere.
    void ShowTitle_PlayBtn_BtnName();

    Ref<MainPageMenuMid> parent;
    Ref<Image> RayTarget;
    Ref<Object> LockImage;
    CHECK_TYPES Type_ = CHECK_TYPES::NULL_;
    int CurrentIndex = LeftPlace;
    bool IsLock = true;
    Value<bool> IsNew;

  private:
    struct Path {
        int from = 0, to = 0;
    };

    void OnStart() override;

    void OnFrame() override { move(); }

    // Takes one frame's step of a running move.
    void move();
    void SetLocked(bool isLocked);
    void AimAt(int place);
    void UpdateTouchable();
    // Returns whether it has arrived.
    bool ShowOnArc(float fraction);

    Ref<Button> Btn;
    Ref<Object> NewIcon;
    Ref<Text> BtnName;
    std::optional<Path> path; // empty before the first move
    bool active = false;
    bool showAfterEffect = false; // this move has reported the button at the centre
    float dragNomalize = 0;
    float snapOffset = 0, snapAx = 0; // the fraction at which the snap starts, and its accumulated steps
};

} // namespace game
