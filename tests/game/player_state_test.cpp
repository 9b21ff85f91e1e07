// The player and the members, as the server's answers change them.
#include "engine/data/files.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/player/state/require_manager.h"
#include "game/quests/achieve_data_manager.h"
#include "game/quests/achievement_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/temp_folder.h"
#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

using namespace game;

namespace {

using enum PLAYER_STATUS;

// Sends a record the way an answer of the server goes, from text through PlayerDB into the player,
// so the reading of odd values is tested along with the storing.
void Take(const char* record) { CPlayer::SetPlayerDB(Json::Parse(record).As<PlayerDB>()); }

long Number(PLAYER_STATUS status) { return CPlayer::GetStatusValue(status); }

// Guards against work that grows with the square of the input, both for repeated keys and for the
// list of tutorial ids.
TEST(PlayerState, AHugeRecordIsTakenInLinearTime) {
    Stage stage;
    std::string record = "{";
    for (int i = 0; i < 100'000; ++i) record += R"("LV":7,)";
    // The first id is written without a comma, so that the loop can put one before each of the
    // others. That makes 200,000 different ids, from 0 to 199,999.
    record += R"("tutorial_random":[0)";
    for (int id = 1; id < 200'000; ++id) record += "," + std::to_string(id);
    // Measures processor time and not time on the clock, and starts after the text is built, so a
    // busy machine disturbs the limit less.
    std::clock_t start = std::clock();
    Take((record + "]}").c_str());
    EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 3) << "a search for each entry takes a minute";
    EXPECT_EQ(Number(LV), 7);
    EXPECT_EQ(CPlayer::TutorialRandom().size(), 200'000u);
}

TEST(PlayerState, ARecordChangesWhatItCarriesRightly) {
    Stage stage;
    // The ap value is a number written as text and is still taken. The pic value does not fit 32
    // bits. The tutorial id 5 comes twice and is kept once.
    Take(R"({"uid": "u7", "nick": "Mina", "comment": "hello", "pic": 310004001000, "exp": 40, "exp_max": 100, "gold": 500, "gem": 30,
             "ap": "20", "ap_leave_secs": 12.5, "ap_loop_secs": 300, "ap_max": 60, "achv": {"lv": 3, "exp": 5}, "tutorial": 1500,
             "tutorial_random": [5, 9, 5]})");
    EXPECT_EQ(CPlayer::GetStatusLoginValue(USER_ID), "u7");
    EXPECT_EQ(Number(PROFILEIMAGE), 310004001000);
    EXPECT_EQ(Number(AP), 20);
    // Halves go to the even neighbour: 12.5 becomes 12 here, and 13.5 becomes 14 in the second
    // record.
    EXPECT_EQ(Number(AP_LEAVE_SEC), 12);
    EXPECT_EQ(CPlayer::TutorialRandom(), (std::vector<long>{5, 9}));

    // Most of these values are empty, negative or of the wrong kind and must leave the old ones
    // alone. The gold, ap_leave_secs, the achievement exp and the tutorial id 11 are good and must
    // get through in the same record.
    Take(R"({"nick": "", "comment": null, "pic": -1, "exp": {"a": 1}, "gold": 700, "gem": "many", "ap": "x", "ap_leave_secs": 13.5,
             "ap_max": null, "achv": {"lv": 0, "exp": 6}, "tutorial": -1, "tutorial_random": [9, 11], "nobody knows": [1]})");
    EXPECT_EQ(CPlayer::GetStatusLoginValue(NICK), "Mina");
    EXPECT_EQ(std::string(CPlayer::Instance().IntroduceMent), "hello");

    struct {
        PLAYER_STATUS Status;
        long Value;
    } kept[] = {{PROFILEIMAGE, 310004001000}, {EXP, 40},    {GAME_MONEY, 700},  {GEM, 30},        {AP, 20},        {AP_LEAVE_SEC, 14},
                {AP_LOOP_SEC, 300},           {AP_MAX, 60}, {ACHIEVE_LEVEL, 3}, {ACHIEVE_EXP, 6}, {TUTORIAL, 1500}};

    for (auto [status, value] : kept) EXPECT_EQ(Number(status), value) << NameOf(NamesOf(status), long(status));
    // The gold before the change from 500 to 700.
    EXPECT_EQ(CSharedParameter::Instance().prevGold, 500);
    // New ids join the old ones; the list is not replaced.
    EXPECT_EQ(CPlayer::TutorialRandom(), (std::vector<long>{5, 9, 11}));
    // A text has no number, so asking for one gives -1, as does a status that no record has set.
    // The other way round, the text of a number is empty.
    EXPECT_EQ(Number(INTRODUCE_MENT), -1);
    EXPECT_EQ(Number(COPPA), -1);
    EXPECT_TRUE(CPlayer::GetStatusLoginValue(LV).empty());
}

// Json() holds nothing. Given straight to SetStatusValue, it resets some values, while others
// ignore it: AP and gold fall to 0, the loop time to -1, and the exp keeps its 20.
TEST(PlayerState, NothingIsAValueForSome) {
    Stage stage;
    for (PLAYER_STATUS status : {AP, AP_LOOP_SEC, GAME_MONEY, EXP}) {
        CPlayer::SetStatusValue(status, 20);
        CPlayer::SetStatusValue(status, Json());
    }
    EXPECT_EQ(Number(AP), 0);
    EXPECT_EQ(Number(AP_LOOP_SEC), -1);
    EXPECT_EQ(Number(GAME_MONEY), 0);
    EXPECT_EQ(Number(EXP), 20);
    EXPECT_EQ(CSharedParameter::Instance().prevAP, 0);
    // The gold remembers the 20 it had before it was reset, whereas prevAP ends at 0.
    EXPECT_EQ(CSharedParameter::Instance().prevGold, 20);
}

TEST(PlayerState, TheLevelAndTheMileageBeforeTheLastChange) {
    struct Step {
        const char* Record;
        long Now, Before;
    };

    // Starts a new stage for each list of steps, then takes the records one by one and checks the
    // value and the one before it after each. The steps of a list build on each other.
    auto expect = [](PLAYER_STATUS now, PLAYER_STATUS before, std::vector<Step> steps) {
        Stage stage;
        for (const Step& step : steps) {
            Take(step.Record);
            EXPECT_EQ(Number(now), step.Now) << step.Record << Number(now) << " " << Number(before);
            EXPECT_EQ(Number(before), step.Before) << step.Record << Number(now) << " " << Number(before);
        }
    };
    // The same level sent again keeps the one before it, so 2 after 2 still shows 1. A record
    // without a level ends the change, and both become 3.
    expect(LV, PRE_LV, {{R"({"lv": 1})", 1, 1}, {R"({"lv": 2})", 2, 1}, {R"({"lv": 2})", 2, 1}, {R"({"lv": 3})", 3, 2}, {"{}", 3, 3}});
    expect(LV, PRE_LV, {{R"({"lv": 5})", 5, 0}});
    // The mileage differs from the level here: the same 30 sent again already moves the value
    // before it from 0 to 30.
    expect(GACHA_MILEAGE, PRE_GACHA_MILEAGE,
           {{R"({"mileage": 0})", 0, 0}, {R"({"mileage": 30})", 30, 0}, {R"({"mileage": 30})", 30, 30}, {"{}", 30, 30}});
}

TEST(PlayerState, MeetsARequirementFromItsValueOn) {
    Stage stage;
    Take(R"({"gold": 500, "lv": 15, "tutorial": 2100, "achv": {"lv": 4}, "gem": 0, "ap": 7, "starpt": 3, "mileage": 9})");
    using enum CHECK_TYPES;

    // For a currency, Value2 is the amount needed, and exactly that amount is enough. For LEVEL,
    // Value1 is the lowest and Value2 the highest level, both included, with 0 for no upper end:
    // level 15 passes 10 to 15 and fails 10 to 14. The types that cannot be met here fail even
    // when they ask for 0.
    struct {
        CHECK_TYPES Type;
        long Value1, Value2;
        bool Passes;
    } cases[] = {
        {CHECK_TYPES::GOLD, 0, 500, true},
        {CHECK_TYPES::GOLD, 0, 501, false},
        {CHECK_TYPES::GOLD, 1, 0, false},
        {CHECK_TYPES::AP, 0, 7, true},
        {CHECK_TYPES::HEART, 0, 4, false},
        {CHECK_TYPES::GACHA_MILEAGE, 0, 9, true},
        {PVP_POINT, 0, 0, false},
        {LEVEL, 10, 0, true},
        {LEVEL, 10, 15, true},
        {LEVEL, 10, 14, false},
        {LEVEL, 16, 0, false},
        {CHECK_TYPES::TUTORIAL, 1500, 0, true},
        {CHECK_TYPES::ACHIEVE_LEVEL, 4, 0, true},
        {CHECK_TYPES::ACHIEVE_LEVEL, 5, 0, false},
        {ACHIEVEMENT, 1, 0, false},
        {MEMBER_INTIMACY_LV, 0, 0, false},
        {CARD_LV, 0, 0, false},
        {NULL_, 0, 0, false},
    };

    for (const auto& each : cases)
        EXPECT_EQ(CRequireManager::CheckCondition(each.Type, each.Value1, each.Value2), each.Passes)
            << NameOf(NamesOf(each.Type), long(each.Type)) << " " << each.Value1 << " " << each.Value2;
    // A price of 0 is covered by 0 gems, but a currency that the player cannot hold fails even
    // then.
    EXPECT_TRUE(CPlayer::CheckMyMoney(CURRENCY_TYPE::GEM, 0));
    EXPECT_TRUE(CPlayer::CheckMyMoney(CURRENCY_TYPE::GOLD, 500));
    EXPECT_FALSE(CPlayer::CheckMyMoney(CURRENCY_TYPE::CLOUD, 0));

    // The mission's category tells in which list to look for it, so it is set before the checks.
    CAchieveDataManager::Instance().AchieveMissionDataDic[31].AchieveMissionCategory = 2;
    EXPECT_FALSE(CRequireManager::CheckCondition(ACHIEVEMENT, 31, 0));
    // Lists are kept by category and then by mission. An entry that is present counts as achieved,
    // even an empty one.
    CAchievementManager::Instance().AchieveList[2][31] = {};
    EXPECT_TRUE(CRequireManager::CheckCondition(ACHIEVEMENT, 31, 0));
}

TEST(Members, RememberTheIntimacyBeforeAnAnswer) {
    Stage stage;
    auto take = [](const char* record, bool isLogin = false) {
        CMemberManager::SetIntimacyData(Json::Parse(record).As<PlayerDB>(), isLogin);
    };
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_PELUN);
    // Holds the member by reference, so each call sees its state after the latest answer.
    auto expect = [member](int preLevel, long pre, long preMax, int level, long now, long max) {
        EXPECT_EQ(member->preIntimacyLevel, preLevel);
        EXPECT_EQ(member->preIntimacy, pre);
        EXPECT_EQ(member->preIntimacyMax, preMax);
        EXPECT_EQ(member->IntimacyLevel, level);
        EXPECT_EQ(member->Intimacy, now);
        EXPECT_EQ(member->Intimacy_Max, max);
    };
    // At a login there is nothing to compare with, so the values before equal the new ones. The
    // entry for 9 belongs to no member and must do no harm.
    take(R"({"intimacy": [{"btid": 2, "lv": 3, "exp": 40, "exp_max": 100}, {"btid": 9, "lv": 1}]})", true);
    expect(3, 40, 100, 3, 40, 100);
    take(R"({"intimacy": [{"btid": 2, "lv": 4, "exp": 10, "exp_max": 150}]})");
    expect(3, 40, 100, 4, 10, 150);
    // A member that the answer leaves out keeps its value.
    take(R"({"intimacy": [{"btid": 2, "exp_max": 160}]})");
    // Only the maximum was sent, so level 4 and intimacy 10 stay. The values before are those that
    // the previous answer left: 4, 10 and 150.
    expect(4, 10, 150, 4, 10, 160);
    // An answer without intimacy still moves the values before up to the present ones, so 150
    // becomes 160 there.
    take("{}");
    expect(4, 10, 160, 4, 10, 160);
}

