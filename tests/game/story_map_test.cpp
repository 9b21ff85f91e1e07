/*
 * Tests the story map from the player's side: what the markers show, what a tap does, how the
 * screen is entered, how chapters change and what the bottom bar offers. A typical test sets a
 * tutorial step or a scripted answer, calls `Reach` and `Arrive`, and looks at the objects, the
 * requests sent or `missions.Current.Data`, which tells whether a mission has been opened. Times
 * and frame counts matter, as they fix the moment at which one state gives way to the next.
 * `StoryMapScene` adds a director and the UI service for tests of moving to an event or out of it.
 */
#include "engine/anim/clip_player.h"
#include "engine/data/preferences.h"
#include "engine/input/input.h"
#include "engine/ui/image.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/loading/ui_service.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/global_timer.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/is_granted.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/map/event_map_canvas_manager.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/story/map/main_stream_map_control.h"
#include "game/story/map/tutorial/tutorial_get_card.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/story/map/wheel/level_pickers.h"
#include "game/story/map/wheel/line_object_control.h"
#include "game/story/map/wheel/map_panel_control.h"
#include "game/story/map/wheel/marker_helpers.h"
#include "game/story/missions/widgets/moving_dust_effect.h"
#include "game/story/season/map/another_two_map_canvas_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/empty_scene.h"
#include "tests/game/story_map_fixture.h"
#include <algorithm>

