/*
 * Runs the loaded story as a small state machine. StartScenario sets START, which executes the Lua
 * script, and EndScenario sets END or CANCEL, which tells the caller's handler how the story
 * ended. OnWake has to come before both, since it registers the instance, loads the strings, finds
 * the flowchart with its helpers and binds the state. Meanwhile command signals and a regular poll
 * keep two values up to date, for a film and for a fade, which others can bind to.
 */
#include "game/scenario/scenario_controller.h"
#include "engine/data/files.h"
#include "engine/text/markup.h"
#include "game/common/base_path.h"
#include "game/common/singleton.h"
#include "game/media/sound_manager.h"
#include "game/media/video_player_common.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/dialog/dialog_input.h"
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "game/scenario/narvo/script/localization.h"
#include "game/scenario/narvo/script/lua_script.h"
#include "game/scenario/narvo/stage/camera_manager.h"
#include "game/scenario/narvo/stage/play_video.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(ScenarioController, Component, METHOD(EndScenario), METHOD(OnEndScenarioScene), METHOD(OnBackKeyPress), METHOD(Pause),
         METHOD(Resume), METHOD(GetNickName), METHOD(SelectCloseness));

namespace {

// The controller of a new story scene overwrites the previous one here as it wakes.
struct LoadedStory : Singleton<LoadedStory, Forgets::Nothing> {
    Ref<ScenarioController> controller;
};

} // namespace

// Looks one level down and returns the first match in child order. The object itself and deeper
// descendants are not searched.
template <class T> static Ref<T> InDirectChildren(const Object& object) {
    for (Ref<Object> child : object.Children())
        if (Ref<T> found = child->Get<T>()) return found;
    return nullptr;
}

Ref<ScenarioController> ScenarioController::Instance() { return LoadedStory::Instance().controller; }

void ScenarioController::OnWake() {
    Narvo::NarvoManager::SetApplicationIsQuitting(false);
    LoadedStory::Instance().controller = this;
    CScenarioStringManager::LoadStringData(GetObject().GetName());
    flowchart = InDirectChildren<Narvo::Flowchart>(GetObject());
    if (flowchart) {
        localization = InDirectChildren<Narvo::Localization>(flowchart->GetObject());
        luaScript = InDirectChildren<Narvo::LuaScript>(flowchart->GetObject());
        // The flowchart gets the name through this binding, so StartScenario needs only to assign
        // the nickname.
        nickname.Bind(flowchart.Get(), [chart = flowchart](const std::string& name) { chart->SetStringVariable("nickname", name); });
    }
    if (localization) localization->localizationFile = {};
    state.Bind(this, &Self::OnStateChanged);
    CreateFilterCamera();
}

// The new camera is a copy of the story camera, placed under the background camera and showing
// what that one shows. It starts inactive, and a scene that lacks either camera gets none.
void ScenarioController::CreateFilterCamera() {
    constexpr float FilterDepth = -2;
    Ref<Object> main = GetObject().Find("ScenarioCamera"), background = GetObject().Find("ScenarioCamera_bg");
    if (!main || !background) return;
    Ref<Object> copy = main->Copy(background, "filterCam");
    Ref<Camera> camera = copy->Get<Camera>();
    if (!camera) return;
    camera->shows = background->Get<Camera>()->shows;
    camera->depth = FilterDepth;
    camera->isMain = false;
    copy->SetActive(false);
}

void ScenarioController::OnEnable() {
    Narvo::BlockSignals::Instance().OnCommandExecute.Bind(
        this, [this](const Narvo::BlockSignals::CommandExecution& execution) { OnCommandExecute(execution.command); });
}

// BlockSignals is shared, so a disabled controller must not stay bound to it.
void ScenarioController::OnDisable() { Narvo::BlockSignals::Instance().OnCommandExecute.Unbind(this); }

// Outside the game's scenes, as in a preview, nobody else starts the story.
void ScenarioController::OnStart() {
    if (!CStaticCanvas::Instance()) StartScenario({}, {});
}

void ScenarioController::OnFixed() {
    Ref<Narvo::NarvoManager> manager = Narvo::NarvoManager::Instance();
    // Nothing reports a fade to this class, so it asks on each fixed step. Without a manager the
    // value is false.
    isFadeScreen = manager && manager->GetCameraManager()->IsFading();
}

