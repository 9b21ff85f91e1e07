// Fills the seven members' intimacy gauges one after the other, after a schedule that gave intimacy.
#pragma once
#include "game/agency/records.h"
#include "game/ui/popup/popup.h"
#include <functional>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AgencyIntimacyGaugeEffect;

class PopupAgencyIntimacyUpEffect : public Popup {
    POPUP(PopupAgencyIntimacyUpEffect)
  public:
    // Shows every member's values before the gain.
    void Init();
    // Shows the schedule's line and title, and starts the gauges.
    void SetData(const AgencyScheduleData& data);

    // The action runs when the player closes the popup.
    void SetCallback(std::function<void()> action) { callback = std::move(action); }

    void Remove();

    void OnBackKeyPress() override { Remove(); }

  private:
    void OnWake() override;
    Async<> StartGaugesInTurn();

    Ref<Text> TitleText;
    std::vector<Ref<AgencyIntimacyGaugeEffect>> GaugeList; // in display order
    std::vector<Ref<Object>> BGList, StatIconList;
    Ref<Button> OkBtn;
    Routine stepping;
    std::function<void()> callback;
};

} // namespace game
