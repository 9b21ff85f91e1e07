// The player always arrives somewhere, and finds the way back.
#include "engine/data/packages.h"
#include "engine/scene/template.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/core/restart.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_service.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/global_timer.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

using namespace game;
using enum CONTENTS_TYPE;

namespace {

// A small screen that records how navigation treats it: how often it was opened, whether it had
// started by then and whether the screen before it was gone.
class SomeScreen : public ICanvasManager {
    COMPONENT(SomeScreen)
  public:
    void Initialize() override {
        // Counted before the throw, so an attempt that fails is counted too.
        ++opened;
        // A Ref turns false when its object is destroyed, so this holds if the earlier screen was
        // taken down first. It also holds if no predecessor was set.
        openedAlone = !predecessor;
        openedAfterStart = hasStarted;
        if (isBroken) throw std::runtime_error("a screen that cannot open");
        // The closet itself chooses when it fades in.
        if (type == COSMETIC) CStaticCanvas::Instance()->Fade->WaitForFadeIn();
    }

    // A broken screen reports NONE, so its own type cannot be taken from it as the current
    // content.
    CONTENTS_TYPE GetContents() const override { return isBroken ? NONE : type; }

    void BackEventProcess() override { NavigationManager::BackEventFromContent(); }

    void OnStart() override { hasStarted = true; }

    CONTENTS_TYPE type = NONE;
    bool isBroken = false, hasStarted = false, openedAfterStart = false, openedAlone = false;
    Ref<SomeScreen> predecessor;
    int opened = 0;
};

DESCRIBE(SomeScreen, ICanvasManager);

// Reads the session's data until the very end, as real screens do.
class ReadingScreen : public Component {
    COMPONENT(ReadingScreen)
  public:
    void OnFrame() override { Read(); }

    // The last read matters most: data cleared before the screens are destroyed would be missing
    // here.
    void OnDestroy() override { Read(); }

    // One miss leaves the flag false for good. The pointer has to be set before the first frame,
    // as it is followed without a check.
    void Read() { *hasAlwaysFoundData &= CMainPageDataManager::Instance().MainTopDB.has_value(); }

    // Points outside the screen, because the result is read after the screen is destroyed.
    bool* hasAlwaysFoundData = nullptr;
};

DESCRIBE(ReadingScreen, Component);

// Changes the scene without opening any content, so what happens after the change is up to
// navigation alone.
struct EmptyScene : CBaseScene {
    void OnStart(int) override { CSharedParameter::Instance().CurrentScene = GetSceneId(); }

    void OnFinish() override {}
};

// The temporary folder is a base class, so it exists before the stage member takes it as its data
// folder.
struct Game : TempFolder {
    // Sets up the director, the canvas and the scenes, enters the main page scene and registers a
    // lobby. The lobby is registered but not yet opened; tests that need it open go there first.
    Game() {
        Object::Create("Director")->Add<CDirector>();
        Ref<Object> canvas = Template::Load("static_canvas")->Copy({}, "static_canvas");
        // The canvas has to outlive scene changes, since the tests go on using its fade and
        // loading screen afterwards.
        canvas->KeepAlive();
        for (int scene : {CSceneId::MAIN_PAGE_SCENE, CSceneId::MAIN_STREAM_MAP_SCENE, CSceneId::LOGO_SCENE})
            CDirector::RegisterScene(scene, std::make_unique<EmptyScene>());
        CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
        Step(5);
        CStaticCanvas::Instance()->LoadingActivate(false); // The real lobby does this.
        lobby = Screen(CUIId::MAIN_PAGE_UI, MAIN_LOBBY);
    }

    // Writes a package whose one scene has the root FriendUI. Tests that call this load the
    // friends screen for real; those that do not, and register no screen for it either, see the
    // load fail.
    static void InstallFriendScene() {
        WriteFile(Packages::Folder() + "/ui/scenes",
                  Package::Write({{AssetKind::Scene, "UI/scenes/FriendUI", "<SomeScreen name='FriendUI'/>"}}));
    }

    // Registers an object as the root of a screen, so navigation finds it loaded and needs no
    // package. Leaving the screen destroys the object, so a test that returns to it must register
    // it again.
    Ref<SomeScreen> Screen(int uiId, CONTENTS_TYPE type) { // one that is loaded
        std::string name = "screen " + std::to_string(uiId);
        Ref<SomeScreen> screen = Object::Create(name)->Add<SomeScreen>();
        screen->type = type;
        CCoreServices::GetUIService().AddContentsUI(uiId, name);
        CCoreServices::GetUIService().SetContentsUIRootGameObject(uiId);
        return screen;
    }

