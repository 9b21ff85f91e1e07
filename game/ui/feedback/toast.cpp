/*
 * Shows queued messages one at a time through a single routine, which MakeTextForContent starts
 * when none is running. Each toast is placed by its type, faded in, held and faded out.
 */
#include "game/ui/feedback/toast.h"
#include "engine/ui/text.h"

namespace game {

DESCRIBE(Toast, Component, FIELD(center, "center"), FIELD(bottom, "bottom"), FIELD(objToast, "center/Toast"),
         FIELD(textToastText, "center/Toast/Text"), FIELD(group, "center/Toast"));

void Toast::MakeTextForContent(std::string text, MSG_TYPE type, float seconds) {
    Ref<Toast> toast = Instance();
    if (!toast || text.empty()) return;
    toast->messages.push_back({std::move(text), type, seconds});
    if (!toast->showing.IsRunning()) toast->showing = toast->ShowAll();
}

void Toast::MakeText(std::string text, MSG_TYPE type, float seconds) { MakeTextForContent("[Debug] " + text, type, seconds); }

void Toast::SetHideToast() {
    // Replacing the routine ends the current toast, which has already left the queue, and goes on
    // with the next.
    if (Ref<Toast> toast = Instance()) toast->showing = toast->ShowAll();
}

Async<> Toast::ShowAll() {
    constexpr float FadeSeconds = 0.5f;
    while (!messages.empty()) {
        co_await FixedStep(); // A toast that is queued just before a scene change survives its SetHideToast.
        Msg now = std::move(messages.front());
        messages.pop_front();
        textToastText->SetText(now.message);
        // Types other than Notice go to the bottom.
        objToast->SetParent(now.msgType == MSG_TYPE::Notice ? center : bottom);
        Shown visible(objToast);
        group->SetAlpha(0);
        co_await group->FadeTo(1, FadeSeconds);
        // The fades come on top of this time: the default 0.5 gives 0.5 + 0.5 + 0.5 = 1.5 seconds
        // in all.
        co_await Seconds(now.time);
        co_await group->FadeTo(0, FadeSeconds);
    }
}

} // namespace game
