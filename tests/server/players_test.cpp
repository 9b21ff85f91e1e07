// The players' files.
#include "server/players.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

namespace server {
namespace {

TEST(PlayerFiles, AChangeOfTwoPlayersIsSavedForBothOrForNeither) {
    TempFolder temp;
    Players players(temp.folder);
    long giver = players.EditAccount("giver")["uid"].Int();
    long taker = players.EditAccount("taker")["uid"].Int();
    players.Commit();

    (*players.Edit(giver))["gift"] = "sent";
    (*players.Edit(taker))["gift"] = "received";
    std::filesystem::create_directories(temp.folder + "/" + std::to_string(taker) + ".json.new/in the way");
    EXPECT_ANY_THROW(players.Commit());
    EXPECT_FALSE(Players(temp.folder).All().at(giver)["gift"].Exists());
}

} // namespace
} // namespace server