    void Goto(int uiId) {
        NavigationManager::GotoContent(uiId);
        Settle();
    }

    void Back() {
        NavigationManager::BackEventProcess();
        Settle();
    }

    // Steps first and asks afterwards, because a trip may begin with a fade before any loading
    // starts. The frames after the loop let the fade and the opening that follow a finished load
    // come to an end.
    void Settle() { // each fade takes 0.2 seconds
        do Step(10);
        while (Stage::IsBusy());
        Step(10);
    }

    void Step(int frames) {
        for (int i = 0; i < frames; ++i) stage.Step();
    }

    CONTENTS_TYPE Here() const { return CSharedParameter::Instance().CurrentContents; }

    // While this is set a trip has not ended. The tests check that it is cleared after failures
    // too, as it would otherwise stand in the way of the back key.
    bool IsUnderWay() const { return NavigationManager::Instance().IsGotoContent; }

    static Ref<Popup> Shown(POPUP_TYPE type) { return CPopupManager::FindShowPopup(type); }

    Stage stage{{.content = "content", .data = folder}};
    Ref<SomeScreen> lobby;
};

TEST(Navigation, OpensEachContentAndReturnsFromIt) {
    // The ids are written out as numbers, so a changed mapping from content to screen fails here.
    std::pair<CONTENTS_TYPE, int> contents[] = {{AGENCY, 5},   {COSMETIC, 12},    {CARD_MANAGERMENT, 9}, {MOBILE, 10},
                                                {ARCHIVE, 31}, {FRIEND, 6},       {COLLECTIONS, 7},      {GACHA, 1},
                                                {SHOP, 17},    {PHOTO_ALBUM, 23}, {EVENT_STAGE, 25},     {SHOP_MAGIC, 30}};
    for (auto [type, uiId] : contents) {
        // A new game for each content keeps return pages and leftover screens of one from touching
        // the next.
        Game game;
        game.Goto(CUIId::MAIN_PAGE_UI);
        Ref<SomeScreen> screen = game.Screen(uiId, type);
        EXPECT_EQ(NavigationManager::ConvertContentsTypeToUiid(type), uiId);
        type == COLLECTIONS ? NavigationManager::GotoContent(uiId) : NavigationManager::GoNavi(type, 0);
        game.Settle();
        EXPECT_EQ(game.Here(), type) << uiId;
        EXPECT_EQ(screen->opened, 1) << uiId;
        EXPECT_FALSE(game.IsUnderWay()) << uiId;
        EXPECT_TRUE(screen->GetObject().IsActive());
        EXPECT_FALSE(game.lobby->GetObject().IsActive());
        // Set before going back, so the lobby notes at its opening whether the screen being left
        // is already destroyed.
        game.lobby->predecessor = screen;
        game.Back();
        EXPECT_EQ(game.Here(), MAIN_LOBBY) << uiId;
        EXPECT_FALSE(screen) << "what is left is taken down";
        EXPECT_TRUE(game.lobby->openedAlone) << "what is left resets the header as it goes";
    }
}

TEST(Navigation, AContentThatIsOvertakenWhileItLoadsLeavesNothingBehind) {
    // Moves the interruption one frame further each time, so the trip home cuts in before, during
    // and after the fade and the load.
    for (int frames = 0; frames < 12; ++frames) {
        Game game;
        game.InstallFriendScene();
        NavigationManager::GotoContent(CUIId::FRIEND);
        // Waits out the loading before each counted frame without counting those steps. The same
        // number then stops at the same place however fast the disk is.
        for (int i = 0; i < frames; ++i) {
            while (Stage::IsBusy()) game.stage.Step(0);
            game.Step(1);
        }
        game.Goto(CUIId::MAIN_PAGE_UI);
        EXPECT_TRUE(game.lobby->GetObject().IsActive()) << frames;
        // An overtaken load may still finish, but its screen must not stay in the scene.
        EXPECT_FALSE(Object::FindRoot("FriendUI")) << frames;
    }
}

TEST(Navigation, AContentDoesNotOpenInTheNextScene) {
    for (int frames = 1; frames < 20; ++frames) { // The scene changes while the lobby fades out, or while the content loads.
        Game game;
        game.InstallFriendScene();
        NavigationManager::GotoContent(CUIId::FRIEND);
        game.Step(frames);
        // Changes the scene without a new trip, so the pending one has to notice by itself that
        // its scene is gone.
        CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
        game.Settle();
        EXPECT_EQ(CDirector::GetCurrentSceneID(), CSceneId::MAIN_STREAM_MAP_SCENE) << frames;
        EXPECT_FALSE(Object::FindRoot("FriendUI")) << frames;
        EXPECT_FALSE(game.IsUnderWay()) << frames;
        // A trip broken off by a scene change is no failed load, and the player gets no message
        // about it.
        EXPECT_FALSE(game.Shown(POPUP_TYPE::BASE_POPUP)) << frames << ": nothing is reported as missing";
    }
}

// Keeps the loading of a scene under way for ten seconds of real time, longer than a trip needs.
struct SlowStep : CTransaction {
    Async<> Excute_Transaction() override { co_await RealSeconds(10); }
};

TEST(Navigation, ASceneThatIsStillLoadingOpensItsOwnContent) {
    Game game;
    game.InstallFriendScene();
    CTransactionService& loading = CCoreServices::GetTransactionService();
    loading.CreateExcutor()->AddTransaction<SlowStep>();
    // Held in a variable so that it lives on during the trip. Being declared after the game, it is
    // destroyed before the stage it runs on.
    Async<> load = loading.Excute();
    load.Begin();
    // The request is dropped, not kept for later: nothing is loaded and no trip stays open.
    game.Goto(CUIId::FRIEND);
    EXPECT_FALSE(Object::FindRoot("FriendUI"));
    EXPECT_FALSE(game.IsUnderWay());
}

TEST(Navigation, AContentThatASceneChangeHasTakenDownIsLoadedAgain) {
    Game game;
    game.InstallFriendScene();
    game.Goto(CUIId::FRIEND);
    CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
    // The change destroys the screen's root. The next trip must see that it is gone and load it
    // again instead of showing a screen that no longer exists.
    game.Settle();
    EXPECT_FALSE(Object::FindRoot("FriendUI"));
    game.Goto(CUIId::FRIEND);
    EXPECT_TRUE(Object::FindRoot("FriendUI"));
    EXPECT_FALSE(game.Shown(POPUP_TYPE::BASE_POPUP)) << "nothing is reported as missing";
}

TEST(Navigation, AContentHasStartedBeforeItIsInitialised) {
    Game game;
    game.InstallFriendScene();
    game.Goto(CUIId::FRIEND);
    Ref<Object> root = Object::FindRoot("FriendUI");
    EXPECT_TRUE(root->IsActive());
    // The object therefore has to be active and started before Initialize is called, although it
    // is loaded hidden.
    EXPECT_TRUE(root->Get<SomeScreen>()->openedAfterStart);
}

TEST(Navigation, ComesHomeWhereAContentCannotOpen) {
    Game game;
    game.Goto(CUIId::MAIN_PAGE_UI);
    game.Goto(CUIId::FRIEND); // The package of this screen is missing.
    EXPECT_EQ(game.Here(), MAIN_LOBBY);
    // The failed trip ends by opening the lobby again: once for the first visit and once for the
    // return.
    EXPECT_EQ(game.lobby->opened, 2);
    EXPECT_FALSE(game.IsUnderWay());
    EXPECT_TRUE(game.Shown(POPUP_TYPE::BASE_POPUP)) << "the player is told";
    EXPECT_EQ(NavigationManager::GetCurrentContentsUIID(), CUIId::MAIN_PAGE_UI);

    // This screen is found but throws when it opens. The way home is the same as for a missing
    // package, and the lobby's count goes from 2 to 3.
    game.Screen(CUIId::SHOP, SHOP)->isBroken = true;
    game.Goto(CUIId::SHOP);
    EXPECT_EQ(game.Here(), MAIN_LOBBY);
    EXPECT_EQ(game.lobby->opened, 3);
    EXPECT_FALSE(game.IsUnderWay());

    game.lobby->isBroken = true; // Even a lobby that cannot open leaves the back key working.
    // The broken lobby is reached both directly and as the refuge after a failed load. Neither may
    // leave a trip or a fade open, nor send the player round in a loop.
    for (int uiId : {CUIId::MAIN_PAGE_UI, CUIId::FRIEND}) {
        game.Goto(uiId);
        EXPECT_FALSE(game.IsUnderWay());
        EXPECT_FALSE(CStaticCanvas::Instance()->Fade->IsProgress());
    }

    // Ids without a screen, negative or unknown, leave the lobby standing and no trip open.
    for (int noScreen : {-1, CUIId::OPTION, 999}) {
        game.Goto(noScreen);
        EXPECT_FALSE(game.IsUnderWay()) << noScreen;
        EXPECT_TRUE(game.lobby->GetObject().IsActive()) << noScreen;
    }
}

TEST(Navigation, AnotherSceneIsAnnouncedUntilItsContentOpens) {
    Game game;
    game.Goto(CUIId::MAIN_PAGE_UI);
    // This content belongs to another scene, and no one changes to it here.
    game.Goto(CUIId::MAIN_STREAM_MAP);
    EXPECT_FALSE(game.IsUnderWay()) << "the way back stays open if nobody changes the scene";

    CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
    game.Step(5);
    PlayStory(MAIN_STREAM_TYPE::Another_Two);
    game.Goto(CUIId::MAIN_PAGE_UI);
    // The trip home changes the scene and stays open until the lobby's own scene opens its
    // content. EmptyScene never does, so the flag is still set after settling.
    EXPECT_TRUE(game.IsUnderWay());
    EXPECT_TRUE(CDirector::GetCurrentSceneID() != CSceneId::MAIN_STREAM_MAP_SCENE);
    // Leaving the map for home also ends the story that was being played.
    EXPECT_EQ(MainStreamTYpe::Instance().CurrentMainStreamType, MAIN_STREAM_TYPE::None);
}

TEST(Navigation, ASecondWayHomeLeavesTheLoadingScreenOfTheFirst) {
    Game game;
    CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
    game.Settle();
    // Put away first, so that the loading screen seen below can only come from the trips
    // themselves.
    CStaticCanvas::Instance()->LoadingActivate(false); // The real map does this.
    // No frame passes between the two calls. The second must neither switch off the loading screen
    // nor close the trip begun by the first.
    for (int times = 1; times <= 2; ++times) {
        NavigationManager::GotoContent(CUIId::MAIN_PAGE_UI);
        EXPECT_TRUE(game.IsUnderWay()) << times;
        EXPECT_TRUE(CStaticCanvas::Instance()->IsLoading()) << times;
    }
}

TEST(Navigation, LinksReachIntoContents) {
    Game game;
    game.Goto(CUIId::MAIN_PAGE_UI);
    game.Screen(CUIId::GACHA_UI, GACHA);
    NavigationManager::GoNavi(GACHA, 7);
    game.Settle();
    // The gacha is open by now, so the link starts no trip and the page changes at once, without
    // settling.
    NavigationManager::GoNavi(GACHA, 8);
    EXPECT_FALSE(game.IsUnderWay());
    EXPECT_EQ(CGachaManager::Instance().NaviGachaPage, 8) << "a screen that is already open follows the page";

    NavigationManager::GoNavi(MAIN_LOBBY, 160);
    game.Settle();
    EXPECT_EQ(game.Here(), MAIN_LOBBY);
    // The value of a link to the lobby is turned into an action for the lobby to carry out; 160
    // ends as the daily and weekly quests.
    EXPECT_EQ(NavigationManager::Instance().NavigationAction, CHECK_TYPES::DAILY_WEEKLY_QUEST);

    // None of these links starts a trip from the lobby, as the checks run right after the call.
    // They include a content without a known name and one given a value of 123456.
    for (auto [type, value] : {std::pair(SHOP_CURRENCY, 3L),
                               {CARD_MANAGERMENT, 123456L},
                               {QUEST, 0L},
                               {ACHIEVEMENTS, 0L},
                               {NONE, 0L},
                               {CONTENTS_TYPE(77), -1L}}) {
        NavigationManager::GoNavi(type, value);
        EXPECT_FALSE(game.IsUnderWay()) << int(type);
        EXPECT_EQ(game.Here(), MAIN_LOBBY) << int(type);
    }
}

TEST(Navigation, LinksComeFromTheirTable) {
    Stage stage;
    // Sets the rows and reads them at once. A second call replaces what the first one read.
    auto load = [](std::vector<std::vector<std::string>> rows) {
        SetTable(EDataDefine::DATA_TABLE_NAVIGATION_DATA,
                 {"ID", "Navi1_Type", "Navi1_Title", "Navi1_SubType", "Navi4_Type", "Navi4_Title", "Navi4_SubType"}, rows);
        NavigationManager::LoadNavigationData();
    };
    // Two rows share the number 5 and hold three entries with a type other than 0, yet two links
    // are expected, the first of them from the first row. A repeated number does not simply add
    // its links.
    load({{"5", "4", "To the draw", "12", "17", "Nowhere", "1"},
          {"5", "9", "Again", "0", "0", "", ""},
          {"0", "9", "No number", "0", "0", "", ""},
          {"6", "", "", "", "-1", "", ""}});
    const std::vector<tNavigation>* links = NavigationManager::GetNavigationData(5);
    ASSERT_TRUE(links);
    ASSERT_EQ(links->size(), 2);
    EXPECT_EQ(links->at(0).strTitle, "To the draw");
    EXPECT_EQ(links->at(0).eType, int(GACHA));
    EXPECT_EQ(links->at(0).lsubType, 12);
    EXPECT_EQ(links->at(1).eType, int(NONE));
    // A row without usable links still exists and gives an empty list, while a number that was
    // never read gives null. Callers have to tell the two apart.
    EXPECT_TRUE(NavigationManager::GetNavigationData(6)->empty());
    EXPECT_FALSE(NavigationManager::GetNavigationData(0));
    load({});
    // Reading an empty table forgets the earlier links.
    EXPECT_FALSE(NavigationManager::GetNavigationData(5));
}

TEST(Navigation, ContentsOpenAsThePlayerComesAlong) {
    Stage stage;
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::ADULT);
    // The event stage opens for the id of the current event only, so this has to match the 9 in
    // the table below.
    CSharedParameter::Instance().CurrentEventStageInfo = EventStageInfo{.id = 9};
    std::tuple<CONTENTS_TYPE, long, long> opens[] = {
        // with the first step at which it is open
        {MOBILE, 0, 801},  {CARD_MANAGERMENT, 0, 1001}, {MAIN_LOBBY, 0, 1501},      {COSMETIC, 0, 1501},
        {GACHA, 0, 1501},  {ARCHIVE, 0, 1501},          {FRIEND, 0, 1501},          {MAIN_QUEST, 0, 1501},
        {AGENCY, 0, 1721}, {EVENT_STAGE, 9, 1800},      {MEMBER_SCENARIO, 0, 1801}, {PHOTO_ALBUM, 0, 2100}};
    // Checks both sides of the edge: MOBILE is closed at step 800 and open at 801.
    for (auto [type, value, step] : opens) {
        CPlayer::Instance().TutorialStep = step - 1;
        EXPECT_FALSE(NavigationManager::CheckOpenContent(type, value)) << int(type);
        CPlayer::Instance().TutorialStep = step;
        EXPECT_TRUE(NavigationManager::CheckOpenContent(type, value)) << int(type);
    }
    // The step is still 2100 from the last round, so the tutorial is not what closes these two.
    EXPECT_FALSE(NavigationManager::CheckOpenContent(EVENT_STAGE, 8));
    EXPECT_FALSE(NavigationManager::CheckOpenContent(SHOP));
    // The player's status outweighs the step: friends opened at 1501 for an adult but stay closed
    // for a child, even at 2100.
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::CHILD_ALLOW);
    EXPECT_FALSE(NavigationManager::CheckOpenContent(FRIEND));
}

