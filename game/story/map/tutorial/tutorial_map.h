// Greets a new player on the story map, and flies a highlight onto the first mission's marker.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Animator;
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MainStreamMapControl;

class TutorialMap : public Component {
    COMPONENT(TutorialMap)
  public:
    enum MAP_TUTORIAL_STEP { None = -1, StageIconON = 1, Text1, Text2, Text3, Text4, StageIconMove, StageChange, Complate };

    void Init(Ref<MainStreamMapControl> mapPanel);
    // Plays the current step.
    void Process();
    // Goes on if the current step has finished. A touch during a presentation is not kept.
    void NextProcess();
    // Finishes the current step at once and goes on. An animation of the layout may call it.
    void OnPlayEnd();
    // Ends the tutorial at once, and saves its step.
    void TutoSkip();
    // Stops the script, destroys its effects and hides the overlay, which stays on the map.
    void Remove();

  private:
    Async<> PlayStep();
    Async<> PresentStep();
    Async<> ShowSlot();
    Async<> Greet();
    Async<> ShowMessage(Ref<Text> label, std::string key, std::string state);
    Async<> PlayState(std::string state);
    Async<> MoveOntoSlot();
    Async<> FadeAndSave();
    void OnTouch();
    void UncoverMap();
    Async<> Save();

    Ref<Button> m_DimButton, m_ButtonSkip, m_SlotButton;
    Ref<Text> m_Text1, m_Text2, m_Text3;
    Ref<Object> m_UiObject, m_TextEffect, m_FxSlot;
    Ref<Animator> m_Ani;
    Ref<MainStreamMapControl> m_MapControl;
    // The waits after the highlight has appeared and before the first message, in seconds.
    float m_DelayActiveTime = 1, m_DelayTextTime = 1;
    // The step that is shown, and the last step whose presentation has finished.
    int m_CurrentStep = None, m_ResultStep = None;
    Routine m_StageMapTutoCoroutine;
};

} // namespace game
