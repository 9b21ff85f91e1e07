#include "game/player/items/member_card_item.h"
#include <algorithm>

namespace game {

void CMemberCardItem::SetCardItem(const CARDDB& record) {
    UniqueID = record.Index();
    ItemCount = record.cnt;
    CurLv = record.lv;
    CurExp = record.exp;
    MaxExp = record.exp_max;
    Read = record.read;
    ProfileUsed = record.profile_used;
    CurAbility = {record.z.CurActive, record.z.CurManage, record.z.CurIdea, record.z.CurDesign};
    NextAbility = {record.z.NextActive, record.z.NextManage, record.z.NextIdea, record.z.NextDesign};
    evolutable = record.evolutable;
    status = record.status;
    before = record.before;
    represent = record.represent;
    album_lock = record.album_lock;
    feel_rw = record.feel_rw;
    mobile_rw = record.mobile_rw;
}

bool CMemberCardItem::IsFeelReward() const { return std::ranges::count(feel_rw, 0) || std::ranges::count(mobile_rw, 0); }

} // namespace game
