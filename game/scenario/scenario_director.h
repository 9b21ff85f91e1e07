// Is told which story to play, loads its scenes, and unloads them again.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

struct AnotherTwoData;
struct MissionData;
struct SC_EVENT_STAGE_CHAPTER_PLAYDATA;

class ScenarioDirector : public SingletonMono<ScenarioDirector, Forgets::Nothing> {
    COMPONENT(ScenarioDirector)
  public:
    // The UI id under which a story scene is loaded.
    static constexpr int SCENARIO_SCENE_UI = 10015;

    static void Prepare() { Instance(); }

    // Call one of these before the change to the scenario scene. Each leaves the other kinds' missions as they are.
    static void SetSceneName(std::shared_ptr<const MissionData> mission);
    static void SetSceneName(std::shared_ptr<const AnotherTwoData> mission);
    static void SetSceneName(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage);

    static std::string WillPlaySceneName() { return Instance()->willPlaySceneName; }

    static std::shared_ptr<const MissionData> tMissionData() { return Instance()->_missionData; }

    static std::shared_ptr<const AnotherTwoData> tAnotherTwoMissionData() { return Instance()->_anotherTwoMissionData; }

    // Ends a frame after all is loaded, and still hidden. It throws what a load has thrown.
    static Async<> Start_Enter();
    static void Leave();

  private:
    std::shared_ptr<const MissionData> _missionData;
    std::shared_ptr<const AnotherTwoData> _anotherTwoMissionData;
    std::string willPlaySceneName;
};

} // namespace game
