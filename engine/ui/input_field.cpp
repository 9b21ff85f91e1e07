/*
 * Keeps the typed text, the caret and a composition that is still unfinished, and shows them in a
 * label. Edits by the player go through Insert and Erase, which work on UTF-16 units and write the
 * result back to typed as UTF-8. That change notifies UpdateLabel, which rebuilds the label and
 * restarts the blinking caret. The caret must therefore be moved before typed is assigned, or the
 * label would be built with the old position.
 */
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
    typed = text;
    caret = Length(text);
    typed.Bind(this, &Self::UpdateLabel);
    Input::Instance().focusChanged.BindChanges(this, &Self::OnFocusChanged);
}

void InputField::OnDisable() { Unfocus(); }

void InputField::SetText(std::string_view to) { SetText(to, Length(to)); }

// Rounds the position down to the start of a character. The text is taken as given, because kind,
// limit and filter are applied in Insert.
void InputField::SetText(std::string_view to, int position) {
    caret = Length(Cut(to, position));
    typed = std::string(to);
}

void InputField::Focus() {
    if (IsUsable()) Input::Focus(this);
}

// The check keeps a field that is disabled from taking the focus away from another one.
void InputField::Unfocus() {
    if (focused) Input::Focus({});
}

// Finishes the composition while the field still counts as focused, so that ended, raised last,
// passes on the complete text.
void InputField::OnFocusChanged(Ref<Component> focus) {
    bool hasFocus = focus == Ref<Component>(this);
    if (hasFocus == focused) return;
    if (!composition.empty()) OnType(ToUtf8(composition)); // A tap on "OK" must not lose the last syllable.
    focused = hasFocus;
    MoveCaret(caret);
    if (!focused) ended(typed);
}

void InputField::OnPress(Vec2 position) { pressPosition = position; }

void InputField::OnTap() {
    Focus();
    // Uses the place of the press, since the tap brings no position. During a composition the
    // caret stays, because the unfinished text is shown there.
    if (label && composition.empty()) MoveCaret(CaretAtLabelPosition(label->CaretAt(pressPosition)));
}

void InputField::OnType(std::string_view characters) {
    // Clears the composition first, or the label would show it together with the characters that
    // replace it.
    Compose("");
    Insert(ToUtf16(characters));
}

void InputField::Compose(std::string_view unfinished) {
    if (composition.empty() && unfinished.empty()) return;
    composition = ToUtf16(unfinished);
    UpdateLabel();
}

void InputField::OnKey(Key key) {
    if (!composition.empty()) return; // The input method handles the keys itself.
    int end = Length(GetText());
    switch (key) {
        case Key::Left: return MoveCaret(PreviousCaret());
        case Key::Right: return MoveCaret(NextCaret());
        case Key::Home: return MoveCaret(0);
        case Key::End: return MoveCaret(end);
        // At the start of the text the range is empty and nothing is removed. The same holds for
        // Delete at the end.
        case Key::Erase: return Erase(PreviousCaret(), caret);
        case Key::Delete: return Erase(caret, NextCaret());
        case Key::Back:
        case Key::Escape: return Unfocus();
        case Key::Enter:
            if (manyLines) return Insert(u"\n");
            // Comes before Unfocus, so listeners of submitted hear of the text before those of
            // ended.
            submitted(typed);
            Unfocus();
    }
}

// Returns whether a field of this kind may contain the UTF-16 unit.
static bool IsOfKind(InputKind kind, char16_t unit) {
    // Combining marks count as letters, so that a letter written as a base and a separate accent
    // passes.
    bool isCombiningMark = U_GET_GC_MASK(unit) & U_GC_M_MASK;
    bool isLetter = u_isalpha(unit) || isCombiningMark;
    switch (kind) {
        case InputKind::Digits: return unit >= '0' && unit <= '9';
        case InputKind::Letters: return isLetter;
        case InputKind::Name: return isLetter || unit == ' ' || unit == '\'' || unit == '-';
        case InputKind::Email: {
            constexpr std::u16string_view Excluded = u"\"(),:;<>[\\]";
            bool isVisibleAscii = unit > ' ' && unit < 0x7F;
            return isVisibleAscii && Excluded.find(unit) == Excluded.npos;
        }
        default: return true;
    }
}

bool InputField::Accepts(const std::u16string& text, char16_t& unit) const {
    bool isControl = unit < ' ' && !(manyLines && unit == '\n');
    if (isControl || !IsOfKind(kind, unit)) return false;
    // Runs last, so the unit it returns is not checked against the kind. A 0 makes the result
    // false.
    if (filter && filterOwner) unit = ((*filterOwner).*filter)(text, caret, unit);
    return unit;
}

