// The launcher's parts, each alone. The tours play the whole way from the first launch into the game.
#include "engine/data/files.h"
#include "engine/net/scripted_http.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/contents_ui.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/launcher/account/popup_use_stop.h"
#include "game/launcher/account/popup_user_block.h"
#include "game/launcher/check_cdn_manager.h"
#include "game/launcher/intro/landing_intro_nick_name.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_fade.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/launcher/popup_cdn.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_define.h"
#include "game/patch/launcher/first_patch_download_progress.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/patch/lists/download_folder.h"
#include "game/player/state/player.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/content_copy.h"
#include "tests/game/game_screen.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <set>
#include <thread>

namespace game {
namespace {
namespace fs = std::filesystem;
using enum LANDING_INTRO_STEP;

// The path must lead to an existing text, because the result of Find is used unchecked.
std::string TextAt(const Component& root, const char* path) { return root.Find<Text>(path)->GetText(); }

// The launcher's screen without its state machine. The content is not compiled here, so every movie fails.
struct LauncherScreen : GameScreen, Host {
    // Plays until the intro is in this step, and returns whether it got there.
    bool Reach(LANDING_INTRO_STEP step) {
        // The limit of ten seconds is taken from the real clock, because StepWhenIdle passes no
        // game time while the stage is busy. A step that is never reached therefore ends in a
        // false result and not in an endless loop.
        for (double end = Time::Real() + 10; intro->CurState() != step && Time::Real() < end;) StepWhenIdle();
        return intro->CurState() == step;
    }

    // Steps one frame of game time when the stage is idle. While it is busy, the step has a length
    // of zero and follows a sleep of 100 microseconds, so work in the background can finish
    // without the game's timers running ahead of it.
    void StepWhenIdle() {
        if (Stage::IsBusy()) std::this_thread::sleep_for(std::chrono::microseconds(100));
        stage.Step(Stage::IsBusy() ? 0 : 1.0 / Time::FramesPerSecond);
    }

    // Puts the intro straight into a step, without the steps that would lead there. IsInit keeps a
    // second call from initializing the intro again. The result is the first child under Steps,
    // the object made for the step, and it is empty if the step shows nothing.
    Ref<Object> Enter(LANDING_INTRO_STEP step) {
        intro->SetActive(true);
        if (!intro->IsInit) intro->Initialized();
        intro->SetStateValue(step);
        return intro->GetObject().Find("Steps")->Child(0);
    }

    float FadeAlpha() const { return fade->GetObject().Get<Image>()->GetColor().Alpha(); }

