// Holds the gacha's products, and turns a press on a gacha button into a draw.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/app/core/callback.h"
#include "game/common/singleton.h"
#include "game/gacha/gacha_data.h"
#include <map>

namespace game {

class TimeStream;
struct GachaReward;
struct HotTimeDB;
struct RewardDB;

class CGachaManager : public Singleton<CGachaManager, Forgets::AtRestart> {
  public:
    using Products = OrderedMap<long, GachaData>;

    // The cooldown of one advert product. The screen reads the same countdown of the global timer.
    class ADTimer : public Host {
      public:
        ADTimer(std::string key, Callback onEnd) : ADCoolTimeTimeStreamKey(std::move(key)), onEnd(onEnd) {}

        // Counts down from these seconds. With 0 or less it only stops following a countdown, which runs on.
        void SetTimer(long sec);
        // Ends the countdown for everybody who follows it.
        void Remove();

      private:
        std::string ADCoolTimeTimeStreamKey;
        Ref<TimeStream> ADCoolTimeTimeStream;
        Callback onEnd;
    };

    // Returns the price after a sale in percent.
    static long GachaPrice(int Discount, long price);

    static long GachaPrice(const GachaData& product) { return GachaPrice(product.z.Sale_value, product.z.price); }

    // Returns the name of the global timer that counts the product's advert cooldown.
    static std::string ADTimerName(const GachaData& product);
    // Returns the lobby's mileage bonus while it runs, or null.
    static const HotTimeDB* RunningMileageBonus();

    // Asks for all products. The list is empty if the request fails.
    Async<std::vector<GachaData>> GetGachaList();
    // Sorts the products into pages, mileage boxes, and the VIP and premium products.
    void SetGachaList(const std::vector<GachaData>& dataList);

    // Returns the products of a page, or null.
    const Products* GetGachaPackageListInfo(int pageType) const { return GachaListDic.Find(pageType); }

    // Returns the product of this id from any page, or null.
    const GachaData* GetGachaListInfo(long GachaID) const;
    // Replaces a product on its page. One that is on no page changes nothing.
    void ResetGachaData(const GachaData& data);

    void ResetVipGachaData(const GachaData& data) { VipData = data; }

    void ResetPremiumGachaData(const GachaData& data) { PremiumData = data; }

    // Returns whether the player can pay for ClickGachaData.
    bool CheckIsPossibleGacha() const;
    // Draws, asks for confirmation or reports a shortage. `tableID` is the chosen card of a choice box.
    void GachaButtonClick(const GachaData& clickGachaData, int tableID = 0);
    // Sends a draw, unless another request is under way. A draw that an advert has paid for waits for its turn instead.
    Async<> SendGachaPacket(long gdid, int todayFree, int tableID, int ad_flag, std::string ad_tid);

    void SendGachaPacketbyAD(long gdid, std::string ad_tid) { RunWhileAlive(SendGachaPacket(gdid, 0, 0, 1, ad_tid)); }

    // Sends the tutorial's free draw and opens its result, which calls `onNextPlay`. A refusal calls neither callback.
    Async<> SendTutorialGachaPacket(Callback onFinish, Callback onNextPlay);
    // Stores the drawn product's new state and presents what it gave. The result of a free draw offers no retry.
    void SetGachaReward(const GachaData& gachaResult, const RewardDB& rewardDB, const std::vector<GachaReward>& itemList, bool wasFree);

    // Fetches the cards of a box into SelectGachaList. Returns false if the request fails.
    Async<bool> SendSelectGachaList(long boxIdx);
    // Returns the grades of SelectGachaList, each once, in the order of their first cards.
    std::vector<int> GetGachaBoxGradeCount() const;

    // Starts or renews the cooldowns of these advert products.
    void SetADTimer(const std::vector<GachaData>& gachalist);
    // Ends all advert cooldowns.
    void RemoveADTimerDic();
    // Forgets everything that belongs to the signed-in player.
    void OnRestart();

    // Returns whether a draw, the product list or a box's cards are on their way.
    bool IsWaitClickGacha() const { return requests > 0; }

    OrderedMap<int, Products> GachaListDic;
    Products GachaMileageListDic;
    std::vector<GachaTable> SelectGachaList;
    std::optional<GachaData> VipData, PremiumData;
    // The pressed product, and after the draw its new state.
    GachaData ClickGachaData;
    // The row of the banner list that the screen has centred.
    int _currentPageIndex = 0;
    // The screen opens on the page of this product, unless it is 0.
    long NaviGachaPage = 0;

  private:
    void ReportShortage(int tableID);
    void StoreDrawnProduct(const GachaData& product);
    void EndCooldown(long gdid);

    Value<int> requests;
    std::map<long, ADTimer> ADTimerDic;
};

} // namespace game
