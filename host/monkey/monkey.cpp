/*
 * Alternates minutes of random play with rests at which the game is checked. In a minute, each
 * turn notes the screen, lets the explorer or a careless action run and pauses briefly. At a rest
 * the mishaps end first, then the player finds the way to the lobby, and outside the tutorial the
 * possessions, the lobby and the number of living objects are checked. Problems gather in one
 * string and are thrown together at the end of the rest, so one failed check does not hide the
 * others.
 */
#include "host/monkey/monkey.h"
#include "engine/core/random.h"
#include "engine/core/slow_work.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "host/monkey/detours.h"
#include "host/monkey/dice.h"
#include "host/monkey/gestures.h"
#include "host/monkey/whereabouts.h"
#include "host/tour/agreement.h"
#include "host/tour/finder.h"

namespace host {
using namespace game;

constexpr double SecondsBetweenRests = 60;
constexpr double SecondsToReachLobby = 600;
// The header counts up to a new amount.
constexpr double SecondsToAgree = 10;
// An answer may lead on a little later, so the lobby counts as reached only after it has been idle for so many checks.
constexpr int IdleChecksNeeded = 6;
// Six idle checks in a row at this interval mean that the lobby has been quiet for about three
// seconds.
constexpr double SecondsBetweenChecks = 0.5;
// Each minute draws one of these. Mishaps throw the player back to the title, so only calm minutes reach the deepest screens.
constexpr float Recklessnesses[] = {0.08f, 0.08f, 0.3f, 1};
constexpr double LoadDelaySeconds[] = {0.05, 0.2, 0.5};
constexpr double MaxPatienceSeconds = 3;
// Some managers are created on first use and then stay.
constexpr int SpareObjects = 150, SpareCoroutines = 20;

// Mostly hurries on, and now and then lets the game finish what it has begun.
static double ThinkingSeconds() { return OneIn(40) ? 2 : RandomFloat(0, 0.25f); }

Monkey::Monkey(ServerProgram& server, std::string serverStateFolder, Watchdog& watchdog)
    : serverStateFolder(std::move(serverStateFolder)), watchdog(watchdog), mishaps(server) {
    // Must be bound before play begins, as the count of refusals is later compared with all
    // failures of the stage.
    Stage::Logged().Bind(this, &Monkey::OnLogLine);
}

void Monkey::AddProblem(std::string problem) { problems += problem + "\n"; }

// Error lines alone do not fail a run. They are kept to explain a failed handler, should the next
// rest find one.
void Monkey::OnLogLine(LogLine line) {
    if (line.level != LogLevel::Error) return;
    // A handler that ends with a refusal has not failed: the packet layer has told the player.
    if (line.text.find(": Error packet: ") != std::string::npos) ++refusedHandlers;
    else logErrors += line.text + "\n";
}

Async<> Monkey::Play(double seconds) {
    if (!Whereabouts::IsInGame()) co_await ReturnToLobby();
    // A started minute is played in full: 150 seconds give three minutes, beginning at 0, 60 and
    // 120.
    for (double played = 0; played < seconds; played += SecondsBetweenRests) {
        co_await Detours::VisitContent();
        float recklessness = AnyOf(Recklessnesses);
        SlowWork::Instance().seconds = AnyOf(LoadDelaySeconds);
        for (double nextRest = Time::Real() + SecondsBetweenRests; Time::Real() < nextRest;) {
            LookAtScreen();
            co_await ActAtRandom(recklessness);
            co_await RealSeconds(ThinkingSeconds());
        }
        // Must come before the way back, which could hardly succeed with time stopped or the
        // server down.
        mishaps.EndAll();
        co_await ReturnToLobby();
        // Both numbers run since the start and are never reset, so any surplus is a handler that
        // ended with something other than a refusal.
        if (Stage::Failures() > refusedHandlers) AddProblem("a handler has failed:\n" + logErrors);
        if (!Whereabouts::IsInTutorial()) {
            co_await CheckPossessions();
            co_await CheckLobby();
            co_await CheckForLeaks();
        }
        if (!problems.empty()) throw std::runtime_error(problems);
    }
}

void Monkey::LookAtScreen() {
    coverage.NoteScreen();
    watchdog.Check();
}

Async<> Monkey::Explore() {
    // Gives a loading screen up to three seconds to finish, then acts on whatever is there. The
    // targets are looked up after the wait, since earlier ones might be gone.
    for (double end = Time::Real() + MaxPatienceSeconds; Whereabouts::IsLoading() && Time::Real() < end;) co_await NextFrame();
    std::vector<Target> targets = ReachableTargets();
    if (targets.empty()) co_await Gestures::TapAnywhere();
    else co_await Gestures::Use(explorer.Choose(targets));
}

Async<> Monkey::ActAtRandom(float recklessness) {
    // Half the recklessness is the share of careless actions: 4% at 0.08, 15% at 0.3 and 50% at 1.
    if (RandomFloat() >= recklessness / 2) return Explore();
    // What appears after a careless action must not be credited to the target that was chosen
    // before it.
    explorer.ForgetLastChoice();

    // The weights add up to 204. At a recklessness of 0.3, a failing request thus makes up 0.15 *
    // 16 / 204 of all actions, a little over 1%.
    struct {
        float weight;
        const char* name;
        std::function<Async<>()> run;
    } actions[] = {
        {80, "taps repeatedly", Gestures::TapRepeatedly},
        {20, "taps anywhere", Gestures::TapAnywhere},
        {20, "drags", Gestures::Drag},
        {8, "uses several fingers", Gestures::UseSeveralFingers},
        {12, "goes back", Gestures::PressBack},
        {8, "types", Gestures::Type},
        {20, "follows a link to a content", Detours::VisitContent},
        {6, "is shown a popup", Detours::OpenPopup},
        {2, "loses a popup", Detours::ClosePopup},
        {1, "restarts", Detours::Restart},
        {1, "changes the language", Detours::ChangeLanguage},
        {4, "leaves", Mishaps::LeaveGame},
        {1, "has a full device", Mishaps::FillDevice},
        {2, "finds time stopped", [this] { return mishaps.ToggleTimeStop(); }},
        {1, "loses the server", [this] { return mishaps.InterruptServer(); }},
        {16, "will have a request fail", [this] { return mishaps.FailNextRequest(); }},
        {2, "will have a download fail", [this] { return mishaps.FailNextDownload(); }},
    };

    std::vector<float> weights;
    for (const auto& action : actions) weights.push_back(action.weight);
    const auto& action = actions[WeightedIndex(weights)];
    Log(LogLevel::Debug, Format("{0}: the player {1}", Time::FrameNumber(), action.name));
    // The array dies on return while the coroutine goes on. The lambdas may capture this only
    // because they return a member's coroutine; if they awaited it themselves, their captures
    // would be gone when they resumed.
    return action.run();
}

// The explorer's memory is left out of this: it would lead away from the lobby.
static Async<> StepTowardLobby() {
    std::vector<Target> targets = ReachableTargets();
    // Outside the tutorial, half the steps press back, an eighth tap anywhere and three eighths
    // use a target, or tap anywhere if there is none.
    bool pressesBack = Whereabouts::IsInTutorial() ? OneIn(6) : OneIn(2);
    if (pressesBack) Input::Press(Key::Back);
    else if (targets.empty() || OneIn(4)) co_await Gestures::TapAnywhere();
    else co_await Gestures::Use(AnyOf(targets));
}

Async<> Monkey::ReturnToLobby() {
    Log(LogLevel::Debug, Format("{0}: the player rests", Time::FrameNumber()));
    std::string obstacles;
    int idleChecks = 0;
    std::optional<long> tutorialStep;
    for (double end = Time::Real() + SecondsToReachLobby; Time::Real() < end;) {
        co_await RealSeconds(SecondsBetweenChecks);
        LookAtScreen();
        if (Whereabouts::IsInTutorial()) {
            long step = CPlayer::Instance().TutorialStep;
            // The first check has no earlier step and compares the step with itself, so it cannot
            // count as progress. Steps of 3, 3 and 4 end the wait at the third check.
            if (step > tutorialStep.value_or(step)) co_return;
            tutorialStep = step;
        }
        obstacles = Whereabouts::DescribeWhyLobbyIsNotIdle();
        // A single busy check starts the count anew.
        idleChecks = obstacles.empty() ? idleChecks + 1 : 0;
        if (idleChecks == IdleChecksNeeded) co_return;
        // An idle lobby must be left alone, as a tap would open something and undo the count.
        // While loading, there is only waiting to do.
        if (obstacles.empty() || Whereabouts::IsLoading()) continue;
        co_await StepTowardLobby();
    }
    for (Ref<Object> root : Stage::Roots()) Dump(*root);
    std::fflush(stdout);
    // The problems found so far are added because this exception skips the place where Play would
    // report them.
    throw std::runtime_error(problems + "the lobby cannot be reached: " + obstacles);
}

Async<> Monkey::CheckPossessions() {
    std::string disagreement;
    // The two sides may differ for a moment, so the first agreement within ten seconds is enough,
    // and only the last disagreement is reported.
    for (double end = Time::Real() + SecondsToAgree; Time::Real() < end; co_await RealSeconds(SecondsBetweenChecks)) {
        disagreement = FindDisagreement(serverStateFolder);
        if (disagreement.empty()) co_return;
    }
    AddProblem(disagreement);
}

Async<> Monkey::CheckLobby() {
    Ref<Popup> popup = CPopupManager::Alert("Common_OK");
    Input::Press(Key::Back);
    co_await RealSeconds(1);
    // The popup was opened just to be closed by the key, so a reference that still holds after a
    // second means that the key had no effect.
    if (popup) AddProblem("the back key does not work");
    if (ReachableTargets().empty()) AddProblem("no button can be tapped");
}

// Counts after a restart, when no content's objects are left.
Async<> Monkey::CheckForLeaks() {
    // This check comes last at a rest because it throws away the running game. The second way back
    // leaves the player in the lobby, where the next minute begins.
    Utility::RestartGame();
    co_await ReturnToLobby();
    Template::ForgetAll(); // Which layouts are cached depends on the way back.
    co_await NextFrame();
    int objects = world->alive.targets, coroutines = world->alive.coroutines;
    Log(LogLevel::Info, Format("{0} objects and {1} coroutines are alive", objects, coroutines));
    // Zero means that nothing has been counted yet. The first count becomes the measure for all
    // later ones and passes the comparison below itself.
    if (objectsAtFirstRest == 0) {
        objectsAtFirstRest = objects;
        coroutinesAtFirstRest = coroutines;
    }
    // From 1000 objects at first, 1150 are still accepted and 1151 are not. The measure does not
    // move, so even slow growth adds up until it is noticed.
    if (objects > objectsAtFirstRest + SpareObjects || coroutines > coroutinesAtFirstRest + SpareCoroutines)
        AddProblem("what has been closed lives on");
}

} // namespace host
