// Brings the story scene up and down.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

struct AnotherTwoData;
struct MissionData;

class ScenarioDirector : public SingletonMono<ScenarioDirector> {
    COMPONENT(ScenarioDirector)
  public:
    static void Prepare();
    static void SetSceneName(std::shared_ptr<const MissionData> mission);
    static void SetSceneName(std::shared_ptr<const AnotherTwoData> mission);
};

} // namespace game
