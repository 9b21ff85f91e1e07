// The rules that all features of the server share.
#include "engine/data/files.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

using enum GoodsType;
using ServerRules = AccountFixture;

// The tests count on the account holding exactly one of these: paying two is refused, paying one
// takes the last.
constexpr long NameTag = 101640001;

TEST_F(ServerRules, FreeGemsAreSpentFirstAndNothingIsOverdrawn) {
    call.Info().Merge(Json::Object({{"gem", 300}, {"gem_e", 100}, {"gem_p", 200}, {"gold", 10}}));
    // The 100 in gem_e go first and the other 30 come from gem_p, which leaves 0 and 170; gem
    // stays the sum of both.
    Pay(call, {GEM, 0, 130});
    EXPECT_EQ(call.Info()["gem"].Int(), 170);
    EXPECT_EQ(call.Info()["gem_e"].Int(), 0);
    EXPECT_EQ(call.Info()["gem_p"].Int(), 170);
    // The log holds changes, not amounts, so its two parts add up to a negative number.
    EXPECT_EQ(call.LogContext()["UseFreeCrystal"].Int() + call.LogContext()["UsePaidCrystal"].Int(), -130);
    EXPECT_EQ(RefusalOf([&] { Pay(call, {GOLD, 0, 11}); }), LEAKAGE_GAMEMONEY);
    // Subtracting -5 would add gold, so a negative price is refused as an argument and not as a
    // lack of money.
    EXPECT_EQ(RefusalOf([&] { Pay(call, {GOLD, 0, -5}); }), INVALID_ARGUMENT);
    EXPECT_EQ(RefusalOf([&] { Pay(call, {ITEM, NameTag, 2}); }), INVALID_ACTION);
    EXPECT_EQ(RefusalOf([&] { Give(call, {{ITEM, 42, 1}}); }), GAMEDATA_INVALID_IDX);
}

TEST_F(ServerRules, TheLastOfAnItemLeavesTheInventoryAndTheAnswerSaysSo) {
    Pay(call, {ITEM, NameTag, 1});
    EXPECT_EQ(call.player["items"].Find("gdid", NameTag), nullptr);
    // The item's row is gone from the account, so the answer must still name the item, with a
    // count of 0.
    EXPECT_EQ(Json(call.common)["rw"]["items"][0]["inven"]["cnt"].Int(), 0);
}

TEST_F(ServerRules, LevelsFollowTheTable) {
    const Table& levels = call.Table("ExpData");
    call.Info()["ap"] = 1;
    // EXP is what one level needs, not a running total. The sum for levels 1 and 2 lifts the
    // account two levels at once, and the 7 left over count towards the next.
    Give(call, {{ACCOUNT_EXP, 0, levels.At(1).Int("EXP") + levels.At(2).Int("EXP") + 7}});
    EXPECT_EQ(call.Info()["lv"].Int(), 3);
    EXPECT_EQ(call.Info()["exp"].Int(), 7);
    // A level-up fills the points to the new level's maximum, which the 1 set above makes visible.
    EXPECT_EQ(call.Info()["ap"].Int(), levels.At(3).Int("Max_AP"));
}

TEST_F(ServerRules, ActionPointsComeBackAndKeepTheBegunPeriod) {
    long period = call.SettingValue("AP_CHARGING_SECONDS"), full = call.Table("ExpData").At(1).Int("Max_AP");
    // The account carries stale sevens here, while the expected counts come from the setting and
    // the level table, so the refill must go by those.
    call.Info().Merge(Json::Object({{"ap_loop_secs", 7}, {"ap_max", 7}})); // as the tables once were
    RefillActionPoints(call);
    Pay(call, {AP, 0, full});
    // Two and a half periods bring two points, and the begun half is carried on. With a period of
    // 300 seconds, 750 seconds would give 2 points and leave 150.
    call.now += period * 5 / 2;
    RefillActionPoints(call);
    EXPECT_EQ(InfoRecord(call)["ap"].Int(), 2);
    EXPECT_EQ(InfoRecord(call)["ap_leave_secs"].Int(), period / 2);
    // A whole day fills the points, which stop at the maximum; then no period is running and the
    // seconds are 0.
    call.now += 24 * 60 * 60;
    RefillActionPoints(call);
    EXPECT_EQ(InfoRecord(call)["ap"].Int(), full);
    EXPECT_EQ(InfoRecord(call)["ap_leave_secs"].Int(), 0);
    EXPECT_EQ(call.Setting("AP_CHARGING_MIMUTE").Int("str_value"), 1) << "the game would count another number of points a period";
}

