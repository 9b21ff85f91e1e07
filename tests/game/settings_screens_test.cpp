// The options as a player uses them: with a finger, on the game's own layouts, tables and texts.
#include "engine/data/files.h"
#include "engine/device/scripted_device.h"
#include "engine/input/input.h"
#include "engine/net/scripted_http.h"
#include "engine/text/utf.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/sdk/session/configuration.h"
#include "game/settings/invitation.h"
#include "game/settings/option_parameter.h"
#include "game/settings/screens/option_popup.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/game_screen.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

using namespace game;
using enum eOptionToggle;

namespace {

// The popup is opened last because it shows what the steps before it prepare: layouts, tables,
// texts and the date of joining. The paths into build/content are relative, so the tests must run
// from the folder that contains it.
struct OptionScreens : TempFolder, GameScreen {
    OptionScreens() : GameScreen({.content = "build/content/builtin", .data = folder, .now = 1'800'000'000'000}) {
        Object::Create("Director")->Add<CDirector>()->SetEnabled(false);
        stage.Step();
        CResourceManager::Prepare();
        CDataManager::PreloadOnEditor([](std::string table) { return ReadFile("build/content/cdn/gd/" + ToKey(table) + ".bytes"); });
        stage.Step();
        CPlayer::SetStatusValue(PLAYER_STATUS::JOIN_TIME, "2019-06-26 12:30:00");
        options = CommonPopups::ShowOptionPopup();
        Play(0.5);
    }

    // Gives the place on the screen where a finger would touch the object, whatever its parents do
    // to its position and scale.
    static Vec2 MiddleOf(Ref<Object> object) { return object->ToWorld() * object->GetRect().Center(); }

    // The finger moves in ten steps with a frame between them, so the screen sees a movement and
    // not a jump. The half second at the end lets animations that the touch has started go on.
    void Drag(Ref<Object> object, float x) {
        Vec2 from = MiddleOf(object);
        Input::Down(0, from);
        for (int i = 1; i <= 10; ++i) {
            stage.Step();
            Input::Move(0, from + Vec2{x * float(i) / 10, 0});
        }
        stage.Step();
        Input::Up(0, from + Vec2{x, 0});
        Play(0.5);
    }

    // A tap is a drag over no distance, so it too takes several frames and then half a second.
    void Tap(Ref<Object> object) { Drag(object, 0); }

    Ref<Object> At(std::string path) { return options->GetObject().Find(path); }

    static std::string TextOf(Ref<Object> object) { return object->InChildren<Text>()->GetText(); }

    void Choose(int language) {
        // The list of languages opens under the canvas and not inside the popup, so At would not
        // find it. The row's number is also the language's: 1 is English, 2 is Japanese.
        Tap(At("Box/Game/Common/Language/Choice"));
        Tap(canvas->GetObject().FindDeep("Choices")->InChildren<ListView>()->ShownRow(language));
    }

    // Turns false once the popup is destroyed, which is how the tests see that it has closed.
    Ref<OptionPopup> options;
};

TEST_F(OptionScreens, ATourOfThePagesEndsInAnotherLanguage) {
    auto music = [] { return CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM); };
    // The distance goes far past the slider's end, where the handle must stop at the full volume.
    Drag(At("Box/Game/Sound/BGM/Slider/Handle"), 2000);
    EXPECT_FLOAT_EQ(music(), 1);
    Tap(At("Box/Game/Sound/BGM/Plus"));
    Tap(At("Box/Game/Sound/BGM/Minus"));
    // Plus and minus each move by one hundredth. Had the plus counted beyond 1, the minus would
    // only have brought it back to 1.
    EXPECT_FLOAT_EQ(music(), 0.99f) << "the plus button stops at the full volume";
    EXPECT_EQ(COptionParameter::GetSoundVolume(SOUND_TYPE::BGM), 99);
    Tap(At("Box/Game/Common/Vibration/Switch"));
    EXPECT_FALSE(COptionParameter::UseVib());

    Choose(1);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u) << "choosing the present language asks nothing";
    Choose(2);
    // The back key answers the question with no, so the language must still be English.
    CPopupManager::GetCurrentPopup()->OnBackKeyPress();
    Play(0.1);
    EXPECT_EQ(TextOf(At("Box/Game/Common/Language/Choice")), "English");
    Choose(2);
    EXPECT_EQ(TextOf(CPopupManager::GetCurrentPopup()->GetObject().Find("Box/String2")),
              "The game restarts in the new language.\nShall we?");
    Tap(CPopupManager::GetCurrentPopup()->GetObject().Find("Box/ButtonLayout/Btns/Btn3"));
    EXPECT_EQ(COptionParameter::GetCurrentLanguage(), "JP");
    EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
    EXPECT_FALSE(options);
}

