// Holds the gacha boards of the running events, and sends their requests.
#pragma once
#include "game/common/singleton.h"
#include "game/gacha/board/board_records.h"
#include "game/net/packet/packet_id.h"
#include <map>

namespace game {

struct GachaBoardAnswer;

class CEventGachaManager : public Singleton<CEventGachaManager, Forgets::AtRestart> {
  public:
    struct Pick {
        std::optional<GachaBoardData> Board;
        std::optional<GachaBoardSelection> Slot;
        RewardDB Reward;
    };

    // Reads the table "GachaBoard", on a worker.
    static void LoadGachaBoardData();
    // Returns the name of the global timer that counts down to a started board's reset.
    static std::string ResetTimerName(long boardId);

    // These three return null if there is no such thing. The next answer may replace what they return.
    const GachaBoardTable* GetTableData(long boardId) const;
    GachaBoardEvent* GetEvent(int eventIndex);
    GachaBoardData* GetEventBoard(long boardId);
    // Returns the ids of all boards in the order of the list.
    std::vector<long> GetEventGachaBoardIndex() const;
    void RefreshGachaEventData(const EventBoardInfo& info);
    // Replaces the listed board, whose chosen card the new record takes over.
    void RefreshGachaBoardData(GachaBoardData& board);

    // These requests throw PacketException.
    // Asks for the running events.
    Async<std::vector<GachaBoardEvent>> GetGachaBoardList();
    // The other requests send nothing and return no value while one of them is under way.
    // Sends GACHA_BOARD_INFO or GACHA_BOARD_START for a listed board.
    Async<std::optional<GachaBoardData>> SendGachaBoardEtcPacket(PACKET_ID packet, long boardId);
    // Opens a slot of the current board. It also returns no value if the player cannot pay.
    Async<std::optional<Pick>> SendGachaPick(int slot, bool isAuto);
    Async<std::optional<Pick>> SendBoardPickPacket(int slot, bool isAuto);
    // Returns whether the player can pay for one pick, and reports the shortage if not.
    bool CheckIsPossibleGacha(const GachaBoardTable& row);

    bool IsWaitPacket() const { return _isWaitPacket; }

    // Forgets everything that belongs to the signed-in player.
    void OnRestart();

    // The board of the last information or start request.
    GachaBoardData CurGachaBoardData;
    // The row of the board list that the screen has centred.
    int _currentPageIndex = 0;

  private:
    std::optional<GachaBoardData> Store(const GachaBoardAnswer& answer);

    std::map<long, GachaBoardTable> _dicGachaTable;
    std::vector<GachaBoardEvent> _gachaBoardList;
    bool _isWaitPacket = false;
};

} // namespace game
