/*
 * Checks that a member's sticker layout survives on disk and can be reconciled with the server's
 * list. Each test sets up a Stage over a fresh temporary folder, so nothing carries over on disk.
 * Calls go through CCosmeticManager, and results are judged by what loads back and which files
 * remain. Where a save is unanswered, the order is save, keep the sent layout, then settle with
 * the server's ids.
 */
#include "engine/data/backup.h"
#include "engine/data/files.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "tests/temp_folder.h"
#include <cstdlib>
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(Stickers, AreKeptForEachMemberOnTheDevice) {
    TempFolder temp;
    const std::string& folder = temp.folder;
    Stage stage({.data = folder});
    std::string file = std::string(folder) + "/cosmetic/Cosmetic_StickersInfo_4";
    MEMBER_TYPE member = MEMBER_TYPE::MEMBER_TOVIK;
    std::vector<CosmeticStickerData> stickers(2);
    stickers[0] = {.gdid = 21, .position = {12.5f, -3}, .rotation = 90, .scale = {1, 1}};

    EXPECT_TRUE(CCosmeticManager::LoadStickersData(member).empty());
    CCosmeticManager::SaveStickersDataToClient(member, stickers);
    EXPECT_EQ(CCosmeticManager::LoadStickersData(member), stickers);
    EXPECT_TRUE(CCosmeticManager::LoadStickersData(MEMBER_TYPE::MEMBER_ELVO).empty());

    // Written behind the manager's back, with no depth given, so the 1 read below is a default.
    // The hand-built path must be the one the manager reads for this member.
    WriteWithBackup(file, R"([{"gdid": 5, "position": {"x": 1, "y": 2}}])");
    auto read = CCosmeticManager::LoadStickersData(member);
    ASSERT_EQ(read.size(), 1u);
    EXPECT_EQ(read[0].position.y, 2);
    EXPECT_EQ(read[0].depth, 1);
    WriteWithBackup(file, "not a list");
    EXPECT_TRUE(CCosmeticManager::LoadStickersData(member).empty());
    CCosmeticManager::RemoveStickerData(member);
    EXPECT_EQ(FileLength(file), -1);
}

TEST(Stickers, AreNoReasonToStopTheGameIfTheirFolderCannotBeUsed) {
    TempFolder temp;
    Stage stage({.data = temp.folder});
    WriteFile(CCosmeticManager::GetStickerPath(), "a file in the folder's place");
    MEMBER_TYPE member = MEMBER_TYPE::MEMBER_TOVIK;
    EXPECT_NO_THROW(CCosmeticManager::SettleUnconfirmedStickers(member, {21}));
    EXPECT_NO_THROW(CCosmeticManager::RemoveStickerData(member));
}

TEST(Stickers, OfAnUnansweredSaveCountOnlyIfTheServerHasThem) {
    using Layout = CCosmeticManager::StickerLayout;
    MEMBER_TYPE member = MEMBER_TYPE::MEMBER_TOVIK;
    Layout before{{.gdid = 21, .position = {1, 2}}}, sent{{.gdid = 21, .position = {3, 4}}, {.gdid = 22, .position = {5, 6}}};
    // If the server has only 21, the old layout stays with 21 at {1, 2}. If it has 21 and 22, the
    // sent one wins and 21 moves to {3, 4}.
    std::pair<std::vector<long>, Layout> cases[] = {{{21}, before}, {{21, 22}, sent}};
    for (const auto& [serverIds, expected] : cases) {
        TempFolder temp;
        Stage stage({.data = temp.folder});
        CCosmeticManager::SaveStickersDataToClient(member, before);
        // KeepUnconfirmedStickers is given only the member, so the sent layout must be in the
        // singleton first.
        CCosmeticManager::Instance().change_sticker_Data = sent;
        CCosmeticManager::KeepUnconfirmedStickers(member);
        CCosmeticManager::SettleUnconfirmedStickers(member, serverIds);
        EXPECT_EQ(CCosmeticManager::LoadStickersData(member), expected);
        EXPECT_EQ(FilesBelow(CCosmeticManager::GetStickerPath()).size(), 2u) << "the layout and its backup";
    }
}

} // namespace
