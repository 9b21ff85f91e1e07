#include "engine/ui/image.h"
#include "engine/anim/tweens.h"
#include "engine/core/describe.h"
#include "engine/render/painter.h"
#include <algorithm>
#include <cmath>

namespace engine {

NAMES(ImageKind, (Simple, "simple"), (Sliced, "sliced"), (FilledX, "filled-x"), (FilledY, "filled-y"), (FilledRound, "filled-round"),
      (FilledHalfRound, "filled-half-round"), (Tiled, "tiled"));
NAMES(Fit, (Stretch, "stretch"), (Inside, "inside"), (Cover, "cover"));
DESCRIBE(Image, Graphic, FIELD(sprite), FIELD(kind), FIELD(fit), FIELD(fill), FIELD(fromEnd), FIELD(hitsPicture), FIELD(bottomColor),
         FIELD(instead));
DESCRIBE(RawImage, Image);

void Image::SetSprite(Sprite to) {
    if (sprite == to) return;
    sprite = std::move(to);
    Changed();
}

void Image::SetInstead(Sprite to) {
    if (instead == to) return;
    instead = std::move(to);
    Changed();
}

void Image::SetBottomColor(Color to) {
    if (bottomColor == to) return;
    bottomColor = to;
    Changed();
}

void Image::SetNativeSize() {
    if (GetSprite()) GetObject().SetSize(GetSprite().Size());
}

void Image::SetFill(float part) {
    if (fill == part) return;
    fill = part;
    Changed();
}

Tween Image::FillTo(float to, float seconds, Ease ease) { return Animate(*this, &Image::fill, &Image::SetFill, to, seconds, ease); }

namespace {

struct Piece {
    Rect part, where; // A part of the sprite, and where the image shows it.
};

// What is left of a piece inside a rectangle.
Piece Cut(const Piece& piece, const Rect& to) {
    const auto& [part, where] = piece;
    Rect left = where.Within(to);
    if (left.width <= 0 || left.height <= 0) return {};
    float x = part.width / where.width, y = part.height / where.height;
    return {{part.x + (left.x - where.x) * x, part.y + (left.y - where.y) * y, left.width * x, left.height * y}, left};
}

// The whole picture, fitted into the space or covering it.
Piece Fitted(Vec2 size, const Rect& space, Fit fit) {
    if (fit == Fit::Stretch || size.x <= 0 || size.y <= 0) return {{0, 0, 1, 1}, space};
    float x = space.width / size.x, y = space.height / size.y, scale = fit == Fit::Inside ? std::min(x, y) : std::max(x, y);
    Vec2 middle = space.Center(), shown = size * scale;
    return Cut({{0, 0, 1, 1}, {middle.x - shown.x / 2, middle.y - shown.y / 2, shown.x, shown.y}}, space);
}

template <class F> void Slices(const Sprite& sprite, const Rect& space, F each) {
    Vec2 size = sprite.Size();
    Edges b = sprite.Border();
    auto fits = [](float borders, float room) { return borders > room ? room / borders : 1; };
    float scale = std::min(fits(b.left + b.right, space.width),
                           fits(b.top + b.bottom, space.height)); // One scale for both axes keeps round corners round.
    float across[] = {space.x, space.x + b.left * scale, space.Right() - b.right * scale, space.Right()},
          u[] = {0, b.left / size.x, 1 - b.right / size.x, 1};
    float up[] = {space.y, space.y + b.bottom * scale, space.Top() - b.top * scale, space.Top()},
          v[] = {0, b.bottom / size.y, 1 - b.top / size.y, 1};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (across[column + 1] > across[column] && up[row + 1] > up[row])
                each(Piece{{u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]},
                           {across[column], up[row], across[column + 1] - across[column], up[row + 1] - up[row]}});
}

template <class F> void Tiles(const Sprite& sprite, const Rect& space, F each) {
    constexpr float most = 64; // Along one side.
    Vec2 size{std::max(sprite.Size().x, space.width / most), std::max(sprite.Size().y, space.height / most)};
    for (float y = space.y; y < space.Top(); y += size.y)
        for (float x = space.x; x < space.Right(); x += size.x) each(Cut({{0, 0, 1, 1}, {x, y, size.x, size.y}}, space));
}

template <class F> void Pieces(const Image& image, const Rect& space, F each) {
    const Sprite& sprite = image.GetSprite();
    if (image.kind == ImageKind::Tiled && sprite) return Tiles(sprite, space, each);
    Rect filled = space;
    float part = Clamp(image.fill, 0, 1);
    if (image.kind == ImageKind::FilledX) {
        filled.width *= part;
        if (image.fromEnd) filled.x = space.Right() - filled.width;
    } else if (image.kind == ImageKind::FilledY) {
        filled.height *= part;
        if (image.fromEnd) filled.y = space.Top() - filled.height;
    }
    auto cut = [&](const Piece& piece) {
        if (Piece left = Cut(piece, filled); left.where.width > 0) each(left);
    };
    bool isSliced = image.kind != ImageKind::Simple && image.fit == Fit::Stretch && sprite.Border() != Edges();
    if (isSliced) Slices(sprite, space, cut);
    else cut(Fitted(sprite.Size(), space, image.fit));
}

// Returns how far a ray goes until it meets the edge that lies ahead of it, along one axis.
float DistanceToEdge(float from, float way, float low, float high) {
    constexpr float Parallel = 1e-5f; // A ray that lies along an edge, up to rounding, does not meet that edge.
    constexpr float Never = 1e9f;
    if (way > Parallel) return (high - from) / way;
    if (way < -Parallel) return (low - from) / way;
    return Never;
}

// A clock's hand sweeps over a piece: triangles from the point around which it turns to the edge that it meets.
template <class F> void Sweep(const Rect& where, Vec2 center, float from, float by, F triangle) {
    constexpr float whole = 2 * Pi;
    auto edge = [&](float angle) {
        Vec2 way{std::sin(angle), std::cos(angle)}; // The angle counts clockwise from the top.
        float x = DistanceToEdge(center.x, way.x, where.x, where.Right());
        float y = DistanceToEdge(center.y, way.y, where.y, where.Top());
        return center + way * std::min(x, y);
    };
    std::vector<float> stops{0, by};
    for (Vec2 corner :
         {Vec2{where.x, where.y}, Vec2{where.x, where.Top()}, Vec2{where.Right(), where.y}, Vec2{where.Right(), where.Top()}}) {
        float angle = std::fmod(std::atan2(corner.x - center.x, corner.y - center.y) - from + 2 * whole, whole);
        if (by < 0) angle -= whole;
        if (std::abs(angle) < std::abs(by)) stops.push_back(angle);
    }
    std::sort(stops.begin(), stops.end());
    for (size_t i = 1; i < stops.size(); ++i) triangle(edge(from + stops[i - 1]), edge(from + stops[i]));
}

} // namespace

