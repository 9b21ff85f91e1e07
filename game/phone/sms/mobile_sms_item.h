// The bubble of one message. It only draws: the conversation screen times the messages, so a bubble may be recycled at any moment.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileDotEffect;
class MobileSMSUI;
class MobileScrollItemImg;
class MobileScrollItemSound;

class MobileSMSItem : public Component {
    COMPONENT(MobileSMSItem)
  public:
    // Shows the read message at this index, or the dots while its sender is typing it.
    void SetData(Ref<MobileSMSUI> screen, int index, bool isTyping);

    // Returns the index of the message in the read list, or -1.
    int ItemIndex() const { return mItemIndex; }

  private:
    void OnWake() override;
    void InitSoundButton();
    void OnFrame() override;
    void ShowSender(bool continuesRun);
    void ShowData();
    void ShowText();
    void SetImage();
    void SetImageUI();
    void SetVoice();
    void SetVideo();
    void OnPictureChanged();
    void ShowVoiceProgress();
    void OnVideo();

    Ref<Object> ProfileObj, MsgTextObj;
    Ref<Image> ProfileImg;
    Ref<Text> Name, MsgText, MsgSoundTime;
    Ref<MobileDotEffect> EffectDot;
    Ref<MobileScrollItemImg> mImgRes;
    Ref<MobileScrollItemSound> mSoundRes;
    Ref<Button> MsgSoundButton, MsgVideoButton;
    Ref<Object> MsgSoundIcon, MsgSoundFill;
    Ref<Slider> MsgSoundSlider;

    Ref<MobileSMSUI> scriptSMSUI;
    MobileSMSDB::Message msgData;
    int mItemIndex = -1;
    // The picture whose absence the player has been told of.
    long reportedPicture = 0;
};

} // namespace game
