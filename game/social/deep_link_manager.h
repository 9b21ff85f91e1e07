// Invitations of friends, which come as links.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class DeepLinkManager : public Singleton<DeepLinkManager> {
  public:
    static void CanProcess(bool now) { Instance().canProcess = now; } // until then they wait

    // Holds invitations back while the tutorial has not come far enough, and releases them otherwise.
    static void TutorialCheck();

  private:
    bool canProcess = false;
};

} // namespace game