void Image::Draw(Painter& painter) const {
    Rect space = painter.Space();
    if (space.width <= 0 || space.height <= 0) return;
    const bool isGradient = bottomColor != Color(0, 0, 0, 0);
    auto colorAt = [&](float y) { return isGradient ? bottomColor.Toward(color, (y - space.y) / space.height) : color; };
    const Sprite& shown = GetSprite();
    auto draw = [&](const Piece& piece) {
        const auto& [part, where] = piece;
        Color low = colorAt(where.y), high = colorAt(where.Top());
        painter.Draw(shown, {{{where.x, where.y}, {part.x, part.y}, low},
                             {{where.Right(), where.y}, {part.Right(), part.y}, low},
                             {{where.Right(), where.Top()}, {part.Right(), part.Top()}, high},
                             {{where.x, where.Top()}, {part.x, part.Top()}, high}});
    };
    if (kind != ImageKind::FilledRound && kind != ImageKind::FilledHalfRound) return Pieces(*this, space, draw);

    auto [part, where] = Fitted(shown.Size(), space, fit);
    bool isHalf = kind == ImageKind::FilledHalfRound;
    Vec2 center{where.Center().x, isHalf ? where.y : where.Center().y};
    float sweep = Clamp(fill, 0, 1) * (isHalf ? Pi : 2 * Pi), from = isHalf ? -Pi / 2 : 0;
    auto corner = [&, part = part, where = where](Vec2 at) {
        return Corner{at,
                      {part.x + (at.x - where.x) / where.width * part.width, part.y + (at.y - where.y) / where.height * part.height},
                      colorAt(at.y)};
    };
    Sweep(where, center, fromEnd ? -from : from, fromEnd ? -sweep : sweep,
          [&](Vec2 a, Vec2 b) { painter.Draw(shown, {corner(center), corner(a), corner(b), corner(b)}); });
}

bool Image::Hits(Vec2 point) const {
    if (!hitsPicture || !GetSprite()) return true;
    bool hits = false;
    Pieces(*this, GetObject().GetRect(), [&](const Piece& piece) {
        const auto& [part, where] = piece;
        if (!where.Contains(point)) return;
        hits |= GetSprite().Shows(
            {part.x + (point.x - where.x) / where.width * part.width, part.y + (point.y - where.y) / where.height * part.height});
    });
    return hits;
}

} // namespace engine
