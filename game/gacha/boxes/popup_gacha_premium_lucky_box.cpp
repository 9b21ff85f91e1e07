/*
 * Lets the player pick a card in one of two ways. For a mileage box or a mailed ticket,
 * SetListView fetches the cards and shows a row for each grade; a tap opens a question, and the
 * receive button then draws the product or closes the popup with the table index as its answer.
 * For a gacha board the cards are given by the caller, fill a single row without a grade, and a
 * tap closes the popup at once with the card's position.
 */
#include "game/gacha/boxes/popup_gacha_premium_lucky_box.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/common/records/mail_db.h"
#include "game/data/resources/strings.h"
#include "game/gacha/boxes/premium_luck_box_list_slot.h"
#include "game/gacha/gacha_manager.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupGachaPremiumLuckyBox::Kind = POPUP_TYPE::GACHA_PREMIUM_POPUP;
DESCRIBE(PopupGachaPremiumLuckyBox, Popup, FIELD(_loopListView, "Box/ScrollView"), FIELD(_title, "Box/title/Text"),
         FIELD(backButton, "Box/title/BackBtn"), FIELD(_goSelectUI, "Popup_Result"),
         FIELD(_csCard, "Popup_Result/Box/CardArea/CardLayout/New_CharacterCard"),
         FIELD(receiveButton, "Popup_Result/Box/BtnArea/Btn02/Btn_Receive"),
         FIELD(cancelButton, "Popup_Result/Box/BtnArea/Btn02/Btn_Cancle"));

static constexpr const char* RowTemplate = "PremiumLuckyboxList";

void PopupGachaPremiumLuckyBox::OnWake() {
    _csCard->Init();
    backButton->Bind(this, &Self::OnBackKeyPress);
    receiveButton->Bind(this, &Self::OnBtnGetCard);
    cancelButton->Bind(this, &Self::OnBtnCancleSelect);
}

void PopupGachaPremiumLuckyBox::SetData(const GachaData& product) {
    // Having a product here is what tells OnBtnGetCard to draw it. The ticket's SetData leaves it
    // unset, so there the choice becomes the popup's answer.
    _clickGachaData = product;
    _title->SetText(GetString(product.z.title_string_ID));
    // The title is set first because the cards have to be fetched. The request is tied to the
    // popup's life, as it writes to members when it resumes.
    RunWhileAlive(SetListView(product.z.GachaData_id));
}

void PopupGachaPremiumLuckyBox::SetData(const MailDB& mail, long gachaDataID) {
    // If the item is not found the title is left alone, and the cards are still loaded.
    if (auto ticket = CItemManager::GetNormalItemData(mail.att_id)) _title->SetText(GetString(ticket->Name_ID));
    RunWhileAlive(SetListView(gachaDataID));
}

void PopupGachaPremiumLuckyBox::SetData(const std::string& title, const std::vector<long>& cards) {
    _title->SetText(title);
    _cards.clear();
    // Positions begin at 1 because 0 is the answer for leaving. Cards 501 and 502 get Index 1 and
    // 2.
    for (long card : cards) _cards.push_back({.Index = int(_cards.size()) + 1, .product_id = card});
    SetListView_GachaBoard();
}

void PopupGachaPremiumLuckyBox::SetListView_GachaBoard() {
    _loopListView->Bind(this, &Self::OnGetItemByIndex_GahcaBoard);
    SetListItemTotalCount(1);
    IgnoreTapsAtFirst(_loopListView->GetObject()); // A card lies over the button that was tapped, and is chosen without a question.
}

Async<> PopupGachaPremiumLuckyBox::SetListView(long boxId) {
    CGachaManager& gacha = CGachaManager::Instance();
    // When the request fails nothing is bound or counted, so the list stays as it was.
    if (!co_await gacha.SendSelectGachaList(boxId)) co_return;
    // The cards and grades are stored before the count is set, since OnGetItemByIndex reads both
    // for each row.
    _cards = gacha.SelectGachaList;
    _gradeList = gacha.GetGachaBoxGradeCount();
    _loopListView->Bind(this, &Self::OnGetItemByIndex);
    SetListItemTotalCount(int(_gradeList.size()));
}

void PopupGachaPremiumLuckyBox::SetListItemTotalCount(int count) {
    _loopListView->SetCount(count);
    _loopListView->MoveTo(0);
}

void PopupGachaPremiumLuckyBox::RefreshAllItem() { _loopListView->Refresh(); }

Component* PopupGachaPremiumLuckyBox::OnGetItemByIndex(int index) {
    int grade = _gradeList.at(index);
    // Filters a copy. _cards must keep the cards of all grades for the other rows and for
    // OnBtnSelectMember.
    std::vector<GachaTable> cards = _cards;
    std::erase_if(cards, [grade](const GachaTable& card) { return card.grade != grade; });
    auto* row = _loopListView->Take<PremiumLuckBoxListSlot>(RowTemplate);
    row->SetData(grade, cards, {this, &Self::OnBtnSelectMember});
    return row;
}

Component* PopupGachaPremiumLuckyBox::OnGetItemByIndex_GahcaBoard(int) {
    auto* row = _loopListView->Take<PremiumLuckBoxListSlot>(RowTemplate);
    row->SetData(std::nullopt, _cards, {this, &Self::OnBtnSelectTarget});
    return row;
}

void PopupGachaPremiumLuckyBox::OnBtnSelectMember(int tableIndex) {
    CSoundManager::PlayTouchSound();
    _selectTableID = tableIndex;
    _goSelectUI->SetActive(true);
    IgnoreTapsAtFirst(receiveButton->GetObject()); // It may lie over the card that was tapped, and spends the ticket.
    // The result of find is used unchecked: a tapped index comes from a row that was filled from
    // _cards, so the card must still be in that list. Changing _cards while old rows can be tapped
    // would break this.
    _csCard->SetData(std::ranges::find(_cards, tableIndex, &GachaTable::Index)->product_id, 0, false);
}

void PopupGachaPremiumLuckyBox::OnBtnSelectTarget(int position) {
    CSoundManager::PlayTouchSound();
    Close(position);
}

// Only the question is hidden. The earlier choice stays in _selectTableID until the next tap on a
// card replaces it.
void PopupGachaPremiumLuckyBox::OnBtnCancleSelect() { _goSelectUI->SetActive(false); }

void PopupGachaPremiumLuckyBox::OnBtnGetCard() {
    // Zero means that no card was chosen yet, and it is also the answer for leaving, so it must
    // not be returned as a choice.
    if (_selectTableID < 1) return;
    // The draw does not close the popup here; only the branch without a product does.
    if (_clickGachaData) CGachaManager::Instance().GachaButtonClick(*_clickGachaData, _selectTableID);
    else Close(_selectTableID);
}

void PopupGachaPremiumLuckyBox::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
