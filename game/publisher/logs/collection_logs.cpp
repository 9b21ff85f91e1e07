// The logs of the styling closet and the photo album.
#include "game/common/records/cosmetic_records.h"
#include "game/common/records/saved_styling.h"
#include "game/common/types/reward_type.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"

namespace game {
using enum LOG_KEY;

// Sends the logs of costumes, collection rewards and photos. Each sender fills a GameLog from its
// arguments, the reward or the log context and then sends it; the two senders for saving and
// sharing a styling send the common keys alone. A null costume list sends nothing, while an empty
// one still sends the common keys.
void CorvaneLog::SendCorvaneLog_Cosmetic(const std::vector<CostumeDB>* cur) {
    if (!cur) return;
    GameLog log;
    if (!cur->empty()) {
        // The first costume's member stands for the whole list.
        log.SetLogKey(MemberType, cur->front().btid);
        log.Write({CosmeticType, CosmeticID});
    }
    log.Send(LogIds::Cosmetic);
}

void CorvaneLog::SendCorvaneLog_Cosmetic_CollectionReward(long collectionIndex, const CollectionDetailData& movieData,
                                                          const RewardDB* reward) {
    constexpr int Movie = 0, Goods = 1;
    // A picture reward needs an id of at least 1 to count as a movie; with an id of 0 it is logged
    // as goods, with the keys of a quest reward.
    bool isMovie = movieData.RewardType == int(REWARD_TYPE::PICTURE) && movieData.RewardID >= 1;
    GameLog log(reward);
    log.SetDecimal(CollectionID, collectionIndex);
    log.SetLogKey(CollectionRewardType, isMovie ? Movie : Goods);
    if (isMovie) log.SetDecimal(MovieIdx, movieData.RewardID);
    else log.WriteQuestReward();
    log.Send(LogIds::CosmeticCollectionReward);
}

void CorvaneLog::SendCorvaneLog_Cosmetic_SaveCosmetic() { GameLog().Send(LogIds::CosmeticSaveCosmetic); }

void CorvaneLog::SendCorvaneLog_Cosmetic_ShareCosmetic() { GameLog().Send(LogIds::CosmeticShareCosmetic); }

void CorvaneLog::SendCorvaneLog_PhotoAlbumReward() {
    GameLog log;
    log.Write({PhotoType, PhotoIdx, GetPhotoIdx, GetRewardType, GetRewardIdx});
    log.Send(LogIds::PhotoAlbumReward);
}

void CorvaneLog::SendCorvaneLog_PhotoSnapshot(const RewardDB* reward) {
    GameLog log(reward);
    // Both keys read the reward's cards: negative changes give the used list, and owned records
    // give the other.
    log.Write({UseCardIdx, MyCardIdx});
    log.Send(LogIds::PhotoSnapshot);
}

} // namespace game
