// Collects a schedule: sends the finish request, animates the stat's gain, and hands over to the intimacy popup.
#pragma once
#include "game/agency/records.h"
#include "game/ui/popup/popup.h"
#include <functional>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AgencyStatGauge;

class PopupAgencyPropertyUp : public Popup {
    POPUP(PopupAgencyPropertyUp)
  public:
    // Both forms send the finish request at once. In the tutorial the OK button is shown but takes no taps.
    void SetData(const AgencyScheduleData& data, int rewardIntimacy, bool cash_flag);
    void SetData(const AgencyForceCheckData& data, bool cash_flag, bool isTutorial);

    // The action runs once all rewards have been shown, and not at all if the popup is closed before.
    void SetCallback(std::function<void()> action) { callback = std::move(action); }

    // Closes the popup without running the callback.
    void Remove();
    void OnBackKeyPress() override;

    Ref<Button> OkBtn;

  private:
    void OnWake() override;
    Async<> FinishSchedule(bool cash_flag);
    void ShowGain(long exp);
    void HandOver();

    AgencyScheduleData schedule;
    bool givesIntimacy = false;
    std::function<void()> callback;
    std::vector<Ref<Object>> BGList, StatIconList;
    std::vector<Ref<AgencyStatGauge>> GaugeList;
    Ref<AgencyStatGauge> CurrentGauge;
    Ref<Object> confetti;
    Ref<Text> StatName, gainText;
    Ref<Button> closeButton; // shown after a refusal, in place of the OK button
};

} // namespace game
