/*
 * Checks that a card item built from a JSON record carries that record's values, and that a reward
 * state of 0 makes it report a waiting reward.
 */
#include "engine/data/json.h"
#include "game/player/items/member_card_item.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(MemberCard, IsWhatItsRecordSays) {
    Stage stage;
    CMemberCardItem card(Json::Parse(R"({"idx": "9007199254740993", "gdid": 101, "cnt": 2, "lv": 12, "exp": 30, "exp_max": 90,
                                         "z": {"CurActive": 1, "CurManage": 2, "CurIdea": 3, "CurDesign": 4, "NextDesign": 8},
                                         "album_lock": [{"gdid": 7, "cnt": 1}], "feel_rw": [1, -1], "mobile_rw": [1]})")
                             .As<CARDDB>());
    // This is 2 to the 53rd plus 1, the first whole number that a double cannot hold, so the id
    // has to come from its string without a detour through floating point.
    EXPECT_EQ(card.UniqueID, 9007199254740993);
    EXPECT_EQ(card.ItemCount, 2);
    EXPECT_EQ(card.CurLv, 12);
    EXPECT_EQ(card.MaxExp, 90);
    EXPECT_EQ(card.status, 1);
    EXPECT_EQ(card.album_lock[0].gdid, 7);
    EXPECT_EQ(card.GetAbilityOriginalValueParams(), (std::array<int, 4>{1, 2, 3, 4}));
    EXPECT_EQ(card.NextAbility[3], 8);
    EXPECT_FALSE(card.IsFeelReward());
    card.mobile_rw.push_back(0);
    EXPECT_TRUE(card.IsFeelReward());
}

} // namespace