void ScenarioController::OnDestroy() {
    if (Ref<Narvo::NarvoManager> manager = Narvo::NarvoManager::Instance()) manager->GetObject().Destroy();
}

void ScenarioController::OnCommandExecute(Ref<Narvo::Command> command) {
    // Any other command makes the cast null. A film command followed by a line of dialog thus
    // gives true, then false: the value changes with the next command, not when the film itself
    // ends.
    playVideoCommand = dynamic_cast<Narvo::PlayVideo*>(command.Get());
    isPlayVideo = bool(playVideoCommand);
}

// The state must be set last, because it sets off the script. By then the handlers have to be in
// place, and the nickname has to be known before the texts are filled.
void ScenarioController::StartScenario(Callback onBackPress, std::function<void(bool)> onScenarioFinish) {
    CSoundManager::VoicePlayerStop();
    OnBackPress = onBackPress;
    OnScenarioFinish = std::move(onScenarioFinish);
    nickname = Literal(std::string(CPlayer::Instance().NickName));
    // The texts may have been filled while the scene loaded, before the player's character could know the nickname.
    if (localization) localization->PopulateTextPropertyAll();
    state = State::START;
}

void ScenarioController::OnStateChanged(State now) {
    if (now == State::START && luaScript) luaScript->OnExecute();
    // The handler is empty when the story was started without the game around it, so it is tested
    // first.
    if ((now == State::END || now == State::CANCEL) && OnScenarioFinish) OnScenarioFinish(now == State::END);
}

void ScenarioController::EndScenario(int value) {
    CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::StoryEnded, std::to_string(value));
    // Only -1 cancels. Both 0 and, say, 5 end the story as completed, and the handler then
    // receives true.
    state = value == GivenUp ? State::CANCEL : State::END;
    if (Ref<ScenarioSceneCanvasManager> canvas = ScenarioSceneCanvasManager::Instance()) canvas->ShowBackButton(false);
    for (const char* name : {"BICanvas", "Backgrounds", "Stage", "CustomSayDialog", "MenuDialog", "FullscreenNarrationDialog"})
        if (Ref<Object> child = GetObject().Find(name)) child->SetActive(false);
    // The next line of the flowchart or of a script would show a dialog again.
    if (flowchart) flowchart->SetActive(false);
    if (luaScript && luaScript->luaEnvironment) luaScript->luaEnvironment->SetActive(false);
    // Releases what OnWake has loaded, so no story text should be looked up after this.
    CScenarioStringManager::ReleaseStringData();
}

void ScenarioController::OnEndScenarioScene() {
    if (Ref<Object> dialog = GetObject().Find("CustomSayDialog")) dialog->SetActive(false);
}

// Holds the dialog that is current at this moment. Pausing twice on one dialog lists its input
// twice, which does no harm, as Resume merely enables it again.
void ScenarioController::Pause() {
    Ref<Narvo::SayDialog> dialog = Narvo::SayDialog::GetSayDialog();
    if (Ref<Narvo::DialogInput> input = dialog ? dialog->GetObject().Get<Narvo::DialogInput>() : nullptr) {
        input->SetEnabled(false);
        pausedInputs.push_back(input);
    }
    SetVideoPaused(true);
}

void ScenarioController::Resume() {
    // The list is emptied before the loop, so a later Resume does not touch these inputs again. An
    // input destroyed during the pause is skipped.
    for (Ref<Narvo::DialogInput> input : std::exchange(pausedInputs, {}))
        if (input) input->SetEnabled(true);
    SetVideoPaused(false);
}

void ScenarioController::SetVideoPaused(bool paused) {
    if (playVideoCommand && playVideoCommand->VideoPlayer) playVideoCommand->VideoPlayer->SetPaused(paused);
}

std::string ScenarioController::LoadLocalizationFile(const std::string& sceneName) {
    // The name must be a plain file name. "ch1" reads ch1.csv, while "a/ch1" gives the empty text,
    // as does a file that cannot be read.
    if (sceneName.find_first_of("/\\") != std::string::npos) return "";
    std::optional<std::string> file = JoinSafely(BasePath::baseSavePath() + "/ScenarioLocalizations", sceneName + ".csv");
    return file ? ReadFile(*file).value_or("") : "";
}

} // namespace game
