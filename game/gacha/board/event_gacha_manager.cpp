/*
 * Keeps the board table and the server's list of events, and sends the requests that list, start,
 * enter and pick. Answers about a single board pass through Store, which updates the list before
 * the caller gets its copy. SendGachaBoardEtcPacket also makes that board the current one, and
 * SendGachaPick takes the board to play from there, so a board has to be entered before a pick.
 * Both requests share one flag, and while it is set a further one returns empty and sends nothing.
 */
#include "game/gacha/board/event_gacha_manager.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/gacha/packets.h"
#include "game/gacha/purchase/shortage.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {

FIELDS(GachaBoardTable, ID, Group_id, Pick_Type, Gacha_id, Board_Type, Title_Name, Title_Resource_id, End_MemberCard_id, Reset_Time,
       Max_AutoOpen_Count, Price_Type, Price_Value);

void CEventGachaManager::LoadGachaBoardData() {
    if (!CDataManager::GetTable(EDataDefine::DATA_TABLE_GACHABOARD)) return;
    auto boards = ReadRowsByKey<decltype(_dicGachaTable)>(EDataDefine::DATA_TABLE_GACHABOARD, "ID");
    // The rows are read in full first and then replace the old table in one step.
    CDataManager::Publish([boards] { Instance()._dicGachaTable = boards; });
}

std::string CEventGachaManager::ResetTimerName(long boardId) { return Format("gachaBoard_{0}", boardId); }

// The list.

const GachaBoardTable* CEventGachaManager::GetTableData(long boardId) const {
    auto found = _dicGachaTable.find(boardId);
    return found == _dicGachaTable.end() ? nullptr : &found->second;
}

// The pointer leads into the list itself. It must not be kept across a new GetGachaBoardList or
// OnRestart, which replace or clear the list.
GachaBoardEvent* CEventGachaManager::GetEvent(int eventIndex) {
    for (GachaBoardEvent& event : _gachaBoardList)
        if (event.evt.evt_idx == eventIndex) return &event;
    return nullptr;
}

// Board ids are looked up across all events, and the first match counts. The pointer is as
// short-lived as that of GetEvent.
GachaBoardData* CEventGachaManager::GetEventBoard(long boardId) {
    for (GachaBoardEvent& event : _gachaBoardList)
        if (auto found = std::ranges::find(event.list, boardId, &GachaBoardData::board_id); found != event.list.end()) return &*found;
    return nullptr;
}

std::vector<long> CEventGachaManager::GetEventGachaBoardIndex() const {
    std::vector<long> ids;
    for (const GachaBoardEvent& event : _gachaBoardList)
        for (const GachaBoardData& board : event.list) ids.push_back(board.board_id);
    return ids;
}

void CEventGachaManager::RefreshGachaEventData(const EventBoardInfo& info) {
    if (GachaBoardEvent* event = GetEvent(info.evt_idx)) event->evt = info;
}

// The card chosen in the list outlives the server's answer. It is written into the caller's record
// as well, so both copies agree: if card 7 is listed and the answer says 0, both end with 7.
void CEventGachaManager::RefreshGachaBoardData(GachaBoardData& board) {
    GachaBoardData* listed = GetEventBoard(board.board_id);
    if (!listed) return;
    board.select_card = listed->select_card;
    *listed = board;
}

void CEventGachaManager::OnRestart() {
    _gachaBoardList.clear();
    CurGachaBoardData = {};
}

// Requests.

Async<std::vector<GachaBoardEvent>> CEventGachaManager::GetGachaBoardList() {
    auto answer = co_await Send(CS_GACHA_BOARD_LIST());
    // Without an answer the previous list stays and is returned again.
    if (answer) _gachaBoardList = answer->list;
    co_return _gachaBoardList;
}

std::optional<GachaBoardData> CEventGachaManager::Store(const GachaBoardAnswer& answer) {
    if (answer.evt) RefreshGachaEventData(*answer.evt);
    std::optional<GachaBoardData> board = answer.result;
    if (!board) return {};
    // The count is derived from the selections, so the two agree whatever the answer said. It is
    // set before the record is copied into the list.
    board->selections_cnt = int(board->selections.size());
    RefreshGachaBoardData(*board);
    return board;
}

Async<std::optional<GachaBoardData>> CEventGachaManager::SendGachaBoardEtcPacket(PACKET_ID packet, long boardId) {
    const GachaBoardData* listed = GetEventBoard(boardId);
    if (_isWaitPacket || !listed) co_return {};
    // Set before the first wait and reset when the scope ends, also when Send throws. Otherwise
    // one refusal would block all later requests.
    ScopedValue waiting(_isWaitPacket, true, false);
    // The chosen card comes from the list, so a choice has to be stored there before the board is
    // started.
    CS_GACHA_BOARD request{.evt_idx = listed->evt_idx, .board_id = boardId, .deal_card = listed->select_card};
    auto answer = co_await Send<GachaBoardAnswer>(packet, request);

    std::optional<GachaBoardData> board = Store(*answer);
    if (!board) co_return {};
    CurGachaBoardData = *board;
    if (packet == PACKET_ID::GACHA_BOARD_START && !board->deal_cards.empty())
        CorvaneLog::SendCorvaneLog_Shop_GachaBoardStart(board->evt_idx, board->board_id, board->deal_cards.front());
    co_return board;
}

bool CEventGachaManager::CheckIsPossibleGacha(const GachaBoardTable& row) {
    if (row.Price_Type != CASH_TYPE::GOLD && row.Price_Type != CASH_TYPE::GEM) {
        // A table with such a price is a mistake of its authors, and this tells them in their language.
        CPopupManager::ShowOneButton(Format("잘못된 재화 타입입니다. [{0}]", int(row.Price_Type)), "Common_OK");
        return false;
    }
    // The offer for gold or gems runs on its own and does not resume the pick. The player has to
    // pick again after a purchase.
    if (CanPay(row.Price_Type, row.Price_Value)) return true;
    RunWhileAlive(row.Price_Type == CASH_TYPE::GOLD ? OfferGold() : OfferGems());
    return false;
}

// This is no coroutine, so the price is checked at the call itself. An empty result means that no
// pick was made: the table has no such row, the price cannot be paid, or another request is
// waiting.
Async<std::optional<CEventGachaManager::Pick>> CEventGachaManager::SendGachaPick(int slot, bool isAuto) {
    const GachaBoardTable* row = GetTableData(CurGachaBoardData.board_id);
    if (!row || !CheckIsPossibleGacha(*row)) return std::optional<Pick>();
    return SendBoardPickPacket(slot, isAuto);
}

Async<std::optional<CEventGachaManager::Pick>> CEventGachaManager::SendBoardPickPacket(int slot, bool isAuto) {
    if (_isWaitPacket) co_return {};
    ScopedValue waiting(_isWaitPacket, true, false);
    CS_GACHA_BOARD_PICK request{.evt_idx = CurGachaBoardData.evt_idx, .board_id = CurGachaBoardData.board_id, .pick_no = slot};
    auto answer = co_await Send(request);

    // Store updates the list, while CurGachaBoardData stays as it was when the board was entered.
    // That is enough here, as picks use only its ids.
    Pick pick{.Board = Store(*answer), .Slot = answer->rw, .Reward = answer.Reward};
    if (pick.Board)
        CorvaneLog::SendCorvaneLog_Shop_GachaBoardPick(&pick.Reward, pick.Board->evt_idx, pick.Board->board_id,
                                                       pick.Slot ? &*pick.Slot : nullptr, isAuto);
    co_return pick;
}

} // namespace game
