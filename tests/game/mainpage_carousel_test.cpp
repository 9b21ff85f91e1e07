// The lobby's content carousel, and its three-place form.
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/mainpage/carousel/circular_motion_button.h"
#include "game/mainpage/carousel/main_page_menu_mid.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "game/mainpage/carousel/main_page_mid_button_title.h"
#include "game/mainpage/tutorial/carousel_swipe_area.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/mainpage_fixture.h"

namespace game {
namespace {

using enum CHECK_TYPES;

struct Carousel : LobbyFixture {
    Ref<MainPageMenuMidBrandNew> Mid() const { return menus->GetMidMenu(); }

    // Drags by this part of the full drag length; a positive one goes to the left.
    void Swipe(float fraction) { Drag("TouchArea", -fraction * 0.8f * At("TouchArea")->GetSize().x); }

    // Joins the names of the titles that are showing, in the order of the tree. An empty string
    // means that no title shows, and two names in one string mean that two show at once.
    std::string ShownTitles() const {
        std::string names;
        for (Ref<MainPageMidButtonTitle> title : root->AllInChildren<MainPageMidButtonTitle>()) names += title->GetObject().GetName();
        return names;
    }

    // Checks the whole row at rest: buttons stand 540 apart, the centred one at 0 in full size and
    // the others at 0.65. With button 1 in the centre, the four positions are -540, 0, 540 and
    // 1080.
    void ExpectAtRestOn(int centred) const {
        for (int i = 0; i < int(Mid()->ButtonList.size()); ++i) {
            const Placement& placement = Mid()->ButtonList[i]->GetObject().GetPlacement();
            EXPECT_NEAR(placement.position.x, (i - centred) * 540, 0.5) << "button " << i;
            EXPECT_FLOAT_EQ(placement.scale.x, i == centred ? 1 : 0.65f) << "button " << i;
        }
        EXPECT_EQ(Mid()->SelectedType, Mid()->ButtonList[centred]->ButtonCheckType());
    }
};

TEST_F(Carousel, ADragSnapsBackOrOnAndStopsAtTheEnds) {
    Enter();
    // The cases build on each other, each starting where the last one ended. A drag of 0.19 falls
    // back and one of 0.21 goes on, so the border lies between them. Even 1.1 moves by a single
    // place, and at either end a further drag changes nothing.
    std::tuple<float, int, const char*> cases[] = {{-0.5f, 0, "MAIN_STREAM_CHAPTER_Title"},
                                                   {0.19f, 0, "MAIN_STREAM_CHAPTER_Title"},
                                                   {0.21f, 1, "SCENARIO_MISSION_Title"},
                                                   {1.1f, 2, "MOBILE_Title"},
                                                   {0.6f, 3, "PHOTO_ALBUM_Title"},
                                                   {0.6f, 3, "PHOTO_ALBUM_Title"},
                                                   {-1.1f, 2, "MOBILE_Title"}};
    for (auto [fraction, centred, title] : cases) {
        SCOPED_TRACE(fraction);
        Swipe(fraction);
        Play(1);
        ExpectAtRestOn(centred);
        EXPECT_EQ(ShownTitles(), title);
        EXPECT_TRUE(Shows("BtnPlay"));
    }
}

TEST_F(Carousel, ADragThatIsTakenBackLeavesTheButtonsAndThePlayButtonAsTheyWere) {
    Enter();
    for (bool isTutorial : {false, true}) {
        SCOPED_TRACE(isTutorial);
        // The second round adds a swipe area of the touch area's size and repeats the same
        // gestures, which must end in the same way.
        if (isTutorial) {
            Ref<Object> area = Object::Create("SwipeArea", root);
            area->Add<Image>();
            area->SetSize(At("TouchArea")->GetSize());
            area->Add<CarouselSwipeArea>()->SetSwipeAndMenuObserver();
        }
        Vec2 start = At("TouchArea")->GetWorldPosition();
        for (float last : {0, -200}) { // The second time, the finger goes on past the carousel's end.
            Input::Down(0, start);
            // The finger first goes 300 to the left, then to its last place, measured from the
            // start: 0 is the start itself, and -200 lies 200 to the right of it.
            for (float toLeft : {300.f, last}) {
                stage.Step();
                Input::Move(0, start - Vec2(toLeft, 0));
            }
            Play(0.05);
            Input::Up(0, start - Vec2(last, 0));
            Play(1);
            ExpectAtRestOn(0);
            EXPECT_TRUE(Shows("BtnPlay"));
        }
    }
}

TEST_F(Carousel, ASnapShowsNoFarTitleAndTakesNoNewDrag) {
    Enter();
    // Nothing is played after this swipe, so the snap is still running. Only the titles of the two
    // buttons that change places may show at this moment.
    Swipe(0.21f);
    EXPECT_EQ(ShownTitles(), "MAIN_STREAM_CHAPTER_TitleSCENARIO_MISSION_Title");
    // This drag alone would be long enough for another place, but it falls into the running snap.
    // The carousel therefore rests on button 1 and not on button 2.
    Swipe(0.9f);
    Play(1);
    ExpectAtRestOn(1);
}

TEST_F(Carousel, ALockedContentHasNoTitleAndNoPlayButton) {
    // One step before 1800 the scenario has no button at all, so MOBILE is button 1 and the album
    // button 2. The album opens only at 2100, yet it keeps its place in the row and is shown as
    // locked.
    Enter(1799);
    EXPECT_FALSE(Mid()->GetButton(SCENARIO_MISSION));
    Mid()->WantToShowMidButton(MOBILE, true);
    ExpectAtRestOn(1);
    Swipe(0.5f);
    Play(1);
    Tap("TouchArea");
    ExpectAtRestOn(2);
    EXPECT_TRUE(Shows("PHOTO_ALBUM/Locked"));
    EXPECT_EQ(ShownTitles(), "");
    EXPECT_FALSE(Shows("BtnPlay"));

    // Nothing is swiped between this call and the checks: the title and the play button have to
    // appear for the button that is already in the centre.
    menus->RunWhileAlive(menus->ShowOpenContentEffect(PHOTO_ALBUM));
    Play(0.6);
    EXPECT_EQ(ShownTitles(), "PHOTO_ALBUM_Title") << "it was unlocked while it stood in the centre";
    EXPECT_TRUE(Shows("BtnPlay"));
}

TEST_F(Carousel, ThePlayButtonMarksNewsOfTheCentredContent) {
    // The badge has to be set before Enter, because the lobby gets it from the server's answer on
    // entry. The mark stays away until MOBILE is in the centre.
    AnswerTop("{}", R"({"mobile": 1})");
    Enter();
    EXPECT_FALSE(Shows("BtnPlay/IconNew"));
    Mid()->WantToShowMidButton(MOBILE, true);
    EXPECT_TRUE(Shows("BtnPlay/IconNew"));
    manager->MainPageRedDotManualControl(MOBILE, false);
    EXPECT_FALSE(Shows("BtnPlay/IconNew"));
}

TEST_F(Carousel, TheGroupStoryIsEnteredOnceBehindTheFade) {
    Enter();
    // The flag belongs to a singleton that other tests share, so it is cleared first. Its change
    // to true is how the test notices that the story was entered.
    bool& forceReload = MissionManager::Instance().ForceReload;
    forceReload = false;
    Tap("BtnPlay");
    EXPECT_TRUE(Shows("FadeEffect/PreventTouch"));
    Play(0.3);
    EXPECT_FALSE(forceReload);
    // The handler is called directly, so it runs whatever lies over the button. If it started the
    // fade again, only 0.35 seconds of that fade would have passed at the last check, and not the
    // 0.65 since the tap.
    Mid()->ClickPlayBtn();
    NavigationManager::BackEventProcess();
    Play(0.35);
    EXPECT_TRUE(forceReload) << "a second tap does not start the fade anew";
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::EXIT_POPUP)) << "the back key's question does not follow to the story map";
}