TEST(BackKey, GoesToWhatLiesOnTop) {
    Game game;
    game.Goto(CUIId::MAIN_PAGE_UI);
    Ref<BasePopup> popup = CPopupManager::Alert("Hello");
    // Folds the state behind the popup, so there are two layers to undo and their order can be
    // seen.
    MainPageMenuBottom::FoldingState() = true;
    {
        // Counts as a request for as long as this block lasts; the back key works again once it is
        // destroyed.
        NetworkLoading underWay;
        game.Back();
        EXPECT_TRUE(popup) << "the back key is ignored during a request";
    }
    game.Back();
    EXPECT_FALSE(popup);
    // One press undoes one layer: the popup goes and the menu stays as it was.
    EXPECT_TRUE(MainPageMenuBottom::FoldingState());
    game.Back();
    EXPECT_FALSE(MainPageMenuBottom::FoldingState());
    EXPECT_FALSE(game.Shown(POPUP_TYPE::EXIT_POPUP));
    // With nothing left on top, the lobby asks whether to leave the game.
    game.Back();
    EXPECT_TRUE(game.Shown(POPUP_TYPE::EXIT_POPUP));
    game.Back();
    EXPECT_FALSE(game.Shown(POPUP_TYPE::EXIT_POPUP)) << "the player stays";
}

