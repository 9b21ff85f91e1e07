// Announces a phone event: a full screen for a call, and a banner for a message or a post.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupMobileNotifications : public Popup {
    COMPONENT(PopupMobileNotifications)
  public:
    // In the tutorial, nothing counts down and the event cannot be rejected.
    void Init(MEMBER_TYPE member, MOBILE_TYPE kind, const MobileGroupDB& event, bool isTutorial, int secondsRung);
    // Returns the icon of the OK button, or null.
    Ref<Object> GetObjBtnOkTarget() const;

    void OnBackKeyPress() override;

  private:
    void SetData(MEMBER_TYPE member);
    void ShowCaller(MEMBER_TYPE member);
    void ShowBanner(MEMBER_TYPE member);
    void SetButtons(MEMBER_TYPE member);
    Async<> Confirm();
    Async<> UpdateTimer(int secondsRung);
    // Rings and vibrates until the call is answered.
    Async<> KeepRinging();
    void OnOk();
    void OnCancel();
    void Reject();

    bool IsCall() const { return kind == MOBILE_TYPE::VOICE_CALL || kind == MOBILE_TYPE::VIDEO_CALL; }

    Ref<Button> BtnOK, BtnCancel;
    Ref<Text> TxtCancel, TxtdOK, TxtName, TxtMsg, TxtTimer;
    Ref<Object> ObjCancelAct, ObjCancelDeact;
    // Only the banner has these.
    Ref<Object> objProfile, objAlertSpecificity, objSNSUser, SMSIcon, SNSIcon;
    Ref<Image> ImgProfileBG, ImgProfile;
    // Only the call has these.
    Ref<Object> ImgDimBg, CosmeticBGParent, CosmeticBGObj;

    MOBILE_TYPE kind = MOBILE_TYPE::NONE;
    MobileGroupDB event;
    bool isTutorial = false;
};

// Opens the store's review page after the one call that is meant to, if it came straight from a notification to an adult.
void AskForStoreReviewAfter(long gdid);

} // namespace game
