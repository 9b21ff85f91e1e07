// A chapter asks for a higher level: tells which, and where experience is to be had.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupLevelNotEnough : public Popup {
    POPUP(PopupLevelNotEnough)
  public:
    void Init(int requiredLevel);

  private:
    void OnWake() override;
    void GoTo(int mainType, int subType); // as the navigation numbers its places
    Ref<Text> m_Text_Title;
    std::vector<Ref<Button>> m_ListButton;
    Ref<Button> m_CloseButton;
};

} // namespace game
