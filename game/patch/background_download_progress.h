// The bar that shows how far the background downloads are.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class BackgroundDownloadProgress : public Component {
    COMPONENT(BackgroundDownloadProgress)
  public:
    void Initialize();
};

} // namespace game
