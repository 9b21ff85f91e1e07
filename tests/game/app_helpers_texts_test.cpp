// Counts, times and sizes as the screens write them.
#include "engine/text/markup.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/app/system/debug.h"
#include "game/common/server_time_mgr.h"
#include "game/player/state/player.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/utility.h"
#include "tests/game/data_table_bytes.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Said {
    std::string text, expected;
};

// The texts in a list are built before the first comparison, so they share one state of clock,
// texts and player. A wrong text is reported and the comparisons go on, which shows several broken
// formats in one run.
void Check(std::initializer_list<Said> cases) {
    for (const Said& said : cases) EXPECT_EQ(said.text, said.expected);
}

// In seconds. The cases that build a TimeSpan multiply by 1000, because it is made from
// milliseconds.
constexpr long Minute = 60, Hour = 3600, Day = 86400;

TEST(TimeTexts, CountDownInFixedPlaces) {
    // The formats differ in what they fold or drop. The agency form counts hours as minutes, so
    // 3725 seconds become 62: 05, but it drops a whole day, and a negative time becomes zero.
    // GetMMSSTime drops the hours, so 3600 seconds read 00: 00. The spaces around the colon differ
    // by method and are part of the result.
    Check({{Utility::GetAgencyMMSSTime(Hour + 2 * Minute + 5), "62: 05"},
           {Utility::GetAgencyMMSSTime(1000 * Minute), "1000: 00"}, // a long schedule
           {Utility::GetAgencyMMSSTime(Day + Minute), "1: 00"},
           {Utility::GetAgencyMMSSTime(-5), "0: 00"},
           {Utility::GetMMSSTime(Minute + 5), "01: 05"},
           {Utility::GetMMSSTime(Hour), "00: 00"},
           {Utility::GetMMSSTimeMilliSec(65000), "01 : 05"},
           {Utility::GetMMSSTimeHUD(Minute + 5), "01:05"},
           {Utility::GetMMSSTimeHUD(59.9996), "01:00"}, // to the nearest millisecond
           {Utility::GetHHMMSSTime(Hour + 2 * Minute + 5), "01:02:05"},
           {Utility::GetHHMMSSTime(TimeSpan{(Day + 5) * 1000}), "00:00:05"},
           {Utility::GetDDHHMMSSTime(Day + 2 * Hour + 3 * Minute + 4), "1:02:03:04"},
           {Utility::GetDDHHMMSSTime(TimeSpan{(100 * Day + 2 * Hour) * 1000}), "100D:02:00:00"},
           {Utility::GetDDHHMMSSTime(TimeSpan{(Day - 1) * 1000}), "23:59:59"}});
}

TEST(TimeTexts, SaysWhatRemainsInTheTwoLargestUnits) {
    // The templates are worded differently, so an expected text also proves which key was chosen:
    // "left" can come just from keys 4 and 5, "in all" just from key 6.
    Stage stage({.now = 1'700'000'000'000});
    SetTexts({{"Shop_Time_Remaining_1", "{0}d {1}h"},
              {"Shop_Time_Remaining_2", "{0}h {1}m"},
              {"Shop_Time_Remaining_3", "{0}m {1}s"},
              {"Shop_Time_Remaining_4", "{0}h {1}m left"},
              {"Shop_Time_Remaining_5", "{0}m {1}s left"},
              {"shop_Time_Remaining_6", "{0}d {1}h in all"},
              {"Mail_Time_Remaining_Day", "{0} days {1}"},
              {"Common_Notification_Remaining_Sec", "{0}s"}});
    // The cases sit on the edges where the pair of units changes: 3600 seconds still read as hours
    // and minutes, 3599 as 59 minutes and 59 seconds. GetDDHHMMSS goes down to seconds alone below
    // a minute.
    Check({{Utility::GetTimeFormat(Day), "1d 0h"},
           {Utility::GetTimeFormat(Hour), "1h 0m left"},
           {Utility::GetTimeFormat(Hour - 1), "59m 59s left"},
           {Utility::GetTimeFormat2(2 * Day + Hour), "2d 1h in all"},
           {Utility::GetTimeFormat2(Day - 1), "23h 59m"},
           {Utility::GetTimeFormat2(61), "1m 1s"},
           {Utility::GetDDHHMMSS(Day), "1 days 0"},
           {Utility::GetDDHHMMSS(Hour), "1h 0m"},
           {Utility::GetDDHHMMSS(Hour - 1), "59m 59s"},
           {Utility::GetDDHHMMSS(59), "59s"}});
    // The limit of two days is exclusive: 172799 seconds pass and 172800 do not. A time already
    // past passes too.
    EXPECT_TRUE(Utility::CheckTimeFormat(2 * Day - 1));
    EXPECT_TRUE(Utility::CheckTimeFormat(-1));
    EXPECT_FALSE(Utility::CheckTimeFormat(2 * Day));
}

