/*
 * Fills one row of the board list from the manager's records, which it looks up by board id
 * because an answer may replace them. Filling the row leaves the chance, the gauge and the
 * countdown hidden. A separate call turns them on, and it has to come after the filling. The end
 * of the countdown and the choice of a card both write into the manager's record first, and then
 * have the screen show its data again.
 */
#include "game/gacha/board/event_gacha_slot.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/board/event_gacha_canvas_manager.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/gacha/boxes/popup_gacha_premium_lucky_box.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/packet_id.h"
#include "game/player/items/item_manager.h"
#include "game/ui/openers/gacha_popups.h"

namespace game {

DESCRIBE(EventGachaSlot, Component, FIELD(content, "Obj"), FIELD(_img, "Obj/Card/mask/Image"), FIELD(_imgThum, "Obj/Card/mask_thum/Image"),
         FIELD(chosenFrame, "Obj/Card/Bg/Image"), FIELD(fixedFrame, "Obj/Card/Bg/Image2"), FIELD(_goSelectBtn, "Obj/Card/btn_cardchoice"),
         FIELD(_selectTextBG, "Obj/Card/btn_cardchoice/btn_bg"), FIELD(_selectText, "Obj/Card/btn_cardchoice/Text"),
         FIELD(_goInfo, "Obj/Info"), FIELD(_rateValue, "Obj/Info/RateValue"), FIELD(_goText, "Obj/TextArea"),
         FIELD(_remainTime, "Obj/TextArea/Text"), FIELD(_goGauge, "Obj/Gauge"), FIELD(_gauge, "Obj/Gauge/Slider"),
         FIELD(_count, "Obj/Gauge/Count"), FIELD(_colorNoneSelectBg), FIELD(_colorNoneSelectText), FIELD(_colorSelectBg),
         FIELD(_colorSelectText));

GachaBoardData* EventGachaSlot::BoardData() const {
    return shownBoard ? CEventGachaManager::Instance().GetEventBoard(shownBoard) : nullptr;
}

void EventGachaSlot::SetEmpty() {
    // With the id 0, BoardData returns null, so IsShowInfo below only stops the old countdown and
    // hides its parts.
    shownBoard = 0;
    content->SetActive(false);
    IsShowInfo(false);
    SetBannerRowWidth(GetObject(), true);
}

void EventGachaSlot::SetData(long boardId) {
    constexpr int ShowsFixedCard = 1;
    shownBoard = boardId;
    IsShowInfo(false);
    SetBannerRowWidth(GetObject(), false);
    const GachaBoardTable* row = CEventGachaManager::Instance().GetTableData(boardId);
    const GachaBoardData* board = BoardData();
    // ShowPicture relies on the table row for the banner, so a board without one must not get past
    // this check.
    bool canBeShown = row && board && !board->deal_cards.empty();
    content->SetActive(canBeShown);
    if (!canBeShown) return;

    _goSelectBtn->Bind(this, &Self::OnBtnSelectCard);
    _goInfo->Bind(this, &Self::OnBtnItemRate, LongRest);
    // With two or more cards the player chooses, and the row shows select_card, or the banner as
    // long as that is no known card. A single card is shown in the fixed frame if Pick_Type is 1,
    // with a button that cannot be pressed. With any other Pick_Type the banner appears and the
    // button is hidden.
    if (board->deal_cards.size() >= 2) {
        ShowPicture(board->select_card, true);
        ShowChoiceButton(true, NeedsChoice(*board) ? "GachaBoard_CardPick_Btn" : "GachaBoard_CardChange_Btn");
    } else if (row->Pick_Type == ShowsFixedCard) {
        ShowPicture(board->deal_cards.front(), false);
        ShowChoiceButton(false, "Card_Exchange_Select_BTN");
    } else {
        ShowPicture(0, false);
        _goSelectBtn->SetActive(false);
    }
}

// Shows the card in its frame. For an unknown card it shows the board's banner.
void EventGachaSlot::ShowPicture(long cardId, bool isChosen) {
    auto card = CItemManager::GetMemberCardData(cardId);
    _img->SetActive(false);
    _imgThum->SetActive(false);
    chosenFrame->SetActive(card && isChosen);
    fixedFrame->SetActive(card && !isChosen);
    if (card) ResourceLookups::GetSprite(card->ThumbnailID, _imgThum, false);
    else ResourceLookups::GetSprite(CEventGachaManager::Instance().GetTableData(shownBoard)->Title_Resource_id, _img, false);
}

void EventGachaSlot::ShowChoiceButton(bool canChoose, std::string_view caption) {
    _goSelectBtn->SetActive(true);
    _goSelectBtn->SetInteractable(canChoose);
    // The colours named "NoneSelect" belong to a button that can be pressed, and those named
    // "Select" to the fixed card.
    _selectTextBG->SetColor(canChoose ? _colorNoneSelectBg : _colorSelectBg);
    _selectText->SetColor(canChoose ? _colorNoneSelectText : _colorSelectText);
    _selectText->SetText(GetString(caption));
}

void EventGachaSlot::IsShowInfo(bool show) {
    // The row may have followed another board's timer, whose ticks must not reach it any more.
    reset.Unfollow();
    GachaBoardData* board = BoardData();
    const GachaBoardTable* row = CEventGachaManager::Instance().GetTableData(shownBoard);
    // From here on, a true value also means that the board and its row exist. The later uses of
    // both pointers depend on that.
    show = show && board && row && board->started != BoardComplete;
    std::string timerName = CEventGachaManager::ResetTimerName(shownBoard);
    // A running board without a timer counts as reset. This changes the manager's own record, and
    // keeps GetTimeStream from starting a new countdown with the old leave_secs.
    if (show && board->started == BoardRunning && !GlobalTimer::HasTimeStream(timerName)) board->started = BoardNotStarted;

    bool isRunning = show && board->started == BoardRunning;
    _goInfo->SetActive(show && !NeedsChoice(*board));
    _goText->SetActive(isRunning);
    _goGauge->SetActive(isRunning);
    if (show) SetRate(*board);
    if (!isRunning) return;
    SetGauge(board->selections_cnt, row->SlotCount());
    GetTimeStream(*board);
}

void EventGachaSlot::SetRate(const GachaBoardData& board) { _rateValue->SetText(Format("{0}%", board.card_rate)); }

void EventGachaSlot::GetTimeStream(const GachaBoardData& board) {
    reset.Follow(CEventGachaManager::ResetTimerName(board.board_id), board.leave_secs, this, &Self::OnResetTick);
}

void EventGachaSlot::SetGauge(int opened, int total) {
    // Three opened slots of twelve give 0.25 and the text "3/12". A total of zero gives an empty
    // gauge.
    _gauge->SetValue(DivideOrZero(float(opened), float(total)));
    _gauge->fill->SetActive(opened > 0);
    _count->SetText(Format("{0}/{1}", opened, total));
}

void EventGachaSlot::OnResetTick(const TimeStreamData& time) {
    _remainTime->SetText(Format("{0} {1}", GetString("GachaBoard_Reset_Time"), TimeTexts::GetTimeFormat2(SecondsLeft(time))));
    GachaBoardData* board = BoardData();
    // Ticks before the end change only the text. At the end the record is changed before the
    // screen shows its data again, so that the board no longer counts as running.
    if (!time.IsEnd || !board || !GetObject().IsActive()) return;
    board->started = BoardNotStarted;
    EventGachaCanvasManager::Instance()->SetGachaData();
}

Async<> EventGachaSlot::OnBtnSelectCard() {
    Ref<EventGachaCanvasManager> screen = EventGachaCanvasManager::Instance();
    // The id and the cards are copied before the wait. Until the player answers, the row may get
    // another board, and the manager may replace the record.
    long boardId = shownBoard;
    std::vector<long> cards = BoardData()->deal_cards;
    int position = co_await GachaPopups::ShowGachaPremiumLuckyBoxPopup(screen->TitleString(), cards)->Answer();

    GachaBoardData* board = CEventGachaManager::Instance().GetEventBoard(boardId);
    if (position == NoButton || !board) co_return;
    // The popup's answer counts from 1, so an answer of 2 takes cards[1]. The index refers to the
    // copied list, which is the one that the player saw.
    board->select_card = cards.at(position - 1);
    screen->RefreshAllItem();
    screen->SetGachaData();
}

Async<> EventGachaSlot::OnBtnItemRate() {
    Ref<EventGachaCanvasManager> screen = EventGachaCanvasManager::Instance();
    try {
        std::optional<GachaBoardData> board =
            co_await CEventGachaManager::Instance().SendGachaBoardEtcPacket(PACKET_ID::GACHA_BOARD_INFO, shownBoard);
        if (board && !board->all_rate.empty()) GachaPopups::ShowGachaBoardItemRate(board->all_rate, board->select_card);
    } catch (const PacketException& refusal) {
        // A handler cannot contain co_await, so the report starts as a routine of its own. It
        // belongs to the screen and does not depend on this row.
        screen->RunWhileAlive(screen->ReportTimeOver(refusal.ErrorCode));
    }
}

} // namespace game
