/*
 * Places the lines of a finished layout in a rectangle, where y grows upward. The constructor
 * fixes the position of each row and the order of its letters on the screen. Carets, taps and
 * drawing then walk along a row and add up the same letter widths, so they agree on where a letter
 * is. The rows point into the layout, which must therefore stay alive and unchanged while they are
 * used.
 */
#include "engine/text/text_rows.h"
#include "engine/render/painter.h"
#include "engine/text/faces.h"
#include <algorithm>
#include <cmath>
#include <unicode/ubidi.h>

namespace engine {

// All of these are fractions of the font size.
constexpr float Ascent = 1.069f, PictureBase = -0.2f;
// The shadow falls to the right and down: 3 and 6 units at a font size of 100.
constexpr Vec2 ShadowOffset{0.03f, -0.06f};

TextRows::TextRows(const TextLines& text, Rect space, Vec2 alignment) : text(text) {
    Vec2 size = text.Size();
    // An alignment of 0 puts the text at the top and 1 at the bottom. With 100 units of space, 60
    // of text and 0.5, it begins 20 below the top.
    float top = space.Top() - (space.height - size.y) * alignment.y;
    for (const TextLines::Line& line : text.lines) {
        // The extra spacing goes above each row but the first, which matches the height that Size
        // returns.
        if (!rows.empty()) top -= line.height * (text.lineSpacing - 1);
        rows.push_back({line, InVisualOrder(line), space.x + (space.width - line.width) * alignment.x, top});
        top -= line.height;
    }
    float height = text.size * TextLines::LineHeight;
    // An empty text has no rows, so its caret is placed as if it had one line of no width.
    emptyTextCaret = {space.x + space.width * alignment.x, space.Top() - (space.height - height) * alignment.y - height, 0, height};
}

std::vector<const TextLines::Letter*> TextRows::InVisualOrder(const TextLines::Line& line) const {
    std::vector<const Letter*> row;
    int end = line.end;
    // In mixed directions, trailing blanks could end up on the left.
    while (text.isMixed && end > line.begin && text.letters[size_t(end) - 1].isBlank) --end;
    for (int i = line.begin; i < end; ++i) row.push_back(&text.letters[size_t(i)]);
    // This points into the given line, so the caller must pass the layout's own line and not a
    // copy.
    if (line.ellipsis.glyphCount) row.push_back(&line.ellipsis);
    if (!text.isMixed) return row;
    std::vector<UBiDiLevel> levels;
    for (const Letter* letter : row) levels.push_back(letter->level);
    std::vector<int> order(row.size());
    // Reverses the leftward parts: levels 0 0 1 1 0 give the order 0 1 3 2 4.
    ubidi_reorderVisual(levels.data(), int(levels.size()), order.data());
    std::vector<const Letter*> visualRow;
    for (int index : order) visualRow.push_back(row[size_t(index)]);
    return visualRow;
}

Rect TextRows::CaretAt(int unit) const {
    Rect caret = emptyTextCaret;
    for (const Row& row : rows) {
        caret = {row.x, row.top - row.line.height, 0, row.line.height};
        for (const Letter* letter : row.letters) {
            if (letter->begin >= unit) return caret;
            caret.x += text.WidthOf(*letter);
        }
        // The unit lies within the row's last letter or its dropped blanks, so the caret stays at
        // the end. The unit at which the row ends belongs to the next row, if there is one.
        if (unit < row.line.unitsEnd) break;
    }
    return caret;
}

// Finds the nearest row, so points above the first or below the last one count as theirs. Left of
// a row, the first letter is returned with a negative fraction. Right of it, there is a row but no
// letter.
TextRows::Hit TextRows::HitTest(Vec2 point) const {
    for (const Row& row : rows) {
        if (point.y < row.top - row.line.height && &row != &rows.back()) continue;
        float x = row.x;
        for (const Letter* letter : row.letters) {
            float width = text.WidthOf(*letter);
            if (point.x < x + width) return {&row, letter, (point.x - x) / width};
            x += width;
        }
        return {&row};
    }
    return {};
}

int TextRows::UnitAt(Vec2 point) const {
    Hit hit = HitTest(point);
    if (!hit.row) return 0;
    if (hit.letter) return hit.fraction < 0.5f ? hit.letter->begin : hit.letter->end;
    const auto& letters = hit.row->letters;
    // In "ab\n" the row ends at unit 3, where the next row begins. A tap to the right of "b" has
    // to give 2, or the caret would jump down.
    bool hasLineFeed = !letters.empty() && letters.back()->lineBreak == TextLines::LineBreak::Forced;
    return hit.row->line.unitsEnd - hasLineFeed; // The row ends before its line feed.
}

std::string TextRows::LinkAt(Vec2 point) const {
    Hit hit = HitTest(point);
    if (!hit.letter || hit.fraction < 0) return "";
    // HitTest also accepts points outside the rows, but a link must be hit itself.
    bool isInRow = point.y <= hit.row->top && point.y >= hit.row->top - hit.row->line.height;
    if (!isInRow) return "";
    return text.marked.spans[size_t(hit.letter->span)].link;
}

// Holds a glyph or a picture with the pen position at which it is drawn.
struct TextRows::PlacedItem {
    const TextSpan& span;
    Face* face; // Null for a picture.
    unsigned glyph;
    float fontSize;
    Vec2 pen;
};

std::vector<TextRows::PlacedItem> TextRows::PlaceItems(int shownUnits) const {
    std::vector<PlacedItem> items;
    items.reserve(text.glyphs.size());
    for (const Row& row : rows) {
        // All letters of a row stand on one baseline. In a row of height 136.2 it lies 106.9 below
        // the top.
        Vec2 pen{row.x, row.top - row.line.height * (Ascent / TextLines::LineHeight)};
        for (const Letter* letter : row.letters) {
            float size = text.SizeOf(*letter);
            const TextSpan& span = text.marked.spans[size_t(letter->span)];
            // A negative count shows everything. A letter appears only when all its units are
            // included, so no cluster is shown in part.
            bool isShown = shownUnits < 0 || letter->end <= shownUnits;
            if (isShown && span.picture) items.push_back({span, nullptr, 0, size, pen});
            for (int i = 0; isShown && i < letter->glyphCount; ++i) {
                const TextLines::PlacedGlyph& glyph = text.glyphs[size_t(letter->firstGlyph + i)];
                items.push_back({span, letter->face, glyph.id, size, pen + Vec2{glyph.x, glyph.y} * size});
            }
            // Hidden letters move the pen too, so the visible ones do not shift while a text is
            // revealed.
            pen.x += letter->width * size;
        }
    }
    return items;
}

struct TextRows::ItemPainter {
    // Glyphs stand on whole pixels from top to bottom and on quarters of a pixel along the line, so that they are sharp and evenly spaced.
    void DrawGlyph(const PlacedItem& item, Color color, float outlineWidth, Vec2 offset) const {
        if (!color.a || !item.face) return;
        Vec2 pen = (item.pen + offset * item.fontSize) * pixelsPerUnit;
        // A pen at 10.3 pixels moves to 10.25. The look below gets the fraction 0.25, so a glyph
        // needs at most four horizontal variants.
        pen = {std::round(pen.x * 4) / 4, std::round(pen.y)};
        GlyphLook look{item.fontSize * pixelsPerUnit, pen.x - std::floor(pen.x), item.span.slanted, outlineWidth * pixelsPerUnit};
        const GlyphPicture& picture = faces.Picture(*item.face, item.glyph, look);
        if (!picture.sprite) return;
        Vec2 corner = pen * (1 / pixelsPerUnit) + Vec2{picture.bounds.x, picture.bounds.y} * item.fontSize;
        Vec2 size = Vec2{picture.bounds.width, picture.bounds.height} * item.fontSize;
        painter.Draw(picture.sprite, {corner.x, corner.y, size.x, size.y}, color);
    }

