#include "game/media/video_caption.h"
#include "engine/text/utf.h"
#include "engine/ui/text.h"
#include <algorithm>

namespace game {

DESCRIBE(VideoCaption, Component, FIELD(text, "Text"));

static std::string WithOurTags(std::string text) { // they were written for another player
    constexpr std::pair<std::string_view, std::string_view> Tags[] = {
        {"<font color=", "<color="}, {"</font>", "</color>"}, {"<u>", ""}, {"</u>", ""}};
    for (auto [theirs, ours] : Tags) text = Replaced(std::move(text), theirs, ours);
    return text;
}

void VideoCaption::SetLines(Lines of) {
    lines = std::move(of);
    line = nullptr;
    Show();
}

void VideoCaption::SetOn(bool on) {
    isOn = on;
    Show();
}

void VideoCaption::ShowAt(double milliseconds) {
    if (!lines) return;
    auto due = std::ranges::find_if(*lines, [milliseconds](const CSrtData& each) { return each.IsTime(float(milliseconds)); });
    const CSrtData* now = due == lines->end() ? nullptr : &*due;
    if (now == line) return;
    line = now;
    Show();
}

void VideoCaption::Show() {
    if (line) text->SetText(WithOurTags(line->text));
    SetActive(isOn && line && !line->text.empty());
}

// Upright, a film is a band across the middle of the screen and the words stand below it; else they lie on the picture.
void VideoCaption::Place(bool isLandscape, bool isAboveButtons) {
    constexpr float Usual = 9 / 16.f;
    Vec2 screen = GetObject().Parent().GetSize();
    float lowest = isAboveButtons ? 370 : 145, below = 350 * std::max(1.f, DivideOrZero(screen.x, screen.y) / Usual);
    Placement place = GetObject().GetPlacement();
    place.anchorMin.y = place.anchorMax.y = 0;
    place.position.y = isLandscape ? lowest : std::max(lowest, screen.y / 2 - below);
    GetObject().Place(place);
}

} // namespace game
