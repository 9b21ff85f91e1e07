/*
 * Lists the described fields of the sticker, speech and collection records.
 */
#include "game/common/records/cosmetic_records.h"

namespace game {

// The member Type_ is described under the name Type.
FIELDS(CosmeticSpeechData, (Type_, "Type"), Nick, Txt);
FIELDS(StickerPair, x, y);
FIELDS(CosmeticStickerData, gdid, position, rotation, scale, depth);
FIELDS(CollectionDetailData, Index, CollectionTitle, CollectionDesc, AndorOR, MemberType1, MemberType2, MemberType3, MemberType4,
       MemberType5, MemberType6, MemberType7, Require, NeedHashTagID, NeedHashTagClearValue, RewardType, RewardID, RewardVol,
       hashtag_title);
// IncludeEachMember is left out, because the client fills it.
FIELDS(CosmeticCollectionData, gdid, value, target, rewarded, z);

} // namespace game
