/*
 * Checks the photo album from its tables up to its popups, with scripted server answers. The
 * fixture loads two small tables for each test, and the tests then add owned cards, album state or
 * snapshots before they ask for rates, lists and effects. An answer or refusal has to be prepared
 * before the request it belongs to, and time has to be played afterwards for it to arrive. The
 * later tests open the page or its popups, press their buttons and count the requests in sent.
 */
#include "engine/anim/animator.h"
#include "engine/ui/list_view.h"
#include "game/collections/album/list_view_object_ui.h"
#include "game/collections/album/photo_album_canvas_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/popup_album_big_screen.h"
#include "game/collections/album/popup_album_lock.h"
#include "game/collections/album/popup_album_need_card.h"
#include "game/data/shared_parameter.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/cards_fixture.h"

namespace game {
namespace {
using Album = CPhotoAlbumManager;

// Photo 11 stands in both shown sets. Photo 14 is only in a set that is switched off.
struct PhotoAlbumTest : CardsFixture {
    // The rows carry the edge cases: -1 and 0 in place of a card, a second row for photo 12, a
    // photo 99 that has no row of its own, and a set whose first place is 0.
    PhotoAlbumTest() {
        SetTable("photoalbum", {"Index", "ItemID1", "NeedItemCount1", "ItemID2", "NeedItemCount2"},
                 {{"11", "101", "2", "201", "2"},
                  {"12", "-1", "1", "201", "1"},
                  {"13", "201", "0", "0", "1"},
                  {"14", "401", "1", "0", "0"},
                  {"12", "103", "9", "0", "0"}});
        SetTable("photoalbum_set", {"Index", "TabInfo", "List_OnOff", "PhotoID1", "PhotoID2", "PhotoID3", "PhotoID4", "GridLayout"},
                 {{"1", "1", "1", "13", "12", "11", "99", "1"},
                  {"2", "2", "1", "0", "11", "0", "0", "2"},
                  {"3", "3", "0", "14", "0", "0", "0", "3"}});
        Album::LoadPhotoAlbumTable();
        Album::LoadPhotoAlbumSetTable();
    }

    // Nothing here checks that the work has ended. It is held by value, so it lives through the
    // half second that is played.
    template <class T> void Await(Async<T> work) {
        work.Begin();
        Play(0.5);
    }

    void LoadState(std::string sets) {
        Answer(ALBUM_TOP, R"({"album": {"list": [)" + sets + "]}}");
        Await(Album::SendPacket_Album_Top());
    }

    // The record becomes the set's new state in the answer. The photo asked for is 11 in each
    // call.
    void TakePhoto(long set, std::string record) {
        Answer(ALBUM_SNAPSHOT, R"({"album": {"cur": )" + record + "}}");
        Await(Album::SendPacket_Album_SnapShot(set, 11));
    }

    static std::vector<long> SortedPhotos(int tab) {
        std::vector<ListedPhoto> photos = Album::GetDataList(tab);
        ListViewObjectUI::SortCard(photos);
        std::vector<long> ids;
        for (const ListedPhoto& photo : photos) ids.push_back(photo.data->Index);
        return ids;
    }

    // A failure also ends the wait, since a page that fails to open might never report that it is
    // ready.
    void OpenAlbum() {
        album = Template::Load("UI/scenes/PhotoAlbumUI")->Copy()->Get<PhotoAlbumCanvasManager>();
        album->EnterContent();
        while (!album->IsReadyTutorial() && Stage::Failures() == 0) stage.Step();
    }

    Ref<Object> InAlbum(const char* name) const { return album->GetObject().FindDeep(name); }