namespace game {
namespace {

using StoryMap = StoryMapFixture;
constexpr const char* NewEffect = "FX_pos_01/FX_StageButton";
constexpr const char* MarkerBadge = "MissionNumberText/NewIcon";

// Markers.
TEST_F(StoryMap, MarkersShowProgress) {
    // Missions 1101 to 1103 are played, 1104 is the next one and 1106 lies beyond it, so one
    // chapter shows a played, a new and a locked marker.
    Reach(1104);
    Arrive();
    EXPECT_EQ(Marker(2)->Find<Text>("MissionNumberText")->GetText(), "1 - 2");
    EXPECT_FLOAT_EQ(Marker(2)->Find<Image>("RatingStarOff/RatingStarOn")->fill, 0.65f);
    EXPECT_FALSE(MarkerHas(2, MarkerBadge));
    EXPECT_FALSE(MarkerHas(2, "TimesOff")) << "the group's missions have no daily limit";
    EXPECT_FALSE(MarkerHas(3, "RatingStarOff")) << "a story has no stars";
    EXPECT_TRUE(MarkerHas(4, NewEffect));
    EXPECT_TRUE(MarkerHas(4, MarkerBadge));
    EXPECT_TRUE(Marker(6)->IsLocked());
    EXPECT_FALSE(MarkerHas(6, MarkerBadge));
    // The table asks for slots -1 and 7. A number out of range is brought to the nearer end, so
    // the marker still gets a parent.
    EXPECT_EQ(Marker(1)->GetObject().Parent().GetName(), "slot0");
    EXPECT_EQ(Marker(2)->GetObject().Parent().GetName(), "slot3");

    // Two seconds let the marker's first effects pass. Hiding and showing it again must not end
    // the pulse.
    Play(2);
    for (bool isInSight : {false, true}) Marker(4)->SetActive(isInSight);
    EXPECT_TRUE(Marker(4)->GetObject().Get<ClipPlayer>()->IsPlaying("FX_New_MapObject_Active")) << "the next mission goes on pulsing";
}

TEST_F(StoryMap, AChapterWithoutMissionsLeavesTheWheelEmpty) {
    Reach(1101);
    Arrive();
    // Chapter 13 is in the table without missions, and 99 is not in it at all. The wheel still
    // holds the 20 markers of chapter 11 at first, so these have to be removed as well.
    for (long chapter : {13, 99}) {
        At("MainStream")->Get<MapPanelControl>()->InitMap(chapter);
        EXPECT_EQ(At("Wheel/Content")->ChildCount(), 0) << chapter;
    }
}

TEST_F(StoryMap, AMembersMapHasItsOwnLookAndCountsThePlaysLeft) {
    Reach(2104);
    Arrive();
    EXPECT_TRUE(Shows("Map/BackGround/Member"));
    EXPECT_TRUE(Shows("Hosts/Tovik"));
    EXPECT_FALSE(Shows("Hosts/Bexo"));
    EXPECT_FALSE(Shows("BtnMobile"));
    // The limit is three plays: 2102 has been played once and shows 0.65 for the two left, while
    // 2104 is still full. The space before `TimesOn` belongs to the object's name.
    EXPECT_FLOAT_EQ(Marker(2)->Find<Image>("TimesOff/ TimesOn")->fill, 0.65f);
    EXPECT_FLOAT_EQ(Marker(4)->Find<Image>("TimesOff/ TimesOn")->fill, 1);
}

TEST_F(StoryMap, TutorialsGateTheMarkers) {
    // `next` is the mission reached and `tapped` the number of a marker in its chapter. At step
    // 1400 with 1115 reached, 1115 itself is refused and 1113 accepted; at 1600 the same holds for
    // 1119 and 1117. The last two cases differ by a single step, 1809 and 1810, and that step is
    // what lets the tap through.
    struct {
        int step;
        long next;
        int tapped;
        bool isAccepted;
    } cases[] = {{2100, 1104, 6, false}, {100, 1104, 3, false},  {700, 1104, 3, false},   {1400, 1115, 15, false},
                 {1400, 1115, 13, true}, {1400, 1114, 13, true}, {1600, 1119, 19, false}, {1600, 1119, 17, true},
                 {1700, 1202, 1, false}, {1700, 1120, 19, true}, {1809, 1215, 14, false}, {1810, 1215, 14, true}};

    UpdaterFactory::InitializeUpdater("1", "1");
    for (const auto& [step, next, tapped, isAccepted] : cases) {
        SetStep(TutorialSteps::StoryMap); // The map is built without an overlay.
        Reach(next);
        Arrive();
        SetStep(step);
        // An accepted tap leaves its mission here, and the next case would take it for its own.
        missions.Current.Data = nullptr;
        Tap(&Marker(tapped)->GetObject());
        EXPECT_EQ(missions.Current.Data != nullptr, isAccepted) << "step " << step << ", marker " << tapped;
        CPopupManager::RemoveAllPopup();
    }
}

TEST_F(StoryMap, AStoryIsFetchedByItsChapterAndItsScene) {
    using Tags = std::vector<std::string>;
    MissionData mission = *MissionDataManager::GetMissionData(1201);
    // None of these values names a scene, so the chapter's tag stands alone. It carries the
    // chapter's number, 2, and not its id, 12.
    for (const char* none : {"", " ", "0"}) {
        mission.Mission_Scenario = none;
        EXPECT_EQ(NewMapObjectControl::GetDownloadTags(mission), Tags{"mission/main/c2"});
    }
    // The member's name takes the place of `main` although the mission is still the group's 1201:
    // the tag follows `MemberType`, and the scene is added behind it.
    mission.Mission_Scenario = "bexo_01";
    missions.MemberType = MEMBER_TYPE::MEMBER_BEXO;
    EXPECT_EQ(NewMapObjectControl::GetDownloadTags(mission), (Tags{"mission/bexo/c2", "bexo_01"}));

    BackgroundDownloadDataManager::Instance()->Table = {{.GroupID = "b", .SubCategoryString = "first"},
                                                        {.GroupID = "a", .SubCategoryString = "last"}};
    // The title is that of `a`, which is asked for first and stands last in the table. An unknown
    // group gives an empty title.
    EXPECT_EQ(GetDownloadTitle({"a", "b"}), "last");
    EXPECT_EQ(GetDownloadTitle({"c"}), "");
}

TEST_F(StoryMap, TheLastStoryOpensOnTimeHoweverOftenTheMapIsRebuilt) {
    // The lock runs for 6 seconds. About 3.8 of them have passed once the marker has been tapped,
    // so it still waits, and the 3.5 after that carry it past the end.
    Reach(2105, R"(, "timelock": {"gdid": 2105, "remain_time": 6})");
    Arrive();
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::MEMBER_LASTSCENARIO));
    EXPECT_EQ(Preferences::Int("MEMBER_TOVIK"), 1);
    CPopupManager::RemoveAllPopup();
    Play(3);