    // The launcher has to stay declared before the intro and the fade: members are initialized in
    // the order of their declaration, and both of those are taken from it.
    Ref<CLauncherCanvasManager> launcher = Template::Load("LauncherUI")->Copy()->Get<CLauncherCanvasManager>();
    Ref<CLauncherLandingIntro> intro = launcher->GetLandingIntro();
    Ref<CLauncherFade> fade = launcher->GetFade();
    // Callbacks write here, so a test sees both which of them ran and in what order.
    std::string calls;
};

// The second request comes at 0.5 seconds, while the first fade still runs. At 0.9 seconds neither
// callback has run, and by 2.9 seconds only the second one has. The picture ends at alpha 1, where
// the requested FADE_OUT leads, so the later FADE_IN has changed nothing but the callback.
TEST_F(LauncherScreen, AFadeThatIsAskedForDuringAnotherOnlyReplacesTheCallback) {
    fade->StartFadeAnim(FADE_STATUS::FADE_OUT, {this, [this] { calls += "first"; }});
    Play(0.5);
    fade->StartFadeAnim(FADE_STATUS::FADE_IN, {this, [this] { calls += "second"; }});
    Play(0.4);
    EXPECT_EQ(calls, "");
    Play(2);
    EXPECT_EQ(calls, "second");
    EXPECT_EQ(FadeAlpha(), 1) << "the first direction holds";

    // OFF does not wait for a frame: the callback has run and the alpha is 0 before the call
    // returns, which is why nothing is played in between.
    fade->StartFadeAnim(FADE_STATUS::OFF, {this, [this] { calls = "at once"; }});
    EXPECT_EQ(calls, "at once");
    EXPECT_EQ(FadeAlpha(), 0);
    // The alpha was 0 just before, so a value near 1 right after the call can only come from the
    // new fade's own start.
    fade->StartFadeAnim(FADE_STATUS::FADE_IN);
    EXPECT_GT(FadeAlpha(), 0.9) << "a fade-in starts covered, whatever was shown";
}

// The same step is entered twice in a row. The second call must make a new object and give up the
// first one, whose reference is empty after one more step of the stage. END has no object, so
// Enter returns an empty reference for it.
TEST_F(LauncherScreen, EnteringTheCurrentStepMakesItAnewAndTheEndShowsNothing) {
    Ref<Object> first = Enter(MAIN);
    Ref<Object> second = Enter(MAIN);
    stage.Step();
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    EXPECT_FALSE(Enter(END));
}

TEST_F(LauncherScreen, AFailedTicketMovieLeadsOnToThePrologueWhichWaitsForItsSkipButton) {
    // Waits for an error popup, expects two popups on the stack, and closes each with its first
    // button after 1.5 seconds. The wait is limited to 10000 steps and does not fail by itself; if
    // no popup comes, the expected stack size reports it.
    auto answerAlerts = [this] {
        for (int frames = 0; !CPopupManager::HasErrorPopup() && frames < 10000; ++frames) StepWhenIdle();
        EXPECT_EQ(CPopupManager::GetPopupStack().size(), 2);
        Play(1.5);
        for (Ref<Popup> alert : CPopupManager::GetPopupStack()) alert->Close(FirstButton);
    };
    Enter(INTRO_MOVIE);
    answerAlerts();
    // The rest of the test is about this step alone, so it stops here if the step was not reached.
    ASSERT_TRUE(Reach(OPENNING));
    answerAlerts();
    // Three seconds pass after the alerts are answered, to show that the prologue does not move on
    // by itself. Only the click on the skip button leads to CHECK_SIGN.
    Play(3);
    EXPECT_EQ(intro->CurState(), OPENNING);
    Ref<Button> skip = intro->Find<Button>("Safe/Skip");
    ASSERT_TRUE(skip->GetObject().IsActive());
    skip->Click();
    EXPECT_EQ(intro->CurState(), CHECK_SIGN);
}

TEST_F(LauncherScreen, SkippingAReplayedPrologueReturnsToTheTitle) {
    Enter(OPENNING);
    // The title is hidden first, so that finding it active at the end proves that the skip has
    // brought it back. Here the player has a nickname, and the skip leads to END, where the test
    // above arrives at CHECK_SIGN.
    launcher->SetAuthObject(false);
    CPlayer::SetStatusValue(PLAYER_STATUS::NICK, "Comet");
    intro->Find<Button>("Safe/Skip")->Click();
    EXPECT_EQ(intro->CurState(), END);
    EXPECT_TRUE(launcher->GetObject().Find("Title/Auth")->IsActive());
}

TEST_F(LauncherScreen, TheTitlesMusicIsNotRestartedWhileItPlays) {
    CSoundManager::InitSoundSystem();
    // Thirty seconds of silence stand in for the music, long enough for the sound to be still
    // playing at the second request.
    intro->sd_BG02 = Sound::Silence(30, "title");
    intro->PlayBGSound(CHECK_SIGN);
    auto playing = CSoundManager::FindSoundObject(CLauncherLandingIntro::ID_SD_BG02, SoundCategory::Background);
    // Without this check the test could pass with no music at all, since two empty results would
    // be equal too.
    ASSERT_TRUE(playing);
    intro->PlayBGSound(CHECK_SIGN);
    EXPECT_EQ(playing, CSoundManager::FindSoundObject(CLauncherLandingIntro::ID_SD_BG02, SoundCategory::Background));
}

TEST_F(LauncherScreen, ATitleWithoutPicturesStandsStill) {
    // The rolling is started and switched on although there are no pictures to roll. The test
    // expects nothing of the screen; it only wants fifteen seconds to go by without a counted
    // failure.
    launcher->GetAuthPanel()->StartRollingMemberPanel();
    launcher->GetAuthPanel()->MemberPanelOperationStatus(true);
    Play(15);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(LauncherScreen, DuringTheFirstDownloadTheTitleShowsItsNoticeAndOffersThePrologueAgain) {
    Ref<CAuthCanvasManager> title = launcher->GetAuthPanel();
    title->Initialize();
    launcher->GetResourceDownloadPanel()->SetActive(true);
    // This is a reference to the live value, so each assignment below acts as progress of the
    // download, without any file being loaded.
    Value<float>& progress = launcher->GetObject().InChildren<FirstPatchDownloadProgress>()->downloadProgress;
    Ref<Object> notice = title->GetObject().Find("Auth/Safe/Notice"), replay = title->GetObject().Find("Auth/Safe/Replay");
    CPlayer::Instance().isFirstPlayUser = true;

    // The download is already under way here, but the launcher's state is still the intro, and
    // that alone keeps the replay button away. The same progress shows it once the state is
    // MAIN_TITLE.
    CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::LANDING_INTRO);
    progress = 0.3f;
    stage.Step();
    EXPECT_FALSE(replay->IsActiveSelf()) << "not while the intro plays";
    CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::MAIN_TITLE);
    stage.Step();
    EXPECT_TRUE(notice->IsActive());
    ASSERT_TRUE(replay->IsActive());
    // The expected text is the key itself, followed by the progress of 0.3 as a percentage.
    EXPECT_EQ(replay->Find("Reason")->Get<Text>()->GetText(), "Download_UI_014 30 %");

