// A text that the player writes.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"

namespace engine {

enum class InputKind { Any, Digits, Letters, Name, Email, Password };

class InputField : public Widget {
    COMPONENT(InputField)
  public:
    const std::string& GetText() const { return Typed; }
    void SetText(std::string_view text);
    void Focus();
    void Unfocus();
    bool IsFocused() const { return focused; }
    Value<std::string> Typed;
    Event<std::string> Ended, Submitted; // "Enter", where it is no character of the text

    // Asked for every UTF-16 unit that would go in: gives the unit to take, or 0. What an input method composes comes finished.
    using Filter = char16_t (*)(const std::u16string& text, int position, char16_t unit);
    void SetFilter(Filter filter) { this->filter = filter; }

    std::string text;
    int limit = 0; // in UTF-16 units; 0: none
    bool manyLines = false, interactable = true;
    InputKind kind = InputKind::Any;
    Ref<class Text> label, placeholder;

  private:
    friend class Input;
    void OnWake() override;
    void OnDisable() override;
    void Insert(std::u16string_view units);
    void Erase(int units);
    void Show();
    Filter filter = nullptr;
    int caret = 0;
    bool focused = false;
};

} // namespace engine
