/*
 * Ties the on-screen controls of a film to its media player, in both directions. Initialize takes
 * a player and a request, chooses the controls to show, and starts the film. After that, the
 * player's events and a regular look at its position update the texts, the caption and the seek
 * bar, while the toggles and the seek bar pass the user's changes on to the player. Showing the
 * controls starts a timer that hides them again, and holding the seek bar suspends it.
 */
#include "game/media/video_controller_common.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/screen.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/app/helpers/time_texts.h"
#include "game/common/time_units.h"
#include <cmath>
#include <utility>

namespace game {

DESCRIBE(VideoController_Common, Component, FIELD(controls, "Controls"), FIELD(top, "Controls/Top"), FIELD(bottom, "Controls/Bottom"),
         FIELD(back, "Controls/Top/Back"), FIELD(simpleBack, "Controls/SimpleBack", Optional), FIELD(skip, "Controls/Skip"),
         FIELD(currentTime, "Controls/Bottom/Progress/Now"), FIELD(totalTime, "Controls/Bottom/Progress/Total"),
         FIELD(seekbar, "Controls/Bottom/Progress/SeekBar"), FIELD(play, "Controls/Bottom/Buttons/Play"),
         FIELD(caption, "Controls/Bottom/Buttons/Caption"), FIELD(mute, "Controls/Bottom/Buttons/Mute"),
         FIELD(rotate, "Controls/Bottom/Buttons/Rotate"), FIELD(reRotate, "Controls/Bottom/Buttons/ReRotate", Optional),
         FIELD(captionText, "Caption"), FIELD(endUI, "End", Optional), FIELD(rewind, "End/Buttons/Rewind", Optional),
         FIELD(next, "End/Buttons/Next", Optional));

// Returns the full minutes and seconds that have passed, without the hours.
static std::string MinutesAndSeconds(double milliseconds) {
    // Rounding down leaves out the unfinished second: 62900 ms counts as 62 seconds.
    return TimeTexts::GetMMSSTimeHUD(std::floor(milliseconds / MillisecondsPerSecond));
}

void VideoController_Common::OnWake() {
    // Climbs to the nearest parent named "Player", or to the root if there is none. SetRotation
    // turns and resizes this object.
    for (box = ObjectRef(); !box->IsRoot() && box->GetName() != "Player";) box = &box->Parent();
    GetObject().GetOrAdd<TapWatcher>()->tapped.Bind(this, &Self::OnTap);
    for (Ref<Button> button : {back, simpleBack, skip})
        if (button) button->Bind(this, &Self::OnBack);
    for (Ref<Button> button : {rotate, reRotate})
        if (button) button->Bind(this, &Self::OnRotate);
    if (rewind) rewind->Bind(this, &Self::OnRewind);
    // Reads videoData at the time of the tap, so one binding serves the request of each later
    // Initialize.
    if (next) next->Bind(this, [this] { videoData.OnFinish(); });
    play->isOn.BindChanges(this, &Self::OnPlayToggle);
    caption->isOn.BindChanges(this, &Self::OnCaptionToggle);
    mute->isOn.BindChanges(this, &Self::OnMuteToggle);
    seekbar->now.BindChanges(this, &Self::OnSeekBar);
    Ref<PointerEvents> fingers = seekbar->GetObject().GetOrAdd<PointerEvents>();
    fingers->down.Bind(this, &Self::OnSeekBarHeld);
    fingers->up.Bind(this, &Self::OnSeekBarLeft);
}

void VideoController_Common::Initialize(Ref<MediaPlayer> player, VideoPlayer_Common::Data request) {
    mediaPlayer = player;
    mediaPlayer->happened.Bind(this, &Self::OnMediaPlayerEvent);
    videoData = std::move(request);
    // No real position equals -1, so the next OnLate looks up the caption even if the film stands
    // at 0.
    clock = -1;
    areCalled = false;

    bool canLeave = CanLeaveVideo();
    bool hasBars = videoData.UseController && !videoData.UseSimpleBack;
    top->SetActive(hasBars);
    bottom->SetActive(hasBars);
    if (simpleBack) simpleBack->SetActive(videoData.UseSimpleBack && canLeave);
    skip->SetActive(videoData.UseSkipUI);
    if (endUI) endUI->SetActive(false);
    // This toggle is on while the film is paused, so off stands for playing.
    play->SetOn(false);
    Play();

    VideoCaption::Lines lines = videoData.UseCaption ? GetSrtData(videoData) : nullptr;
    captionText->SetLines(lines);
    // Without lines there is nothing to switch, so the button disappears as well.
    caption->SetActive(bool(lines));
    caption->SetOn(bool(lines));
    SetRotation(videoData.DefaultRotation);
    SetShown(!videoData.UseSimpleBack);
}

// The film.

void VideoController_Common::OnMediaPlayerEvent(MediaNews news) {
    if (news.event == MediaEvent::DataKnown) totalTime->SetText(MinutesAndSeconds(mediaPlayer->Length()));
    if (news.event == MediaEvent::Paused) play->SetOn(true);
    // The check of UseEndUI also prevents a loop: without an end screen, ForceFinish itself raises
    // Finished, which would lead back here.
    if (news.event == MediaEvent::Finished && videoData.UseEndUI) ForceFinish();
}

void VideoController_Common::OnLate() {
    if (!mediaPlayer) return;
    if (mediaPlayer->IsPlaying()) play->SetOn(false); // Screens also resume the media player directly.
    if (mediaPlayer->Position() == clock) return;
    clock = mediaPlayer->Position();
    captionText->ShowAt(clock);
    // While a finger holds the bar, the film must not pull it away. The length is 0 until it is
    // known, and must not divide. At 30000 of 120000 ms the bar stands at 0.25.
    if (!isSeekBarHeld && mediaPlayer->IsPlaying() && mediaPlayer->Length() > 0) seekbar->SetValue(float(clock / mediaPlayer->Length()));
}

void VideoController_Common::Seek() {
    constexpr double LeastJumpMilliseconds = 1000;
    double target = mediaPlayer->Length() * seekbar->value;
    // Small differences are left alone: with a target of 60000 ms and the film at 59500, nothing
    // jumps.
    if (GetObject().IsActive() && std::abs(target - mediaPlayer->Position()) > LeastJumpMilliseconds) mediaPlayer->Seek(target);
}

void VideoController_Common::Rewind(bool goesOn) {
    if (endUI) endUI->SetActive(false);
    if (mediaPlayer->IsOpen()) mediaPlayer->Rewind(goesOn);
    else mediaPlayer->Open(mediaPlayer->place, mediaPlayer->path, goesOn); // It was closed at its end.
    // The toggle means paused, hence the inversion: a film that goes on has it off.
    play->SetOn(!goesOn);
}

void VideoController_Common::ForceFinish() {
    if (!videoData.UseEndUI) {
        // Ends the film early by raising the same event as its natural end, so listeners need only
        // one path.
        if (mediaPlayer->IsOpen()) mediaPlayer->happened({MediaEvent::Finished}); // A second tap finishes nothing.
        return;
    }
    if (!endUI) return videoData.OnFinish(); // A layout without an end screen has no Next button to wait for.
    // The change of the toggle can start the hiding timer through OnPlayToggle, so SetShown(false)
    // comes after it and stops that timer.
    play->SetOn(true);
    SetShown(false);
    endUI->SetActive(true);
}

// Showing and hiding.

void VideoController_Common::SetShown(bool on) {
    isShown = on;
    // The flag becomes an alpha of 1 or 0. Hidden controls stay active objects, but are
    // transparent and take no touches.
    controls->SetAlpha(on);
    controls->SetTouchable(on);
    // In landscape, the caption stands at 370 above visible buttons and drops to 145 when they
    // hide.
    captionText->Place(rotation == Rotations::LANDSCAPE, on);
    if (on) HideLater();
    else hiding.Stop();
}

void VideoController_Common::OnTap() {
    // areCalled records whether the last tap asked for the controls, and hiding by the timer
    // leaves it set. From the start, tap 1 hides them (false) and tap 2 shows them with the timer
    // (true). If the timer then hides them, tap 3 finds true before and after, and stops the
    // timer. The exchange precedes the early return, so a tap on the end screen counts for
    // OnRewind, too.
    bool wereCalledBefore = std::exchange(areCalled, !isShown);
    bool hasEnded = endUI && endUI->IsActive();
    if (!videoData.UseController || hasEnded) return;
    SetShown(areCalled);
    if (areCalled && wereCalledBefore) hiding.Stop(); // Called back after they hid by themselves, they stay until they are used.
}

Async<> VideoController_Common::Hide() {
    constexpr double ShownSeconds = 5;
    co_await Seconds(ShownSeconds);
    SetShown(false);
}

void VideoController_Common::SetRotation(Rotations to) {
    // Any value other than LANDSCAPE counts as PORTRAIT, so OnRotate has just two states to switch
    // between.
    rotation = to == Rotations::LANDSCAPE ? to : Rotations::PORTRAIT;
    bool isTurned = rotation == Rotations::LANDSCAPE;
    // With two buttons, only the one for the other direction shows. A layout with one keeps it for
    // both directions.
    if (reRotate) {
        rotate->SetActive(!isTurned);
        reRotate->SetActive(isTurned);
    }

    Rect all = Screen::Space();
    Vec2 size = videoData.ScreenSize == Vec2() ? Vec2{all.width, all.height} : videoData.ScreenSize;
    // The safe area shortens the screen's vertical side, so this comes before the sides are
    // swapped. With a safe height of 2280 out of 2400, the factor is 0.95, and a height of 1000
    // becomes 950.
    size.y *= Screen::SafeSpace().height / all.height;
    box->SetAngles({0, 0, isTurned ? -90.f : 0});
    // After a quarter turn the box's width runs along the screen's height: 1080 x 2280 becomes
    // 2280 x 1080.
    box->SetSize(isTurned ? Vec2{size.y, size.x} : size);
    captionText->Place(isTurned, isShown);
}

// Buttons and toggles. Each use keeps the controls visible for another 5 seconds.

void VideoController_Common::OnBack() {
    HideLater();
    // The request's own handler replaces the default, which ends the film. The Skip button takes
    // this path, too.
    if (videoData.OnBack) videoData.OnBack();
    else ForceFinish();
}

void VideoController_Common::OnRewind() {
    Rewind(true);
    // The controls return after a rewind only if the last tap had called for them.
    if (areCalled) SetShown(true);
}

void VideoController_Common::OnRotate() {
    HideLater();
    SetRotation(rotation == Rotations::LANDSCAPE ? Rotations::PORTRAIT : Rotations::LANDSCAPE);
}

void VideoController_Common::OnPlayToggle(bool isPaused) {
    HideLater();
    if (isPaused) Pause();
    else Play();
}

void VideoController_Common::OnCaptionToggle(bool isOn) {
    HideLater();
    captionText->SetOn(isOn);
}

void VideoController_Common::OnMuteToggle(bool isMuted) {
    HideLater();
    mediaPlayer->SetMuted(isMuted);
}

// The seek bar. The film follows it when the finger rests, and when it leaves.

void VideoController_Common::OnSeekBar(float fraction) {
    // The bar is bound on waking, so it can change before Initialize has set a player.
    if (!mediaPlayer || std::isnan(fraction)) return;
    currentTime->SetText(MinutesAndSeconds(mediaPlayer->Length() * fraction));
    // Changes without a finger come from OnLate following the film, and must not seek. Each move
    // of the finger replaces the waiting seek, so only a rest of 0.125 seconds carries it out.
    if (isSeekBarHeld) seeking = SeekSoon(fraction);
}

Async<> VideoController_Common::SeekSoon(float fraction) {
    constexpr double RestSeconds = 0.125;
    co_await Seconds(RestSeconds);
    Seek(fraction);
}

void VideoController_Common::OnSeekBarHeld() {
    isSeekBarHeld = true;
    // Otherwise the controls could vanish under the finger.
    hiding.Stop();
}

void VideoController_Common::OnSeekBarLeft() {
    isSeekBarHeld = false;
    // Drops the waiting seek, since the next line seeks to the final value at once.
    seeking.Stop();
    Seek(seekbar->value);
    HideLater();
}

} // namespace game
