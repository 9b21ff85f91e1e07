/*
 * Shows one advert offer and turns a watched advert into a reward. The button's Watched event
 * starts ClaimReward, which reports the view to the server. OnRewarded takes the states and the
 * reward of the answer, and runs Init again so that the row shows the new state.
 */
#include "game/social/mail/mail_box_ad_slot.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/net/packet/is_granted.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/ads/ad_button.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/social/mail/popup_mail.h"

namespace game {

DESCRIBE(MailBoxAdSlot, Component, FIELD(ItemImage, "ItemSlot/Box/ItemImg"), FIELD(ItemQty, "ItemSlot/Title/Number"),
         FIELD(advert, "BtnGroup"));

void MailBoxAdSlot::OnWake() {
    // Bound once on waking and not in Init, which runs again after a reward.
    advert->Watched.Bind(this, [this](const std::string& transactionId) { RunWhileAlive(ClaimReward(transactionId)); });
}

void MailBoxAdSlot::Init(const ADStateData& state, Ref<PopupMail> parent) {
    adStateData = state;
    _Parent = parent;
    advert->Show(state, AdPlacement::Mailbox, "inappadmailboxtimer");
    CInappAdsManager::Row row = CInappAdsManager::GetInappAdData(state.gdid);
    // The state and the button are already set here. Without a row, only the picture and the
    // amount stay as they were.
    if (!row) return;
    ShowRewardTypeIcon(ItemImage, row->Reward_Item_Type);
    ItemQty->SetNumber(row->Reward_Item_Value);
}

Async<> MailBoxAdSlot::ClaimReward(std::string transactionId) {
    auto onStates = [this, transactionId](const std::vector<ADStateData>& states, const RewardDB& reward) {
        OnRewarded(states, reward, transactionId);
    };
    bool isGranted = co_await IsGranted(CInappAdsManager::SendToServerADView(adStateData.gdid, transactionId, onStates));
    if (!isGranted) _Parent->SetScrollRectSize(false);
}

void MailBoxAdSlot::OnRewarded(const std::vector<ADStateData>& states, const RewardDB& reward, const std::string& transactionId) {
    // An answer without states leaves the row unchanged, but the reward is logged all the same.
    if (!states.empty()) Init(states.front(), _Parent);
    CorvaneLog::SendCorvaneLog_AD_Reward(AdPlacement::Mailbox, transactionId, &reward);
}

} // namespace game
