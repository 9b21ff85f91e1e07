// What the server has to tell between two screens: mail, level-ups, new stories, calls and offers.
// Defined in wiring/alram_manager.cpp.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/shop_data.h"
#include <deque>
#include <optional>

namespace game {
using namespace engine;

struct AlramData {
    RECORD(AlramData)
    int mail = 0;
    bool lvup = false;
    int scn_open = 0;
    std::optional<MobileAlarm> mobile;
    Json mquest; // for the lobby
    std::vector<Json> shop_list; // offers, as the shop's own records
    int shop = 0;
};

class CAlramManager : public Singleton<CAlramManager> {
  public:
    CAlramManager();
    static void SetAlram(const AlramData& alarm);
    static void SetMobileAlarm(MobileAlarm alarm); // announced once what they need is downloaded
    // Announces the events now, one after another. A new holder or a new sequence ends this one, and cancels whoever waits.
    static Async<> SetMobileprocess(const MobileAlarm& alarm);
    static void ClearMobileEvent();
    // Drops every offer and phone event that has not been announced yet.
    static void ClearPending();
    static Async<> ConfirmMobileNotification(long group); // throws PacketException
    static void LevelupAlramProcess();

    // While somebody holds them back, no phone event is announced, and one that is under way ends.
    static void AddWaitCount();
    static void RemoveWaitCount();

    static void ClearWaitCount() { Instance().WaitCount = 0; }

    int WaitCount = 0;

    static bool IsHookShop() { return !Instance().offers.empty(); }

    static const std::deque<ShopData>& GetHookShopList() { return Instance().offers; }

    static Async<> ShowHookShop(); // the next offer: done when it is closed, or when there is none
    static Async<> OfferBought(int packageType); // asks where to go; 1: the next offer may follow

    Value<int> Mail, ScenarioOpen, Shop;
    Value<bool> LevelUp;

  private:
    void OnLevelUp(bool up);
    void OnContentChange(bool isUnderWay);
    void OnDownloaded(std::string tag);
    Async<> AnnounceWhenFree();
    Async<> Announce(std::vector<MobileGroupDB> events);

    OrderedMap<long, MobileGroupDB> downloading, ready; // phone events, by their group
    std::deque<ShopData> offers;
    Event<bool> sequenceEnded;
    Value<int> runningSequences;
};

class AlarmsHeldBack { // for as long as it lives
  public:
    [[nodiscard]] AlarmsHeldBack() : hub(&CAlramManager::Instance()) { CAlramManager::AddWaitCount(); }

    AlarmsHeldBack(const AlarmsHeldBack&) = delete;

    ~AlarmsHeldBack() {
        if (hub) CAlramManager::RemoveWaitCount();
    }

  private:
    Ref<CAlramManager> hub; // it may go first
};

} // namespace game
