/*
 * Moves, hides, copies and marks widgets of a screen while a tutorial overlay covers it. The
 * guards change the widget when they are built and undo that when they end, so their lifetime
 * decides how long the change lasts. They share no state, and each destructor checks its reference
 * first, since the screen may have destroyed the object meanwhile. CopyInPlace is no guard: its
 * caller owns what happens to the copy.
 */
#include "game/tutorial/kit/lifted_widget.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/screen.h"
#include "game/app/helpers/add_template.h"
#include <algorithm>

namespace game {

LiftedWidget::LiftedWidget(Ref<Object> widget, Ref<Object> onto, Taps taps) : holder(Object::Create("Lifted", onto)) {
    holder->FillParent();
    holder->Add<Group>()->SetTouchable(taps != Taps::PassThrough);
    lifted.emplace(widget, holder);
    if (taps != Taps::WatchedOnly) return;
    // Each handler, sound and method is moved out of its button into the list, so a tap finds
    // nothing to run while NextTap can still report it.
    for (Ref<Button> button : widget->AllInChildren<Button>(true))
        mutedButtons.push_back(
            {button, std::exchange(button->onClick, {}), std::exchange(button->sound, {}), std::exchange(button->method, {})});
}

LiftedWidget::~LiftedWidget() {
    for (const auto& [button, onClick, sound, method] : mutedButtons) {
        if (!button) continue;
        // A handler that was set while the button was muted is newer than the stored one, and
        // stays.
        if (!button->onClick) button->onClick = onClick;
        button->sound = sound;
        button->method = method;
    }
    // The widget has to leave the holder before the holder is destroyed, or it would be destroyed
    // along with it.
    lifted.reset();
    if (holder) holder->Destroy();
}

void LiftedWidget::ShowPlate() {
    constexpr float MarginX = 24, MarginY = 28, GapToEdge = 8;
    // The widget is child 0 only until the plate takes that index below, so it is measured first.
    Rect widget = WorldRectOf(*holder->Child(0)), screen = Screen::SafeSpace();
    // The margin shrinks near the edge of the safe area: with the widget at x 20 and the screen at
    // 0, the plate begins at 8, not at -4.
    float left = std::max(widget.x - MarginX, screen.x + GapToEdge);
    float bottom = std::max(widget.y - MarginY, screen.y + GapToEdge);
    float right = std::min(widget.Right() + MarginX, screen.Right() - GapToEdge);
    float top = std::min(widget.Top() + MarginY, screen.Top() - GapToEdge);
    Ref<Object> plate = AddTemplate(holder, "UI/Tutorial/Kit/Plate");
    plate->SetSiblingIndex(0);
    plate->SetSize({right - left, top - bottom});
    plate->SetWorldPosition({(left + right) / 2, (bottom + top) / 2});
}

TransparentWidget::TransparentWidget(Ref<Object> widget) : widget(widget) { widget->GetOrAdd<Group>()->SetAlpha(0); }

// The alpha goes back to 1, whatever it was before.
TransparentWidget::~TransparentWidget() {
    if (widget) widget->Get<Group>()->SetAlpha(1);
}

Ref<Object> CopyInPlace(Ref<Object> widget, Ref<Object> onto) {
    Affine toOverlay = onto->ToWorld().Inverse() * widget->ToWorld();
    // The lengths of the matrix columns give the scale relative to the overlay. A widget drawn at
    // 1.5 on an overlay scaled by 0.5 gets 3. Rotation is not carried over.
    Vec3 scale(Vec2(toOverlay.a, toOverlay.b).Length(), Vec2(toOverlay.c, toOverlay.d).Length(), 1);
    Ref<Object> copy = widget->Copy(onto, widget->GetName());
    copy->Place({.pivot = widget->GetPlacement().pivot, .size = widget->GetSize(), .scale = scale});
    copy->SetWorldPosition(widget->GetWorldPosition());
    copy->GetOrAdd<Group>()->SetTouchable(false);
    copy->SetActive(true);
    for (Ref<Animator> animator : copy->AllInChildren<Animator>(true)) animator->SetEnabled(false);
    return copy;
}

Glow::Glow(Ref<Object> widget, const char* effectPath) : effect(AddTemplate(widget, effectPath)) {
    effect->SetName("Glow");
    // At the top of the screen there is no room for the arrow, so it points from below.
    Ref<Object> pointer = effect->Find("Pointer");
    if (pointer && WorldRectOf(*pointer).Top() > Screen::SafeSpace().Top()) effect->SetScale({1, -1, 1});
}

Glow::~Glow() {
    if (effect) effect->Destroy();
}

Rect WorldRectOf(const Object& object) {
    // Two opposite corners are enough for objects that are not rotated.
    Rect local = object.GetRect();
    Vec2 low = object.ToWorld() * Vec2(local.x, local.y);
    Vec2 high = object.ToWorld() * Vec2(local.Right(), local.Top());
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

} // namespace game
