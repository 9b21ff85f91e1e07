/*
 * Opens a tooltip after a finger has rested on the icon for the hold time, and closes it on
 * release. Pressing starts the Open routine, which waits, checks for a drag and asks Show for a
 * popup that fits the stored subject. Close stops that routine and lets the popup shrink away, and
 * it also runs when the icon is disabled or destroyed.
 */
#include "game/shared_ui/tips/event_tool_tip.h"
#include "engine/input/input.h"
#include "engine/tween/tween.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(EventToolTip, Component, FIELD(_holdTime_second));

constexpr float GrowSeconds = 0.1f, ShrinkSeconds = 0.03f;

void EventToolTip::OnWake() {
    finger = GetObject().GetOrAdd<PointerEvents>();
    finger->down.Bind(this, [this] { hold = Open(); });
    finger->up.Bind(this, &Self::Close);
}

static Vec2 FingerPlace() { return Input::Fingers().empty() ? Vec2() : Input::Fingers().front().position; }

Async<> EventToolTip::Open() {
    constexpr float DragThreshold = 24; // In canvas units.
    // Reset at each press, so a short tap, a drag or an icon with nothing to show leaves it false.
    showed = false;
    Vec2 began = FingerPlace();
    co_await RealSeconds(_holdTime_second);
    // Compares only the start and end places. A finger that went from x 100 to x 130 has moved 30
    // units, more than 24, so no tooltip opens.
    if ((FingerPlace() - began).Length() > DragThreshold) co_return;
    _popupUI = Show();
    if (!_popupUI) co_return;
    showed = true;
    finger->dragsAlone = true; // The list below must not scroll.
    CSoundManager::PlayEffect(SE_BTN_longpopup);
    // Starts at scale 0, from which the tween below grows it to full size.
    _popupUI->GetObject().SetScale({});
    ScaleTo(_popupUI->GetObject(), {1, 1, 1}, GrowSeconds).InRealTime();
}

void EventToolTip::SetSubject(Subject to) {
    subject = std::move(to);
    // The ability is forgotten here too, so SetAbilityType must be called after the subject is
    // set.
    _abilityType = {};
}

// Tries the sources in order of precedence. An empty one, such as an item index of 0 or the reward
// NONE, falls through to the next, and null is returned if none fits.
Ref<PopupToolTip> EventToolTip::Show() const {
    if (auto* drop = std::get_if<std::shared_ptr<const DropTable>>(&subject); drop && *drop) return CommonPopups::ShowTootip(**drop);
    if (auto* item = std::get_if<Item>(&subject); item && item->index > 0) return CommonPopups::ShowTootip(item->index, item->type);
    if (auto* reward = std::get_if<REWARD_TYPE>(&subject); reward && *reward != REWARD_TYPE::NONE) return CommonPopups::ShowTootip(*reward);
    if (_abilityType != MEMBER_ABILITY_TYPE{}) return CommonPopups::ShowTootip(_abilityType);
    if (auto* words = std::get_if<Words>(&subject)) return CommonPopups::ShowToolTip(words->desc, words->title, words->isKey);
    Ref<CMemberCardItem> card = CardToShow();
    return card ? CommonPopups::ShowTootip(card) : nullptr;
}

static Async<> Vanish(Ref<PopupToolTip> tip) {
    co_await ScaleTo(tip->GetObject(), {}, ShrinkSeconds).InRealTime();
    CPopupManager::RemovePopup(tip);
}

// Closes the tooltip when the finger lifts, or when the icon goes before that.
void EventToolTip::Close() {
    // Stopping the routine keeps a tooltip from opening after the finger has lifted early.
    hold.Stop();
    if (finger) finger->dragsAlone = false;
    // The popup manager runs the shrinking, because this icon may be disabled or destroyed before
    // it ends.
    if (_popupUI) CPopupManager::Instance().RunWhileAlive(Vanish(_popupUI));
    _popupUI = {};
}

} // namespace game
