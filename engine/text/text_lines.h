// A text in lines: shaped once, then broken, shrunk or cut as often as its box changes. Measuring draws nothing.
#pragma once
#include "engine/text/markup.h"

namespace engine {

class Face;
using FaceOrder = std::vector<Face*>;
class Painter;

struct TextStyle {
    std::string_view font = "regular", language = "en-US";
    float size = 32, lineSpacing = 1, letterSpacing = 0;
    bool markup = false;
};

struct TextPaint {
    Vec2 align{0.5f, 0.5f}; // which part of the free room lies left of the text, and above it
    Color color, outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float outlineWidth = 0;
    int shown = -1; // UTF-16 units; -1: all
};

class TextLines {
  public:
    static constexpr float Endless = 1e9f;
    TextLines(std::string_view text, const TextStyle& style);

    void Break(float width);                // into lines of at most this width, at full size
    void Shrink(Vec2 box, float leastSize); // until it fits and no word is torn
    void Cut(Vec2 box, bool ellipsis);      // leaves out what does not fit; one line stays

    Vec2 Size() const;
    int LineCount() const { return int(lines.size()); }
    int CharacterCount() const { return int(marked.text.size()); } // in UTF-16 units
    int FittingCount() const { return lines.empty() ? 0 : lines.back().unitsEnd; }
    void Draw(Painter& painter, Rect space, const TextPaint& paint) const;
    Rect CaretAt(int unit, Rect space, Vec2 align) const; // the place for a line before this unit
    int UnitAt(Vec2 place, Rect space, Vec2 align) const; // before which a caret at this place stands
    std::string LinkAt(Vec2 place, Rect space, Vec2 align) const;

  private:
    enum class Gap : unsigned char { None, MayBreak, MustBreak };
    struct Run { // of one look, direction, script and face
        int begin = 0, end = 0;
        int span = 0, script = 0;
        unsigned char level = 0; // odd: it is read leftward
        Face* face = nullptr;
        bool Continues(const Run& one) const { return span == one.span && script == one.script && level == one.level && face == one.face; }
    };
    struct Letter {             // what is never split
        int begin = 0, end = 0; // UTF-16 units
        int firstGlyph = 0, glyphCount = 0;
        Face* face = nullptr;
        float width = 0; // a part of its font size
        int span = 0;
        unsigned char level = 0;
        Gap after = Gap::None;
        bool blank = false;
    };
    struct Placed { // from the letter's pen, in parts of the font size
        unsigned id;
        float x, y;
    };
    struct Line {
        int begin, end; // letters
        int unitsEnd;
        float width, height;
        Letter dots{}; // after it, where something was left out
    };
    struct Row { // a line at its place
        const Line& line;
        std::vector<const Letter*> letters; // from the left
        float x, top;
    };
    struct Ink;

    void FindRuns();
    const FaceOrder& FacesOf(int span, std::string_view language) const;
    void Shape(std::u16string_view text, const Run& run, std::vector<Letter>& to);
    void FindGaps();
    void BreakAgain();
    Line MakeLine(int begin, int end) const;
    int FittingEnd(const Line& line, float room) const; // the letter after the last that fits
    void EndWithDots(Line& line, float width);
    std::vector<const Letter*> FromTheLeft(const Line& line) const;
    std::vector<Row> Rows(Rect space, Vec2 align) const;
    template <class F> void Find(Vec2 place, Rect space, Vec2 align, F found) const;
    std::vector<Ink> Set(Rect space, Vec2 align, int shown) const;
    float SizeOf(const Letter& letter) const { return marked.spans[size_t(letter.span)].size * scale; }
    float WidthOf(const Letter& letter) const { return letter.width * SizeOf(letter); }

    MarkedText marked;
    std::string language;
    float size, lineSpacing, letterSpacing; // the letters' as a part of the font size
    bool light, bold;
    std::vector<Letter> letters;
    std::vector<Placed> glyphs;
    std::vector<Line> lines;
    mutable std::vector<Sprite> drawn; // kept as long as they may be on show
    int ownGlyphs = 0;
    float scale = 1, width = Endless;
    bool knowsGaps = false, isTorn = false, isMixed = false; // mixed: some of it is read leftward
};

} // namespace engine
