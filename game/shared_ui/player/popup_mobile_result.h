// Shows how much closer a member has come. Await its Answer: the OK button and the back key both give it.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"
#include <string>

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMember;

class PopupMobileResult : public Popup {
    POPUP(PopupMobileResult)
  public:
    // The member may be null, and an empty key labels the button "OK".
    void Init(MEMBER_TYPE memberType, Ref<CMember> member, const std::string& buttonKey, long gain);
    // Hides the title, which speaks of a finished phone event.
    void UseOnlyAgency();

    void OnBackKeyPress() override { Close(FirstButton); }

  private:
    void ShowGauge(MEMBER_TYPE memberType, Ref<CMember> member, long gain);
    Async<> SetSlider(Ref<CMember> member, long gain);
    Async<> FillGauge(float from, float to);

    Ref<Image> mImgIcon, mImgBG, mMemberIcon;
    Ref<Object> mCompleteTitleImg, IntimacyObj, mGaugeEffectObj;
    Ref<Text> mLevelText, mAddIntimacy, mOKBtnText;
    Ref<Slider> mIntimacySlider;
    Ref<Button> mOKBtn;
};

} // namespace game
