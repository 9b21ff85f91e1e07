// The steps of which tutorial scripts are made. Each step of a script is a coroutine: cancelling it ends its waits and undoes its guards.
//     LiftedWidget lifted(button, dim, Taps::Own);
//     ShowLine(textBox, GetString("Tuto_Char_String_014"));
//     co_await GuidedTap(button);
//     co_await SaveStep(TutorialSteps::AlbumPhoto, false, true, dim);
#pragma once
#include "engine/core/async.h"
#include "engine/core/object.h"

namespace engine {
class ClipPlayer;
}

namespace game {
using namespace engine;

// Never ends by itself, and so keeps the guards of its caller alive.
Async<> UntilCancelled();

// Waits for a tap on the widget. A button's own handler has run by then.
Async<> NextTap(Ref<Object> widget);
// Waits for a tap on any button of a widget that has several, such as a card with its ability panel.
Async<> NextTapOnAnyButton(Ref<Object> widget);
// Waits for a tap on the widget, and plays the button sound.
Async<> NextTapWithSound(Ref<Object> widget);

// Aims the touch guide at a widget for as long as the guard lives.
class TouchGuide {
  public:
    [[nodiscard]] explicit TouchGuide(Ref<Object> target);
    TouchGuide(const TouchGuide&) = delete;
    ~TouchGuide();
};

// Waits for a tap on the target, with the touch guide aimed at it.
Async<> GuidedTap(Ref<Object> target);
// Waits for a tap on the dim layer, and from then on keeps the touch guide aimed at the target. It ends only by being cancelled.
Async<> GuideAfterMiss(Ref<Object> target, Ref<Object> dim, bool playsSound = false);
// Waits for a tap on the target. The first tap on the dim layer aims the touch guide at it.
Async<> TapGuidedAfterMiss(Ref<Object> target, Ref<Object> dim);

// Shows a text box with this text in its child "Text", and restarts its appear animation. Markup in the text does not count.
void ShowLine(Ref<Object> textBox, std::string_view text, bool skipAnimation = false);
// Shows or hides the mark with which a text box asks for a tap anywhere. A line that waits for something else has none.
void ShowTouchAlert(Ref<Object> textBox, bool isShown);
// Moves a text box or a speaker to just above or just below a widget, whichever side has more room.
void PlaceBeside(Ref<Object> box, Ref<Object> widget);
void HideChildren(Ref<Object> parent);

// Waits until the playing clip has reached this fraction of its length, or plays no longer.
Async<> ClipReaches(Ref<ClipPlayer> player, std::string clip, float fraction);

// Asks whether the player wants to skip the tutorial.
Async<bool> AskToSkip();
// Works like IsGranted (net/packet/is_granted.h), and also knows a refused save of the TutorialManager, which cancels its caller.
Async<bool> IsAccepted(Async<> request);
// Saves a step of the main tutorial. After a refusal, the next tap on the dim layer sends it again.
Async<> SaveStep(int step, bool isSkip, bool isCompulsion, Ref<Object> dim);

} // namespace game
