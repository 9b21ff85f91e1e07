/*
 * Connects a product with its advert: Show hands the product's state to AdButton, and the Watched
 * event later requests the draw.
 */
#include "game/gacha/screen/gacha_ad_button.h"
#include "engine/core/describe.h"
#include "game/gacha/gacha_manager.h"
#include "game/publisher/log_codes.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"

namespace game {

DESCRIBE(stADBtn, AdButton);

void stADBtn::OnWake() {
    AdButton::OnWake();
    Watched.Bind(this, &Self::OnClickGacha_AD);
}

void stADBtn::Show(const GachaData& data) {
    // Kept because the event brings just a transaction id and does not say which product it is
    // for.
    productId = data.gdid;
    CInappAdsManager::Row advert = CInappAdsManager::GetInappAdDatabyGachaIDX(data.z.index);
    // A product without an advert row gets the id 0, while its count and remaining time are still
    // passed on.
    ADStateData state{.gdid = advert ? advert->ID : 0, .now_value = data.buy_cnt_user, .remain_ts = data.remain_time};
    AdButton::Show(state, AdPlacement::Gacha, CGachaManager::ADTimerName(data));
}

void stADBtn::OnClickGacha_AD(std::string transactionId) { CGachaManager::Instance().SendGachaPacketbyAD(productId, transactionId); }

} // namespace game
