// What the server answers: every record by the names that stand in the answer.
#include "engine/core/stage.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/net/records/agency.h"
#include "game/net/records/cards.h"
#include "game/net/records/collections.h"
#include "game/net/records/event_stages.h"
#include "game/net/records/missions.h"
#include "game/net/records/phone.h"
#include "game/net/records/quests.h"
#include <gtest/gtest.h>

namespace game {
namespace {

template <class A> Answered<A> Answer(const char* data) { return Answered<A>({PACKET_ID::TOP, Json::Parse(data)}); }

template <class A> void ExpectWhole(const char* data) { // every member of the text has its place in the record, in this order
    Answered<A> answer = Answer<A>(data);
    ASSERT_TRUE(answer) << A::Type().name;
    EXPECT_EQ(ToJson(*answer), DataAt(answer.Data, A::Place).Print()) << A::Type().name;
}

TEST(Answers, HaveARecordForEachMember) {
    ExpectWhole<AccountCheck>(R"({"chk": {"nick": "nick!", "lv": 2, "china_name_check": 3}})");
    EXPECT_EQ(Answer<SC_AUTH_LOGIN>(R"({"login": {"uid": 7000000000001}, "chk": {"ban_ts": 2, "ban_code": 3}})")->chk->ban_code, 3);
    ExpectWhole<SC_CHAPTER_PLAYDATA>(R"({"ms": {"cur": {"reward1": 1, "reward2": 2, "reward3": 3, "reward4": 4}, "list": [],
        "timelock": {"gdid": 5, "remain_time": 6}, "reset_time": 7000000000000}})");
    ExpectWhole<SC_ANOTHERTWO_CHAPTER_PLAYDATA>(R"({"ms": {"cur": {"reward1": 1, "reward2": 2, "reward3": 3, "reward4": 4}, "list": [],
        "timelock": {"gdid": 5, "remain_time": 6}, "reset_time": 7000000000000}})");
    ExpectWhole<EventStageList>(R"({"ems": {"list": [{"gdid": 7000000000001, "type": 2, "auto1": 3, "auto2": 4, "auto3": 5, "auto4": 6,
        "stars": 7, "stars_max": 8, "status": 9, "score_max": 10, "cnt": 11, "position": 12, "title": "title!", "image": "image!",
        "narvo_id": "narvo_id!", "seq": 16, "IsSuccess": true, "score_cur": 18, "coin_type": 19, "coin_id": 20, "coin_value": 21,
        "auto_limit": 22, "play_limit": 23, "limit_reset_type": 24, "limit_reset_value": 25, "npc_icon": 7000000000026,
        "npc_name": "npc_name!", "desc": "desc!", "para1": 29, "para2": 30, "para3": 31, "para4": 32, "clear_score1": 33,
        "clear_score2": 34, "clear_score3": 35, "clear_text1": "clear_text1!", "clear_text2": "clear_text2!",
        "clear_text3": "clear_text3!", "fail_text": "fail_text!", "required_condition": "required_condition!", "slot_count": 41,
        "need_card_idx": 42, "bonus_Info": [{"title": "bonus", "cards": [7000000000043, 44], "para": 45}], "drop_index1": 46,
        "drop_index2": 47, "drop_index3": 48, "drop_index4": 49, "drop_index5": 50}], "coin": 7000000000051,
        "effect": {"a": "text"}}})");

    ExpectWhole<SC_MCARD_LIST>(R"({"mcard": {"list": [], "ghost": [], "no_show_list": [7000000000001, 2]}})");
    ExpectWhole<SC_MANAGEMENT_BREAK_MUILTI>(R"({"mcard": {"list": []}})");
    ExpectWhole<SC_MANAGEMENT_CARD>(R"({"mcard": {"check": {"price": {"type": 5, "value": 100, "leakage": 1},
        "items": [{"gdid": 7000000000001, "value": 2, "storage": 3}], "lv_spec": [{"lv": 4, "exp": 7000000000005}]}}})");

    constexpr const char* Entry =
        R"({"achiv": {"result": {"idx": 7000000000001, "cate": 2, "gdid": 3, "cur": 4, "tar": 5, "is_new": 1, "rewarded": 7}}})";
    ExpectWhole<SC_ACHIEVE_REWARD>(Entry);
    ExpectWhole<SC_ACHIEVE_TOP>(
        R"({"achiv": {"top": [{"cate": 1, "rewarded": 2, "completed": 3, "is_event": 4, "title": "title!", "total": 6}]}})");
    ExpectWhole<SC_ACHIEVE_LIST>(R"({"achiv": {"list": []}})");
    ExpectWhole<SC_CHALLENGE_LIST>(R"({"achiv": {"list": []}})");
    ExpectWhole<SC_MAINQUEST_REWARD>(R"({"mquest": {"cur": {"gdid": 7000000000001, "cur": 2, "tar": 3, "is_new": true}, "badge": 4}})");
    ExpectWhole<SC_BINGO_TOP_DATA>(R"({"challenge": {"btid": 1, "remain_time": 7000000000002, "cur_seq": 3, "rw_string": "rw_string!",
        "list": [{"seq": 49, "selected": 50, "mission_gdid": 7000000000051, "value": 52, "target": 53, "reward_no": 54,
            "reward_type": 55, "reward_id": 7000000000056, "reward_value": 57, "rewarded": 58, "str_key": "str_key!", "short_cut": 60,
            "require_sub": 61, "str_key_vol": 62, "bingo_state": 63}],
        "reward": [{"inx": 1, "index": 2, "challengItem_Type1": 3, "challengItem1": 4, "challengItem1_Value": 5, "challengItem_Type2": 6,
            "challengItem2": 7, "challengItem2_Value": 8, "challengItem_Type3": 9, "challengItem3": 10, "challengItem3_Value": 11,
            "rewarded": 12}],
        "complete": {"w": [1], "h": [2, 3], "d": [], "cnt": 4, "max": 5}}})");

    constexpr const char* Badge = R"("badge": {"sms": 1, "sns": 2, "call": 3})";
    auto phone = [&](std::string members) { return R"({"mobile": {)" + members + "}}"; };
    ExpectWhole<SC_MOBILE_SMS_TOP>(phone(std::string(R"("sms_top": [], )") + Badge).c_str());
    ExpectWhole<SC_MOBILE_SMS_GROUP_LIST>(phone(R"("sms_groups": [], "sms_groups_next": true)").c_str());
    ExpectWhole<SC_MOBILE_SNS_LIST>(phone(std::string(R"("sns_list": [], "sns_articles": [], "sns_list_next": true, )") + Badge).c_str());
    ExpectWhole<SC_MOBILE_CALL_LIST>(phone(std::string(R"("call_groups": [], "call_groups_next": true, )") + Badge).c_str());

    ExpectWhole<SC_ALBUM_SNAPSHOT>(R"({"album": {"cur": {"gdid": 7000000000001, "photo": [{"id": 7000000000002, "status": 1}],
        "rewarded": 3}}})");
    ExpectWhole<ST_Mail>(R"({"mail": {"total_cnt": 1, "total_page": 2, "list": []}})");
}

