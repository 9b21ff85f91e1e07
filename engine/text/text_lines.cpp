/*
 * Turns a text into letters, whose widths are fractions of the font size, and adds these widths up
 * to form lines. The constructor groups characters into runs, and shapes each run into letters and
 * glyphs once. Break, Shrink, Balance and FillLastLine only change the width or the scale and then
 * rebuild the lines from the same letters. Cut edits the finished lines instead, so it has to come
 * last: a later layout drops its ellipses and brings the cut letters back.
 */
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
// Finds the boundaries of characters, and where lines may end. The iterators are kept, because opening one takes longer than using it.
class TextBoundaries : public Singleton<TextBoundaries> {
  public:
    ~TextBoundaries() override {
        for (auto& [key, iterator] : iterators) ubrk_close(iterator);
    }

    // Calls `visit` with the position of each boundary after the beginning.
    template <class F> void ForEach(UBreakIteratorType type, const std::string& language, std::u16string_view text, F visit) {
        UErrorCode error = U_ZERO_ERROR;
        // The reference puts a new iterator straight into the map. If opening fails, the entry
        // stays null and the next call tries again.
        UBreakIterator*& iterator = iterators[{type, language}];
        if (!iterator) iterator = ubrk_open(type, language.c_str(), nullptr, 0, &error);
        if (iterator) ubrk_setText(iterator, text.data(), int(text.size()), &error);
        // Without an iterator, the whole text counts as one piece that ends at its last unit, so
        // the caller still gets a boundary.
        if (U_FAILURE(error)) return visit(int(text.size()));
        while (int boundary = ubrk_next(iterator)) {
            if (boundary == UBRK_DONE) return;
            visit(boundary);
        }
    }

  private:
    std::map<std::pair<int, std::string>, UBreakIterator*> iterators;
};
} // namespace

static bool IsHangul(char16_t unit) { return unit >= 0xAC00 && unit <= 0xD7A3; }

// In a Korean text, a digit, a Latin letter or a mark belongs to the word that it touches, as in "3분". Other languages may write
// no blanks around a Korean name.
static bool IsInKoreanWord(char16_t before, char16_t after, bool isKoreanText) {
    // In a Korean text one Hangul neighbour is enough: between "3" and "분" the line does not
    // break. After a blank it still may.
    if (isKoreanText) return !u_isWhitespace(before) && (IsHangul(before) || IsHangul(after));
    return IsHangul(before) && IsHangul(after);
}

// A small kana and the mark of a long vowel belong to the kana before them.
static bool BelongsToKana(char16_t unit) { return u_getIntPropertyValue(unit, UCHAR_LINE_BREAK) == U_LB_CONDITIONAL_JAPANESE_STARTER; }

static bool IsNewLine(char16_t unit) { return unit == u'\n' || unit == u'\u2028' || unit == u'\u2029'; }

static bool IsReadLeftward(char16_t unit) {
    // The ranges may be generous, since a needless hit only costs a run of the bidirectional
    // algorithm. The two variation selectors are left out because they often follow emoji in texts
    // that have nothing to read leftward.
    return (unit >= 0x590 && unit < 0x900) || unit == 0x200F || (unit >= 0xFB1D && unit < 0xFF00 && unit != 0xFE0F && unit != 0xFE0E);
}

// Blanks, digits and marks take the script of the character before them.
static int ScriptOf(std::u16string_view character, int previousScript) {
    UChar32 first;
    UErrorCode error = U_ZERO_ERROR;
    U16_GET(character.data(), 0, 0, int(character.size()), first);
    int script = uscript_getScript(first, &error);
    // The codes for common and inherited characters are the lowest, so both fall back to the
    // previous script. In "A1б" the digit stays in the run of "A", and "б" begins a new one.
    return script > USCRIPT_INHERITED ? script : previousScript;
}

static Weight WeightOf(std::string_view font) {
    if (font == "light") return Weight::Light;
    if (font == "bold") return Weight::Bold;
    if (font == "rounded") return Weight::Rounded;
    return font == "display" ? Weight::Display : Weight::Regular;
}

// The order of the steps matters. FindRuns needs the language and the weight, and the glyph count
// must be taken before Break, which trims the glyphs to that count. The endless width leaves only
// forced line breaks, so no line boundaries are searched yet.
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
    textGlyphCount = int(glyphs.size());
    Break(Endless);
}

// Returns a level for each unit: units of an odd level are read leftward. An empty list means that all of the text is read rightward.
static std::vector<UBiDiLevel> LevelsOf(const std::u16string& text) {
    std::vector<UBiDiLevel> levels;
    if (std::none_of(text.begin(), text.end(), IsReadLeftward)) return levels;
    UErrorCode error = U_ZERO_ERROR;
    UBiDi* bidi = ubidi_open();
    // The first letter with a direction decides that of the paragraph, and without one it reads
    // rightward.
    ubidi_setPara(bidi, text.data(), int(text.size()), UBIDI_DEFAULT_LTR, nullptr, &error);
    const UBiDiLevel* found = ubidi_getLevels(bidi, &error);
    // The levels belong to the ICU object, so they are copied before it is closed. After a failure
    // the list stays empty and the text is laid out rightward.
    if (U_SUCCESS(error)) levels.assign(found, found + text.size());
    ubidi_close(bidi);
    return levels;
}

const FaceOrder& TextLines::FacesOf(int span, std::string_view language) const {
    bool isRounded = weight == Weight::Rounded || weight == Weight::Display;
    // The rounded weights have their own bold one, so that a bold span keeps the rounded shapes.
    Weight boldWeight = isRounded ? Weight::Display : Weight::Bold;
    return Faces::Instance().Order(marked.spans[size_t(span)].bold ? boldWeight : weight, language);
}

// Walks over the characters and extends the current run while span, script, level and face stay
// the same. A character that differs closes the run, which is then shaped. The first run is empty,
// and Shape ignores it.
void TextLines::FindRuns() {
    const std::u16string& text = marked.text;
    if (text.empty()) return;
    std::vector<UBiDiLevel> levels = LevelsOf(text);
    isMixed = !levels.empty();

    Run run;
    const FaceOrder* order = nullptr;
    TextBoundaries::Instance().ForEach(UBRK_CHARACTER, "", text, [&](int end) {
        Run next{.begin = run.end, .end = end, .span = run.span};
        std::u16string_view character(&text[size_t(next.begin)], size_t(end - next.begin));
        while (next.span + 1 < int(marked.spans.size()) && marked.spans[size_t(next.span) + 1].begin <= next.begin) ++next.span;
        if (!order || next.span != run.span) order = &FacesOf(next.span, language);
        next.script = ScriptOf(character, run.script);
        if (isMixed) next.level = levels[size_t(next.begin)];
        // Control characters, line feeds and pictures get no face. A run without a face is never
        // extended, so each of these becomes a letter of its own.
        bool hasFace = character[0] >= ' ' && !IsNewLine(character[0]) && !marked.spans[size_t(next.span)].picture;
        if (hasFace) next.face = &Faces::Pick(*order, character);
        if (run.face && run.Matches(next)) {
            run.end = end;
            return;
        }
        Shape(text, run, letters);
        run = next;
    });
    // The loop shapes a run only when the next one begins, so the last run is still open here.
    Shape(text, run, letters);
}

TextLines::Letter TextLines::LetterWithoutFace(std::u16string_view text, const Run& run) const {
    Letter letter{.begin = run.begin, .end = run.end, .span = run.span, .level = run.level};
    if (const Sprite& picture = marked.spans[size_t(run.span)].picture) {
        // The width follows from the fixed height: a picture of 200 by 100 is 1.1 * 2 = 2.2 font
        // sizes wide.
        letter.width = PictureHeight * DivideOrZero(picture.Size().x, picture.Size().y);
    } else {
        letter.isBlank = true;
        letter.width = text[size_t(run.begin)] == u'\t' ? 1 : 0;
    }
    // The last unit is tested because a carriage return and a line feed form one character, which
    // ends in the line feed.
    if (IsNewLine(text[size_t(run.end) - 1])) letter.lineBreak = LineBreak::Forced;
    return letter;
}

// Appends the letters of a run to the given list, but its glyphs to the shared one, where each
// letter refers to them by index. Glyphs in a row with the same first unit form one letter, such
// as a base with its accent.
void TextLines::Shape(std::u16string_view text, const Run& run, std::vector<Letter>& to) {
    if (run.begin == run.end) return;
    if (!run.face) return to.push_back(LetterWithoutFace(text, run));
    bool leftward = run.level & 1;
    std::vector<Glyph> shaped = Faces::Instance().Shape(*run.face, text, run.begin, run.end, leftward, language);
    size_t firstLetter = to.size();
    for (const Glyph& glyph : shaped) {
        bool beginsLetter = to.size() == firstLetter || to.back().begin != glyph.firstUnit;
        if (beginsLetter)
            to.push_back({.begin = glyph.firstUnit,
                          .end = run.end,
                          .firstGlyph = int(glyphs.size()),
                          .face = run.face,
                          .width = letterSpacing,
                          .span = run.span,
                          .level = run.level,
                          .isBlank = bool(u_isWhitespace(text[size_t(glyph.firstUnit)]))});
        Letter& letter = to.back();
        // The width starts with the letter spacing, which is taken off again to get the pen
        // position within the letter. With a spacing of 0.05 and a first advance of 0.5, the
        // second glyph starts at 0.5 and not at 0.55.
        glyphs.push_back({glyph.id, letter.width - letterSpacing + glyph.x, glyph.y});
        letter.width += glyph.advance;
        ++letter.glyphCount;
    }
    // Leftward glyphs come in the order of the screen, but letters are kept in the order of the
    // text. Only then can each letter end where the next begins: first units 2, 1, 0 become 0, 1,
    // 2 with the ends 1, 2 and the end of the run.
    if (leftward) std::reverse(to.begin() + long(firstLetter), to.end());
    for (size_t i = firstLetter; i + 1 < to.size(); ++i) to[i].end = to[i + 1].begin;
}

// Korean words stay whole in every language, and phrases stay whole in Japanese, as readers are used to from other screens.
void TextLines::FindLineBreaks() {
    // The marks depend only on the text and its language, so they outlast every change of width or
    // scale.
    knowsLineBreaks = true;
    const std::u16string& text = marked.text;
    bool isKoreanText = language.starts_with("ko");
    size_t letter = 0;
    TextBoundaries::Instance().ForEach(UBRK_LINE, language.starts_with("ja") ? "ja-u-lw-phrase" : language, text, [&](int boundary) {
        while (letter < letters.size() && letters[letter].end < boundary) ++letter;
        // Letters and boundaries both ascend, so one pass matches them. A boundary inside a
        // letter, such as a ligature, is skipped, and a forced break is not weakened to an allowed
        // one.
        if (letter == letters.size() || letters[letter].end != boundary || letters[letter].lineBreak == LineBreak::Forced) return;
        size_t next = size_t(boundary);
        if (next < text.size() && (IsInKoreanWord(text[next - 1], text[next], isKoreanText) || BelongsToKana(text[next]))) return;
        letters[letter].lineBreak = LineBreak::Allowed;
    });
}

void TextLines::Break(float newWidth) {
    width = newWidth;
    scale = 1;
    BreakIntoLines();
}

// Fills each line with as many letters as fit, and goes back to the last allowed break when one
// sticks out. Without such a break in the line, it splits the word before that letter.
void TextLines::BreakIntoLines() {
    if (width < Endless && !knowsLineBreaks) FindLineBreaks();
    lines.clear();
    glyphs.resize(size_t(textGlyphCount)); // This drops the ellipses of the last layout.
    splitsWord = false;
    int count = int(letters.size());
    int begin = 0, lastBreak = 0; // The line begins here, and could have ended there.
    float x = 0;
    for (int i = 0; i < count; ++i) {
        const Letter& letter = letters[size_t(i)];
        x += WidthOf(letter);
        // Blanks may hang over the edge, as they do not show there. A line takes at least one
        // letter however narrow it is, or the loop would never advance.
        if (x > width + Slack && !letter.isBlank && i > begin) {
            // A break from an earlier line does not count. With letters of width 10 and a width of
            // 30, "ab cd" overflows at "c", the break after the blank lies at 3, and the next line
            // begins with "c".
            bool hasBreak = lastBreak > begin;
            if (!hasBreak) splitsWord = true;
            int end = hasBreak ? lastBreak : i;
            lines.push_back(MakeLine(begin, end));
            begin = end;
            i = end - 1; // The letters after the break are measured again, as part of the next line.
            x = 0;
        } else if (letter.lineBreak == LineBreak::Forced) {
            lines.push_back(MakeLine(begin, i + 1));
            begin = i + 1;
            x = 0;
        } else if (letter.lineBreak == LineBreak::Allowed) {
            lastBreak = i + 1;
        }
    }
    // Adds the rest of the letters, or an empty line after a final line feed. An empty text has no
    // lines at all.
    if (count && (begin < count || letters.back().lineBreak == LineBreak::Forced)) lines.push_back(MakeLine(begin, count));
}

TextLines::Line TextLines::MakeLine(int begin, int end) const {
    Line line{begin, end, end ? letters[size_t(end) - 1].end : 0, 0, 0};
    if (begin == end) line.height = SizeOf(letters.back()) * LineHeight; // A final line feed ends in an empty line.
    float trailingBlanks = 0; // They do not count unless a visible letter follows.
    for (int i = begin; i < end; ++i) {
        const Letter& letter = letters[size_t(i)];
        line.height = std::max(line.height, SizeOf(letter) * LineHeight);
        trailingBlanks += WidthOf(letter);
        // Blanks before a visible letter are added together with it. For widths of 10 for "a" and
        // "b" and 5 for blanks, "a b " measures 25.
        if (!letter.isBlank) {
            line.width += trailingBlanks;
            trailingBlanks = 0;
        }
    }
    // The spacing follows each letter, so the one after the last letter is taken off.
    if (line.width > 0) line.width -= letterSpacing * size * scale;
    return line;
}

Vec2 TextLines::Size() const {
    Vec2 total;
    for (const Line& line : lines) {
        total.x = std::max(total.x, line.width);
        // Line spacing stretches each line but the first: two lines of height 40 with a spacing of
        // 1.5 take 40 + 60 = 100.
        total.y += total.y > 0 ? line.height * lineSpacing : line.height;
    }
    return total;
}

// Searches for the scale by halving, and breaks the lines anew at each try. The lines still break
// at the current width and not at that of the box, so Break has to be called with the box's width
// first.
void TextLines::Shrink(Vec2 box, float leastSize) {
    auto fits = [&] {
        Vec2 total = Size();
        return !splitsWord && total.x <= box.x + Slack && total.y <= box.y + Slack;
    };
    if (fits()) return;
    constexpr int Halvings = 7; // These find the largest scale to within a hundredth.
    // The lower end is never tested. If even the least size is too large, the text ends up near it
    // and still sticks out, which Cut can deal with. A least size above the normal one does not
    // enlarge the text.
    float low = std::min(1.f, DivideOrZero(leastSize, size)), high = 1;
    for (int step = 0; step < Halvings; ++step) {
        scale = (low + high) / 2;
        BreakIntoLines();
        if (fits()) low = scale;
        else high = scale;
    }
    // The last try may have been too large, so the lines are built once more at the best scale
    // found.
    scale = low;
    BreakIntoLines();
}

void TextLines::Balance() {
    if (lines.size() < 2 || splitsWord || width >= Endless) return;
    constexpr int Halvings = 6; // These find the narrowest width to within a hundredth.
    size_t count = lines.size();
    // The upper end is known to work, as the lines were just built with it. From a width of 400,
    // the tries begin at 300 and then go to 350 or 250.
    float low = width / 2, high = width;
    for (int step = 0; step < Halvings; ++step) {
        width = (low + high) / 2;
        BreakIntoLines();
        bool fits = lines.size() == count && !splitsWord;
        if (fits) high = width;
        else low = width;
    }
    // The narrower width stays in force for later layouts until Break sets another.
    width = high;
    BreakIntoLines();
}

bool TextLines::EndsInRemnant() const {
    constexpr float LeastShare = 0.33f;
    // A last line of a third of the longest line or more is no remnant.
    if (lines.size() < 2 || lines.back().width >= Size().x * LeastShare) return false;
    int last = lines.back().begin - 1; // This letter ends the line above.
    // After a forced break the last line is a paragraph of its own, and may be short.
    if (letters[size_t(last)].lineBreak == LineBreak::Forced) return false;
    while (last > 0 && letters[size_t(last)].isBlank) --last;
    constexpr std::u16string_view SentenceEnds = u".!?…。！？";
    // A short sentence may stand alone. In "Wait here. Go", the blank is passed over and the full
    // stop is found.
    return SentenceEnds.find(marked.text[size_t(letters[size_t(last)].begin)]) == SentenceEnds.npos;
}

void TextLines::FillLastLine() {
    if (splitsWord || width >= Endless || !EndsInRemnant()) return;
    constexpr float Step = 0.05f, LeastShare = 0.6f;
    size_t count = lines.size();
    float fullWidth = width;
    // A width of 400 is tried at 380, then 360, and so on. Once a try adds a line or splits a
    // word, narrower ones would not help, and the full width is restored below.
    for (float share = 1 - Step; share > LeastShare; share -= Step) {
        width = fullWidth * share;
        BreakIntoLines();
        if (lines.size() != count || splitsWord) break;
        if (!EndsInRemnant()) return;
    }
    width = fullWidth;
    BreakIntoLines();
}

// Counts the lines that fit into the height and drops the rest. Then it shortens the lines that
// are wider than the box, and the last one if lines were dropped, so that the ellipsis shows that
// text is missing.
void TextLines::Cut(Vec2 box, bool withEllipsis) {
    float height = 0;
    size_t fitting = 0;
    for (; fitting < lines.size(); ++fitting) {
        height += fitting ? lines[fitting].height * lineSpacing : lines[fitting].height;
        // The first line is kept even if it is too high.
        if (height > box.y + Slack && fitting) break;
    }
    bool dropsLines = fitting < lines.size();
    lines.resize(fitting);
    for (Line& line : lines) {
        bool isTooWide = line.width > box.x + Slack;
        bool endsEarly = dropsLines && &line == &lines.back();
        if (withEllipsis && (isTooWide || endsEarly)) EndWithEllipsis(line, box.x);
        else if (isTooWide) line = MakeLine(line.begin, FittingEnd(line, box.x));
    }
}

int TextLines::FittingEnd(const Line& line, float room) const {
    // Begins one spacing below zero, because the last letter's spacing does not count, as in
    // MakeLine.
    float x = -letterSpacing * size * scale;
    for (int i = line.begin; i < line.end; ++i) {
        x += WidthOf(letters[size_t(i)]);
        if (x > room + Slack) return i;
    }
    return line.end;
}

void TextLines::EndWithEllipsis(Line& line, float room) {
    int span = letters[size_t(std::max(line.begin, line.end - 1))].span;
    // The ellipsis gets a list of its own, so the indices of the text's letters stay as they are.
    // Its glyphs go behind those of the text, where the next layout drops them.
    std::vector<Letter> ellipsis;
    // The font for English puts the dots on the baseline, not in the middle.
    Shape(u"…", {.end = 1, .span = span, .face = FacesOf(span, "en").front()}, ellipsis);
    float ellipsisWidth = WidthOf(ellipsis[0]);
    int end = FittingEnd(line, room - ellipsisWidth);
    while (end > line.begin && letters[size_t(end) - 1].isBlank) --end;
    // MakeLine takes off the spacing after the last letter, though the ellipsis follows it. The
    // width of the ellipsis includes a spacing too, which makes up for that.
    line = MakeLine(line.begin, end);
    line.ellipsis = ellipsis[0];
    // The ellipsis ends with the shortened text, so a text that is revealed bit by bit shows it
    // together with the line's last letter.
    line.ellipsis.end = line.unitsEnd;
    line.width += ellipsisWidth;
}

} // namespace engine
