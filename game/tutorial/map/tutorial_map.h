// Greets a new player on the story map, and flies a highlight onto the first mission's marker.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Animator;
class Button;
} // namespace engine

namespace game {
using namespace engine;

class MainStreamMapControl;

class TutorialMap : public Component {
    COMPONENT(TutorialMap)
  public:
    void Init(Ref<MainStreamMapControl> mapPanel);
    void Process();

    // Goes on if the script is waiting for a touch. A touch during a presentation is not kept.
    void NextProcess() { advanced(true); }

    // Lets an animation of the layout go on in place of a touch.
    void OnPlayEnd() { NextProcess(); }

    // Ends the tutorial at once, and saves its step.
    void TutoSkip();

  private:
    Async<> Script();
    Async<> ShowMessage(std::string textName, std::string text, std::string state);
    void OnTouch();
    Async<> OnSlotTouch();
    void UncoverMap();
    Async<> Save();
    void Remove();

    Ref<Button> m_DimButton, m_ButtonSkip, m_SlotButton;
    Ref<Object> m_UiObject, m_TextEffect, m_FxSlot;
    Ref<Animator> m_Ani;
    Ref<MainStreamMapControl> m_MapControl;
    // The waits after the highlight has appeared and before the first message, in seconds.
    float m_DelayActiveTime = 1, m_DelayTextTime = 1;
    Event<bool> advanced;
    Routine m_StageMapTutoCoroutine;
};

} // namespace game
