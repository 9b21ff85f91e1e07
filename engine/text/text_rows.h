// The lines of a text at their places in a rectangle: to be drawn, to be touched, and with places for a caret.
#pragma once
#include "engine/text/text_lines.h"

namespace engine {

class Painter;

struct TextPaint {
    Color color, outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float outlineWidth = 0;
    // So many UTF-16 units are drawn; -1 draws all.
    int shown = -1;
};

class TextRows {
  public:
    // `before` says which fraction of the free space lies to the left of the text, and above it.
    TextRows(const TextLines& lines, Rect space, Vec2 before);
    void Draw(Painter& painter, const TextPaint& paint) const;
    Rect CaretAt(int unit) const;
    // Returns the index of the caret position nearest to this point.
    int UnitAt(Vec2 place) const;
    std::string LinkAt(Vec2 place) const;

  private:
    using Letter = TextLines::Letter;

    struct Row {
        const TextLines::Line& line;
        std::vector<const Letter*> letters; // From left to right.
        float x, top;
    };

    struct Found {
        const Row* row = nullptr;
        // This is null if the point lies to the right of all letters.
        const Letter* letter = nullptr;
        // This is the fraction of the letter that lies to the left of the point.
        float part = 0;
    };
    struct Ink;
    std::vector<const Letter*> FromTheLeft(const TextLines::Line& line) const;
    Found Find(Vec2 place) const;
    std::vector<Ink> Set(int shown) const;

    const TextLines& text;
    // This is the caret's place in an empty text.
    Rect empty;
    std::vector<Row> rows;
};

} // namespace engine