    Arrive();
    EXPECT_FALSE(CPopupManager::HasSomePopup()) << "the wait is announced once";
    EXPECT_TRUE(GlobalTimer::HasTimeStream("LastTimeMEMBER_TOVIK")) << "the old marker leaves the countdown to the new one";
    Tap(&Marker(5)->GetObject());
    Ref<Popup> wait = CPopupManager::FindShowPopup(POPUP_TYPE::MEMBER_LASTSCENARIO);
    ASSERT_TRUE(wait);
    EXPECT_TRUE(FindObject(wait->GetObject(), "Members/Tovik")->IsActive());

    Play(3.5);
    EXPECT_FALSE(FindObject(wait->GetObject(), "Picture/Lock")->IsActive());
    EXPECT_FALSE(Marker(5)->IsLocked());
    EXPECT_TRUE(MarkerHas(5, NewEffect));
    Arrive();
    EXPECT_FALSE(Marker(5)->IsLocked()) << "a lock that has run out stays open";
}

// Arriving.
TEST_F(StoryMap, APendingCardMissionOpensInPlaceOfTheMap) {
    Reach(1104);
    missions.Mission_Direct_Move = 1102;
    // `Arrive` would play 0.3 seconds, too coarse for this test: after seven frames no mission is
    // open, and the eighth opens it. The wheel must be empty until then, as the map's markers are
    // not needed.
    screen = Template::Load("MainStream_MapUI")->Copy()->Get<CMainStreamMapCanvasManager>();
    screen->EnterContent();
    for (int frame = 0; frame < 7; ++frame) stage.Step();
    EXPECT_EQ(At("Wheel/Content")->ChildCount(), 0);
    EXPECT_FALSE(missions.Current.Data);
    stage.Step();
    EXPECT_EQ(missions.Current.Data->Index, 1102);
    EXPECT_EQ(missions.Mission_Direct_Move, -1);
    EXPECT_FALSE(screen->GetMapControlObj()->IsActive());
}

TEST_F(StoryMap, TheMapStaysUntilTheScreenHasFadedAndIsGoneBeforeTheMission) {
    Reach(1104);
    Arrive();
    // `Tap` would run past the first check. At 0.1 seconds the marker is still there under the
    // fade, and at 0.3 the map's object is gone.
    Marker(4)->GetObject().Get<Button>()->Click();
    Play(0.1);
    EXPECT_TRUE(MarkerHas(4, NewEffect));
    Play(0.2);
    EXPECT_FALSE(screen->GetMapControlObj());
}

TEST_F(StoryMap, APendingCardMissionOpensInPlaceOfAnEventsMap) {
    EventStageMissionManager::SetEventStageTopData({.chapter = 67011});
    Reach(1104);
    missions.Mission_Direct_Move = 1102;
    // The event's map is another component of the same template. `screen` stays empty here, so
    // `At` and `Shows` cannot be used.
    auto map = Template::Load("MainStream_MapUI")->Copy()->Get<ESMainStreamMapCanvasManager>();
    map->EnterContent();
    for (int frame = 0; frame < 7; ++frame) stage.Step();
    EXPECT_TRUE(map->GetEventMapControlObj()->IsActive());
    stage.Step();
    EXPECT_FALSE(map->GetEventMapControlObj()->IsActive());
    EXPECT_EQ(missions.Current.Data->Index, 1102);
    EXPECT_EQ(std::ranges::count(sent, EVENT_STAGE_LIST), 0) << "the event's missions are not needed";
}

