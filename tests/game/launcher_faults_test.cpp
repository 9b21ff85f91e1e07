// The launcher under conditions that no tour can arrange: a disk that fails, an SDK that takes its time, and names with markup.
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/contents_ui.h"
#include "game/app/loading/ui_service.h"
#include "game/common/base_path.h"
#include "game/launcher/account/popup_data_choice.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/launcher/title/download_commands.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/packet/packet_define.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/patch/lists/updater_factory.h"
#include "game/ui/openers/common_popups.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/publisher_fixture.h"
#include "tests/game/scripted_server.h"
#include "tests/temp_folder.h"
#include <thread>

namespace game {
namespace {

Ref<CLauncherCanvasManager> LoadLauncher() { return Template::Load("LauncherUI")->Copy()->Get<CLauncherCanvasManager>(); }

// The order of the bases matters: the folder must exist before the server fixture is built with
// it, and it is destroyed after that fixture. `Host` lets the test run the title's commands as a
// screen would.
struct FailingDisk : TempFolder, ScriptedServer, Host {
    FailingDisk() : ScriptedServer(folder) {}

    // Puts a file in the place of the download folder, so that every path below it is an error, whatever the user's rights.
    static void BreakDownloadFolder() { WriteFile(BasePath::baseSavePath(), "x"); }

    // Plays for this long, and stops the clock while a worker is busy.
    void PlayWithWorkers(double seconds) {
        for (double end = Time::Real() + seconds; Time::Real() < end;) {
            // While a worker is busy the step is 0 seconds long, so frames go on but the clock
            // stands still. Otherwise a slow disk could use up the time before the work is done,
            // and the result would depend on the machine.
            if (Stage::IsBusy()) std::this_thread::yield();
            stage.Step(Stage::IsBusy() ? 0 : 1.0 / Time::FramesPerSecond);
        }
    }

