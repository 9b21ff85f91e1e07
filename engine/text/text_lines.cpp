#include "engine/text/text_lines.h"
#include "engine/text/faces.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

namespace engine {

constexpr float Slack = 0.05f; // Rounding errors of the layout must not break a line.

namespace {
// Finds where a text may be broken. The iterators are kept, because opening one takes longer than using it.
class Breaks : public Singleton<Breaks> {
  public:
    ~Breaks() override {
        for (auto& [key, one] : opened) ubrk_close(one);
    }

    template <class F> void Each(UBreakIteratorType type, const std::string& language, std::u16string_view text, F visit) {
        UErrorCode error = U_ZERO_ERROR;
        auto [at, isNew] = opened.try_emplace({type, language}, nullptr);
        if (isNew) at->second = ubrk_open(type, language.c_str(), nullptr, 0, &error);
        ubrk_setText(at->second, text.data(), int(text.size()), &error);
        if (U_FAILURE(error)) return visit(int(text.size()));
        while (int next = ubrk_next(at->second)) {
            if (next == UBRK_DONE) return;
            visit(next);
        }
    }

  private:
    std::map<std::pair<int, std::string>, UBreakIterator*> opened;
};

bool IsHangul(char16_t unit) { return unit >= 0xAC00 && unit <= 0xD7A3; }

bool IsNewLine(char16_t unit) { return unit == u'\n' || unit == u'\u2028' || unit == u'\u2029'; }

bool IsReadLeftward(char16_t unit) {
    return (unit >= 0x590 && unit < 0x900) || unit == 0x200F || (unit >= 0xFB1D && unit < 0xFF00 && unit != 0xFE0F && unit != 0xFE0E);
}

// Blanks, digits and marks take the script of the character before them.
int ScriptOf(std::u16string_view character, int before) {
    UChar32 first;
    UErrorCode error = U_ZERO_ERROR;
    U16_GET(character.data(), 0, 0, int(character.size()), first);
    int script = uscript_getScript(first, &error);
    return script > USCRIPT_INHERITED ? script : before;
}
} // namespace

static Weight WeightOf(std::string_view font) {
    if (font == "light") return Weight::Light;
    if (font == "bold") return Weight::Bold;
    if (font == "rounded") return Weight::Rounded;
    return font == "display" ? Weight::Display : Weight::Regular;
}

TextLines::TextLines(std::string_view text, const TextStyle& style)
    : marked(style.markup ? ReadMarkup(text, style.size) : ReadPlain(text, style.size)),
      language(style.language),
      size(style.size),
      lineSpacing(style.lineSpacing),
      letterSpacing(DivideOrZero(style.letterSpacing, style.size)),
      weight(WeightOf(style.font)) {
    letters.reserve(marked.text.size());
    glyphs.reserve(marked.text.size());
    FindRuns();
    ownGlyphs = int(glyphs.size());
    Break(Endless);
}

// Returns a level for each unit: units of an odd level are read leftward. An empty list means that all of the text is read rightward.
static std::vector<UBiDiLevel> LevelsOf(const std::u16string& text) {
    std::vector<UBiDiLevel> levels;
    if (std::none_of(text.begin(), text.end(), IsReadLeftward)) return levels;
    UErrorCode error = U_ZERO_ERROR;
    UBiDi* bidi = ubidi_open();
    ubidi_setPara(bidi, text.data(), int(text.size()), UBIDI_DEFAULT_LTR, nullptr, &error);
    const UBiDiLevel* found = ubidi_getLevels(bidi, &error);
    if (U_SUCCESS(error)) levels.assign(found, found + text.size());
    ubidi_close(bidi);
    return levels;
}

const FaceOrder& TextLines::FacesOf(int span, std::string_view language) const {
    Weight bold = weight == Weight::Rounded || weight == Weight::Display ? Weight::Display : Weight::Bold;
    return Faces::Instance().Order(marked.spans[size_t(span)].bold ? bold : weight, language);
}

void TextLines::FindRuns() {
    const std::u16string& text = marked.text;
    if (text.empty()) return;
    std::vector<UBiDiLevel> levels = LevelsOf(text);
    isMixed = !levels.empty();

    Run run;
    const FaceOrder* order = nullptr;
    Breaks::Instance().Each(UBRK_CHARACTER, "", text, [&](int end) {
        Run one{.begin = run.end, .end = end, .span = run.span};
        std::u16string_view character(&text[size_t(one.begin)], size_t(end - one.begin));
        while (one.span + 1 < int(marked.spans.size()) && marked.spans[size_t(one.span) + 1].begin <= one.begin) ++one.span;
        if (!order || one.span != run.span) order = &FacesOf(one.span, language);
        one.script = ScriptOf(character, run.script);
        if (isMixed) one.level = levels[size_t(one.begin)];
        bool hasFace = character[0] >= ' ' && !IsNewLine(character[0]) && !marked.spans[size_t(one.span)].picture;
        if (hasFace) one.face = &Faces::Pick(*order, character);
        if (run.face && run.Continues(one)) {
            run.end = end;
            return;
        }
        Shape(text, run, letters);
        run = one;
    });
    Shape(text, run, letters);
}

TextLines::Letter TextLines::LetterWithoutFace(std::u16string_view text, const Run& run) const {
    Letter letter{.begin = run.begin, .end = run.end, .span = run.span, .level = run.level};
    if (const Sprite& picture = marked.spans[size_t(run.span)].picture) {
        letter.width = PictureHeight * DivideOrZero(picture.Size().x, picture.Size().y);
    } else {
        letter.blank = true;
        letter.width = text[size_t(run.begin)] == u'\t' ? 1 : 0;
    }
    if (IsNewLine(text[size_t(run.end) - 1])) letter.after = Gap::MustBreak;
    return letter;
}

void TextLines::Shape(std::u16string_view text, const Run& run, std::vector<Letter>& to) {
    if (run.begin == run.end) return;
    if (!run.face) return to.push_back(LetterWithoutFace(text, run));
    bool leftward = run.level & 1;
    std::vector<Glyph> shaped = Faces::Instance().Shape(*run.face, text, run.begin, run.end, leftward, language);
    size_t before = to.size();
    for (const Glyph& glyph : shaped) {
        if (to.size() == before || to.back().begin != glyph.at)
            to.push_back({.begin = glyph.at,
                          .end = run.end,
                          .firstGlyph = int(glyphs.size()),
                          .face = run.face,
                          .width = letterSpacing,
                          .span = run.span,
                          .level = run.level,
                          .blank = bool(u_isWhitespace(text[size_t(glyph.at)]))});
        Letter& letter = to.back();
        glyphs.push_back({glyph.id, letter.width - letterSpacing + glyph.x, glyph.y});
        letter.width += glyph.advance;
        ++letter.glyphCount;
    }
    if (leftward) std::reverse(to.begin() + long(before), to.end());
    for (size_t i = before; i + 1 < to.size(); ++i) to[i].end = to[i + 1].begin;
}

// Korean words stay whole in any language, as readers expect it of a screen, and in Japanese so do phrases.
void TextLines::FindGaps() {
    knowsGaps = true;
    const std::u16string& text = marked.text;
    size_t letter = 0;
    Breaks::Instance().Each(UBRK_LINE, language.starts_with("ja") ? "ja-u-lw-phrase" : language, text, [&](int place) {
        while (letter < letters.size() && letters[letter].end < place) ++letter;
        if (letter == letters.size() || letters[letter].end != place || letters[letter].after == Gap::MustBreak) return;
        if (size_t(place) < text.size() && IsHangul(text[size_t(place) - 1]) && IsHangul(text[size_t(place)])) return;
        letters[letter].after = Gap::MayBreak;
    });
}

void TextLines::Break(float newWidth) {
    width = newWidth;
    scale = 1;
    BreakAgain();
}

void TextLines::BreakAgain() {
    if (width < Endless && !knowsGaps) FindGaps();
    lines.clear();
    glyphs.resize(size_t(ownGlyphs)); // This drops the ellipses of the last layout.
    isTorn = false;
    int begin = 0, gap = 0, count = int(letters.size());
    float x = 0;
    for (int i = 0; i < count; ++i) {
        const Letter& letter = letters[size_t(i)];
        x += WidthOf(letter);
        if (x > width + Slack && !letter.blank && i > begin) {
            isTorn |= gap <= begin;
            int end = gap > begin ? gap : i;
            lines.push_back(MakeLine(begin, end));
            begin = end;
            i = end - 1;
            x = 0;
        } else if (letter.after == Gap::MustBreak) {
            lines.push_back(MakeLine(begin, i + 1));
            begin = i + 1;
            x = 0;
        } else if (letter.after == Gap::MayBreak) gap = i + 1;
    }
    if (count && (begin < count || letters.back().after == Gap::MustBreak)) lines.push_back(MakeLine(begin, count));
}

TextLines::Line TextLines::MakeLine(int begin, int end) const {
    Line line{begin, end, end ? letters[size_t(end) - 1].end : 0, 0, 0};
    if (begin == end) line.height = SizeOf(letters.back()) * LineHeight; // A final line feed ends in an empty line.
    float blanks = 0;
    for (int i = begin; i < end; ++i) {
        const Letter& letter = letters[size_t(i)];
        line.height = std::max(line.height, SizeOf(letter) * LineHeight);
        blanks += WidthOf(letter);
        if (!letter.blank) {
            line.width += blanks;
            blanks = 0;
        }
    }
    if (line.width > 0) line.width -= letterSpacing * size * scale;
    return line;
}

Vec2 TextLines::Size() const {
    Vec2 whole;
    for (const Line& line : lines) {
        whole.x = std::max(whole.x, line.width);
        whole.y += whole.y > 0 ? line.height * lineSpacing : line.height;
    }
    return whole;
}

void TextLines::Shrink(Vec2 box, float leastSize) {
    auto fits = [&] {
        Vec2 whole = Size();
        return !isTorn && whole.x <= box.x + Slack && whole.y <= box.y + Slack;
    };
    if (fits()) return;
    constexpr int Halvings = 7; // These find the largest scale to within a hundredth.
    float low = std::min(1.f, DivideOrZero(leastSize, size)), high = 1;
    for (int step = 0; step < Halvings; ++step) {
        scale = (low + high) / 2;
        BreakAgain();
        if (fits()) low = scale;
        else high = scale;
    }
    scale = low;
    BreakAgain();
}

void TextLines::Balance() {
    if (lines.size() < 2 || isTorn || width >= Endless) return;
    constexpr int Halvings = 6; // These find the narrowest width to within a hundredth.
    const size_t count = lines.size();
    float low = width / 2, high = width;
    for (int step = 0; step < Halvings; ++step) {
        width = (low + high) / 2;
        BreakAgain();
        const bool fits = lines.size() == count && !isTorn;
        if (fits) high = width;
        else low = width;
    }
    width = high;
    BreakAgain();
}

void TextLines::Cut(Vec2 box, bool ellipsis) {
    float height = 0;
    size_t fitting = 0;
    for (; fitting < lines.size(); ++fitting) {
        height += fitting ? lines[fitting].height * lineSpacing : lines[fitting].height;
        if (height > box.y + Slack && fitting) break;
    }
    bool isShort = fitting < lines.size();
    lines.resize(fitting);
    for (Line& line : lines) {
        bool isLast = &line == &lines.back();
        if (ellipsis && (line.width > box.x + Slack || (isLast && isShort))) EndWithDots(line, box.x);
        else if (line.width > box.x + Slack) line = MakeLine(line.begin, FittingEnd(line, box.x));
    }
}

int TextLines::FittingEnd(const Line& line, float room) const {
    float x = -letterSpacing * size * scale;
    for (int i = line.begin; i < line.end; ++i) {
        x += WidthOf(letters[size_t(i)]);
        if (x > room + Slack) return i;
    }
    return line.end;
}

void TextLines::EndWithDots(Line& line, float room) {
    int span = letters[size_t(std::max(line.begin, line.end - 1))].span;
    std::vector<Letter> dots;
    // The font for English puts the dots on the baseline, not in the middle.
    Shape(u"…", {.end = 1, .span = span, .face = FacesOf(span, "en").front()}, dots);
    float width = WidthOf(dots[0]);
    int end = FittingEnd(line, room - width);
    while (end > line.begin && letters[size_t(end) - 1].blank) --end;
    line = MakeLine(line.begin, end);
    line.dots = dots[0];
    line.dots.end = line.unitsEnd;
    line.width += width;
}

} // namespace engine
