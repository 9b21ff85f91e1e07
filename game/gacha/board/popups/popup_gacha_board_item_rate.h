// Lists a board's kinds of rewards, the rarest first, with the slots that are left of each.
#pragma once
#include "game/common/records/gacha_records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class ListView;
class Slider;
class Text;
} // namespace engine

namespace game {

class GachaBoardItemRateSlot : public Component {
    COMPONENT(GachaBoardItemRateSlot)
  public:
    // A card row without an id stands for the selected card.
    void SetData(const GachaBoardRate& rate, long selectedCard);

  private:
    void SetRewardImage();
    void SetRewardValue();
    void SetPickCount();
    void SetRate();
    void SetPlusUI();
    void OnBtnCostumeBox();

    Ref<Image> _cardImg, _itemImg;
    Ref<Text> _rwCnt, _itemCnt, _rate;
    Ref<Slider> _silder;
    Ref<Object> _goDim;
    Ref<Button> _goPlus;
    GachaBoardRate _data;
};

class PopupGachaBoardItemRate : public Popup {
    POPUP(PopupGachaBoardItemRate)
  public:
    // Orders the rows by rising rate, and those without a rate last.
    static bool SortList(const GachaBoardRate& first, const GachaBoardRate& second);

    void SetData(const std::vector<GachaBoardRate>& rateList, long select_card);
    void OnBackKeyPress() override;

  private:
    Component* OnGetItemByIndex(int index);

    Ref<ListView> _loopListView;
    Ref<Button> closeButton;
    std::vector<GachaBoardRate> _rateList;
    long _select_card = 0;
};

} // namespace game
