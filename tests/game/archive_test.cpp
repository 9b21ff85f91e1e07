// The archive's lists, and what its popup says about a locked video.
#include "game/collections/archive/archive_data_manager.h"
#include "game/collections/archive/archive_requirements.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

// Joins the scripted server to the one shared archive model. A test first sets what the server
// will answer or refuse, then sends a request through Await and looks at the lists of the model.
struct Archive : ScriptedServer {
    // A refused request throws a PacketException. It is swallowed here so that a test can look at
    // what the refusal left behind; other errors still get through.
    static Async<> UnlessRefused(Async<> request) {
        try {
            co_await request;
        } catch (const PacketException&) {}
    }

    // The model takes over the request and runs it, and the ten frames give the answer time to
    // arrive and be handled.
    void Await(Async<> request) {
        model.RunWhileAlive(UnlessRefused(std::move(request)));
        for (int frame = 0; frame < 10; ++frame) stage.Step();
    }

    CArchiveDataManager& model = CArchiveDataManager::Instance();
};

TEST_F(Archive, AChannelIsNewIfOneOfItsVideosIs) {
    // Video 3 stands here twice, first as not new, so channel 2 stays old. Video 4 is new, but its
    // group 9 has no row among the channels.
    SetTable("archive_video", {"Index", "GroupID", "Video_New_Tag"},
             {{"1", "1", "0"}, {"2", "1", "1"}, {"3", "2", "0"}, {"3", "2", "1"}, {"4", "9", "1"}});
    SetTable("archive_channel", {"Channel_GroupID"}, {{"1"}, {"2"}});
    model.LoadArchiveVideoTable();
    model.LoadArchiveChannelTable();
    EXPECT_TRUE(model.isNewChannel(1));
    EXPECT_FALSE(model.isNewChannel(2)) << "the first row of an id counts";
    EXPECT_FALSE(model.isNewChannel(9)) << "there is no such channel";
}

TEST_F(Archive, ChannelsOfOneOrderStayAsTheyCame) {
    Answer(ARCHIVE_CHANNEL, R"({"archive": {"list": [{"now_cnt": 1, "z": {"Channel_Order": 5}}, {"now_cnt": 2, "z": {"Channel_Order": 5}},
                                         {"now_cnt": 3, "z": {"Channel_Order": 2}}]}})");
    Await(model.SendChannlTop());
    std::vector<int> order;
    for (const auto& channel : model.ChannelTopList) order.push_back(channel.now_cnt);
    // The channel with order 2 moves to the front, while 1 and 2 share order 5 and must keep the
    // order of the answer, which an unstable sort would not promise.
    EXPECT_EQ(order, (std::vector<int>{3, 1, 2}));
}

TEST_F(Archive, TheRandomSelectionFollowsTheFavourites) {
    Answer(ARCHIVE_TOP, R"({"archive": {"list": [{"gdid": 7}]}})");
    // No answer here carries a favorite of 0. The 0 expected after the second request must come
    // from what was asked for, and it has to reach the entry in the other list as well.
    Answer(ARCHIVE_REG_FAVORITE, R"({"archive": {"list": [{"gdid": 7, "favorite": 1}]}})");
    Await(model.SendArchiveTop());
    Await(model.SendFavorite(7, true));
    EXPECT_EQ(model.ArchiveTopList.at(0)->favorite, 1);
    Await(model.SendFavorite(7, false));
    EXPECT_EQ(model.ArchiveTopList.at(0)->favorite, 0);
    EXPECT_TRUE(model.FavoriteList.empty());
}

TEST_F(Archive, FullFavouritesAreExplainedAndKept) {
    // A single entry is enough, as it is the server's refusal that says the list is full. The
    // entry must survive, and the player gets one popup.
    model.FavoriteList = {std::make_shared<ArchiveInfo>()};
    Refuse(ARCHIVE_REG_FAVORITE, ARCHIVE_FAVORITE_MAX);
    Await(model.SendFavorite(7, true));
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1);
    EXPECT_EQ(model.FavoriteList.size(), 1);
}

TEST_F(Archive, ARequirementIsWordedByItsKind) {
    // This kind shows the target count with a thousands separator, 1200 as "1,200", and leaves
    // both Req_Values unused.
    ArchiveInfo video{.target_cnt = 1200, .z = {.Video_Req_Desc_String = "{0}", .Req_Type = 1, .Req_Value1 = 250, .Req_Value2 = 9}};
    EXPECT_EQ(RequirementText(video), "1,200");
    // This kind fills the text from the two values instead: 250 is shown as 2, and 9 as it is.
    video.z.Req_Type = 601;
    video.z.Video_Req_Desc_String = "{0}-{1}";
    EXPECT_EQ(RequirementText(video), "2-9");
    // The linked rows are absent from the tables, and for each link the answer must be no text at
    // all rather than one with a gap.
    for (int link = 1; link <= 5; ++link) {
        video.z.Linked_Type = link;
        EXPECT_FALSE(RequirementText(video)) << "the tables lack what link " << link << " refers to";
    }
}

TEST_F(Archive, APhoneEventsVideoNamesTheAlbumSetThatGivesIt) {
    // Linked_Navi_ID selects the row: 7 leads to 180 and a text with the video's title in it,
    // while 8 leads to 0, which means there is no album set to name.
    SetTable("Mobile", {"Index", "Mobile_Att2"}, {{"7", "180"}, {"8", "0"}});
    CMobileDataManager::LoadMobile();
    ArchiveInfo video{.z = {.Linked_Type = 5, .Linked_Navi_ID = "7", .string_title1 = "Snow"}};
    EXPECT_EQ(RequirementText(video), "Common_PhotoAlbum <Snow> Card_Mission_UI_Get");
    video.z.Linked_Navi_ID = "8";
    EXPECT_FALSE(RequirementText(video));
}

TEST_F(Archive, ProgressIsRedUntilItIsEnough) {
    // 2 of 3 is too little, so only the first number is coloured. At 3 of 3 the colour tags are
    // gone.
    EXPECT_EQ(RequirementProgress({.now_cnt = 2, .target_cnt = 3, .z = {.Linked_Type = 3}}).label, "<color=#DF4949>2</color>/3");
    EXPECT_EQ(RequirementProgress({.now_cnt = 3, .target_cnt = 3, .z = {.Linked_Type = 3}}).label, "3/3");
    // With status 1 the counts of 2 and 3 are not shown; the label is a plain "1/1".
    EXPECT_EQ(RequirementProgress({.now_cnt = 2, .target_cnt = 3, .status = 1, .z = {.Linked_Type = 4}}).label, "1/1");
}

TEST_F(Archive, AShortcutIsGreyedWhileItsContentIsClosed) {
    // Without a sub id this shortcut is open; the same shortcut with one that leads nowhere open
    // is closed.
    EXPECT_TRUE(IsShortcutOpen({.ShortCutID = 1}));
    EXPECT_FALSE(IsShortcutOpen({.ShortCutID = 1, .ShortCutID_Sub = 12345}));
    EXPECT_FALSE(IsShortcutOpen({.ShortCutID = 2, .ShortCutID_Sub = 3}));
}

} // namespace
} // namespace game
