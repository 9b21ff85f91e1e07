// The standard popup with an input field. Its first button works only while the field holds a text.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace engine {
enum class InputKind;
}

namespace game {

class PopupInputText : public BasePopup {
    COMPONENT(PopupInputText)
  public:
    void Init();
    void SetContentType(InputKind type);
    // Limits the text to this many bytes of UTF-8.
    void SetMaxCharacter(int bytes);
    // Shows the player's introduction, if there is one, in the empty field.
    void SetPlaceholder();
    const std::string& GetSelectedInputText() const;

  private:
    Ref<PopupInputFieldLayOut> input;
};

} // namespace game
