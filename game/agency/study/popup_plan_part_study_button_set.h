// The study popup's buttons: start, cancel and complete, with the countdown and the panel of the highest level.
#pragma once
#include "engine/core/component.h"
#include "game/agency/plan/plan_part.h"
#include "game/app/core/callback.h"
#include "game/app/system/time_stream.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupPlanPartStudy;
enum class REWARD_TYPE;

class PopupPlanPartStudyButtonSet : public Component {
    COMPONENT(PopupPlanPartStudyButtonSet)
  public:
    void Init(Ref<PopupPlanPartStudy> popup, Ref<PlanPart> part);

    // These four show the buttons of a study state. A running study also shows its countdown.
    void StandbyState() { ShowState(PlanPart::StudyState::STANDBY); }

    void OnGoingState();

    void CompleteState() { ShowState(PlanPart::StudyState::COMPLETE); }

    void MaxState() { ShowState(PlanPart::StudyState::MAX); }

    void OkButtonEnable(bool isEnabled);
    void CancelButtonEnable(bool isEnabled);

    // These three keep an action for a button. The buttons' own work does not run it.
    void SetOkButtonCallback(Callback action) { OkBtnCallback = action; }

    void SetCancelButtonCallback(Callback action) { CancelBtnCallback = action; }

    void SetCompleteButtonCallback(Callback action) { CompleteBtnCallback = action; }

    // Returns the string key that tells of a shortage of this currency, or an empty one.
    static std::string GetMsg(REWARD_TYPE currency);

    std::optional<PlanPartStudyItem> SelectedItem;

  private:
    // Returns whether the player can pay for the option, and offers the currency if not.
    bool CheckMyMoney(const PlanPartStudyItem& option);
    Async<> StartStudy();
    Async<> CancelStudy();
    Async<> CompleteStudy();
    void ShowState(PlanPart::StudyState state);
    void StartTimeStream();
    void OnTick(TimeStreamData time);

    Ref<Button> OkBtn, CancelBtn, CompleteBtn;
    Ref<Text> TimerText;
    Ref<Object> MaxObject, TimerObject, OkOn, OkDim, CancelDim;
    Ref<PopupPlanPartStudy> Parent;
    Ref<PlanPart> Part;
    Callback OkBtnCallback, CancelBtnCallback, CompleteBtnCallback;
    Ref<TimeStream> OnTimeStream;
};

} // namespace game
