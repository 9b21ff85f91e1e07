// Teaches the agency in three parts, each with a saved step: start a schedule (1700), finish it at once (1710), and raise a member's
// condition with an item (1720). The overlay stays open while the story map gives way to the agency.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace engine {
class Image;
}

namespace game {

class AgencyMainUI;
class AgencyScheduleSlot;
class PopupAgencyMemberCondition;

class TutorialAgency : public TutorialOverlay {
    POPUP(TutorialAgency, TUTORIAL_AGENCY)
  public:
    // Goes on at shot 1, the welcome to the agency, or at shot 12, the last part. Any other number shows no shot.
    void SetForceStep(int shot);

    // Starts the second part.
    void EndGame_1700_And_Start_1710() { script = Part1710(); }

  private:
    static constexpr int FirstShotOf1710 = 9, FirstShotOf1720 = 12, ItemShot = 15, LastShot = 16;
    static constexpr const char* ElvoSlot = "Memberlist/02/AgencyMemberSlot02 (4)";

    void OnStart() override;
    Async<> OfferSkip() override;
    void OnSkip() override;

    // Begins a shot: only the dim layer and what is lifted stay.
    void SetStepShot(int shot);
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
    static Ref<Object> InSchedulePopup(std::string_view path);
    // Moves a popup below the overlay, which thereby keeps the back key.
    static void SendToBack(Popup& popup);

    // These are in agency_part_1700.cpp.
    Async<> Step0();
    void LabelMenu();
    Async<> Part1700();
    Async<> ShowScheduleLines();
    Async<> ChooseSchedule();
    Async<> ChooseMember();
    Async<> Step8_1();
    Async<> Skip1700();

    // These are in agency_part_1710.cpp.
    Async<> Part1710();
    Async<> ExplainFinishing();
    Async<> EndGame_1710(bool isSkip);

    // These are in agency_part_1720.cpp.
    Async<> Start_1720();
    Async<> ReceiveGift();
    Async<> AskForTap(Ref<Object> button);
    Async<> GiveGift();
    Async<> TutorialEnd();
    Async<> Skip1720();
    // Returns Elvo's condition popup, opened if need be, below the overlay.
    static Ref<PopupAgencyMemberCondition> ConditionPopup();
    Ref<Object> LiftGauge();

    Ref<Object> shots, menu, scheduleList, host, elvo, fenro, giftEffect;
    Ref<Image> giftIcon;
    // Is remembered so that the guide can come back after the skip question.
    Ref<Object> TouchInduceEffectTargetGo;
    int ShotStepNumber = 0;
    bool isScheduleFinished = false;
};

} // namespace game
