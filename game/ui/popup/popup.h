// What every popup is. The class of a popup begins with POPUP in place of COMPONENT, and needs no other registration:
//     class PopupLevelUp : public Popup {
//         POPUP(PopupLevelUp, LEVEL_UP)
//     ...
//     Ref<PopupLevelUp> popup = CPopupManager::SetPopupUI<PopupLevelUp>();
//     co_await popup->Answer();
#pragma once
#include "engine/core/value.h"
#include "game/ui/popup/popup_type.h"

namespace game {

class Popup : public Component {
    COMPONENT(Popup)
  public:
    virtual void OnBackKeyPress() { Close(); }
    void Close(int answer = 0); // takes it off the screen, and tells whoever waits for its answer
    Async<int> Answer();        // the popup is closed by then; closed by anything but itself, it ends whoever waits in silence

    POPUP_TYPE PopupType = POPUP_TYPE::BASE_POPUP;

  private:
    Event<int> Answered;
    bool closed = false;
};

} // namespace game

#define POPUP(T, type)                                         \
    COMPONENT(T)                                               \
  public:                                                      \
    static constexpr game::POPUP_TYPE Kind = POPUP_TYPE::type; \
                                                               \
  private:
