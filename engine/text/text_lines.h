// A text in lines: shaped once, then broken, shrunk or cut as often as its box changes. Measuring draws nothing.
#pragma once
#include "engine/text/markup.h"

namespace engine {

enum class Weight : unsigned char;
class Face;
using FaceOrder = std::vector<Face*>;

struct TextStyle {
    std::string_view font = "regular", language = "en-US";
    float size = 32, lineSpacing = 1, letterSpacing = 0;
    bool markup = false;
};

class TextLines {
  public:
    static constexpr float Endless = 1e9f;
    // These are multiples of the font size and the same for every face, so that no language moves a layout.
    static constexpr float LineHeight = 1.362f, PictureHeight = 1.1f;
    TextLines(std::string_view text, const TextStyle& style);

    // Breaks the text into lines of at most this width, at full size.
    void Break(float width);
    // Shrinks the text until it fits and no word is split.
    void Shrink(Vec2 box, float leastSize);
    // Evens out the lines' lengths without changing their number, so that no last word stands alone.
    void Balance();
    // Drops what does not fit, but keeps at least one line.
    void Cut(Vec2 box, bool ellipsis);

    Vec2 Size() const;

    int LineCount() const { return int(lines.size()); }

    // Returns whether a word was wider than a line, and so had to be split.
    bool SplitsWord() const { return isTorn; }

    // Returns the length in UTF-16 units.
    int CharacterCount() const { return int(marked.text.size()); }

    int FittingCount() const { return lines.empty() ? 0 : lines.back().unitsEnd; }

  private:
    friend class TextRows;
    enum class Gap : unsigned char { None, MayBreak, MustBreak };

    // A run has one style, direction, script and face.
    struct Run {
        int begin = 0, end = 0;
        int span = 0, script = 0;
        // This is the embedding level. An odd one reads from right to left.
        unsigned char level = 0;
        Face* face = nullptr;

        bool Continues(const Run& one) const { return span == one.span && script == one.script && level == one.level && face == one.face; }
    };

    // A letter is a cluster that no line break or cut splits.
    struct Letter {
        int begin = 0, end = 0; // UTF-16 units
        int firstGlyph = 0, glyphCount = 0;
        Face* face = nullptr;
        float width = 0; // As a fraction of its font size.
        int span = 0;
        unsigned char level = 0;
        Gap after = Gap::None;
        bool blank = false;
    };

    // A glyph's offset from the letter's pen position, in fractions of the font size.
    struct Placed {
        unsigned id;
        float x, y;
    };

    struct Line {
        int begin, end; // Indices of letters.
        int unitsEnd;
        float width, height;
        // This is the ellipsis behind a shortened line.
        Letter dots{};
    };

    void FindRuns();
    const FaceOrder& FacesOf(int span, std::string_view language) const;
    void Shape(std::u16string_view text, const Run& run, std::vector<Letter>& to);
    // Returns the letter of a picture or a control character, which has no glyphs.
    Letter LetterWithoutFace(std::u16string_view text, const Run& run) const;
    void FindGaps();
    void BreakAgain();
    Line MakeLine(int begin, int end) const;
    // Returns the index after the last letter that fits.
    int FittingEnd(const Line& line, float room) const;
    void EndWithDots(Line& line, float width);

    float SizeOf(const Letter& letter) const { return marked.spans[size_t(letter.span)].size * scale; }

    float WidthOf(const Letter& letter) const { return letter.width * SizeOf(letter); }

    MarkedText marked;
    std::string language;
    // The letter spacing is a fraction of the font size.
    float size, lineSpacing, letterSpacing;
    Weight weight;
    std::vector<Letter> letters;
    std::vector<Placed> glyphs;
    std::vector<Line> lines;
    int ownGlyphs = 0;
    float scale = 1, width = Endless;
    // A mixed text has parts that read from right to left.
    bool knowsGaps = false, isTorn = false, isMixed = false;
};

} // namespace engine
