// Shows the name, description and icon of one styling item.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class CItem;

class CCosmeticDetailInfo : public Popup {
    POPUP(CCosmeticDetailInfo)
  public:
    void Init(Ref<CItem> item);

  private:
    Ref<Text> clothes_name, clothes_info;
    Ref<Image> icon_image;
    Ref<Button> btn_close;
};

} // namespace game
