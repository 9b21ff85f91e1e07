/*
 * Runs the card and styling book pages, the picture downloads and the challenge list against small
 * tables, a temporary folder and scripted answers. The base fixture loads the tables, gives the
 * player two cards and then works out which book entries are collected. Tests about data stop
 * there, while tests about pages call OpenScreen and look up objects by their path below the
 * screen. A second fixture adds a picture server and the detail page of a card. Tests step or play
 * the stage to let requests and transitions run before they check the result.
 */
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/media/media_player.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/collections/challenges/challenge_manager.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/pictorial/card_pictures.h"
#include "game/collections/pictorial/pictorial_book_detail_card_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_collection_list_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_detail_set_info_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_set_list_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/common/base_path.h"
#include "game/common/records/card_db.h"
#include "game/data/resources/resource_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"
#include "tests/temp_folder.h"

namespace game {
namespace {
using Book = PictorialBookManager;
using enum COLLECTION_CATEGORY;
using enum MEMBER_TYPE;

// Cards: 101 and 102 of Bexo, 701 of Gavro. Styling sets: 1 (Bexo), 2 (Tovik), 3 (Bexo; one entry short), and 9, which no table has.
struct PictorialBookTest : TempFolder, ScriptedServer {
    // TempFolder is the first base, so its folder exists when ScriptedServer receives it; with the
    // bases swapped, an unconstructed member would be passed.
    PictorialBookTest() : ScriptedServer(folder) {
        SetTable("MemberCard", {"index", "MemberCard_Member", "MemberCard_Grade", "MemberCard_Image"},
                 {{"101", "1", "3", "1"}, {"102", "1", "4", "0"}, {"701", "7", "5", "2"}});
        SetTable("CosmeticData", {"ID", "Member_Type"}, {{"11", "1"}, {"12", "1"}, {"13", "1"}, {"14", "1"}, {"41", "4"}});
        // Max_piece tells how many pieces make a set whole, and a 0 in an item cell means no item,
        // as in set 2, which has one piece.
        SetTable("ItemSetData", {"ID", "Max_piece", "Set_Item_01_ID", "Set_Item_02_ID"},
                 {{"1", "2", "11", "12"}, {"2", "1", "41", "0"}, {"3", "2", "13", "14"}});
        // CollectionSubCategory files a styling entry under its set. Entries 5 and 6 complete set
        // 1 and entry 7 completes set 2. Entry 8 brings only one of the two pieces of set 3,
        // because entry 4 files item 14 under set 9. Entry 9 repeats the owned card 101 under
        // category 5.
        SetTable("CollectionBook",
                 {"Index", "CollectionCategory", "CollectionType", "CollectionSubType", "CollectionSubCategory", "CollectionUniqNum",
                  "CollectionItemIndex"},
                 {{"1", "1", "0", "0", "0", "1", "101"},
                  {"2", "1", "0", "0", "0", "2", "102"},
                  {"3", "1", "0", "0", "0", "7", "701"},
                  {"4", "2", "1", "1", "9", "3", "14"},
                  {"5", "2", "1", "1", "1", "1", "11"},
                  {"6", "2", "1", "0", "1", "1", "12"},
                  {"7", "2", "1", "1", "2", "1", "41"},
                  {"8", "2", "1", "1", "3", "2", "13"},
                  {"9", "5", "0", "0", "0", "0", "101"}});
        // The item tables are loaded before the book, whose entries refer to their ids.
        for (auto load :
             {CItemManager::LoadMemberCardItemData, CItemManager::LoadCosmeticItemData, CItemManager::LoadItemSetData, Book::LoadTable})
            load();
        // Card 102 is left out, so Bexo has one of two cards and Gavro one of one. Several
        // expected counts below rest on this.
        for (long card : {101, 701}) CInventoryManager::SetMemberCardInvenItem({{.idx = std::to_string(card), .gdid = card, .cnt = 1}});
        // Comes after the inventory is filled, since it compares the book with what the player
        // owns.
        Book::SetActiveCollectionList();
    }

    // Sets the screen that At and TextAt start from, so call it before them. Tests that need a
    // special table, answer or refusal put it in place first, because the pages may ask for it
    // while they open.
    void OpenScreen() {
        screen = Template::Load("UI/scenes/CollectionsUI")->Copy()->Get<CCollectionsCanvasManager>();
        stage.Step();
        screen->EnterContent();
        Play(0.5);
    }

