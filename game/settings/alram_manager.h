// What the server has to tell between two screens: mail, level-ups, new stories, calls and offers.
// Defined in wiring/alram_manager.cpp.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/json.h"
#include "game/common/records/mobile_records.h"
#include "game/common/singleton.h"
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
    // The main quest's record, which the lobby reads.
    Json mquest;
    // The offers, as the shop's own records.
    std::vector<Json> shop_list;
    int shop = 0;
};

class CAlramManager : public Singleton<CAlramManager, Forgets::AtAccountChange> {
  public:
    CAlramManager();
    static void SetAlram(const AlramData& alarm);
    // Announces the events once their resources are downloaded.
    static void SetMobileAlarm(MobileAlarm alarm);
    // Announces the events now, one after another. A new holder or a new sequence ends this one, and cancels whoever waits.
    static Async<> SetMobileprocess(const MobileAlarm& alarm);
    static void ClearMobileEvent();
    // Drops every offer and phone event that has not been announced yet.
    void OnAccountChange();
    // Tells the server that the event was announced, or throws PacketException.
    static Async<> ConfirmMobileNotification(long group);
    static void LevelupAlramProcess();

    // While somebody holds them back, no phone event is announced, and one that is under way ends.
    static void AddWaitCount();
    static void RemoveWaitCount();
    // Like AddWaitCount, and closes the notification that is open.
    static void HoldBack();

    static void ClearWaitCount() { Instance().WaitCount = 0; }

    int WaitCount = 0;

    static bool IsHookShop() { return !Instance().HookShopList.empty(); }

    static const std::deque<ShopData>& GetHookShopList() { return Instance().HookShopList; }

    // Shows the next offer, if there is one, and waits until it closes.
    static Async<> ShowHookShop();
    // Asks whether to open the mailbox. If not, the package type decides whether the next offer follows.
    static Async<> OfferBought(int packageType);

    Value<int> Mail, ScenarioOpen, Shop;
    Value<bool> LevelUp;

  private:
    void OnLevelUp(bool up);
    void OnContentChange(bool isUnderWay);
    void OnDownloaded(std::string tag);
    Async<> AnnounceWhenFree();
    Async<> Announce(std::vector<MobileGroupDB> events);

    // The phone events by group id: those that wait for a download, and those that are ready.
    OrderedMap<long, MobileGroupDB> mobileEvents, eventQueue;
    std::deque<ShopData> HookShopList;
    Event<bool> sequenceEnded;
    Value<int> runningSequences;
};

// Holds phone events back while it lives.
class AlarmsHeldBack {
  public:
    [[nodiscard]] AlarmsHeldBack() : hub(&CAlramManager::Instance()) { CAlramManager::HoldBack(); }

    AlarmsHeldBack(const AlarmsHeldBack&) = delete;

    ~AlarmsHeldBack() {
        if (hub) CAlramManager::RemoveWaitCount();
    }

  private:
    // The manager may be destroyed before the guard.
    Ref<CAlramManager> hub;
};

} // namespace game
