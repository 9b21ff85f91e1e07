// The server's rules for the closet and the archive.
#include "tests/server/account_fixture.h"

namespace server {
namespace {

using Wardrobe = AccountFixture;

TEST_F(Wardrobe, OnlyOwnedAndFittingThingsCanBeWorn) {
    // The id that is accepted as "upper" in the first case is refused as "head" in the fourth, so
    // the place is checked as well as the owner. In the last case JSON turns \n into a line break,
    // which must not hide the word.
    std::pair<const char*, ErrorCode> cases[] = {
        {R"({"btid": 4, "upper": 204000203, "bottom": 204000004, "bg": 204000905, "sticker": "208100001,208100001"})", SUCCESS},
        {R"({"btid": 4, "upper": 204000303})", INVALID_ARGUMENT},
        {R"({"btid": 4, "upper": 201000203})", INVALID_ARGUMENT},
        {R"({"btid": 4, "head": 204000203})", INVALID_ARGUMENT},
        {R"({"btid": 4, "txt_box": 440000954})", INVALID_ARGUMENT},
        {R"({"btid": 4, "txt_box": 440000951, "txt": "stu\npid"})", PROHIBITED_WORD}};
    for (auto [request, code] : cases)
        EXPECT_EQ(RefusalOf([&] { Send(PacketId::COSTUME_SET_COS, Json::Parse(request)); }), code) << request;
}

TEST_F(Wardrobe, AnOlderAccountGetsTheFirstClothesThatWereAddedLater) {
    constexpr long Cap = 201000002;
    // Makes the account look like one from before the cap was added.
    call.player["costumes"].RemoveAll("gdid", Cap);
    Send(PacketId::ON_LOGIN);
    EXPECT_EQ(Owned(call, GoodsType::COSTUME, Cap), 1);
    // The cap comes without a reward notice in the answer.
    EXPECT_FALSE(Json(call.common)["rw"]);
    Send(PacketId::ON_LOGIN);
    EXPECT_EQ(Owned(call, GoodsType::COSTUME, Cap), 1);
}

TEST_F(Wardrobe, ACollectionPaysOnceAndOnlyWhenComplete) {
    auto claim = [this](long id) { return RefusalOf([&] { Send(PacketId::COLLECTION_REWARD, Json::Object({{"gdid", id}})); }); };
    EXPECT_EQ(claim(4), INVALID_ACTION);
    // These three costumes complete collection 4, which is at index 3 in the list read below.
    Give(call, {{GoodsType::COSTUME, 202000302, 1}, {GoodsType::COSTUME, 202000303, 1}, {GoodsType::COSTUME, 202000304, 1}});
    EXPECT_EQ(claim(4), SUCCESS);
    EXPECT_EQ(Owned(call, GoodsType::COSTUME, 208100017), 1);
    EXPECT_TRUE(Send(PacketId::COLLECTION_LIST)["costums"]["collection"][3]["rewarded"].Bool());
}

TEST_F(Wardrobe, ALinkedVideoOpensWithWhatItBelongsTo) {
    // Asks for the list on each call, so the status follows what was written into the account in
    // between.
    auto video = [this](int index) {
        return Send(PacketId::ARCHIVE_CHANNEL_DETAIL, Json::Object({{"gdid", 3}}))["archive"]["list"][index];
    };
    constexpr int StoryFilm = 0, AlbumFilm = 1, SeasonFilm = 3;
    for (int index : {StoryFilm, AlbumFilm, SeasonFilm}) EXPECT_EQ(video(index)["status"].Int(), 0) << index;
    // The stars are written straight into the account, with no mission played. Their sum is 9, so
    // a film that counted them all would not show 3.
    for (long mission : {101141101, 105161101, 105161102}) call.player["missions"].FindOrAdd("gdid", mission)["stars_max"] = 3;
    call.player["album"].FindOrAdd("gdid", 1)["rewarded"] = 1;
    EXPECT_EQ(video(StoryFilm)["status"].Int(), 1);
    EXPECT_EQ(video(AlbumFilm)["status"].Int(), 1);
    EXPECT_EQ(video(SeasonFilm)["now_cnt"].Int(), 3) << "only card missions count";
}

TEST_F(Wardrobe, TheEleventhFavouriteVideoIsRefused) {
    auto add = [this](long id) {
        return RefusalOf([&] { Send(PacketId::ARCHIVE_REG_FAVORITE, Json::Object({{"gdid", id}, {"favorite", 1}})); });
    };
    // These are ten different videos. Adding 12 a second time is accepted and takes no further
    // place, so 13 is the eleventh.
    for (long id : {1, 2, 3, 4, 5, 6, 7, 10, 11, 12, 12}) EXPECT_EQ(add(id), SUCCESS);
    EXPECT_EQ(add(13), ARCHIVE_FAVORITE_MAX);
}

} // namespace
} // namespace server
