#include "engine/ui/text.h"
#include "engine/core/describe.h"
#include "engine/input/pointer.h"
#include "engine/render/painter.h"
#include "engine/text/format.h"
#include "engine/text/text_rows.h"
#include "engine/text/texts.h"

namespace engine {

NAMES(Overflow, (Show, "show"), (Cut, "cut"), (Ellipsis, "ellipsis"), (Shrink, "shrink"));
DESCRIBE(Text, Graphic, FIELD(text), FIELD(key), FIELD(font), FIELD(fontSize), FIELD(leastFontSize), FIELD(lineSpacing),
         FIELD(letterSpacing), FIELD(align), FIELD(wrap), FIELD(markup), FIELD(overflow), FIELD(outline), FIELD(shadow),
         FIELD(outlineWidth), FIELD(shown), FIELD(literal), METHOD(SetText), METHOD(SetFontSize));
DESCRIBE(RichText, Text);

constexpr float CaretWidth = 3;
constexpr Color GreyOutline = 0x706878; // Labels of disabled controls have this outline.

Text::~Text() = default;

void Text::OnWake() {
    if (key.empty()) return;
    FindKey();
    Texts::Instance().Changed.Bind(this, &Text::FindKey);
}

// It renews the text even if the words are the same, because another language may draw them differently.
void Text::FindKey() {
    if (key.empty()) return;
    text = Texts::Instance().Find(key);
    literal = false;
    Renew();
}

void Text::SetText(std::string_view to) {
    key.clear(); // A change of language must not bring the old text back.
    Show(to, false);
}

void Text::SetPlayerText(std::string_view to) {
    key.clear();
    Show(to, true);
}

void Text::SetNumber(long number) { SetText(GroupDigits(number, Texts::Instance().LanguageTag())); }

void Text::Show(std::string_view to, bool isLiteral) {
    if (to == text && isLiteral == literal) return;
    text = to;
    literal = isLiteral;
    Renew();
}

void Text::SetFont(std::string_view to) {
    font = to;
    Renew();
}

void Text::SetFontSize(float to) {
    fontSize = to;
    Renew();
}

void Text::SetAlign(Anchor to) {
    align = to;
    Changed();
}

void Text::SetShown(int characters) {
    if (shown == characters) return;
    shown = characters;
    Changed();
}

void Text::Renew() {
    lines.reset();
    GetObject().Touch(Object::SizeChanged);
    Changed();
}

TextLines Text::Make(std::string_view from) const {
    return TextLines(from, {.font = font,
                            .language = Texts::Instance().LanguageTag(),
                            .size = fontSize,
                            .lineSpacing = lineSpacing,
                            .letterSpacing = letterSpacing,
                            .markup = markup && !literal});
}

TextLines& Text::Shaped() const {
    if (!lines) {
        lines = std::make_unique<TextLines>(Make(text));
        fitted = {-1, -1};
    }
    return *lines;
}

const TextLines& Text::Lines() const {
    Vec2 size = GetObject().GetSize();
    TextLines& made = Shaped();
    if (fitted == size) return made;
    fitted = size;
    made.Break(wrap ? size.x : TextLines::Endless);
    if (overflow == Overflow::Shrink) made.Shrink(size, leastFontSize);
    if (AlignmentOf(align).x == 0.5f) made.Balance();
    if (overflow != Overflow::Show) made.Cut(size, overflow != Overflow::Cut);
    return made;
}

bool Text::Measure(Axis axis, SizeHint& hint) {
    TextLines& made = Shaped();
    made.Break(wrap && axis == Axis::Y ? GetObject().GetSize().x : TextLines::Endless);
    fitted = {-1, -1};
    hint.preferred = axis == Axis::X ? made.Size().x : made.Size().y;
    return true;
}

int Text::LineCount() const { return Lines().LineCount(); }

int Text::CharacterCount() const { return Shaped().CharacterCount(); }

Vec2 Text::SizeOf(std::string_view trial) const { return Make(trial).Size(); }

Vec2 Text::SizeOf(std::string_view trial, float width) const {
    TextLines made = Make(trial);
    made.Break(width);
    return made.Size();
}

int Text::CountThatFits(std::string_view trial, Vec2 box) const {
    TextLines made = Make(trial);
    made.Break(wrap ? box.x : TextLines::Endless);
    made.Cut(box, false);
    return made.FittingCount();
}

TextRows Text::Rows() const { return TextRows(Lines(), GetObject().GetRect(), AlignmentOf(align)); }

int Text::PlaceAt(Vec2 world) const { return Rows().UnitAt(GetObject().ToLocal(world)); }

std::string Text::LinkAt(Vec2 world) const { return Rows().LinkAt(GetObject().ToLocal(world)); }

void Text::SetCaret(int place) {
    if (caret == place) return;
    caret = place;
    Changed();
}

void Text::Draw(Painter& painter) const {
    painter.StandOnPixels();
    TextRows rows = Rows();
    rows.Draw(painter, {color.WithAlpha(color.Alpha() * (1 - grey / 2)), outline.Toward(GreyOutline.WithAlpha(outline.Alpha()), grey),
                        shadow, outlineWidth, shown});
    if (caret < 0) return;
    Rect line = rows.CaretAt(caret);
    painter.FillRect({line.x - CaretWidth / 2, line.y, CaretWidth, line.height}, color);
}

void RichText::OnWake() {
    Text::OnWake();
    GetObject().GetOrAdd<PointerEvents>()->Clicked.Bind(this, [this](const Touch& touch) {
        if (std::string link = LinkAt(touch.position); !link.empty()) LinkTapped(link);
    });
}

} // namespace engine
