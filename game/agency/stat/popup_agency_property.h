// Lists the agency's four stats.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AgencyStatGauge;

class PopupAgencyProperty : public Popup {
    POPUP(PopupAgencyProperty)

    void OnStart() override;

    Ref<Button> CloseBtn;
    std::vector<Ref<AgencyStatGauge>> StatSlotList;
};

} // namespace game
