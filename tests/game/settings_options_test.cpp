// The player's settings: what a start finds again, whatever happened before it.
#include "engine/data/backup.h"
#include "engine/data/file_writer.h"
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "engine/device/native_bridge.h"
#include "game/app/system/defines.h"
#include "game/data/tables/data_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/player/state/player.h"
#include "game/sdk/session/configuration.h"
#include "game/sdk/session/session.h"
#include "game/settings/option_parameter.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_sdk.h"
#include "tests/temp_folder.h"
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>

using namespace game;
using enum eOptionToggle;
namespace fs = std::filesystem;

namespace {

// Each test begins with a running game on an empty folder. Start ends that game and begins another
// on the same files, so what is found after it was really stored and not just remembered.
struct Options : testing::Test, TempFolder {
    Options() { Start(); }

    // Starts the game anew with the same files.
    void Start(std::string language = "en") {
        // The old Stage has to be gone before the new one is built, so that two games never work
        // on the same files.
        stage.reset();
        stage = std::make_unique<Stage>(StageSettings{.data = folder, .language = language});
    }

    static std::string Volumes() {
        std::string text;
        for (SOUND_TYPE type : {SOUND_TYPE::BGM, SOUND_TYPE::FX, SOUND_TYPE::VOICE})
            text += std::to_string(COptionParameter::GetSoundVolume(type)) + " ";
        return text;
    }

    // Returns the main switch, then those for night, event, mobile, feather and plan: "1:01111".
    static std::string Switches() {
        // The list holds only the five single switches. The main switch is a value of its own, and
        // so it is printed apart.
        NotificationJsonData& noti = COptionParameter::NotiData();
        std::string text = noti._notiAll ? "1:" : "0:";
        for (bool on : noti._notiList) text += on ? '1' : '0';
        return text;
    }

