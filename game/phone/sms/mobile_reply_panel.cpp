/*
 * Lets the player pick a reply and reports the steps as events, leaving the sending itself to
 * whoever listens to SendTapped. Two observed values carry the state: isShowSelectedUI opens and
 * closes the sheet through EnableBottomSeletUI, and SelectedIndex switches the send button through
 * SetSendButtonState. SetSelectData must come first, since taps on the field are ignored until it
 * has offered a choice. Withdraw undoes that.
 */
#include "game/phone/sms/mobile_reply_panel.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/scene/styles.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/phone/items/mobile_selected_item.h"
#include "game/phone/items/mobile_typing_field.h"
#include "game/phone/mobile_string_manager.h"
#include "game/ui/popup/popup_button_layout.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

constexpr int MaxReplies = 3;
constexpr float ClosedY = -550, SlideSeconds = 0.3f;
// Longer than the slide of 0.3 seconds, so Opened is raised about 0.2 seconds after the sheet has
// come to rest.
constexpr double OpeningSeconds = 0.5;

DESCRIBE(MobileReplyPanel, Component, FIELD(TouchArea, "TouchArea"), FIELD(BottomUI, "Bottom/Sheet"),
         FIELD(SelectedObj, "Bottom/Sheet/Replies"), FIELD(SelectedChildObj, "Bottom/Sheet/Reply"),
         FIELD(SelectTouchArea, "Bottom/Sheet/Bar/Field"), FIELD(SelectEffObj, "Bottom/Sheet/Bar/Field/Highlight"),
         FIELD(mTypeWirte, "Bottom/Sheet/Bar/Field/Input"), FIELD(SelectedButton, "Bottom/Sheet/Bar/Send"),
         FIELD(SendButtonOff, "Bottom/Sheet/Bar/SendOff"));

void MobileReplyPanel::OnWake() {
    SelectTouchArea->Bind(this, &Self::OnFieldTap);
    TouchArea->Bind(this, &Self::OnOutsideTap);
    SelectedButton->Bind(this, &Self::OnSendTap, LongRest);
    SelectedIndex.Bind(this, [this](int index) { SetSendButtonState(index != -1); });
    isShowSelectedUI.Bind(this, &Self::EnableBottomSeletUI);
}

void MobileReplyPanel::SetSelectData(const MobileBranchDB& choice, bool onlyTyped) {
    isEnbleBottomUI = true;
    sendsOnlyTyped = onlyTyped;
    // Reads isEnbleBottomUI for the prompt and the highlight, so the flag is set before.
    ShowPrompt();
    // The rows are made once and reused: on a later call the list already holds three and the loop
    // does not run.
    for (int i = int(SelectObjectList.size()); i < MaxReplies; ++i) {
        SelectObjectList.push_back(MobileSelectedItem::Create(SelectedChildObj, SelectedObj, i));
        SelectObjectList.back()->GetObject().Get<Button>()->Bind(this, [this, i] { OnReplyTap(i); }, LongRest);
    }
    for (Ref<MobileSelectedItem> row : SelectObjectList) {
        // With two options, rows 0 and 1 are filled and row 2 is hidden.
        bool isOffered = row->itemIndex < int(choice.Branch.size());
        row->SetActive(isOffered);
        if (!isOffered) continue;
        row->BrancheInfo = choice.Branch[row->itemIndex];
        row->SetUI();
        row->IsSelected(false);
    }
}

void MobileReplyPanel::Withdraw() {
    // Cleared before the panel closes, because EnableBottomSeletUI reads it to decide on the
    // highlight.
    isEnbleBottomUI = false;
    isShowSelectedUI = false;
    ShowPrompt();
}

void MobileReplyPanel::StopTyping() { mTypeWirte->StopTyping(); }

void MobileReplyPanel::ShowPrompt() {
    // A reply still waiting to be typed out would otherwise set SelectedIndex after it has been
    // cleared here.
    offering.Stop();
    SelectedIndex = -1;
    mTypeWirte->ShowPrompt(GetString(isEnbleBottomUI ? "Common_Info_Enter_Message" : "Error_Notification_Cannot_Select_Message"),
                           StyleColor("phone-prompt"));
    SelectEffObj->SetActive(isEnbleBottomUI);
}

void MobileReplyPanel::SetSendButtonState(bool isActive) {
    SelectedButton->SetActive(isActive);
    SendButtonOff->SetActive(!isActive);
    if (isActive) SelectEffObj->SetActive(false);
}

void MobileReplyPanel::EnableBottomSeletUI(bool isOpen) {
    TouchArea->SetActive(isOpen);
    SelectedObj->SetActive(isOpen);
    // The highlight invites a tap on the field, so it needs an open choice, no reply picked and a
    // closed panel.
    SelectEffObj->SetActive(isEnbleBottomUI && SelectedIndex == -1 && !isOpen);
    if (isOpen) {
        sliding = SlideUp();
        return;
    }
    // The panel may close in the middle of its slide. Stopping the routine keeps Opened from being
    // raised, and stopping the tween keeps it from moving the sheet up again.
    sliding.Stop();
    Tween::StopAll(BottomUI);
    BottomUI->SetPosition({BottomUI->GetPlacement().position.x, ClosedY, 0});
    mTypeWirte->ScrollToTop();
}

Async<> MobileReplyPanel::SlideUp() {
    CSoundManager::PlayTouchSound();
    MoveTo(*BottomUI, {BottomUI->GetPlacement().position.x, 0, 0}, SlideSeconds, Ease::OutCubic);
    // The move is not awaited; this wait sets how long the routine counts as running, and taps
    // outside are ignored for that time.
    co_await Seconds(OpeningSeconds);
    Opened(true);
}

// A tap that is ignored does not lock the button, since the choice may come at any moment.
Async<> MobileReplyPanel::OnFieldTap() {
    if (!isEnbleBottomUI || isShowSelectedUI) co_return;
    isShowSelectedUI = true;
    co_await RealSeconds(LongRest);
}

Async<> MobileReplyPanel::OnOutsideTap() {
    if (IsBottomShowUI()) co_return;
    isShowSelectedUI = false;
    co_await RealSeconds(LongRest);
}

void MobileReplyPanel::OnReplyTap(int index) {
    CSoundManager::PlayTouchSound();
    ClickSelected(index);
}

void MobileReplyPanel::ClickSelected(int index) {
    Picked(true);
    for (Ref<MobileSelectedItem> row : SelectObjectList) row->IsSelected(row->itemIndex == index);
    // Rows are created in order, so the position in the list equals itemIndex.
    mTypeWirte->TypeOut(CMobileStringManager::GetString(SelectObjectList[index]->BrancheInfo.Preview), StyleColor("phone-text"));
    offering = OfferToSend(index);
}

Async<> MobileReplyPanel::OfferToSend(int index) {
    if (sendsOnlyTyped) {
        // Drops the earlier pick while the new text is typed. Going from reply 0 to reply 2 takes
        // the index from 0 to -1 and then to 2, and the send button is off in between.
        SelectedIndex = -1;
        co_await mTypeWirte->Typed();
    }
    SelectedIndex = index;
}

void MobileReplyPanel::OnSendTap() {
    StopTyping();
    // SetSendButtonState already hides the button at -1, but the index is checked here again
    // before SendTapped is raised.
    if (SelectedIndex == -1) CPopupManager::ShowTitleNotice("Mobile_SMS_UI_004", "Mobile_SMS_UI_005", ButtonLayOutType::ONE, "Common_OK");
    else SendTapped(true);
}

} // namespace game
