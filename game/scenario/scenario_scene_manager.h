// The screen around a story: its back button, the question whether to leave, and the way back to the map.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/core/singleton_mono.h"

namespace engine {
class Button;
}

namespace game {

class Popup;

// Its functions are defined in scenario_canvas_manager.cpp.
class ScenarioSceneCanvasManager : public Component {
    COMPONENT(ScenarioSceneCanvasManager)
  public:
    // Returns the manager of the loaded scenario UI, or null.
    static Ref<ScenarioSceneCanvasManager> Instance() { return Stage::Find<Self>(true); }

    // Binds the button and hides it.
    void SetBackButton(Ref<Button> button);
    void ShowBackButton(bool shown);
    void SetTitleNumber();

    void Initialize() { SetTitleNumber(); }

    // Starts the story, or asks for its reward if the player has read it before.
    void Process();

    void OnBackPress() { RunWhileAlive(OnClickBack()); }

    Async<> OnClickBack();
    // Asks for the reward of a completed story, and leaves the scene whatever the server answers.
    void OnScenarioFinish(bool isFinish);

    // Whoever leaves runs this action, and is not asked. An empty one brings the question back.
    void SetSceneClearAction(Callback action) { _sceneClearBtn = action; }

    // Notes that the story has been read to its end: nothing is left of it but its reward. The device remembers this, and if the player
    // does not get the reward now, the next visit of this story only asks for it.
    void SetStoryOver();

    bool IsStoryOver() const { return isStoryOver || isFinishing; }

    // Saves the step of the tutorial that ends with this story, if there is one.
    static Async<> SaveTutorialStep();

    // Leaves the story. Its reward is lost unless the story is over.
    void LeaveStory();

    // Tells whether the player is being asked to leave the story.
    bool isActiveEndPopup = false;

  private:
    void OnWake() override;
    void StartStory();
    Async<> FinishReadStory();
    void OnFadeChanged(bool isFading);
    void AllowBack(bool isAllowed);
    Async<> AllowBackAfterTimeout();
    Async<> AskToLeave();
    Async<> Finish(bool isFinish);

    Ref<Button> back;
    bool canBackPress = false, isStoryOver = false, isOnlyRewardLeft = false, isFinishing = false;
    Callback _sceneClearBtn;
    Routine fadeTimeout;
};

// Lives for one visit of the scenario scene.
class ScenarioSceneManager : public SingletonMono<ScenarioSceneManager, Forgets::Nothing> {
    COMPONENT(ScenarioSceneManager)
  public:
    static constexpr bool IsMadeAgain = true;

    static constexpr float FadeInSeconds = 0.2f;

    // Installs the back button, and shows the scenario UI and the story.
    void Initialize();
    void Process();
    // Does nothing without a story scene.
    static void BackPress();

  private:
    void SetBackButton();

    Ref<ScenarioSceneCanvasManager> manager;
};

} // namespace game
