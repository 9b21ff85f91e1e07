// The tips of the loading screen.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace game {
using namespace engine;

struct LodingData {
    long Index = 0;
    std::string strToolTipText; // the string's key
    int outLevel = 0; // shown above this level of the player
    long memberID = 0, bgID = 0; // of the resources
};

class LoadingManager : public Singleton<LoadingManager> {
  public:
    static void LoadingData(); // reads the table
    static std::optional<LodingData> RandomLoading(); // one that the player's level allows; none: there is none

  private:
    std::vector<LodingData> listTotal;
};

} // namespace game