    // Starts a command of the title, agrees to its question and lets it work.
    void Confirm(Async<> command) {
        // The command gets half a second to open its question. The popup is then used without a
        // check, so this helper only suits commands that ask first.
        Host::RunWhileAlive(std::move(command));
        Play(0.5);
        CPopupManager::GetCurrentPopup()->Close(ThirdButton);
        PlayWithWorkers(2);
    }
};

// The download folder is a plain file here, so the wipe cannot succeed. The launcher must go on to
// the patch panel regardless, and must not record the wipe as done, so that the next launch tries
// again.
TEST_F(FailingDisk, AFailedWipeAtLaunchLeadsOnToThePatchAndIsLeftForTheNextLaunch) {
    BreakDownloadFolder();
    Ref<CLauncherCanvasManager> launcher = LoadLauncher();
    CCoreServices::GetUIService().AddContentsUI(CUIId::LAUNCHER, "LauncherUI");
    // The test loads the launcher itself, so it registers the object with the UI service by hand.
    // This comes before `Initialize` and before the state change that needs the panel.
    CCoreServices::GetUIService().GetContentsUI(CUIId::LAUNCHER)->SetRootGameObject(launcher->ObjectRef());
    CLauncherManager::Instance()->Initialize();
    Ref<Object> patch = launcher->GetResourceDownloadPanel()->ObjectRef();
    ASSERT_FALSE(patch->IsActiveSelf());

    CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::DONWLOAD_BUNDLE);
    PlayWithWorkers(0.5);
    EXPECT_TRUE(patch->IsActiveSelf());
    EXPECT_FALSE(Preferences::Has(CLauncherManager::DRM_REMOVE_KEY));
}

// After the player has agreed, the failure must show as a message and the loading indicator must
// be off, or the title would stay covered.
TEST_F(FailingDisk, AFailedDeletionOnTheTitleEndsInAnError) {
    BreakDownloadFolder();
    Confirm(DeleteDownloadData());
    EXPECT_EQ(ScriptedPublisher::Message(), "Common_Launcher_File_Error");
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

// The list names a file that does not exist, so the check finds something to correct and has to
// write the list again. That write is what fails.
TEST_F(FailingDisk, AFailedFileCheckEndsInAnError) {
    // The updater has to be set up first, because the path of the list comes from it.
    UpdaterFactory::InitializeUpdater("1", "1");
    std::string list = UpdaterFactory::GetResourceFileUpdater().ListFilePath();
    WriteFile(list, R"([{"Hash": "0", "Filename": "missing", "Size": 1, "IsAssetBundle": false, "Tags": []}])");
    std::filesystem::create_directory(list + "~"); // The corrected list would be written under this name first.
    Confirm(ValidateResources());
    EXPECT_EQ(ScriptedPublisher::Message(), "Common_Launcher_File_Error");
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

using RealNameCheck = ScriptedPublisher;

// The SDK does not answer the real name check until the test does so at the end. The second touch
// therefore falls into the time in which the first check is still open.
TEST_F(RealNameCheck, ASecondTouchOnTheTitleStartsNoSecondLogin) {
    server = [](const Json&) { return R"({"e": 99, "a": 10})"; };
    PacketDefine::Instance().SetServers("http://game", "http://login");
    // Creates the server data in place and turns the real name check on; without it the touch
    // would not lead to the call that this test counts.
    CDNConfigManager::Instance().curServerData.emplace().isShowChinaRNAuth = true;
    CCorvaneSDK::CreateSession();
    Ref<CAuthCanvasManager> title = LoadLauncher()->GetAuthPanel();
    title->Initialize();
    title->EnablePressTouchObject();
    Play();

    // The event is raised directly, because the indicator takes real touches during a part of the check.
    for (int touches = 0; touches < 2; ++touches) {
        title->Find<PointerEvents>("Auth/Touch")->down(Touch{});
        Play();
    }
    // Two touches, one check, and no packet yet: the login has to wait for the SDK.
    EXPECT_EQ(CallsOf("checkChinaRNAuth").size(), 1u);
    EXPECT_TRUE(packets.empty());

    // A check that is not supported does not block the player. The login goes on, and one packet
    // shows that the second touch has not queued another.
    Answer("checkChinaRNAuth", Json::Object({{"resultCode", CorvaneS::Result::NOT_SUPPORTED}, {"data", ""}}));
    EXPECT_EQ(packets.size(), 1u);
}

// A tag that counts as markup is not drawn, and a filled placeholder changes the length, so the number of drawn characters tells both.
struct NameWithMarkup : ScriptedPublisher {
    // The names are 6 and 9 characters long as typed. If the tag of the first were taken as
    // markup, only the 3 characters of its placeholder would be drawn.
    static constexpr std::string_view Name = "<b>{0}", OtherName = "<i>{1}{0}";

    // The texts hold little besides their placeholders, so the expected length of a question is
    // the names plus one character.
    NameWithMarkup() { SetTexts({{"Common_Launcher_Confirm_Nickname", "{0}?"}, {"Common_Launcher_Load_SaveFile_Confirm02", "{0}/{1}"}}); }

    // Brings a new launcher's intro to the given step and returns the first object below `Steps`.
    // The intro is made active and initialized before the step is set.
    static Ref<Object> EnterStep(LANDING_INTRO_STEP step) {
        Ref<CLauncherLandingIntro> intro = LoadLauncher()->GetLandingIntro();
        intro->SetActive(true);
        intro->Initialized();
        intro->SetStateValue(step);
        return intro->GetObject().Find("Steps")->Child(0);
    }

    static size_t DrawnLength(Ref<Object> root, const char* path) { return root->Find(path)->Get<Text>()->CharacterCount(); }

    // Reads the popup that is open at the moment, so a question must be up when this is called.
    static size_t QuestionLength() { return DrawnLength(&CPopupManager::GetCurrentPopup()->GetObject(), "Box/String2/Text"); }
};

// The name is typed into the input field but drawn by a separate text, and it is that text whose 6
// characters are counted.
TEST_F(NameWithMarkup, ShowsAsTypedOnTheConcertForm) {
    Ref<Object> form = EnterStep(LANDING_INTRO_STEP::CONCERT_WEB_PAGE)->FindDeep("Form");
    Play(3);
    form->Find("Name/Input")->Get<InputField>()->SetText(std::string(Name));
    form->Find("Apply")->Get<Button>()->Click();
    EXPECT_EQ(DrawnLength(form, "Name/Typed/Text"), Name.size());
}

// The name goes into `{0}?`, so 6 + 1 = 7 characters must be drawn. Filling the placeholder inside
// the name as well would change this number.
TEST_F(NameWithMarkup, ShowsAsTypedInTheSignUpQuestion) {
    Ref<Object> area = EnterStep(LANDING_INTRO_STEP::CHECK_SIGN)->Find("NickNameArea");
    Play(3);
    area->Find("Input")->Get<InputField>()->SetText(std::string(Name));
    area->Find("Buttons/Ok")->Get<Button>()->Click();
    ASSERT_TRUE(CPopupManager::GetCurrentPopup());
    EXPECT_EQ(QuestionLength(), Name.size() + 1);
}

// The names reach the player in two ways: through the popup's own fields, and through the question
// that follows a choice.
TEST_F(NameWithMarkup, ShowsAsTypedInTheChoiceBetweenTwoAccounts) {
    CCorvaneSDK::Instance()->str_load_channel_nickname = OtherName;
    CCorvaneSDK::Instance()->str_cancel_channel_nickname = Name;
    Ref<PopupDataChoice> choice = CommonPopups::ShowPopupDataChoice();
    choice->SetLoadDataInfo("1", std::string(OtherName));
    choice->SetCurrentDataInfo("1", std::string(Name));
    Play(0.5);
    Ref<Object> accounts = choice->GetObject().Find("Box/Accounts");
    EXPECT_EQ(DrawnLength(accounts, "Load/Nickname"), OtherName.size());
    EXPECT_EQ(DrawnLength(accounts, "Current/Nickname"), Name.size());

    accounts->Find("Load/Choose")->Get<Button>()->Click();
    // 9 + 1 + 6 = 16 characters. The first name itself contains `{1}{0}`, so filling in one name
    // and then searching the result for placeholders again would make the question longer.
    EXPECT_EQ(QuestionLength(), OtherName.size() + 1 + Name.size());
}

} // namespace
} // namespace game