void InputField::Insert(std::u16string_view added) {
    std::u16string units = ToUtf16(GetText());
    for (size_t next = 0; next < added.size();) {
        std::u16string character(added.substr(next, U16_IS_LEAD(added[next]) ? 2 : 1)); // A surrogate pair is inserted as a whole.
        next += character.size();
        // Ends the whole insertion, whereas a refused character is merely skipped. With a limit of
        // 5 and four units present, a surrogate pair would make 6, so the pair and what follows it
        // are dropped.
        if (limit && int(units.size() + character.size()) > limit) break;
        bool isAccepted = true;
        for (char16_t& unit : character) isAccepted = isAccepted && Accepts(units, unit);
        if (!isAccepted) continue;
        units.insert(size_t(caret), character);
        // Advances within the loop, because the filter is given the caret along with the units
        // inserted so far.
        caret += int(character.size());
    }
    typed = ToUtf8(units);
}

void InputField::Erase(int from, int to) {
    std::u16string units = ToUtf16(GetText());
    caret = from;
    typed = ToUtf8(units.erase(size_t(from), size_t(to - from)));
}

// Steps back over hidden breaks, then over one character. In "a\nb" with a hidden break and the
// caret at 2, position becomes 1 and the result is 0.
int InputField::PreviousCaret() const {
    int position = caret;
    while (position > 0 && IsHiddenBreak(position - 1)) --position;
    return position ? Length(Cut(GetText(), position - 1)) : 0;
}

int InputField::NextCaret() const {
    int end = Length(GetText()), begin = caret;
    while (begin < end && IsHiddenBreak(begin)) ++begin;
    // Searches for the first cut that reaches beyond begin. Before a surrogate pair at 0, a cut at
    // 1 has length 0 and a cut at 2 has length 2, so the caret goes to 2. At the end of the text
    // position is one too far, which the minimum corrects.
    int position = begin + 1;
    while (position < end && Length(Cut(GetText(), position)) <= begin) ++position; // Cut never splits a character.
    return std::min(position, end);
}

bool InputField::IsHiddenBreak(int position) const { return shownForm && ToUtf16(GetText())[size_t(position)] == u'\n'; }

void InputField::MoveCaret(int position) {
    caret = position;
    // Starts a new blink with the caret on, so that it can be seen while it is being moved.
    if (focused) blinking = BlinkCaret();
    else blinking.Stop();
    if (label && !focused) label->SetCaret(-1);
}

Async<> InputField::BlinkCaret() {
    constexpr double SecondsOnOrOff = 0.5;
    for (bool on = true; label; on = !on) {
        label->SetCaret(on ? LabelCaret() : -1);
        co_await RealSeconds(SecondsOnOrOff);
    }
}

void InputField::SetShownForm(std::string (*form)(std::string text)) {
    shownForm = form;
    UpdateLabel();
}

std::u16string InputField::ShownForm(const std::u16string& units) const {
    // One dot per unit keeps label positions equal to those in the typed text. A shown form is not
    // applied to passwords.
    if (kind == InputKind::Password) return std::u16string(units.size(), u'•');
    return shownForm ? ToUtf16(shownForm(ToUtf8(units))) : units;
}

// Returns the position behind the same characters in a text with other line breaks. At the end of a line, that is the start of the next.
static int SamePlace(std::u16string_view text, int position, std::u16string_view rewrapped) {
    // Counts the units that are not line breaks. For position 3 in "ab cd" and the rewrapped "ab
    // \ncd", three units are passed, the break is skipped, and the result is 4.
    auto unitsBefore = position - std::ranges::count(text.substr(0, size_t(position)), u'\n');
    for (size_t place = 0; place < rewrapped.size(); ++place)
        if (rewrapped[place] != u'\n' && unitsBefore-- == 0) return int(place);
    return int(rewrapped.size());
}

int InputField::LabelCaret() const {
    // The caret is shown behind the composition, which is inserted at the typed caret.
    int position = caret + int(composition.size());
    if (!shownForm) return position;
    std::u16string units = ToUtf16(GetText()).insert(size_t(caret), composition);
    return SamePlace(units, position, ShownForm(units));
}

int InputField::CaretAtLabelPosition(int labelPosition) const {
    if (!shownForm) return labelPosition;
    // Leaves out the composition, which is empty whenever OnTap calls this.
    std::u16string units = ToUtf16(GetText()), shown = ShownForm(units);
    // Behind the blank at which a line ends, the caret would stand in the next line.
    if (labelPosition > 0 && shown.compare(size_t(labelPosition) - 1, 2, u" \n") == 0) --labelPosition;
    return SamePlace(shown, labelPosition, units);
}

void InputField::UpdateLabel() {
    caret = std::min(caret, Length(GetText())); // The text may have been shortened since.
    std::u16string shown = ShownForm(ToUtf16(GetText()).insert(size_t(caret), composition));
    if (label) label->SetPlayerText(ToUtf8(shown));
    // Text that is still being composed hides the placeholder too.
    if (placeholder) placeholder->SetActive(shown.empty());
    if (focused) MoveCaret(caret);
}

} // namespace engine