TEST(BackKey, ReturnsAsThePlayerCame) {
    Game game;
    game.Goto(CUIId::MAIN_PAGE_UI);
    for (auto [type, uiId] : {std::pair(FRIEND, CUIId::FRIEND), {COLLECTIONS, CUIId::COLLECTIONS}, {ARCHIVE, CUIId::ARCHIVE}}) {
        game.Screen(uiId, type);
        game.Goto(uiId);
        // If this added a page, going back from the archive would lead to the archive again.
        game.Goto(uiId); // Going to the same screen again adds no page.
    }
    // The first collections screen was destroyed on the way to the archive, so the page to return
    // to needs a new one.
    game.Screen(CUIId::COLLECTIONS, COLLECTIONS);
    game.Back();
    EXPECT_EQ(game.Here(), COLLECTIONS);

    game.Screen(CUIId::AGENCY, AGENCY);
    game.Screen(CUIId::AGENCY_ROOMS, AGENCY_ROOMS);
    // With the history empty, the way from the rooms to the agency can come only from the rule
    // that ties them together.
    NavigationManager::ReturnPageClear();
    game.Goto(CUIId::AGENCY_ROOMS);
    game.Back();
    EXPECT_EQ(game.Here(), AGENCY) << "rooms belong to the agency";
    game.Back();
    // If the agency remembered the rooms as its return page, the two would send the player back
    // and forth without end.
    EXPECT_EQ(game.Here(), MAIN_LOBBY) << "the agency does not lead back to them";
}

