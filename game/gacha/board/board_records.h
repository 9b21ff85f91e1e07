// The table row of a gacha board, and the events that offer boards.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/gacha_records.h"
#include "game/common/types/shop_data.h"

namespace game {

// The values of a board's "started".
enum BoardState : unsigned char { BoardNotStarted, BoardRunning, BoardComplete };

// Returns whether the board offers several cards, of which the player has chosen none.
inline bool NeedsChoice(const GachaBoardData& board) { return board.deal_cards.size() >= 2 && board.select_card <= 0; }

// A row of the table "GachaBoard".
struct GachaBoardTable {
    RECORD(GachaBoardTable)

    int SlotCount() const { return Board_Type * Board_Type; }

    long ID = 0, Group_id = 0;
    // With 1, a board that offers a single card shows that card in place of its banner.
    int Pick_Type = 0;
    long Gacha_id = 0;
    // The side length of the square grid.
    int Board_Type = 0;
    std::string Title_Name;
    long Title_Resource_id = 0, End_MemberCard_id = 0, Reset_Time = 0;
    int Max_AutoOpen_Count = 0;
    CASH_TYPE Price_Type{};
    int Price_Value = 0;
};

struct EventBoardInfo {
    RECORD(EventBoardInfo)
    int evt_idx = 0;
    // The seconds until the event ends, counted from the answer.
    long leaves = 0;
    long icon_id = 0, str_id = 0;
};

struct GachaBoardEvent {
    RECORD(GachaBoardEvent)
    EventBoardInfo evt;
    std::vector<GachaBoardData> list;
};

} // namespace game
