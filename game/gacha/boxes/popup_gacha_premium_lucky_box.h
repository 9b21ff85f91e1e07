// Lets the player choose one card: of a mileage box, of a mailed ticket, or as the target of a gacha board.
#pragma once
#include "game/gacha/gacha_data.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {

class CharacterCardItemUI;
struct MailDB;

class PopupGachaPremiumLuckyBox : public Popup {
    POPUP(PopupGachaPremiumLuckyBox)
  public:
    // Draws the product for the chosen card.
    void SetData(const GachaData& product);
    // The popup's Answer is the table index of the chosen card, or 0 if the player leaves.
    void SetData(const MailDB& mail, long gachaDataID);
    // The popup's Answer is the position of the tapped card, counted from 1, or 0 if the player leaves.
    void SetData(const std::string& title, const std::vector<long>& cards);
    void OnBackKeyPress() override;
    // Refills the rows that are shown.
    void RefreshAllItem();

  private:
    void OnWake() override;
    Async<> SetListView(long boxId);
    void SetListView_GachaBoard();
    void SetListItemTotalCount(int count);
    Component* OnGetItemByIndex(int index);
    Component* OnGetItemByIndex_GahcaBoard(int index);
    void OnBtnSelectMember(int tableIndex);
    void OnBtnSelectTarget(int position);
    void OnBtnGetCard();
    void OnBtnCancleSelect();

    Ref<ListView> _loopListView;
    Ref<Text> _title;
    Ref<Object> _goSelectUI;
    Ref<CharacterCardItemUI> _csCard;
    Ref<Button> backButton, receiveButton, cancelButton;
    std::optional<GachaData> _clickGachaData;
    std::vector<GachaTable> _cards;
    std::vector<int> _gradeList;
    int _selectTableID = 0;
};

} // namespace game
