/*
 * Checks the phone's data without its screens: requests run against scripted answers, and the
 * tests then read the lists that CMobileManager keeps for messages and posts. The fixture works on
 * the shared manager, so what one step leaves there is the start of the next. An answer has to be
 * scripted before the request that needs it, and time must be played before its result can be
 * read. Further tests call the text helpers and table loaders directly, and the last one follows a
 * downloaded resource with a fixture of its own.
 */
#include "engine/text/markup.h"
#include "game/app/system/defines.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/phone/feed/mobile_comment.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/items/mobile_media.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_string_manager.h"
#include "game/player/state/player.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/patch_fixture.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

using enum MEMBER_TYPE;
using Numbers = std::vector<long>;

// Puts the game into the phone's message screen by state alone, so that the model's requests run
// as they would during a talk.
struct PhoneModel : ScriptedServer {
    PhoneModel() {
        CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MOBILE;
        phone.CurrentUIType = MOBILE_UI_TYPE::SMS;
    }

    // Turns a request with a result into one without, the form that Ask starts. The request is
    // taken by value, so the coroutine keeps it for as long as it runs.
    template <class T> static Async<> Ignoring(Async<T> request) { co_await request; }

    // Starts the request and plays 0.3 seconds, enough for the scripted answer to arrive and be
    // stored. A test that must act while the request is still under way calls RunWhileAlive
    // itself.
    template <class T> void Ask(Async<T> request) {
        phone.RunWhileAlive(Ignoring(std::move(request)));
        Play(0.3);
    }

    void AnswerMobile(PACKET_ID packet, std::string record) { Answer(packet, R"({"mobile": )" + record + "}"); }

    static CMobileManager::Message Line(int seq, int read, MEMBER_TYPE actor = MEMBER_BEXO) {
        return {{.GroupID = 7, .Seq = seq, .Actor = actor, .Read = read}};
    }

    static Numbers SeqsOf(const auto& lines) {
        Numbers seqs;
        for (const auto& line : lines) seqs.push_back(line.Seq);
        return seqs;
    }

    // Keeps the map's own order, which matters for the feed: its newest post has to come first
    // whatever its id.
    static Numbers KeysOf(const auto& map) {
        Numbers keys;
        for (const auto& [key, value] : map) keys.push_back(key);
        return keys;
    }

    CMobileManager& phone = CMobileManager::Instance();
};

TEST_F(PhoneModel, TheServersChoiceComesAfterAllLinesAndThePlayersOwn) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 1, "Actor": 1}, {"GroupID": 7, "Seq": 2, "Actor": 9}],
                                         "branches": {"GroupID": 7, "seq": 3, "Branch": [{}, {}]}}})");
    Ask(phone.ReqMobileSMSList(MEMBER_BEXO, 0));
    EXPECT_FALSE(phone.GetLocalSMSBranchInfo());
    phone.NotServerReqSMSRead(7, 1);
    EXPECT_EQ(phone.GetLocalSMSBranchInfo().value().DialogueType, 99);
    phone.NotServerReqSMSRead(7, 2);
    EXPECT_EQ(phone.GetLocalSMSBranchInfo().value().seq, 3);
    EXPECT_EQ(SeqsOf(phone.mListSMSRead), (Numbers{1, 2}));
}

// The answer brings a line but no new choice. The old one must then be empty, though the info
// itself is still there.
TEST_F(PhoneModel, AnAnsweredChoiceIsNotOfferedAgain) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"branches": {"GroupID": 7, "seq": 1, "Branch": [{}, {}]}}})");
    Ask(phone.ReqMobileSMSList(MEMBER_BEXO, 0));
    ASSERT_EQ(phone.GetLocalSMSBranchInfo().value().Branch.size(), 2u);
    AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 2, "Actor": 9, "Read": 1}]}})");
    Ask(phone.ReqSMSRead(7, 1, 1, 0));
    EXPECT_TRUE(phone.GetLocalSMSBranchInfo().value().Branch.empty()) << "the reply was the conversation's last line";
}

