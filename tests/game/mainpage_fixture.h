// A lobby from the real layouts, with small tables and a scripted server.
#pragma once
#include "engine/input/input.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/app/system/defines.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_director.h"
#include "game/mainpage/main_page_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/player/state/player.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/find_object.h"
#include "tests/game/scripted_server.h"

namespace game {

// The constructor fills the tables and scripts the first answer, but does not enter the lobby. A
// test can therefore change the player or the answers first and then call Enter, which sets root,
// manager, lobby and menus; before that these are empty.
struct LobbyFixture : ScriptedServer {
    LobbyFixture() {
        std::vector<std::vector<std::string>> unlocks;
        // Adds one row for each content, with the content's number as its index too. The call for
        // 1700 gives the row 111, 111, 1700. Content is open from its step on, that step included.
        auto opensAt = [&unlocks](int step, std::vector<int> contents) {
            for (int content : contents) unlocks.push_back({std::to_string(content), std::to_string(content), std::to_string(step)});
        };
        opensAt(1500, {150, 170, 102, 190, 104, 802, 112, 160, 101, 109, 108, 113, 114});
        opensAt(1700, {111});
        opensAt(1800, {154, 501});
        opensAt(2100, {180});
        SetTable("Tutorial", {"Index", "OpenContents", "TutorialNumber"}, unlocks);
        // The rows are not in the order of their pages. The carousel's tests count its buttons by
        // page, from 1 to 4.
        SetTable("Mainlobby", {"Index", "PageNo", "ContentsID"},
                 {{"1", "4", "180"}, {"2", "3", "170"}, {"3", "1", "150"}, {"4", "2", "154"}, {"4", "0", "190"}});
        SetTable("Configure", {"str_Type", "value_ID", "str_value"},
                 {{"Banner_Rolling_Time", "3", "5"},
                  {"EVENT_STAGE_OPEN_CONDITION", "1800", ""},
                  {"GAVRO_CLOTH_TOP", "32", ""},
                  {"GAVRO_CLOTH_ONEPIECE", "41", ""}});
        // These calls read the tables set above, so they have to come after them.
        TutorialManager::LoadTutorialData();
        CMainPageDataManager::LoadMainlobbyTableData();
        CDefines::LoadConfigure();
        // An adult is the default because the friends button is missing otherwise.
        CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::ADULT);
        CSharedParameter::Instance().CorvaneNoticeWebviewJustOnce = true;
        AnswerTop("{}");
    }

    // Wraps both parts in their outer objects, so a test writes only the inside. A new call
    // replaces the answer given by the constructor, and for the entry itself it has to come before
    // Enter.
    void AnswerTop(std::string main, std::string badge = "{}") { Answer(TOP, R"({"main": )" + main + "}", R"({"badge": )" + badge + "}"); }

    static Async<> LoadTemplates() {
        for (std::string path :
             {CAssetPathFinder::Get_Path(CAssetPathFinder::PREFAB_HUD_ID), CAssetPathFinder::Get_MainLobby_Prefab_Path(true),
              CAssetPathFinder::Get_Path(CAssetPathFinder::MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_02)})
            co_await CCoreServices::GetAssetService().AddStaticObjectToResourcePool(path, ResourcesFrom::INTERNAL);
        co_await CMainPageDirector::Instance().lobby.Load();
    }

    // Enters the lobby as its scene does, and lets the sequence run for a second.
    void Enter(int tutorialStep = 2100) {
        // The step is set before SetCurrentStep and before anything of the lobby is made, since it
        // decides which contents are open. The default of 2100 is the highest step in the table,
        // so everything in it is open.
        CPlayer::Instance().TutorialStep = tutorialStep;
        TutorialManager::SetCurrentStep();
        manager = Object::Create("MainPageManager")->Add<CMainPageManager>();
        manager->RunWhileAlive(LoadTemplates());
        // Gives LoadTemplates time to finish before the page is copied and the manager
        // initialized.
        Play(0.3);
        root = Template::Load("MainPageUI")->Copy({}, "MainPageUI");
        CCoreServices::GetUIService().AddContentsUI(CUIId::MAIN_PAGE_UI, "MainPageUI");
        // The page must exist and its entry must be added before it can become the entry's root,
        // and all this comes before the manager's own start.
        CCoreServices::GetUIService().SetContentsUIRootGameObject(CUIId::MAIN_PAGE_UI);
        manager->Initalize();
        lobby = CMainPageCanvasManager::Instance();
        menus = lobby->GetMainPageMenuManager();
        Play(1);
    }

    Ref<Object> At(std::string path) const { return FindObject(*root, path); }

    // A path that leads nowhere counts as not shown, so EXPECT_FALSE on it does not tell a hidden
    // object from a missing one or a misspelt path.
    bool Shows(std::string path) const { return At(path) && At(path)->IsActive(); }

    // Presses and lifts before a single step, so two calls in a row are two taps in successive
    // frames. The object must exist.
    void Tap(std::string path) {
        Input::Down(0, At(path)->GetWorldPosition());
        Input::Up(0, At(path)->GetWorldPosition());
        stage.Step();
    }

    // Drags from an object's middle in one frame, rests for a few, and lifts.
    void Drag(std::string path, float toRight) {
        Vec2 from = At(path)->GetWorldPosition(), to = from + Vec2(toRight, 0);
        Input::Down(0, from);
        stage.Step();
        Input::Move(0, to);
        Play(0.06);
        Input::Up(0, to);
        stage.Step();
    }

    // Holds for each test on this fixture: a failure counted by the stage fails the test, even if
    // all its own checks pass.
    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    CMainPageDataManager& data = CMainPageDataManager::Instance();
    Ref<Object> root;
    Ref<CMainPageManager> manager;
    Ref<CMainPageCanvasManager> lobby;
    Ref<MainPageMenuManager> menus;
};

} // namespace game
