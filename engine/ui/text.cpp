/*
 * Shapes a text, breaks it into lines for the object's size and draws it. Two caches carry the
 * work: `lines` holds the shaped text, and `laidOutSize` the size that it was last broken for.
 * Changes of the words or the font drop the first through InvalidateLines, and the next use makes
 * it again. Drawing, line counts and hit tests go through Lines, which breaks the text again only
 * if the size differs. Trial texts get temporary lines and leave both caches alone.
 */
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
constexpr Color GreyOutline = 0x706878; // The dark outline of disabled controls' texts.
constexpr float DisabledFading = 0.25f;

Text::~Text() = default;

void Text::OnWake() {
    if (key.empty()) return;
    LookUpKey();
    Texts::Instance().changed.Bind(this, &Self::LookUpKey);
}

// The lines are made again even if the words are the same, because another language may draw them differently.
void Text::LookUpKey() {
    // The binding to language changes outlasts the key. Once SetText has cleared the key, a new
    // language must leave the text alone.
    if (key.empty()) return;
    text = Texts::Instance().Find(key);
    literal = false;
    InvalidateLines();
}

void Text::SetText(std::string_view to) {
    key.clear(); // A change of language must not bring the old text back.
    Replace(to, false);
}

void Text::SetPlayerText(std::string_view to) {
    key.clear();
    Replace(to, true);
}

void Text::SetNumber(long number) { SetText(GroupDigits(number, Texts::Instance().LanguageTag())); }

void Text::Replace(std::string_view to, bool isLiteral) {
    // The same words still need new lines if only `isLiteral` differs, because their markup then
    // counts or stops counting.
    if (to == text && isLiteral == literal) return;
    text = to;
    literal = isLiteral;
    InvalidateLines();
}

void Text::SetFont(std::string_view to) {
    font = to;
    InvalidateLines();
}

void Text::SetFontSize(float to) {
    fontSize = to;
    InvalidateLines();
}

void Text::SetAlign(Anchor to) {
    align = to;
    Redraw();
}

void Text::SetShown(int characters) {
    if (shown == characters) return;
    shown = characters;
    Redraw();
}

void Text::InvalidateLines() {
    lines.reset();
    GetObject().Touch(Object::SizeChanged);
    Redraw();
}

TextLines Text::MakeLines(std::string_view source) const {
    return TextLines(source, {.font = font,
                              .language = Texts::Instance().LanguageTag(),
                              .size = fontSize,
                              .lineSpacing = lineSpacing,
                              .letterSpacing = letterSpacing,
                              .markup = markup && !literal});
}

TextLines& Text::ShapedLines() const {
    if (!lines) {
        lines = std::make_unique<TextLines>(MakeLines(text));
        // No real size is negative, so this makes Lines break the new text even if the object's
        // size has stayed the same.
        laidOutSize = {-1, -1};
    }
    return *lines;
}

const TextLines& Text::Lines() const {
    Vec2 size = GetObject().GetSize();
    // This has to come before the comparison, since new shaping resets `laidOutSize`. In the other
    // order, fresh lines could pass for laid out.
    TextLines& shaped = ShapedLines();
    if (laidOutSize == size) return shaped;
    laidOutSize = size;
    shaped.Break(wrap ? size.x : TextLines::Endless);
    if (overflow == Overflow::Shrink) shaped.Shrink(size, leastFontSize);
    bool isCentered = AlignmentOf(align).x == 0.5f;
    if (isCentered) shaped.Balance();
    else if (!literal) shaped.FillLastLine(); // What a player is typing must not jump from line to line.
    bool hasEllipsis = overflow != Overflow::Cut;
    // Cutting comes last, when the font size and the line breaks are final. Shrink gets here too:
    // a text that is too large even at `leastFontSize` ends in an ellipsis.
    if (overflow != Overflow::Show) shaped.Cut(size, hasEllipsis);
    return shaped;
}

bool Text::Measure(Axis axis, SizeHint& hint) {
    TextLines& shaped = ShapedLines();
    // The width is measured without wrapping, as the text would like to have it. The height
    // depends on the wrapping, and so uses the object's width, which is final by then.
    shaped.Break(wrap && axis == Axis::Y ? GetObject().GetSize().x : TextLines::Endless);
    laidOutSize = {-1, -1}; // The text is broken again for the final size.
    hint.preferred = axis == Axis::X ? shaped.Size().x : shaped.Size().y;
    return true;
}

int Text::LineCount() const { return Lines().LineCount(); }

// The count does not depend on line breaks, so the shaped text is enough and no layout is needed.
int Text::CharacterCount() const { return ShapedLines().CharacterCount(); }

Vec2 Text::SizeOf(std::string_view trial) const { return MakeLines(trial).Size(); }

Vec2 Text::SizeOf(std::string_view trial, float width) const {
    TextLines trialLines = MakeLines(trial);
    trialLines.Break(width);
    return trialLines.Size();
}

int Text::CountThatFits(std::string_view trial, Vec2 box) const {
    TextLines trialLines = MakeLines(trial);
    trialLines.Break(wrap ? box.x : TextLines::Endless);
    // Cut without an ellipsis, which would take room from the characters that are counted.
    trialLines.Cut(box, false);
    return trialLines.FittingCount();
}

TextRows Text::Rows() const { return TextRows(Lines(), GetObject().GetRect(), AlignmentOf(align)); }

int Text::CaretAt(Vec2 world) const { return Rows().UnitAt(GetObject().ToLocal(world)); }

std::string Text::LinkAt(Vec2 world) const { return Rows().LinkAt(GetObject().ToLocal(world)); }

void Text::SetCaret(int position) {
    if (caret == position) return;
    caret = position;
    Redraw();
}

// Weighs green most and blue least, as the eye does. The sum is not divided by 10, because it is
// only compared with other sums: a green of 200 gives 1200, a red of 200 gives 600.
static int Brightness(Color color) { return 3 * color.r + 6 * color.g + color.b; }

void Text::Draw(Painter& painter) const {
    painter.SnapToPixels();
    TextRows rows = Rows();
    // A disabled control's caption is muted. Where it has an outline, that would show through the letters.
    float fading = outlineWidth > 0 ? 0 : DisabledFading * grey;
    // At a `grey` of 1, a text without an outline keeps 75% of its alpha, and one with an outline
    // keeps all of it.
    Color textColor = color.WithAlpha(color.Alpha() * (1 - fading));
    bool isOutlineDark = Brightness(outline) < Brightness(color); // A light one stays, or dark letters would drown in it.
    // The grey takes over the outline's own alpha, so that a transparent outline does not appear
    // as the control is disabled.
    Color outlineColor = isOutlineDark ? outline.Toward(GreyOutline.WithAlpha(outline.Alpha()), grey) : outline;
    rows.Draw(painter, {textColor, outlineColor, shadow, outlineWidth, shown});
    if (caret < 0) return;
    Rect line = rows.CaretAt(caret);
    // The caret is centred on the edge between two characters, so it begins 1.5 units to the left
    // of it.
    painter.FillRect({line.x - CaretWidth / 2, line.y, CaretWidth, line.height}, color);
}

void RichText::OnWake() {
    Text::OnWake();
    GetObject().GetOrAdd<PointerEvents>()->clicked.Bind(this, [this](const Touch& touch) {
        // A tap beside the links finds an empty name and raises nothing.
        if (std::string link = LinkAt(touch.position); !link.empty()) linkTapped(link);
    });
}

} // namespace engine
