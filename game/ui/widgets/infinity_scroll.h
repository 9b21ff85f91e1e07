// A list without ends: its rows, all of one height, come round again.
#pragma once
#include "engine/ui/scroll_view.h"

namespace game {
using namespace engine;

class InfinityScroll : public ScrollView {
    COMPONENT(InfinityScroll)
  public:
    void Init(); // from now on

  private:
    void OnWake() override;
    void Moved() override;
    void Turn();
    bool IsAutoInit = true; // from the start
    bool isEndless = false;
};

} // namespace game
