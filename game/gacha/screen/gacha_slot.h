// One row of the gacha's banner list.
#pragma once
#include "engine/core/component.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

using namespace engine;

class GachaSlot : public Component {
    COMPONENT(GachaSlot)
  public:
    // Shows the banner of a page, which its first product names.
    void SetData(const std::vector<GachaData>& products);
    // Makes the row a spacer.
    void SetEmpty();

    // Returns the page's products. A spacer has none.
    const std::vector<GachaData>& PackageData() const { return _packageData; }

  private:
    void OnBtnSetPercentage();

    Ref<Object> content;
    Ref<Image> _img;
    Ref<Button> _btnPercent;
    Ref<Text> _rateDec;
    std::vector<GachaData> _packageData;
};

} // namespace game