    Ref<PhotoAlbumCanvasManager> album;
};

// Photo 12 loses its card -1 and keeps one need, card 201. Its second row adds no need but still
// links card 103. Photo 13 asks for zero copies, and its rate has to come out as 0.
TEST_F(PhotoAlbumTest, TablesKeepValidCardsTheFirstRowOfAnIdAndShownSets) {
    ASSERT_EQ(Album::GetAlbumData(12)->NeedItem.size(), 1u);
    EXPECT_EQ(Album::GetAlbumData(12)->NeedItem[0].NeedItemId, 201);
    EXPECT_EQ(Album::GetPhotoAlbumToMemberCard(103), std::vector<long>{12}) << "a repeated row still links its cards";
    EXPECT_EQ(Album::PhotoAlbumSetCount(), 2);
    EXPECT_TRUE(Album::IsOpenPhotoAlbumCard(101));
    EXPECT_FALSE(Album::IsOpenPhotoAlbumCard(401));
    EXPECT_EQ(Album::CollectRate(*Album::GetAlbumData(13)), 0);
}

// Places without a photo are skipped, so photo 11 is at 0 in set 2 and, after 13 and 12, at 2 in
// set 1.
TEST_F(PhotoAlbumTest, APhotoOfTwoSetsIsListedWithEachSet) {
    std::vector<ListedPhoto> second = Album::GetDataList(2), first = Album::GetDataList(1);
    EXPECT_EQ(second.at(0).setIndex, 2);
    EXPECT_EQ(first.at(2).setIndex, 1);
}

// Photo 11 needs two copies each of 101 and 201, four in all, and 101 is not owned. One copy of
// 201 is kept back: three copies leave two spare, 2 / 4 = 0.5, and nine count no further than the
// two needed. A lock by photo 11 itself costs nothing, but one by photo 12 leaves a single spare
// copy, 1 / 4 = 0.25.
TEST_F(PhotoAlbumTest, TheRateCountsSpareCopiesThatNoOtherPhotoHasLocked) {
    struct {
        int copies;
        const char* locks;
        float rate;
    } cases[] = {{1, "", 0}, {3, "", 0.5}, {9, "", 0.5}, {3, R"({"gdid": 11, "cnt": 2})", 0.5}, {3, R"({"gdid": 12, "cnt": 1})", 0.25}};

    for (auto [copies, locks, rate] : cases) {
        Own(201, std::string(R"("album_lock": [)") + locks + "]", copies);
        EXPECT_EQ(Album::CollectRate(*Album::GetAlbumData(11)), rate) << copies << " copies, locks " << locks;
    }
}

// Three copies of 102 leave two spare, which fill the need for two of 101: 2 / 4 = 0.5.
TEST_F(PhotoAlbumTest, AnEvolvedCardCountsThroughItsLastStage) {
    Own(101, R"("status": 0)");
    Own(102, R"("before": 101)", 3);
    EXPECT_EQ(Album::CollectRate(*Album::GetAlbumData(11)), 0.5);
}

// Before any state is loaded no photo is taken, and the rate decides: 12 has its one copy, 11 has
// one of four, 13 has 0. Afterwards 13 is the only untaken photo, and status 1 comes before status
// 2.
TEST_F(PhotoAlbumTest, TheListPutsUntakenPhotosFirstAndThenThoseWithARewardWaiting) {
    Own(201, R"("lv": 1)", 2);
    EXPECT_EQ(SortedPhotos(1), (std::vector<long>{12, 11, 13}));
    LoadState(R"({"gdid": 1, "photo": [{"id": 11, "status": 2}, {"id": 12, "status": 1}]})");
    EXPECT_EQ(SortedPhotos(1), (std::vector<long>{13, 12, 11}));
}

// The first snapshot meets a set that no state has been loaded for: its record is kept, but no
// effect is marked. The second finds the set known. Asking for the mark also clears it, so the
// order of the last two checks matters.
TEST_F(PhotoAlbumTest, OnlyASnapshotThatCompletesAKnownSetMarksItsEffectAndOnlyOnce) {
    std::string complete = R"({"gdid": 2, "rewarded": 0, "photo": [{"id": 11, "status": 1}]})";
    TakePhoto(2, complete);
    EXPECT_EQ(Album::GetAlbumTopData(2, 11), PhotoTaken);
    EXPECT_FALSE(Album::IsShowFxSetReward(2));
    TakePhoto(2, complete);
    EXPECT_TRUE(Album::IsShowFxSetReward(2));
    EXPECT_FALSE(Album::IsShowFxSetReward(2));
}

TEST_F(PhotoAlbumTest, ARefusedLockClosesItsOwnPopupAndLeavesTheError) {
    Own(201, R"("lv": 1)", 3);
    Refuse(ALBUM_LOCK, INVALID_ACTION);
    Ref<PopupAlbumLock> popup = CollectionPopups::AlbumLockCard(true, 11, 201, 2);
    popup->Find<Button>("Box/ButtonLayout/Btn1")->Click();
    Play(1);
    // The reference turns false once its popup is destroyed. What is still shown must be the
    // error, so the lock popup closed itself and not whatever lay on top.
    EXPECT_FALSE(popup);
    EXPECT_TRUE(CPopupManager::HasSomePopup());
}

TEST_F(PhotoAlbumTest, ASecondTapSendsNoSecondRequestAndARefusalFreesTheButtons) {
    Refuse(ALBUM_SNAPSHOT, INVALID_ACTION);
    Refuse(ALBUM_REWARD, INVALID_ACTION);
    Ref<PopupAlbumNeedCard> cards = CollectionPopups::AlbumNeedCard(1, 11);
    Ref<PopupAlbumBigScreen> viewer = CollectionPopups::AlbumBigScreen(1, 11, false);
    // Both taps fall before any time is played, so the second meets a request still under way. The
    // second attempt shows that the refusal has released the buttons: the counts run over the
    // whole test and reach 2.
    for (int attempt = 1; attempt <= 2; ++attempt) {
        for (int tap = 0; tap < 2; ++tap) {
            cards->RunWhileAlive(cards->OnBtnSnapShot());
            viewer->_CurInfoBar()->goBtnNew->Click();
        }
        Play(1);
        EXPECT_EQ(std::ranges::count(sent, ALBUM_SNAPSHOT), attempt);
        EXPECT_EQ(std::ranges::count(sent, ALBUM_REWARD), attempt);
    }
}

TEST_F(PhotoAlbumTest, AThemedAlbumUsesItsOwnPageAndRowsExceptInTheTutorial) {
    CSharedParameter::Instance().UITheme = "winter";
    // The step goes back to 1900 at the end to show that the choice is made at each opening and
    // not remembered from the themed one.
    for (auto [step, isThemed] : {std::pair(1900, false), {2100, true}, {1900, false}}) {
        TutorialManager::Instance().CurrentStep = step;
        OpenAlbum();
        album->OpenUI(false);
        Play(0.2);
        Ref<Object> row = InAlbum("ViewType_List")->InChildren<ListView>()->ShownRow(0);
        ASSERT_TRUE(row) << step;
        EXPECT_EQ(row->GetName().starts_with("PhotoAlbumListSlot_winter"), isThemed) << step;
        album->GetObject().Destroy();
        stage.Step();
    }
}

TEST_F(PhotoAlbumTest, ADirectOpeningShowsThePhotoOverOneFreshPage) {
    OpenAlbum();
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MAIN_LOBBY;
    album->OpenDirectBigScreenPopup(1, 12);
    Play(0.5);
    // One request comes from the opening and one from the direct call, yet only one page remains
    // below the album.
    EXPECT_EQ(std::ranges::count(sent, ALBUM_TOP), 2);
    EXPECT_EQ(album->GetObject().ChildCount(), 1);
    EXPECT_TRUE(CPopupManager::FindShowPopup(PopupAlbumBigScreen::Kind));
    EXPECT_EQ(CSharedParameter::Instance().CurrentContents, CONTENTS_TYPE::PHOTO_ALBUM);
}

TEST_F(PhotoAlbumTest, TheBackKeyRunsTheNewestBackActionAndStays) {
    OpenAlbum();
    std::string ran;
    for (char name : {'a', 'b', 'c'}) album->AddBackEvent({album.Get(), [&ran, name] { ran += name; }});
    // This drops the newest action, c, without running it, so the two back keys run b and then a.
    album->DirectPopBackEvent();
    album->BackEventProcess();
    album->BackEventProcess();
    EXPECT_EQ(ran, "ba");
}

TEST_F(PhotoAlbumTest, ACompletionEffectThatIsHiddenStillGivesWayToTheRewardButton) {
    // The set has to be known before the snapshot completes it, or no effect would be marked and
    // the button would have nothing to wait for.
    Answer(ALBUM_TOP, R"({"album": {"list": [{"gdid": 2, "rewarded": 0, "photo": [{"id": 11, "status": 0}]}]}})");
    OpenAlbum();
    TakePhoto(2, R"({"gdid": 2, "rewarded": 0, "photo": [{"id": 11, "status": 1}]})");
    album->OnBtnSelectTab(2);
    Ref<Object> button = InAlbum("PhotoSet02")->Find("BtnNew");
    EXPECT_FALSE(button->IsActiveSelf());
    InAlbum("PhotoSet02")->InChildren<Animator>()->GetObject().SetActive(false);
    Play(0.1);
    EXPECT_TRUE(button->IsActiveSelf());
}

} // namespace
} // namespace game
