// The story map's tutorial.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

// Holds the story map's control for the tutorial routine. Init comes before Process, because
// TutoSkip finally uses that control.
class MainStreamMapControl;

class TutorialMap : public Component {
    COMPONENT(TutorialMap)
  public:
    void Init(Ref<MainStreamMapControl> mapPanel) { m_MapControl = mapPanel; }

    void Process();
    Async<> TutoSkip();

  private:
    Ref<MainStreamMapControl> m_MapControl;
};

} // namespace game
