#include "host/ui_rules.h"
#include "engine/text/format.h"
#include "engine/text/text_lines.h"
#include "engine/text/texts.h"
#include "engine/text/utf.h"
#include "engine/ui/control.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "host/tour/finder.h"
#include <cmath>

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

} // namespace host
