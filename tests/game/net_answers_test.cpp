// What the server answers: every record by the names that stand in the answer.
#include "engine/core/stage.h"
#include "engine/text/utf.h"
#include "game/agency/packets.h"
#include "game/cards/packets.h"
#include "game/collections/packets.h"
#include "game/events/packets.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/net/records/inventory.h"
#include "game/phone/packets.h"
#include "game/quests/packets.h"
#include "game/story/event/packets.h"
#include "game/story/missions/packets.h"
#include "game/story/season/packets.h"
#include <gtest/gtest.h>
#include <sstream>

namespace game {
namespace {

// Wraps a literal as the answer to a request. The id TOP is arbitrary for the records but comes
// back as "[TOP]" in the message of a missing result, which a test below compares.
template <class A> Answered<A> Answer(const char* data) { return Answered<A>({PACKET_ID::TOP, Json::Parse(data)}); }

// One row of the table below, with the record's type hidden behind a plain function pointer so
// that unrelated records fit into one array. An empty Place means that the record's members stand
// at the top of the data. Members are parted by spaces, and each is a name and a kind with a colon
// between them.
struct Record {
    const char *Name, *Place, *Members; // "mcard/check", "gdid:long list:list"
    // Reads the data into the record and writes the record out again.
    Json (*Again)(const Json& answersData);
};

// Builds the row of record A. The lambda captures nothing, which is what lets it turn into the
// function pointer; A is fixed by the template. Nulls are asked for because the test compares the
// number of members, and one left out for being null would look like one that the record doesn't
// have.
template <class A> Record Row(const char* place, const char* members) {
    return {A::Type().name, place, members,
            [](const Json& data) { return ToValue(*Answered<A>({PACKET_ID::TOP, data}), {.withNulls = true}); }};
}

// Makes a value that shows a wrong type or a mixed-up member. A long is beyond 32 bits, so a
// member declared too narrow can't give it back, while an int stays below the limit of 2147483647.
// The number differs from member to member, so two swapped numbers or texts don't match. Whatever
// is not a listed kind becomes an empty object, which is how "record" is made.
Json Example(const std::string& kind, int number) {
    if (kind == "int") return 2'000'000'000 + number;
    if (kind == "long") return 7'000'000'000'000 + number;
    if (kind == "text") return "text " + std::to_string(number);
    if (kind == "bool") return true;
    return kind == "list" ? Json::List() : Json::Object();
}

TEST(Answers, HaveAPlaceForEachMember) {
    // Names are compared letter for letter with what the records write, so odd spellings such as
    // "costums" or "challengItem1" have to stay as the answers have them. The order within a
    // string counts too: it must be the order in which the record writes its members. A new record
    // needs a row here to be covered.
    Record records[] = {
        Row<LOGINDB>("", "uid:long"),
        Row<BANDB>("", "ban_ts:long ban_code:int"),
        Row<SC_AUTH_LOGIN>("", "login:record chk:record"),
        Row<SC_AUTH_SIGNIN>("sign", "uid:text secret:text"),
        Row<AccountCheck>("chk", "nick:text lv:int china_name_check:int"),
        Row<ResourceDataVersion>("rev", "gd:text res:text"),
        Row<ST_Mail>("mail", "total_cnt:int total_page:int list:list"),
        Row<SC_AUTH_CHECK>("", "used:bool value:text"),
        Row<SC_THEME>("", "theme:text"),
        Row<CHAPTER_REWARD>("", "reward1:int reward2:int reward3:int reward4:int"),
        Row<StageLock>("", "gdid:int remain_time:int"),
        Row<SC_CHAPTER_PLAYDATA>("ms", "cur:record list:list timelock:record reset_time:long"),
        Row<SC_ANOTHERTWO_CHAPTER_PLAYDATA>("ms", "cur:record list:list timelock:record reset_time:long"),
        Row<SC_EVENT_STAGE_CHAPTER_PLAYDATA>(
            "",
            "gdid:long type:int auto1:int auto2:int auto3:int auto4:int stars:int stars_max:int status:int "
            "score_max:int cnt:int position:int title:text image:text narvo_id:text seq:int IsSuccess:bool "
            "score_cur:int coin_type:int coin_id:int coin_value:int auto_limit:int play_limit:int limit_reset_type:int "
            "limit_reset_value:int npc_icon:long npc_name:text desc:text para1:int para2:int para3:int para4:int "
            "clear_score1:int clear_score2:int clear_score3:int clear_text1:text clear_text2:text clear_text3:text "
            "fail_text:text required_condition:text slot_count:int need_card_idx:int bonus_Info:list drop_index1:int "
            "drop_index2:int drop_index3:int drop_index4:int drop_index5:int"),
        Row<SC_EVENT_STAGE_CHAPTER_PLAYDATA::bonus_info>("", "title:text cards:list para:int"),
        Row<EventStageList>("ems", "list:list coin:long effect:record"),
        Row<EventStageResult>("ems", "cur:record rw:list bonus_rw:list"),
        Row<EventStageReset>("ms", "cur:record"),
        Row<SC_MCARD_LIST>("mcard", "list:list ghost:list no_show_list:list"),
        Row<SC_MANAGEMENT_BREAK_MUILTI>("mcard", "list:list"),
        Row<SC_MANAGEMENT_CARD>("mcard/check", "price:record items:list lv_spec:list"),
        Row<SC_ACHIEVE_TOP>("achiv", "top:list"),
        Row<SC_ACHIEVE_LIST>("achiv", "list:list"),
        Row<SC_ACHIEVE_REWARD>("achiv", "result:record"),
        Row<SC_QUEST_REWARD>("dquest", "result:record"),
        Row<SC_CHALLENGE_LIST>("achiv", "list:list"),
        Row<SC_MAINQUEST_INFO>("mquest", "cur:record"),
        Row<SC_MAINQUEST_REWARD>("mquest", "cur:record badge:int"),
        Row<BingoSlotInfo>("",
                           "seq:int selected:int mission_gdid:long value:int target:int reward_no:int reward_type:int reward_id:long "
                           "reward_value:int rewarded:int str_key:text short_cut:int require_sub:int str_key_vol:int bingo_state:int"),
        Row<BingoRewardInfo>("",
                             "inx:int index:int challengItem_Type1:int challengItem1:int challengItem1_Value:int challengItem_Type2:int "
                             "challengItem2:int challengItem2_Value:int challengItem_Type3:int challengItem3:int "
                             "challengItem3_Value:int rewarded:int"),
        Row<CompleteBingoList>("", "w:list h:list d:list cnt:int max:int"),
        Row<SC_BINGO_TOP_DATA>("challenge", "btid:int remain_time:long cur_seq:int rw_string:text list:list reward:list complete:record"),
        Row<SC_ALBUM_TOP>("album", "list:list"),
        Row<SC_ALBUM_SNAPSHOT>("album", "cur:record"),
        Row<SC_ALBUM_SET_REWARD>("album", "cur:record"),
        Row<SC_ARCHIVE_TOP>("archive", "list:list"),
        Row<SC_ARCHIVE_CHANNEL>("archive", "list:list"),
        Row<SC_ARCHIVE_CHANNEL_LIST>("archive", "list:list"),
        Row<SC_ARCHIVE_FAVORITE>("archive", "list:list"),
        Row<SC_COSTUME>("", "list:list"),
        Row<OwnedCostumes>("costums", "cos_list:list"),
        Row<SC_ITEM_LIST>("", "list:list"),
        Row<SC_SOUND_LIST>("", "sound_list:list"),
        Row<SC_MOBILE_SMS_TOP>("mobile", "sms_top:list badge:record"),
        Row<SC_MOBILE_RESET>("mobile", "sns_result:record sms_result:record call_result:record"),
        Row<SC_MOBILE_SMS_GROUP_LIST>("mobile", "sms_groups:list sms_groups_next:bool"),
        Row<SC_MOBILE_SMS_LIST>("mobile", "sel_grade:int sms_result:record sms_prev:record"),
        Row<SC_MOBILE_SMS_LIST::MobileSMSPrevDB>("", "count:int"),
        Row<SC_MOBILE_SMS_READ>("", ""),
        Row<SC_MOBILE_SNS_LIST>("mobile", "sns_list:list sns_articles:list sns_list_next:bool badge:record"),
        Row<SC_MOBILE_SNS_WIRTE>("mobile", "sns_result:record sns_articles:list badge:record"),
        Row<SC_MOBILE_SNS_COMMENT>("mobile", "sel_grade:int sns_result:record sns_articles:list badge:record"),
        Row<SC_MOBILE_CALL_LIST>("mobile", "call_groups:list call_groups_next:bool badge:record"),
        Row<SC_MOBILE_CALL_ENTER>("mobile", "sel_grade:int call_result:record"),
        Row<SC_MOBILE_CALL_ACTION>("mobile", "sel_grade:int call_result:record"),
        Row<SC_PLAN_ENT>("", "kind:int lv:int exp:long seconds:long info:list items:list kind_sub:int"),
        Row<SC_PLAN_DATA>("", "name:text exp:list"),
    };
    for (const Record& record : records) {
        // All records run through the same checks, so a failure could not be told apart without
        // the name.
        SCOPED_TRACE(record.Name);
        // Starts as an object and not as an empty value, so that a row without members, such as
        // SC_MOBILE_SMS_READ, still sends {}.
        Json told = Json::Object();
        std::vector<std::string> kinds;
        std::istringstream members(record.Members);
        // Reading by >> splits at spaces and gives nothing for an empty string, so such a row
        // makes no pass.
        for (std::string member; members >> member;) {
            kinds.push_back(member.substr(member.find(':') + 1));
            // The size is taken before the member is added, so numbers start at 0. For "nick:text
            // lv:int china_name_check:int" this gives "text 0", 2000000001 and 2000000002.
            told.Set(member.substr(0, member.find(':')), Example(kinds.back(), told.Size()));
        }
        // The copy gets wrapped in its place, while told stays bare as the measure for what comes
        // back.
        Json data = told;
        std::vector<std::string> places = Split(record.Place, "/");
        // Wraps from the innermost name outwards: "mcard/check" first gives {"check": ...} and
        // then {"mcard": {"check": ...}}. An empty place ends the loop at once and leaves the
        // record at the top.
        for (auto place = places.rbegin(); place != places.rend() && !place->empty(); ++place) data = Json::Object({{*place, data}});

        Json again = record.Again(data);
        // The loop below reads both objects by the same index, so it must not start when the sizes
        // differ. Stopping here ends the whole test, and the rows after this one go unchecked.
        ASSERT_EQ(again.Size(), told.Size());
        for (int i = 0; i < told.Size(); ++i) {
            EXPECT_EQ(again.Name(i), told.Name(i));
            // A nested record was sent as {} and need not come back as {}, since it may write
            // members of its own. Only its name and position are checked here; the next test fills
            // some of them.
            if (kinds[i] != "record") EXPECT_EQ(again[i].Print(), told[i].Print()) << told.Name(i);
        }
    }
}

// Expects every member of the text to have its place in the record, in this order.
template <class A> void ExpectWhole(const char* data) {
    Answered<A> answer = Answer<A>(data);
    // A fatal check returns from this helper only, which is why it has to be void, and it keeps
    // the next line from reading a record that isn't there. The calling test goes on with its next
    // record.
    ASSERT_TRUE(answer) << A::Type().name;
    // Both sides are printed afresh, so spaces and line breaks in the literal don't count, but the
    // order of members does. A member that the record doesn't know would be absent on the left and
    // fail the comparison.
    EXPECT_EQ(ToJson(*answer), DataAt(answer.Data, A::Place).Print()) << A::Type().name;
}

// Fills the nested records and list entries that the table above leaves empty. Ids such as
// 7000000000001 don't fit into 32 bits, so they also prove the width of members deep inside.
TEST(Answers, HoldRecordsOfOtherRooms) {
    EXPECT_EQ(Answer<SC_AUTH_LOGIN>(R"({"login": {"uid": 7000000000001}, "chk": {"ban_ts": 2, "ban_code": 3}})")->chk->ban_code, 3);
    // The place has two steps here, so the comparison is with the object under "check", not with
    // the one under "mcard".
    ExpectWhole<SC_MANAGEMENT_CARD>(R"({"mcard": {"check": {"price": {"type": 5, "value": 100, "leakage": 1},
        "items": [{"gdid": 7000000000001, "value": 2, "storage": 3}], "lv_spec": [{"lv": 4, "exp": 7000000000005}]}}})");
    ExpectWhole<SC_ACHIEVE_REWARD>(
        R"({"achiv": {"result": {"idx": 7000000000001, "cate": 2, "gdid": 3, "cur": 4, "tar": 5, "is_new": 1, "rewarded": 7}}})");
    ExpectWhole<SC_ACHIEVE_TOP>(
        R"({"achiv": {"top": [{"cate": 1, "rewarded": 2, "completed": 3, "is_event": 4, "title": "title!", "total": 6}]}})");
    ExpectWhole<SC_MAINQUEST_REWARD>(R"({"mquest": {"cur": {"gdid": 7000000000001, "cur": 2, "tar": 3, "is_new": true}, "badge": 4}})");
    ExpectWhole<SC_MOBILE_SMS_TOP>(R"({"mobile": {"sms_top": [], "badge": {"sms": 1, "sns": 2, "call": 3}}})");
    ExpectWhole<SC_ALBUM_SNAPSHOT>(R"({"album": {"cur": {"gdid": 7000000000001, "photo": [{"id": 7000000000002, "status": 1}],
        "rewarded": 3}}})");
}

