/*
 * Plays the typed lines while the pictures fade in, then fades everything out and destroys itself.
 * The coroutines share isFinishing: once Close sets it, StartDirection ends, no further line
 * begins, and a line still on show leaves the fading to Finish.
 */
#include "game/story/map/popups/member_select_intro.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(MemberSelectIntro, Component, FIELD(_text), FIELD(_images));

static constexpr float FadeOutSeconds = 3;

Async<> MemberSelectIntro::StartDirection() {
    RunWhileShown(IntroDirection());
    co_await Until([this] { return isFinishing; });
}

Async<> MemberSelectIntro::IntroDirection() {
    constexpr float FadeInSeconds = 1.5f;
    constexpr double MOVE_DIRECTION_SECOND = 10;

    static constexpr struct {
        const char* key;
        double typingSeconds, untilNext;
    } Lines[] = {{"anotherstory_intro_001", 4, MOVE_DIRECTION_SECOND},
                 {"anotherstory_intro_002", 4, MOVE_DIRECTION_SECOND},
                 {"anotherstory_intro_003", 2, 7}};

    DoFade(1, FadeInSeconds);
    // Lines are typed alongside this loop, so untilNext must cover typing, hold and fade. The
    // first needs 4 + 2 + 3 = 9 of its 10 seconds, the last 2 + 2 + 3 = 7 of 7.
    for (const auto& line : Lines) {
        if (isFinishing) co_return;
        RunWhileShown(WordDirection(GetString(line.key), line.typingSeconds));
        co_await Seconds(line.untilNext);
    }
    Close();
}

Async<> MemberSelectIntro::WordDirection(std::string line, double seconds) {
    constexpr double HoldSeconds = 2;
    _text->SetText(line);
    _text->SetShown(0);
    // The count is cut to a whole number, so the tween runs one past the length. With 5 characters
    // it goes from 1 to 6, and each character gets an equal share of the time. An empty line skips
    // the tween.
    if (int length = _text->CharacterCount(); length > 0)
        co_await Tween::Of(this, 1, length + 1, seconds, [this](double count) { _text->SetShown(int(count)); }, Ease::Linear);
    co_await Seconds(HoldSeconds);
    // Finish is already fading the text by now, and resetting its alpha to 1 below would make that
    // fade jump.
    if (isFinishing) co_return;
    co_await _text->FadeTo(0, FadeOutSeconds);
    _text->SetText("");
    _text->SetAlpha(1);
}

void MemberSelectIntro::DoFade(float alpha, float seconds) {
    for (Ref<Image> image : _images) image->FadeTo(alpha, seconds);
    _text->FadeTo(alpha, seconds);
}

void MemberSelectIntro::Close() {
    if (!std::exchange(isFinishing, true)) RunWhileAlive(Finish());
}

Async<> MemberSelectIntro::Finish() {
    DoFade(0, FadeOutSeconds);
    co_await Seconds(FadeOutSeconds);
    GetObject().DetachAndDestroy();
}

} // namespace game
