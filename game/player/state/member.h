// A member of the group: how close the player is to them, and what they wear.
#pragma once
#include "engine/core/value.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/types/cosmetic_item_type.h"
#include "game/common/types/member_type.h"
#include <map>

namespace game {

class CMember : public RefTarget {
  public:
    explicit CMember(MEMBER_TYPE type);
    const MEMBER_TYPE MemberType;

    Value<long> Intimacy; // within this level
    long Intimacy_Max = 0;
    int IntimacyLevel = 0;
    long preIntimacy = 0, preIntimacyMax = 0; // before the last answer: from here the gauges move
    int preIntimacyLevel = 0;
    void KeepIntimacy(); // what is now becomes what was before

    // By kind. -1: nothing is worn there; 0: nothing can be.
    void SetEquipCosmeticID(COSMETIC_ITEM_TYPE type, long id) { equip_cosmetic_Dic[type] = id; }

    void SetDefaultCosmeticID(COSMETIC_ITEM_TYPE type, long id) { default_cosmetic_Dic[type] = id; }

    long GetEquipCosmeticID(COSMETIC_ITEM_TYPE type) const;
    long GetDefaultCosmeticID(COSMETIC_ITEM_TYPE type) const;

    void SetCosmeticSpeechData(CosmeticSpeechData speech) { equip_cosmetic_speech_Data = std::move(speech); }

    // Defined in wiring/player.cpp.
    void SetCosmeticStickerData(const std::vector<long>& ids); // as the server lists them; their places are known here alone
    CosmeticSpeechData equip_cosmetic_speech_Data;
    std::vector<CosmeticStickerData> equip_cosmetic_sticker_Data; // from the bottom up

  private:
    std::map<COSMETIC_ITEM_TYPE, long> equip_cosmetic_Dic, default_cosmetic_Dic;
};

} // namespace game
