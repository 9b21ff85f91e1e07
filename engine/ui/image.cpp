#include "engine/ui/image.h"
#include "engine/core/describe.h"
#include "engine/render/painter.h"
#include "engine/render/pictures.h"
#include "engine/tween/tweens.h"
#include "engine/ui/alpha_hit_test.h"
#include "engine/ui/fitted_rect.h"
#include <algorithm>
#include <cmath>

namespace engine {

NAMES(ImageKind, (Simple, "simple"), (Sliced, "sliced"), (FilledX, "filled-x"), (FilledY, "filled-y"), (FilledRound, "filled-round"),
      (FilledHalfRound, "filled-half-round"), (Tiled, "tiled"));
NAMES(Fit, (Stretch, "stretch"), (Inside, "inside"), (Cover, "cover"));
DESCRIBE(Image, Graphic, FIELD(sprite), FIELD(kind), FIELD(fit), FIELD(fill), FIELD(fromEnd), FIELD(bottomColor), FIELD(instead));
DESCRIBE(RawImage, Image);
DESCRIBE(AlphaHitTest, Component, FIELD(AlphaThreshold));

void Image::SetSprite(Sprite to) {
    if (sprite == to) return;
    sprite = std::move(to);
    Redraw();
}

void Image::SetSpriteOverride(Sprite to) {
    if (instead == to) return;
    instead = std::move(to);
    Redraw();
}

void Image::SetBottomColor(Color to) {
    if (bottomColor == to) return;
    bottomColor = to;
    Redraw();
}

void Image::SetNativeSize() {
    if (GetSprite()) GetObject().SetSize(GetSprite().Size());
}

void Image::SetFill(float fraction) {
    if (fill == fraction) return;
    fill = fraction;
    Redraw();
}

Tween Image::FillTo(float to, float seconds, Ease ease) { return Animate(*this, &Self::fill, &Self::SetFill, to, seconds, ease); }

namespace {

// A part of the sprite, and the part of the image that shows it.
struct Piece {
    Rect source; // In texture coordinates, from 0 to 1.
    Rect target;
};

} // namespace

constexpr Rect WholeSprite{0, 0, 1, 1};

// Returns the texture coordinates of a point in the piece's target.
static Vec2 ToSource(const Piece& piece, Vec2 point) {
    const auto& [source, target] = piece;
    return {source.x + (point.x - target.x) / target.width * source.width, source.y + (point.y - target.y) / target.height * source.height};
}

// Returns what is left of a piece inside a rectangle. It is empty if they do not overlap.
static Piece ClipPiece(const Piece& piece, const Rect& clip) {
    const auto& [source, target] = piece;
    Rect visible = target.Within(clip);
    if (visible.width <= 0 || visible.height <= 0) return {};
    float scaleX = source.width / target.width, scaleY = source.height / target.height;
    return {{source.x + (visible.x - target.x) * scaleX, source.y + (visible.y - target.y) * scaleY, visible.width * scaleX,
             visible.height * scaleY},
            visible};
}

// Returns the visible part of a sprite that is fitted into the space.
static Piece FitSprite(Vec2 size, const Rect& space, Fit fit) { return ClipPiece({WholeSprite, FittedRect(size, space, fit)}, space); }

// Cuts the sprite at its borders into nine slices. Only the ones in the middle are stretched.
template <class F> static void ForEachSlice(const Sprite& sprite, const Rect& space, F visit) {
    Vec2 size = sprite.Size();
    Edges b = sprite.Border();
    float scale = BorderScale(b, {space.width, space.height});
    float x[] = {space.x, space.x + b.left * scale, space.Right() - b.right * scale, space.Right()};
    float y[] = {space.y, space.y + b.bottom * scale, space.Top() - b.top * scale, space.Top()};
    float u[] = {0, b.left / size.x, 1 - b.right / size.x, 1};
    float v[] = {0, b.bottom / size.y, 1 - b.top / size.y, 1};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            bool isVisible = x[column + 1] > x[column] && y[row + 1] > y[row];
            if (!isVisible) continue;
            Rect source{u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
            Rect target{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            visit(Piece{source, target});
        }
}

template <class F> static void ForEachTile(const Sprite& sprite, const Rect& space, F visit) {
    constexpr float MaxTilesPerSide = 64;
    Vec2 size{std::max(sprite.Size().x, space.width / MaxTilesPerSide), std::max(sprite.Size().y, space.height / MaxTilesPerSide)};
    for (float y = space.y; y < space.Top(); y += size.y)
        for (float x = space.x; x < space.Right(); x += size.x) visit(ClipPiece({WholeSprite, {x, y, size.x, size.y}}, space));
}

// Returns the part of the space that a bar is filled to.
static Rect FilledPart(const Image& image, const Rect& space) {
    Rect filled = space;
    float fraction = Clamp(image.fill, 0, 1);
    if (image.kind == ImageKind::FilledX) {
        filled.width *= fraction;
        if (image.fromEnd) filled.x = space.Right() - filled.width;
    } else if (image.kind == ImageKind::FilledY) {
        filled.height *= fraction;
        if (image.fromEnd) filled.y = space.Top() - filled.height;
    }
    return filled;
}

// Visits the rectangular pieces of an image of any kind but the round ones.
template <class F> static void ForEachPiece(const Image& image, const Rect& space, F visit) {
    const Sprite& sprite = image.GetSprite();
    if (image.kind == ImageKind::Tiled && sprite) return ForEachTile(sprite, space, visit);
    Rect filled = FilledPart(image, space);
    auto visitFilled = [&](const Piece& piece) {
        Piece visible = ClipPiece(piece, filled);
        if (visible.target.width > 0) visit(visible);
    };
    bool isSliced = image.kind != ImageKind::Simple && image.fit == Fit::Stretch && sprite.Border() != Edges();
    if (isSliced) ForEachSlice(sprite, space, visitFilled);
    else visitFilled(FitSprite(sprite.Size(), space, image.fit));
}

// Returns how far a ray goes until it meets the edge that lies ahead of it, along one axis.
static float DistanceToEdge(float origin, float direction, float low, float high) {
    constexpr float Parallel = 1e-5f; // A ray that lies along an edge, up to rounding, does not meet that edge.
    constexpr float Never = 1e9f;
    if (direction > Parallel) return (high - origin) / direction;
    if (direction < -Parallel) return (low - origin) / direction;
    return Never;
}

// Covers what a clock's hand sweeps over inside a rectangle with triangles. Each has one corner in the center, and `visit` receives
// the other two. The angles are in radians, clockwise from the top.
template <class F> static void Sweep(const Rect& rect, Vec2 center, float startAngle, float sweepAngle, F visit) {
    constexpr float FullTurn = 2 * Pi;
    auto edgeAt = [&](float angle) {
        Vec2 direction{std::sin(angle), std::cos(angle)};
        float x = DistanceToEdge(center.x, direction.x, rect.x, rect.Right());
        float y = DistanceToEdge(center.y, direction.y, rect.y, rect.Top());
        return center + direction * std::min(x, y);
    };
    std::vector<float> stops{0, sweepAngle}; // Between these, the hand stops at each corner of the rectangle that it passes.
    for (Vec2 corner : {Vec2{rect.x, rect.y}, Vec2{rect.x, rect.Top()}, Vec2{rect.Right(), rect.y}, Vec2{rect.Right(), rect.Top()}}) {
        float angle = std::fmod(std::atan2(corner.x - center.x, corner.y - center.y) - startAngle + 2 * FullTurn, FullTurn);
        if (sweepAngle < 0) angle -= FullTurn;
        if (std::abs(angle) < std::abs(sweepAngle)) stops.push_back(angle);
    }
    std::sort(stops.begin(), stops.end());
    for (size_t i = 1; i < stops.size(); ++i) visit(edgeAt(startAngle + stops[i - 1]), edgeAt(startAngle + stops[i]));
}

Rect FittedRect(Vec2 size, const Rect& space, Fit fit) {
    if (fit == Fit::Stretch || size.x <= 0 || size.y <= 0) return space;
    float scaleX = space.width / size.x, scaleY = space.height / size.y;
    float scale = fit == Fit::Inside ? std::min(scaleX, scaleY) : std::max(scaleX, scaleY);
    Vec2 center = space.Center(), shown = size * scale;
    return {center.x - shown.x / 2, center.y - shown.y / 2, shown.x, shown.y};
}

Color Image::ColorAt(float y, const Rect& space) const {
    bool isGradient = bottomColor != Color(0, 0, 0, 0);
    return isGradient ? bottomColor.Toward(color, (y - space.y) / space.height) : color;
}

void Image::Draw(Painter& painter) const {
    Rect space = painter.Space();
    if (space.width <= 0 || space.height <= 0) return;
    if (kind == ImageKind::FilledRound || kind == ImageKind::FilledHalfRound) return DrawRound(painter, space);
    ForEachPiece(*this, space, [&](const Piece& piece) {
        const auto& [source, target] = piece;
        Color bottom = ColorAt(target.y, space), top = ColorAt(target.Top(), space);
        painter.Draw(GetSprite(), {{{target.x, target.y}, {source.x, source.y}, bottom},
                                   {{target.Right(), target.y}, {source.Right(), source.y}, bottom},
                                   {{target.Right(), target.Top()}, {source.Right(), source.Top()}, top},
                                   {{target.x, target.Top()}, {source.x, source.Top()}, top}});
    });
}

void Image::DrawRound(Painter& painter, const Rect& space) const {
    Piece piece = FitSprite(GetSprite().Size(), space, fit);
    const Rect& target = piece.target;
    bool isHalf = kind == ImageKind::FilledHalfRound;
    Vec2 center{target.Center().x, isHalf ? target.y : target.Center().y};
    float sweepAngle = Clamp(fill, 0, 1) * (isHalf ? Pi : 2 * Pi), startAngle = isHalf ? -Pi / 2 : 0;
    auto cornerAt = [&](Vec2 point) { return Corner{point, ToSource(piece, point), ColorAt(point.y, space)}; };
    Sweep(target, center, fromEnd ? -startAngle : startAngle, fromEnd ? -sweepAngle : sweepAngle,
          [&](Vec2 a, Vec2 b) { painter.Draw(GetSprite(), {cornerAt(center), cornerAt(a), cornerAt(b), cornerAt(b)}); });
}

bool Image::Hits(Vec2 point) const {
    Ref<AlphaHitTest> test = GetObject().Get<AlphaHitTest>();
    if (!test || !GetSprite()) return true;
    bool hits = false;
    ForEachPiece(*this, GetObject().GetRect(), [&](const Piece& piece) {
        if (piece.target.Contains(point)) hits |= Pictures::AlphaAt(GetSprite(), ToSource(piece, point)) >= test->AlphaThreshold;
    });
    return hits;
}

} // namespace engine
