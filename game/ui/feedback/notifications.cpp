/*
 * Shows queued text banners one at a time through a single routine. Show appends a message and
 * starts ShowAll if it is not running; ShowAll then slides each banner in, holds it and slides it
 * out. Other components can delay or drop banners through shared counters, and a tap fires an
 * event that cuts the current step short.
 */
#include "game/ui/feedback/notifications.h"
#include "engine/core/together.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/singleton.h"

namespace game {

DESCRIBE(Notifications, Component, FIELD(Contents, "Contents"), FIELD(text, "Contents/Message"), FIELD(group, "Contents"),
         FIELD(button, "Contents"), FIELD(topMargin));

constexpr double SlideSeconds = 1, HoldSeconds = 3;

// Counts the screens that hold banners back, and those that drop them.
struct Quiet : Singleton<Quiet, Forgets::Nothing> {
    Value<int> Wait, Ignore;
};

DESCRIBE(NotificationsWait, Component);
DESCRIBE(NotificationsIgnore, Component);

void NotificationsWait::OnEnable() { waiting.emplace(Quiet::Instance().Wait); }

void NotificationsIgnore::OnEnable() { ignoring.emplace(Quiet::Instance().Ignore); }

void Notifications::OnWake() {
    // The position in the layout is taken as the hidden one, so it must be read before Place first
    // moves the banner.
    originPosition = Contents->GetPlacement().position.y;
    button->Bind(this, &Self::Tap);
}

void Notifications::Show(std::string text, Callback OnClick) {
    Ref<Notifications> banner = Instance();
    if (!banner || text.empty()) return;
    banner->messages.push_back({std::move(text), OnClick});
    // A running ShowAll picks up the new message by itself; a second routine would pop from the
    // same queue.
    if (!banner->showing.IsRunning()) banner->showing = banner->ShowAll();
}

void Notifications::ClearAll() {
    Ref<Notifications> banner = Instance();
    if (!banner) return;
    // The routine reads and pops the front message, so it must stop before the queue is emptied.
    banner->showing.Stop();
    banner->messages.clear();
}

bool Notifications::IsShow() {
    Ref<Notifications> banner = Instance();
    return banner && banner->Contents->IsActiveSelf();
}

bool Notifications::HasMessages() {
    Ref<Notifications> banner = Instance();
    return banner && !banner->messages.empty();
}

Async<> Notifications::ShowAll() {
    Quiet& quiet = Quiet::Instance();
    // A message is popped only after its turn, so Tap can still read it and HasMessages counts the
    // banner on screen.
    for (; !messages.empty(); messages.pop_front()) {
        co_await FixedStep();
        while (quiet.Wait > 0) co_await quiet.Wait;
        // A dropped banner still takes its full time, 1 + 3 + 1 = 5 seconds, before the next one
        // gets its turn.
        if (quiet.Ignore > 0) co_await Seconds(SlideSeconds + HoldSeconds + SlideSeconds);
        else co_await ShowNotification();
    }
}

Async<> Notifications::ShowNotification() {
    text->SetText(messages.front().Value);
    Shown visible(Contents);
    co_await Slide(true);
    co_await FirstOf(Seconds(HoldSeconds), goOn);
    co_await Slide(false);
}

Async<> Notifications::Slide(bool in) {
    // The flag serves as the tween's range: sliding in runs from 0 to 1, and sliding out from 1 to
    // 0.
    co_await FirstOf(Tween::Of(this, !in, in, SlideSeconds, &Self::Place, Ease::Linear), goOn);
    // After a tap the tween has stopped partway, so the end position is set here.
    Place(in);
}

void Notifications::Place(double shown) {
    // With originPosition 100 and topMargin -20, a value of 0.5 puts the banner at 40 with half
    // its alpha.
    Contents->SetPosition({Contents->GetPlacement().position.x, Lerp(originPosition, topMargin, float(shown))});
    group->SetAlpha(float(shown));
}

void Notifications::Tap() {
    // The callback is copied first, because goOn lets the routine move on and pop the message that
    // owns it.
    Callback OnClick = messages.front().OnClick;
    goOn(1);
    if (IsShow()) OnClick();
}

} // namespace game
