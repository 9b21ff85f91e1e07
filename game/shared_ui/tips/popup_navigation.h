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
    POPUP(PopupNavigation)
  public:
    // Lists the places of this navigation id under a title, which is a string key.
    void OpenUI(int navigation, const std::string& title);

  private:
    void OnWake() override;
    Ref<Text> _title;
    // This hidden entry is copied for each way.
    Ref<SlotNaviList> _prefabNaviList;
    Ref<Button> ok;
};

} // namespace game
