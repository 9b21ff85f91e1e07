// A text that the player writes.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"

namespace engine {

enum class InputKind { Any, Digits, Letters, Name, Email, Password };

class InputField : public Control {
    COMPONENT(InputField)
  public:
    const std::string& GetText() const { return Typed; }

    void SetText(std::string_view text);
    // Replaces the text and puts the caret before this UTF-16 unit.
    void SetText(std::string_view text, int caret);

    int GetCaret() const { return caret; }

    void Focus();
    void Unfocus();

    bool IsFocused() const { return focused; }

    // Shows at the caret what an input method is still composing. It becomes part of the text if the focus leaves.
    void Compose(std::string_view unfinished);

    Value<std::string> Typed;
    // Submitted is raised by Enter, unless that inserts a line break.
    Event<std::string> Ended, Submitted;

    // Asked for every UTF-16 unit that would go in at this place: gives the unit to take, or 0. What an input method composes
    // comes finished.
    template <class C> void SetFilter(C* owner, char16_t (C::*filter)(const std::u16string& text, int place, char16_t unit)) {
        judge = owner;
        this->filter = static_cast<Filter>(filter);
    }

    // Shows the text in another form, such as with line breaks of its own, and keeps it as it was typed.
    // A longer text must only add to the form of its beginning, because that form tells where the caret stands.
    void SetShownForm(std::string (*form)(std::string text));

    std::string text;
    // Limits the length in UTF-16 units; 0 means no limit.
    int limit = 0;
    bool manyLines = false;
    InputKind kind = InputKind::Any;
    Ref<class Text> label, placeholder;

  private:
    using Filter = char16_t (Component::*)(const std::u16string&, int, char16_t);
    void OnWake() override;
    void OnDisable() override;
    void OnPress(Vec2 place) override;
    void OnTap() override;
    void OnKey(Key key) override;
    void OnType(std::string_view text) override;
    void FocusMoved(Ref<Component> now);
    void Insert(std::u16string_view units);
    bool Takes(const std::u16string& text, char16_t& unit) const;
    void Erase(int from, int to);
    // Return the caret's position one character back or on.
    int Before() const;
    int After() const;
    void MoveTo(int place);
    std::u16string ShownFormOf(const std::u16string& units) const;
    int CaretInLabel() const;
    int PlaceOfLabelPlace(int labelPlace) const;
    void Show();
    Async<> Blink();

    Ref<Component> judge;
    Filter filter = nullptr;
    std::string (*shownForm)(std::string) = nullptr;
    Routine blinking;
    Vec2 pressed;
    std::u16string composition;
    int caret = 0;
    bool focused = false;
};

} // namespace engine