// The value of "album" is a string that itself holds JSON, with its quotes escaped. The way to the
// record has to parse that text before it can go on to "cur".
TEST(Answers, MayHoldALevelAsAText) { EXPECT_EQ(Answer<SC_ALBUM_SNAPSHOT>(R"({"album": "{\"cur\": {\"gdid\": 7}}"})")->cur.gdid, 7); }

TEST(Answers, WhatIsMissingKeepsItsUsualValue) {
    // timelock can be absent as a whole, and then tests as false. The records in the two lines
    // below are always there and hold zeros instead, so they can be read without asking first.
    EXPECT_FALSE(Answer<SC_CHAPTER_PLAYDATA>(R"({"ms": {"list": []}})")->timelock);
    EXPECT_EQ(Answer<SC_MOBILE_SMS_LIST>(R"({"mobile": {"sel_grade": 2}})")->sms_prev.count, 0);
    EXPECT_EQ(Answer<SC_BINGO_TOP_DATA>(R"({"challenge": {"btid": 1}})")->complete.cnt, 0);

    // Nulls are what is usual, also beside texts that hold the word, and in place of lists.
    auto achievements = Answer<SC_ACHIEVE_LIST>(R"({"achiv": {"list": [{"idx": 5, "cur": null}, {"idx": null, "rewarded": 1}]}})");
    // Entries with nulls must not be dropped from the list; the size is also checked first because
    // the next lines index into it.
    ASSERT_EQ(achievements->list.size(), 2u);
    EXPECT_EQ(achievements->list[0].cur, 0);
    // A null resets nothing but its own member: the entry it stands in is still read.
    EXPECT_EQ(achievements->list[1].idx, 0);
    EXPECT_TRUE(Answer<SC_ACHIEVE_LIST>(R"({"achiv": {"list": null}})")->list.empty());
}

TEST(Answers, WithoutTheirRecordTellSo) {
    // "mcard" is there but "check" is not, so half the place is not enough. Building the answer
    // doesn't throw; it only tests as false.
    auto answer = Answer<SC_MANAGEMENT_CARD>(R"({"mcard": {"result": 1}})");
    EXPECT_FALSE(answer);
    // Written out instead of using EXPECT_THROW because the message and the code of the exception
    // are compared as well.
    try {
        (void)answer->items;
        // Reached only if the access above let a missing record through.
        FAIL();
    } catch (const NotFoundPacketResultException& missing) {
        EXPECT_STREQ(missing.what(), "[TOP] not found result: mcard/check");
        EXPECT_EQ(missing.ErrorCode, ERROR_CODE::NOT_FOUND_RESULT);
    }
}

// The argument counts from 1, so 1 reads auto1 and 4 reads auto4. The values 0 and 5 lie just
// outside the range on either side and give 0 instead of failing.
TEST(Answers, TheResultOfAConcept) {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage;
    stage.auto1 = 10;
    stage.auto4 = 40;
    EXPECT_EQ(stage.conceptResultValue(1), 10);
    EXPECT_EQ(stage.conceptResultValue(4), 40);
    for (int none : {0, 5, -1}) EXPECT_EQ(stage.conceptResultValue(none), 0);
}

} // namespace
} // namespace game
