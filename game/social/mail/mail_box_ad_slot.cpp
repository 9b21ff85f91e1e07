#include "game/social/mail/mail_box_ad_slot.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/ads/ad_offer.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/social/mail/popup_mail.h"

namespace game {

DESCRIBE(MailBoxAdSlot, Component, FIELD(ItemImage, "ItemSlot/Box/ItemImg"), FIELD(ItemQty, "ItemSlot/Title/Number"),
         FIELD(AdViewBtn, "BtnGroup/BtnGetReward"), FIELD(CoolTimerObject, "BtnGroup/TimeText"),
         FIELD(CoolTimeText, "BtnGroup/TimeText/Text"), FIELD(CountObject, "BtnGroup/TimeText2"),
         FIELD(CountText, "BtnGroup/TimeText2/String"));

void MailBoxAdSlot::OnWake() { AdViewBtn->Bind(this, &Self::OnTap, ShortRest); }

void MailBoxAdSlot::Init(const ADStateData& state, Ref<PopupMail> parent) {
    adStateData = state;
    _Parent = parent;
    inappData = CInappAdsManager::GetInappAdData(state.gdid);
    if (!inappData) return BtnDisable();

    ShowRewardTypeIcon(ItemImage, inappData->Reward_Item_Type);
    ItemQty->SetNumber(inappData->Reward_Item_Value);
    CheckLimitCondition();
}

void MailBoxAdSlot::CheckLimitCondition() {
    if (inappData->Advert_Limit_Type == AdLimitType::Count) CheckShowAbleCount(adStateData.now_value);
    else CheckRemainingADCoolTime(adStateData.remain_ts);
}

// A limit by time.
void MailBoxAdSlot::CheckRemainingADCoolTime(long remainingSeconds) {
    CountObject->SetActive(false);
    if (remainingSeconds <= 0) CanShowAdbyCooltime();
    else CannotShowAdbyCooltime(remainingSeconds);
}

void MailBoxAdSlot::CanShowAdbyCooltime() {
    SetCooltime(0);
    BtnEnable();
}

void MailBoxAdSlot::CannotShowAdbyCooltime(long remainingSeconds) {
    SetCooltime(remainingSeconds);
    BtnDisable();
}

void MailBoxAdSlot::SetCooltime(long seconds) {
    if (seconds > 0) CoolTimerObject->SetActive(true);
    cooldown.Start(seconds, CoolTimeText, {this, &Self::CanShowAdbyCooltime});
}

// A limit by count.
void MailBoxAdSlot::CheckShowAbleCount(int watched) {
    CoolTimerObject->SetActive(false);
    SetShowAbleCount(watched);
    if (watched < inappData->Limit_Value) BtnEnable();
    else BtnDisable();
}

void MailBoxAdSlot::SetShowAbleCount(int watched) {
    const long limit = inappData->Limit_Value;
    CountObject->SetActive(true);
    CountText->SetText(GetStringFormat("MemberStory_UI_008", limit - watched, limit));
}

// The button.
void MailBoxAdSlot::BtnEnable() {
    SetButtonState(true);
    CorvaneLog::SendCorvaneLog_AD_View(AdPlacement::Mailbox);
}

void MailBoxAdSlot::BtnDisable() { SetButtonState(false); }

void MailBoxAdSlot::SetButtonState(bool isEnabled) {
    AdViewBtn->GetObject().Find("Box")->SetActive(isEnabled);
    AdViewBtn->GetObject().Find("Box_Off")->SetActive(!isEnabled);
    AdViewBtn->SetInteractable(isEnabled);
}

void MailBoxAdSlot::OnTap() {
    if (IsWithinAdLimit(inappData.get(), adStateData, cooldown.IsRunning())) RunWhileAlive(WatchForReward());
    else ShowAdLimitNotice();
}

Async<> MailBoxAdSlot::WatchForReward() {
    if (!co_await WatchAdvert(adStateData.gdid)) co_return;
    const std::string id = CInappAdsManager::GetTransactionId();
    auto onStates = [this, id](const std::vector<ADStateData>& states, const RewardDB& reward) { OnRewarded(states, reward, id); };
    try {
        co_await CInappAdsManager::SendToServerADView(adStateData.gdid, id, onStates);
    } catch (const PacketException&) {
        _Parent->SetScrollRectSize(false);
    }
}

void MailBoxAdSlot::OnRewarded(const std::vector<ADStateData>& states, const RewardDB& reward, const std::string& transactionId) {
    if (!states.empty()) Init(states.front(), _Parent);
    CorvaneLog::SendCorvaneLog_AD_Reward(AdPlacement::Mailbox, transactionId, &reward);
}

} // namespace game
