/*
 * Supplies the waits, text box changes and server requests from which tutorial scripts are put
 * together. NextTap is the base of the tap waits, and the guided ones add a TouchGuide that hides
 * the guide again when the wait ends or is cancelled. SaveStep joins both halves: it sends a
 * request through IsAccepted and uses NextTap to wait before the next attempt.
 */
#include "game/tutorial/kit/overlay_steps.h"
#include "engine/anim/clip_player.h"
#include "engine/core/time.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/tutorial/kit/lifted_widget.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// The event lives in the coroutine itself, so nobody else can raise it.
Async<> UntilCancelled() {
    Event<bool> never;
    co_await never;
}

// Taps.

namespace {

// A watcher takes taps away from the objects above it, so one that was only lent must go again.
struct LentWatcher {
    ~LentWatcher() {
        if (watcher) watcher->Detach();
    }

    Ref<TapWatcher> watcher;
};

} // namespace

Async<> NextTap(Ref<Object> widget) {
    // A watcher that the widget already has is used but not lent, so it stays after the tap.
    LentWatcher lent{widget->Get<TapWatcher>() ? nullptr : widget->Add<TapWatcher>()};
    co_await widget->Get<TapWatcher>()->tapped;
}

static Async<> RelayTap(Ref<Object> widget, std::shared_ptr<Event<bool>> tapped) {
    co_await NextTap(widget);
    (*tapped)(true);
}

Async<> NextTapOnAnyButton(Ref<Object> widget) {
    auto tapped = std::make_shared<Event<bool>>();
    std::vector<Async<>> relays;
    for (Ref<Button> button : widget->AllInChildren<Button>()) relays.push_back(RelayTap(button->ObjectRef(), tapped));
    // The relays are local to this wait, so when the first tap ends it, the waits on the other
    // buttons end too.
    for (Async<>& relay : relays) relay.Begin();
    co_await *tapped;
}

Async<> NextTapWithSound(Ref<Object> widget) {
    co_await NextTap(widget);
    CSoundManager::PlayEffect(UI_Common_Button_L);
}

TouchGuide::TouchGuide(Ref<Object> target) { TutorialManager::ShowTouchInduceEffect(target); }

TouchGuide::~TouchGuide() {
    // While the stage is quitting, the manager is left alone.
    if (!Stage::IsQuitting()) TutorialManager::HideTouchInduceEffect();
}

Async<> GuidedTap(Ref<Object> target) {
    TouchGuide guide(target);
    co_await NextTap(target);
}

Async<> GuideAfterMiss(Ref<Object> target, Ref<Object> dim, bool playsSound) {
    co_await NextTap(dim);
    if (playsSound) CSoundManager::PlayEffect(UI_Common_Button_L);
    // The guard begins only after the first miss. A script that is cancelled before that has no
    // guide to hide.
    TouchGuide guide(target);
    while (true) { // A refused request has hidden the guide again.
        co_await NextTap(dim);
        TutorialManager::ShowTouchInduceEffect(target);
    }
}

Async<> TapGuidedAfterMiss(Ref<Object> target, Ref<Object> dim) {
    // The guiding runs beside the wait below and never ends by itself. It is cancelled when this
    // coroutine ends with the tap on the target.
    Async<> guiding = GuideAfterMiss(target, dim);
    guiding.Begin();
    co_await NextTap(target);
}

// Texts.

void ShowLine(Ref<Object> textBox, std::string_view text, bool skipAnimation) {
    constexpr double SettledSeconds = 1;
    textBox->SetActive(true);
    textBox->Find("Text")->Get<Text>()->SetPlayerText(text);
    Ref<ClipPlayer> appear = textBox->Get<ClipPlayer>();
    if (!appear) return;
    appear->Play();
    // Jumping to this time shows the box as it looks one second into its animation.
    if (skipAnimation) appear->SetTime(SettledSeconds);
}

void ShowTouchAlert(Ref<Object> textBox, bool isShown) { textBox->Find("TouchAlert")->SetActive(isShown); }

// In a room from 0 to 1000, a widget from 100 to 200 has its centre below 500, so the box goes
// above it, with its bottom at 290. For a widget from 800 to 900, a box 300 high goes below, with
// its bottom at 410. The clamp then keeps the box inside its parent.
void PlaceBeside(Ref<Object> box, Ref<Object> widget) {
    constexpr float Gap = 90; // The arrow of a glow fits into it.
    Rect beside = WorldRectOf(*widget), own = WorldRectOf(*box), room = WorldRectOf(box->Parent());
    bool isAbove = beside.Center().y < room.Center().y;
    float wanted = isAbove ? beside.Top() + Gap : beside.y - Gap - own.height;
    float bottom = Clamp(wanted, room.y, room.Top() - own.height);
    // Moving by the difference between the wanted and the present bottom edge works for any pivot.
    box->SetWorldPosition(box->GetWorldPosition() + Vec2(0, bottom - own.y));
}

void HideChildren(Ref<Object> parent) {
    for (Ref<Object> child : parent->Children()) child->SetActive(false);
}

// Looks once per frame: for a clip of 2 seconds and a fraction of 0.75, it ends in the first frame
// at or after 1.5 seconds.
Async<> ClipReaches(Ref<ClipPlayer> player, std::string clip, float fraction) {
    while (player->IsPlaying(clip) && player->GetTime() < player->Length(clip) * fraction) co_await NextFrame();
}

// Questions and requests.

Async<bool> AskToSkip() { return CPopupManager::ShowTwoButton("Tuto_Skip_popup_1", "Common_Cancel", "Common_OK")->Confirmed(); }

// Turns these two exceptions into false. Any other exception reaches the caller.
Async<bool> IsAccepted(Async<> request) {
    try {
        co_await request;
    } catch (const PacketException&) {
        co_return false;
    } catch (const Cancelled&) { // A refused save ends without an exception of its own.
        co_return false;
    }
    co_return true;
}

// Each pass builds a new request, and the coroutine ends only once one of them is accepted.
Async<> SaveStep(int step, bool isSkip, bool isCompulsion, Ref<Object> dim) {
    while (!co_await IsAccepted(TutorialManager::SaveTutorialStep(step, isSkip, isCompulsion))) co_await NextTap(dim);
}

} // namespace game
