// The ways to obtain something.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Text;
}

namespace game {

class PopupNavigation : public Popup {
    POPUP(PopupNavigation, NAVIGATION)
  public:
    void OpenUI(int navigation, std::string title); // a row's id, and a string key

  private:
    Ref<Text> _title, _Type1title;
    Ref<Object> _goContent;
};

} // namespace game
