#include "engine/text/text_rows.h"
#include "engine/render/painter.h"
#include "engine/text/faces.h"
#include <algorithm>
#include <cmath>
#include <unicode/ubidi.h>

namespace engine {

constexpr float Ascent = 1.069f, PictureBase = -0.2f; // These are parts of the font size.
constexpr Vec2 ShadowOffset{0.03f, -0.06f};

TextRows::TextRows(const TextLines& text, Rect space, Vec2 before) : text(text) {
    Vec2 size = text.Size();
    float top = space.Top() - (space.height - size.y) * before.y;
    for (const TextLines::Line& line : text.lines) {
        if (!rows.empty()) top -= line.height * (text.lineSpacing - 1);
        rows.push_back({line, FromTheLeft(line), space.x + (space.width - line.width) * before.x, top});
        top -= line.height;
    }
    float height = text.size * TextLines::LineHeight;
    empty = {space.x + space.width * before.x, space.Top() - (space.height - height) * before.y - height, 0, height};
}

std::vector<const TextLines::Letter*> TextRows::FromTheLeft(const TextLines::Line& line) const {
    std::vector<const Letter*> row;
    int end = line.end;
    // In mixed directions, trailing blanks could end up on the left.
    while (text.isMixed && end > line.begin && text.letters[size_t(end) - 1].blank) --end;
    for (int i = line.begin; i < end; ++i) row.push_back(&text.letters[size_t(i)]);
    if (line.dots.glyphCount) row.push_back(&line.dots);
    if (!text.isMixed) return row;
    std::vector<UBiDiLevel> levels;
    for (const Letter* letter : row) levels.push_back(letter->level);
    std::vector<int> order(row.size());
    ubidi_reorderVisual(levels.data(), int(levels.size()), order.data());
    std::vector<const Letter*> visual;
    for (int at : order) visual.push_back(row[size_t(at)]);
    return visual;
}

// Places.
Rect TextRows::CaretAt(int unit) const {
    Rect caret = empty;
    for (const Row& row : rows) {
        caret = {row.x, row.top - row.line.height, 0, row.line.height};
        for (const Letter* letter : row.letters) {
            if (letter->begin >= unit) return caret;
            caret.x += text.WidthOf(*letter);
        }
        if (unit < row.line.unitsEnd) break;
    }
    return caret;
}

TextRows::Found TextRows::Find(Vec2 place) const {
    for (const Row& row : rows) {
        if (place.y < row.top - row.line.height && &row != &rows.back()) continue;
        float x = row.x;
        for (const Letter* letter : row.letters) {
            float width = text.WidthOf(*letter);
            if (place.x < x + width) return {&row, letter, (place.x - x) / width};
            x += width;
        }
        return {&row};
    }
    return {};
}

int TextRows::UnitAt(Vec2 place) const {
    Found found = Find(place);
    if (!found.row) return 0;
    if (found.letter) return found.part < 0.5f ? found.letter->begin : found.letter->end;
    const auto& letters = found.row->letters;
    bool isEnded = !letters.empty() && letters.back()->after == TextLines::Gap::MustBreak;
    return found.row->line.unitsEnd - isEnded; // The end of a row is before its line feed.
}

std::string TextRows::LinkAt(Vec2 place) const {
    Found found = Find(place);
    if (!found.letter || found.part < 0 || place.y > found.row->top || place.y < found.row->top - found.row->line.height) return "";
    return text.marked.spans[size_t(found.letter->span)].link;
}

// Drawing.
// A glyph or a picture at its place.
struct TextRows::Ink {
    const TextSpan& span;
    Face* face;
    unsigned glyph;
    float size;
    Vec2 pen;
};

std::vector<TextRows::Ink> TextRows::Set(int shown) const {
    std::vector<Ink> all;
    all.reserve(text.glyphs.size());
    for (const Row& row : rows) {
        Vec2 pen{row.x, row.top - row.line.height * (Ascent / TextLines::LineHeight)};
        for (const Letter* letter : row.letters) {
            float size = text.SizeOf(*letter);
            const TextSpan& span = text.marked.spans[size_t(letter->span)];
            bool isShown = shown < 0 || letter->end <= shown;
            if (isShown && span.picture) all.push_back({span, nullptr, 0, size, pen});
            for (int i = 0; isShown && i < letter->glyphCount; ++i) {
                const TextLines::Placed& glyph = text.glyphs[size_t(letter->firstGlyph + i)];
                all.push_back({span, letter->face, glyph.id, size, pen + Vec2{glyph.x, glyph.y} * size});
            }
            pen.x += letter->width * size;
        }
    }
    return all;
}

void TextRows::Draw(Painter& painter, const TextPaint& paint) const {
    std::vector<Ink> all = Set(paint.shown);
    Faces& faces = Faces::Instance();
    float density = std::max(0.01f, painter.PixelsPerUnit());
    // Glyphs stand on whole pixels from top to bottom and on quarters along the line: sharp, and evenly spaced.
    auto draw = [&](const Ink& ink, Color color, float outline, Vec2 offset) {
        if (!color.a || !ink.face) return;
        Vec2 pen = (ink.pen + offset * ink.size) * density;
        pen = {std::round(pen.x * 4) / 4, std::round(pen.y)};
        GlyphLook look{ink.size * density, pen.x - std::floor(pen.x), ink.span.slanted, outline * density};
        const GlyphPicture& picture = faces.Picture(*ink.face, ink.glyph, look);
        if (!picture.sprite) return;
        Vec2 corner = pen * (1 / density) + Vec2{picture.place.x, picture.place.y} * ink.size;
        painter.Draw(picture.sprite, {corner.x, corner.y, picture.place.width * ink.size, picture.place.height * ink.size}, color);
    };
    auto drawPicture = [&](const Ink& ink, Color color) {
        Vec2 size = ink.span.picture.Size();
        float height = TextLines::PictureHeight * ink.size;
        painter.Draw(ink.span.picture, {ink.pen.x, ink.pen.y + PictureBase * ink.size, height * DivideOrZero(size.x, size.y), height},
                     color);
    };
    // Applies the alpha of the text and of its part.
    auto faded = [&](const Ink& ink, Color color) {
        return color.WithAlpha(color.Alpha() * paint.color.Alpha() * (ink.span.colored ? ink.span.color.Alpha() : 1));
    };

    for (const Ink& ink : all) draw(ink, faded(ink, paint.shadow), paint.outlineWidth, ShadowOffset);
    for (const Ink& ink : all)
        if (paint.outlineWidth > 0) draw(ink, faded(ink, paint.outline), paint.outlineWidth, {});
    for (const Ink& ink : all) {
        Color color = faded(ink, ink.span.colored ? Color(ink.span.color).WithAlpha(1) : paint.color.WithAlpha(1));
        if (!ink.face) drawPicture(ink, Color().WithAlpha(color.Alpha()));
        else draw(ink, Faces::IsColored(*ink.face) ? Color().WithAlpha(color.Alpha()) : color, 0, {});
    }
}

} // namespace engine
