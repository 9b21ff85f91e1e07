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
    // Takes phone events in, which ring once their resources are downloaded. An event rings when the player is free, once, and nothing
    // that is shown once is ever covered or ended by it.
    static void SetMobileAlarm(MobileAlarm alarm);
    // Drops the events that are ready to ring.
    static void ClearMobileEvent();
    // Drops every offer and phone event that has not been announced yet.
    void OnAccountChange();
    // Tells the server that the event was announced, or throws PacketException.
    static Async<> ConfirmMobileNotification(long group);
    static void LevelupAlramProcess();

    // Counts the guards of class AlarmsHeldBack. While there is one, no phone event rings.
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
    struct ReadyEvent {
        MobileGroupDB event;
        // How long its notification has been shown, counted over all screens.
        int secondsRung = 0;
    };

    void OnLevelUp(bool up);
    void OnDownloaded(std::string tag);
    Async<> RingWhenFree();
    Async<> Ring(long group);
    Async<> CountRinging(long group);
    bool IsPlayerFree() const;
    void DropOpenEvents();
    // Returns the event that rings next, or null.
    const MobileGroupDB* NextEvent() const;

    // The phone events by group id: those that wait for a download, and those that are ready to ring. An event leaves the second list
    // when the player has answered its notification, or has let it ring out.
    OrderedMap<long, MobileGroupDB> mobileEvents;
    OrderedMap<long, ReadyEvent> eventQueue;
    std::deque<ShopData> HookShopList;
};

// Holds phone events back while it lives, and takes an open notification away. Its event rings on later, for the time that it has left.
// What is shown once, and a screen that must not be left, owns such a guard; a layout has the component MobileNotificationsWait instead.
class AlarmsHeldBack {
  public:
    [[nodiscard]] AlarmsHeldBack() : hub(&CAlramManager::Instance()) { ++hub->WaitCount; }

    AlarmsHeldBack(const AlarmsHeldBack&) = delete;

    ~AlarmsHeldBack() {
        if (hub) --hub->WaitCount;
    }

  private:
    // The manager may be destroyed before the guard.
    Ref<CAlramManager> hub;
};

} // namespace game
