/*
 * Plays at random on the title in rounds and demands that the game recovers after each. A round is
 * a minute of acts, then Calm, which undoes what is switched off and answers popups until Unrest
 * finds nothing, then Check, which tries the back key, looks at failures and counts what is alive
 * after a restart. Hear runs alongside and sorts the error lines of the log. Complaints pile up in
 * a string, and Play or Calm ends the run by throwing it.
 */
#include "host/monkey.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/device/scripted_device.h"
#include "engine/input/input.h"
#include "engine/text/format.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/sdk/desktop/panel.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "host/server_program.h"
#include "host/tour.h"

namespace host {
using namespace game;

Monkey::Monkey(ServerProgram& server) : server(server) { Stage::Logged().Bind(this, &Monkey::Hear); }

void Monkey::Complain(std::string what) { complaints += what + "\n"; }

void Monkey::Hear(LogLine line) {
    if (line.Level != LogLevel::Error) return;
    // Refusals are only counted, for Check to set against Stage::Failures: 5 failures with 5
    // refusals are fine, a sixth failure is not.
    if (line.Text.find(": Error packet: ") != std::string::npos) ++refusals; // a handler ended with it, and the player knows
    else errors += line.Text + "\n";
}

Async<> Monkey::Play(double seconds) {
    // The end is looked at only between rounds, so even Play(10) takes a full minute of acts and
    // the rest after it.
    for (double end = Time::Real() + seconds; Time::Real() < end;) {
        for (double rest = Time::Real() + 60; Time::Real() < rest;) {
            co_await Act();
            co_await RealSeconds(RandomInt(0, 10) ? RandomFloat(0, 0.4f) : 3);
        }
        co_await Calm();
        co_await Check();
        if (!complaints.empty()) throw std::runtime_error(complaints);
    }
}

static std::string Unrest() { // what keeps the title from standing there as ever
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    std::string all;
    auto note = [&all](bool holds, const std::string& what) {
        if (holds) all += (all.empty() ? "" : ", ") + what;
    };
    note(CDirector::GetCurrentSceneID() != CSceneId::LAUNCHER || !FindShown(Monkey::TitleTouchArea), "the title does not come back");
    for (const char* layer : {"PopupLayer", "RewardEffectLayer", "MobilePopupLayer", "ErrorPopupLayer"})
        for (Ref<Object> popup : canvas->ScreenRootObject->Find(layer)->Children()) note(true, popup->GetName() + " stays");
    note(CorvaneS::Desktop::Panel::IsOpen(), "a panel of the publisher stays");
    note(CStaticCanvas::IsNetworkLoading(), "the network indicator stays");
    note(canvas->IsLoading(), "the loading screen stays");
    note(canvas->Fade->isFadeing || canvas->Fade->IsProgress(), "the screen stays faded");
    note(!canvas->GetStaticCanvasGraphicRaycaster(), "nothing can be touched");
    note(CSharedParameter::Instance().isRestartApplication, "a restart never ends");
    note(NavigationManager::Instance().IsGotoContent, "the way to a content never ends");
    note(Time::IsStopped(), "the game's time stands still");
    return all;
}

// Some of the popups that he is shown on the title lead into a content.
static bool IsInContent() { return NavigationManager::GetCurrentContentsUIID() != CUIId::MAIN_PAGE_UI; }

static bool IsAsked() { return CPopupManager::HasSomePopup() || CPopupManager::HasErrorPopup() || CorvaneS::Desktop::Panel::IsOpen(); }

Async<> Monkey::Calm() {
    Log(LogLevel::Debug, Format("{0}: the player rests", Time::FrameNumber()));
    // Time and server must be back first, or the waiting below could not succeed.
    timeStopped.reset();
    server.Start();
    std::string unrest;
    int calmSeconds = 0; // an answer may lead on a little later
    // Three calm looks in a row are needed, one each second: calm, calm, unrest counts 1, 2, 0 and
    // starts over.
    for (double end = Time::Real() + 300; calmSeconds < 3 && Time::Real() < end;) {
        co_await RealSeconds(1);
        unrest = Unrest();
        calmSeconds = unrest.empty() ? calmSeconds + 1 : 0;
        if (IsInGame() || IsInContent()) Utility::RestartGame();
        if (!IsAsked()) continue;
        if (RandomInt(0, 2)) Input::Press(Key::Back);
        else co_await Tap();
    }
    if (unrest.empty()) co_return;
    for (Ref<Object> root : Stage::Roots()) Dump(*root);
    // Flushed here so that the dump is out before the error ends the run.
    std::fflush(stdout);
    throw std::runtime_error(complaints + unrest);
}

Async<> Monkey::Check() {
    Ref<Popup> popup = CPopupManager::Alert("Common_OK");
    Input::Press(Key::Back);
    co_await RealSeconds(1);
    // The reference is empty once the popup has been destroyed.
    if (popup) Complain("the back key does not work");
    if (Stage::Failures() > refusals) Complain("a handler has failed:\n" + errors);
    if (!CanTap()) Complain("no button can be tapped");
    // Counting only after a restart has settled makes the numbers of different rounds comparable.
    Utility::RestartGame();
    co_await Calm(); // The patch asks before it fetches what the player has deleted or damaged.
    Log(LogLevel::Info, Format("{0} things and {1} coroutines are alive", world->alive.things, world->alive.coroutines));
    if (!things) {
        things = world->alive.things;
        coroutines = world->alive.coroutines;
    }
    // Compared with the first rest and not the last one, so slow growth adds up: 10 things more
    // each round are noticed after seven rounds, at 70.
    if (world->alive.things > things + 60 || world->alive.coroutines > coroutines + 10) // some managers come late
        Complain("what has been closed lives on");
}

} // namespace host
