// One row of the gacha's banner list.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

using namespace engine;

struct GachaData;

class GachaSlot : public Component {
    COMPONENT(GachaSlot)
  public:
    // Shows the banner of a page, which its first product names.
    void SetData(const GachaData& firstProduct);
    // Makes the row a spacer.
    void SetEmpty();

  private:
    Async<> OnBtnSetPercentage();

    Ref<Object> content;
    Ref<Image> _img;
    Ref<Button> _btnPercent;
    Ref<Text> _rateDec;
    int ratesView = 0;
};

} // namespace game
