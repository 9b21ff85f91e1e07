// The ways to obtain something.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class SlotNaviList;

class PopupNavigation : public Popup {
    POPUP(PopupNavigation, NAVIGATION)
  public:
    void OpenUI(int navigation, const std::string& title); // a row's id, and a string key

  private:
    void OnWake() override;
    Ref<Text> _title;
    Ref<SlotNaviList> _prefabNaviList; // a way, hidden: there is a copy for each
    Ref<Button> ok;
};

} // namespace game
