// Describes an item in a bubble beside its slot.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Text;
}

namespace game {
using namespace engine;

class SlotItemDetailPopup : public Component {
    COMPONENT(SlotItemDetailPopup)
  public:
    // Shows the bubble on the side of the slot where there is room.
    void Show(Ref<Object> slot, std::string key);
    // Shows the bubble above or below the slot.
    void Show(std::string key, bool isTop);
    void Hide();

    bool IsOnPopup() const { return bool(m_NowTranform); }

  private:
    void Show(const std::string& key, Ref<Text> bubble);
    Ref<Text> m_DescUp, m_DescDown, m_DescLeft, m_DescRight;
    // The shown bubble, or null.
    Ref<Object> m_NowTranform;
};

} // namespace game