    replay->Get<Button>()->Click();
    EXPECT_EQ(intro->CurState(), OPENNING);
    EXPECT_FALSE(replay->IsActive()) << "the title gives way";
    // The title is hidden by now, so IsActive would be false for its children in any case. The two
    // checks below ask for the objects' own switches instead, to show that the finished download
    // has turned them off.
    progress = 1;
    stage.Step();
    EXPECT_FALSE(notice->IsActiveSelf());
    EXPECT_FALSE(replay->IsActiveSelf());
}

TEST_F(LauncherScreen, AGoodDayPasswordOpensTouchToStartAndABadOneCanBeCorrected) {
    // Answers with error 0 for the exact password and with error 140 for anything else. Since the
    // comparison is exact, the later " sesame " can only succeed if the spaces are removed before
    // the request is sent.
    auto server = [](const HttpRequest& request) {
        bool isGood = Json::Parse(request.body)["pwd"].Text() == "sesame";
        return HttpResponse{.status = 200, .text = isGood ? R"({"e":0,"a":98,"n":0,"ts":1,"c":{},"d":{}})" : R"({"e":140,"a":98})"};
    };
    Stage::Use<Http>(std::make_unique<ScriptedHttp>(server));
    PacketDefine::Instance().SetServers("http://game", "http://login");
    Ref<Object> box = launcher->GetAuthPanel()->GetHolletPassObject();
    box->SetActive(true);
    // Types into the box and presses its button as a player would, then plays a second so that the
    // answer can arrive and be handled.
    auto send = [&](const char* password) {
        box->InChildren<InputField>()->SetText(password);
        box->Find("Box/Buttons/Send")->Get<Button>()->Click();
        Play(1);
    };
    // The refusal must leave the box open, because the second attempt goes through the same box.
    send("barley");
    EXPECT_TRUE(box->IsActive());
    send(" sesame ");
    EXPECT_FALSE(box->IsActive());
    EXPECT_TRUE(launcher->GetObject().Find("Title/Auth/Touch")->IsActive());
}

// Awaits the work and drops its bool, which turns the Async<bool> of Connect into the Async<> that
// is handed to RunWhileAlive.
Async<> WithoutResult(Async<bool> work) { co_await work; }

TEST_F(LauncherScreen, OnlyTwoEarlyTutorialStepsOpenTheMainPageAndWithoutTopDataTheTitleStaysUsable) {
    Ref<CAuthManager> auth = CAuthManager::Instance();
    // Every request stays in the state Processing, so Connect gets no answer and cannot end the
    // connecting by itself. A change of IsConnecting below is then the work of CheckTutorial.
    Stage::Use<Http>(std::make_unique<ScriptedHttp>([](const HttpRequest&) { return HttpResponse{.state = HttpState::Processing}; }));
    PacketDefine::Instance().SetServers("http://game", "http://login");
    auth->RunWhileAlive(WithoutResult(auth->Connect()));
    // Steps 10 and 20 are accepted and leave the connecting state on. Step 100 is turned down
    // without data from the server, and that also ends the connecting state, so the title can be
    // used again.
    EXPECT_TRUE(auth->CheckTutorial(10));
    EXPECT_TRUE(auth->CheckTutorial(20));
    EXPECT_TRUE(CAuthManager::IsConnecting());
    EXPECT_FALSE(auth->CheckTutorial(100));
    EXPECT_FALSE(CAuthManager::IsConnecting());
}

struct TitlePictures : testing::Test, ContentCopy {};

TEST_F(TitlePictures, EachIsShownOnceARoundAndTheHiddenPanelHoldsTheNext) {
    constexpr int Pictures = 5;
    // Each picture is as many pixels wide as its number, so the width of a sprite tells which
    // picture it is. Picture 3, for example, is 3 by 1 pixels and has 12 bytes of 255.
    for (int number = 1; number <= Pictures; ++number)
        WriteFile(Format("{0}/UI/LauncherUI/Images/launcher_start_bg/launcher_start_img{1}.png", std::string(folder), number),
                  ToPng({.width = number, .height = 1, .rgba = std::vector<unsigned char>(4 * number, 255)}));
    // The stage is made here and not in the fixture, because the pictures have to be in the
    // content folder first.
    Stage stage({.content = folder});
    Ref<CAuthCanvasManager> title = Template::Load("UI/LauncherUI/Title")->Copy()->Get<CAuthCanvasManager>();
    title->StartRollingMemberPanel();

    Ref<Image> shown = title->Find<Image>("Auth/Panels/First"), hidden = title->Find<Image>("Auth/Panels/Second");
    std::multiset<float> widths;
    // Ten turns make two rounds of five pictures. A turn ends when the shown panel gets a new
    // sprite, which happens once it has faded out. The panels then change roles, and the one that
    // was hidden must still hold the sprite it had before the turn.
    for (int turn = 0; turn < 2 * Pictures; ++turn) {
        EXPECT_EQ(shown->GetColor().Alpha(), 1);
        EXPECT_EQ(hidden->GetColor().Alpha(), 0);
        widths.insert(shown->GetSprite().Size().x);
        Sprite leaving = shown->GetSprite(), coming = hidden->GetSprite();
        for (double end = Time::Real() + 10; shown->GetSprite() == leaving && Time::Real() < end;) stage.Step();
        std::swap(shown, hidden);
        EXPECT_TRUE(shown->GetSprite() == coming);
    }
    // A multiset leaves the order of the pictures open and only demands that each width was seen
    // twice.
    EXPECT_EQ(widths, (std::multiset<float>{1, 1, 2, 2, 3, 3, 4, 4, 5, 5}));

    // Waits until the next cross-fade has begun, which shows in the first alpha below 1. Switching
    // the panels' parent off and on then has to drop the half-done fade and return to one full and
    // one clear panel.
    for (double end = Time::Real() + 10; shown->GetColor().Alpha() == 1 && Time::Real() < end;) stage.Step();
    Ref<Object> panels = &shown->GetObject().Parent();
    panels->SetActive(false);
    panels->SetActive(true);
    EXPECT_EQ(shown->GetColor().Alpha(), 1) << "the intro has hidden the title during a cross-fade";
    EXPECT_EQ(hidden->GetColor().Alpha(), 0);
}

// Length is counted in characters, not bytes: one Hangul syllable is too short and eight are
// accepted, though each takes three bytes in UTF-8. Outer spaces do not help to reach the minimum,
// so " A " fails, but they do count towards the maximum, so eight digits and a space fail as well.
TEST(Nickname, HasTwoToEightCharacters) {
    std::pair<const char*, bool> cases[] = {{"", false},
                                            {"    ", false},
                                            {"A", false},
                                            {" A ", false},
                                            {"Al", true},
                                            {" Al ", true},
                                            {"12345678", true},
                                            {"123456789", false},
                                            {"12345678 ", false},
                                            {"가", false},
                                            {"가나다라마바사아", true}};
    for (auto [typed, isValid] : cases) EXPECT_EQ(LandingIntroNickName::HasValidLength(typed), isValid) << '"' << typed << '"';
}

struct LauncherPopups : GameScreen, Host {
    // The names are taken by value, so they live in the coroutine while the popup waits for an
    // answer. Until then chosen keeps its -1.
    Async<> Choose(std::vector<std::string> names) { chosen = co_await CommonPopups::ShowPopupCDN(names); }

