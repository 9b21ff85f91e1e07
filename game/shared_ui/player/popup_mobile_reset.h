// Asks the player to pay gems: to replay a phone event, for the agency's time skips, or for a new condition of the day.
//     Ref<PopupMobileReset> popup = PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE::GEM, price);
//     popup->SetAgencyScheduleReset();
//     if (!co_await popup->Confirmed()) co_return;
#pragma once
#include "engine/core/object.h"
#include "game/common/types/reward_type.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupMobileReset : public Popup {
    POPUP(PopupMobileReset)
  public:
    enum class PAGED_POPUP { NONE, AGENCY, TODAYCONDITION };

    // Shows the phone's page.
    void SetData(CURRENCY_TYPE currency, long price);
    void SetAgencyScheduleReset();
    void SetAgencyScheduleImmediate();
    void SetTodayConditionReset();
    // Returns whether the player can pay.
    bool IsEnableReset() const;

  private:
    void OnWake() override;
    void SetPage(PAGED_POPUP page, const char* titleKey);
    void OnOk();
    Async<> OnProbability();
    void OnClose();

    // Returns whether the page belongs to another feature than the phone.
    bool IsSchedule() const { return cur_paged_popup != PAGED_POPUP::NONE; }

    PAGED_POPUP cur_paged_popup = PAGED_POPUP::NONE;
    Ref<Text> titleText, InfoText, TimeCountText, PriceText;
    Ref<Text> payGemText, freeGemText, guideText;
    Ref<Object> objProbability, objInfoText, objTimeCount;
    Ref<Button> btnProbability, btnClose, btnOk;
    long NeedCost = 0;
};

// Offers to replay a phone event at its configured price, and returns whether the player has agreed.
Async<bool> AskForReset();

} // namespace game
