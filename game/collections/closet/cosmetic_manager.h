// Dresses the members, and keeps on the device where the player has put their stickers.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/types/member_type.h"

namespace game {

class CCosmeticManager : public Singleton<CCosmeticManager> {
  public:
    static std::vector<CosmeticStickerData> LoadStickersData(MEMBER_TYPE member);
    static void SaveStickersDataToClient(MEMBER_TYPE member, std::vector<CosmeticStickerData> stickers);
    static void RemoveStickerData(MEMBER_TYPE member);
    std::vector<long> HaveStickerTabSetList, HaveSpeechTabSetList; // the sets of which the player owns something, ascending
};

} // namespace game
