// The two popups about a board's styling rewards.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/common/types/reward_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {

// Shows the styling items that one kind of reward stands for.
class PopupGachaBoardStylingBox : public Popup {
    POPUP(PopupGachaBoardStylingBox)
  public:
    void SetData(const std::vector<ChangeStylingReward>& items);
    void OnBackKeyPress() override;

  private:
    Component* OnGetItemByIndex(int row);

    Ref<ListView> _loopListView;
    Ref<Button> okButton;
    std::vector<ChangeStylingReward> _itemDataList;
    int _itemCountPerRow = 3;
};

// Says what the player has got in place of a styling item that was owned already.
class PopupChangeStylingReward : public Popup {
    POPUP(PopupChangeStylingReward)
  public:
    void SetData(REWARD_TYPE type, long id, int count);
    void OnBackKeyPress() override;

  private:
    Ref<Image> _img;
    Ref<Text> _count;
    Ref<Button> okButton;
    REWARD_TYPE _rwType = REWARD_TYPE::NONE;
};

} // namespace game
