// The tutorial that lies over the missions. The mission pages register the widgets and actions that it needs with MissionManager,
// under the numbers of its sub-steps, and open it anew on each page.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"
#include <map>
#include <set>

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
    POPUP(Popup_MissionTutorial)
  public:
    using Layout = MissionTutorialObjectType;
    enum class Side { Above, Below };

    void SetStep(int step) { CurrentStep = step; }

    // Plays the current sub-step. A multiple of 100 stands for its block's first one; an unknown one closes the overlay.
    void Process();
    // Cancels the running sub-step, and plays the one after it.
    void NextProcess();
    // Removes the overlay at once and saves the block as skipped. The mission goes on when the server has answered.
    void DoSkip(int block);
    // Puts back what is lifted, and removes every mission overlay and the skip question.
    void Remove();

    // Shows this layout alone, with its text box hidden.
    void SetObjType(Layout layout);
    // Both change the skip button for the active layout, which remembers it.
    void HideSkipButton();
    void ShowSkipButton();

    // Shows a string key's text in the active layout's text box, if it has one.
    void SetTextByCode(std::string_view stringCode, bool skipAnimation = false);
    // Shows a text above the target, if there is one.
    void SetTextByStringWithOffsetY(const std::string& text, float offsetY, Ref<Object> target, bool skipAnimation = false);
    // Shows a text with the member's icon, at the target's height plus the offset.
    void ShowTextWithIconAboveObject(Ref<Object> target, const std::string& text, float offsetY, bool skipAnimation, Side side);

    // Shows a widget above the dim layer, and returns what is shown there: a copy that takes no taps, or the lifted widget itself.
    Ref<Object> BringToFront(Ref<Object> origObject, bool objectCopy);
    // Places a new glow of the button's size behind the button, and returns it.
    static Ref<Object> AddButtonGuide(Ref<Object> effectSrc, Ref<Object> buttonObject, bool makeAutoOffset);
    // Returns the distance from the edge at which an object is anchored up to its middle, or 0 if it is not anchored at an edge.
    static float GetOffsetYForCenter(const Object& object);
    void RemoveAllCoverObjects();
    // Destroys the copies of cards.
    void RemoveCopyObjectList();

    int CurrentStep = 300;

  private:
    void OnWake() override;
    void OnDisable() override;
    Async<> OfferSkip() override;
    void OnSkip() override;

    void PlayNextStep() override { NextProcess(); }

    void SelectTutorialObject(Layout layout);
    void TouchAlertRaycastOff();
    void ShowText(std::string_view code, bool skipAnimation);
    Async<> TextSettled() const;
    // Waits until the text box has appeared, and then for a tap on the dim layer.
    Async<> AcceptedTap();
    // Aims the touch guide at the target after the first accepted tap. It ends only by being cancelled.
    Async<> GuideAt(Ref<Object> target);
    // Lets a copy take taps in place of its original, and waits for one.
    static Async<> TapOnCopy(Ref<Object> copy);
    Async<> GuidedTapOnCopy(Ref<Object> copy);
    Async<> Interval() const;
    void ReturnTargets();

    // The script is in mission_script.cpp. Its helpers come first.
    Async<> SubStep(int subStep);
    Async<> CloseAtUnknownSubStep();
    Ref<Object> CopySlot(int slot, size_t index = 0);
    void DestroyCopy(int slot);
    Ref<Object> LiftSlot(int slot);
    Ref<Object> CopyCard(Ref<Object> card);
    Ref<Object> AddCardGuide(Ref<Object> effectSrc, Ref<Object> card);
    Async<> SayLine(Layout layout, std::string code);
    Async<> SayLineAfterInterval(Layout layout, std::string code);
    void ShowLineUnderResult(std::string_view code, bool skipAnimation = false);
    Async<> SayUnderResult(std::string code);
    Async<> SayAbove(int copySlot, std::string text);
    Async<> SayBelow(int copySlot, std::string code);
    Async<> HandTapTo(Ref<Object> button);

    Async<> Block300(int subStep);
    Async<> PointAtNextButton();
    Async<> ShowRewards();
    Async<> FinishRewards();
    Async<> ShowStartButton();
    Async<> PointAtStartButton();
    Async<> ShowHeart();
    Async<> PromiseFirstCard();
    Async<> GiveFirstCard();
    Async<> DrawCard();
    Async<> FlyCardToList();

    Async<> Block400(int subStep);
    Async<> ChooseFirstCard();
    Async<> WatchFirstCard();
    Async<> ExplainPassMark();
    Async<> PointAtCompleteButton();
    Async<> ExplainGauge();
    Async<> PraiseScore();
    Async<> PointAtOkButton();

    Async<> Block600(int subStep);
    Async<> ExplainKeywords();
    Async<> ExplainWeightedAbility();
    Async<> FinishWeightedAbility(std::string code);
    Async<> ShowCards();
    Async<> ChooseWeakCard();
    Async<> ChooseStrongCard();
    Async<> ChooseCopiedCard(Ref<Object> copy, Ref<Object> card);
    Async<> WatchScore(double seconds);
    Async<> MarkAbility(int slot, std::string code);
    Async<> CompareAbilities();
    Async<> FinishWeights();
    Async<> CompleteSelection();

    Async<> Block900(int subStep);
    Async<> LeadToCards();

    Async<> Block8000(int subStep);
    Async<> ExplainSpecialSlot(std::string picture, std::string code);
    Async<> FinishSpecialSlots();

    Ref<SelectItemControl> TutorialObjectSelector;
    Ref<Object> CoverObject, CardGachaEffectObject, CardTouchForProgressPanel;
    Ref<CharacterCardItemUI> Cardbject;
    // The templates of the glows.
    Ref<Object> BTN_GLOWTUTORIAL01, BTN_GLOWTUTORIAL02, BTN_GLOWTUTORIAL03, BTN_GLOWTUTORIAL05, CARD_GLOW, CARD_GLOW2;
    // The seconds after which a sub-step passes by itself, and the standard pause between the parts of a sub-step.
    float wait_time = 5, interval_ui = 0.4f;

    Layout objType = Layout::OBJ_NONE;
    std::set<Layout> layoutsWithoutSkip;
    // The text box that a tap has to wait for. It is null while none is shown.
    Ref<Object> shownTextBox;
    // The widgets of the pages and their copies, by slot.
    std::map<int, Ref<Object>> OriginalObject_Container, CopyObject_Container;
    std::vector<Ref<Object>> TmpCopyObject_List;
    std::optional<LiftedWidget> liftedTarget;
    std::optional<TransparentWidget> transparentTarget;
    bool removed = false;
};

} // namespace game
