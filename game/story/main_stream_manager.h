// Runs the story map's scene: places the header, switches between the map and a card mission's pages, and keeps track of the
// contents that the tutorial has opened.
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/app/navigation/content_open_data.h"
#include "game/common/types/main_stream_type.h"
#include <deque>

namespace game {

class AnotherTwoMainStreamMapCanvasManager;
class CMainStreamMapCanvasManager;
class ESMainStreamMapCanvasManager;

class CMainStreamManager : public SingletonMono<CMainStreamManager, Forgets::Nothing> {
    COMPONENT(CMainStreamManager)
  public:
    static constexpr bool IsMadeAgain = true;

    // Returns null outside the story map's scene, where Instance would make a manager.
    static Ref<CMainStreamManager> GetInstance() { return Stage::Find<CMainStreamManager>(true); }

    // Sets up the visit and shows the map. The scene calls it once, when its screens have loaded.
    void Initalize();
    void BackEventProcess();
    void OnFinish();

    static void EnableMapUI();
    // Enters the map from anywhere: its scene, or within that scene its content in place of the present one and of all popups.
    static void GoToMap();
    // These two ignore an unknown mission and any but a card mission.
    static void EnableMissionUI(long missionIndex);
    static void AnotherTwoEnableMissionUI(long missionIndex);
    static void EventStageEnableMissionUI();
    // Destroys the map and its pictures. The next visit to the map builds it again.
    static void ReleaseMap();
    // Despite its name, false hides the map's decorations and true shows them again.
    static void HideMapUI(bool hide, MAIN_STREAM_TYPE type);

    // Marks what is open at the first visit after a login as announced, so that it plays no opening effect.
    static void AtFirstCheckAlreadyOpenContent();
    // Refills both content lists.
    void CheckMainPageContentOpen_OnlyClient();

    // The open contents that need no effect, and those whose opening effect the bottom bar still has to play.
    std::vector<ContentOpenData> AlreadyOpenedContentList;
    std::deque<ContentOpenData> WillOpenContentList;

  private:
    void OnStart() override;
    void InitObserver();
    void FindMapCanvas();
    void SetHUD();
    // Opens the pages of the mission in play. The navigation releases the map once the screen has faded.
    static void ReleaseAndMoveToMainStream();

    // Only the one of the visit's story kind is set.
    Ref<CMainStreamMapCanvasManager> main_stream_map_canvas_manager;
    Ref<ESMainStreamMapCanvasManager> es_main_stream_map_canvas_manager;
    Ref<AnotherTwoMainStreamMapCanvasManager> another_two_main_stream_map_canvas_manager;
};

} // namespace game