TEST(TimeTexts, TimesRunByTheServersClock) {
    // The clock stands 999 milliseconds into a second, so a timestamp that rounded instead of
    // cutting off would end in 1.
    Stage stage({.now = 1'700'000'000'999});
    EXPECT_EQ(Utility::GetTimestamp(), 1'700'000'000);
    // The server runs 100 seconds ahead of the device here. An end at 160 is therefore 60 seconds
    // away, where the device's clock would give about 160.
    ServerTimeMgr::SetServerTime(1'700'000'100);
    EXPECT_NEAR(Utility::GetRemainTime(1'700'000'160).TotalSeconds(), 60, 1);
    EXPECT_LT(Utility::GetRemainTime(1'700'000'000), TimeSpan());
    // An end of 0 gives an empty span, not the hugely negative one that the subtraction would
    // yield.
    EXPECT_EQ(Utility::GetRemainTime(0), TimeSpan());
    EXPECT_EQ(Utility::GetEndTime(100), 100 + Day);
    // The placeholders stand for year, month and day in that order, and the month loses its
    // leading zero.
    EXPECT_EQ(Utility::GetTimeFormatYYYYMMDD("20240131", "{2}.{1}.{0}"), "31.1.2024");
}

TEST(CountTexts, FollowThePlayersLanguage) {
    Stage stage;
    CPlayer::Instance().NickName = "Mina";
    // Text that is a number is rounded to three decimals, and text that is not comes back
    // unchanged.
    Check({{Utility::GetThousandCommaText(1234567), "1,234,567"},
           {Utility::GetThousandCommaText(0), "0"},
           {Utility::GetThousandCommaText("1234.56789"), "1,234.568"},
           {Utility::GetThousandCommaText("soon"), "soon"},
           {Utility::GetTextOfRedColor(-1200), "<color=#DF4949>-1,200</color>"},
           {Utility::ToUserNameString("{user}! Hello, {user}."), "Mina! Hello, Mina."},
           {Utility::GetRandomString(0), ""},
           {SarviVersionDEF::GetAppVersion() + " " + SarviVersionDEF::GetBuildVersion(0) + " " + SarviVersionDEF::GetBuildName(),
            "1.9.5 1.9.0 1_9"}});
    // A replacement that searched its own output again would never finish with this name, or would
    // replace it twice.
    CPlayer::Instance().NickName = "{user}";
    EXPECT_EQ(ReadMarkup(Utility::ToUserNameString("I am {user}"), 40).text, u"I am {user}")
        << "a player's name is never taken for a placeholder";
    // The name has to come out as plain characters while the tags of the surrounding text still
    // work, so the result is compared after the markup has been read.
    CPlayer::Instance().NickName = "<size=999>";
    EXPECT_EQ(ReadMarkup(Utility::ToUserNameString("<b>Hi</b> {user}!"), 40).text, u"Hi <size=999>!");
    std::string guid = Utility::GetGuid();
    EXPECT_EQ(guid.size(), 36) << guid;
    EXPECT_EQ(guid[8], '-') << guid;
    // The digit 4 at this place marks a random UUID.
    EXPECT_EQ(guid[14], '4') << guid;
    EXPECT_TRUE(guid != Utility::GetGuid()) << guid;
    // The parts of 1.9.5 take three digits each after the first: 1, 009, 005.
    EXPECT_EQ(SarviVersionDEF::GetAppVersionCode(), 1009005);
}

TEST(Extensions, WriteSizesAndReadNumbers) {
    // A unit is left only above 1000, so 1000 stays in bytes. The last argument set to false
    // divides by 1024: 1536 gives 1.50, where 1000 would give 1.54. Beyond the largest unit the
    // number itself grows.
    Check({{Extensions::ToFileSize(1000), "1,000 bytes"},
           {Extensions::ToFileSize(1001), "1.00 KB"},
           {Extensions::ToFileSize(1500000, FileSizeUnit::MB), "1.50MB"},
           {Extensions::ToFileSize(0, FileSizeUnit::MB), "0.00MB"},
           {Extensions::ToFileSize(1536, FileSizeUnit::NONE, false), "1.50 KB"},
           {Extensions::ToFileSize(25.5e9), "25.5 GB"},
           {Extensions::ToFileSize(1e30), "1,000,000 YB"},
           {Extensions::ToReplaceBackSlash("a\\b\\", "/"), "a/b/"},
           {Extensions::ToMemberString(MEMBER_TYPE::MEMBER_QUELT), "main"},
           {Extensions::ToMemberString(MEMBER_TYPE::MEMBER_GAVRO), "gavro"},
           {Extensions::ToMemberString(MEMBER_TYPE::MEMBER_ANOTHER_S2), "another_s2"},
           {Extensions::ToMemberString(MEMBER_TYPE(40)), "40"}});
    // Reading is all or nothing: a trailing letter or one step past the largest int gives 0, while
    // spaces around the number are accepted. A caller cannot tell a failure from a real 0.
    for (auto [text, number] : {std::pair("12a", 0), {"", 0}, {" -7 ", -7}, {"2147483648", 0}, {"2147483647", 2147483647}})
        EXPECT_EQ(Extensions::ToInt32(text), number) << text;
    EXPECT_EQ(Extensions::ToLong("9223372036854775808"), 0);
    EXPECT_EQ(Extensions::ToInt32(2.5), 2);
    // Halves go to the even neighbour, so 2.5 becomes 2 and -3.5 becomes -4; cutting off would
    // give -3.
    EXPECT_EQ(Extensions::ToInt32(-3.5), -4);
    EXPECT_EQ(Extensions::ToInt32(3e9), 0);
    // The first element of a key is kept and the order stays.
    EXPECT_EQ(Extensions::DistinctBy(std::vector<std::string>{"a1", "b1", "a2"}, [](const std::string& text) { return text[0]; }),
              (std::vector<std::string>{"a1", "b1"}));
    EXPECT_EQ(Extensions::ToSplitByCount("abcdefg", 3), (std::vector<std::string>{"abc", "def", "g"}));
    // Pieces are counted in characters, not bytes; the emoji takes four bytes in UTF-8 and must
    // not be cut apart.
    EXPECT_EQ(Extensions::ToSplitByCount("a😀b", 1), (std::vector<std::string>{"a", "😀", "b"}));
}

TEST(Debug, LinesBeginWithTheirTag) {
    using enum CDebug::TAG;
    // The space after the tag lies inside the colour markup where there is one.
    Check({{CDebug::GetTAGString(PHOTO_ALBUM), "[PHOTO_ALBUM] "},
           {CDebug::GetTAGString(CDIRECTOR), "<color=#f3a162>[CDIRECTOR] </color>"},
           {CDebug::GetTAGString(CARDMANAGER), "<color=#A4FF00>[CARDMANAGER] </color>"},
           {CDebug::ConvertToWebColor(100, 200, 254), "#64C8FE"}});
}

} // namespace