TEST(BackKey, LeavesAContentWhoseReturnPageHasNoScreen) {
    for (CONTENTS_TYPE cameFrom : {ANOTHER_TWO, EVENT_GACHA}) {
        Game game;
        game.Screen(CUIId::FRIEND, FRIEND);
        game.Goto(CUIId::FRIEND);
        NavigationManager::ReturnPageClear();
        // Replaces the recorded way with a page that no trip can reach, which leaves the lobby as
        // the place to go.
        NavigationManager::SetGoPage({.MainPage = cameFrom});
        game.Back();
        EXPECT_EQ(game.Here(), MAIN_LOBBY) << int(cameFrom);
    }
}

TEST(BackKey, GivingUpAMissionStopsTheTimeOnlyWhileItIsAsked) {
    Game game;
    CSharedParameter::Instance().CurrentContents = MAINSTREAM_MISSION;
    // Gives the mission data, so a mission is in play while the question is asked.
    MissionManager::Instance().Current.Data = std::make_shared<MissionData>();
    // With 0 the popup is removed unanswered, otherwise it is closed with that answer. Time has to
    // run again either way.
    auto close = [&game](int how) {
        Ref<Popup> question = game.Shown(POPUP_TYPE::BASE_POPUP);
        // Without a button, the question is never answered.
        how ? question->Close(how) : CPopupManager::RemoveAllPopup();
    };
    // The second round also proves that the question can be asked again after it was removed
    // unanswered.
    for (int how : {0, 2}) {
        game.Back();
        EXPECT_TRUE(Time::IsStopped());
        close(how);
        game.Step(1);
        EXPECT_FALSE(Time::IsStopped()) << how;
        EXPECT_FALSE(game.Shown(POPUP_TYPE::BASE_POPUP)) << how;
    }
}

