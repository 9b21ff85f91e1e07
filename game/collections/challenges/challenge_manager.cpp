/*
 * Fetches the hidden challenges and joins each server record to its table row, held by id. The
 * answer's records run through SetChallengeDatas into SetChallengeData, and readers then work from
 * the stored copies.
 */
#include "game/collections/challenges/challenge_manager.h"
#include "game/net/packet/send.h"
#include "game/quests/packets.h"
#include <algorithm>

namespace game {

void ChallengeInfo::SetChallengeStatus(const ACHIEVEDB& record) {
    const ChallengeData* row = CAchieveDataManager::GetChallengeData(record.gdid);
    UniqueID = record.idx;
    ChallengeAttr = row ? *row : ChallengeData();
}

Async<bool> CChallengeManager::SendPacket_GetChallengeList() {
    co_await Outlive();
    CS_CHALLENGE_LIST request;
    auto answer = co_await Send(request);
    if (answer) SetChallengeDatas(answer->list);
    co_return bool(answer);
}

void CChallengeManager::SetChallengeDatas(const std::vector<ACHIEVEDB>& records) {
    for (const ACHIEVEDB& record : records) SetChallengeData(record);
}

void CChallengeManager::SetChallengeData(const ACHIEVEDB& record) {
    // Has is asked first because operator[] adds the entry that SetChallengeStatus then fills.
    if (!_achieveChallengeList.Has(record.gdid)) _achieveChallengeList[record.gdid].SetChallengeStatus(record);
}

// Sorts copies, so the stored order of first report is untouched; rows with the same Index keep
// that order.
std::vector<ChallengeInfo> CChallengeManager::GetChallengeList() const {
    std::vector<ChallengeInfo> list;
    for (const auto& [id, challenge] : _achieveChallengeList) list.push_back(challenge);
    std::ranges::stable_sort(list, {}, [](const ChallengeInfo& challenge) { return challenge.ChallengeAttr.Index; });
    return list;
}

} // namespace game
