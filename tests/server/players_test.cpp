// The players' files.
#include "server/players.h"
#include "engine/data/backup.h"
#include "engine/data/files.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

// One player has sent another a gift, which is not saved yet.
struct GiftBetweenPlayers : testing::Test {
    // Saves both accounts without the gift, so that the edits below are all that is still unsaved.
    GiftBetweenPlayers() {
        players.Commit();
        (*players.Edit(giver))["gift"] = "sent";
        (*players.Edit(taker))["gift"] = "received";
    }

    std::string FileOf(long uid) const { return temp.folder + "/" + std::to_string(uid) + ".json"; }

    // The order of these members matters: the players need the folder's path, and the two numbers
    // need the players.
    TempFolder temp;
    Players players{temp.folder};
    // Asking for an unknown account creates it, which is where its uid comes from.
    long giver = players.EditAccount("giver")["uid"].Int();
    long taker = players.EditAccount("taker")["uid"].Int();
};

TEST_F(GiftBetweenPlayers, IsSavedForBothOrForNeither) {
    // A directory at this name keeps the taker's new file from being written, and with something
    // in it a plain remove does not clear it away.
    std::filesystem::create_directories(FileOf(taker) + ".new/in the way");
    EXPECT_ANY_THROW(players.Commit());
    EXPECT_FALSE(std::filesystem::exists(FileOf(giver) + ".new")) << "it would keep a full disk full";
    // A second Players reads what is on the disk, not the edits that the first one has in memory.
    EXPECT_FALSE(Players(temp.folder).All().at(giver)["gift"].Exists());
}

// A kill leaves the same files as a folder that keeps one of them from being replaced.
TEST_F(GiftBetweenPlayers, IsCompletedAtTheNextStartAfterAKillHasHalvedIt) {
    std::string blocked = engine::BackupPath(FileOf(taker));
    // Whatever is at the backup's path must go first, or the directory could not take its place.
    engine::DeleteAll(blocked);
    std::filesystem::create_directories(blocked + "/in the way");
    EXPECT_ANY_THROW(players.Commit());
    // The obstacle is removed before the restart, which then has to finish the save from the files
    // that are left.
    engine::DeleteAll(blocked);

    Players restarted(temp.folder);
    EXPECT_EQ(restarted.All().at(giver)["gift"].Text(), "sent");
    EXPECT_EQ(restarted.All().at(taker)["gift"].Text(), "received");
}

// Each of these is what a power failure, a full disk or a worn one leaves of a player's file and its backup.
TEST(PlayerFiles, NoSavedPlayerIsEverReplacedByANewOne) {
    // These two are markers, not contents, and the loop compares them by address: Whole leaves the
    // file as it was saved, and Missing deletes it.
    constexpr const char *Whole = nullptr, *Missing = "missing";

    // The saved state has 300 gold and a last_access of 7. A file with 900 gold and the same 7
    // gives way to the backup, but one with 8 is newer and keeps its 900.
    struct {
        const char *file, *backup;
        // What the player has afterwards. Only a new one has none.
        long gold;
    } cases[] = {{Whole, Missing, 300},
                 {Whole, "000", 300},
                 {Missing, Whole, 300},
                 {"", Whole, 300},
                 {R"({"uid": "10000001", "pid": "P1", "gold": 900, "last_access": 7})", Whole, 300},
                 {R"({"uid": "10000001", "pid": "P1", "gold": 900, "last_access": 8})", Whole, 900}, // by a server without backups
                 {"", Missing, 0},
                 {Missing, "000", 0},
                 {R"({"uid": "10000001", "pid": "P1", "go)", "000", 0}};

    for (const auto& [file, backup, gold] : cases) {
        TempFolder temp;
        // The first account in an empty folder gets this uid, so the path is known in advance.
        std::string path = temp.folder + "/10000001.json";
        {
            Players players(temp.folder);
            players.EditAccount("P1")["gold"] = 300;
            players.EditAccount("P1")["last_access"] = 7;
            players.Commit();
        }
        for (auto [content, damaged] : {std::pair(file, path), {backup, engine::BackupPath(path)}}) {
            if (content == Missing) engine::DeleteAll(damaged);
            else if (content != Whole) engine::WriteFile(damaged, content);
        }
        // Taken before the second Players opens the folder, to be compared with the file after its
        // Commit.
        std::string left = engine::ReadFile(path).value_or(Missing);

        Players players(temp.folder);
        // Asked before EditAccount, which gives P1 a new player if none can be read. It must be
        // true even for an empty file, which cannot say whose it was.
        EXPECT_EQ(players.MayBeDamaged("P1"), gold == 0) << left;
        EXPECT_EQ(players.EditAccount("P1")["gold"].Int(), gold) << left;
        players.Commit();
        if (gold == 0) EXPECT_EQ(engine::ReadFile(path).value_or(Missing), left) << "it stays for repair";
    }
}

TEST(PlayerFiles, ADamagedPlayerKeepsNobodyElseFromPlaying) {
    TempFolder temp;
    std::string damaged = R"({"uid": "10000001", "pid": "P1", "go)";
    engine::WriteFile(temp.folder + "/10000001.json", damaged);
    Players players(temp.folder);
    // P2 is new and needs a uid of its own: taking the one in the damaged file's name would
    // overwrite that file.
    players.EditAccount("P2")["gold"] = 5;
    players.Commit();
    EXPECT_EQ(Players(temp.folder).EditAccount("P2")["gold"].Int(), 5);
    EXPECT_EQ(engine::ReadFile(temp.folder + "/10000001.json"), damaged);
}

TEST_F(AccountFixture, AFriendWhoseStateCannotBeReadIsLeftOut) {
    constexpr long UnreadableId = 99;
    // Adds a friend whose uid belongs to no account here.
    call.player["friends"].FindOrAdd("uid", UnreadableId);
    EXPECT_EQ(Send(PacketId::FRIEND_LIST)["friends"]["list"].Size(), 0);
    EXPECT_NO_THROW(RunHook(&Feature::onNewDay, call));
}

} // namespace
} // namespace server
