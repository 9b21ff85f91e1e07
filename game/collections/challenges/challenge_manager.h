// The hidden challenges that the server has reported. Their texts and cards are in the table "Hidden_Event".
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"
#include "game/quests/achieve_data_manager.h"
#include "game/quests/achieve_db.h"

namespace game {

struct ChallengeInfo {
    void SetChallengeStatus(const ACHIEVEDB& record);

    long UniqueID = 0;
    bool IsAchieve = false;
    // A challenge that the table lacks has a row without texts and cards.
    ChallengeData ChallengeAttr;
};

class CChallengeManager : public Singleton<CChallengeManager, Forgets::AtRestart> {
  public:
    // Returns whether the answer has carried a list. Throws PacketException.
    Async<bool> SendPacket_GetChallengeList();
    void SetChallengeDatas(const std::vector<ACHIEVEDB>& records);
    // A challenge that is reported again keeps its first record.
    void SetChallengeData(const ACHIEVEDB& record);
    // Returns the challenges in the order of their table rows' ids.
    std::vector<ChallengeInfo> GetChallengeList() const;

    // Returns the challenges by id, in the order of their first report.
    const OrderedMap<int, ChallengeInfo>& AchieveChallengeList() const { return _achieveChallengeList; }

    void Initialize() { _achieveChallengeList.Clear(); }

    void OnRestart() { Initialize(); }

  private:
    OrderedMap<int, ChallengeInfo> _achieveChallengeList;
};

} // namespace game