TEST(Members, StickersStayWhereThePlayerPutThem) {
    TempFolder temp;
    const std::string& folder = temp.folder;
    // The layouts are written below the data folder, which is why the stage gets the temporary
    // one.
    Stage stage({.data = folder});
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_TOVIK);
    auto placed = [member](int at) { return member->equip_cosmetic_sticker_Data[at]; };

    std::vector<CosmeticStickerData> arranged = {{.gdid = 11, .position = {40, 5}, .depth = 2}, {.gdid = 12, .position = {-8, 0}}};
    CCosmeticManager::SaveStickersDataToClient(member->MemberType, arranged);
    // The ids match the saved layout in number and order, so positions and depths come back from
    // the file.
    member->SetCosmeticStickerData({11, 12});
    EXPECT_EQ(member->equip_cosmetic_sticker_Data, arranged);
    member->SetCosmeticStickerData({12, 11});
    EXPECT_EQ(placed(0).gdid, 12);
    EXPECT_EQ(placed(0).position, StickerPair()) << "stickers in another order start with a new layout";
    // In a new layout the depth counts up from 1 in the order of the ids.
    EXPECT_EQ(placed(0).depth, 1);
    EXPECT_EQ(placed(1).depth, 2);
    // The new layout has also been written to the file, replacing the old arrangement.
    EXPECT_EQ(CCosmeticManager::LoadStickersData(member->MemberType), member->equip_cosmetic_sticker_Data);
    // The 4 at the end of the name is Tovik's number. A file that cannot be read must lead to a
    // new layout and not to a lost sticker.
    WriteFile(std::string(folder) + "/cosmetic/Cosmetic_StickersInfo_4", "{damaged");
    member->SetCosmeticStickerData({7});
    EXPECT_EQ(member->equip_cosmetic_sticker_Data.size(), 1);
    EXPECT_EQ(placed(0).gdid, 7);
    // Taking off all stickers clears the file as well, or the old layout would come back later.
    member->SetCosmeticStickerData({});
    EXPECT_TRUE(member->equip_cosmetic_sticker_Data.empty());
    EXPECT_TRUE(CCosmeticManager::LoadStickersData(member->MemberType).empty());

    // An empty place for clothes gives -1, but stickers give 0, as they are kept in a list of
    // their own.
    EXPECT_EQ(member->GetEquipCosmeticID(COSMETIC_ITEM_TYPE::COSMETIC_HEAD), -1);
    EXPECT_EQ(member->GetEquipCosmeticID(COSMETIC_ITEM_TYPE::COSMETIC_STICKER), 0);
}

