// A member of the group: the player's intimacy with them, and what they wear.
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

    // The intimacy within the level, and the intimacy that completes it.
    Value<long> Intimacy;
    long Intimacy_Max = 0;
    int IntimacyLevel = 0;
    // The values before the last answer, from which the gauges animate.
    long preIntimacy = 0, preIntimacyMax = 0;
    int preIntimacyLevel = 0;
    // Copies the present intimacy into the values before.
    void KeepIntimacy();

    void SetEquipCosmeticID(COSMETIC_ITEM_TYPE type, long id) { equip_cosmetic_Dic[type] = id; }

    void SetDefaultCosmeticID(COSMETIC_ITEM_TYPE type, long id) { default_cosmetic_Dic[type] = id; }

    // These return -1 for a slot that is empty, and 0 for a kind that has no slot.
    long GetEquipCosmeticID(COSMETIC_ITEM_TYPE type) const;
    long GetDefaultCosmeticID(COSMETIC_ITEM_TYPE type) const;

    void SetCosmeticSpeechData(CosmeticSpeechData speech) { equip_cosmetic_speech_Data = std::move(speech); }

    // Applies the server's list of stickers. Only this device knows their places, which stay while the list does.
    // Defined in wiring/player.cpp.
    void SetCosmeticStickerData(const std::vector<long>& ids);
    CosmeticSpeechData equip_cosmetic_speech_Data;
    // The stickers in drawing order.
    std::vector<CosmeticStickerData> equip_cosmetic_sticker_Data;

  private:
    std::map<COSMETIC_ITEM_TYPE, long> equip_cosmetic_Dic, default_cosmetic_Dic;
};

} // namespace game