TEST(BackKey, GivingUpNeedsNoMissionInPlay) {
    // Neither page has mission data here, and the answer 1 has to get through without it.
    for (CONTENTS_TYPE page : {EVENT_STAGE_MAIN_MISSION, MAINSTREAM_MISSION}) {
        Game game;
        CSharedParameter::Instance().CurrentContents = page;
        // The event page belongs to the event stage's story, which has to be the current one.
        if (page == EVENT_STAGE_MAIN_MISSION) PlayStory(MAIN_STREAM_TYPE::Event_Stage);
        game.Back();
        game.Shown(POPUP_TYPE::BASE_POPUP)->Close(1);
        game.Step(1);
        EXPECT_FALSE(Time::IsStopped()) << int(page);
    }
}

TEST(BackKey, LeavingTheMapInTheTutorialKeepsTheStoryToReturnTo) {
    for (bool isTutorial : {true, false}) {
        Game game;
        TutorialManager::Instance().IsTutorial = isTutorial;
        MissionManager::Instance()._isPlayingMemberScenario = true;
        CSharedParameter::Instance().CurrentContents = MAINSTREAM_MAP;
        game.Back();
        // In the tutorial the mark of the played scenario survives leaving the map; outside it, it
        // is cleared.
        EXPECT_EQ(MissionManager::Instance()._isPlayingMemberScenario, isTutorial);
    }
}