TEST_F(StoryMap, APendingStoryIsDroppedAndTheMapShown) {
    Reach(1104);
    // 1103 is odd and thus a story, which is not opened directly. The request goes back to -1 so
    // that it cannot fire later, and the loading cover has to be lifted here, because no mission
    // follows that could do it.
    missions.Mission_Direct_Move = 1103;
    canvas->LoadingActivate(true);
    Arrive();
    EXPECT_EQ(missions.Mission_Direct_Move, -1);
    EXPECT_TRUE(Shows("Marker"));
    EXPECT_FALSE(canvas->IsLoading());
}

TEST_F(StoryMap, TheTutorialsCardsAreDueAfterTheirStories) {
    // A save falls due when the story before `next` is done: step 400 saves nothing at 1103 but
    // 500 at 1104. Two saves follow the story 1107, as steps 1000 and 1100 both have one at 1108.
    struct {
        int step;
        long next;
        int saved;
    } cases[] = {{400, 1103, 0},     {400, 1104, 500},   {1000, 1108, 1100}, {1100, 1108, 1101},
                 {1101, 1110, 1200}, {1200, 1112, 1300}, {1300, 1114, 1400}};

    for (const auto& [step, next, saved] : cases) {
        // Without this a case that saves nothing would read the body of an earlier one instead of
        // the default 0.
        bodies.clear();
        SetStep(step);
        Reach(next);
        Arrive();
        EXPECT_EQ(bodies[TUTORIAL_STEP_SAVE]["tutorial"].Int(0), saved) << "step " << step;
        SetStep(TutorialSteps::NewPlayer);
    }
}

TEST_F(StoryMap, ARefusedSaveUncoversTheMapAndTheNextTapTriesAgain) {
    SetStep(TutorialSteps::FirstMissionResult);
    Reach(1104);
    // The save is sent on arrival and refused, so no card is shown. The later tap sends it a
    // second time instead of opening the mission, which keeps the player from passing the tutorial
    // by.
    Refuse(TUTORIAL_STEP_SAVE, INVALID_ARGUMENT);
    Arrive();
    EXPECT_FALSE(Stage::Find<TutorialGetCard>(true));
    CPopupManager::RemoveAllPopup();
    Tap(&Marker(4)->GetObject());
    EXPECT_EQ(std::ranges::count(sent, TUTORIAL_STEP_SAVE), 2);
    EXPECT_FALSE(missions.Current.Data);
}

