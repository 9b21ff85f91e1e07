// Lays out a text in lines. The text is shaped once, and then broken into lines, shrunk or cut whenever its box changes. Measuring
// rasterises no glyphs.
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
    // Both are multiples of the font size. They are the same for every face, so that no language moves a layout.
    static constexpr float LineHeight = 1.362f, PictureHeight = 1.1f;
    TextLines(std::string_view text, const TextStyle& style);

    // Breaks the text into lines of at most this width, at full size.
    void Break(float width);
    // Shrinks the text until it fits and no word is split.
    void Shrink(Vec2 box, float leastSize);
    // Evens out the lines' lengths without changing their number, so that no last word stands alone.
    void Balance();
    // Narrows the lines a little where the last one would hold only a short remnant. Their number stays the same.
    void FillLastLine();
    // Drops what does not fit, but keeps at least one line.
    void Cut(Vec2 box, bool withEllipsis);

    Vec2 Size() const;

    int LineCount() const { return int(lines.size()); }

    // Returns whether a word had to be split because it was wider than a line.
    bool SplitsWord() const { return splitsWord; }

    // Returns the length in UTF-16 units.
    int CharacterCount() const { return int(marked.text.size()); }

    // Returns how many UTF-16 units are left after Cut.
    int FittingCount() const { return lines.empty() ? 0 : lines.back().unitsEnd; }

  private:
    friend class TextRows;
    enum class LineBreak : unsigned char { None, Allowed, Forced };

    // Holds a part of the text that has one style, direction, script and face.
    struct Run {
        int begin = 0, end = 0;
        int span = 0, script = 0;
        // Holds the embedding level of the Unicode bidirectional algorithm. An odd one reads from right to left.
        unsigned char level = 0;
        Face* face = nullptr;

        bool Matches(const Run& other) const {
            return span == other.span && script == other.script && level == other.level && face == other.face;
        }
    };

    // Holds a cluster of characters, which neither a line break nor a cut splits.
    struct Letter {
        int begin = 0, end = 0; // Both count UTF-16 units.
        int firstGlyph = 0, glyphCount = 0;
        Face* face = nullptr;
        float width = 0; // A fraction of the font size.
        int span = 0;
        unsigned char level = 0;
        LineBreak lineBreak = LineBreak::None; // Says whether a line may end after this letter.
        bool isBlank = false;
    };

    // Holds a glyph with its offset from the letter's pen position, in fractions of the font size.
    struct PlacedGlyph {
        unsigned id;
        float x, y;
    };

    struct Line {
        int begin, end; // Both are indices of letters.
        int unitsEnd;
        float width, height;
        // Ends a shortened line. It has no glyphs in other lines.
        Letter ellipsis{};
    };

    void FindRuns();
    const FaceOrder& FacesOf(int span, std::string_view language) const;
    void Shape(std::u16string_view text, const Run& run, std::vector<Letter>& to);
    // Returns the letter of a picture or a control character, which has no glyphs.
    Letter LetterWithoutFace(std::u16string_view text, const Run& run) const;
    // Marks the letters after which a line may end.
    void FindLineBreaks();
    // Returns whether the last line is much shorter than the longest, and goes on with a sentence.
    bool EndsInRemnant() const;
    // Fills the lines for the current width and scale.
    void BreakIntoLines();
    Line MakeLine(int begin, int end) const;
    // Returns the index after the last letter that fits.
    int FittingEnd(const Line& line, float room) const;
    void EndWithEllipsis(Line& line, float width);

    float SizeOf(const Letter& letter) const { return marked.spans[size_t(letter.span)].size * scale; }

    float WidthOf(const Letter& letter) const { return letter.width * SizeOf(letter); }

    MarkedText marked;
    std::string language;
    float size, lineSpacing;
    float letterSpacing; // A fraction of the font size.
    Weight weight;
    std::vector<Letter> letters;
    std::vector<PlacedGlyph> glyphs;
    std::vector<Line> lines;
    int textGlyphCount = 0; // Further glyphs belong to ellipses.
    float scale = 1, width = Endless;
    bool knowsLineBreaks = false, splitsWord = false;
    bool isMixed = false; // Says whether some parts read from right to left.
};

} // namespace engine
