// The level-up tab: the player chooses experience items, by hand or automatically, and feeds them to the card.
#pragma once
#include "game/cards/detail/level_table.h"
#include "game/cards/tabs/card_tab_view.h"

namespace engine {
class Button;
}

namespace game {

class CardLevelUpItemSlotUI;

class CardLevelUpUI : public CardTabView {
    COMPONENT(CardLevelUpUI)
  public:
    void OpenUI(Ref<CMemberCardItem> card) override;
    void SetItemCount() override;
    void ClearData() override;
    // Ends the long press of every slot.
    void StopUseItem();

    // Chooses the items for the next level (`isOneStep`), or for the card's cap.
    void OnBtnAutoSelect(bool isOneStep);
    // Returns the experience between the preview and the target level. It may be 0 or negative.
    long GetAutoLevelExp(int targetLevel) const;
    Async<> OnClickLevelUp();

    Ref<Object> ItemRoot() const { return _trRootItem; }

    Ref<Object> LevelUpButton() const;

    bool IsWaitingForAnswer() const { return _isWaitPacket; }

  private:
    void Initilize() override;
    void OpenUI(LevelTable table);
    void Send_CheckLv(const CMemberCardItem& card);
    void ResetLayout();
    bool SetMaxLevel();
    void SetTextMaxLv(bool isAtLimit);
    void ChangeNeedItemAlpha(bool isFull);
    void OnEventUseItem(long expChange);
    void SetLevelUpFace(bool on);
    long ChooseItems(long need);
    CS_MANAGEMENT_LVUP MakeRequest() const;

    std::vector<Ref<CardLevelUpItemSlotUI>> _uiUseItem;
    Ref<Object> _trRootItem, _goBtnArea, _goBtnLvUpOff, _goBtnAutoOn, _goBtnLevelOne, _goNoCard, limitHost;
    Ref<Button> _goBtnLvUpOn, allStepsButton, oneStepButton;
    Ref<Text> _textMaxLv, _textMaxLvDec;
    LevelTable _checkData;
    long _iAddExp = 0; // of all chosen items
};

} // namespace game
