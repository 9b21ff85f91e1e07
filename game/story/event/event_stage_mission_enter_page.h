// The first page of an event's card mission. A play costs action points or event money, and a sweep takes all that are left today.
#pragma once
#include "game/story/missions/pages/mission_enter_page.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class MissionStartButtonControl;

class EventStageMissionEnterPage : public MissionEnterPage {
    COMPONENT(EventStageMissionEnterPage)
  private:
    Terms CurrentTerms() const override;
    void BeginPlay() override;

    // An event stage has its one concept from the server.
    void SelectShownConcept() override {}

    void LogEntry() override;
    void CountSweeps() override;
    Async<> RequestStart() override;
    Async<> RequestSweep(int plays) override;
    Async<> RequestPlayCounts() override;
    bool CheckSweepPrice(int cost) override;

    const char* ResetTimerName() const override { return "EventStageMissionResetTime"; }

    void SetTitle() override;
    CONTENTS_TYPE ContentsOf(SubPage face) const override;
    void ShowMissionInfo() override;
    void SetSotangButton() override;
    void SetStartButton() override;
    Async<> PlayConsumption(Ref<MissionStartButtonControl> button, int cost) override;

    Ref<Image> m_Image_MissionIcon;
};

} // namespace game