TEST_F(OptionScreens, AnOpenListGivesWayToAPopup) {
    Tap(At("Box/Game/Common/Language/Choice"));
    EXPECT_TRUE(canvas->GetObject().FindDeep("Choices"));
    // This popup comes from elsewhere, not from a tap beside the list, and the list still has to
    // close, or it would remain lying over the new popup.
    CPopupManager::ShowOneButton("A call", "Answer");
    Play(0.1);
    EXPECT_FALSE(canvas->GetObject().FindDeep("Choices"));
}

TEST_F(OptionScreens, SwitchesFollowEachOther) {
    auto toggle = [this](const char* name) { Tap(At(std::string("Notification/Box/") + name + "/Switch")); };
    auto shown = [this] {
        std::string text;
        // The digits stand for the switches in this order, with the main one first.
        for (const char* name : {"All", "Night", "Event", "Mobile", "Feather", "Plan"})
            text += At(std::string("Notification/Box/") + name + "/Switch/On")->IsActiveSelf() ? '1' : '0';
        return text;
    };
    auto state = [this] { return TextOf(At("Box/Game/Common/Notification/State")); };
    EXPECT_EQ(state(), "All notifications Off");
    Tap(At("Box/Game/Common/Notification"));
    EXPECT_EQ(shown(), "000111");
    toggle("Event");
    // Events were the last switch missing, so the main one turns on by itself; night may stay off.
    EXPECT_EQ(shown(), "101111");
    // The date comes from the Stage's clock: 1'800'000'000 seconds after the start of 1970 is 15
    // January 2027.
    EXPECT_EQ(Stage::Find<Toast>(true)->GetObject().InChildren<Text>(true)->GetText(),
              "[Sarvi] 2027-01-15 We'll tell you about events and news.");
    EXPECT_EQ(state(), "All notifications On");
    toggle("All");
    EXPECT_EQ(shown(), "000000");
    // Night is turned on alone, then All brings the other four, which makes "111111". Turning off
    // Plan takes All down with it and leaves the rest: "011110".
    toggle("Night");
    toggle("All");
    toggle("Plan");
    EXPECT_EQ(shown(), "011110");
    EXPECT_TRUE(COptionParameter::NotiData()[eNight]);
    EXPECT_FALSE(COptionParameter::NotiData()[ePlan]);
}

TEST_F(OptionScreens, TheAllSwitchCatchesUpWithThePushService) {
    // Written straight into the list, without Switch, so the main switch is not brought up to
    // date. The page has to work it out from the four others when it opens.
    COptionParameter::NotiData()[eEvent] = true; // The service's answer sets only this switch.
    Tap(At("Box/Game/Common/Notification"));
    EXPECT_TRUE(At("Notification/Box/All/Switch/On")->IsActiveSelf());
    EXPECT_EQ(TextOf(At("Box/Game/Common/Notification/State")), "All notifications On");
}

TEST_F(OptionScreens, TheBackKeyClosesWhatLiesOnTop) {
    Tap(At("Box/Game/Common/Notification"));
    // The first press closes only the notification page; the options popup beneath it stays.
    CPopupManager::BackKeyEvent();
    EXPECT_FALSE(At("Notification")->IsActive());
    Tap(At("Box/Tabs/Account"));
    EXPECT_FALSE(At("Box/Game")->IsActive());
    // The fixture's joining date, 26 June 2019, written with the day first.
    EXPECT_EQ(TextOf(At("Box/Account/AccountContent/Profile/Card/Date")), "26/06/19");
    Tap(At("Box/Account/AccountContent/Profile/Buttons/Zoom"));
    Play(1);
    // Zooming moves the card itself out of the profile instead of showing a copy. The check for
    // the same object further down proves that it is put back, and its scale must be exactly 1
    // again.
    Ref<Object> card = At("CardZoom/Card");
    ASSERT_TRUE(card);
    EXPECT_FALSE(At("Box/Account/AccountContent/Profile/Buttons/Zoom")->IsActive());
    // The middle of the screen is at 0, 0.
    EXPECT_NEAR(MiddleOf(card).x, 0, 1);
    EXPECT_NEAR(MiddleOf(card).y, 0, 1);
    CPopupManager::BackKeyEvent();
    Play(1.1);
    EXPECT_EQ(At("Box/Account/AccountContent/Profile/Card"), card);
    EXPECT_EQ(card->GetPlacement().scale, Vec3(1, 1, 1));
    EXPECT_TRUE(At("Box/Account/AccountContent/Profile/Buttons/Invite")->IsActive());
    // Page and card are closed by now, so this press reaches the popup itself.
    CPopupManager::BackKeyEvent();
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    EXPECT_FLOAT_EQ(CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM), 0.4f) << "the music has the volume that the player has chosen";
}

