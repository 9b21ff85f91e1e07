/*
 * Picks one of four bubbles around a slot, fills it and remembers it, so that Hide knows which one
 * to turn off.
 */
#include "game/shared_ui/player/slot_item_detail_popup.h"
#include "engine/core/object.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(SlotItemDetailPopup, Component, FIELD(m_DescUp, "Up/Text"), FIELD(m_DescDown, "Down/Text"), FIELD(m_DescLeft, "Left/Text"),
         FIELD(m_DescRight, "Right/Text"));

// Works in the coordinates of the slot's parent. A slot at x 0, or at y 0 or lower, gets the upper
// bubble. Otherwise x -200 gives the right bubble and x 200 the left one.
void SlotItemDetailPopup::Show(Ref<Object> slot, std::string key) {
    Vec2 place = slot->Parent().ToLocal(slot->GetWorldPosition());
    bool isInMiddle = place.x == 0, isInLowerHalf = place.y <= 0;
    if (isInMiddle || isInLowerHalf) return Show(key, m_DescUp);
    Show(key, place.x < 0 ? m_DescRight : m_DescLeft);
}

void SlotItemDetailPopup::Show(std::string key, bool isTop) { Show(key, isTop ? m_DescUp : m_DescDown); }

void SlotItemDetailPopup::Show(const std::string& key, Ref<Text> bubble) {
    // The bubble before must go first, because m_NowTranform remembers only one.
    Hide();
    bubble->SetText(GetString(key));
    m_NowTranform = &bubble->GetObject().Parent();
    m_NowTranform->SetActive(true);
}

void SlotItemDetailPopup::Hide() {
    if (m_NowTranform) m_NowTranform->SetActive(false);
    // Null makes IsOnPopup false and lets Hide be called again without effect.
    m_NowTranform = {};
}

} // namespace game