TEST_F(StoryMap, TheAccountLinkIsOfferedOnceOnADevice) {
    // The offer comes once 1116 is done. The third arrival has the same progress as the second, so
    // it is the earlier offer that holds it back.
    Reach(1116);
    Arrive();
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    Reach(1117);
    Arrive();
    EXPECT_TRUE(CPopupManager::HasSomePopup());
    CPopupManager::RemoveAllPopup();
    Arrive();
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(StoryMap, TheScreenCanBuildTheSecondSeasonsMapInstead) {
    screen = Template::Load("MainStream_MapUI")->Copy()->Get<CMainStreamMapCanvasManager>();
    screen->AnotherTwoInInitialize();
    Play(0.3);
    EXPECT_TRUE(Shows("SafeArea/Another2_Map"));
}

TEST_F(StoryMap, ALinkToAnotherStoryLeavesOneMapOnTheScreen) {
    Reach(1101);
    Arrive();
    // Both managers sit on one object, and each has to take down the other's map when it is
    // entered. The test goes there and back to check both ways.
    Ref<AnotherTwoMainStreamMapCanvasManager> season = screen->GetObject().Add<AnotherTwoMainStreamMapCanvasManager>();
    season->EnterContent();
    EXPECT_TRUE(season->GetMapControlObj());
    EXPECT_FALSE(screen->GetMapControlObj()) << "the group's map stays under the second season's";
    Arrive();
    EXPECT_TRUE(screen->GetMapControlObj());
    EXPECT_FALSE(season->GetMapControlObj()) << "the second season's map stays over the group's";
}

struct StoryMapScene : StoryMap {
    // The scene is changed first and given a second to settle, and the screen is made afterwards.
    // `manager` is not set again, so it does not name the one created here. `Reach` comes last:
    // tests start with chapter 11 loaded and no map built.
    StoryMapScene() {
        Object::Create("Director")->Add<CDirector>();
        CDirector::RegisterScene(CSceneId::MAIN_STREAM_MAP_SCENE, std::make_unique<EmptyScene>());
        CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
        Play(1);
        Object::Create("MainStreamManager")->Add<CMainStreamManager>();
        screen = Template::Load("MainStream_MapUI")->Copy({}, "MainStream_MapUI")->Get<CMainStreamMapCanvasManager>();
        CCoreServices::GetUIService().AddContentsUI(CUIId::MAIN_STREAM_MAP, "MainStream_MapUI");
        CCoreServices::GetUIService().SetContentsUIRootGameObject(CUIId::MAIN_STREAM_MAP);
        Reach(1104);
    }
};

TEST_F(StoryMapScene, AnEventsMapReplacesThatOfAnotherStoryOnceItIsLoaded) {
    EventStageMissionManager& event = EventStageMissionManager::Instance();
    EventStageMissionManager::SetEventStageTopData({.chapter = 67011});
    Refuse(EVENT_STAGE_LIST, INVALID_ARGUMENT);
    Async<bool> refused = IsGranted(EventStageMissionManager::GoEventStageMap());
    refused.Begin();
    Play(1);
    EXPECT_FALSE(IsEventStage());
    Answer(EVENT_STAGE_LIST, R"({"ems": {"list": [{"gdid": 670101, "seq": 1}]}})");
    event.RunWhileAlive(EventStageMissionManager::GoEventStageMap());
    Play(1);
    EXPECT_TRUE(screen->GetObject().Get<ESMainStreamMapCanvasManager>()->GetEventMapControlObj());
    // The two requests are the refused and the answered one. Entering the map sends no third.
    EXPECT_EQ(std::ranges::count(sent, EVENT_STAGE_LIST), 2) << "the map shows the missions that have been loaded";
}

TEST_F(StoryMapScene, ALinkLeavesAnEventForTheStoryThatItNames) {
    Answer(CHAPTER_PLAYDATA, R"({"ms": {"list": []}})");

    PlayStory(MAIN_STREAM_TYPE::Event_Stage);
    // The same kind of link takes a member or a mission. The second one below names 1102, a
    // mission of the group, so it has to leave the member's story again.
    NavigationManager::GoNavi(CONTENTS_TYPE::MEMBER_SCENARIO, long(MEMBER_TYPE::MEMBER_TOVIK));
    Play(1);
    EXPECT_TRUE(Shows("Map/BackGround/Member"));
    NavigationManager::GoNavi(CONTENTS_TYPE::MEMBER_SCENARIO, 1102);
    Play(1);
    ASSERT_TRUE(missions.Current.Data);
    EXPECT_EQ(missions.Current.Data->Index, 1102);
}

// Chapters.
TEST_F(StoryMap, TheListLoadsAnOpenChapterAndExplainsAClosedOne) {
    Reach(1202);
    Arrive();
    auto row = [this](int index) { return At("View/Content")->Child(index); };
    EXPECT_EQ(At("List")->GetSize().y, 3 * 164 + 130);
    Tap(At("ShowList"));
    EXPECT_TRUE(row(1)->Find("Selected")->IsActive());
    // Row 2 is chapter 13, which needs level 9 while the player has 3. The tap explains this and
    // asks the server for nothing.
    Tap(row(2)->Find("Disabled"));
    EXPECT_TRUE(CPopupManager::HasSomePopup());
    EXPECT_EQ(std::ranges::count(sent, CHAPTER_PLAYDATA), 0);
    CPopupManager::RemoveAllPopup();

    Refuse(CHAPTER_PLAYDATA, INVALID_ARGUMENT);
    Tap(row(0)->Find("Normal"));
    EXPECT_EQ(Marker(1)->GetData()->Index, 1201) << "a refusal changes nothing";
    CPopupManager::RemoveAllPopup();

    Answer(CHAPTER_PLAYDATA, R"({"ms": {"list": []}})");
    Tap(At("ShowList"));
    Tap(row(0)->Find("Normal"));
    EXPECT_EQ(Marker(1)->GetData()->Index, 1101);
    EXPECT_FALSE(Shows("List"));
}

TEST_F(StoryMap, AChapterThatOnlyTheStoryClosesNamesNoLevel) {
    // Level 9 is what chapter 13 asks for, so the story's progress is what keeps it closed.
    CPlayer::Instance().Level = 9;
    Reach(1201);
    Arrive();
    Tap(At("ShowList"));
    Ref<Object> closed = At("View/Content")->Child(2)->Find("Disabled");
    EXPECT_FALSE(closed->Find("Info/UserLevelText")->IsActive());
    Tap(closed);
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)) << "a tap says that the story has not come this far";
}

