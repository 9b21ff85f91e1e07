// The screen for a check of the CDN configuration, and its manager. The launcher does that check behind the title instead.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class CCheckCDNCanvasManager : public Component {
    COMPONENT(CCheckCDNCanvasManager)
};

class CCheckCDNManager : public Component {
    COMPONENT(CCheckCDNManager)
  public:
    // Returns the manager of the loaded scenes, and creates one if they have none.
    static Ref<CCheckCDNManager> GetInstance();
    // Shows the screen, which must be loaded.
    void Initialize();

    Ref<CCheckCDNCanvasManager> checkCDNCanvasManager;
};

} // namespace game
