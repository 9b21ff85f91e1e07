// Stickers, speech bubbles and styling collections.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct CosmeticSpeechData {
    RECORD(CosmeticSpeechData)
    // This is -1 if the type is unknown.
    int Type_ = -1;
    std::string Nick, Txt;
    bool operator==(const CosmeticSpeechData&) const = default;
};

struct StickerPair {
    RECORD(StickerPair)
    float x = 0, y = 0;
    bool operator==(const StickerPair&) const = default;
};

// Describes one sticker that the player has placed.
struct CosmeticStickerData {
    RECORD(CosmeticStickerData)
    long gdid = 0;
    StickerPair position;
    float rotation = 0;
    StickerPair scale;
    // The layer, counted from 1 at the bottom.
    int depth = 1;
    bool operator==(const CosmeticStickerData&) const = default;
};

struct CollectionDetailData {
    RECORD(CollectionDetailData)
    long Index = 0;
    std::string CollectionTitle, CollectionDesc;
    int AndorOR = 0;
    int MemberType1 = 0, MemberType2 = 0, MemberType3 = 0, MemberType4 = 0, MemberType5 = 0, MemberType6 = 0,
        MemberType7 = 0; // 1: takes part
    int Require = 0;
    long NeedHashTagID = 0;
    int NeedHashTagClearValue = 0;
    int RewardType = 0;
    long RewardID = 0;
    int RewardVol = 0;
    std::string hashtag_title;
};

struct CosmeticCollectionData {
    RECORD(CosmeticCollectionData)
    long gdid = 0;
    int value = 0, target = 0;
    bool rewarded = false;
    CollectionDetailData z;
    // Filled by the client: the first flag is for all seven members, the others for each of them.
    std::vector<bool> IncludeEachMember;
};

} // namespace game