// The answered choice is dropped, but the one that comes with the same answer has to survive: seq
// goes from 1 to 2.
TEST_F(PhoneModel, AReplyMayLeadStraightToTheNextChoice) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"branches": {"GroupID": 7, "seq": 1, "Branch": [{}, {}]}}})");
    Ask(phone.ReqMobileSMSList(MEMBER_BEXO, 0));
    AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {"branches": {"GroupID": 7, "seq": 2, "Branch": [{}, {}]}}})");
    Ask(phone.ReqSMSRead(7, 1, 1, 0));
    EXPECT_EQ(phone.GetLocalSMSBranchInfo().value().seq, 2);
}

TEST_F(PhoneModel, AMergeEndsAtTheFirstUnreadLineThatItReplaces) {
    phone.SetSMSSortDB({Line(1, 0), Line(2, 0), Line(3, 0)});
    phone.ResetSMSSortDB({Line(1, 1), Line(3, 1), Line(4, 0), Line(2, 0), Line(5, 0)});
    EXPECT_EQ(SeqsOf(phone.mListSMSRead), (Numbers{1, 3}));
    EXPECT_EQ(SeqsOf(phone.mListSMSUnRead), (Numbers{2, 3, 4}));
}

TEST_F(PhoneModel, ALateReadIsNotMergedIntoTheNextVisit) {
    AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 4, "Read": 1}]}})");
    // The player leaves before the answer comes and opens another talk, 8, or the same one again,
    // 7. In the second case the id matches, so comparing ids would not be enough to reject the
    // late answer.
    for (long next : {8, 7}) {
        phone.CurrentMobile = 7;
        phone.RunWhileAlive(Ignoring(phone.ReqSMSRead(7, 3, 1, 0)));
        phone.InitSMSList();
        phone.CurrentMobile = next;
        Play(0.3);
        EXPECT_TRUE(phone.mListSMSRead.empty()) << next;
    }
    // The counterpart: without a new visit in between, the same answer is merged. CurrentMobile is
    // still 7 from the last round, so the order of the loop matters.
    Ask(phone.ReqSMSRead(7, 3, 1, 0));
    EXPECT_EQ(SeqsOf(phone.mListSMSRead), Numbers{4});
}

TEST_F(PhoneModel, APublishedPostComesFirstAndIsSentOnce) {
    AnswerMobile(
        MOBILE_SNS_LIST,
        R"({"sns_list": [{"article": {"GroupID": 1}}, {"article": {"GroupID": 2}}], "sns_articles": [{"GroupID": 5}, {"GroupID": 6}]})");
    AnswerMobile(MOBILE_SNS_WIRTE, R"({"sns_result": {"article": {"GroupID": 6}}})");
    Ask(phone.ReqMobileSNSList(0));
    // Started without playing time, so the second request for draft 6 comes while the first is
    // under way. Only one may be sent; then 6 leads the feed and leaves the drafts.
    phone.RunWhileAlive(phone.ReqMobileSNSWirte(6));
    Ask(phone.ReqMobileSNSWirte(6));
    EXPECT_EQ(std::ranges::count(sent, MOBILE_SNS_WIRTE), 1);
    EXPECT_EQ(KeysOf(phone.mListSNS), (Numbers{6, 1, 2}));
    EXPECT_EQ(KeysOf(phone.mListSNSWirte), Numbers{5});
}

// Only the tags go: a single > in the text and the line break stay.
TEST_F(PhoneModel, TextsLoseTheirColourTags) {
    EXPECT_EQ(CMobileManager::CheckTag("Hi <color=#ff0>dear you</color>!\na > b"), "Hi dear you!\na > b");
}

