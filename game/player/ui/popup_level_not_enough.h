// A chapter asks for a higher level: tells which, and where experience is to be had.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupLevelNotEnough : public Popup {
    POPUP(PopupLevelNotEnough, LEVEL_NOT_ENOUGH)
  public:
    void Init(int requiredLevel);

  private:
    void GoTo(int mainType, long subType);
    Ref<Text> m_Text_Title, m_Text_Tip, m_Text_Msg;
    std::vector<Ref<Button>> m_ListButton;
    std::vector<Ref<Text>> m_ListTypeText;
    Ref<Button> m_CloseButton;
};

} // namespace game
