// Teaches the agency in three parts, each with a saved step: start a schedule (1700), finish it at once (1710), and raise a member's
// condition with an item (1720). The overlay stays open while the story map gives way to the agency.
#pragma once
#include "game/tutorial/kit/shot_tutorial.h"

namespace engine {
class Image;
}

namespace game {

class AgencyMainUI;
class AgencyScheduleSlot;
class PopupAgencyMemberCondition;
class PopupAgencyPropertyUp;

class TutorialAgency : public ShotTutorial {
    POPUP(TutorialAgency)
  public:
    // Goes on in the agency's screen with what follows the saved step.
    void ContinueFrom(int savedStep);
    // Starts the second part: it points at the running schedule, whose popup leads to shot 9.
    void EndGame_1700_And_Start_1710();
    // Hides the touch guide, and forgets its target.
    void HideTouchInduceEffect();
    // Cancels the running shot, and puts back what it has lifted.
    void DoSkip();

  private:
    static constexpr int FirstShotOf1710 = 9, FirstShotOf1720 = 12, ItemShot = 15, LastShot = 16;
    static constexpr const char* ElvoSlot = "Memberlist/02/AgencyMemberSlot02 (4)";

    Async<> Shot(int shot) override;
    void ClearShot() override;
    Async<> OfferSkip() override;
    void OnSkip() override;

    // Shows a speaker beside a widget, which may be null, and a tick later the line and the skip button.
    Async<> Reveal(Ref<Object> speaker, std::string key, Ref<Object> widget = {});
    // Reveals a line after a tick, and waits for a tap on the dim layer.
    Async<> SayLine(Ref<Object> speaker, std::string key, Ref<Object> widget = {});
    // Waits for a tap on a widget with a glow and the touch guide on it.
    Async<> PointAt(Ref<Object> widget);
    // Opens the first line's schedule below the overlay. Returns false after a refusal.
    Async<bool> OpenSchedule();
    static Ref<AgencyMainUI> Screen();
    static Ref<AgencyScheduleSlot> FirstSlot();
    // Returns whether the first line's schedule runs, or waits to be collected.
    static bool IsFirstLineStaffed();
    static Ref<Object> InSchedulePopup(std::string_view path);
    // Moves a popup below the overlay, which thereby keeps the back key.
    static void SendToBack(Popup& popup);

    // These are in agency_part_1700.cpp.
    void LabelMenu();
    Async<> Step0();
    Async<> Step1();
    Async<> Step2();
    Async<> Step3();
    Async<> Step4();
    Async<> Step5();
    Async<> Step6();
    Async<> Step7();
    Async<> Step8();
    Async<> Step8_1();
    Async<> Skip1700();
    Async<> EndGame_1700(bool isSkip);

    // These are in agency_part_1710.cpp.
    Async<> OpenFirstSchedule();
    Async<> ReopenSchedule();
    Async<> Step9();
    Async<> Step10();
    Async<> Step11();
    Async<> EndGame_1710(bool isSkip);
    Async<> ConfirmGain(Ref<PopupAgencyPropertyUp> gain, bool isSkip);

    // These are in agency_part_1720.cpp.
    Async<> Start_1720();
    Async<> Step12_1();
    Async<> Step13();
    Async<> Step14();
    Async<> Step15();
    Async<> Step15_1();
    Async<> Step15_2();
    Async<> Step16();
    Async<> TutorialEnd();
    Async<> Skip1720();
    Async<> AskForTap(Ref<Object> button);
    // Returns Elvo's condition popup, opened if need be, below the overlay.
    static Ref<PopupAgencyMemberCondition> ConditionPopup();
    void LiftGauge();

    Ref<Object> shots, menu, scheduleList, host, elvo, fenro, giftEffect;
    Ref<Image> giftIcon;
    // Is remembered so that the guide can come back after the skip question.
    Ref<Object> TouchInduceEffectTargetGo;
    bool isScheduleFinished = false;
};

} // namespace game
