// An endless list. Its rows, all of one height, are recycled from one end to the other. The program does not use it.
#pragma once
#include "engine/ui/scroll_view.h"

namespace game {
using namespace engine;

class InfinityScroll : public ScrollView {
    COMPONENT(InfinityScroll)
  public:
    // Starts the recycling.
    void Init();

  private:
    void OnWake() override;
    void OnOffsetChanged() override;
    void RecycleRows();
    // Calls Init when the component wakes.
    bool IsAutoInit = true;
    bool isEndless = false;
};

} // namespace game
