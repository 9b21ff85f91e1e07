// What the phone's service and screens hand each other.
#pragma once
#include "game/common/records/mobile_records.h"
#include "game/common/records/reward_db.h"
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_type.h"
#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace game {
using namespace engine;

// Each producer fills the members that it knows, and the others keep their defaults.
struct MobileParam {
    // For DirectParam: the kind of event to open, and the event itself, which the feed does not need.
    MOBILE_TYPE mobiletype = MOBILE_TYPE::NONE;
    std::optional<MobileGroupDB> db;
    // The screen is shown again because a sub-screen above it has closed.
    std::optional<bool> sub;

    // The event, and the member whom it is with.
    long gdid = 0;
    MEMBER_TYPE btid = MEMBER_TYPE::MEMBER_QUELT;
    std::optional<bool> Complete;
    std::optional<int> ResetCnt;
    // The grade of the member's reaction to a choice, from 1 to 3, or 0 for no reaction.
    int Get_Intimacy = 0;
    std::optional<RewardDB> rewardDB;

    // For a conversation: its background, the number of conversations with the member, and the title of a past one.
    long BackGroundID = 0;
    std::optional<int> sms_prev_cnt;
    std::optional<std::string> PastTitle;

    // For a call: its list entry, its lines and its pending choice.
    std::optional<MobileGroupDB> GroupDB;
    std::optional<MobileCallDB> callDB;
    std::optional<MobileBranchDB> ans;
    bool isInitializable = false;

    // For the home lists: the page that has just come, and whether another one exists.
    std::variant<std::vector<MobileGroupDB>, std::vector<MobileSNSDB>> addList;
    bool call_groups_next = false, sns_list_next = false;

    // For the sub-screens: the video to play, and the conversation over which the past ones are listed.
    std::optional<long> resid, CurGroupID;
};

// A parameter, or nothing: a request yields nothing when its answer is empty or the player has left the screen.
using MobileAnswer = std::optional<MobileParam>;

// Returns the first intimacy gain of a reward record, or 0.
inline int IntimacyGainOf(const std::optional<RewardDB>& reward) {
    return reward && !reward->intimacy.empty() ? reward->intimacy.front().amount : 0;
}

} // namespace game
