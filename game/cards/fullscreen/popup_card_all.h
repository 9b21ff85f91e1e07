// A paged grid of the listed cards, each evolved one after its earlier stages. A pick goes to the full-screen card beneath.
#pragma once
#include "game/cards/card_management_manager.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupCardBigScreen;
class SlotProfile;

class PopupCardAll : public Popup {
    POPUP(PopupCardAll)
  public:
    // Opens the page of the card that the full-screen popup shows. Only the first call counts.
    void Init();
    void OnBackKeyPress() override;

    int MaxPage() const { return (int(cards.size()) + PageSize() - 1) / PageSize(); }

    // Counts from 1; below that, no page is shown.
    Value<int> Page = -1;

  private:
    int PageSize() const { return ROW * COL; }

    long ShownCardId() const;
    void MakeSlots();
    void ShowPage(int page);
    void MakeProfileSlotItem(int page);
    void FitToPages();
    void SetButton();
    void TurnPage(int by);
    void OnPick(long cardId);

    int ROW = 4, COL = 6;
    Ref<Button> BtnClose, BtnLeft, BtnRight;
    Ref<Text> TextCnt;
    Ref<Object> _ObjSlotCard, PageTurn;
    std::vector<Ref<SlotProfile>> _listSlot;
    CardList cards;
    Ref<PopupCardBigScreen> _pop;
    bool IsInit = false;
};

} // namespace game
