// The tips of the loading screen.
#pragma once
#include "game/common/singleton.h"
#include <string>

namespace game {
using namespace engine;

struct LodingData {
    RECORD(LodingData)
    long Index = 0;
    // A string key.
    std::string strToolTipText;
    // The tip is shown only to players above this level.
    int outLevel = 0;
    // These are resource ids.
    long memberID = 0, bgID = 0;
};

class LoadingManager : public Singleton<LoadingManager, Forgets::Nothing> {
  public:
    // Reads the table. It runs on a worker.
    static void LoadingData();
    // Returns a random tip that the player's level allows, or nothing.
    static std::optional<LodingData> RandomLoading();

  private:
    std::vector<LodingData> listTotal;
};

} // namespace game
