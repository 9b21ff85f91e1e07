// The mailbox.
#pragma once
#include "engine/core/stage.h"
#include <map>

namespace game {
using namespace engine;

struct CIntimacyReward;

class CMailManager : public Singleton<CMailManager> {
  public:
    using RewardPages = std::map<int, std::vector<CIntimacyReward>>; // what the last "receive all" has brought
    static const RewardPages& GetRewards();
    int CurrentRewardsPage = 0; // the page on screen, from 0
};

} // namespace game
