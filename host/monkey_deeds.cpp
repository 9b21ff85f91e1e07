// What the impatient player does, and what happens around him.
#include "engine/core/describe.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/device/scripted_device.h"
#include "engine/input/input.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/common/types/intimacy_reward.h"
#include "game/data/resources/languages.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/common_popups/popup_exit.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/popup_manager.h"
#include "host/monkey.h"
#include "host/server_program.h"
#include "host/tour.h"
#include <algorithm>
#include <csignal>
#include <iterator>
#include <sys/resource.h>

namespace host {
using namespace game;

// Draws one deed by weight and hands its coroutine to the caller, who has to await it. The name is
// logged before the deed starts, so the log tells what was under way if the game fails in it.
Async<> Monkey::Act() {
    static constexpr struct {
        int weight;
        const char* name;
        Async<> (Monkey::*act)();
    } deeds[] = {
        {40, "taps a button", &Monkey::Tap},
        {8, "taps anywhere", &Monkey::TapAnywhere},
        {8, "uses all fingers", &Monkey::Fingers},
        {8, "goes back", &Monkey::Back},
        {8, "types", &Monkey::Type},
        {4, "leaves", &Monkey::Leave},
        {4, "enters a tunnel", &Monkey::Serve},
        {2, "has a full device", &Monkey::FillDevice},
        {2, "finds time stopped", &Monkey::StopTime},
        {1, "speaks otherwise", &Monkey::Speak},
        {3, "travels", &Monkey::Travel},
        {1, "starts again", &Monkey::Restart},
        {15, "is shown a popup", &Monkey::Open},
        {10, "is given something", &Monkey::Rehearse},
        {5, "loses a popup", &Monkey::Close},
    };

    int all = 0;
    for (auto& deed : deeds) all += deed.weight;
    auto* deed = deeds;
    // Walks along the weights until the drawn number is used up. A draw of 45 becomes 5 after the
    // first deed's 40 and -3 after the next 8, so the second deed is chosen. Since the draw stays
    // below the sum, the walk ends within the table.
    for (int at = RandomInt(0, all); (at -= deed->weight) >= 0;) ++deed;
    Log(LogLevel::Debug, Format("{0}: the player {1}", Time::FrameNumber(), deed->name));
    return (this->*deed->act)();
}

// His fingers.
static constexpr Vec2 UpperMiddle{0, 300};

// The origin is the middle of a canvas of 1080 by 1920 units.
static Vec2 AnyPlace() { return {RandomFloat(-540, 540), RandomFloat(-960, 960)}; }

// The first hit alone decides. The button is sought from there upwards, so a label inside a button
// leads to it, while an object that lies over the button without belonging to it hides it.
static Ref<Button> ButtonAt(Vec2 place) {
    std::vector<Ref<Object>> hits = Input::HitsAt(place);
    Ref<Button> button = hits.empty() ? Ref<Button>() : hits[0]->InParents<Button>();
    return button && button->CanBeTapped() ? button : Ref<Button>();
}

// An empty button gives false, so callers may pass on what ButtonAt returns, and a tap on bare
// ground goes ahead.
static bool LeadsOut(Ref<Button> button) { // he does not leave the game for good
    return button && button->GetObject().GetName() == "Btn1" && button->GetObject().InParents<Popup_Exit>();
}

static Vec2 MiddleOf(Ref<Button> button) { return button->GetObject().ToWorld() * button->GetObject().GetRect().Center(); }

// Each button is tried at its middle: if something else is hit there, or the button cannot be
// tapped, it is left out. The rest have equal chances.
static Ref<Button> AnyButton() { // that his finger would reach
    std::vector<Ref<Button>> all;
    for (Ref<Object> root : Stage::Roots())
        for (Ref<Button> button : root->AllInChildren<Button>())
            if (!LeadsOut(button) && ButtonAt(MiddleOf(button)) == button) all.push_back(button);
    return all.empty() ? Ref<Button>() : all[RandomInt(0, int(all.size()))];
}

// The exit button is looked for at the moment of the touch and not when the place is chosen,
// because the popup may have opened in between.
static Async<> TapAt(Vec2 place, int finger, double seconds) {
    if (LeadsOut(ButtonAt(place))) co_return;
    Input::Down(finger, place);
    if (seconds > 0) co_await RealSeconds(seconds);
    Input::Up(finger, place);
}

bool Monkey::CanTap() { return bool(AnyButton()); }

Async<> Monkey::Tap() {
    Ref<Button> button = AnyButton();
    if (!button) co_return co_await TapAnywhere();
    Vec2 place = MiddleOf(button);
    // One to three taps, of which about one in three is held for a second. The place stays the
    // same even if the first tap opens something there, so later taps hit whatever has appeared.
    for (int taps = RandomInt(1, 4); taps--;) co_await TapAt(place, 0, RandomInt(0, 3) ? 0.05 : 1);
}

Async<> Monkey::TapAnywhere() { co_await TapAt(AnyPlace(), 0, 0.05); }

// Puts down one to three fingers, moves a random one of them in each of up to eleven frames, and
// then ends every touch.
Async<> Monkey::Fingers() {
    int fingers = RandomInt(1, 4);
    for (int finger = 0; finger < fingers; ++finger)
        if (Vec2 place = AnyPlace(); !LeadsOut(ButtonAt(place))) Input::Down(finger, place);
    for (int step = RandomInt(1, 12); step--;) {
        co_await NextFrame();
        Input::Move(RandomInt(0, fingers), AnyPlace());
    }
    // Each finger is either lifted at a new place or cancelled, so that none stays down for the
    // next deed. It is cancelled when the draw is 0, one time in three, or when lifting it there
    // would touch the exit button.
    for (int finger = 0; finger < fingers; ++finger)
        if (Vec2 place = AnyPlace(); RandomInt(0, 3) && !LeadsOut(ButtonAt(place))) Input::Up(finger, place);
        else Input::Cancel(finger);
}

// About half of the presses are followed by the next one within the same frame, so one screen may
// get several before it can react.
Async<> Monkey::Back() {
    for (int times = RandomInt(1, 4); times--;) {
        Input::Press(Key::Back);
        if (RandomInt(0, 2)) co_await NextFrame();
    }
}

// The texts try what a field may stumble over: joined emoji, the first two bytes of a four-byte
// character, a stray continuation byte, line breaks, markup, placeholders and quotes.
Async<> Monkey::Type() {
    static constexpr const char* texts[] = {"Comet",      "🌙👩‍🎤", "\xF0\x9F", "\x99\xE2", /* halves */ "a\nb\t",
                                            "<size=900>", "{0} %s%n",        "\"\\'",    " "};
    std::vector<Ref<InputField>> fields;
    for (Ref<Object> root : Stage::Roots())
        for (Ref<InputField> field : root->AllInChildren<InputField>()) fields.push_back(field);
    // Without any field the keys and texts are sent all the same.
    if (!fields.empty()) Input::Focus(fields[RandomInt(0, int(fields.size()))]);
    for (int times = RandomInt(1, 5); times--;) {
        Input::Type(texts[RandomInt(0, int(std::size(texts)))]);
        // Draws from Enter to Escape in the order of the enum, both included. A key inserted
        // between them joins the draw.
        Input::Press(Key(RandomInt(int(Key::Enter), int(Key::Escape) + 1)));
        co_await NextFrame();
    }
}

// What happens around him.
Async<> Monkey::Leave() {
    Stage::Pause(true);
    // Two times in three he is away for up to 20 real seconds; otherwise the clock jumps by 0 to
    // 39 whole days. The product has to be a long, since 25 days are already 2,160,000,000
    // milliseconds, more than an int holds.
    if (RandomInt(0, 3)) co_await RealSeconds(RandomFloat(0, 20));
    else world->utcAtStart += RandomInt(0, 40) * 86'400'000L; // for days
    Stage::Pause(false);
}

// Stops the server, stays without it for up to eight seconds in half of the cases, and then starts
// it with one of the prepared sets of answers.
Async<> Monkey::Serve() {
    // The empty text stands for no prepared answers. It is listed twice and so comes up two times
    // in seven.
    static constexpr const char* answers[] = {"", "", "odd", "closed", "must_update", "may_update", "servers"};
    server.Stop();
    if (RandomInt(0, 2)) co_await RealSeconds(RandomFloat(0, 8));
    std::string chosen = answers[RandomInt(0, int(std::size(answers)))];
    // One time in five the deed ends with the server still stopped.
    if (RandomInt(0, 5)) server.Start(chosen.empty() ? "" : "tests/tours/answers/" + chosen);
}

// Works as a switch: one call stops the time and the next lets it go on. The state lives in a
// member, so other deeds happen while the time stands still.
Async<> Monkey::StopTime() {
    if (timeStopped) timeStopped.reset();
    else timeStopped.emplace();
    return {};
}

static void SetLongestFile(rlim_t bytes) { // 0: nothing can be written, as on a full device
    // Only the soft limit changes. The hard one is read first and kept, because a process without
    // privileges could not raise it again; it also caps the new value, so RLIM_INFINITY means as
    // much as the hard limit allows.
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = std::min(bytes, limit.rlim_max);
    setrlimit(RLIMIT_FSIZE, &limit);
}

Async<> Monkey::FillDevice() {
    // By default this signal ends the process when a write exceeds the limit. Ignored, it lets the
    // write fail with an error that the game has to handle.
    std::signal(SIGXFSZ, SIG_IGN);
    // The limit holds for the whole process, so the files of the host cannot grow during this time
    // either.
    SetLongestFile(0);
    co_await RealSeconds(RandomFloat(0, 5));
    SetLongestFile(RLIM_INFINITY);
}

bool Monkey::IsInGame() {
    int scene = CDirector::GetCurrentSceneID();
    return CDirector::GetCurrentScene() && scene != CSceneId::LOGO_SCENE && scene != CSceneId::LAUNCHER;
}

bool Monkey::IsLaunching() { return !IsInGame() && !FindShown(TitleTouchArea); }

// From the title, the only way on is the login; and nobody sets out while a scene loads.
Async<> Monkey::Travel() {
    if (FindShown(TitleTouchArea)) return TapAt(UpperMiddle, 0, 0.05);
    // The order matters: the canvas is used only after the game is known to be running.
    if (!IsInGame() || CStaticCanvas::Instance()->IsLoading()) return {};

    static constexpr int contents[] = {CUIId::GACHA_UI, CUIId::AGENCY, CUIId::MOBILE,      CUIId::COSMETIC,
                                       CUIId::SHOP,     CUIId::FRIEND, CUIId::EVENT_STAGE, CUIId::MAIN_STREAM_MAP};
    // Two times in three he takes the game's own way to a content; otherwise the scene changes
    // directly, without the navigation.
    if (RandomInt(0, 3)) NavigationManager::GotoContent(contents[RandomInt(0, int(std::size(contents)))]);
    else CDirector::ChangeScene(RandomInt(0, 2) ? CSceneId::MAIN_PAGE_SCENE : CSceneId::MAIN_STREAM_MAP_SCENE);
    return {};
}

Async<> Monkey::Restart() {
    Utility::RestartGame();
    return Async<>();
}

// As in the options, a restart follows: the patch fetches only the current language's texts.
Async<> Monkey::Speak() {
    if (IsLaunching()) return {};
    // The draw may hit the language already in use; the restart follows all the same.
    COptionParameter::SetCurrentLanguage(RandomInt(0, LanguageCount));
    return Restart();
}

// The game's own popups, whenever they may come.
static Async<> Ask(Async<> question) {
    // The await has to stand inside the try, because a refusal arrives there as an exception.
    // Uncaught, it would leave the coroutine that Run has started.
    try {
        co_await question;
    } catch (const std::exception&) {} // refused
}

// Forgets the permissions granted so far, so that the check has to ask again. The prepared answer
// lives in the coroutine's frame and therefore lasts until the check is over, across all its
// waits.
static Async<> MayWrite() {
    auto& device = static_cast<ScriptedDevice&>(Device::Instance());
    device.Permissions.clear();
    // The launcher must be granted its own request, or the back key would quit the game there.
    ScopedValue answer(device.Answer, Permission(RandomInt(0, 3)), Permission::Granted);
    co_await DevicePermissionCheckManager::CheckExternalStoragePermissionAndPass();
}

// Shows one of 26 popups or messages, whatever is on the screen. Questions are started with Run
// and not awaited, so the deed ends at once and later deeds can answer them.
Async<> Monkey::Open() {
    auto member = MEMBER_TYPE(RandomInt(1, 8));
    // The upper bound is exclusive and has to grow with each new case, or that case never comes
    // up.
    switch (RandomInt(0, 26)) {
        case 0: CPopupManager::UserInfoProfile(); break;
        case 1: CPopupManager::ShowPopupIntimacyList(); break;
        case 2:
            if (!IsLaunching()) CPopupManager::ShowOptionPopup();
            break;
        case 3: CPopupManager::ShowPopupLevelUp(3, 2); break;
        case 4: CPopupManager::ShowPopupLevelNotEnough(9); break;
        case 5: CPopupManager::ShowTwoButton("A text", "No", "Yes"); break;
        case 6: CPopupManager::CaptureAlert("A text"); break;
        case 7: CPopupManager::Alert("Common_Server_Error_006"); break;
        case 8: Run(Ask(CPopupManager::ConfirmAsObservable("Go on?"))); break;
        case 9: Run(Ask(CPopupManager::AskUseLTE())); break;
        case 10: Run(Ask(CPopupManager::ConfirmAutoDownloadAsObservable())); break;
        case 11: CPopupManager::NotEnoughFreeSpace(); break;
        case 12: // Its buttons lead into contents, which need a login.
            if (IsInGame()) CPopupManager::ShowPopupNavigation(RandomInt(1, 6), "Common_Obtain_Way");
            break;
        case 13: CPopupManager::ShowInputTextPopup("A title", "A text", InputKind(0), ButtonLayOutType(RandomInt(0, 3))); break;
        case 14: Run(Ask(MayWrite())); break;
        case 15: CPopupManager::ShowTitleNotice("A title", "A text", ButtonLayOutType::TWO, "No", "Yes", true); break;
        case 16: CPopupManager::ShowExitPopup(); break;
        case 17: Run(Ask(CPopupManager::PacketRetryPopupByNetwrokError())); break;
        case 18: Run(Ask(CPopupManager::IntimacyLevelAsObservable(member, 1, 2))); break;
        case 19: CPopupManager::ShowPopupIntimacyMember_Mission(member, 1, 10, 500); break;
        case 20: CPopupManager::ShowRewardEffect({{REWARD_TYPE::GOLD, 0, 500}, {REWARD_TYPE::GEM, 0, 5}}, RandomFloat(0, 2)); break;
        case 21: Toast::MakeTextForContent("Saved.", MSG_TYPE::Notice, RandomFloat(0, 4)); break;
        case 22: Notifications::Show("A letter has come."); break;
        // The profile opens first and is handed to the popup that belongs to it, here and in the
        // next case.
        case 23: CPopupManager::UserInfoIntroduction(CPopupManager::UserInfoProfile()); break;
        case 24: CPopupManager::UserNameChange(CPopupManager::UserInfoProfile()); break;
        case 25: CPopupManager::ShowPopupItemSlot(); break;
    }
    return {};
}

// Calls a method by its name on the object "Desk", and does nothing where none is shown. The names
// are plain strings, so renaming a described method of Rehearsal means changing them here too; the
// compiler would not notice.
Async<> Monkey::Rehearse() { // what no road leads to yet
    static constexpr std::pair<const char*, const char*> scenes[] = {
        {"SignIn", "Echo"},
        {"Give", R"({"gold":3000,"items":[{"gdid":101600003,"cnt":3}],"costums":[{"gdid":204000002,"cnt":1}]})"},
        {"Give", R"({"intimacy":[{"btid":4,"amount":130},{"btid":1,"amount":900}]})"},
        {"Give", R"({"exp":260,"gem":1})"},
        {"GiveFlying", "500"},
        {"Header", "MAIN"},
        {"Header", "SUB"},
        {"Film", "Movie/Login/prologue.mp4"},
        {"Film", "Movie/none.mp4"},
        {"LevelUp", ""}};
    auto [method, argument] = scenes[RandomInt(0, int(std::size(scenes)))];
    if (Ref<Object> desk = FindShown("Desk")) CallMethod(*desk, method, argument);
    return {};
}

// Features close each other's popups, but nothing does so during the launch, whose steps each wait for one.
Async<> Monkey::Close() {
    if (IsLaunching()) return {};
    // Three times in four only the current popup goes, otherwise all of them.
    if (RandomInt(0, 4)) CPopupManager::RemoveCurrentPopup();
    else CPopupManager::RemoveAllPopup();
    return {};
}

} // namespace host
