// The root of a story mission's pages.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class BaseMissionSubPage;

class MissionProcess : public Component {
    COMPONENT(MissionProcess)
  public:
    // Hides every page, then opens the entry page.
    void Initialize();
    void MoveToMissionEnterPage();

  private:
    Ref<BaseMissionSubPage> MissionEnterPage;
    Ref<Image> BgImage; // The mission's place, which lies behind all pages.
};

} // namespace game
