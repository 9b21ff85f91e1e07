// Screens and templates are loaded once, shown and let go; the loading screen tells what the player may know.
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/loading/object_pool_list.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/loading/ui_factory.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/loading/loading_manager.h"
#include "tests/game/content_copy.h"
#include "tests/game/data_table_bytes.h"
#include <gtest/gtest.h>
#include <thread>

using namespace game;

namespace {

// The copied content is a base class, so its folder exists before the stage member is built on it
// and is still there when the stage is destroyed.
struct Loading : testing::Test, ContentCopy {
    Loading() { Object::Create("Director")->Add<CDirector>()->SetEnabled(false); } // no scenes of its own

    // Drives a load frame by frame until it ends. The 2000 rounds are a bound, so a load that
    // hangs fails the test instead of blocking it.
    void Finish(Async<> load) {
        load.Begin();
        for (int i = 0; i < 2000 && !load.Ended(); ++i) {
            // Loading also needs real time. Half a millisecond per busy round gives it at least a
            // second in total before the rounds run out.
            if (Stage::IsBusy()) std::this_thread::sleep_for(std::chrono::microseconds(500));
            stage.Step();
        }
        ASSERT_TRUE(load.Ended());
        // Passes on the exception of a failed load. Without this call the EXPECT_THROW checks
        // around Finish would see nothing.
        load.await_resume();
    }

