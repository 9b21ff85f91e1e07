#include "game/media/video_caption.h"
#include "engine/text/utf.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include <algorithm>

namespace game {

DESCRIBE(VideoCaption, Component, FIELD(text, "Text"), FIELD(ground, ".", Optional));

// The subtitle tables use the tags of another markup.
static std::string WithOurTags(std::string text) {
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
    HideGround();
    Show();
}

void VideoCaption::ShowAt(double milliseconds) {
    if (!lines) return;
    auto found = std::ranges::find_if(*lines, [milliseconds](const CSrtData& each) { return each.IsTime(float(milliseconds)); });
    const CSrtData* current = found == lines->end() ? nullptr : &*found;
    if (current == line) return;
    line = current;
    HideGround();
    Show();
    if (line) showingGround = ShowGroundSoon();
}

void VideoCaption::Show() {
    if (line) text->SetText(WithOurTags(line->text));
    SetActive(isOn && line && !line->text.empty());
}

void VideoCaption::HideGround() {
    showingGround.Stop();
    if (ground) ground->SetEnabled(false);
}

// The box follows its text, so it is shown only when it has the size of the new one.
Async<> VideoCaption::ShowGroundSoon() {
    constexpr double LayoutSeconds = 0.05;
    co_await Seconds(LayoutSeconds);
    if (ground) ground->SetEnabled(true);
}

// In portrait, the film is a band across the middle of the screen, and the caption stands below it. In landscape, the caption
// lies on the picture. It never covers the buttons.
void VideoCaption::Place(bool isLandscape, bool isAboveButtons) {
    constexpr float ReferenceAspect = 9 / 16.f, AboveButtons = 370, AboveEdge = 145, BelowCentre = 350;
    Vec2 screen = GetObject().Parent().GetSize();
    float lowest = isAboveButtons ? AboveButtons : AboveEdge;
    float below = BelowCentre * std::max(1.f, DivideOrZero(screen.x, screen.y) / ReferenceAspect);
    Placement place = GetObject().GetPlacement();
    place.anchorMin.y = place.anchorMax.y = 0;
    place.position.y = isLandscape ? lowest : std::max(lowest, screen.y / 2 - below);
    GetObject().Place(place);
}

} // namespace game
