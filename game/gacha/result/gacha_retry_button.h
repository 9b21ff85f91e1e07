// The face of the button that draws the same product again.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Text;
}

namespace game {

using namespace engine;

struct GachaData;

class GachaRetryButton : public Component {
    COMPONENT(GachaRetryButton)
  public:
    // Shows the button with the product's count and price. It is covered and disabled if the player cannot pay.
    void SetRetryButton(const GachaData& product);

  private:
    Ref<Text> count, goldPrice, gemPrice;
    Ref<Object> cover;
};

} // namespace game