TEST_F(StoryMap, AChosenChapterOpensThePendingMission) {
    Reach(1202);
    Arrive();
    // The pending mission is set when the map of chapter 12 already stands, so it is the choice of
    // chapter 11 that opens it.
    missions.Mission_Direct_Move = 1102;
    Answer(CHAPTER_PLAYDATA, R"({"ms": {"list": []}})");
    Tap(At("ShowList"));
    At("View/Content")->Child(0)->Find("Normal")->Get<Button>()->Click();
    for (int frame = 0; frame < 10 && !missions.Current.Data; ++frame) stage.Step();
    ASSERT_TRUE(missions.Current.Data);
    EXPECT_EQ(missions.Current.Data->Index, 1102);
    EXPECT_EQ(missions.Mission_Direct_Move, -1);
}

TEST_F(StoryMap, AWheelOfFiveMarkersRestsAtItsEndAndOffersTheNextChapter) {
    Reach(2105);
    // The play data is that of chapter 21, yet the next mission is in 22, so the chapter counts as
    // finished and offers a way on.
    CMainPageDataManager::Instance().MainTopDB->scenario->member4->gdid = 2201;
    Arrive();
    Play(1);
    EXPECT_NEAR(At("Wheel/Content")->GetPlacement().angles.z, At("Wheel")->Get<CircleScrollViewControl>()->GetMaxAngle(), 0.01);
    EXPECT_TRUE(Shows("Chapter/Next"));
}

TEST_F(StoryMap, TheMouseWheelTurnsTheMapWithinItsEnds) {
    Reach(1102);
    Arrive();
    Play(1);
    CMainStreamMapCanvasManager::CheckMapBottomUI(true); // An open menu would hold the map.
    float farEnd = At("Wheel")->Get<CircleScrollViewControl>()->GetMaxAngle();
    ASSERT_LT(farEnd, 0);
    // Angles fall as the wheel turns forward, 15 degrees for a notch. Each pair starts where the
    // last one stopped: nine notches back from -15 would reach 120 but stop at 0, and 99 forward
    // stop at the far end.
    for (auto [notches, angle] : {std::pair{1.f, -15.f}, {-9.f, 0.f}, {99.f, farEnd}}) {
        Input::Wheel({0, 0}, notches);
        Play(2);
        EXPECT_NEAR(At("Wheel/Content")->GetPlacement().angles.z, angle, 0.01) << notches;
    }
}

