// The agency's main screen: the seven members, the four schedule lines and the refresh button.
#pragma once
#include "engine/core/component.h"
#include "game/agency/records.h"
#include "game/app/system/time_stream.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AgencyMemberSlot;
class AgencyScheduleSlot;
class Popup;

class AgencyMainUI : public Component {
    COMPONENT(AgencyMainUI)
  public:
    // Routes the service's records to the slots from now on, also while the screen is hidden.
    void WatchAgency();
    // Stops watching, and ends all countdowns.
    void Remove();

    // The slots are in the order of the lines, and in the members' display order.
    const std::vector<Ref<AgencyScheduleSlot>>& GetScheduleList() const { return scheduleList; }

    const std::vector<Ref<AgencyMemberSlot>>& GetMemberList() const { return memberList; }

    // Shows the free refresh, or the paid one with the seconds until it is free.
    void SetRefreshState(long seconds);
    Async<> ScheduleRefresh(bool isFree);

  private:
    void OnWake() override;
    void OnDestroy() override;
    void OnDataExpired();
    void ShowCondition(AgencyMemberConditionData condition);
    void ShowSchedule(std::shared_ptr<AgencyScheduleData> schedule);
    void ShowStat(AgencyStatData stat);
    void OnScheduleCount(int count);
    void SetRefreshable(bool isRefreshable);
    void OnRefreshTick(TimeStreamData time);
    void OnRefreshPressed();
    Async<> OfferPaidRefresh();
    void ShowIntimacyList();
    void ShowGuide();
    void ShowStats();

    Ref<Button> IntimacyButton, InfoWebview, StatInfoButton, RefreshButton;
    Ref<Text> RefreshTimeText;
    Ref<Object> RefreshFree, RefreshPay;
    std::vector<Ref<AgencyScheduleSlot>> scheduleList;
    std::vector<Ref<AgencyMemberSlot>> memberList;
    Ref<Popup> refreshOffer; // the question about a paid refresh
    bool Refreshable = false; // at least one line is free
    bool RefreshState = true; // the next refresh is free
    bool PacketResponse = false; // a refresh is on its way
};

} // namespace game
