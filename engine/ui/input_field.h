// A text that the player edits.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"

namespace engine {

enum class InputKind { Any, Digits, Letters, Name, Email, Password };

class InputField : public Control {
    COMPONENT(InputField)
  public:
    const std::string& GetText() const { return typed; }

    void SetText(std::string_view text);
    // Replaces the text and puts the caret before this UTF-16 unit.
    void SetText(std::string_view text, int caret);

    int GetCaret() const { return caret; }

    void Focus();
    void Unfocus();

    bool IsFocused() const { return focused; }

    // Shows the text that an input method is composing, at the caret. It becomes part of the text if the field loses the focus.
    void Compose(std::string_view unfinished);

    // Holds the text, and notifies of its changes.
    Value<std::string> typed;
    // The first is raised when the field loses the focus, and the second by Enter, unless that inserts a line break.
    Event<std::string> ended, submitted;

    // Sets a filter that is called for every UTF-16 unit that would be inserted at this position. It returns the unit to insert instead,
    // or 0 for none. Text from an input method reaches it when the composition is finished.
    template <class C> void SetFilter(C* owner, char16_t (C::*filter)(const std::u16string& text, int position, char16_t unit)) {
        filterOwner = owner;
        this->filter = static_cast<Filter>(filter);
    }

    // Shows the text in another form, for example with additional line breaks. GetText still returns it as it was typed.
    // The form may differ from the text only in its line breaks, because the caret is placed by the other characters.
    void SetShownForm(std::string (*form)(std::string text));

    // The initial text. GetText returns the current one.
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
    void OnPress(Vec2 position) override;
    void OnTap() override;
    void OnKey(Key key) override;
    void OnType(std::string_view text) override;
    void OnFocusChanged(Ref<Component> focus);
    void Insert(std::u16string_view units);
    // Returns whether the unit may be inserted at the caret. The filter may replace it.
    bool Accepts(const std::u16string& text, char16_t& unit) const;
    void Erase(int from, int to);
    // Return the caret positions one character back and one character on.
    int PreviousCaret() const;
    int NextCaret() const;
    // Returns whether a line break stands there that does not show, because the shown form sets its own. The keys pass over it.
    bool IsHiddenBreak(int position) const;
    void MoveCaret(int position);
    std::u16string ShownForm(const std::u16string& units) const;
    // Returns the position of the caret in the text that the label shows.
    int LabelCaret() const;
    // Returns the position in the typed text for one in the text that the label shows.
    int CaretAtLabelPosition(int labelPosition) const;
    void UpdateLabel();
    Async<> BlinkCaret();

    Ref<Component> filterOwner;
    Filter filter = nullptr;
    std::string (*shownForm)(std::string) = nullptr;
    Routine blinking;
    Vec2 pressPosition;
    // The text that an input method is still composing.
    std::u16string composition;
    // The number of UTF-16 units before the caret.
    int caret = 0;
    bool focused = false;
};

} // namespace engine