TEST_F(StoryMap, AClearedChapterIsCelebratedOnceAndLeadsOn) {
    for (int level : {2, 3}) {
        CPlayer::Instance().Level = level;
        // There is no mission 1121: the number makes `Reach` list the chapter's 20 missions as
        // played. The next mission is then set to 1201, where the table leads after 1120.
        Reach(1121);
        CMainPageDataManager::Instance().MainTopDB->mainstream->norm->gdid = 1201;
        MissionManager::GetCurrentChapterPlayData().isLastMissionClear = true;
        Answer(CHAPTER_PLAYDATA, R"({"ms": {"list": []}})");
        Arrive();
        EXPECT_EQ(FindObject(*canvas->PopupLayer, "TextNumber")->Get<Text>()->GetText(), "#1");
        Tap(FindObject(*canvas->PopupLayer, "FX_BG"));
        EXPECT_FALSE(FindObject(*canvas->PopupLayer, "FX_BG"));
        // Chapter 12 opens at level 3. At level 2 the player is told so and stays in 11; at level
        // 3 the same tap loads 12.
        EXPECT_EQ(bool(CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_NOT_ENOUGH)), level == 2);
        EXPECT_EQ(MissionManager::GetCurrentChapter()->Index, level == 2 ? 11 : 12);
        CPopupManager::RemoveAllPopup();
    }
}

// The bottom bar.
TEST_F(StoryMap, TheBarFollowsTheTutorial) {
    Reach(1102);
    // The table opens the phone at 800 and the cards at 1000. The bar comes with the first, and
    // the button for the menu with the second.
    for (auto [step, bar, menuButton] : {std::tuple(799, false, false), {800, true, false}, {1000, true, true}}) {
        SetStep(step);
        Arrive();
        EXPECT_EQ(Shows("BottomBar"), bar) << step;
        EXPECT_EQ(Shows("BtnMenu"), menuButton) << step;
    }
}

TEST_F(StoryMap, ContentsThatWereOpenAtTheLoginPlayNoEffect) {
    SetStep(1500);
    // This must run before the map is built: it marks what is open at step 1500 as known, so that
    // nothing is announced and the menu stays shut.
    CMainStreamManager::AtFirstCheckAlreadyOpenContent();
    Reach(1102);
    Arrive();
    Play(2);
    EXPECT_FALSE(Shows("Menu"));
    EXPECT_TRUE(Shows("BtnMobile"));
    Tap(At("BtnMenu"));
    EXPECT_EQ(At("BtnShop/Text")->Get<Text>()->GetText(), "shop");
    EXPECT_TRUE(At("BtnShop")->Get<Button>()->interactable);
    EXPECT_TRUE(Shows("BtnPlan/IconLock"));
    EXPECT_FALSE(At("BtnPlan")->Get<Button>()->interactable);
    // The result tells whether there was an open menu to close, so a back key is used up just
    // once.
    EXPECT_TRUE(CMainStreamMapCanvasManager::CheckMapBottomUI(true));
    EXPECT_FALSE(CMainStreamMapCanvasManager::CheckMapBottomUI(true)) << "the first back key has closed the menu";
}

TEST_F(StoryMap, NewContentsOpenOneAfterAnotherAndOnlyOnce) {
    // Nothing is marked as known here, so the phone and the cards are both new. At 1.3 seconds the
    // cards still have their lock, and by 3.8 both are open.
    SetStep(1000);
    Reach(1102);
    Arrive();
    Play(1);
    EXPECT_TRUE(Shows("BtnCard/IconLock")) << "the menu has opened by itself";
    EXPECT_FALSE(Shows("BtnMobile"));
    Play(2.5);
    EXPECT_TRUE(Shows("BtnCard/Icon"));
    EXPECT_TRUE(Shows("BtnMobile"));
    manager->CheckMainPageContentOpen_OnlyClient();
    EXPECT_TRUE(manager->WillOpenContentList.empty());
    EXPECT_EQ(manager->AlreadyOpenedContentList.size(), 2u);
}

TEST_F(StoryMap, TodaysConditionShowsWhileItsTimeRuns) {
    CSharedParameter::Instance().CurrentTodayConditionInfo.emplace().gdid = 1;
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds. The time runs from the start, so at step
    // 1799 it is the tutorial alone that hides the button.
    HUDTimerManager::Instance().TodayConditionTime = 3725;
    Reach(1102);
    SetStep(1799);
    Arrive();
    EXPECT_FALSE(Shows("BtnCondition"));
    SetStep(1800);
    Arrive();
    EXPECT_EQ(At("On/Time/Text")->Get<Text>()->GetText(), "01:02:05");
    EXPECT_TRUE(Shows("BtnCondition/On"));
    HUDTimerManager::Instance().TodayConditionTime = 0;
    EXPECT_TRUE(Shows("BtnCondition/Off"));
}