    int chosen = -1;
};

TEST_F(LauncherPopups, TheServerChooserNeedsAChoiceAndTakesTheFirstOfAName) {
    Host::RunWhileAlive(Choose({"live", "test", "test"}));
    Ref<Popup> popup = CPopupManager::FindShowPopup(POPUP_TYPE::CDN_POPUP);
    Ref<ToggleGroup> servers = popup->Find<ToggleGroup>("Box/Servers");
    EXPECT_EQ(servers->GetObject().AllInChildren<Toggle>().size(), 3);
    // With nothing selected, neither the enter button nor the back key may close the popup.
    servers->Select(-1);
    popup->Find<Button>("Box/Buttons/Enter")->Click();
    CPopupManager::BackKeyEvent();
    ASSERT_TRUE(CPopupManager::IsOpen(popup));

    // Entry 2 is chosen, but the result is 1: both are called "test", and the first entry of that
    // name is the one returned.
    servers->Select(2);
    popup->Find<Button>("Box/Buttons/Enter")->Click();
    EXPECT_EQ(chosen, 1);
    EXPECT_FALSE(CPopupManager::IsOpen(popup));
}

TEST_F(LauncherPopups, TheBlockNoticeCountsDownToZeroAndStays) {
    // The 59.2 seconds are rounded up to 60 at the start, and whole seconds are taken off from
    // there. After 30.5 seconds the notice shows 60 - 30 = 30, and after 70.5 it stands at zero
    // and does not go below. The back key cannot close it.
    Ref<PopupUserBlock> notice = CommonPopups::ShowPopupUserBlock(59.2, 3);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "00:01:00");
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Cause/Value"), "Alert_Account_Ban_Cheat");
    Play(30.5);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "00:00:30");
    Play(40);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "00:00:00");
    CPopupManager::BackKeyEvent();
    EXPECT_TRUE(CPopupManager::IsOpen(notice));
}