TEST_F(Carousel, ALiftedPlayButtonStillWorks) {
    Enter();
    Lifted byTutorial(At("BtnPlay"), root);
    Tap("BtnPlay");
    EXPECT_TRUE(Shows("FadeEffect/PreventTouch"));
}

// Enters the normal lobby, hides its menus and puts the wheel in their place.
struct ThreePlaceCarousel : LobbyFixture {
    ThreePlaceCarousel() {
        Enter();
        menus->SetActive(false);
        // The copy is still placed under the old root. From then on root is the wheel, so At, Tap,
        // Drag and Shows look for their paths inside it.
        root = Template::Load("UI/Main/Prefabs/WheelMenu")->Copy(root);
        wheel = root->Get<MainPageMenuMid>();
        wheel->Init({});
        stage.Step();
    }

    Vec2 PositionOf(const char* button) const { return At(button)->GetPlacement().position; }

    Ref<MainPageMenuMid> wheel;
};

TEST_F(ThreePlaceCarousel, ItsPlacesFollowTheScreen) {
    EXPECT_EQ(PositionOf("PhotoAlbum"), Vec2(-448, -372));
    EXPECT_EQ(PositionOf("Story"), Vec2(0, 77));
    EXPECT_EQ(PositionOf("Mobile"), Vec2(448, -372));
}

TEST_F(ThreePlaceCarousel, ADragTurnsItBeyondHalfTheLengthAndHasNoEnds) {
    // Each case goes on from the last. The border lies between 260 and 280, and a drag of 600
    // still turns by one place only. Three turns to the left lead back to the story, and one to
    // the right from there brings the album, so the wheel closes in a ring.
    std::pair<float, CHECK_TYPES> cases[] = {
        {-260, MAIN_STREAM_CHAPTER}, {-280, MOBILE}, {-280, PHOTO_ALBUM}, {-600, MAIN_STREAM_CHAPTER}, {280, PHOTO_ALBUM}};
    for (auto [toRight, centred] : cases) {
        Drag("SwipeArea1", toRight);
        Play(0.6);
        EXPECT_EQ(wheel->SelectedType, centred) << toRight;
    }
    EXPECT_NEAR(PositionOf("PhotoAlbum").y, 77, 0.5);
    EXPECT_FALSE(Shows("BtnPlay")) << "the album is locked";
}

TEST_F(ThreePlaceCarousel, ATapBringsAnUnlockedSideButtonToTheCentre) {
    // The phone is still locked, so this tap must not turn the wheel, and the story is still in
    // the centre after both taps. After OpenContent the same tap does turn it.
    Tap("Mobile");
    Tap("Story");
    Play(0.6);
    EXPECT_EQ(wheel->SelectedType, MAIN_STREAM_CHAPTER);
    wheel->RunWhileAlive(wheel->OpenContent(MOBILE, true));
    wheel->SetBadgeInfo(MainPageBadgeInfo{.mobile = 1});
    Play(0.6);
    Tap("Mobile");
    Play(1);
    EXPECT_EQ(wheel->SelectedType, MOBILE);
    EXPECT_NEAR(At("Mobile")->GetPlacement().scale.x, 1, 0.01);
    EXPECT_TRUE(Shows("Titles/Phone"));
    EXPECT_TRUE(Shows("BtnPlay/IconNew"));
    // Nothing is checked after the release. The short play gives leftover work a chance to fail,
    // which TearDown would then report.
    wheel->Release();
    Play(0.1);
}

} // namespace
} // namespace game
