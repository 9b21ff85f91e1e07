#pragma once
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

class CameraManager;
class EventDispatcher;
class Flowchart;
class GlobalVariables;
class MusicManager;
class NarrativeLog;
class SaveManager;

// The services that the flowcharts of one story share, all on one object that survives scene changes.
class NarvoManager : public Component {
    COMPONENT(NarvoManager)
  public:
    // Creates the manager on first use. It returns null from the destruction of one until SetApplicationIsQuitting(false).
    static Ref<NarvoManager> Instance();
    static void SetApplicationIsQuitting(bool isQuitting);

    Ref<CameraManager> GetCameraManager() const { return cameraManager; }

    Ref<MusicManager> GetMusicManager() const { return musicManager; }

    Ref<EventDispatcher> GetEventDispatcher() const { return eventDispatcher; }

    Ref<SaveManager> GetSaveManager() const { return saveManager; }

    Ref<NarrativeLog> GetNarrativeLog() const { return narrativeLog; }

    Ref<GlobalVariables> GetGlobalVariables() const { return globalVariables; }

  private:
    void OnWake() override;

    void OnDestroy() override { SetApplicationIsQuitting(true); }

    Ref<CameraManager> cameraManager;
    Ref<MusicManager> musicManager;
    Ref<EventDispatcher> eventDispatcher;
    Ref<SaveManager> saveManager;
    Ref<NarrativeLog> narrativeLog;
    Ref<GlobalVariables> globalVariables;
};

// The flowchart that is selected in authoring.
class NarvoState : public Component {
    COMPONENT(NarvoState)
  public:
    Ref<Flowchart> selectedFlowchart;
};

// A tool that edits stories, instead of playing them, switches this on.
struct Authoring : Singleton<Authoring, Forgets::Nothing> {
    bool isOn = false;
};

} // namespace game::Narvo
