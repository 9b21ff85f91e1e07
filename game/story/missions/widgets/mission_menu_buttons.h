// Small parts of the buttons that lead to and from missions.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/ids.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

// Shows a menu button's child "NewIcon" while something new waits in its content.
class MissionMenuBadgeControl : public Component {
    COMPONENT(MissionMenuBadgeControl)
  public:
    // A locked button is left as it is.
    void EnableNewIcon(bool on);

    CONTENTS_TYPE ContentsType{};

  private:
    void OnEnable() override;
};

// Moves a button's label to the middle while the object beside it is hidden. The program does not use it.
class MissionEnterPageButtonAlign : public Component {
    COMPONENT(MissionEnterPageButtonAlign)
  private:
    void OnWake() override { InitX = GetObject().GetPlacement().position.x; }

    void OnFrame() override;

    Ref<Object> ObservingObject, AlignTarget;
    float InitX = 0;
};

} // namespace game
