// The mailbox.
#pragma once
#include "engine/core/stage.h"
#include <map>
#include <memory>

namespace game {
using namespace engine;

struct CIntimacyReward;

class CMailManager : public Singleton<CMailManager> {
  public:
    using RewardPages = std::map<int, std::shared_ptr<const std::vector<CIntimacyReward>>>; // what the last "receive all" has brought

    static const RewardPages& GetRewards() { return Instance().listRewards; }

    int CurrentRewardsPage = 0; // the page on screen, from 0

  private:
    RewardPages listRewards;
};

} // namespace game
