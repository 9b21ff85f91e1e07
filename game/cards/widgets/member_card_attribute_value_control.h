// The coloured ability figure on a card widget.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class MemberCardAttributeValueControl : public Component {
    COMPONENT(MemberCardAttributeValueControl)
  public:
    // `attr` is the ability's index, 0 to 3. Any other makes the chip transparent.
    void SetValue(int attr, int value);
};

} // namespace game
