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
        std::vector<const Letter*> letters; // from the left
        float x, top;
    };

    struct Found {
        const Row* row = nullptr;
        const Letter* letter = nullptr; // none: the place lies right of all
        float part = 0; // of the letter, left of the place
    };
    struct Ink;
    std::vector<const Letter*> FromTheLeft(const TextLines::Line& line) const;
    Found Find(Vec2 place) const;
    std::vector<Ink> Set(int shown) const;

    const TextLines& text;
    Rect empty; // the place of a caret without a text
    std::vector<Row> rows;
};

} // namespace engine
