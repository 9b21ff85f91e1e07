/*
 * Draws one message of a phone conversation: its sender, its text, and an attached picture, voice
 * or video. SetData copies the message out of the manager's read list and switches the parts on or
 * off, and ShowData then fills those in use. From then on the bubble works from its copy, except
 * for the voice display, which follows the screen's current voice frame by frame. A tap on the
 * voice button goes back to the conversation screen, which does the playing, while a video opens
 * as a phone popup.
 */
#include "game/phone/sms/mobile_sms_item.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/voice_player.h"
#include "game/phone/frame/mobile_dot_effect.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/items/mobile_scroll_item_resource.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_param.h"
#include "game/phone/mobile_string_manager.h"
#include "game/phone/sms/mobile_sms_ui.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/player/mobile_sprites.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>
#include <utility>

namespace game {

constexpr float MaxTextWidth = 540, MaxPictureWidth = 640;
// The room above the first of a run of the player's messages.
constexpr float RunGap = 10;

DESCRIBE(MobileSMSItem, Component, FIELD(ProfileObj, "Profile"), FIELD(ProfileImg, "Profile/Picture"), FIELD(Name, "Info/Name"),
         FIELD(EffectDot, "Info/Dots"), FIELD(MsgTextObj, "Info/Bubble"), FIELD(MsgText, "Info/Bubble/Text"), FIELD(mImgRes, "Info/Photo"),
         FIELD(mSoundRes, "Info/Voice"), FIELD(MsgSoundButton, "Info/Voice/Button"), FIELD(MsgSoundIcon, "Info/Voice/Button/Icon"),
         FIELD(MsgSoundSlider, "Info/Voice/Button/Slider"), FIELD(MsgSoundFill, "Info/Voice/Button/Slider/Fill"),
         FIELD(MsgSoundTime, "Info/Voice/Button/Time"), FIELD(MsgVideoButton, "Info/Video"));

void MobileSMSItem::OnWake() { InitSoundButton(); }

void MobileSMSItem::InitSoundButton() {
    // Bound once, on waking. The file is read from msgData at the moment of the tap, so the
    // binding stays right when the bubble is given another message.
    MsgSoundButton->Bind(this, [this] { return scriptSMSUI->ToggleVoice(msgData.AttachFile); });
}

void MobileSMSItem::SetData(Ref<MobileSMSUI> screen, int index, bool isTyping) {
    const auto& messages = CMobileManager::Instance().mListSMSRead;
    scriptSMSUI = screen;
    mItemIndex = index;
    // The index must lie inside the read list, as nothing checks it here. ShowSender reads both
    // this copy and mItemIndex, so they are set before it.
    msgData = messages[index];
    ShowSender(index > 0 && messages[index - 1].Actor == msgData.Actor);

    auto attachment = isTyping ? ATTACH_TYPE::NONE : ATTACH_TYPE(msgData.AttachType);
    // A key of "0" means no text, just as an empty key does.
    bool hasText = !isTyping && !msgData.StringKey.empty() && msgData.StringKey != "0";
    EffectDot->SetActive(isTyping);
    MsgTextObj->SetActive(hasText);
    mImgRes->SetActive(attachment == ATTACH_TYPE::IMG);
    mSoundRes->SetActive(attachment == ATTACH_TYPE::SOUND);
    MsgVideoButton->SetActive(attachment == ATTACH_TYPE::VIDEO);
    if (isTyping) EffectDot->Init();
    else ShowData();
}

void MobileSMSItem::ShowData() {
    auto attachment = ATTACH_TYPE(msgData.AttachType);
    if (MsgTextObj->IsActiveSelf()) ShowText();
    if (attachment == ATTACH_TYPE::IMG) SetImage();
    else if (attachment == ATTACH_TYPE::SOUND) SetVoice();
    else if (attachment == ATTACH_TYPE::VIDEO) SetVideo();
}

void MobileSMSItem::SetVoice() {
    mSoundRes->SetUI(msgData.GroupID);
    ShowVoiceProgress();
}

void MobileSMSItem::SetVideo() { MsgVideoButton->Bind(this, &Self::OnVideo); }

void MobileSMSItem::ShowSender(bool continuesRun) {
    bool isPlayer = msgData.Actor == MEMBER_TYPE::USER;
    ProfileObj->SetActive(!continuesRun && !isPlayer);
    ProfileImg->SetSprite(MobileMemberSprite(msgData.Actor));
    Name->SetActive(!continuesRun);
    Name->SetText(MobileMemberName(msgData.Actor));
    Ref<LayoutGroup> row = GetObject().Get<LayoutGroup>();
    Edges padding = row->padding;
    // The gap goes to a player's message that starts a run and is not the first in the list.
    // Writing 0 otherwise clears what an earlier message left on a reused row.
    padding.top = isPlayer && !continuesRun && mItemIndex > 0 ? RunGap : 0;
    row->SetPadding(padding);
}

void MobileSMSItem::ShowText() {
    std::string text = Replaced(CMobileStringManager::GetString(msgData.StringKey), "{user}", MobileMemberName(MEMBER_TYPE::USER));
    MsgText->SetText(text);
    // One unit more than the measured width, up to the limit: text 200 wide asks for 201, and text
    // 700 wide gets 540.
    MsgText->GetObject().GetOrAdd<LayoutElement>()->SetPreferred(std::min(MsgText->SizeOf(text).x + 1, MaxTextWidth));
}

void MobileSMSItem::SetImage() {
    if (!CResourceManager::GetRourceData(msgData.AttachFile)) {
        // SetData has turned the picture on from the attachment type alone, before anyone looked
        // for the file.
        mImgRes->SetActive(false);
        // The bubble remembers the last id it reported, so showing the same absent picture again
        // raises no second alert.
        if (std::exchange(reportedPicture, msgData.AttachFile) != msgData.AttachFile)
            CPopupManager::Alert(Format("SMS 이미지 : [{0}] 파일이 없습니다!!!", msgData.AttachFile));
        return;
    }
    mImgRes->SetUI(msgData.AttachFile, msgData.GroupID, {this, &Self::OnPictureChanged});
    SetImageUI();
}

void MobileSMSItem::SetImageUI() { mImgRes->ShowPicture(MaxPictureWidth, false); }

void MobileSMSItem::OnPictureChanged() {
    SetImageUI();
    // Row 0 of the list is the top spacer, so message 0 sits in row 1.
    scriptSMSUI->ResetScrollRefreshNot(mItemIndex + 1);
}

void MobileSMSItem::OnFrame() {
    if (scriptSMSUI && mSoundRes->GetObject().IsActiveSelf()) ShowVoiceProgress();
}

void MobileSMSItem::ShowVoiceProgress() {
    Ref<VoicePlayer> voice = scriptSMSUI->CurVoiceObject;
    // The screen has one voice for all its bubbles. Comparing the ids keeps the others on their
    // play icon with the time at zero.
    bool isPlaying = voice && voice->IsPlaying() && voice->CurrentResourceId() == msgData.AttachFile;
    double time = isPlaying ? voice->GetCurrentTime() : 0;
    MsgSoundIcon->Find("Play")->SetActive(!isPlaying);
    MsgSoundIcon->Find("Pause")->SetActive(isPlaying);
    // At 3 seconds of 12 the slider stands at 0.25. `voice` may be null, so it is used only where
    // isPlaying holds.
    MsgSoundSlider->SetValue(isPlaying ? DivideOrZero(float(time), float(voice->GetTotalTime())) : 0);
    MsgSoundFill->SetActive(isPlaying);
    MsgSoundTime->SetText(Utility::GetMMSSTimeMilliSec(time));
}

void MobileSMSItem::OnVideo() {
    if (CMobileCanvasManager::IsReady())
        CMobileCanvasManager::Instance()->Show(MOBILE_POPUP_UI::VIDEO, MobileParam{.resid = msgData.AttachFile});
}

} // namespace game