TEST_F(ServerRules, TheDayChangesAtFive) {
    // The clock starts at noon, 17 hours before five. One second before five it is still day 0,
    // and at five sharp day 1 begins.
    EXPECT_EQ(call.SecondsToNextDay(), 17 * 60 * 60);
    call.now += call.SecondsToNextDay() - 1;
    EXPECT_EQ(call.AccountDay(), 0);
    call.now += 1;
    EXPECT_EQ(call.AccountDay(), 1);
}

// Returns the bytes of a table's file. The first row names the columns.
std::string Packed(const std::vector<std::vector<std::string>>& rows) {
    std::string bytes;
    auto addCount = [&](size_t count) {
        // The file holds counts of four bytes, whatever the size of size_t.
        auto stored = std::int32_t(count);
        bytes.append(reinterpret_cast<char*>(&stored), sizeof stored);
    };
    addCount(rows.front().size());
    // The row count leaves out the row of names, although its cells are written like those of the
    // other rows.
    addCount(rows.size() - 1);
    for (const std::vector<std::string>& row : rows)
        for (const std::string& text : row) {
            // Each cell is its length and then its bytes: "100" becomes the count 3 and three
            // characters.
            addCount(text.size());
            bytes += text;
        }
    return bytes;
}

TEST_F(ServerRules, ABoxGivesItsSureRowsAndOneOtherByRate) {
    // The row with rate 0 is the sure one; the other two share the second place at 9 to 1.
    engine::WriteFile(folder + "/gd/droplist.bytes", Packed({{"box_id", "product_type", "product_id", "product_count", "rate"},
                                                             {"1", "5", "0", "100", "0"},
                                                             {"1", "6", "0", "1", "9"},
                                                             {"1", "6", "0", "50", "1"}}));
    // The tables are read only now, after the file was written, and the call below uses them in
    // place of the fixture's.
    Tables boxes(folder + "/gd");
    Call opening{request, call.player, players, boxes, cdn, Noon, 1};
    int rare = 0;
    for (int i = 0; i < 1000; ++i) {
        std::vector<Goods> dropped = Drop(opening, 1);
        ASSERT_EQ(dropped.size(), 2u);
        ASSERT_EQ(dropped[0].type, GOLD);
        rare += dropped[1].count == 50;
    }
    // One in ten of 1000 draws is 100. The standard deviation is about 9.5, so a margin of 35
    // rarely fails by chance.
    EXPECT_NEAR(rare, 100, 35);
}

TEST_F(ServerRules, ARollBackAlsoRestoresOtherPlayers) {
    // This is the state that the roll-back returns to; the mail and the new account below come
    // after it.
    players.Commit();
    long other = players.All().rbegin()->first;
    ASSERT_NE(other, call.player["uid"].Int()) << "the demo has other players";
    SendMail(call, *players.Edit(other), "Subject", {AP, 0, 1});
    players.EditAccount("somebody new");
    players.RollBack();
    EXPECT_EQ(players.All().rbegin()->first, other);
    EXPECT_TRUE(players.All().at(other)["mail"].Items().empty());
}

TEST(ServerFeatures, TwoHandlersForOnePacketStopTheStart) {
    // Listing one feature twice is enough to give TOP two handlers.
    Feature feature{.packets = {{PacketId::TOP, [](Call&) {}}}};
    EXPECT_THROW(CollectHandlers({feature, feature}), std::runtime_error);
}

} // namespace
} // namespace server
