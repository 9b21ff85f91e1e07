// Objects, pictures and files, as screens use them.
#include "engine/core/frame_clock.h"
#include "engine/device/native_bridge.h"
#include "engine/device/scripted_device.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/app/helpers/aes256.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/common/errors/download_exceptions.h"
#include "game/common/records/gacha_records.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"
#include "game/media/sound_type.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace game;
namespace fs = std::filesystem;

namespace {

TEST(ObjectHelpers, PlaceAndMeasure) {
    Stage stage;
    Ref<Object> panel = Object::Create("Panel"), icon = Object::Create("Icon", panel);
    panel->Place({.pivot = {0.25f, 0.5f}, .size = {400, 100}}); // The panel reaches from -100 to 300.
    // The last argument limits the ratio: 0.7 becomes 0.5, and -100 + 0.5 * 400 = 100. The ratio
    // 0.25 is within the limit, and -100 + 0.25 * 400 = 0.
    for (auto [ratio, x] : {std::pair(0.7f, 100.f), {0.25f, 0.f}}) {
        GameObjectHelperUtils::SetLocalPositionX_ParentWidthRatio(icon, ratio, 0.5f);
        EXPECT_EQ(panel->ToLocal(icon->GetWorldPosition()).x, x);
    }
    panel->SetAngles({0, 0, 30});
    // The angle is meant in the world, so below a panel turned by 30 the icon itself gets 90 - 30
    // = 60.
    GameObjectHelperUtils::SetGameObjectAngle_Z(icon, 90);
    EXPECT_NEAR(icon->GetPlacement().angles.z, 60, 0.001);
    // A negative length leaves that side as it is, here the width of 100.
    Utility::SetGameObjectSize(icon, -1, 50);
    EXPECT_EQ(icon->GetPlacement().size, Vec2(100, 50));

    // A plain copy keeps its whole placement. With the two flags the copy becomes the first child
    // and stands at zero, but keeps its size.
    Ref<Object> second = Utility::AddChild(panel, icon), top = Utility::AddChild(panel, icon, true, false);
    EXPECT_EQ(second->GetPlacement(), icon->GetPlacement());
    EXPECT_EQ(panel->Child(0), top);
    EXPECT_EQ(top->GetPlacement().position, Vec3());
    EXPECT_EQ(top->GetPlacement().size, icon->GetPlacement().size);
    EXPECT_FALSE(Utility::AddChild(panel, Ref<Template>())) << "a template that could not be loaded gives no child";
    Utility::DestroyAllChild(panel);
    Utility::DestroyAllChild({});
    // The count is 0 without a step in between, so the children leave the panel at once.
    EXPECT_EQ(panel->ChildCount(), 0);

    GameObjectHelperUtils::SetBadge(panel, true); // The panel has no badge yet.
    Ref<Object> badge = Object::Create("NewIcon", panel);
    GameObjectHelperUtils::SetBadge(panel, false);
    EXPECT_FALSE(badge->IsActive());
}

// The mark hangs on the upper left corner of the bar, which is (-200, 50) from the bar's middle.
// The plain helpers count from the middle, so 10 means 10; the anchored one counts from the
// corner, 50 + 10 = 60.
TEST(ObjectHelpers, LocalPositionsIgnoreTheAnchors) {
    Stage stage;
    Ref<Object> bar = Object::Create("Bar"), mark = Object::Create("Mark", bar);
    bar->SetSize({400, 100});
    mark->Place({.anchorMin = {0, 1}, .anchorMax = {0, 1}});
    auto stands = [&] { return bar->ToLocal(mark->GetWorldPosition()); };
    GameObjectHelperUtils::SetLocalPositionX_ParentWidthRatio(mark, 0.5f, 1);
    EXPECT_EQ(stands(), Vec2(0, 50));
    GameObjectHelperUtils::SetGameObjectLocalPositionY(mark, 10);
    EXPECT_EQ(stands(), Vec2(0, 10));
    GameObjectHelperUtils::SetGameObjectAnchoredLocalPositionY(mark, 10);
    EXPECT_EQ(stands(), Vec2(0, 60));
}

TEST(ObjectHelpers, FadeWholeObjects) {
    Stage stage;
    Ref<Object> panel = Object::Create("Panel");
    // The two times make 1.5 seconds together. After 0.4 seconds nothing shows yet, and twelve
    // more steps lead to 1.6, just past the end.
    GameObjectHelperUtils::FadeIn(panel, 1, 0.5f);
    stage.Step(0.4);
    EXPECT_EQ(GameObjectHelperUtils::GetCanvasGroupAlpha(panel), 0) << "it has had no group, and comes out of nothing";
    for (int i = 0; i < 12; ++i) stage.Step(0.1);
    EXPECT_EQ(GameObjectHelperUtils::GetCanvasGroupAlpha(panel), 1);
    GameObjectHelperUtils::SetCanvasGroupAlpha({}, 1);
}

TEST(ObjectHelpers, TextsEndInDotsWhereTheyDoNotFit) {
    Stage stage;
    Ref<Text> label = Object::Create("Label")->Add<Text>();
    label->GetObject().SetSize({300, 40});
    std::string words = "A long sentence about seven friends on a stage";
    int fitting = label->CountThatFits(words, {300, 40});
    // Three letters give way to the dots, so enough must fit for some text to remain, and not all
    // may fit or nothing would be cut.
    ASSERT_TRUE(fitting > 4);
    ASSERT_TRUE(fitting < int(words.size()));
    label->overflow = Overflow::Shrink;
    // Zero for width and height means the label's own size, 300 by 40. The result is as long as
    // the text that fits, dots included.
    EXPECT_EQ(Utility::SetEllipsisText(words, label, 0, 0, true), words.substr(0, size_t(fitting) - 3) + "...");
    EXPECT_EQ(label->overflow, Overflow::Cut) << "the text keeps the size it was measured at";
    EXPECT_GT(Utility::SetEllipsisText(words, label, 300, 90).size(), size_t(fitting)) << "there is room for a second line";
    EXPECT_EQ(Utility::SetEllipsisText(words, label, 5000, 40), words);
    // With the last flag the text is held to one line and ends at the line break, even where there
    // is room for both lines.
    EXPECT_EQ(Utility::SetEllipsisText("one\ntwo", label, 5000, 400, true), "one");
    EXPECT_EQ(Utility::SetEllipsisText("", label) + Utility::SetEllipsisText(words, {}), "");
}

TEST(ObjectHelpers, ReadColoursAndFollowCurves) {
    EXPECT_EQ(Utility::HexToColor("#33323B"), Color(0x33323B));
    EXPECT_EQ(Utility::HexToColor("#ffffff80"), Color(255, 255, 255, 128));
    // A text that is no colour gives zero in all four parts, so it is also fully transparent.
    EXPECT_EQ(Utility::HexToColor("blue sky"), Color(0, 0, 0, 0));
    // Progress beyond 1 stops at the end point. For the cubic curve at 0.5, x is (3 * 8 + 8) / 8 =
    // 4 and y is (3 * 8 + 3 * 8) / 8 = 6.
    EXPECT_EQ(Utility::Bezier_2({}, {5, 5}, {10, 0}, 1.5f), Vec3(10, 0));
    EXPECT_EQ(Utility::Bezier_3({}, {0, 8}, {8, 8}, {8, 0}, 0.5f), Vec3(4, 6));
}

TEST(Conversions, OneKindOfRewardADraw) {
    using enum REWARD_TYPE;
    // Each draw gives one kind only. Gold hides the gem in the first, items hide the costume in
    // the fourth, and the costume hides the gold in the last. The third draw is empty and still
    // gives an entry, so that it keeps its place in the list.
    std::vector<GachaReward> draws(5);
    draws[0].gold = 500;
    draws[0].gem = 10;
    draws[1].ap = 3;
    draws[3].items = {{.gdid = 7, .cnt = 1}, {.gdid = 8, .cnt = 2}};
    draws[3].costums = {{.gdid = 9, .cnt = 1}};
    draws[4].costums = {{.gdid = 9, .cnt = 1}};
    draws[4].gold = 5;
    std::vector<std::tuple<REWARD_TYPE, long, long>> made;
    for (const CIntimacyReward& entry : Utility::ToIntimacyReward(draws))
        made.push_back({entry.IntimacyWay, entry.IntimacyReward, entry.IntimacyRewardVol});
    EXPECT_EQ(made, (decltype(made){{GOLD, 0, 500}, {AP, 0, 3}, {NONE, 0, 0}, {NONE, 7, 1}, {NONE, 8, 2}, {NONE, 9, 1}}));
    EXPECT_EQ(Utility::GetEnumValue<SoundCategory>("voice"), 2);
    // A name that the enum does not have gives -1.
    EXPECT_EQ(Utility::GetEnumValue<SoundCategory>("noise"), -1);
    EXPECT_EQ(Utility::GetEnumValue<SoundCategory>(""), 0);
}

// One picture of 200 * 100 pixels with four bytes each, 80000 in all. Resource 7 leads to it,
// while resource 8 names a file that is not there. The two cards differ only in grade.
struct Pictures : testing::Test, TempFolder {
    Pictures() {
        Object::Create("Director")->Add<CDirector>();
        fs::create_directories(folder + "/cards");
        WritePng(folder + "/cards/stage.png", {200, 100, std::vector<unsigned char>(80000, 255)});
        SetTable(EDataDefine::DATA_RESOURCE,
                 {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension", "str_Sprite_Name", "From"},
                 {{"7", "cards", "stage", "png", "0", "1"}, {"8", "cards", "lost", "png", "0", "1"}});
        // The tables have to be set before they are loaded, and the loaders read only what stands
        // in them at that moment.
        CResourceManager::LoadResourceData();
        SetTable(EDataDefine::DATA_TABLE_MEMBER_CARD, {"index", "MemberCard_Grade", "MemberCard_Thumanil", "MemberCard_SmallThumanil"},
                 {{"1001", "3", "7", "20"}, {"1002", "5", "7", "20"}});
        CItemManager::LoadMemberCardItemData();
        image = Object::Create("Picture")->Add<Image>();
        background = Object::Create("Background")->Add<Image>();
    }

    // The temporary folder is a base class, so its path is ready when the stage takes it as its
    // content.
    Stage stage{{.content = folder}};
    Ref<Image> image, background;
};

TEST_F(Pictures, ComeByTheirNumbers) {
    EXPECT_TRUE(Utility::GetSprite(7, image));
    EXPECT_EQ(image->GetObject().GetSize(), Vec2(200, 100));
    // A row without a file, a missing row, zero and a negative number end alike: the object is
    // hidden and its picture removed. Asking for 7 again in each round makes sure that the next
    // failure has something to clear.
    for (long none : {8L, 99L, 0L, -7L}) {
        EXPECT_FALSE(Utility::GetSprite(none, image)) << none;
        EXPECT_FALSE(image->GetObject().IsActive()) << none;
        EXPECT_FALSE(image->GetSprite()) << none;
        EXPECT_TRUE(Utility::GetSprite(7, image));
        EXPECT_TRUE(image->GetObject().IsActive());
    }
    EXPECT_FALSE(Utility::GetSprite(7, Ref<Image>()));

    // The wanted width is compared with the picture's own 200, not with the object's present size,
    // and each round starts from the size the last one left. 100 is smaller and applies, 400
    // applies only where growing is allowed, and 200 is equal and changes nothing, so 400 by 200
    // stays.
    std::tuple<float, bool, Vec2> widths[] = {
        {100, true, {100, 50}}, {400, false, {100, 50}}, {400, true, {400, 200}}, {200, true, {400, 200}}};
    for (auto [width, grows, size] : widths) {
        Utility::ResizeRatioWidthImg(image, width, grows);
        EXPECT_EQ(image->GetObject().GetSize(), size);
    }
    // The object handed over loses its own picture too, not only its children.
    Utility::ReleaseChildImg(image->ObjectRef());
    EXPECT_FALSE(image->GetSprite());
}

// The place is worked out from the first position each time: (10 + 40 * 20 / 100) * 0.48 = 8.64.
// Were it worked out from the last result, the second call would give (8.64 + 8) * 0.48, and the
// picture would wander. The first round runs below a hidden row.
TEST_F(Pictures, ProfilesStayWhereTheyAreHoweverOftenTheyAreFilled) {
    Ref<Object> row = Object::Create("Row");
    image->GetObject().SetParent(row);
    image->GetObject().Place({.position = {5, 10}, .size = {80, 40}});
    for (bool isShown : {false, true, true}) {
        row->SetActive(isShown);
        Utility::GetProfileSprite(1001, image, background, ITEM_TYPE::MEMBER_CARD);
        EXPECT_FLOAT_EQ(image->GetObject().GetPlacement().position.y, (10 + 40 * 20.f / 100) * 0.48f);
    }
    Utility::SetCardPieceSpriteFromCardIndex(1002, image, background);
    EXPECT_FALSE(background->GetObject().IsActive()) << "a high grade needs none";
    // Six stories share a pack, and the first pack has no number: 6 gives s, 7 gives s_1 and 13
    // gives s_2.
    EXPECT_EQ(
        Utility::GetStoryPackerName_By_6("s", 6) + Utility::GetStoryPackerName_By_6("s", 7) + Utility::GetStoryPackerName_By_6("s", 13),
        "ss_1s_2");
}

TEST_F(Pictures, FromFilesMayBeBroken) {
    EXPECT_TRUE(Utility::GetSpriteByBytes(*ReadFile(folder + "/cards/stage.png")));
    EXPECT_FALSE(Utility::GetSpriteByBytes("no picture"));
    Utility::WriteFile("cut off", folder, "broken.png");
    // The load goes on only while the stage steps. Taking the result afterwards throws whatever
    // error the work has ended with.
    auto load = [this](const std::string& name) {
        Async<Sprite> sprite = Utility::LoadSpriteFromDisk(name);
        sprite.Begin();
        while (!sprite.Ended()) stage.Step();
        return sprite.await_resume();
    };
    EXPECT_TRUE(load(folder + "/cards/stage.png"));
    EXPECT_THROW(load(folder + "/broken.png"), PictureError)
        << "a damaged picture has an error of its own, so that the caller can delete the file";
    // Caught by hand, because the message is checked as well as the type.
    try {
        load("none.png");
        FAIL();
    } catch (const FileMissing& error) {
        EXPECT_STREQ(error.what(), "none.png not exist!");
    }
}

struct FileHelpers : testing::Test, TempFolder {};

TEST_F(FileHelpers, KeepListsAndRefuseDamagedOnes) {
    std::string lists = folder + "/new/lists";
    // The folders above the file do not exist yet and are created by the write.
    Utility::WriteFileList({1, 2, 3}, lists, "read");
    EXPECT_EQ(Utility::ReadFile(lists + "/read"), "[1,2,3]");
    Utility::WriteFileList({}, lists, "read");
    // An empty list and a missing file both read as no entries, while a list that is cut off
    // throws and is not taken for an empty one.
    EXPECT_TRUE(Utility::ReadFileList(lists + "/read").empty());
    EXPECT_TRUE(Utility::ReadFileList(lists + "/none").empty());
    Utility::WriteFile("[1,2", lists, "read");
    EXPECT_THROW(Utility::ReadFileList(lists + "/read"), std::runtime_error);

    EXPECT_THROW(Utility::FileCopy(lists + "/none", lists + "/copy"), FileError);
    // The last argument forbids replacing a file, and here the target exists already.
    EXPECT_THROW(Utility::FileCopy(lists + "/read", lists + "/read", false), FileError);
    // The folder holds nothing but a subfolder, so the copy without subfolders creates its target
    // and leaves it empty.
    Utility::DirectoryCopy(folder + "/new", folder + "/copy", true);
    Utility::DirectoryCopy(folder + "/new", folder + "/flat", false);
    EXPECT_EQ(Utility::ReadFile(folder + "/copy/lists/read"), "[1,2");
    EXPECT_TRUE(fs::exists(folder + "/flat"));
    EXPECT_TRUE(FilesBelow(folder + "/flat").empty());
    auto isInCopy = [](const std::string& path) { return path.find("/copy") != path.npos; };
    // The filter sees whole paths. The refused copy to lists/copy must have left no file, as it
    // would match too.
    EXPECT_EQ(Extensions::GetFilenamesByRecursive(folder, isInCopy), std::vector{folder + "/copy/lists/read"});
    EXPECT_EQ(Extensions::GetDirectoryNamesByRecursive(folder, isInCopy), (std::vector{folder + "/copy", folder + "/copy/lists"}));

    AES256 cipher(std::string(32, 'k'), std::string(16, 'v'));
    cipher.EncryptFile(lists + "/read", lists + "/secret");
    // The four bytes of text are padded to one full AES block of 16.
    EXPECT_EQ(FileLength(lists + "/secret"), 16);
    EXPECT_EQ(cipher.DecryptFile(lists + "/secret"), "[1,2");
}

TEST(DeviceHelpers, AskBeforeTheyAct) {
    Stage stage;
    // The scripted device has to be in place before the cast below, which does not check the type.
    Stage::Use<Device>(std::make_unique<ScriptedDevice>());
    auto& device = static_cast<ScriptedDevice&>(Device::Instance());
    device.megabytes = 100;
    EXPECT_TRUE(Utility::HasEnoughFreeSpace(99.5));
    // The free space must be greater than what is asked for: 100 megabytes are not enough for 100.
    EXPECT_FALSE(Utility::HasEnoughFreeSpace(100));
    Async<> room = Utility::HasEnoughFreeSpaceAsObservable(100);
    room.Begin();
    // This form reports a lack of space by throwing and gives no answer to test.
    EXPECT_THROW(room.await_resume(), NotEnoughFreeSpaceException);

    auto ask = [&] {
        Async<bool> answer = DevicePermissionCheckManager::CheckCameraPermissionAndPass();
        answer.Begin();
        while (!answer.Ended()) stage.Step();
        return answer.await_resume();
    };
    DevicePermissionCheckManager& permissions = DevicePermissionCheckManager::Instance();
    device.answer = Permission::DeniedForGood;
    EXPECT_FALSE(ask());
    EXPECT_FALSE(permissions.Has_Camera_Permission);
    // After a final refusal the check still counts as running, so the test ends it by hand before
    // it asks again.
    EXPECT_TRUE(permissions.IsChecking());
    permissions.SetChecking(false);
    // The scripted answer is still a refusal. The second call succeeds because a permission that
    // is already held passes.
    device.permissions.insert("android.permission.CAMERA");
    EXPECT_TRUE(ask());
    EXPECT_TRUE(permissions.Has_Camera_Permission);
    EXPECT_FALSE(permissions.IsChecking());
}

TEST(DeviceHelpers, OpenTheGamesPageInThePhonesSettings) {
    Stage stage;
    NativeBridge& bridge = NativeBridge::Instance();
    // The numbers stand for Java objects: 1 the activity, 2 the address of the package, 3 the
    // intent. They show up again as arguments below, which proves that each result is passed on to
    // the right call.
    std::tuple<const char*, const char*, NativeValue> results[] = {{"Player", "currentActivity", 1},
                                                                   {"android.app.Activity", "getPackageName", "a.game"},
                                                                   {"android.net.Uri", "fromParts", 2},
                                                                   {"android.content.Intent", "new", 3}};
    for (const auto& [type, operation, result] : results)
        bridge.Provide(type, operation, [answer = result](const NativeCall&) { return answer; });
    std::map<std::string, std::vector<NativeValue>> arguments;
    // Keeps the arguments by operation; a repeated operation would overwrite its earlier ones.
    bridge.called = [&arguments](const NativeCall& call) { arguments[call.operation] = call.arguments; };
    DevicePermissionCheckManager::MoveToSetting();
    EXPECT_EQ(arguments["fromParts"], (std::vector<NativeValue>{"package", "a.game", nullptr}));
    EXPECT_EQ(arguments["new"], (std::vector<NativeValue>{"android.settings.APPLICATION_DETAILS_SETTINGS", 2}));
    // The activity, 1, is the object called, and the intent, 3, is what it starts.
    EXPECT_EQ(arguments["startActivity"], (std::vector<NativeValue>{1, 3}));
}

TEST(DeviceHelpers, QualityChoosesTheFrameRate) {
    Stage stage;
    Utility::QualityControl(true);
    EXPECT_DOUBLE_EQ(FrameClock::Instance().FrameLength(), 1.0 / 60);
    Utility::QualityControl(false);
    EXPECT_DOUBLE_EQ(FrameClock::Instance().FrameLength(), 1.0 / 30);
}

TEST(FolderHelpers, CopyFoldersWholeAndReadOnlyListsOfIntegers) {
    TempFolder data;
    Utility::WriteFile("text", data.folder + "/from", "file");
    Utility::CreatePathIfNotExist(data.folder + "/from/empty");
    // The slash at the end of the source must not change the names in the copy, and a folder
    // without files is copied as well.
    Utility::DirectoryCopy(data.folder + "/from/", data.folder + "/to", true);
    EXPECT_EQ(Utility::ReadFile(data.folder + "/to/file"), "text");
    EXPECT_TRUE(fs::is_directory(data.folder + "/to/empty"));

    // All four are valid JSON, but an object, a bare number, a text among the numbers and a
    // fraction are not lists of integers.
    for (const char* text : {"{\"a\":1}", "7", "[1,\"two\"]", "[1.5]"}) {
        Utility::WriteFile(text, data.folder, "list");
        EXPECT_THROW(Utility::ReadFileList(data.folder + "/list"), std::runtime_error) << text;
    }
}

TEST(Conversions, ListsChangeBetweenTextsAndNumbers) {
    using Texts = std::vector<std::string>;
    EXPECT_EQ(Utility::ChangeTypeConvertList<long>(Texts{"1", "-20"}), (std::vector<long>{1, -20}));
    EXPECT_EQ(Utility::ChangeTypeConvertList<std::string>(std::vector{1.5, 2.0}), (Texts{"1.5", "2"}));
    // Numbers are rounded and not cut off, and a half goes to the even neighbour: 1.7 gives 2, and
    // 2.5 gives 2 as well.
    EXPECT_EQ(Utility::ChangeTypeConvertList<int>(std::vector{1.7, 2.5}), (std::vector{2, 2}));
    EXPECT_THROW(Utility::ChangeTypeConvertList<int>(Texts{"one"}), std::invalid_argument);
}

} // namespace
