#include "engine/ui/input_field.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/text/utf.h"
#include "engine/ui/text.h"
#include <algorithm>
#include <unicode/uchar.h>
#include <unicode/utf16.h>

namespace engine {

NAMES(InputKind, (Any, "any"), (Digits, "digits"), (Letters, "letters"), (Name, "name"), (Email, "email"), (Password, "password"));
DESCRIBE(InputField, Control, FIELD(text), FIELD(limit), FIELD(manyLines), FIELD(kind), FIELD(label), FIELD(placeholder));

void InputField::OnWake() {
    Typed = text;
    caret = Length(text);
    Typed.Bind(this, &InputField::Show);
    Input::Instance().FocusChanged.BindChanges(this, &InputField::FocusMoved);
}

void InputField::OnDisable() { Unfocus(); }

void InputField::SetText(std::string_view to) { SetText(to, Length(to)); }

void InputField::SetText(std::string_view to, int place) {
    caret = Length(Cut(to, place));
    Typed = std::string(to);
}

// The focus.
void InputField::Focus() {
    if (IsUsable()) Input::Focus(this);
}

void InputField::Unfocus() {
    if (focused) Input::Focus({});
}

void InputField::FocusMoved(Ref<Component> now) {
    bool mine = now == Ref<Component>(this);
    if (mine == focused) return;
    if (!composition.empty()) OnType(ToUtf8(composition)); // A tap on "OK" must not lose the last syllable.
    focused = mine;
    MoveTo(caret);
    if (!focused) Ended(Typed);
}

void InputField::OnPress(Vec2 place) { pressed = place; }

void InputField::OnTap() {
    Focus();
    if (label && composition.empty()) MoveTo(PlaceOfLabelPlace(label->PlaceAt(pressed)));
}

// What is typed.
void InputField::OnType(std::string_view typed) {
    Compose("");
    Insert(ToUtf16(typed));
}

void InputField::Compose(std::string_view unfinished) {
    if (composition.empty() && unfinished.empty()) return;
    composition = ToUtf16(unfinished);
    Show();
}

void InputField::OnKey(Key key) {
    if (!composition.empty()) return; // The keys are the input method's.
    int end = Length(GetText());
    switch (key) {
        case Key::Left: return MoveTo(Before());
        case Key::Right: return MoveTo(After());
        case Key::Home: return MoveTo(0);
        case Key::End: return MoveTo(end);
        case Key::Erase: return Erase(Before(), caret);
        case Key::Delete: return Erase(caret, After());
        case Key::Back:
        case Key::Escape: return Unfocus();
        case Key::Enter:
            if (manyLines) return Insert(u"\n");
            Submitted(Typed);
            Unfocus();
    }
}

static bool IsOfKind(InputKind kind, char16_t unit) {
    bool isLetter = u_isalpha(unit) || U_GET_GC_MASK(unit) & U_GC_M_MASK;
    switch (kind) {
        case InputKind::Digits: return unit >= '0' && unit <= '9';
        case InputKind::Letters: return isLetter;
        case InputKind::Name: return isLetter || unit == ' ' || unit == '\'' || unit == '-';
        case InputKind::Email:
            return unit > ' ' && unit < 0x7F && std::u16string_view(u"\"(),:;<>[\\]").find(unit) == std::u16string_view::npos;
        default: return true;
    }
}

bool InputField::Takes(const std::u16string& before, char16_t& unit) const {
    bool isControl = unit < ' ' && !(manyLines && unit == '\n');
    if (isControl || !IsOfKind(kind, unit)) return false;
    if (filter && judge) unit = ((*judge).*filter)(before, caret, unit);
    return unit;
}

void InputField::Insert(std::u16string_view added) {
    std::u16string units = ToUtf16(GetText());
    for (size_t at = 0; at < added.size();) {
        std::u16string one(added.substr(at, U16_IS_LEAD(added[at]) ? 2 : 1)); // A surrogate pair is inserted as a whole.
        at += one.size();
        if (limit && int(units.size() + one.size()) > limit) break;
        bool isTaken = true;
        for (char16_t& unit : one) isTaken = isTaken && Takes(units, unit);
        if (!isTaken) continue;
        units.insert(size_t(caret), one);
        caret += int(one.size());
    }
    Typed = ToUtf8(units);
}

void InputField::Erase(int from, int to) {
    std::u16string units = ToUtf16(GetText());
    caret = from;
    Typed = ToUtf8(units.erase(size_t(from), size_t(to - from)));
}

// The caret.
int InputField::Before() const { return caret ? Length(Cut(GetText(), caret - 1)) : 0; }

int InputField::After() const {
    int end = Length(GetText()), units = caret + 1;
    while (units < end && Length(Cut(GetText(), units)) <= caret) ++units;
    return std::min(units, end);
}

void InputField::MoveTo(int place) {
    caret = place;
    if (focused) blinking = Blink();
    else blinking.Stop();
    if (label && !focused) label->SetCaret(-1);
}

Async<> InputField::Blink() {
    constexpr double SecondsOnOrOff = 0.5;
    for (bool on = true; label; on = !on) {
        label->SetCaret(on ? CaretInLabel() : -1);
        co_await RealSeconds(SecondsOnOrOff);
    }
}

// What the label shows.
void InputField::SetShownForm(std::string (*form)(std::string text)) {
    shownForm = form;
    Show();
}

std::u16string InputField::ShownFormOf(const std::u16string& units) const {
    if (kind == InputKind::Password) return std::u16string(units.size(), u'•');
    return shownForm ? ToUtf16(shownForm(ToUtf8(units))) : units;
}

int InputField::CaretInLabel() const { return int(ShownFormOf(ToUtf16(GetText()).substr(0, size_t(caret)) + composition).size()); }

// Returns the place in the text that the label shows at this place of its own.
int InputField::PlaceOfLabelPlace(int labelPlace) const {
    const std::u16string units = ToUtf16(GetText());
    size_t place = 0;
    while (place < units.size() && int(ShownFormOf(units.substr(0, place + 1)).size()) <= labelPlace) ++place;
    return int(place);
}

void InputField::Show() {
    caret = std::min(caret, Length(GetText())); // The text may have been shortened since.
    std::u16string shown = ShownFormOf(ToUtf16(GetText()).insert(size_t(caret), composition));
    if (label) label->SetPlayerText(ToUtf8(shown));
    if (placeholder) placeholder->SetActive(shown.empty());
    if (focused) MoveTo(caret);
}

} // namespace engine