TEST(Restart, EndsWhateverIsUnderWay) {
    // The restart meets a trip that is still loading, once alone and once with a scene change
    // pending as well.
    for (bool duringChange : {false, true}) {
        Game game;
        game.Goto(CUIId::MAIN_PAGE_UI);
        NavigationManager::GotoContent(CUIId::FRIEND);
        if (duringChange) CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
        Utility::RestartGame();
        Utility::RestartGame(); // Several failures may each ask for a restart.
        game.Settle();
        EXPECT_EQ(CDirector::GetCurrentSceneID(), CSceneId::LOGO_SCENE);
        EXPECT_EQ(game.Here(), NONE);
        EXPECT_FALSE(game.IsUnderWay()) << "a screen that is still loading would lie over the logo";
        EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
        // The record of visited screens starts over at the main page, although the logo scene
        // opens no content.
        EXPECT_EQ(NavigationManager::GetCurrentContentsUIID(), CUIId::MAIN_PAGE_UI);
    }
}

TEST(Restart, ForgetsThePlayerButKeepsTheNameUntilAnotherOneSignsIn) {
    Game game;
    CSharedParameter::Instance().UITheme = "winter";
    CMainPageDataManager::Instance().MainTopDB.emplace();
    CPlayer::Instance().NickName = "Comet";
    PlayStory(MAIN_STREAM_TYPE::Another_Two);
    GlobalTimer::GetTimeStream("wait")->SetTime(60, 0, TimeStreamType::DECREASE);
    // Forgetting comes in two steps. The restart clears what belongs to the session, such as the
    // theme, the story and the lobby's data; the name and the running timers last until
    // ForgetAccount.
    Utility::RestartGame();
    game.Settle();
    EXPECT_EQ(CSharedParameter::Instance().UITheme, "");
    EXPECT_FALSE(IsSecondSeason());
    EXPECT_FALSE(CMainPageDataManager::Instance().MainTopDB);
    EXPECT_EQ(std::string(CPlayer::Instance().NickName), "Comet");
    EXPECT_TRUE(GlobalTimer::HasTimeStream("wait"));
    ForgetAccount();
    EXPECT_FALSE(GlobalTimer::HasTimeStream("wait"));
    EXPECT_EQ(std::string(CPlayer::Instance().NickName), "");
}

TEST(Restart, ForgetsNothingThatTheOldScreensStillRead) {
    // Declared before the game so that it outlives it: a screen destroyed only with the stage
    // would still write through the pointer.
    bool hasAlwaysFoundData = true;
    Game game;
    CMainPageDataManager::Instance().MainTopDB.emplace();
    Ref<ReadingScreen> screen = Object::Create("screen")->Add<ReadingScreen>();
    screen->hasAlwaysFoundData = &hasAlwaysFoundData;
    Utility::RestartGame();
    game.Settle();
    EXPECT_FALSE(screen);
    // Checked together with the flag: the data does go, but only after the screen has read it for
    // the last time.
    EXPECT_FALSE(CMainPageDataManager::Instance().MainTopDB);
    EXPECT_TRUE(hasAlwaysFoundData);
}

TEST(Restart, OpensNoContentOfTheEndedSession) {
    Game game;
    game.InstallFriendScene();
    Utility::RestartGame();
    // The first trip is asked for right after the restart, before a single frame. The second comes
    // with the flag cleared, so the logo scene itself has to keep the content from opening.
    for (bool isRestarting : {true, false}) {
        CSharedParameter::Instance().isRestartApplication = isRestarting; // The logo clears it.
        game.Goto(CUIId::FRIEND);
        EXPECT_EQ(CDirector::GetCurrentSceneID(), CSceneId::LOGO_SCENE);
        EXPECT_FALSE(Object::FindRoot("FriendUI")) << isRestarting;
        EXPECT_FALSE(game.IsUnderWay()) << isRestarting;
    }
}

} // namespace
