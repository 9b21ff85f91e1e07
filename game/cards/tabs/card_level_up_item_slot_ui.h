// One experience item of the level-up tab. A press chooses one, holding chooses more, and minus puts all of them back.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"

namespace engine {
class Button;
class Group;
class Image;
class Text;
} // namespace engine

namespace game {

class ManagementCardInfoUI;

class CardLevelUpItemSlotUI : public Component {
    COMPONENT(CardLevelUpItemSlotUI)
  public:
    // The callback hears of each change of the slot's chosen experience.
    void InitUI(Ref<ManagementCardInfoUI> owner, ValueCallback<long> onEvent);
    // Shows an item, with none of it chosen.
    void SetItem(long itemId, bool isHaveCard);
    // Shows the item's icon.
    void SetItemImage();
    // Shows the counts, and reads the experience that one item gives.
    void SetCountText();
    // Reads the owned count again.
    void UpdateItemCount();

    // Chooses one more, unless the preview has reached the card's cap.
    void OnPressUseItem();
    // Puts all chosen items back, unless a long press runs.
    void OnPressMinusItem();
    // Chooses more without telling the callback.
    void SetAutoItem(long count);
    // Chooses one, if none is chosen yet.
    void TutorialUseItem();
    // Ends a long press.
    void StopUseItem();
    // Ends a long press and chooses none, without telling the callback.
    void CancelInvokePress();

    void ChangeButtonAlpha(bool isFull);
    void SetSelectUI(bool on);
    void ShowPopupItemDetailInfo();

    long ItemIndex() const { return _lItemIndex; }

    int TotalItemCount() const { return _iItemCount; }

    int UseItemCount() const { return _iUseItemCount; }

    int RemainItemCount() const { return _iItemCount - _iUseItemCount; }

    // Returns the experience that one item gives.
    int AddExpValue() const { return _iAddExp; }

    Ref<Text> CountText() const { return _textTotalCount; }

  private:
    void OnDisable() override { StopUseItem(); }

    void OnPointerDown();
    Async<> RepeatWhileHeld();
    void SetChosenCount(int count);
    void SetChangeCountText();

    Ref<Group> _canvasGroup;
    Ref<Image> _imgIcon;
    Ref<Text> _textTotalCount, _textSelectCount;
    Ref<Object> _goSelect;
    Ref<Button> minusButton;
    Ref<ManagementCardInfoUI> detail;
    ValueCallback<long> _onEvent;
    long _lItemIndex = 0;
    int _iItemCount = 0, _iUseItemCount = 0;
    int _iAddExp = 0;
    bool _isHaveCard = false;
    bool isHeld = false;
    Routine repetition;
};

} // namespace game
