/*
 * Decides whether an advert's limit still allows it, and plays it with each AdException turned
 * into a false result.
 */
#include "game/shared_ui/ads/ad_offer.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

bool IsWithinAdLimit(const InappAdData* row, const ADStateData& state, bool isCoolingDown) {
    if (!row) return false;
    if (row->Advert_Limit_Type == AdLimitType::Cooldown) return !isCoolingDown;
    // With a limit of 3, a now_value of 2 passes and 3 does not. A row of type None passes
    // whatever the state says.
    return row->Advert_Limit_Type != AdLimitType::Count || state.now_value < row->Limit_Value;
}

void ShowAdLimitNotice() {
    constexpr bool OnScreenTop = true;
    CPopupManager::ShowOneButton("Advert_Limit_Cooldown_Text", "Common_OK", POPUP_TYPE::BASE_POPUP, OnScreenTop);
}

Async<bool> WatchAdvert(long gdid) {
    try {
        co_return co_await CInappAdsManager::RequestAndShowRewardVideoObservable(gdid);
    } catch (const AdSDKinitializeFailException& failure) {
        // Caught before its base AdException, so this failure shows no notice.
        Log(LogLevel::Warning, failure.what());
    } catch (const AdException& failure) {
        Log(LogLevel::Warning, failure.what());
        CPopupManager::ShowOneButton("Advert_Shortage_Text", "Common_OK");
    }
    co_return false;
}

} // namespace game
