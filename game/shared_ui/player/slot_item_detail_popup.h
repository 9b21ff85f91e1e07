// A bubble beside a slot, on the side where there is room.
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
    void Show(Ref<Object> slot, std::string key);
    void Show(std::string key, bool isTop); // above or below
    void Hide();

    bool IsOnPopup() const { return bool(m_NowTranform); }

  private:
    void Show(const std::string& key, Ref<Text> bubble);
    Ref<Text> m_DescUp, m_DescDown, m_DescLeft, m_DescRight;
    Ref<Object> m_NowTranform; // the bubble now shown; none: none is
};

} // namespace game
