// What the player's state tells the features, and what it asks of them.
#include "game/player/state/player.h"
#include "game/agency/plan/plan_manager.h"
#include "game/cards/card_management_manager.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/player/items/ability_buff.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include <algorithm>

namespace game {

void CPlayer::OnNumberSet(PLAYER_STATUS status, long number) {
    if (status == PLAYER_STATUS::LV) CPlanManager::SetPlanLv(number);
    else if (status == PLAYER_STATUS::EXP) CPlanManager::SetPlanExp(number);
}

void CMemberManager::OnIntimacyChanged(MEMBER_TYPE member, long exp) { BackgroundDownloadDataManager::ChangeIntimacy(member, exp); }

void CMemberManager::OnIntimacyLevelUp(MEMBER_TYPE member, int level) { CorvaneLog::SendCorvaneLog_IntimacyLevelUp(member, level); }

void CMember::SetCosmeticStickerData(const std::vector<long>& ids) {
    auto placed = CCosmeticManager::LoadStickersData(MemberType);
    if (!ids.empty() && std::ranges::equal(placed, ids, {}, &CosmeticStickerData::gdid)) {
        equip_cosmetic_sticker_Data = placed;
        return;
    }
    CCosmeticManager::RemoveStickerData(MemberType);
    equip_cosmetic_sticker_Data.clear();
    for (long id : ids) {
        int depth = int(equip_cosmetic_sticker_Data.size()) + 1;
        equip_cosmetic_sticker_Data.push_back({.gdid = id, .scale = {1, 1}, .depth = depth});
    }
    if (!ids.empty()) CCosmeticManager::SaveStickersDataToClient(MemberType, equip_cosmetic_sticker_Data);
}

void CInventoryManager::OnCardGained(MEMBER_TYPE member, long card) { BackgroundDownloadDataManager::GainMemeberCard(member, card); }

void CInventoryManager::OnHiddenCardsListed(const std::vector<long>& cards) { CardManagementManager::Instance().HideCardList = cards; }

int CItemManager::GetCardStackCount(MEMBER_TYPE member) {
    const std::vector<long>& hidden = CardManagementManager::Instance().HideCardList;
    return int(std::ranges::count_if(GetMCardDataDic(member),
                                     [&](const auto& card) { return !card->IsEvoCard() && !std::ranges::count(hidden, card->Index); }));
}

CItemManager::List<CCometicItemAttr> CItemManager::GetStickerSetList(long setId) {
    return FromSets(Instance().StickerSetInvenDataDic, setId, CCosmeticManager::Instance().HaveStickerTabSetList);
}

CItemManager::List<CCometicItemAttr> CItemManager::GetSpeechBubbleSetList(long setId) {
    return FromSets(Instance().SpeechBubbleSetInvenDataDic, setId, CCosmeticManager::Instance().HaveSpeechTabSetList);
}

bool IsTodayConditionApplied() {
    if (IsSecondSeason()) return AnotherTwoMissionManager::Instance().isTodayconditionApply;
    return MissionManager::Instance().isTodayconditionApply;
}

} // namespace game
