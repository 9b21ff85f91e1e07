// Asks for a text. Its first button can be used once there is one.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace engine {
enum class InputKind;
}

namespace game {

class PopupInputText : public BasePopup {
    COMPONENT(PopupInputText)
  public:
    void SetContentType(InputKind type);
    void SetMaxCharacter(int bytes);
    std::string GetSelectedInputText() const;

  private:
    void OnWake() override;
    void OnText(std::string text);
    Ref<InputField> field;
    int MAX_CHAR = 30; // in bytes
};

} // namespace game
