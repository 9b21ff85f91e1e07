// The one service through which the game plays rewarded adverts. The server owns their limits and cooldowns.
//     if (!CInappAdsManager::CheckAndShowAd(gdid)) return HideOffer();
//     if (!co_await CInappAdsManager::RequestAndShowRewardVideoObservable(gdid)) co_return; // closed early
//     request.tid = CInappAdsManager::GetTransactionId();
#pragma once
#include "engine/device/adverts.h"
#include "game/common/singleton.h"
#include "game/shared_ui/ads/ad_records.h"
#include <optional>

namespace game {
using namespace engine;

struct RewardDB;

class CInappAdsManager : public Singleton<CInappAdsManager, Forgets::Nothing> {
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
    // Takes the advert network's ids from the settings of the build.
    static void SetAdNetworkConfigure();
    static void PreFetchAllRewardVideo();
    // Asks the service to load a video for the unit, without waiting for it.
    static void RequestRewardVideo(const std::string& unitId);
    static bool HasRewardVideo(const std::string& unitId);

    static bool HasRewardVideo(const Row& row) { return row && HasRewardVideo(row->AD_UNIT_ID); }

    // Each returns whether the advert is offered to this player: its row is switched on and the player is an adult.
    static bool CheckAndShowAd(long gdid) { return IsOffered(GetInappAdData(gdid)); }

    static bool CheckAndShowAd(CHECK_TYPES spot) { return IsOffered(GetInappAdData(spot)); }

    static bool CheckAndShowAdbyGachaIdx(long gachaIndex) { return IsOffered(GetInappAdDatabyGachaIDX(gachaIndex)); }

    // The single checks, which throw AdOFFException. An offer needs the first two; a missing video is loaded at the tap.
    static void CheckTableADsOffValue(const Row& row);
    static void CheckCoppaAdultState();
    static void CheckHasAdinAdPool(const Row& row);

    // Loads and plays the row's advert under the network indicator, and returns whether it earned the reward. It returns false
    // if the viewer closes it early or a later attempt overtakes it. Throws one of the AdExceptions.
    static Async<bool> RequestAndShowRewardVideoObservable(long ad_gdid);

    // These are its two steps alone. The first returns whether the video is loaded, and the second whether it earned the reward.
    static Async<bool> RequestRewardVideo(long ad_gdid) { return Instance().LoadVideo(ad_gdid); }

    static Async<bool> ShowRewardVideo(long ad_gdid) { return Instance().ShowVideo(ad_gdid); }

    // Ends the attempt that is waiting for the service, without a reward.
    static void ReleaseAllObserver() { Instance().attemptNews(std::nullopt); }

    static void RemoveImpressionData() { Instance().ImpressionData.reset(); }

    static const std::optional<Impression>& GetImpressionData() { return Instance().ImpressionData; }

    // Returns the id of the last attempt's impression, or an empty text.
    static std::string GetTransactionId();
    // Returns the name that game logs give to the spot of the last attempt.
    static std::string GetAdPlaceName();

    using StatesCallback = std::function<void(const std::vector<ADStateData>&, const RewardDB&)>;
    // Asks for the reward of a watched advert, and plays its effect. If the answer has advert states, `onStates` gets them first.
    // Throws PacketException.
    static Async<> SendToServerADView(long gdid, std::string ad_tid, StatesCallback onStates);
    // Plays the record's reward effect. If it has nothing to show, the HUD is refreshed instead.
    static void ShowRewardEffect(const RewardDB& reward);

    std::string AdNetworkAppId, AdNetworkZoneId;

  private:
    static bool IsOffered(const Row& row);

    void MakeCustomData();
    void SetAdunitID();
    void SetEventListener();
    void OnNews(const AdvertNews& news);
    // Ends the step that is still waiting, and returns the unit id for a new one. Throws if the row or the service is missing.
    std::string BeginStep(long ad_gdid);
    Async<bool> LoadVideo(long ad_gdid);
    Async<bool> ShowVideo(long ad_gdid);

    std::vector<Row> InappAdTableData;
    std::vector<std::string> AD_UNIT_IDs;
    std::string customData;
    CHECK_TYPES CurrentAD_spot{};
    std::optional<Impression> ImpressionData;
    // Passes the service's events on to the waiting attempt, after they have been logged. No value ends the attempt.
    Event<std::optional<AdvertNews>> attemptNews;
};

} // namespace game
