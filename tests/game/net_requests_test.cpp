// What the server is told: every request, member by member.
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "engine/text/format.h"
#include "game/agency/packets.h"
#include "game/cards/packets.h"
#include "game/collections/packets.h"
#include "game/events/packets.h"
#include "game/gacha/packets.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/net/records/inventory.h"
#include "game/phone/packets.h"
#include "game/quests/packets.h"
#include "game/shared_ui/ads/packets.h"
#include "game/shop/packets.h"
#include "game/social/packets.h"
#include "game/story/event/packets.h"
#include "game/story/missions/packets.h"
#include <gtest/gtest.h>
#include <sstream>

namespace game {
namespace {

// One row of the table below. Id, Members and HasBase are written by hand as the expectation;
// ActualId and Body come from the request's type, and the test compares the two.
struct Request {
    const char* Name;
    // The packet's number, or 0 if the request serves several packets or none.
    int Id;
    // Pairs of name and kind, parted by blanks, in the order in which the members must go out. The
    // test knows "text" and "int" and takes other kinds for long.
    const char* Members; // "gdid:long cnt:int"
    // Whether the body ends with the counter "n" that comes from the common base. A request that
    // has an "n" of its own lists it among its members instead.
    bool HasBase;
    // Stays 0 for a type without an Id, which is what such a row expects.
    int ActualId;
    // Writes the request with these values for its own members, in the members' order.
    std::string (*Body)(const std::vector<std::string>& values);
};

// Fills a fresh request through its type's member list, without naming a field. For
// CS_MANAGEMENT_BREAK the values 7000000000000 and 2000000001 land in gdid and cnt, and the body
// reads {"gdid":"7000000000000","cnt":"2000000001","n":"0"}.
template <class R> std::string Body(const std::vector<std::string>& values) {
    R request;
    // The list ends at a member without a name, so a type with fewer members than the row is not
    // read past its end; its body then differs and the test fails. Stopping at values.size()
    // leaves the base's counter at 0.
    for (unsigned i = 0; i < values.size() && R::Type().members[i].name; ++i) {
        const Member& member = R::Type().members[i];
        // The offset counts bytes from the start of the request, hence the cast to char*. The
        // shape tells ParseInto what to make of the text.
        ParseInto(reinterpret_cast<char*>(&request) + member.offset, member.shape, values[i]);
    }
    return BodyOf(&request, R::Type());
}

// Gathers what the type says of itself beside what the row claims. hasBase is true unless a row
// says otherwise.
template <class R> Request Row(int id, const char* members, bool hasBase = true) {
    int actual = 0;
    // Asks at compile time whether R has an Id. With a plain if, the types without one would not
    // compile.
    if constexpr (requires { R::Id; }) actual = int(R::Id);
    return {R::Type().name, id, members, hasBase, actual, &Body<R>};
}

// The expected body is put together from the row alone, so a member that is renamed, moved, added
// or given a narrower type makes its row fail.
TEST(Requests, GoOutMemberByMember) {
    Stage stage;
    // Nothing collects the request types by itself: a new one is checked once it has a row here.
    // The rows do not depend on each other, so their order is free.
    Request requests[] = {
        Row<CS_AUTH_LOGIN>(10, "pid:text zq_token:text udid:text adid:text n:int region:text", false),
        Row<CS_AUTH_SIGNIN>(20, "pid:text nick:text n:int os:int country:text region:text coppa_status:int lang:text", false),
        Row<CS_AUTH_CHECK>(30, "pid:text n:int region:text", false),
        Row<CS_AUTH_CHINARNAUTH_CHECK>(32, "pid:text region:text flag:int", false),
        Row<CS_AUTH_FB_IN>(40, "pid:text fb_id:text n:int region:text", false),
        Row<CS_DAILYPWD>(98, "pwd:text n:int", false),
        Row<CS_MAIN_TOP>(100, "inven:int os:int store_type:text chk_att:int"),
        Row<CS_RESOURCE_DATA_VERSION>(101, "ver:text"),
        Row<CS_THEME>(102, ""),
        Row<CS_MAIN_ON_LOGIN>(109, "os:int store_type:text"),
        Row<CS_USERINFO_PROFILE>(120, "desc:text lang:text pic:long"),
        Row<CS_MAIL_LIST>(130, "page:int tab:int"),
        Row<CS_MAIL_READ>(131, "idx:long gacha_gdid:int tab:int"),
        Row<CS_MAIL_READ_ALL>(132, "tab:int"),
        Row<CS_GET_ATTENDANCE>(150, "att_id:long"),
        Row<CS_TODAYCONDITION_GET>(151, "type:int ad_flag:int tid:text"),
        Row<CS_USERINFO_USERNAME>(160, "lang:text nick:text"),
        Row<CS_SAVE_TUTORIAL>(0, "tutorial:int"),
        Row<CS_AUTH_GAME_SIGNIN>(180, "uid:text secret:text", false),
        Row<CS_CHAPTER_PLAYDATA>(200, "chapter:long mode:int"),
        Row<CS_MISSION_INFO>(201, "mission:long mode:int"),
        Row<CS_CHAPTER_REWARD>(202, "mode:int chapter:long reward:long"),
        Row<CS_MISSION_START>(210, "chapter:long mission:long mode:int"),
        Row<CS_MISSION_REWARD>(211, "chapter:long mission:long concept:int cards:text mode:int"),
        Row<CS_MISSION_AUTO>(212, "chapter:long mission:long concept:int mode:int"),
        Row<CS_MISSIONPLAYCOUNT_BUY>(213, "mode:int chapter:long mission:long"),
        Row<CS_EVNET_STAGE_TOP>(221, ""),
        Row<CS_EVENT_STAGE_LIST>(222, "chapter:long"),
        Row<CS_EVENT_STAGE_INFO>(223, "mission:long"),
        Row<CS_EVENT_STAGE_MISSION_START>(224, "chapter:long mission:long"),
        Row<CS_EVENT_STAGE_MISSION_AUTO>(226, "chapter:long mission:long"),
        Row<CS_EVENT_STAGE_MISSIONPLAYCOUNT_BUY>(227, "chapter:long mission:long"),
        Row<CS_EVENT_STAGE_MISSION_REWARD>(225, "chapter:long mission:long cards:text"),
        Row<CS_EVENT_STAGE_ACHIEVE_REWARD>(228, "gdid:long"),
        Row<CS_MCARD_LIST>(300, "btid:int read:int"),
        Row<CS_MANAGEMENT_BREAK>(310, "gdid:long cnt:int"),
        Row<CS_MANAGEMENT_MISSION_REWARD>(322, "gdid:long type:int feel:int"),
        Row<CS_MANAGEMENT_LVUP>(323, "gdid:long item1_gdid:long item1_cnt:int item2_gdid:long item2_cnt:int item3_gdid:long item3_cnt:int"),
        Row<CS_MANAGEMENT_CARD>(0, "gdid:long"),
        Row<CS_REPRESENT_CARD>(343, "gdid:long type:int"),
        Row<CS_ACHIEVE_LIST>(401, "cate:int"),
        Row<CS_ACHIEVE_REWARD>(402, "idx:long"),
        Row<CS_QUEST_LIST>(410, ""),
        Row<CS_QUEST_REWARD>(411, "idx:long"),
        Row<CS_CHALLENGE_LIST>(420, ""),
        Row<CS_ALBUM_TOP>(430, ""),
        Row<CS_ALBUM_SNAPSHOT>(0, "gdid:long idx:long"),
        Row<CS_ALBUM_SET_REWARD>(433, "gdid:long"),
        Row<CS_ALBUM_LOCK>(434, "type:int album:long card:long"),
        Row<CS_MAINQUEST_INFO>(440, ""),
        Row<CS_MAINQUEST_REWARD>(441, "gdid:long"),
        Row<CS_BINGO_TOP>(450, "tab:long"),
        Row<CS_BINGO_MEMBER_SELECT>(451, "btid:int"),
        Row<CS_BINGO_SELECT_MISSION>(452, "seq:int"),
        Row<CS_BINGO_DAILY_MISSION_REWARD>(453, "seq:int"),
        Row<CS_BINGO_REWARD>(454, "number:int"),
        Row<CS_BINGO_COMPLETE_TO_GEM>(455, "seq:int"),
        Row<CS_AD_REWARD>(460, "gdid:long tid:text"),
        Row<CS_MOBILE_SMS_TOP>(500, "btid:long"),
        Row<CS_MOBILE_CONFIRM_NOTIFICATION>(508, "gdid:long"),
        Row<CS_MOBILE_RESET>(509, "gdid:long"),
        Row<CS_MOBILE_SMS_GROUP_LIST>(510, "btid:int last:int"),
        Row<CS_MOBILE_SMS_LAST>(511, "btid:long gdid:long"),
        Row<CS_MOBILE_SMS_READ>(512, "gdid:long seq:int branch:int"),
        Row<CS_MOBILE_SNS_LIST>(520, "last:long"),
        Row<CS_MOBILE_SNS_WIRTE>(521, "gdid:long"),
        Row<CS_MOBILE_SNS_COMMENT>(522, "gdid:long seq:int branch:int"),
        Row<CS_MOBILE_CALL_LIST>(530, "last:long"),
        Row<CS_MOBILE_CALL_ENTER>(531, "gdid:long"),
        Row<CS_MOBILE_CALL_ACTION>(532, "gdid:long seq:long branch:long"),
        Row<CS_ARCHIVE_TOP>(600, "type:int"),
        Row<CS_ARCHIVE_CHANNEL_LIST>(612, "gdid:int"),
        Row<CS_ARCHIVE_FAVORITE>(622, "gdid:long favorite:int"),
        Row<CS_GACHA_LIST>(700, "gdid:long"),
        Row<CS_GACHA_BUY>(701, "gdid:long gacha_gdid:int for_free:int ad_flag:int tid:text"),
        Row<CS_GACHA_TUTORIAL_BUY>(702, ""),
        Row<CS_GACHA_SELECT_LIST>(703, "box_id:long"),
        Row<CS_GACHA_BOARD_LIST>(710, ""),
        Row<CS_GACHA_BOARD>(0, "evt_idx:long board_id:long deal_card:long"),
        Row<CS_GACHA_BOARD_PICK>(714, "evt_idx:long board_id:long pick_no:int"),
        Row<CS_My_Friend_List>(800, "type:long page:long"),
        Row<CS_FRIEND_REQUEST>(801, "who:text"),
        Row<CS_FRIEND_ACCEPT>(802, "who:text"),
        Row<CS_FRIEND_DEL>(805, "who:text"),
        Row<CS_FRIEND_DENY>(806, "who:text"),
        Row<CS_FRIEND_SEND_AP>(807, "who:text"),
        Row<CS_FRIEND_SEARCH>(808, "nick:text"),
        Row<CS_FRIEND_SUGGEST>(809, ""),
        Row<CS_FRIEND_INTIMACY>(812, "who:text"),
        Row<CS_FRIEND_DEEP_LINK>(814, "t_pid:text"),
        Row<CS_FRIEND_FACEBOOK_SEND_AP>(810, "fb_id:text fb_ids:text"),
        Row<CS_SHOP_LIST>(900, "kind:int gdid:long"),
        Row<CS_SHOP_BUY>(910, "gdid:long promote:text cnt:int btid:int for_free:int store_type:text buy_limit:int"),
        Row<CS_SHOP_MAGIC_LIST>(930, ""),
        Row<CS_SHOP_MAGIC_OPEN>(931, "type:int"),
        Row<CS_SHOP_MAGIC_BUY>(932, "btid:int gdid:long cnt:int"),
        Row<SC_COSTUME_GET_COS>(1000, ""),
        Row<CS_COSTUME_SET_COS>(
            1001, "btid:int suit:long head:long upper:long bottom:long bg:long txt_box:int nick:text txt:text sticker:text lang:text"),
        Row<CS_COSTUME>(1002, "gdid:int"),
        Row<CS_COSTUME_READ>(1003, "gdids:text"),
        Row<SC_COLLECTION_LIST>(1004, ""),
        Row<CS_COLLECTION_REWARD>(1005, "gdid:long"),
        Row<CS_COSTUME_SHARE>(1006, "btid:int"),
        Row<CS_SOUND_LIST>(1200, "kind:int"),
        Row<CS_AGENCY_TOP>(1400, ""),
        Row<CS_AGENCY_FORCE_CHECK>(1401, "kind:int"),
        Row<CS_AGENCY_FORCE>(1402, "kind:int gdid:long members:text"),
        Row<CS_AGENCY_FINISH>(1403, "kind:int cash_flag:long"),
        Row<CS_AGENCY_CANCEL>(1404, "kind:int"),
        Row<CS_AGENCY_SCHEDULE_REFRESH>(1405, "for_free:int"),
        Row<CS_AGENCY_MEMBER_CONDITION_UP>(
            1411, "member:int item1_gdid:long item2_gdid:long item3_gdid:long item1_cnt:int item2_cnt:int item3_cnt:int"),
        Row<CS_AGENCY_MEMBER_CONDITION>(1412, "member:int"),
        Row<CS_FRIEND_FACEBOOK_LIST>(811, "fb_ids:text"),
        Row<CS_MANAGEMENT_LVUP_REWARD>(0, "gdid:long feel:int"),
        Row<CS_ITEM_LIST>(0, "gdid:int"),
        Row<CS_SHOP_CHARGE_AP>(0, ""),
        Row<CS_TEST_STAT>(0, "msg:text"),
    };
    for (const Request& request : requests) {
        // Puts the type's name into each failure message, since all rows share the same checks.
        SCOPED_TRACE(request.Name);
        EXPECT_EQ(request.ActualId, request.Id);
        // Holds the values as text in the members' order. Body parses the same list, so both sides
        // of the comparison start from equal data.
        std::vector<std::string> values;
        std::string expected;
        std::istringstream members(request.Members);
        // Reads one pair per turn, split at blanks. An empty Members gives no turn, so CS_THEME
        // expects just {"n":"0"}.
        for (std::string member; members >> member;) {
            // "cnt:int" splits into "cnt" and, from position 3 + 1, "int". name has to be declared
            // first because kind uses its length.
            std::string name = member.substr(0, member.find(':')), kind = member.substr(name.size() + 1);
            // Adding the index gives each member a value of its own, so two that are swapped are
            // noticed. The larger base does not fit into 32 bits, which exposes a long kept as an
            // int, while 2,000,000,000 plus a small index still fits an int.
            long number = (kind == "int" ? 2'000'000'000 : 7'000'000'000'000) + long(values.size());
            // The quotes inside the text make sure that the body escapes them: nick becomes
            // "nick":"text \"nick\"".
            values.push_back(kind == "text" ? "text \"" + name + "\"" : std::to_string(number));
            // values holds strings, so numbers are expected in quotes as well. The comma is left
            // out before the first member.
            expected += (expected.empty() ? "" : ",") + Json(name).Print() + ":" + Json(values.back()).Print();
        }
        // The counter comes after the request's own members, and is 0 because no answer has set
        // it.
        if (request.HasBase) expected += (expected.empty() ? "" : ",") + std::string("\"n\":\"0\"");
        // Compares the whole text, so order, quoting and spacing count, not just the values.
        EXPECT_EQ(request.Body(values), "{" + expected + "}");
    }
}

} // namespace
} // namespace game
