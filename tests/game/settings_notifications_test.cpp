// Notifications while the game is closed, and pictures that are shared.
#include "engine/data/files.h"
#include "engine/device/native_bridge.h"
#include "engine/device/notifications.h"
#include "game/settings/native_manager.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

using namespace game;

// Two Stages share one data folder and run one after the other, like two starts of the game. What
// the second one finds can have come only from the files.
TEST(Reminders, AreListedByKindAndCancelled) {
    TempFolder data;
    constexpr std::int64_t now = 1'800'000'000'000;
    // Returns the number under which the notification can be removed again, or 0 if it was
    // refused.
    auto set = [](eNotiType type, const char* title, const char* content, int seconds) {
        return CNativeManager::RegisterNotification({.title = title, .content = content, .noti_type = type}, seconds);
    };
    {
        Stage stage({.data = data.folder, .now = now});
        // A title of nothing but white space counts as empty. An empty content, in the next line,
        // is refused just the same.
        EXPECT_EQ(set(eNotiType::FEATHER, " \n", "full", 60), 0);
        EXPECT_EQ(set(eNotiType::FEATHER, "Feathers", "", 60), 0);
        EXPECT_FALSE(CNativeManager::checkHaveNativeNoti(eNotiType::FEATHER));
        // The same kind and title do not replace the earlier notification; both stay, each with
        // its own number.
        EXPECT_NE(set(eNotiType::FEATHER, "Feathers", "full", 60), set(eNotiType::FEATHER, "Feathers", "fuller", 90));
        set(eNotiType::SCHEDULE_2, "Schedule", "done", 60);
    }
    // Only 30 seconds have passed, so the feathers set for 60 and 90 seconds are both still to
    // come.
    Stage stage({.data = data.folder, .now = now + 30'000});
    std::vector<NotificationParams> feathers = CNativeManager::GetAlarmList(eNotiType::FEATHER);
    ASSERT_EQ(feathers.size(), 2u) << "notifications outlive the game";
    EXPECT_EQ(feathers[0].title, "Feathers");
    EXPECT_EQ(feathers[0].content, "full");
    EXPECT_EQ(feathers[0].noti_type, eNotiType::FEATHER);
    // The moment is stored, not the delay: it is still 90 seconds after the first start and has
    // not moved with the second.
    EXPECT_EQ(engine::Notifications::Instance().List(int(eNotiType::FEATHER))[1].at, now + 90'000);
    // The number belongs to a feather but the kind does not match, so nothing is removed.
    CNativeManager::UnRegisterNotification(feathers[0].request_code, eNotiType::SCHEDULE_2);
    EXPECT_EQ(CNativeManager::GetAlarmList(eNotiType::FEATHER).size(), 2u) << "a notification is removed only as one of its own kind";
    CNativeManager::RemoveNativeNoti(eNotiType::FEATHER);
    EXPECT_FALSE(CNativeManager::checkHaveNativeNoti(eNotiType::FEATHER));
    EXPECT_TRUE(CNativeManager::checkHaveNativeNoti(eNotiType::SCHEDULE_2));
}

TEST(SharedPictures, GoThroughThePhonesChooser) {
    TempFolder data;
    std::string picture = data.folder + "/picture.png";
    WriteFile(picture, "pixels");
    Stage stage;
    NativeBridge& bridge = NativeBridge::Instance();
    constexpr const char* Intent = "android.content.Intent";
    // These numbers stand for the phone's objects, which lets the checks below follow each one
    // from the call that made it to the call that uses it.
    constexpr int Activity = 1, SendIntent = 2, File = 3, Address = 4, Chooser = 5;
    std::tuple<const char*, const char*, int> results[] = {{"Player", "currentActivity", Activity},
                                                           {Intent, "new", SendIntent},
                                                           {"java.io.File", "new", File},
                                                           {"androidx.core.content.FileProvider", "getUriForFile", Address},
                                                           {Intent, "createChooser", Chooser}};
    // Each handler keeps its own copy of the number, because it is called long after the loop has
    // ended.
    for (const auto& [type, operation, result] : results)
        bridge.Provide(type, operation, [answer = result](const NativeCall&) { return answer; });
    bridge.ProvideText(Intent, "EXTRA_STREAM", "stream");
    // Holds only the latest arguments of each operation; a repeated call overwrites the earlier
    // ones.
    std::map<std::string, std::vector<NativeValue>> last;
    bridge.called = [&last](const NativeCall& call) { last[call.operation] = call.arguments; };

    CNativeManager::ShareAndroidImage(picture);
    EXPECT_EQ(last["putExtra"], (std::vector<NativeValue>{SendIntent, "stream", Address}));
    EXPECT_EQ(last["createChooser"], (std::vector<NativeValue>{SendIntent, "Share Via"}));
    EXPECT_EQ(last["startActivity"], (std::vector<NativeValue>{Activity, Chooser}));

    CNativeManager::ShareAndroidImage(data.folder + "/missing.png");
    // The map still has the first share's arguments at this point, so the check passes only if the
    // second share has called putExtra itself, with something other than the picture.
    EXPECT_NE(last["putExtra"], (std::vector<NativeValue>{SendIntent, "stream", Address})) << "a missing picture is not attached";
}
