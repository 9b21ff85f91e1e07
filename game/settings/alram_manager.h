// What the server has to tell between two screens: mail, level-ups, new stories, calls and offers.
#pragma once
#include "engine/core/ordered.h"
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "game/phone/mobile_records.h"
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
    Json mquest;                 // for the lobby
    std::vector<Json> shop_list; // offers, as the shop's own records
    int shop = 0;
};

struct AlarmsHeldBack : Hold { // no phone event is announced while any of these lives; one that is under way ends
    [[nodiscard]] AlarmsHeldBack();
};

class CAlramManager : public Singleton<CAlramManager> {
  public:
    CAlramManager();
    static void SetAlram(const AlramData& alarm);
    static void SetMobileAlarm(MobileAlarm alarm); // announced once what they need is downloaded
    static void ClearMobileEvent();
    static Async<> ConfirmMobileNotification(long group); // throws PacketException
    static void LevelupAlramProcess();
    static bool IsHookShop() { return !Instance().offers.empty(); }
    static Async<> ShowHookShop();               // the next offer: done when it is closed, or when there is none
    static Async<> OfferBought(int packageType); // asks where to go; 1: the next offer may follow

    Value<int> Mail, ScenarioOpen, Shop, WaitCount;
    Value<bool> LevelUp;

  private:
    void OnLevelUp(bool up);
    void OnContentChange(bool under);
    void OnWaitCount(int holders);
    void OnDownloaded(std::string tag);
    Async<> AnnounceWhenFree();
    Async<> SetMobileprocess(std::vector<MobileGroupDB> events); // announces them one after another

    Ordered<long, MobileGroupDB> downloading, ready; // phone events, by their group
    std::deque<Json> offers;
    std::optional<AlarmsHeldBack> changing; // while the content changes
    Routine announcing;
};

} // namespace game
