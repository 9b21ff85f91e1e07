// What the server has to tell between two screens: mail, level-ups, new stories, calls and offers.
#pragma once
#include "engine/core/stage.h"
#include "game/phone/mobile_records.h"

namespace game {
using namespace engine;

struct AlramData {
    RECORD(AlramData)
    int mail = 0;
    bool lvup = false;
    int scn_open = 0;
    std::optional<MobileAlarm> mobile;
    Json mquest;
    std::vector<Json> shop_list; // offers, as the shop's records
    int shop = 0;
};

class CAlramManager : public Singleton<CAlramManager> {
  public:
    static void SetAlram(const AlramData& alarm);
    static void SetMobileAlarm(MobileAlarm alarm);
    static void ClearMobileEvent();
    static Async<> SetMobileprocess(Json events);         // presents them one after another
    static Async<> ConfirmMobileNotification(long group); // throws PacketException
    static void LevelupAlramProcess();
    static bool IsHookShop();
    static Async<> ShowHookShop(); // the next offer; done when it is closed, or when there is none
    static void ClearWaitCount();

    Value<int> Mail, ScenarioOpen, Shop;
    Value<bool> LevelUp;
    Event<int> MobileChanged;
    Value<int> WaitCount; // holders that keep phone popups back
};

struct AlarmsHeldBack : Hold { // no phone popup opens while any of these lives
    [[nodiscard]] AlarmsHeldBack() : Hold(CAlramManager::Instance().WaitCount) {}
};

} // namespace game