// #go is also the start of #gold and occurs twice, so replacing each word throughout the text
// would colour parts of other links or one link twice. The # inside a#b starts no link.
TEST_F(PhoneModel, EachLinkIsColouredOnceAtItsOwnPlace) {
    auto link = [](std::string word) { return "<color=\"#3A71BCFF\">" + word + "</color>"; };
    EXPECT_EQ(CMobileManager::SetHashInfo("#go #gold\n#go a#b"), link("#go") + " " + link("#gold") + "\n" + link("#go") + " a#b");

    // The tag "color" also occurs in the markup of finished links and must not be replaced there,
    // and the empty tag between the commas must match nothing. "stage" is coloured inside
    // "backstage", but #stage becomes a single link. The nickname looks like a tag and has to be
    // shown literally.
    SetTable("Configure", {"str_Type", "value_ID", "str_value"}, {{"MOBILE_SNS_TAG", "0", "color,,stage"}});
    CDefines::LoadConfigure();
    CPlayer::Instance().NickName = "<b>";
    EXPECT_EQ(MobileComment::WithLinks("@{user} backstage #stage"),
              link("@" + Literal("<b>")) + " back" + link("stage") + " " + link("#stage"));
}

TEST_F(PhoneModel, WhoeverCommentsOnAPostHasAName) {
    for (MEMBER_TYPE speaker : {MEMBER_TYPE::MEMBER_BEXO, MEMBER_TYPE::MEMBER_GAVRO, MEMBER_TYPE::VOSK})
        EXPECT_NE(MobileMemberName(speaker), "") << int(speaker);
}

TEST_F(PhoneModel, TablesKeepTheFirstRowOfAKeyAndSkipRowsWithoutOne) {
    std::string language = CSharedParameter::GetCurrentLanguage();
    // The second row repeats the key Hi and loses to the first. The third has a file but no key,
    // so it is a subtitle: its times are split at the slash, and its doubled quotes become single
    // ones. The backslash and n of the first text become a line break.
    SetTable(("MTF_String_String_Mobile_" + language).c_str(), {"FILE_NAME", "STR_KEY", "START_TIME/END_TIME", language},
             {{"0", "Hi", "", "one\\ntwo"}, {"", "Hi", "", "other"}, {"film", "", "00:00:01,500/00:00:02,000", R"("a ""b""")"}});
    // Index 4 occurs twice and keeps 180 from its first row. Looking up an index that is not
    // listed gives a record with zeros.
    SetTable("Mobile", {"Index", "Mobile_Att2"}, {{"", "1"}, {"4", "180"}, {"4", "151"}});
    CMobileStringManager::LoadStringData();
    CMobileDataManager::LoadMobile();
    EXPECT_EQ(CMobileStringManager::GetString("Hi"), "one\ntwo");
    EXPECT_EQ(CMobileStringManager::GetString("hi"), "");
    EXPECT_EQ(CMobileStringManager::GetSrtData("film")->at(0).text, "a \"b\"");
    EXPECT_EQ(CMobileDataManager::GetMobileDataByIndex(4).Att2, 180);
    EXPECT_EQ(CMobileDataManager::GetMobileDataByIndex(0).Att2, 0) << "a row without an index is not listed";
}

using PhoneMedia = PatchFixture;

TEST_F(PhoneMedia, ACallIsUpdatedFirstAndAnAttachmentShownAsItIs) {
    // The resource is installed as "old" and then changes on the server, so Check finds a newer
    // version of something already on the device. Both media follow the same id 5 and differ only
    // in wantsNewest: the attachment counts as present, the call as due for an update.
    cdn.Resources["film"] = {"old", {"mobile_event/id/5"}};
    Install();
    cdn.Resources["film"].Bytes = "new";
    Check();
    Ref<MobileMedia> attachment = Object::Create("attachment")->Add<MobileMedia>(), call = Object::Create("call")->Add<MobileMedia>();
    call->wantsNewest = true;
    attachment->Follow(5);
    call->Follow(5);
    EXPECT_EQ(attachment->State, DownloadItemState::CAN_DELETE);
    EXPECT_EQ(call->State, DownloadItemState::CAN_UPDATE);
}

} // namespace
} // namespace game
