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

// Filters short texts, in which ASCII symbols are allowed.
class PreventUnsupportLanguageScript : public Component {
    COMPONENT(PreventUnsupportLanguageScript)
  public:
    // Returns the unit to insert, or 0 to refuse it. The field's owner calls this from its own filter.
    char16_t OnValidateInput(const std::u16string& text, int place, char16_t added);
};

// Filters names. It installs itself on the input field of its object.
class PreventUnsupportLanguageEmojiScript : public Component {
    COMPONENT(PreventUnsupportLanguageEmojiScript)
  public:
    // These limit the length of a nickname.
    static constexpr int MIN_CHAR = 2, MAX_CHAR = 8;
    // Returns the field's current text.
    const Value<std::string>& InputString() const;

  private:
    void OnWake() override;
    char16_t OnValidateInput(const std::u16string& text, int place, char16_t added);
    bool AllowWhiteSpace = false, AllowDot = false, UseOnlyNickName = false;
    // With 0 the field keeps its own limit.
    int MaxChar = 0;
    Ref<InputField> InputText;
};

} // namespace game
