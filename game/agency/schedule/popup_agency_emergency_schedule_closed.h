// Tells that the time limit of an urgent schedule is over. OK confirms it; the back key only closes it.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupAgencyEmergencyScheduleClosed : public Popup {
    POPUP(PopupAgencyEmergencyScheduleClosed)

    void OnWake() override;

    std::vector<Ref<Object>> TimerList;
    Ref<Button> OkBtn;
};

} // namespace game
