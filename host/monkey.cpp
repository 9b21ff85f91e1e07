#include "host/monkey.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/device/scripted_device.h"
#include "engine/input/input.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/app/core/director.h"
#include "game/app/core/ids.h"
#include "game/app/helpers/device_permission_check_manager.h"
#include "game/app/helpers/utility.h"
#include "game/app/navigation/shared_parameter.h"
#include "game/player/types/intimacy_reward.h"
#include "game/settings/languages.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/common_popups/popup_exit.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/popup_manager.h"
#include "host/server_program.h"
#include "host/tour.h"
#include <csignal>
#include <iterator>
#include <sys/resource.h>

namespace host {
using namespace game;

struct Monkey::Deed {
    const char* name;
    int weight;
    Async<> (Monkey::*act)();
};
const Monkey::Deed Monkey::Deeds[] = {{"taps a button", 40, &Monkey::Tap},
                                      {"taps anywhere", 8, &Monkey::TapAnywhere},
                                      {"uses all fingers", 8, &Monkey::Fingers},
                                      {"goes back", 8, &Monkey::Back},
                                      {"types", 8, &Monkey::Type},
                                      {"leaves", 4, &Monkey::Leave},
                                      {"enters a tunnel", 4, &Monkey::Serve},
                                      {"is shown a popup", 15, &Monkey::Open},
                                      {"loses a popup", 5, &Monkey::Close},
                                      {"travels", 1, &Monkey::Travel},
                                      {"starts again", 1, &Monkey::Restart},
                                      {"speaks otherwise", 2, &Monkey::Speak},
                                      {"finds time stopped", 2, &Monkey::StopTime},
                                      {"has a full device", 2, &Monkey::FillDevice}};

Monkey::Monkey(ServerProgram& server) : server(server) {
    Stage::Use<Device>(std::make_unique<ScriptedDevice>()); // he must not open pages on this one
    Stage::Logged().Bind(this, &Monkey::Hear);
}

void Monkey::Complain(std::string what) { complaints += what + "\n"; }
void Monkey::Hear(LogLine line) {
    if (Stage::Failures() > failures) Complain("a failure: " + line.Text), failures = Stage::Failures();
}

static void SetLongestFile(rlim_t bytes) { // 0: nothing can be written, as on a full device
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = std::min(bytes, limit.rlim_max);
    setrlimit(RLIMIT_FSIZE, &limit);
}

Async<> Monkey::Play(double seconds) {
    std::signal(SIGXFSZ, SIG_IGN);
    int all = 0;
    for (const Deed& deed : Deeds) all += deed.weight;
    for (double end = Time::Real() + seconds; Time::Real() < end;) {
        for (double rest = Time::Real() + 60; Time::Real() < rest;) {
            const Deed* deed = Deeds;
            for (int at = RandomInt(0, all); (at -= deed->weight) >= 0;) ++deed;
            Log(LogLevel::Debug, Format("{0}: the player {1}", long(Time::Real() * 30), deed->name));
            co_await (this->*deed->act)();
            co_await RealSeconds(RandomInt(0, 10) ? RandomFloat(0, 0.4f) : 3);
        }
        co_await Calm();
        co_await Check();
        if (!complaints.empty()) throw std::runtime_error(complaints);
    }
}

// His fingers.
static Vec2 AnyPlace() { return {RandomFloat(-540, 540), RandomFloat(-960, 960)}; }
static Ref<Button> ButtonAt(Vec2 place) {
    std::vector<Ref<Object>> hits = Input::HitsAt(place);
    Ref<Button> button = hits.empty() ? Ref<Button>() : hits[0]->InParents<Button>();
    return button && button->CanBeTapped() ? button : Ref<Button>();
}
static bool LeadsOut(Ref<Button> button) { // he does not leave the game for good
    return button && button->GetObject().GetName() == "Btn1" && button->GetObject().InParents<Popup_Exit>();
}
static Vec2 MiddleOf(Ref<Button> button) { return button->GetObject().ToWorld() * button->GetObject().GetRect().Center(); }
static Ref<Button> AnyButton() { // that his finger would reach
    std::vector<Ref<Button>> all;
    for (Ref<Object> root : Stage::Roots())
        for (Ref<Button> button : root->AllInChildren<Button>())
            if (!LeadsOut(button) && ButtonAt(MiddleOf(button)) == button) all.push_back(button);
    return all.empty() ? Ref<Button>() : all[RandomInt(0, int(all.size()))];
}
static Async<> TapAt(Vec2 place, int finger, double seconds) {
    if (LeadsOut(ButtonAt(place))) co_return;
    Input::Down(finger, place);
    if (seconds > 0) co_await RealSeconds(seconds);
    Input::Up(finger, place);
}
Async<> Monkey::Tap() {
    Ref<Button> button = AnyButton();
    if (!button) co_return;
    Vec2 place = MiddleOf(button);
    for (int taps = RandomInt(1, 4); taps--;) co_await TapAt(place, 0, RandomInt(0, 3) ? 0.05 : 1);
}
Async<> Monkey::TapAnywhere() { co_await TapAt(AnyPlace(), 0, 0.05); }
Async<> Monkey::Fingers() {
    int fingers = RandomInt(1, 4);
    for (int finger = 0; finger < fingers; ++finger)
        if (Vec2 place = AnyPlace(); !LeadsOut(ButtonAt(place))) Input::Down(finger, place);
    for (int step = RandomInt(1, 12); step--;) {
        co_await NextFrame();
        Input::Move(RandomInt(0, fingers), AnyPlace());
    }
    for (int finger = 0; finger < fingers; ++finger)
        if (Vec2 place = AnyPlace(); RandomInt(0, 3) && !LeadsOut(ButtonAt(place))) Input::Up(finger, place);
        else Input::Cancel(finger);
}
Async<> Monkey::Back() {
    for (int times = RandomInt(1, 4); times--;) {
        Input::Press(Key::Back);
        if (RandomInt(0, 2)) co_await NextFrame();
    }
}
Async<> Monkey::Type() {
    static constexpr const char* texts[] = {"Comet",
                                            "\xF0\x9F\x8C\x99\xF0\x9F\x91\xA9\xE2\x80\x8D\xF0\x9F\x8E\xA4",
                                            "\xF0\x9F",
                                            "\x99\xE2",
                                            "\xED\x95\x9C\xEA\xB8",
                                            "a\nb\t",
                                            "<color=#ff0000><size=900>",
                                            "{0} {1}",
                                            "%s%n",
                                            "\"\\'",
                                            " "};
    std::vector<Ref<InputField>> fields;
    for (Ref<Object> root : Stage::Roots())
        for (Ref<InputField> field : root->AllInChildren<InputField>()) fields.push_back(field);
    if (!fields.empty()) Input::Focus(fields[RandomInt(0, int(fields.size()))]);
    for (int times = RandomInt(1, 5); times--;) {
        Input::Type(texts[RandomInt(0, int(std::size(texts)))]);
        Input::Press(Key(RandomInt(int(Key::Enter), int(Key::Escape) + 1)));
        co_await NextFrame();
    }
}

// What happens around him.
Async<> Monkey::Leave() {
    Stage::Pause(true);
    if (RandomInt(0, 3)) co_await RealSeconds(RandomFloat(0, 20));
    Stage::Pause(false);
}
Async<> Monkey::Serve() {
    static constexpr const char* answers[] = {"", "", "odd", "closed", "must_update", "may_update", "servers"};
    server.Stop();
    if (RandomInt(0, 2)) co_await RealSeconds(RandomFloat(0, 8));
    std::string chosen = answers[RandomInt(0, int(std::size(answers)))];
    if (RandomInt(0, 5)) server.Start(chosen.empty() ? "" : "tests/tours/answers/" + chosen);
}
Async<> Monkey::StopTime() {
    if (timeStopped) timeStopped.reset();
    else timeStopped.emplace();
    return {};
}
Async<> Monkey::FillDevice() {
    SetLongestFile(0);
    co_await RealSeconds(RandomFloat(0, 5));
    SetLongestFile(RLIM_INFINITY);
}
Async<> Monkey::Travel() {
    static constexpr int scenes[] = {CSceneId::LOGO_SCENE, CSceneId::LAUNCHER, CSceneId::MAIN_PAGE_SCENE, CSceneId::MAIN_STREAM_MAP_SCENE};
    CDirector::ChangeScene(scenes[RandomInt(0, int(std::size(scenes)))]);
    return {};
}
Async<> Monkey::Restart() { return Utility::RestartGame(), Async<>(); }
Async<> Monkey::Speak() { return COptionParameter::SetCurrentLanguage(RandomInt(0, LanguageCount)), Async<>(); }

// The game's own popups, whenever they may come.
static Async<> Ask(Async<> question) {
    try {
        co_await question;
    } catch (const std::exception&) {} // refused
}
static Async<> MayWrite() {
    auto& device = static_cast<ScriptedDevice&>(Device::Instance());
    device.Permissions.clear();
    device.Answer = Permission(RandomInt(0, 3));
    co_await DevicePermissionCheckManager::CheckExternalStoragePermissionAndPass();
}
Async<> Monkey::Open() {
    auto member = MEMBER_TYPE(RandomInt(1, 8));
    switch (RandomInt(0, 26)) {
        case 0: CPopupManager::UserInfoProfile(); break;
        case 1: CPopupManager::ShowPopupIntimacyList(); break;
        case 2: CPopupManager::ShowOptionPopup(); break;
        case 3: CPopupManager::ShowPopupLevelUp(3, 2); break;
        case 4: CPopupManager::ShowPopupLevelNotEnough(9); break;
        case 5: CPopupManager::ShowToolTip("A text", "A title"); break;
        case 6: CPopupManager::ShowTootip(REWARD_TYPE::GOLD); break;
        case 7: CPopupManager::Alert("Common_Server_Error_006"); break;
        case 8: Run(Ask(CPopupManager::ConfirmAsObservable("Go on?"))); break;
        case 9: Run(Ask(CPopupManager::AskUseLTE())); break;
        case 10: Run(Ask(CPopupManager::ConfirmAutoDownloadAsObservable())); break;
        case 11: CPopupManager::NotEnoughFreeSpace(); break;
        case 12: CPopupManager::ShowPopupNavigation(RandomInt(1, 6), "Common_Obtain_Way"); break;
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
        case 23: CPopupManager::UserInfoIntroduction(CPopupManager::UserInfoProfile()); break;
        case 24: CPopupManager::UserNameChange(CPopupManager::UserInfoProfile()); break;
        case 25: CPopupManager::ShowPopupItemSlot(); break;
    }
    return {};
}
Async<> Monkey::Close() {
    if (RandomInt(0, 4)) CPopupManager::RemoveCurrentPopup();
    else CPopupManager::RemoveAllPopup();
    return {};
}

// Rest.
static std::string Unrest() { // what keeps the title from standing there as ever
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    if (CDirector::GetCurrentSceneID() != CSceneId::LAUNCHER || !FindShown("/LauncherUI"))
        return Format("the title does not come back from scene {0}", CDirector::GetCurrentSceneID());
    if (CPopupManager::HasErrorPopup() || CPopupManager::HasSomePopup() || CPopupManager::HasMobileNoti()) return "a popup stays";
    if (CPopupManager::IsRewardEffectPopup()) return "a reward stays";
    if (CStaticCanvas::IsNetworkLoading()) return "the network indicator stays";
    if (canvas->IsLoading()) return "the loading screen stays";
    if (canvas->Fade->isFadeing || canvas->Fade->IsProgress()) return "the screen stays faded";
    if (!canvas->GetStaticCanvasGraphicRaycaster()) return "nothing can be touched";
    if (CSharedParameter::Instance().isRestartApplication) return "a restart never ends";
    if (Time::IsStopped()) return "the game's time stands still";
    return "";
}
Async<> Monkey::Calm() {
    Log(LogLevel::Debug, Format("{0}: the player rests", long(Time::Real() * 30)));
    timeStopped.reset();
    server.Start();
    std::string unrest;
    for (double end = Time::Real() + 300; !(unrest = Unrest()).empty() && Time::Real() < end;) {
        co_await RealSeconds(1);
        if (!CPopupManager::HasSomePopup() && !CPopupManager::HasErrorPopup()) continue;
        if (RandomInt(0, 2)) Input::Press(Key::Back);
        else co_await Tap();
    }
    if (unrest.empty()) co_return;
    for (Ref<Object> root : Stage::Roots()) Dump(*root);
    throw std::runtime_error(complaints + unrest);
}

Async<> Monkey::Check() {
    CPopupManager::Alert("Common_OK");
    Input::Press(Key::Back);
    co_await RealSeconds(1);
    if (CPopupManager::HasSomePopup()) Complain("the back key does not work");
    if (!AnyButton()) Complain("no button can be tapped");
    Utility::RestartGame();
    co_await RealSeconds(15);
    if (std::string unrest = Unrest(); !unrest.empty()) Complain("after a restart " + unrest);
    auto& alive = world->alive;
    Log(LogLevel::Info, Format("things {0}, coroutines {1}, handlers {2}, pictures {3}, failures {4}", alive.things, alive.coroutines,
                               alive.handlers, alive.pictures, Stage::Failures()));
}

} // namespace host
