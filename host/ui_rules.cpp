#include "host/ui_rules.h"
#include "engine/data/packages.h"
#include "engine/text/format.h"
#include "engine/text/text_lines.h"
#include "engine/text/texts.h"
#include "engine/text/utf.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "host/tour/finder.h"
#include <cmath>
#include <map>

namespace host {
using namespace engine;

// A size may miss its limit by this much, since layout groups round.
constexpr float Tolerance = 0.5f;

static Vec2 WorldScaleOf(const Object& object) {
    Affine toWorld = object.ToWorld();
    return {std::hypot(toWorld.a, toWorld.b), std::hypot(toWorld.c, toWorld.d)};
}

static bool FitsAtLeastSize(const Text& text, Vec2 box, bool markup) {
    TextLines lines(text.GetText(), {.font = text.font,
                                     .language = Texts::Instance().LanguageTag(),
                                     .size = text.fontSize,
                                     .lineSpacing = text.lineSpacing,
                                     .letterSpacing = text.letterSpacing,
                                     .markup = markup});
    if (text.wrap) lines.Break(box.x);
    lines.Shrink(box, text.leastFontSize);
    bool keepsAllLines = lines.LineCount() == 1 || lines.Size().y <= box.y + Tolerance; // The first line is never cut.
    return keepsAllLines && lines.Size().x <= box.x + Tolerance && !lines.SplitsWord();
}

std::vector<std::string> FindTextsThatDoNotFit(Object& root) {
    std::vector<std::string> problems;
    for (Ref<Text> text : root.AllInChildren<Text>()) {
        if (text->overflow != Overflow::Shrink || text->GetText().empty()) continue;
        Vec2 box = text->GetObject().GetSize();
        // What a player wrote is shown with its tags, so a "<size=900>" in it enlarges nothing.
        if (FitsAtLeastSize(*text, box, text->markup) || FitsAtLeastSize(*text, box, false)) continue;
        problems.push_back(Format("{0}: \"{1}\" does not fit into {2:0} x {3:0}", PathOf(text->GetObject()),
                                  Replaced(text->GetText(), "\n", "\\n"), box.x, box.y));
    }
    return problems;
}

std::vector<std::string> FindSmallTexts(Object& root) {
    std::vector<std::string> problems;
    for (Ref<Text> text : root.AllInChildren<Text>()) {
        float least = text->overflow == Overflow::Shrink ? std::min(text->fontSize, text->leastFontSize) : text->fontSize;
        least *= WorldScaleOf(text->GetObject()).y;
        bool isScaledAway = least == 0; // A clip brings it in.
        if (isScaledAway || least >= LeastFontSize - Tolerance) continue;
        problems.push_back(Format("{0}: its text can be as small as {1:0}", PathOf(text->GetObject()), least));
    }
    return problems;
}

// A touch on any picture below a control goes to that control, so the largest of them counts.
static Vec2 TouchSizeOf(Object& control) {
    Vec2 largest;
    auto include = [&largest](const Object& object) {
        Vec2 size = object.GetSize(), scale = WorldScaleOf(object);
        largest = {std::max(largest.x, size.x * scale.x), std::max(largest.y, size.y * scale.y)};
    };
    if (!control.Get<Graphic>()) include(control);
    for (Ref<Graphic> graphic : control.AllInChildren<Graphic>())
        if (graphic->IsTouchable()) include(graphic->GetObject());
    return largest;
}

std::vector<std::string> FindSmallTouchAreas(Object& root) {
    std::vector<std::string> problems;
    for (Ref<Control> control : root.AllInChildren<Control>()) {
        bool isGauge = !control->interactable && control->GetObject().Get<Slider>();
        if (isGauge) continue;
        Vec2 size = TouchSizeOf(control->GetObject());
        bool takesNoTouches = size == Vec2();
        if (takesNoTouches || std::min(size.x, size.y) >= LeastTouchSize - Tolerance) continue;
        problems.push_back(Format("{0}: its touch area is only {1:0} x {2:0}", PathOf(control->GetObject()), size.x, size.y));
    }
    return problems;
}

namespace {
// What matters about a picture's file.
struct Drawing {
    Vec2 size; // In pixels, or 0 if there is no such file.
    // It has no sharp edges, so it looks the same at any size.
    bool isSoft = false;
};
} // namespace

constexpr float LargestPictureInSight = 2500; // In canvas units. Of a larger picture, no edge stays on the screen.

static bool IsSoft(const Pixels& pixels) {
    constexpr int LargestStep = 48; // Between two neighbouring pixels, of 255.
    constexpr size_t PixelBytes = 4;
    size_t rowBytes = pixels.width * PixelBytes;
    // A channel's share in what is seen. The colour of a transparent pixel does not count.
    auto visible = [&](size_t i) { return i % PixelBytes == 3 ? pixels.rgba[i] : pixels.rgba[i] * pixels.rgba[i | 3] / 255; };
    auto isSharp = [&](size_t i, size_t neighbour) { return std::abs(visible(i) - visible(neighbour)) > LargestStep; };
    for (size_t i = 0; i < pixels.rgba.size(); ++i) {
        bool isFirstInRow = i % rowBytes < PixelBytes;
        if ((!isFirstInRow && isSharp(i, i - PixelBytes)) || (i >= rowBytes && isSharp(i, i - rowBytes))) return false;
    }
    return true;
}

static const Drawing& DrawingOf(const Sprite& sprite) {
    static std::map<std::string, Drawing> drawings;
    auto [entry, isNew] = drawings.try_emplace(sprite.Name());
    std::optional<std::string> file = isNew ? ReadAsset(AssetKind::Sprite, sprite.Name()) : std::nullopt;
    if (!file) return entry->second;
    Pixels pixels = ReadPicture(*file);
    entry->second = {{float(pixels.width), float(pixels.height)}, IsSoft(pixels)};
    return entry->second;
}

// Returns how many canvas units a pixel of the drawing is long.
static float EnlargementOf(const Image& image, const Drawing& drawing) {
    const Sprite& sprite = image.GetSprite();
    Vec2 world = WorldScaleOf(image.GetObject());
    bool isSliced = image.kind == ImageKind::Sliced && image.fit == Fit::Stretch && sprite.Border() != Edges();
    Vec2 shown = isSliced || image.kind == ImageKind::Tiled ? sprite.Size() : image.GetObject().GetSize();
    Vec2 scale{shown.x * world.x / drawing.size.x, shown.y * world.y / drawing.size.y};
    return image.fit == Fit::Cover ? std::max(scale.x, scale.y) : std::min(scale.x, scale.y);
}

std::vector<std::string> FindEnlargedPictures(Object& root) {
    std::vector<std::string> problems;
    for (Ref<Image> image : root.AllInChildren<Image>()) {
        const Drawing& drawing = DrawingOf(image->GetSprite());
        if (drawing.size == Vec2() || drawing.isSoft) continue;
        float enlargement = EnlargementOf(*image, drawing);
        bool isPassingBy = enlargement * drawing.size.x > LargestPictureInSight; // Such as a disc that closes over the screen.
        if (enlargement <= LargestEnlargement || isPassingBy) continue;
        problems.push_back(Format("{0}: \"{1}\" is shown {2:0.0} times as large as it was made", PathOf(image->GetObject()),
                                  image->GetSprite().Name(), enlargement));
    }
    return problems;
}

} // namespace host
