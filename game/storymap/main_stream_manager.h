// Runs the story map while its scene is open.
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/common/types/main_stream_type.h"

namespace game {

class CMainStreamManager : public SingletonMono<CMainStreamManager> {
    COMPONENT(CMainStreamManager)
  public:
    static void Initalize();
    static void EnableMapUI(); // from a mission page back to the map, here and below
    static void EnableMissionUI(long mission);
    static void EventStageEnableMissionUI();
    static void AnotherTwoEnableMissionUI(long mission);
    static void HideMapUI(bool hide, MAIN_STREAM_TYPE story);
};

} // namespace game