// Small widgets.
TEST_F(StoryMap, HardIsRefusedEarlyInTheStory) {
    Reach(1202);
    Ref<Object> picker = Template::Read(R"(<Object name="Picker"><LevelOfDifficultPanelControl CurrentLevelPanel="."/>
        <SelectItemControl Item_List="Normal|Hard"/><Button name="Normal"/><Button name="Hard"/></Object>)",
                                        "picker")
                             ->Copy();
    stage.Step();
    Tap(picker->Find("Normal"));
    EXPECT_EQ(picker->Get<LevelOfDifficultPanelControl>()->CurrentLevel(), 0);
    EXPECT_TRUE(CPopupManager::HasSomePopup());
}

TEST_F(StoryMap, TheLevelListFoldsAwayAfterAChoice) {
    Ref<Object> picker = Template::Read(R"(<Object name="Picker">
        <LevelOfDetailPanelControl ListPanel="List" EasyButton="List/Easy" NormalButton="List/Normal" HardButton="List/Hard" CurrentLevel="."/>
        <SelectItemControl Item_List="Current|Other"/><Button name="Current"/><Button name="Other"/>
        <Object name="List"><Button name="Easy"/><Button name="Normal"/><Button name="Hard"/></Object></Object>)",
                                        "picker")
                             ->Copy();
    // The template leaves the list open, and it has to be folded once the first frame has passed.
    stage.Step();
    EXPECT_FALSE(picker->Find("List")->IsActive());
    Tap(picker->Find("Current"));
    EXPECT_TRUE(picker->Find("List")->IsActive());
    Tap(picker->Find("List/Hard"));
    EXPECT_FALSE(picker->Find("List")->IsActive());
}

TEST_F(StoryMap, ATrailIsDrawnOutAndAMarkerFadesInWithinASecond) {
    Reach(1102);
    Arrive();
    Ref<Object> trail = At("Wheel/Content")->Child(0)->Find("Trail");
    Ref<Group> marker = Marker(1)->GetObject().Get<Group>();
    // The length is read before `LineEffect` changes it. At 0.3 seconds both effects must be under
    // way, and at 1.1 both at their exact end.
    float length = trail->GetSize().x;
    trail->Get<LineObjectControl>()->LineEffect();
    Marker(1)->Hide();
    Marker(1)->RunWhileAlive(Marker(1)->FadeIn());
    Play(0.3);
    EXPECT_LT(trail->GetSize().x, length);
    EXPECT_LT(marker->GetAlpha(), 1);
    Play(0.8);
    EXPECT_FLOAT_EQ(trail->GetSize().x, length);
    EXPECT_EQ(marker->GetAlpha(), 1);
}

TEST_F(StoryMap, DustReportsWhenAllOfItHasArrived) {
    Ref<MovingDustEffect> dust =
        Template::Read(R"(<Object name="Dust"><MovingDustEffect ParticleCopyObject="Dot" ParticleCount="3" Speed="60"/>
        <Image name="Dot" size="8 8"><PositionBehavior/></Image><Object name="Target" size="0 0" pos="600 0"/></Object>)",
                       "dust")
            ->Copy()
            ->Get<MovingDustEffect>();
    // The counter is not reset between the two runs, so it stays at 1 because the run without dust
    // reports nothing.
    int reports = 0;
    for (int count : {MovingDustEffect::KeepCount, 0}) {
        dust->Init(count);
        dust->Play({manager.Get(), [&reports] { ++reports; }});
        Play(10);
        EXPECT_EQ(reports, 1) << count;
    }
}

} // namespace
} // namespace game
