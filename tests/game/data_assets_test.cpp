// Where assets come from, how long they are kept, and that every load ends.
#include "engine/data/cipher.h"
#include "engine/data/packages.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/asset_bundle_file_load_transaction.h"
#include "game/app/loading/resource_data_save.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/app/loading/sprite_transaction.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_bundle_service.h"
#include "game/data/assets/asset_service.h"
#include "game/data/assets/resource_key.h"
#include "game/data/resources/fx_path.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

namespace game {
namespace {

// The base class is built before the members, so folder exists when stage's initializer reads it,
// and stage is set up before service is fetched. The application's own content lies in
// folder/builtin, inside the data folder, and a test fills either side by writing files.
struct Assets : testing::Test, TempFolder {
    Stage stage{{.content = folder + "/builtin", .data = folder}};
    CAssetService& service = CCoreServices::GetAssetService();

    // The image is one pixel high with four bytes per pixel, so Png(3) holds 12 bytes, all 255.
    // The width serves as a mark: tests give competing files different widths and read from the
    // loaded sprite's size which of them was used.
    static std::string Png(int width) { return ToPng({width, 1, std::vector<unsigned char>(size_t(width) * 4, 255)}); }

    // The name is the package's path below the packages folder. The assets inside carry their full
    // paths, not paths relative to the package. Packages are written to disk only, so loading them
    // is left to the code under test.
    static void Pack(const std::string& name, std::vector<Asset> assets) {
        WriteFile(Packages::Folder() + "/" + name, Package::Write(assets));
    }

    struct Screen : Host {
        std::string answers; // "+" and "-" for loads that ended well or not

        // The load is taken by value, so the coroutine keeps it alive until it ends. Only a
        // ResourceLoadException becomes "-"; another kind of exception is not turned into an
        // answer.
        Async<> Await(Async<> load) {
            try {
                co_await load;
                answers += '+';
            } catch (const ResourceLoadException&) {
                answers += '-';
            }
        }
    } screen;

    // The result holds the marks of all loads that ended since the last call, in the order they
    // ended, and not just the mark of this one. A load started earlier on the same screen
    // therefore shows up here too.
    std::string Ended(Async<> load) {
        screen.RunWhileAlive(screen.Await(std::move(load)));
        return Answers();
    }