    void DrawPicture(const PlacedItem& item, Color color) const {
        Vec2 size = item.span.picture.Size();
        float height = TextLines::PictureHeight * item.fontSize, width = height * DivideOrZero(size.x, size.y);
        // The picture reaches from 0.2 font sizes below the baseline to 0.9 above it.
        painter.Draw(item.span.picture, {item.pen.x, item.pen.y + PictureBase * item.fontSize, width, height}, color);
    }

    Painter& painter;
    Faces& faces;
    float pixelsPerUnit;
};

void TextRows::Draw(Painter& painter, const TextPaint& paint) const {
    constexpr float MinPixelsPerUnit = 0.01f;
    std::vector<PlacedItem> items = PlaceItems(paint.shownUnits);
    // The lower limit keeps the division by the pixels per unit from failing at a scale of zero.
    ItemPainter itemPainter{painter, Faces::Instance(), std::max(MinPixelsPerUnit, painter.PixelsPerUnit())};
    // Applies the alpha of the whole text and of the item's span.
    auto faded = [&paint](const PlacedItem& item, Color color) {
        float spanAlpha = item.span.colored ? item.span.color.Alpha() : 1;
        return color.WithAlpha(color.Alpha() * paint.color.Alpha() * spanAlpha);
    };

    // The shadows of all items come first, then all outlines, then the glyphs, so that no shadow
    // or outline covers a neighbouring glyph. The shadow has the width of the outline, to match
    // the outlined shape.
    for (const PlacedItem& item : items) itemPainter.DrawGlyph(item, faded(item, paint.shadow), paint.outlineWidth, ShadowOffset);
    if (paint.outlineWidth > 0)
        for (const PlacedItem& item : items) itemPainter.DrawGlyph(item, faded(item, paint.outline), paint.outlineWidth, {});
    for (const PlacedItem& item : items) {
        // The colour is made opaque first, because the helper applies both alphas itself. Two
        // halves give a quarter, not an eighth.
        Color color = faded(item, (item.span.colored ? item.span.color : paint.color).WithAlpha(1));
        Color untinted = Color().WithAlpha(color.Alpha());
        if (!item.face) itemPainter.DrawPicture(item, untinted);
        else itemPainter.DrawGlyph(item, Faces::IsColored(*item.face) ? untinted : color, 0, {});
    }
}

} // namespace engine
