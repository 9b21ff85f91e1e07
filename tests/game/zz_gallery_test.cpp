/*
 * Draws the game's popups and panels one after another and writes each as a PNG for people to look
 * at; no check compares the pictures. Game copies the built content into a folder of its own,
 * loads tables and packages from there and fills in a sample player. The single test then opens
 * one scene at a time, and Shot lets it run, saves the screen and clears the popups for the next.
 * All scenes share one Game, so what one puts into the inventory is still there for those after
 * it. The environment sets size, language, output folder and choice of scenes.
 */
#include "engine/device/window.h"
#include "engine/scene/template.h"
#include "engine/ui/screen.h"
#include "engine/ui/input_field.h"
#include "engine/data/json.h"
#include "engine/data/packages.h"
#include "game/app/helpers/utility.h"
#include "game/data/tables/data_manager.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/collections/album/pictorial_book_manager.h"
#include "game/patch/game_data_updater.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/reward_db.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/player/ui/popup_item_detail_info.h"
#include "game/player/ui/popup_item_slot.h"
#include "game/player/ui/popup_item_slot_layout.h"
#include "game/player/ui/popup_not_enough_money.h"
#include "game/player/ui/slot_item.h"
#include "game/player/ui/level_exp_panel_control.h"
#include "game/player/ui/slot_item_detail_popup.h"
#include "game/player/ui/popup_user_info_profile.h"
#include "game/player/ui/popup_user_name_change.h"
#include "game/player/ui/popup_introduction.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/canvas/static_canvas.h"
#include <gtest/gtest.h>
#include <cstdlib>
#include <filesystem>
using namespace game;
namespace fs = std::filesystem;
// The default stands in only for a variable that isn't set. One that is set but empty is returned
// as empty.
static const char* Env(const char* n, const char* d) { const char* v = std::getenv(n); return v ? v : d; }
struct Game {
    // Members are initialised in the order they are declared, and later ones use earlier ones: the
    // window and the stage need the size, and tables and the stage need data. Keep that order.
    int w = std::atoi(Env("W", "1080")), h = std::atoi(Env("H", "1920"));
    // The process id gives each run its own folder, so runs at several sizes can go side by side.
    fs::path data = fs::path("/tmp/items/data") / std::to_string(getpid()), tables = data / "Download" / "gd";
    Window window{w, h, true};
    Stage stage{{.content = "build/content/builtin", .data = data, .width = w, .height = h, .draws = true, .language = Env("L", "en")}};
    std::string dir = Env("SHOTS", "/tmp/items/shots"), only = Env("ONLY", "");
    Game() {
        fs::create_directories(dir);
        fs::create_directories(tables);
        // Tables lose their .bytes ending on the way. The source paths are relative, so the
        // program has to start in the directory that holds build, or the iterator throws.
        for (const auto& file : fs::directory_iterator("build/content/cdn/gd"))
            if (file.path().extension() == ".bytes") fs::copy_file(file.path(), tables / file.path().stem(), fs::copy_options::overwrite_existing);
        // Packages keep their subfolders and lose only the .ab ending: android/cards/x.ab becomes
        // Download/resources/cards/x.
        for (const auto& f : fs::recursive_directory_iterator("build/content/cdn/resources/android")) if (f.path().extension() == ".ab") { fs::path to = data / "Download/resources" / fs::relative(f.path(), "build/content/cdn/resources/android").replace_extension(); fs::create_directories(to.parent_path()); fs::copy_file(f.path(), to); }
        // The loading below comes after both copies, so that the data folder is complete by then.
        CResourceManager::Prepare();
        CInternalDataManager::RxPreload();
        CDataManager::PreloadOnEditor();
        Template::Read("<Image name=\"bg\" sprite=\"brand/logo\" fit=\"Inside\" color=\"#FFFFFF\" anchor=\"fill\"/>", "bg")->Copy();
        Screen::SetBackground(0xFFD9C8);
        Template::Load("static_canvas")->Copy({}, "static_canvas");
        // A package's name is its path below resources without an ending, such as cards/x. All
        // card packages are loaded up front, so no picture is taken while one is still on its way.
        for (const auto& f : fs::recursive_directory_iterator(data / "Download/resources/cards")) if (f.is_regular_file()) Packages::LoadNow(fs::relative(f.path(), data / "Download/resources").replace_extension().string());
        CPlayer::SetPlayerDB(Json::Parse(R"({"nick":"Starlight","comment":"Rehearsing till late and singing all the way home!","lv":23,"exp":1240,"exp_max":3100,"ap":40,"ap_max":83,"gold":1200,"gem":35,"pic":304100101,"sovel":"S1029384756"})").As<PlayerDB>());
        // The levels and amounts differ on purpose of display: a gauge at 0 of 100, one at 400 of
        // 500 and a level of two digits all appear in the same list.
        CMemberManager::SetIntimacyData(Json::Parse(R"({"intimacy":[{"btid":1,"lv":3,"exp":40,"exp_max":300},{"btid":2,"lv":5,"exp":400,"exp_max":500},{"btid":3,"lv":1,"exp":0,"exp_max":100},{"btid":4,"lv":12,"exp":1234,"exp_max":2000},{"btid":5,"lv":2,"exp":90,"exp_max":200},{"btid":6,"lv":7,"exp":10,"exp_max":900},{"btid":7,"lv":9,"exp":700,"exp_max":1100}]})").As<PlayerDB>(), true);
        CInventoryManager::SetNormalInvenItem(Json::Parse(R"({"idx":"7","gdid":101640001,"cnt":2})").As<ITEMDB>());
        stage.Step();
    }
    // A fraction of a step counts as a whole one: 0.5 seconds make 15 steps, and 0.51 make 16.
    void Run(double seconds) { for (int i = 0; i < seconds * 30; ++i) stage.Step(); }
    // The scene runs first, so the picture shows it after that many seconds and not at its
    // opening. The size is part of the file name, as in profile_1080x1920.png, so runs at other
    // sizes don't replace each other's pictures. Pass false for close to go on with the same scene
    // in a further shot.
    void Shot(std::string name, double seconds = 0.8, bool close = true) {
        Run(seconds);
        WritePng(dir + "/" + name + "_" + std::to_string(w) + "x" + std::to_string(h) + ".png", Screen::Read());
        if (close) { CPopupManager::RemoveAllPopup(); CPopupManager::RemoveRewardEffectPopup(); stage.Step(); }
    }
};
// Expects a Game named g in scope. The scene's name is looked for inside ONLY, so several can be
// listed in one string, and an empty one selects all. A name contained in another comes along with
// it: newcostume also draws costume.
#define SHOW(n) if (g.only.empty() || g.only.find(n) != std::string::npos)
TEST(Gallery, Player) {
    Game g;
    SHOW("profile") { CPopupManager::UserInfoProfile(); g.Shot("profile"); }
    SHOW("intro") { auto p = CPopupManager::UserInfoProfile(); CPopupManager::UserInfoIntroduction(p); g.Shot("intro"); }
    // The name popup is opened from a profile popup, which therefore has to be there first. The
    // text is put in directly, without focus or typing.
    SHOW("nick") { auto p = CPopupManager::UserInfoProfile(); auto n = CPopupManager::UserNameChange(p); n->GetObject().Find("Box/Next/Input")->Get<InputField>()->SetText("Moon"); g.Shot("nick"); }
    SHOW("levelup") { CPopupManager::ShowPopupLevelUp(23, 22); g.Shot("levelup", 1.8); }
    SHOW("levelnot") { CPopupManager::ShowPopupLevelNotEnough(30); g.Shot("levelnot"); }
    SHOW("intimacylist") { CPopupManager::ShowPopupIntimacyList(); g.Shot("intimacylist"); }
    // The popup is awaited, so it needs a coroutine and an object to run it. Run returns while the
    // popup is still open, and the steps made by Shot carry it on.
    SHOW("gain") { struct T : Singleton<T> { Async<> A() { co_await CPopupManager::IntimacyMemberAsObservable(MEMBER_TYPE::MEMBER_TOVIK, 3, 10, 25); } }; T::Instance().Run(T::Instance().A()); g.Shot("gain", 1); }
    SHOW("closer") { struct T : Singleton<T> { Async<> A() { co_await CPopupManager::IntimacyLevelAsObservable(MEMBER_TYPE::MEMBER_PELUN, 3, 4); } }; T::Instance().Run(T::Instance().A()); g.Shot("closer", 1); }
    RewardDB reward = Json::Parse(R"({"ap":10,"gold":3000,"gem":50,"items":[{"gdid":101600003,"cnt":3},{"gdid":101630004,"cnt":1}],"costums":[{"gdid":204000003,"cnt":1}]})").As<RewardDB>();
    SHOW("package") { CPopupManager::ShowPopupItemPackage(reward, "", ""); g.Shot("package", 1.5); }
    // Each entry holds a type, an item id and an amount. Currencies have a type and the id 0,
    // items have NONE and their id.
    SHOW("effect") { CPopupManager::ShowRewardEffect({{REWARD_TYPE::GOLD, 0, 3000}, {REWARD_TYPE::GEM, 0, 50}, {REWARD_TYPE::NONE, 101630004, 2}, {REWARD_TYPE::ACCOUNT_EXP, 0, 120}}, 0); g.Shot("effect", 0.7); }
    SHOW("money") { CPopupManager::SetPopupUI<PopupNotEnoughMoney>()->SetData(CURRENCY_TYPE::GOLD, 1500); g.Shot("money"); }
    // The item is dereferenced straight away, so its id must exist in the copied tables. The same
    // holds for the scenes that follow.
    SHOW("item") { auto a = CItemManager::GetItemInfoAll(101630001); auto p = CPopupManager::ShowPopupItemDetailInfo(); p->SetItemDetailInfo(Utility::GetSprite(a->ThumbnailID), *a, PopupItemDetailInfo::Shade::Clear); p->GetItemInfoStatus(1); g.Shot("item"); }
    SHOW("powder") { auto a = CItemManager::GetItemInfoAll(101603104); auto p = CPopupManager::ShowPopupItemDetailInfo(); p->SetItemDetailInfo(Utility::GetSprite(a->ThumbnailID), *a, PopupItemDetailInfo::Shade::Clear); g.Shot("powder"); }
    SHOW("piece") { auto a = CItemManager::GetItemInfoAll(101603204); auto p = CPopupManager::ShowPopupItemDetailInfo(); p->SetPieceDetailInfo(a->Index, a->Name_ID, a->GetItemScript(), PopupItemDetailInfo::Shade::Dimmed); p->GetItemInfoStatus(2); g.Shot("piece"); }
    SHOW("costume") { auto a = CItemManager::GetItemInfoAll(204000003); auto p = CPopupManager::ShowPopupItemDetailInfo(); p->SetItemDetailInfoStyling(Utility::GetSprite(a->ThumbnailID), *a, MEMBER_TYPE::MEMBER_TOVIK);
        // The flag is false only for 204000004, so the set shows both states: two entries with
        // true and one with false.
        PictorialBook::MemberCollectData set; for (long i : {204000002, 204000003, 204000004}) set.dataList.push_back(std::make_shared<PictorialBook::CollectionData>(PictorialBook::CollectionData{i, i != 204000004}));
        p->SetInfoStatus("Costume_Set_Tovik", set); p->GetItemInfoStatus(3); g.Shot("costume"); }
    SHOW("photo") { auto p = CPopupManager::ShowPopupItemDetailInfo(); p->SetPhotoInfo(304100101); g.Shot("photo"); }
    // The costume has to be in the inventory before GetItem can find it. The static_cast checks
    // nothing at run time and relies on the COSMETIC type asked for.
    SHOW("newcostume") { CInventoryManager::SetCostumeInvenItem(Json::Parse(R"({"idx":"9","gdid":204000003})").As<COSTUMEDB>()); CPopupManager::ShowPopupRewardCostume(static_cast<CCosmeticItem*>(CInventoryManager::GetItem(ITEM_TYPE::COSMETIC, 204000003).Get())); g.Shot("newcostume"); }
    SHOW("slots") { auto p = CPopupManager::ShowOneButton("This is what came with it.", "OK"); p->SetTitle("Slots");
        auto s = p->InitPopupItemSlotLayout()->GetOrAdd<PopupItemSlotLayOut>(); s->SetItemSlot(std::vector<PopupItemSlotLayOut::Entry>{{101600001, 5}, {101630004, 12}, {101640001, 1}});
        // The first slot carries grade, new mark, selection and name at once, to show how they fit
        // together. The third opens its own detail popup.
        auto slot = s->GetObject().Child(0)->Get<SlotItem>(); slot->SetStarGrade(3); slot->SetNewIcon(true); slot->Select(); slot->SetItemName("Item_Note_Small");
        s->GetObject().Child(2)->AllInChildren<SlotItemDetailPopup>()[0]->Show(s->GetObject().Child(2), "Item_Name_Ticket");
        g.Shot("slots"); }
    SHOW("gauge") { Ref<Object> card = Template::Read("<Image name=\"card\" style=\"card\" anchor=\"center\" size=\"900 200\" padding=\"32\"><Use name=\"Panel\" template=\"UI/Common/LevelExpPanel\"/></Image>", "card")->Copy();
        // The gauge passes from level 22 to 23, so it has to fill up and begin again. The first
        // three shots leave the scene alone and catch it at about 0.5, 1.3 and 1.9 seconds, and
        // the last shows it about 3 seconds later.
        auto p = card->Find("Panel")->Get<LevelExpPanelControl>(); p->FromLevel(22, 1000); p->ToLevel(23, 1240); p->Play(); g.Shot("gauge1", 0.5, false); g.Shot("gauge2", 0.8, false); g.Shot("gauge3", 0.6, false); g.Shot("gauge4", 3); }
    // Removes only this run's copied data. The pictures stay, as long as SHOTS doesn't point into
    // that folder.
    std::filesystem::remove_all(g.data);
}