TEST_F(OptionScreens, ClosingEndsWhateverIsUnderWay) {
    Tap(At("Box/Tabs/Account"));
    Tap(At("Box/Account/AccountContent/Social/Btn/First/GoogleOff"));
    EXPECT_TRUE(At("Box/Account/AccountContent/Social/Btn/First/GoogleOff")->IsActive()) << "an account that could not be linked stays off";
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    Tap(At("Box/Account/AccountContent/Profile/Buttons/Zoom"));
    Ref<Object> card = At("CardZoom/Card");
    // Everything closes half a second after the tap, while the zoom still has the card away from
    // its place in the profile. The card must go with the popup and not be left behind under
    // another parent.
    CPopupManager::RemoveAllPopup();
    Play(0.1);
    EXPECT_FALSE(card);
    EXPECT_FALSE(options);
}

static Async<> Invite() { co_await Invitation::SmsCall(); }

TEST(Invitations, CarryALinkWhereThereIsOne) {
    struct Case {
        const char *zone, *answer, *message;
    };

    // An answer of nullptr makes the server reply with status 503, and a message of nullptr means
    // that no SMS may be opened. An answer that arrives but brings no usable link still sends the
    // text, with nothing in the link's place. In the sandbox zone the server is not even asked.
    for (const Case& c :
         {Case{"dev", R"({"result": true, "url": "https:\/\/go.example\/?a=1&b=2"})", "https%3A%2F%2Fgo.example%2F%3Fa%3D1%26b%3D2"},
          {"real", R"({"url": "https://no", "result": false})", ""},
          {"real", "<html>true url</html>", ""},
          {"real", nullptr, nullptr},
          {"sandbox", R"({"result": true, "url": "https://no"})", nullptr}}) {
        Stage stage({.server = "http://server"});
        auto http = std::make_unique<ScriptedHttp>(
            [&c](const HttpRequest&) { return c.answer ? HttpResponse{.status = 200, .text = c.answer} : HttpResponse{.status = 503}; });
        // The references are taken before the objects are handed to the Stage, which owns them
        // from then on.
        ScriptedHttp& server = *http;
        Stage::Use<Http>(std::move(http));
        auto made = std::make_unique<ScriptedDevice>();
        ScriptedDevice& device = *made;
        Stage::Use<Device>(std::move(made));
        // The link replaces {0}. Without one, "Come! " remains, which is "Come%21%20" in the
        // address.
        SetTexts({{"Friend_Invitation", "Come! {0}"}});
        CorvaneS::Configuration::SetZone(c.zone);
        // The ID contains the very characters that separate the fields of a form. Unless it is
        // escaped to a%26b%3Dc, the server would read it as two fields.
        CPlayer::SetStatusValue(PLAYER_STATUS::P_ID, "a&b=c");
        Host player;
        player.RunWhileAlive(Invite());
        // The request and its answer need a few frames before the message is opened.
        for (int i = 0; i < 5; ++i) stage.Step();
        // Of the zones used here only "sandbox" begins with an s; each of the others asks exactly
        // once, with no second try after a failure.
        ASSERT_EQ(server.requests.size(), *c.zone == 's' ? 0u : 1u);
        if (!c.message) {
            EXPECT_TRUE(device.calls.empty()) << "nothing is sent without the link service";
            continue;
        }
        EXPECT_EQ(device.calls, std::vector<std::string>{std::string("open sms:?body=Come%21%20") + c.message}) << c.answer;
        // The text is also copied, and there it is plain and not escaped as in the address.
        EXPECT_TRUE(device.copied.starts_with("Come! "));
        EXPECT_EQ(server.requests[0].body, "gameCode=sarvi&gameScheme=zqsarvi&appNum=1&lang=EN&hostPid=a%26b%3Dc&Pid=a%26b%3Dc");
    }
}

} // namespace
