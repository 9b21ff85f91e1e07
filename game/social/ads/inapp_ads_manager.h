// The one service through which the game plays rewarded adverts. The server owns their limits and cooldowns.
//     if (!CInappAdsManager::CheckAndShowAd(gdid)) return HideOffer();
//     if (!co_await CInappAdsManager::RequestAndShowRewardVideoObservable(gdid)) co_return; // closed early
//     request.tid = CInappAdsManager::GetTransactionId();
#pragma once
#include "engine/device/adverts.h"
#include "game/social/ads/ad_records.h"
#include <optional>

namespace game {
using namespace engine;

struct RewardDB;

class CInappAdsManager : public Singleton<CInappAdsManager> {
  public:
    using Row = std::shared_ptr<const InappAdData>;

    struct Impression {
        std::string Unit, Id;
    };

    static void LoadInappADTableData();

    // Returns all rows in table order.
    static const std::vector<Row>& GetInappAdTableDataDic() { return Instance().InappAdTableData; }

    // Each returns the last row that matches, or null.
    static Row GetInappAdData(long gdid);
    static Row GetInappAdData(CHECK_TYPES spot);
    static Row GetInappAdData(const std::string& unitId);
    static Row GetInappAdDatabyGachaIDX(long gachaIndex);
    static std::vector<Row> GetInappAdDataList(CHECK_TYPES spot);

    // Starts the advert service, once, and only for an adult.
    static void InitilizeAds();
    static void PreFetchAllRewardVideo();
    static bool HasRewardVideo(const std::string& unitId);

    static bool HasRewardVideo(const Row& row) { return row && HasRewardVideo(row->AD_UNIT_ID); }

    // Each returns whether the advert is offered to this player: its row is switched on and the player is an adult.
    static bool CheckAndShowAd(long gdid) { return IsOffered(GetInappAdData(gdid)); }

    static bool CheckAndShowAd(CHECK_TYPES spot) { return IsOffered(GetInappAdData(spot)); }

    static bool CheckAndShowAdbyGachaIdx(long gachaIndex) { return IsOffered(GetInappAdDatabyGachaIDX(gachaIndex)); }

    // These are the single checks. An offer needs the first two; a video that is not loaded yet is loaded at the tap.
    static bool CheckTableADsOffValue(const Row& row) { return row && row->Advert_OnOff; }

    static bool CheckCoppaAdultState();

    static bool CheckHasAdinAdPool(const Row& row) { return HasRewardVideo(row); }

    // Loads and plays the row's advert under the network indicator, and returns whether it earned the reward. It returns false
    // if the viewer closes it early or a later attempt overtakes it. Throws one of the AdExceptions.
    static Async<bool> RequestAndShowRewardVideoObservable(long ad_gdid) { return Instance().Play(ad_gdid); }

    // Ends the attempt that is waiting for the service, without a reward.
    static void ReleaseAllObserver() { Instance().attemptNews(std::nullopt); }

    static void RemoveImpressionData() { Instance().ImpressionData.reset(); }

    static const std::optional<Impression>& GetImpressionData() { return Instance().ImpressionData; }

    // Returns the id of the last attempt's impression, or an empty text.
    static std::string GetTransactionId();
    // Returns the name that game logs give to the spot of the last attempt.
    static std::string GetAdPlaceName();

    // Asks for the reward of a watched advert, and plays its effect. If the answer has advert states, `onStates` gets them first.
    // Throws PacketException.
    using StatesCallback = std::function<void(const std::vector<ADStateData>&, const RewardDB&)>;

    static Async<> SendToServerADView(long gdid, std::string ad_tid, StatesCallback onStates);
    // Plays the record's reward effect. If it has nothing to show, the HUD is refreshed instead.
    static void ShowRewardEffect(const RewardDB& reward);

  private:
    static bool IsOffered(const Row& row) { return CheckTableADsOffValue(row) && CheckCoppaAdultState(); }

    void MakeCustomData();
    void SetAdunitID();
    void OnNews(const AdvertNews& news);
    Async<bool> Play(long ad_gdid);
    Async<bool> RequestRewardVideo(std::string unitId);
    Async<bool> ShowRewardVideo(std::string unitId);

    std::vector<Row> InappAdTableData;
    std::vector<std::string> AD_UNIT_IDs;
    std::string customData;
    CHECK_TYPES CurrentAD_spot{};
    std::optional<Impression> ImpressionData;
    // Passes the service's events on to the waiting attempt, after they have been logged. No value ends the attempt.
    Event<std::optional<AdvertNews>> attemptNews;
};

} // namespace game
