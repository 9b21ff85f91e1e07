// stUIBtn, the face of one of a page's draw buttons.
#pragma once
#include "engine/core/component.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

using namespace engine;

class stUIBtn : public Component {
    COMPONENT(stUIBtn)
  public:
    // Shows the free draw with the icon of the page's currency. An item page has no currency.
    void ShowFree(CASH_TYPE currency, bool isDimmed);
    // A gold price that the player cannot pay is red.
    void ShowPrice(const GachaData& product, int drawCount);

    Ref<Button> TapArea;

  private:
    Ref<Object> goDimm, goldGroup, gemGroup, itemGroup;
    Ref<Text> btnName, goldValue, gemValue;
};

} // namespace game
