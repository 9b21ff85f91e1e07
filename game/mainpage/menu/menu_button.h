// AMenuButton, a button of the lobby's bars and drawer, with a lock, a badge dot and an event mark. Its owner decides what a tap opens.
// Its layout may have the children "Layout" (its face) and "IconLock" with the particles "Fx_unlock/unlock".
#pragma once
#include "engine/core/object.h"
#include "engine/render/sprite.h"
#include "game/app/core/callback.h"
#include "game/mainpage/main_page_records.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class AMenuButton : public Component {
    COMPONENT(AMenuButton)
  public:
    // Prepares the button once. Its owner calls this first if it sets up a button that has never been shown.
    void Init();
    // Destroys the button.
    void Release();

    void SetType(CHECK_TYPES type) { Type_ = type; }

    CHECK_TYPES Get_Type() const { return Type_; }

    // An empty sprite leaves the icon as it is.
    void SetButton(CHECK_TYPES type, Sprite sprite, std::string_view text);

    // The callback is given the button's type at each tap.
    template <class C, class F> void SetCallback(C* owner, F callback) { BtnCallback = Handler::Of<CHECK_TYPES>(owner, callback); }

    // These three do nothing on a button without a lock overlay.
    void Lock();
    void UnLock();
    void UnLockEffect();

    // Shows the badge dot with a pop.
    void SetNewIcon();
    // Switches the badge dot, even on a locked button.
    void SetBadge(bool isOn);
    bool HasBadge() const;
    void SetBadgeInfo(const OptionalBadges& info);
    void SetEventIcon(bool isOn);

    Ref<Button> Btn;
    Ref<Text> BtnText;
    Handler BtnCallback;
    // Runs after every tap, for the gacha tutorial.
    Callback TutorialGachaCallBack;
    // Where the drawer places the button when it opens.
    Vec2 TargetPosition;

  protected:
    void OnWake() override { Init(); }

  private:
    void OnTap();
    Async<> PlayUnlock();
    void ShowLocked(bool isLocked);
    void HideMarks();

    Ref<Image> NewIcon, BtnImage, EventIcon;
    Ref<Object> LockImage; // a plain lock picture of older layouts
    Ref<Object> LockFx, EventEffect;
    CHECK_TYPES Type_ = CHECK_TYPES::NULL_;
    bool IsInit = false;
};

} // namespace game