TEST(Answers, WhatIsMissingKeepsItsUsualValue) {
    EXPECT_FALSE(Answer<SC_CHAPTER_PLAYDATA>(R"({"ms": {"list": []}})")->timelock);
    EXPECT_EQ(Answer<SC_MOBILE_SMS_LIST>(R"({"mobile": {"sel_grade": 2}})")->sms_prev.count, 0);
    EXPECT_EQ(Answer<SC_BINGO_TOP_DATA>(R"({"challenge": {"btid": 1}})")->complete.cnt, 0);

    // Nulls are what is usual, also beside texts that hold the word, and in place of lists.
    auto achievements = Answer<SC_ACHIEVE_LIST>(R"({"achiv": {"list": [{"idx": 5, "cur": null}, {"idx": null, "rewarded": 1}]}})");
    ASSERT_EQ(achievements->list.size(), 2u);
    EXPECT_EQ(achievements->list[0].cur, 0);
    EXPECT_EQ(achievements->list[1].idx, 0);
    EXPECT_TRUE(Answer<SC_ACHIEVE_LIST>(R"({"achiv": {"list": null}})")->list.empty());
}

TEST(Answers, WithoutTheirRecordTellSo) {
    auto answer = Answer<SC_MANAGEMENT_CARD>(R"({"mcard": {"result": 1}})");
    EXPECT_FALSE(answer);
    try {
        (void)answer->items;
        FAIL();
    } catch (const NotFoundPacketResultException& missing) {
        EXPECT_STREQ(missing.what(), "[TOP] not found result: mcard/check");
        EXPECT_EQ(missing.ErrorCode, ERROR_CODE::NOT_FOUND_RESULT);
    }
}

TEST(Answers, TheResultOfAConcept) {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage;
    stage.auto1 = 10, stage.auto4 = 40;
    EXPECT_EQ(stage.conceptResultValue(1), 10);
    EXPECT_EQ(stage.conceptResultValue(4), 40);
    for (int none : {0, 5, -1}) EXPECT_EQ(stage.conceptResultValue(none), 0);
}

} // namespace
} // namespace game