    // The tests also write these files themselves, to leave damaged contents for the next start.
    const std::string volumeFile = folder + "/Option/Option_Config", notiFile = folder + "/Noti/Noti_Config";
    std::unique_ptr<Stage> stage;
};

TEST_F(Options, AKillLeavesTheOldOrTheNewOnes) {
    // No Stage may be open at a fork: the child gets a copy of the calling thread alone and would
    // inherit a game whose other threads are missing.
    stage.reset();
    int last = 0;
    for (int life = 0; life < 40; ++life) {
        pid_t child = fork();
        // The child changes the options until it is killed.
        if (child == 0) {
            Stage game({.data = folder});
            // This value is the same in every life, so any complete volume file contains it,
            // whichever step was the last to be written.
            COptionParameter::SetSoundVolume(SOUND_TYPE::FX, 7);
            // Counting goes on after the last chapter that was found, so the stored number can
            // only grow from life to life.
            for (int step = last + 1;; ++step) {
                COptionParameter::SetSoundVolume(SOUND_TYPE::BGM, float(step));
                // Switching everything on and then changing night alone means that each complete
                // file has the other four on. Only the night switch depends on the step.
                COptionParameter::NotiData().Switch(eMax, true);
                COptionParameter::NotiData().Switch(eNight, step % 2);
                COptionParameter::SaveNotiData();
                COptionParameter::SetAutoDownloadChapter(step);
            }
        }
        // Waits up to about ten seconds for all three files, since a child killed before its first
        // save would leave nothing to check. From the second life on they are already there.
        for (int i = 0; i < 100'000 && !(fs::exists(volumeFile) && fs::exists(notiFile) && fs::exists(folder + "/preferences")); ++i)
            usleep(100);
        // Spreads the kills over 30 milliseconds so that they hit different moments of a save:
        // life 1 waits 7919 microseconds, life 4 waits 31676 - 30000 = 1676.
        usleep(unsigned(life) * 7919 % 30000);
        kill(child, SIGKILL);
        // The child must have ended before its files are read.
        waitpid(child, nullptr, 0);

        Start();
        COptionParameter::LoadVolumeData();
        COptionParameter::LoadNotiData();
        ASSERT_EQ(COptionParameter::GetSoundVolume(SOUND_TYPE::FX), 7);
        // Leaves out the main switch, the colon and the night switch: "1:01111" and "1:11111" both
        // give "1111".
        ASSERT_EQ(Switches().substr(3), "1111");
        // A kill may lose the newest steps but must not bring back a chapter older than the one
        // the life before has found.
        ASSERT_GE(COptionParameter::GetAutoDownloadChapter(), last);
        last = COptionParameter::GetAutoDownloadChapter();
        stage.reset();
    }
    EXPECT_GT(last, 0);
}

TEST_F(Options, VolumesAreThePlayersElseTheTables) {
    // These are the built-in volumes, in force until the tables and the file are read.
    EXPECT_EQ(Volumes(), "40 60 50 ");
    EXPECT_FLOAT_EQ(CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM), 0.4f);
    // A volume of 0 in the table does not count, which is why the effects stay at the built-in 60
    // below.
    SetTable(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"},
             {{"volume_tune_BGM", "80", ""}, {"volume_tune_SE", "0", ""}, {"volume_tune_Voice", "35", ""}});
    CDefines::LoadConfigure();
    // The empty text writes no file, so the first round tests a missing one. None of the others
    // can be read as volumes, and each falls back to the tables.
    for (const char* damaged : {"", "null", "[1, 2]", "{\"_bgmVolume\": 1", "\xff\xfe"}) {
        if (*damaged) WriteFile(volumeFile, damaged);
        COptionParameter::LoadVolumeData();
        EXPECT_EQ(Volumes(), "80 60 35 ") << damaged;
    }
    // The fraction is heard but not stored: the sound plays at 0.129, while the file gets 12.
    COptionParameter::SetSoundVolume(SOUND_TYPE::FX, 12.9f);
    EXPECT_FLOAT_EQ(CSoundManager::GetVolumeBySoundType(SOUND_TYPE::FX), 0.129f) << "a new volume is heard at once";

    Start();
    // A new start alone does not read the file; that takes LoadVolumeData.
    EXPECT_EQ(Volumes(), "40 60 50 ");
    COptionParameter::LoadVolumeData();
    EXPECT_EQ(Volumes(), "80 12 35 ");
    EXPECT_FLOAT_EQ(CSoundManager::GetVolumeBySoundType(SOUND_TYPE::VOICE), 0.35f);
    // Saving one volume stores all three, so the table's 80 and 35 are now the player's own.
    EXPECT_EQ(ReadFile(volumeFile), R"({"_bgmVolume":80,"_fxVolume":12,"_voiceVolume":35})");
}

TEST_F(Options, AVolumeOutlastsALoadThatComesBeforeItsFile) {
    // Keeps the writer busy for 50 milliseconds, so the volume's file is still waiting its turn
    // when the volumes are loaded again. A load that trusted the disk alone would put the built-in
    // 40 in place of 77.
    FileWriter::Write(folder + "/slow", [] {
        usleep(50'000);
        return std::string();
    });
    COptionParameter::SetSoundVolume(SOUND_TYPE::BGM, 77);
    // The lobby loads the volumes whenever it opens.
    COptionParameter::LoadVolumeData();
    EXPECT_EQ(Volumes(), "77 60 50 ");
}

TEST_F(Options, TheDeviceHearsOfEverySwitch) {
    // Holds the switches for notifications, night, plan, mobile and feathers, in this order.
    std::string told;
    auto listen = [&told] {
        NativeBridge::Instance().called = [&told](const NativeCall& call) {
            if (call.operation != "setNotification") return;
            told.clear();
            for (const NativeValue& value : call.arguments) told += std::to_string(std::get<int>(value));
        };
    };
    listen();
    COptionParameter::LoadNotiData();
    // The first digit is not the main switch, which is still off here, as the next line shows. The
    // device gets notifications because the reminders need them.
    EXPECT_EQ(told, "10111") << "reminders are on from the first start";
    EXPECT_EQ(Switches(), "0:00111");
    // Loading writes nothing; a file appears only after SaveNotiData.
    EXPECT_FALSE(fs::exists(notiFile));

    struct Case {
        eOptionToggle toggle;
        bool on;
        const char *switches, *told;
    };

    // Each case starts from the result of the one before. Turning on the event switch completes
    // the set and raises the main switch although night is off, so night does not count towards
    // it. Turning off feathers lowers the main switch again. The main switch itself moves the
    // other four and leaves night as it was, as 0:10000 shows.
    for (const Case& c : {Case{eEvent, true, "1:01111", "10111"},
                          {eNight, true, "1:11111", "11111"},
                          {eFeather, false, "0:11101", "01110"},
                          {eMax, false, "0:10000", "01000"},
                          {eMax, true, "1:11111", "11111"},
                          {eNight, false, "1:01111", "10111"}}) {
        COptionParameter::NotiData().Switch(c.toggle, c.on);
        COptionParameter::SaveNotiData();
        EXPECT_EQ(Switches(), c.switches);
        EXPECT_EQ(told, c.told) << c.switches;
    }
    EXPECT_EQ(ReadFile(notiFile), R"({"_notiAll":true,"_notiList":[false,true,true,true,true]})");

    // The main switch in the file is not believed but worked out from the list: five switches that
    // are on give 1 although the file says false. A list of the wrong length is dropped as a whole
    // instead of being filled up.
    for (auto [file, switches] : {std::pair{R"({"_notiAll":false,"_notiList":[true,true,true,true,true]})", "1:11111"},
                                  // Damaged files give the switches of the first start.
                                  {R"({"_notiAll":true,"_notiList":[true,true,true]})", "0:00111"},
                                  {R"({"_notiAll":true,"_notiList":null})", "0:00111"},
                                  {"null", "0:00111"}}) {
        WriteWithBackup(notiFile, file);
        Start();
        COptionParameter::LoadNotiData();
        EXPECT_EQ(Switches(), switches) << file;
    }
}

TEST_F(Options, SwitchesThatCannotBeWrittenLastUntilTheGameEnds) {
    // With a plain file in the folder's place, Noti_Config cannot be created and the save has to
    // fail.
    WriteFile(folder + "/Noti", "A file is where the folder should be.");
    COptionParameter::LoadNotiData();
    COptionParameter::NotiData().Switch(eFeather, false);
    COptionParameter::SaveNotiData();
    // The lobby loads the switches whenever it opens.
    COptionParameter::LoadNotiData();
    // The feather switch is still off: the load has kept the state in memory, as there is no file
    // to replace it. After Start that memory is gone, and the first start's switches are back.
    EXPECT_EQ(Switches(), "0:00101");
    Start();
    COptionParameter::LoadNotiData();
    EXPECT_EQ(Switches(), "0:00111");
}

// Here the switches have a second source, the push service, whose answer comes some time after
// LoadNotiData has asked.
struct PushAnswers : TempFolder, CorvaneS::ScriptedSdk {
    PushAnswers() : ScriptedSdk(CorvaneS::Internal::Platform::Android, {.data = folder}) { CorvaneS::Session::CreateSession(); }

    // Loads the switches and returns the number of the handler that awaits the push service's answer.
    int Ask() {
        // The question is sent during LoadNotiData itself, so the number is known when that
        // returns. It is the first argument of the call.
        int handler = 0;
        NativeBridge::Instance().called = [&handler](const NativeCall& call) {
            if (call.operation == "qtx_pushnotification_getAllowPushNotification") handler = std::get<int>(call.arguments[0]);
        };
        COptionParameter::LoadNotiData();
        return handler;
    }

    void AllowAll(int handler) { Answer(R"("result":{"code":0},"AllowTypes":{"Notice":1,"NightNotice":1})", handler); }
};

TEST_F(PushAnswers, SetTheirSwitchesUnlessThePlayerWasFaster) {
    NotificationJsonData& noti = COptionParameter::NotiData();
    AllowAll(Ask());
    EXPECT_TRUE(noti[eEvent]);
    EXPECT_TRUE(noti[eNight]);

    // The player turns events off after the question was sent but before its answer. That answer
    // still says that notices are allowed, and it must not undo his choice.
    int late = Ask();
    noti.Switch(eEvent, false);
    COptionParameter::SaveNotiData();
    AllowAll(late);
    EXPECT_FALSE(noti[eEvent]);
}

TEST_F(Options, LanguagesHaveOneOrder) {
    using CorvaneS::Language;

    struct Case {
        const char* device;
        Language chosen;
        const char *code, *tag;
    };

    // A language chosen at the publisher goes before the device's, but only if the game has it:
    // Dutch falls back to the Korean of the device. A device language that the game lacks gives
    // English. Traditional Chinese covers both Taiwan and Hong Kong.
    for (const Case& c : {Case{"ko", Language::None, "KR", "ko-KR"},
                          {"ja-JP", Language::None, "JP", "ja-JP"},
                          {"zh-TW", Language::None, "TW", "zh-tw"},
                          {"zh-HK", Language::None, "TW", "zh-tw"},
                          {"zh-CN", Language::None, "CN", "zh-CN"},
                          {"pt_BR", Language::None, "BR-PT", "pt-BR"},
                          {"nl", Language::None, "EN", "en-US"},
                          {"ko", Language::Spanish, "SP", "es-ES"},
                          // The publisher speaks Dutch, but the game does not.
                          {"ko", Language::Dutch, "KR", "ko-KR"},
                          {"ko", Language::Russian, "RU", "ru-RU"}}) {
        Start(c.device);
        CorvaneS::Configuration::SetLanguage(c.chosen);
        EXPECT_EQ(COptionParameter::GetCurrentLanguage(), c.code);
        EXPECT_EQ(COptionParameter::GetCurrentLanguageTag(), c.tag) << c.code;
        // The index must mean the same language in the CDN's list as it does here, or the wrong
        // language's files would be loaded.
        EXPECT_EQ(CDNConfigManager::GetLanguage(COptionParameter::GetCurrentLanguageIndex()), c.code);
    }
    // No language has these numbers, so Russian stays from the last case. An unknown code, two
    // lines below, gives English instead.
    for (int none : {14, -1}) COptionParameter::SetCurrentLanguage(none);
    EXPECT_EQ(COptionParameter::GetCurrentLanguage(), "RU");
    COptionParameter::SetCurrentLanguage("sv");
    EXPECT_EQ(COptionParameter::GetCurrentLanguage(), "EN");
    // Number 2 is Japanese. It is stored, and so it survives the start on a Korean device.
    COptionParameter::SetCurrentLanguage(2);
    Start("ko");
    EXPECT_EQ(COptionParameter::GetCurrentLanguage(), "JP") << "the chosen language goes before the device's";
}

TEST_F(Options, EachPlayerHasHisOwnFlags) {
    // Nobody has signed in yet.
    COptionParameter::LastPlayedId("");
    // The older keys begin with the user ID, 77, the newer ones with the ID given to LastPlayedId.
    // Both must be known for the settings to move from one to the other.
    CPlayer::SetStatusValue(PLAYER_STATUS::USER_ID, "77");
    // An earlier version of the game has stored these settings.
    for (const char* key : {"77_use_lte", "77_uploaded_achievements"}) Preferences::Set(key, 1);
    // Only the value 1 of the flags tried here means yes; this 2 is read as no and is stored anew
    // as 0.
    Preferences::Set("77_agree_with_auto_download", 2);
    Preferences::Set("77_auto_download_chapter", 4);
    Preferences::Set("77_showed_chapters", "3,12");
    COptionParameter::LastPlayedId("P");
    EXPECT_TRUE(COptionParameter::UseLte());
    EXPECT_TRUE(COptionParameter::IsUploadedAchievements());
    EXPECT_FALSE(COptionParameter::AgreeAutoDownload());
    EXPECT_EQ(COptionParameter::GetAutoDownloadChapter(), 4);
    EXPECT_TRUE(COptionParameter::IsShowedChapter(12));
    EXPECT_FALSE(COptionParameter::IsShowedChapter(1));
    EXPECT_EQ(Preferences::Int("P_use_lte"), 1);
    EXPECT_TRUE(COptionParameter::Instance().CanUseLte);
    EXPECT_EQ(Preferences::Text("P_agree_with_auto_download"), "0");
    // The settings are moved, not copied, so the old keys cannot overwrite newer values later.
    EXPECT_FALSE(Preferences::Has("77_use_lte"));
    EXPECT_FALSE(Preferences::Has("77_showed_chapters"));
    // Adding the same chapter twice stores it once.
    for (int twice : {5, 5}) COptionParameter::AddShowedChapter(twice);
    EXPECT_EQ(Preferences::Text("P_showed_chapters"), "3,12,5");

    COptionParameter::ClearChapter(MEMBER_TYPE::MEMBER_QUELT, 7);
    // MEMBER_NONE is nobody's progress and leaves no entry.
    COptionParameter::ClearChapter(MEMBER_TYPE::MEMBER_NONE, 5);
    COptionParameter::ClearChapter(MEMBER_TYPE::MEMBER_BEXO, 2);
    EXPECT_EQ(Preferences::Text("P_cleared_chapters"), R"({"MEMBER_QUELT":7,"MEMBER_BEXO":2})");
    EXPECT_TRUE(COptionParameter::IsClearedChapter(MEMBER_TYPE::MEMBER_QUELT, 7));
    EXPECT_FALSE(COptionParameter::IsClearedChapter(MEMBER_TYPE::MEMBER_QUELT, 8));
    // Text that breaks off in the middle counts as no progress at all, and reading it does not
    // throw.
    Preferences::Set("P_cleared_chapters", "{\"MEMBER");
    EXPECT_FALSE(COptionParameter::IsClearedChapter(MEMBER_TYPE::MEMBER_BEXO, 1));

    EXPECT_TRUE(COptionParameter::UseVib());
    COptionParameter::UseVib(false);
    // The second player starts without LTE and without a chapter, for which -1 stands. Vibration
    // stays off, because it is not kept per player.
    COptionParameter::LastPlayedId("Q");
    EXPECT_FALSE(COptionParameter::UseLte());
    EXPECT_FALSE(COptionParameter::UseVib());
    EXPECT_EQ(COptionParameter::GetAutoDownloadChapter(), -1);
}

} // namespace