    Stage stage{{.content = folder}};
    CUIFactory factory;
    CUIService& screens = CCoreServices::GetUIService();
};

TEST_F(Loading, AScreenIsLoadedHiddenAndOnce) {
    Finish(factory.LoadUI(CUIId::LOGO_UI));
    Ref<Object> logo = screens.GetContentsRootObject(CUIId::LOGO_UI);
    EXPECT_EQ(logo, Object::FindRoot("/LogoUI"));
    EXPECT_FALSE(logo->IsActive());
    // A second load has to keep the same root object, not put a copy beside it.
    Finish(factory.LoadUI(CUIId::LOGO_UI));
    EXPECT_EQ(screens.GetContentsRootObject(CUIId::LOGO_UI), logo);

    // A failed load must not leave the screen registered, or a later visit would take it for
    // loaded. The two checks below make sure of that.
    EXPECT_THROW(Finish(factory.LoadUI(CUIId::OPTION)), ResourceLoadException) << "the options have no scene";
    EXPECT_THROW(Finish(screens.AddContentScene(CUIId::GACHA_UI)), ResourceLoadException) << "the gacha has no package";
    EXPECT_FALSE(screens.IsUILoaded(CUIId::OPTION));
    EXPECT_FALSE(screens.IsUILoaded(CUIId::GACHA_UI));

    // Showing one screen hides the others, even when the one asked for is not loaded, as with the
    // main page here.
    screens.RenewalContentsUI(CUIId::LOGO_UI);
    EXPECT_TRUE(logo->IsActive());
    screens.RenewalContentsUI(CUIId::MAIN_PAGE_UI);
    EXPECT_FALSE(logo->IsActive());
    EXPECT_TRUE(CUIFactory::DestroyUI(CUIId::LOGO_UI));
    // The registration is gone at once, so a second call finds nothing to destroy. The object
    // itself is looked for after the next step.
    EXPECT_FALSE(CUIFactory::DestroyUI(CUIId::LOGO_UI));
    stage.Step();
    EXPECT_FALSE(logo);
}

TEST_F(Loading, AFakeDestroyOnlyHidesTheScreen) {
    Finish(factory.LoadUI(CUIId::LOGO_UI));
    CUIFactory::EnableUI(CUIId::LOGO_UI);
    Ref<Object> logo = screens.GetContentsRootObject(CUIId::LOGO_UI);
    // With true the object survives, yet the screen counts as no longer loaded.
    EXPECT_TRUE(screens.DestroyUI(CUIId::LOGO_UI, true));
    stage.Step();
    ASSERT_TRUE(logo);
    EXPECT_FALSE(logo->IsActive());
    EXPECT_FALSE(CUIFactory::IsUILoaded(CUIId::LOGO_UI));
}

TEST_F(Loading, TemplatesComeInOneGo) {
    CAssetService& assets = CCoreServices::GetAssetService();
    assets.Add_Object_LoadingQueue("dev/widgets");
    assets.Add_Object_LoadingQueue("LogoUI");
    Finish(assets.ExcuteResourceLoading(false));
    EXPECT_TRUE(assets.Get_UI_Object("dev/widgets"));
    EXPECT_TRUE(assets.Get_UI_Object("LogoUI"));

    // The failure has to reach the caller and leave the queue empty. The last load then runs on an
    // empty queue and must end without an error.
    CObjectTransaction missing("UI/nowhere");
    EXPECT_THROW(Finish(missing.Excute_Transaction()), ResourceLoadException);
    EXPECT_TRUE(assets.GetResourceLoadingQueue().empty());
    Finish(assets.ExcuteResourceLoading(false));
}

TEST_F(Loading, PoolsReuseTheirCopies) {
    Ref<CObjectPoolList> pools = Object::Create("Pools")->Add<CObjectPoolList>();
    pools->_poolingDataList = {{"logo", "LogoUI", 1}, {"title", "LauncherUI", 0}};
    // Adding the component is not enough; Initialize makes it the shared instance. A second one
    // that is initialised later does not take its place.
    EXPECT_FALSE(CObjectPoolList::Instance());
    pools->Initialize();
    Object::Create("More pools")->Add<CObjectPoolList>()->Initialize();
    EXPECT_EQ(CObjectPoolList::Instance(), pools);
    // A copy comes out active, under the given parent if there is one.
    Ref<Object> first = pools->GetPoolObject("logo"), second = pools->GetPoolObject("logo", pools->ObjectRef());
    EXPECT_TRUE(first != second);
    EXPECT_TRUE(first->IsActive());
    EXPECT_EQ(&second->Parent(), &pools->GetObject());
    // A copy handed back under the wrong key is ignored and stays as it was.
    pools->ReturnObject("title", first);
    EXPECT_TRUE(first->IsActive());
    // Returned twice, the copy may lie in the pool just once. Otherwise the next two requests
    // would both receive it, and two users would share one object.
    pools->ReturnObject("logo", first);
    pools->ReturnObject("logo", first);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(pools->GetPoolObject("logo"), first);
    EXPECT_NE(pools->GetPoolObject("logo"), first);

    // Being hidden cannot be the sign of a returned copy, since its user may have hidden it
    // before. The pool is empty at this point, so the next request must yield this very copy.
    second->SetActive(false);
    pools->ReturnObject("logo", second);
    EXPECT_EQ(pools->GetPoolObject("logo"), second) << "a hidden copy is taken back, too";
}

TEST_F(Loading, TheScreenShowsATipAndLetsGoOfItsPictures) {
    // Fills a table with a single row.
    auto set = [](const char* name, std::vector<std::string> columns, std::vector<std::string> row) { SetTable(name, columns, {row}); };
    std::filesystem::create_directories(folder + "/members");
    // The loading row names picture 7, and resource row 7 leads to this file by folder, name and
    // extension. Picture 8 has no row in the resource table set here, so the screen has to manage
    // without it.
    WritePng(folder + "/members/bexo.png", {1, 1, {255, 0, 0, 255}});
    set(EDataDefine::DATA_LOADING, {"ID", "Appearance", "title_string_index", "member_image_id_bg", "BG_ID"},
        {"1", "1", "Hello", "7", "8"});
    set(EDataDefine::DATA_RESOURCE, {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension", "From"},
        {"7", "members", "bexo", "png", "1"});
    // Tables, level and tips must be in place before the copy is made, because the tip is expected
    // on it at once, without a step.
    LoadingManager::LoadingData();
    CResourceManager::LoadResourceData();
    CPlayer::Instance().Level = 1;

    Ref<Object> screen = Template::Load("StaticCanvasSubObject/loading")->Copy();
    Ref<Text> tip = screen->Find("ToolTip/Text")->Get<Text>();
    std::string member = CResourceManager::GetRourceData(7)->PoolKey();
    CAssetService& assets = CCoreServices::GetAssetService();
    // The second round proves that hiding undoes exactly what showing did: the text and the
    // picture go, and both come back when the screen is activated again.
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_EQ(tip->GetText(), "Hello");
        EXPECT_TRUE(assets.GetDynamicResourcePoolToObject(member));
        screen->SetActive(false);
        EXPECT_EQ(tip->GetText(), "");
        EXPECT_FALSE(assets.GetDynamicResourcePoolToObject(member));
        screen->SetActive(true);
    }
}

TEST(LoadingTips, FitThePlayersLevel) {
    Stage stage;
    LoadingManager::LoadingData();
    // Without rows there is no tip to give, so the result has to be checked before it is used.
    EXPECT_FALSE(LoadingManager::RandomLoading());
    // Two of the five rows can be drawn. The others fall out by an ID of 0, an appearance other
    // than 1 and a level below 0.
    SetTable(EDataDefine::DATA_LOADING, {"ID", "Appearance", "title_string_index", "output_level_type"},
             {{"1", "1", "first", "0"},
              {"2", "1", "later", "10"},
              {"0", "1", "no number", "0"},
              {"4", "2", "hidden", "0"},
              {"5", "1", "below", "-1"}});
    LoadingManager::LoadingData();
    auto seen = [](long level) {
        CPlayer::Instance().Level = level;
        std::map<std::string, int> tips;
        for (int i = 0; i < 200; ++i) ++tips[LoadingManager::RandomLoading()->strToolTipText];
        return tips;
    };
    // The level has to be above the one in the row: at 10 the tip marked 10 stays away, at 11 it
    // appears.
    EXPECT_EQ(seen(10), (std::map<std::string, int>{{"first", 200}}));
    std::map<std::string, int> both = seen(11);
    EXPECT_EQ(both.size(), 2);
    // With two equally likely tips, 200 draws spread by about 7 around 100, so a margin of 40
    // practically never fails by chance.
    EXPECT_NEAR(both["later"], 100, 40);
}

} // namespace