    Ref<Object> At(const char* path) const { return screen->GetObject().Find(path); }

    // The path must lead to an object with a Text, as the result is used without a check.
    std::string TextAt(const char* path) const { return At(path)->Get<Text>()->GetText(); }

    // Fails a test when the stage has counted a failure that none of the expectations noticed.
    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    Ref<CCollectionsCanvasManager> screen;
};

TEST_F(PictorialBookTest, CountsFollowTheInventoryAndAnUnknownCategoryIsNeverCollected) {
    EXPECT_EQ(Book::GetCount(CHARACTER_CARD), (CollectCount{2, 3}));
    // Entry 9 holds the owned card 101 but has an unknown category, so it adds to the nine entries
    // and not to the collected ones: 2 of 9 instead of 3.
    EXPECT_EQ(Book::GetTotalCount(), (CollectCount{2, 9}));
    EXPECT_EQ(Book::GetMemberCount(CHARACTER_CARD, ITEM_TYPE::MEMBER_CARD, MEMBER_BEXO), (CollectCount{1, 2}));
    // The argument is an item, not a set: item 12 leads to set 1 with items 11 and 12, while card
    // 101 belongs to no set.
    EXPECT_EQ(Book::GetSetItemList(12).size(), 2u);
    EXPECT_TRUE(Book::GetSetItemList(101).empty());
}

TEST_F(PictorialBookTest, WhatWasSeenSurvivesAReloadAndADamagedListCountsAsEmpty) {
    std::string file = folder + "/collection_read.list";
    Book::UpdateRead(Book::GetCollectionDataList(CHARACTER_CARD));
    // The file holds the indexes of entries, not card ids. Entry 2 is missing because card 102 is
    // not owned and so has not been seen.
    EXPECT_EQ(ReadFile(file), "[1,3]");
    // An empty file and a list that is cut off both make entry 1 new again, instead of stopping
    // the load.
    for (auto [content, isNew] : {std::pair("[1,3]", false), {"", true}, {"[1,", true}}) {
        WriteFile(file, content);
        // The table has to be loaded again for the file to be read, and the owned entries have to
        // be marked again after that.
        Book::LoadTable();
        Book::SetActiveCollectionList();
        EXPECT_EQ(Book::GetCollectionData(CHARACTER_CARD, 1)->isNew, isNew) << content;
    }
}

TEST_F(PictorialBookTest, APictureIsNeverSavedOutsideTheDownloadFolder) {
    // Row 2 climbs out of the folder through its path and row 3 through its name. Id 4, used
    // below, has no row at all. All three must give no path, both for pictures and for movies.
    SetTable("ResourceData", {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension"},
             {{"1", "Card/a", "b", "png"}, {"2", "Card/../../x", "b", "png"}, {"3", "Card", "../../b", "png"}});
    CResourceManager::LoadResourceData();
    EXPECT_EQ(Book::GetDownloadPath(1)->SavePath, folder + "/Download/Card/a/b.png");
    for (long id : {2, 3, 4}) {
        EXPECT_FALSE(Book::GetDownloadPath(id)) << id;
        EXPECT_FALSE(Book::GetDownloadMoviePath(id)) << id;
    }
}

// A coroutine with its arguments taken by value: its frame shares ownership of the picture, so the
// result has a place to go however long the fetch takes. A lambda with captures would have to
// outlive the coroutine instead.
Async<> FetchInto(std::shared_ptr<Sprite> picture, long resourceId) { *picture = co_await FetchCardPicture(resourceId); }

TEST_F(PictorialBookTest, ALoosePictureIsListedOnceItHasArrivedAndFetchedAgainWhenDamaged) {
    SetTable("ResourceData", {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension"}, {{"1", "Card", "a", "png"}});
    CResourceManager::LoadResourceData();
    BasePath::Instance().baseURL = "http://cdn";
    HttpResponse answer{.status = 404};
    // The answer is captured by reference, so assigning to it below changes what the next request
    // gets.
    Stage::Use<Http>(std::make_unique<ScriptedHttp>([&](const HttpRequest&) { return answer; }));
    // Runs one fetch to its end and tells whether a picture came out. The loop has no limit, so a
    // fetch that does not end hangs the test.
    auto fetch = [&] {
        auto picture = std::make_shared<Sprite>();
        Async<> fetching = FetchInto(picture, 1);
        fetching.Begin();
        while (!fetching.Ended()) stage.Step();
        return bool(*picture);
    };
    EXPECT_FALSE(fetch());
    // A failed download must not be listed, or the picture would count as present on the device.
    EXPECT_FALSE(Book::IsDownLoadList(1));

    // The smallest picture that can be decoded: one pixel of four bytes.
    answer = {.status = 200, .text = ToPng({.width = 1, .height = 1, .rgba = {0, 0, 0, 255}})};
    EXPECT_TRUE(fetch());
    EXPECT_EQ(ReadFile(folder + "/Download/Resources/Pictorial/cn.list"), "[1]");
    // The id is still listed while the file no longer decodes, so the second fetch succeeds only
    // if it goes back to the server.
    WriteFile(Book::GetDownloadPath(1)->SavePath, "damaged");
    EXPECT_TRUE(fetch());
}

// Card 101 has a full picture on the CDN, and card 701 a movie that is not on the device.
struct BookDetailCardTest : PictorialBookTest {
    // MemberCard_Image in the card table points to these rows: card 101 to resource 1 and card 701
    // to resource 2. The screen is opened before the new Http takes over, since from then on each
    // request is answered with a picture.
    BookDetailCardTest() {
        SetTable("ResourceData", {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension"},
                 {{"1", "Card", "a", "png"}, {"2", "Movie", "b", "mp4"}});
        CResourceManager::LoadResourceData();
        OpenScreen();
        BasePath::Instance().baseURL = "http://cdn";
        Stage::Use<Http>(std::make_unique<ScriptedHttp>([](const HttpRequest&) {
            return HttpResponse{.status = 200, .text = ToPng({.width = 1, .height = 2, .rgba = {0, 0, 0, 255, 0, 0, 0, 255}})};
        }));
        At("PictorialBookUI/Menu_Main/btn_CharCard")->Get<Button>()->Click();
        detail = At("PictorialBookUI/Menu_CharCard/02_DetailCard")->Get<PictorialBookDetailCardUI>();
        picture = detail->Find<Image>("ImageFrame/Image");
    }

    // Card is an item id, not an index of the book. It must be in the book, because the entry
    // found is used without a check.
    void Show(long card) {
        detail->Open();
        detail->SetData(*Book::GetCollectionDataInItemID(CHARACTER_CARD, card), 1, 1);
    }

    Ref<PictorialBookDetailCardUI> detail;
    Ref<Image> picture;
};

TEST_F(BookDetailCardTest, TheFullPictureSpansTheReferenceWidth) {
    Show(101);
    while (!picture->GetSprite()) stage.Step();
    // The picture is 1 by 2 pixels. Its width is stretched to 1080, and the height follows in
    // proportion: 2 * 1080 = 2160.
    EXPECT_EQ(picture->GetObject().GetPlacement().size, Vec2(1080, 2160));
    EXPECT_EQ(picture->GetObject().GetPlacement().scale.x, 1);
}

TEST_F(BookDetailCardTest, ALatePictureNeverGoesOntoTheNextCardAndAMissingMovieStaysHidden) {
    Show(101);
    // The page is closed without a step in between, so the picture of card 101 can only arrive
    // after card 701 has taken its place.
    detail->Close();
    Show(701);
    // Leaves time for the late answer to arrive; without it the check for an empty picture would
    // prove nothing.
    Play(2);
    EXPECT_FALSE(picture->GetSprite());
    EXPECT_FALSE(Book::IsDownLoadList(2));
    EXPECT_FALSE(detail->GetObject().Find("Movie")->IsActiveSelf());
}

TEST_F(BookDetailCardTest, AMovieWaitsWhileTheGameIsInTheBackground) {
    // The content is no real movie. The file only has to be at the path where a download would
    // have put it.
    WriteFile(Book::GetDownloadMoviePath(2)->SavePath, "movie");
    Show(701);
    Ref<MediaPlayer> movie = detail->Find<MediaPlayer>("Movie");
    EXPECT_TRUE(movie->IsPlaying());
    Stage::Pause(true);
    EXPECT_TRUE(movie->IsPaused());
    Stage::Pause(false);
    EXPECT_FALSE(movie->IsPaused());
    // Checked besides IsPaused, because a movie that was stopped is not paused either.
    EXPECT_TRUE(movie->IsPlaying());
}

TEST_F(PictorialBookTest, ASetPageShownAloneTakesTheBackKeyAndReturnsItToTheLists) {
    using SetPage = PictorialBookCosmeticDetailSetInfoUI;
    OpenScreen();
    At("PictorialBookUI/Menu_Main/btn_Cosmetic")->Get<Button>()->Click();
    Ref<SetPage> page = Template::Load("UI/Collections/SetDetail")->Copy(screen->ObjectRef())->Get<SetPage>();
    page->Initialize();
    // The page is opened straight from the test, without a list page leading to it, so the back
    // key must still find it on top.
    page->OpenDetailSetInfo(SetPage::ENTRY_PAGE::ENTRY_COLLECTION);
    // The first back key closes the set page alone and the second one leaves the styling lists for
    // the main menu.
    screen->BackEventProcess();
    EXPECT_FALSE(page->GetObject().IsActive());
    EXPECT_TRUE(At("PictorialBookUI/Menu_Cosmetic")->IsActive());
    screen->BackEventProcess();
    EXPECT_TRUE(At("PictorialBookUI/Menu_Main")->IsActive());

    page->OpenDetailSetInfo(SetPage::ENTRY_PAGE::ENTRY_COSMETIC);
    page->CloseBackCosmeticPage();
    EXPECT_FALSE(page->GetObject().IsActive());
}

TEST_F(PictorialBookTest, TheBestCollectedMemberComesFirstAndLeavingAGridMarksItSeen) {
    OpenScreen();
    // Two of three cards are 66.67 percent, and the fraction is cut off.
    EXPECT_EQ(TextAt("PictorialBookUI/Menu_Main/btn_CharCard/Slider/text_per/Text"), "66");
    At("PictorialBookUI/Menu_Main/btn_CharCard")->Get<Button>()->Click();
    Play(0.3);
    // Gavro has 1 of 1 cards and Bexo 1 of 2, so Gavro takes the first slot and is shown at once.
    EXPECT_EQ(TextAt("PictorialBookUI/Menu_CharCard/00_CollectInfo/CollectBar/Text/Max"), "/1") << "Gavro's only card";
    // Choosing Bexo in the second slot leaves Gavro's grid, which writes entry 3, the card 701, to
    // the list of seen entries.
    At("PictorialBookUI/Menu_SelectMember/Slots/MemberSlot02")->Get<Toggle>()->SetOn(true);
    EXPECT_EQ(ReadFile(folder + "/collection_read.list"), "[3]");
    EXPECT_FALSE(At("PictorialBookUI/Menu_SelectMember/Slots/MemberSlot01/icon_new")->IsActiveSelf());
    screen->BackEventProcess();
    // Going back leaves Bexo's grid and adds entry 1 after entry 3. Nothing new remains, so the
    // icon on the main button goes too.
    EXPECT_EQ(ReadFile(folder + "/collection_read.list"), "[3,1]");
    EXPECT_FALSE(At("PictorialBookUI/Menu_Main/btn_CharCard/icon_new")->IsActiveSelf());
}

TEST_F(PictorialBookTest, OnlyWholeKnownSetsAreListedWithTovikLeading) {
    auto listed = [](long filter) {
        std::vector<int> ids;
        // MEMBER_QUELT stands for all members here, so the sets of Bexo and Tovik are built
        // together.
        for (const auto& set : PictorialBookCosmeticSetListUI::BuildSets(Book::GetMemberData(COSMETIC, MEMBER_QUELT), filter))
            ids.push_back(set->dataList.front()->SubCategory);
        return ids;
    };
    // Entry 7 is the only piece of set 2, so marking it makes that set complete and takes it out
    // of the collecting filter.
    Book::GetCollectionData(COSMETIC, 7)->isActive = true;
    // Set 3 is absent because the book has one of its two pieces, and set 9 because the set table
    // does not know it.
    EXPECT_EQ(listed(TOTAL_TAG_INDEX), (std::vector{2, 1}));
    EXPECT_EQ(listed(COLLECTING_TAG_INDEX), std::vector{1});
}

TEST_F(PictorialBookTest, CollectionsAreFilteredAndSortedWithWaitingRewardsFirst) {
    // Collection 4 is complete with its reward waiting, 3 is complete and rewarded, 2 is at 1 of
    // 2, and 1 has a target of 0.
    std::vector<CosmeticCollectionData> all{{.gdid = 1, .value = 1, .target = 0},
                                            {.gdid = 2, .value = 1, .target = 2, .z = {.MemberType3 = 1, .NeedHashTagID = 30}},
                                            {.gdid = 3, .value = 2, .target = 2, .rewarded = true},
                                            {.gdid = 4, .value = 2, .target = 2, .z = {.MemberType3 = 1}}};

    // Filter 1 keeps the unfinished collections and filter 2 the finished ones; a target of 0
    // counts as unfinished although the value exceeds it. Filter 30 matches NeedHashTagID. The
    // last case chooses by member, which leaves the two with MemberType3 set.
    struct {
        MEMBER_TYPE member;
        long filter;
        std::vector<long> expected;
    } cases[] = {{MEMBER_QUELT, -1, {4, 3, 2, 1}},
                 {MEMBER_QUELT, 1, {2, 1}},
                 {MEMBER_QUELT, 2, {4, 3}},
                 {MEMBER_QUELT, 30, {2}},
                 {MEMBER_DRAVO, 0, {4, 2}}};

    // Runs once over the whole list before the first Select, as the last case depends on the
    // members.
    PictorialBookCosmeticCollectionListUI::MarkMembers(all);
    for (const auto& [member, filter, expected] : cases) {
        std::vector<long> ids;
        for (const auto& collection : PictorialBookCosmeticCollectionListUI::Select(all, member, filter)) ids.push_back(collection.gdid);
        EXPECT_EQ(ids, expected) << "filter " << filter;
    }
}

TEST_F(PictorialBookTest, TheStylingPageOpensWithoutTheClosetAndLeadsBackToTheMenu) {
    // The refusal has to be in place before the screen opens. The collections tab then counts to
    // 0, and the back key must still work.
    Refuse(COLLECTION_LIST, INVALID_ACTION);
    OpenScreen();
    At("PictorialBookUI/Menu_Main/btn_Cosmetic")->Get<Button>()->Click();
    At("PictorialBookUI/Menu_Cosmetic/Tab/Collections")->Get<Button>()->Click();
    Play(0.5);
    EXPECT_EQ(TextAt("PictorialBookUI/Menu_Cosmetic/00_CollectInfo/CollectBar/Text/Max"), "/0");
    screen->BackEventProcess();
    EXPECT_FALSE(At("PictorialBookUI/Menu_Cosmetic")->IsActive());
    EXPECT_TRUE(At("PictorialBookUI/Menu_Main")->IsActive());
}

TEST_F(PictorialBookTest, ChallengesOpenOnlyByCodeKeepTheirFirstRecordAndShowTheirCards) {
    // The 0 in the middle is an empty place, so challenge 8 shows two cards and not three.
    SetTable("Hidden_Event", {"Index", "Hidden_Card1", "Hidden_Card2", "Hidden_Card3"}, {{"8", "101", "0", "701"}});
    CAchieveDataManager::LoadChallengeData();
    // Challenge 8 comes twice, with the numbers 1 and 3, and challenge 5 has no row in the table.
    Answer(CHALLENGE_LIST, R"({"achiv": {"list": [{"idx": 1, "gdid": 8}, {"idx": 2, "gdid": 5}, {"idx": 3, "gdid": 8}]}})");
    OpenScreen();
    // A click on the tab must leave the challenges closed; ChangeCategory is the way in.
    screen->OnClickCategoryTab(CCollectionsCanvasManager::Approach);
    EXPECT_FALSE(At("ChallengeUI")->IsActive());
    screen->ChangeCategory(CCollectionsCanvasManager::Approach);
    Play(0.5);
    Ref<ListView> list = At("ChallengeUI/ChallengeList/ScrollView")->Get<ListView>();
    EXPECT_EQ(list->GetCount(), 3) << "a spacer and two challenges";
    // Number 1 stays, so the later record of the same challenge does not replace the first.
    EXPECT_EQ(CChallengeManager::Instance().AchieveChallengeList().Find(8)->UniqueID, 1);
    // Row 0 is the spacer. Row 1 shows the cards of challenge 8, and row 2 shows none because
    // challenge 5 has no table row.
    for (auto [row, cards] : {std::pair(1, 2), {2, 0}}) {
        list->ShownRow(row)->Find("ChallengeNumber/BTN")->Get<Button>()->Click();
        EXPECT_EQ(CPopupManager::GetCurrentPopup()->GetObject().FindDeep("AchievementsCardContainer1")->ChildCount(), cards);
        // Closes the popup before the next click, so that the current popup is the one of the next
        // row.
        CPopupManager::BackKeyEvent();
    }
}

} // namespace
} // namespace game
