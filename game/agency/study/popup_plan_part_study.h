// The study of one department: its options, its gauge and its buttons. No screen opens it yet.
#pragma once
#include "game/agency/plan/plan_part.h"
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class ExpGuage;
class PlanPartTag;
class PlanPopupItemSlotContainer;
class PopupMsgLayOut;
class PopupPlanPartStudyButtonSet;
struct SC_PLAN_ENT;

class PopupPlanPartStudy : public Popup {
    COMPONENT(PopupPlanPartStudy)
  public:
    // The three things that a player can do with a study.
    enum class TYPE { STUDY, COMPLETE, CANCEL };

    // Draws the popup from the start, and follows the department's state from now on. The check record may be null.
    void Init(Ref<PlanPart> part, std::shared_ptr<SC_PLAN_ENT> check);
    // Enables the start button and previews the option.
    void SelectItem(const PlanPartStudyItem& option);
    // These two show that the server has started or cancelled the study.
    void StartStudy(const PlanPartStudyItem& option);
    void CancelStudy();
    // Shows the close button, with this action.
    void SetCloseButton(Callback action);
    // Shows or hides the title, the gauge, the message and the options.
    void AllVisible(bool isShown);
    void AllItemInteractive(bool isInteractive);
    void OkButtonEnable(bool isEnabled);

  private:
    // Returns the key of the title, which is empty for an unknown department.
    std::string GetTitleStringIdx() const;
    void SetTitle();
    void SetMsg2(const std::string& key);
    void SetMsg2Dim(bool isDimmed);
    void SetPartTag();
    void SetItem();
    void SetStudyState(PlanPart::StudyState state);
    void StandbyState();
    void OnGoingState();
    void CompleteState();
    void MaxState();
    void LockOptions();
    void ShowOptionInUse(PlanPart::StudyState state);
    void SetCurrentAndMaxExp();
    // Returns the option that the check record names, or null.
    const PlanPartStudyItem* OptionInUse() const;

    Ref<PopupMsgLayOut> Title, Msg2;
    Ref<ExpGuage> LvExpSlider;
    Ref<PlanPartTag> PartTag;
    Ref<Object> Msg2Dim;
    Ref<PlanPopupItemSlotContainer> ItemContainer;
    Ref<Button> CloseButton;
    Ref<PopupPlanPartStudyButtonSet> ButtonSet;
    Ref<PlanPart> Part;
    PlanPartType PartType{};
    std::shared_ptr<SC_PLAN_ENT> CheckData;
    Callback closeAction;
};

} // namespace game