TEST_F(LauncherPopups, ABlockOfADayShowsDaysAndAnUnknownCauseIsOther) {
    // Exactly 86400 seconds still use the text for days. One second later 86399 are left, and the
    // display changes to 23:59:59.
    Ref<PopupUserBlock> notice = CommonPopups::ShowPopupUserBlock(86400, 8);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "shop_Time_Remaining_6");
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Cause/Value"), "Common_Info_ETC");
    Play(1.2);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "23:59:59");
}

TEST_F(LauncherPopups, TheStopNoticeChoosesItsTimeFormAndKeepsAnUnknownReason) {
    Ref<PopupUseStop> notice = Template::Load("UI/Popup/PopupUseStop")->Copy(canvas->PopupLayer)->Get<PopupUseStop>();
    // The two calls lie on either side of a full day and must give different time texts. The
    // second call reuses the same notice, so it has to replace both the time and the cause.
    notice->InIt(86399, 0);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "Common_Day_Info");
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Cause/Value"), "");
    notice->InIt(86400, 7);
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Time/Value"), "Service_block_04");
    EXPECT_EQ(TextAt(*notice, "Box/Facts/Cause/Value"), "Common_Search");
    // Unlike the block notice, this one obeys the back key. Its reference is empty after the next
    // step.
    notice->OnBackKeyPress();
    stage.Step();
    EXPECT_FALSE(notice);
}

TEST_F(LauncherPopups, TheCheckScreenIsShownByItsManager) {
    Ref<Object> screen = Template::Load("UI/LauncherUI/CheckCDN")->Copy();
    // The screen starts hidden, so its being active later is due to Initialize. It must be
    // registered and given its root object before that call.
    screen->SetActive(false);
    CCoreServices::GetUIService().AddContentsUI(CUIId::CHECK_CDN, "CheckCDN");
    CCoreServices::GetUIService().GetContentsUI(CUIId::CHECK_CDN)->SetRootGameObject(screen);
    CCheckCDNManager::GetInstance()->Initialize();
    EXPECT_TRUE(screen->IsActive());
    EXPECT_TRUE(CCheckCDNManager::GetInstance()->checkCDNCanvasManager);
}

// A download folder with three files of its own, next to a file that must survive. The link inside
// leads to the folder of that file, so a deletion that follows links would reach it.
struct DownloadFolder : testing::Test, TempFolder {
    DownloadFolder() {
        for (const char* name : {"/versions", "/gd/damaged", "/gd/sound"}) WriteFile(download + name, "x");
        WriteFile(precious, "x");
        // The link comes last because the folder that holds it is made by writing the files above.
        fs::create_directory_symlink(fs::path(precious).parent_path(), download + "/link");
    }

    std::string download = std::string(folder) + "/Download", precious = std::string(folder) + "/own/precious";
};

TEST_F(DownloadFolder, ListedFilesAreDeletedOnlyInsideIt) {
    // Only the first entry names a file that may go. The others are a missing file, two paths that
    // lie outside, one that leaves through the link, and two that mean the download folder itself.
    // None of these may throw or delete anything outside.
    DeleteDownloadedFiles(download, {download + "/gd/damaged", download + "/gd/missing", download + "/../own/precious", precious,
                                     download + "/link/precious", download + "/gd/..", download});
    EXPECT_EQ(FilesBelow(download), std::vector{download + "/gd/sound"});
    EXPECT_TRUE(fs::exists(precious));
}

TEST_F(DownloadFolder, AWipeFollowsNoLink) {
    // The link itself goes with the folder, but what it points to has to remain.
    DeleteDownloadFolder(download);
    EXPECT_FALSE(fs::exists(download));
    EXPECT_TRUE(fs::exists(precious));
    EXPECT_NO_THROW(DeleteDownloadFolder(download)) << "a missing folder is wiped already";
}

} // namespace
} // namespace game
