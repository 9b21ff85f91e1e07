// Which characters players may write: those of the scripts that the game's fonts have, and few symbols. A banner says why one
// is refused.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include <string>

namespace engine {
class InputField;
}

namespace game {
using namespace engine;

class PreventUnsupportLanguageScript : public Component { // for short texts: the usual symbols are fine
    COMPONENT(PreventUnsupportLanguageScript)
  public:
    char16_t OnValidateInput(const std::u16string& text, int place, char16_t added); // 0: refused. For the owner's own filter
};

class PreventUnsupportLanguageEmojiScript : public Component { // for names: stands on their input field
    COMPONENT(PreventUnsupportLanguageEmojiScript)
  public:
    static constexpr int MIN_CHAR = 2, MAX_CHAR = 8; // of a nickname
    const Value<std::string>& InputString() const; // what stands in the field

  private:
    void OnWake() override;
    char16_t OnValidateInput(const std::u16string& text, int place, char16_t added);
    bool AllowWhiteSpace = false, AllowDot = false, UseOnlyNickName = false;
    int MaxChar = 0; // 0: as the field has it
    Ref<InputField> InputText;
};

} // namespace game
