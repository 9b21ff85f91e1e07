/*
 * Ties a scroll view to an indicator object and offers setters for the scroll position. On waking
 * it hides the indicator and subscribes to the view's scrolling; from then on each scroll event
 * decides from the offset whether the indicator shows. Release undoes that subscription before it
 * destroys the indicator.
 */
#include "game/ui/widgets/simple_scroll_script.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/rect_transform_extensions.h"

namespace game {

DESCRIBE(SimpleScrollScript, SimpleContainer, FIELD(scroll, ".", Optional), FIELD(ScrollingPointObject), FIELD(ReverseScroll));

void SimpleScrollScript::OnWake() {
    SimpleContainer::OnWake();
    if (!scroll) scroll = GetObject().InChildren<ScrollView>(true);
    // OnScroll is bound only when both the indicator and the view exist, which is why it uses them
    // without a check.
    if (!ScrollingPointObject) return;
    ScrollingPointObject->SetActive(false);
    if (scroll) scroll->scrolled.Bind(this, &Self::OnScroll);
}

void SimpleScrollScript::Release() {
    if (scroll) scroll->scrolled.Unbind(this);
    if (ScrollingPointObject) ScrollingPointObject->Destroy();
    SimpleContainer::Release();
}

void SimpleScrollScript::OnScroll() {
    // The cast drops the fraction, so an offset of 0.9 still counts as being at the start.
    int away = int(scroll->GetOffset().y);
    ScrollingPointObject->SetActive(ReverseScroll ? away < 0 : away > 0);
}

void SimpleScrollScript::SetVerticalScrollPosition(float value) {
    // The view counts the other way round: a value of 1 becomes 0.
    if (scroll) scroll->SetNormalizedOffset({scroll->GetNormalizedOffset().x, 1 - Clamp(value, 0, 1)});
}

void SimpleScrollScript::SetHorizontalScrollPosition(float value) {
    if (!scroll) return;
    constexpr double SlideSeconds = 0.2;
    // Ends an earlier slide, so that two tweens do not write the offset in turn.
    sliding.Stop();
    sliding = Tween::Of(this, scroll->GetNormalizedOffset().x, Clamp(value, 0, 1), SlideSeconds,
                        [this](double part) { scroll->SetNormalizedOffset({float(part), scroll->GetNormalizedOffset().y}); });
}

void SimpleScrollScript::SetTransformBottom(float bottom) { RectTransformExtensions::SetBottom(ObjectRef(), bottom); }

} // namespace game