    std::string Answers() {
        // Each of the ten frames first steps with no time passing until the stage is no longer
        // busy, then steps once normally. That way slow background work is waited for, while
        // follow-up work that needs several frames gets them.
        for (int frame = 0; frame < 10; ++frame) {
            while (Stage::IsBusy()) stage.Step(0);
            stage.Step();
        }
        // Taking the marks also clears them, so the next call reports only what ends after this
        // one.
        return std::exchange(screen.answers, "");
    }
};

TEST_F(Assets, ComeFromWhereTheirRecordSays) {
    // The loader is given no key by the records, so the singleton must hold the same key and IV
    // that encrypt the image below.
    ResourceKey::Instance().KEY = std::string(32, 'k');
    ResourceKey::Instance().IV = std::string(16, 'i');
    std::string secret = Cipher(std::string(32, 'k'), std::string(16, 'i')).Encrypt(Png(4));
    WriteFile(folder + "/builtin/ui/in.png", Png(1));
    Pack("cards/x", {{AssetKind::Sprite, "cards/x/day", Png(2)},
                     {AssetKind::Sprite, "cards/x/sheet/star", Png(3)},
                     {AssetKind::Bytes, "cards/x/secret", secret}});
    WriteFile(Packages::Folder() + "/photos/a.bytes", secret);
    // The first byte is missing, so this is no longer what the cipher wrote, and the row for it
    // expects no sprite.
    WriteFile(Packages::Folder() + "/photos/b.bytes", secret.substr(1));
    WriteFile(Packages::Folder() + "/photos/plain.png", Png(5));
    // This is the same ciphertext that loads as photos/a, so the row that names it through "../.."
    // cannot fail because of the content.
    WriteFile(folder + "/stolen.bytes", secret);

    struct Case {
        const char *path, *name, *extension, *sprite;
        ResourcesFrom from;
        float width; // 0: it cannot be loaded
    };
    using enum ResourcesFrom;
    // A sprite name is added to the path as a last part, so sheet with star finds
    // "cards/x/sheet/star" of width 3, while moon finds nothing. The plain row names a readable
    // image, yet a download that is not encrypted is refused.
    for (const Case& c : {Case{"ui", "in", "png", "", INTERNAL, 1},
                          {"ui", "out", "png", "", INTERNAL, 0},
                          {"cards/x", "day", "png", "", ASSETBUNDLE, 2},
                          {"cards/x", "sheet", "png", "star", ASSETBUNDLE, 3},
                          {"cards/x", "sheet", "png", "moon", ASSETBUNDLE, 0},
                          {"cards/x", "secret", "bytes", "", ASSETBUNDLE, 4},
                          {"cards/none", "day", "png", "", ASSETBUNDLE, 0},
                          {"photos", "a", "bytes", "", DOWNLOAD, 4},
                          {"photos", "b", "bytes", "", DOWNLOAD, 0},
                          {"photos", "plain", "png", "", DOWNLOAD, 0},
                          {"../..", "stolen", "bytes", "", DOWNLOAD, 0},
                          {"", "/etc/passwd", "bytes", "", DOWNLOAD, 0}}) {
        CResourceData record;
        record.Path = c.path;
        record.ResFileName = c.name;
        record.ResFileExtension = c.extension;
        record.SpriteName = c.sprite;
        record.From = c.from;
        EXPECT_EQ(service.AddDynamicObjectToResourcePool(record), c.width > 0) << record.ResourceFullPath();
        Sprite sprite = service.GetDynamicResourcePoolToSprite(record);
        EXPECT_EQ(sprite ? sprite.Size().x : 0, c.width) << record.ResourceFullPath();
        // The second attempt is refused in every row: a sprite that loaded is already in the pool,
        // and one that failed still cannot be loaded.
        EXPECT_FALSE(service.AddDynamicObjectToResourcePool(record));
    }
}

// The same paths exist on both sides, with width 1 for the application and 2 for the package. A
// direct request has no fallback either way: what only the other side holds raises an exception.
TEST_F(Assets, TheOriginDecidesBetweenTheApplicationAndAPackage) {
    WriteFile(folder + "/builtin/ui/x/both.png", Png(1));
    WriteFile(folder + "/builtin/ui/x/shipped.png", Png(1));
    WriteFile(folder + "/builtin/ui/x/page.xml", "<Object name='Shipped'/>");
    Pack("ui/x", {{AssetKind::Sprite, "ui/x/both", Png(2)},
                  {AssetKind::Sprite, "ui/x/patched", Png(2)},
                  {AssetKind::Template, "ui/x/page", "<Object name='Patched'/>"}});
    using enum ResourcesFrom;
    auto load = [](const char* path, ResourcesFrom from) {
        return Stage::Get<IVirtualResourceLoader>().LoadSync(ResourceLoaderData::From(path, {}, from));
    };
    LoadedAsset shipped = load("ui/x/both", INTERNAL), patched = load("ui/x/both", ASSETBUNDLE);
    EXPECT_EQ(std::get<Sprite>(shipped).Size().x, 1);
    EXPECT_EQ(std::get<Sprite>(patched).Size().x, 2);
    EXPECT_EQ(std::get<Ref<Template>>(load("ui/x/page", INTERNAL))->Copy()->GetName(), "Shipped(Clone)");
    EXPECT_EQ(std::get<Ref<Template>>(load("ui/x/page", ASSETBUNDLE))->Copy()->GetName(), "Patched(Clone)");
    EXPECT_THROW(load("ui/x/shipped", ASSETBUNDLE), ResourceLoadException);
    EXPECT_THROW(load("ui/x/patched", INTERNAL), ResourceLoadException);
}

// Both sides hold the same page text, so a difference in the copies can only come from how the
// names inside it are resolved. The package's page gets the package's image of width 2 and the
// package's part, whose own sprite exists only in the application, hence width 3. The
// application's page gets width 1 and a part without an image, so packages do not leak into it.
TEST_F(Assets, APackagesLayoutPrefersThePackagesParts) {
    const char* page = R"(<Image sprite="ui/x/both"><Use name="Part" template="ui/x/part"/></Image>)";
    WriteFile(folder + "/builtin/ui/x/both.png", Png(1));
    WriteFile(folder + "/builtin/ui/x/shipped.png", Png(3));
    WriteFile(folder + "/builtin/ui/x/page.xml", page);
    WriteFile(folder + "/builtin/ui/x/part.xml", "<Object/>");
    Pack("ui/x", {{AssetKind::Sprite, "ui/x/both", Png(2)},
                  {AssetKind::Template, "ui/x/page", page},
                  {AssetKind::Template, "ui/x/part", "<Image sprite='ui/x/shipped'/>"}});
    auto copy = [](ResourcesFrom from) {
        return std::get<Ref<Template>>(Stage::Get<IVirtualResourceLoader>().LoadSync(ResourceLoaderData::From("ui/x/page", {}, from)))
            ->Copy();
    };
    Ref<Object> patched = copy(ResourcesFrom::ASSETBUNDLE), shipped = copy(ResourcesFrom::INTERNAL);
    EXPECT_EQ(patched->Get<Image>()->sprite.Size().x, 2);
    EXPECT_EQ(patched->Find("Part")->Get<Image>()->sprite.Size().x, 3) << "what no package has comes from the application";
    EXPECT_EQ(shipped->Get<Image>()->sprite.Size().x, 1);
    EXPECT_FALSE(shipped->Find("Part")->Get<Image>());
}

TEST_F(Assets, TwoSheetsMayHaveASpriteOfOneName) {
    WriteFile(folder + "/builtin/ui/one/star.png", Png(1));
    WriteFile(folder + "/builtin/ui/two/star.png", Png(2));
    // One path is written with a backslash and the other with a slash, and both must lead to their
    // folder. The folder belongs to the pool key, or the second star would be refused as a
    // duplicate.
    CResourceData one = CResourceData::CreateWithUIPacker("ui\\one", "star", true),
                  two = CResourceData::CreateWithUIPacker("ui/two", "star", true);
    EXPECT_TRUE(service.AddDynamicObjectToResourcePool(one));
    EXPECT_TRUE(service.AddDynamicObjectToResourcePool(two));
    EXPECT_EQ(service.GetDynamicResourcePoolToSprite(one).Size().x, 1);
    EXPECT_EQ(service.GetDynamicResourcePoolToSprite(two).Size().x, 2);
    EXPECT_EQ(service.GetDynamicResourcePoolToSprite("star").Size().x, 1) << "the name alone finds the first of two sprites";
    EXPECT_TRUE(service.RemoveDynamicResourcePool(two.PoolKey()));
    EXPECT_FALSE(service.GetDynamicResourcePoolToSprite(one));
}

TEST_F(Assets, ALoadEndsOnceAndTheNextOneCanBegin) {
    Pack("ui/common",
         {{AssetKind::Template, "UI/Common/HUD", "<Object name=\"HUD\"/>"}, {AssetKind::Template, "UI/Common/Broken", "<Object"}});
    Pack("ui/scenes", {{AssetKind::Scene, "UI/scenes/ShopUI", "<Object name=\"ShopUI\"/>"}});
    Pack("fx/fx_landing", {{AssetKind::Template, "Fx_Kesh/Fx_Landing/Stars", "<Object/>"}});
    // The torn image is cut off after 40 bytes, so it is found in the package but cannot be
    // decoded. That is a different failure from a missing asset.
    Pack("cards/x", {{AssetKind::Sprite, "cards/x/day", Png(2)}, {AssetKind::Sprite, "cards/x/torn", Png(2).substr(0, 40)}});
    EXPECT_EQ(Ended(service.ExcuteResourceLoading(true)), "+") << "an empty queue is loaded at once";

    EXPECT_TRUE(service.Add_Object_LoadingQueue("Fx_Kesh/Fx_Landing/Stars"));
    EXPECT_TRUE(service.Add_Object_LoadingQueue("UI/Common/HUD"));
    // A path is refused while it waits in the queue, and further down it is refused again because
    // it is already in the table.
    EXPECT_FALSE(service.Add_Object_LoadingQueue("UI/Common/HUD"));
    service.Add_Object_LoadingQueue("cards/x/day");
    service.Add_AssetBundle_To_LoadQueue({"ui/scenes"});
    // This load is started but no frame is run, so it is still going when the next one is
    // requested. The second is turned away at once and the first finishes later, which gives "-+"
    // in that order.
    screen.RunWhileAlive(screen.Await(service.ExcuteResourceLoading(true)));
    EXPECT_EQ(Ended(service.ExcuteResourceLoading(true)), "-+") << "only one load runs at a time";
    EXPECT_TRUE(service.Get_UI_Object("UI/Common/HUD"));
    EXPECT_EQ(std::get<Sprite>(service.GetResourceTable().at("cards/x/day")).Size().x, 2);
    EXPECT_FALSE(service.Add_Object_LoadingQueue("UI/Common/HUD"));

    // The wrong paths cover a template that does not parse, an asset its package lacks, a package
    // that does not exist, a path that names no package, and a torn image. Each is queued along
    // with a good template, and one failure fails the whole load. Queue and table must then both
    // be empty, which also drops what earlier loads had put there.
    for (const char* wrong : {"UI/Common/Broken", "UI/Common/None", "UI/None/None", "None", "cards/x/torn"}) {
        service.Add_Object_LoadingQueue(wrong);
        service.Add_Object_LoadingQueue("UI/Common/HUD");
        EXPECT_EQ(Ended(service.ExcuteResourceLoading(true)), "-") << wrong;
        EXPECT_TRUE(service.GetResourceLoadingQueue().empty());
        EXPECT_TRUE(service.GetResourceTable().empty());
    }

    // The first three requests fail because the package lacks the scene, the package does not
    // exist, or the application has no such scene. The fourth must still succeed, so a failed
    // scene load may not leave the service marked as loading.
    EXPECT_EQ(Ended(service.ExcuteSceneLoading({"ui/scenes", {}, "GachaUI", ResourcesFrom::ASSETBUNDLE, false}, 1, true)), "-");
    EXPECT_EQ(Ended(service.ExcuteSceneLoading({"ui/none", {}, "ShopUI", ResourcesFrom::ASSETBUNDLE, false}, 1, true)), "-");
    EXPECT_EQ(Ended(service.ExcuteSceneLoading(ResourceLoaderData::UI("NoUI"), 1, false)), "-");
    EXPECT_EQ(Ended(service.ExcuteSceneLoading({"ui/scenes", {}, "ShopUI", ResourcesFrom::ASSETBUNDLE, false}, 10015, true)), "+");
    EXPECT_TRUE(Object::FindRoot("ShopUI"));
    {
        Screen gone; // This screen leaves in the middle of the loading.
        gone.RunWhileAlive(gone.Await(service.ExcuteSceneLoading(ResourceLoaderData::UI("void"), 1, false)));
    }
    // If the abandoned load still counted as running, this one would be turned away with "-", as
    // the overlapping load was above.
    EXPECT_EQ(Ended(service.ExcuteSceneLoading(ResourceLoaderData::UI("void"), 1, false)), "+");
}

TEST_F(Assets, AStepLoadsTheClosetsPackage) {
    Pack("costumes", {{AssetKind::Sprite, "costumes/hat", Png(2)}});
    CAssetBundleFileLoadTransaction step;
    EXPECT_EQ(Ended(step.Excute_Transaction()), "-") << "no package has been named";
    // No name is passed here, so the package written above must be called "costumes" for the step
    // to find it.
    step.AddCosmeticAssetBundles();
    EXPECT_EQ(Ended(step.Excute_Transaction()), "+");
    EXPECT_TRUE(Packages::Retain("costumes")) << "the package is loaded";
}

TEST_F(Assets, AScreenGivesBackWhatItLoaded) {
    Pack("ui/phone", {{AssetKind::Template, "UI/Phone/Main", "<Object/>"}, {AssetKind::Template, "UI/Phone/HUD", "<Object/>"}});
    ResourceLoadHelper helper;
    // The missing path stands between two good ones, so giving up at the first failure would lose
    // UI/Phone/HUD. This differs from the service's queue, where one bad path fails the whole
    // load.
    auto ask = [&helper] {
        for (const char* path : {"UI/Phone/Main", "UI/Phone/None", "UI/Phone/HUD"}) helper.AddPath(path);
        return helper.Load();
    };
    EXPECT_EQ(Ended(ask()), "+") << "a missing template does not hold up the others";
    EXPECT_EQ(service.GetResourceTable().size(), 2u);
    helper.Release();
    EXPECT_TRUE(service.GetResourceTable().empty());

    // The load is begun and released before a frame runs, so its waiting coroutine must get
    // neither "+" nor "-", and nothing may reach the table afterwards.
    screen.RunWhileAlive(screen.Await(ask()));
    helper.Release();
    EXPECT_EQ(Answers(), "") << "a load that was released gives no answer";
    EXPECT_TRUE(service.GetResourceTable().empty());
    EXPECT_EQ(Ended(ask()), "+");
    EXPECT_EQ(service.GetResourceTable().size(), 2u);

    // Each round leaves one released load under way while a second asks for the same paths. Late
    // results of the first must neither remove nor replace what the second has put in the table,
    // and repeating it gives different finishing orders a chance to occur.
    for (int round = 0; round < 100; ++round) { // The workers answer in any order.
        helper.Release();
        screen.RunWhileAlive(screen.Await(ask()));
        helper.Release();
        ASSERT_EQ(Ended(ask()), "+");
        ASSERT_EQ(service.GetResourceTable().size(), 2u) << "a late answer took a template of the later load";
    }
    // Neither the missing template nor the released loads may be counted as failures by the stage.
    EXPECT_EQ(Stage::Failures(), 0);
}

// The template only names its sprite, and that sprite lies in the same package. After the packages
// are unloaded and the scene has changed, a new copy must still show width 3, so the pooled
// template has to keep its sprite usable.
TEST_F(Assets, APooledTemplateSurvivesItsPackage) {
    Pack("ui/phone", {{AssetKind::Template, "UI/Phone/Main", "<Image name='Main' sprite='UI/Phone/back'/>"},
                      {AssetKind::Sprite, "UI/Phone/back", Png(3)}});
    service.Add_Object_LoadingQueue("UI/Phone/Main");
    Ended(service.ExcuteResourceLoading(true));
    Packages::UnloadAll();
    Ended(Scenes::Load("void"));
    EXPECT_EQ(service.Get_UI_Object("UI/Phone/Main")->Copy()->Get<Image>()->GetSprite().Size().x, 3);
}

TEST_F(Assets, ALoadDeliversThoughItsPackageIsUnloadedMeanwhile) {
    Pack("cards/x", {{AssetKind::Sprite, "cards/x/sheet", Png(4)}, {AssetKind::Sheet, "cards/x/sheet", "star 0 0 3 1\n"}});
    Packages::LoadNow("cards/x");
    Async<LoadedAsset> load =
        Stage::Get<IVirtualResourceLoader>().LoadAsync({"cards/x/sheet", AssetKind::Sprite, "star", ResourcesFrom::ASSETBUNDLE, false});
    // The packages are unloaded after the load has begun and again before every further step, so
    // the load cannot rely on the package staying in memory. The result is taken directly, which
    // is possible only once the load has ended.
    for (load.Begin(); !load.Ended(); stage.Step()) Packages::UnloadAll();
    LoadedAsset asset = load.await_resume();
    // The sheet is 4 wide and star covers 3 of it, so 3 shows that the part was cut out and not
    // the whole image returned.
    EXPECT_EQ(std::get<Sprite>(asset).Size().x, 3);
}

TEST_F(Assets, AWidgetLetsGoOfWhatItShowed) {
    Pack("cards/x", {{AssetKind::Sprite, "cards/x/day", Png(2)}});
    auto record = std::make_shared<CResourceData>(CResourceData::CreateTexture2dDataByPath("cards/x/day", false));
    EXPECT_TRUE(service.AddDynamicObjectToResourcePool(*record));
    Ref<Object> widget = Object::Create("card");
    // The widget keeps the record of what it shows, and through it the pooled sprite is given back
    // when the widget is destroyed. The frame stepped afterwards leaves time for that before the
    // checks.
    widget->Add<ResourceDataSave>()->SaveResourceData(record);
    widget->Destroy();
    stage.Step();
    EXPECT_FALSE(service.GetDynamicResourcePoolToObject(*record));
    // The package file is still on disk, so finding nothing here means that the package itself was
    // let go with its last sprite.
    EXPECT_FALSE(Packages::Read(AssetKind::Sprite, "cards/x/day"));
}

TEST(ResourcePaths, LeadToTheirPackages) {
    struct Case {
        const char *path, *package;
    };

    // The result is in lower case, and how many parts of the path remain depends on its first
    // part. "UI/Common/Prefabs/NewHUD" keeps two, "costumes/top" keeps one, and the cards path
    // loses only its last part. A lone "UI" names no package and gives an empty string.
    for (const Case& c : {Case{"UI/Common/Prefabs/NewHUD", "ui/common"},
                          {"Fx_Kesh/Fx_Landing/Fx_CardGacha_Tut01", "fx/fx_landing"},
                          {FxPath::MEMBER_SCENARIO_BG_FADE_01, "fx/fx_02scenario"},
                          {"costumes/top", "costumes"},
                          {"cards/x/normal/card_a/card_a", "cards/x/normal/card_a"},
                          {"music_player/a", "music_player/a"},
                          {"UI", ""},
                          {"", ""}})
        EXPECT_EQ(ResourceLoaderData::GetAssetBundlePath(c.path), c.package);
    // The name is split at its underscores: "bexo_03_a" gives bexo and 03, and the rest is
    // dropped. For another and event the number belongs to the first part, so "another_01_02"
    // gives another_01 and 02. Without a second part its place stays empty, which leaves two
    // slashes in a row.
    for (const Case& c : {Case{"bexo_03_a", "mission/bexo/03/scenario"},
                          {"another_01_02", "mission/another_01/02/scenario"},
                          {"event_1_2", "mission/event_1/2/scenario"},
                          {"short", "mission/short//scenario"}})
        EXPECT_EQ(ResourceLoaderData::ScenarioScene(c.path).ResourcePath, c.package);
}

TEST_F(Assets, AllSpritesOfASheetOrAFolderComeTogether) {
    // Each line gives a name, then x, y, width and height. Star takes the first pixel and moon the
    // next three, which together fill the image of width 4.
    const char* sheet = "star 0 0 1 1\nmoon 1 0 3 1\n";
    Pack("ui/x",
         {{AssetKind::Sprite, "ui/x/icons", Png(4)}, {AssetKind::Sheet, "ui/x/icons", sheet}, {AssetKind::Sprite, "ui/x/faces/a", Png(5)}});
    WriteFile(folder + "/builtin/faces/b.png", Png(7));
    WriteFile(folder + "/builtin/faces/a.png", Png(6));
    auto widths = [](const std::vector<LoadedAsset>& assets) {
        std::vector<float> all;
        for (const LoadedAsset& asset : assets) all.push_back(std::get<Sprite>(asset).Size().x);
        return all;
    };
    IVirtualResourceLoader& loader = Stage::Get<IVirtualResourceLoader>();
    auto load = loader.LoadAllAsync(ResourceLoaderData::From("ui/x/icons", AssetKind::Sprite, ResourcesFrom::ASSETBUNDLE));
    load.Begin();
    Answers();
    ASSERT_TRUE(load.Ended());
    EXPECT_EQ(widths(load.await_resume()), (std::vector{1.f, 3.f}));
    // The files are written with b first, but the sprites are expected in order of name: a with 6,
    // then b with 7.
    EXPECT_EQ(widths(loader.LoadAllSync(ResourceLoaderData::From("faces", AssetKind::Sprite, ResourcesFrom::INTERNAL))),
              (std::vector{6.f, 7.f}));
    EXPECT_EQ(AssetBundleManager::LoadAssetsSync("ui/x", "faces").size(), 1u);
    EXPECT_TRUE(AssetBundleManager::LoadAssetsSync("ui/none", "icons").empty());
}

TEST_F(Assets, SpritesEnterTheStaticPoolByKindOrByPath) {
    Pack("ui/images",
         {{AssetKind::Sprite, "icon_3", Png(3)}, {AssetKind::Sprite, "icon_4", Png(4)}, {AssetKind::Sprite, "icon_5", Png(5)}});
    CSpriteTransaction step(SpriteType::MainScenario_Icon, 3, true);
    EXPECT_EQ(Ended(step.Excute_Transaction()), "+");
    // The step pooled only icon 3, so icon 4 is loaded when it is asked for. Icon 6 is in no
    // package and yields an empty sprite without an exception.
    EXPECT_EQ(service.CreateTexture2DFromObject(CAssetPathFinder::Get_Scenario_Icon(4)).Size().x, 4);
    EXPECT_FALSE(service.CreateTexture2DFromObject(CAssetPathFinder::Get_Scenario_Icon(6)));
    Async<Sprite> later = service.Get_Sprite_Table(SpriteType::MainScenario_Icon, 5);
    later.Begin();
    Answers();
    EXPECT_EQ(later.await_resume().Size().x, 5);
    // Icons 3, 4 and 5 each have an entry, and the failed request for 6 has left none.
    EXPECT_EQ(service.GetResourceTable().size(), 3u);
}

TEST_F(Assets, TheServiceSaysWhatIsMissingAndTheManagerReturnsNothing) {
    Pack("ui/x", {{AssetKind::Sprite, "UI/x/Images/star", Png(3)}, {AssetKind::Scene, "UI/x/ShopUI", "<Object/>"}});
    // The last part of the asset's path is enough here: "star" finds "UI/x/Images/star".
    EXPECT_EQ(AssetBundleManager::LoadSync("ui/x", "star", AssetKind::Sprite).As<Sprite>().Size().x, 3);
    // The service tells a missing package from a missing asset by the type of exception. The
    // manager answers the same kinds of request with an empty value, so its callers must check the
    // result.
    EXPECT_THROW(AssetBundleService::LoadSync("ui/none", "star", AssetKind::Sprite), NotFoundAssetBundleException);
    EXPECT_THROW(AssetBundleService::LoadSync("ui/x", "moon", AssetKind::Sprite), NotFoundAssetInAssetBundleException);
    EXPECT_THROW(AssetBundleService::LoadScenPathSync("ui/x", "shopui"), NotFoundAssetInAssetBundleException);
    EXPECT_EQ(AssetBundleManager::LoadScenePathSync("ui/x", "shopui"), "");

    Async<LoadedAsset> star = AssetBundleManager::Load("ui/x", "star", AssetKind::Sprite);
    Async<LoadedAsset> moon = AssetBundleManager::Load("ui/x", "moon", AssetKind::Sprite);
    star.Begin();
    moon.Begin();
    Answers();
    ASSERT_TRUE(star.Ended());
    ASSERT_TRUE(moon.Ended());
    EXPECT_TRUE(star.await_resume().As<Sprite>());
    EXPECT_TRUE(moon.await_resume().IsEmpty());
}

TEST_F(Assets, AnAssetEntersOnlyThePoolThatIsAskedFor) {
    Pack("ui/x", {{AssetKind::Sprite, "ui/x/icons", Png(4)}, {AssetKind::Sheet, "ui/x/icons", "star 0 0 1 1\nmoon 1 0 3 1\n"}});
    WriteFile(folder + "/builtin/page.xml", "<Object/>");
    // Both loads are only prepared here and are begun one after the other before any frame runs,
    // so they work on the same sheet at the same time.
    Async<bool> sheet = service.AddObjectToResourcePool("ui/x/icons", AssetKind::Sprite, ResourcesFrom::ASSETBUNDLE, false);
    Async<bool> moon = service.AddStaticMultipleSpriteToResourcePool("ui/x/icons", "moon", ResourcesFrom::ASSETBUNDLE);
    sheet.Begin();
    moon.Begin();
    service.LoadContentPrefab("page");
    service.LoadContentPrefab("missing");
    Answers();
    EXPECT_FALSE(service.GetResourcePoolToObject("ui/x/icons", true));
    EXPECT_FALSE(service.CheckContainsKey("ui/x/icons"));
    service.RemoveAllDynamicResourcePool();
    EXPECT_TRUE(service.CheckContainsKey("ui/x/icons"));
    EXPECT_EQ(service.CreateTexture2DFromObject("moon").Size().x, 3);
    EXPECT_TRUE(service.Get_UI_Object("page"));
    EXPECT_TRUE(service.CheckContainsKey("missing"));
}

TEST(DemoWorld, ASheetThatCodeNamesLiesInItsPackage) {
    // This reads a package made by the content build, with a path relative to the working
    // directory, so it needs that build to have been run first.
    auto package = Package::Open("build/content/cdn/resources/android/ui/popup.ab");
    EXPECT_TRUE(package->Holds("UI/Popup/Image/MobileResult/MobileIntimacy/MobileIntimacy_friendly_01"));
}

} // namespace
} // namespace game
