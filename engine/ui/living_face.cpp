/*
 * Draws blinks and mouth movements over the picture of the object's image, at moments computed
 * from the game time. OnFrame redraws only when one of the two states changes or the image has a
 * new picture, whose overlays FindFace then looks up. Draw relies on the states that OnFrame has
 * stored.
 */
#include "engine/ui/living_face.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/core/time.h"
#include "engine/render/painter.h"
#include "engine/ui/fitted_rect.h"
#include <cmath>
#include <string_view>

namespace engine {

DESCRIBE(LivingFace, Graphic);

namespace {

struct Delays : Singleton<Delays> {
    float Next() {
        constexpr float Seconds = 1.7f;
        // The faces get 1.7, 3.4, 5.1 seconds and so on, in the order in which they wake.
        return last += Seconds;
    }

    float last = 0;
};

} // namespace

// Two periods that seldom meet make the blinks irregular.
static bool IsBlinkingAt(double time) {
    constexpr double Periods[] = {5.3, 8.9}, BlinkSeconds = .13;
    for (double period : Periods)
        if (std::fmod(time, period) < BlinkSeconds) return true;
    return false;
}

static bool IsMouthMovedAt(double time) {
    constexpr double SyllableSeconds = .125;
    constexpr std::string_view Rhythm = "o.oo.o.o..oo.o."; // An uneven rhythm reads as speech.
    // Each character lasts an eighth of a second: 0.3 seconds falls on index 2, an 'o'. The 15
    // characters repeat after 1.875 seconds.
    return Rhythm[size_t(time / SyllableSeconds) % Rhythm.size()] == 'o';
}

void LivingFace::OnWake() {
    image = GetObject().Get<Image>();
    delay = Delays::Instance().Next();
}

void LivingFace::OnFrame() {
    double time = Time::Game() + delay;
    bool isNewPicture = picture != image->GetSprite();
    if (isNewPicture) FindFace();
    bool blinks = blink.sprite && IsBlinkingAt(time), moves = talk.sprite && isSpeaking && IsMouthMovedAt(time);
    if (!isNewPicture && blinks == isBlinking && moves == isMouthMoved) return;
    isBlinking = blinks;
    isMouthMoved = moves;
    Redraw();
}

void LivingFace::FindFace() {
    picture = image->GetSprite();
    blink = {};
    talk = {};
    if (!picture) return;
    // Every overlay not named "blink" counts as the mouth, and the last of several wins.
    for (const Overlay& overlay : FindOverlays(picture.Name() + "_face")) (overlay.name == "blink" ? blink : talk) = overlay;
}

void LivingFace::Draw(Painter& painter) const {
    // The image may have changed since the last OnFrame, and the old face must not appear on the
    // new picture.
    bool fitsPicture = image->IsEnabled() && picture && picture == image->GetSprite();
    bool isOpaque = image->GetColor().Alpha() == 1; // Through translucent lids, the open eyes would show.
    if (!fitsPicture || !isOpaque) return;
    Rect shown = FittedRect(picture.Size(), painter.Space(), image->fit);
    auto draw = [&](const Overlay& overlay) { painter.Draw(overlay.sprite, overlay.PlaceOn(picture.Size(), shown), image->GetColor()); };
    if (isBlinking) draw(blink);
    if (isMouthMoved) draw(talk);
}

} // namespace engine
