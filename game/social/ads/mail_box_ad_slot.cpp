/*
 * Offers one advert in the mailbox and collects its reward. Init takes the server's state for the
 * advert, looks up the matching table row and shows either the views that are left or a cooldown.
 * A tap checks the limits again, plays the advert and then asks the server for the reward. The
 * first state in the answer goes back into Init, so the slot redraws itself with the new count or
 * cooldown.
 */
#include "game/social/ads/mail_box_ad_slot.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/social/ads/ad_offer.h"
#include "game/social/ads/inapp_ads_manager.h"
#include "game/social/mail/popup_mail.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

DESCRIBE(MailBoxAdSlot, Component, FIELD(ItemImage, "ItemSlot/Box/ItemImg"), FIELD(ItemQty, "ItemSlot/Title/Number"),
         FIELD(AdViewBtn, "BtnGroup/BtnGetReward"), FIELD(CoolTimerObject, "BtnGroup/TimeText"),
         FIELD(CoolTimeText, "BtnGroup/TimeText/Text"), FIELD(CountObject, "BtnGroup/TimeText2"),
         FIELD(CountText, "BtnGroup/TimeText2/String"));

void MailBoxAdSlot::OnWake() { AdViewBtn->Bind(this, &MailBoxAdSlot::OnTap); }

void MailBoxAdSlot::Init(const ADStateData& state, Ref<PopupMail> parent) {
    adStateData = state;
    _Parent = parent;
    inappData = CInappAdsManager::GetInappAdData(state.gdid);
    if (!inappData) return SetAvailable(false);

    ShowRewardTypeIcon(ItemImage, inappData->Reward_Item_Type);
    ItemQty->SetNumber(inappData->Reward_Item_Value);
    if (inappData->Advert_Limit_Type == AdLimitType::Count) CheckShowAbleCount();
    else SetCooltime(state.remain_ts);
}

void MailBoxAdSlot::CheckShowAbleCount() {
    const long limit = inappData->Limit_Value;
    CoolTimerObject->SetActive(false);
    CountObject->SetActive(true);
    // With a limit of 5 and 2 views used, the text gets 3 and 5. Once 5 are used, the button goes
    // off.
    CountText->SetText(GetStringFormat("MemberStory_UI_008", limit - adStateData.now_value, limit));
    SetAvailable(adStateData.now_value < limit);
}

void MailBoxAdSlot::SetCooltime(long seconds) {
    // The callback comes back here with 0 seconds, so the button is set afresh when the countdown
    // ends. Start must precede IsRunning, which decides the button's state.
    cooldown.Start(seconds, CoolTimeText, {this, [this] { SetCooltime(0); }});
    CountObject->SetActive(false);
    SetAvailable(!cooldown.IsRunning());
    if (cooldown.IsRunning()) CoolTimerObject->SetActive(true);
}

void MailBoxAdSlot::SetAvailable(bool isAvailable) {
    AdViewBtn->GetObject().Find("Box")->SetActive(isAvailable);
    AdViewBtn->GetObject().Find("Box_Off")->SetActive(!isAvailable);
    AdViewBtn->SetInteractable(isAvailable);
    // Logs a view on each call with true, so a renewed Init can log another one for the same slot.
    if (isAvailable) CorvaneLog::SendCorvaneLog_AD_View(AdPlacement::Mailbox);
}

Async<> MailBoxAdSlot::OnTap() {
    // Run starts the watch without waiting for it, so this handler lasts only for TapPause and not
    // for the whole advert.
    if (IsWithinAdLimit(inappData.get(), adStateData, cooldown.IsRunning())) Run(WatchForReward());
    else ShowAdLimitNotice();
    co_await TapPause();
}

Async<> MailBoxAdSlot::WatchForReward() {
    if (!co_await WatchAdvert(adStateData.gdid)) co_return;
    // Copied before the request, because the manager knows only the id of its last attempt.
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
