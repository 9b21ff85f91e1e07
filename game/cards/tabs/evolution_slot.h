// One material of the evolution tab: how much the player has, how much is needed, and where to get more.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"
#include "game/cards/management_card.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

class EvolutionSlot : public Component {
    COMPONENT(EvolutionSlot)
  public:
    // The callback runs after an evolution stone has been bought.
    void Initilize(Callback actShop);
    // A recipe's only material (`sliderLongType`) gets the wide slot.
    void SetUI(const CheckItemsMCARD& data, bool sliderLongType);
    void SetItemCount();
    void ShowPopupItemDetailInfo();

    float _fOneWidth = 0, _fTwoWidth = 0;

  private:
    void SetItemImage();
    void SetSliderSize(bool sliderLongType);
    void ChangeImageAlpha(bool isFull);
    void OnBtnPlus();

    Ref<Button> _goSelectItem, plusButton;
    Ref<Image> _imgItem;
    Ref<Slider> _itemSlider;
    Ref<Text> _itemCount;
    CheckItemsMCARD _itemData;
    Callback _ActShop;
};

} // namespace game
