// Positions the lines of a text in a rectangle. It draws them, and finds the caret positions and links in them.
#pragma once
#include "engine/text/text_lines.h"

namespace engine {

class Painter;

struct TextPaint {
    Color color, outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float outlineWidth = 0;
    // Only so many UTF-16 units are drawn. -1 draws all.
    int shownUnits = -1;
};

class TextRows {
  public:
    // The alignment is the fraction of the free space that lies to the left of the text, and above it.
    TextRows(const TextLines& lines, Rect space, Vec2 alignment);
    void Draw(Painter& painter, const TextPaint& paint) const;
    // Returns the caret before this UTF-16 unit, as a rectangle without a width.
    Rect CaretAt(int unit) const;
    // Returns the index of the caret position nearest to this point.
    int UnitAt(Vec2 point) const;
    // Returns the name of the link at this point, or an empty text.
    std::string LinkAt(Vec2 point) const;

  private:
    using Letter = TextLines::Letter;

    struct Row {
        const TextLines::Line& line;
        std::vector<const Letter*> letters; // They go from left to right.
        float x, top;
    };

    struct Hit {
        const Row* row = nullptr;
        // The letter is null if the point lies to the right of all letters.
        const Letter* letter = nullptr;
        // Says which fraction of the letter lies to the left of the point.
        float fraction = 0;
    };

    struct PlacedItem;
    struct ItemPainter;

    std::vector<const Letter*> InVisualOrder(const TextLines::Line& line) const;
    Hit HitTest(Vec2 point) const;
    std::vector<PlacedItem> PlaceItems(int shownUnits) const;

    const TextLines& text;
    Rect emptyTextCaret;
    std::vector<Row> rows;
};

} // namespace engine
