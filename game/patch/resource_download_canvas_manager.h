// The launcher's panel for the downloads before the game starts.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

class CResourceDownloadCanvasManager : public Component {
    COMPONENT(CResourceDownloadCanvasManager)
  public:
    Async<> BundleUpdateProcess(bool isNewPlayer);
    Async<> CheckBundleUpdata();
};

} // namespace game
