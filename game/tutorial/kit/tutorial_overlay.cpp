/*
 * Ties one running script, one lifted widget and the skip question to the life of a popup. Play
 * wraps each step so that its end calls PlayNextStep, which subclasses override to go on.
 * Disabling the overlay stops the script and returns the widget to its screen.
 */
#include "game/tutorial/kit/tutorial_overlay.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/text.h"
#include "game/settings/mobile_notifications_wait.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/common_popups.h"

namespace game {

DESCRIBE(TutorialOverlay, Popup, FIELD(dim, "DimmBG"), FIELD(SkipButton, "Safe/skip"));

void TutorialOverlay::OnWake() {
    GetObject().GetOrAdd<MobileNotificationsWait>();
    AddSkipButtonListener();
    TutorialManager::Instance().TouchGuideCleared.Bind(this, &Self::StopOwnTweens);
}

void TutorialOverlay::OnDisable() {
    script.Stop();
    PutBack();
}

void TutorialOverlay::Close() {
    // Set before the popup closes, so that a step ending in the same frame does not start another.
    isClosed = true;
    Popup::Close();
}

void TutorialOverlay::StopOwnTweens() { Tween::StopAll(this); }

// Skipping.

bool TutorialOverlay::HasSkip() const { return SkipButton->GetObject().IsActive(); }

void TutorialOverlay::ShowSkipButton(bool isShown) { SkipButton->SetActive(isShown); }

void TutorialOverlay::AddSkipButtonListener(double restSeconds) { SkipButton->Bind(this, &Self::PressSkipButton, restSeconds); }

void TutorialOverlay::PressSkipButton() { OnSkipButton(); }

void TutorialOverlay::OnBackKeyPress() {
    // The question runs apart from the script, which goes on while the player decides.
    if (HasSkip()) RunWhileAlive(OfferSkip());
    else CommonPopups::ShowExitPopup();
}

Async<> TutorialOverlay::OfferSkip() {
    if (co_await AskToSkip()) OnSkip();
}

// Steps.

void TutorialOverlay::Play(Async<> step) { script = PlayAndGoOn(std::move(step)); }

Async<> TutorialOverlay::PlayAndGoOn(Async<> step) {
    co_await step;
    if (!IsClosed()) PlayNextStep();
}

void TutorialOverlay::SetDimClear(bool isClear) { dim->Find("Shade")->SetActive(!isClear); }

// The old guard ends before the new one is built, so the last widget is back in its layout before
// the next is lifted, even if both are the same.
void TutorialOverlay::Lift(Ref<Object> widget, Taps taps) { lifted.emplace(widget, dim, taps); }

void TutorialOverlay::LiftOnPlate(Ref<Object> widget, Taps taps) {
    if (!widget) return PutBack();
    Lift(widget, taps);
    lifted->ShowPlate();
}

} // namespace game
