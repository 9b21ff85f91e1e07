// PopupInputFieldLayOut, the input block of a standard popup. It limits the text to a number of UTF-8 bytes.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace engine {
class InputField;
}

namespace game {
using namespace engine;

class PopupInputFieldLayOut : public Component {
    COMPONENT(PopupInputFieldLayOut)
  public:
    void SetMaxCharacter(int bytes) { MAX_CHAR = bytes; }

    const std::string& GetSelectedInputText() const;

    Ref<InputField> GetField() const { return inputText; }

    Value<bool> HasText;

  private:
    void OnWake() override;
    void OnText(const std::string& text);
    Ref<InputField> inputText;
    int MAX_CHAR = 30;
};

} // namespace game
