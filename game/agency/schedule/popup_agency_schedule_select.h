// One schedule in detail: a free one is staffed and started, a running one can be finished for gems.
#pragma once
#include "game/agency/records.h"
#include "game/app/core/callback.h"
#include "game/app/system/time_stream.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AgencyMemberSlot;
class ScheduleRewardView;

class PopupAgencyScheduleSelect : public Popup {
    POPUP(PopupAgencyScheduleSelect)
  public:
    // Everything shown comes from the check record. A completed schedule closes the popup.
    void SetData(const AgencyForceCheckData& check);
    void SelectMember(const AgencyMemberConditionData& member);
    void UnSelectMember(const AgencyMemberConditionData& member);
    // Closes the popup and finishes the running schedule for gems. The callback runs once the rewards have been shown.
    void ImmediatlyOk(Callback callback, bool isTutorial);
    // These two make the start button tappable with its face "On", or untappable with its face "Off".
    void OkButtonOn();
    void OkButtonOff();
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void OnDestroy() override;
    void ShowHeader();
    void ShowTime(double seconds);
    Ref<AgencyMemberSlot> SlotOf(MEMBER_TYPE member) const;

    void ShowStandby();
    void OnMemberReloaded(const AgencyMemberConditionData& member);
    void OnChoiceChanged(bool isSelectMemberAdd);
    bool HasEnoughMembers() const;
    bool IsTeamFull() const;
    void EmergencyScheduleCoolTimer();
    void OnTimeLimitTick(TimeStreamData time);
    void OnLineReloaded(std::shared_ptr<AgencyScheduleData> line);
    Async<> AnnounceTimeLimitOver();
    Async<> OnStartPressed();
    Async<> StartSchedule();
    // These two return whether the player wants to go on, and ask only if a reward would be lost.
    Async<bool> CheckStatLevel();
    Async<bool> CheckMemberIntimacyLevel();

    void ShowOngoing();
    void SetOngoingTimer();
    void OnRunTick(TimeStreamData time);
    void OnScheduleCount(int count);
    std::optional<long> FinishPrice() const;
    void ShowFinishPrice();
    Async<> OnFinishPressed();

    AgencyForceCheckData CheckData;
    std::vector<AgencyMemberConditionData> SelectedMemberList; // in the order of choosing
    bool isTimeLimitOver = false;
    bool isStarting = false; // the start request is on its way
    Ref<TimeStream> OnTimeStream;
    Ref<Popup> finishOffer;
    std::vector<Ref<Object>> BGList, StatList;
    std::vector<Ref<AgencyMemberSlot>> MemberList;
    Ref<Text> title, description, statLevel, timeLimitText, HelpMsg1, HelpMsg2, MaxSelectMemberText, timeText;
    Ref<Text> finishLabel, finishPrice;
    Ref<Object> timeLimit, runningIcon, waitingIcon;
    Ref<Button> closeButton, OkButton, finishButton;
    Ref<ScheduleRewardView> reward;
};

} // namespace game
