// The lines of a text at their places in a rectangle: to be drawn, to be touched, and with places for a caret.
#pragma once
#include "engine/text/text_lines.h"

namespace engine {

class Painter;

struct TextPaint {
    Color color, outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float outlineWidth = 0;
    int shown = -1; // UTF-16 units; -1: all
};

class TextRows {
  public:
    TextRows(const TextLines& lines, Rect space, Vec2 before); // which part of the free room lies left of the text, and above it
    void Draw(Painter& painter, const TextPaint& paint) const;
    Rect CaretAt(int unit) const;
    int UnitAt(Vec2 place) const; // of the caret that is nearest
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