TEST(Members, HaveOneOrderOnTheScreens) {
    Stage stage;
    // Going from index to member and back must give the same index, which also shows that no two
    // places hold the same member.
    for (int index = 0; index < 8; ++index) EXPECT_EQ(CMemberManager::GetMemberIndex(CMemberManager::GetMemberType(index)), index);
    EXPECT_EQ(CMemberManager::GetMemberType(0), MEMBER_TYPE::MEMBER_TOVIK);
    // An index past the end gives MEMBER_QUELT, which has no data of its own, so the result of
    // GetMemberData must be checked before use.
    EXPECT_EQ(CMemberManager::GetMemberType(8), MEMBER_TYPE::MEMBER_QUELT);
    EXPECT_FALSE(CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_QUELT));
}

TEST(PlayerLevels, TheFirstRowOfALevelCounts) {
    Stage stage;
    // Both tables get the same rows, and each load takes its own column. Level 2 comes twice, and
    // its second row must not replace 120 with 7.
    for (const char* table : {EDataDefine::DATA_TABLE_EXP, EDataDefine::DATA_TABLE_INTIMACY_EXP})
        SetTable(table, {"Lv", "EXP", "Intimacy_Exp"}, {{"10", "500", "900"}, {"2", "120", "150"}, {"2", "7", "7"}});
    CPlayerDataManager::LoadExpData();
    CPlayerDataManager::LoadIntimacyData();
    stage.Step();
    EXPECT_EQ(CPlayerDataManager::GetExpData(2)->Exp, 120);
    EXPECT_FALSE(CPlayerDataManager::GetExpData(3));
    // The highest level and not the number of rows or the last row, as level 10 stands first.
    EXPECT_EQ(CPlayerDataManager::GetIntimacyMaxLevel(), 10);
}

TEST(PlayerRecord, ANickThatIsNoTextChangesNothing) {
    Stage stage;
    // An object or a list cannot be read as a name, so the nick from the first record stays.
    for (const char* record : {R"({"nick": "Dawn"})", R"({"nick": {"a": 1}})", R"({"nick": [1]})"})
        CPlayer::SetPlayerDB(Json::Parse(record).As<PlayerDB>());
    EXPECT_EQ(CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK), "Dawn");
}

TEST(MemberIcons, AnUnknownKindHasNone) {
    Stage stage;
    // The result is empty for a kind that does not exist, so a caller has to check it before using
    // it as an index.
    EXPECT_FALSE(CMemberManager::GetMemberIconIndex(MEMBER_TYPE::MEMBER_BEXO, false, MEMBER_ICON_TYPE(1 << 28)));
}

} // namespace
