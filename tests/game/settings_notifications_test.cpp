// Notifications while the game is closed.
#include "engine/device/notifications.h"
#include "game/settings/native_manager.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

using namespace game;

TEST(Reminders, AreListedByKindAndCancelled) {
    TempFolder data;
    constexpr std::int64_t now = 1'800'000'000'000;
    auto set = [](eNotiType type, const char* title, const char* content, int seconds) {
        return CNativeManager::RegisterNotification({.title = title, .content = content, .noti_type = type}, seconds);
    };
    {
        Stage stage({.data = data.folder, .now = now});
        EXPECT_EQ(set(eNotiType::FEATHER, " \n", "full", 60), 0);
        EXPECT_EQ(set(eNotiType::FEATHER, "Feathers", "", 60), 0);
        EXPECT_FALSE(CNativeManager::checkHaveNativeNoti(eNotiType::FEATHER));
        EXPECT_NE(set(eNotiType::FEATHER, "Feathers", "full", 60), set(eNotiType::FEATHER, "Feathers", "fuller", 90));
        set(eNotiType::SCHEDULE_2, "Schedule", "done", 60);
    }
    Stage stage({.data = data.folder, .now = now + 30'000});
    std::vector<NotificationParams> feathers = CNativeManager::GetAlarmList(eNotiType::FEATHER);
    ASSERT_EQ(feathers.size(), 2u) << "notifications outlive the game";
    EXPECT_EQ(feathers[0].title, "Feathers");
    EXPECT_EQ(feathers[0].content, "full");
    EXPECT_EQ(feathers[0].noti_type, eNotiType::FEATHER);
    EXPECT_EQ(engine::Notifications::Instance().List(int(eNotiType::FEATHER))[1].at, now + 90'000);
    CNativeManager::UnRegisterNotification(feathers[0].request_code, eNotiType::SCHEDULE_2);
    EXPECT_EQ(CNativeManager::GetAlarmList(eNotiType::FEATHER).size(), 2u) << "a notification is removed only as one of its own kind";
    CNativeManager::RemoveNativeNoti(eNotiType::FEATHER);
    EXPECT_FALSE(CNativeManager::checkHaveNativeNoti(eNotiType::FEATHER));
    EXPECT_TRUE(CNativeManager::checkHaveNativeNoti(eNotiType::SCHEDULE_2));
}
