// The content screen on which a card mission of any story kind is entered, played and settled.
#pragma once
#include "game/app/navigation/canvas_manager.h"

namespace game {

class CMainStreamMissionCanvasManager : public ICanvasManager {
    COMPONENT(CMainStreamMissionCanvasManager)
  public:
    void Initialize() override;

    // The navigation answers the back key on the mission pages.
    void BackEventProcess() override {}

  private:
    void OnDestroy() override;
    template <class Process> void StartPages(Ref<Object>& pages, const char* templatePath);

    Ref<Object> MissionProcess, EventStageMissionProcess, AnotherTwoMissionProcess;
};

// These two only mark the roots of their screens.
class CMainStreamCanvasManager : public Component {
    COMPONENT(CMainStreamCanvasManager)
};

class CMainStreamScenarioCanvasManager : public Component {
    COMPONENT(CMainStreamScenarioCanvasManager)
};

} // namespace game
