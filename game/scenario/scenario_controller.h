// Stands on the root of every story scene, and joins its flowchart to the game.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include <functional>

namespace game {

namespace Narvo {
class Command;
class DialogInput;
class Flowchart;
class Localization;
class LuaScript;
class PlayVideo;
} // namespace Narvo

class ScenarioController : public Component {
    COMPONENT(ScenarioController)
  public:
    // The values of EndScenario. Any other than GivenUp is that of a completed story.
    static constexpr int GivenUp = -1, Completed = 0;

    // Returns the controller of the loaded story, or null.
    static Ref<ScenarioController> Instance();
    // Returns the text of a story's downloaded localisation file, or the empty text.
    static std::string LoadLocalizationFile(const std::string& sceneName);

    // The second handler is told whether the story was completed.
    void StartScenario(Callback onBackPress, std::function<void(bool)> onScenarioFinish);
    void EndScenario(int value);
    // Hides the say dialog behind the scene-clear panel.
    void OnEndScenarioScene();

    // Returns whether the story has begun and has not ended yet.
    bool IsPlaying() const { return state == State::START; }

    void OnBackKeyPress() { OnBackPress(); }

    // These hold the player's taps and the film. The flowchart and the clock go on.
    void Pause();
    void Resume();

    const std::string& GetNickName() const { return nickname; }

    void SelectCloseness(int) {}

    const Value<bool>& IsPlayVideoCommand() const { return isPlayVideo; }

    const Value<bool>& IsFadeScreen() const { return isFadeScreen; }

  private:
    enum class State { NONE, START, END, CANCEL };

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnFixed() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnStateChanged(State now);
    void OnCommandExecute(Ref<Narvo::Command> command);
    void CreateFilterCamera();
    void SetVideoPaused(bool paused);

    Callback OnBackPress;
    std::function<void(bool)> OnScenarioFinish;
    Value<std::string> nickname;
    Value<State> state = State::NONE;
    Value<bool> isPlayVideo, isFadeScreen;
    Ref<Narvo::PlayVideo> playVideoCommand;
    Ref<Narvo::Flowchart> flowchart;
    Ref<Narvo::Localization> localization;
    Ref<Narvo::LuaScript> luaScript;
    // The story may turn to another dialog while it is paused, so each input that was held is remembered.
    std::vector<Ref<Narvo::DialogInput>> pausedInputs;
};

} // namespace game
