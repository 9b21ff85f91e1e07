/*
 * Checks how photos use up spare copies of member cards, how a copy is kept for one photo, and
 * when rewards are paid. A test first sets the number of copies, then sends album packets and
 * compares the codes of their refusals. Where a request is repeated, the goods owned afterwards
 * are compared, because they show whether it was carried out twice.
 */
#include "tests/server/account_fixture.h"

namespace server {
namespace {

// The demo's first set: photo 101 needs the three starting cards below, 102 and 103 need practice cards.
constexpr long Bexo = 301100007, Dravo = 303100005, Tovik = 304100004;
constexpr long PelunPractice = 302100201, ElvoPractice = 305100201, FenroPractice = 306100201, GavroPractice = 307100201;

struct AlbumRules : AccountFixture {
    // Gives only the difference, since the tutorial may already have given the card: with 1 owned
    // and 3 wanted, 2 are added.
    void Own(std::initializer_list<long> cards, long copies) {
        for (long card : cards) Give(call, {{GoodsType::MEMBER_CARD, card, copies - Owned(call, GoodsType::MEMBER_CARD, card)}});
    }

    ErrorCode Ask(PacketId id, long set, long photo = 0) {
        return RefusalOf([&] { Send(id, Json::Object({{"gdid", set}, {"idx", photo}})); });
    }

    ErrorCode Lock(long type, long photo, long card) {
        return RefusalOf([&] { Send(PacketId::ALBUM_LOCK, Json::Object({{"type", type}, {"album", photo}, {"card", card}})); });
    }
};

TEST_F(AlbumRules, APhotoUsesSpareCopiesOnceAndLeavesTheLastOne) {
    Own({Bexo, Dravo}, 3);
    EXPECT_EQ(Ask(PacketId::ALBUM_SNAPSHOT, 1, 101), INVALID_ACTION) << "Tovik has no spare copy";
    Own({Tovik}, 3);
    EXPECT_EQ(Ask(PacketId::ALBUM_SNAPSHOT, 2, 101), INVALID_ARGUMENT) << "the photo is in another set";
    EXPECT_EQ(Ask(PacketId::ALBUM_SNAPSHOT, 1, 101), SUCCESS);
    Ask(PacketId::ALBUM_SNAPSHOT, 1, 101);
    EXPECT_EQ(Owned(call, GoodsType::MEMBER_CARD, Bexo), 2);
}

TEST_F(AlbumRules, LockedCopiesServeOnlyTheirOwnPhoto) {
    // Two copies leave one to spare. Once it is locked for photo 108, photo 102 can neither lock
    // nor use it until type 0 releases it.
    Own({PelunPractice, ElvoPractice}, 2);
    EXPECT_EQ(Lock(1, 101, PelunPractice), INVALID_ARGUMENT) << "that photo does not need the card";
    EXPECT_EQ(Lock(1, 108, PelunPractice), SUCCESS);
    EXPECT_EQ(Lock(1, 102, PelunPractice), INVALID_ACTION);
    EXPECT_EQ(Ask(PacketId::ALBUM_SNAPSHOT, 1, 102), INVALID_ACTION);
    EXPECT_EQ(Lock(0, 108, PelunPractice), SUCCESS);
    EXPECT_EQ(Lock(1, 102, PelunPractice), SUCCESS);
    EXPECT_EQ(Ask(PacketId::ALBUM_SNAPSHOT, 1, 102), SUCCESS);
    // Taking the photo uses up the locked copy, so its lock must go as well.
    EXPECT_TRUE((*call.player["mcards"].Find("gdid", PelunPractice))["album_lock"].Items().empty());
}

TEST_F(AlbumRules, RewardsNeedTheirPhotosAndAreGivenOnce) {
    constexpr long MediumNote = 101600002;
    // One spare copy of each card is enough for photos 101 to 103 together.
    Own({Bexo, Dravo, Tovik, PelunPractice, ElvoPractice, FenroPractice, GavroPractice}, 2);
    long notes = Owned(call, GoodsType::ITEM, MediumNote);
    EXPECT_EQ(Ask(PacketId::ALBUM_REWARD, 1, 102), INVALID_ACTION);
    Ask(PacketId::ALBUM_SNAPSHOT, 1, 102);
    EXPECT_EQ(Ask(PacketId::ALBUM_REWARD, 1, 102), SUCCESS);
    Ask(PacketId::ALBUM_REWARD, 1, 102);
    EXPECT_EQ(Owned(call, GoodsType::ITEM, MediumNote), notes + 5);

    EXPECT_EQ(Ask(PacketId::ALBUM_SET_REWARD, 1), INVALID_ACTION);
    Ask(PacketId::ALBUM_SNAPSHOT, 1, 101);
    Ask(PacketId::ALBUM_SNAPSHOT, 1, 103);
    EXPECT_EQ(Ask(PacketId::ALBUM_SET_REWARD, 1), SUCCESS);
}

} // namespace
} // namespace server
