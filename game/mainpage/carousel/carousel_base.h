// What the lobby's two carousels share: the play button and what it opens, the selection, and the handling of a finger.
#pragma once
#include "engine/core/object.h"
#include "engine/input/pointer.h"
#include "game/mainpage/main_page_records.h"
#include "game/ui/common_popups/event_target.h"

namespace engine {
class Animator;
class Button;
} // namespace engine

namespace game {

class FadeFXAnimationControl;

// Smoothstep applied twice: the curve along which the carousels' buttons move.
inline float SmoothTwice(float fraction) { return Smooth(Smooth(fraction)); }

class CarouselBase : public Component {
    COMPONENT(CarouselBase)
  public:
    Ref<Button> GetPlayBtn() const { return PlayBtn; }

    // Enters the centred content, if it is unlocked.
    void ClickPlayBtn();
    // Records the content that has come to the centre.
    void Select(CHECK_TYPES type);

    virtual bool CanStartDrag() const { return true; }

    CHECK_TYPES SelectedType = CHECK_TYPES::NULL_;
    // Repeats each selection, for the tutorials to watch.
    Value<CHECK_TYPES> SelectedTypeUseTutorial{CHECK_TYPES::MAIN_STREAM_CHAPTER};
    // Becomes true when a drag has carried the buttons all the way to their targets.
    Value<bool> DragEnd;
    // Written by the season selection while it opens and while it is open.
    bool isAnotherStoryOpen = false, isSwipe = false;

  protected:
    void OnEnable() override;
    void OnFrame() override;
    // Finds the story's fade, and begins to take touches.
    void StartListening();
    // Fades and bursts a lock picture, and leaves it as it was for the next lock.
    static Async<> PlayUnlockEffect(Ref<Object> lockPicture);
    static void OpenMemberStories();
    void OnPlayTapped();
    static bool HasNews(CHECK_TYPES type, const OptionalBadges& info);

    virtual bool IsLocked(CHECK_TYPES type) const = 0;

    // Called each frame while the finger is down, with the distance it has moved to the left.
    virtual void OnDrag(float leftward) = 0;
    // Called when the finger lifts, with what lay under it at the press and at the release.
    virtual void OnTap(const EventTarget& gesture) = 0;
    virtual void OnRelease() = 0;
    virtual void OnDragEnd() = 0;

    Ref<Button> PlayBtn;
    Ref<Animator> PlayBtnAnim;
    Ref<FadeFXAnimationControl> FadeToQueltStageEffect, FadeToMemberScenarioEffect;
    Vec2 playbtnOriginPosition;
    EventTarget CurrentEventTarget;
    // True once the finger has left the dead zone. It stays so when the finger returns, since the buttons have to return too.
    bool isDraging = false;
    bool isSnapBack = false;

  private:
    void OnFingerDown(Touch touch);
    void OnFingerUp(Touch touch);
    void OnDragEndChanged(bool hasEnded);
    Async<> EnterGroupStory();

    std::optional<int> draggingFinger;
    bool IsPlayBtnClicked = false;
};

} // namespace game
