// The tutorial that lies over the missions. The mission pages register the widgets and actions that it needs with MissionManager,
// under the numbers of its sub-steps, and open it anew on each page.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace engine {
class ClipPlayer;
}

namespace game {

class CharacterCardItemUI;
class SelectItemControl;

// The layouts of the overlay, in the order of the template.
enum class MissionTutorialObjectType {
    OBJ_NONE = -1,
    TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP,
    TOVIK_BOTTOM_LEFT_WITHOUTTEXT_FINGER_DOWN,
    TOVIK_ICON_WITHTEXT,
    TOVIK_BOTTOM_LEFT_TEXT_2_TWOHAND_MOUTH,
    TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH,
    TOVIK_WITHOUT_TEXT_HEART,
    BLANK_DIM,
    TOVIK_WITHOUT_TEXT,
    TOVIK_FINGER_TEXT,
    PELUN_THINK,
    PELUN_5FINGER,
    TOVIK_BOTTOM_RIGHT_5FINGER,
    TOVIK_BOTTOM_RIGHT_TWOHAND_GUN,
    TOVIK_BOTTOM_LEFT_TEXT_ONEHAND_MOUTH_TOP_HOLE,
    TOVIK_BOTTOM_RIGHT_TEXT_ONEHAND_MOUTH,
    TOVIK_BOTTOM_RIGHT_TEXT_TWOHAND_MOUTH,
    PELUN_RIGHT_WITHOUTTEXT_1FINGER,
    PELUN_LEFT_WITHOUTTEXT_5FINGER,
    BLANK_DIM_TRANSPARENT,
    TIPBOX,
    TUTORIAL_MISSION_SPECIAL_CARDSLOT,
};

class Popup_MissionTutorial : public TutorialOverlay {
    POPUP(Popup_MissionTutorial, MISSION_TUTORIAL)
  public:
    void SetStep(int step) { CurrentStep = step; }

    // Plays the script from the current sub-step. A multiple of 100 stands for its block's first one; an unknown one closes the overlay.
    void Process();
    // Skips block 300, 400 or 600 without asking, and does nothing in the others.
    void DoSkip();
    // Puts back what is lifted, and removes every mission overlay and the skip question.
    void Remove();

    int CurrentStep = 300;

  private:
    using Layout = MissionTutorialObjectType;
    enum class Side { Above, Below };

    void OnWake() override;
    Async<> OfferSkip() override;
    void OnSkip() override;

    // Begins a sub-step with this layout.
    void Enter(int subStep, Layout layout);
    void SelectTutorialObject(Layout layout);
    Ref<Object> ShowText(const char* code, bool skipAnimation = false);
    Ref<Object> ShowTextWithIconAboveObject(Ref<Object> target, const std::string& text, Side side, bool skipAnimation = false);
    // Waits until the text box has appeared, and then for a tap.
    Async<> TapAfter(Ref<Object> textBox);
    Async<> SayLine(int subStep, Layout layout, std::string code);
    Async<> SayBeside(Ref<Object> target, std::string text, Side side);
    Async<> Interval() const;
    // Copies a widget above the dim layer.
    Ref<Object> BringToFront(Ref<Object> widget);
    // Lets a copy take taps, and waits for one on its button. A miss aims the touch guide at it.
    Async<> TapOnCopy(Ref<Object> copy);
    void RemoveAllCoverObjects();

    // The script, with one function for each opening, is in mission_script.cpp.
    Async<> ScriptFrom(int subStep);
    Async<> IntroduceMission();
    Async<> ExplainRewards();
    Async<> ExplainStartButton();
    Async<> GiveFirstCard();
    Async<> DrawCard();
    Async<> ChooseFirstCard();
    Async<> ExplainPassMark();
    Async<> ExplainGauge();
    Async<> PraiseScore();
    Async<> HandTapTo(Ref<Object> textBox, Ref<Object> button);
    Async<> ExplainResult();
    Async<> ExplainWeights();
    Async<> TryWeakCard(std::vector<Ref<Object>> cards);
    Async<> TryStrongCard(Ref<Object> card);
    Ref<Object> CopyCard(Ref<Object> card);
    Async<> ChooseCopiedCard(Ref<Object> copy, Ref<Object> card);
    Async<> CompleteSelection();
    Async<> LeadToCards();
    Async<> ExplainSpecialSlots();

    Ref<SelectItemControl> TutorialObjectSelector;
    Ref<Object> CoverObject, CardGachaEffectObject, CardTouchForProgressPanel;
    Ref<CharacterCardItemUI> Cardbject;
    Layout objType = Layout::OBJ_NONE;
    // The standard pause between the parts of a sub-step, in seconds.
    float interval_ui = 0.4f;
    bool removed = false;
};

} // namespace game
